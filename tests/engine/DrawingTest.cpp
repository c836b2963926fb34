// What a person sees: scenes are drawn without a display and looked at pixel by pixel.
#include "engine/drawing/Drawing.h"
#include "base/storage/TemporaryFolder.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/animation/Skeleton.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Curtain.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Looks.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/drawing/Text.h"
#include "engine/drawing/Window.h"
#include "engine/objects/Canvas.h"
#include "engine/sprites/Picture.h"
#include "engine/system/Errands.h"

#include "base/Log.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <filesystem>
#include <fstream>

namespace
{
// Colours are 0xAARRGGBB. Shots are compared with them as whole numbers, so a pixel also has to be
// fully opaque to match.
constexpr uint32_t Red = 0xffff0000, Green = 0xff00ff00, Blue = 0xff0000ff, Black = 0xff000000;

// The engine is opened once for the whole suite, while each test gets a canvas of its own.
// Whatever a test changes outside the scene, such as the window size or Picture::SetMayWait(),
// therefore has to be put back by that test.
class DrawingTest : public testing::Test
{
protected:
    static void SetUpTestSuite()
    {
        Looks::Read(R"(<Looks><Layers>Back Front</Layers>
            <Shape name="plain" ground="white"/>
            <Shape name="panel" radius="40" ink="10 #0000ff" drop="20 #00ff00" ground="#ff0000"/></Looks>)",
            "test");
        Engine::Open({.width = 540, .height = 960, .isOffscreen = true}); // half a pixel a unit
    }
    static void TearDownTestSuite()
    {
        Engine::Close();
        Looks::Forget();
    }

    void SetUp() override { canvas = (new SceneObject("Canvas"))->Add<Canvas>()->Owner(); }
    // The list is asked again on every round because destroying an object takes it out. Walking it
    // with an iterator would trip over that.
    void TearDown() override
    {
        while (!Engine::TopObjects().empty()) Engine::TopObjects()[0]->Destroy();
        Engine::Step();
    }

    // Units from the middle of the canvas.
    static SceneObject* Rectangle(SceneObject* parent, float x, float y, float width, float height)
    {
        auto* object = new SceneObject("Rectangle", parent);
        object->SetRect({.anchoredPosition = {x, y}, .sizeDelta = {width, height}});
        return object;
    }
    static Image* Area(SceneObject* parent, float x, float y, float width, float height, Color color)
    {
        auto* image = Rectangle(parent, x, y, width, height)->Add<Image>();
        image->sprite = Sprites::Find("shapes", "plain");
        image->color = color;
        return image;
    }
    // Draws without Engine::Step(), so a test that needs time to pass or an animation to move has
    // to see to it itself.
    static Pixels Shot()
    {
        Drawing::Frame();
        return Window::Read();
    }
    // Units count upwards from the middle, pixels downwards from the upper left corner, at two
    // units a pixel. (200, 100) becomes column 270 + 100 = 370 and row 480 - 50 = 430.
    static uint32_t At(const Pixels& shot, float x, float y) { return shot.At(int(270 + x / 2), int(480 - y / 2)); }

    // The box around all pixels that are not black, in units from the middle.
    static Rect Drawn(const Pixels& shot)
    {
        // The box starts inside out, so that the first pixel found sets all four sides. An
        // entirely black shot leaves it that way and gives a width of -1080, which a test for
        // "less than" would accept.
        int left = shot.width, right = 0, top = shot.height, bottom = 0;
        for (int y = 0; y < shot.height; y++)
            for (int x = 0; x < shot.width; x++)
                if (shot.At(x, y) != Black)
                {
                    left = std::min(left, x);
                    right = std::max(right, x + 1);
                    top = std::min(top, y);
                    bottom = std::max(bottom, y + 1);
                }
        // Right and bottom lie one past the last pixel. Columns 220 to 319 give left 220 and right
        // 320, hence x = -100 and a width of 200. The y is that of the lower edge, since units
        // count upwards.
        return {float(left - 270) * 2, float(480 - bottom) * 2, float(right - left) * 2, float(bottom - top) * 2};
    }

