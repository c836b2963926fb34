// What the game grants by itself in a build that plays without the server. Prices are paid here, and chance is drawn here.
#include "rules/WithoutServer.h"
#include "foundation/ConstClass.h"
#include "foundation/ConstUtil.h"
#include "foundation/GUtil.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/account/SaveCheck.h"
#include "rules/heroes/HeroTaming.h"
#include "rules/progress/OfflineTimeReward.h"
#include "rules/progress/TableBuff.h"
#include "rules/quests/AttendanceReward.h"
#include "rules/quests/Quests.h"
#include "state/DataHero.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "tables/JsonTableMgr.h"
#include "tables/heroes/HeroTables.h"

#include <algorithm>

using WithoutServer::Pay;

bool WithoutServer::Pay(int64_t dia)
{
    int64_t& owned = DataUserMgr::Instance().Dia();
    if (owned < dia) return false;
    owned -= dia;
    return true;
}

// ---- boosters ----

bool DataTime::SetAutoMerge(bool isDia)
{
    const DataBase& rules = DataGlobal::Base;
    if (!IsRestAutoMergeTime() || (isDia && !Pay(rules.auto_play_dia))) return false;
    AddAutoMergeTime(isDia ? rules.auto_play : rules.auto_play_ad);
    return DataGlobal::SaveCheck.IsFreeAutoPlay = true;
}

bool DataTime::SetCardCharge(bool isDia)
{
    const DataBase& rules = DataGlobal::Base;
    if (!IsRestCardChargeTime() || (isDia && !Pay(rules.charge_speed_dia))) return false;
    AddCardChargeTime(isDia ? rules.charge_speed : rules.charge_speed_ad);
    return DataGlobal::SaveCheck.IsFreeCharging = true;
}

bool DataTime::SetBattleSpeed(bool isDia)
{
    const DataBase& rules = DataGlobal::Base;
    if (!IsRestBattleSpeedTime() || (isDia && !Pay(rules.battle_speed_dia))) return false;
    AddBattleSpeedTime(isDia ? rules.battle_speed : rules.battle_speed_ad);
    UnitBaseData::Instance().SetSpeed(true);
    return DataGlobal::SaveCheck.IsFreeBattleSpeed = true;
}

// ---- return, rush, buffs ----

void DataUserMgr::ReturnAlone(bool isDia)
{
    if (isDia && !Pay(ReturnDia())) return;
    const UnitBaseData& battle = UnitBaseData::Instance();
    const int times = isDia ? 2 : 1;
    AddItem(ConstClass::ITEM_GOLD, battle.ReturnGold() * times);
    AddItem(ConstClass::ITEM_RETURNPOINT, battle.ReturnPoint() * times);
    for (const auto& [etribe, stones] : battle.MakeReturnStone()) AddItem(ConstClass::TribeStone(int(etribe)), stones * times);
    DataTime.SetReturn();
}

void DataUserMgr::SetImmediate(bool isDia)
{
    if (ConstClass::ISNOTPACKET && (!isDia || Pay(ImmediateDia()))) DataTime.SetImmediate();
}

void DataUserMgr::AddBuff(eDataBuff edatabuff)
{
    std::shared_ptr<TableBuff> next;
    if (BuffNextTable(edatabuff, next) != eFind::find || !IsEnableBuff(*next)) return;
    ReturnPoint() -= next->upgradecoin;
    Buff.SetBuffValue(edatabuff, next->level);
}

// ---- heroes ----

std::shared_ptr<CardInformation> DataUserMgr::CardExchange(CardCreateInformation& one, CardCreateInformation& other)
{
    const auto& heroes = cardSpecialInformationGradeList_.FindKey(GetBaseGrade(one));
    const bool isSame = one.CardUID_ == other.CardUID_;
    if (!heroes || !GetBaseGrade(one, other) || std::min(one.cardCount_, other.cardCount_) < (isSame ? 3 : 2)) return nullptr;
    one.cardCount_--;
    other.cardCount_--;
    return ConstUtil::RandomList(*heroes);
}

std::shared_ptr<CardInformation> DataUserMgr::RandSpecialCardInfomation(
    const CardCreateInformation& one, const CardCreateInformation& other) const
{
    static constexpr float special_chance_tableData::*chances[] = {
        &special_chance_tableData::chance_01_, &special_chance_tableData::chance_02_, &special_chance_tableData::chance_03_};
    const auto chance = chances[one.IsHighLight() + other.IsHighLight()];
    KeyPairOfList<eHeroGradeType, int> weights;
    int total = 0, grade = 0;
    for (const special_chance_tableData& row : JsonTableMgr::Instance().SpecialChanceTable())
    {
        if (++grade > int(eHeroGradeType::unique)) break;
        weights.Add(eHeroGradeType(grade), int(row.*chance * 1000));
        total += weights.back().value;
    }
    int rest = GUtil::Rand(total);
    const auto drawn =
        std::find_if(weights.begin(), weights.end(), [&](const auto& weight) { return (rest -= weight.value) < 0; });
    const bool isFirst = !IsSpecialCard() || drawn == weights.end();
    const auto& heroes = cardSpecialInformationGradeList_.FindKey(isFirst ? eHeroGradeType::unique : drawn->key);
    return heroes ? ConstUtil::RandomList(*heroes) : nullptr;
}

RewardList DataHero::InitializeSpecialHeroLevel() const
{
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
    offer.TryCnt = isWon ? taming.MaxTryCount : offer.TryCnt + 1;
    offer.IsAcquire = isWon;
    DataGlobal::SaveCheck.IsHeroTaming = true;
    DataGlobal::AddQuestDaily(eDaily::herotaming, 1);
    if (isWon) DataUserMgr::Instance().AddHero(taming.HeroID, -1, 1, -1);
    return isWon;
}
}

bool DataGlobal::BuyHeroTaming(const HeroTaming& taming)
{
    if (FindHeroTaming(taming.Slot).get() != &taming || !IsEnableHeroTaming(taming)) return false;
    return EndTaming(taming, GUtil::Rand(1000) < int(taming.SuccessRate * 1000));
}

bool DataGlobal::BuyDiaHeroTaming(const HeroTaming& taming)
{
    if (FindHeroTaming(taming.Slot).get() != &taming || taming.IsAcquire() || !Pay(taming.BuyDia)) return false;
    return EndTaming(taming, true);
}

// ---- a new day, and the time away ----

bool DataGlobal::RewardAttendance()
{
    DataUserMgr& user = DataUserMgr::Instance();
    if (user.DataTime.IsAttendance || LstAttendanceReward.empty()) return false;
    const AttendanceReward& today = *LstAttendanceReward[size_t(user.DataTime.ATTENDANCEDAY())];
    user.RewardItem(today.LstItem);
    for (const auto& card : TableReward::MakeCard(today.LstHero)) user.AddHero(card->cardID_, -1, 1, -1);
    return user.DataTime.IsAttendance = true;
}

std::shared_ptr<OfflineTimeReward> DataGlobal::FindOfflineTimeReward()
{
    const int seconds = DataUserMgr::Instance().DataTime.DiffLoadSaveTime();
    Shared<OfflineTimeReward> reward;
    for (const auto& [time, step] : LstOfflineTimeReward)
        if (seconds > 0 && time <= seconds) reward = step;
    if (reward) reward->CurTime = seconds;
    return reward;
}
