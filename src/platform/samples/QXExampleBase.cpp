/*
 * Runs the demo screen: its panels, the input box, the result label and the account buttons. A
 * button logs its name and calls the bridge; the reply comes back through a handler, mostly one
 * from Shows, which logs it and puts it on the label. Operations that need an argument take a
 * detour: AskFor stores them and opens the input box, and input_ok runs them with the typed text.
 * The first frame subscribes to the events and then starts the platform.
 */
#include "platform/samples/QXExampleBase.h"

#include "base/storage/Settings.h"
#include "platform/local/PushService.h"
#include "platform/publisher/QXJson.h"
#include "platform/publisher/QXUtils.h"
#include "scene/GUtil.Objects.h"

#include <nlohmann/json.hpp>

COMPONENTS(QXExampleBase, QXIOSExample, QXAndroidExample, QXWSAExample, QXWindowsExample)

namespace QXUtils = VelmorPlus::QXUtils;

namespace
{
std::string BehindCommas(const std::string& text, char gap) // an answer is one long word, which no label can break
{
    std::string spaced;
    // The braces matter: they make a string of two letters, while parentheses would repeat `gap`
    // as often as the code of ',' says, 44 times. With a space, "a,b" becomes "a, b".
    for (const char letter : text) spaced += letter == ',' ? std::string{',', gap} : std::string{letter};
    return spaced;
}
}

void QXExampleBase::OnFirstFrame()
{
    PushService::LogFor(*this);
    // The screen subscribes before Init, so that events raised during the start are not lost.
    Listen(&QXPlugController::OnViewClose, "OnViewClose");
    Listen(&QXPlugController::OnViewError, "OnViewError");
    Listen(&QXPlugController::OnRetryPurchase, "OnRetryPurchase", FinishRetried);
    Listen(&QXPlugController::OnRetryUnfinishedPurchaseStart, "OnRetryUnfinishedPurchaseStart");
    Listen(&QXPlugController::OnRetryUnfinishedPurchaseEnd, "OnRetryUnfinishedPurchaseEnd");
    Listen(&QXPlugController::OnReceiveNotification, "OnReceiveNotification");
    Listen(&QXPlugController::OnUnfinishPurchaseCount, "OnUnfinishPurchaseCount");
    Init();
    BacktoMain();
}

// ---- panels ----

void QXExampleBase::ShowPanel(const Ref<SceneObject>& shown)
{
    // Exactly the panel that is `shown` stays on. The input box and the message window are not in
    // the list, so changing panels leaves them as they are.
    for (const auto& panel : {MainPanel, MemberShipPanel, PurchasePanel, ETCPanel}) GUtil::TrySetActive(panel, panel == shown);
}

void QXExampleBase::Open()
{
    Message->SetText(BehindCommas(message, '\n'));
    MessageWindow->SetActive(true);
}

void QXExampleBase::AskFor(Operation operation)
{
    // There is one place for a waiting operation, so a later request replaces an earlier one.
    func_name = operation;
    InputPanel->SetActive(true);
}

void QXExampleBase::input_ok()
{
    // Copied first, since input_cancel empties the field.
    const std::string typed = InputParameter->text;
    input_cancel();
    QXUtils::Log("QX:: Parameter : " + typed);
    // Null until something has been asked for. It is kept after the call, so another OK would run
    // the same operation again with the new text.
    if (func_name) (this->*func_name)(typed);
}

void QXExampleBase::input_cancel()
{
    InputPanel->SetActive(false);
    InputParameter->SetText("");
}

void QXExampleBase::LogName(std::string operation) { QXUtils::Log("QX::" + operation); }

void QXExampleBase::ShowResult(const std::string& text)
{
    // The label is optional, and without it the text is dropped.
    if (LogResult) LogResult->SetText(BehindCommas(text, ' '));
}

DemoScreen::Listener QXExampleBase::Shows(const std::string& heading, const std::string& result)
{
    // The reply may come when the screen is gone, so the Ref is tested before use; the log line is
    // written either way.
    return [self = Ref(this), heading, result](const std::string& reply) {
        QXUtils::Log(heading, reply);
        // Log filters its own copy, so the label needs the same filter here. A reply {"a":1,"b":2}
        // is shown behind `result` as {"a":1, "b":2}.
        if (self) self->ShowResult(result + QXUtils::WithoutSecrets(reply));
    };
}

