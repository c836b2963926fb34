/*
 * Moves the offset of a sprite by speed times elapsed time. All three components go through Shift,
 * which does nothing without a SpriteRenderer. Two of them move in every frame, OffsetScrolling in
 * fixed steps until its time is used up.
 */
#include "presentation/ScrollingTexture.h"

#include "engine/Engine.h"
#include "engine/drawing/SpriteRenderer.h"

#include <cmath>

COMPONENTS(ScrollingTexture, OffsetScrolling, UIAnimatingBackground)

namespace
{
void TakePattern(const Component& scroller)
{
    if (auto* picture = scroller.Owner()->Get<SpriteRenderer>()) picture->sprite = Sprites::Find("2_UI", "UI-test05");
}

void Shift(const Component& scroller, Vector2 by)
{
    auto* picture = scroller.Owner()->Get<SpriteRenderer>();
    if (!picture) return;
    const Vector2 offset = picture->offset + by;
    // Keeps only the fraction, in both directions: 1.2 becomes 0.2 and -0.1 becomes 0.9.
    picture->offset = {offset.x - std::floor(offset.x), offset.y - std::floor(offset.y)};
}
}

void ScrollingTexture::OnFirstFrame() { TakePattern(*this); }
void ScrollingTexture::OnFrame() { Shift(*this, ScrollSpeed_ * Time::Delta()); }

void OffsetScrolling::OnFirstFrame() { TakePattern(*this); }

void OffsetScrolling::OnFixedStep()
{
    if (mTimeScroll <= 0) return;
    mUpdateTimeScroll += Time::Delta();
    // Clearing both lets the next SetScrollTime count from zero; a time set during a run includes
    // what has already passed.
    if (mUpdateTimeScroll >= mTimeScroll) mTimeScroll = mUpdateTimeScroll = 0;
    Shift(*this, {2 * scrollSpeed * Time::Delta(), 0});
}

void UIAnimatingBackground::OnFirstFrame()
{
    if (resetPositionToZero) Owner()->SetWorldPosition({});
}

void UIAnimatingBackground::OnFrame() { Shift(*this, uvAnimationRate * Time::Delta()); }
