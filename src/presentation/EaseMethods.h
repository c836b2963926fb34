// Easing for what is moved by hand, step by step: the camera's zoom, knock-backs, wobbling cards. The curves are the engine's
// (Easing.h), which a tween takes as they are; here they get a start, a change and a duration, and can be chosen by a style.
#pragma once

#include "base/Enums.h"
#include "engine/Geometry.h"
#include "engine/animation/Easing.h"
#include "engine/animation/Keys.h"

#include <array>
#include <functional>

namespace EaseCurve
{
using Ease = std::function<float(float time, float initial, float change, float duration)>;
using Vector4 = std::array<float, 4>;

enum class EaseStyle
{
    Linear,
    LinearEaseIn,
    LinearEaseOut,
    LinearEaseInOut,
    BackEaseIn,
    BackEaseOut,
    BackEaseInOut,
    BounceEaseIn,
    BounceEaseOut,
    BounceEaseInOut,
    CircleEaseIn,
    CircleEaseOut,
    CircleEaseInOut,
    CubicEaseIn,
    CubicEaseOut,
    CubicEaseInOut,
    ElasticEaseIn,
    ElasticEaseOut,
    ElasticEaseInOut,
    ExpoEaseIn,
    ExpoEaseOut,
    ExpoEaseInOut,
    QuadEaseIn,
    QuadEaseOut,
    QuadEaseInOut,
    QuartEaseIn,
    QuartEaseOut,
    QuartEaseInOut,
    QuintEaseIn,
    QuintEaseOut,
    QuintEaseInOut,
    SineEaseIn,
    SineEaseOut,
    SineEaseInOut,
    StrongEaseIn,
    StrongEaseOut,
    StrongEaseInOut
};
ENUM_NAMES(EaseStyle, Linear, LinearEaseIn, LinearEaseOut, LinearEaseInOut, BackEaseIn, BackEaseOut, BackEaseInOut, BounceEaseIn,
    BounceEaseOut, BounceEaseInOut, CircleEaseIn, CircleEaseOut, CircleEaseInOut, CubicEaseIn, CubicEaseOut, CubicEaseInOut,
    ElasticEaseIn, ElasticEaseOut, ElasticEaseInOut, ExpoEaseIn, ExpoEaseOut, ExpoEaseInOut, QuadEaseIn, QuadEaseOut,
    QuadEaseInOut, QuartEaseIn, QuartEaseOut, QuartEaseInOut, QuintEaseIn, QuintEaseOut, QuintEaseInOut, SineEaseIn, SineEaseOut,
    SineEaseInOut, StrongEaseIn, StrongEaseOut, StrongEaseInOut)

namespace ConcreteEaseMethods
{
template<::Ease Curve> float Along(float t, float b, float c, float d) { return c * Curve(t / d) + b; }

#define EASE_FAMILY(Name, in, out, inOut)                                                                                        \
    inline constexpr auto Name##EaseIn = Along<in>, Name##EaseOut = Along<out>, Name##EaseInOut = Along<inOut>;
inline constexpr auto LinearEaseNone = Along<EaseLinear>;
EASE_FAMILY(Linear, EaseLinear, EaseLinear, EaseLinear)
EASE_FAMILY(Back, EaseInBack, EaseOutBack, EaseInOutBack)
EASE_FAMILY(Bounce, EaseInBounce, EaseOutBounce, EaseInOutBounce)
EASE_FAMILY(Circle, EaseInCircle, EaseOutCircle, EaseInOutCircle)
EASE_FAMILY(Cubic, EaseInCubic, EaseOutCubic, EaseInOutCubic)
EASE_FAMILY(Elastic, EaseInElastic, EaseOutElastic, EaseInOutElastic)
EASE_FAMILY(Expo, EaseInExpo, EaseOutExpo, EaseInOutExpo)
EASE_FAMILY(Quad, EaseInQuad, EaseOutQuad, EaseInOutQuad)
EASE_FAMILY(Quart, EaseInQuart, EaseOutQuart, EaseInOutQuart)
EASE_FAMILY(Quint, EaseInQuint, EaseOutQuint, EaseInOutQuint)
EASE_FAMILY(Sine, EaseInSine, EaseOutSine, EaseInOutSine)
EASE_FAMILY(Strong, EaseInQuint, EaseOutQuint, EaseInOutQuint)
#undef EASE_FAMILY

// With an amplitude `a` and a period `p`, or an overshoot `s`, of one's own.
float ElasticEaseInFull(float t, float b, float c, float d, float a, float p);
float ElasticEaseOutFull(float t, float b, float c, float d, float a, float p);
float ElasticEaseInOutFull(float t, float b, float c, float d, float a, float p);
float BackEaseInFull(float t, float b, float c, float d, float s);
float BackEaseOutFull(float t, float b, float c, float d, float s);
float BackEaseInOutFull(float t, float b, float c, float d, float s);
}

namespace EaseMethods
{
using namespace ConcreteEaseMethods;

Ease GetEase(EaseStyle style);   // none for a number that is no style
::Ease CurveOf(EaseStyle style); // for a tween; linear for such a number

// What eases a blend: a function, or a style.
class Way : public Ease
{
public:
    template<std::invocable<float, float, float, float> Function> Way(Function ease) : Ease(std::move(ease)) {}
    Way(EaseStyle style);
};

// Times outside 0 to 1, or to `dur`, go on along the curve; only a rotation stops at its ends.
float EasedLerp(const Way& ease, float from, float to, float t);
Vector2 EaseVector2(const Way& ease, Vector2 start, Vector2 end, float t, float dur);
Vector3 EaseVector3(const Way& ease, Vector3 start, Vector3 end, float t, float dur);
Vector4 EaseVector4(const Way& ease, Vector4 start, Vector4 end, float t, float dur);
float EaseQuaternion(const Way& ease, float start, float end, float t, float dur); // degrees, the shorter way round

Ease CubicBezier(float p0, float p1, float p2, float p3); // four values, not points
Ease FromAnimationCurve(Keys curve);                      // its value at `time`; the other arguments don't count
Ease FromScalingAnimationCurve(Keys curve);               // the third argument is the end, not the change
inline Ease FromVerticalScalingAnimationCurve(Keys curve) { return FromScalingAnimationCurve(std::move(curve)); }
}
}

using EaseCurve::EaseStyle;
namespace EaseMethods = EaseCurve::EaseMethods;
