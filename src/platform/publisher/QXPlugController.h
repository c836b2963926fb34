// The game's line to the publisher's platform: accounts, store, terms, notifications, support. Each operation calls one method of
// the platform. Its answer comes later as a text message "id|method|parameter":
//
//     id         that of the call, which is told once; or "main" for what the platform tells by itself
//     method     "onPurchase"; a failure has "Fail" in it
//     parameter  JSON: {"value": ..., "response_code": 0}
//
// A long one comes in parts, "id|method|number|count|piece", in any order.
#pragma once

#include "base/Json.h"
#include "engine/objects/Component.h"
#include "platform/publisher/Constants.h"
#include "platform/publisher/QXFacade.h"

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct QXEventHandler // gets the answer to a call
{
    using OnListener = std::function<void(const std::string& param)>;
    OnListener Success, Fail;
};

// What the platform tells by itself, to all who want to hear it.
class QXEvent
{
public:
    void Subscribe(Component& listener, QXEventHandler::OnListener call);
    void Unsubscribe(const Component& listener); // the call that it added last
    bool IsHeard() const;
    void Raise(const std::string& param) const;

private:
    std::vector<std::pair<Ref<Component>, QXEventHandler::OnListener>> listeners_;
};

class QXPlugController : public Component
{
public:
    using Handler = std::optional<QXEventHandler>;
    using Texts = std::vector<std::string>;
    using Permissions = std::vector<VelmorPlus::Constants::Android::Permission>;

    static QXPlugController& Instance();
    void SetFacade(std::unique_ptr<QXFacade> facade); // replaces the device's platform, for tests

    // ---- what the platform tells by itself ----

    QXEvent OnViewClose, OnViewError, OnRetryPurchase, OnUnfinishPurchaseCount, OnRetryUnfinishedPurchaseStart,
        OnRetryUnfinishedPurchaseEnd, OnReceiveNotification, OnPromotion, OnPromotionFail, OnForceClose, OnInspection,
        OnFinishPurchase;

    // The handler of the last call of each kind. It also gets what the platform sends to "main".
    Handler OnLogin, OnLogout, OnPurchase, OnRestoreCompletedPurchases, OnRestoreCompleted, OnPriceLocalization, OnRequest,
        OnCheckPublisherPolicy, GetMemberId, OnPushGroup, OnConflict;

    // ---- start ----

    void Initialize(const std::string& jsonString); // properties, see PropertyBuilder
    void SetProperties(const std::string& jsonString);

    // ---- accounts ----

    // With "GUEST", "FB", "APPLE" or "PLAYGAME" and the user's id there.
    void LoginByProviderSNS(const std::string& provider, const std::string& provider_user_srl, const std::string& accesstoken,
        const std::string& accesstoken_secret, const Handler& callback);
    void LogoutByProviderSNS();
    void LoginByGamePlayIdGuest(const Handler& callback);
    std::string LoginByGamePlayIdGuestCache(const Handler& callback);
    void LoginByGamePlayIdGuest_KPW(const Handler& callback);
    void LoginByGlobalGuest(const Handler& callback);
    void LogoutWithGooglePlay(const Handler& callback);
    void ConflictCheck(const std::string& provider, const std::string& provider_user_srl, const Handler& callback);
    void CheckOldMember(const std::string& username, const std::string& password, const Handler& callback);

    // ---- store: one purchase at a time; a later one takes the answer of the one before ----

    enum class FirstPay
    {
        no,
        yes
    }; // no bool, since a text literal would turn into true
    bool Purchase(const std::string& storeInAppId, const Handler& callback);
    bool Purchase(const std::string& storeInAppId, FirstPay isFirstPay, const Handler& callback);
    bool Purchase(const std::string& storeInAppId, const std::string& userPayload, const Handler& callback);
    bool Purchase(const std::string& storeInAppId, FirstPay isFirstPay, const std::string& userPayload, const std::string& ci,
        const std::string& ciIssueDate, const Handler& callback);
    void FinishPurchase(const std::string& purchaseId, const std::string& payId); // there is no answer
    void RetryUnfinishedPurchase(const Handler& callback);
    void RestoreCompletedPurchases(const Handler& callback); // these two only keep the handler, for what the platform may send
    void RestoreAllTransaction(const Handler& callback);
    void GetPriceLocalization(const Texts& productID, const Handler& callback);
    void GetPriceLocalization(const Texts& productID, int64_t measure, const Handler& callback);
    void RegisterPromotion();
    void UnregisterPromotion();

    // ---- terms and consent ----

    void CheckPublisherPolicy(const Handler& callback);
    void CheckPublisherPolicy(const std::string& nation_cd, const Handler& callback);
    void SetPublisherPolicy(bool agree);
    void SetAdvertisePolicy(bool adTermsAgree, bool adNightAgree);
    void SetAdvertisePolicy(bool adTermsAgree, bool adNightAgree, bool judge);
    void SetAdvertisePolicyLocal(bool adTermsAgree, bool adNightAgree);
    bool IsAdvertiseTerm();
    bool IsAdvertiseNightTerm();
    void OpenTermsAndPolicy();

    // ---- notifications ----

    bool IsPushAllow();
    void SetPushAllow(bool allow);
    bool IsLocalPushAllow();
    void SetLocalPushAllow(bool allow);
    void RegisterAlarm(int32_t alarmId, int64_t intervalTime, const std::string& jsonMessage); // after so many milliseconds
    void CancelAlarm(int32_t alarmId);
    void CancelAllAlarm();
    void SetPushGroup(const std::string& pushgroup, const std::string& locale, const Handler& callback);
    void GetPushGroup(const Handler& callback);
    void PushPublish(
        const Texts& memberIds, const std::string& message, const Handler& callback); // throws: there is no such method

    // ---- support, device, the publisher's servers ----

    bool OpenCustomerCenter();
    bool OpenCustomerCenter(const std::string& nation_cd);
    bool OpenCustomerCenter(const std::string& force_lang, const std::string& type_cd);
    void OpenWebView(const std::string& url, const Handler& callback); // opens nothing
    void CheckInspection();
    std::string GetAdvertisingID();
    int32_t CheckNetworkStatus();
    void GrantPermissions(const Permissions& permissions, const Handler& callback);
    Permissions HasPermissions(const Permissions& permissions); // those that are still to be granted
    void Request(const std::string& path, const std::string& jsonParam, const std::string& method, bool requireAccessToken,
        const std::string& extraInfo, const Handler& callback);
    void LogTrackingEvent(const std::string& category, const std::string& action);
    void SendELK(const std::string& type, const std::string& jsonParam);
    void SendDownloadLog(
        int32_t app_version, int32_t status, int32_t file_count, int32_t file_size, const std::string& jsonParam);

    // ---- messages of the platform ----

    void OnEvent(const std::string& msg);
    void OnEvent2(const std::string& msg); // one part of a long one
    CALLS(OnEvent, OnEvent2)

private:
    template<class... Arguments> Json Call(std::string_view method, const Arguments&... arguments);
    std::string registerCallback(const Handler& handler); // the id of a call; "" without a handler
    static void invokeCallback(std::string_view method, const std::string& param, const Handler& handler);
    void HearMain(const std::string& method, const std::string& param);

    std::unique_ptr<QXFacade> qxFacade;
    std::map<std::string, QXEventHandler> handlerMap;                   // by the id of the call
    std::map<std::string, std::map<int32_t, std::string>> splitMsgsMap; // parts, by id and method
};
