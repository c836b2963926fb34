// A row of small cells that says what a product brings, counted as the server will pay it.
#pragma once

#include "engine/objects/Component.h"
#include "ui/widgets/ShownFor.h"

#include <functional>

class QuestRewardItem;
struct ShopProduct;

class ProductContents : public Component
{
public:
    // Of the premium pass: the items and the special heroes of all its levels.
    void Show(std::shared_ptr<const ShopProduct> product);
    void OnFixedStep() override;

    std::string cellPath = "Prefabs/2_UI/QuestRewardItem_";
    FIELDS(cellPath)

private:
    void Draw();

    std::shared_ptr<const ShopProduct> product_;
    std::vector<Ref<QuestRewardItem>> cells_;
    ShownFor countedFor_; // the best stage
};
