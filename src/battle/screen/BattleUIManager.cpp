/*
 * Prepares the battle's surroundings on first use and then changes them as the lane and the player
 * ask. SetStageInfo is the way in for each stage: it refreshes the player's data, the menu and the
 * tabs, then the land, the boss sound and the start pack, which a special mode leaves out. The
 * land, the deck marks, the advice and the story are otherwise independent of each other, each
 * with its own show and hide methods. The menu and the tabs may not exist yet, so they are looked
 * up only once they have been created.
 */
#include "battle/screen/BattleUIManager.h"

#include "battle/lane/UnitBaseManager.h"
#include "engine/drawing/SpriteRenderer.h"
#include "features/tutorial/TutorialManager.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "merge/Special_Slot.h"
#include "merge/special/NewSpecialPannel.h"
#include "platform/studio/KRV_Helper.h"
#include "presentation/AudioManager.h"
#include "presentation/BG.h"
#include "rules/DataGlobal.h"
#include "scene/UIUtil.Controls.h"
#include "startup/Opening.h"
#include "startup/content/ResourcesLoader.h"
#include "startup/content/ResourcesManager.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/main/MainMenuManager.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(BattleUIManager)

namespace
{
bool IsModeOpen() { return UnitBaseManager::Instance().IsZOrna_Catacomb() || UnitBaseManager::Instance().IsZOrna_DarkCrack(); }

// The first event goes out on each call, the second only for a new account that hasn't sent it
// yet. Both flags start as false, so an account without a stored mark counts as an old one.
void LogArrival()
{
    KRV_Helper::Instance().FA_LogEvent("loading_success", KRV_Helper::WhoAndWhen());
    bool isNewAccount = false, wasLogged = false;
    RegistUtil::Read_Bool(PrefDefine::NEWCREATEACCOUNT, isNewAccount);
    RegistUtil::Read_Bool(PrefDefine::NEWLOADINGSUCCESS, wasLogged);
    if (!isNewAccount || wasLogged) return;
    RegistUtil::Write_Bool(PrefDefine::NEWLOADINGSUCCESS, true);
    KRV_Helper::Instance().FA_LogEvent("loading_success_f", KRV_Helper::WhoAndWhen());
}
}

void BattleUIManager::OnFirstUse()
{
    LogArrival();
    SetUpScreenSaver();
    MakeDamageTexts();
    HideGages();
    SetTouchGuide(false);
    HideDeckSetting();
    HideAnimator();
    ForgetOpening();
    // The stage at which the player comes in counts as already offered. Whoever starts at 301 gets
    // no offer there, since 301 > 301 is false, but may get one at 401.
    mShowStartPackStage = UnitBaseData::Instance().CurStage();
    // Setup ends here without the button, so steps that don't concern it belong above this line.
    if (!mBtnOpening) return;
    UIUtil::SetUI_ButtonAddListner(mBtnOpening, [this] {
        AudioManager::Instance().PlayForceEffect("ui_click");
        HideOpening();
    });
}

void BattleUIManager::AllClearBattleUIManager()
{
    ClearBattleUIManager();
    HidePopupAlarm();
    // This doesn't just stop the clips: the actions still pending run now, before the story is
    // closed.
    ClearAnimation();
    HideOpening();
}

void BattleUIManager::SetTouchGuide(bool isguide)
{
    if (mImg_TouchGuide) mImg_TouchGuide->SetEnabled(isguide);
}

void BattleUIManager::SetBattleShow(bool isshow)
{
    for (const Ref<SceneObject>& part : {mGO_Hero, mGO_Effect, mGO_Direction, mGO_Damage}) GUtil::TrySetActive(part, isshow);
}

bool BattleUIManager::IsShowFail() const { return TabManager::_isCreated() && TabManager::Instance().IsActiveMerge(); }

void BattleUIManager::OnSkillStart(int pos)
{
    if (Special_Slot* slot = MainMenuManager::_isCreated() ? MainMenuManager::Instance().LaneSlot(pos) : nullptr)
        slot->CardSkillEffect();
}

