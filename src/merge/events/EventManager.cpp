/*
 * Counts quick merges into combos, turns a long combo into a fever, and drives the notices and
 * gifts from the same fixed step. MergeCombo raises the count and restarts the combo clock;
 * StepCombo closes the combo when that clock reaches combo_time. Reaching fever_combo_count starts
 * the fever, which shuts out further merges until StepFever has counted it down and EndFever
 * undoes what StartFeverTime set up. Counters come from a pool and go back to it, while the
 * banners and the fever overlay are made once and kept hidden until needed.
 */
#include "merge/events/EventManager.h"

#include "battle/screen/BattleFeverEffect.h"
#include "features/tutorial/TutorialManager.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "merge/board/Tab_MergePanel.h"
#include "platform/studio/KRV_Helper.h"
#include "presentation/AudioManager.h"
#include "progress/rewards/ComboEffect.h"
#include "progress/rewards/ComboEndEffect.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/account/SaveCheck.h"
#include "rules/news/Notice.h"
#include "rules/quests/Quests.h"
#include "startup/LocalPushShooter.h"
#include "state/DataUserMgr.h"
#include "tables/JsonTableMgr.h"
#include "ui/main/MainMenuManager.h"
#include "ui/main/TabManager.h"
#include "ui/markers/CheckPointManager.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(EventManager)

namespace
{
template<class T> T* MakeHidden(ObjectOf parent, const std::string& name)
{
    T* made = GUtil::AddChildTemplate<T>(parent, GUtil::NewResourcesLoad("Prefabs/2_UI/effect/" + name), name, true);
    GUtil::TrySetActive(made, false);
    return made;
}

void RemindTomorrow()
{
    constexpr int TextComeBack = 900001;
    // A day and a half after midnight is noon of the next day: a start on Tuesday at 15:00 gives
    // Wednesday at 12:00. Before 13:00 no reminder is set.
    const DateTime now = Clock::LocalNow(), noon = now.Date().AddDays(1.5);
    if (now.Hour() >= 13) LocalPushShooter::Shoot(eLocalPushType::b, JsonTableMgr::Instance().GetString(TextComeBack), noon);
}

// The lessons about combo and fever don't start by themselves: they wait for the moment that they explain.
void StartLesson(TutorialID id)
{
    // StepCombo and EndFever look at this wait before they start a lesson, so it is lifted as the
    // lesson begins.
    TutorialManager::Instance().Wait(false);
    TutorialManager::Instance().StartTutorial(id, false);
}
}

void EventManager::AwakeSelf()
{
    // mGo also marks that the set-up is done; a second call would add the button's listener twice
    // and build the effects again.
    if (mGo) return;
    mGo = Owner();
    if (mBtn_Reward) mBtn_Reward->clicked.Add(WhileAlive(this, &EventManager::OpenWaitingCard));
    GUtil::TrySetActive(mBtn_Reward, false);
    if (mGo_Combo && mGo_Fever) MakeEffects();
    DecideOnReview();
    RemindTomorrow();
}

void EventManager::MakeEffects()
{
    if (mOPComboEffect.MakeTemplate("Prefabs/2_UI/effect/combo_effect")) mOPComboEffect.MakePool(10, mGo_Combo, "", true);
    banners_[Good] = MakeHidden<ComboEndEffect>(mGo_Combo, "combo_effect_good");
    banners_[Great] = MakeHidden<ComboEndEffect>(mGo_Combo, "combo_effect_great");
    banners_[Perfect] = MakeHidden<ComboEndEffect>(mGo_Combo, "combo_effect_perfect");
    banners_[Fever] = MakeHidden<ComboEndEffect>(mGo_Combo, "combo_effect_fever");
    battleFeverEffect_ = MakeHidden<BattleFeverEffect>(mGo_Fever, "battle_fever_effect");
}

