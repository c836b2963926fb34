/*
 * Shows for each sign-in either the button that links it or the one that takes it away, never
 * both. Init asks KRV_Helper once, when the popup is opened, so a link that changes while it is
 * open doesn't switch the buttons.
 */
#include "features/account/PopupSettingAccountLink.h"

#include "engine/widgets/Button.h"
#include "platform/studio/KRV_Helper.h"
#include "scene/TextTable.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(PopupSettingAccountLink)

void PopupSettingAccountLink::Init()
{
    TextTable::SetText(Txt_Title, "LOGIN");
    const auto show = [](eKRVLogin kind, const Ref<Button>& login, const Ref<Button>& logout) {
        const bool isLinked = KRV_Helper::Instance().CheckKRVLogins(kind);
        GUtil::SetActive(login, !isLinked);
        GUtil::SetActive(logout, isLinked);
    };
    show(eKRVLogin::playgames, Btn_GoogleLogin, Btn_GoogleLogout);
    show(eKRVLogin::facebook, Btn_FacebookLogin, Btn_FacebookLogout);
    // Apple's buttons are both hidden without asking for a link, and the guest button shows
    // whatever is linked.
    GUtil::SetActive(Btn_AppleLogin, false);
    GUtil::SetActive(Btn_AppleLogout, false);
    GUtil::SetActive(Btn_Guest, true);
}

void PopupManager::ShowPopupSettingAccountLink(Word closed)
{
    Open<PopupSettingAccountLink>(
        "PopupAccountLinkage", Usual(std::move(closed)), [](PopupSettingAccountLink& popup) { popup.Init(); });
}
