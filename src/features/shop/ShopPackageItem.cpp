/*
 * Draws one package card and keeps it up to date while it is on screen. The full redraw hides a
 * package that is no longer listed, and otherwise fills in pictures, contents, sale line and
 * button, in that order. OnFixedStep then compares what is shown with the product and redraws just
 * the line or the button. A click leads to the pass popup or to Purchase::WithCash, whose outcomes
 * come back to the full redraw.
 */
#include "features/shop/ShopPackageItem.h"

#include "base/Device.h"
#include "features/shop/Purchase.h"
#include "foundation/ConstClass.h"
#include "rules/DataGlobal.h"
#include "rules/shop/ShopLevels.h"
#include "rules/shop/ShopProduct.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(ShopPackageItem)

void ShopPackageItem::UpddateShopPackageItem(std::shared_ptr<ShopProduct> product, std::function<void()> callback)
{
    packageProduct_ = std::move(product);
    buyCallback_ = std::move(callback);
    if (packageProduct_) Owner()->SetName("Package_" + std::to_string(packageProduct_->ID));
    UpddateShopPackageItem();
}

void ShopPackageItem::UpddateShopPackageItem()
{
    Owner()->SetActive(packageProduct_ && packageProduct_->IsShowPurchase());
    // A hidden card stops here and never reaches UpdateShopPackageButton, which runs the callback.
    if (!Owner()->IsActive()) return;

    const ShopProduct& product = *packageProduct_;
    const auto picture = [](const std::string& name) {
        // The table writes "none" for a missing picture; the empty sprite then makes
        // SetSpriteImage hide the image.
        return name == "none" ? Sprite() : Sprites::Find(ConstClass::REWARD_ITEM_ICON_ATLAS, name);
    };
    TextTable::SetText(packageName_, product.ProductLabel);
    TextTable::SetText(packageStep_, product.ProductDes);
    itemPrice_->SetText(product.ProductPrice());
    // The background has a fixed size, while the other pictures take the size of their sprite.
    SetSpriteImage(packageBackImage_, picture(product.ResourceNameBG), Vector2{1024, 460});
    SetSpriteImage(packageMainImage_, picture(product.ResourceName));
    SetSpriteImage(packageCountImage_, picture(product.ResourceContent));
    SetSpriteImage(packageSaleImage_, picture(product.ResourceMore));
    contents_->Show(packageProduct_);
    // The countdown must be set before the line is written, because ShowSaleLine reads its days,
    // hours and clock.
    left_.Tick(SaleEnd());
    ShowSaleLine();
    UpdateShopPackageButton();
}

void ShopPackageItem::SetSpriteImage(const Ref<Image>& image, const Sprite& sprite, std::optional<Vector2> size)
{
    image->Owner()->SetActive(bool(sprite));
    if (!sprite) return;
    image->sprite = sprite;
    image->Owner()->SetSize(size.value_or(sprite.Size()));
}

// ---- the sale ----

// Sales run out and begin anew while the player looks on.
void ShopPackageItem::OnFixedStep()
{
    if (!packageProduct_) return;
    // Tick stands first so that it runs at every step; to the right of || it would be skipped
    // whenever the count had changed.
    if (left_.Tick(SaleEnd()) || shownCount_ != packageProduct_->PurchaseCount) ShowSaleLine();
    // Compares with the button's own state, so the button is updated, and the callback run, only
    // when the answer changes.
    if (packageButton_->interactable != IsForSale()) UpdateShopPackageButton();
}

bool ShopPackageItem::IsForSale() const
{
    if (packageProduct_->ActiveType == ShopProduct::BySeason && !ShopBattlePass::IsSeason()) return false;
    // The premium pass goes by whether it is owned; other products go by their own purchase rules.
    return packageProduct_->ID == ShopProduct::PremiumPass ? !DataGlobal::mIsShopBattlePass : packageProduct_->IsEnablePurchase();
}

DateTime ShopPackageItem::SaleEnd() const
{
    switch (packageProduct_->ActiveType)
    {
    case ShopProduct::UntilItEnds:
    case ShopProduct::FromPurchase: return packageProduct_->EndTime;
    // Outside a season no end is given, so the countdown has no old date to run on.
    case ShopProduct::BySeason: return ShopBattlePass::IsSeason() ? DataGlobal::mBattlePassEnd : DateTime{};
    default: return {};
    }
}

