/*
 * Shows the state of a catacomb run over the fight. The clock is read from the lanes at each fixed
 * step, while wave, kills and winnings are redrawn as a whole when CataCombRewardUpdate is called.
 * Reward cells are found again by name, so repeated updates rewrite them and add no doubles; Reset
 * removes them for the next run.
 */
#include "modes/catacomb/Catacomb.h"

#include "battle/lane/UnitBaseManager.h"
#include "features/rewards/PopupRewardItem.h"
#include "foundation/ConstClass.h"
#include "modes/catacomb/CatacombKills.h"
#include "scene/TextTable.h"
#include "startup/content/ResourcesLoader.h"
#include "state/UnitBaseData.h"

COMPONENTS(Catacomb)

void Catacomb::Reset()
{
    ModeDisplay::Reset();
    // The list is already empty when the first cell is removed, and the loop runs over the old
    // one.
    for (const Ref<PopupRewardItem>& cell : std::exchange(rewardPopupList_, {})) GUtil::Remove(cell);
}

void Catacomb::OnFixedStep()
{
    const UnitBaseManager& lanes = UnitBaseManager::Instance();
    if (lanes.IsCatacombTime()) ShowTime(lanes.CatacombTime());
}

// 125 seconds give 2:05.
std::string Catacomb::TimeText(int seconds) const { return Format("{0:0}:{1:00}", seconds / 60, seconds % 60); }

void Catacomb::CataCombRewardUpdate()
{
    constexpr int TextWave = 602017, TextHeroes = 200003;
    const ZOrnaCatacombMgr& run = UnitBaseData::Instance().mZOrnaCatacombMgr;
    TextTable::SetText(waveProcessText_, TextWave, {UnitBaseData::Instance().CurCatacombStage()});
    kills_->Show();
    nothingWon_->SetActive(run.mLstItem.empty() && run.mLstHero.empty());
    for (const RewardList::Pair& item : run.mLstItem) Cell(std::to_string(item.key)).SetRewardItemDataItem(item);
    // Without this, a run that has won no heroes would show a card cell with 0.
    if (run.mLstHero.empty()) return;

    int64_t cards = 0;
    // All heroes share one cell, which shows the sum of their cards.
    for (const RewardList::Pair& hero : run.mLstHero) cards += TableReward::MakeRewardCnt(hero.value);
    PopupRewardItem& cell = Cell("HeroCard");
    cell.SetRewardItemData(Sprites::Find(ConstClass::NORMAL_CARD_ICON_ATLAS, "mergeCard_reword"), std::to_string(cards), true);
    cell.SetTipMessage(TextHeroes);
}

PopupRewardItem& Catacomb::Cell(const std::string& name)
{
    // Items are named by their number, so none can be taken for "HeroCard".
    for (const Ref<PopupRewardItem>& cell : rewardPopupList_)
        if (cell->Owner()->Name() == name) return *cell;
    SceneObject* cell = ResourcesLoader::FindTemplate(rewardItemResources_)->Copy(rewardItemParent_.Get());
    cell->SetName(name);
    return *rewardPopupList_.emplace_back(cell->Get<PopupRewardItem>());
}
