// The operations of the publisher's platform: each tells the log, keeps whoever waits, and calls its method.
#include "platform/publisher/QXPlugController.h"

#include "base/Text.h"
#include "platform/publisher/QXUtils.h"

#include <nlohmann/json.hpp>

#include <stdexcept>

using namespace VelmorPlus;
using Permission = Constants::Android::Permission;

template<class... Arguments> Json QXPlugController::Call(std::string_view method, const Arguments&... arguments)
{
    Json list = Json::array();
    (list.push_back(Json(arguments)), ...);
    return qxFacade->Call(method, list);
}

namespace
{
template<class... Args> void Tell(std::string_view format, const Args&... args)
{
    QXUtils::Log("QX::" + Format(format, args...));
}
bool IsTrue(const Json& answer) { return answer.is_boolean() && answer.get<bool>(); }
std::string TextOf(const Json& answer) { return answer.is_string() ? answer.get<std::string>() : ""; }
constexpr char PERMISSION_PREFIX[] = "android.permission.";
std::string NameOfPermission(Permission permission) { return PERMISSION_PREFIX + std::string(NameOf(permission)); }
}

// ---- start ----

void QXPlugController::Initialize(const std::string& jsonString)
{
    QXUtils::Log("QX::Initialize - jsonString:", jsonString);
    Call("setProperties", jsonString);
}

void QXPlugController::SetProperties(const std::string& jsonString)
{
    QXUtils::Log("QX::SetProperties", jsonString);
    Call("setProperties", jsonString);
}

// ---- accounts ----

void QXPlugController::LoginByProviderSNS(const std::string& provider, const std::string& provider_user_srl,
    const std::string& accesstoken, const std::string& accesstoken_secret, const Handler& callback)
{
    Tell("LoginByProviderSNS");
    OnLogin = callback;
    Call("LoginByProviderSNS", registerCallback(callback), provider, provider_user_srl, accesstoken, accesstoken_secret);
}

void QXPlugController::LogoutByProviderSNS()
{
    Tell("LoginByProviderSNS UDID Cache Delete");
    Call("LogoutByProviderSNS");
}

void QXPlugController::LoginByGamePlayIdGuest(const Handler& callback)
{
    Tell("LoginByGamePlayIdGuest");
    OnLogin = callback;
    Call("loginByGamePlayIdGuest", registerCallback(callback));
}

std::string QXPlugController::LoginByGamePlayIdGuestCache(const Handler& callback)
{
    Tell("LoginByGamePlayIdGuestCache");
    OnLogin = callback;
    return TextOf(Call("loginByGamePlayIdGuestCache", registerCallback(callback)));
}

void QXPlugController::LoginByGamePlayIdGuest_KPW(const Handler& callback)
{
    Tell("LoginByGamePlayIdGuest_KPW");
    OnLogin = callback;
    Call("loginByGamePlayIdGuest_KPW", registerCallback(callback));
}

void QXPlugController::LoginByGlobalGuest(const Handler& callback)
{
    Tell("LoginByGamePlayIdGuest_KPW");
    OnLogin = callback;
    Call("loginByGlobalGuest", registerCallback(callback));
}

void QXPlugController::LogoutWithGooglePlay(const Handler& callback)
{
    Tell("LogoutWithGooglePlay");
    OnLogin = callback;
    Call("logoutWithGooglePlay", registerCallback(callback));
}

void QXPlugController::ConflictCheck(const std::string& provider, const std::string& provider_user_srl, const Handler& callback)
{
    Tell("ConflictCheck");
    Call("ConflictCheck", registerCallback(callback), provider, provider_user_srl);
}

void QXPlugController::CheckOldMember(const std::string& username, const std::string& password, const Handler& callback)
{
    Tell("checkOldMember");
    GetMemberId = callback;
    Call("checkOldMember", registerCallback(callback), username, password);
}

// ---- store ----

bool QXPlugController::Purchase(const std::string& storeInAppId, const Handler& callback)
{
    Tell("Purchase - storeInAppId:{0}", storeInAppId);
    OnPurchase = callback;
    return IsTrue(Call("purchase", storeInAppId));
}

bool QXPlugController::Purchase(const std::string& storeInAppId, FirstPay isFirstPay, const Handler& callback)
{
    const bool isFirst = isFirstPay == FirstPay::yes;
    Tell("Purchase - storeInAppId:{0}, isFirstPay: {1}", storeInAppId, isFirst);
    OnPurchase = callback;
    return IsTrue(Call("purchase", storeInAppId, isFirst));
}

bool QXPlugController::Purchase(const std::string& storeInAppId, const std::string& userPayload, const Handler& callback)
{
    Tell("Purchase - storeInAppId:{0}, userPayload:{1}", storeInAppId, userPayload);
    OnPurchase = callback;
    return IsTrue(Call("purchase", storeInAppId, userPayload));
}