    SceneObject* canvas = nullptr;
};

TEST_F(DrawingTest, LaterChildrenCoverEarlierOnesAndHiddenOnesNothing)
{
    // Red reaches from -100 to 100 and green from -50 to 150, so (-80, -80) lies in red alone
    // while (0, 0) and (80, 80) lie in both. (-200, 200) is inside the two blue ones only, one
    // hidden through its object, the other through its component.
    Area(canvas, 0, 0, 200, 200, {1, 0, 0, 1});
    Area(canvas, 50, 50, 200, 200, {0, 1, 0, 1});
    Area(canvas, 0, 0, 600, 600, {0, 0, 1, 1})->Owner()->SetActive(false);
    Area(canvas, 0, 0, 600, 600, {0, 0, 1, 1})->SetEnabled(false);
    const Pixels shot = Shot();
    EXPECT_EQ(At(shot, -80, -80), Red);
    EXPECT_EQ(At(shot, 80, 80), Green);
    EXPECT_EQ(At(shot, 0, 0), Green);
    EXPECT_EQ(At(shot, -200, 200), Black);
}

TEST_F(DrawingTest, AlphaOfAParentFadesAllBelowIt)
{
    SceneObject* group = Rectangle(canvas, 0, 0, 0, 0);
    group->SetAlpha(0.5f);
    Area(group, 0, 0, 100, 100, {1, 1, 1, 0.5f});
    // The alphas multiply: 0.5 of the group times 0.5 of the colour is 0.25, and white at a
    // quarter over black gives 255 * 0.25, about 64, in the blue channel.
    EXPECT_NEAR(At(Shot(), 0, 0) & 255, 64, 1);
}

TEST_F(DrawingTest, AClipHidesWhatReachesOutOfItAndNestedOnesAddUp)
{
    auto clip = [&](SceneObject* parent, float x) {
        auto* image = Rectangle(parent, x, 0, 200, 200)->Add<Image>();
        image->isClip = true;
        return image->Owner();
    };
    // The inner clip stands 100 to the right of the outer one's middle. They span -100 to 100 and
    // 0 to 200, so just 0 to 100 is left of the large red area.
    Area(clip(clip(canvas, 0), 100), 0, 0, 900, 900, {1, 0, 0, 1});
    // Lies above both clips, so it would vanish if a clip stayed in force after its own children
    // were drawn.
    Area(canvas, 0, 300, 20, 20, {0, 1, 0, 1});
    const Pixels shot = Shot();
    EXPECT_EQ(At(shot, 50, 0), Red);
    EXPECT_EQ(At(shot, -50, 0), Black); // inside the outer one only
    EXPECT_EQ(At(shot, 150, 0), Black); // inside the inner one only
    EXPECT_EQ(At(shot, 0, 300), Green); // drawn after them
}

TEST_F(DrawingTest, AShapeKeepsItsLinesAtAnySizeAndThrowsItsShadowBelow)
{
    // The last size is narrower than two corners of radius 40, so the corners have to give way
    // there without the line getting thinner.
    for (const Vector2 size : {Vector2{100, 100}, {700, 300}, {60, 500}})
    {
        SCOPED_TRACE(size.x);
        auto* image = Rectangle(canvas, 0, 0, size.x, size.y)->Add<Image>();
        image->sprite = Sprites::Find("shapes", "panel");
        const Pixels shot = Shot();
        EXPECT_EQ(At(shot, 0, 0), Red);
        EXPECT_EQ(At(shot, size.x / 2 - 5, 0), Blue);
        // 14 units from the edge is 4 past the line of 10, so a line that was stretched along with
        // the shape would show here as blue.
        EXPECT_EQ(At(shot, size.x / 2 - 14, 0), Red);
        EXPECT_EQ(At(shot, 0, -size.y / 2 - 10), Green);
        EXPECT_EQ(At(shot, size.x / 2 - 2, size.y / 2 - 2), Black); // the corner is round
        // The shadow adds its 20 units at the bottom alone: the box starts 20 lower and is 20
        // higher, but no wider.
        EXPECT_EQ(Drawn(shot), (Rect{-size.x / 2, -size.y / 2 - 20, size.x, size.y + 20}));
        // Has to go before the next round, or the panel 700 wide would still show beside the one
        // 60 wide.
        image->Owner()->Destroy();
    }
}

