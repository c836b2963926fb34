// An item or currency as screens show it.
#pragma once

#include <cstdint>
#include <string>

struct item_tableData;

struct TableItem
{
    int32_t ItemId = 0;
    int32_t NameID = 0;
    int32_t ItemInfo = 0;     // text of its tip
    std::string ResourceName; // icon in RewardItemIcon

    TableItem() = default;
    explicit TableItem(const item_tableData& row);
};
