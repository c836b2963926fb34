/*
 * Switches the main screen between home and its tabs. A toggle that is chosen leads to ShowTab,
 * which shows its panel, resets it, lowers the music and puts the board away; ClickMergePanel
 * undoes this and brings the menus up to date. The lists of panels, toggles and toggle looks share
 * one index, the order of the Tab enum. The toggle group's allowAllOff goes with the state: true
 * at home, false in a tab. Locks are polled at every fixed step, and Show and Hide wrap the whole
 * screen around a battle mode.
 */
#include "ui/main/TabManager.h"

#include "battle/screen/BattleUIManager.h"
#include "battle/view/EffectManager.h"
#include "engine/Screen.h"
#include "engine/system/Platform.h"
#include "features/shop/Tab_Shop.h"
#include "features/tutorial/TutorialManager.h"
#include "merge/events/EventManager.h"
#include "presentation/AudioManager.h"
#include "presentation/effects/DirectionManager.h"
#include "rules/DataGlobal.h"
#include "scene/UIUtil.Measures.h"
#include "startup/content/ResourcesManager.h"
#include "startup/loading/SceneLoader.h"
#include "state/DataUserMgr.h"
#include "ui/main/MainMenuManager.h"
#include "ui/markers/CheckPointManager.h"
#include "ui/popups/PopupManager.h"
#include "ui/widgets/Choice.h"

COMPONENTS(TabManager, TabBehaviour)

namespace
{
// Gives null for an index outside the list, including the -1 of home, so the lists may differ in
// length and callers need no check of their own.
template<class T> Ref<T> OfTab(const std::vector<Ref<T>>& all, int index)
{
    return index >= 0 && index < int(all.size()) ? all[size_t(index)] : nullptr;
}

void ReportTab(int index)
{
    using enum TutorialID;
    TutorialManager::Report(LevelupSpecialHero, HeroStep::Tab);
    TutorialManager::Report(LevelupBuff);
    if (!TutorialManager::IsGuideTutorial()) return;

    const auto leadsHere = [](TutorialID guide) { return TutorialManager::Report(guide, GuideStep::Tab); };
    // The chain stops at the first guide that accepts the report, so one touch advances one guide
    // at most. A tab to which no guide leads gives false, and the current guide's effect is hidden
    // below.
    const bool isFollowed = index == TabManager::Adventure
        ? leadsHere(UnlockExploration) || leadsHere(UnlockCataComb) || leadsHere(UnlockDarkCrack)
        : index == TabManager::HeroList && leadsHere(GradeupSpecialHero);
    if (!isFollowed) TutorialManager::Instance().HideEffect(TutorialManager::GetCurrentID());
}

// An offer that came due while the player was in another tab.
void OfferStartPack()
{
    if (!BattleUIManager::_isCreated() || !TutorialManager::IsPassed(TutorialID::GuideStart, true)) return;
    // Takes the flag down while reading it, so an offer that came due is considered once, even if
    // the package turns out to be no longer on sale.
    const bool isDue = std::exchange(BattleUIManager::Instance().IsShowStartPack, false);
    if (isDue && DataGlobal::IsStartPackOnSale()) PopupManager::Instance().ShowPopupStartPack(); // unless bought meanwhile
}
}

void TabManager::OnFirstUse()
{
    ResourcesManager::Instance().InitResourceManager();
    FindBoard();
    mTab_Shop_ = Owner()->GetBelow<::Tab_Shop>();
    if (monthBtn_) monthBtn_->clicked.Add([] { PopupManager::Instance().ShowPopupDailyState(); });
    for (const Ref<Toggle>& toggle : mTog_Tabs) GUtil::SetActive(toggle, true);
    Choice::WhenMade(mTog_Tabs, [this](int tab) { ShowTab(tab); });
    if (SceneLoader::_isCreated()) SceneLoader::Instance().BuildSoon({mTab_Shop_, mTab_HeroList_}); // they have many rows
    // Comes last because it needs the board that FindBoard has looked up; the screen starts at
    // home.
    ClickMergePanel();
}

