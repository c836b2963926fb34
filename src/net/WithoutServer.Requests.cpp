// What stands in for the server's answers in a build that plays without it.
#include "rules/WithoutServer.h"

#include "battle/lane/UnitBaseManager.h"
#include "foundation/ConstClass.h"
#include "net/Replies.h"
#include "net/WebErrorCode.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/heroes/HeroGrowth.h"
#include "rules/modes/ExplorationTable.h"
#include "rules/packets/Heroes.h"
#include "rules/progress/OfflineTimeReward.h"
#include "rules/progress/StageReturn.h"
#include "rules/progress/StageRush.h"
#include "rules/quests/Quests.h"
#include "state/DataHero.h"
#include "state/UnitBaseData.h"
#include "tables/JsonTableMgr.h"
#include "tables/stages/TutorialTypes.h"

#include <algorithm>

using namespace Replies;

bool WithoutServer::Login()
{
    User().TutorialID = int(TutorialID::Max);
    User().FirstJoinGift = true;
    // A second login keeps the offers that are there; new ones are made only for an empty table.
    if (DataGlobal::LstMakeExploration.empty()) DataGlobal::MakeExplorationTable();
    const auto timeAway = DataGlobal::FindOfflineTimeReward();
    // Both ends get the current stage, so the time away shows no advance: at stage 40 it reads
    // from 40 to 40. Without a reward the pointer is null, and storing it below empties the slot
    // too, which makes OffReward refuse.
    if (timeAway) timeAway->StartStage = timeAway->EndStage = UnitBaseData::Instance().CurStage();
    WebPacket_Receive::mOfflineTimeReward = timeAway;
    return true;
}

// ---- heroes ----

namespace
{
// Puts a fresh reply into the slot and returns it for filling in. Fields that the caller leaves
// alone have their defaults, never values of the reply before. The slot owns the object, so the
// reference must not be used once the slot is dropped.
template<class Reply> Reply& KeepNew(std::shared_ptr<Reply>& slot) { return *(slot = std::make_shared<Reply>()); }
}

bool WithoutServer::MergeNormal()
{
    const bool isShining = User().IsHighLightCardInfomation();
    const auto card = User().GetCardInformation(CardInformation::HighLightLevel, CardInformation::NORMAL, isShining);
    // The drawn card goes into the reply as an id in text form. Without a card the request fails
    // and the slot is not touched.
    if (card) KeepNew(WebPacket_Receive::mrecv_hero_mergenormal).hero_id = std::to_string(card->cardID_);
    return card != nullptr;
}

bool WithoutServer::MergeSpecial(int heroid1, int heroid2)
{
    // The draw takes cards, not ids, so two temporary ones are made from the ids alone; they are
    // not looked up among the player's own.
    CardCreateInformation one, other;
    one.MakeFirst(heroid1, int64_t{-1});
    other.MakeFirst(heroid2, int64_t{-1});
    const auto hero = User().RandSpecialCardInfomation(one, other);
    if (!hero) return false;
    auto& reply = KeepNew(WebPacket_Receive::mrecv_hero_mergespecial);
    reply.hero_id = std::to_string(hero->cardID_);
    reply.hero_inst_id = "-1";
    // The new copy is counted in advance: if the matching entry holds 3, the reply says 4. Entries
    // are compared by CARDNOGRADE, so the match does not need the same cardID_. If none matches,
    // the count keeps its default.
    for (const auto& owned : User().spMergecardList_)
        if (owned->cardInfo_->CARDNOGRADE() == hero->CARDNOGRADE()) reply.cur_hero_cnt = std::to_string(owned->cardCount_ + 1);
    return true;
}

bool WithoutServer::HeroLevelup(int64_t herouid, int level)
{
    const auto card = User().FindSpecialCardUID(herouid);
    // The price is for the levels still to gain: from level 5 to 8 it is asked for 3. It has to be
    // worked out before SetLevelUp, as it starts from the present level. A price of 0 also stands
    // for a card that was not found, and both end the request before anything changes.
    const int64_t price = card ? card->dataHero_->SpecialAddLevelGold(level - card->dataHero_->Level) : 0;
    if (price == 0) return false;
    User().Gold() -= price;
    card->SetLevelUp(level);
    auto& reply = KeepNew(WebPacket_Receive::mrecv_hero_levelup);
    reply.hero_inst_id = std::to_string(herouid);
    reply.cur_level = std::to_string(level);
    return true;
}

bool WithoutServer::HeroUpgrade(int64_t herouid)
{
    const auto card = User().FindSpecialCardUID(herouid);
    if (!card || !card->IsUpgrade()) return false;
    const DataHero& hero = *card->dataHero_;
    // Both numbers are filled in by SpecialUpgrade through references. They are fetched while the
    // card still has its old grade, because SetGradeUp comes last.
    int stones = 0, copies = 0;
    JsonTableMgr::Instance().SpecialUpgrade(hero.ID, stones, copies);
    // A negative count takes items away: for a cost of 20 stones, -20 is added.
    User().AddItem(ConstClass::TribeStone(hero.TRIBE()), -stones);
    card->cardCount_ = HeroGrowth::CopiesAfterUpgrade(card->cardCount_, copies);
    card->SetGradeUp(eHeroGradeType(hero.GRADE() + 1));
    KeepNew(WebPacket_Receive::mrecv_hero_upgrade).hero_inst_id = std::to_string(herouid);
    return true;
}

