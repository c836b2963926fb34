// The catalogue of cards, and the special heroes that the player owns.
#include "base/random.h"
#include "merge/rules/cardcreateinformation.h"
#include "state/datahero.h"
#include "state/datausermgr.h"
#include "state/rules/dataglobal.h"
#include "state/rules/database.h"
#include "state/rules/recorder.h"
#include "state/rules/tablebuff.h"
#include "tables/heroes/herotables.h"
#include "tables/jsontablemgr.h"

#include <algorithm>

// ---- the catalogue ----

void DataUserMgr::LoadCardInfomationList()
{
    // Everything is emptied first, so that a second load does not double the catalogue.
    for (auto* list : {&cardInformationList_, &cardNormalInformationList_, &cardSpecialInformationList_}) list->clear();
    cardSpecialInformationNoGradeList_.clear();
    cardSpecialInformationGradeList_.clear();
    for (const hero_tableData& row : JsonTableMgr::Instance().HeroTable())
    {
        const auto card = std::make_shared<CardInformation>(row.id_, row.hero_name_id_, row.sprite_name_, row.sprite_flag_,
            row.sprite_result_, row.sprite_info_, row.sprite_reward_);
        cardInformationList_.push_back(card);
        // The id alone decides the kind. Cards that are neither normal nor special stay in the
        // full list only.
        const eCharacterType kind = DataHero::GetIDToChar(row.id_);
        if (kind == eCharacterType::HeroNormal) cardNormalInformationList_.push_back(card);
        if (kind != eCharacterType::HeroSpecial) continue;
        cardSpecialInformationList_.push_back(card);
        // A card is put forward for its family when the family has none yet or when its id is
        // lower than that of the one kept.
        const Card& base = cardSpecialInformationNoGradeList_.FindKey(card->CARDNOGRADE());
        if (!base || card->cardID_ < base->cardID_) cardSpecialInformationNoGradeList_.TryAdd(card->CARDNOGRADE(), card);
    }
    // This has to wait until all rows are read, because a later row may still bring a lower id for
    // a family.
    for (const auto& [family, base] : cardSpecialInformationNoGradeList_)
        cardSpecialInformationGradeList_.Add(DataHero::GetIDToGrade(base->cardID_), base);
    // The list is ordered by rising grade, whatever the order of the rows in the table.
    cardSpecialInformationGradeList_.SortCompare([](const auto& a, const auto& b) { return a.key <=> b.key; });
    // This comes last, when all the lists above are complete.
    DataGlobal::MakeSpecialProbability();
}

std::shared_ptr<CardInformation> DataUserMgr::GetCardInformation(int cardid) const
{
    // A linear search through the whole catalogue; an unknown id gives null, which callers have to
    // test for.
    const auto card = std::find_if(cardInformationList_.begin(), cardInformationList_.end(), [=](const Card& known) { return known->cardID_ == cardid; });
    return card == cardInformationList_.end() ? nullptr : *card;
}

std::shared_ptr<CardInformation> DataUserMgr::GetCardInformation(int level, int cardgrade, bool ishighlight) const
{
    // A wish to shine is dropped below HighLightLevel, so that level 9 with ishighlight still
    // finds the plain card instead of nothing.
    const bool isshining = ishighlight && level >= CardInformation::HighLightLevel;
    const auto card = std::find_if(cardInformationList_.begin(), cardInformationList_.end(), [=](const Card& known) {
        return known->cardGrade_ == cardgrade && known->cardLevel_ == level && known->isHighLight == isshining;
    });
    return card == cardInformationList_.end() ? nullptr : *card;
}

std::shared_ptr<CardInformation> DataUserMgr::BaseCard(int heroid) const
{
    // The id may be of any grade, because the grade is taken out before the search. The result is
    // null when the catalogue lacks the family.
    return cardSpecialInformationNoGradeList_.FindKey(DataHero::MakeIDNoGrade(heroid));
}

eHeroGradeType DataUserMgr::GetBaseGrade(int heroid) const
{
    // When the family is unknown, the grade is read from the given id itself.
    const Card base = BaseCard(heroid);
    return DataHero::GetIDToGrade(base ? base->cardID_ : heroid);
}

// The player's second level-10 card always shines.
bool DataUserMgr::IsHighLightCardInfomation() const
{
    // With exactly one level-10 card on record the answer is true at once and no random number is
    // drawn. Otherwise the shiny-tier buff goes into the draw.
    return DataGlobal::Recorder.CntNormalCardLevel(10) == 1
        || IsShiningDrawn(DataGlobal::Base, BuffValue(eDataBuff::getshinytier), Random::Shared());
}

// ---- special heroes ----

void DataUserMgr::AddSpecialCard(const OwnedCard& card)
{
    // A null card is dropped here, since the sort and the searches below use every entry without a
    // test.
    if (!card) return;
    spMergecardList_.push_back(card);
    // Both lists share the same card object, so a change made through one is seen through the
    // other.
    spNewMergecardList_.push_back(card);
    SortSpecialCard();
}

void DataUserMgr::SortSpecialCard()
{
    // Each value is worked out once and kept beside its card, so it cannot change while the sort
    // compares.
    std::vector<std::pair<int64_t, OwnedCard>> sorted;
    for (const OwnedCard& card : spMergecardList_)
    {
        // The hero's state is reset before the sort value is read, so that the order rests on the
        // fresh state.
        if (card->dataHero_) card->dataHero_->ResetState();
        sorted.emplace_back(card->GetSortValue(), card);
    }
    // Higher values come first, and cards of equal value keep their present order, so repeated
    // sorting does not shuffle them.
    std::stable_sort(sorted.begin(), sorted.end(), [](const auto& a, const auto& b) { return a.first > b.first; });
    // The result is written over the old entries. That fits because sorted holds exactly one entry
    // for each card.
    std::transform(sorted.begin(), sorted.end(), spMergecardList_.begin(), [](const auto& card) { return card.second; });
}

std::shared_ptr<CardCreateInformation> DataUserMgr::FindSpecialCard(int heroid) const
{
    // Id 0 stands for no hero and is never found. Of several cards with the same id, the first in
    // sort order is returned.
    for (const OwnedCard& card : spMergecardList_)
        if (heroid != 0 && card->cardInfo_ && card->cardInfo_->cardID_ == heroid) return card;
    return nullptr;
}

std::shared_ptr<CardCreateInformation> DataUserMgr::FindSpecialCardUID(int64_t herouid) const
{
    // As with the hero id, 0 finds nothing.
    for (const OwnedCard& card : spMergecardList_)
        if (herouid != 0 && card->CardUID_ == herouid) return card;
    return nullptr;
}

std::vector<int> DataUserMgr::SpecialHeroIds() const
{
    std::vector<int> ids;
    // The ids keep the sort order. Cards without cardInfo_ are left out, so there may be fewer ids
    // than SpecialCount says.
    for (const OwnedCard& card : spMergecardList_)
        if (card->cardInfo_) ids.push_back(card->cardInfo_->cardID_);
    return ids;
}

// ---- buffs ----

float DataUserMgr::BuffValue(eDataBuff edatabuff) const
{
    // The player's own buff is stored as a level, and its value is looked up in the table.
    const int level = Buff.BuffValue(edatabuff);
    const auto row = DataGlobal::LstTableBuff.Find(edatabuff, [=](const std::shared_ptr<TableBuff>& buff) { return buff->level == level; });
    // Level 0 or a level without a row adds nothing, and the album's share still counts. With 5
    // from albums and a row worth 10, the result is 15.
    return DataGlobal::HeroAlbumBuffValue(edatabuff) + (level > 0 && row ? row->value : 0);
}
