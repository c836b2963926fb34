// The server has refused something because the game had a value wrong. Its reply brings the right one, or a list has to come
// anew; then the player is told.
#include "base/Text.h"
#include "features/heroes/PageHeroExploration.h"
#include "features/heroes/PopupHeroDetail.h"
#include "features/news/PopupMail.h"
#include "features/offers/PopupBattlePass.h"
#include "features/quests/PopupQuest.h"
#include "foundation/ConstUtil.h"
#include "foundation/ToStringExtensions.h"
#include "modes/AdventureManager.h"
#include "modes/catacomb/PageCatacomb.h"
#include "modes/catacomb/PopupCatacombEntrance.h"
#include "modes/dispatch/PageHeroAdventure.h"
#include "net/Replies.h"
#include "net/WebErrCode.h"
#include "net/WebErrorCode.h"
#include "net/senders/Exploration.h"
#include "platform/studio/KRV_Helper.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/heroes/HeroTaming.h"
#include "rules/modes/DarkCrackRanking.h"
#include "rules/packets/Boosts.h"
#include "rules/packets/ErrorNames.h"
#include "rules/packets/Gifts.h"
#include "rules/packets/Heroes.h"
#include "rules/packets/Login.h"
#include "rules/packets/Mail.h"
#include "rules/packets/Quests.h"
#include "rules/packets/Raid.h"
#include "rules/packets/Shop.h"
#include "rules/packets/Stages.h"
#include "rules/packets/Taming.h"
#include "rules/shop/ShopLevels.h"
#include "rules/shop/ShopProduct.h"
#include "state/UnitBaseData.h"
#include "ui/main/OpenScreen.h"
#include "ui/main/TabManager.h"

#include <algorithm>

using namespace Replies;

