/*
 * Shows the cover, mutes the sound and follows a finger that drags the handle. While dragged, the
 * handle snaps to a resting place near either end; letting go then either leaves the screen saver
 * or sends the handle back to the left.
 */
#include "presentation/ScreenSaver.h"

#include "engine/drawing/Text.h"
#include "engine/widgets/Touchable.h"
#include "presentation/AudioManager.h"
#include "state/UnitBaseData.h"

COMPONENTS(ScreenSaver)

void ScreenSaver::InitScreenSaverAction(std::function<void()> m_exitCallback)
{
    SetScreenSaverAction(std::move(m_exitCallback));
    SetActive(true);
    AudioManager::Instance().SetPlayAudio(false);
}

void ScreenSaver::SetActive(bool b) { Owner()->SetActive(b); }

void ScreenSaver::OnFixedStep()
{
    if (stageText) stageText->SetText(UnitBaseData::Instance().ToStringCurStage());
}

float ScreenSaver::Reach() const { return area->Size().x / 2 - 75; }
void ScreenSaver::PutHandle(float x) { handle->SetPosition({x, handle->Position().y}); }

void ScreenSaver::OnClickDrag()
{
    const Vector2 finger = Touching::Current().position;
    if (!rect->WorldRect().Contains(finger)) return;
    handle->SetWorldPosition({finger.x, handle->WorldPosition().y});
    const float x = handle->Position().x, end = area->Size().x / 2, give = 0.4f * handle->Size().x;
    // With a track of 600 and a handle of 100, `end` is 300 and `give` 40: from 260 on it snaps to
    // 225, and from -250 down to -225.
    if (x >= end - give) PutHandle(Reach());
    else if (x - 90 <= -end - give) PutHandle(-Reach());
}

void ScreenSaver::OnClickDragEnd()
{
    // In the same example 200 is enough to leave, so the snapped handle at 225 counts.
    if (handle->Position().x >= area->Size().x / 2 - handle->Size().x) ExitScreenSaver();
    else PutHandle(-Reach());
}

void ScreenSaver::ExitScreenSaver()
{
    AudioManager::Instance().SetPlayAudio(true);
    if (!exitCallback) return;
    PutHandle(-Reach());
    exitCallback();
}
