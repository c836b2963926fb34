// Reward lists turned into what the player gets.
#include "battle/unitbasedata.h"
#include "merge/rules/cardcreateinformation.h"
#include "state/datausermgr.h"
#include "state/rules/dataglobal.h"
#include "state/rules/tableitem.h"
#include "state/rules/tablereward.h"

// Supplies the highest stage to the two-argument form, so the same reward value may give another
// count as the player advances.
int64_t TableReward::MakeRewardCnt(int64_t value) { return MakeRewardCnt(value, UnitBaseData::Instance().MaxStage()); }

KeyPairOfList<int64_t, std::shared_ptr<TableItem>> TableReward::MakeItem(const RewardList& lstitem)
{
    KeyPairOfList<int64_t, std::shared_ptr<TableItem>> items;
    // The count is the key here and the item the value, the reverse of the incoming pairs. Ids
    // without an item are left out.
    for (const auto& [id, value] : lstitem)
        if (const auto& item = DataGlobal::LstTableItem.FindKey(id)) items.Add(MakeRewardCnt(value), item);
    return items;
}

std::vector<std::shared_ptr<CardInformation>> TableReward::MakeCard(const RewardList& lsthero)
{
    std::vector<std::shared_ptr<CardInformation>> cards;
    // A count of 3 puts the same shared card into the list three times, not three copies of it.
    // Unknown ids add nothing.
    for (const auto& [id, value] : lsthero)
        if (const auto card = DataUserMgr::Instance().GetCardInformation(id)) cards.insert(cards.end(), size_t(MakeRewardCnt(value)), card);
    return cards;
}

// A special hero comes as one card with its copies, a merge card as often as it counts.
std::vector<std::shared_ptr<CardCreateInformation>> TableReward::MakeCardCreate(const RewardList& lsthero)
{
    std::vector<std::shared_ptr<CardCreateInformation>> cards;
    for (const auto& [id, value] : lsthero)
    {
        const eCharacterType kind = DataHeroBase::GetIDToChar(id);
        // Ids that are neither merge cards nor special heroes bring no card.
        if (kind != eCharacterType::HeroNormal && kind != eCharacterType::HeroSpecial) continue;
        const int64_t count = MakeRewardCnt(value);
        // For a count of 4, a special hero gives one card with cardCount_ 4, and a merge card
        // gives four separate cards.
        const int64_t made = kind == eCharacterType::HeroSpecial ? 1 : count;
        for (int64_t i = 0; i < made; i++)
        {
            cards.push_back(std::make_shared<CardCreateInformation>());
            cards.back()->MakeFirst(id, int64_t{-1});
        }
        // Since made is 1 for a special hero, back() is the card just added and not that of an
        // earlier entry.
        if (kind == eCharacterType::HeroSpecial) cards.back()->cardCount_ = int32_t(count);
    }
    return cards;
}
