/*
 * Fills the main screen from the player's data and the global tables. OnFirstUse finds the parts
 * of the screen, binds the buttons and draws everything once; after that OnFrame calls Refresh at
 * a fixed interval, which asks the rules again which buttons are allowed, what waits remain and
 * which offers have ended. Level, money, picture and restore cards are not part of that round and
 * change only when their own methods are called. Labels and buttons may be absent, and the small
 * helpers skip those.
 */
#include "ui/main/MainMenuManager.h"

#include "features/account/ProfilePicture.h"
#include "features/offers/HotDealButton.h"
#include "features/tutorial/TutorialManager.h"
#include "foundation/ToStringExtensions.h"
#include "progress/stages/PopupReturn.h"
#include "progress/stages/StageInformation.h"
#include "rules/DataGlobal.h"
#include "rules/shop/ShopLevels.h"
#include "rules/shop/ShopProduct.h"
#include "scene/RectTransformExtensions.h"
#include "startup/content/ResourcesManager.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/main/CashPannel.h"
#include "ui/main/MenuPannel.h"

#include <algorithm>

COMPONENTS(MainMenuManager)

namespace
{
constexpr int TipTooHighToRush = 700013, TipRushWaits = 700014, TipNotNow = 700046;

void Write(const Ref<Text>& label, std::string_view text)
{
    if (label) label->SetText(text);
}

// Touches the button only on a change, since Refresh asks this on every round.
void Allow(const Ref<Button>& button, bool isAllowed)
{
    if (button && button->interactable != isAllowed) button->SetInteractable(isAllowed);
}

void ShowWait(const Ref<Text>& label, const std::string& left) // empty: there is none
{
    GUtil::TrySetActive(label, !left.empty());
    Write(label, left);
}

// An offer counts up to and including its end time. Both the filling and the clearing of the hot
// deal buttons use this test, so they agree on what is open.
bool IsOpenHotDeal(const ShopProduct& product)
{
    return product.IsShowPurchase() && product.CATEGORY() == ShopProduct::HotDealCategory && product.EndTime >= Clock::UtcNow();
}
}

// The order matters: the resource manager is set up before SetHotDealButton makes buttons with it,
// and the panels are found before anything asks for them.
void MainMenuManager::OnFirstUse()
{
    ResourcesManager::Instance().InitResourceManager();
    topMenuStageInfo_ = Owner()->GetBelow<StageInformation>();
    menuPannel_ = Owner()->GetBelow<MenuPannel>();
    cashPannel_ = Owner()->GetBelow<CashPannel>();
    SetProfile();
    MakeLaneSlots();
    BindButtons();
    SetHotDealButton();
    UpdateRestoreCard();
    SetStageText(0, 0);
    Refresh();
}

// ---- what it shows -----------------------------------------------------------------------------------------------------

void MainMenuManager::ResetMainMenuManager(bool _bSlotEffect)
{
    ResetLaneSlots(_bSlotEffect);
    UpdateRestoreCard();
    SetLevel();
}

void MainMenuManager::SetProfile() { ShowProfilePicture(profileImage_, DataUserMgr::Instance().DataTime.ProfileIndex); }

void MainMenuManager::SetLevel() { Write(playerLevelTxt_, std::to_string(DataUserMgr::Instance().DataUser.Level)); }
void MainMenuManager::SetSpeedText() { Write(speedTxt_, UnitBaseData::Instance().SPEED() ? "X2" : "X1"); }

// Both arguments are ignored; whoever calls it gets the level and the money written anew.
void MainMenuManager::SetStageText(int, int)
{
    SetLevel();
    ResetMoney();
}

void MainMenuManager::ResetMoney()
{
    DataUserMgr& user = DataUserMgr::Instance();
    for (const Ref<Text>& label : {diaTxt_, diaiconTxt_}) Write(label, ToStringExtensions::NumberString(user.Dia(), 4));
    for (const Ref<Text>& label : {goldTxt_, goldiconTxt_})
        Write(label, ToStringExtensions::MoneyNumberString3(user.Gold(), true));
}

void MainMenuManager::SetBossStageEnd(int64_t gold, float time)
{
    if (topMenuStageInfo_) topMenuStageInfo_->SetBossStageEnd(gold, time);
}

void MainMenuManager::UpdateRestoreCard()
{
    const size_t waiting = DataUserMgr::Instance().RestoreCardLst.size();
    GUtil::TrySetActive(restoreCardObject_, waiting > 0);
    Write(restoreCardCount_, "X" + std::to_string(waiting));
}

void MainMenuManager::MergePassLevelUpdate()
{
    const auto isReached = [](const auto& level) { return level.value->IsReached(); };
    // Shows how many levels are reached, not the number of the highest: 12 reached entries out of
    // 30 give "12".
    Write(mergePassTxt_, std::to_string(std::ranges::count_if(DataGlobal::LstShopBattlePass, isReached)));
}

// ---- hot deals ---------------------------------------------------------------------------------------------------------

void MainMenuManager::SetHotDealButton()
{
    // Buttons are reused in order. With two buttons and three open deals, the first two are filled
    // again, and at shown = 2, equal to the size, a third is made. With one deal the second button
    // stays off. Lost references go first, since the loop below uses each entry without a test.
    std::erase(hotdealBtnList, nullptr);
    for (const Ref<HotDealButton>& button : hotdealBtnList) button->Owner()->SetActive(false);

    size_t shown = 0;
    for (const auto& [category, products] : DataGlobal::LstShopProduct)
    {
        // The first product decides for the whole list, so all products of a category are taken to
        // share one tab.
        if (products->empty() || products->front()->TabID != ShopProduct::HotDeals) continue;
        for (const auto& product : *products)
        {
            if (!IsOpenHotDeal(*product)) continue;
            // AddHotDealButton adds exactly one entry, which keeps `shown` a valid index. If it
            // cannot, the remaining deals are left out.
            if (shown == hotdealBtnList.size() && !AddHotDealButton()) return;
            hotdealBtnList[shown++]->SetHotDeal(product);
        }
    }
}

