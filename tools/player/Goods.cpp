/*
 * Lists where the running game and a saved account differ, one sentence for each difference, and
 * changes neither of them. The game's state is first written as JSON under the names that the
 * account uses, so that Compare can go through both by name. Buffs and quests have loops of their
 * own, because there the entries of one side have to be looked up on the other. An empty result
 * means that nothing compared here differs.
 */
#include "tools/player/Goods.h"

#include "base/DateTime.h"
#include "base/Text.h"
#include "foundation/ConstUtil.h"
#include "rules/DataGlobal.h"
#include "rules/merge/CardCreateInformation.h"
#include "rules/quests/Quests.h"
#include "state/DataHero.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/main/TabManager.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <map>

namespace
{
// Json compares lists place by place, so the same entries in another order would count as a
// difference. Each entry needs a number under the key. A null list comes back as an empty one.
Json Sorted(const Json& list, const char* key)
{
    std::vector<Json> sorted(list.begin(), list.end());
    std::ranges::sort(sorted, {}, [key](const Json& entry) { return entry[key].get<int64_t>(); });
    return sorted;
}

// "2103005,0,...", as a list.
Json Ids(std::string_view text)
{
    Json ids = Json::array();
    // A piece that can't be read as a number becomes 0 instead of being dropped, so the pieces
    // after it keep their places.
    for (const std::string_view id : Split(text, ',')) ids.push_back(ReadInt(id).value_or(0));
    return ids;
}

// What the player owns as the game knows it, under the names of the server's record.
Json KnownGoods()
{
    DataUserMgr& user = DataUserMgr::Instance();
    Json heroes = Json::array(), cards = Json::array();
    for (const auto& hero : user.spMergecardList_)
        heroes.push_back({{"iid", hero->CardUID_}, {"tid", hero->cardInfo_->cardID_}, {"lev", hero->dataHero_->Level},
            {"num", hero->cardCount_}});
    // RestoreCardLst has one entry for each card, the account one for each id with a count: cards
    // 7, 9, 7 become 7 with 2 and 9 with 1. The map also puts the ids in ascending order, as
    // DisputedGoods does with the account's list.
    std::map<int, int> waiting;
    for (const auto& card : user.RestoreCardLst) waiting[card->cardID_]++;
    for (const auto& [id, count] : waiting) cards.push_back({{"id", id}, {"count", count}});
    Json tickets = Json::array();
    for (int grade = 1; grade <= 4; grade++) tickets.push_back(UnitBaseData::Instance().mZOrnaCatacombMgr.CurTicketCnt(grade));
    return {{"gold", user.Gold()}, {"dia", user.Dia()}, {"stone", user.Stone()},
        {"tribe_stone", {user.HuStone(), user.FiStone(), user.AnStone(), user.NaStone()}},
        {"enhance_stone", {user.HuEnhanceStone(), user.FiEnhanceStone(), user.AnEnhanceStone(), user.NaEnhanceStone()}},
        {"return_point", user.ReturnPoint()}, {"vip_point", user.VIPPoint()}, {"refresh_ticket", user.RefreshTicket()},
        {"battle_point", user.BattlePoint()}, {"hero_card", user.DataTime.HeroCardCnt}, {"heroes", Sorted(heroes, "iid")},
        {"extra", cards}, {"cata_ticket", tickets}};
}

void Compare(const Json& account, const Json& known, std::vector<std::string>& differences)
{
    // Goes by the names in known, so what the account alone has is passed over. The account must
    // have each of these names, since a const Json can't add a missing one.
    for (const auto& [name, value] : known.items())
        if (account[name] != value)
            differences.push_back(Format("{0} is {1}, and {2} at the server", name, JsonText(value), JsonText(account[name])));
}

// The account keeps no quest that nobody has begun.
template<class Counters, class Claimed>
void CompareQuests(const Json& kept, const Counters& counters, const Claimed& claimed, std::vector<std::string>& differences)
{
    for (const auto& [kind, counter] : counters)
    {
        // Stands for a quest that the account doesn't keep. A counter at 0 with 0 claimed then
        // agrees, while one at 3 is reported against 0.
        std::pair saved{0, 0};
        for (const Json& quest : kept)
            if (quest["name"] == NameOf(kind)) saved = {quest["count"], quest["claimed"]};
        if (const std::pair known{counter->CurCount, claimed(*counter)}; known != saved)
            differences.push_back(Format("the quest {0} is at {1} with {2} claimed, and at {3} with {4} at the server",
                NameOf(kind), known.first, known.second, saved.first, saved.second));
    }
}
}

std::vector<std::string> DisputedGoods(Json account)
{
    // Heroes are not sorted here, so the account has to list them by ascending iid, as KnownGoods
    // does.
    account["extra"] = Sorted(account["extra"], "id");
    std::vector<std::string> differences;
    Compare(account, KnownGoods(), differences);
    for (const Json& buff : account["buffs"])
    {
        const std::string name = buff["name"];
        const int level = DataUserMgr::Instance().Buff.BuffValue(ConstUtil::ToEnum(name, eDataBuff::none));
        if (buff["count"] != level)
            differences.push_back(Format("the buff {0} is {1}, and {2} at the server", name, level, JsonText(buff["count"])));
    }
    return differences;
}

std::vector<std::string> DisputedDecks(const Json& account)
{
    std::vector<std::string> differences;
    // The decks come from the game as text, and a text never equals a list in Json, so Ids turns
    // them into numbers first.
    const Json known = {{"merge", Ids(TabManager::Instance().MakeStringNormalCardSlot())},
        {"battle", Ids(UnitBaseData::Instance().MakeStringMDeck())}};
    Compare(account, known, differences);
    return differences;
}

std::vector<std::string> DisputedQuests(const Json& account)
{
    std::vector<std::string> differences;
    // If the day can't be read, the daily quests are left out too. The achievements are compared
    // in either case.
    const auto day = DateTime::Read(account.value("day", ""));
    if (day && day->Date() == Clock::UtcNow().Date()) // else the phone's clock is wrong, and its day's quests have begun anew
        CompareQuests(
            account["daily"], DataGlobal::LstCntQuestDaily, [](const QuestDailyCnt& quest) { return int(quest.IsReward); },
            differences);
    const auto levelsClaimed = [](const QuestAchievementCnt& quest) {
        return quest.IsReward ? DataGlobal::LstQuestAchievement.Total(quest.eAchievement) : quest.RewardCount;
    };
    CompareQuests(account["achive"], DataGlobal::LstCntQuestAchievement, levelsClaimed, differences);
    return differences;
}
