// Games that download their screens and pictures before the title.
#include "base/storage/Files.h"
#include "engine/Engine.h"
#include "engine/objects/Scenes.h"
#include "engine/sprites/Sprite.h"
#include "tests/support/PlayTest.h"
#include "tools/player/Built.h"

#include <algorithm>

namespace fs = std::filesystem;

// Lays out an app folder with what the game needs up to the title, and a server folder with the
// bundles for the rest. A first start therefore has to download, and the tests follow its progress
// by comparing the list the player keeps with the one the server offers.
class Content : public PlayTest
{
protected:
    Content() // an app without most of its screens and pictures
    {
        constexpr auto all = fs::copy_options::recursive;
        const fs::path from = Built::Content, app = folder / "app";
        fs::create_directories(app / "Prefabs");
        for (const char* part : {"Scenes", "JsonResources", "JsonTableAES", "clips", "effects", "Skeletons",
                 "Prefabs/3_Background", "Prefabs/4_Platform", "looks.xml"})
            fs::copy(from / part, app / part, all);
        fs::create_directories(app / "Atlas");
        for (const char* atlas : {"Landscape", "Figures", "emoji"}) // the title's
        {
            fs::copy(from / "Atlas" / atlas, app / "Atlas" / atlas, all);
            fs::copy(from / "Atlas" / (std::string(atlas) + ".tsv"), app / "Atlas");
        }
        // Takes the files that lie directly in the folder; its subfolders are left to the bundles.
        for (const auto& screen : fs::directory_iterator(from / "Prefabs/2_UI"))
            if (screen.is_regular_file())
                fs::create_directories(app / "Prefabs/2_UI"), fs::copy(screen, app / "Prefabs/2_UI" / screen.path().filename());
        ReplaceFile(app / "GameEnvData.json", R"({"m_assetLoadType":1})");
        fs::copy(from / "bundles", folder / "server/bundles", all);
    }

    // Counts line ends, so a last line without one is not counted. A missing file gives 0, which
    // lets a test poll the list before the download has begun to write it.
    long Lines(const char* file) const
    {
        const std::string text = ReadWholeFile(folder / file).value_or("");
        return std::count(text.begin(), text.end(), '\n');
    }
    // Initialised before the constructor's body runs, which already builds on it.
    const fs::path folder = sandbox.Folder();
    // The kept list grows while bundles arrive and has as many lines as the offered one when the
    // download is complete.
    static constexpr char Kept[] = "user/Packages/PatchInfo/PatchList.txt",
                          Offered[] = "server/bundles/Android/PatchInfo/PatchList.txt";
};

TEST_F(Content, IsDownloadedOnceAndThenUsedLikeWhatCameWithTheApp)
{
    Play([&](Player& player) {
        ASSERT_TRUE(player.SignIn());
        EXPECT_EQ(Lines(Kept), Lines(Offered));
        EXPECT_TRUE(Sprites::Find("RewardItemIcon", "item_dia")) << "the main scene has its pictures";
    });
    // With this bundle gone from the server, a second start that fetched it again could not reach
    // the title.
    fs::remove_all(folder / "server/bundles/Android/atlas");
    Play([&](Player& player) {
        ASSERT_TRUE(player.Reaches("Login")) << "nothing is fetched again";
        player.Wait(3);
        player.Back();
        EXPECT_TRUE(player.IsAsked(700070)) << "the dialog comes out of a bundle";
    });
}

