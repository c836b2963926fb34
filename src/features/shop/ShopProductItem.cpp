/*
 * Draws the product cards and lays them out on a shelf. The shelf makes a card for each active
 * product, sets its shine by price and fits the grid to the number of cards. Each card then looks
 * after itself: OnFixedStep redraws the sale when the product can or can no longer be bought, and
 * the contents when the stage changes. A click goes to Purchase, and its outcome refreshes the
 * whole shop page through Tab_Shop.
 */
#include "features/shop/ShopProductItem.h"

#include "features/quests/QuestRewardItem.h"
#include "features/shop/Purchase.h"
#include "features/shop/Tab_Shop.h"
#include "foundation/ConstClass.h"
#include "foundation/ToStringExtensions.h"
#include "rules/shop/ShopProduct.h"
#include "startup/content/ResourcesManager.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(ShopProductItem, ShopProductListItem)

void ShopProductItem::InitShopProductItem(std::shared_ptr<ShopProduct> product, std::function<void()> callback)
{
    ShopProduct_ = std::move(product);
    buyCallback_ = std::move(callback);
    if (ShopProduct_) Owner()->SetName("Product_" + std::to_string(ShopProduct_->ID));
    UpdateShopProductItemInfo();
}

void ShopProductItem::SetShine(float share) { shine_->SetAlpha(share); }

void ShopProductItem::UpdateShopProductItemInfo()
{
    if (!ShopProduct_) return;
    const ShopProduct& product = *ShopProduct_;
    const bool isCash = product.eShopPurchase == eShopPurchase::cash, isDiamond = product.eShopPurchase == eShopPurchase::diamond;
    // The list needs three sprites in this order: money, diamonds, anything else.
    priceIcon_->sprite = priceSprite_[isCash ? 0 : isDiamond ? 1 : 2];
    // For other kinds of purchase neither line runs, and the label keeps the text it has.
    if (isCash) countTxt_->SetText(product.ProductPrice());
    if (isDiamond) countTxt_->SetText(GUtil::NumberToCommaText(product.PurchasePrice));
    rateImg_->sprite = Sprites::Find(ConstClass::REWARD_ITEM_ICON_ATLAS, product.ResourceName);
    TextTable::SetText(nameTxt_, product.ProductLabel);
    ShowContents();
    ShowSale();
}

// The picture shows the first thing that the product brings; what comes on top of that stands beside it.
void ShopProductItem::ShowContents()
{
    RewardList items, heroes;
    std::string amount;
    // Items are sorted before heroes, and the first reward met gives the amount. With items A and
    // B and hero C, A's count stands on the picture, while B and C go to the extras. A hero gives
    // the amount only when there are no items.
    const auto sort = [&](const RewardList& from, RewardList& extras) {
        for (const auto& [id, count] : from)
            if (amount.empty()) amount = ToStringExtensions::MoneyNumberString3(TableReward::MakeRewardCnt(count), true);
            else extras.Add(id, count);
    };
    sort(ShopProduct_->LstItem, items);
    sort(ShopProduct_->LstHero, heroes);
    amountTxt_->SetText(amount);
    GUtil::SetActive(amountTxt_, amount != "1"); // the product's name says that
    QuestRewardItem::Show(extraCells_, extras_, items, heroes, "Prefabs/2_UI/ShopContent_");
}

bool ShopProductItem::CanBeBought() const
{
    // A product without a kind of purchase is never barred here, although OnClickBuy does nothing
    // for it.
    if (ShopProduct_->eShopPurchase == eShopPurchase::none) return true;
    const bool isTooDear =
        ShopProduct_->eShopPurchase == eShopPurchase::diamond && DataUserMgr::Instance().Dia() < ShopProduct_->PurchasePrice;
    return !isTooDear && ShopProduct_->IsEnablePurchase();
}

void ShopProductItem::ShowSale()
{
    // A limit of 0 means there is none, so the counter is hidden.
    limit_->SetActive(ShopProduct_->LimitCount > 0);
    limitTxt_->SetText(Format("{0}/{1}", ShopProduct_->LeftToBuy(), ShopProduct_->LimitCount));
    acquireBtn_->SetInteractable(CanBeBought());
}

