/*
 * Shows the raid's rewards: the bands of ranks with their prizes, the rankers around the player,
 * and the player's own reward with its claim button. The first Reset builds the lists, and later
 * ones only refresh the claim and return to the reward tab. Own rank, count and rewards come from
 * mMyDarkCrackRanking, which must therefore be filled before the popup opens. A successful claim
 * draws the button and the marks on the cells again.
 */
#include "modes/darkcrack/PopupWorldBossRewardInfo.h"

#include "engine/widgets/Button.h"
#include "features/quests/QuestRewardItem.h"
#include "foundation/ConstClass.h"
#include "merge/CardPictures.h"
#include "modes/darkcrack/WorldBossRankingItem.h"
#include "net/WebPacket.h"
#include "rules/DataGlobal.h"
#include "rules/TableItem.h"
#include "rules/modes/DarkCrackRanking.h"
#include "scene/TextTable.h"
#include "startup/content/ResourcesManager.h"
#include "ui/main/OpenScreen.h"
#include "ui/widgets/Choice.h"

COMPONENTS(PopupWorldBossRewardInfo, WorldBossRewardInformation)

void WorldBossRewardInformation::InitWorldInformation(const DarkCrackRank& rankData, int minRank)
{
    constexpr int TextRank = 602061, TextRanks = 602077, TextTopPercent = 602068;
    const int last = rankData.Rank; // 0: the band has no end
    // A band is given either by ranks or by a top percentage, and Rank holds the last rank or the
    // percentage accordingly.
    const bool isByRank = rankData.eRank == eRank::num;
    GUtil::SetActive(rankCount_, isByRank);
    GUtil::SetActive(rankPercent_, !isByRank);
    if (!isByRank) TextTable::SetText(rankPercent_, TextTopPercent, {last});
    else TextTable::SetText(rankCount_, minRank == last ? TextRank : TextRanks, {minRank, last > 0 ? std::to_string(last) : ""});
    medal_->sprite = CardPictures::At(medals_, minRank - 1);
    if (minRank == 1) Owner()->Get<Image>()->sprite = Sprites::Find("shapes", "entry-ready");
    QuestRewardItem::Show(cells_, rankContentTrans_, rankData.LstItem, rankData.LstHero);
}

void PopupWorldBossRewardInfo::OnFirstUse()
{
    PopupBehaviour::OnFirstUse();
    Choice::WhenMade(togglePannel_, [this](int tab) { TabArrayItem(TAB_WORLD_REWARD(tab)); });
}

void PopupWorldBossRewardInfo::Reset()
{
    const MyDarkCrackRanking& own = DataGlobal::mMyDarkCrackRanking;
    // The exchange lets this block run once for each popup object. A second run would add the same
    // bands and rankers again.
    if (!std::exchange(isEvent_, true))
    {
        ShowStone();
        DisplayWorldbossReward();
        UpdateRankingItem();
        UpdateRewardItem(own.LstItem, own.LstHero);
    }
    // Has to follow UpdateRewardItem, whose cells it marks.
    ShowClaim();
    // The toggle is set without its callback, so the tab's content is switched by hand in the next
    // step.
    togglePannel_[REWARD_TAB]->SetOnSilently(true);
    TabArrayItem(REWARD_TAB);
}

void PopupWorldBossRewardInfo::TabArrayItem(TAB_WORLD_REWARD eTab) { Choice::Show(worldbossRankObj_, eTab); }

void PopupWorldBossRewardInfo::ShowStone()
{
    const auto& stone = DataGlobal::LstTableItem.FindKey(DataGlobal::mMyDarkCrackRanking.StoneID());
    if (!stone) return;
    stoneImg_->sprite = Sprites::Find(ConstClass::REWARD_ITEM_ICON_ATLAS, stone->ResourceName);
    TextTable::SetText(stoneTxt_, stone->NameID);
    stoneTip_->SetIDDirect(stone->ItemInfo, eDirect::Top, 1);
}

void PopupWorldBossRewardInfo::DisplayWorldbossReward()
{
    // A band stores only its end, and its start follows from the one before: ends of 1, 3 and 10
    // give 1, 2 to 3 and 4 to 10. The bands must therefore come in rising order.
    int first = 1;
    for (const auto& band : DataGlobal::FindDarkCrackRank())
    {
        ResourcesManager::Instance()
            .InstantiateObject<WorldBossRewardInformation>(ConstClass::WORLDBOSS_REWARD_INFORMATION, rewardDisplayContents_.Get())
            ->InitWorldInformation(*band, first);
        first = band->Rank + 1;
    }
}

// The server's list begins two ranks above the player, where there are so many.
void PopupWorldBossRewardInfo::UpdateRankingItem()
{
    const MyDarkCrackRanking& own = DataGlobal::mMyDarkCrackRanking;
    // The place counts from 0. Rank 10 starts at 7, which is rank 8; ranks 1 to 3 all start at 0.
    int place = std::max(0, own.Rank - 3);
    for (const auto& ranker : DataGlobal::LstBeforeDarkCrackRanking)
    {
        auto* row = ResourcesManager::Instance().InstantiateObject<WorldBossRankingItem>(
            ConstClass::WORLDBOSS_RANK_ITEM_TEMPLATE, rankingItemContents_.Get());
        // Scales the row evenly to the list's width: a list of 900 and a row of 600 give 1.5.
        row->Owner()->SetScale(Vector3{1, 1, 1} * (rankingItemContents_->Size().x / row->Owner()->Size().x));
        row->InitRankingItem(place, *ranker, own.TotalCount);
        // After the increment the place equals the rank of the row just filled. For rank 10 the
        // places 8, 9 and 10 follow, so the third row is marked.
        if (++place == own.Rank) row->MarkAsOwn();
    }
    rankListText_->SetActive(DataGlobal::LstBeforeDarkCrackRanking.empty());
}

void PopupWorldBossRewardInfo::UpdateRewardItem(const RewardList& LstItem, const RewardList& LstHero)
{
    // The notice appears only when neither items nor heroes were won.
    rankRewardText_->SetActive(LstItem.empty() && LstHero.empty());
    QuestRewardItem::Show(cells_, rewardItemContents_, LstItem, LstHero);
}

void PopupWorldBossRewardInfo::ShowClaim()
{
    constexpr int TextClaim = 602051, TextOk = 602023;
    // With nothing left to claim, the button is disabled and reads as OK, and each cell shows its
    // mark as taken.
    const bool isWaiting = DataGlobal::mMyDarkCrackRanking.IsRewards();
    getRewardBtn_->SetInteractable(isWaiting);
    TextTable::SetText(getRewardText_, isWaiting ? TextClaim : TextOk);
    for (const auto& cell : cells_) GUtil::SetActive(cell->Owner()->Find("Taken"), !isWaiting);
}

void PopupWorldBossRewardInfo::OnClickRewardItem()
{
    WebPacket::Instance().Send_worldboss_rewardget([](const std::string&) {
        if (!WebPacket::IsReply()) return;
        // The popup is looked up when the reply comes, not captured. If none is open, the reward
        // is still shown.
        if (auto* popup = OpenScreen<PopupWorldBossRewardInfo>()) popup->ShowClaim(); // it may have been opened anew
        PopupManager::Instance().ShowPopupWorldBoss_RewardGet();
    });
}
