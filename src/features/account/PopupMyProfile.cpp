/*
 * Runs the profile popup: the player's data, the ranking pages, and the way into settings and
 * account. OnFirstUse connects the listeners once, while Reset fills in the contents each time.
 * The rankings hang on mLastShowTribeRankingIndex: choosing a tribe sets it, the rows are drawn
 * from what DataGlobal holds, and an answer from the server is checked against it. Tribes count
 * from 0 in the widgets but from 1 in the data, hence the many steps of 1.
 */
#include "features/account/PopupMyProfile.h"

#include "base/Device.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Toggle.h"
#include "features/account/ProfilePicture.h"
#include "features/account/RankingListItem.h"
#include "foundation/ToStringExtensions.h"
#include "net/WebPacket.h"
#include "rules/DataGlobal.h"
#include "rules/packets/Stages.h"
#include "rules/progress/StageRanking.h"
#include "scene/TextTable.h"
#include "scene/UIUtil.h"
#include "startup/UpdateDefine.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/popups/PopupManager.h"
#include "ui/widgets/Choice.h"
#include "ui/widgets/WorldBossRankingArrow.h"

COMPONENTS(PopupMyProfile)

void PopupMyProfile::OnFirstUse()
{
    // Kept apart from Reset because listeners added on every opening would pile up.
    Choice::WhenMade(mPageView, [this](int page) { ShowPageView(page); });
    Choice::WhenMade(mTribeRanking, [this](int tribe) { ShowTribeRankingPage(tribe); });
    mRankingPageArrow->InitRankingArrow(1, 1, [this] { MoveRankingPageCallback(); });
    versionTxt_->SetText("v" + Device::Current().version);
    SetUpVolumes();
    SetUpPowerSaving();
    SetUpNotifications();
}

void PopupMyProfile::Reset()
{
    InitMyProfile();
    Init();
}

void PopupMyProfile::InitMyProfile()
{
    constexpr int TextVisits = 210086;
    const DataUserMgr& user = DataUserMgr::Instance();
    ShowProfilePicture(profileImage_, user.DataTime.ProfileIndex);
    myName_->SetText(ShownName(user.DataUser.Name));
    myUUID_->SetText(user.UUID());
    makeTxt_->SetText(ToStringExtensions::TimeStringYYYYMMDDS(user.MakeDate));
    CreateAccountTxt_->SetText(ToStringExtensions::TimeStringYYYYMMDD(user.MakeDate));
    TextTable::SetText(loginCntTxt_, TextVisits, {user.LoginCnt});
    // Called directly so that level and stages are there at once and don't wait for the next step.
    OnFixedStep();
    // The type counts from 1 and the page from 0, so type 3 opens page 2. A type of 0 would give
    // -1, which ShowTribeRankingPage turns away.
    ShowTribeRankingPage(int(UnitBaseData::Instance().meTribeType) - 1);
}

// The heroes fight on behind the popup.
void PopupMyProfile::OnFixedStep()
{
    const auto best = [](size_t tribe) { return UnitBaseData::Instance().ArriveMaxStage(eTribeType(tribe + 1)); };
    const int level = DataUserMgr::Instance().DataUser.Level;
    // This runs on every step, so the texts are set only when the level or one of the four best
    // stages has changed.
    if (!progressFor_.Differs({level, best(0), best(1), best(2), best(3)})) return;
    myLevel_->SetText(std::to_string(level));
    for (size_t i = 0; i < currentMaxStage_.size(); i++) currentMaxStage_[i]->SetText(std::to_string(best(i)));
}

void PopupMyProfile::ShowPageView(int index)
{
    Choice::Show(mPageViewNode, index);
    // Page 0 holds the rankings. Coming back to it asks for them again if they have become too
    // old.
    if (index == 0) ShowTribeRankingPage(mLastShowTribeRankingIndex);
}

