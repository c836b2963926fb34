// What the game grants by itself in a build that plays without the server. Prices are paid here, and chance is drawn here.
#include "rules/WithoutServer.h"
#include "base/Random.h"
#include "foundation/ConstClass.h"
#include "rules/DataGlobal.h"
#include "rules/account/SaveCheck.h"
#include "rules/heroes/HeroDraw.h"
#include "rules/heroes/HeroGrowth.h"
#include "rules/heroes/HeroTaming.h"
#include "rules/progress/Boost.h"
#include "rules/progress/OfflineTimeReward.h"
#include "rules/progress/TableBuff.h"
#include "rules/quests/AttendanceReward.h"
#include "rules/quests/Quests.h"
#include "state/DataHero.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"

#include <algorithm>

using WithoutServer::Pay;

// Success has already spent the diamonds, because `owned` refers to the player's own balance; a
// refusal changes nothing. With 50 owned, a price of 30 leaves 20, and a price of 60 returns false
// and leaves 50. Callers therefore put it last in their conditions.
bool WithoutServer::Pay(int64_t dia)
{
    int64_t& owned = DataUserMgr::Instance().Dia();
    if (owned < dia) return false;
    owned -= dia;
    return true;
}

// ---- boosters ----

namespace
{
// The seconds that it adds; 0 when the player has too few diamonds.
float PayBoost(eBoost eboost, bool isDia)
{
    // Price and length are both asked for the same way of paying, so an advert and diamonds can
    // give different times.
    const Boost boost = Boost::Of(eboost, DataGlobal::Base);
    const PaidBy how = isDia ? PaidBy::Diamonds : PaidBy::Advert;
    return Pay(boost.Dia(how)) ? boost.Seconds(how) : 0;
}
}

bool DataTime::SetAutoMerge(bool isDia)
{
    // IsRestAutoMergeTime is asked before PayBoost, so a booster that can't be taken now costs
    // nothing.
    const float seconds = IsRestAutoMergeTime() ? PayBoost(eBoost::AutoMerge, isDia) : 0;
    if (seconds == 0) return false;
    AddAutoMergeTime(seconds);
    // The assignment is also the result: it sets the flag and returns true.
    return DataGlobal::SaveCheck.IsFreeAutoPlay = true;
}

bool DataTime::SetCardCharge(bool isDia)
{
    const float seconds = IsRestCardChargeTime() ? PayBoost(eBoost::CardCharge, isDia) : 0;
    if (seconds == 0) return false;
    AddCardChargeTime(seconds);
    return DataGlobal::SaveCheck.IsFreeCharging = true;
}

bool DataTime::SetBattleSpeed(bool isDia)
{
    const float seconds = IsRestBattleSpeedTime() ? PayBoost(eBoost::BattleSpeed, isDia) : 0;
    if (seconds == 0) return false;
    AddBattleSpeedTime(seconds);
    // Unlike the other two boosters, this one also has to switch the battle over at once.
    UnitBaseData::Instance().SetSpeed(true);
    return DataGlobal::SaveCheck.IsFreeBattleSpeed = true;
}

// ---- return, rush, buffs ----

void DataUserMgr::ReturnAlone(bool isDia)
{
    // Payment comes before any reward, so a player with too few diamonds gets nothing and
    // SetReturn isn't reached.
    if (isDia && !Pay(ReturnDia())) return;
    const UnitBaseData& battle = UnitBaseData::Instance();
    // Diamonds double everything: a return worth 100 gold gives 200.
    const int times = isDia ? 2 : 1;
    AddItem(ConstClass::ITEM_GOLD, battle.ReturnGold() * times);
    AddItem(ConstClass::ITEM_RETURNPOINT, battle.ReturnPoint() * times);
    for (const auto& [etribe, stones] : battle.MakeReturnStone()) AddItem(ConstClass::TribeStone(int(etribe)), stones * times);
    DataTime.SetReturn();
}

void DataUserMgr::SetImmediate(bool isDia)
{
    // The order matters: where ISNOTPACKET is false nothing is paid, and the free way skips Pay
    // altogether.
    if (ConstClass::ISNOTPACKET && (!isDia || Pay(ImmediateDia()))) DataTime.SetImmediate();
}

void DataUserMgr::AddBuff(eDataBuff edatabuff)
{
    std::shared_ptr<TableBuff> next;
    // `next` is filled by BuffNextTable and is read only after the search reports a find.
    if (BuffNextTable(edatabuff, next) != eFind::find || !IsEnableBuff(*next)) return;
    ReturnPoint() -= next->upgradecoin;
    Buff.SetBuffValue(edatabuff, next->level);
}