void TabManager::OnFirstFrame()
{
    constexpr float inset = 50;
    // Any safe area lower than the screen gives the same inset: 2300 of 2400 pixels yields 50, as
    // 2200 would, and equal heights yield 0.
    SetRect(0, 0, 0, Platform::SafeArea().height < Screen::Size().y ? inset : 0);
}

void TabManager::OnFixedStep()
{
    // Without a tutorial manager the shop counts as locked.
    ShowLock(Shop, TutorialManager::_isCreated() && TutorialManager::CanOpenShop(), shopImage_, shopSprite_);
    ShowLock(BuffList, DataGlobal::IsBuffStage(), buffImage_, buffStage_);
    ShowLock(Adventure, DataGlobal::IsAdventureStage(), adventureImage_, adventureSprite_);
    GUtil::TrySetActive(monthBtn_, DataUserMgr::Instance().DataTime.IsAutoPlayMonthly);
}

void TabManager::ShowLock(Tab tab, bool isOpen, const Ref<Image>& icon, const std::vector<Sprite>& sprites)
{
    // Touches the toggle only when its state differs, as this runs at every fixed step.
    if (const Ref<Toggle> toggle = OfTab(mTog_Tabs, tab); toggle && toggle->interactable != isOpen)
        toggle->SetInteractable(isOpen);
    // Needs exactly two sprites, the open one first; with another number the icon stays as it is.
    if (icon && sprites.size() == 2) icon->sprite = sprites[isOpen ? 0 : 1];
}

// ---- choosing ----------------------------------------------------------------------------------------------------------

void TabManager::ClickMergePanel()
{
    if (!toggleGroup_) return;
    // Has to precede the loop, because a group that insists on a choice would not let its last
    // toggle go off.
    toggleGroup_->allowAllOff = true;
    for (const Ref<Toggle>& toggle : mTog_Tabs)
        if (toggle) toggle->SetOn(false);
    // No index equals -1, so each panel is hidden and each toggle gets its unchosen look.
    ShowOnly(-1);
    AudioManager::Instance().ClearHalfBGM(AudioManager::Quiet::Tab);
    ShowBoard(true);
    if (MainMenuManager::_isCreated())
    {
        MainMenuManager& menu = MainMenuManager::Instance();
        menu.SpecialSlotEffectHide(false);
        menu.ResetMainMenuManager(false);
        // During a fever the currency panel stays hidden even on the way home.
        const bool isFever = EventManager::_isCreated() && EventManager::Instance().IsPlayFeverMode();
        menu.CashPannelVisible(!isFever); // the end of a fever shows it again
    }
    ShowFieldAtHome();
    if (IsActiveMerge()) OfferStartPack();
}

void TabManager::ShowTab(int index)
{
    // Puts the panel on screen before its Reset, so the tab is already active when it draws itself
    // anew.
    ShowOnly(index);
    ResetTab(index);
    AudioManager::Instance().SetHalfBGM(AudioManager::Quiet::Tab);
    ReportTab(index);
    if (MainMenuManager::_isCreated()) MainMenuManager::Instance().CashPannelVisible(false);
    // From now on a second touch on the chosen toggle cannot switch it off and leave the bar
    // without a tab.
    if (toggleGroup_) toggleGroup_->allowAllOff = false;
    if (IsMergePanelOn()) ShowBoard(false);
    ShowFieldAtHome();
    if (CheckPointManager::_isCreated()) CheckPointManager::Instance().ClearCheck();
}

void TabManager::ShowOnly(int index)
{
    for (int i = 0; i < int(mTab_Tabs.size()); i++)
    {
        GUtil::TrySetActive(OfTab(mTab_Tabs, i), i == index);
        GUtil::TrySetActive(OfTab(mTog_Enable_, i), i == index);
        GUtil::TrySetActive(OfTab(mTog_Disable_, i), i != index);
    }
}

