/*
 * Carries a run from the loaded waves to its payout. StartWave puts the waves of the present grade
 * into waves_; NextWave then turns the damage so far into a place in that list, and EndClear
 * settles what is still unpaid. Both pay from mDarkCrackWave before they move it, so a wave passed
 * during the run is not paid again. DayReset may change the grade meanwhile, but the run keeps its
 * waves until ClearRun looks them up again.
 */
#include "rules/modes/ZOrnaDarkCrackMgr.h"

#include "foundation/GUtil.h"
#include "rules/DataGlobal.h"
#include "rules/modes/DarkCrackRanking.h"
#include "rules/packets/Raid.h"
#include "tables/JsonTableMgr.h"
#include "tables/stages/ModeTables.h"

#include <algorithm>

// ---- tables ----

void ZOrnaDarkCrackWave::SetTable(const darkcrack_tableData& row)
{
    Grade = row.boss_grade_;
    Level = row.boss_level_;
    ID = row.boss_id_;
    Damage = float(row.damage_);
    BGImage = row.bgimage_;
    TableReward::MakeReward(row.boss_reward_, LstItem, LstHero);
}

void ZOrnaDarkCrackWave::MakeWave(std::vector<DataMonster>& lstwave) const { lstwave.assign(1, DataMonster(ID, Level)); }

void ZOrnaDarkCrackMgr::LoadDarkCrack()
{
    // From here until StartWave looks the waves up again, waves_ still refers to the old list, so
    // nothing may ask for a wave in between.
    mLstDarkCrackWave.clear();
    JsonTableMgr::Instance().MakeDarkCrack(mLstDarkCrackWave);
    LoadRules();
    mZOrnaDarkCrackBase.mCurGrade = 1;
    StartWave();
}

void ZOrnaDarkCrackMgr::LoadRules()
{
    const darkcrack_base_tableLoader& rules = JsonTableMgr::Instance().DarkCrackBaseTable();
    const auto find = [&rules](std::string_view name) { return rules.FindTable("name_", name); };
    // A rule without a row keeps the value it had. The camera's row counts in tenths: 120 gives
    // 12.
    if (const auto* row = find("darkcrack_camera")) mCamera = row->value1_ / 10;
    if (const auto* row = find("darkcrack_count")) mFreeCount = int(row->value1_);
    if (const auto* row = find("darkcrack_speed")) mSpeed = row->value1_;
    if (const auto* row = find("darkcrack_time")) mLimitTime = row->value1_;
    if (const auto* row = find("darkcrack_period")) mPeriod = int(row->value1_);
}

// ---- a run ----

void ZOrnaDarkCrackMgr::SetDarkCrack(int grade)
{
    // Held between 1 and the last grade of the list. A run under way does not notice; the grade
    // counts from the next StartWave or SetWave.
    if (!mLstDarkCrackWave.empty()) mZOrnaDarkCrackBase.mCurGrade = std::max(1, std::min(mLstDarkCrackWave.back().key, grade));
}

const ZOrnaDarkCrackMgr::Waves* ZOrnaDarkCrackMgr::WavesOfGrade() const
{
    if (mLstDarkCrackWave.empty()) return nullptr;
    const int place = mLstDarkCrackWave.FindKeyIndex(mZOrnaDarkCrackBase.mCurGrade);
    return mLstDarkCrackWave[place < 0 ? 0 : size_t(place)].value.get();
}

int ZOrnaDarkCrackMgr::FindWave(float damage) const
{
    if (!waves_) return -1;
    // The first threshold above the damage, so one that is reached exactly counts as passed. With
    // 100, 300 and 600, a damage of 100 gives place 1, and 700 is held at place 2.
    const auto found = std::find_if(waves_->begin(), waves_->end(), [damage](const auto& wave) { return damage < wave->Damage; });
    return int(std::min(size_t(found - waves_->begin()), waves_->size() - 1));
}

void ZOrnaDarkCrackMgr::ClearRun()
{
    waves_ = WavesOfGrade();
    mDarkCrackWave = 0;
    mPrevDamage = mNextDamage = 0;
    mLstWave.clear();
    mLstItem.clear();
    mLstHero.clear();
}

bool ZOrnaDarkCrackMgr::Enter(int place)
{
    if (!waves_ || place < 0 || place >= int(waves_->size())) return false;
    const ZOrnaDarkCrackWave& wave = *(*waves_)[size_t(place)];
    mDarkCrackWave = place;
    mPrevDamage = place > 0 ? (*waves_)[size_t(place - 1)]->Damage : 0;
    mNextDamage = wave.Damage;
    mBGImage = wave.BGImage;
    wave.MakeWave(mLstWave);
    return true;
}

bool ZOrnaDarkCrackMgr::StartWave()
{
    ClearRun();
    return Enter(FindWave(0));
}

bool ZOrnaDarkCrackMgr::SetWave()
{
    ClearRun();
    // ClearRun falls back to the first grade when the present one is missing. StartWave accepts
    // that, but here the grade itself must exist.
    return mLstDarkCrackWave.IsFindKey(mZOrnaDarkCrackBase.mCurGrade) && Enter(0);
}

