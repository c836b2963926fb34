// What a day of attendance and the time away bring to the player.
#include "features/rules/attendancereward.h"
#include "merge/rules/cardinformation.h"
#include "progress/rules/offlinetimereward.h"
#include "state/datausermgr.h"
#include "state/rules/dataglobal.h"

bool DataGlobal::IsCompareAttendace(int day) { return day == DataUserMgr::Instance().DataTime.ATTENDANCEDAY(); }

bool DataGlobal::IsReceiveAttendance(int day)
{
    const DataTime& time = DataUserMgr::Instance().DataTime;
    // Today's place counts as received once IsAttendance is set, earlier places do in any case and
    // later ones do not. With today at place 3, places 0 to 2 give true and 4 gives false.
    return IsCompareAttendace(day) ? time.IsAttendance : day < time.ATTENDANCEDAY();
}

// ---- without the server ----

bool DataGlobal::RewardAttendance()
{
    DataUserMgr& user = DataUserMgr::Instance();
    // The test for an empty registry must come before the index below, since ATTENDANCEDAY gives
    // -1 for it.
    if (user.DataTime.IsAttendance || LstAttendanceReward.empty()) return false;
    const AttendanceReward& today = *LstAttendanceReward[size_t(user.DataTime.ATTENDANCEDAY())];
    if (today.IsItemOrHero()) user.RewardItem(today.LstItem);
    else
        for (const auto& card : TableReward::MakeCard(today.LstHero)) user.RestoreCardLst.push_back(card);
    return user.DataTime.IsAttendance = true;
}

std::shared_ptr<OfflineTimeReward> DataGlobal::FindOfflineTimeReward()
{
    const int seconds = DataUserMgr::Instance().DataTime.DiffLoadSaveTime();
    Shared<OfflineTimeReward> reward;
    // The last step that fits wins, so the registry must be in rising order of time. With steps at
    // 60, 300 and 600, an absence of 400 seconds gives the one at 300.
    for (const auto& [time, step] : LstOfflineTimeReward)
        if (seconds > 0 && time <= seconds) reward = step;
    // This writes into the registry's own step, which is shared and not copied.
    if (reward) reward->CurTime = seconds;
    return reward;
}
