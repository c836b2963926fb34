/*
 * Runs the catacomb: a grade has a list of waves, each wave is one boss, and a king may take the
 * place of the normal boss. Enter puts the boss of the current wave into mLstWave, NextWave pays
 * and counts it before it enters the next, and EndCheck settles a boss still standing in the list.
 * mIsKing must keep its value from Enter until the boss is paid and counted, since both depend on
 * it. Beside the run stand the entries of the four grades, which the server's replies fill and
 * DayReset renews.
 */
#include "rules/modes/ZOrnaCatacombMgr.h"

#include "base/Random.h"
#include "base/Text.h"
#include "foundation/ConstUtil.h"
#include "foundation/GUtil.h"
#include "rules/DataGlobal.h"
#include "rules/Recorder.h"
#include "tables/JsonTableMgr.h"
#include "tables/stages/ModeTables.h"

#include <algorithm>

namespace
{
// A chance of 0 still hits once in 10,000 draws.
bool IsDrawn(float rate, Random& dice = Random::Shared()) { return int(rate * 10000) >= dice.Below(10000); }
}

// ---- tables ----

void ZOrnaCatacomb::MakeWeek(std::string_view text, std::vector<eWeek>& lstweek)
{
    lstweek.clear();
    if (text.empty()) return;
    // A day that cannot be read stays in the list as none.
    for (const std::string_view day : Split(text, ',')) lstweek.push_back(ConstUtil::ToEnum(day, eWeek::none));
}

void ZOrnaCatacomb::SetTable(const catacomb_tableData& row)
{
    MakeWeek(row.available_, LstAvailableWeek);
    // One number holds both: 2015 is grade 2, number 15.
    Grade = row.boss_grade_ / 1000;
    Number = row.boss_grade_ % 1000;
}

void ZOrnaCatacombWave::SetTable(const catacomb_tableData& row)
{
    ZOrnaCatacomb::SetTable(row);
    RateKing = row.king_rate_;
    BGImage = row.bgimage_;

    const auto set = [&row](Boss& boss, int id, float herorate, std::string_view reward) {
        boss.ID = id;
        boss.Level = row.boss_level_; // the table has no other for the king
        boss.HeroRate = herorate;
        TableReward::MakeReward(reward, boss.LstItem, boss.LstHero);
    };
    set(BossNormal, row.boss_id_, row.boss_gethero_rate_, row.boss_reward_);
    set(BossKing, row.king_id_, row.king_gethero_rate_, row.king_reward_);
}

void ZOrnaCatacombMgr::LoadCatacomb()
{
    mLstCatacombWave.clear();
    JsonTableMgr::Instance().MakeCatacomb(mLstCatacombWave);
    // SetCatacomb takes the last key as the highest grade, so the list must be in order.
    mLstCatacombWave.SortCompare([](const auto& a, const auto& b) { return a.key <=> b.key; });
    LoadRules();
    mIsKing = false;
    StartWave();
}

void ZOrnaCatacombMgr::LoadRules()
{
    const catacomb_base_tableLoader& rules = JsonTableMgr::Instance().CatacombBaseTable();
    const auto find = [&rules](std::string_view name) { return rules.FindTable("name_", name); };
    // A rule that the table lacks leaves its member as it was; the same goes for the ones below.
    if (const auto* row = find("catacomb_camera")) mCamera = row->value1_ / 10;
    if (const auto* row = find("catacomb_speed")) mSpeed = row->value1_;
    if (const auto* row = find("catacomb_time")) mLimitTime = row->value1_;
    if (const auto* row = find("catacomb_free_count")) mFreeCount = int(row->value1_);
    if (const auto* row = find("catacomb_free_vip_count"))
    {
        mFreeVIPCount = int(row->value1_);
        mFreeVIPLevel = GUtil::StringToInt(row->value2_);
    }
    if (const auto* row = find("catacomb_purchase_count"))
    {
        mPurchaseCount = int(row->value1_);
        meLimitPurchase = ConstUtil::ToEnum(row->value2_, eLimit::none);
        MakePurchase(row->consume_);
    }
}

void ZOrnaCatacombMgr::MakePurchase(std::string_view prices)
{
    mLstPurchase.clear();
    if (prices.empty()) return;
    for (const std::string_view price : Split(prices, ','))
    {
        const auto parts = Split(price, '=');
        // "3=50" gives key 3 with price 50, and a plain "3" gives key 3 with price 1. An entry
        // with more parts is left out, which moves the later prices one place forward; TicketDia
        // goes by place, not by key.
        if (parts.size() <= 2)
            mLstPurchase.Add(GUtil::StringToInt(parts[0]), parts.size() == 2 ? GUtil::StringToInt(parts[1]) : 1);
    }
}

