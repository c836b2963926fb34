// The curves by which things start and stop, for tweens, keys and all that is moved by hand. Each turns the share of the time
// that has passed into the share of the way: "In" gathers speed, "Out" slows down, "InOut" does one after the other.
#pragma once

using Ease = float (*)(float t); // 0 to 1 on both sides

float EaseLinear(float t);
float EaseSmoothly(float t); // the gentlest of those that start and end at rest

// From the mildest to the sharpest.
float EaseInSine(float t), EaseOutSine(float t), EaseInOutSine(float t);
float EaseInQuad(float t), EaseOutQuad(float t), EaseInOutQuad(float t);
float EaseInCubic(float t), EaseOutCubic(float t), EaseInOutCubic(float t);
float EaseInQuart(float t), EaseOutQuart(float t), EaseInOutQuart(float t);
float EaseInQuint(float t), EaseOutQuint(float t), EaseInOutQuint(float t);
float EaseInExpo(float t), EaseOutExpo(float t), EaseInOutExpo(float t); // the first one ends at 0.999
float EaseInCircle(float t), EaseOutCircle(float t), EaseInOutCircle(float t);

float EaseInBack(float t), EaseOutBack(float t), EaseInOutBack(float t);          // goes a little beyond the end
float EaseInElastic(float t), EaseOutElastic(float t), EaseInOutElastic(float t); // swings around it
float EaseInBounce(float t), EaseOutBounce(float t), EaseInOutBounce(float t);    // falls on it like a ball

// The same with settings of one's own.
struct BackCurve
{
    float overshoot = 1.70158f; // a tenth of the way

    float In(float t) const;
    float Out(float t) const;
    float InOut(float t) const;
};

struct ElasticCurve
{
    float amplitude = 0; // in shares of the way; at least all of it
    float period = 0;    // in shares of the time; 0: the usual one

    float In(float t) const;
    float Out(float t) const;
    float InOut(float t) const;
};
