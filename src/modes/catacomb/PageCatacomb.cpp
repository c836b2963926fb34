/*
 * Lists the catacomb's grades as doors and leads through one of them to the deck. Reset draws each
 * door from the rules in UnitBaseData: open or closed, free tries, tickets and weekdays. A click
 * passes the weekday check and the entrance popup, then Enter asks the server, and only its reply
 * closes the page and opens the deck. While that request is under way, neither a second click nor
 * Close has any effect.
 */
#include "modes/catacomb/PageCatacomb.h"

#include "engine/drawing/Image.h"
#include "features/tutorial/TutorialManager.h"
#include "modes/AdventureManager.h"
#include "net/WebPacket.h"
#include "scene/TextTable.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/popups/PopupManager.h"

#include <algorithm>

COMPONENTS(PageCatacomb)

int PageCatacomb::NameOfGrade(int grade)
{
    constexpr int TextFirstGrade = 244003;
    // The names of the grades follow one another in the text table: grade 3 has 244003 + 3 - 1 =
    // 244005.
    return TextFirstGrade + grade - 1;
}

void PageCatacomb::ShowFreeTries(const Ref<TextTable>& label, int grade)
{
    constexpr int TextFreeTries = 602003;
    const ZOrnaCatacombMgr& rules = UnitBaseData::Instance().mZOrnaCatacombMgr;
    TextTable::SetText(label, TextFreeTries, {rules.CurFreeCnt(grade), rules.TotalFreeCnt(DataUserMgr::Instance().VIPLevel())});
}

void PageCatacomb::Reset()
{
    constexpr float Grey = 200 / 255.0f;
    const ZOrnaCatacombMgr& rules = UnitBaseData::Instance().mZOrnaCatacombMgr;
    // Stays -1 when no grade is open; otherwise the loop leaves the last open door here, counted
    // from 0.
    mOpenCatacomb = -1;
    // The marks and labels are indexed by door too, so each of these lists needs an entry for
    // every button.
    for (size_t door = 0; door < catacombButtons_.size(); door++)
    {
        const int grade = int(door) + 1;
        const bool isOpen = rules.IsEnableGrade(grade);
        if (isOpen) mOpenCatacomb = int(door);
        catacombButtons_[door]->Owner()->Get<Image>()->color = isOpen ? Color{1, 1, 1, 1} : Color{Grey, Grey, Grey, 0.5f};
        closedMarks_[door]->SetActive(!isOpen);
        openMarks_[door]->SetActive(isOpen);
        ShowFreeTries(txttableCnt[door], grade);
        txtTicketCnt[door]->SetText(std::to_string(rules.CurTicketCnt(grade)));
        ShowWeek(grade);
    }
}

void PageCatacomb::ShowWeek(int grade)
{
    const std::vector<eWeek> days = UnitBaseData::Instance().GradeToWeek(grade);
    for (int day = 0; day < 7; day++)
    {
        // Both lists hold seven marks for each grade in a row, and eWeek counts from 1: for grade
        // 2, day 0 is mark 7 and stands for eWeek(1).
        const size_t mark = size_t((grade - 1) * 7 + day);
        weekdays_[mark]->SetActive(std::ranges::count(days, eWeek(day + 1)) > 0);
        todays_[mark]->SetActive(eWeek(day + 1) == DataTime::TodayWeek());
    }
}

void PageCatacomb::OnFrame() { txtTime_->SetText(DataUserMgr::Instance().DataTime.DiffResetSecondString()); }

void PageCatacomb::CatacombDeckOpen(int grade)
{
    constexpr int TextClosedToday = 602069;
    if (WebPacket::IsSendPacket<catacomb_start>()) return;
    if (!UnitBaseData::Instance().IsWeekCatacomb(grade)) return PopupManager::Instance().Remark(TextClosedToday);
    TutorialManager::Report(TutorialID::UnlockCataComb);
    PopupManager::Instance().ShowPopupCatacombEntrance(grade, WhileAlive(this, [this, grade](bool isEntering) {
        const bool isStillOpen = IsShow() && UnitBaseData::Instance().IsWeekCatacomb(grade); // a new day may have come
        if (isEntering && isStillOpen) Enter(grade);
    }));
}

void PageCatacomb::Enter(int grade)
{
    WebPacket::Instance().Send_catacomb_start(grade, WhileAlive(this, [this, grade](const std::string&) {
        // An answer that is no reply leaves the page open, and no deck is shown.
        if (!WebPacket::IsReply()) return;
        // Calls the base directly, so that the check in this class's own Close can't keep the page
        // open.
        ModePage::Close();
        AdventureManager::Instance().SetCatacombDeckSetting(grade);
    }));
}

// Not while an entry is asked for: the answer opens the deck.
void PageCatacomb::Close()
{
    if (!WebPacket::IsSendPacket<catacomb_start>()) ModePage::Close();
}

// The notice ends in the Close above, so a page whose entry is being asked for stays until the
// answer.
void PageCatacomb::ResetDayCatacomb() { CloseForNewDay({"PopupCatacombEntrance", "PopupNotice3"}); }

Button* PageCatacomb::CanAcceptableItem() const
{
    return mOpenCatacomb > 0 ? catacombButtons_[size_t(mOpenCatacomb)].Get() : nullptr;
}