TEST_F(DrawingTest, APanelHidesNothingBesideItsCornersOrWhileItIsFadedOrTurned)
{
    // 39 by 39 green tiles cover -390 to 390 without a gap. Wherever the panel, which ends at 350,
    // does not cover them, they have to show, so a tile left out because it seemed hidden leaves a
    // black spot.
    for (int x = -380; x <= 380; x += 20)
        for (int y = -380; y <= 380; y += 20) Area(canvas, float(x), float(y), 20, 20, {0, 1, 0, 1});
    auto* panel = Rectangle(canvas, 0, 0, 700, 700)->Add<Image>();
    panel->sprite = Sprites::Find("shapes", "panel");
    const Pixels whole = Shot();
    EXPECT_EQ(At(whole, 0, 0), Red);
    EXPECT_EQ(At(whole, 348, 348), Green);
    EXPECT_EQ(At(whole, -360, 0), Green);

    panel->color.a = 0.5f;
    // Half of the green below shines through: 255 * 0.5 is about 128. The shift binds tighter than
    // the mask, so this reads the green channel.
    EXPECT_NEAR(At(Shot(), 0, 0) >> 8 & 255, 128, 1);

    panel->color.a = 1;
    panel->Owner()->SetRotation(45);
    const Pixels turned = Shot();
    EXPECT_EQ(At(turned, 0, 0), Red);
    // (300, 300) was under the upright panel. Turned by 45 degrees, the panel has a side facing
    // that way at a distance of 350, while the point is 424 from the middle.
    EXPECT_EQ(At(turned, 300, 300), Green);
}

TEST_F(DrawingTest, AFilledPictureShowsItsPart)
{
    Pixels quarters(20, 20);
    // Row 0 is the top one, so red is the upper left quarter, blue the lower left one, and green
    // the whole right half.
    for (int y = 0; y < 20; y++)
        for (int x = 0; x < 20; x++) quarters.At(x, y) = x < 10 ? (y < 10 ? Red : Blue) : Green;
    auto* image = Rectangle(canvas, 0, 0, 200, 200)->Add<Image>();
    image->sprite = Sprites::Make("quarters", quarters);
    // The lower right quarter is not looked at. Whole ignores the amount, 0 shows nothing for the
    // other kinds, and 1.5 counts as 1. Clockwise starts at the top: 0.25 uncovers the upper right
    // quarter, and 0.75 leaves out just the upper left one. FromRight with 0.4 shows 80 of 200
    // units, from x = 20 to 100, which includes the point at 60 but not those at -60.
    const struct
    {
        Brush::Fill fill;
        float amount;
        uint32_t upperLeft, lowerLeft, upperRight;
    } cases[] = {{Brush::Whole, 0, Red, Blue, Green}, {Brush::FromLeft, 0.5f, Red, Blue, Black},
        {Brush::FromRight, 0.4f, Black, Black, Green}, {Brush::FromTop, 0.5f, Red, Black, Green},
        {Brush::FromBottom, 0.5f, Black, Blue, Black}, {Brush::Clockwise, 0.25f, Black, Black, Green},
        {Brush::Clockwise, 0.75f, Black, Blue, Green}, {Brush::FromLeft, 0, Black, Black, Black},
        {Brush::FromLeft, 1.5f, Red, Blue, Green}};
    for (const auto& given : cases)
    {
        SCOPED_TRACE(testing::Message() << given.fill << " " << given.amount);
        image->fill = given.fill;
        image->fillAmount = given.amount;
        const Pixels shot = Shot();
        EXPECT_EQ(At(shot, -60, 60), given.upperLeft);
        EXPECT_EQ(At(shot, -60, -60), given.lowerLeft);
        EXPECT_EQ(At(shot, 60, 60), given.upperRight);
    }
}