bool WithoutServer::HeroReset(int64_t herouid)
{
    const auto card = User().FindSpecialCardUID(herouid);
    // Pay stands last on purpose: the diamonds are asked for only when the card exists and is
    // above level 1, so a pointless reset costs nothing.
    if (!card || card->dataHero_->Level <= 1 || !Pay(DataGlobal::Base.hero_reset_dia)) return false;
    auto& reply = KeepNew(WebPacket_Receive::mrecv_hero_reset);
    reply.hero_inst_id = std::to_string(herouid);
    // The sum must be read before InitLevel, since it depends on the levels that the reset takes
    // away. The same number goes into the reply and to the player, so the popup shows what was
    // booked.
    const int64_t gold = card->dataHero_->TotalSpecialLevelGold();
    reply.reset_gold = std::to_string(gold);
    User().Gold() += gold;
    card->InitLevel();
    return true;
}

bool WithoutServer::HeroExchange(int64_t herouid1, int64_t herouid2)
{
    const auto one = User().FindSpecialCardUID(herouid1), other = User().FindSpecialCardUID(herouid2);
    // The diamonds are only compared here and paid further down, once CardExchange has delivered a
    // hero. An exchange that yields none therefore costs nothing.
    if (!one || !other || User().Dia() < DataGlobal::Base.hero_exchange_dia) return false;
    const auto hero = User().CardExchange(*one, *other);
    if (!hero) return false;
    Pay(DataGlobal::Base.hero_exchange_dia);
    User().AddHero(hero->cardID_, -1, 1, -1);
    DataGlobal::AddQuestAchievement(eAchievement::hero_exchange, 1);
    KeepNew(WebPacket_Receive::mrecv_hero_exchange).hero_id = std::to_string(hero->cardID_);
    return true;
}

bool WithoutServer::TamingRenewal(bool isFree)
{
    // A free renewal can be refused, and the caller then gets the answer of SetHeroTamingCount.
    // The other kind goes straight to new offers and reports success.
    if (isFree) return User().SetHeroTamingCount();
    DataGlobal::ResetHeroTaming();
    return true;
}

// Answers in the form of a server's result text: "0" when the hero was won, an error code when the
// attempt failed, and an empty text when the offer is unknown or the purchase with diamonds did
// not go through.
std::string WithoutServer::Taming(int slot, bool isBought)
{
    const auto offer = DataGlobal::FindHeroTaming(slot);
    if (!offer) return "";
    if (isBought) return DataGlobal::BuyDiaHeroTaming(*offer) ? "0" : "";
    if (DataGlobal::BuyHeroTaming(*offer)) return "0";
    // The code is searched by its error name and not written down here, so it follows the table.
    // The caller can pass the text to WebPacket_Receive::IsResult with the same name and find the
    // same row.
    for (const auto& [code, row] : WebErrorCode::mLstWebErrorCode)
        if (row.IsError("hero_taming_fail")) return std::to_string(code);
    return "";
}

// ---- stages ----

bool WithoutServer::BossClear()
{
    // Amounts and tribe come from the running battle, so this has to be called before that data is
    // cleared. No reply is kept.
    const UnitBaseData& battle = UnitBaseData::Instance();
    User().AddItem(ConstClass::ITEM_GOLD, battle.RewardGold());
    User().AddItem(ConstClass::TribeStone(int(battle.meTribeType)), battle.RewardStone());
    return true;
}

namespace
{
// Sends the lane to another stage. The lane itself takes the price from the player and pays the reward.
bool SetOutFor(int stage, bool isReturn, bool isDia)
{
    // Stage and flag are set first because ReturnZOrnaData receives neither of them as an
    // argument.
    UnitBaseData::Instance().SetStartStage(stage);
    UnitBaseManager::Instance().mIsReturnAndImmediate = true;
    UnitBaseManager::Instance().ReturnZOrnaData(isReturn, isDia);
    return true;
}
}

bool WithoutServer::StageReturn(bool isDia)
{
    // The diamond check comes before SetOutFor, so a refused return leaves the battle's start
    // stage and the lane untouched. Without diamonds the check is skipped.
    return (!isDia || User().IsReturnDia()) &&
        SetOutFor(::StageReturn::HeadStart(User().BuffValue(eDataBuff::increasestage)), true, isDia);
}

bool WithoutServer::StageRush(bool isDia, int fromstage)
{
    const UnitBaseData& battle = UnitBaseData::Instance();
    // The buff widens the reach first; Target then gets the starting stage, that reach and the
    // highest stage arrived at with the present tribe.
    const int reach = ::StageRush::Reach(DataGlobal::Base, User().BuffValue(eDataBuff::immediatelystage));
    const int stage = ::StageRush::Target(fromstage, reach, battle.ArriveMaxStage(battle.meTribeType));
    User().RewardGold = 0;
    return (!isDia || User().IsImmediateDia()) && SetOutFor(stage, false, isDia);
}

// ---- boosts, dispatches ----

bool WithoutServer::Efficiency(int type, bool isDia)
{
    DataTime& time = User().DataTime;
    // Type 1 is auto merge, 2 is card charge, and every other number falls through to battle
    // speed.
    const bool isAdded = type == 1 ? time.SetAutoMerge(isDia)
        : type == 2                ? time.SetCardCharge(isDia)
                                   : time.SetBattleSpeed(isDia);
    // A boost that was refused does not count for the daily quest.
    if (isAdded) DataGlobal::AddQuestDaily(eDaily::boost, 1);
    return isAdded;
}

bool WithoutServer::ExploreDispatch(const std::vector<int>& lstid)
{
    // One success is enough for true. With three ids, one unknown, one refused and one sent, the
    // answer is true; an empty list gives false. The |= does not cut short, so offers after the
    // first success are still sent.
    bool isAnySent = false;
    for (const int id : lstid)
        if (const auto offer = DataGlobal::FindMakeExplorationTable(id)) isAnySent |= offer->SetDispach();
    return isAnySent;
}
