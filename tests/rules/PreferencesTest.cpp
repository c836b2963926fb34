/*
 * Checks that stored values survive a restart, a damaged file, a slow disk, a failed write and a
 * killed process. The Stored fixture points the device at a temporary folder and opens Preferences
 * there; Restart opens them again, so that what is read afterwards has to come through the
 * storage. Several tests damage or block the files between two openings. The tests at the end
 * cover cached texts, path helpers and the log list on screen.
 */
#include "base/storage/Preferences.h"
#include "base/Device.h"
#include "base/storage/Files.h"
#include "base/storage/TemporaryFolder.h"
#include "foundation/GLog.h"
#include "foundation/storage/DebLib.h"
#include "foundation/storage/RegistUtil.h"
#include "tests/support/Ground.h"

#include <gmock/gmock.h>

#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <fstream>

namespace fs = std::filesystem;
using namespace RegistUtil;

namespace
{
// The defaults 3 and {1} differ from the values stored below, so a field that wasn't read back, or
// a list that was added to instead of replaced, shows up.
struct Scores
{
    int32_t best = 3;
    std::vector<int32_t> all{1};
    std::vector<std::string> names;
    float rate = 0;
    FIELDS(best, all, names, rate)
};

class Stored : public testing::Test
{
protected:
    Stored()
    {
        Device::Current().dataFolder = folder;
        Preferences::Open();
    }
    // This body runs before the members are destroyed, so Preferences have left the temporary
    // folder when that is deleted.
    ~Stored() override
    {
        Device::Current() = before;
        Preferences::Open();
    }
    void Restart() { Preferences::Open(); }

    // Members are initialised in this order: folder needs temporary, and before is copied ahead of
    // the constructor's body, which changes dataFolder. Folder itself isn't created here, so a
    // test can put something else in its place.
    const TemporaryFolder temporary;
    const std::string folder = temporary.Path() / "phone";
    const Device before = Device::Current();
};
}