TEST_F(Content, ADownloadThatIsCutGoesOnWhereItStood)
{
    Play([&](Player& player) {
        ASSERT_TRUE(player.WaitFor([&] { return Lines(Kept) >= 5; }));
        player.StopServer();
        // The first button tries again and, as the server is still down, the alert comes back. The
        // second ends the game, which must not have begun to quit before that.
        for (const char* button : {"PlatformAlert/First", "PlatformAlert/Second"}) // once more; enough for today
        {
            ASSERT_TRUE(player.WaitFor(button));
            EXPECT_EQ(player.Count("PlatformAlert"), 1);
            EXPECT_FALSE(Engine::IsQuitting());
            player.Touch(button);
        }
        EXPECT_TRUE(player.WaitFor(Engine::IsQuitting));
    });
    const long before = Lines(Kept);
    // Makes sure that the download was really cut; with a complete list the second start would
    // have nothing to go on with.
    ASSERT_LT(before, Lines(Offered));
    // Throws if the file is missing, so the test also relies on atlas being among the bundles that
    // arrived before the cut.
    const auto written = fs::last_write_time(folder / "user/Packages/atlas");
    Play([&](Player& player) {
        EXPECT_TRUE(player.Reaches("Login"));
        EXPECT_EQ(Lines(Kept), Lines(Offered));
        EXPECT_EQ(fs::last_write_time(folder / "user/Packages/atlas"), written) << "what was there was not fetched again";
    });
}

TEST_F(Content, ASecondPassDuringTheDownloadFetchesWhatIsLeft)
{
    ExpectError("somebody else still waits");
    Play([&](Player& player) {
        ASSERT_TRUE(player.WaitFor([&] { return Lines(Kept) >= 5; }));
        // Loading the scene once more starts a second pass while the first is still fetching.
        // Equal line counts at the end show that no bundle was left out or listed twice.
        Scenes::Load("Patch");
        EXPECT_TRUE(player.Reaches("Login"));
        EXPECT_EQ(Lines(Kept), Lines(Offered));
    });
}

TEST_F(Content, TryingAgainDuringASecondPassFetchesNothingTwice)
{
    ExpectError("somebody else still waits");
    Play([&](Player& player) {
        ASSERT_TRUE(player.WaitFor([&] { return Lines(Kept) >= 5; }));
        player.StopServer();
        ASSERT_TRUE(player.WaitFor("PlatformAlert/First"));
        player.StartServer();
        // The finger goes down on the button before the scene changes and is lifted once the log
        // says what the second pass has to fetch. The retry thus falls into the middle of that
        // pass. The server has to be back before this, or the pass would fail as well.
        player.Press(player.PlaceOf("PlatformAlert/First"));
        Scenes::Load("Patch");
        ASSERT_TRUE(player.WaitFor([] { return Ground::Log().back().ends_with("are to be downloaded"); }));
        player.Release();
        EXPECT_TRUE(player.Reaches("Login"));
        EXPECT_EQ(Lines(Kept), Lines(Offered));
    });
}

TEST_F(Content, ABundleThatCannotBeWrittenIsFetchedAgain)
{
    const fs::path obstacle = folder / "user/Packages/atlas";
    // A folder that isn't empty can't be replaced by a file of the same name, so writing this
    // bundle fails until the folder is removed.
    fs::create_directories(obstacle / "in the way");
    Play([&](Player& player) {
        ASSERT_TRUE(player.WaitFor("PlatformAlert/First"));
        EXPECT_LT(Lines(Kept), Lines(Offered));
        fs::remove_all(obstacle);
        player.Touch("PlatformAlert/First");
        ASSERT_TRUE(player.Reaches("Login"));
        EXPECT_EQ(Lines(Kept), Lines(Offered));
    });
}

TEST_F(Content, NamesThatLeadOutOfItsFolderAreLeftOut)
{
    ExpectError("is left out");
    ReplaceFile(folder / "user/diary", "dear diary");
    const std::string list = ReadWholeFile(folder / Offered).value_or("");
    // Puts four entries before the real ones: a path that climbs to user/diary, an absolute path,
    // the parent folder itself, and the folder that holds the list. They count in Offered but must
    // not reach Kept, hence the 4 at the end.
    ReplaceFile(folder / Offered, "../diary#1#3#a#1#\n/etc/motd#1#3#a#1#\n..#1#3#a#1#\nPatchInfo#1#3#a#1#\n" + list);
    Play([&](Player& player) { EXPECT_TRUE(player.Reaches("Login")); });
    EXPECT_EQ(ReadWholeFile(folder / "user/diary"), "dear diary");
    EXPECT_EQ(Lines(Kept), Lines(Offered) - 4);
}
