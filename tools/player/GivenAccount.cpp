/*
 * Turns the short description of an account into the JSON that signing in uses. Levels first
 * become card ids, then lane, board and owned heroes are made to agree, so that nobody fights with
 * a card he doesn't have. Fields that were left out are not written at all, and `more` comes last
 * and wins.
 */
#include "tools/player/GivenAccount.h"

#include "base/Json.h"
#include "rules/heroes/HeroId.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <stdexcept>

namespace
{
std::vector<int> Slots(std::vector<int> cards, size_t count)
{
    // The id of a merge card at level 0, so a level is simply added to it. Greater numbers are ids
    // already, and 0 stays an empty slot.
    constexpr int NoLevel = DataHeroBase::MakeID(eCharacterType::HeroNormal, eTribeType::none, eHeroGradeType::none, 0);
    cards.resize(count);
    for (int& card : cards)
        if (card > 0 && card < NoLevel) card += NoLevel;
    return cards;
}

// A merge card in the lane keeps its slot on the board.
std::vector<int> Board(const std::vector<int>& cards, const std::vector<int>& lane)
{
    std::vector<int> board = Slots(cards, 12);
    // Adds only what the board lacks: with one such card there and two in the lane, one more goes
    // into the first free slot. On a full board nothing is added.
    for (const int id : lane)
        if (const auto free = std::ranges::find(board, 0); free != board.end() &&
            DataHeroBase::GetIDToChar(id) == eCharacterType::HeroNormal &&
            std::ranges::count(board, id) < std::ranges::count(lane, id))
            *free = id;
    return board;
}

Json OwnedHeroes(std::vector<GivenAccount::Hero> heroes, const std::vector<int>& lane)
{
    for (const int id : lane)
        if (DataHeroBase::GetIDToChar(id) == eCharacterType::HeroSpecial &&
            std::ranges::count(heroes, id, &GivenAccount::Hero::id) == 0)
            heroes.push_back({id});
    Json owned = Json::array();
    // Numbers run from 1 without gaps, which is why Fields() can give size + 1 as the next one.
    for (const auto& [id, level, copies] : heroes)
        owned.push_back({{"iid", owned.size() + 1}, {"tid", id}, {"lev", level}, {"num", copies}});
    return owned;
}
}

std::string GivenAccount::Fields() const
{
    Json fields = {{"first_join", true}, {"attendance_taken", true}};
    if (tribe) fields["tribe"] = *tribe;
    if (stage)
    {
        // Lands up to the player's own get the best stage, the rest 0: tribe 3 at stage 128 gives
        // 127, 127, 127, 0.
        std::vector<int> best(size_t(std::clamp(tribe.value_or(1), 1, 4)), *stage - 1);
        best.resize(4);
        fields["stage"] = *stage;
        fields["best"] = best;
    }
    if (gold) fields["gold"] = *gold;
    if (dia) fields["dia"] = *dia;
    // Without given cards, the first card from the lane lands in slot 0, so looking there is
    // enough.
    if (const auto board = Board(cards, Slots(lane, 5)); !cards.empty() || board[0] != 0) fields["merge"] = board;
    if (!lane.empty()) fields["battle"] = Slots(lane, 5);
    if (const Json owned = OwnedHeroes(heroes, lane); !owned.empty())
    {
        fields["heroes"] = owned;
        fields["next_iid"] = owned.size() + 1;
    }
    if (tutorial)
    {
        std::vector<int> due{21, 22, 24}; // the free uses, by the tutorials that give them
        // With tutorial 23 next, 21 and 22 are over and only 24 stays due.
        std::erase_if(due, [this](int giver) { return giver < *tutorial; });
        fields["tutorial_id"] = *tutorial;
        fields["due"] = due;
    }

    std::string quoted = more;
    // Every single quote is replaced, so a text inside `more` can't contain an apostrophe.
    std::ranges::replace(quoted, '\'', '"');
    const Json others = ReadJson(quoted);
    if (!others.is_object()) throw std::runtime_error(more + " is no JSON object");
    fields.update(others);
    return fields.dump();
}