bool QXPlugController::Purchase(const std::string& storeInAppId, FirstPay isFirstPay, const std::string& userPayload,
    const std::string& ci, const std::string& ciIssueDate, const Handler& callback)
{
    const bool isFirst = isFirstPay == FirstPay::yes;
    Tell("Purchase - storeInAppId:{0}, isFirstPay: {1}, userPayload: {2}, ci:{3}, ciIssueDate:{4}", storeInAppId, isFirst,
        userPayload, ci, ciIssueDate);
    OnPurchase = callback;
    return IsTrue(Call("purchase", storeInAppId, isFirst, userPayload, ci, ciIssueDate));
}

void QXPlugController::FinishPurchase(const std::string& purchaseId, const std::string& payId)
{
    Tell("FinishPurchase - purchaseId:{0}, payId:{1}", purchaseId, payId);
    Call("finishPurchase", purchaseId, payId);
}

void QXPlugController::RetryUnfinishedPurchase(const Handler& callback)
{
    Tell("RetryUnfinishedPurchase");
    Call("retryUnfinishedPurchase", registerCallback(callback));
}

void QXPlugController::RestoreCompletedPurchases(const Handler& callback)
{
    Tell("Restore");
    OnRestoreCompleted = callback;
}

void QXPlugController::RestoreAllTransaction(const Handler& callback)
{
    Tell("RestoreAllTransaction");
    OnRestoreCompletedPurchases = callback;
}

void QXPlugController::GetPriceLocalization(const Texts& productID, const Handler& callback)
{
    Tell("PriceLocalization product count: {0}", productID.size());
    OnPriceLocalization = callback;
    Call("getPriceLocalization", productID);
}

void QXPlugController::GetPriceLocalization(const Texts& productID, int64_t measure, const Handler& callback)
{
    Tell("PriceLocalization product count: {0}", productID.size());
    OnPriceLocalization = callback;
    Call("getPriceLocalization", productID, measure);
}

void QXPlugController::RegisterPromotion()
{
    Tell("Purchase - RegisterPromotion");
    Call("registerpromotion");
}

void QXPlugController::UnregisterPromotion()
{
    Tell("Purchase - UnregisterPromotion");
    Call("unregisterpromotion");
}

// ---- terms and consent ----

void QXPlugController::CheckPublisherPolicy(const Handler& callback)
{
    Tell("CheckPublisherPolicy");
    OnCheckPublisherPolicy = callback;
    Call("checkPublisherPolicy", registerCallback(callback));
}

void QXPlugController::CheckPublisherPolicy(const std::string& nation_cd, const Handler& callback)
{
    Tell("CheckPublisherPolicy nation : {0}", nation_cd);
    OnCheckPublisherPolicy = callback;
    const std::string id = registerCallback(callback);
    if (nation_cd.empty()) Call("checkPublisherPolicy", id);
    else Call("checkPublisherPolicy", id, nation_cd);
}

void QXPlugController::SetPublisherPolicy(bool agree)
{
    Tell("SetPublisherPolicy");
    Call("setPublisherPolicy", agree);
}

void QXPlugController::SetAdvertisePolicy(bool adTermsAgree, bool adNightAgree)
{
    Tell("SetAdvertisePolicy - adTermsAgree:{0}, adNightAgree:{1}", adTermsAgree, adNightAgree);
    Call("setAdvertisePolicy", adTermsAgree, adNightAgree);
}

void QXPlugController::SetAdvertisePolicy(bool adTermsAgree, bool adNightAgree, bool judge)
{
    Tell("SetAdvertisePolicy - adTermsAgree:{0}, adNightAgree:{1}\njudge:{2}", adTermsAgree, adNightAgree, judge);
    Call("setAdvertisePolicy", adTermsAgree, adNightAgree, judge);
}

void QXPlugController::SetAdvertisePolicyLocal(bool adTermsAgree, bool adNightAgree)
{
    Tell("SetAdvertisePolicyLocal - adTermsAgree:{0}, adNightAgree:{1}", adTermsAgree, adNightAgree);
    Call("setAdvertisePolicyLocal", adTermsAgree, adNightAgree);
}

bool QXPlugController::IsAdvertiseTerm()
{
    Tell("IsAdvertiseTerm");
    return IsTrue(Call("isAdvertiseTerm"));
}

bool QXPlugController::IsAdvertiseNightTerm()
{
    Tell("IsAdvertiseNightTerm");
    return IsTrue(Call("isAdvertiseNightTerm"));
}

void QXPlugController::OpenTermsAndPolicy()
{
    Tell("OpenTermsAndPolicy");
    Call("openTermsAndPolicy");
}

// ---- notifications ----

bool QXPlugController::IsPushAllow()
{
    Tell("IsPushAllow");
    return IsTrue(Call("isPushAllow"));
}

void QXPlugController::SetPushAllow(bool allow)
{
    Tell("SetPushAllow - allow:{0}", allow);
    Call("setPushAllow", allow);
}

