/*
 * Checks what players are offered: shop products, battle pass and VIP levels, hero albums, taming
 * and gifts. CheckOffers runs one part after another; they read their tables from content and
 * leave their complaints there. Whether a reward cell can be read at all is left to
 * CheckReferences. CheckRising serves columns that must climb from row to row, so it and the album
 * check lean on the order in which the rows stand.
 */
#include "tools/check/Content.h"

#include "rules/heroes/HeroId.h"
#include "rules/progress/OfflineTimeReward.h"
#include "tables/RuleTables.h"
#include "tables/heroes/HeroTables.h"
#include "tables/heroes/ItemTables.h"
#include "tables/stages/QuestTables.h"
#include "tables/stages/ShopTables.h"

#include <numeric>

namespace
{
std::vector<RewardEntry> RewardOf(const std::string& text)
{
    std::string problem; // not needed: CheckReferences complains of it
    return ReadReward(text, problem);
}

// Equal values are told too, not just falling ones. The comparison is with the row directly
// before, even a wrong one: of 1, 5, 3, 4 only the 3 is told, because 4 is above 3 again.
template<class Row> void CheckRising(Content& content, const char* column, int Row::*value)
{
    const Row* before = nullptr;
    for (const Row& row : content.Table<Row>())
    {
        if (before && row.*value <= before->*value) content.Complain(row, column, "{0} is not above the row before", row.*value);
        before = &row;
    }
}

void CheckShop(Content& content)
{
    bool hasHotDeal = false;
    for (const shop_products_tableData& product : content.Table<shop_products_tableData>())
    {
        const int id = product.category_;
        hasHotDeal |= id / 100 == 19;
        if (product.tab_category_ < 1 || product.tab_category_ > 3)
            content.Complain(product, "tab_category", "1 packages, 2 products, 3 hot deals; not {0}", product.tab_category_);
        // Comparing the two truth values catches both mistakes at once: 1905 on tab 2 and 1105 on
        // tab 3. Dividing by 100 gives 19 for 1900 to 1999.
        if ((id / 100 == 19) != (product.tab_category_ == 3))
            content.Complain(product, "category", "hot deals have ids 1900 to 1999, and only they");
        if (product.active_type_ < 0 || product.active_type_ > 5)
            content.Complain(product, "active_type", "{0} is no kind of offer; write 0 to 5", product.active_type_);
        if (product.purchase_price_ <= 0) content.Complain(product, "purchase_price", "a product costs something");
        if ((id == 1201) != (product.reward_ == "shop_battlepass_table"))
            content.Complain(product, "reward", "shop_battlepass_table is what product 1201 sells, and only that");
        if (product.limit_count_ > 0 && product.active_type_ == 4)
            content.Complain(
                product, "limit_count", "the count never starts again, so nobody could buy this in a second season; write 0");
        if (product.aos_product_id_.empty() || product.aos_product_id_ == "0")
            content.Complain(product, "aos_product_id", "the store's prices are shown only when every product has an id there");
        if (product.purchase_type_ == "cash" && (product.aos_product_id_.empty() || product.default_price_.empty()))
            content.Complain(product, "aos_product_id",
                "what is sold for money has an id in the store and a price to show until the store names one");

        bool isMonthly = false, isDaily = false;
        // Both marks are gathered over the whole reward, whatever the order of its entries. A
        // product with neither id passes, and so does one with both; one id without the other is
        // told.
        for (const RewardEntry& entry : RewardOf(product.reward_)) isMonthly |= entry.id == 10020, isDaily |= entry.id == 10024;
        if (isMonthly != isDaily)
            content.Complain(product, "reward", "the monthly package holds 10020 and the diamonds of each day, 10024");
    }

    if (!hasHotDeal) content.Complain("shop_products_table", "there is no hot deal; their ids are 1900 to 1999");

    const auto& levels = content.Table<shop_battlepass_tableData>();
    if (levels.GetTotal() < 2) content.Complain("shop_battlepass_table", "the pass has at least 2 levels");
    CheckRising(content, "id", &shop_battlepass_tableData::id_);
    CheckRising(content, "exp_point", &shop_battlepass_tableData::exp_point_);
    int points = 0; // a reward for special heroes is a multiple of these
    // gcd(0, n) is n, so the start value does not count: 4 and 6 give 2. Without rows it stays 0.
    for (const special_chance_tableData& grade : content.Table<special_chance_tableData>())
        points = std::gcd(points, grade.battle_point_);
    for (const shop_battlepass_tableData& level : levels)
    {
        // Points of 0 must be kept from the remainder, which would divide by zero, and with 1
        // every level would be told. With 10, a level at 30 is told and one at 31 is not.
        if (points > 1 && level.exp_point_ % points == 0)
            content.Complain(level, "exp_point", "who has just {0} points sees the pass's red dot, but claims with a point more",
                level.exp_point_);
        if (level.pass2_reward_ != "none")
            content.Complain(level, "pass2_reward", "the pass has one paid reward a level; write none");
    }

    const auto& vip = content.Table<shop_vip_tableData>();
    for (int i = 0; i < vip.GetTotal(); i++)
    {
        // Levels count from 1 without gaps, so row i holds level i + 1. The hours below are asked
        // for by that place, not by the id in the row.
        if (vip.Get(i).id_ != i + 1)
            content.Complain(vip.Get(i), "id", "VIP level {0} stands where level {1} belongs", vip.Get(i).id_, i + 1);
        const int hours = OfflineTimeReward::LongestHours(i + 1);
        // The lookup is in seconds and needs the exact time: 12 hours ask for a row with 43200.
        if (!content.Table<offline_time_rewardData>().FindTable("time_", hours * 3600))
            content.Complain(
                vip.Get(i), "vip_description", "offline_time_reward pays nothing for the {0} hours that it lasts", hours);
    }
}

void CheckAlbums(Content& content)
{
    std::map<int, const hero_albumData*> last;
    for (const hero_albumData& set : content.Table<hero_albumData>())
    {
        // The hundreds of the id name the album: 203 is in album 2. before is a reference into the
        // map, so setting it at the end of the loop moves the album's entry on; a new album starts
        // with null and is compared with nothing.
        const hero_albumData*& before = last[set.id_ / 100];
        if (before && set.id_ <= before->id_) content.Complain(set, "id", "the sets of an album stand in their order");
        // Each set is held against the one before it in the same album, so a single odd row in the
        // middle is told twice, once at itself and once at the next row.
        if (before &&
            (set.active_ != before->active_ || set.album_name_id_ != before->album_name_id_ ||
                set.album_benner_ != before->album_benner_ || set.album_full_image_ != before->album_full_image_))
            content.Complain(
                set, "album_name_id", "all rows of an album have the same title, pictures and state; the last one would count");
        if (set.active_ == 1 && (set.album_description_id_ <= 0 || set.string_id_ <= 0))
            content.Complain(set, "string_id", "a set that can be opened has a title and a story");
        // An id of 0 is an empty place in the set. All three heroes are told under hero1_id, so
        // the id in the message shows which one is meant.
        for (const int hero : {set.hero1_id_, set.hero2_id_, set.hero3_id_})
            if (hero != 0 && DataHeroBase::GetIDToChar(hero) != eCharacterType::HeroSpecial)
                content.Complain(set, "hero1_id", "{0} is no special hero", hero);
        before = &set;
    }
}

void CheckTaming(Content& content)
{
    std::set<int> slots;
    bool isFirstHeroThere = false;
    for (const hero_taming_tableData& offer : content.Table<hero_taming_tableData>())
    {
        slots.insert(offer.slot_);
        // One row must hold both: hero 1000010 in another slot does not count.
        isFirstHeroThere |= offer.slot_ == 1 && offer.hero_id_ == 1000010;
        if (offer.slot_ < 1 || offer.slot_ > 4) content.Complain(offer, "slot", "there are slots 1 to 4, not {0}", offer.slot_);
        // Zero is refused along with NaN, for which both comparisons are false.
        if (!(offer.success_rate_ > 0 && offer.success_rate_ <= 1))
            content.Complain(offer, "success_rate", "{0} is no chance; write 0 to 1", offer.success_rate_);
        if (offer.try_count_ < 1 || offer.buy_dia_ < 1) content.Complain(offer, "try_count", "a hero has tries and a price");
    }
    if (slots.size() < 4) content.Complain("hero_taming_table", "{0} of the 4 slots have heroes", slots.size());
    if (!isFirstHeroThere)
        content.Complain("hero_taming_table", "slot 1 offers every new player hero 1000010 first; it needs a row");
}

// Gifts on the board.
void CheckGifts(Content& content)
{
    const auto& rules = content.Table<base_tableData>();
    // Each gift is checked only where its row is found; a null pointer skips the rule.
    if (const base_tableData* box = rules.FindTable("name_", "event_present_box"))
        for (const RewardEntry& entry : RewardOf(box->reward_))
            if (entry.id != 10001 && entry.id != 10002 && entry.id != 10004 && (entry.id < 10016 || entry.id > 10019))
                content.Complain(
                    *box, "reward", "a gift box holds gold, diamonds, return points or tribe stones, not {0}", entry.id);
    if (const base_tableData* card = rules.FindTable("name_", "event_present_card"))
        if (RewardOf(card->reward_).size() <= 4)
            content.Complain(*card, "reward", "behind the four low cards stand better ones, for every third gift");
    if (const rewards_tableData* first = content.Table<rewards_tableData>().FindTable("name_", "special_01"))
        if (RewardOf(first->rewards_).empty()) content.Complain(*first, "rewards", "the gift for joining holds something");
}
}

void CheckOffers(Content& content)
{
    CheckShop(content);
    CheckAlbums(content);
    CheckTaming(content);
    CheckGifts(content);
    CheckRising(content, "combo", &combo_tableData::combo_);
    CheckRising(content, "time", &offline_time_rewardData::time_);
    if (const int days = content.Table<attendance_reward_tableData>().GetTotal(); days != 7)
        content.Complain("attendance_reward_table", "the popup shows 7 days, not {0}", days);
}
