// The catalogue of cards, and what it says about heroes and their grades.
#include "state/DataUserMgr.h"
#include "base/Random.h"
#include "foundation/ConstClass.h"
#include "rules/DataGlobal.h"
#include "rules/Recorder.h"
#include "rules/heroes/HeroDraw.h"
#include "rules/merge/CardCreateInformation.h"
#include "state/DataHero.h"
#include "tables/JsonTableMgr.h"
#include "tables/heroes/HeroTables.h"

#include <algorithm>

// Rebuilds the lists from the hero table. They share the same card objects, so a card found
// through one list is the very one in the others.
void DataUserMgr::LoadCardInfomationList()
{
    // Emptied first, or a second load would enter each card twice.
    for (auto* list : {&cardInformationList_, &cardNormalInformationList_, &cardSpecialInformationList_}) list->clear();
    cardSpecialInformationNoGradeList_.clear();
    cardSpecialInformationGradeList_.clear();
    for (const hero_tableData& row : JsonTableMgr::Instance().HeroTable())
    {
        const auto card = std::make_shared<CardInformation>(row.id_, row.hero_name_id_, row.sprite_name_, row.sprite_flag_,
            row.sprite_result_, row.sprite_info_, row.sprite_reward_);
        cardInformationList_.push_back(card);
        const eCharacterType kind = DataHero::GetIDToChar(row.id_);
        if (kind == eCharacterType::HeroNormal) cardNormalInformationList_.push_back(card);
        // From here on only special heroes are dealt with; the lists by grade and without grade
        // hold no others.
        if (kind != eCharacterType::HeroSpecial) continue;
        cardSpecialInformationList_.push_back(card);
        const Card& base = cardSpecialInformationNoGradeList_.FindKey(card->CARDNOGRADE());
        if (!base || card->cardID_ < base->cardID_) cardSpecialInformationNoGradeList_.TryAdd(card->CARDNOGRADE(), card);
    }
    // Has to follow the loop above, because GetCardInformation searches the list filled there. The
    // grade is stepped through int, as an enum class has no ++, and legendary is included.
    for (auto grade = eHeroGradeType::magic; grade <= eHeroGradeType::legendary; grade = eHeroGradeType(int(grade) + 1))
        for (const int heroid : HeroDraw::BornAt(grade)) cardSpecialInformationGradeList_.Add(grade, GetCardInformation(heroid));
    DataGlobal::MakeSpecialProbability();
}

// A linear search through the whole catalogue; nullptr for an unknown id.
std::shared_ptr<CardInformation> DataUserMgr::GetCardInformation(int cardid) const
{
    const auto card = std::find_if(
        cardInformationList_.begin(), cardInformationList_.end(), [=](const Card& known) { return known->cardID_ == cardid; });
    return card == cardInformationList_.end() ? nullptr : *card;
}

std::shared_ptr<CardInformation> DataUserMgr::GetCardInformation(int level, int cardgrade, bool ishighlight) const
{
    // Below HighLightLevel the wish for a shining card is ignored. Were that level 10, asking for
    // a shining card of level 9 would find the plain one.
    const bool isshining = ishighlight && level >= CardInformation::HighLightLevel;
    const auto card = std::find_if(cardInformationList_.begin(), cardInformationList_.end(), [=](const Card& known) {
        return known->cardGrade_ == cardgrade && known->cardLevel_ == level && known->isHighLight == isshining;
    });
    return card == cardInformationList_.end() ? nullptr : *card;
}

std::shared_ptr<CardInformation> DataUserMgr::BaseCard(int heroid) const
{
    // The grade is taken out of the id, so a hero's ids at different grades lead to the same
    // entry. The result is empty for heroes who are not special.
    return cardSpecialInformationNoGradeList_.FindKey(DataHero::MakeIDNoGrade(heroid));
}

// Cards with the same name id count as one hero. Of equal grades the first in the table stays, and
// the result is empty if no card bears the name.
std::shared_ptr<CardInformation> DataUserMgr::GetMaxGradeCardInformation(const CardInformation& card) const
{
    Card best;
    for (const Card& known : cardInformationList_)
        if (known->cardNameID_ == card.cardNameID_ &&
            (!best || DataHero::GetIDToGrade(known->cardID_) > DataHero::GetIDToGrade(best->cardID_)))
            best = known;
    return best;
}

int DataUserMgr::GetBaseGradeID(int heroid) const
{
    const Card base = BaseCard(heroid);
    // A hero without a base card keeps his own id, so GetBaseGrade gives him the grade that this
    // id says.
    return base ? base->cardID_ : heroid;
}

eHeroGradeType DataUserMgr::GetBaseGrade(int heroid) const { return DataHero::GetIDToGrade(GetBaseGradeID(heroid)); }

eHeroGradeType DataUserMgr::GetBaseGrade(const CardCreateInformation& card) const
{
    return card.cardInfo_ ? GetBaseGrade(card.cardInfo_->cardID_) : eHeroGradeType::none;
}

// Unlike its namesakes this one compares two cards.
bool DataUserMgr::GetBaseGrade(const CardCreateInformation& one, const CardCreateInformation& other) const
{
    // Both need a base card before grades are compared. Otherwise two empty cards would match, as
    // both give `none`, and heroes without a base card would be compared by their own grade.
    const auto isKnown = [this](
                             const CardCreateInformation& card) { return card.cardInfo_ && BaseCard(card.cardInfo_->cardID_); };
    return isKnown(one) && isKnown(other) && GetBaseGrade(one) == GetBaseGrade(other);
}

// One hero object is made at the first call and filled again at each later one. The reference
// therefore shows the hero asked for last; copy it to keep him.
const DataHero& DataUserMgr::FindLevelHero(int heroid)
{
    if (!mDataHero_ShowLevel) mDataHero_ShowLevel = std::make_shared<DataHero>();
    mDataHero_ShowLevel->SetHero(ConstClass::HERO_NONE_UID, GetBaseGradeID(heroid), ConstClass::HERO_SHOW_LEVEL);
    return *mDataHero_ShowLevel;
}

// The player's second level-10 card always shines.
bool DataUserMgr::IsHighLightCardInfomation() const
{
    // The count is 1 only until the second card is recorded, so ask before recording it. In that
    // case nothing is drawn; otherwise the buff plays into the odds.
    return DataGlobal::Recorder.CntNormalCardLevel(10) == 1 ||
        IsShiningDrawn(DataGlobal::Base, BuffValue(eDataBuff::getshinytier), Random::Shared());
}
