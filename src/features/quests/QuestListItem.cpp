/*
 * Draws a quest row and carries its claim from the tap to the server's answer and the closing
 * animation. The base class does the drawing and the claim's course; the daily and achievement
 * rows supply IsShow, Rate and Claim. IsShow is more than a question: it loads state_, count_ and
 * QuestItemTable_, on which the drawing rests. While mIsPacket is set, a claim is running and the
 * row neither follows its counter nor takes another tap; a refusal or Finish clears it.
 */
#include "features/quests/QuestListItem.h"

#include "engine/animation/Animator.h"
#include "engine/widgets/Lines.h"
#include "engine/widgets/Scroll.h"
#include "features/quests/PopupQuest.h"
#include "features/quests/PopupQuestPannel.h"
#include "net/WebPacket.h"
#include "platform/studio/KRV_Helper.h"
#include "rules/DataGlobal.h"
#include "rules/packets/Quests.h"
#include "scene/TextTable.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/main/MainMenuManager.h"
#include "ui/popups/PopupManager.h"

#include <algorithm>

COMPONENTS(QuestDailyListItem, QuestAchievementListItem)

// ---- what all rows show ------------------------------------------------------------------------------------------------

void QuestListItem::Init(PopupQuestPannel* panel)
{
    PopupQuestPannel_ = panel;
    completeAni_->SetEnabled(false);
    Owner()->SetActive(false); // until its tab is shown
}

void QuestListItem::Refresh()
{
    // This call loads the quest and its count, so the table may be used without a null check
    // below.
    if (!IsShow()) return;
    const int goal = QuestItemTable_->Count;
    TextTable::SetText(nameTxtTable_, QuestItemTable_->NameId, {goal});
    countTxt_->SetText(Format("{0}/{1}", count_, goal));
    // The comparison serves as the index: picture 0 below the goal, picture 1 from the goal on.
    rateImg_->sprite = questGage_[count_ >= goal];
    rateImg_->fillAmount = std::clamp(Rate(), 0.0f, 1.0f);
    rateImg_->Owner()->Parent()->SetAlpha(IsClaimed() ? 0.45f : 1);
    // The pictures are counted from eFind::find, which takes the first. The state none cannot get
    // here, since IsShow has returned false for it.
    questItemRect_->Get<Image>()->sprite = questGround_[size_t(state_) - size_t(eFind::find)];
    onTheWay_->SetActive(state_ == eFind::find);
    acquireBtn_->SetActive(state_ == eFind::complete);
    GUtil::TrySetActive(claimed_, IsClaimed());
    ShowRewards();
}

bool QuestListItem::Follow()
{
    if (mIsPacket) return false; // it moves when its claim has ended
    // Must be read before IsShow, which overwrites state_.
    const eFind before = state_;
    const bool isShown = IsShow();
    // Differs stands first so that it is asked for hidden rows too. A new count is redrawn in
    // place; only a new state is reported to the panel, which then sorts.
    if (shownFor_.Differs({count_, UnitBaseData::Instance().ToldStage()}) && isShown) Refresh();
    return state_ != before;
}

// The more cells, the smaller they are; what they leave of the row is for name and meter.
void QuestListItem::ShowRewards()
{
    constexpr size_t MostInSight = 5;
    constexpr float Largest = 132, Smallest = 76, Room = 216;
    QuestRewardItem::Show(questRewardList_, questRewardContents_, QuestItemTable_->LstItem, QuestItemTable_->LstHero);
    for (const auto& cell : questRewardList_) cell->SetTaken(IsClaimed());

    const size_t rewards = QuestItemTable_->LstItem.size() + QuestItemTable_->LstHero.size();
    const float inSight = float(std::clamp(rewards, size_t{1}, MostInSight));
    // One reward would get 216 and is held to 132, two get 108 each, and three would get 72 and
    // are raised to 76. From five on the size stays at 76.
    const float edge = std::clamp(Room / inSight, Smallest, Largest), gap = questRewardContents_->spacing.x;
    questRewardContents_->cell = {edge, edge};
    // There is one gap fewer than there are cells, hence the subtraction. Two cells of 108 with a
    // gap of 10 make 2 * 118 - 10 = 226.
    questItemScroll_->Owner()->SetSize({inSight * (edge + gap) - gap, questItemScroll_->Owner()->Size().y});
    questItemScroll_->horizontal = rewards > MostInSight;
}

// ---- claims ------------------------------------------------------------------------------------------------------------

void QuestListItem::OnClickAcquire()
{
    if (!mIsPacket) Claim();
}

// Making this callback already locks the row, so it may be built only when the request is really
// sent. That is why both Claim methods test for a request under way before they call it.
QuestListItem::CallBack QuestListItem::WhenClaimed(std::function<void(Closed)> record)
{
    mIsPacket = true;
    return [self = Ref(this), record, refused = WhenRefused(), finish = WhileAlive(this, &QuestListItem::Finish)](
               const std::string& result) {
        if (!WebPacket::IsReply()) return refused(result);
        // The reward is recorded even if the row is gone by now. Finish is handed on as the
        // popup's closing call and is also timed to the end of the animation, so whichever comes
        // first ends the claim.
        record(finish);
        if (!self) return;
        self->completeAni_->SetEnabled(true);
        self->CallLater("finish", self->completeAni_->Length(), finish);
    };
}

