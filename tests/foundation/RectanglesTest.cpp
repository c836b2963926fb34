/*
 * Checks the helpers for rectangles, angles, vectors written as text and simple shapes against
 * numbers that can be worked out by hand. The fixture puts a canvas on a screen of half the design
 * size, so canvas units and pixels differ by a factor of two, and a helper that mixes them up
 * gives a wrong number. Its tests hang cards on that canvas; the tests of angles, vectors and
 * shapes run without the fixture.
 */
#include "engine/Screen.h"
#include "engine/drawing/Camera.h"
#include "engine/objects/Canvas.h"
#include "scene/RectTransformExtensions.h"
#include "scene/Shapes.h"
#include "scene/Vectors.h"
#include "tests/support/OpenEngine.h"

using namespace RectTransformExtensions;

namespace
{
class Rectangles : public OpenEngine
{
protected:
    Rectangles()
    {
        Screen::SetSize({540, 960}); // half of the design size
        canvas->Add<Canvas>();
    }
    SceneObject* New(Vector2 at, Vector2 size, SceneObject* parent = nullptr)
    {
        auto* made = new SceneObject("card", parent ? parent : canvas);
        // Anchors and pivot keep their defaults, which the numbers below take to be the middle: a
        // card at 0 with size 100 reaches from -50 to 50.
        made->SetRect({.anchoredPosition = at, .sizeDelta = size});
        return made;
    }
    // This is created before the constructor's body runs, which already adds a component to it.
    SceneObject* canvas = new SceneObject("canvas");
};
}

TEST_F(Rectangles, GrowAwayFromTheirPivot)
{
    for (const float pivot : {0.0f, 0.5f, 1.0f})
        for (const bool isStretched : {false, true})
        {
            SceneObject* card = New({0, 0}, {100, 100});
            RectTransform rect = card->GetRect();
            rect.pivot = {pivot, pivot};
            // With stretched anchors sizeDelta is added to the parent's size, so SetWidth can't
            // simply store the wanted width there.
            if (isStretched) rect.anchorMin = {0, 0}, rect.anchorMax = {1, 1};
            card->SetRect(rect);
            const float width = GetWidth(card), height = GetHeight(card), left = card->WorldRect().x;
            SetWidth(card, width + 30);
            EXPECT_FLOAT_EQ(GetWidth(card), width + 30);
            EXPECT_FLOAT_EQ(GetHeight(card), height);
            // With the pivot at 0.5, 30 more units move the left edge by 15 units, which are 7.5
            // pixels at half scale.
            EXPECT_NEAR(left - card->WorldRect().x, pivot * 30 * Screen::CanvasScale(), 1e-3);
        }
}

TEST_F(Rectangles, KeepTheirDistancesFromTheEdges)
{
    SceneObject* panel = New({0, 0}, {400, 600});
    SceneObject* card = New({0, 0}, {0, 0}, panel);
    SetAndStretchToParentSize(card);
    EXPECT_EQ(GetSize(card), Vector2(400, 600));
    // The order is left, top, right, bottom. OffsetMin takes left and bottom, OffsetMax takes
    // right and top with their signs turned.
    SetRect(card, 10, 20, 30, 40);
    EXPECT_EQ(card->GetRect().OffsetMin(), Vector2(10, 40));
    EXPECT_EQ(card->GetRect().OffsetMax(), Vector2(-30, -20));
    EXPECT_EQ(Right(card, 5), card);
    EXPECT_EQ(card->GetRect().OffsetMax(), Vector2(-5, -20));

    SceneObject* tip = New({0, 0}, {100, 50});
    SetLeftTopPosition(tip, {0, 0});
    EXPECT_EQ(Vector2(tip->Position()), Vector2(50, -25));
    SetRightBottomPosition(tip, {0, 0});
    EXPECT_EQ(Vector2(tip->Position()), Vector2(-50, 25));
    EXPECT_EQ(UIGetElementDimension(new SceneObject("none")), Vector2(-1, -1));
}