namespace
{
// ---- what is mended ----

template<class Screen> void Refresh()
{
    // A screen that is not open is passed over. Being a plain function without arguments,
    // Refresh<Screen> also fits the refresh pointer of a Refetch.
    if (Screen* screen = OpenScreen<Screen>()) screen->Reset();
}

void ClosePopup(const char* name)
{
    if (PopupManager::_isCreated()) PopupManager::Instance().HidePopup(name);
}

void RefreshHeroDetail()
{
    if (auto* detail = OpenScreen<PopupHeroDetail>()) detail->ResetData();
}

void ResetTab(int index)
{
    if (TabManager::_isCreated()) TabManager::Instance().ResetTab(index);
}

void TakeVipPoints(const std::string& points)
{
    Take(User().VIPPoint(), points);
    DataGlobal::InitVipLevel();
}

std::shared_ptr<CardCreateInformation> HeroOf(const std::string& hero_inst_id)
{
    // The result can be empty, so each caller tests the hero before it writes to it.
    return User().FindSpecialCardUID(StringToLong(hero_inst_id));
}

void TakeGrade(const recv_hero_upgrade& reply)
{
    if (const auto hero = HeroOf(reply.hero_inst_id))
    {
        Take(hero->cardCount_, reply.cur_hero_cnt);
        hero->SetGradeUp(StringToInt(reply.hero_id));
    }
    // Runs even when the hero was not found, so an open detail popup is reset either way.
    RefreshHeroDetail();
}

void TakeTries(const recv_hero_taming& reply)
{
    const auto& offer = DataGlobal::LstHeroTamingCnt.FindKey(StringToInt(reply.slot_no));
    if (!offer) return;
    Take(offer->TryCnt, reply.try_cnt);
    Refresh<PageHeroExploration>();
}

// Takes only the type from the reply and sets that boost's time to the maximum in the rules: type
// 2 sets CardChargeTime to charge_speed_max. A type other than 1, 2 or 3 changes nothing.
void FillBoost(const recv_game_efficiency& reply)
{
    DataTime& time = User().DataTime;
    const DataBase& rules = DataGlobal::Base;
    switch (StringToInt(reply.efficiency_type))
    {
    case 1: time.AutoMergeTime = rules.auto_play_max; break;
    case 2: time.CardChargeTime = rules.charge_speed_max; break;
    case 3: time.BattleSpeedTime = rules.battle_speed_max; break;
    }
}

// Serves both shop packets, whose replies carry the same two fields. When the category id finds no
// product the count is dropped, but the tab is still reset.
template<class Reply> void TakePurchaseCount(const Reply& reply)
{
    const int id = StringToInt(reply.category_id);
    if (const auto product = DataGlobal::FindShopProduct(ShopProductCnt::MakeCategory(id), id))
        Take(product->PurchaseCount, reply.buy_cnt);
    ResetTab(0);
}

template<class Reply> void TakeAssets(const Reply& reply)
{
    SetReward(reply.asset);
    Screens::ShowMoney();
}

using Purse = recv_game_start::assets;
// The caller names the purse's field by a member pointer, so gold and diamonds share this code. A
// reply without a purse leaves both the total and the display as they are.
void TakeMoney(int64_t& total, const std::optional<Purse>& purse, std::string Purse::*money)
{
    if (!purse) return;
    Take(total, (*purse).*money);
    Screens::ShowMoney();
}

void LeaveCatacomb()
{
    // The adventure is set back first, then the page comes up; each step is left out if its
    // manager does not exist.
    if (AdventureManager::_isCreated()) AdventureManager::Instance().SetBackAdventure();
    if (PageManager::_isCreated()) PageManager::Instance().ShowPageCatacom();
}

// One row of the table below: mend runs at once when this packet is refused with one of these
// errors, unlike a Refetch, which has to wait for another answer.
struct Repair
{
    // The packet is told by the address of its field list, not by the content, so FieldsOf has to
    // give the same object for a reply type each time.
    const FieldList* reply;
    // Views, not copies: the texts must live as long as the table, as string literals do.
    std::vector<std::string_view> errors;
    std::function<void(const recverror&)> mend;
};

template<class Reply> Repair On(std::initializer_list<ErrorName> errors, void (*mend)(const Reply&))
{
    // The wrapper lets rows for different reply types share one vector. Its cast is valid only if
    // the reply really is a Reply; PacketCorrect keeps to that by comparing the field list before
    // it calls mend.
    Repair repair{&FieldsOf<Reply>(), {}, [mend](const recverror& reply) { mend(static_cast<const Reply&>(reply)); }};
    for (const ErrorName error : errors) repair.errors.push_back(error.text);
    return repair;
}

// A packet may have several rows, and every row that matches runs, in this order. The same error
// can stand under different packets with a different cure, as wronggold does. A new row needs a
// function without captures, because On takes a plain function pointer.
const std::vector<Repair> repairs = {
    On<recv_attendance_reward>({"attendance_reward_already"}, [](const auto&) { User().DataTime.IsAttendance = true; }),
    On<recv_attendance_reward>(
        {"attendance_reward_wrongday"}, [](const auto& reply) { Take(User().DataTime.AttendanceDay, reply.day); }),
    On<recv_buff_levelup>({"buff_levelup_maxlevel"},
        [](const auto& reply) {
            // The type is put in lower case before it is turned into the enum, so the case in
            // which the server writes it does not matter.
            User().Buff.SetBuffValue(ConstUtil::ToEnum(ToLower(reply.type), eDataBuff::none), StringToInt(reply.cur_level));
        }),
    On<recv_buff_levelup>(
        {"buff_levelup_returnpoint"}, [](const auto& reply) { Take(User().ReturnPoint(), reply.cur_return_point); }),
    On<recv_buff_levelup>({"buff_levelup_lock"}, [](const auto& reply) { TakeVipPoints(reply.cur_vip_point); }),
    On<recv_game_start>({"wronggold"}, [](const auto& reply) { TakeMoney(User().Gold(), reply.asset, &Purse::gold); }),
    On<recv_game_start>({"insufficientdia"}, [](const auto& reply) { TakeMoney(User().Dia(), reply.asset, &Purse::diamond); }),
    On<recv_game_offreward>({"wronggold"}, [](const auto&) { Screens::ShowMoney(); }),
    On<recv_game_offreward>({"game_offreward_no"},
        [](const auto&) {
            // The pending reward goes along with the popup; with only the popup closed, the game
            // would still hold a reward that the server denies.
            WebPacket_Receive::mOfflineTimeReward = nullptr;
            ClosePopup("PopupOfflineReword");
        }),
    On<recv_game_efficiency>({"game_efficiency_timeover"}, FillBoost),
    On<recv_gift_firstjoin>({"gift_firstjoin_already"}, [](const auto&) { User().FirstJoinGift = true; }),

    On<recv_hero_levelup>({"hero_levelup_maxlevel", "hero_levelup_samelevel"},
        [](const auto& reply) {
            if (const auto hero = HeroOf(reply.hero_inst_id)) hero->SetLevelUp(StringToInt(reply.cur_level));
        }),
    On<recv_hero_upgrade>({"hero_upgrade_herocount", "hero_upgrade_max"}, TakeGrade),
    On<recv_hero_upgrade>({"hero_upgrade_nostone"},
        [](const auto& reply) {
            TakeStones(reply);
            Screens::ShowMoney();
        }),
    On<recv_hero_reset>({"hero_reset_level_1"},
        [](const auto& reply) {
            if (const auto hero = HeroOf(reply.hero_inst_id)) hero->InitLevel();
            RefreshHeroDetail();
        }),
    On<recv_hero_exchange>({"hero_exchange_nohero"},
        [](const auto& reply) {
            if (const auto hero = HeroOf(reply.hero_inst_id)) Take(hero->cardCount_, reply.cur_hero_cnt);
            ResetTab(1);
        }),
    On<recv_hero_tamingrenewal>({"hero_tamingrenewal_count"},
        [](const auto& reply) {
            Take(DataGlobal::mCurHeroTamingCount, reply.renewal_cnt);
            Refresh<PageHeroExploration>();
        }),
    On<recv_hero_taming>({"hero_taming_overcount"}, TakeTries),
    On<recv_hero_taming>({"hero_taming_already"},
        [](const auto& reply) {
            // The flag is set before TakeTries, because that call also resets the page.
            if (const auto& offer = DataGlobal::LstHeroTamingCnt.FindKey(StringToInt(reply.slot_no))) offer->IsAcquire = true;
            TakeTries(reply);
        }),
    On<recv_hero_taming>({"hero_taming_lockslot"}, [](const auto& reply) { TakeVipPoints(reply.cur_vip_point); }),

    On<recv_stage_stagereturn>({"stage_stagereturn_cooltime"},
        [](const auto& reply) {
            // Despite its name, cool_seconds is read as a point in time written in fourteen
            // digits, year first, and not as a number of seconds.
            User().DataTime.ReturnUtcTime = ToStringExtensions::TimeFromYYYYMMDDHHMMSS(reply.cool_seconds);
        }),
    On<recv_stage_stagerush>({"stage_stagerush_cooltime"},
        [](const auto& reply) {
            User().DataTime.ImmediateUtcTime = ToStringExtensions::TimeFromYYYYMMDDHHMMSS(reply.cool_seconds);
        }),
    On<recv_stage_bossclear>({"stage_bossclear_paramstage"}, [](const auto& reply) { TakeBossClear(reply); }),

    On<recv_catacomb_end>({"catacomb_end_redis", "catacomb_end_nostart", "catacomb_end_timeover", "catacomb_end_verifyfail"},
        [](const auto&) { LeaveCatacomb(); }),
    On<recv_catacomb_end>({"catacomb_end_noticket"},
        [](const auto& reply) {
            UnitBaseData::Instance().mZOrnaCatacombMgr.SetCatacombEndTicket(reply);
            Refresh<PageCatacomb>();
        }),
    On<recv_catacomb_sweep>({"catacomb_sweep_noticket"},
        [](const auto& reply) {
            UnitBaseData::Instance().mZOrnaCatacombMgr.SetCatacombSweepTicket(reply);
            Refresh<PageCatacomb>();
        }),
    On<recv_catacomb_sweep>({"catacomb_sweep_nodata"},
        [](const auto& reply) {
            // The reply counts tribes from 1, the popup from 0: tribe 3 is handed on as 2.
            if (auto* entrance = OpenScreen<PopupCatacombEntrance>()) entrance->InitCatacombEnter(StringToInt(reply.tribe) - 1);
        }),
    On<recv_catacomb_buyticket>({"catacomb_buyticket_ticket", "catacomb_buyticket_limitpurchase"},
        [](const auto& reply) { UnitBaseData::Instance().mZOrnaCatacombMgr.SetCatacomb(reply); }),
    On<recv_explore_reward>({"explore_reward_notend", "explore_reward_noend", "explore_reward_findreward"},
        [](const auto& reply) {
            TakeExplorations(reply.explore);
            Refresh<PageHeroAdventure>();
        }),
    On<recv_worldboss_rewardget>(
        {"worldboss_rewardget_no"}, [](const auto&) { DataGlobal::mMyDarkCrackRanking.IsReward = true; }),

    On<recv_shop_buyitem>({"shop_buyitem_limit"}, TakePurchaseCount<recv_shop_buyitem>),
    On<recv_shop_buyitem>({"wronggold"}, TakeAssets<recv_shop_buyitem>),
    On<recv_shop_buycash>({"shop_buycash_limit"}, TakePurchaseCount<recv_shop_buycash>),
    On<recv_shop_buycash>({"wronggold", "insufficientdia"}, TakeAssets<recv_shop_buycash>),
    On<recv_shop_battlepassreward>({"shop_battlepassreward_battlepoint"},
        [](const auto& reply) {
            Take(User().BattlePoint(), reply.cur_battlepoint);
            Refresh<PopupBattlePass>();
        }),
    On<recv_shop_vipreward>({"shop_vipreward_already"},
        [](const auto& reply) {
            if (const auto level = DataGlobal::FindShopVip(StringToInt(reply.vip_grade))) level->IsReward = true;
            ResetTab(0);
        }),
    On<recv_shop_vipreward>({"shop_vipreward_notcondition"}, [](const auto& reply) { TakeVipPoints(reply.cur_vip_point); }),
};

// ---- what is fetched anew: then the caller hears of the refusal a second time ----

using CallBack = WebPacket::CallBack;

// One row for a refusal that is cured by loading a list: send asks for it, and refresh runs when
// it has come. What differs from call to call, the fail call-back, is bound in PacketCorrect.
struct Refetch
{
    const FieldList* reply;
    std::vector<std::string_view> errors; // none: any
    // Must pass fetched on as the success call-back; otherwise neither refresh nor the second call
    // of fail takes place.
    void (*send)(const CallBack& fetched);
    // Null when no screen has to follow, as for recv_shop_buycashcheck.
    void (*refresh)(); // the screen that shows it
};

template<class Reply>
Refetch After(std::initializer_list<ErrorName> errors, void (*send)(const CallBack&), void (*refresh)() = nullptr)
{
    // Nothing is cast here, unlike in On, since a refetch is not given the reply.
    Refetch refetch{&FieldsOf<Reply>(), {}, send, refresh};
    for (const ErrorName error : errors) refetch.errors.push_back(error.text);
    return refetch;
}

// Called inside the lambdas, so the singleton is not touched while the table is built at program
// start.
WebPacket& Server() { return WebPacket::Instance(); }

// The error decides which list is fetched: quest_achivereward_already2 asks for the quest list,
// the other errors of that packet for the achievement list. Keep an error to one row per packet,
// since each match sends a request and calls fail again.
const std::vector<Refetch> refetches = {
    After<recv_catacomb_start>(
        {"catacomb_start_noopen", "catacomb_start_noticket"},
        [](const CallBack& fetched) { Server().Send_catacomb_list(fetched); }, LeaveCatacomb),
    After<recv_post_read>(
        {"post_read_no", "post_read_expire", "post_read_already"},
        [](const CallBack& fetched) { Server().Send_post_list(0, 0, fetched); }, Refresh<PopupMail>),
    After<recv_quest_dailyreward>(
        {"quest_dailyreward_no", "quest_dailyreward_already"},
        [](const CallBack& fetched) { Server().Send_quest_dailylist(fetched); }, Refresh<PopupQuest>),
    After<recv_quest_achivereward>(
        {"quest_achivereward_no", "quest_achivereward_already1"},
        [](const CallBack& fetched) { Server().Send_quest_achivelist(fetched); }, Refresh<PopupQuest>),
    After<recv_quest_achivereward>(
        {"quest_achivereward_already2"}, [](const CallBack& fetched) { Server().Send_quest_list(fetched); }, Refresh<PopupQuest>),
    After<recv_shop_battlepassreward>(
        {"shop_battlepassreward_season", "shop_battlepassreward_notseason", "shop_battlepassreward_already"},
        [](const CallBack& fetched) { Server().Send_shop_battlepass(fetched); }, Refresh<PopupBattlePass>),
    After<recv_shop_buycashcheck>({}, [](const CallBack& fetched) { Server().Send_shop_info(fetched); }),
};

// ---- what any packet may be refused for ----

void TakeTotal(const PacketKind& kind, const recverror& reply, std::string_view field, int64_t& total)
{
    // The field is looked up by name, so one function serves every kind of packet; a kind without
    // that field is left alone.
    const Field* found = kind.reply->Find(field);
    // The cast holds only for a field declared as std::string, so pass no name of a field of
    // another type.
    const std::string text = found ? *static_cast<const std::string*>(found->In(&reply)) : "";
    // A missing or empty field brings no total, and the player's own must not be overwritten with
    // it.
    if (text.empty()) return;
    Take(total, text);
    // Kinds marked isMoneyAnimated get the new total as well, but no redraw from here.
    if (!kind.nature.isMoneyAnimated) Screens::ShowMoney();
}

bool IsSignInRefused(std::string_view error)
{
    // An error such as member_login_snsfail counts, member_leave_snsfail does not: a refused
    // deletion of the account must not bring the player closer to the limit of failed sign-ins.
    return (error.ends_with("_braskfail") || error.ends_with("_snsfail")) && !error.starts_with("member_leave");
}

template<class Entry> bool IsFor(const Entry& entry, const PacketKind& kind, std::string_view error)
{
    return entry.reply == kind.reply && (entry.errors.empty() || std::ranges::find(entry.errors, error) != entry.errors.end());
}
}

