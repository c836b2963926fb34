/*
 * Keeps the raid's display in step with the running fight. Each fixed step reads times and rates
 * from the lanes and the day's and period's damage from the raid manager. The last shown damage
 * and wave are remembered, so that texts change only with their values and rewards are redrawn
 * only when the wave rises.
 */
#include "modes/darkcrack/DarkCrack.h"

#include "battle/lane/UnitBaseManager.h"
#include "foundation/ConstClass.h"
#include "rules/DataGlobal.h"
#include "rules/TableItem.h"
#include "state/UnitBaseData.h"
#include "ui/widgets/TipTouchMessage.h"

COMPONENTS(DarkCrack)

void DarkCrack::Reset()
{
    ModeDisplay::Reset();
    timerGage_->fillAmount = bossGageImage_->fillAmount = 1;
    for (const Ref<Text>& count : {goldRewardText_, upgradeRewardText_, diaRewardText_}) count->SetText("x0");
    rewardObj_->SetActive(false);
    nothingWon_->SetActive(true);
    // No damage is negative, so -1 makes the first step write all three texts, even for a damage
    // of 0.
    shownDamage_.fill(-1);
    shownWave_ = 0;
}

void DarkCrack::OnFixedStep()
{
    UnitBaseManager& lanes = UnitBaseManager::Instance();
    if (!lanes.IsDarkCrackTime()) return rewardObj_->SetActive(false);

    const ZOrnaDarkCrackMgr& run = UnitBaseData::Instance().mZOrnaDarkCrackMgr;
    ShowTime(lanes.DarkCrackTime());
    timerGage_->fillAmount = lanes.RateDarkCrackTime();
    bossGageImage_->fillAmount = lanes.RateDamageDarkCrack();
    ShowDamage(0, lanes.DamageCurDarkCrack());
    ShowDamage(1, run.TodayDamage());
    ShowDamage(2, run.WeekDamage());
    // The exchange yields the wave shown before: 2 against a current 3 redraws the rewards. A
    // fall, as from 3 to 0, is stored without redrawing.
    if (std::exchange(shownWave_, run.mDarkCrackWave) < run.mDarkCrackWave) ShowRewards();
}

std::string DarkCrack::TimeText(int seconds) const { return GUtil::GetTimeStringHHMMSS(seconds); }

void DarkCrack::ShowDamage(size_t place, float damage)
{
    if (std::exchange(shownDamage_[place], damage) != damage) damageText_[place]->SetText(Format("{0:#,##0}", double(damage)));
}

void DarkCrack::ShowRewards()
{
    using namespace ConstClass;
    // The second stone in the order of ids thus has text 800028 + 2 * 1 = 800030.
    constexpr int TextFirstStone = 800028; // two texts for each stone
    for (const auto& [id, value] : UnitBaseData::Instance().mZOrnaDarkCrackMgr.mLstItem)
    {
        const auto& item = DataGlobal::LstTableItem.FindKey(id);
        // An id that the item table lacks is skipped, and does not by itself bring up the reward
        // panel.
        if (!item) continue;
        rewardObj_->SetActive(true);
        const std::string count = Format("x{0}", TableReward::MakeRewardCnt(value));
        if (id == ITEM_GOLD) goldRewardText_->SetText(count);
        if (id == ITEM_DIA) diaRewardText_->SetText(count);
        if (!IsTribeStone(id)) continue;
        upgradeRewardText_->SetText(count);
        stoneImage_->sprite = Sprites::Find(REWARD_ITEM_ICON_ATLAS, item->ResourceName);
        stoneTipMsg_->SetIDDirect(TextFirstStone + 2 * (id - ITEM_HUSTONE), eDirect::Top, 1);
    }
    // The panel is active only if some known item was found, so this notice and the panel exclude
    // each other.
    nothingWon_->SetActive(!rewardObj_->IsActive());
    rewardAni_->Replay();
}
