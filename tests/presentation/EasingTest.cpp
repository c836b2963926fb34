/*
 * Checks the easing functions against known values and the curves through points against sums done
 * by hand. EasedLerp is given a share of time, while the functions from GetEase take the time,
 * start, change and duration. The first loop samples the middle of single curves, and the second
 * goes through all named styles at both ends.
 */
#include "presentation/Bezier.h"
#include "presentation/EaseMethods.h"

#include <gtest/gtest.h>

using namespace EaseCurve::Bezier;
using namespace EaseMethods;

TEST(Easing, FollowsThePublishedEquations)
{
    const struct
    {
        EaseStyle style;
        float t, share;
    } cases[] = {{EaseStyle::QuadEaseIn, 0.5f, 0.25f}, {EaseStyle::CubicEaseOut, 0.5f, 0.875f},
        {EaseStyle::QuartEaseInOut, 0.75f, 0.96875f}, {EaseStyle::StrongEaseIn, 0.5f, 0.03125f},
        {EaseStyle::SineEaseOut, 1 / 3.0f, 0.5f}, {EaseStyle::CircleEaseOut, 0.2f, 0.6f}, {EaseStyle::ExpoEaseIn, 1, 0.999f},
        {EaseStyle::ExpoEaseOut, 0.1f, 0.5f}, {EaseStyle::BounceEaseOut, 0.5f, 49 / 64.0f},
        {EaseStyle::BackEaseIn, 0.5f, -0.087698f}, {EaseStyle::BackEaseInOut, 0.25f, -0.099682f},
        {EaseStyle::ElasticEaseOut, 0.3f, 0.875f}, {EaseStyle::ElasticEaseIn, 0.7f, 0.125f},
        {EaseStyle::ElasticEaseInOut, 0.5f, 0.5f}, {EaseStyle(37), 0.3f, 0.3f}};
    for (const auto& [style, t, share] : cases) EXPECT_NEAR(EasedLerp(style, 2, 12, t), 2 + 10 * share, 0.0005f) << NameOf(style);

    for (const auto& [name, number] : NamesOf(EaseStyle()))
    {
        EXPECT_NEAR(GetEase(EaseStyle(number))(0, 5, -3, 2), 5, 0.00001f) << name;
        // The tolerance is wide because ExpoEaseIn ends at 0.999 of its change: 5 - 3 * 0.999 =
        // 2.003.
        EXPECT_NEAR(GetEase(EaseStyle(number))(2, 5, -3, 2), 2, 0.004f) << name;
    }
    EXPECT_FALSE(GetEase(EaseStyle(37)));
    EXPECT_NEAR(ElasticEaseOutFull(1, 0, -1, 2, 2, 4), -0.945873f, 0.0001f);
    // The short way from 350 to 10 leads up by 20 and is not wrapped, hence 370. The time of 3
    // lies beyond the duration of 1 and counts as its end.
    EXPECT_EQ(EaseQuaternion(LinearEaseNone, 350, 10, 3, 1), 370);
}

TEST(Easing, APathLeansTowardsItsInnerPoints)
{
    std::vector<Vector2> points{{0, 0}, {0, 16}, {16, 0}, {0, 0}, {16, 16}};
    // Five points weigh 1, 4, 6, 4 and 1 sixteenths at the middle: x is (6 * 16 + 16) / 16 = 7 and
    // y is (4 * 16 + 16) / 16 = 5.
    EXPECT_EQ(CalculateCubicBezierPoint(0.5f, points), (Vector2{7, 5}));
    EXPECT_EQ(CalculateCubicBezierPoint(1, points), points.back());
    points.push_back({});
    // Six points are more than it handles, and the answer is then the first point.
    EXPECT_EQ(CalculateCubicBezierPoint(0.5f, points), points.front());
    EXPECT_EQ(CubicBezier(0, 0, 1, 1)(2, 1, 4, 4), 3);
}
