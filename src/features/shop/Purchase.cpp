/*
 * Carries a purchase from the button to the server's answer. A purchase with money is a CashOrder,
 * whose steps are callbacks: the server's check leads to the store, the store's receipt to the
 * credit request, and that to Finish. Each way out goes through Stop, after which a new order may
 * start. The order holds the product and the outcomes itself, so the card that started it may
 * disappear meanwhile. A purchase with diamonds needs no store: it asks the player, sends one
 * request and shows the result.
 */
#include "features/shop/Purchase.h"

#include "base/Device.h"
#include "base/Log.h"
#include "base/storage/SavedRecord.h"
#include "engine/system/Platform.h"
#include "foundation/ConstClass.h"
#include "net/WebPacket.h"
#include "platform/publisher/QXUtils.h"
#include "platform/publisher/VelmorPlusSettings.h"
#include "platform/studio/KRV_Helper.h"
#include "rules/packets/Shop.h"
#include "rules/shop/ShopProduct.h"
#include "ui/main/MainMenuManager.h"
#include "ui/popups/Payment.h"

namespace
{
// One purchase with money. It is kept alive by the answers that it waits for, and needs no screen to come to its end.
class CashOrder : public std::enable_shared_from_this<CashOrder>
{
public:
    CashOrder(std::shared_ptr<ShopProduct> product, Purchase::Outcomes outcomes)
        : product_(std::move(product)),
          outcomes_(std::move(outcomes))
    {
    }

    // A request that is given up is never answered, but ends the main scene.
    bool IsUnderWay() const { return !isOver_ && screen_; }

    // Call this only once a shared_ptr owns the order, since Step uses shared_from_this.
    void Check()
    {
        const auto refused = Step(&CashOrder::Refuse);
        WebPacket::Instance().Send_shop_buycashcheck(product_->ID, Step(&CashOrder::Pay), refused, refused);
    }

private:
    WebPacket::CallBack Step(void (CashOrder::*step)())
    {
        // The callback owns the order. lastOrder is only a weak pointer, so without this the order
        // would be gone before the answer came.
        return [self = shared_from_this(), step](const std::string&) { ((*self).*step)(); };
    }

    void Pay()
    {
        // An answer alone is not consent; IsReply decides whether the store is opened at all.
        if (!WebPacket::IsReply()) return Refuse();
        // Where there is no phone there is no store to ask, so the order goes straight to the
        // credit request.
        if (Device::Current().phone == Device::Phone::None) return CreditWithoutStore();
        KRV_Helper::Instance().IAP_PurchaseItem(product_->AosProductID, std::to_string(product_->ID),
            [self = shared_from_this()](bool isPaid, const KRV_Helper::Value& receipt) {
                // When the store reports no payment the order just ends, and neither outcome is
                // told.
                if (isPaid) self->Credit(receipt);
                else self->Stop();
            });
    }

    void Credit(const KRV_Helper::Value& receipt)
    {
        LogInfo("UnFinishedPurchase Info\n{0}", VelmorPlus::QXUtils::WithoutSecrets(RecordText(receipt)));
        // Finish gets no receipt passed to it, so it is kept here. Its presence also tells Finish
        // that a store purchase has to be closed.
        receipt_ = receipt;
        const bool hasPayId = Device::Current().phone == Device::Phone::Android;
        // Only Finish closes the purchase at the store. The other two endings leave it open, and
        // LeaveOpen may also count it as not accepted.
        WebPacket::Instance().Send_shop_buycash(product_->ID, receipt.Payload(product_->ID), hasPayId ? receipt.pay_id : "",
            receipt.purchase_token, Step(&CashOrder::Finish), Step(&CashOrder::LeaveOpen), Step(&CashOrder::Stop));
    }

    void CreditWithoutStore()
    {
        const std::string mark = "EditorTest";
        const auto refused = Step(&CashOrder::Refuse);
        WebPacket::Instance().Send_shop_buycash(product_->ID, mark, mark, mark, Step(&CashOrder::Finish), refused, refused);
    }