// Asks for lists first, then makes the repairs at once, then applies the cures common to all
// packets, and shows a message last. It calls fail only after a refetch, with ERR_RESET.
void WebPacket::PacketCorrect(const PacketKind& kind, const recverror& reply, const CallBack& fail)
{
    if (IsGood(reply)) return;
    const WebErrorCode row =
        WebErrorCode::mLstWebErrorCode.FindKey(StringToInt(reply.result)); // a copy: what follows may load the tables anew
    for (const Refetch& refetch : refetches)
        if (IsFor(refetch, kind, row.ErrorName))
            refetch.send([&refetch, fail](const std::string&) {
                // The screen is reset before fail is called, so the caller finds it up to date.
                // The row may be held by reference because the table lasts as long as the program;
                // fail is copied, since PacketCorrect may have returned long before.
                if (refetch.refresh) refetch.refresh();
                if (fail) fail(WebErrCode::ERR_RESET);
            });
    for (const Repair& repair : repairs)
        if (IsFor(repair, kind, row.ErrorName)) repair.mend(reply);
    // Applies to any packet, on top of its own rows: a refused game start takes gold from its
    // purse there, and cur_gold here if its reply has one.
    if (row.IsError("wronggold")) TakeTotal(kind, reply, "cur_gold", User().Gold());
    // Replies name this total either diamond or cur_diamond. With neither, TakeTotal changes
    // nothing.
    if (row.IsError("insufficientdia"))
        TakeTotal(kind, reply, kind.reply->Find("diamond") ? "diamond" : "cur_diamond", User().Dia());
    if (IsSignInRefused(row.ErrorName))
    {
        // Has to come before the test of IsSNSVerifyFail below. With LOGINFAILMAX at 2, the second
        // refusal makes the count 2 and can end the game in this same call. SetWebConnect puts the
        // count back to 0.
        SetSNSVerifyFail();
        KRV_Helper::Instance().ResetKRVLogin();
    }
    // This outcome of a taming gets no message, though the cures above have run.
    if (row.IsError("hero_taming_fail") && kind.name == "hero_taming") return;
    // The game ends only if all three hold: the row is marked IsStart, it has a text, and the
    // sign-in limit is reached. After a first refused sign-in the count is 1, so the player just
    // sees the error.
    if (!row.IsStart || row.StringID == 0 || !IsSNSVerifyFail()) return ShowError(row);
    // Drops the queue, with any list asked for above, and the running call, so that nothing more
    // is sent while the message stands.
    SetDisconnect();
    Screens::ShowMessage({.text = 700081}, [] { Engine::Quit(); }); // the sign-in will never work
}