TEST_F(DrawingTest, ACurtainLeavesAHoleToLookAndTouchThrough)
{
    Area(canvas, 0, 0, 2000, 2000, {1, 1, 1, 1});
    // Its alpha is 0, so it paints nothing itself. The curtain takes just its place from it.
    auto* hole = Area(canvas, 200, 100, 100, 60, {0, 0, 0, 0});
    auto* curtain = Rectangle(canvas, 0, 0, 900, 900)->Add<Curtain>();
    curtain->color = {0, 0, 1, 1};
    curtain->hole = hole;
    const auto count = [](const Pixels& shot) { return std::count(shot.data.begin(), shot.data.end(), Blue); };
    const Pixels shot = Shot();
    EXPECT_EQ(At(shot, 200, 100), 0xffffffff);
    // The curtain's 900 units are 450 pixels a side, and the hole's 100 by 60 units are 50 by 30
    // pixels. Counting exactly shows that no edge is off by a pixel.
    EXPECT_EQ(count(shot), 450 * 450 - 50 * 30);
    // IsHit() takes pixels counted from the lower edge, unlike At(): the middle of the hole is 270
    // + 100 = 370 and 480 + 50 = 530.
    EXPECT_FALSE(curtain->IsHit({370, 530}));
    EXPECT_TRUE(curtain->IsHit({270, 480}));
    hole->Owner()->SetPosition({-2000, 0}); // parked outside
    EXPECT_EQ(count(Shot()), 450 * 450);
    hole->SetEnabled(false);
    EXPECT_EQ(count(Shot()), 450 * 450);
}

TEST_F(DrawingTest, TheWorldIsDrawnByLayerAndOrderAndUnderTheCanvas)
{
    auto* camera = (new SceneObject("Camera"))->Add<Camera>();
    // The size is half the height seen: 19.2 world units on 960 pixels make 50 pixels each, which
    // is 100 units of the canvas.
    camera->orthographicSize = 9.6f; // 100 units of the canvas are one of the world
    Pixels white(100, 100);
    std::fill(white.data.begin(), white.data.end(), 0xffffffff);
    const auto add = [&](Color color, const char* layer, int order) {
        auto* picture = (new SceneObject("Picture"))->Add<SpriteRenderer>();
        picture->sprite = Sprites::Make("white", white);
        picture->color = color;
        picture->sortingLayer = SortingLayer(layer);
        picture->sortingOrder = order;
        picture->Owner()->SetPosition({2, 1});
        return picture;
    };
    // The layer is compared before the order, so green with 5 in "Back" stays below both others.
    // Within "Front" red with 0 beats blue with -1, although blue was added later.
    add({1, 0, 0, 1}, "Front", 0);
    add({0, 1, 0, 1}, "Back", 5);
    auto* last = add({0, 0, 1, 1}, "Front", -1);
    EXPECT_EQ(At(Shot(), 200, 100), Red);
    // The picture's 100 pixels make one world unit, hence 100 canvas units around (200, 100).
    EXPECT_EQ(Drawn(Shot()), (Rect{150, 50, 100, 100}));
    last->sortingOrder = 1;
    EXPECT_EQ(At(Shot(), 200, 100), Blue);
    Area(canvas, 200, 100, 50, 50, {1, 1, 0, 1});
    EXPECT_EQ(At(Shot(), 200, 100), 0xffffff00);

    // Screen points count from the lower edge here too, so world (2, 1) is 270 + 2 * 50 and 480 +
    // 1 * 50.
    EXPECT_EQ(camera->WorldToScreen({2, 1}), Vector3(370, 530));
    EXPECT_EQ(camera->ScreenToWorld({370, 530}), Vector3(2, 1));
}

