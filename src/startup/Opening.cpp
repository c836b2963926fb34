/*
 * Plays the opening over the game and then gives control back. Show holds the tutorial, switches
 * sound effects off and hands Hide to PlayAnimator as what follows the clip; Hide reverses this,
 * removes the component and calls the caller's action.
 */
#include "startup/Opening.h"

#include "engine/objects/SceneObject.h"
#include "features/tutorial/TutorialManager.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "presentation/AudioManager.h"
#include "presentation/ClipPlayer.h"
#include "scene/GUtil.Objects.h"
#include "state/UnitBaseData.h"

COMPONENTS(Opening)

void Opening::OnFirstFrame() { RegistUtil::Write_Bool(PrefDefine::OPENINGSHOW, true); }

void Opening::Show(Action action)
{
    if (TutorialManager::_isCreated()) TutorialManager::Instance().Hold();
    Owner()->SetActive(true);
    AudioManager::Instance().PlayBGM("bgm_opening");
    AudioManager::Instance().SetPlayEffect(false);
    RegistUtil::Write_Bool(PrefDefine::OPENINGSHOW, true);
    PlayAnimator([this, action] { Hide(action); });
}

void Opening::Hide(Action action)
{
    Owner()->SetActive(false);
    UnitBaseData::Instance().PlayBGMSound();
    AudioManager::Instance().SetPlayEffect(true);
    // Nothing below touches a member, and `action` belongs to this call, so both steps still work
    // after the removal.
    GUtil::Remove(this);
    if (TutorialManager::_isCreated()) TutorialManager::Instance().Restart();
    if (action) action();
}

bool Opening::PlayAnimator(Action action)
{
    // exchange lets only the first call play the clip. When none plays, the action runs here, so
    // Hide still happens and the tutorial is not left on hold.
    const bool isFirst = !std::exchange(mIsPlayAni, true);
    const bool isPlaying = isFirst && PlayClip(*this, mAnimator, "", action) == Played::Yes;
    if (!isPlaying && action) action();
    return isPlaying;
}
