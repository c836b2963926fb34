// One card: on the board, in the lane or among the player's special heroes. Cards are shared objects; two are the same card
// when their CardUID is the same.
#pragma once

#include "base/Fields.h"
#include "rules/merge/CardInformation.h"

#include <cstdint>
#include <memory>

struct CardInformationPos;
class DataHero;

class CardCreateInformation
{
public:
    std::shared_ptr<CardInformation> cardInfo_; // shared by all cards of the id; none only while the card was never made
    int64_t CardUID_ = 0;                       // 0: no card
    std::shared_ptr<DataHero> dataHero_;
    int32_t cardCount_ = 0;  // copies; 1 on the board
    int32_t slotIndex_ = -1; // its place in the lane when it was loaded, or -1; where it stands now, the deck knows

    static bool IsHighLight(int level) { return level == CardInformation::HighLightLevel; }
    static bool IsSpecial(int level) { return level == CardInformation::dummyMergeMaxLevel; }
    bool IsHighLight() const { return cardInfo_ && cardInfo_->isHighLight; }
    eTribeType GetTribeType() const { return cardInfo_ ? DataHeroBase::GetIDToTribe(cardInfo_->cardID_) : eTribeType::none; }

    // Makes the card anew with a fresh number, unless one is given. What the catalogue lacks leaves the card as it is.
    void MakeFirst(int level, CardInformation::CARD_GRADE kind, bool isshining); // at level 10 a draw decides who shines
    void SetMake(int level, CardInformation::CARD_GRADE kind, bool isshining);
    void MakeFirst(int cardid, int64_t carduid); // -1: a fresh number. Beware of a plain -1, which is an int
    void MakeFirst(const std::shared_ptr<CardInformation>& entry);
    void MakeFirst(const std::shared_ptr<CardInformation>& entry, int count);
    void MakeFirst(const std::shared_ptr<CardInformation>& entry, int64_t carduid);
    void MakeCardCreateInformation(const CardInformationPos& saved);
    void MakeCardCreateInformation(int64_t uid, int cardid, int level, int num, int battlepos);

    void MakeDataHero();
    std::shared_ptr<DataHero> CreateDataHero() const; // for decks that need a hero of their own
    void ResetDataHero();                             // full health
    bool IsDeathHero() const;
    bool IsUsedHero() const { return slotIndex_ != -1; } // it stood in the lane when it was loaded

    // Growth of a special hero.
    bool ChangeID(int cardid); // only upwards
    void InitLevel();
    void SetLevelUp(int level);
    void SetGradeUp(int heroid);
    void SetGradeUp(eHeroGradeType egrade);
    bool IsUpgrade() const;
    bool IsUpgradeCardCount() const;
    bool IsMaxUpgrade() const;
    bool IsLevelUp() const;
    int64_t GetSortValue();

private:
    void Make(std::shared_ptr<CardInformation> entry, int64_t carduid, int count);
    void TakeHero();
};

// Where a card was, to put it there again.
struct CardInformationPos
{
    CardInformation::CARD_GRADE cardGrade = CardInformation::NORMAL;
    int32_t cardId = 0;
    int32_t cardLevel = 1;
    int32_t cardPos = 0; // slot of the board, or place among the special heroes
    bool isUsed = false; // stands in the lane
    int64_t cardUID_ = 0;
    int32_t cardCount_ = 0;
    int32_t slotIndex_ = -1;

    CardInformationPos() = default;
    CardInformationPos(int cardpos, const CardCreateInformation& card);
    CardInformationPos(int cardpos, int cardid, int cardcount, CardInformation::CARD_GRADE kind, int battlepos);

    FIELDS(cardGrade, cardId, cardLevel, cardPos, isUsed, cardUID_, cardCount_, slotIndex_)
};