// Who has put the question off is asked again on another day; who has gone to the store's page, never.
void EventManager::DecideOnReview()
{
    SaveCheck& saved = DataGlobal::SaveCheck;
    const int today = Clock::UtcNow().Day();
    // 0 means that the question is open, 1 that it was put off on the saved day; with another
    // value it is not asked again.
    isOpenReview = saved.IsInAppReviewOpen == 0 || (saved.IsInAppReviewOpen == 1 && saved.IsInAppReviewOpenDay != today);
    int countedOn = 0;
    RegistUtil::Read_Int(PrefDefine::LASTINAPPREVIEWINITDAY, countedOn);
    // The stored day lets the count be cleared once a day, so a second start on the same day keeps
    // what has been counted.
    if (!isOpenReview || countedOn == today) return;
    RegistUtil::Write_Int(PrefDefine::LASTINAPPREVIEWINITDAY, today);
    saved.IsInAppReviewTermsCount = 0;
}

void EventManager::OnFixedStep()
{
    // Notices come before the test, so they appear even while the tabs are hidden.
    StepNotices();
    if (!TabManager::IsActive()) return;
    StepCombo();
    StepFever();
    StepGifts();
}

void EventManager::StepNotices()
{
    if ((mNoticeTime -= Time::Delta()) > 0) return;
    const auto notice = DataGlobal::FindShowNotice();
    // The delay runs from the moment a notice is shown and so includes its display time. Without a
    // notice the wait is 0 and the next step looks again.
    mNoticeTime = notice ? DataGlobal::Base.notice_delay_time : 0;
    if (notice) PopupManager::Instance().ShowPopupMessage({0, 700}, notice->Content, DataGlobal::Base.notice_display_time);
}

// ---- combo -------------------------------------------------------------------------------------------------------------

void EventManager::MergeCombo()
{
    // Merges during a fever neither count nor restart the combo clock, so the combo that led to it
    // runs out in the meantime.
    if (mFeverMode) return;
    mComboCnt++;
    mUpdateComboTime = 0;
    TutorialManager::Report(TutorialID::Make10Combo);
    if (TutorialManager::_isCreated()) TutorialManager::Instance().SetRepeatCount(TutorialID::Make10Combo, mComboCnt);
    if (mComboCnt < 2) return;
    // Equality lets a combo start the fever once only, however long it grows. The daily quest is
    // credited even when an unfinished lesson holds the fever back.
    if (mComboCnt == DataGlobal::Base.fever_combo_count)
    {
        DataGlobal::AddQuestDaily(eDaily::combo, 1);
        if (!TutorialManager::IsTutorial() || TutorialManager::IsPassed(TutorialID::Make10Combo, false)) StartFever();
    }
    ShowCounter();
}

void EventManager::ShowCounter()
{
    const TabManager& tabs = TabManager::Instance();
    // Only the display is dropped here; the merge has already been counted.
    if (tabs.IsShowUIEffect() || PopupManager::Instance().IsShowStackPopup() || !tabs.IsMergePanelOn()) return;
    // A combo of 2 plays ui_combo_1, and from 11 on it stays at ui_combo_10.
    AudioManager::Instance().PlayEffect(Format("ui_combo_{0}", std::min(mComboCnt - 1, 10)));
    ComboEffect* counter = mOPComboEffect.PopPool();
    if (!counter) return;
    PutInSky(counter);
    counter->Owner()->SetScale({1.5f, 1.5f, 1.5f});
    counter->SetCombo(mComboCnt);
    for (const Ref<ComboEndEffect>& banner : banners_)
        if (banner) banner->Owner()->SetLastSibling(); // the reward of the combo before stays legible
}

void EventManager::RemoveComboEffect(ComboEffect* comboeffect) { mOPComboEffect.PushPool(comboeffect); }

void EventManager::PutInSky(ObjectOf effect) const
{
    if (mPos_) effect->SetPosition(mPos_->Position() + Vector3(0, 300));
}

