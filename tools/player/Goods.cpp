#include "tools/player/Goods.h"

#include "base/Text.h"
#include "foundation/ConstUtil.h"
#include "rules/merge/CardCreateInformation.h"
#include "state/DataHero.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <map>

namespace
{
Json Sorted(const Json& list, const char* key)
{
    std::vector<Json> sorted(list.begin(), list.end());
    std::ranges::sort(sorted, {}, [key](const Json& entry) { return entry[key].get<int64_t>(); });
    return sorted;
}

// What he owns as the game knows it, under the names of the server's record.
Json KnownGoods()
{
    DataUserMgr& user = DataUserMgr::Instance();
    Json heroes = Json::array(), cards = Json::array();
    for (const auto& hero : user.spMergecardList_)
        heroes.push_back({{"iid", hero->CardUID_}, {"tid", hero->cardInfo_->cardID_}, {"lev", hero->dataHero_->Level},
            {"num", hero->cardCount_}});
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
}

std::vector<std::string> DisputedGoods(Json account)
{
    account["extra"] = Sorted(account["extra"], "id");
    std::vector<std::string> differences;
    const Json known = KnownGoods();
    for (const auto& [name, value] : known.items())
        if (account[name] != value)
            differences.push_back(Format("{0} is {1}, and {2} at the server", name, JsonText(value), JsonText(account[name])));
    for (const Json& buff : account["buffs"])
    {
        const std::string name = buff["name"];
        const int level = DataUserMgr::Instance().Buff.BuffValue(ConstUtil::ToEnum(name, eDataBuff::none));
        if (buff["count"] != level)
            differences.push_back(Format("the buff {0} is {1}, and {2} at the server", name, level, JsonText(buff["count"])));
    }
    return differences;
}
