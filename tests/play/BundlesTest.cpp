// Content that a program asks for by itself, beside what the game loads.
#include "base/storage/Files.h"
#include "base/storage/Settings.h"
#include "engine/Archive.h"
#include "engine/Resources.h"
#include "engine/drawing/Image.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Scenes.h"
#include "engine/system/Audio.h"
#include "net/WebPacket.h"
#include "startup/Path.h"
#include "startup/VersionData.h"
#include "startup/content/ContentBundleManager.h"
#include "startup/content/ResourcesLoader.h"
#include "startup/content/UtilityExt.h"
#include "tests/support/PlayTest.h"

using ContentBundles::ContentBundleManager;

// Packs small bundles into the packages folder and has ContentBundleManager read them from there
// through a file address, so that a test decides for itself what a bundle holds and when it
// appears.
class OwnLoads : public PlayTest
{
protected:
    OwnLoads() { setup.scene = ""; }

    // Writes one archive under the bare name of the bundle, over an earlier one. "Android" carries
    // the manifest and has to be there before ReadManifest; another bundle may follow later, as
    // long as it is there when something is loaded out of it.
    static void Pack(const char* name, const std::vector<Archive::File>& files)
    {
        ReplaceFile(PATH::Packages() + "/" + name, Archive::Make(files));
    }
    // Waits until the reading has ended, which it also does with a missing or damaged manifest.
    // Whether it succeeded is for the caller to check.
    static void ReadManifest(Player& player)
    {
        ContentBundleManager::SetSourceContentBundleURL("file://" + PATH::Packages());
        const auto reading = ContentBundleManager::Initialize();
        EXPECT_TRUE(player.WaitFor([&] { return reading->IsDone(); }));
    }
};

TEST_F(OwnLoads, ABundleStaysOpenWithWhatItNeedsUntilItsLastUseHasEnded)
{
    Play([](Player& player) {
        // A line names a bundle and, after the tab, what it needs: cave needs torches, the other
        // two need nothing.
        Pack("Android", {{"manifest.txt", "cave\ttorches\ntorches\t\nlevel\t\n"}});
        Pack("cave", {{"Cave/Door.xml", R"(<Node name="Door"/>)"}});
        Pack("torches", {{"Cave/crackle.wav", *Resources::Text("Sounds/ui_button")}});
        Pack("level", {{"Scenes/Cave.xml", "<Scene/>"}});
        ReadManifest(player);
        EXPECT_THAT(ContentBundles::UtilityExt::getTemplatesName(PATH::Packages() + "/cave"), testing::ElementsAre("Door"));

        // Two loads out of the same bundle, one spelled with a capital, count as two uses of it.
        // The second asks for something the bundle doesn't hold and must still come to an end,
        // without an asset.
        const auto door = ContentBundleManager::LoadAssetAsync("Cave", "Cave/Door");
        const auto window = ContentBundleManager::LoadAssetAsync("cave", "Cave/Window");
        ContentBundleManager::LoadLevelAsync("level", "Cave");
        EXPECT_FALSE(door->IsDone() || door->GetAsset());
        player.Wait(0.1);
        EXPECT_TRUE(door->GetAsset());
        EXPECT_TRUE(window->IsDone() && !window->GetAsset());
        EXPECT_EQ(Scenes::ActiveName(), "Cave");

        // The first unload leaves one use of cave, so the sound in torches, which came along
        // because cave needs it, can still be loaded. The second unload ends the last use and
        // closes both.
        ContentBundleManager::UnloadContentBundle("cave");
        EXPECT_TRUE(AudioClip::Load("Cave/crackle"));
        ContentBundleManager::UnloadContentBundle("cave");
        EXPECT_FALSE(Resources::Exists("Cave/crackle") || Resources::Exists("Cave/Door"));
    });
}

TEST_F(OwnLoads, OnlyADamagedManifestStopsTheGame)
{
    ExpectError("bundle not found : Android");
    Play([](Player& player) {
        ReadManifest(player);
        EXPECT_FALSE(player.Sees("PlatformAlert")) << "a game that downloads nothing has none";

        // These bytes are no archive. Unlike the missing file above, this raises the alert, leaves
        // the manager without its start, and removes the file.
        ReplaceFile(PATH::Packages() + "/Android", "torn");
        ReadManifest(player);
        EXPECT_EQ(player.TextOf("PlatformAlert/Words"), "cacheError:Android");
        EXPECT_FALSE(ContentBundleManager::isInit());
        EXPECT_FALSE(ReadWholeFile(PATH::Packages() + "/Android")) << "the next start fetches it again";
    });
}