// ---- heroes ----

std::shared_ptr<CardInformation> DataUserMgr::CardExchange(CardCreateInformation& one, CardCreateInformation& other)
{
    // The number of copies needed depends on whether both cards carry the same UID. If both
    // arguments are one object, the two decrements below fall on the same count.
    const int needed = HeroGrowth::CopiesForExchange(one.CardUID_ == other.CardUID_);
    if (!GetBaseGrade(one, other) || std::min(one.cardCount_, other.cardCount_) < needed) return nullptr;
    const Card won = GetCardInformation(
        HeroDraw::OneBornAt(Random::Shared(), GetBaseGrade(one), {one.cardInfo_->cardID_, other.cardInfo_->cardID_}));
    // The counts drop only after a card has been found for the drawn ID, so a failed draw costs no
    // copies.
    if (!won) return nullptr;
    one.cardCount_--;
    other.cardCount_--;
    return won;
}

std::shared_ptr<CardInformation> DataUserMgr::RandSpecialCardInfomation(
    const CardCreateInformation& one, const CardCreateInformation& other) const
{
    // This only draws: both cards are const, and their counts aren't lowered as in CardExchange.
    return GetCardInformation(HeroDraw::Merged(Random::Shared(), one.IsHighLight() + other.IsHighLight(), !IsSpecialCard()));
}

RewardList DataHero::InitializeSpecialHeroLevel() const
{
    // Heroes of other kinds get an empty list. The sum depends on the current Level, so it has to
    // be asked before InitLevel puts that back to 1.
    RewardList gold;
    if (eChar == eCharacterType::HeroSpecial)
        gold.Add(ConstClass::ITEM_GOLD, TableReward::Pack(eRewardMulti::none, TotalSpecialLevelGold()));
    return gold;
}

// ---- taming ----

namespace
{
bool EndTaming(const HeroTaming& taming, bool isWon)
{
    HeroTamingFind& offer = *DataGlobal::LstHeroTamingCnt.FindKey(taming.Slot);
    // A win uses up all tries, a loss just one: with 2 of 5 used, a loss gives 3 and a win gives
    // 5.
    offer.TryCnt = isWon ? taming.MaxTryCount : offer.TryCnt + 1;
    offer.IsAcquire = isWon;
    DataGlobal::SaveCheck.IsHeroTaming = true;
    // The daily quest counts the attempt, won or lost.
    DataGlobal::AddQuestDaily(eDaily::herotaming, 1);
    if (isWon) DataUserMgr::Instance().AddHero(taming.HeroID, -1, 1, -1);
    return isWon;
}
}

bool DataGlobal::BuyHeroTaming(const HeroTaming& taming)
{
    // Comparing addresses makes sure that this very offer still stands in its slot; one that has
    // since been replaced is refused.
    if (FindHeroTaming(taming.Slot).get() != &taming || !IsEnableHeroTaming(taming)) return false;
    return EndTaming(taming, taming.IsWon(Random::Shared()));
}

bool DataGlobal::BuyDiaHeroTaming(const HeroTaming& taming)
{
    // Pay stands last, so a replaced or already acquired offer costs nothing. What is bought with
    // diamonds is won without a draw.
    if (FindHeroTaming(taming.Slot).get() != &taming || taming.IsAcquire() || !Pay(taming.BuyDia)) return false;
    return EndTaming(taming, true);
}

// ---- a new day, and the time away ----

bool DataGlobal::RewardAttendance()
{
    DataUserMgr& user = DataUserMgr::Instance();
    // The flag allows one reward until it is cleared elsewhere, and an empty list is refused
    // before it is indexed. The day is used directly as the index, so it must lie within the list.
    if (user.DataTime.IsAttendance || LstAttendanceReward.empty()) return false;
    const AttendanceReward& today = *LstAttendanceReward[size_t(user.DataTime.ATTENDANCEDAY())];
    user.RewardItem(today.LstItem);
    for (const auto& card : TableReward::MakeCard(today.LstHero)) user.AddHero(card->cardID_, -1, 1, -1);
    return user.DataTime.IsAttendance = true;
}

std::shared_ptr<OfflineTimeReward> DataGlobal::FindOfflineTimeReward()
{
    DataUserMgr& user = DataUserMgr::Instance();
    const int seconds = user.DataTime.DiffLoadSaveTime();
    const int best = UnitBaseData::Instance().ArriveMaxStage(UnitBaseData::Instance().meTribeType);
    // Null means that no time away was counted, which includes a negative difference.
    return seconds <= 0 ? nullptr : OfflineTimeReward::Make(seconds, user.VIPLevel(), best);
}
