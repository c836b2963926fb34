/*
 * Runs the rest as a coroutine that empties the frame by game time, with a nonzero start time as
 * the sign that a rest is on.
 */
#include "merge/RecyclingCard.h"

void RecyclingCard::StartRecycling()
{
    if (!IsActiveAndEnabled()) return CycleTimeReset(); // nobody would end the rest of a card that is out of sight
    StopRoutines();
    fRecycleTime_ = Time::Now();
    GUtil::SetActive(selectImage_, true);
    Start(Drain());
}

Routine RecyclingCard::Drain()
{
    // Half a second in, the fill stands at 0.5. A reset from elsewhere zeroes the start time,
    // which also ends this loop.
    while (IsRecycling() && !Time::HasCome(fRecycleTime_ + RECYCLE_TIME_))
    {
        selectImage_->fillAmount = 1 - float(Time::Now() - fRecycleTime_) / RECYCLE_TIME_;
        co_await NextFrame();
    }
    if (IsRecycling()) CycleTimeReset();
}

void RecyclingCard::CycleTimeReset()
{
    fRecycleTime_ = 0;
    GUtil::SetActive(selectImage_, false);
    selectImage_->fillAmount = 1;
}

void RecyclingCard::OnDisabled()
{
    if (IsRecycling()) CycleTimeReset();
}

void RecyclingCard::ClickItemRaycastDisable()
{
    for (Graphic* part : Owner()->GetAllBelow<Graphic>()) part->catchesTouches = false;
}
