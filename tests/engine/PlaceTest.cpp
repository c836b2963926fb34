// Where objects stand: transforms, rectangles, the canvas, layouts.
#include "tests/engine/EngineTest.h"

#include "engine/Screen.h"
#include "engine/objects/Canvas.h"
#include "engine/objects/Layout.h"

using testing::ElementsAre;

namespace
{
class Stack : public Layout // puts its children on top of each other and fits their common height
{
public:
    // Counts the runs, so that a test can tell whether a layout was arranged again.
    int arranged = 0;
    void Arrange() override
    {
        arranged++;
        float height = 0;
        for (SceneObject* child : Owner()->Children())
        {
            // A hidden child takes no room; with none shown the height becomes 0 and only the
            // width is kept.
            if (!child->IsActive()) continue;
            child->SetPosition({0, height});
            height += child->Size().y;
        }
        Owner()->SetSize({Owner()->Size().x, height});
    }
};
COMPONENTS(Stack)
}

class Places : public EngineTest
{
protected:
    // The screen size outlives a test, so it is put back for the next one.
    ~Places() override { Screen::SetSize(Screen::DesignSize); }

    static SceneObject* Box(const char* name, SceneObject* parent, Vector2 size)
    {
        auto* made = new SceneObject(name, parent);
        made->MakeRect();
        made->SetSize(size);
        return made;
    }
    static void ExpectNear(Vector2 a, Vector2 b)
    {
        EXPECT_NEAR(a.x, b.x, 1e-3f);
        EXPECT_NEAR(a.y, b.y, 1e-3f);
    }
};

TEST_F(Places, WorldAndLocalPlaceAgreeUnderTurnedMirroredParents)
{
    auto* hand = new SceneObject("hand");
    hand->SetPosition({10, 5, -0.5f});
    hand->SetRotation(90);
    hand->SetScale({-2, 2, 2});
    auto* sword = new SceneObject("sword", hand);
    sword->SetPosition({3, 0, -0.1f});
    // (3, 0) scaled by -2 is (-6, 0), turned by 90 degrees (0, -6), and moved by (10, 5) gives
    // (10, -1).
    ExpectNear(sword->WorldPosition(), {10, -1});
    // Depths simply add up, -0.5 and -0.1; the parent's scale of 2 does not touch them.
    EXPECT_NEAR(sword->WorldPosition().z, -0.6f, 1e-6f);

    sword->SetRotation(30);
    const Matrix before = sword->World();
    sword->SetParent(nullptr, true);
    // A point off the origin shows a lost turn or mirroring too, which the position alone would
    // not.
    ExpectNear(sword->World().Point({1, 2}), before.Point({1, 2}));
    sword->SetParent(hand, true);
    ExpectNear(sword->World().Point({1, 2}), before.Point({1, 2}));
    ExpectNear(sword->Position(), {3, 0});

    sword->SetWorldPosition({1, 1, 0});
    hand->SetPosition({11, 5});
    // The hand moved by 1 to the right and carries the sword along.
    ExpectNear(sword->WorldPosition(), {2, 1});
}

TEST_F(Places, OnTheCanvasAWorldPositionIsAPixel)
{
    auto* canvas = new SceneObject("canvas");
    canvas->Add<Canvas>();
    SceneObject* button = Box("button", canvas, {100, 50});
    RectTransform corner = button->GetRect();
    corner.anchorMin = corner.anchorMax = {1, 1};
    corner.pivot = {1, 1};
    corner.anchoredPosition = {-10, -20};
    button->SetRect(corner);

    Screen::SetSize({540, 960});
    EXPECT_EQ(canvas->Size(), (Vector2{1080, 1920}));
    // Two canvas units make one pixel here: the corner (540, 960) less half of (10, 20) is (535,
    // 950), and the button covers 50 by 25 pixels.
    ExpectNear(button->WorldPosition(), {535, 950});
    EXPECT_EQ(button->WorldRect(), (Rect{485, 925, 50, 25}));

    Screen::SetSize({1080, 2400}); // a taller phone shows more, not larger
    EXPECT_EQ(canvas->Size(), (Vector2{1080, 2400}));
    ExpectNear(button->WorldPosition(), {1070, 2380});
    button->SetWorldPosition({0, 0});
    // Position counts from the middle of the canvas, so pixel (0, 0) is half its size away.
    ExpectNear(button->Position(), {-540, -1200});
}

TEST_F(Places, ARectangleStretchesWithItsParent)
{
    SceneObject* panel = Box("panel", nullptr, {400, 300});
    SceneObject* text = Box("text", panel, {});
    RectTransform filled;
    filled.anchorMin = {0, 0};
    filled.anchorMax = {1, 0.5f};
    filled.SetOffsets({10, 20}, {-30, -40});
    text->SetRect(filled);
    // Width 400 - 10 - 30 = 360; height is half of 300, less 20 and 40. The middle lies at x (-190
    // + 170) / 2 = -10 and y (-130 - 40) / 2 = -85.
    EXPECT_EQ(text->Size(), (Vector2{360, 90}));
    ExpectNear(text->Position(), {-10, -85});
    panel->SetSize({200, 300});
    EXPECT_EQ(text->Size(), (Vector2{160, 90}));
    EXPECT_EQ(text->GetRect().OffsetMax(), (Vector2{-30, -40}));
    text->SetSize({100, 100});
    EXPECT_EQ(text->Size(), (Vector2{100, 100}));
}

TEST_F(Places, LayoutsAreUpToDateAsSoonAsSomebodyAsks)
{
    SceneObject* page = Box("page", nullptr, {500, 500});
    page->SetActive(false); // never shown
    SceneObject* outer = Box("outer", page, {500, 0});
    auto* outerStack = outer->Add<Stack>();
    SceneObject* inner = Box("inner", outer, {500, 0});
    inner->Add<Stack>();
    SceneObject* row = Box("row", inner, {500, 30});
    Box("row", inner, {500, 40});
    // No frame has run: asking alone must arrange the inner stack, 30 + 40, before the outer.
    EXPECT_EQ(outer->Size().y, 70);
    EXPECT_EQ(inner->Child(1)->Position().y, 30);

    row->SetActive(false);
    EXPECT_EQ(outer->Size().y, 40);
    inner->Child(1)->Destroy();
    // The other row is still hidden, so nothing is left to stack.
    EXPECT_EQ(outer->Size().y, 0);

    const int arranged = outerStack->arranged;
    row->SetPosition({5, 5});
    Engine::Step(3);
    EXPECT_EQ(outerStack->arranged, arranged); // nothing that counts has changed
}
