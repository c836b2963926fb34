// Products for diamonds and for money, the premium pass and the VIP levels. The server keeps the counts.
#include "rules/packets/Shop.h"

#include "foundation/ConstClass.h"
#include "foundation/ToStringExtensions.h"
#include "net/Replies.h"
#include "net/WebErrCode.h"
#include "rules/DataGlobal.h"
#include "rules/shop/ShopLevels.h"
#include "rules/shop/ShopProduct.h"

using namespace Replies;

namespace
{
// The category is worked out from the id, as the search needs both. The result can be null for an
// unknown product, and each caller tests it.
std::shared_ptr<ShopProduct> ProductOf(const std::string& category_id)
{
    const int id = StringToInt(category_id);
    return DataGlobal::FindShopProduct(ShopProductCnt::MakeCategory(id), id);
}

// Shared by the replies of the shop, the pass and a purchase, which all bring `active` and the two
// dates. Only 1 means that the pass is active.
template<class Reply> void TakePassSeason(const Reply& reply)
{
    DataGlobal::mIsShopBattlePass = StringToInt(reply.active) == 1;
    DataGlobal::mBattlePassStart = ToStringExtensions::TimeFromYYYYMMDD000100(reply.start_date);
    DataGlobal::mBattlePassEnd = ToStringExtensions::TimeFromYYYYMMDD235900(reply.end_date);
}

void TakePassLevels(const std::vector<recv_shop_info::cbattlepass>& levels)
{
    // Each level has two claims, one free and one for owners of the pass. Both flags are
    // overwritten, so anything but 1 clears them. Levels that the game does not know are passed
    // over.
    for (const auto& entry : levels)
        if (const auto level = DataGlobal::FindShopBattlePass(StringToInt(entry.id)))
        {
            level->IsReward = StringToInt(entry.free) == 1;
            level->IsRewardPass = StringToInt(entry.pass) == 1;
        }
}

void TakeVipLevels(const std::vector<recv_shop_info::cvip>& levels)
{
    // The same for VIP levels, which have one claim and are found by their grade.
    for (const auto& entry : levels)
        if (const auto level = DataGlobal::FindShopVip(StringToInt(entry.grade)))
            level->IsReward = StringToInt(entry.status) == 1;
}

// The main screen offers the start package until it is bought or over.
void ShowStartPackage(const ShopProduct& product)
{
    if (product.ID != ShopProduct::StartPackage) return;
    // True means bought, not on offer: any count other than 0 sets it.
    DataGlobal::mIsShopStartPack = product.PurchaseCount != 0;
    DataGlobal::StartPackEndTime = product.EndTime;
}

bool SetShopInfo(const recv_shop_info& reply)
{
    if (!IsGood(reply)) return false;
    for (const auto& entry : reply.product)
        if (const auto product = ProductOf(entry.category_id))
        {
            // Count and start time are set before ShowStartPackage, because it copies the
            // product's count and end time.
            Take(product->PurchaseCount, entry.buy_cnt);
            product->SetStartTime(ToStringExtensions::TimeFromYYYYMMDDHHMMSS(entry.start_time));
            ShowStartPackage(*product);
        }
    TakePassLevels(reply.battlepass);
    TakePassSeason(reply);
    TakeVipLevels(reply.vip);
    WebPacket_Receive::mWebPacketReceived.IsShop = true;
    return true;
}

// Handles the check before a purchase for money and is also a step of SetShopBuyItem. A product
// that the game does not know changes nothing, but the reply still counts as good.
template<class Reply> bool SetPurchaseCount(const Reply& reply)
{
    if (!IsGood(reply)) return false;
    if (const auto product = ProductOf(reply.category_id)) Take(product->PurchaseCount, reply.buy_cnt);
    return true;
}

bool SetShopBuyItem(const recv_shop_buyitem& reply)
{
    if (!Keep(reply)) return false;
    // Called for the count alone. Its result is not needed, as Keep has already decided on the
    // reply.
    SetPurchaseCount(reply);
    SetReward(reply.asset);
    // The server's balance is set after the assets, so it has the last word even if diamonds were
    // among them.
    Take(User().Dia(), reply.cur_diamond);
    SetReward(reply.hero);
    ShowReward();
    return true;
}

bool IsPass(const recv_shop_buycash& reply) { return StringToInt(reply.category_id) == ShopProduct::PremiumPass; }

// What both forms of a purchase for money change. For the pass the count stands for the battle points.
void TakePurchase(const recv_shop_buycash& reply)
{
    // For the pass `buy_cnt` goes to the battle points and the season is renewed. For the rest it
    // is the number of purchases.
    if (IsPass(reply))
    {
        Take(User().BattlePoint(), reply.buy_cnt);
        TakePassSeason(reply);
    }
    else if (const auto product = ProductOf(reply.category_id)) Take(product->PurchaseCount, reply.buy_cnt);
    // Applies to the pass as well: each purchase reply decides anew on the monthly automatic play,
    // and anything but 1 switches it off.
    User().DataTime.SetIsAutoPlayMonthly(StringToInt(reply.monthly) == 1);
    User().DataTime.MonthlyUtcTime = ToStringExtensions::TimeFromYYYYMMDDHHMMSS(reply.monthly_time);
}

bool SetShopBuyCash(const recv_shop_buycash& reply)
{
    if (!Keep(reply)) return false;
    // The pass brings no goods of its own here. Its rewards are claimed level by level.
    if (!IsPass(reply))
    {
        SetReward(reply.asset);
        // This item among the goods also marks the monthly reward, the flag that each ping sends
        // to the server.
        for (const casset& asset : reply.asset)
            if (StringToInt(asset.id) == ConstClass::ITEM_AUTOPLAY_NOLIMIT) User().DataTime.IsMonthlyReward = true;
        SetReward(reply.hero);
    }
    TakePurchase(reply);
    // Comes after TakePurchase, so that the start package is shown with its new count.
    if (const auto product = ProductOf(reply.category_id); product && !IsPass(reply))
    {
        // For products whose time runs from the purchase the clock starts now. It must be set
        // before ShowStartPackage copies the end time.
        if (product->ActiveType == ShopProduct::FromPurchase) product->SetStartTime(Clock::UtcNow());
        ShowStartPackage(*product);
    }
    ShowReward();
    return true;
}

// The goods come by mail. The result 1 says that they were credited before.
bool SetShopRetryPurchase(const recv_shop_retrypurchase& reply)
{
    if (!IsGood(reply)) return false;
    // A purchase that was credited before changes no counts, but the reply is still good, so the
    // caller is told of success.
    if (StringToInt(reply.result) != 1) TakePurchase(reply);
    return true;
}

// ---- pass and VIP levels ----

bool SetShopBattlePass(const recv_shop_battlepass& reply)
{
    if (!IsGood(reply)) return false;
    TakePassLevels(reply.battlepass);
    Take(User().BattlePoint(), reply.cur_battlepoint);
    TakePassSeason(reply);
    // Raised here only: SetShopInfo also brings pass levels, but sets IsShop instead.
    WebPacket_Receive::mWebPacketReceived.IsBattlePass = true;
    return true;
}

bool SetShopBattlePassReward(const recv_shop_battlepassreward& reply)
{
    if (!Keep(reply)) return false;
    // Type 0 marks the free claim of the level, any other type the claim of the pass. The choice
    // yields the field itself, which is then set to true.
    if (const auto level = DataGlobal::FindShopBattlePass(StringToInt(reply.id)))
        (StringToInt(reply.type) != 0 ? level->IsRewardPass : level->IsReward) = true;
    SetReward(reply.asset);
    // As with the diamonds, the server's total follows the assets and so replaces whatever they
    // added.
    Take(User().BattlePoint(), reply.cur_battlepoint);
    SetReward(reply.hero);
    ShowReward();
    return true;
}

bool SetShopVip(const recv_shop_vip& reply)
{
    if (!IsGood(reply)) return false;
    TakeVipLevels(reply.vip);
    return true;
}

bool SetShopVipReward(const recv_shop_vipreward& reply)
{
    if (!Keep(reply)) return false;
    // The level is marked at once, without waiting for the next list from the server.
    if (const auto level = DataGlobal::FindShopVip(StringToInt(reply.vip_grade))) level->IsReward = true;
    SetReward(reply.asset);
    Take(User().VIPPoint(), reply.cur_vip_point);
    SetReward(reply.hero);
    ShowReward();
    return true;
}

// `purchase` is what the store has given.
void Fill(shop_buycash& ask, int id, const std::string& payload, const std::string& payid, const std::string& purchase_token)
{
    // Both the purchase and its retry are filled here, so the server gets the same fields each
    // time.
    ask.id = std::to_string(id);
    ask.payload = payload, ask.payid = payid, ask.purchase_token = purchase_token;
    // The value is fixed and does not depend on the phone.
    ask.os = WebErrCode::APP_ANDORID;
    ask.uuid = User().UUID();
}
}

