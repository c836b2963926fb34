// One level of a permanent buff: what it gives and what it asks.
#pragma once

#include "rules/progress/DataBuff.h"

#include <memory>
#include <string>
#include <vector>

struct buff_tableData;

struct TableBuff
{
    eDataBuff edatabuff = eDataBuff::none;
    std::string bufficon;
    int32_t nameid = 0;
    int32_t valueid = 0;
    int32_t valueMaxid = 0;
    int32_t level = 0;
    int32_t stageclass = 0; // the best stage that it needs
    int32_t vipclass = 0;
    int32_t upgradecoin = 0; // price in return points
    float basevalue = 0;     // what the player has without the buff
    float value = 0;         // what this level adds to it
    std::string description;

    TableBuff() = default;
    explicit TableBuff(const buff_tableData& row);

    bool IsOpen(int beststage, int viplevel) const { return beststage >= stageclass && viplevel >= vipclass; }
    float VALUE() const { return value + basevalue; } // as the list of buffs shows it
    int64_t SortValue() const;                        // by VIP level, then by stage

    static std::shared_ptr<TableBuff> Find(::eDataBuff edatabuff, int level);                   // none at level 0
    static float Amount(::eDataBuff edatabuff, int level, const std::vector<int>& ownedHeroes); // with what the albums add
};
