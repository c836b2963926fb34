/*
 * Builds a card from a catalogue entry, an id of its own and a count, and keeps the hero object on
 * it in step with that entry. The ways of making a card meet in Make, which sets the fields before
 * it creates the hero from them. Levels and grades grow the other way round: the hero changes
 * first, and TakeHero brings its id and level back to the card. Entries are shared pointers, so a
 * level written through one is seen by its other holders.
 */
#include "rules/merge/CardCreateInformation.h"

#include "base/Log.h"
#include "foundation/ConstUtil.h"
#include "state/DataHero.h"
#include "state/DataUserMgr.h"
#include "tables/JsonTableMgr.h"

#include <algorithm>

// ---- making ----

void CardCreateInformation::Make(std::shared_ptr<CardInformation> entry, int64_t carduid, int count)
{
    // A null entry leaves the card as it was, with its former entry, id and hero.
    if (!entry) return LogWarning("a card was asked for that the hero table lacks; none is made");
    cardInfo_ = std::move(entry);
    // -1 asks for a fresh id. Id and entry must be set before MakeDataHero, which makes no hero
    // while either is missing.
    CardUID_ = carduid == -1 ? ConstUtil::UniqueID() : carduid;
    cardCount_ = count;
    MakeDataHero();
    ResetDataHero();
}

void CardCreateInformation::MakeFirst(int level, CardInformation::CARD_GRADE kind, bool)
{
    SetMake(level, kind, IsHighLight(level) && DataUserMgr::Instance().IsHighLightCardInfomation());
}

void CardCreateInformation::SetMake(int level, CardInformation::CARD_GRADE kind, bool isshining)
{
    // For a special level nothing is made, so a new card stays without cardInfo_.
    if (!IsSpecial(level)) Make(DataUserMgr::Instance().GetCardInformation(level, kind, isshining), -1, 1);
}

void CardCreateInformation::MakeFirst(int cardid, int64_t carduid)
{
    Make(DataUserMgr::Instance().GetCardInformation(cardid), carduid, 1);
}
void CardCreateInformation::MakeFirst(const std::shared_ptr<CardInformation>& entry) { Make(entry, -1, 1); }
void CardCreateInformation::MakeFirst(const std::shared_ptr<CardInformation>& entry, int count) { Make(entry, -1, count); }
void CardCreateInformation::MakeFirst(const std::shared_ptr<CardInformation>& entry, int64_t carduid) { Make(entry, carduid, 1); }

void CardCreateInformation::MakeCardCreateInformation(const CardInformationPos& saved)
{
    MakeCardCreateInformation(
        saved.cardUID_, saved.cardId, saved.cardLevel, saved.cardCount_, saved.isUsed ? saved.slotIndex_ : -1);
}

void CardCreateInformation::MakeCardCreateInformation(int64_t uid, int cardid, int level, int num, int battlepos)
{
    const auto entry = DataUserMgr::Instance().GetCardInformation(cardid);
    // The level goes into the entry first, because Make creates the hero from it.
    if (entry && entry->cardGrade_ == CardInformation::SPECIAL) entry->cardLevel_ = level;
    // A saved uid of 0 would leave the card without a hero, so it is swapped for a fresh id.
    Make(entry, uid == 0 ? -1 : uid, num);
    slotIndex_ = std::max(-1, battlepos);
}

CardInformationPos::CardInformationPos(int cardpos, const CardCreateInformation& card)
    : cardPos(cardpos),
      cardUID_(card.CardUID_),
      cardCount_(card.cardCount_),
      slotIndex_(card.slotIndex_)
{
    if (!card.cardInfo_) return;
    cardId = card.cardInfo_->cardID_;
    cardGrade = card.cardInfo_->cardGrade_;
    cardLevel = card.cardInfo_->cardLevel_;
}