void PopupMyProfile::OnClickProfile()
{
    // The answer may arrive after this popup has gone, and is then dropped.
    PopupManager::Instance().ShowPopupSettingProfile(WhileAlive(this, [this](bool isChanged) {
        if (isChanged) InitMyProfile();
    }));
}

void PopupMyProfile::OnClickName() { PopupManager::Instance().ShowPopupChangeName(); }

void PopupMyProfile::OnClickUnique()
{
    constexpr int TextCopied = 210110;
    ClipboardExtension::CopyToClipboard(DataUserMgr::Instance().UUID());
    PopupManager::Instance().Remark(TextCopied);
}

// ---- rankings ----------------------------------------------------------------------------------------------------------

// The server is asked for one tribe at a time. When its answer comes and another tribe has been chosen, that one is next.
void PopupMyProfile::ShowTribeRankingPage(int tribeIndex)
{
    // The cast turns a negative index into a huge number, so one comparison covers both ends.
    if (size_t(tribeIndex) >= mTribeRanking.size()) return;
    // Set silently, as the listener of the toggle would call this method again.
    mTribeRanking[size_t(tribeIndex)]->SetOnSilently(true);
    // Shows what is already known before any request, and notes the tribe as the latest choice.
    // The early returns below therefore still leave a filled page.
    UpdateTribeRankingPageInfo(tribeIndex);
    // Only one request is under way at a time. If tribe 2 is chosen while tribe 0 is being asked
    // for, nothing is sent now; the answer for 0 finds index 2 and starts over with it.
    if (WebPacket::IsSendPacket<stage_ranking>()) return;
    if (!DataGlobal::StageRankingInfo.CanRefreshTime(tribeIndex + 1, float(Time::RealNow()))) return;

    mNoRanker->SetActive(false); // that is not known yet
    WebPacket::Instance().Send_stage_ranking(tribeIndex + 1, WhileAlive(this, [this, tribeIndex] {
        if (tribeIndex == mLastShowTribeRankingIndex) UpdateTribeRankingPageInfo(tribeIndex);
        else ShowTribeRankingPage(mLastShowTribeRankingIndex);
    }));
}

void PopupMyProfile::UpdateTribeRankingPageInfo(int tribeIndex)
{
    // Must be set first, because RefreshRankers takes the tribe from it.
    mLastShowTribeRankingIndex = tribeIndex;
    RefreshRankers(0);
    const int rankers = DataGlobal::StageRankingInfo.GetRankerListMaxNum(tribeIndex + 1), rows = int(mTopRankers.size());
    // Rounds up to whole pages: 23 rankers in 10 rows give (23 + 9) / 10 = 3, and no rankers give
    // 0.
    mRankingPageArrow->SetPageInfo(1, (rankers + rows - 1) / rows);
}

// Fills one page from the place start, counted from 0. Rows past the last ranker are still passed
// on, with whatever GetRanker returns for them.
void PopupMyProfile::RefreshRankers(int start)
{
    const StageRanking& ranking = DataGlobal::StageRankingInfo;
    const int tribe = mLastShowTribeRankingIndex + 1;
    mMyRank->InitRankingItem(tribe, ranking.GetMyData(tribe));
    for (int place = start; const auto& row : mTopRankers)
    {
        row->InitRankingItem(place, tribe, ranking.GetRanker(tribe, place));
        place++;
    }
    // If the first place of the page has nobody, the whole page is empty.
    mNoRanker->SetActive(!ranking.GetRanker(tribe, start));
    Choice::Show(mLands, mLastShowTribeRankingIndex);
}

// Pages count from 1 and places from 0: with 10 rows, page 3 starts at place 20.
void PopupMyProfile::MoveRankingPageCallback() { RefreshRankers((mRankingPageArrow->CurPage() - 1) * int(mTopRankers.size())); }

void PopupManager::ShowPopupProfile(Answer closed)
{
    // The flag only picks the layout that is opened.
    Open(UpdateDefine::_STAGE_RANKING ? "PopupSetting_Update" : "PopupSetting", Still(std::move(closed)), {},
        LogMenu("stage_menu", 1));
}
