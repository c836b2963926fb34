/*
 * Flies the gift box over the field in short random curves and turns a tap on it into a claim at
 * the server. MoveStart sets it at the left edge, later legs keep it roaming, and after MoveEnd it
 * heads right until it is outside FullRange and HideMove puts it away. The list of points decides
 * what a step does: with points the box flies, without them it fades. Flight and fade share one
 * clock, mUpdateMovePerSec, which runs up to mMovePerSec.
 */
#include "merge/events/RandomMove.h"

#include "engine/Touches.h"
#include "foundation/GUtil.h"
#include "net/WebPacket.h"
#include "platform/studio/KRV_Helper.h"
#include "presentation/Bezier.h"
#include "presentation/effects/DirectionManager.h"
#include "scene/RectTransformExtensions.h"

#include <algorithm>

COMPONENTS(RandomMove)

namespace
{
constexpr Rect FullRange{-540, 150, 1080, 600}; // a leaving box is gone beyond it
constexpr Rect RoamingRange{-400, 150, 800, 600};

float Forwards() { return GUtil::Rand(5.0f, 10.0f); }
float EitherWay() { return GUtil::Rand(-10.0f, 10.0f); }
float AwayFromEdges(float at, float size, float low, float high)
{
    // Near an edge the direction is forced inwards. With size 100 and a low edge of -400, a box at
    // -380 reaches -480 and gets +5 to +10; in the middle either sign may come.
    return at - size < low ? Forwards() : at + size > high ? -Forwards() : EitherWay();
}
}

void RandomMove::OnFirstUse()
{
    if (!mRTMoveObject) mRTMoveObject = Owner();
    MoveStart();
}

// ---- coming and going --------------------------------------------------------------------------------------------------

void RandomMove::MoveStart()
{
    Create_Obj();
    mIsMoveEnd = mIsMoveStop = mIsReward = false;
    mIsShowMove = true;
    BeginLeg({FullRange.x, GUtil::Rand(FullRange.y, FullRange.Top())}, Across);
    PutAt(mLstMovePos.front());
    if (mCanvaGroup) mCanvaGroup->SetAlpha(1);
}

void RandomMove::MoveEnd()
{
    Create_Obj();
    mIsMoveEnd = true;
    // A box that is already fading has no points and gets none here, which would break off the
    // fade.
    if (!mLstMovePos.empty()) BeginLeg(Place(), Across);
}

void RandomMove::PauseMove()
{
    // Read before the box is switched off, so that ResumeMove brings back only a box that was
    // visible.
    mIsShowMove = Owner()->IsActiveInHierarchy();
    Owner()->SetActive(false);
}

void RandomMove::ResumeMove()
{
    if (mIsShowMove) Owner()->SetActive(true);
}

void RandomMove::ClearMove()
{
    mIsMoveEnd = mIsMoveStop = false;
    // Without points OnFixedStep fades the box where it stands, over the half second set below.
    mLstMovePos.clear();
    mMovePerSec = 0.5f;
    mUpdateMovePerSec = 0;
}

void RandomMove::HideMove()
{
    // MoveStart resets the flags, the place and the alpha for the next visit. It also sets
    // mIsShowMove, so that must be cleared afterwards, or ResumeMove would bring the box back.
    MoveStart();
    Owner()->SetActive(false);
    mIsShowMove = false;
}

// ---- its way -----------------------------------------------------------------------------------------------------------

void RandomMove::BeginLeg(Vector2 from, Course course)
{
    const float distance = GUtil::Rand(50.0f, 100.0f);
    // In spite of its name this is how many seconds the leg lasts.
    mMovePerSec = GUtil::Rand(1.0f, 1.5f);
    mUpdateMovePerSec = 0;
    mLstMovePos = {from};
    while (mLstMovePos.size() < 5) mLstMovePos.push_back(NextPoint(mLstMovePos.back(), distance, course));
}

