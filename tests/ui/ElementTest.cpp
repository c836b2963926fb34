// Where elements of the interface lie, beside and inside others.
#include "engine/Screen.h"
#include "engine/objects/Canvas.h"
#include "tests/support/GameTest.h"
#include "ui/RectTransformBehaviour.h"

namespace
{
// Adds nothing to its base; it gives the tests a component that they can register and put on
// objects.
class Element : public RectTransformBehaviour
{
};
COMPONENTS(Element)

class Elements : public GameTest
{
protected:
    // Half the reference size of 1080 by 1920, so that a mix-up of screen and canvas units shows
    // as a factor of two.
    Elements() { Screen::SetSize({540, 960}); }

    Element* New(Vector2 size, Vector2 at = {}, SceneObject* parent = nullptr)
    {
        auto* element = (new SceneObject("element", parent ? parent : canvas))->Add<Element>();
        element->Owner()->SetRect({.anchoredPosition = at, .sizeDelta = size});
        return element;
    }
    SceneObject* canvas = (new SceneObject("Canvas"))->Add<Canvas>()->Owner();
};
}

TEST_F(Elements, LieBesideAndInsideOthers)
{
    Element* toast = New({100, 40});
    Element* target = New({200, 80}, {10, 20});
    Element* button = New({100, 100});
    Element* mark = New({30, 30}, {3, 4}, button->Owner());
    struct Case
    {
        eDirect direct;
        Vector2 beside, inside;
    };
    // TopRight beside the target: 10 + 100 + 50 = 160 and 20 + 40 + 20 = 80, the target's centre
    // plus half of both sizes. Inside the button: 50 - 15 = 35 each way. None leaves the mark at
    // its own (3, 4).
    const Case cases[] = {{eDirect::TopRight, {160, 80}, {35, 35}}, {eDirect::BottomLeft, {-140, -40}, {-35, -35}},
        {eDirect::Center, {10, 20}, {0, 0}}, {eDirect(3), {-140, 20}, {-35, 0}}, {eDirect::TopCenter, {10, 80}, {0, 35}},
        {eDirect::None, {10, 20}, {3, 4}}};
    for (const auto& [direct, beside, inside] : cases)
    {
        EXPECT_EQ(toast->RectTransformToDirectPos(target, direct), beside) << int(direct);
        EXPECT_EQ(button->RectTransformLocalInsideDirectPos(mark, direct), inside) << int(direct);
    }
}

TEST_F(Elements, MeasureTheScreenAndTheirChildren)
{
    Element* row = New({200, 100});
    EXPECT_EQ(row->ReferenceResolution(), (Vector2{1080, 1920}));
    EXPECT_EQ(row->RateScreen({270, 480}), (Vector2{540, 960}));
    EXPECT_EQ(row->ChildIncludeArea(), (Vector2{200, 100}));
    New({100, 100}, {300, 0}, row->Owner());
    New({100, 100}, {900, 0}, row->Owner())->Owner()->SetActive(false);
    // The row reaches from -100 to 100 and the active child from 250 to 350, which makes 450
    // together. The inactive child would stretch it to 1050.
    EXPECT_EQ(row->ChildIncludeArea(), (Vector2{450, 100}));
    row->Owner()->SetActive(false);
    // An inactive element measures nothing, not even its own size.
    EXPECT_EQ(row->ChildIncludeArea(), (Vector2{0, 0}));
    // It has no canvas above it, so there is no resolution to report.
    Element* stray = (new SceneObject("stray"))->Add<Element>();
    EXPECT_EQ(stray->ReferenceResolution(), (Vector2{}));
}