TEST_F(Rectangles, ACardFindsTheSlotThatItCoversMost)
{
    SceneObject* slot = New({0, 0}, {100, 100});
    SceneObject* card = New({25, 50}, {100, 100});
    // The card covers x from -25 to 50 and y from 0 to 50 of the slot: 75 * 50 / 10000 = 0.375.
    EXPECT_FLOAT_EQ(CheckForOverlapRate(slot, card), 0.375f);
    EXPECT_FLOAT_EQ(CheckForOverlapRate(slot, slot), 1);
    SetLocalPosition(card, {100, 0});
    EXPECT_EQ(CheckForOverlapRate(slot, card), 0); // they only touch
    EXPECT_EQ(GetWorldRect(card).width, 100);      // whatever the screen makes of it
    SetLocalPosition(card, {300, 0});
    EXPECT_FALSE(CheckForOverlap(slot, card));
    SetLocalPosition(card, {0, 0});
    SetWidth(card, 0);
    EXPECT_EQ(CheckForOverlapRate(card, slot), 0);
}

TEST_F(Rectangles, PointsOfTheScreenAndTheWorldLieOnTheCanvas)
{
    SceneObject* card = New({100, 200}, {100, 100});
    // At half scale the card's middle is 50 pixels right of the screen's middle and its edge 25
    // further, so 80 lies outside.
    EXPECT_TRUE(IsRectTransformPos(card, {270 + 50, 480 + 100}));
    EXPECT_FALSE(IsRectTransformPos(card, {270 + 80, 480 + 100}));
    EXPECT_FALSE(IsRectTransformPos(new SceneObject("world"), {0, 0}));
    EXPECT_EQ(MouseToCanvasPos(canvas, {320, 580}), Vector2(100, 200));
    EXPECT_EQ(LocalToEntireRectTransformPoint(canvas, card), Vector2(100, 200));

    auto* camera = (new SceneObject("camera"))->Add<Camera>();
    // Half the view is 9.6 world units high and half the canvas 960 units, so one world unit makes
    // 100 canvas units.
    camera->orthographicSize = 9.6f;
    const Vector2 gauge = worldToUISpace(canvas, {1, -2});
    EXPECT_NEAR(gauge.x, 100, 0.01);
    EXPECT_NEAR(gauge.y, -200, 0.01);

    SceneObject* tip = New({0, 0}, {50, 20});
    // Half the card and half the tip lie between their middles: 100 - 50 - 25 = 25 to the left,
    // and 200 - 50 - 10 = 140 below.
    EXPECT_EQ(RectTransformToDirectPos(canvas, card, tip, eDirect::Left), Vector2(25, 200));
    EXPECT_EQ(RectTransformToDirectPos(canvas, card, tip, eDirect::BottomRight), Vector2(175, 140));
    EXPECT_EQ(RectTransformToDirectPos(canvas, card, tip, eDirect::Center), Vector2(100, 200));
    EXPECT_EQ(RectTransformToDirectPos(canvas, card, tip, eDirect::None), Vector2(0, 0));
    EXPECT_EQ(SwitchToRectTransform(card, tip), Vector2(100, 200));
}

TEST(Angles, GrowFromTheRightCounterClockwise)
{
    EXPECT_FLOAT_EQ(GUtil::GetAngle360({0, 0}, {0, -1}), 270);
    EXPECT_FLOAT_EQ(GUtil::GetAngle({0, 0}, {0, -1}), -90);
    EXPECT_FLOAT_EQ(GUtil::CalculateAngle({0, 0}, {0, -1}), 90); // from the left, by way of below
    EXPECT_NEAR(GUtil::AngleVector(135).y, 0.7071f, 1e-4);
    // Both directions are a quarter turn away, so an unsigned angle would give 90 twice; counting
    // the full circle tells right from left.
    EXPECT_FLOAT_EQ(GUtil::ContAngle({0, 0, 1}, {1, 0, 0}), 90);
    EXPECT_FLOAT_EQ(GUtil::ContAngle({0, 0, 1}, {-1, 0, 0}), 270);
}

