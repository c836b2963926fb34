// The curtain after a lost stage, the return and the rush. The lane moves to its next stage in their actions, so these run also
// when an animator or a clip is missing.
#include "battle/screen/BattleUIManager.h"

#include "battle/screen/RushAnimation.h"
#include "presentation/ClipPlayer.h"

namespace
{
// The action leaves its field first, since it may start the next sequence.
void RunOnce(BattleUIManager::Action& pending)
{
    // Clearing the field after the call would wipe out an action that the call itself had just
    // stored there. An empty field does nothing, so a second call for the same step is harmless.
    if (const auto action = std::exchange(pending, nullptr)) action();
}
}

// ---- sequences ---------------------------------------------------------------------------------------------------------

void BattleUIManager::PlayAnimation(float delaytime, int array, std::string_view aniName, Action actionstart, Action actionend)
{
    // This kind of sequence has no middle; one left by an earlier sequence would otherwise still
    // run in ClearAnimation.
    mActionMiddle = nullptr;
    mActionEnd = std::move(actionend);
    // The name is copied into a string because the lambda runs after the delay, when the caller's
    // view may no longer point at anything.
    BeginSequence(delaytime, actionstart, [this, array, clip = std::string(aniName)] { PlayLastClip(array, clip, mActionEnd); });
}

void BattleUIManager::PlayAnimation(float delaytime, int array, Action actionstart, Action actionend)
{
    PlayAnimation(delaytime, array, "", std::move(actionstart), std::move(actionend));
}

void BattleUIManager::PlayAnimation(float delaytime, int array, std::string_view aniStartName, std::string_view aniEndName,
    Action actionstart, Action actionmiddle, Action actionend)
{
    mActionMiddle = std::move(actionmiddle);
    mActionEnd = std::move(actionend);
    BeginSequence(delaytime, actionstart, [this, array, first = std::string(aniStartName), last = std::string(aniEndName)] {
        const auto between = [this, array, last] {
            RunOnce(mActionMiddle);
            PlayLastClip(array, last, mActionEnd);
        };
        // Without a middle action the sequence stops here, and mActionEnd stays pending until
        // ClearAnimation or a new sequence. When the first clip can't be played, the last one
        // isn't tried either: both actions run right away, in their usual order, so that the lane
        // still moves on.
        if (!mActionMiddle || PlayAniStart(array, first, between)) return;
        RunOnce(mActionMiddle);
        RunOnce(mActionEnd);
    });
}

void BattleUIManager::PlayAnimation(float delaytime, std::string_view aniStartName, std::string_view aniEndName,
    Action actionstart, Action actionmiddle, Action actionend)
{
    PlayAnimation(
        delaytime, Further, aniStartName, aniEndName, std::move(actionstart), std::move(actionmiddle), std::move(actionend));
}

void BattleUIManager::PlayAnimation(int array, std::string_view aniEndName, Action actionend)
{
    Create_Obj();
    // Kept apart from mActionEnd, so this call doesn't overwrite the end of a sequence that is
    // still pending; ClearAnimation runs both.
    mAction = std::move(actionend);
    PlayLastClip(array, aniEndName, mAction);
}

void BattleUIManager::BeginSequence(float delaytime, const Action& actionstart, Action play)
{
    Create_Obj();
    if (actionstart) actionstart();
    // Ends the delay of an earlier sequence before the new one starts, so that two of them never
    // wait side by side.
    StopRoutines();
    Start(PlayAnimationDelay(delaytime, std::move(play)));
}

// Takes the action by value: the coroutine keeps its own copy during the wait, while a reference
// would outlive what it refers to.
Routine BattleUIManager::PlayAnimationDelay(float delaytime, Action action)
{
    co_await Seconds(delaytime);
    action();
}

// `pending` must be a field of this object, not a local, because the clip's callback keeps a
// reference to it until the clip is over. An empty one means that no clip is played.
void BattleUIManager::PlayLastClip(int array, std::string_view sname, Action& pending)
{
    if (!pending || PlayAni(array, sname, [&pending] { RunOnce(pending); })) return;
    HideAnimator(); // or a curtain that has closed would stay so
    RunOnce(pending);
}

void BattleUIManager::ClearAnimation()
{
    StopAni();
    // The order is that of a sequence, middle before end. These actions can move the lane on, so a
    // caller must be ready for that to happen inside this call.
    for (Action* pending : {&mActionMiddle, &mActionEnd, &mAction}) RunOnce(*pending);
    SetTouchGuide(false);
}

void BattleUIManager::StopAni()
{
    StopRoutines();
    HideAnimator();
}

// ---- single clips ------------------------------------------------------------------------------------------------------

Animator* BattleUIManager::FindAnimator(int array) const
{
    // Further is tested first because as an index it would be out of range. Any other negative
    // index ends as null, like one past the end.
    if (array == Further) return mAnimator.Get();
    return size_t(array) < mArrAnimator.size() ? mArrAnimator[size_t(array)].Get() : nullptr;
}

bool BattleUIManager::PlayAnimator(int array, std::string_view sname, Action action)
{
    Animator* animator = FindAnimator(array);
    // False is returned before the action is touched, which leaves it to the caller to run its own
    // fallback. An empty name passes without a look at the clips.
    if (!animator || !(sname.empty() || animator->Has(sname))) return false;
    animator->Owner()->SetActive(false); // all that it moves begins anew
    // If the clip doesn't play after all, the action runs now, so that true means it has run or is
    // left to the clip's end. PlayClip is given a copy for this reason.
    if (PlayClip(*this, animator, sname, action) != Played::Yes && action) action();
    return true;
}

bool BattleUIManager::PlayAnimatorStart(int array, std::string_view sname, Action action)
{
    Animator* animator = FindAnimator(array);
    RushAnimation* counters = animator && animator->Has(sname) ? animator->Owner()->Get<RushAnimation>() : nullptr;
    // The counters need the clip's length before it starts; Has was asked above, so Length is only
    // called for a clip that exists.
    if (counters) counters->SetRushInfo(animator->Length(sname));
    return PlayAnimator(array, sname, std::move(action));
}

bool BattleUIManager::PlayAni(int array, std::string_view sname, Action action)
{
    StopRoutines();
    return PlayAnimator(array, sname, [this, action] {
        // Hiding comes before the action, since the action may start the next clip, whose animator
        // would be switched off again.
        HideAnimator();
        if (action) action();
    });
}

bool BattleUIManager::PlayAniStart(int array, std::string_view sname, Action action)
{
    StopAni();
    return PlayAnimatorStart(array, sname, std::move(action));
}

void BattleUIManager::HideAnimator()
{
    for (const Ref<Animator>& animator : mArrAnimator) GUtil::TrySetActive(animator, false);
    GUtil::TrySetActive(mAnimator, false);
}