// ---- bosses ----

bool ZOrnaCatacombWave::MakeWave(std::vector<DataMonster>& lstwave) const
{
    // The outcome is returned because the reward later has to be for the same boss.
    const bool isking = IsDrawn(RateKing);
    MakeWave(isking, lstwave);
    return isking;
}

void ZOrnaCatacombWave::MakeWave(bool isking, std::vector<DataMonster>& lstwave) const
{
    const Boss& boss = isking ? BossKing : BossNormal;
    lstwave.assign(1, DataMonster(boss.ID, boss.Level));
}

void ZOrnaCatacombWave::Boss::MakeReward(RewardList& lstitem, RewardList& lsthero, Random& dice) const
{
    TableReward::AddMakeRewardItem(LstItem, lstitem);
    // The items are paid each time, the heroes only when the draw succeeds.
    if (IsDrawn(HeroRate, dice)) TableReward::AddMakeRewardHero(LstHero, lsthero);
}

void ZOrnaCatacombWave::MakeReward(bool isking, RewardList& lstitem, RewardList& lsthero) const
{
    (isking ? BossKing : BossNormal).MakeReward(lstitem, lsthero, Random::Shared());
}

// ---- a run ----

void ZOrnaCatacombMgr::SetCatacomb(int grade)
{
    // With grades up to 4, a 9 becomes 4 and a 0 becomes 1. An empty list has no last key to ask
    // for, so the grade then stays.
    if (!mLstCatacombWave.empty()) mCatacombGrade = std::max(1, std::min(mLstCatacombWave.back().key, grade));
}

const ZOrnaCatacombWave* ZOrnaCatacombMgr::Wave() const
{
    std::shared_ptr<ZOrnaCatacombWave> wave;
    mLstCatacombWave.FindValue(mCatacombGrade, mCatacombWave, wave);
    // The pointer is good only while the list holds the wave; LoadCatacomb clears the list.
    return wave.get(); // the list keeps it
}

bool ZOrnaCatacombMgr::Enter(bool isdrawn)
{
    // Emptied before the lookup, so that a failed Enter leaves no boss behind. EndCheck relies on
    // that.
    mLstWave.clear();
    const ZOrnaCatacombWave* wave = Wave();
    if (!wave) return false;
    // A drawn entry sets mIsKing anew; the other branch brings the boss that mIsKing already
    // names.
    if (isdrawn) mIsKing = wave->MakeWave(mLstWave);
    else wave->MakeWave(mIsKing, mLstWave);
    mBGImage = wave->BGImage;
    return true;
}

void ZOrnaCatacombMgr::ClearRun()
{
    // The wave index starts at 0, and the grade is kept.
    mCatacombWave = mCatacombNormal = mCatacombKing = 0;
    mLstItem.clear();
    mLstHero.clear();
}

bool ZOrnaCatacombMgr::StartWave()
{
    ClearRun();
    return Enter(true);
}

bool ZOrnaCatacombMgr::SetWave()
{
    ClearRun();
    // Nothing is drawn here, so mIsKing must be set before the call.
    return Enter(false);
}

void ZOrnaCatacombMgr::MakeReward()
{
    if (const ZOrnaCatacombWave* wave = Wave()) wave->MakeReward(mIsKing, mLstItem, mLstHero);
}

bool ZOrnaCatacombMgr::NextWave()
{
    // The reward comes first, because it looks up the wave by the index that the next step raises.
    // The kill is counted before Enter, which may change mIsKing. After the first boss the
    // recorder thus gets wave 1 and one kill.
    MakeReward();
    mCatacombWave++;
    CountKill();
    // False means that the grade has no further wave; mLstWave is then empty.
    return Enter(true);
}

void ZOrnaCatacombMgr::CountKill()
{
    (mIsKing ? mCatacombKing : mCatacombNormal)++;
    DataGlobal::Recorder.SetCatacombMaxStage(mCatacombGrade, mCatacombWave, mCatacombNormal + mCatacombKing);
}

void ZOrnaCatacombMgr::EndCheck()
{
    if (mLstWave.empty()) return; // NextWave has counted the last boss, and no other came
    CountKill();
    MakeReward();
    // With the list empty, a second call neither counts nor pays the same boss again.
    mLstWave.clear();
}

