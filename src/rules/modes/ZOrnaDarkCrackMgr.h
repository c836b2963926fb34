// The dark crack: a race for damage against one boss that does not fall. The waves of a grade end at thresholds; each one
// passed pays its reward and makes the boss stronger.
#pragma once

#include "base/DateTime.h"
#include "base/Fields.h"
#include "collections/KeyPairOfLists.h"
#include "rules/TableReward.h"
#include "rules/battle/DataMonster.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

struct darkcrack_tableData;
struct recv_worldboss_end;

struct ZOrnaDarkCrackWave
{
    int32_t Grade = 0; // the row's code, grade x 1,000 + number
    int32_t Level = 0;
    int32_t ID = 0;
    float Damage = 0; // the threshold
    std::string BGImage;
    RewardList LstItem;
    RewardList LstHero;

    void SetTable(const darkcrack_tableData& row);
    void MakeWave(std::vector<DataMonster>& lstwave) const;
};

// The raid as this device saw it since it was started: its grade, the day of the period, the last days' runs.
struct ZOrnaDarkCrackBase
{
    struct Record
    {
        DateTime mDateTime;
        int32_t mGrade = 0;
        int32_t mPeriod = 0;
        float mMaxDamage = 0; // the best run of the day
        std::vector<float> LstDamage;

        void SetDamage(float damage);

        FIELDS(mDateTime, mGrade, mPeriod, mMaxDamage, LstDamage)
    };

    int32_t mCurGrade = 1;
    int32_t mCurFree = 0;
    int32_t mCurPeriod = 0;         // days
    std::vector<Record> mLstRecord; // at most 7, the oldest first

    void SetRecord(DateTime day, float damage);
    int PlayDiffDay(DateTime day) const; // since the last run

    FIELDS(mCurGrade, mCurFree, mCurPeriod, mLstRecord)
};

class ZOrnaDarkCrackMgr
{
public:
    ZOrnaDarkCrackBase mZOrnaDarkCrackBase;
    int32_t mDarkCrackWave = 0;
    std::string mBGImage;
    float mCamera = 12;
    float mSpeed = 2;
    float mLimitTime = 60; // seconds
    float mPrevDamage = 0; // the thresholds around the present damage
    float mNextDamage = 0;
    KeyPairOfLists<int, std::shared_ptr<ZOrnaDarkCrackWave>> mLstDarkCrackWave; // by grade
    std::vector<DataMonster> mLstWave;                                          // the boss
    RewardList mLstItem; // of the run; after its end what the server granted
    RewardList mLstHero;
    int32_t mFreeCount = 2; // tries a day
    int32_t mPeriod = 7;    // days of a ranking

    void LoadDarkCrack(); // from the tables
    void LoadRules();     // tries, days and how a fight runs: without the bosses
    void SetDarkCrack(int grade);
    bool StartWave();
    bool SetWave();
    bool NextWave(float damage);          // true: a threshold was passed, the boss changes
    float RateDamage(float damage) const; // how full the boss's bar is
    void EndClear(float damage);
    void MakeReward(int prev, int cur); // of the waves from prev up to the one before cur
    void DayReset();
    void ClearChapter() { StartWave(); }
    void SetDarkCrack(const recv_worldboss_end& reply);

    // The player's own record, as the server gave it last.
    bool IsFreeCnt() const { return CurFreeCnt() > 0; }
    int CurFreeCnt() const;
    float TodayDamage() const;
    float WeekDamage() const;

private:
    using Waves = std::vector<std::shared_ptr<ZOrnaDarkCrackWave>>;
    const Waves* WavesOfGrade() const; // of the first grade when the present one has none
    int FindWave(float damage) const;  // beyond the last threshold the last wave; -1 without waves
    bool Enter(int place);
    void ClearRun();

    const Waves* waves_ = nullptr; // of the run: a new period brings its boss only with the next one
};