// The level comes from the number within the card id, capped at HighLightLevel. Place 0 is a real
// slot, so isUsed is true from 0 up and false for -1.
CardInformationPos::CardInformationPos(int cardpos, int cardid, int cardcount, CardInformation::CARD_GRADE kind, int battlepos)
    : cardGrade(kind),
      cardId(cardid),
      cardLevel(std::min(CardInformation::HighLightLevel, DataHeroBase::GetIDToNumber(cardid))),
      cardPos(cardpos),
      isUsed(battlepos >= 0),
      cardCount_(cardcount),
      slotIndex_(battlepos)
{
}

// ---- the hero on the card ----

std::shared_ptr<DataHero> CardCreateInformation::CreateDataHero() const
{
    return CardUID_ == 0 || !cardInfo_ ? nullptr
                                       : std::make_shared<DataHero>(CardUID_, cardInfo_->cardID_, cardInfo_->GetLevel());
}

void CardCreateInformation::MakeDataHero() { dataHero_ = CreateDataHero(); }

void CardCreateInformation::ResetDataHero()
{
    if (dataHero_) dataHero_->ResetHero();
}

bool CardCreateInformation::IsDeathHero() const { return dataHero_ && dataHero_->IsPlayDeath; }

int64_t CardCreateInformation::GetSortValue()
{
    // The hero is made on first need; a card that can't have one sorts by its entry, or as 0
    // without an entry.
    if (!dataHero_) MakeDataHero();
    if (dataHero_) return dataHero_->GetSortValue();
    return cardInfo_ ? cardInfo_->GetSortValue() : 0;
}

// ---- growth ----

bool CardCreateInformation::ChangeID(int cardid)
{
    const auto entry = DataUserMgr::Instance().GetCardInformation(cardid);
    // Ids only go up: with card id 105, a request for 105 or 104 is refused and changes nothing.
    if (!cardInfo_ || cardInfo_->cardID_ >= cardid || !entry) return false;
    // Read before the entry is replaced, since the new one brings its own level.
    const int level = cardInfo_->GetLevel();
    cardInfo_ = entry;
    cardInfo_->cardLevel_ = level;
    if (dataHero_) dataHero_->SetHero(CardUID_, cardid, level);
    else MakeDataHero();
    return true;
}

// The catalogue's card of a special hero bears the level of the player's own.
void CardCreateInformation::TakeHero()
{
    // The hero may have a new id by now, so its entry is looked up again; if there is none, the
    // old entry stays and takes the level. Callers have checked dataHero_.
    if (const auto entry = DataUserMgr::Instance().GetCardInformation(dataHero_->ID)) cardInfo_ = entry;
    cardInfo_->cardLevel_ = dataHero_->Level;
    DataUserMgr::Instance().SortSpecialCard();
}

void CardCreateInformation::InitLevel()
{
    if (!dataHero_) return;
    dataHero_->InitLevel();
    TakeHero();
}

void CardCreateInformation::SetLevelUp(int level)
{
    if (!dataHero_) return;
    dataHero_->SetLevelUp(level);
    TakeHero();
}

void CardCreateInformation::SetGradeUp(int heroid)
{
    if (!dataHero_) return;
    dataHero_->ChangeID(heroid);
    TakeHero();
}

void CardCreateInformation::SetGradeUp(eHeroGradeType egrade)
{
    if (!dataHero_) return;
    dataHero_->SetGradeUp(egrade);
    TakeHero();
}

bool CardCreateInformation::IsUpgrade() const { return dataHero_ && dataHero_->IsUpgrade(cardCount_); }

bool CardCreateInformation::IsUpgradeCardCount() const
{
    // Only the number of cards is compared; the stones are filled in but don't count here.
    int stones = 0, needed = 0;
    return dataHero_ && JsonTableMgr::Instance().SpecialUpgrade(dataHero_->ID, stones, needed) && cardCount_ >= needed;
}

bool CardCreateInformation::IsMaxUpgrade() const { return dataHero_ && dataHero_->eGrade >= eHeroGradeType::legendary; }
bool CardCreateInformation::IsLevelUp() const { return dataHero_ && dataHero_->IsLevelUp(); }