TEST_F(DrawingTest, ATextIsAsLargeAsItSaysAndStandsWhereItIsAligned)
{
    auto* text = Rectangle(canvas, 0, 0, 600, 300)->Add<Text>();
    text->fontSize = 60;
    text->SetText("Hero 42");
    // The ink of the letters need not reach the edges of the width that is set aside for them,
    // hence the tolerance.
    EXPECT_NEAR(Drawn(Shot()).width, text->PreferredWidth(), 8);
    for (const auto& [align, x] : {std::pair("left top", -300.0f), {"right bottom", 300 - text->PreferredWidth()}})
    {
        ASSERT_TRUE(ReadValue(align, text->align));
        // The field was written directly, so the text has to be told. After SetText() the tests
        // need no such call.
        text->Changed();
        EXPECT_NEAR(Drawn(Shot()).x, x, 10) << align;
    }
    // Still aligned to the bottom from the last round. The place reaches down to -150, so one line
    // of size 60 stays well below the middle.
    EXPECT_LT(Drawn(Shot()).Top(), -60);
}

TEST_F(DrawingTest, LinesBreakWhereTheirLanguageAllowsIt)
{
    auto* text = Rectangle(canvas, 0, 0, 230, 0)->Add<Text>();
    text->fontSize = 40;
    // A line is 1.448 times the font size high, rounded up: 40 gives 57.92, thus 58, and two lines
    // give 116. The tolerance of 2 is far less than a line.
    const float line = std::ceil(40 * 1.448f);
    // A word too long for the width is cut, a break at the end opens an empty line, and an empty
    // text still has the height of one. Chinese breaks without spaces: six signs of about 40 units
    // do not fit into 230.
    const struct
    {
        const char* text;
        int lines;
    } cases[] = {{"short", 1}, {"two words", 1}, {"three words here", 2}, {"unbreakableword", 2}, {"one\ntwo", 2}, {"one\n", 2},
        {"", 1}, {"영웅을 합치세요", 2}, {"合併你的英雄", 2},
        {"三三三每\u00a010\u00a0秒三三三", 3}}; // what a no-break space joins stays together
    for (const auto& given : cases)
    {
        text->SetText(given.text);
        EXPECT_NEAR(text->PreferredHeight(), float(given.lines) * line, 2) << given.text;
    }
}

TEST_F(DrawingTest, FewLinesAreEvenedOutAndStayWhereTheyAreAligned)
{
    auto* text = Rectangle(canvas, 0, 0, 600, 200)->Add<Text>();
    text->fontSize = 50;
    text->SetText("■■ ■■ ■■ ■■ ■■ ■■"); // five of them would fit into the first line
    for (const float align : {0.0f, 0.5f, 1.0f})
    {
        text->align.x = align;
        text->Changed();
        const Rect even = Drawn(Shot());
        // Filling the first line would leave five pairs above a single one. Evened out, as with
        // three and three, the widest line is far narrower.
        EXPECT_LT(even.width, 340) << align;
        // Checks the left edge for 0, the middle for 0.5 and the right edge for 1 with one
        // formula: they belong at -300, 0 and 300.
        EXPECT_NEAR(even.x + even.width * align, -300 + 600 * align, 8) << align;
    }
    text->align.x = 0;
    text->SetText("■■ ■■ ■■ ■■ ■■ ■■ ■■ ■■ ■■ ■■ ■■ ■■ ■■ ■■ ■■ ■■");
    EXPECT_GT(Drawn(Shot()).width, 500) << "a longer text fills its width";
}

TEST_F(DrawingTest, MarkupColoursAPartAndTextsFromOutsideCannotUseIt)
{
    auto* text = Rectangle(canvas, 0, 0, 800, 200)->Add<Text>();
    text->fontSize = 100;
    text->SetText("■<color=#ff0000>■</color>■");
    // The tags take no room, so a third of the width is one square, and the next square's middle
    // is one step to the right.
    const float step = text->PreferredWidth() / 3;
    const Pixels shot = Shot();
    EXPECT_EQ(At(shot, 0, 0), Red);
    EXPECT_EQ(At(shot, step, 0), 0xffffffff);

    const float plain = text->PreferredWidth();
    text->SetText("■" + Text::Plain("<color=#ff0000>") + "■■");
    // With the tag shown as letters the text has to be wider than the three squares alone. Turning
    // markup off does the same below for tags written straight into the text.
    EXPECT_GT(text->PreferredWidth(), plain + 100);
    text->markup = false;
    text->SetText("■<color=#ff0000>■</color>■");
    EXPECT_GT(text->PreferredWidth(), plain + 100);
}

