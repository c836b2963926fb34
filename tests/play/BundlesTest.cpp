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
#include "startup/content/UtilityExt.h"
#include "tests/support/PlayTest.h"

using ContentBundles::ContentBundleManager;

class OwnLoads : public PlayTest
{
protected:
    OwnLoads() { setup.scene = ""; }
};

TEST_F(OwnLoads, ABundleStaysOpenWithWhatItNeedsUntilItsLastUseHasEnded)
{
    Play([](Player& player) {
        const auto pack = [](const char* name, const std::vector<Archive::File>& files) {
            ReplaceFile(PATH::Packages() + "/" + name, Archive::Make(files));
        };
        pack("Android", {{"manifest.txt", "cave\ttorches\ntorches\t\nlevel\t\n"}});
        pack("cave", {{"Cave/Door.xml", R"(<Node name="Door"/>)"}});
        pack("torches", {{"Cave/crackle.wav", *Resources::Text("Sounds/ui_button")}});
        pack("level", {{"Scenes/Cave.xml", "<Scene/>"}});
        ContentBundleManager::SetSourceContentBundleURL("file://" + PATH::Packages());
        ContentBundleManager::Initialize();
        EXPECT_THAT(ContentBundles::UtilityExt::getTemplatesName(PATH::Packages() + "/cave"), testing::ElementsAre("Door"));

        const auto door = ContentBundleManager::LoadAssetAsync("Cave", "Cave/Door");
        const auto window = ContentBundleManager::LoadAssetAsync("cave", "Cave/Window");
        ContentBundleManager::LoadLevelAsync("level", "Cave");
        EXPECT_FALSE(door->IsDone() || door->GetAsset());
        player.Wait(0.1);
        EXPECT_TRUE(door->GetAsset());
        EXPECT_TRUE(window->IsDone() && !window->GetAsset());
        EXPECT_EQ(Scenes::ActiveName(), "Cave");

        ContentBundleManager::UnloadContentBundle("cave");
        EXPECT_TRUE(AudioClip::Load("Cave/crackle"));
        ContentBundleManager::UnloadContentBundle("cave");
        EXPECT_FALSE(Resources::Exists("Cave/crackle") || Resources::Exists("Cave/Door"));
    });
}

TEST_F(OwnLoads, APictureFromTheWebIsShownAndKept)
{
    Play([](Player& player) {
        const std::string list = Settings::Get("more_games_url"), pages = list.substr(0, list.rfind('/'));
        const Ref<Image> image = (new SceneObject)->Add<Image>();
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
        VersionData::LoadInit();
        EXPECT_EQ(VersionData::LoadInit().version, "1.0.0.2");
    });
}