void TabManager::ShowFieldAtHome()
{
    // Asks for the current state instead of taking a parameter, so callers must switch the board
    // first, as ClickMergePanel and ShowTab do.
    GUtil::TrySetActive(mGameScene, IsActiveMerge());
    if (EffectManager::_isCreated()) EffectManager::Instance().ClearSkillEffect();
    if (BattleUIManager::_isCreated()) BattleUIManager::Instance().ClearBattleUIManager();
}

void TabManager::ClickTab(int idx)
{
    // Closes the panel of special heroes first, so that it does not stay open behind the tab.
    TouchReturnMergePanel();
    if (toggleGroup_) toggleGroup_->allowAllOff = false;
    if (const Ref<Toggle> toggle = OfTab(mTog_Tabs, idx)) toggle->SetOn(true);
}

void TabManager::Tab_Shop(TAB_Shop etab)
{
    if (mTab_Shop_) mTab_Shop_->UpdateShopItem(etab);
}

void TabManager::TabDisableCheck()
{
    // A board on show while the group still demands a choice is a mixed state, and going home
    // settles it.
    if (IsMergePanelOn() && toggleGroup_ && !toggleGroup_->allowAllOff) ClickMergePanel();
}

bool TabManager::BackButton()
{
    // Goes from a tab to home, then from the open panel of special heroes to the bare board. At
    // the bare board it returns false and the caller may act on the button.
    if (!IsActiveMerge()) ClickMergePanel();
    else if (IsActiveNewSpecial()) TouchReturnMergePanel();
    else return false;
    return true;
}

void TabManager::Show()
{
    // The bar has to be active before going home, because IsActiveMerge also looks at the screen
    // around the board and would otherwise keep the battlefield hidden.
    Owner()->SetActive(true);
    ClickMergePanel();
    MainMenuManager::SetActive(true);
}

void TabManager::Hide()
{
    Owner()->SetActive(false);
    MainMenuManager::SetActive(false);
    // Events and moving effects are ended here too, so that they do not run on into the battle
    // mode.
    if (EventManager::_isCreated()) EventManager::Instance().ResetEventManager();
    if (DirectionManager::_isCreated()) DirectionManager::Instance().ClearMove();
}

// ---- the tabs ----------------------------------------------------------------------------------------------------------

void TabManager::ResetTab(int index)
{
    if (const Ref<TabBehaviour> tab = OfTab(mTab_Tabs, index)) tab->Reset();
}

void TabManager::ResetTab()
{
    for (int i = 0; i < int(mTab_Tabs.size()); i++) ResetTab(i);
}

void TabManager::ActiveTabReset()
{
    const auto chosen = std::ranges::find_if(mTog_Tabs, [](const Ref<Toggle>& toggle) { return toggle && toggle->isOn; });
    // At home no toggle is on and the search ends at the list's size, for example 5 with five
    // toggles; with as many panels, OfTab gives null and nothing is reset.
    ResetTab(int(chosen - mTog_Tabs.begin()));
}

bool TabManager::IsActiveHeroList() const { return GUtil::IsActiveInHierarchy(mTab_HeroList_); }
bool TabManager::IsActiveBuff() const { return GUtil::IsActiveInHierarchy(mTab_BuffList_); }
bool TabManager::IsActiveAdventure() const { return GUtil::IsActiveInHierarchy(mTab_Adventure_); }

// ---- measures ----------------------------------------------------------------------------------------------------------

Vector2 TabManager::GetCanvasSize() { return CurCanvas() ? CurCanvas()->Size() : Vector2{1080, 1920}; }
Vector2 TabManager::GetSize(ObjectOf object) { return UIUtil::GetSize(object); }

Vector2 TabManager::CanvasPosition(ObjectOf object, Vector2 position) { return UIUtil::CanvasPosition(object, position); }
