/*
 * Shows one hero in a popup with three faces: the hero, the story and the stats. CardInformation
 * takes in each new hero: it stores the card, then draws values and offers for an owned hero, or a
 * preview for one the player lacks. Owned() tells the two apart, and steps that need real values
 * ask it first. ToggleSelect switches the faces; story and hero have toggles, while the stats face
 * is opened by StatDetailTab.
 */
#include "features/heroes/PopupHeroDetail.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Toggle.h"
#include "features/heroes/PopupDetailStatPanel.h"
#include "features/tutorial/TutorialManager.h"
#include "foundation/ToStringExtensions.h"
#include "merge/CardPictures.h"
#include "platform/studio/KRV_Helper.h"
#include "scene/TextTable.h"
#include "startup/content/ResourcesManager.h"
#include "state/DataHero.h"
#include "state/DataUserMgr.h"
#include "tables/heroes/SkillIndex.h"
#include "ui/markers/CheckPoint.h"
#include "ui/popups/PopupManager.h"
#include "ui/widgets/Choice.h"
#include "ui/widgets/TipTouchMessage.h"

#include <algorithm>
#include <cmath>

COMPONENTS(PopupHeroDetail)

void PopupManager::ShowPopupHeroDetail(const Card& card, Closed closed)
{
    PopupInfo info = Still(std::move(closed));
    info.isHookTouch = false;
    Open<PopupHeroDetail>("PopupHeroDetail", std::move(info), [&](PopupHeroDetail& popup) {
        popup.CardInformation(card, true);
        TutorialManager::Report(TutorialID::LevelupSpecialHero, HeroStep::Choose);
        // CardInformation passes over a null card by itself, but the lines below read from the
        // card.
        if (!TutorialManager::_isCreated() || !card || !card->cardInfo_) return;
        // The count is of levels gained, so a hero at level 1 starts with 0.
        TutorialManager::Instance().SetRepeatCount(TutorialID::LevelupSpecialHero, card->cardInfo_->cardLevel_ - 1);
        TutorialManager::Instance().RefreshText();
    });
}

void PopupHeroDetail::OnFirstUse()
{
    for (size_t i = 0; i < toggleTab_.size(); i++)
        toggleTab_[i]->changed.Add([this, i](bool isOn) {
            // The stats face turns all toggles off; a toggle that changes forbids that state
            // again. Going off must not choose a face, hence the test of isOn.
            toggleGroup_->allowAllOff = false;
            if (isOn) ToggleSelect(TOG_TAB(i));
        });
}

void PopupHeroDetail::Reset()
{
    if (cardInfo_) ToggleSelect(HERO_TAB);
    for (const auto& frame : upgradeEffect_) frame->SetActive(false);
    // A request still unanswered from an earlier showing would otherwise keep the level buttons
    // blocked.
    isLevelUp_ = false;
    TextTable::SetText(disableText_, 400003);
}

void PopupHeroDetail::HideEnd()
{
    TutorialManager::Report(TutorialID::LevelupSpecialHero, HeroStep::Back);
    if (TutorialManager::IsRunning(TutorialID::GradeupSpecialHero)) TutorialManager::Instance().HideEffects(false, false);
}

// A CardUID_ of 0 marks a hero whom the player lacks. The pointer belongs to the card, so fetch it
// anew after cardInfo_ changes.
const DataHero* PopupHeroDetail::Owned() const
{
    return cardInfo_ && cardInfo_->CardUID_ != 0 ? cardInfo_->dataHero_.get() : nullptr;
}

// ---- the faces ----

void PopupHeroDetail::ToggleSelect(TOG_TAB face)
{
    constexpr int Story = 400009, Stats = 400010; // texts
    Choice::Show(titleObject_, face == HERO_TAB ? 0 : 1);
    Choice::Show(detailTab_, face);
    if (face == STATE_TAB) toggleGroup_->SetAllOff();
    if (face == HERO_TAB) return;
    TextTable::SetText(titleText_, face == STORY_TAB ? Story : Stats);
    if (face == STORY_TAB) KRV_Helper::Instance().FA_LogMenu("hero_detail_menu", 4);
}

