/*
 * Fills the merge pass screen: one row for each level, a head with points and time left, and a
 * scroll position that suits the player's level. InitBattlePass builds it all, and OnFixedStep
 * redraws rows and head when a value they depend on has changed. The level is counted anew from
 * the ladder each time instead of being stored.
 */
#include "features/offers/PopupBattlePass.h"

#include "engine/widgets/Scroll.h"
#include "features/offers/ShopBattlePassListItem.h"
#include "foundation/ConstClass.h"
#include "rules/DataGlobal.h"
#include "rules/shop/ShopLevels.h"
#include "scene/TextTable.h"
#include "scene/UIUtil.h"
#include "startup/content/ResourcesManager.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/popups/PopupManager.h"

#include <algorithm>

COMPONENTS(PopupBattlePass)

void PopupBattlePass::InitBattlePass(MERGEPASS kind)
{
    if (kind != BATTLE) return;
    size_t place = 0;
    for (const auto& [id, level] : DataGlobal::LstShopBattlePass)
    {
        // Rows are made only where the list is still too short; on a later opening the existing
        // ones are filled again.
        if (place == battleItemLst_.size())
            battleItemLst_.push_back(ResourcesManager::Instance().InstantiateObject<ShopBattlePassListItem>(
                ConstClass::BATTLEPASS_ITEM_TEMPLATE, battleContent_.Get()));
        battleItemLst_[place++]->InitShopBattlePassItem(level);
    }
    SetBattleLevelCheck();
    ScrollToLevel();
}

int PopupBattlePass::LevelsPassed()
{
    return int(std::ranges::count_if(DataGlobal::LstShopBattlePass, [](const auto& level) { return level.value->IsPassed(); }));
}

void PopupBattlePass::SetBattleLevelCheck()
{
    const auto& ladder = DataGlobal::LstShopBattlePass;
    const int64_t points = DataUserMgr::Instance().BattlePoint();
    const int level = LevelsPassed();
    // The count of passed levels is also the index of the next one: with 3 passed, ladder[3] is
    // the fourth level. This needs the ladder in climbing order. At the top there is no next
    // level, so the goal is 0 and the gauge below is full.
    const int goal = level < int(ladder.size()) ? ladder[size_t(level)].value->Exp : 0;

    battleEnable_->SetInteractable(!DataGlobal::mIsShopBattlePass);
    passLevel_->SetText(std::to_string(level));
    battlePoint_->SetText(Format("{0}/{1}", points, goal));
    UIUtil::SetUI_ImageFillAmount(pointGage_, goal > 0 ? float(points) / float(goal) : 1);
    const int lastDay = DataGlobal::mBattlePassEnd.Day(); // a season is a month of the calendar
    // The share of the month that is left: on the 12th of a month that ends on the 30th, 18 / 30 =
    // 0.6.
    UIUtil::SetUI_ImageFillAmount(passLimitGage_, float(lastDay - Clock::UtcNow().Day()) / float(lastDay));
}

void PopupBattlePass::ScrollToLevel()
{
    constexpr int rowsInSight = 3;
    const int levels = int(DataGlobal::LstShopBattlePass.size()), level = LevelsPassed();
    // 1 is the top of the list and 0 the bottom. With 30 levels and 12 passed it is 18 / 27, about
    // 0.67. Up to level 3 the list stays at the top; a higher level means more than 3 rows, so the
    // divisor is above zero.
    battleItemScroll_->SetPlace({0, level > rowsInSight ? float(levels - level) / float(levels - rowsInSight) : 1});
}

void PopupBattlePass::UpdateBattlePassItem()
{
    for (const Ref<ShopBattlePassListItem>& row : battleItemLst_) row->UpdateShopBattlePassItemInfo();
}

// Points may come in, rewards may grow with the best stage, the season ends, and a pass that was paid for is credited late.
void PopupBattlePass::OnFixedStep()
{
    left_.ShowDaysOrClock(passLimitTime_, DataGlobal::mBattlePassEnd);
    // The clock moves with each step, but rows and head are redrawn only when one of these four
    // values differs from the last time.
    if (shownFor_.Differs({DataUserMgr::Instance().BattlePoint(), UnitBaseData::Instance().ToldStage(),
            DataGlobal::mBattlePassEnd.ticks, DataGlobal::mIsShopBattlePass}))
    {
        UpdateBattlePassItem();
        SetBattleLevelCheck();
    }
}

void PopupBattlePass::OnClickPassStore()
{
    if (DataGlobal::mIsShopBattlePass) return;
    // The purchase can finish after this screen is gone; WhileAlive ties the callback to its life.
    PopupManager::Instance().ShowPopupEpicpassPurchease(WhileAlive(this, &PopupBattlePass::PurcheaseAction));
}

void PopupBattlePass::PurcheaseAction()
{
    UpdateBattlePassItem();
    SetBattleLevelCheck();
    ScrollToLevel();
}
