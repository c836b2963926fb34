/*
 * Starts one clip from its beginning and, if a call-back is given, has a coroutine on `waiting`
 * call it after the clip's length.
 */
#include "presentation/ClipPlayer.h"

#include "engine/objects/SceneObject.h"

namespace
{
Routine CheckAnimationState(float seconds, std::function<void()> done)
{
    co_await Seconds(seconds);
    done();
}
}

Played PlayClip(Component& waiting, const Ref<Animator>& animator, std::string_view clip, std::function<void()> done)
{
    if (!animator) return Played::NoAnimator;
    // Comes before the later checks, so NoClip and NotActive leave the animator's object switched
    // on.
    animator->Owner()->SetActive(true);
    if (clip.empty() && !animator->States().empty()) clip = animator->States().front().name;
    if (!animator->Has(clip)) return Played::NoClip;
    if (!animator->IsActiveAndEnabled()) return Played::NotActive;
    if (animator->State() == clip) animator->Replay();
    else animator->Play(clip);
    if (done) waiting.Start(CheckAnimationState(animator->Length(), std::move(done)));
    return Played::Yes;
}