void PopupHeroDetail::StatDetailTab()
{
    if (Touching::Current().isRepeated) return; // a double touch would close what it has opened
    if (detailTab_[STATE_TAB]->IsActive()) return toggleTab_[HERO_TAB]->SetOn(true);
    if (!Owned()) return;
    ToggleSelect(STATE_TAB);
    statPanel_->UpdateDetailState(*Owned());
}

// On the stats face the first call leads back to the hero and returns false; the next one returns
// true.
bool PopupHeroDetail::IsClosePopup()
{
    if (!detailTab_[STATE_TAB]->IsActive()) return true;
    ToggleSelect(HERO_TAB);
    return false;
}

void PopupHeroDetail::StepThroughList(int step)
{
    const auto& list = DataUserMgr::Instance().heroDummyList_;
    if (list.empty() || !cardInfo_) return;
    const auto shown =
        std::ranges::find(list, cardInfo_->cardInfo_->cardNameID_, [](const Card& card) { return card->cardInfo_->cardNameID_; });
    // Steps past an end wrap round: in a list of 5, one step on from index 4 gives 5, which is
    // beyond the last, so index 0 is shown. A hero who is not in the list leads to the first
    // entry, or to the last when stepping back.
    const ptrdiff_t last = std::ssize(list) - 1, next = shown - list.begin() + step;
    const bool isBeyond = shown == list.end() || next < 0 || next > last;
    CardInformation(list[size_t(!isBeyond ? next : step < 0 ? last : 0)], true);
}

// ---- the hero ----

void PopupHeroDetail::CardInformation(Card card, bool effectActive)
{
    // A card without content leaves the former hero in place, so the other methods may read
    // cardInfo_->cardInfo_ once cardInfo_ is set.
    if (!card || !card->cardInfo_) return;
    cardInfo_ = std::move(card);
    const DataHero* hero = Owned();
    for (const auto& panel : panelObject_) panel->SetActive(hero);
    GUtil::SetActive(disableText_, !hero);
    detailButton_->SetInteractable(hero);
    resetButton_->SetInteractable(hero && hero->Level > 1);
    if (auto* marker = upgradeBtn_->Owner()->Get<CheckPoint>()) marker->mValue = cardInfo_->cardInfo_->cardID_;
    toggleTab_[HERO_TAB]->SetOn(true);
    if (!hero) return CardDisableInformation();

    if (TutorialManager::IsRunning(TutorialID::GradeupSpecialHero)) TutorialManager::Instance().HideEffects(true, false);
    ShowHero(*hero, cardInfo_->cardInfo_->cardImgeSpriteInfo_);
    // Grades count from 1 and the frames from 0, so grade 3 shows index 2. Without effectActive
    // the frame and stars stay as they are.
    if (effectActive) ShowGrade(hero->GRADE() - 1);
    ShowOffers();
    if (cardInfo_->IsUpgradeCardCount()) TutorialManager::Report(TutorialID::GradeupSpecialHero);
}

// A hero whom the player lacks: the values at level 100, the figure of the highest grade.
void PopupHeroDetail::CardDisableInformation()
{
    DataUserMgr& user = DataUserMgr::Instance();
    const auto best = user.GetMaxGradeCardInformation(*cardInfo_->cardInfo_);
    ShowHero(user.FindLevelHero(cardInfo_->cardInfo_->cardID_), (best ? best : cardInfo_->cardInfo_)->cardImgeSpriteInfo_);
    ShowGrade(int(upgradeEffect_.size()) - 1);
    // ShowOffers, which sets this, does not run for a hero whom the player lacks, so the former
    // hero's number must be cleared here.
    levelUpMax_ = 0;
}

