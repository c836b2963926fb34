/*
 * Shows one slot as locked, on offer, won or empty. InitExplorationItem has to run first: it sets
 * the offer and the player of outcomes that the other methods use, then shows either the VIP level
 * needed or the offer. The buttons hand the offer to TamingOffer, and its outcome goes on to
 * PlayExploration. Whether a lock has been seen is kept in DataGlobal::LstHeroTamingCnt, not in
 * the item, so it is still known when the slot is filled again.
 */
#include "features/heroes/ExplorationItem.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "features/heroes/PlayExploration.h"
#include "features/tutorial/TutorialManager.h"
#include "merge/CardPictures.h"
#include "rules/DataGlobal.h"
#include "rules/heroes/HeroTaming.h"
#include "scene/TextTable.h"
#include "state/DataUserMgr.h"

COMPONENTS(ExplorationItem)

void ExplorationItem::InitExplorationItem(int _slotNumber, PlayExploration* _playAnimator)
{
    // An unlocking that still waits belongs to the previous offer and would otherwise open the
    // slot after it was filled anew.
    CancelCall("unlocked");
    resetAnimation_->SetEnabled(false);
    unlockDirection_->SetEnabled(false);
    playAnimator_ = _playAnimator;
    tamingData_ = DataGlobal::FindHeroTaming(_slotNumber);
    offerPanel_->SetActive(tamingData_ != nullptr);

    // A slot that was seen locked is shown locked at the next visit, too, and opens then.
    const auto& slot = DataGlobal::LstHeroTamingCnt.FindKey(_slotNumber);
    // The entry is touched only when there is an offer, since IsBarred is false without one and
    // the next line tests for it first. Each slot on offer therefore needs an entry in
    // LstHeroTamingCnt.
    if (IsBarred()) slot->IsLockSeen = true;
    ItemUnlocked(!tamingData_ || !slot->IsLockSeen);
    if (IsLock()) vipName_->SetText(std::to_string(tamingData_->VipClass));
    else TamingDataSet();
}

// ---- the lock ----

bool ExplorationItem::IsLock() const { return lockedPanel_->IsActive(); }

void ExplorationItem::ItemUnlocked(bool isUnlocked)
{
    unlockedPanel_->SetActive(isUnlocked);
    lockedPanel_->SetActive(!isUnlocked);
}

bool ExplorationItem::IsBarred() const
{
    constexpr int FirstWithLock = 3;
    // Slots 1 and 2 are never barred. Slot 3 with a VipClass of 5 is barred at level 4 and free at
    // level 5.
    return tamingData_ && tamingData_->Slot >= FirstWithLock && DataUserMgr::Instance().VIPLevel() < tamingData_->VipClass;
}

void ExplorationItem::TamingSlotUnlock()
{
    // The page calls this again whenever its figures change, and a second call must not start a
    // running animation over.
    if (!IsLock() || IsBarred() || IsCallWaiting("unlocked")) return;
    unlockDirection_->SetEnabled(true);
    unlockDirection_->Replay();
    CallLater("unlocked", unlockDirection_->Length(), [this] {
        // Cleared only when the animation has ended. If the slot is filled again before that, it
        // shows the lock once more and can still open.
        DataGlobal::LstHeroTamingCnt.FindKey(tamingData_->Slot)->IsLockSeen = false;
        ItemUnlocked(true);
        TamingDataSet();
        unlockDirection_->SetEnabled(false);
    });
}

// ---- the offer ----

void ExplorationItem::TamingDataSet()
{
    if (!tamingData_) return;
    const DataUserMgr& user = DataUserMgr::Instance();
    const int heroid = tamingData_->HeroID;
    if (const auto card = user.GetCardInformation(heroid)) TextTable::SetText(charName_, card->cardNameID_);
    gradeImg_->sprite = CardPictures::At(gradeSprite_, int(DataHeroBase::GetIDToGrade(heroid)));
    // A rate of 0.125 is shown as "12.5%".
    chanceText_->SetText(Format("{0:0.#}%", tamingData_->SuccessRate * 100));
    TamingOffer::ShowFigure(*charcterTrans_, user.GetBaseGradeID(heroid), 1);
    Reset();
}

void ExplorationItem::Reset()
{
    if (!tamingData_) return;
    // A hero already won takes both buttons away and shows the success mark instead.
    const bool isWon = tamingData_->IsAcquire();
    GUtil::SetActive(getButton_, !isWon);
    GUtil::SetActive(diaButton_, !isWon);
    successTr->SetActive(isWon);
    getButton_->SetInteractable(IsEnableHeroTaming());
    diaButton_->SetInteractable(tamingData_->IsBuyDiaHeroTaming());
    getCountText_->SetText(TamingOffer::TriesLeft(*tamingData_));
    diaCountText_->SetText(TamingOffer::Price(*tamingData_));
}

void ExplorationItem::ResetAni()
{
    resetAnimation_->SetEnabled(true);
    resetAnimation_->Trigger("Renewed");
}

void ExplorationItem::OnDisabled()
{
    if (resetAnimation_) resetAnimation_->SetEnabled(false);
}

// ---- taming ----

bool ExplorationItem::IsEnableHeroTaming() const { return tamingData_ && DataGlobal::IsEnableHeroTaming(*tamingData_); }

void ExplorationItem::OnClickGetButton()
{
    if (!tamingData_ || TamingOffer::IsUnderWay()) return;
    TutorialManager::Report(TutorialID::TamingHero);
    TamingOffer::Try(*tamingData_, WhileAlive(this, [this](TamingOffer::Outcome outcome) {
        ShowOutcome(outcome);
        // The tutorial hears of the touch at once and of the attempt only when it had a result;
        // None means there was none to report.
        if (outcome != TamingOffer::Outcome::None) TutorialManager::Report(TutorialID::TamingHero);
    }));
}

void ExplorationItem::OnClickDiaButton()
{
    if (!tamingData_ || TamingOffer::IsUnderWay()) return;
    TutorialManager::Report(TutorialID::TamingHero);
    TamingOffer::Buy(*tamingData_, WhileAlive(this, [this](TamingOffer::Outcome outcome) { ShowOutcome(outcome); }));
}

// None is passed on as well, because PlayOutcome refreshes the page's tries and prices in any
// case.
void ExplorationItem::ShowOutcome(TamingOffer::Outcome outcome) { playAnimator_->PlayOutcome(tamingData_, outcome); }
