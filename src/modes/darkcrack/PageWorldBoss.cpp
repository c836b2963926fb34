/*
 * Shows the raid's lobby and leads on to its popups and the deck. Reset draws the period from data
 * already at hand, if there is any, and asks for the ranking; the reply runs ShowRanking, which
 * sets up the arrows, fills the rows and draws the period again. Rows are made as needed and
 * reused for every page of the ranking. The remaining time is refreshed on each fixed step.
 */
#include "modes/darkcrack/PageWorldBoss.h"

#include "engine/widgets/Button.h"
#include "engine/widgets/Scroll.h"
#include "features/tutorial/TutorialManager.h"
#include "modes/AdventureManager.h"
#include "modes/darkcrack/PopupWorldBossInfo.h"
#include "modes/darkcrack/WorldBossRankingItem.h"
#include "net/WebPacket.h"
#include "platform/studio/KRV_Helper.h"
#include "rules/DataGlobal.h"
#include "rules/modes/DarkCrackRanking.h"
#include "scene/TextTable.h"
#include "startup/content/ResourcesLoader.h"
#include "state/UnitBaseData.h"
#include "ui/popups/PopupManager.h"
#include "ui/widgets/WorldBossRankingArrow.h"

COMPONENTS(PageWorldBoss, PageRaidBoss)

namespace
{
constexpr int RankersOnAPage = 10;
}

void PageWorldBoss::Reset()
{
    const bool isKnown = DataGlobal::mMyDarkCrackRanking.RemainSecond > 0; // not before the first ranking has come
    if (isKnown) ShowPeriod();
    else SetPeriodShown(false);
    WebPacket::Instance().Send_worldboss_ranking(WhileAlive(this, [this](const std::string&) { ShowRanking(); }));
}

void PageWorldBoss::ShowPeriod()
{
    constexpr int TextEnter = 602047, TextWeek = 602060;
    const ZOrnaDarkCrackMgr& raid = UnitBaseData::Instance().mZOrnaDarkCrackMgr;
    SetPeriodShown(true);
    boss_->Show();
    TextTable::SetText(enterText_, TextEnter, {raid.CurFreeCnt(), raid.mFreeCount});
    darkCrackEnter_->SetInteractable(raid.IsFreeCnt());
    TextTable::SetText(weekText, TextWeek, {GetWeekOfYear(Clock::UtcNow())});
    // Called by hand so that the time is right at once and not only after the next step.
    OnFixedStep();
}

void PageWorldBoss::SetPeriodShown(bool isShown)
{
    for (const Ref<SceneObject>& node : ofPeriod_) node->SetActive(isShown);
}

void PageWorldBoss::OnFixedStep()
{
    const MyDarkCrackRanking& own = DataGlobal::mMyDarkCrackRanking;
    // RemainSecond is cut to whole seconds, and the text is written only when that number changes.
    if (std::exchange(shownSeconds_, int(own.RemainSecond)) != int(own.RemainSecond)) timeText_->SetText(own.TimeString());
}

void PageWorldBoss::ShowRanking()
{
    const int rankers = int(DataGlobal::LstDarkCrackRanking.size());
    rankedCount_ = DataGlobal::mMyDarkCrackRanking.TotalCount;
    // The division rounds up: 23 rankers give (23 + 9) / 10 = 3 pages, 20 give 2, and none give 0.
    rankingItemArrow_->InitRankingArrow(1, (rankers + RankersOnAPage - 1) / RankersOnAPage, [this] { CallBack_Arrow(); });
    CallBack_Arrow();
    noRanker_->SetActive(rankers == 0);
    GUtil::SetActive(rankingItemArrow_, true);
    GUtil::SetActive(myRankingItem_, true);
    myRankingItem_->InitRankingItem(DataGlobal::mMyDarkCrackRanking);
    ShowPeriod();
}

void PageWorldBoss::CallBack_Arrow()
{
    const auto& rankers = DataGlobal::LstDarkCrackRanking;
    // Pages count from 1, so page 3 begins at index 20. The max keeps a current page of 0 from
    // giving a negative start.
    const size_t first = size_t(std::max(0, rankingItemArrow_->CurPage() - 1) * RankersOnAPage);
    for (size_t row = 0; row < RankersOnAPage && first + row < rankers.size(); row++)
    {
        // A row is copied only when the list has none for this place yet, so there are never more
        // than ten.
        if (row == rankingItemList_.size())
            rankingItemList_.push_back(
                ResourcesLoader::FindTemplate(rankingItemRes_)->Copy(itemScollView_.Get())->Get<WorldBossRankingItem>());
        rankingItemList_[row]->InitRankingItem(int(first + row), *rankers[first + row], rankedCount_);
    }
    // Rows left over from a fuller page are hidden: with 23 rankers, page 3 shows three rows and
    // hides the other seven.
    for (size_t row = 0; row < rankingItemList_.size(); row++)
        GUtil::SetActive(rankingItemList_[row], first + row < rankers.size());
    // New rows are copied in behind the arrows, which therefore have to be moved to the end again.
    rankingItemArrow_->Owner()->SetLastSibling();
    list_->SetPlace({0, 1});
}

int PageWorldBoss::GetWeekOfYear(DateTime sourceDate)
{
    // Counts by the Sunday on or before the date. Wednesday 10 January 2024 goes back to the 7th,
    // day 7 of the year: (7 - 1) / 7 + 1 = 1. Wednesday 3 January goes back to 31 December, day
    // 365, and gives 53.
    const DateTime sunday = sourceDate.AddDays(-sourceDate.DayOfWeek()); // it may lie in the year before
    return (sunday.DayOfYear() - 1) / 7 + 1;
}

int PageWorldBoss::GetWeekOfMonth(DateTime dt) { return (dt.Day() + 6) / 7 + (dt.DayOfWeek() < dt.Day() % 7 ? 1 : 0); }

void PageWorldBoss::OnClickBossInfo()
{
    PopupManager::Instance().ShowPopupWorldbossInfo();
    TutorialManager::Report(TutorialID::UnlockDarkCrack);
}

void PageWorldBoss::OnClickRewardInfo()
{
    // The reward popup opens only after a good reply, since it draws from the data held in
    // DataGlobal.
    WebPacket::Instance().Send_worldboss_rewardinfo(WhileAlive(this, [](const std::string&) {
        if (WebPacket::IsReply()) PopupManager::Instance().ShowPopupWorldbossRewardInfo();
    }));
}

void PageWorldBoss::OnClickBattleRecord() { PopupManager::Instance().ShowPopupWorldbossRecord(); }

void PageWorldBoss::OnClickWorldBossEnter()
{
    Close();
    AdventureManager::Instance().SetDarkCrackDeckSetting();
    TutorialManager::Report(TutorialID::UnlockDarkCrack);
    KRV_Helper::Instance().FA_LogMenu("dark_crack_menu", 3);
}

void PageWorldBoss::ResetDayWorldBoss()
{
    // These are the popups opened from this page; a new popup with data of the day belongs in this
    // list too.
    CloseForNewDay({"PopupWorldBossInfo", "PopupWorldBossRecord", "PopupWorldBossRewardInfo"});
}
