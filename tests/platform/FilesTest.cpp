// What the studio's helper keeps for a game in the user's folder.
#include "base/storage/Files.h"
#include "platform/studio/KRV_Helper.Files.h"
#include "tests/support/GameTest.h"

namespace
{
struct Snapshot
{
    // FIELDS names both members, and the round trip below checks that each comes back from the
    // file.
    std::string place;
    int32_t width = 0;
    FIELDS(place, width)
};

class HelperFiles : public GameTest
{
protected:
    // The data folder lies one level below the test's own folder, so a name that climbs out with
    // "../" would still land where the test can look for it.
    HelperFiles() { Open({.isDrawing = false, .dataFolder = folder / "user"}); }
};
}

TEST_F(HelperFiles, AreWrittenReadAndDeletedWithinTheFolder)
{
    KRV_Helper::SaveBinaryFile(Snapshot{"moor", 40}, "snapshot");
    EXPECT_TRUE(KRV_Helper::ExistBinaryFile("snapshot"));
    const auto read = KRV_Helper::LoadBinaryData<Snapshot>("snapshot");
    ASSERT_TRUE(read);
    EXPECT_EQ(read->place, "moor");
    EXPECT_EQ(read->width, 40);
    KRV_Helper::DeleteBinaryFile("snapshot");
    // Both halves have to be false: the file is gone, and loading it gives an empty result.
    EXPECT_FALSE(KRV_Helper::ExistBinaryFile("snapshot") || KRV_Helper::LoadBinaryData<Snapshot>("snapshot"));

    const std::string user = folder / "user";
    // The second text is shorter than the first, so a write over the old one without cutting it
    // would leave "newst".
    for (const char* text : {"first", "new"}) KRV_Helper::SaveFilePersistentDataPath(text, "note.txt");
    EXPECT_EQ(ReadWholeFile(user + "/note.txt"), "new");
    KRV_Helper::SaveFilePersistentDataPath("x", "../outside.txt");
    EXPECT_FALSE(ReadWholeFile(user + "/../outside.txt"));
    KRV_Helper::DeletePersistentDataPathFile("note.txt");
    EXPECT_FALSE(ReadWholeFile(user + "/note.txt"));
}