// ---- the stage ---------------------------------------------------------------------------------------------------------

void BattleUIManager::SetStageInfo(int curstage, int nextstage)
{
    DataUserMgr::Instance().SetUserLevel();
    DataUserMgr::Instance().ResetSpecialCard();
    if (MainMenuManager::_isCreated()) MainMenuManager::Instance().SetStageText(curstage, nextstage);
    TabManager* tabs = TabManager::_isCreated() ? &TabManager::Instance() : nullptr;
    if (tabs) tabs->StartTabManager();
    if (!IsModeOpen())
    {
        const UnitBaseData& battle = UnitBaseData::Instance();
        ChangeBG(battle.ChapterStageBG());
        // Only on a boss stage of the ZOrna type, and not while mIsStageChange is set.
        if (battle.IsBossStage() && battle.IsZOrna() && !UnitBaseManager::Instance().mIsStageChange)
            AudioManager::Instance().PlayEffect("ui_boss");
        OfferStartPack(curstage);
    }
    if (tabs && tabs->mTab_NewSpecial_) tabs->mTab_NewSpecial_->ResetHeroUpdate();
}

// At stage 201, 301 and so on, when the player gets there for the first time.
void BattleUIManager::OfferStartPack(int curstage)
{
    const bool isMilestone = curstage >= 200 && curstage % 100 == 1;
    // Both tests are needed. With 301 as the highest stage reached, going back to 201 fails the
    // first; setting up 301 again after its offer fails the second.
    const bool isNew = curstage >= UnitBaseData::Instance().ArriveMaxStage() && curstage > mShowStartPackStage;
    if (!isMilestone || !isNew || !DataGlobal::IsStartPackOnSale()) return;
    // Noted before the offer is shown, so a stage that is set up again while the offer still waits
    // doesn't make a second one.
    mShowStartPackStage = curstage;
    // With the merge panel on, the popup opens at once; otherwise, or without any tabs, only the
    // flag is raised.
    IsShowStartPack = !TabManager::_isCreated() || !TabManager::Instance().IsMergePanelOn();
    if (!IsShowStartPack) PopupManager::Instance().ShowPopupStartPack();
}

void BattleUIManager::ChangeBG(std::string_view name)
{
    const Vector3 place{0, 5.73f, 0};
    // Lands are told apart by the name of their object, which is why the copy below is made under
    // the template's name.
    if (mCurBG && mCurBG->Owner()->Name() == name) return;
    GUtil::Remove(mCurBG);
    // If the new template can't be found, no land is left and this stays null. SetMoveBg and
    // StopMoveBg then do nothing, and the next ChangeBG tries again.
    mCurBG = nullptr;
    SceneObject* land = GUtil::AddChildTemplate(mGO_GameScene, ResourcesManager::Instance().GetBGTemplates(name), name, true);
    if (!land) return;
    land->SetWorldPosition(place);
    land->SetFirstSibling();
    land->SetActive(true);
    mCurBG = land->Get<BG>();
}

void BattleUIManager::SetMoveBg(float movetime)
{
    if (mCurBG) mCurBG->SetMoveTime(movetime);
}

void BattleUIManager::StopMoveBg()
{
    if (mCurBG) mCurBG->StopMoveTime();
}

void BattleUIManager::ShowBossLanding(Vector3 place, float delay)
{
    CallLater("landing", delay, [this, place] {
        // Tested when the delay is over, not when it begins, because the battle may have been
        // hidden in between; then there is neither dust nor sound.
        if (!GUtil::IsActiveInHierarchy(bossDust_)) return;
        bossDust_->Owner()->SetWorldPosition(place);
        bossDust_->Play();
        AudioManager::Instance().PlayEffect("fx_landing");
    });
}

// ---- deck marks --------------------------------------------------------------------------------------------------------