void ShopPackageItem::ShowSaleLine()
{
    constexpr int ThirtyDays = 300028, TimeLeft = 300042, LeftToBuy = 300043, DaysLeft = 300044, SeasonEndsIn = 300064;
    const ShopProduct& product = *packageProduct_;
    const auto show = [&](int text, TextTable::Values values) { TextTable::SetText(timeText_, text, std::move(values)); };
    shownCount_ = product.PurchaseCount;
    bool hasLine = true;
    switch (product.ActiveType)
    {
    case ShopProduct::Always:
    case ShopProduct::ByPeriod:
        // Without a limit there is no number left to tell. The text is still set, but its object
        // is hidden below.
        hasLine = product.LimitCount > 0;
        show(LeftToBuy, {product.LeftToBuy(), product.LimitCount});
        break;
    case ShopProduct::UntilItEnds: show(TimeLeft, {left_.Clock()}); break;
    // Before the first purchase the period has not begun, so the thirty-day text is shown in place
    // of the days left.
    case ShopProduct::FromPurchase: show(product.PurchaseCount < 1 ? ThirtyDays : DaysLeft, {left_.Days()}); break;
    case ShopProduct::BySeason:
        // The last day is told by the clock. With 1 day and 5 hours left, the days and hours are
        // shown instead.
        if (left_.Days() == 0) show(SeasonEndsIn, {left_.Clock()});
        else show(Countdown::DaysAndHours, {left_.Days(), left_.Hours()});
        break;
    default: hasLine = false;
    }
    timeText_->Owner()->SetActive(hasLine);
    packageMessage_->SetIDDirect(ReasonNotForSale(), eDirect::Top, 1);
}

int ShopPackageItem::ReasonNotForSale() const
{
    constexpr int AllBought = 300045, PassOwned = 300049, StillRunning = 300050, NotNow = 700050;
    switch (packageProduct_->ActiveType)
    {
    case ShopProduct::ByPeriod: return AllBought;
    // Before a purchase there is no reason to give, hence 0.
    case ShopProduct::FromPurchase: return packageProduct_->PurchaseCount > 0 ? StillRunning : 0;
    case ShopProduct::BySeason: return ShopBattlePass::IsSeason() ? PassOwned : NotNow;
    default: return 0;
    }
}

void ShopPackageItem::UpdateShopPackageButton()
{
    packageEffect_->SetActive(packageProduct_->ID == ShopProduct::PremiumPass);
    packageButton_->SetInteractable(IsForSale());
    if (buyCallback_) buyCallback_();
}

// ---- buying ----

void ShopPackageItem::OnClickShopPurchase()
{
    if (!packageProduct_) return;
    // The pass is not bought here: its popup takes over, and the card only hears of it through the
    // action, if it still exists.
    if (packageProduct_->ID == ShopProduct::PremiumPass)
        return PopupManager::Instance().ShowPopupEpicpassPurchease(WhileAlive(this, &ShopPackageItem::EpicPassPurcheaseAction));

    const auto redraw = WhileAlive(this, [this] {
        UpddateShopPackageItem();
        if (buyCallback_) buyCallback_(); // also of one that has just gone from the list
    });
    // The product is captured by itself, as the card may be gone or show another product when the
    // answer comes. The popup still appears then, and only the redraw is dropped.
    const auto bought = [product = packageProduct_, redraw] {
        if (product->ID == ShopProduct::DailyPackage) PopupManager::Instance().ShowPopupDailyPackage(*product);
        else if (product->IsShopItem()) PopupManager::Instance().ShowPopupReward(*product);
        redraw();
    };
    Purchase::WithCash(packageProduct_, {.bought = bought, .refused = redraw});
}

void ShopPackageItem::EpicPassPurcheaseAction()
{
    constexpr int PassBought = 8292;
    // This message is shown only where there is no phone; the card is redrawn in either case.
    if (Device::Current().phone == Device::Phone::None) PopupManager::Instance().ShowPopupMessage(Vector2{}, PassBought, 1);
    UpddateShopPackageItem();
}
