/*
 * Keeps the waits after a return and after a rush as the UTC moments at which they end, and
 * measures them against the clock whenever they are asked for. Nothing counts down: SetReturn and
 * SetImmediate store an end, and the questions and texts are worked out from it. The length of a
 * rush's wait also depends on a buff of the player. The rest handles the time between save and
 * load, the profile picture and the clearing of an account, which must also reset the battle speed
 * held in UnitBaseData.
 */
#include "state/DataTime.h"

#include "foundation/ToStringExtensions.h"
#include "net/WebPacket.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/progress/StageRush.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"

namespace
{
// Moments up to the year 1970 are not set: nothing has to be waited for.
bool HasCome(DateTime end) { return end.Year() <= 1970 || end <= Clock::UtcNow(); }

std::string WaitText(DateTime end, float wait)
{
    // While the wait runs, its full length is replaced by what is left, cut to whole seconds: 59.9
    // shows as 59.
    if (!HasCome(end)) wait = float(int(end.SecondsSince(Clock::UtcNow())));
    return ToStringExtensions::TimeStringMS(wait);
}

// Worked out anew on each call. A buff bought during a wait changes the full length shown, but not
// the end already stored in ImmediateUtcTime.
float ImmediateWait()
{
    return StageRush::Wait(DataGlobal::Base, DataUserMgr::Instance().BuffValue(eDataBuff::immediatelystagetime));
}
}

// ---- waits ----

void DataTime::SetReturn() { ReturnUtcTime = Clock::UtcNow().AddSeconds(DataGlobal::Base.return_cooltime); }
bool DataTime::IsReturnTime() const { return HasCome(ReturnUtcTime); }
std::string DataTime::ReturnTime() const { return WaitText(ReturnUtcTime, DataGlobal::Base.return_cooltime); }

void DataTime::SetImmediate()
{
    // Each call counts one more rush and starts the wait again, so call it once per rush.
    FreeImmediateCnt = StageRush::CountUsed(DataGlobal::Base, FreeImmediateCnt);
    ImmediateUtcTime = Clock::UtcNow().AddSeconds(ImmediateWait());
}

bool DataTime::IsImmediateTime() const { return HasCome(ImmediateUtcTime); }
std::string DataTime::ImmediateTime() const { return WaitText(ImmediateUtcTime, ImmediateWait()); }
std::string DataTime::ImmediateCoolTime() const { return ToStringExtensions::TimeStringMS(ImmediateWait()); }
bool DataTime::IsImmediateFreeTime() const { return StageRush::IsFreeLeft(DataGlobal::Base, FreeImmediateCnt); }

// ---- the rest ----

int DataTime::DiffLoadSaveTime() const
{
    // Without a save there is no time between, hence 0; SetOfflineReward brings this about by
    // clearing both moments. LoadTime has to run before this is asked.
    return GameSaveUtcTime.ticks == 0 ? 0 : int(GameLoadUtcTime.SecondsSince(GameSaveUtcTime));
}

void DataTime::SetProfileIndex(int profileindex)
{
    ProfileIndex = profileindex;
    WebPacket::Instance().Send_game_savedata({});
}

void DataTime::ClearTimer()
{
    StartUtcTime = Clock::UtcNow();
    ReturnUtcTime = ImmediateUtcTime = steppedAt_ = {};
    AutoMergeTime = CardChargeTime = BattleSpeedTime = 0;
    UpdateAutoMergeTime = UpdateCardChargeTime = UpdateBattleSpeedTime = 0;
    IsAttendance = false;
    FreeImmediateCnt = 0;
    AttendanceDay = 1;
    MaxNormalCardMergeLevel = 0;
    // The plain maximum from the rules, without the buff that DataUserMgr::MaxChargeCnt adds.
    Current_Count = DataGlobal::Base.charge_max_cnt;
    ProfileIndex = 0;
    // Zeroing the seconds does not slow the battle down; the speed has to be told.
    UnitBaseData::Instance().SetSpeed(false);
    SetResetTime();
}
