// The deeds of a day, which together send every packet that the game ever sends.
#include "tools/player/Playthrough.h"
#include "net/Replies.h"
#include "platform/local/Behaviour.h"
#include "platform/local/Ledger.h"
#include "platform/studio/KRV_Helper.h"
#include "rules/DataGlobal.h"
#include "rules/heroes/HeroTaming.h"
#include "rules/merge/CardCreateInformation.h"
#include "rules/modes/DarkCrackRanking.h"
#include "rules/modes/ExplorationTable.h"
#include "rules/packets/Gifts.h"
#include "rules/packets/Heroes.h"
#include "rules/packets/Taming.h"
#include "rules/quests/Quests.h"
#include "rules/shop/ShopLevels.h"
#include "rules/shop/ShopProduct.h"
#include "state/DataHero.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"

#include <nlohmann/json.hpp>

using namespace Replies;

namespace
{
// The goods that a product can be paid for with, and one that is free to be bought.
std::shared_ptr<ShopProduct> ProductFor(eShopPurchase payment)
{
    // Takes the first product in the shop's order that can be bought right now. Passes are left
    // out; PlayShop adds the premium pass by its id. Without a match the result is null, and the
    // callers skip the purchase.
    for (const auto& [category, products] : DataGlobal::LstShopProduct)
        for (const auto& product : *products)
            if (product->eShopPurchase == payment && product->IsActive() && !product->IsPassProduct() &&
                product->IsEnablePurchase() && product->IsShowPurchase())
                return product;
    return nullptr;
}

template<class Reply> void AddHero(const Reply& reply, const std::string& count)
{
    // The reply holds its numbers as text. The count is a parameter of its own, so the caller
    // chooses the field from which it comes.
    User().AddHero(StringToInt(reply.hero_id), StringToLong(reply.hero_inst_id), 1, StringToInt(count));
}
}

void Playthrough::PlayDay()
{
    // Counted up first, so the days start at 1. Day 1 is 2 January at about 08:07 and day 2 is 3
    // January at about 08:14, as 0.005 of a day is 7 minutes and 12 seconds.
    day_++;
    SetTime(DateTime::From(2035, 1, 1, 8)
                .AddDays(day_ * 1.005)); // a little later each day, so that no sale ends while it is looked at
    SignIn();
    if (day_ == 1) MakeRich();
    EnterBattle();
    PlayGifts();
    PlayHeroes();
    PlayBoard();
    PlayStages();
    PlayExplorations();
    PlayCatacomb();
    PlayRaid();
    PlayShop();
    PlayMail();
    PlayAccount();
    // On these days the clock already stands just after the next midnight when the day ends. The
    // next PlayDay sets it to after eight of that same date, so it still goes forwards.
    if (day_ % 2 == 0) PlayOverMidnight();
    Leave();
}

void Playthrough::SignIn()
{
    Exchange("member_brasklogin", [](CallBack success, CallBack fail, CallBack error) {
        KRV_Helper::Instance().Login(eKRVLogin::guest, success, fail, error);
    });
    // These are not sent through Do here, so they are entered by hand.
    for (const char* packet : {"game_loadall", "game_start", "buff_list", "explore_list", "quest_list", "shop_info"})
        sent.insert(packet);
}