bool QXPlugController::IsLocalPushAllow()
{
    Tell("IsLocalPushAllow");
    return IsTrue(Call("isLocalPushAllow"));
}

void QXPlugController::SetLocalPushAllow(bool allow)
{
    Tell("SetLocalPushAllow - allow:{0}", allow);
    Call("setLocalPushAllow", allow);
}

void QXPlugController::RegisterAlarm(int32_t alarmId, int64_t intervalTime, const std::string& jsonMessage)
{
    Tell("RegisterAlarm");
    Call("registerAlarm", alarmId, intervalTime, jsonMessage);
}

void QXPlugController::CancelAlarm(int32_t alarmId)
{
    Tell("CancelAlarm");
    Call("cancelAlarm", alarmId);
}

void QXPlugController::CancelAllAlarm()
{
    Tell("CancelAllAlarm");
    Call("cancelAllAlarm");
}

void QXPlugController::SetPushGroup(const std::string& pushgroup, const std::string& locale, const Handler& callback)
{
    Tell("SetPushGroup pushgroup : {0}locale : {1}", pushgroup, locale);
    OnPushGroup = callback;
    Call("setPushGroup", registerCallback(callback), locale, pushgroup);
}

void QXPlugController::GetPushGroup(const Handler& callback)
{
    Tell("GetPushGroup");
    OnPushGroup = callback;
    Call("getPushGroup", registerCallback(callback));
}

void QXPlugController::PushPublish(const Texts&, const std::string& message, const Handler&)
{
    Tell("PushSetAllow - memberIds:Texts, message:{0}", message); // the type; the ids are not for the log
    throw std::logic_error("the platform publishes no notifications for the game");
}

// ---- support, device, the publisher's servers ----

bool QXPlugController::OpenCustomerCenter()
{
    Tell("OpenCustomerCenter");
    return IsTrue(Call("openCustomerCenter"));
}

bool QXPlugController::OpenCustomerCenter(const std::string& nation_cd)
{
    Tell("OpenCustomerCenter nation : {0}", nation_cd);
    return IsTrue(Call("openCustomerCenter", nation_cd));
}

bool QXPlugController::OpenCustomerCenter(const std::string& force_lang, const std::string& type_cd)
{
    Tell("OpenCustomerCenter force_lang : {0} {1}", force_lang, type_cd);
    return IsTrue(Call("openCustomerCenter", force_lang, type_cd));
}

void QXPlugController::OpenWebView(const std::string&, const Handler&) { Tell("openWebView"); }

void QXPlugController::CheckInspection()
{
    Tell("checkInspection");
    Call("checkInspection");
}

std::string QXPlugController::GetAdvertisingID()
{
    Tell("getAdvertisingID");
    return TextOf(Call("getAdvertisingID"));
}

int32_t QXPlugController::CheckNetworkStatus()
{
    Tell("CheckNetworkStatus");
    const Json status = Call("checkNetworkStatus");
    return status.is_number_integer() ? status.get<int32_t>() : 0;
}

void QXPlugController::GrantPermissions(const Permissions& permissions, const Handler& callback)
{
    std::string names;
    for (const Permission permission : permissions) names += (names.empty() ? "" : ":") + NameOfPermission(permission);
    Call("grantPermissions", registerCallback(callback), names);
}

QXPlugController::Permissions QXPlugController::HasPermissions(const Permissions& permissions)
{
    Permissions missing;
    for (const Permission permission : permissions)
        if (!IsTrue(Call("hasPermission", NameOfPermission(permission)))) missing.push_back(permission);
    return missing;
}

void QXPlugController::Request(const std::string& path, const std::string& jsonParam, const std::string& method,
    bool requireAccessToken, const std::string& extraInfo, const Handler& callback)
{
    Tell("Request - path:{0}, jsonParam: {1}, method:{2}, requireAccessToken:{3}, extraInfo: {4}", path,
        QXUtils::WithoutSecrets(jsonParam), method, requireAccessToken, extraInfo);
    Call("request", path, jsonParam, method, requireAccessToken, extraInfo, registerCallback(callback));
}

void QXPlugController::LogTrackingEvent(const std::string& category, const std::string& action)
{
    Tell("logTrackingEvent category:{0}", category);
    Call("logTrackingEvent", category, action);
}

void QXPlugController::SendELK(const std::string& type, const std::string& jsonParam)
{
    Tell("SendELK log : {0}", QXUtils::WithoutSecrets(jsonParam));
    Call("sendelk", type, jsonParam);
}

void QXPlugController::SendDownloadLog(
    int32_t app_version, int32_t status, int32_t file_count, int32_t file_size, const std::string& jsonParam)
{
    Tell("SendELK Download log: {0}", QXUtils::WithoutSecrets(jsonParam));
    Call("sendDownloadLog", app_version, status, file_count, file_size, jsonParam);
}
