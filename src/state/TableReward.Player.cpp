// Reward lists turned into what the player gets.
#include "rules/TableReward.h"
#include "rules/DataGlobal.h"
#include "rules/TableItem.h"
#include "rules/merge/CardCreateInformation.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"

#include <algorithm>

namespace
{
// A broken reply must not fill the memory with cards.
int64_t CardsIn(int64_t value) { return std::clamp<int64_t>(TableReward::MakeRewardCnt(value), 0, 10'000); }
}

// Amounts grow with the stage that the server has been told, not with the newest one, so what is
// shown agrees with what it pays.
int64_t TableReward::MakeRewardCnt(int64_t value) { return MakeRewardCnt(value, UnitBaseData::Instance().ToldStage()); }

// The key of each entry is the worked-out amount, not the item id. Ids that the item table lacks
// are left out.
KeyPairOfList<int64_t, std::shared_ptr<TableItem>> TableReward::MakeItem(const RewardList& lstitem)
{
    KeyPairOfList<int64_t, std::shared_ptr<TableItem>> items;
    for (const auto& [id, value] : lstitem)
        if (const auto& item = DataGlobal::LstTableItem.FindKey(id)) items.Add(MakeRewardCnt(value), item);
    return items;
}

// Puts the same catalogue entry in as often as it counts: 3 gives three pointers to one object, so
// nobody may alter a card from this list. CardsIn bounds the count: -5 gives none, 50,000 gives
// 10,000. Unknown ids are skipped.
std::vector<std::shared_ptr<CardInformation>> TableReward::MakeCard(const RewardList& lsthero)
{
    std::vector<std::shared_ptr<CardInformation>> cards;
    for (const auto& [id, value] : lsthero)
        if (const auto card = DataUserMgr::Instance().GetCardInformation(id))
            cards.insert(cards.end(), size_t(CardsIn(value)), card);
    return cards;
}

// A special hero comes as one card with its copies, a merge card as often as it counts.
std::vector<std::shared_ptr<CardCreateInformation>> TableReward::MakeCardCreate(const RewardList& lsthero)
{
    std::vector<std::shared_ptr<CardCreateInformation>> cards;
    for (const auto& [id, value] : lsthero)
    {
        const auto entry = DataUserMgr::Instance().GetCardInformation(id);
        const eCharacterType kind = DataHeroBase::GetIDToChar(id);
        const bool isSpecial = kind == eCharacterType::HeroSpecial;
        // Drops ids without a catalogue entry and those that are neither special nor merge heroes.
        if (!entry || (!isSpecial && kind != eCharacterType::HeroNormal)) continue;
        const int count = int(CardsIn(value));
        // A special hero passes once whatever his count, so 0 still yields a card with 0 copies; a
        // merge card with 0 yields nothing.
        for (int i = 0; i < (isSpecial ? 1 : count); i++)
        {
            // Each pass makes its own object, so these cards can change independently, unlike
            // those from MakeCard.
            cards.push_back(std::make_shared<CardCreateInformation>());
            cards.back()->MakeFirst(entry, isSpecial ? count : 1);
        }
    }
    return cards;
}