    void Finish()
    {
        // The order ends before the answer is judged, so a bad answer cannot block the next
        // purchase.
        Stop();
        if (!WebPacket::IsReply()) return;
        // An order from CreditWithoutStore has no receipt, and so nothing to close at the store
        // and nothing to count.
        if (receipt_)
        {
            KRV_Helper& helper = KRV_Helper::Instance();
            helper.IAP_FinishPurchase(receipt_->transaction_id, receipt_->pay_id);
            Count(Accepted);
            helper.AppsFlyer_EventLog("af_purchase",
                {{"af_content_id", std::to_string(product_->ID)}, {"af_price", std::to_string(product_->PurchasePrice)}});
        }
        // The main scene may have gone by now. The store purchase above is finished all the same;
        // only the drawing is skipped.
        if (screen_) screen_->ResetMoney();
        Tell(outcomes_.bought);
    }

    void LeaveOpen()
    {
        Stop();
        if (outcomes_.isRefusalCounted) Count(NotAccepted);
    }

    void Refuse()
    {
        Stop();
        Tell(outcomes_.refused);
    }

    void Stop() { isOver_ = true; }

    void Tell(const std::function<void()>& outcome) const
    {
        if (screen_ && outcome) outcome();
    }

    static constexpr int Accepted = 1, NotAccepted = 2;
    void Count(int success) const
    {
        KRV_Helper::Parameters parameters = KRV_Helper::WhoWhenAndLevel();
        parameters.emplace_back("Item", product_->ID);
        parameters.emplace_back("success", success);
        KRV_Helper::Instance().FA_LogEvent("purchase_success", parameters);
    }

    std::shared_ptr<ShopProduct> product_;
    Purchase::Outcomes outcomes_;
    std::optional<KRV_Helper::Value> receipt_;
    Ref<MainMenuManager> screen_ = &MainMenuManager::Instance();
    bool isOver_ = false;
};

// Weak, so that an order is freed with its last callback, and lock() then gives null.
std::weak_ptr<CashOrder> lastOrder;
}

void Purchase::WithCash(std::shared_ptr<ShopProduct> product, Outcomes outcomes)
{
    if (!product) return;
    const auto last = lastOrder.lock();
    // An order whose main scene has gone no longer counts as under way, so the requests themselves
    // are checked next.
    if (last && last->IsUnderWay()) return;
    if (WebPacket::IsSendPacket<shop_buycashcheck>() || WebPacket::IsSendPacket<shop_buycash>()) return;
    const auto order = std::make_shared<CashOrder>(std::move(product), std::move(outcomes));
    lastOrder = order;
    order->Check();
}

void Purchase::WithDiamonds(std::shared_ptr<ShopProduct> product, std::function<void()> bought)
{
    if (!product || WebPacket::IsSendPacket<shop_buyitem>()) return;
    // Runs only while the main menu lives. It calls `bought` without a test, so the caller must
    // pass a function that can be called.
    const auto show = WhileAlive(&MainMenuManager::Instance(), [bought = std::move(bought)] {
        MainMenuManager::Instance().ResetMoney();
        bought();
    });
    // Captures by copy, because the player answers after this function has returned.
    const auto decided = [=](bool isYes) {
        if (!isYes) return;
        WebPacket::Instance().Send_shop_buyitem(product->ID, [show](const std::string&) {
            if (WebPacket::IsReply()) show();
        });
    };
    Payment::AskForDiamonds(
        product->PurchasePrice, Sprites::Find(ConstClass::REWARD_ITEM_ICON_ATLAS, product->ResourceName), decided);
}

bool Purchase::IsSubscriptionNoticeDue() { return KRV_Helper::Instance().mNationCode == "KR"; }

void Purchase::OpenSubscriptionTerms()
{
    Platform::OpenAddress(Format(
        "{0}/api/mobile/global/terms?appId={1}&isPopup=Y", VelmorPlusSettings::GetBaseUrl(), VelmorPlusSettings::VelmorAppId()));
}
