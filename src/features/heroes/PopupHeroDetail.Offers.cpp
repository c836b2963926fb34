// What the next grade and the next levels cost, and which of them the player can have.
#include "features/heroes/PopupHeroDetail.h"

#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "foundation/ToStringExtensions.h"
#include "merge/CardPictures.h"
#include "progress/stages/TribeLand.h"
#include "scene/TextTable.h"
#include "scene/UIUtil.h"
#include "state/DataHero.h"
#include "state/DataUserMgr.h"
#include "tables/JsonTableMgr.h"
#include "ui/widgets/TipTouchMessage.h"

namespace
{
constexpr int MaximumText = 400039;

// Enough is tested before the division, so a need of 0 gives a full gauge and not a division by
// zero. Owning 3 of 4 fills 0.75.
void ShowShare(Image& fill, int64_t owned, int64_t needed)
{
    fill.sprite = Sprites::Find("shapes", owned >= needed ? "gauge-moss" : "gauge-brook");
    fill.fillAmount = owned >= needed ? 1 : float(owned) / float(needed);
}
}

// Needs a hero whom the player owns, since Owned() is dereferenced unchecked; the callers test it
// first.
void PopupHeroDetail::ShowOffers()
{
    ShowGradeUp(*Owned());
    ShowLevelUp(*Owned());
    CheckLevelUpButton();
}

// The lane earns on behind the popup.
void PopupHeroDetail::OnFixedStep()
{
    if (!Owned() || IsCallWaiting("GradeUpTemplate")) return; // the new grade is about to be drawn
    DataUserMgr& user = DataUserMgr::Instance();
    // Gold, the tribe's stones and the copies can change while the popup is open, and prices and
    // buttons depend on them.
    if (offersFor_.Differs({user.Gold(), user.TribeStone(Owned()->eTribe), cardInfo_->cardCount_})) ShowOffers();
}

void PopupHeroDetail::ShowGradeUp(const DataHero& hero)
{
    constexpr int GradeUp = 400007, StonesOfNoTribe = 400018, FewCopies = 400040, FewStones = 400041, IsLegend = 400042; // texts
    const int copies = cardInfo_->cardCount_;
    const int64_t stones = DataUserMgr::Instance().TribeStone(hero.eTribe);
    int neededStones = 0, neededCopies = 0;
    const bool hasNext = JsonTableMgr::Instance().SpecialUpgrade(hero.ID, neededStones, neededCopies);

    cardCount_->SetText(Format("{0}/{1}", copies, neededCopies));
    cardCountImg_->sprite = CardPictures::Bust(*cardInfo_->cardInfo_);
    ShowShare(*cardCountFill_, copies, neededCopies);
    stonePiece_->SetText(Format("{0:#,0}/{1:#,0}", stones, neededStones));
    stonePieceImg_->sprite = TribeLand::Of(hero.eTribe).StoneSprite();
    ShowShare(*stonePieceFill_, stones, neededStones);
    // The tribe's number is added to the base text: tribe 2 gives 400020.
    tipStone_->SetIDDirect(StonesOfNoTribe + hero.TRIBE(), eDirect::Top, 1);

    TextTable::SetText(textTableUpgrade_, cardInfo_->IsMaxUpgrade() ? MaximumText : GradeUp);
    upgradeBtn_->SetInteractable(cardInfo_->IsUpgrade());
    // Missing copies are named before missing stones: with 3 of 5 copies the tip is FewCopies,
    // however few stones there are.
    if (hasNext) tipUpgrade_->SetIDDirect(copies < neededCopies ? FewCopies : FewStones, eDirect::Top, 1);
    else if (cardInfo_->IsMaxUpgrade()) tipUpgrade_->SetIDDirect(IsLegend, eDirect::Top, 1);
}

void PopupHeroDetail::ShowLevelUp(const DataHero& hero)
{
    constexpr int LittleGold = 400002, LevelUp = 400008, AtGradesLimit = 400043, AtLastLimit = 400044; // texts
    JsonTableMgr& tables = JsonTableMgr::Instance();
    int limit = 0;
    const bool isAtLimit = tables.SpecialLevelUp(hero.ID, limit) && hero.Level >= limit;
    // The limit of the present grade is not enough for the maximum text; the level must also have
    // reached the legendary limit.
    const bool isHighest = isAtLimit && hero.Level >= tables.SpecialLevelUpMax(eHeroGradeType::legendary);

    levelupGold_->SetText(Format("{0:#,0} / {1:#,0}", DataUserMgr::Instance().Gold(), hero.SpecialNextLevelGold()));
    TextTable::SetText(textTableLevelup_, isHighest ? MaximumText : LevelUp);
    levelupBtn_->SetInteractable(hero.IsLevelUp());
    // Below the limit the tip speaks of gold. At the limit it depends on whether the hero can
    // still rise in grade.
    tipLevelup_->SetIDDirect(!isAtLimit ? LittleGold : cardInfo_->IsMaxUpgrade() ? AtLastLimit : AtGradesLimit, eDirect::Top, 1);
}

void PopupHeroDetail::CheckLevelUpButton()
{
    constexpr int UpToLevel = 400037, Max = 400054; // texts
    const DataHero& hero = *Owned();
    int64_t gold = 0;
    // EnableSpecialLevel needs somewhere to put its gold, but the buttons take their prices from
    // SpecialAddLevelGold for their own step.
    levelUpMax_ = hero.EnableSpecialLevel(gold);
    const auto offer = [&](const Ref<Button>& button, int step, bool isShown) {
        GUtil::SetActive(button, isShown);
        UIUtil::SetUI_Text(button, "Cost/Price", ToStringExtensions::MoneyNumberString3(hero.SpecialAddLevelGold(step), true));
    };
    // With 45 levels to be had, the buttons for 10 and for the maximum are shown. With exactly 10
    // the maximum button would repeat the first, so it stays hidden. Below 10 all three are hidden
    // and limitText_ takes their place.
    offer(levelup10Btn_, 10, levelUpMax_ >= 10);
    offer(levelup100Btn_, 100, levelUpMax_ >= 100);
    offer(levelupMaxBtn_, levelUpMax_, levelUpMax_ > 10);
    TextTable::SetText(textTableLevelupmax_, Max, {levelUpMax_});
    GUtil::SetActive(limitText_, levelUpMax_ < 10);
    TextTable::SetText(limitText_, UpToLevel, {JsonTableMgr::Instance().SpecialLevelUpMax(hero.eGrade)});
}
