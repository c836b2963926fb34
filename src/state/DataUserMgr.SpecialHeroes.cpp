// The special heroes that the player owns: one card a family, with its copies.
#include "state/DataUserMgr.h"
#include "battle/lane/UnitBaseManager.h"
#include "merge/MergeManager.h"
#include "state/DataHero.h"
#include "state/UnitBaseData.h"
#include "ui/main/MainMenuManager.h"

#include <algorithm>

namespace
{
// A card without a catalogue entry counts as id 0. The finders turn down an asked id of 0, so such
// a card cannot come back as a match.
int IdOf(const std::shared_ptr<CardCreateInformation>& card) { return card->cardInfo_ ? card->cardInfo_->cardID_ : 0; }

// Answers false for an empty list. Each card is dereferenced unchecked, so no null may stand in
// the lists; AddSpecialCard(const OwnedCard&) keeps them out.
template<class Test> bool IsAny(const std::vector<std::shared_ptr<CardCreateInformation>>& cards, const Test& test)
{
    return std::any_of(cards.begin(), cards.end(), [&](const auto& card) { return test(*card); });
}
}

// ---- grants ----

void DataUserMgr::AddHero(int heroid, int64_t herouid, int heroaddcnt, int herocnt)
{
    // The kind of the id decides which arguments count: herouid and herocnt for a special hero,
    // heroaddcnt for a merge card. An id of another kind changes nothing.
    const eCharacterType kind = DataHero::GetIDToChar(heroid);
    if (kind == eCharacterType::HeroSpecial) AddSpecialCard(heroid, herouid, herocnt);
    if (kind != eCharacterType::HeroNormal) return;
    RewardList cards;
    // A negative count becomes 0 and yields no card; MakeCard sets the upper bound.
    cards.Add(heroid, TableReward::Pack(eRewardMulti::none, std::max(0, heroaddcnt)));
    for (const Card& card : TableReward::MakeCard(cards)) RestoreCardLst.push_back(card);
    // While no merge manager exists, the cards simply stay in RestoreCardLst.
    if (MergeManager::_isCreated()) MergeManager::Instance().EmptySlotAutoMakeCard();
}

// Both lists hold the same object, so a later change of grade or copies shows in the list of new
// cards too.
void DataUserMgr::AddSpecialCard(const OwnedCard& card)
{
    if (!card) return;
    spMergecardList_.push_back(card);
    spNewMergecardList_.push_back(card);
    SortSpecialCard();
}

void DataUserMgr::AddSpecialCard(int heroid, int64_t herouid, int herocnt)
{
    if (DataHero::GetIDToChar(heroid) != eCharacterType::HeroSpecial) return;
    // The search leaves the grade out. Searching by the exact id would miss a hero owned at
    // another grade and give his family a second card.
    const OwnedCard card = FindSpecialCardNoGrade(heroid);
    if (!card)
    {
        const auto first = std::make_shared<CardCreateInformation>();
        first->MakeFirst(heroid, herouid);
        if (!first->cardInfo_) return; // unknown to the hero table
        // With -1 the count that MakeFirst gave stays.
        if (herocnt != -1) first->cardCount_ = herocnt;
        return AddSpecialCard(first);
    }

    // On true the card now has another id, so the order, the figure in the lane and the menu slot
    // must follow. The lane is touched only if the hero has a place in its deck, and both managers
    // only if they exist.
    if (card->ChangeID(heroid))
    {
        SortSpecialCard();
        const int place = UnitBaseData::Instance().FindMDeckBattle(card);
        if (place >= 0 && UnitBaseManager::_isCreated()) UnitBaseManager::Instance().ChangeZOrnaHeroData(place, card);
        if (MainMenuManager::_isCreated()) MainMenuManager::Instance().SpecialSlotInfoUpdate(card);
    }
    // A herocnt other than -1 is the new total, not an addition: with 3 copies, -1 gives 4 and 7
    // gives 7.
    card->cardCount_ = herocnt == -1 ? card->cardCount_ + 1 : herocnt;
}

