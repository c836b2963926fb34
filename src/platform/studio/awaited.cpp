// Doors of the helper behind which nobody stands yet. Whoever builds one takes its place.
#include "platform/krv_helper.h"

#include "base/log.h"
#include "engine/engine.h"
#include "foundation/prefdefine.h"
#include "foundation/registutil.h"

// A weak definition gives way at link time to an ordinary one of the same function, without a
// duplicate symbol error.
#define AWAITED [[gnu::weak]]

// Reports success before it returns, so the caller must be ready for the answer by then.
AWAITED void KRV_Helper::InitHelper(Done _callback) { _callback(true); }
AWAITED void KRV_Helper::InitListner() { NotBuilt("KRV_Helper::InitListner"); }
AWAITED void KRV_Helper::Init_AdMobRewardAds(std::function<void()> action) { action(); }
AWAITED void KRV_Helper::AppsFlyer_SendInfo(const std::string&, const std::string&) {}
AWAITED KRV_Helper::Parameters KRV_Helper::WhoAndWhen() { return {}; }
AWAITED void KRV_Helper::CheckPublisherPolicy(Done action)
{
    // The agreement is stored before the answer is queued, so the action already finds it.
    RegistUtil::Write_Bool(PrefDefine::PROVISIONAGREEMENT, true);
    // Captured by value, as the action may run after this function has returned.
    Engine::CallOnMainThread([action] { action(true); });
}
AWAITED bool KRV_Helper::IsAdvertiseTerm() const { return true; }
AWAITED bool KRV_Helper::IsAdvertiseNightTerm() const { return false; }
AWAITED void KRV_Helper::SetLocalPush(int64_t, const std::string&, const std::string&, int) { NotBuilt("KRV_Helper::SetLocalPush"); }
AWAITED void KRV_Helper::CancelLocalPush(int) { NotBuilt("KRV_Helper::CancelLocalPush"); }