bool ZOrnaDarkCrackMgr::NextWave(float damage)
{
    const int place = FindWave(damage);
    if (place <= mDarkCrackWave) return false; // each threshold pays once
    // Several thresholds can fall at once: with 100, 300 and 600, a damage of 350 at place 0 pays
    // places 0 and 1 and brings the boss of place 2. Enter overwrites mDarkCrackWave, so the
    // payout comes first.
    MakeReward(mDarkCrackWave, place);
    return Enter(place);
}

float ZOrnaDarkCrackMgr::RateDamage(float damage) const
{
    const float way = mNextDamage - mPrevDamage;
    // Full at the previous threshold and empty at the next: between 100 and 300, a damage of 150
    // leaves 0.75. Before a wave is entered both are 0, and the check avoids dividing by that.
    return way <= 0 ? 0 : std::clamp(1 - (damage - mPrevDamage) / way, 0.0f, 1.0f);
}

void ZOrnaDarkCrackMgr::MakeReward(int prev, int cur)
{
    if (!waves_) return;
    for (int i = std::max(0, prev); i < std::min(cur, int(waves_->size())); i++)
        TableReward::AddMakeReward((*waves_)[size_t(i)]->LstItem, (*waves_)[size_t(i)]->LstHero, mLstItem, mLstHero);
}

void ZOrnaDarkCrackMgr::EndClear(float damage)
{
    mZOrnaDarkCrackBase.SetRecord(Clock::UtcNow().Date(), damage);
    if (!waves_) return;
    const int place = FindWave(damage);
    const bool isLastBeaten = damage >= waves_->back()->Damage; // no wave comes behind it that would pay it
    // MakeReward leaves out its upper end, and FindWave does not go past the last place. With 100,
    // 300 and 600, a damage of 650 therefore needs place 3 as the end to pay place 2.
    MakeReward(mDarkCrackWave, isLastBeaten ? place + 1 : place);
    mDarkCrackWave = place;
}

void ZOrnaDarkCrackMgr::SetDarkCrack(const recv_worldboss_end& reply)
{
    mZOrnaDarkCrackBase.mCurFree = GUtil::StringToInt(reply.count);
    TableReward::MakeRewardItem(reply.asset, mLstItem);
    TableReward::MakeRewardHero(reply.hero, mLstHero);
}

// ---- days ----

void ZOrnaDarkCrackMgr::DayReset()
{
    ZOrnaDarkCrackBase& own = mZOrnaDarkCrackBase;
    // CurFreeCnt reads the count in the ranking, so both are set.
    own.mCurFree = DataGlobal::mMyDarkCrackRanking.Count = mFreeCount;
    own.mCurPeriod += own.PlayDiffDay(Clock::UtcNow().Date());
    if (own.mCurPeriod < mPeriod) return;

    // A new period: the next grade, or the last one again.
    own.mCurPeriod = 0;
    const int place = mLstDarkCrackWave.FindKeyIndex(own.mCurGrade);
    if (mLstDarkCrackWave.empty()) own.mCurGrade = 0;
    else if (place < 0) own.mCurGrade = mLstDarkCrackWave[0].key;
    else if (mLstDarkCrackWave.Usable(place + 1)) own.mCurGrade = mLstDarkCrackWave[size_t(place + 1)].key;
}

void ZOrnaDarkCrackBase::Record::SetDamage(float damage)
{
    mMaxDamage = std::max(mMaxDamage, damage);
    LstDamage.push_back(damage);
}

void ZOrnaDarkCrackBase::SetRecord(DateTime day, float damage)
{
    auto record =
        std::find_if(mLstRecord.begin(), mLstRecord.end(), [day](const Record& known) { return known.mDateTime == day; });
    // Grade and period are those of the day's first run; later runs add only their damage. The
    // insertion may move the records, so its result replaces the old iterator.
    if (record == mLstRecord.end()) record = mLstRecord.insert(record, {day, mCurGrade, mCurPeriod, 0, {}});
    record->SetDamage(damage);
    // The trim below drops from the front and PlayDiffDay takes the last record as the newest.
    // Both rely on this order, even if the clock was set back.
    std::stable_sort(
        mLstRecord.begin(), mLstRecord.end(), [](const Record& a, const Record& b) { return a.mDateTime < b.mDateTime; });
    if (mLstRecord.size() > 7) mLstRecord.erase(mLstRecord.begin(), mLstRecord.end() - 7);
}

int ZOrnaDarkCrackBase::PlayDiffDay(DateTime day) const
{
    return mLstRecord.empty() ? 0 : int((day.ticks - mLstRecord.back().mDateTime.ticks) / DateTime::TicksPerDay);
}

int ZOrnaDarkCrackMgr::CurFreeCnt() const { return DataGlobal::mMyDarkCrackRanking.Count; }
float ZOrnaDarkCrackMgr::TodayDamage() const { return DataGlobal::mMyDarkCrackRanking.TodayDamage; }
float ZOrnaDarkCrackMgr::WeekDamage() const { return DataGlobal::mMyDarkCrackRanking.WeekDamage; }