void EventManager::StepCombo()
{
    mUpdateComboTime += Time::Delta();
    const bool isOver = mUpdateComboTime >= DataGlobal::Base.combo_time;
    // The lesson begins at nine merges, one short of the ten, or when time runs out while the
    // tutorial is waiting for it.
    if (mComboCnt > 0 && TutorialManager::IsDue(TutorialID::Make10Combo) &&
        (mComboCnt == 9 || (isOver && TutorialManager::Instance().IsWait())))
        StartLesson(TutorialID::Make10Combo);
    if (!isOver) return;
    mUpdateComboTime = 0;
    // This comes after the lesson may have started, so a combo whose time has just run out can
    // keep its count for the pupil. The clock begins again either way.
    if (TutorialManager::GetCurrentID() != TutorialID::Make10Combo) EndCombo(); // a pupil may take his time
}

void EventManager::EndCombo()
{
    if (mComboCnt >= 2)
    {
        // 2 and 3 merges are Good, 4 to 6 Great, 7 to 9 Perfect. The count is cleared only at the
        // end, because the banner and the log both read it.
        if (mComboCnt < 10) ShowBanner(mComboCnt < 4 ? Good : mComboCnt < 7 ? Great : Perfect); // it is the fever that pays more
        KRV_Helper::Parameters parameters = KRV_Helper::WhoWhenAndLevel();
        parameters.emplace_back("Combo", mComboCnt);
        KRV_Helper::Instance().FA_LogEvent("combo_check", parameters);
    }
    mComboCnt = 0;
}

void EventManager::ShowBanner(Banner kind)
{
    if (!banners_[kind]) return;
    PutInSky(banners_[kind]);
    banners_[kind]->SetComboEnd(mComboCnt);
}

// ---- fever -------------------------------------------------------------------------------------------------------------

void EventManager::StartFever()
{
    GUI_Fever();
    ShowBanner(Fever);
    AudioManager::Instance().PlayEffect("ui_fever");
}

void EventManager::GUI_Fever() { StartFeverTime(true, DataUserMgr::Instance().MaxFeverTime()); }

void EventManager::StartFeverTime(bool isFevermode, int feverTime)
{
    // The elapsed time is not touched here; EndFever leaves it at zero for the next fever.
    mFeverMode = isFevermode;
    mFeverTime = feverTime;
    MainMenuManager::Instance().VisibleSideButton(false);
    if (battleFeverEffect_) battleFeverEffect_->OnFeverStart();
    if (Tab_MergePanel* board = TabManager::Board()) board->StartFeverPanelAni();
    if (CheckPointManager::_isCreated()) CheckPointManager::Instance().ClearCheck();
}

void EventManager::StepFever()
{
    if (!mFeverMode) return;
    mUpdateFeverTime += Time::Delta();
    const float left = float(mFeverTime) - mUpdateFeverTime;
    if (left <= 0) return EndFever();
    // Rounded up for the player: 9.4 seconds left show as 10 and 0.2 as 1, so 0 is never shown.
    if (battleFeverEffect_ && battleFeverEffect_->mTxt_FeverTime)
        battleFeverEffect_->mTxt_FeverTime->SetText(std::to_string(int(left) + 1));
}

void EventManager::EndFever()
{
    mFeverMode = false;
    mUpdateFeverTime = 0;
    MainMenuManager::Instance().VisibleSideButton(true);
    if (battleFeverEffect_) battleFeverEffect_->OnFeverEnd();
    if (Tab_MergePanel* board = TabManager::Board()) board->EndFeverPanelAni();
    DataUserMgr& user = DataUserMgr::Instance();
    // Fills the charge up to its maximum but takes nothing away: with a maximum of 10, 3 becomes
    // 10 and 12 stays 12.
    user.DataTime.Current_Count = std::max(user.DataTime.Current_Count, user.MaxChargeCnt());
    if (TutorialManager::IsDue(TutorialID::FinishFever) && TutorialManager::Instance().IsWait())
        StartLesson(TutorialID::FinishFever);
}