TEST(Vectors, AreReadFromTexts)
{
    EXPECT_EQ(GUtil::StringToVector2("(1.5, 2)"), Vector2(1.5f, 2));
    EXPECT_EQ(GUtil::StringToVector2("1|2"), Vector2(1, 2));
    // A wrong count of parts quietly gives the zero vector, whereas a part that is no number
    // throws.
    for (const char* other : {"5", "1,2,3", ""}) EXPECT_EQ(GUtil::StringToVector2(other), Vector2()) << other;
    EXPECT_THROW(GUtil::StringToVector3("1,a,3"), std::invalid_argument);
    const std::vector<Vector3> list{{1, 2, 3}, {-0.5f, 0, 1}};
    EXPECT_EQ(GUtil::StringToVector3List(GUtil::Vector3ListToString(list)), list);
    // 1.25 is exact in binary, so rounding halves to even would give 1.2; here the half goes up.
    EXPECT_EQ(GUtil::GetVect3StrF1({1.25f, 2, 3}), "1.3, 2.0, 3.0");
    EXPECT_EQ(GUtil::hexToColor("#FF000080"), (Color{1, 0, 0, 128 / 255.0f}));
    EXPECT_EQ(GUtil::hexToColor("0x00FF00"), (Color{0, 1, 0, 1}));
    EXPECT_THROW(GUtil::hexToColor("#FF00"), std::invalid_argument);
}

TEST(Shapes, MeetAtTheirEdges)
{
    AABB box, other;
    // The sizes are half extents: the box reaches to (1, 0.5), which is also the nearest corner of
    // the other one, and touching counts. At a height of 1.1 the other begins at 0.6, which leaves
    // a gap.
    box.Set({0, 0}, 1, 0.5f);
    other.Set({2, 1}, 1, 0.5f);
    EXPECT_TRUE(box.AABBvsAABB(other));
    other.Set({0, 1.1f}, 1, 0.5f);
    EXPECT_FALSE(box.AABBvsAABB(other));
    EXPECT_TRUE(box.PosvsAABB({1, -0.5f}));

    Circle a, b;
    a.radius = b.radius = 1;
    b.position = {2, 0};
    EXPECT_FALSE(a.CirclevsCircleUnoptimized(b) || a.CirclevsCircleOptimized(b));
    b.position = {2.1f, 0};
    EXPECT_TRUE(a.CirclevsCircleUnoptimized(b) && a.CirclevsCircleOptimized(b));
}

TEST(Shapes, AGroupHasItsMiddle)
{
    using Polygon::CentroidOfPolygon;
    const std::vector<Vector2> square{{0, 0}, {1, 0}, {1, 1}, {0, 1}}, clockwise(square.rbegin(), square.rend());
    EXPECT_EQ(CentroidOfPolygon(square), Vector2(0.5f, 0.5f));
    EXPECT_EQ(CentroidOfPolygon(clockwise), Vector2(0.5f, 0.5f));
    // The area is signed and turns negative for clockwise points, yet the middle must not depend
    // on their order.
    EXPECT_EQ(Polygon::GetArea(clockwise), -1);
    EXPECT_EQ(CentroidOfPolygon({{0, 0}, {3, 0}, {0, 3}}), Vector2(1, 1));
    // These points enclose no area to divide by, so their mean counts: (0 + 1 + 2 + 5) / 4 = 2.
    EXPECT_EQ(CentroidOfPolygon({{0, 0}, {1, 0}, {2, 0}, {5, 0}}), Vector2(2, 0)); // in a line
    EXPECT_EQ(CentroidOfPolygon({}), Vector2());
}

TEST_F(Rectangles, AreMeasuredFromTheTopOfTheScreen)
{
    EXPECT_EQ(RectTransformToScreenSpace(New({100, 200}, {80, 40})), (Rect{320 + 100, 960 - 580 - 200, 40, 20}));
}
