// A row of small cells that says what a product brings, counted as the server will pay it.
#pragma once

#include "engine/objects/Component.h"

class QuestRewardItem;
struct ShopProduct;

class ProductContents : public Component
{
public:
    // Of the premium pass: the items and the special heroes of all its levels.
    void Show(const ShopProduct& product);

    std::string cellPath = "Prefabs/2_UI/QuestRewardItem_";
    FIELDS(cellPath)

private:
    std::vector<Ref<QuestRewardItem>> cells_;
};
