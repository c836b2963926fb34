// A package on the shop's first page: what it brings, how long or how often it can still be had, and its price.
#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "features/shop/ProductContents.h"
#include "scene/TextTable.h"
#include "ui/widgets/Countdown.h"
#include "ui/widgets/TipTouchMessage.h"

#include <optional>

class ShopPackageItem : public Component
{
public:
    // `callback` runs whenever it has been drawn.
    void UpddateShopPackageItem(std::shared_ptr<ShopProduct> product, std::function<void()> callback);
    void UpddateShopPackageItem(); // hides it when it is no longer listed
    void UpdateShopPackageButton();
    static void SetSpriteImage(const Ref<Image>& image, const Sprite& sprite, std::optional<Vector2> size = {}); // none hides it

    void OnClickShopPurchase();
    void EpicPassPurcheaseAction();

    void OnFixedStep() override;

    Ref<Text> itemPrice_;
    Ref<TextTable> timeText_, packageName_, packageStep_;
    Ref<Image> packageBackImage_, packageMainImage_, packageCountImage_, packageSaleImage_;
    Ref<ProductContents> contents_;
    Ref<Button> packageButton_;
    Ref<SceneObject> packageEffect_; // of the premium pass
    Ref<TipTouchMessage> packageMessage_;
    FIELDS(itemPrice_, timeText_, packageName_, packageStep_, packageBackImage_, packageMainImage_, packageCountImage_,
        packageSaleImage_, contents_, packageButton_, packageEffect_, packageMessage_)
    CALLS(OnClickShopPurchase)

private:
    bool IsForSale() const;
    DateTime SaleEnd() const; // unset for one whose line tells no time
    void ShowSaleLine();
    int ReasonNotForSale() const; // a text, or 0

    std::shared_ptr<ShopProduct> packageProduct_;
    std::function<void()> buyCallback_;
    Countdown left_;
    int shownCount_ = 0;
};