// Opens everything to the player, and gives him enough to pay for it. The server holds his goods, so he signs in again.
void Playthrough::MakeRich()
{
    // Gives at most twelve heroes, one for each family, with iid 1 to 12. PlayHeroes counts on
    // these numbers when it picks the hero of the day.
    Json heroes = Json::array();
    for (const auto& [family, hero] : User().cardSpecialInformationNoGradeList_)
        if (heroes.size() < 12) heroes.push_back({{"iid", heroes.size() + 1}, {"tid", hero->cardID_}, {"lev", 1}, {"num", 500}});
    // The account's own raid is taken and only "before" is replaced, so its other fields stay as
    // they are. If the present period is 8, the one before is entered as 7.
    Json raid = game_.Account()["raid"]; // the last one has ended well
    raid["before"] = {{{"period", raid["period"].get<int>() - 1}, {"total", 5000}}};
    // next_iid comes right after the heroes given here, 13 after twelve of them, so that a new
    // hero doesn't get a number that is already in use.
    const Json goods = {{"gold", 1'000'000'000'000}, {"dia", 10'000'000},
        {"tribe_stone", {1'000'000, 1'000'000, 1'000'000, 1'000'000}}, {"return_point", 1'000'000}, {"vip_point", 6000},
        {"battle_point", 10'000}, {"cata_ticket", {500, 500, 500, 500}}, {"stage", 600}, {"best", {600, 600, 600, 600}},
        {"heroes", heroes}, {"raid", raid}, {"next_iid", heroes.size() + 1}};
    server_.Order(Json{{"gsn", WebPacket::Instance().mGSN}, {"set", goods}}.dump());
    lastPacket_.clear();
    SignIn();
}

void Playthrough::PlayGifts()
{
    // The first three are sent only if the game's state says that there is something to fetch. The
    // others are tried each day.
    if (!User().DataTime.IsAttendance) Do("attendance_reward", &WebPacket::Send_attendance_reward);
    if (WebPacket_Receive::mOfflineTimeReward) Do("game_offreward", &WebPacket::Send_game_offreward, 1 + day_ % 2);
    if (!User().FirstJoinGift) Do("gift_firstjoin", &WebPacket::Send_first_joingift);
    Do("game_tutorial", &WebPacket::Send_game_tutorial, 0, 0);
    Do("combo_reward", &WebPacket::Send_combo_reward, 3);
    Do("gift_box", &WebPacket::Send_gift_box);
    DoThen([] { SetReward(WebPacket_Receive::mrecv_gift_card->hero); }, "gift_card", &WebPacket::Send_gift_card, 1);
    Do("game_efficiency", &WebPacket::Send_game_efficiency, 1 + day_ % 3, 1);
    // The number goes round with the day: 2 on day 1, 6 on day 5 and 1 on day 6, so six days in a
    // row go through 1 to 6. The numbers above change in the same way.
    Do("buff_levelup", &WebPacket::Send_buff_levelup, eDataBuff(1 + day_ % 6));
}

// Every day another hero.
void Playthrough::PlayHeroes()
{
    // Picks iid 2 on day 1, 12 on day 11 and 1 on day 12, then starts again.
    const auto hero = User().FindSpecialCardUID(1 + day_ % 12);
    // Without the hero there is no uid for the packets below. The return skips the taming as well.
    if (!hero) return Say("hero_levelup", "the hero has gone");
    const int64_t uid = hero->CardUID_;
    Do("hero_levelup", &WebPacket::Send_hero_levelup, uid, hero->dataHero_->Level + 2);
    if (hero->IsUpgrade()) Do("hero_upgrade", &WebPacket::Send_hero_upgrade, uid);
    Do("hero_reset", &WebPacket::Sned_hero_reset, uid);
    Do("hero_exchange", &WebPacket::Send_hero_exchange, uid, uid);

    Do("hero_taminglist", &WebPacket::Send_hero_taminglist, 0);
    Do("hero_tamingrenewal", &WebPacket::Send_hero_tamingrenewal, 0);
    Do("hero_taming", &WebPacket::Send_hero_taming, 1, 1);
}

// Two cards of the highest level become a special hero.
void Playthrough::PlayBoard()
{
    // The cards in the first two of the board's twelve places, "0" for none. show() has to follow
    // each change of them, or game_.board would still name the old cards.
    std::string ids[2];
    const auto show = [&] { game_.board = Format("{0},{1},0,0,0,0,0,0,0,0,0,0", ids[0], ids[1]); };
    for (std::string& id : ids)
    {
        // If no card comes, the place still holds a number, and the board keeps its twelve
        // entries.
        id = "0";
        const auto make = [&] {
            // Takes the reply away and leaves null, so that the second card can't be read from the
            // reply to the first.
            id = std::exchange(WebPacket_Receive::mrecv_hero_mergenormal, nullptr)->hero_id;
            show();
        };
        DoThen(make, "hero_mergenormal", &WebPacket::Send_hero_mergenormal);
    }
    const auto merge = [&] {
        const recv_hero_mergespecial& merged = *WebPacket_Receive::mrecv_hero_mergespecial;
        AddHero(merged, merged.cur_hero_cnt);
        // The merge uses up both cards, so their places on the board become empty.
        ids[0] = ids[1] = "0";
        show();
    };
    // Read before the merge, which sets both ids back to "0".
    const int first = StringToInt(ids[0]), second = StringToInt(ids[1]);
    DoThen(merge, "hero_mergespecial", &WebPacket::Send_hero_mergespecial, first, second);
}

void Playthrough::PlayStages()
{
    UnitBaseData& battle = UnitBaseData::Instance();
    battle.SetChapter(battle.MaxStage()); // the player has fought his way back since yesterday
    // Rounds down to a multiple of ten: 607 gives 600, and 600 stays as it is.
    Do("stage_bossclear", &WebPacket::Send_stage_bossclear, battle.CurStage() / 10 * 10);
    DoThen([&] { battle.ReturnResetWave(); }, "stage_stagereturn", &WebPacket::Send_stage_stagereturn, day_ % 2);
    // CurStage() is read here, after the return above has been dealt with, and so takes in what
    // its reset did to the stage.
    DoThen(
        [&] { battle.ImmediateResetWave(); }, "stage_stagerush", &WebPacket::Send_stage_stagerush, day_ % 2, battle.CurStage());
    Do("stage_returntribe", &WebPacket::Send_stage_returntribe);
    Do("stage_ranking", &WebPacket::Send_stage_ranking, 1);
}

void Playthrough::PlayExplorations()
{
    if (DataGlobal::IsExplorationEnablReward()) Do("explore_reward", &WebPacket::Send_explore_reward, 0); // yesterday's dispatch
    // A copy, so that the loop isn't disturbed if a dispatch changes the list in DataGlobal.
    const auto offers = DataGlobal::LstMakeExploration;
    for (const auto& [group, offer] : offers)
        if (offer->IsEnableDispatch() && offer->AutoDispach())
            Do("explore_dispatch", &WebPacket::Send_explore_dispatch, std::vector{offer->ID});
}

void Playthrough::PlayCatacomb()
{
    Do("catacomb_list", &WebPacket::Send_catacomb_list);
    ZOrnaCatacombMgr& catacomb = UnitBaseData::Instance().mZOrnaCatacombMgr;
    // Plays one run a day, in the lowest grade that is open and whose start succeeds; the return
    // at the end of the loop leaves out the higher ones. When a start fails, the next grade is
    // tried.
    for (int grade = 1; grade <= 4; grade++)
    {
        if (!catacomb.IsEnableGrade(grade) || !Do("catacomb_start", &WebPacket::Send_catacomb_start, grade)) continue;
        catacomb.SetCatacomb(grade);
        // No battle is fought here. The waves are moved on by hand, one start and three steps,
        // before EndCheck and the packet that ends the run.
        catacomb.StartWave();
        for (int i = 0; i < 3; i++) catacomb.NextWave();
        catacomb.EndCheck();
        Do("catacomb_end", &WebPacket::Send_catacomb_end, grade);
        Do("catacomb_sweep", &WebPacket::Send_catacomb_sweep, grade);
        Do("catacomb_buyticket", &WebPacket::Send_catacomb_buyticket, grade);
        return;
    }
}

void Playthrough::PlayRaid()
{
    Do("worldboss_ranking", &WebPacket::Send_worldboss_ranking);
    // The end is sent only after a start that succeeded.
    if (Do("worldboss_start", &WebPacket::Send_worldboss_start)) Do("worldboss_end", &WebPacket::Send_worldboss_end);
    Do("worldboss_comment", &WebPacket::Send_worldboss_comment, Format("day {0}", day_));
    Do("worldboss_rewardinfo", &WebPacket::Send_worldboss_rewardinfo);
    if (DataGlobal::mMyDarkCrackRanking.IsReward) Do("worldboss_rewardget", &WebPacket::Send_worldboss_rewardget);
}

// Buys a product in the phone's store.
std::string Playthrough::Pay(int product)
{
    // The counter gives each purchase a token of its own, "payment 1" for the first. It is issued
    // on the local platform before the caller can send it to the server.
    const std::string token = Format("payment {0}", ++payments_);
    LocalPlatform::Issue({{"kind", "purchase"}, {"id", std::to_string(product)}, {"purchase_token", token}});
    return token;
}

void Playthrough::PlayShop()
{
    if (const auto product = ProductFor(eShopPurchase::diamond)) Do("shop_buyitem", &WebPacket::Send_shop_buyitem, product->ID);
    std::vector<int> paid;
    // ProductFor passes over passes, so this one is added by its id, as long as the player doesn't
    // have it.
    if (!DataGlobal::mIsShopBattlePass) paid.push_back(ShopProduct::PremiumPass);
    if (const auto product = ProductFor(eShopPurchase::cash)) paid.push_back(product->ID);
    for (const int id : paid)
        if (Do("shop_buycashcheck", &WebPacket::Send_shop_buycashcheck, id))
            Do("shop_buycash", &WebPacket::Send_shop_buycash, id, "", "", Pay(id));

    Do("shop_battlepass", &WebPacket::Send_shop_battlepass);
    for (const auto& [id, level] : DataGlobal::LstShopBattlePass)
    {
        // A level can hold two rewards, each with a test of its own. The last argument tells them
        // apart: 0 for the plain one, 1 for that of the pass.
        if (level->IsEnableReward()) Do("shop_battlepassreward", &WebPacket::Send_shop_battlepassreward, id, 0);
        if (level->IsEnableRewardPass()) Do("shop_battlepassreward", &WebPacket::Send_shop_battlepassreward, id, 1);
    }
    for (const auto& [id, level] : DataGlobal::LstShopVip)
        if (level->IsEnableReward()) Do("shop_vipreward", &WebPacket::Send_shop_vipreward, id);
}

// What was paid and never credited comes by mail.
void Playthrough::PlayMail()
{
    // Pay makes a new token each time, so these are two purchases even if the product is the same.
    for (int i = 0; i < 2; i++)
        if (const auto product = ProductFor(eShopPurchase::cash))
            Do("shop_retrypurchase", &WebPacket::Send_shop_retrypurchase, product->ID, "", "", Pay(product->ID));
    // The list comes first, because post_read takes its key from the front of LstPost. Deleting
    // comes last, after the letters have been read.
    Do("post_list", &WebPacket::Send_post_list, 0, 0);
    if (!DataGlobal::LstPost.empty()) Do("post_read", &WebPacket::Send_post_read, DataGlobal::LstPost.front().key);
    Do("post_readall", &WebPacket::Send_post_readall);
    Do("post_delall", &WebPacket::Send_post_delall);

    for (auto quest : DataGlobal::EnableRewardQuestDaily())
        DoThen([&] { DataGlobal::RewardQuestDaily(quest->eDaily, quest); }, "quest_dailyreward",
            &WebPacket::Send_quest_dailyreward, quest->eDaily);
    for (auto quest : DataGlobal::EnableRewardQuestAchievement())
        DoThen([&] { DataGlobal::RewardQuestAchievement(quest->eAchievement, quest); }, "quest_achivereward",
            &WebPacket::Send_quest_achivereward, quest->eAchievement);
    // Asked for after the rewards above, so that the lists come with these already claimed.
    Do("quest_dailylist", &WebPacket::Send_quest_dailylist);
    Do("quest_achivelist", &WebPacket::Send_quest_achivelist);
}

void Playthrough::PlayAccount()
{
    const KRV_Helper& helper = KRV_Helper::Instance();
    Do("member_loginbrask", &WebPacket::Send_member_loginbrask, "1", helper.QX_GuestID, helper.mUserid, helper.QX_AC_Token,
        helper.mToken, helper.mAuthcode);
    Do("member_profile", &WebPacket::Send_member_profile);
    // The name changes with the day, Wren1 and then Wren2, so it is a real change each time.
    Do("member_changenick", &WebPacket::Send_member_changenick, Format("Wren{0}", day_));
    Do("member_changelanguage", &WebPacket::Send_member_changelanguage);
    Do("member_changeicon", &WebPacket::Send_member_changeicon, std::to_string(day_));
    Do("member_leave", &WebPacket::Send_member_leave, 0);
    Do("check_latency", &WebPacket::Send_check_latency, "127.0.0.1", 12);
    // Done once, since it needs a sign-in that no account has yet, and afterwards "wren" is taken.
    if (day_ == 1) LinkSignIn();
}

// Links the account with a sign-in that no other account has, then with another one that takes its place.
void Playthrough::LinkSignIn()
{
    KRV_Helper& helper = KRV_Helper::Instance();
    // Fills the helper as a finished sign-in would, and issues the same user and access token on
    // the local platform, so that both sides name the same proof. Each call makes new tokens.
    const auto prove = [&](eKRVLogin kind, const char* user) {
        helper.meCurKRVLogin = kind;
        helper.mUserid = user;
        helper.mToken = LocalPlatform::NewToken();
        helper.mAuthcode = LocalPlatform::NewToken();
        LocalPlatform::Issue({{"kind", "social"}, {"member_type", KRV_Helper::KRVToServer(kind)}, {"user_id", user},
            {"access_token", helper.mToken}});
    };
    prove(eKRVLogin::facebook, "wren");
    if (Do("member_accountcheck", &WebPacket::Send_member_accountCheck, KRV_Helper::KRVToServer(eKRVLogin::facebook),
            helper.mUserid, helper.mToken, helper.mAuthcode))
        sent.insert("member_accountlinkage");
    // The same user name under another kind of sign-in, which makes it a different one from that
    // linked above.
    prove(eKRVLogin::playgames, "wren");
    Exchange("member_accountoverwrite", [&](CallBack success, CallBack fail, CallBack error) {
        helper.LinkageQXLoginAccountOverwrite("3", success, fail, error);
    });
}

// The game goes on: its day ends, and the lists of the new one come by themselves.
void Playthrough::PlayOverMidnight()
{
    // The goods are compared while it is still the old day, before the new one changes them.
    CheckGoods();
    lastPacket_.clear();
    // Day 2 is 3 January, and this sets the clock to 4 January, five seconds past midnight.
    SetTime(DateTime::From(2035, 1, 2).AddDays(day_).AddSeconds(5));
    game_.Wait(5);
    // PlayGifts has fetched the old day's attendance. If it still counts as fetched, the game
    // hasn't noticed the new date, and the packets below would belong to the wrong day.
    if (User().DataTime.IsAttendance) return Say("game_ping", "the new day has not begun");
    Do("shop_battlepass", &WebPacket::Send_shop_battlepass); // its season may have ended
    Do("game_ping", &WebPacket::Send_game_ping);             // brings the monthly package's share
    Do("attendance_reward", &WebPacket::Send_attendance_reward);
}

void Playthrough::Leave()
{
    // The saves come before CheckGoods, so that the account is compared after it has been given
    // the latest state.
    Do("game_savecheck", &WebPacket::Send_game_savecheck);
    Do("game_savedata", &WebPacket::Send_game_savedata);
    Do("game_saveall", &WebPacket::Send_End);
    CheckGoods();
    lastPacket_.clear();
    // Goes back to the title, so that the next PlayDay can sign in from there.
    game_.Enter("Login");
}
