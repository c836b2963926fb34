#include "server/account/Standing.h"

#include "base/Random.h"
#include "rules/DataGlobal.h"
#include "rules/heroes/HeroId.h"
#include "rules/progress/TableBuff.h"
#include "rules/shop/ShopLevels.h"
#include "tables/JsonTableMgr.h"
#include "tables/heroes/HeroTables.h"
#include "tables/stages/StageTables.h"

#include <algorithm>
#include <numeric>

int VipLevel(const Account& account) { return DataGlobal::FindVIPLevelID(account.vip_point); }

int64_t WithVipShare(const Account& account, int64_t amount, float ShopVip::*share)
{
    const auto level = DataGlobal::FindShopVip(VipLevel(account));
    return level ? ShopVip::AddShare(amount, (*level).*share) : amount;
}

int BuffLevel(const Account& account, eDataBuff buff)
{
    for (const Progress& owned : account.buffs)
        if (owned.name == NameOf(buff)) return owned.count;
    return 0;
}

float BuffValue(const Account& account, eDataBuff buff)
{
    std::vector<int> owned;
    for (const Hero& hero : account.heroes) owned.push_back(hero.tid);
    return TableBuff::Amount(buff, BuffLevel(account, buff), owned);
}

int BestStage(const Account& account) { return *std::max_element(account.best.begin(), account.best.end()); }

namespace
{
template<class Table> const StageRow* Chapter(const Table& table, int stage)
{
    if (table.GetTotal() == 0) return nullptr;
    return &table.Get(std::min((std::max(stage, 1) - 1) / 10, table.GetTotal() - 1));
}
}

const StageRow* ChapterOf(int tribe, int stage)
{
    JsonTableMgr& tables = JsonTableMgr::Instance();
    switch (tribe)
    {
    case 1: return Chapter(tables.StageHuTable(), stage);
    case 2: return Chapter(tables.StageFiTable(), stage);
    case 3: return Chapter(tables.StageAnTable(), stage);
    case 4: return Chapter(tables.StageNaTable(), stage);
    default: return nullptr;
    }
}

int DrawSpecialHero(Random& dice, eHeroGradeType grade)
{
    JsonTableMgr& tables = JsonTableMgr::Instance();
    std::vector<int> heroes;
    for (const hero_tableData& row : tables.HeroTable())
    {
        const bool isSpecial = DataHeroBase::GetIDToChar(row.id_) == eCharacterType::HeroSpecial;
        if (isSpecial && DataHeroBase::GetIDToGrade(row.id_) == grade && tables.BirthGrade(row.id_) == grade)
            heroes.push_back(row.id_);
    }
    return heroes.empty() ? 0 : heroes[size_t(dice.Below(int(heroes.size())))];
}

bool IsInHeroTable(int heroid) { return JsonTableMgr::Instance().HeroTable().FindIndex("id_", heroid) >= 0; }

int DrawByWeight(Random& dice, const std::vector<int>& weights)
{
    int rest = dice.Below(std::accumulate(weights.begin(), weights.end(), 0));
    for (size_t i = 0; i < weights.size(); i++)
        if (weights[i] > 0 && (rest -= weights[i]) < 0) return int(i);
    return -1;
}