void BattleUIManager::ShowDeckSetting(eManagerType emanagertype)
{
    UnitBaseManager& lanes = UnitBaseManager::Instance();
    // `none` stands for the main lane, whichever lane is shown; any other value takes the shown
    // one.
    const Lane& lane = emanagertype == eManagerType::none ? lanes : lanes.ShownLane();
    GUtil::TrySetActive(mAdventureObject, true);
    // Stops at the shorter list, so a mark without a place isn't switched on. With six marks and
    // five places, the sixth is left alone.
    for (size_t slot = 0; slot < std::min(mAdventurePos.size(), lane.mPositionEnd[0].size()); slot++)
    {
        mAdventurePos[slot]->Owner()->SetActive(true);
        mAdventurePos[slot]->Owner()->SetWorldPosition(lane.mPositionEnd[0][slot]);
    }
    ResetDeckSetting();
}

void BattleUIManager::ResetDeckSetting()
{
    for (size_t slot = 0; slot < mAdventurePos.size(); slot++)
        mAdventurePos[slot]->sprite = imgDeckMark[UnitBaseData::Instance().IsEmptyMDeck(int(slot)) ? 0 : 1];
}

void BattleUIManager::HideDeckSetting()
{
    GUtil::TrySetActive(mAdventureObject, false);
    // The marks go off one by one as well as their holder. Otherwise a later ShowDeckSetting with
    // fewer places would bring back the surplus marks at their old positions.
    for (const Ref<SpriteRenderer>& mark : mAdventurePos) GUtil::TrySetActive(mark, false);
}

// ---- the advice after a loss -------------------------------------------------------------------------------------------

void BattleUIManager::ShowPopupAlarm(std::function<void(bool)> actionClose)
{
    // In these cases actionClose is dropped without a call, so the caller can't count on it to go
    // on.
    if (IsModeOpen() || TutorialManager::IsTutorial()) return;
    if (!mPopupAlaram) return PopupManager::Instance().ShowPopupAlarm(std::move(actionClose));
    PopupInfo info;
    info.appear = info.disappear = APPEAR_SCALE;
    info.actionReturn = std::move(actionClose);
    mPopupAlaram->ShowMove(std::move(info));
}

void BattleUIManager::HidePopupAlarm()
{
    // Mirrors the choice in ShowPopupAlarm: the popup manager is asked only when there is no popup
    // of our own.
    if (IsPopupAlarm()) mPopupAlaram->HideMove();
    else if (!mPopupAlaram && PopupManager::_isCreated()) PopupManager::Instance().HidePopup("PopupAlarm");
}

bool BattleUIManager::BackButton()
{
    // Covers our own popup only; Battle asks the popup manager about the back key before it comes
    // here.
    if (!IsPopupAlarm()) return false;
    HidePopupAlarm();
    return true;
}

// ---- the opening story -------------------------------------------------------------------------------------------------

void BattleUIManager::ShowOpening()
{
    HideOpening();
    const SceneObject* original = ResourcesLoader::FindTemplate(mPrefabsOpening);
    // Without a template or a holder no story starts, and IsOpening stays false.
    if (!original || !mGOOpening) return;
    SceneObject* story = original->Copy(mGOOpening.Get());
    story->SetFirstSibling();
    GUtil::SetActive(mGOOpening, true);
    GUtil::TrySetActive(mBtnOpening, true);
    mOpening = story->Get<Opening>();
    // The story reports its end through ForgetOpening. Battle ignores the back key while IsOpening
    // is true, so a story that never got there would leave the key dead.
    if (mOpening) mOpening->Show([this] { ForgetOpening(); });
}

void BattleUIManager::HideOpening()
{
    // A running story is asked to hide and calls back when it has; with none, the holder and the
    // skip button are switched off directly.
    if (mOpening) mOpening->Hide([this] { ForgetOpening(); });
    else ForgetOpening();
}

void BattleUIManager::ForgetOpening()
{
    mOpening = nullptr;
    GUtil::TrySetActive(mGOOpening, false);
    GUtil::TrySetActive(mBtnOpening, false);
}
