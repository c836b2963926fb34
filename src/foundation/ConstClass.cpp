/*
 * Converts two notations for animation times into seconds; 1.30 gives 1 + 0.30 * 1.6666666.
 */
#include "foundation/ConstClass.h"

#include <cmath>

float ConstClass::CalcAniFramePerSec(float time)
{
    const float whole = std::trunc(time);
    return whole + (time - whole) * AniFramePerSec;
}

float ConstClass::CalcAniSkeletonPerSec(float time) { return std::ceil(time * 0.333f) * 0.1f; }
