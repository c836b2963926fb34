// The screen saver comes after some time without a touch. That is real time: neither battle speed nor a standing lane changes it.
#include "battle/screen/BattleUIManager.h"

#include "engine/Touches.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "presentation/ScreenSaver.h"
#include "state/DataUserMgr.h"

void BattleUIManager::SetUpScreenSaver()
{
    // This also starts the wait from now, through SavingTimeSet.
    ApplyScreenSaverSettings();
    if (screenSaver_) screenSaver_->SetActive(false);
}

void BattleUIManager::ApplyScreenSaverSettings()
{
    constexpr float delays[] = {30, 60, 300};
    // Where the reads leave these as they are, the saver is on and waits delays[2], 300 seconds.
    // An index outside 0 to 2, also a negative one, keeps the present waitTime.
    int isOn = 1, chosen = 2;
    RegistUtil::Read_Int(PrefDefine::SCREENSAVERBOOL, isOn);
    RegistUtil::Read_Int(PrefDefine::SCREENSAVERIDX, chosen);
    DataUserMgr::Instance().isScreenSaver_ = isOn == 1;
    SavingTimeSet(size_t(chosen) < std::size(delays) ? delays[chosen] : waitTime);
}

void BattleUIManager::SavingTimeSet(float value)
{
    waitTime = value;
    ScreenSaverTimeReset();
}

void BattleUIManager::ScreenSaverTimeReset() { refreshTime = Time::RealNow(); }

void BattleUIManager::OnFixedStep()
{
    const DataUserMgr& user = DataUserMgr::Instance();
    const bool isBusy = user.IsTouching || TouchKeyboard::GetStatus() == TouchKeyboard::Open;
    // The clock restarts on each step while the saver is turned off, so turning it on later begins
    // a full wait.
    if (!user.isScreenSaver_ || isBusy) return ScreenSaverTimeReset();
    if (IsScreenSaver || !screenSaver_ || !Time::HasReallyCome(refreshTime + waitTime)) return;
    IsScreenSaver = true;
    screenSaver_->InitScreenSaverAction(WhileAlive(this, &BattleUIManager::CloseScreenSaver));
    for (const Ref<SceneObject>& covered : screenSaverHide_) GUtil::TrySetActive(covered, false);
}

void BattleUIManager::CloseScreenSaver()
{
    IsScreenSaver = false;
    // Counts the wait from now on; with an old refreshTime the next fixed step could bring the
    // saver back at once.
    ScreenSaverTimeReset();
    GUtil::TrySetActive(screenSaver_, false);
    SetTouchGuide(false);
    // All of them are switched on, whatever they were before, so the list is for objects that are
    // normally shown.
    for (const Ref<SceneObject>& covered : screenSaverHide_) GUtil::TrySetActive(covered, true);
}