void ZOrnaCatacombMgr::EndClear()
{
    DataGlobal::Recorder.SetCatacombEndState(mCatacombGrade, mCatacombWave, mCatacombNormal + mCatacombKing);
}

// ---- entries ----

const CatacombPurchase& ZOrnaCatacombMgr::Purchase(int grade) const
{
    // Static, so that the reference returned for an unknown grade stays valid.
    static const CatacombPurchase none;
    return grade >= 1 && grade <= 4 ? mArrCatacombPurchase[size_t(grade - 1)] : none;
}

std::optional<int> ZOrnaCatacombMgr::TicketDia(int bought) const
{
    // The count of tickets already bought is the place of the next price. Past the last price
    // there is no value, which means that nothing more can be bought.
    return mLstPurchase.Usable(bought) ? std::optional(mLstPurchase[size_t(bought)].value) : std::nullopt;
}

int ZOrnaCatacombMgr::PurchaseDia(int grade) const
{
    if (grade < 1 || grade > 4) return 0;
    // When the prices have run out, the first one is shown: with 50 and 100 and two tickets bought
    // this gives 50, while IsEnableDiaPurchase refuses. Without a price list it gives 0.
    return TicketDia(CurPurchase(grade)).value_or(TicketDia(0).value_or(0));
}

bool ZOrnaCatacombMgr::IsEnableDiaPurchase(int grade, int64_t dia) const
{
    return grade >= 1 && grade <= 4 && TicketDia(CurPurchase(grade)) && dia >= PurchaseDia(grade);
}

std::vector<eWeek> ZOrnaCatacombMgr::GradeToWeek(int grade) const
{
    const auto& waves = mLstCatacombWave.FindKey(grade);
    // The days of the grade's first wave stand for the whole grade.
    return waves ? waves->front()->LstAvailableWeek : std::vector<eWeek>{};
}

void CatacombPurchase::DayReset(eLimit limit, int freeCount)
{
    // Under another limit neither the purchases nor the free entries are renewed here.
    if (limit != eLimit::day) return;
    mCurPurchase = 0;
    mCurFree = freeCount;
}

void ZOrnaCatacombMgr::DayReset(int viplevel)
{
    for (CatacombPurchase& purchase : mArrCatacombPurchase) purchase.DayReset(meLimitPurchase, TotalFreeCnt(viplevel));
}

// ---- what the server says ----

CatacombPurchase* ZOrnaCatacombMgr::FindPurchase(std::string_view tribe)
{
    // The tribe arrives as text and is used as the grade, 1 to 4; with another number the callers
    // skip the entry.
    const int grade = GUtil::StringToInt(tribe);
    return grade >= 1 && grade <= 4 ? &mArrCatacombPurchase[size_t(grade - 1)] : nullptr;
}

void ZOrnaCatacombMgr::SetCatacomb(const recv_catacomb_list::ccatacomb& entry)
{
    CatacombPurchase* purchase = FindPurchase(entry.tribe);
    if (!purchase) return;
    purchase->mCurFree = GUtil::StringToInt(entry.free);
    purchase->mCurPurchase = GUtil::StringToInt(entry.buy_count);
    purchase->mCurTicket = GUtil::StringToInt(entry.ticket);
    purchase->IsOpen = GUtil::StringToInt(entry.open) == 1;
}

void ZOrnaCatacombMgr::SetCatacomb(const recv_catacomb_buyticket& reply)
{
    CatacombPurchase* purchase = FindPurchase(reply.tribe);
    if (!purchase) return;
    // A purchase leaves the free entries and IsOpen as they were.
    purchase->mCurPurchase = GUtil::StringToInt(reply.buy_count);
    purchase->mCurTicket = GUtil::StringToInt(reply.ticket);
}

void ZOrnaCatacombMgr::SetCatacombEnd(const recv_catacomb_end& reply)
{
    SetCatacombEndTicket(reply);
    // The server's rewards go into the same lists that MakeReward fills during the run.
    TableReward::MakeRewardItem(reply.asset, mLstItem);
    TableReward::MakeRewardHero(reply.hero, mLstHero);
}

void ZOrnaCatacombMgr::SetCatacombEndTicket(const recv_catacomb_end& reply)
{
    CatacombPurchase* purchase = FindPurchase(reply.tribe);
    if (!purchase) return;
    purchase->mCurFree = GUtil::StringToInt(reply.free);
    purchase->mCurTicket = GUtil::StringToInt(reply.ticket);
}