TEST_F(DrawingTest, LettersCanDarkenTowardsTheirFoot)
{
    auto* text = Rectangle(canvas, 0, 0, 800, 300)->Add<Text>();
    text->fontSize = 200;
    text->foot = {1, 0, 0, 1};
    text->SetText("■");
    const Pixels shot = Shot();
    // From white to red the red channel stays full and green falls, so green tells how far down
    // the change has come.
    const auto greenAt = [&](float y) { return At(shot, 0, y) >> 8 & 0xff; };
    EXPECT_GT(greenAt(50), greenAt(0) + 40);
    EXPECT_GT(greenAt(0), greenAt(-50) + 40);
}

TEST_F(DrawingTest, ATextShrinksToItsPlaceButNotBelowItsLeastSize)
{
    auto* text = Rectangle(canvas, 0, 0, 300, 80)->Add<Text>();
    text->fontSize = 60;
    text->wrap = false;
    text->SetText("A rather long label");
    // Without a least size the text keeps its 60 and runs out of its place, which is 300 wide.
    EXPECT_GT(Drawn(Shot()).width, 400);
    text->minSize = 20;
    text->Changed();
    EXPECT_LE(Drawn(Shot()).width, 300);
    text->minSize = 50;
    text->Changed();
    // At 50 the text is still too wide, and it runs over rather than getting smaller than that.
    EXPECT_GT(Drawn(Shot()).width, 400);
}

TEST_F(DrawingTest, ATextShrinksRatherThanCutAWordInTwo)
{
    auto* text = Rectangle(canvas, 0, 0, 300, 200)->Add<Text>();
    text->fontSize = 60;
    text->minSize = 40;
    text->SetText("Achievements");
    // Less than 60 in height means a single line: the word was made smaller instead of being
    // broken.
    EXPECT_LT(Drawn(Shot()).height, 60);
    text->SetText("Achievementsach"); // too long at any size: then it is at least large
    EXPECT_GT(Drawn(Shot()).height, 100);
}

TEST_F(DrawingTest, ADamagedPictureIsReportedOnceAndItsPlaceStaysVisible)
{
    const TemporaryFolder temporary;
    const std::filesystem::path folder = temporary.Path();
    std::filesystem::create_directories(folder / "Atlas/damaged");
    // Name, width and height. The size is thus known from the list even though the picture itself
    // cannot be read.
    std::ofstream(folder / "Atlas/damaged.tsv") << "coin\t80\t80\n";
    std::ofstream(folder / "Atlas/damaged/coin.png") << "no picture";
    Resources::Open(folder.string());
    std::vector<std::string> faults;
    const int listener = AddLogListener([&](LogKind kind, const std::string& line) {
        if (kind != LogKind::Info) faults.push_back(line);
    });
    Rectangle(canvas, 0, 0, 200, 200)->Add<Image>()->sprite = Sprites::Find("damaged", "coin");
    // Three frames, because the fault must not be reported again with every drawing.
    for (int i = 0; i < 3; i++) EXPECT_EQ(Drawn(Shot()), (Rect{-100, -100, 200, 200}));
    EXPECT_THAT(faults, testing::ElementsAre(testing::HasSubstr("damaged/coin.png")));
    // The listener writes into a local list, so it must not outlive the test.
    RemoveLogListener(listener);
}