TEST_F(Stored, ValuesOutliveTheProgram)
{
    Write_Bool("flag", true);
    // Beyond the range of 32 bits, so it must not pass through an int on the way.
    Write_Long("long", -5'000'000'000);
    Write_Float("float", 0.1f);
    Write_String("text", "한\n\"국\"");
    Preferences::SetNumber("native", 7);
    Write_StringEncrypt("secret", "gold");
    Restart();

    int32_t number = 0;
    int64_t large = 0;
    float part = 0;
    bool flag = false;
    std::string text;
    EXPECT_TRUE(Read_Bool("flag", flag) && flag);
    EXPECT_TRUE(Read_Int("flag", number) && number == 1); // a bool is the number 1 or 0
    EXPECT_TRUE(Read_Long("long", large) && large == -5'000'000'000);
    EXPECT_TRUE(Read_Float("float", part) && part == 0.1f);
    EXPECT_TRUE(Read_String("text", text) && text == "한\n\"국\"");
    EXPECT_EQ(Preferences::Number("native"), 7);
    // The encrypted value must not stand in the file as plain text.
    EXPECT_THAT(ReadWholeFile(folder + "/preferences.json").value_or(""), testing::Not(testing::HasSubstr("gold")));
    EXPECT_TRUE(Read_StringDecrypt("secret", text) && text == "gold");
    EXPECT_EQ(Device::Current().Id().size(), 32u);
}

TEST_F(Stored, AFailedReadLeavesTheVariableAndSaysWhyWhenAsked)
{
    std::vector<std::string> told;
    // The listener holds a reference to the local list, so it has to be removed before the test
    // ends.
    const int listener = AddLogListener([&](LogKind, const std::string& line) { told.push_back(line); });
    Write_String("word", "12a");
    Write_String("empty", "");
    Write_Int("two", 2);
    int32_t number = 9;
    bool flag = true;
    EXPECT_FALSE(Read_Int("word", number, true));
    EXPECT_FALSE(Read_Int("none", number, true));
    EXPECT_FALSE(Read_Int("empty", number, true));
    EXPECT_FALSE(Read_Int("", number, true));
    EXPECT_EQ(number, 9);
    // Any stored number can be read as a bool, but only 1 is true: 2 succeeds and sets the flag to
    // false.
    EXPECT_TRUE(Read_Bool("two", flag));
    EXPECT_FALSE(flag);
    RemoveLogListener(listener);
    // Four reads failed but three lines are told: text that isn't a number, such as "12a", fails
    // without a line.
    EXPECT_THAT(told, testing::ElementsAre("RegUtil: No HasKey(none)", "RegUtil: Key(empty) Value(null)", "RegUtil: Key(null)"));
}

TEST_F(Stored, AnObjectReadsBackAndADamagedOneIsAbsent)
{
    const Scores scores{5, {}, {"a", "b"}, 0.1f};
    Write_Instance("scores", scores);
    Write_InstanceEncrypt("hidden", scores);
    Restart();
    const auto read = Read_Instance<Scores>("scores");
    ASSERT_TRUE(read);
    EXPECT_EQ(read->best, 5);
    EXPECT_TRUE(read->all.empty());
    EXPECT_EQ(read->names.size(), 2u);
    EXPECT_EQ(read->rate, 0.1f);
    EXPECT_TRUE(Read_InstanceDecrypt<Scores>("hidden"));
    // The stored bytes must tell their type, or the start of a Scores could be taken for a list.
    EXPECT_FALSE(Read_Instance<std::vector<int32_t>>("scores")); // of another type
    EXPECT_FALSE(Read_Instance<Scores>("none"));

    std::string bytes = Serializers::ObjectToByteArraySerialize(scores);
    EXPECT_FALSE(Serializers::DeserializeBytes<Scores>(bytes.substr(0, bytes.size() - 1)));
    // One flipped bit leaves the length as it was, so the reader has to check the content as well
    // as the size.
    bytes[bytes.size() - 3] ^= 1;
    EXPECT_FALSE(Serializers::DeserializeBytes<Scores>(bytes));
    Write_String("scores", "no Base64!");
    EXPECT_FALSE(Read_Instance<Scores>("scores"));
}

TEST_F(Stored, DamagedPreferencesStartAnewAndAreKeptAside)
{
    Write_Int("a", 1);
    Restart();
    // resize_file throws if the file is missing, so the Restart before it must have brought the
    // value to disk. Five bytes are too few for the whole JSON.
    fs::resize_file(folder + "/preferences.json", 5);
    Preferences::Open();
    EXPECT_FALSE(IsKey("a"));
    EXPECT_TRUE(fs::exists(folder + "/preferences.json.damaged"));
}

TEST_F(Stored, PreferencesThatCannotBeReadAreNeverOverwritten)
{
    // A folder under the file's name can't be read as a file. It must be moved aside with its
    // content, so that new values can be stored under that name.
    fs::create_directories(folder + "/preferences.json/within"); // no more can be had from it than from another user's file
    Restart();
    Write_Int("a", 1);
    Restart();
    EXPECT_TRUE(IsKey("a"));
    ReplaceFile(folder + "/preferences.json", "{ half");
    Restart();
    EXPECT_TRUE(fs::exists(folder + "/preferences.json.damaged/within"));
    // The name .damaged is already taken by the folder, so the second damaged file gets a number
    // and neither replaces the other.
    EXPECT_EQ(ReadWholeFile(folder + "/preferences.json.damaged-2"), "{ half");
}

TEST_F(Stored, ASlowDiskHoldsNobodyUp)
{
    const std::string beside = folder + "/preferences.json.new"; // whoever writes into this one waits for a reader
    fs::create_directories(folder);
    ASSERT_EQ(mkfifo(beside.c_str(), 0600), 0);
    // If Save waited for the disk, this test would hang on the pipe; the alarm then ends the
    // process after a minute.
    alarm(60);
    Write_Int("volume", 1);
    Preferences::Save();
    Write_Int("volume", 2);
    Preferences::Save();
    // Opening the pipe for reading lets the waiting writer go on. The value 2, set while it was
    // stuck, must still be written after it.
    std::ifstream(beside).ignore(1'000, EOF);
    alarm(0);
    Preferences::Open();
    EXPECT_EQ(Preferences::Number("volume"), 2);
}

TEST_F(Stored, AFailedWriteIsTriedAgain)
{
    // A file now stands where the folder should be, so nothing can be written below it.
    ASSERT_TRUE(ReplaceFile(folder, "no folder"));
    ExpectError("can't be written");
    Write_Int("volume", 1);
    Preferences::Finish();
    // With the file gone the folder can be made. The 1 never reached the disk, so it must have
    // been kept in memory for another try.
    fs::remove(folder);
    Preferences::Open();
    EXPECT_EQ(Preferences::Number("volume"), 1);
}

TEST_F(Stored, AFileIsWholeThoughTheProgramWasKilledWhileWriting)
{
    const std::string path = folder + "/file", small(1'000, 'a'), large(3'000'000, 'b');
    ASSERT_TRUE(ReplaceFile(path, small));
    for (int round = 0; round < 5; round++)
    {
        const pid_t child = fork();
        if (child == 0)
            while (true)
            {
                ReplaceFile(path, large);
                ReplaceFile(path, small);
            }
        // The kill comes after 3, 7, 11, 15 and 19 milliseconds, to hit different moments of the
        // writing.
        usleep(useconds_t(3'000 + 4'000 * round));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        const std::string found = ReadWholeFile(path).value_or("");
        // Either the old or the new content is right. A missing file reads as empty here and fails
        // like a half-written one.
        ASSERT_TRUE(found == small || found == large) << found.size();
    }
    EXPECT_FALSE(ReplaceFile(path + "/below", small)); // there is a file where the folder should be
    EXPECT_TRUE(ReadWholeFile(path));
}

TEST_F(Stored, CachedTextsStayInTheirFolder)
{
    std::string text = "old";
    EXPECT_FALSE(FileExtension::Load_To_Binary("table", text));
    FileExtension::Save_To_Binary("table", "[{\"a\":1}]");
    EXPECT_TRUE(FileExtension::Load_To_Binary("table", text));
    EXPECT_EQ(text, "[{\"a\":1}]");
    fs::resize_file(folder + "/table.bytes", 20);
    // A file whose size was changed from outside is refused and not returned in part.
    EXPECT_FALSE(FileExtension::Load_To_Binary("table", text));
    // A name that leads out of the folder must not create a file there.
    FileExtension::Save_To_Binary("../outside", "x");
    EXPECT_FALSE(fs::exists(folder + "/../outside.bytes"));
    // A full path is refused where a name within the folder is wanted; the file is still there for
    // the rename below.
    EXPECT_FALSE(FileExtension::FileDelete(folder, folder + "/table.bytes"));
    EXPECT_TRUE(FileExtension::FileRename(folder, "table.bytes", "other"));
    EXPECT_FALSE(FileExtension::FileRename(folder, "table.bytes", "other"));
    EXPECT_EQ(MD5Hash::GetInstance().GetHashCodeInMemory(""), "D41D8CD98F00B204E9800998ECF8427E");
    EXPECT_EQ(MD5Hash::GetInstance().GetHashCode(folder + "/none"), "");
}

TEST_F(Stored, TheWayForANewFileIsCleared)
{
    using namespace DebLib::DebUtil;
    ASSERT_TRUE(ReplaceFile(folder + "/a/b/old", "x"));
    CreateDirectory(folder + "/a/empty/below");
    // The empty folder lies within another, so removal has to work from the inside out: once below
    // is gone, its parent is empty too.
    RemoveEmptyDirectory(folder);
    EXPECT_FALSE(fs::exists(folder + "/a/empty"));
    RemoveFile(folder + "/a/b"); // a folder stands there
    EXPECT_FALSE(fs::exists(folder + "/a/b"));
    RemoveFile("file://" + folder + "/new/deep/file");
    EXPECT_TRUE(fs::is_directory(folder + "/new/deep"));
    EXPECT_EQ(CombinePath({"a", "b", "c"}), "a/b/c");
    // A part that starts with a slash discards the parts before it.
    EXPECT_EQ(CombinePath({"a", "/b", "c"}), "/b/c");
    EXPECT_THROW(MakeUri({"a", "b"}), std::invalid_argument);
}

TEST(LogList, HoldsTheLastLinesOnce)
{
    GLog::InitGuiLog(true);
    // A second call must not listen twice, or each line would be in the list double.
    GLog::InitGuiLog(true);
    for (int i = 0; i < 250; i++) GLog::LogFormat("line {0}", i);
    GLog::InitGuiLog(true);
    for (int i = 0; i < 250; i++) GLog::LogWarningFormat("line {0}", i);
    EXPECT_EQ(GLog::myLogQueue().size(), 201u);
    EXPECT_TRUE(GLog::myLogQueue().front().starts_with("<color=black>[Warning] : --- ["));
    EXPECT_TRUE(GLog::myLogQueue().front().ends_with("] line 49</color>\n"));
    GLog::InitGuiLog(false);
    GLog::Log("unseen");
    GLog::GUILog("own");
    // Switching off emptied the list and stopped ordinary lines, but GUILog still writes to it
    // directly.
    EXPECT_EQ(GLog::myLog(), "<color=blue>own</color>\n");
    GLog::ClearLog();
}
