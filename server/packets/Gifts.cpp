// Rewards of the merge board, gifts and the tutorial.
#include "rules/packets/Gifts.h"

#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/packets/PaidBy.h"
#include "server/packets/Packets.h"
#include "tables/JsonTableMgr.h"
#include "tables/stages/GuideTables.h"
#include "tables/stages/QuestTables.h"

#include <algorithm>

namespace
{
Reply ComboReward(const combo_reward& ask, Account& account)
{
    const int combo = StringToInt(ask.combo);
    if (combo < 2) return Refuse("combo_reward_verifyfail");

    Payout paid(account);
    for (const auto& [item, count] : DataGlobal::MakeComboReward(combo, eTribeType(account.tribe)))
        paid.Add(item, TableReward::MakeRewardCnt(count, 0));
    return Accept().With("asset", paid.Assets());
}

Reply GiftBox(const gift_box&, Account& account, Realm& realm)
{
    const RewardList& content = DataGlobal::Base.lstboxitem;
    Payout paid(account);
    if (!content.empty())
    {
        const auto& [item, count] = content[size_t(realm.dice.Below(int(content.size())))];
        paid.Add(item, TableReward::MakeRewardCnt(count, account.RewardStage()));
    }
    return Accept().With(paid);
}

// The first cards of the list are the low ones. Of the low cards that an account draws, every third is replaced by a better one.
int DrawGiftCard(Account& account, Random& dice)
{
    constexpr int LowCards = 4;
    const int count = int(DataGlobal::Base.lstcardhero.size());
    const int drawn = dice.Below(count);
    const bool isRaised = drawn < LowCards && count > LowCards && ++account.gift_low % 3 == 0;
    return isRaised ? dice.Between(LowCards, count) : drawn;
}

// The free card of the tutorial comes from the better half of the list.
int DrawFreeGiftCard(Random& dice)
{
    const int count = int(DataGlobal::Base.lstcardhero.size());
    return dice.Between(count / 2, count);
}

Reply GiftCard(const gift_card& ask, Account& account, Realm& realm)
{
    const auto how = PaidBy(StringToInt(ask.how));
    const int price = how == PaidBy::Diamonds ? DataGlobal::Base.event_present_card_dia : 0;
    constexpr int Lesson = int(TutorialID::UseGiftCard);
    const bool isAllowed =
        how == PaidBy::Diamonds || how == PaidBy::Advert || (how == PaidBy::Tutorial && Has(account.due, Lesson));
    if (!isAllowed || price > account.dia) return Refuse("insufficientdia").With("cur_diamond", account.dia);

    account.dia -= price;
    if (how == PaidBy::Tutorial) std::erase(account.due, Lesson); // the game reports it, too, but may be closed before
    Payout paid(account);
    const RewardList& cards = DataGlobal::Base.lstcardhero;
    const int drawn = how == PaidBy::Tutorial ? DrawFreeGiftCard(realm.dice) : DrawGiftCard(account, realm.dice);
    if (!cards.empty()) paid.Add(cards[size_t(drawn)].key, 1);
    return Accept().With("cur_diamond", account.dia).With(paid);
}

// The reward of a name in the table of rewards, or the text itself.
std::string_view NamedReward(std::string_view name)
{
    for (const rewards_tableData& row : JsonTableMgr::Instance().RewardsTable())
        if (EqualsIgnoringCase(row.name_, name)) return row.rewards_;
    return name;
}

Reply GiftFirstjoin(const gift_firstjoin&, Account& account)
{
    if (account.first_join) return Refuse("gift_firstjoin_already");

    account.first_join = true;
    Payout paid(account);
    paid.Add(NamedReward("special_01"));
    return Accept().With(paid);
}

Reply GameTutorial(const game_tutorial& ask, Account& account)
{
    constexpr int FreeTutorial = 100; // has no place in the order, like -1
    const int item = StringToInt(ask.use_item), id = StringToInt(ask.tutorial_id);
    Payout paid(account);
    if (item != 0)
    {
        std::erase(account.due, item);
        return Accept().With(paid);
    }
    const tutorial_info_tableData* tutorial = JsonTableMgr::Instance().TutorialInfoTable().FindTable("id_", id);
    if (tutorial && std::count(account.tutorials_paid.begin(), account.tutorials_paid.end(), id) == 0)
    {
        account.tutorials_paid.push_back(id);
        paid.Add(NamedReward(tutorial->rewards_index_));
    }
    if (id >= 0 && id < FreeTutorial) account.tutorial_id = id + 1;
    return Accept().With(paid);
}
}

void AddGiftPackets(Packets& packets)
{
    packets.Add(ComboReward);
    packets.Add(GiftBox);
    packets.Add(GiftCard);
    packets.Add(GiftFirstjoin);
    packets.Add(GameTutorial);
}
