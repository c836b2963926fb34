/*
 * Turns curves over a share of time into functions of time, start, change and duration. A style is
 * an index into one table of curves; a Way wraps the curve found there, or any function with the
 * same four arguments. The vector and rotation blends ask a Way for a change from 0 to 1 and apply
 * that share themselves, while EasedLerp hands it the real start and change.
 */
#include "presentation/EaseMethods.h"

#include "presentation/Bezier.h"

#include <algorithm>

namespace EaseCurve
{
namespace
{
// In the order of EaseStyle.
constexpr ::Ease Curves[] = {EaseLinear, EaseLinear, EaseLinear, EaseLinear, EaseInBack, EaseOutBack, EaseInOutBack, EaseInBounce,
    EaseOutBounce, EaseInOutBounce, EaseInCircle, EaseOutCircle, EaseInOutCircle, EaseInCubic, EaseOutCubic, EaseInOutCubic,
    EaseInElastic, EaseOutElastic, EaseInOutElastic, EaseInExpo, EaseOutExpo, EaseInOutExpo, EaseInQuad, EaseOutQuad,
    EaseInOutQuad, EaseInQuart, EaseOutQuart, EaseInOutQuart, EaseInQuint, EaseOutQuint, EaseInOutQuint, EaseInSine, EaseOutSine,
    EaseInOutSine, EaseInQuint, EaseOutQuint, EaseInOutQuint};
// A style added at the end without its curve stops the build here; a wrong order does not.
static_assert(std::size(Curves) == size_t(EaseStyle::StrongEaseInOut) + 1);

// As size_t a negative number becomes huge, so one comparison guards both ends: 36 passes, -1 and
// 37 fail.
bool IsStyle(EaseStyle style) { return size_t(style) < std::size(Curves); }
// Makes amplitude and period relative to the change and the duration: c 10, d 2, a 15, p 0.6 give
// 1.5 and 0.3. An amplitude smaller than the change is passed on as 0, and so is a change of 0,
// which can't be divided by.
ElasticCurve Spring(float c, float d, float a, float p) { return {c == 0 || a < std::abs(c) ? 0 : a / c, p / d}; }
}

namespace ConcreteEaseMethods
{
float ElasticEaseInFull(float t, float b, float c, float d, float a, float p) { return c * Spring(c, d, a, p).In(t / d) + b; }
float ElasticEaseOutFull(float t, float b, float c, float d, float a, float p) { return c * Spring(c, d, a, p).Out(t / d) + b; }
float ElasticEaseInOutFull(float t, float b, float c, float d, float a, float p)
{
    return c * Spring(c, d, a, p).InOut(t / d) + b;
}
float BackEaseInFull(float t, float b, float c, float d, float s) { return c * BackCurve{s}.In(t / d) + b; }
float BackEaseOutFull(float t, float b, float c, float d, float s) { return c * BackCurve{s}.Out(t / d) + b; }
float BackEaseInOutFull(float t, float b, float c, float d, float s) { return c * BackCurve{s}.InOut(t / d) + b; }
}

namespace EaseMethods
{
::Ease CurveOf(EaseStyle style) { return IsStyle(style) ? Curves[size_t(style)] : EaseLinear; }
// For a number that is no style the result is an empty function, and calling that throws, so test
// it first.
Ease GetEase(EaseStyle style) { return IsStyle(style) ? Ease(Way(style)) : nullptr; }

Way::Way(EaseStyle style) : Ease([curve = CurveOf(style)](float t, float b, float c, float d) { return c * curve(t / d) + b; }) {}

// With a duration of 1, `t` is itself the share: 10 to 20 at 0.5 is 15 on the linear curve.
float EasedLerp(const Way& ease, float from, float to, float t) { return ease(t, from, to - from, 1); }

Vector2 EaseVector2(const Way& ease, Vector2 start, Vector2 end, float t, float dur)
{
    return EaseVector3(ease, start, end, t, dur);
}

Vector3 EaseVector3(const Way& ease, Vector3 start, Vector3 end, float t, float dur)
{
    return start + (end - start) * ease(t, 0, 1, dur);
}

Vector4 EaseVector4(const Way& ease, Vector4 start, Vector4 end, float t, float dur)
{
    const float share = ease(t, 0, 1, dur);
    // `start` is a copy, so it can hold the result.
    for (size_t i = 0; i < start.size(); i++) start[i] += (end[i] - start[i]) * share;
    return start;
}

float EaseQuaternion(const Way& ease, float start, float end, float t, float dur)
{
    // From 350 to 10 the remainder of -340 is 20, so the angle rises to 370 and isn't brought back
    // below 360. The clamp also cuts off the overshoot of curves that leave 0 to 1.
    return start + std::remainder(end - start, 360.0f) * std::clamp(ease(t, 0, 1, dur), 0.0f, 1.0f);
}

Ease CubicBezier(float p0, float p1, float p2, float p3)
{
    return [=](float t, float b, float c, float d) { return b + c * Bezier::CalculateCubicBezierPoint(t / d, p0, p1, p2, p3); };
}

Ease FromAnimationCurve(Keys curve)
{
    return [curve](float t, float, float, float) { return curve.At(t); };
}

Ease FromScalingAnimationCurve(Keys curve)
{
    // A duration of 0 or less gives the end at once instead of a division by zero. From a start of
    // 0 the end equals the change, so the vector blends can use this too.
    return [curve](float t, float start, float end, float d) { return d <= 0 ? end : start + (end - start) * curve.At(t / d); };
}
}
}
