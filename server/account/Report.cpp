/*
 * Turns the texts in which the game reports its cards, board and lane into account fields. Unknown
 * cards are dropped or become 0, and stages are brought into range, so that what is stored can be
 * given back later.
 */
#include "server/account/Report.h"

#include "base/Text.h"
#include "server/account/Standing.h"

namespace
{
template<size_t N> std::array<int32_t, N> Existing(const std::vector<int>& ids)
{
    std::array<int32_t, N> cards{};
    // Ids beyond N are ignored and places without an id stay 0, so a card keeps its position.
    for (size_t i = 0; i < std::min(N, ids.size()); i++) cards[i] = IsInHeroTable(ids[i]) ? ids[i] : 0;
    return cards;
}
}

std::vector<int> ReadIds(std::string_view text)
{
    std::vector<int> ids;
    for (const std::string_view id : Split(text, ',')) ids.push_back(GUtil::StringToInt(id));
    return ids;
}

std::vector<CardCount> ReadCards(std::string_view text)
{
    std::vector<CardCount> cards;
    for (const std::string_view entry : Split(text, ','))
    {
        const auto parts = Split(entry, '=');
        // An entry without a number is one card: "1000004" counts as "1000004=1".
        const CardCount card{GUtil::StringToInt(parts[0]), parts.size() > 1 ? GUtil::StringToLong(parts[1]) : 1};
        if (card.count > 0 && IsInHeroTable(card.id)) cards.push_back(card);
    }
    return cards;
}

void StoreBoard(Account& account, const std::vector<int>& merge, std::string_view extra)
{
    account.merge = Existing<12>(merge);
    account.extra = ReadCards(extra);
}

void StoreLane(Account& account, const std::vector<int>& battle, int tribe, int stage, int best)
{
    account.battle = Existing<5>(battle);
    // The battle cards are stored already; a wrong tribe leaves the former tribe, stage and best
    // as they were.
    if (tribe < 1 || tribe > 4) return;
    account.tribe = tribe;
    account.stage = std::clamp(stage, 1, Account::HighestStage);
    int32_t& highest = account.best[size_t(tribe - 1)];
    highest = std::max(highest, std::min(best, Account::HighestStage));
}
