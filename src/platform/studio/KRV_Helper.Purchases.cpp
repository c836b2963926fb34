// Buying with real money. The store takes it, the game server credits the product, and only then is the purchase finished. What
// stays unfinished in between, by a crash or without a connection, is taken to the game server again in the next main scene.
#include "platform/studio/KRV_Helper.h"

#include "base/Device.h"
#include "base/Log.h"
#include "base/storage/SavedRecord.h"
#include "foundation/storage/JsonUtil.h"
#include "net/WebPacket.h"
#include "platform/publisher/QXPlugController.h"
#include "platform/publisher/QXUtils.h"
#include "rules/DataGlobal.h"
#include "rules/packets/Shop.h"
#include "rules/shop/ShopProduct.h"

#include <nlohmann/json.hpp>

using VelmorPlus::QXUtils::WithoutSecrets;

namespace
{
struct Unfinished // what the platform answers
{
    std::vector<KRV_Helper::Value> value;
    FIELDS(value)
};

bool IsWhole(const KRV_Helper::Value& purchase)
{
    return !purchase.transaction_id.empty() && !purchase.pay_id.empty() && !purchase.purchase_token.empty() &&
        !purchase.store_product_id.empty();
}

const Json& Member(const Json& json, const char* name)
{
    static const Json none = Json::object();
    const auto found = json.find(name);
    return json.is_object() && found != json.end() ? *found : none;
}
}

std::string KRV_Helper::Value::Payload(int productId) const
{
    if (Device::Current().phone != Device::Phone::Android) return developer_payload;
    return user_payload.empty() ? std::to_string(productId) : user_payload;
}

// ---- one purchase ----

void KRV_Helper::IAP_PurchaseItem(
    const std::string& _product, const std::string& _userPayload, std::function<void(bool, const Value&)> _callBack)
{
    Dic_nowPurchase.reset();
    const auto fail = [_callBack](const std::string& text) {
        LogInfo("Purchase fail: {0}", WithoutSecrets(text));
        _callBack(false, {});
    };
    const auto success = [this, _callBack, fail](const std::string& text) {
        Verify reply;
        JsonUtil::Fill(text, &reply, FieldsOf<Verify>(), JsonUtil::anyType);
        if (!IsWhole(reply.value)) return fail(text); // if it was paid for, it comes back
        LogInfo("Purchase succ: {0}", WithoutSecrets(text));
        Dic_nowPurchase = std::make_shared<Value>(reply.value);
        _callBack(true, reply.value);
    };
    QXPlugController::Instance().Purchase(_product, _userPayload, QXEventHandler{success, fail});
}

void KRV_Helper::IAP_FinishPurchase(const std::string& _transactionId, const std::string& _payId)
{
    QXPlugController::Instance().FinishPurchase(_transactionId, _payId);
}

void KRV_Helper::IAP_Consume_NowPurchase()
{
    if (Dic_nowPurchase) IAP_FinishPurchase(Dic_nowPurchase->transaction_id, Dic_nowPurchase->pay_id);
}

// ---- purchases that were left open ----

void KRV_Helper::IAP_RetryPurchase(std::function<void(bool, const std::vector<Value>&)> _callBack)
{
    const auto success = [_callBack](const std::string& text) {
        LogInfo("retryUnfinishedPurchase succ: {0}", WithoutSecrets(text));
        Unfinished reply;
        JsonUtil::Fill(text, &reply, FieldsOf<Unfinished>(), JsonUtil::anyType);
        _callBack(true, reply.value);
    };
    const auto fail = [_callBack](const std::string& text) {
        LogInfo("retryUnfinishedPurchase fail: {0}", WithoutSecrets(text));
        _callBack(false, {});
    };
    QXPlugController::Instance().RetryUnfinishedPurchase(QXEventHandler{success, fail});
}

void KRV_Helper::IAP_RetryUnfinishedPurchase(bool _ckResult, const std::vector<Value>& _listUnFinish)
{
    if (!_ckResult || _listUnFinish.empty()) return;
    mUnfinishedRoutine.Stop(); // that of an earlier scene, whose request may have been dropped
    mUnfinishedRoutine = Start(IAP_RetryUnfinishedPurchase_Consume(_listUnFinish));
}

Routine KRV_Helper::IAP_RetryUnfinishedPurchase_Consume(std::vector<Value> _listUnFinish)
{
    isPacket = false;
    for (const Value& purchase : _listUnFinish)
    {
        while (isPacket || WebPacket::IsSendPacket<shop_retrypurchase>()) co_await Seconds(0.2);
        Deliver(purchase);
        co_await NextFrame();
    }
}

// Hands it to the game server, and finishes it when it is credited.
void KRV_Helper::Deliver(const Value& purchase)
{
    LogInfo("UnFinishedPurchase Info\n{0}", WithoutSecrets(RecordText(purchase)));
    if (!IsWhole(purchase)) return LogWarning("this purchase lacks its ids; it stays unfinished");
    const std::string transaction = purchase.transaction_id, payId = purchase.pay_id;
    const auto product = DataGlobal::FindProductId(purchase.store_product_id);
    if (!product) return IAP_FinishPurchase(transaction, payId); // it is no longer sold, and would come back for ever
    const CallBack credited = [=, this](const std::string&) {
        isPacket = false;
        if (WebPacket::IsReply()) IAP_FinishPurchase(transaction, payId);
    };
    const CallBack refused = [this](const std::string&) { isPacket = false; };
    isPacket = true;
    WebPacket::Instance().Send_shop_retrypurchase(
        product->ID, purchase.Payload(product->ID), payId, purchase.purchase_token, credited, refused, refused);
}

// ---- prices ----

void KRV_Helper::GetPriceLocal()
{
    LogInfo("QX::getPriceLocalization");
    const auto success = [](const std::string& text) {
        const Json reply = ReadJson(text);
        const Json& prices = Member(reply, "value");
        const auto set = [&prices](const char* name, void (*setPrice)(std::string_view, std::string)) {
            for (const auto& [product, price] : Member(prices, name).items())
                if (std::string shown; JsonUtil::Convert(price, FieldType::Text, &shown)) setPrice(product, shown);
            return prices.contains(name);
        };
        // An answer that lacks one of the three is taken no further.
        const Json& currency = Member(prices, "price_currency_code");
        if (JsonUtil::Convert(currency, FieldType::Text, &DataGlobal::PriceCurrencycode) &&
            set("price_old", &DataGlobal::SetProductIDOld) && set("price", &DataGlobal::SetProductID))
            DataGlobal::CheckProductPrice();
    };
    QXPlugController::Instance().GetPriceLocalization(DataGlobal::GetProductID(), QXEventHandler{success, {}});
}