bool MainMenuManager::AddHotDealButton()
{
    auto* button = leftBtnGroup_ ? ResourcesManager::Instance().InstantiateObject<HotDealButton>("HotdealButton") : nullptr;
    if (!button) return false;
    GUtil::SetParent(button, leftBtnGroup_);
    hotdealBtnList.push_back(button);
    return true;
}

void MainMenuManager::RemoveEndedHotDeals()
{
    // Goes through the buttons that are switched off too, by the product they last held. The list
    // itself is shortened only after the loop, which must not lose its place.
    for (const Ref<HotDealButton>& button : hotdealBtnList)
        if (button && (!button->hotdealProduct_ || !IsOpenHotDeal(*button->hotdealProduct_))) GUtil::Remove(button);
    std::erase(hotdealBtnList, nullptr);
}

// ---- twice a second ----------------------------------------------------------------------------------------------------

void MainMenuManager::OnFrame()
{
    mUpdateFixedTime += Time::Delta();
    if (mUpdateFixedTime < DataGlobal::FixedUpdateTime) return;
    // Starts again from zero and drops what ran over: with an interval of 0.5 and frames of 0.2 it
    // fires at 0.6, and the 0.1 is not carried on.
    mUpdateFixedTime = 0;
    Refresh();
}

// Asks for the state instead of being told of changes, so a button can lag behind the rules by up
// to one interval.
void MainMenuManager::Refresh()
{
    RefreshReturn();
    RefreshImmediate();
    Allow(EfficiencyBtn_, DataGlobal::IsAutoChargeBattleStage());
    Allow(TamingBtn_, DataGlobal::IsHeroTamingStage());
    Allow(MailBtn_, TutorialManager::CanOpenShop());
    for (const Ref<Button>& plus : plusBtn_) Allow(plus, TutorialManager::CanOpenShop());

    const bool isAttending = DataUserMgr::Instance().DataTime.IsOpenAttendance();
    // Needs both an open attendance and the finished tutorial step; the pass button below needs
    // only the first.
    GUtil::TrySetActive(AttendanceBtn_, isAttending && TutorialManager::IsPassed(TutorialID::FinishFever, false));
    GUtil::TrySetActive(mergePassBtn_, isAttending);
    MergePassLevelUpdate();
    SetSpeedText();
    // Only takes ended offers away; new ones appear when SetHotDealButton runs.
    RemoveEndedHotDeals();
}

void MainMenuManager::RefreshReturn()
{
    const DataTime& time = DataUserMgr::Instance().DataTime;
    Allow(returnBtn_, DataGlobal::IsEnableReturn());
    // The empty string is the sign for "no wait" and makes ShowWait switch the label off.
    ShowWait(returnTimeTxt_, time.IsTextShowReturnTime() ? time.ReturnTime() : "");
    if (tipReturn_) tipReturn_->SetIDDirect(PopupReturn::WhyNotOffered(), eDirect::Left, 1);
}

void MainMenuManager::RefreshImmediate()
{
    const DataTime& time = DataUserMgr::Instance().DataTime;
    Allow(ImmediateBtn_, DataGlobal::IsEnableImmediate());
    ShowWait(ImmediateTimeTxt_, time.IsTextShowImmediateTime() ? time.ImmediateTime() : "");
    if (!tipImmediate_) return;

    // While the cool time runs, the tip carries the time that is left. After that the stage
    // decides: TipNotNow where IsImmediateStage holds, otherwise TipTooHighToRush.
    if (!time.IsImmediateTime())
        tipImmediate_->SetIDDirect(TipRushWaits, eDirect::Left, 1, {FormatArg(time.ImmediateCoolTime())});
    else tipImmediate_->SetIDDirect(UnitBaseData::Instance().IsImmediateStage() ? TipNotNow : TipTooHighToRush, eDirect::Left, 1);
}

// ---- the menus at the edge ---------------------------------------------------------------------------------------------

bool MainMenuManager::IsOpenMainBtn() const { return menuPannel_ && menuPannel_->IsOpen(); }
bool MainMenuManager::IsOpenCashPannel() const { return cashPannel_ && cashPannel_->IsOpen(); }
void MainMenuManager::CashPannelVisible(bool _bActive) { GUtil::TrySetActive(cashPannel_, _bActive); }

// With both menus closed the answer is true wherever the pointer is. With one open it depends on
// the position, so false means that a menu is open and the pointer lies beside this screen's rect.
bool MainMenuManager::IsPointerOverUIObject(Vector2 mousepos) const
{
    return !(IsOpenMainBtn() || IsOpenCashPannel()) || RectTransformExtensions::IsPointerOverUIObject(rectTransform_, mousepos);
}

void MainMenuManager::SetHideMainBtn(bool _forceClose)
{
    if (menuPannel_) menuPannel_->Hide(_forceClose);
}

void MainMenuManager::SetHideCashPannel(bool _forceClose)
{
    if (cashPannel_) cashPannel_->Hide(_forceClose);
}

// Switches both edge menus together; whether they are slid open is not changed here.
void MainMenuManager::VisibleSideButton(bool _active)
{
    if (menuPannel_) menuPannel_->SetVisible(_active);
    CashPannelVisible(_active);
}
