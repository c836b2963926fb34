// What the player allows, what the phone tells him while he is away, and where he finds help.
#include "platform/studio/KRV_Helper.h"

#include "base/Log.h"
#include "base/storage/Preferences.h"
#include "base/storage/Settings.h"
#include "engine/system/Platform.h"
#include "foundation/ConstUtil.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "platform/publisher/QXJson.h"
#include "platform/publisher/QXPlugController.h"
#include "platform/publisher/VelmorPlusSettings.h"
#include "platform/studio/KRV_Policy.h"
#include "rules/DataGlobal.h"

#include <nlohmann/json.hpp>

namespace
{
// An id of 0 means that the caller names no alarm of its own, and the app id from the publisher's
// settings stands in. SetLocalPush and CancelLocalPush both pass through here, so a push set with
// 0 is the one that a cancel with 0 takes back.
int AlarmOf(int alarmId) { return alarmId != 0 ? alarmId : VelmorPlusSettings::Instance().velmorPlus.appId; }
}

void KRV_Helper::CheckPublisherPolicy(Done action)
{
    LogInfo("[OnGUI]::CheckPublisherPolicy");
    // The action waits here until the answer comes, so a second call before that replaces the
    // first one.
    mAction = std::move(action);
    const auto answer = [this](bool isAgreed) {
        // The member is emptied before the action runs. A second answer then finds nothing to
        // call, and the action may itself start a new check without having it wiped afterwards.
        if (const Done asked = std::exchange(mAction, {})) asked(isAgreed);
    };
    bool isAgreed = false;
    RegistUtil::Read_Bool(PrefDefine::PROVISIONAGREEMENT, isAgreed);
    // Off the phone, or once the agreement is stored, the action runs at once, before this method
    // returns, and the publisher is not asked.
    if (!IsPhone() || isAgreed) return answer(true);

    const auto success = [answer](const std::string& text) {
        // Stored before the action runs, so a check started from there already takes the short way
        // above. A failure stores nothing, and the next check asks again.
        RegistUtil::Write_Bool(PrefDefine::PROVISIONAGREEMENT, true);
        answer(true);
        LogInfo("CheckPublisherPolicy suc: {0}", text);
    };
    const auto fail = [answer](const std::string& text) {
        answer(false);
        LogInfo("CheckPublisherPolicy fail: {0}", text);
    };
    QXPlugController::Instance().CheckPublisherPolicy(
        std::string(ConstUtil::GetNation(DataGlobal::Language)), QXEventHandler{success, fail});
}

void KRV_Helper::SetAdvertisePolicy(bool adTermsAgree, bool adNightAgree)
{
    QXPlugController::Instance().SetAdvertisePolicy(adTermsAgree, adNightAgree, true);
    SetAdvertisePolicyLocal(adTermsAgree, adNightAgree);
}

void KRV_Helper::SetAdvertisePolicyLocal(bool TermsAgree, bool NightAgree)
{
    QXPlugController::Instance().SetAdvertisePolicyLocal(TermsAgree, NightAgree);
}
bool KRV_Helper::IsAdvertiseTerm() const { return QXPlugController::Instance().IsAdvertiseTerm(); }
bool KRV_Helper::IsAdvertiseNightTerm() const { return QXPlugController::Instance().IsAdvertiseNightTerm(); }

// ---- notifications ----

void KRV_Helper::SetLocalPush_Allow(bool _isAllow)
{
    // The publisher's setting is written only when it changes.
    if (QXPlugController::Instance().IsLocalPushAllow() != _isAllow) QXPlugController::Instance().SetLocalPushAllow(_isAllow);
}

void KRV_Helper::SetLocalPush(int64_t _afterMilliSec, const std::string& _title, const std::string& _msg, int _alarmId)
{
    // The permission is looked at when the push is set; without it nothing is registered and the
    // caller isn't told.
    if (!QXPlugController::Instance().IsLocalPushAllow()) return;
    const Json message{{"type", "game"}, {"title", _title}, {"content", _msg}};
    QXPlugController::Instance().RegisterAlarm(AlarmOf(_alarmId), _afterMilliSec, VelmorPlus::JSON::ToJson(message));
}

void KRV_Helper::CancelLocalPush(int _alarmId) { QXPlugController::Instance().CancelAlarm(AlarmOf(_alarmId)); }

// ---- help and documents ----

void KRV_Helper::OpenCustomerCenter(bool IsBoardOrMailSend)
{
    LogInfo("QX::OpenCustomerCenter");
    const std::string language(ConstUtil::GetLanguageCord(DataGlobal::Language));
    // True asks for "b", false for "m". A failure ends in the log and does not reach the caller.
    if (!QXPlugController::Instance().OpenCustomerCenter(language, IsBoardOrMailSend ? "b" : "m"))
        LogWarning("Open customer center failed?");
}

void KRV_Helper::OpenPrivacy(bool isprivacy) { Platform::OpenAddress(Settings::Get(isprivacy ? "privacy_url" : "terms_url")); }
bool KRV_Helper::IsAgree_PolicyKRV() const { return KRV_Policy::IsAgreed(); }