QuestListItem::CallBack QuestListItem::WhenRefused()
{
    // Unlocks the row and draws it from the current state, so the player can try again.
    return WhileAlive(this, [this] {
        mIsPacket = false;
        Refresh();
    });
}

void QuestListItem::Finish()
{
    // The popup and the timer can both call this. The exchange lets the first one through and
    // turns the second into nothing.
    if (!std::exchange(mIsPacket, false)) return;
    CancelCall("finish");
    completeAni_->SetEnabled(false);
    // Follow was silent during the claim, so the row is refreshed and moved to its new place here.
    PopupQuestPannel_->SortList();
}

// ---- daily quests ------------------------------------------------------------------------------------------------------

void QuestDailyListItem::InitQuestDailyItem(PopupQuestPannel* panel, eDaily kind, PopupQuest* parent)
{
    kind_ = kind;
    PopupQuest_ = parent;
    Init(panel);
}

bool QuestDailyListItem::IsShow()
{
    std::shared_ptr<QuestDaily> quest;
    std::shared_ptr<QuestDailyCnt> counter;
    state_ = DataGlobal::CheckQuestDaily(kind_, quest, counter);
    // state_ is already overwritten at this point, but the quest and count keep their former
    // values when something is missing.
    if (state_ == eFind::none || !quest || !counter) return false;
    QuestItemTable_ = quest;
    count_ = counter->CurCount;
    return true;
}

float QuestDailyListItem::Rate() const { return DataGlobal::RateQuestDaily(kind_); }

void QuestDailyListItem::Claim()
{
    const DataTime& time = DataUserMgr::Instance().DataTime;
    if (WebPacket::IsSendPacket<quest_dailyreward>()) return;
    // The quest and the reset time are taken when the claim is sent, while time is a reference to
    // the live record. If the day changes before the answer, the two times differ and the new
    // day's quest is not marked, yet the reward of the old one is still shown.
    const auto record = [kind = kind_, quest = DataGlobal::LstQuestDaily.FindKey(kind_), &time, day = time.ResetUtcTime](
                            Closed closed) {
        std::shared_ptr<QuestDaily> marked;
        if (time.ResetUtcTime == day) DataGlobal::RewardQuestDaily(kind, marked); // else today's quest is still to be done
        PopupManager::Instance().ShowPopupReward(*quest, std::move(closed));
    };
    WebPacket::Instance().Send_quest_dailyreward(kind_, WhenClaimed(record), WhenRefused(), WhenRefused());
}

void QuestDailyListItem::OnClickGo()
{
    constexpr int NameReturn = 200010, NameTaming = 200033, NameBoost = 200034, TextNotOpen = 700061;
    // Read before the popup closes, since the row must not be used after that.
    const int name = QuestItemTable_->NameId;
    PopupQuest_->QuestPopupClose(); // this row goes with it

    PopupManager& popups = PopupManager::Instance();
    // Makes a closing callback that logs the menu entry only when the reason is CLOSE_HIDE.
    const auto logging = [](int entry) {
        return [entry](int reason) {
            if (reason == CLOSE_HIDE) KRV_Helper::Instance().FA_LogMenu("Sidebar_menu", entry);
        };
    };
    // The quest is recognised by the id of its name text. If its screen is not open to the player
    // yet, the last branch says so; for other quests closing the popup is all that happens.
    if (name == NameBoost && DataGlobal::IsAutoChargeBattleStage()) popups.ShowPopupEfficiency(logging(5));
    else if (name == NameTaming && DataGlobal::IsHeroTamingStage()) MainMenuManager::Instance().OnCLickHeroExploration();
    else if (name == NameReturn && DataGlobal::IsEnableReturn()) popups.ShowPopupReturn(logging(1));
    else if (name == NameBoost || name == NameTaming || name == NameReturn) popups.ShowPopupMessage({}, TextNotOpen, 1);
}

// ---- achievements ------------------------------------------------------------------------------------------------------

void QuestAchievementListItem::InitQuestAchievementItem(PopupQuestPannel* panel, eAchievement kind)
{
    kind_ = kind;
    Init(panel);
}

bool QuestAchievementListItem::IsShow()
{
    std::shared_ptr<QuestAchievement> level;
    std::shared_ptr<QuestAchievementCnt> counter;
    state_ = DataGlobal::CheckQuestAchievement(kind_, level, counter);
    // IsOpen decides here, as it does when the panel builds the rows, so both agree on which
    // achievements are shown.
    if (!IsOpen(state_) || !level || !counter) return false;
    // Replaced on each call, because one kind has several levels and the row shows the one that is
    // current.
    QuestItemTable_ = level;
    count_ = counter->CurCount;
    return true;
}

float QuestAchievementListItem::Rate() const { return DataGlobal::RateQuestAchievement(kind_); }

void QuestAchievementListItem::Claim()
{
    if (WebPacket::IsSendPacket<quest_achivereward>()) return;
    const auto record = [kind = kind_](Closed closed) {
        std::shared_ptr<QuestAchievement> level;
        // The level to show is filled in by RewardQuestAchievement. If that returns false, no
        // popup opens and the end of the animation alone finishes the claim.
        if (DataGlobal::RewardQuestAchievement(kind, level)) PopupManager::Instance().ShowPopupReward(*level, std::move(closed));
    };
    WebPacket::Instance().Send_quest_achivereward(kind_, WhenClaimed(record), WhenRefused(), WhenRefused());
}
