/*
 * Turns rows of the buff table into buff levels and adds up what a player gets from one buff: the
 * value of the owned level plus the share that the hero albums bring.
 */
#include "rules/progress/TableBuff.h"

#include "foundation/Bit.h"
#include "foundation/ConstUtil.h"
#include "rules/DataGlobal.h"
#include "tables/heroes/ItemTables.h"

TableBuff::TableBuff(const buff_tableData& row)
    : edatabuff(ConstUtil::ToEnum(row.buff_type_, eDataBuff::none)),
      bufficon(row.buff_icon_),
      nameid(row.buff_name_id_),
      valueid(row.buff_value_id_),
      valueMaxid(row.buff_value_max_),
      level(row.buff_lv_),
      stageclass(row.require_stage_),
      vipclass(row.requier_vip_class_),
      upgradecoin(row.upgrade_coin_),
      basevalue(row.default_value_),
      value(row.value_),
      description(row.description_)
{
}

int64_t TableBuff::SortValue() const { return BIT::BD_INTTOLONG(vipclass, stageclass); }

std::shared_ptr<TableBuff> TableBuff::Find(::eDataBuff edatabuff, int level)
{
    if (level <= 0) return nullptr;
    return DataGlobal::LstTableBuff.Find(edatabuff, [=](const std::shared_ptr<TableBuff>& buff) { return buff->level == level; });
}

// When Find gives none, as it does at level 0, the level counts as 0 and the album share still
// comes through. basevalue is left out here, whereas VALUE includes it.
float TableBuff::Amount(::eDataBuff edatabuff, int level, const std::vector<int>& ownedHeroes)
{
    const auto owned = Find(edatabuff, level);
    return DataGlobal::HeroAlbumBuffValue(edatabuff, ownedHeroes) + (owned ? owned->value : 0);
}
