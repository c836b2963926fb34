/*
 * Computes the easing curves, mostly from a few that are written out. Backwards turns an "In" into
 * its "Out", and BothWays joins the two at half size; only the bounce is written as "Out" and
 * turned into "In". The elastic curves share one damped swing instead. Nothing is kept between
 * calls.
 */
#include "engine/animation/Easing.h"

#include <cmath>
#include <numbers>

namespace
{
constexpr double FullTurn = 2 * std::numbers::pi;

// Turns the curve about its middle: EaseOutQuad(.25) is 1 - .75 * .75 = .4375.
template<class Curve> float Backwards(Curve in, float t) { return 1 - in(1 - t); }
template<class Curve> float BothWays(Curve in, float t) { return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2; }

// Doubles with each tenth of the time and reaches 1 at 1. At 0 it would still be about .001, hence
// the exception.
float Doubling(float t) { return t == 0 ? 0 : float(std::exp2(10.0 * (t - 1))); }

// The spring's distance from its rest, which it leaves by the whole way at `t` 0; the swings die away to both sides.
float Swing(const ElasticCurve& spring, float usualPeriod, float t)
{
    const double period = spring.period != 0 ? spring.period : usualPeriod;
    // Below 1 the arcsine of 1 / amplitude would not exist.
    const double amplitude = std::abs(spring.amplitude) < 1 ? 1 : spring.amplitude;
    // The arcsine shifts the wave so that it is exactly -1 at `t` 0, whatever the amplitude.
    return float(amplitude * std::exp2(-10.0 * std::abs(t)) * std::sin(t * FullTurn / period - std::asin(1 / amplitude)));
}
}

float EaseLinear(float t) { return t; }
float EaseSmoothly(float t) { return t * t * (3 - 2 * t); }

float EaseInSine(float t) { return float(1 - std::cos(t * FullTurn / 4)); }
float EaseOutSine(float t) { return Backwards(EaseInSine, t); }
float EaseInOutSine(float t) { return BothWays(EaseInSine, t); }

float EaseInQuad(float t) { return t * t; }
float EaseOutQuad(float t) { return Backwards(EaseInQuad, t); }
float EaseInOutQuad(float t) { return BothWays(EaseInQuad, t); }

float EaseInCubic(float t) { return t * t * t; }
float EaseOutCubic(float t) { return Backwards(EaseInCubic, t); }
float EaseInOutCubic(float t) { return BothWays(EaseInCubic, t); }

float EaseInQuart(float t) { return t * t * t * t; }
float EaseOutQuart(float t) { return Backwards(EaseInQuart, t); }
float EaseInOutQuart(float t) { return BothWays(EaseInQuart, t); }

float EaseInQuint(float t) { return t * t * t * t * t; }
float EaseOutQuint(float t) { return Backwards(EaseInQuint, t); }
float EaseInOutQuint(float t) { return BothWays(EaseInQuint, t); }

// The subtraction brings the start close to 0. The other two use Doubling itself and so end at 1.
float EaseInExpo(float t) { return t == 0 ? 0 : Doubling(t) - 0.001f; }
float EaseOutExpo(float t) { return Backwards(Doubling, t); }
float EaseInOutExpo(float t) { return BothWays(Doubling, t); }

float EaseInCircle(float t) { return 1 - std::sqrt(1 - t * t); }
float EaseOutCircle(float t) { return Backwards(EaseInCircle, t); }
float EaseInOutCircle(float t) { return BothWays(EaseInCircle, t); }

float EaseInBack(float t) { return BackCurve().In(t); }
float EaseOutBack(float t) { return BackCurve().Out(t); }
float EaseInOutBack(float t) { return BackCurve().InOut(t); }

float EaseInElastic(float t) { return ElasticCurve().In(t); }
float EaseOutElastic(float t) { return ElasticCurve().Out(t); }
float EaseInOutElastic(float t) { return ElasticCurve().InOut(t); }

float EaseInBounce(float t) { return Backwards(EaseOutBounce, t); }
float EaseInOutBounce(float t) { return BothWays(EaseInBounce, t); }

float EaseOutBounce(float t)
{
    // 7.5625 is 2.75 squared, so the first arc reaches 1 at 1 / 2.75. The others have their lowest
    // point `turn` at `middle` and meet at 1 too: .5 * .5 + .75, then .25 * .25 + .9375.
    const auto arc = [t](float middle, float turn) { return 7.5625f * EaseInQuad(t - middle / 2.75f) + turn; };
    if (t < 1 / 2.75f) return arc(0, 0);
    if (t < 2 / 2.75f) return arc(1.5f, 0.75f);
    if (t < 2.5f / 2.75f) return arc(2.25f, 0.9375f);
    return arc(2.625f, 0.984375f);
}

// Negative until `t` passes overshoot / (overshoot + 1), about .63 by default.
float BackCurve::In(float t) const { return t * t * (overshoot * (t - 1) + t); }
float BackCurve::Out(float t) const { return 1 - In(1 - t); }

float BackCurve::InOut(float t) const
{
    // BothWays halves the way, and the overshoot with it. The wider curve goes back by about .2,
    // which leaves a tenth again.
    return BothWays([wider = BackCurve{overshoot * 1.525f}](float half) { return wider.In(half); }, t);
}

// The ends are given exactly, since the swing has not quite died away there.
float ElasticCurve::In(float t) const { return t == 0 || t == 1 ? t : -Swing(*this, 0.3f, t - 1); }
float ElasticCurve::Out(float t) const { return t == 0 || t == 1 ? t : 1 + Swing(*this, 0.3f, t); }

float ElasticCurve::InOut(float t) const
{
    if (t == 0 || t == 1) return t;
    // Time runs from -1 to 1 here, so the swing is strongest in the middle, where both halves meet
    // at .5.
    const float swing = Swing(*this, 0.45f, 2 * t - 1) / 2;
    return t < 0.5f ? -swing : 1 + swing;
}
