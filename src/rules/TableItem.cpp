/*
 * Copies the id, text ids and icon name out of one table row.
 */
#include "rules/TableItem.h"

#include "tables/heroes/ItemTables.h"

TableItem::TableItem(const item_tableData& row)
    : ItemId(row.id_),
      NameID(row.item_name_),
      ItemInfo(row.item_info_),
      ResourceName(row.resourcename_)
{
}