void WebPacket::Send_shop_info(CallBack success, CallBack fail, CallBack error)
{
    Ask<shop_info>({success, fail, error}, SetShopInfo);
}

void WebPacket::Send_shop_buyitem(int id, CallBack success, CallBack fail, CallBack error)
{
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::ShopBuyItem(id), success, fail);
    Ask<shop_buyitem>({success, fail, error}, SetShopBuyItem, [=](shop_buyitem& ask) { ask.id = std::to_string(id); });
}

void WebPacket::Send_shop_buycashcheck(int id, CallBack success, CallBack fail, CallBack error)
{
    // Only the count is renewed by this reply. No goods are booked and no money is changed.
    Ask<shop_buycashcheck>({success, fail, error}, SetPurchaseCount<recv_shop_buycashcheck>,
        [=](shop_buycashcheck& ask) { ask.id = std::to_string(id); });
}

void WebPacket::Send_shop_buycash(int id, const std::string& payload, const std::string& payid, const std::string& purchase_token,
    CallBack success, CallBack fail, CallBack error)
{
    // Without a server the id alone decides the answer; payload and token are not looked at.
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::ShopBuyCash(id), success, fail);
    Ask<shop_buycash>(
        {success, fail, error}, SetShopBuyCash, [=](shop_buycash& ask) { Fill(ask, id, payload, payid, purchase_token); });
}