TEST_F(DrawingTest, AFrameThatMayNotWaitShowsALargePictureSoonAfter)
{
    Pixels red(400, 400);
    std::ranges::fill(red.data, Red);
    const TemporaryFolder temporary;
    const std::filesystem::path folder = temporary.Path();
    std::filesystem::create_directories(folder / "Atlas/large");
    std::ofstream(folder / "Atlas/large.tsv") << "red\t400\t400\n";
    WritePicture(red, folder / "Atlas/large/red.png");
    Resources::Open(folder);
    SceneObject* picture = Rectangle(canvas, 0, 0, 200, 200);
    picture->Add<Image>()->sprite = Sprites::Find("large", "red");
    // Waiting is forbidden for this one frame and allowed again at once, since the setting is
    // shared with the other tests, which expect their pictures in the first shot.
    const auto middle = [] {
        Picture::SetMayWait(false);
        Drawing::Frame();
        Picture::SetMayWait(true);
        return At(Window::Read(), 0, 0);
    };
    EXPECT_EQ(middle(), Black);
    // Lets the loading that the first frame asked for come to its end, so the result does not hang
    // on the speed of a thread.
    Errands::Finish();
    EXPECT_EQ(middle(), Red);
    // Doubled in scale, the picture covers 200 pixels instead of 100. What was loaded for the
    // smaller place has to do meanwhile, rather than a gap.
    picture->SetScale({2, 2, 1});
    EXPECT_EQ(middle(), Red) << "in the size that is there";
}

TEST_F(DrawingTest, AFigureAppearsWholeAndStaysWhileALaterPartIsOnItsWay)
{
    const TemporaryFolder temporary;
    const std::filesystem::path folder = temporary.Path();
    std::filesystem::create_directories(folder / "Atlas/ogre");
    std::ofstream list(folder / "Atlas/ogre.tsv");
    for (const auto& [name, side, color] : {std::tuple{"feet", 40, Green}, {"body", 400, Red}, {"club", 400, Blue}})
    {
        Pixels pixels(side, side);
        std::ranges::fill(pixels.data, color);
        WritePicture(pixels, folder / "Atlas/ogre" / (std::string(name) + ".png"));
        // The stream stays open while Resources::Open() and the drawing follow, so each line has
        // to be flushed here. With a plain line break the list could still be in the buffer.
        list << name << '\t' << side << '\t' << side << std::endl;
    }
    Resources::Open(folder);
    auto* figure = Rectangle(canvas, 0, 0, 0, 0)->Add<Skeleton>();
    // The club starts with alpha 0 and is shown by "strike" alone, so it is the part that is
    // needed later than the others.
    figure->SetData(std::make_shared<SkeletonData>(R"(
bone root 0 0
slot feet root
slot body root
slot club root alpha 0
skin default
  feet ogre/feet 0 -300
  body ogre/body 0 0
  club ogre/club 0 500
animation strike 1
  club alpha 0:1
)",
        "ogre"));
    // One frame that may not wait, then all loading is finished. What a call finds missing is
    // therefore there for the next one.
    const auto parts = [] {
        Picture::SetMayWait(false);
        const Pixels shot = Shot();
        Picture::SetMayWait(true);
        Errands::Finish();
        return std::array{At(shot, 0, -300), At(shot, 0, 0), At(shot, 0, 500)};
    };
    // The small feet have to wait for the large body as well, so that no half figure is seen. The
    // invisible club holds nothing up in the second call.
    EXPECT_EQ(parts(), (std::array{Black, Black, Black}));
    EXPECT_EQ(parts(), (std::array{Green, Red, Black}));
    figure->Play("strike", false);
    // No engine frame runs here, so the pose of the animation has to be applied by hand.
    figure->Apply();
    EXPECT_EQ(parts(), (std::array{Green, Red, Black}));
    EXPECT_EQ(parts(), (std::array{Green, Red, Blue}));
}

// Every square gets the same name, so the tests using it rely on sprites being told apart by more
// than that.
Sprite Square(int side, uint32_t color)
{
    Pixels pixels(side, side);
    std::ranges::fill(pixels.data, color);
    return Sprites::Make("square", pixels);
}

