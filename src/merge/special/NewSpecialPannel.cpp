/*
 * Fills a grid with one cell per special hero, filters it by tribe, and swaps heroes between the
 * grid and the lane. Each refresh refills the cells first and applies the filter afterwards. Check
 * marks and lane swaps look through the same cells to reach a hero's card. Closing hides the panel
 * with a delayed call named "hide", which opening has to cancel.
 */
#include "merge/special/NewSpecialPannel.h"

#include "battle/lane/UnitBaseManager.h"
#include "engine/animation/Animator.h"
#include "engine/widgets/Lines.h"
#include "engine/widgets/Toggle.h"
#include "features/tutorial/TutorialManager.h"
#include "merge/Special_Slot.h"
#include "merge/special/MergeSpecialCardSlot.h"
#include "scene/RectTransformExtensions.h"
#include "startup/content/ResourcesManager.h"
#include "state/DataUserMgr.h"
#include "ui/main/MainMenuManager.h"
#include "ui/popups/PopupManager.h"
#include "ui/widgets/Choice.h"

COMPONENTS(NewSpecialPannel)

void NewSpecialPannel::SpecialOpen(bool isDeck)
{
    isDeckPanel_ = isDeck;
    // An active deck panel is only refreshed, without a clip. The lane's panel goes by
    // isOpenPanel_, which turns false as soon as closing starts, so it can be opened again while
    // it still slides away.
    if (isDeck && Owner()->IsActive()) return ResetHeroUpdate();
    if (!isDeck && isOpenPanel_) return;

    isOpenPanel_ = true;
    // A close that is still under way would otherwise hide the panel soon after it was opened.
    CancelCall("hide");
    Owner()->SetActive(true);
    CloseSpecialHeroText();
    mainAni_->SetEnabled(true);
    mainAni_->Trigger(isDeck ? "CatacombOpen" : "Open");
    ResetHeroUpdate();

    if (TutorialManager::IsRunning(TutorialID::RegistSpecialHero)) TutorialManager::Instance().HideEffects(true, true);
    CallLater("opened", mainAni_->Length(), [] { TutorialManager::Report(TutorialID::RegistSpecialHero); });
    if (TutorialManager::_isCreated())
        TutorialManager::Instance().ToMessage(TutorialManager::MessageID::OpenWindow, Owner()->Name());
}

void NewSpecialPannel::SpecialClose()
{
    if (!Owner()->IsActive() || IsCallWaiting("hide")) return;
    selectToggle_ = 0;
    isOpenPanel_ = false;
    MainMenuManager::Instance().SpecialSlotEffectHide(true);
    // With the animator off there is no clip to wait for, so the panel goes at once.
    if (!mainAni_->IsEnabled()) return Owner()->SetActive(false);

    mainAni_->Trigger("Close");
    TutorialManager::Report(TutorialID::RegistSpecialHero);
    // Hides it half a second before the clip's length is up: a length of 1.2 gives a wait of 0.7.
    // The animator is left disabled, which is why SpecialOpen enables it before setting a trigger.
    CallLater("hide", mainAni_->Length() - 0.5f, [this] {
        Owner()->SetActive(false);
        mainAni_->SetEnabled(false);
    });
}

// ---- the cells ----

void NewSpecialPannel::ResetHeroUpdate()
{
    // The first call sets up the filter and takes the heroes in the order they have; later calls
    // sort them first.
    if (std::exchange(isCreate_, true)) DataUserMgr::Instance().SortSpecialCard();
    else InitTribeSet();

    const auto& heroes = DataUserMgr::Instance().spMergecardList_;
    while (specialCardSlotList_.size() < heroes.size())
    {
        auto* cell = ResourcesManager::Instance().InstantiateObject<MergeSpecialCardSlot>(
            "GridSpecialCardSlot_", gridLayoutGroup_->Owner());
        specialCardSlotList_.emplace_back(cell);
        cell->Owner()->SetName(Format("GridSpecialCardSlot_{0}", specialCardSlotList_.size()));
    }
    // Cells are never removed. With 8 cells and 5 heroes, cells 0 to 4 are filled and 5 to 7 are
    // emptied.
    for (size_t i = 0; i < specialCardSlotList_.size(); i++)
        if (i < heroes.size()) specialCardSlotList_[i]->InitMergeSpecialCardSlot(heroes[i], isDeckPanel_);
        else specialCardSlotList_[i]->NullMergeSpecialCardSlot();
    // Filling has switched on the used cells whatever their tribe, so the filter must run after
    // it. It is called outright because the toggles' handler skips a tribe that is already
    // selected.
    tog_Tribe_[size_t(selectToggle_)]->SetOn(true);
    UpdateToggle();
}

