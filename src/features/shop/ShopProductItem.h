// The shop's page of goods: a shelf for each category, and on it a card for each product.
#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Lines.h"
#include "scene/TextTable.h"
#include "ui/widgets/ShownFor.h"

class QuestRewardItem;
struct ShopProduct;

class ShopProductItem : public Component
{
public:
    // `callback` runs when a purchase has ended.
    void InitShopProductItem(std::shared_ptr<ShopProduct> product, std::function<void()> callback);
    void SetShine(float share); // dearer goods shine more, up to 1
    void SetBest(bool isBest) { best_->SetActive(isBest); }
    void UpdateShopProductItemInfo();
    void OnClickBuy();

    float GetHeightSize() const { return Owner()->Size().y; }
    const std::shared_ptr<ShopProduct>& GetQuestData() const { return ShopProduct_; }

    void OnFixedStep() override;

    std::vector<Sprite> priceSprite_; // for money, for diamonds, for anything else
    Ref<Text> countTxt_;              // the price
    Ref<Image> priceIcon_, rateImg_;
    Ref<Button> acquireBtn_;
    Ref<TextTable> nameTxt_;
    Ref<Text> amountTxt_, limitTxt_;
    Ref<SceneObject> extras_, limit_, shine_, best_;
    FIELDS(priceSprite_, countTxt_, priceIcon_, rateImg_, acquireBtn_, nameTxt_, amountTxt_, limitTxt_, extras_, limit_, shine_,
        best_)
    CALLS(OnClickBuy)

private:
    bool CanBeBought() const;
    void ShowContents();
    void ShowSale();

    std::shared_ptr<ShopProduct> ShopProduct_;
    std::function<void()> buyCallback_;
    std::vector<Ref<QuestRewardItem>> extraCells_;
    ShownFor saleFor_, contentsFor_;
};

class ShopProductListItem : public Component
{
public:
    void InitShopProductItem(const std::vector<std::shared_ptr<ShopProduct>>& products, const std::function<void()>& callback);
    void UpdateShopProductItemInfo();

    Ref<SceneObject> productRect_;
    Ref<Grid> gridLayoutGroup_;
    Ref<TextTable> packageTitle_;
    FIELDS(productRect_, gridLayoutGroup_, packageTitle_)

private:
    std::vector<Ref<ShopProductItem>> LstShopProductItem;
};