TEST_F(DrawingTest, AFullSheetGivesUpOnlyWhatIsNotSeenAndThatComesBackAsItWas)
{
    auto* passing = Rectangle(canvas, 0, -1900, 2000, 2000)->Add<Image>(); // reaches into the last 30 rows
    const auto group = [&](float y, const char* words) {
        SceneObject* all = Rectangle(canvas, 0, y, 0, 0);
        // The sizes depend on y, 200 wide for the group at 0 and 300 for the one at 400, so the
        // hidden group has shapes that the visible one does not keep in use.
        Area(all, -300, 0, 200 + y / 4, 100, {1, 1, 0, 1});
        Rectangle(all, 0, 0, 300, 60 + y / 40)->Add<Image>()->sprite = Sprites::Find("shapes", "panel");
        Rectangle(all, 300, 0, 100, 100)->Add<Image>()->sprite = Square(50, Blue);
        Rectangle(all, 0, 120, 600, 100)->Add<Text>()->SetText(words);
        return all;
    };
    group(0, "Stays");
    SceneObject* away = group(400, "Gone 가");
    // Leaves out the rows from 900 on, where the passing square shows from row 930, so that the
    // rest can be compared pixel by pixel.
    const auto upperPart = [](const Pixels& shot) { return shot.Part(0, 0, 540, 900).data; };
    const auto both = upperPart(Shot());
    away->SetActive(false);
    const auto one = upperPart(Shot());
    for (int i = 0; i < 36; i++) // sixteen of them fill the sheet
    {
        passing->sprite = Square(1000, i % 3 ? Red : Green);
        const Pixels shot = Shot();
        ASSERT_EQ(shot.At(270, 950), i % 3 ? Red : Green) << i;
        ASSERT_TRUE(upperPart(shot) == one) << i;
        // A single call means that all that is seen still comes from one sheet, even after far
        // more squares than it can hold.
        ASSERT_EQ(Drawing::Calls(), 1) << i;
    }
    away->SetActive(true);
    // The 36 squares have filled the sheet more than twice over, so what this group had there must
    // be made again, and has to match to the pixel.
    EXPECT_TRUE(upperPart(Shot()) == both);
}

TEST_F(DrawingTest, MoreThanASheetHoldsIsShownOnFurtherOnesWhichGoAgain)
{
    std::vector<Image*> stack;
    for (int i = 0; i < 20; i++) // each leaves ten columns of the one before to be seen
    {
        // The left edge is at 460 + 20 * i - 1000 units, which is column 10 * i. The next square
        // covers all from column 10 * (i + 1), and column 10 * i + 5 is in the middle of what
        // remains.
        stack.push_back(Rectangle(canvas, 460 + 20 * float(i), 0, 2000, 2000)->Add<Image>());
        stack.back()->sprite = Square(1000, Black + uint32_t(i));
    }
    const Pixels shot = Shot();
    for (int i = 0; i < 20; i++) EXPECT_EQ(shot.At(10 * i + 5, 480), Black + uint32_t(i));
    EXPECT_GT(Sheets::Count(), 1);

    // With one square left in view the further sheets are not needed any more. The frames that
    // follow give them the chance to go.
    for (size_t i = 1; i < stack.size(); i++) stack[i]->Owner()->Destroy();
    for (int i = 0; i < 20; i++)
    {
        stack[0]->sprite = Square(1000, Red);
        Shot();
    }
    EXPECT_EQ(Sheets::Count(), 1);
}

TEST_F(DrawingTest, AnotherWindowSizeShowsTheSameScreen)
{
    Area(canvas, 0, 0, 540, 200, {1, 0, 0, 1});
    auto* text = Rectangle(canvas, 0, 400, 600, 100)->Add<Text>();
    text->SetText("Size");
    Shot();
    Window::Resize(1080, 1920);
    const Pixels large = Shot();
    EXPECT_EQ(large.width, 1080);
    // Now a unit is a pixel. The area's left edge at -270 is column 270, so 272 is just inside and
    // 268 just outside.
    EXPECT_EQ(large.At(540 - 268, 960), Red);
    EXPECT_EQ(large.At(540 - 272, 960), Black);
    // At() and the tests that follow reckon with 540 by 960.
    Window::Resize(540, 960);
    EXPECT_EQ(At(Shot(), -266, 0), Red);
}
}
