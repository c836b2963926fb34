/*
 * Replaces the pending reminder of a type with a new one, as far as the player's stored agreements
 * allow. Shoot cancels the old one, reads the agreements, moves the time out of the night if it
 * must and hands over a delay in milliseconds.
 */
#include "startup/LocalPushShooter.h"

#include "base/Log.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "platform/studio/KRV_Helper.h"

namespace
{
constexpr int Morning = 8, Evening = 21, Moved = 9; // hours

// Asks the publisher once; after that the player's own word counts.
bool IsAgreed(const char* key, bool (KRV_Helper::*ask)() const)
{
    bool isAgreed = false;
    if (RegistUtil::Read_Bool(key, isAgreed)) return isAgreed;
    isAgreed = (KRV_Helper::Instance().*ask)();
    RegistUtil::Write_Bool(key, isAgreed);
    return isAgreed;
}

// Day runs from 8:00 up to but not including 21:00. 23:10 becomes 9:00 on the next day, 3:00
// becomes 9:00 on the same day.
DateTime OutOfTheNight(DateTime time)
{
    if (time.Hour() >= Morning && time.Hour() < Evening) return time;
    return time.Date().AddDays(time.Hour() >= Evening ? 1 : 0).AddSeconds(Moved * 3600);
}
}

void LocalPushShooter::Shoot(eLocalPushType type, const std::string& message, DateTime time)
{
    LogInfo("LocalPushShooter : Shoot:{0},{1}", NameOf(type), time.Text());
    KRV_Helper& helper = KRV_Helper::Instance();
    // Cancelling comes before the agreement check, so a player who agreed to nothing loses the old
    // reminder too.
    helper.CancelLocalPush(int(type));
    const bool isDay = IsAgreed(PrefDefine::ISADVERTISETERM, &KRV_Helper::IsAdvertiseTerm);
    const bool isNight = IsAgreed(PrefDefine::ISADVERTISENIGHTTERM, &KRV_Helper::IsAdvertiseNightTerm);
    if (!isDay && !isNight) return;
    if (!isNight) time = OutOfTheNight(time);
    const int64_t delay = (time.ticks - Clock::LocalNow().ticks) / DateTime::TicksPerMillisecond;
    helper.SetLocalPush(delay, "Brindlemoor", message, int(type));
}
