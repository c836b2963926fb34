/*
 * Fills the result of a raid fight from the saved raid state and from the items the server
 * granted. Reset first gives each reward label and the stone their defaults. ShowReward then
 * writes over the ones that were granted and registers their icons with DirectionManager.
 * HideStart sets those icons moving, so it depends on Reset having run before.
 */
#include "modes/darkcrack/PopupWorldBossRewards.h"

#include "battle/lane/UnitBaseManager.h"
#include "foundation/ConstClass.h"
#include "foundation/ToStringExtensions.h"
#include "net/WebPacket_Receive.h"
#include "presentation/effects/DirectionManager.h"
#include "rules/DataGlobal.h"
#include "rules/TableItem.h"
#include "rules/modes/DarkCrackRanking.h"
#include "state/UnitBaseData.h"
#include "ui/widgets/TipTouchMessage.h"

COMPONENTS(PopupWorldBossRewards)

void PopupWorldBossRewards::Reset()
{
    const ZOrnaDarkCrackMgr& raid = UnitBaseData::Instance().mZOrnaDarkCrackMgr;
    const float fight = UnitBaseManager::Instance().DamageCurDarkCrack();
    // The period's total doesn't have this fight in it yet. With a fight of 500, 1,500 today and
    // 4,000 for the period, the labels say 500, 1,500 and 4,500.
    const float damages[] = {fight, raid.TodayDamage(), raid.WeekDamage() + fight}; // today's has this fight in it already
    for (size_t i = 0; i < damageText_.size(); i++) damageText_[i]->SetText(Format("{0:#,##0}", double(damages[i])));

    for (const Ref<Text>& label : {goldRewardText_, upgradeRewardText_, diaRewardText_}) label->SetText("x0");
    // The stone of the player's own ranking fills the slot beside "x0" until a granted stone
    // replaces it.
    ShowStone(DataGlobal::mMyDarkCrackRanking.StoneID());
    DirectionManager::Instance().ClearMoveIcon(*this);
    for (const auto& [id, amount] : raid.mLstItem)
        if (DataGlobal::LstTableItem.FindKey(id)) ShowReward(id, TableReward::MakeRewardCnt(amount));
    WebPacket_Receive::SetDarkCrackEnd();
}

void PopupWorldBossRewards::ShowStone(int id)
{
    const auto& stone = DataGlobal::LstTableItem.FindKey(id);
    if (!stone) return;
    upgradeRewardImage_->sprite = Sprites::Find(ConstClass::REWARD_ITEM_ICON_ATLAS, stone->ResourceName);
    stoneTip_->SetIDDirect(stone->ItemInfo, eDirect::Top, 1);
}

void PopupWorldBossRewards::ShowReward(int id, int64_t count)
{
    using namespace ConstClass;
    const auto show = [&](const Ref<Text>& label, const Ref<Image>& icon, const std::string& inShort) {
        label->SetText("x" + GUtil::NumberToCommaText(count));
        DirectionManager::Instance().AddMoveIcon(*this, id, inShort, icon);
    };
    if (id == ITEM_GOLD) return show(goldRewardText_, goldRewardImage_, ToStringExtensions::MoneyNumberString3(count, true));
    if (id == ITEM_DIA) return show(diaRewardText_, diaRewardImage_, ToStringExtensions::NumberString(count, 4));
    // Items other than gold, diamonds and tribe stones have no label here and are left out.
    if (!IsTribeStone(id)) return;
    ShowStone(id);
    show(upgradeRewardText_, upgradeRewardImage_, ToStringExtensions::NumberString(count, 4));
}

void PopupWorldBossRewards::HideStart()
{
    PopupBehaviour::HideStart();
    DirectionManager::Instance().SetMoveIcon(*this);
}
