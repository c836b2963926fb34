/*
 * Lets one thread swap a file between a short and a long text while another reads it 3000 times.
 * Each read has to give one of the two texts whole.
 */
#include "base/storage/Files.h"

#include <gtest/gtest.h>

#include <atomic>
#include <thread>

TEST(Files, AFileThatIsReplacedMeanwhileIsReadWhole)
{
    const std::filesystem::path path = std::filesystem::path(testing::TempDir()) / "replaced.txt";
    const std::string brief(10, 'a'), full(10'000, 'b');
    // The first read needs a file to find.
    ReplaceFile(path, brief);
    std::atomic<bool> isOver = false;
    std::thread writer([&] {
        while (!isOver) ReplaceFile(path, full), ReplaceFile(path, brief);
    });
    int torn = 0;
    for (int i = 0; i < 3000; i++)
        if (const auto read = ReadWholeFile(path); read != brief && read != full) torn++;
    isOver = true;
    // The writer must have stopped before the file is removed, or it could put it back.
    writer.join();
    std::filesystem::remove(path);
    EXPECT_EQ(torn, 0);
}