// While the shop is open, diamonds come in, a new day begins, and the best stage rises, by which gold is counted.
void ShopProductItem::OnFixedStep()
{
    if (!ShopProduct_) return;
    // CanBeBought covers the diamonds and the sale itself. The count is compared too, since the
    // number left can change while the button stays enabled.
    if (saleFor_.Differs({CanBeBought(), ShopProduct_->PurchaseCount})) ShowSale();
    if (contentsFor_.Differs({UnitBaseData::Instance().ToldStage()})) ShowContents();
}

void ShopProductItem::OnClickBuy()
{
    if (!ShopProduct_) return;
    // The card may be removed before the answer comes; the redraw is then skipped.
    const auto redraw = WhileAlive(this, [this] {
        if (auto* shop = Owner()->GetAbove<Tab_Shop>()) shop->UpdateProductShopItem();
        if (buyCallback_) buyCallback_();
    });
    const bool isCash = ShopProduct_->eShopPurchase == eShopPurchase::cash;
    const auto bought = [product = ShopProduct_, isCash, redraw] {
        // A purchase with diamonds always shows its reward; one with money does so only for a shop
        // item.
        if (!isCash || product->IsShopItem()) PopupManager::Instance().ShowPopupReward(*product);
        redraw();
    };
    if (isCash) Purchase::WithCash(ShopProduct_, {.bought = bought, .refused = redraw});
    else if (ShopProduct_->eShopPurchase == eShopPurchase::diamond) Purchase::WithDiamonds(ShopProduct_, bought);
}

// ---- a shelf ----

void ShopProductListItem::InitShopProductItem(
    const std::vector<std::shared_ptr<ShopProduct>>& products, const std::function<void()>& callback)
{
    constexpr float heightOfOneRow = 500; // with the title
    constexpr int mostInARow = 3;
    // Also guards front() below. The cards of an earlier call stay as they are.
    if (products.empty()) return;
    TextTable::SetText(packageTitle_, products.front()->ProductDes);
    // The list is emptied before the old cards are removed, so it never holds a removed one.
    for (const Ref<ShopProductItem>& item : std::exchange(LstShopProductItem, {})) GUtil::Remove(item);

    // Starting at 1 keeps the division for the shine away from zero, even if all prices are 0.
    int64_t dearest = 1, cheapest = std::numeric_limits<int64_t>::max();
    for (const auto& product : products)
    {
        // Inactive products count as well, so the scale does not depend on which cards are shown.
        dearest = std::max(dearest, product->PurchasePrice);
        cheapest = std::min(cheapest, product->PurchasePrice);
    }
    for (const auto& product : products)
    {
        if (!product->IsActive()) continue;
        auto* item = ResourcesManager::Instance().InstantiateObject<ShopProductItem>(
            ConstClass::SHOP_PRODUCT_ITEM_TEMPLATE, gridLayoutGroup_->Owner());
        item->InitShopProductItem(product, callback);
        // Runs from 0.25 up to 1 for the dearest. At 500 against a dearest of 1000 it is 0.25 +
        // 0.375 = 0.625.
        item->SetShine(0.25f + 0.75f * float(product->PurchasePrice) / float(dearest));
        // If all prices are equal no card is marked; if several share the highest price, each of
        // them is.
        item->SetBest(cheapest < dearest && product->PurchasePrice == dearest);
        LstShopProductItem.push_back(item);
    }

    Grid& grid = *gridLayoutGroup_;
    // Rounds up to rows of at most three. The minimum of 1 keeps rows above zero when no product
    // is active.
    const int count = std::max(1, int(LstShopProductItem.size())), rows = (count + mostInARow - 1) / mostInARow;
    // Spreads the cards evenly over the rows: 5 cards make 2 rows and 3 columns, 7 make 3 rows and
    // 3 columns.
    grid.columns = (count + rows - 1) / rows; // four lie two by two
    // One spacing is added because n columns have only n - 1 gaps. Width 940 with spacing 20 and 3
    // columns gives 960 / 3 - 20 = 300, and 3 * 300 + 2 * 20 is 940 again.
    grid.cell.x = (productRect_->Size().x + grid.spacing.x) / float(grid.columns) - grid.spacing.x;
    // The first row is part of the fixed height; each further row adds a cell and a gap.
    productRect_->SetSize({productRect_->Size().x, heightOfOneRow + float(rows - 1) * (grid.cell.y + grid.spacing.y)});
}

void ShopProductListItem::UpdateShopProductItemInfo()
{
    for (const Ref<ShopProductItem>& item : LstShopProductItem) item->UpdateShopProductItemInfo();
}