void NewSpecialPannel::InitTribeSet()
{
    Choice::WhenMade(tog_Tribe_, [this](int tribe) {
        if (std::exchange(selectToggle_, tribe) != tribe) UpdateToggle();
    });
    selectToggle_ = 0;
}

void NewSpecialPannel::UpdateToggle()
{
    constexpr float RoomBelow = 150; // the panel reaches below the screen
    for (const Ref<MergeSpecialCardSlot>& cell : specialCardSlotList_)
    {
        const Card hero = cell->GetCardInformation();
        GUtil::SetActive(cell, hero && (selectToggle_ == 0 || int(hero->GetTribeType()) == selectToggle_));
    }
    RectTransformExtensions::SetHeight(gridLayoutGroup_, gridLayoutGroup_->ContentSize().y + RoomBelow);
}

SpecialMergeCardItem* NewSpecialPannel::CellOf(const Card& hero) const
{
    // Heroes are matched by CardUID_, not by pointer, and cells hidden by the filter are searched
    // too. The hero must not be null.
    for (const Ref<MergeSpecialCardSlot>& cell : specialCardSlotList_)
        if (const Card shown = cell->GetCardInformation(); shown && shown->CardUID_ == hero->CardUID_)
            return cell->GetMergeCardItem();
    return nullptr;
}

void NewSpecialPannel::SetAllCheckObjectDisable(const Card& hero)
{
    // An empty cell has no hero either, so without the first test a null hero would match it.
    for (const Ref<MergeSpecialCardSlot>& cell : specialCardSlotList_)
        cell->SetCheckObjectDisable(hero && cell->GetCardInformation() == hero);
}

bool NewSpecialPannel::ChangeSpecialCard(int place, const Card& hero)
{
    // A deck panel touches no lane here; its success only sends the caller on to the next slot.
    if (isDeckPanel_) return true;
    SpecialMergeCardItem* entering = hero ? CellOf(hero) : nullptr;
    const Card leaving = entering ? ReplaceInLane(place, hero) : nullptr;
    if (!leaving) return false;
    if (SpecialMergeCardItem* resting = CellOf(leaving)) resting->RecycleCard();
    entering->SelectCardImage(true, false);
    return true;
}

NewSpecialPannel::Card NewSpecialPannel::ReplaceInLane(int place, const Card& hero)
{
    MainMenuManager& menu = MainMenuManager::Instance();
    const Special_Slot* slot = menu.LaneSlot(place);
    const Card leaving = slot ? slot->GetCardInfo() : nullptr;
    if (!leaving || hero->IsDeathHero() || leaving->CardUID_ == hero->CardUID_) return nullptr;
    // The lane's data decides. The slot on the main screen follows only after the swap was
    // accepted, so the two stay in step.
    if (!UnitBaseManager::Instance().SetChangeZOrnaHeroData(place, leaving, hero)) return nullptr;

    menu.SpecialSlotChange(hero);
    return leaving;
}

// ---- for the template and its clips ----

void NewSpecialPannel::UpdateSpecialHeroText()
{
    tribeInfoBtn_->SetActive(true);
    emptyHeroText_->SetActive(!DataUserMgr::Instance().IsSpecialCard());
}

void NewSpecialPannel::CloseSpecialHeroText()
{
    tribeInfoBtn_->SetActive(false);
    emptyHeroText_->SetActive(false);
}

void NewSpecialPannel::OnClickTribeInfo() { PopupManager::Instance().ShowPopupDeckTribeInfo(); }
