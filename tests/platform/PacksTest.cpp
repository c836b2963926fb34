// What the first scene of the game makes of the content packs that came with the app.
#include "base/storage/Files.h"
#include "engine/Archive.h"
#include "engine/templates/Templates.h"
#include "startup/Intro.h"
#include "startup/content/AssetDelivery.h"
#include "startup/content/GameAssetManager.h"
#include "tests/support/GameTest.h"

namespace
{
class Packs : public GameTest
{
protected:
    Packs()
    {
        WritePicture(Pixels(30, 20), (folder / "sun.png").string());
        // The same bytes serve twice, once inside the archive of meadow and once as a loose file
        // in signs.
        const std::string sun = *ReadWholeFile(folder / "sun.png");
        Write("packs/meadow/meadow", Archive::Make({{"Meadow/cow.png", sun}}));
        // This pack exists but can't be opened as an archive, while "absent" is never written at
        // all, so the two failures can be told apart.
        Write("packs/broken/broken", "no archive");
        Write("packs/signs/sun.png", sun);
        OpenFolder();
    }
};
}

TEST_F(Packs, BecomePicturesByNameAndOneThatIsDamagedCostsOnlyItself)
{
    ExpectError("broken");
    Templates::Build(R"(<Node>
        <Node name="Content" is="GameAssetManager" fastfollowContentPackNameList="broken" installtimeContentPackNameList="meadow, absent"
              discreteContentPackName="signs" discreteAssetNameList="sun.png, moon.png"/>
        <Node is="Intro" gameAssetManager="/Content"/></Node>)",
        "boot", nullptr);
    Pass(1);
    const auto& pictures = Engine::FindComponent<GameAssetManager>()->SpriteAssets();
    // Of all that is asked for, only two pictures come: broken and absent give none, and signs has
    // no moon.png. An archived picture keeps its path as its name, a loose one its file name.
    ASSERT_EQ(pictures.size(), 2u);
    for (const char* name : {"sun.png", "Meadow/cow.png"}) EXPECT_EQ(pictures.at(name).Size(), (Vector2{30, 20})) << name;
}

TEST_F(Packs, AreDeliveredOnALaterFrameOrSaidToBeMissing)
{
    std::string told;
    for (const char* name : {"meadow", "absent", "broken"})
        AssetDelivery::RetrieveContentBundle(name, [&, name](AssetDelivery::Error error, const auto& bundle) {
            told += Format("{0}: {1} {2}, ", name, NameOf(error), bundle ? bundle->GetAllAssetNames()[0] : "");
        });
    EXPECT_EQ(told, "");
    Engine::Step();
    // Answers keep the order of the requests. Where there is no bundle, the blank before the comma
    // is all that follows the error.
    EXPECT_EQ(told, "meadow: None Meadow/cow.png, absent: PackUnavailable , broken: BundleUnreadable , ");
}