void DataUserMgr::SortSpecialCard()
{
    // The sort value is taken once for each card and kept beside it, so the comparisons don't work
    // it out again.
    std::vector<std::pair<int64_t, OwnedCard>> sorted;
    for (const OwnedCard& card : spMergecardList_)
    {
        // The reset comes before GetSortValue, so the value is taken from a hero in his reset
        // state. A card may lack a hero.
        if (card->dataHero_) card->dataHero_->ResetState();
        sorted.emplace_back(card->GetSortValue(), card);
    }
    // Stable, so cards of equal value keep their order from one sort to the next.
    std::stable_sort(sorted.begin(), sorted.end(), [](const auto& a, const auto& b) { return a.first > b.first; });
    // Writes over the old places; both lists have the same length, so nothing has to grow.
    std::transform(sorted.begin(), sorted.end(), spMergecardList_.begin(), [](const auto& card) { return card.second; });
}

void DataUserMgr::ResetSpecialCard()
{
    for (const OwnedCard& card : spMergecardList_) card->ResetDataHero();
}

// Compares pointers, not ids: pass the very card from the list. A card that is not in it changes
// nothing.
void DataUserMgr::RemoveNewSpecialCard(const OwnedCard& card) { std::erase(spNewMergecardList_, card); }

std::string DataUserMgr::MakeStringRestoreCardLst() const
{
    RewardList cards;
    // Each waiting card goes in with a count of 1, and AddMakeRewardHero then gathers them into
    // the counts that are written.
    for (const Card& card : RestoreCardLst) cards.Add(card->cardID_, TableReward::Pack(eRewardMulti::none, 1));
    RewardList counts;
    TableReward::AddMakeRewardHero(cards, counts);
    return TableReward::MakeString(counts);
}

// ---- finding ----

std::shared_ptr<CardCreateInformation> DataUserMgr::FindSpecialCard(int heroid) const
{
    // The id includes the grade, so an id from before a grade-up no longer finds the hero;
    // FindSpecialCardNoGrade still does.
    for (const OwnedCard& card : spMergecardList_)
        if (heroid != 0 && IdOf(card) == heroid) return card;
    return nullptr;
}

std::shared_ptr<CardCreateInformation> DataUserMgr::FindSpecialCardNoGrade(int heroid) const
{
    for (const OwnedCard& card : spMergecardList_)
        if (heroid != 0 && DataHero::MakeIDNoGrade(IdOf(card)) == DataHero::MakeIDNoGrade(heroid)) return card;
    return nullptr;
}

std::shared_ptr<CardCreateInformation> DataUserMgr::FindSpecialCardUID(int64_t herouid) const
{
    // A uid of 0 finds nothing, even if a card carries 0.
    for (const OwnedCard& card : spMergecardList_)
        if (herouid != 0 && card->CardUID_ == herouid) return card;
    return nullptr;
}

// Returns the owned cards themselves, in the order of the owned list; changing one changes the
// player's card.
std::vector<std::shared_ptr<CardCreateInformation>> DataUserMgr::FindTribeSpecialCard(eTribeType etribe) const
{
    std::vector<OwnedCard> found;
    for (const OwnedCard& card : spMergecardList_)
        if (card->GetTribeType() == etribe) found.push_back(card);
    return found;
}

std::vector<std::shared_ptr<CardInformation>> DataUserMgr::FindNoGetList() const
{
    // Goes through the catalogue's families and keeps each one that no owned card belongs to, so
    // the result follows the catalogue's order and shows the lowest grade.
    std::vector<Card> missing;
    for (const auto& [family, base] : cardSpecialInformationNoGradeList_)
        if (!IsAny(spMergecardList_,
                [&](const CardCreateInformation& card) { return card.cardInfo_ && card.cardInfo_->CARDNOGRADE() == family; }))
            missing.push_back(base);
    return missing;
}