void PopupHeroDetail::ShowHero(const DataHero& hero, const std::string& model)
{
    // Tribes count from 1, while backgrounds, lands and icons are lists from 0.
    const int tribe = hero.TRIBE() - 1;
    background_->sprite = CardPictures::At(backgroundImg_, tribe);
    Choice::Show(lands_, tribe);
    for (const auto& image : tribeImage_) image->sprite = CardPictures::At(tribeIcon_, tribe);
    TextTable::SetText(characterName_, cardInfo_->cardInfo_->cardNameID_);
    TextTable::SetText(characterDescription_, hero.DescID);
    photo_->sprite = CardPictures::Portrait(*cardInfo_->cardInfo_);
    ShowClass();
    ShowSkill(hero);
    ShowModel(model);
    ShowValues(hero);

    // Clears what a former growth has left. Gains and grade effects must therefore be switched on
    // after the hero is drawn, not before.
    for (const auto& effect : gradeEffect_) effect->SetActive(false);
    for (const auto& gain : gainText_) GUtil::SetActive(gain, false);
    LevelUpEffectDisable();
    // LevelUpEffectDisable spares this one, as it carries the level number. It is put into its
    // resting state before its animator stops, or it could freeze in mid-swell.
    levelupAni_[LevelNumber]->Play("Still");
    levelupAni_[LevelNumber]->SetEnabled(false);
}

void PopupHeroDetail::ShowGrade(int index)
{
    Choice::Show(upgradeEffect_, index);
    Choice::Show(stars_, index);
}

void PopupHeroDetail::ShowClass()
{
    // The word names both the sprite and the tip. A word that is not listed here leaves the tip
    // unchanged.
    static constexpr std::pair<std::string_view, int> tips[] = {{"dps", 400046}, {"tank", 400048}, {"heal", 400050}};
    const std::string& word = cardInfo_->cardInfo_->cardImgeSpriteFlag_;
    classSprite_->sprite = Sprites::Find("CommonComponentUI", word);
    for (const auto& [name, tip] : tips)
        if (name == word) tipClass_->SetIDDirect(tip, eDirect::Top, 1);
}

void PopupHeroDetail::ShowSkill(const DataHero& hero)
{
    const auto skills = UnitBaseSkillTableDatasManager::Instance().FindLstUnitBaseSkillTableData(hero);
    GUtil::SetActive(buffIcon_, !skills.empty());
    GUtil::SetActive(buffDescription_, !skills.empty());
    // Without this the tip of the former hero's skill would stay.
    if (skills.empty()) return tipSkill_->Clear();
    buffIcon_->sprite = Sprites::Find("HeroDetailIcon", skills[0]->mSkillIcon);
    TextTable::SetText(buffDescription_, skills[0]->mSkillInfoID);
    tipSkill_->SetIDDirect(skills[0]->mSkillNameID, eDirect::Top, 1);
}

void PopupHeroDetail::ShowModel(const std::string& name)
{
    if (herotemplate_) herotemplate_->Destroy();
    SceneObject* original = ResourcesManager::GetHeroTemplatesInfo(name);
    if (!original) return;
    herotemplate_ = GUtil::AddChildTemplate(character_, original, original->Name(), false);
    herotemplate_->SetFirstSibling();
    directingEffect_ = herotemplate_->Get<Animator>();
    // The figure's animator rests until Act enables it and sets a trigger. A figure without one is
    // allowed, as Act checks for that.
    if (directingEffect_) directingEffect_->SetEnabled(false);
}

PopupHeroDetail::Values PopupHeroDetail::ValuesOf(const DataHero& hero)
{
    // Rounded before they are compared, so gains match the numbers on screen: health from 10.4 to
    // 10.6 reads 10, then 11, with a gain of 1.
    return {hero.GetCombatPowerShow(), std::llrint(hero.Health), std::llrint(hero.Attack), std::llrint(hero.Defense)};
}

void PopupHeroDetail::ShowValues(const DataHero& hero)
{
    const Values values = ValuesOf(hero);
    // The labels must keep the order of ValuesOf: power, health, attack, defense. gainText_
    // follows the same order.
    const Ref<Text> labels[] = {totalCombatText_, healthTxt_, attackTxt_, defenceTxt_};
    for (size_t i = 0; i < values.size(); i++) labels[i]->SetText(ToStringExtensions::NumberString5(values[i], true));
    levelTxt_->SetText(std::to_string(hero.Level));
}
