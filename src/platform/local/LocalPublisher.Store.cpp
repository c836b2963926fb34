// The phone's store. It sells what the game's own shop has for real money, and nobody has to pay.
#include "platform/local/LocalPublisher.h"

#include "base/storage/SavedRecord.h"
#include "engine/sprites/Sprite.h"
#include "foundation/ConstClass.h"
#include "platform/local/Behaviour.h"
#include "platform/local/Ledger.h"
#include "platform/local/PlatformSheet.h"
#include "rules/DataGlobal.h"
#include "rules/shop/ShopProduct.h"

#include <nlohmann/json.hpp>

#include <algorithm>

void LocalPublisher::Purchase(const Json& with) // product, payload; or product, first payment, payload
{
    const std::string product = TextAt(with, 0), payload = TextAt(with, with.size() > 2 ? 2 : 1);
    static Ref<PlatformSheet> open;
    if (open) open->Drop(); // the game waits only for the answer to its last purchase
    const auto sold = DataGlobal::FindProductId(product);
    if (!sold) return Refuse("main", "onPurchase", Code::MARKET_FAIL);

    const auto answered = [=, this, id = sold->ID, there = std::weak_ptr(isThere_)](
                              const std::string& word, const std::set<std::string>&) {
        if (there.expired()) return;
        if (word == "buy") Answer("purchase", "main", "onPurchase", [&] { return Pay(product, id, payload); });
        else Refuse("main", "onPurchase", Code::USER_CANCEL);
    };
    open = PlatformSheet::Show("PlatformStore", answered);
    if (!open) return;
    open->SetText("Product", sold->ProductLabel);
    open->SetText("Line", sold->ProductDes);
    open->SetText("Price", sold->PriceDefault);
    open->SetPicture("Picture", Sprites::Find(ConstClass::REWARD_ITEM_ICON_ATLAS, sold->ResourceName));
}

// The player has paid. The purchase stays among the unfinished ones until the game finishes it, also when the game crashes now.
std::optional<Json> LocalPublisher::Pay(const std::string& product, int productId, const std::string& payload)
{
    PublisherRecord::Purchase purchase;
    purchase.user_payload = payload;
    purchase.store_product_id = product;
    purchase.purchase_token = LocalPlatform::NewToken();
    purchase.purchase_id = purchase.transaction_id = "T-" + LocalPlatform::NewToken().substr(0, 12);
    purchase.pay_id = "P-" + LocalPlatform::NewToken().substr(0, 12);
    purchase.order_id = "O-" + LocalPlatform::NewToken().substr(0, 12);
    purchase.purchased_time = int32_t(Clock::UtcNow().SecondsSince(DateTime::From(1970, 1, 1)));
    const bool isIssued = LocalPlatform::Issue({{"kind", "purchase"}, {"id", std::to_string(productId)},
        {"purchase_token", purchase.purchase_token}, {"payload", payload}, {"payid", purchase.pay_id}});
    if (!isIssued) return std::nullopt; // the game server would never accept it
    record_.unfinished.push_back(purchase);
    if (!Save()) return record_.unfinished.pop_back(), std::nullopt; // after a crash nobody would know of it
    return ReadJson(RecordText(purchase));
}

void LocalPublisher::FinishPurchase(const Json& with)
{
    std::erase_if(record_.unfinished, [&](const PublisherRecord::Purchase& purchase) {
        return purchase.transaction_id == TextAt(with, 0) && purchase.pay_id == TextAt(with, 1);
    });
    Save();
}

void LocalPublisher::RetryUnfinished(const Json& with)
{
    Answer("retryUnfinishedPurchase", TextAt(with, 0), "onRetryUnfinishedPurchase", [&] {
        Json list = Json::array();
        for (const PublisherRecord::Purchase& purchase : record_.unfinished) list.push_back(ReadJson(RecordText(purchase)));
        return list;
    });
}

void LocalPublisher::GetPrices(const Json& with)
{
    Json prices = Json::object();
    for (size_t i = 0; i < with.at(0).size(); i++)
        if (const auto product = DataGlobal::FindProductId(TextAt(with[0], i)))
            prices[product->AosProductID] = product->PriceDefault;
    Answer("getPriceLocalization", "main", "onPriceLocalization", [&] {
        return Json{{"price_currency_code", "USD"}, {"price", prices}, {"price_old", prices}};
    });
}