Vector2 RandomMove::NextPoint(Vector2 from, float distance, Course course) const
{
    // Stretches a direction to the wanted length: (6, 8) is 10 long, so for 100 it becomes (60,
    // 80). A direction of zero length stays put instead of dividing by zero.
    const auto step = [from](
                          Vector2 way, float length) { return way.Length() > 0 ? from + way * (length / way.Length()) : from; };
    // Forwards is at least 5, so these courses always lead to the right. A leaving box takes half
    // steps.
    if (course != Around) return step({Forwards(), EitherWay()}, course == Away ? distance / 2 : distance);
    const Rect& range = RoamingRange;
    const Vector2 size = mRTMoveObject->Size();
    const Vector2 to = step(
        {AwayFromEdges(from.x, size.x, range.x, range.Right()), AwayFromEdges(from.y, size.y, range.y, range.Top())}, distance);
    return {std::clamp(to.x, range.x, range.Right()), std::clamp(to.y, range.y, range.Top())};
}

void RandomMove::PutAt(Vector2 place)
{
    RectTransform rect = mRTMoveObject->GetRect();
    rect.anchoredPosition = place;
    mRTMoveObject->SetRect(rect);
}

void RandomMove::OnFixedStep()
{
    // A caught box is neither faded nor flown: it hangs still until CloseRandomMove empties the
    // list.
    if (mLstMovePos.empty()) Fade();
    else if (!mIsMoveStop) Fly();
}

void RandomMove::Fade()
{
    mUpdateMovePerSec += Time::Delta();
    if (mUpdateMovePerSec >= mMovePerSec) HideMove();
    else if (mCanvaGroup) mCanvaGroup->SetAlpha(1 - mUpdateMovePerSec / mMovePerSec);
}

void RandomMove::Fly()
{
    mUpdateMovePerSec += Time::Delta();
    if (mUpdateMovePerSec >= mMovePerSec) BeginLeg(Place(), mIsMoveEnd ? Away : Around);
    const Vector2 place = EaseCurve::Bezier::CalculateCubicBezierPoint(mUpdateMovePerSec / mMovePerSec, mLstMovePos);
    if (Vector3 scale = mRTMoveObject->Scale(); place.x != Place().x) // it stands for a step between two legs
    {
        // Only the sign changes, against the direction of flight: moving right makes the scale
        // negative, moving left positive.
        scale.x = std::copysign(scale.x, Place().x - place.x);
        mRTMoveObject->SetScale(scale);
    }
    PutAt(place);
    if (mIsMoveEnd && !FullRange.Contains(place)) HideMove();
}

// ---- caught ------------------------------------------------------------------------------------------------------------

void RandomMove::OnFrame()
{
    if (mIsReward || Touches::All().empty()) return;
    const Touch& touch = Touches::All().front();
    if (touch.phase != Touch::Began || !mRTMoveObject->WorldRect().Contains(touch.position)) return;
    if (!RectTransformExtensions::IsPointerOverUIObject(mRTMoveObject, touch.position)) Claim();
}

void RandomMove::Claim()
{
    // Set before sending, so further taps are ignored while the claim is on its way. A failure, or
    // an answer that is no proper reply, clears it and the box can be tapped again.
    mIsReward = true;
    const auto missed = WhileAlive(this, [this] { mIsReward = false; });
    const auto caught = WhileAlive(this, [this] {
        mIsReward = mIsMoveStop = WebPacket::IsReply();
        if (mIsReward) KRV_Helper::Instance().FA_LogMenu("stage_menu", 15);
    });
    WebPacket::Instance().Send_gift_box(caught, missed, missed);
}

void RandomMove::CloseRandomMove(int rewardtype, int64_t reward)
{
    if (!mRTMoveObject) return;
    ClearMove();
    DirectionManager::Instance().PlayRewards(mRTMoveObject->WorldPosition(), rewardtype, reward);
}