void WebPacket::Send_shop_retrypurchase(int id, const std::string& payload, const std::string& payid,
    const std::string& purchase_token, CallBack success, CallBack fail, CallBack error)
{
    // A retry has no answer of its own under ISNOTPACKET and goes to Ask in either case.
    Ask<shop_retrypurchase>({success, fail, error}, SetShopRetryPurchase,
        [=](shop_retrypurchase& ask) { Fill(ask, id, payload, payid, purchase_token); });
}

void WebPacket::Send_shop_battlepass(CallBack success, CallBack fail, CallBack error)
{
    Ask<shop_battlepass>({success, fail, error}, SetShopBattlePass);
}

void WebPacket::Send_shop_battlepassreward(int id, int type, CallBack success, CallBack fail, CallBack error)
{
    // WithoutServer takes a yes or no instead of the type: type 0 becomes true, any other false.
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::ShopBattlePassReward(id, type == 0), success, fail);
    Ask<shop_battlepassreward>({success, fail, error}, SetShopBattlePassReward, [=](shop_battlepassreward& ask) {
        ask.id = std::to_string(id);
        ask.type = std::to_string(type);
    });
}

void WebPacket::Send_shop_vip(CallBack success, CallBack fail, CallBack error)
{
    Ask<shop_vip>({success, fail, error}, SetShopVip);
}

void WebPacket::Send_shop_vipreward(int id, CallBack success, CallBack fail, CallBack error)
{
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::ShopVipReward(id), success, fail);
    // The id given here is the VIP grade, and it is sent under that name.
    Ask<shop_vipreward>(
        {success, fail, error}, SetShopVipReward, [=](shop_vipreward& ask) { ask.vip_grade = std::to_string(id); });
}
