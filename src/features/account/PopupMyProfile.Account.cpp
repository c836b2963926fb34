// The profile's page of the account: its sign-ins, and its deletion.
#include "features/account/PopupMyProfile.h"

#include "base/DateTime.h"
#include "engine/widgets/Button.h"
#include "net/WebPacket.h"
#include "platform/studio/KRV_Helper.h"
#include "platform/studio/SignInDetail.h"
#include "ui/popups/PopupManager.h"

namespace
{
constexpr char LinkLock[] = "link"; // a delayed call that does nothing: the buttons are locked while it waits

bool IsGuest() { return KRV_Helper::Instance().mHelperInfo.LOGINTYPE() == eKRVLogin::guest; }

// The log-out is handed over as a callback, so it runs when RoutineFailWebPacketPatch calls it and
// not at once.
void SignOut(eKRVLogin next)
{
    WebPacket::Instance().RoutineFailWebPacketPatch([next] { KRV_Helper::Instance().LogOut(next); });
}
}

// Runs on each Reset, so the buttons follow the sign-ins as they are then.
void PopupMyProfile::Init()
{
    KRV_Helper& helper = KRV_Helper::Instance();
    // Of each pair just one button shows: log in while the kind isn't linked, log out once it is.
    const auto offer = [&](eKRVLogin kind, const Ref<Button>& login, const Ref<Button>& logout) {
        GUtil::SetActive(login, !helper.CheckKRVLogins(kind));
        GUtil::SetActive(logout, helper.CheckKRVLogins(kind));
    };
    offer(eKRVLogin::playgames, Btn_GoogleLogin, Btn_GoogleLogout);
    offer(eKRVLogin::facebook, Btn_FacebookLogin, Btn_FacebookLogout);
    // These stay hidden whatever is linked, although LinkageLogin still understands their texts.
    for (const Ref<Button>& unoffered : {Btn_AppleLogin, Btn_AppleLogout, Btn_Guest}) GUtil::SetActive(unoffered, false);
    // A lock left from before would make LinkageLogin ignore the buttons until its time is up.
    CancelCall(LinkLock);
    membershipOutBtn_->SetInteractable(!IsGuest());
    helper.InitFaceBook([] {}, [](const std::string&) {});
}

void PopupMyProfile::LinkageLogin(const std::string& text)
{
    // While the lock waits, every button is ignored, those for signing out included. It ends by
    // itself after LOGINTIME, even if no answer comes.
    if (IsCallWaiting(LinkLock)) return;
    CallLater(LinkLock, LOGINTIME, [] {});
    mActionReturn = text;

    // The answers may come after the popup has gone, so those that touch it are wrapped in
    // WhileAlive. The error handler is static and needs no popup: it can still report the failure
    // then.
    const auto link = [this](eKRVLogin kind) {
        const auto unlock = WhileAlive(this, [this] { CancelCall(LinkLock); });
        KRV_Helper::Instance().LinkageLoginCheck(
            kind, WhileAlive(this, &PopupMyProfile::Close), unlock, [unlock](const std::string& error) {
                unlock();
                OnErrorCallBackLogin(error);
            });
    };
    if (text == "playgameslogin") link(eKRVLogin::playgames);
    else if (text == "applelogin") link(eKRVLogin::apple);
    else if (text == "facebooklogin") link(eKRVLogin::facebook);
    else if (text == "playgameslogout" || text == "applelogout" || text == "facebooklogout") SignOut(eKRVLogin::none);
    else if (text == "guest") SignOut(eKRVLogin::guest);
}

void PopupMyProfile::OnErrorCallBackLogin(const std::string& error)
{
    constexpr int TextNoSignIn = 700115;
    // An error for which SignInDetail has nothing to say is passed over without a message.
    if (const auto detail = SignInDetail(error))
        PopupManager::Instance().ShowPopupNotify(PopupNotify::confirm, TextNoSignIn, "", *detail);
}

void PopupMyProfile::OnClickMembershipOut()
{
    // Checks again what Init has already shown by disabling the button. The date is only a filler,
    // as Init of that popup uses it only when its first argument is true.
    if (!IsGuest()) PopupManager::Instance().ShowPopupSecession(false, DateTime{});
}
