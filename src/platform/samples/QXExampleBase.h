// The demo screen of the publisher's platform that has a button for nearly every operation, on three panels: scene
// "QXExampleScene". Accounts and products to try them with are the settings "demo_…".
#pragma once

#include "engine/drawing/Text.h"
#include "engine/objects/SceneObject.h"
#include "engine/widgets/Input.h"
#include "platform/samples/DemoScreen.h"

class QXExampleBase : public DemoScreen
{
public:
    struct Value // a purchase as the store tells it
    {
        int32_t unfinish_count = 0;
        std::string purchase_id, user_payload, purchase_token, transaction_id, developer_payload, pay_id;
        std::string store_product_type, store_product_id;
        bool is_already_purchased = false;
        int32_t purchased_time = 0, restore_count = 0;
        std::string order_id;
        FIELDS(unfinish_count, purchase_id, user_payload, purchase_token, transaction_id, developer_payload, pay_id,
            store_product_type, store_product_id, is_already_purchased, purchased_time, restore_count, order_id)
    };
    struct Verify
    {
        std::optional<Value> value;
        int32_t response_code = 0;
        FIELDS(value, response_code)

        static std::optional<Value> Read(const std::string& reply); // nothing when there is no purchase in it
    };

    Ref<SceneObject> MainPanel, MemberShipPanel, PurchasePanel, ETCPanel, InputPanel, MessageWindow;
    Ref<Input> InputParameter;
    Ref<Text> LogResult, Message;
    std::string message = "null"; // what the window shows

    void OnFirstFrame() override;
    void OnDestory() { StopListening(); }
    static void OnFinishPurchase(const std::string& reply) { Logs("OnFinishPurchase")(reply); } // no event brings it either

    // ---- panels ----

    void Membership() { ShowPanel(MemberShipPanel); }
    void Purchase() { ShowPanel(PurchasePanel); }
    void ETC() { ShowPanel(ETCPanel); }
    void BacktoMain() { ShowPanel(MainPanel); }
    void Open(); // the window with `message`
    void Exit() { MessageWindow->SetActive(false); }
    void input_ok(); // hands what was typed to the operation that has asked for it
    void input_cancel();
    void LogName(std::string operation); // all that the buttons do for which the platform has no operation any more
    void HandleAction() {}               // these two do not even that
    void OpenCustomerCenterDelegate() {}

    // ---- accounts; a "…Delegate" asks for the argument first ----

    void LoginByPlayIDGuest();
    void LoginByPlayIDGuestCache();
    void LoginByPlayIDGuest_KPW();
    void LogoutWithGooglePlay();
    void loginByProviderSNS(const std::string& provider_user_srl); // "": as a guest
    void loginByProviderSNSDelegate() { AskFor(&QXExampleBase::loginByProviderSNS); }
    void loginByProviderSNSTEST();
    void logoutByProviderSNS() { Bridge().LogoutByProviderSNS(); }
    void checkOldMemeber();
    void ResetDevice();

    // ---- the store; only Purchase1 finishes what it has bought ----

    void Purchase1();
    void Purchase2(std::string productId);
    void Purchase3(std::string productId);
    void Purchase4(std::string productId);
    void PurcaseOnestore() { Buy("demo_other_store", "Purchase"); }
    void PurcaseOnestore2() { Buy("demo_other_store2", "Purchase"); }
    void NonConsumablePurchase() { Buy("demo_non_consumable", "Non_Consumable Purchase"); }
    void NonConsumablePurchase2() { Buy("demo_non_consumable2", "Non_Consumable Purchase"); }
    void FinishPurchase2();
    void RetryUnfinishedPurchase();
    void Restore();
    void getPrice();

    // ---- consent, notifications, the rest ----

    void CheckPublisherPolicy();
    void CheckPublisherPolicyWithNation(const std::string& nation);
    void CheckPublisherPolicyDelegate() { AskFor(&QXExampleBase::CheckPublisherPolicyWithNation); }
    void SetAdvertisePolicy(bool agree);
    void SetAdvertisePolicyLocalTrue(bool agree);
    void SetAdvertisePolicyLocalFalse(bool agree);
    void IsAdvertiseTerm();
    void IsAdvertiseNightTerm();
    void IsPushAllow();
    void IsLocalPushAllow();
    void SetPushAllow(bool allow);
    void SetLocalPushAllow(bool allow);
    void RegisterAlarm();
    void CancelAlarm();                                        // all of them
    void PushPublish(std::string memberIds, std::string text); // ids between "|"; the platform refuses it with an error
    void OpenCustomerCenter();
    void OpenTermsAndPolicy();
    void getAdvertisingID();
    void CheckNetworkStatus();
    void GeoIPRequest(const std::string& ip);
    void GeoIPRequestDelegate() { AskFor(&QXExampleBase::GeoIPRequest); }

    FIELDS(MainPanel, MemberShipPanel, PurchasePanel, ETCPanel, InputPanel, MessageWindow, InputParameter, LogResult, Message)
    CALLS(Membership, Purchase, ETC, BacktoMain, Open, Exit, input_ok, input_cancel, LogName, LoginByPlayIDGuest,
        LoginByPlayIDGuestCache, LoginByPlayIDGuest_KPW, LogoutWithGooglePlay, loginByProviderSNSDelegate, loginByProviderSNSTEST,
        logoutByProviderSNS, checkOldMemeber, ResetDevice, Purchase1, Purchase2, Purchase3, Purchase4, PurcaseOnestore,
        PurcaseOnestore2, NonConsumablePurchase, NonConsumablePurchase2, FinishPurchase2, RetryUnfinishedPurchase, Restore,
        getPrice, CheckPublisherPolicy, CheckPublisherPolicyDelegate, SetAdvertisePolicy, SetAdvertisePolicyLocalTrue,
        SetAdvertisePolicyLocalFalse, IsAdvertiseTerm, IsAdvertiseNightTerm, IsPushAllow, IsLocalPushAllow, SetPushAllow,
        SetLocalPushAllow, RegisterAlarm, CancelAlarm, PushPublish, OpenCustomerCenter, OpenTermsAndPolicy, getAdvertisingID,
        CheckNetworkStatus, GeoIPRequestDelegate)

private:
    using Operation = void (QXExampleBase::*)(const std::string& typed);

    void ShowPanel(const Ref<SceneObject>& shown);
    void AskFor(Operation operation);
    void ShowResult(const std::string& text);
    Listener Shows(const std::string& heading, const std::string& result); // logs the answer, and shows it behind `result`
    QXEventHandler ShowsLogin(const std::string& success, const std::string& fail);
    QXEventHandler ShowsPurchase(const std::string& name);
    void Buy(const char* setting, const std::string& name);
    static void FinishRetried(const std::string& reply);

    Operation func_name = nullptr; // waits for what is typed
};

// ---- the same screen for single kinds of devices: most start nothing and listen to nothing ----

class QXIOSExample : public QXExampleBase
{
public:
    void OnFirstFrame() override {}
};

class QXAndroidExample : public QXExampleBase
{
public:
    void OnFirstFrame() override {}
    void GrantPermissions();
    CALLS_OF(QXExampleBase, GrantPermissions)
};

class QXWSAExample : public QXExampleBase
{
public:
    void OnFirstFrame() override {}
    void BrellicFriendsAll();
    CALLS_OF(QXExampleBase, BrellicFriendsAll)
};

class QXWindowsExample : public Component
{
public:
    void Refuse(std::string operation); // web sign-in, profile picture, browser and message box are not for this device
    CALLS(Refuse)
};