// The reference leads to a member that each call empties and refills. Copy the ids if they must
// outlast the next call, and don't add heroes through this list.
const std::vector<int>& DataUserMgr::SpecialHeroIds() const
{
    specialHeroIds_.clear();
    for (const OwnedCard& card : spMergecardList_)
        if (card->cardInfo_) specialHeroIds_.push_back(card->cardInfo_->cardID_);
    return specialHeroIds_;
}

int DataUserMgr::GetHighestSpecialCardLevel() const
{
    // Stays 0 when no special hero is owned.
    int level = 0;
    for (const OwnedCard& card : spMergecardList_)
        if (card->cardInfo_) level = std::max(level, card->cardInfo_->cardLevel_);
    return level;
}

// ---- questions ----

bool DataUserMgr::IsSpecialCardBelowGrade(int heroid) const { return IsOwnedAtGrade(SpecialHeroIds(), heroid); }

bool DataUserMgr::IsNewSpecialCard(int heroid) const
{
    return IsAny(spNewMergecardList_,
        [=](const CardCreateInformation& card) { return card.cardInfo_ && card.cardInfo_->cardID_ == heroid; });
}

bool DataUserMgr::IsSpecialUpgrade() const
{
    return IsAny(spMergecardList_, [](const CardCreateInformation& card) { return card.IsUpgrade(); });
}

bool DataUserMgr::IsSpecialUpgrade(int heroid) const
{
    // Wants the exact id: a hero owned at another grade answers false, just like one that is not
    // owned.
    const OwnedCard card = FindSpecialCard(heroid);
    return card && card->IsUpgrade();
}

bool DataUserMgr::IsSpecialUpgradeCardCount() const
{
    return IsAny(spMergecardList_, [](const CardCreateInformation& card) { return card.IsUpgradeCardCount(); });
}

bool DataUserMgr::IsSpecialUpgradeCardCountAndGrade() const
{
    // Leaves out heroes at their highest grade, who may still have copies enough.
    return IsAny(
        spMergecardList_, [](const CardCreateInformation& card) { return card.IsUpgradeCardCount() && !card.IsMaxUpgrade(); });
}

bool DataUserMgr::IsSpecialLevelUp() const
{
    return IsAny(spMergecardList_, [](const CardCreateInformation& card) { return card.IsLevelUp(); });
}

bool DataUserMgr::IsSpecialLevelUp(int heroid) const
{
    const OwnedCard card = FindSpecialCard(heroid);
    return card && card->IsLevelUp();
}

bool DataUserMgr::IsNotUsedHero() const
{
    const auto fights = [](const OwnedCard& card) { return UnitBaseData::Instance().IsFindMDeckBattle(card); };
    // With no special heroes all_of is true, so the answer is false: nobody is left idle.
    return !std::ranges::all_of(spMergecardList_, fights);
}

bool DataUserMgr::HaveUpgradeCard() const
{
    return IsAny(spMergecardList_, [this](const CardCreateInformation& card) {
        // Compares the present grade with the lowest of the family, so a hero whose family starts
        // at a high grade doesn't count until he has risen above it.
        return card.cardInfo_ && DataHero::GetIDToGrade(card.cardInfo_->cardID_) > GetBaseGrade(card);
    });
}

bool DataUserMgr::IsFirstSpecialCard() const
{
    // The size is tested first, which makes front() valid. A second copy of the only hero already
    // ends the first-card state.
    if (spMergecardList_.size() != 1 || spMergecardList_.front()->cardCount_ != 1) return false;
    const UnitBaseData& battle = UnitBaseData::Instance();
    return battle.IsEmptyDeck() && !battle.IsFindMDeck(spMergecardList_.front());
}

bool DataUserMgr::IsFirstSpecialCardUpgrade() const
{
    return std::count_if(
               spMergecardList_.begin(), spMergecardList_.end(), [](const OwnedCard& card) { return card->IsUpgrade(); }) == 1;
}