// ---- accounts ----

QXEventHandler QXExampleBase::ShowsLogin(const std::string& success, const std::string& fail)
{
    return {Shows(success, "Login Success \n"), Shows(fail, "Login fail \n")};
}

void QXExampleBase::LoginByPlayIDGuest()
{
    LogName("LoginByPlayIDGuest");
    LogName("small loginByPlayIDGuest");
    Bridge().LoginByGamePlayIdGuest(ShowsLogin("LoginByGamePlayIDGuest succ: ", "LoginByGamePlayIDGuest fail: "));
}

void QXExampleBase::LoginByPlayIDGuestCache()
{
    LogName("LoginByPlayIDGuestCache");
    LogName("small loginByPlayIDGuestCache");
    const QXEventHandler handler = ShowsLogin("LoginByGamePlayIDGuestCache succ: ", "LoginByGamePlayIDGuestCache fail: ");
    // The login runs while this line is being built, so its log line comes after the call. The id
    // is returned at once, and the handler brings the full answer.
    LogName("LoginByPlayIDGuestCache - member_id : " + Bridge().LoginByGamePlayIdGuestCache(handler));
}

void QXExampleBase::LoginByPlayIDGuest_KPW()
{
    LogName("LoginByPlayIDGuest_KPW");
    LogName("small loginByPlayIDGuest_KPW");
    Bridge().LoginByGamePlayIdGuest_KPW(ShowsLogin("LoginByGamePlayIDGuest_KPW succ: ", "LoginByGamePlayIDGuest_KPW fail: "));
}

void QXExampleBase::LogoutWithGooglePlay()
{
    LogName("LogoutWithGooglePlay");
    LogName("small logoutWithGooglePlay");
    // The empty results put the bare reply on the label.
    Bridge().LogoutWithGooglePlay(
        QXEventHandler{Shows("LogoutWithGooglePlay succ: ", ""), Shows("LogoutWithGooglePlay fail: ", "")});
}

void QXExampleBase::loginByProviderSNS(const std::string& provider_user_srl)
{
    LogName(" loginByProviderSNS");
    QXUtils::Log(provider_user_srl);
    // The account alone decides the provider: an empty one signs in as "GUEST", any other as
    // "GOOGLE".
    Bridge().LoginByProviderSNS(provider_user_srl.empty() ? "GUEST" : "GOOGLE", provider_user_srl, "", "",
        ShowsLogin("LoginByProviderSNS succ: ", "LoginByProviderSNS: "));
}

// With no demo account set, this ends in the guest login.
void QXExampleBase::loginByProviderSNSTEST() { loginByProviderSNS(Settings::Get("demo_account")); }

void QXExampleBase::checkOldMemeber()
{
    LogName(" username: " + Settings::Get("demo_user"));
    // The answer goes to the log only, and the label keeps its former text.
    Bridge().CheckOldMember(Settings::Get("demo_user"), Settings::Get("demo_password"),
        Logs("QX:: -checkOldMember Success : ", "QX:: -checkOldMember Fail : "));
}

void QXExampleBase::ResetDevice() { QXUtils::Log("QX:ResetDevice"); }

// ---- for single kinds of devices ----

void QXAndroidExample::GrantPermissions()
{
    LogName("GrantPermissions");
    // When all permissions are there already, only the name is logged.
    AskForPermissions(Logs("GrantPermissions succ: ", "GrantPermissions fail: "));
}

void QXWSAExample::BrellicFriendsAll()
{
    LogName("BrellicFriendsAll");
    // Only {0} and {1} are filled in; with "7" and "top" the path starts
    // /apps/7/leaderboards/top/, and the @default parts are sent as written.
    const std::string path = Format("/apps/{0}/leaderboards/{1}/@default/@default/friendsAll", Settings::Get("demo_app_id"),
        Settings::Get("demo_leaderboard"));
    Bridge().Request(path, JsonText({{"app_friend_only", "1"}}), "GET", true, "", Logs("Request succ:", "Request fail:"));
}

void QXWindowsExample::Refuse(std::string operation)
{
    // This class is no QXExampleBase and has no LogName, so it writes the same prefix itself.
    QXUtils::Log("QX::" + operation);
    QXUtils::LogWarning("Only Windows works");
}
