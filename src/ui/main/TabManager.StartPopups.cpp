// The popups that greet the player, one after the other.
#include "ui/main/TabManager.h"

#include "features/tutorial/TutorialManager.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "net/WebPacket_Receive.h"
#include "rules/DataGlobal.h"
#include "state/DataUserMgr.h"
#include "ui/popups/PopupManager.h"

namespace
{
bool IsPastTheBasics() { return TutorialManager::_isCreated() && TutorialManager::IsPassed(TutorialID::GuideStart, true); }

bool WasAttendanceShownToday()
{
    DateTime last;
    RegistUtil::Read_Long(PrefDefine::LASTSHOWATTENDANCETIME, last.ticks);
    const DateTime now = Clock::LocalNow();
    return last.Day() == now.Day() && last.Month() == now.Month();
}

// Stores the moment at which the popup calls back, whatever its answer; WasAttendanceShownToday
// compares against it.
void RememberAttendance(bool) { RegistUtil::Write_Long(PrefDefine::LASTSHOWATTENDANCETIME, Clock::LocalNow().ticks); }
}

void TabManager::StartTabManager()
{
    // The first call passes with or without a reward. Later calls, one per stage, end here unless
    // an offline reward is waiting.
    if (mStarted && !WebPacket_Receive::mOfflineTimeReward) return;
    mStarted = true;
    CheckOfflineReward();
}

void TabManager::CheckOfflineReward()
{
    // A waiting reward takes the whole turn: the other greetings are not tried in this call.
    if (const auto reward = WebPacket_Receive::mOfflineTimeReward)
    {
        DataUserMgr::Instance().DataTime.SetOfflineReward();
        PopupManager::Instance().ShowPopupOfflineReward(reward);
    }
    else ShowStartGamePopups(false, false);
}

void TabManager::ShowStartGamePopups(bool passAttendence, bool passNotification)
{
    mSkipNotificationOnce = passNotification;
    const DataUserMgr& user = DataUserMgr::Instance();
    PopupManager& popups = PopupManager::Instance();

    // Opens one popup per call, the first whose conditions hold. With passAttendence true the
    // attendance check is skipped, so the choice falls to the first gift or, failing that, to the
    // announcement, which goes on to ShowOffers.
    if (!passAttendence && !WasAttendanceShownToday() && user.DataTime.IsCheckAttendance())
        popups.ShowPopupAttendance(false, RememberAttendance);
    else if (IsPastTheBasics() && !user.FirstJoinGift) popups.ShowPopupFirstReward();
    else popups.ShowPopupNotification(WhileAlive(this, &TabManager::ShowOffers));
}

void TabManager::ShowOffers()
{
    PopupManager& popups = PopupManager::Instance();
    // The monthly package goes first, and while its list has entries the start package is not
    // reached. mShowedStartPack is set by the popup's callback, not when the popup is opened.
    if (!DataGlobal::LstMonthlyItem.empty()) popups.ShowPopupDailyPackageMonthly(IsPastTheBasics());
    else if (IsPastTheBasics() && !mShowedStartPack && DataGlobal::IsStartPackOnSale())
        popups.ShowPopupStartPack(WhileAlive(this, [this] { mShowedStartPack = true; }));
}
