/*
 * Checks how the main camera fits its view to the screen, zooms and shakes, and how a background
 * scrolls. The fixture builds one object that is both Camera and CameraManager, and the camera
 * tests read the result back through Camera::Main. They run an engine step between setting a
 * screen size and measuring.
 */
#include "engine/Screen.h"
#include "engine/templates/Templates.h"
#include "presentation/BG.h"
#include "presentation/CameraManager.h"
#include "tests/support/GameTest.h"

namespace
{
class BattleCamera : public GameTest
{
protected:
    BattleCamera() { Templates::Build(R"(<Node is="Camera, CameraManager" position="0.5 2"/>)", "camera", nullptr); }
    static float Size() { return Camera::Main()->orthographicSize; }
    static Vector3 Place() { return Camera::Main()->Owner()->Position(); }
};
}

TEST_F(BattleCamera, SeesTheSameWidthOnEveryScreenButATablet)
{
    const struct
    {
        Vector2 screen;
        // The size is half the height seen, so the width is 2 * size * x / y: 2 * 9.6 * 720 / 1280
        // = 10.8, and the second and third screens give 10.8 too. The last one sees 14.4. A zoom
        // to 12 changes by the same share, 12 * 11.7 / 9.6 = 14.625, but on the last screen it
        // stays at 9.6.
        float size, zoomedOut, rate;
    } cases[] = {{{720, 1280}, 9.6f, 12, 0}, {{1080, 2340}, 11.7f, 14.625f, 1.005f}, {{1200, 1920}, 8.64f, 10.8f, 0},
        {{1536, 2048}, 9.6f, 9.6f, 0}};
    for (const auto& [screen, size, zoomedOut, rate] : cases)
    {
        Screen::SetSize(screen);
        Engine::Step();
        EXPECT_NEAR(Size(), size, 0.001f) << screen.x;
        EXPECT_NEAR(CameraManager::Instance().CheckOrthographicSize(12), zoomedOut, 0.001f) << screen.x;
        EXPECT_NEAR(CameraManager::Instance().Rate(), rate, 0.001f) << screen.x;
    }
}

TEST_F(BattleCamera, StaysZoomedWhenTheWindowIsDraggedToAnotherShape)
{
    Screen::SetSize({720, 1280});
    Engine::Step();
    CameraManager::Instance().ZoomIn(12, 0.1f);
    Pass(0.2f);
    Screen::SetSize({1080, 2340});
    Engine::Step();
    // This is 12 fitted to the new shape, as in the table above. A size of 11.7 would mean that
    // the zoom was lost.
    EXPECT_NEAR(Size(), 14.625f, 0.001f);
}

TEST_F(BattleCamera, ComesBackToItsPlaceHoweverAShakeEnds)
{
    CameraManager& camera = CameraManager::Instance();
    const Vector3 rest = Place();
    // Time running out, a reset, and a shorter shake begun in the middle of the first. The last
    // would leave the camera aside if a new shake took the displaced place for its rest.
    const std::function<void()> endings[] = {
        [] { Pass(1); }, [&] { camera.SetDefault(9.6f); }, [&] { camera.SetShakeTime(0.2f), Pass(0.3f); }};
    for (const auto& end : endings)
    {
        camera.SetShakeTime(1);
        Pass(0.5f);
        EXPECT_NE(Place(), rest);
        end();
        EXPECT_EQ(Place(), rest);
    }
}

TEST_F(BattleCamera, ALandScrollsWithoutGapsAndItsFarStripSlower)
{
    const auto strip = [](const char* name) {
        return Format(R"(<Node name="{0}"><Node position="-10 1"/><Node position="0 1"/><Node position="10 1"/></Node>)", name);
    };
    SceneObject* land = Templates::Build(
        R"(<Node is="BG" bgScroll_="Near/*" bgprevScroll_="Far/*">)" + strip("Near") + strip("Far") + "</Node>", "land", nullptr);
    const auto places = [land](const char* tiles) {
        std::vector<float> all;
        for (SceneObject* tile : land->FindAll(tiles)) all.push_back(tile->Position().x);
        return all;
    };
    // The near tiles move left by 3, and the one that comes to -13 goes round to the right end,
    // three widths of 10 further: 17. The far strip moves by a quarter of that, 0.75, so its first
    // tile ends at -10.75 + 30 = 19.25.
    land->Get<BG>()->BackgroundScrollUpdate(3);
    EXPECT_EQ(places("Near/*"), (std::vector<float>{17, -3, 7}));
    EXPECT_EQ(places("Far/*"), (std::vector<float>{19.25f, -0.75f, 9.25f}));
}
