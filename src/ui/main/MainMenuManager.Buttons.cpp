// Where the buttons of the main screen lead.
#include "ui/main/MainMenuManager.h"

#include "features/shop/Tab_Shop.h"
#include "features/tutorial/TutorialManager.h"
#include "foundation/ConstClass.h"
#include "net/WebPacket.h"
#include "platform/studio/KRV_Helper.h"
#include "state/UnitBaseData.h"
#include "ui/main/PageManager.h"
#include "ui/main/TabManager.h"
#include "ui/markers/CheckPointManager.h"
#include "ui/popups/PopupManager.h"

namespace
{
// A button that the scene does not have is passed over, so the bindings below need no tests.
void WhenPressed(const Ref<Button>& button, std::function<void()> action)
{
    if (button) button->clicked.Add(std::move(action));
}

void ClearPointer(int)
{
    if (CheckPointManager::_isCreated()) CheckPointManager::Instance().ClearCheck();
}

// The result tells the callers whether the shop was opened, so that they do not go on to pick a
// tab in it after a refusal.
bool OpenShop()
{
    if (!TutorialManager::_isCreated() || !TutorialManager::CanOpenShop()) return false;
    TabManager::Instance().ClickTab(TabManager::Shop);
    return true;
}
}

// A screen that shows one of the server's lists opens when that has come. A second press meanwhile sends nothing.
void MainMenuManager::BindButtons()
{
    // A pointer to the function and not the manager itself: each press fetches the instance anew,
    // and the lambdas can use it without a capture.
    constexpr auto popups = &PopupManager::Instance;
    WhenPressed(returnBtn_, [] { popups().ShowPopupReturn(); });
    WhenPressed(ImmediateBtn_, [] { popups().ShowPopupImmediate(); });
    WhenPressed(EfficiencyBtn_, [] { popups().ShowPopupEfficiency(); });
    WhenPressed(MissionBtn_, [] { popups().ShowPopupQuest(ClearPointer); });
    WhenPressed(EventBtn_, [] { popups().ShowPopupEvent(); });
    WhenPressed(RankingBtn_, [] { popups().ShowPopupRanking(); });
    WhenPressed(FriendBtn_, [] { popups().ShowPopupFriend(); });
    WhenPressed(TamingBtn_, [this] { OnCLickHeroExploration(); });
    WhenPressed(AttendanceBtn_, [this] { OnClickAttendance(); });
    WhenPressed(
        MailBtn_, [this] { WebPacket::Instance().Send_post_list(0, 0, WhileAlive(this, [] { popups().ShowPopupMail(); })); });
    WhenPressed(mergePassBtn_,
        [this] { WebPacket::Instance().Send_shop_battlepass(WhileAlive(this, [] { popups().ShowPopupBattlePass(); })); });

    // All that follows belongs to the speed toggle; a binding for another button must stand above
    // this line.
    if (!speedTog_) return;
    // Set silently and before the handler is added, so that showing the stored speed does not
    // count as a press.
    speedTog_->SetOnSilently(UnitBaseData::Instance().SPEED());
    speedTog_->changed.Add([this](bool isOn) {
        // Stored first, because SetSpeedText reads the speed back from there.
        UnitBaseData::Instance().SetSpeed(isOn);
        SetSpeedText();
    });
}

void MainMenuManager::OnClickAttendance() { PopupManager::Instance().ShowPopupAttendance(true); }

void MainMenuManager::OnClickMyProfile()
{
    // Two callbacks in turn: the outer one opens the popup when the reply is there, the inner one
    // is given to the popup so that the picture here can be drawn again.
    WebPacket::Instance().Send_member_profile(
        WhileAlive(this, [this] { PopupManager::Instance().ShowPopupProfile(WhileAlive(this, &MainMenuManager::SetProfile)); }));
}

void MainMenuManager::OnCLickHeroExploration()
{
    WebPacket::Instance().Send_hero_taminglist(0, WhileAlive(this, [] {
        PageManager::Instance().ShowPageHeroExploration();
        KRV_Helper::Instance().FA_LogMenu("Sidebar_menu", 6);
    }));
}

void MainMenuManager::OnClickGoShop(int id)
{
    const bool isCurrency = id == ConstClass::ITEM_GOLD || id == ConstClass::ITEM_DIA;
    // Logged before the shop is asked, so a press counts even when the shop stays shut.
    if (isCurrency) KRV_Helper::Instance().FA_LogMenu("stage_menu", id == ConstClass::ITEM_GOLD ? 2 : 3);
    // OpenShop stands first so that it runs for every id; only gold and dia go on to choose the
    // product tab.
    if (OpenShop() && isCurrency) TabManager::Instance().Tab_Shop(PRODUCT_TAB);
}

void MainMenuManager::OnMoveStartPack()
{
    // On a refusal nothing is closed, and the player keeps the page or window that was open.
    if (!OpenShop()) return;
    if (TabManager::Instance().mTab_Shop_) TabManager::Instance().mTab_Shop_->PackageItemTabFirst();
    PageManager::Instance().RemoveAllSubPage(); // the offer may have come over a page or window
    PopupManager::Instance().RemoveAllCanvasPopup();
}
