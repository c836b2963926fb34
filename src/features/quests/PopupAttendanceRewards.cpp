/*
 * Fills the attendance calendar from the reward list and the user's DataTime, and claims today's
 * reward. Reset draws everything anew and also serves as the undo of a claim that failed. A claim
 * marks the day at once, before the server has answered; a reply then opens the reward popup and
 * closes this one. How the popup ends decides who goes on with the start popups, and isGet_ and
 * isClickOpen carry that choice to HideEnd.
 */
#include "features/quests/PopupAttendanceRewards.h"

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "features/tutorial/TutorialManager.h"
#include "foundation/ConstClass.h"
#include "foundation/ToStringExtensions.h"
#include "merge/CardPictures.h"
#include "net/WebPacket.h"
#include "rules/DataGlobal.h"
#include "rules/TableItem.h"
#include "rules/merge/CardInformation.h"
#include "rules/packets/Quests.h"
#include "rules/quests/AttendanceReward.h"
#include "scene/TextTable.h"
#include "state/DataUserMgr.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"
#include "ui/widgets/TipTouchMessage.h"

COMPONENTS(PopupAttendanceRewards)

void PopupAttendanceRewards::Reset()
{
    constexpr int TextDay = 210033;
    const DataTime& time = DataUserMgr::Instance().DataTime;
    isGet_ = time.IsAttendance;
    ShowCaptions(time.ATTENDANCEDAY());
    for (size_t day = 0; day < dayText_.size(); day++)
    {
        TextTable::SetText(dayText_[day], TextDay, {int(day) + 1});
        // There may be more cells than rewards. Such a cell gets its day caption and nothing else.
        if (day >= DataGlobal::LstAttendanceReward.size()) continue;
        ShowReward(day, *DataGlobal::LstAttendanceReward[day]);
        ShowReceived(day, DataGlobal::IsReceiveAttendance(int(day)));
    }
}

void PopupAttendanceRewards::OnFixedStep()
{
    const DataTime& time = DataUserMgr::Instance().DataTime;
    // The day or the taken flag can change while the popup is open, and then the calendar is drawn
    // anew. While IsMoveHide() holds, Differs is not asked either.
    if (!IsMoveHide() && dayFor_.Differs({time.AttendanceDay, time.IsAttendance})) Reset();
}

void PopupAttendanceRewards::ShowCaptions(int days)
{
    constexpr int TextDays = 210013, TextClaim = 210019, TextOk = 602023;
    TextTable::SetText(attenDayText_, TextDays, {days});
    TextTable::SetText(confirmText_, isGet_ ? TextOk : TextClaim);
}

// A day shows the first of what it brings.
void PopupAttendanceRewards::ShowReward(size_t day, const AttendanceReward& reward)
{
    const RewardList& goods = reward.IsItemOrHero() ? reward.LstItem : reward.LstHero;
    if (goods.empty()) return;
    const int id = goods.front().key;
    const int64_t count = TableReward::MakeRewardCnt(goods.front().value);
    const auto show = [&](const Sprite& icon, const std::string& amount, int tip) {
        attendanceImg_[day]->sprite = icon;
        attendanceCnt_[day]->SetText("x" + amount);
        tipAttendReward_[day]->SetIDDirect(tip, eDirect::Top, 1);
    };
    // The item table is asked first, then the heroes. An id found in neither leaves the cell as it
    // was.
    if (const auto& item = DataGlobal::LstTableItem.FindKey(id))
        show(Sprites::Find(ConstClass::REWARD_ITEM_ICON_ATLAS, item->ResourceName),
            id == ConstClass::ITEM_GOLD ? ToStringExtensions::MoneyNumberString3(count, false)
                                        : ToStringExtensions::NumberString(count, 4),
            item->ItemInfo);
    else if (const auto card = DataUserMgr::Instance().GetCardInformation(id))
        show(CardPictures::Reward(*card), std::to_string(count), card->cardNameID_);
}

void PopupAttendanceRewards::ShowReceived(size_t day, bool isReceived)
{
    // Only the length of attendanceCheck_ is tested, so attendanceEffect_ has to be at least as
    // long.
    if (day >= attendanceCheck_.size()) return;
    attendanceCheck_[day]->SetActive(isReceived);
    // The effect marks the one day that can still be claimed: today's, until it is received.
    attendanceEffect_[day]->SetActive(!isReceived && DataGlobal::IsCompareAttendace(int(day)));
}

void PopupAttendanceRewards::OnClickClaim()
{
    // A second tap while the request is under way must not send another one.
    if (WebPacket::IsSendPacket<attendance_reward>()) return;
    const DataTime& time = DataUserMgr::Instance().DataTime;
    // Once the reward is taken, the same button just closes the popup.
    if (time.IsAttendance) return Close();

    // Set before the request goes out, because HideEnd reads it: a popup that closes during the
    // claim must not start the next greeting popup itself. Reset puts it back from IsAttendance if
    // the claim fails.
    isGet_ = true;
    ShowReceived(size_t(time.ATTENDANCEDAY()), true);
    const auto undo = WhileAlive(this, &PopupAttendanceRewards::Reset);
    // The popup may be gone when the answer comes. The reward is shown all the same, and only what
    // touches the popup is skipped.
    const auto claimed = [self = Ref(this), undo](const std::string&) {
        if (!WebPacket::IsReply()) return undo();
        PopupManager::Instance().ShowPopupRewardAttendance();
        if (!self) return;
        self->ShowCaptions(DataUserMgr::Instance().DataTime.AttendanceDay);
        self->Close();
    };
    WebPacket::Instance().Send_attendance_reward(claimed, undo, undo);
}

// After a claim it is the reward popup that goes on with the greeting.
void PopupAttendanceRewards::HideEnd()
{
    // An unclaimed calendar that came up by itself passes on to the next start popup. One that the
    // player opened has no greeting to continue.
    if (!isGet_ && !isClickOpen && TabManager::_isCreated()) TabManager::Instance().ShowStartGamePopups(true, false);
}

void PopupManager::ShowPopupAttendance(bool clickOpen, Answer closed)
{
    // A caller that waits for an answer gets false at once while the FinishFever step is not
    // passed, and no popup opens. A call without an answer skips this test.
    if (closed && TutorialManager::_isCreated() && !TutorialManager::IsPassed(TutorialID::FinishFever, false))
        return closed(false);
    Open<PopupAttendanceRewards>(
        "PopupAttendanceRewards", Usual(std::move(closed)), [&](PopupAttendanceRewards& popup) { popup.SetData(clickOpen); },
        LogMenu("stage_menu", 13));
}
