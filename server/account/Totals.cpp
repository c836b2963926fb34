/*
 * Parses a stored answer, walks through all its objects and writes the account's present amounts
 * over the totals it finds there. What was paid stays as it was, because only the listed fields
 * are touched. Some totals depend on an id, hero or tribe in the same object, so each object is
 * handled by itself.
 */
#include "server/account/Totals.h"

#include "base/Json.h"
#include "base/Text.h"

#include <nlohmann/json.hpp>

namespace
{
std::string TextIn(const Json& record, const char* field)
{
    const auto found = record.find(field);
    return found != record.end() && found->is_string() ? found->get<std::string>() : "";
}

void RenewTotal(Json& record, const char* field, int64_t total) // what the answer has left out stays out
{
    // Only a text that isn't empty is replaced: "cur_gold" of "500" becomes "1200" if the account
    // now has 1200 gold, while a number or a missing field is left alone.
    if (!TextIn(record, field).empty()) record[field] = std::to_string(total);
}

void RenewTotalsIn(Json& record, Account& account)
{
    if (const int64_t* amount = account.Item(ReadInt(TextIn(record, "id")).value_or(0))) RenewTotal(record, "total", *amount);
    if (const Hero* hero = account.FindHero(TextIn(record, "hero_inst_id")))
        for (const char* field : {"cur_hero_cnt", "cur_special_hero_cnt"}) RenewTotal(record, field, hero->num);
    // Tribe "2" is place 1. A missing tribe gives -1, which as size_t is far beyond the list and
    // fails the comparison.
    if (const size_t grade = size_t(ReadInt(TextIn(record, "tribe")).value_or(0) - 1); grade < account.cata_ticket.size())
        RenewTotal(record, "ticket", account.cata_ticket[grade]);

    const auto& stones = account.tribe_stone;
    const std::pair<const char*, int64_t> totals[] = {{"cur_gold", account.gold}, {"cur_diamond", account.dia},
        {"diamond", account.dia}, {"cur_return_point", account.return_point}, {"cur_vip_point", account.vip_point},
        {"cur_battlepoint", account.battle_point}, {"cur_stonehu", stones[0]}, {"cur_stonefi", stones[1]},
        {"cur_stonean", stones[2]}, {"cur_stonena", stones[3]}, {"cur_upgrade_stonehu", stones[0]},
        {"cur_upgrade_stonefi", stones[1]}, {"cur_upgrade_stonean", stones[2]}, {"cur_upgrade_stonena", stones[3]}};
    for (const auto& [field, total] : totals) RenewTotal(record, field, total);
}

void RenewAllTotals(Json& json, Account& account)
{
    if (json.is_object()) RenewTotalsIn(json, account);
    if (json.is_structured())
        for (Json& part : json) RenewAllTotals(part, account);
}
}

// The account is taken by value, so the caller's own isn't touched.
std::string WithPresentTotals(const std::string& answer, Account account)
{
    Json json = ReadJson(answer);
    RenewAllTotals(json, account);
    return JsonText(json);
}
