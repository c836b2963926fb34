#include "features/offers/PageNothingAds.h"

#include "features/tutorial/TutorialManager.h"
#include "foundation/ConstClass.h"
#include "rules/DataGlobal.h"
#include "rules/shop/AdPopup.h"
#include "state/DataUserMgr.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(PageNothingAds)

void PageNothingAds::Reset()
{
    // A second Reset must not restart the clock, hold the tutorial again, or overwrite the saved
    // screen saver setting with the false set here.
    if (startTime_) return;
    if (TutorialManager::_isCreated()) TutorialManager::Instance().Hold();
    SetFakeAds();
}

void PageNothingAds::SetFakeAds()
{
    dummyScreenSaver_ = std::exchange(DataUserMgr::Instance().isScreenSaver_, false);
    startTime_ = Time::Now();
    pausedAt_.reset();
    ShowSomeHero();
    OnFixedStep();
}

void PageNothingAds::ShowSomeHero()
{
    const auto& heroes = DataGlobal::LstAdPopup;
    if (heroes.empty()) return;
    const AdPopup& hero = *heroes[size_t(GUtil::Rand(int(heroes.size())))].value;
    backgroundImg_->sprite = Sprites::Find(ConstClass::NORMAL_CARD_ICON_ATLAS, hero.ResourceName);
    for (const auto& land : lands_) land->SetActive(land->Name() == hero.ResourceName);
    tribeImage_->sprite = Sprites::Find(ConstClass::COMMON_COMPONENT_UI_ATLAS, hero.TribeIcon);
    skillImage_->sprite = Sprites::Find(ConstClass::HERO_DETAIL_ICON_ATLAS, hero.SkillIcon);
    charImage_->sprite = Sprites::Find(ConstClass::HERO_DETAIL_ICON_ATLAS, hero.SpriteInfo);
    charImage_->SetNativeSize();
    TextTable::SetText(charNameTxt_, hero.HeroName);
    TextTable::SetText(charDesc_, hero.HeroDescription);
    TextTable::SetText(skillDesc_, hero.SkillInfoID);
}

double PageNothingAds::Watched() const { return startTime_ ? pausedAt_.value_or(Time::Now()) - *startTime_ : 0; }

void PageNothingAds::OnFixedStep()
{
    const float watched = std::min(float(Watched()), LimitTime_);
    // After 6 of the 15 seconds the ring is 0.4 full and the text says 9.
    limitImage_->fillAmount = watched / LimitTime_;
    limitTimeTxt_->SetText(Format("{0:0}", LimitTime_ - watched));
    watchedObj_->SetActive(Watched() >= LimitTime_);
}

void PageNothingAds::OnClickClose()
{
    constexpr int MissTheReward = 700116;
    // The question is already open; a further touch must not ask twice or move the moment of the
    // pause.
    if (pausedAt_) return;
    if (Watched() >= LimitTime_) return Close();
    pausedAt_ = Time::Now();
    PopupManager::Instance().ShowPopupNotify(PopupNotify::showad, MissTheReward, "", "", WhileAlive(this, [this](bool isYes) {
        if (isYes) return Close();
        // Moves the start forward by the length of the pause. Started at 100, paused at 106 and
        // resumed at 120, it becomes 114, so 6 seconds stay watched. The pause must be cleared
        // afterwards, since Watched still needs it here.
        startTime_ = Time::Now() - Watched();
        pausedAt_.reset();
    }));
}

// However it is closed, by the back key too.
void PageNothingAds::HideStart()
{
    // After a yes to leaving, the pause is still set, so time spent on the question does not earn
    // the reward.
    mIsActionReturn = Watched() >= LimitTime_;
    if (TutorialManager::_isCreated()) TutorialManager::Instance().Restart();
    DataUserMgr::Instance().isScreenSaver_ = dummyScreenSaver_;
}

void PopupManager::ShowPageNothingAds(Answer closed)
{
    PopupInfo info = Still(std::move(closed));
    info.isHookTouch = false;
    AddCanvasPopup("prefabs/2_UI/Page/PageNothingAD", std::move(info));
}