TEST_F(OwnLoads, AMissingBundleIsLookedForAgainAndGivesOnlyTemplatesAsTemplates)
{
    ExpectError("bundle not found : cave");
    Play([](Player& player) {
        Pack("Android", {{"manifest.txt", "cave\t\n"}});
        ReadManifest(player);
        // The failed look must not be remembered: the same path succeeds below, once the bundle
        // has been packed.
        EXPECT_FALSE(ResourcesLoader::LoadObject("Cave/Door"));
        Pack("cave", {{"Cave/Door.xml", R"(<Node name="Door"/>)"}, {"Cave/Moss.tsv", "name\n"}});
        EXPECT_TRUE(ResourcesLoader::LoadAndInstantiate("Cave/Door"));
        // Moss is in the bundle too, but as a table, and there is nothing in it to instantiate.
        EXPECT_FALSE(ResourcesLoader::LoadAndInstantiate("Cave/Moss"));
    });
}

TEST_F(OwnLoads, ADeveloperTakesBundlesFromAFolderOrAServer)
{
    // The space has to survive the way into a web address, and the bundle is later asked for with
    // capitals. "lost" is listed without an archive, which gives the error expected in the second
    // start.
    ReplaceFile(sandbox.Folder() / "server/bundles/Android/Android", Archive::Make({{"manifest.txt", "deep cave\tlost\n"}}));
    ReplaceFile(sandbox.Folder() / "server/bundles/Android/deep cave", Archive::Make({{"Cave/Door.xml", "<Node/>"}}));
    Play([](Player& player) {
        ContentBundleManager::SetSourceShippedFolder("bundles/Android");
        ResourcesLoader::Init();
        EXPECT_TRUE(player.WaitFor([] { return ContentBundleManager::isExist("atlas"); }));
    });
    ExpectError("lost did not come");
    Play([](Player& player) {
        Settings::Set("content_test_url", Settings::Get("content_url"));
        ContentBundleManager::SetSourceDevelopmentServer();
        ResourcesLoader::Init();
        ASSERT_TRUE(player.WaitFor(ContentBundleManager::isInit));
        const auto door = ContentBundleManager::LoadAssetAsync("Deep Cave", "Cave/Door");
        EXPECT_TRUE(player.WaitFor([&] { return door->IsDone(); }));
        EXPECT_TRUE(door->GetAsset());
        EXPECT_FALSE(std::filesystem::exists(PATH::Packages())) << "the downloaded bundles stay what their list says";
    });
}

TEST_F(OwnLoads, APictureFromTheWebIsShownAndKept)
{
    Play([](Player& player) {
        const std::string list = Settings::Get("more_games_url"), pages = list.substr(0, list.rfind('/'));
        const Ref<Image> image = (new SceneObject)->Add<Image>();
        // Neither address gives a picture, so neither may set the sprite or leave a NoticeImage
        // behind. Had one done so, the checks after owls.svg would prove nothing.
        for (const char* noPicture : {"/nothing.svg", "/list.json"}) WebPacket::DownloadingImage(pages + noPicture, image);
        player.Wait(0.1);
        EXPECT_FALSE(image->sprite || ReadWholeFile(PATH::persistentDataFolder() + "/NoticeImage"));
        WebPacket::DownloadingImage(pages + "/owls.svg", image);
        player.Wait(0.1);
        EXPECT_TRUE(image->sprite && ReadWholeFile(PATH::persistentDataFolder() + "/NoticeImage"));
    });
}

TEST_F(OwnLoads, BuildsAreCountedOnFromTheSavedVersion)
{
    Play([](Player&) {
        // Loads twice in one start: the second call counts on from what the first has saved, which
        // brings the last part to 2.
        VersionData::LoadInit();
        EXPECT_EQ(VersionData::LoadInit().version, "1.0.0.2");
    });
}
