// Products for diamonds and for money.
#include "rules/packets/Shop.h"

#include "base/storage/SavedRecord.h"
#include "rules/DataGlobal.h"
#include "server/account/Rights.h"
#include "server/account/Sale.h"
#include "server/account/Totals.h"
#include "server/packets/Packets.h"
#include "tables/JsonTableMgr.h"
#include "tables/TextTables.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace
{
// Sells products for diamonds, which ShopBuyitem takes from the account itself, and for money,
// which was paid elsewhere and is recognised by a purchase token. Both money handlers look for a
// receipt first, then ask IsPaid, let Credit give the rights and gather the goods, and store the
// reply with KeepReceipt. A token that has a receipt is answered by AnswerAgain and brings nothing
// new. Limits are checked by ShopBuyitem and ShopBuycashcheck, before payment, and no longer once
// money has been paid.
std::string StartText(const ShopProduct& product) { return product.StartTime == DateTime{} ? "" : product.StartTime.Text(); }

Reply ShopInfo(const shop_info&, Account& account)
{
    std::vector<recv_shop_info::cproduct> products;
    for (const auto& [category, rows] : DataGlobal::LstShopProduct)
        for (const auto& row : *rows)
        {
            // Looked up again through the account, whose purchase count the game is to see, and
            // not read from the table row. The result is used untested, so every id of the table
            // must be found.
            const ShopProduct product = *FindProduct(account, row->ID);
            products.push_back({std::to_string(product.ID), std::to_string(product.PurchaseCount), StartText(product)});
        }
    return WithPass(Accept(), account)
        .With("product", products)
        .With("vip", VipRows(account))
        .With("battlepass", PassRows(account));
}

Reply ShopBuyitem(const shop_buyitem& ask, Account& account)
{
    const auto product = FindProduct(account, StringToInt(ask.id));
    // An unknown id, a product not sold for diamonds and one that may not be bought now share this
    // refusal; without a product the count is 0.
    if (!product || product->eShopPurchase != eShopPurchase::diamond || !IsBuyable(account, *product))
        return Refuse("shop_buyitem_limit").With("category_id", ask.id).With("buy_cnt", product ? product->PurchaseCount : 0);
    if (product->PurchasePrice > account.dia) return Refuse("insufficientdia").With("cur_diamond", account.dia);

    account.dia -= product->PurchasePrice;
    Payout paid(account);
    paid.Add(product->LstItem);
    paid.Add(product->LstHero);
    // product was looked up before this purchase, so the count comes from CountPurchase. The
    // diamonds are read after the goods have been added.
    return Accept()
        .With("category_id", ask.id)
        .With("buy_cnt", CountPurchase(account, *product))
        .With("cur_diamond", account.dia)
        .With(paid);
}

// Asked before the store opens, since what was paid there must be delivered.
Reply ShopBuycashcheck(const shop_buycashcheck& ask, Account& account)
{
    const auto product = FindProduct(account, StringToInt(ask.id));
    if (!product || !IsBuyable(account, *product))
    {
        // The category is worked out from the id alone, so a hot deal gets its own refusal even
        // when no product was found.
        const bool isHotDeal = ShopProduct::MakeCategory(StringToInt(ask.id)) == ShopProduct::HotDealCategory;
        return (isHotDeal ? Refuse("shop_buycashcheck_hotdeal_unique") : Refuse("shop_buycash_limit"))
            .With("category_id", ask.id)
            .With("buy_cnt", product ? product->PurchaseCount : 0);
    }
    return Accept().With("category_id", ask.id).With("buy_cnt", product->PurchaseCount);
}

std::string TextFor(const Account& account, int id)
{
    constexpr int English = 10, Chinese = 41;
    const string_tableData* row = JsonTableMgr::Instance().StringTable().FindTable("id_", id);
    if (!row) return "";
    // Any language other than the two named falls back to KR_, and a column without a value gives
    // an empty text.
    return (account.language == English ? row->EN_ : account.language == Chinese ? row->CH_T_ : row->KR_).value_or("");
}

// Accepted only where the realm's settings allow test purchases. KeepReceipt stores nothing for
// it, so it can be used again and again.
constexpr std::string_view TestToken = "EditorTest";

// Null if the token is new to this account. The pointer leads into account.receipts, so don't hold
// on to it across KeepReceipt, which appends there.
const Receipt* FindReceipt(const Account& account, std::string_view token)
{
    const auto found = std::find_if(
        account.receipts.begin(), account.receipts.end(), [token](const Receipt& receipt) { return receipt.token == token; });
    return found == account.receipts.end() ? nullptr : &*found;
}

bool IsPaid(const shop_buycash& ask, const Account& account, const Realm& realm)
{
    if (ask.purchase_token == TestToken) return realm.settings.isTestPurchase;
    // A token credited to another account is refused. The account itself is skipped because the
    // callers have already searched its receipts.
    for (const auto& [gsn, other] : realm.accounts)
        if (gsn != account.gsn && FindReceipt(other, ask.purchase_token)) return false;
    // Product and token must stand in the same ledger line, so a payment for one product does not
    // buy another.
    return realm.ledger.Has([&ask](const Ledger::Line& line) {
        return line.kind == "purchase" && line.id == ask.id && line.purchase_token == ask.purchase_token;
    });
}

// Adds to a reply how often the product was bought, and how long pass and monthly package hold.
Reply WithRights(Reply reply, const Account& account, const ShopProduct& product, int count)
{
    // For a pass, buy_cnt carries the battle points in place of the number of purchases.
    return WithMonthly(WithPass(std::move(reply), account), account)
        .With("category_id", product.ID)
        .With("buy_cnt", product.IsPassProduct() ? account.battle_point : count);
}

// The rights that a product gives hold at once. What else it brings comes out as goods.
Reply Credit(Account& account, const ShopProduct& product, RewardList& goods)
{
    const int count = CountPurchase(account, product);
    if (product.IsPassProduct()) BuyPass(account);
    if (IsMonthlyProduct(product)) StartMonthly(account, product);
    // The autoplay item is kept out of the goods, so it is neither paid out nor mailed;
    // ShopBuycash merely mentions it for a monthly product.
    for (const RewardList* list : {&product.LstItem, &product.LstHero})
        for (const auto& [id, packed] : *list)
            if (id != ConstClass::ITEM_AUTOPLAY_NOLIMIT) goods.Add(id, packed);
    // Built after the pass and the monthly package have begun, so that the reply already tells of
    // them.
    return WithRights(Accept(), account, product, count);
}

// Keeps only those fields of the reply that recv_shop_buycash has. Whatever is added to the reply
// after this call is missing when AnswerAgain repeats it.
void KeepReceipt(Account& account, const std::string& token, const Reply& reply)
{
    if (token == TestToken) return;
    Receipt& receipt = account.receipts.emplace_back(Receipt{token, {}});
    receipt.reply.result = "0";
    reply.Fill(receipt.reply, FieldsOf<recv_shop_buycash>());
}

// The answer to a purchase that was credited before: what it brought then, and the totals of now.
Reply AnswerAgain(const Receipt& receipt, const Account& account)
{
    recv_shop_buycash credited;
    // The stored reply is turned into text, given the account's present totals and read back as a
    // record, so old balances are not sent again.
    LoadRecord(ReadJson(WithPresentTotals(RecordText(receipt.reply), account)), credited);
    const Reply reply = Accept().With(credited);
    const auto product = FindProduct(account, StringToInt(credited.category_id));
    // If the product is no longer found, the stored answer goes out without the rights.
    return product ? WithRights(reply, account, *product, product->PurchaseCount) : reply;
}

// What was paid is delivered, also beyond the product's limit.
Reply ShopBuycash(const shop_buycash& ask, Account& account, Realm& realm)
{
    // This must precede IsPaid: the ledger line is still there after delivery, and would let the
    // same payment be credited again.
    if (const Receipt* receipt = FindReceipt(account, ask.purchase_token)) return AnswerAgain(*receipt, account);
    const auto product = FindProduct(account, StringToInt(ask.id));
    if (!product || !IsPaid(ask, account, realm)) return Refuse("shop_buycash_receipt");

    RewardList goods;
    Reply reply = Credit(account, *product, goods);
    Payout paid(account);
    if (IsMonthlyProduct(*product)) paid.Mention(ConstClass::ITEM_AUTOPLAY_NOLIMIT);
    paid.Add(goods);
    // The goods join the reply before it is stored, so a repeated answer names them too.
    reply.With(paid);
    KeepReceipt(account, ask.purchase_token, reply);
    return reply;
}

// A purchase that was left open. The game shows nothing of this reply, so the goods come by mail.
Reply ShopRetrypurchase(const shop_retrypurchase& ask, Account& account, Realm& realm)
{
    if (const Receipt* receipt = FindReceipt(account, ask.purchase_token))
        return AnswerAgain(*receipt, account).With("result", 1);
    const auto product = FindProduct(account, StringToInt(ask.id));
    if (!product || !IsPaid(ask, account, realm)) return Refuse("shop_retrypurchase_receipt");

    RewardList goods;
    const Reply reply = Credit(account, *product, goods);
    // Stored without the goods, since these go by mail; asking again with the same token brings
    // neither a second mail nor a list of goods.
    KeepReceipt(account, ask.purchase_token, reply);
    // A product that gives nothing but rights leaves goods empty and sends no mail.
    if (!goods.empty()) account.SendMail(TextFor(account, product->ProductLabel), TableReward::MakeString(goods), product->ID);
    return reply;
}
}

void AddShopPackets(Packets& packets)
{
    packets.Add(ShopInfo);
    packets.Add(ShopBuyitem);
    packets.Add(ShopBuycashcheck);
    packets.Add(ShopBuycash);
    packets.Add(ShopRetrypurchase);
}
