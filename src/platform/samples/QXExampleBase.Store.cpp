// The demo screen's buttons for the store.
#include "platform/samples/QXExampleBase.h"

#include "base/Random.h"
#include "base/storage/Settings.h"
#include "platform/publisher/QXJson.h"
#include "platform/publisher/QXUtils.h"

#include <nlohmann/json.hpp>

namespace
{
// Below(2) leaves 0 or 1, so repeated tries reach both values of the flag.
QXPlugController::FirstPay DrawFirstPay() { return QXPlugController::FirstPay(Random::Shared().Below(2)); }
}

std::optional<QXExampleBase::Value> QXExampleBase::Verify::Read(const std::string& reply)
{
    // Only the purchase is handed on and response_code is dropped, so callers go by whether there
    // is a purchase, not by the code.
    return VelmorPlus::JSON::FromJson<Verify>(reply).value;
}

QXEventHandler QXExampleBase::ShowsPurchase(const std::string& name)
{
    // Both outcomes are logged under the name and shown on the label; nothing is finished here.
    return {Shows(name + " succ: ", "Purchase Success \n"), Shows(name + " fail: ", "Purchase fail \n")};
}

void QXExampleBase::Buy(const char* setting, const std::string& name)
{
    LogName(name + " " + Settings::Get(setting));
    // `setting` is the key of a setting, and the product is what is stored under it.
    Bridge().Purchase(Settings::Get(setting), ShowsPurchase(name));
}

void QXExampleBase::Purchase1()
{
    const std::string product = Settings::Get("demo_consumable");
    LogName("Purchase " + product);
    // Made beforehand, because `finish` wraps its success half and the purchase takes its failure
    // half as it is.
    const QXEventHandler shows = ShowsPurchase("Purchase");
    // `shows` is copied into the lambda, which can outlive this method.
    const auto finish = [shows](const std::string& reply) {
        // Showing comes first, so a reply without a purchase is still seen although nothing is
        // finished.
        shows.Success(reply);
        const std::optional<Value> purchase = Verify::Read(reply);
        if (!purchase) return;
        VelmorPlus::QXUtils::Log(purchase->pay_id);
        Bridge().FinishPurchase(purchase->transaction_id, purchase->pay_id);
    };
    Bridge().Purchase(product, "test", QXEventHandler{finish, shows.Fail});
}

// OnFirstFrame ties this to OnRetryPurchase. Listen has logged the reply by then, and being static
// it needs no screen.
void QXExampleBase::FinishRetried(const std::string& reply)
{
    const std::optional<Value> purchase = Verify::Read(reply);
    // Without a purchase there are no ids to finish with.
    if (!purchase) return;
    VelmorPlus::QXUtils::Log(purchase->pay_id);
    Bridge().FinishPurchase(purchase->order_id, purchase->pay_id);
}

void QXExampleBase::Purchase2(std::string productId)
{
    LogName("Purchase storeInAppId, isFirstPay");
    // The type of the second argument picks the overload: a FirstPay here, a text in Purchase3.
    Bridge().Purchase(productId, DrawFirstPay(), Logs("Purchase succ: ", "Purchase fail: "));
}

void QXExampleBase::Purchase3(std::string productId)
{
    LogName("Purchase storeInAppId, userPayload");
    Bridge().Purchase(productId, "MY PAYLOAD", Logs("Purchase succ: ", "Purchase fail: "));
}

void QXExampleBase::Purchase4(std::string productId)
{
    LogName("Purchase storeInAppId, isFirstPay, userPayload, ci, ciIssueDate");
    // The longest overload, with the flag and the payload together; the reply is only logged.
    Bridge().Purchase(
        productId, DrawFirstPay(), "MY PAYLOAD", "MY CI", "CI ISSUE DATE", Logs("Purchase succ: ", "Purchase fail: "));
}

void QXExampleBase::FinishPurchase2()
{
    LogName("FinishPurchase purchaseId, payId");
    // The ids are fixed, so this finishes none of the purchases made with the other buttons.
    Bridge().FinishPurchase("PURCHASE01", "PAY01");
}

void QXExampleBase::RetryUnfinishedPurchase()
{
    LogName("show retryUnfinishedPurchase");
    Bridge().RetryUnfinishedPurchase(QXEventHandler{
        Shows("retryUnfinishedPurchase succ: ", "get Success \n"), Shows("retryUnfinishedPurchase fail: ", "get fail \n")});
}

void QXExampleBase::Restore()
{
    LogName("Restore Purchase");
    // The restore has two steps: only when the first succeeds are all transactions asked for, and
    // a failure ends it with a log line. The lambda captures nothing, as Bridge() and Logs() are
    // static.
    const auto verify = [](const std::string& reply) {
        VelmorPlus::QXUtils::Log("Restore Purchase succ: ", reply);
        Bridge().RestoreAllTransaction(Logs("RestoreAllTransaction verify succ: ", "RestoreAllTransaction verify fail: "));
    };
    Bridge().RestoreCompletedPurchases(QXEventHandler{verify, Logs("Restore Purchase fail: ")});
}

void QXExampleBase::getPrice()
{
    LogName("getPriceLocalization");
    QXPlugController::Texts products;
    // All four products go into one request, so one reply answers for all of them.
    for (const char* setting : {"demo_consumable", "demo_consumable2", "demo_subscription", "demo_subscription2"})
        products.push_back(Settings::Get(setting));
    Bridge().GetPriceLocalization(products,
        QXEventHandler{Shows("price Localization success: ", "Success Price Localization \n"),
            Shows("price Localization fail: ", "Fail Price Localization\n")});
}
