/*
 * Plays the opening animation over a halted battle. Show holds the tutorial, sets the battle speed
 * to 0, changes the music and turns effects off; Hide takes these back when the clip ends and then
 * calls the caller's action. What Show changes, Hide must undo.
 */
#include "startup/opening.h"

#include "battle/unitbasedata.h"
#include "battle/unitbasemanager.h"
#include "engine/sceneobject.h"
#include "features/tutorial/tutorialmanager.h"
#include "foundation/prefdefine.h"
#include "foundation/registutil.h"
#include "foundation/scene/gutil.h"
#include "presentation/audiomanager.h"
#include "presentation/clipplayer.h"

COMPONENTS(Opening)

void Opening::OnFirstFrame() { RegistUtil::Write_Bool(PrefDefine::OPENINGSHOW, true); }

void Opening::Show(Action action)
{
    if (TutorialManager::_isCreated()) TutorialManager::Instance().Hold();
    Owner()->SetActive(true);
    AudioManager::Instance().PlayBGM("bgm_opening");
    AudioManager::Instance().SetPlayEffect(false);
    RegistUtil::Write_Bool(PrefDefine::OPENINGSHOW, true);
    UnitBaseManager::Instance().SetSpeed(0);
    // Without a clip to play, Hide runs at once, so the battle doesn't stay halted.
    PlayAnimator([this, action] { Hide(action); });
}

void Opening::Hide(Action action)
{
    UnitBaseManager::Instance().ResetSpeed();
    Owner()->SetActive(false);
    UnitBaseData::Instance().PlayBGMSound();
    AudioManager::Instance().SetPlayEffect(true);
    GUtil::Remove(this);
    if (TutorialManager::_isCreated()) TutorialManager::Instance().Restart();
    // `action` is this call's own copy, so it can still be called after the opening was removed.
    if (action) action();
}

bool Opening::PlayAnimator(Action action)
{
    // Only the first call plays the clip; later ones go straight to `action`.
    const bool isFirst = !std::exchange(mIsPlayAni, true);
    const bool isPlaying = isFirst && PlayClip(*this, mAnimator, "", action) == Played::Yes;
    if (!isPlaying && action) action();
    return isPlaying;
}
