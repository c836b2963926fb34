/*
 * Keeps a tribe's position in its chapters and the wave that is being fought. LoadChapter fills
 * the list and enters the first stage; after that each move lets the current chapter draw a wave
 * into mLstWave and mLimitTime, sets the tribe-wide numbers and ends in Settle. Settle reads the
 * fresh wave and the new mCurStage, so it has to come last. A tribe-wide number splits into
 * chapter and place by tens, while CheckStage goes the other way by adding up the real sizes of
 * the chapters.
 */
#include "rules/progress/ZOrnaChapterMgr.h"

#include "base/Text.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/Recorder.h"
#include "rules/quests/Quests.h"
#include "tables/JsonTableMgr.h"

#include <algorithm>

void ZOrnaChapterMgr::LoadChapter(eTribeType etribe)
{
    struct Table
    {
        int (JsonTableMgr::*total)();
        bool (JsonTableMgr::*make)(int index, ZOrnaChapter& chapter);
    };
    // Indexed by the value of eTribeType, so the order must follow the enum. The empty first entry
    // stands for none and holds null pointers, which is why IsTribe is asked before the table is
    // used.
    static constexpr Table tables[] = {
        {},
        {&JsonTableMgr::TotalHuIdleChapter, &JsonTableMgr::MakeHuIdleChapter},
        {&JsonTableMgr::TotalFiIdleChapter, &JsonTableMgr::MakeFiIdleChapter},
        {&JsonTableMgr::TotalAnIdleChapter, &JsonTableMgr::MakeAnIdleChapter},
        {&JsonTableMgr::TotalNaIdleChapter, &JsonTableMgr::MakeNaIdleChapter},
    };

    meTribeType = etribe;
    mLstIdleChapter.clear();
    if (IsTribe(etribe))
    {
        const Table& table = tables[size_t(etribe)];
        JsonTableMgr& rows = JsonTableMgr::Instance();
        for (int i = 0; i < (rows.*table.total)(); i++)
        {
            ZOrnaChapter chapter;
            // A row that cannot be made is left out, and the chapters after it move up one index.
            if ((rows.*table.make)(i, chapter)) mLstIdleChapter.push_back(std::move(chapter));
        }
    }
    StartChapter();
}

void ZOrnaChapterMgr::StartChapter()
{
    mCurChapter = mCurStage = mPrevStage = mFailStage = 0;
    if (mLstIdleChapter.empty()) return;
    mLstIdleChapter[0].StartChapter(mLimitTime, mLstWave);
    Settle();
}

// What every entered stage ends with.
void ZOrnaChapterMgr::Settle()
{
    // mIsBoss follows the wave just drawn, not the pool, so it can change from one wave of a stage
    // to the next.
    mIsBoss = CheckBossStage(mLstWave);
    mZoonOut = Current()->mZoomOut;
    // Only raises the best stage; lowering it takes a direct call of SetMaxStage.
    if (mMaxStage < mCurStage) SetMaxStage(mCurStage);
}

// The stage asked for and the one taken can differ, so the number is read back with CheckStage.
// With three chapters of ten stages, 57 is held to chapter index 2 and place 7, and mCurStage
// becomes 10 + 10 + 7 = 27. mPrevStage gets the same number, so a jump does not pass for a step
// forward in IsMaxOverStage.
void ZOrnaChapterMgr::SetChapter(int curstage)
{
    if (mLstIdleChapter.empty()) return;
    mCurChapter = ChapterIndexOf(curstage);
    Current()->SetChapter(curstage % 10, mLimitTime, mLstWave);
    mFailStage = 0;
    mCurStage = mPrevStage = CheckStage();
    Settle();
}

void ZOrnaChapterMgr::SetChapter()
{
    ZOrnaChapter* chapter = Current();
    if (!chapter) return;
    mFailStage = 0;
    chapter->SetChapter(mLimitTime, mLstWave);
    Settle();
}

bool ZOrnaChapterMgr::IsWaveEnd()
{
    ZOrnaChapter* chapter = Current();
    // The order of the tests matters: a boss ends the stage without being counted, and the chapter
    // is tested before it is used. With mWaveCount 3 the calls give false, false, true.
    return mIsBoss || !chapter || ++chapter->mCurWave >= chapter->mWaveCount;
}

void ZOrnaChapterMgr::WaveChapter()
{
    const ZOrnaChapter* chapter = Current();
    if (!chapter) return;
    chapter->WaveChapter(mLimitTime, mLstWave);
    Settle();
}

void ZOrnaChapterMgr::NextChapter()
{
    ZOrnaChapter* chapter = Current();
    if (!chapter) return;
    // Raised first, because the chapter expects the tribe-wide number of the stage to be entered,
    // not of the one just cleared.
    mPrevStage = mCurStage++;
    if (!chapter->NextChapter(mCurStage, mLimitTime, mLstWave))
    {
        // The last chapter comes again for ever; the stage's number goes on.
        mCurChapter = std::min(mCurChapter + 1, TotalChapter() - 1);
        Current()->StartChapter(mLimitTime, mLstWave);
    }
    // A lost stage is forgotten only once it is passed: after a loss at 14 the mark stays through
    // 14 and goes at 15.
    if (mFailStage < mCurStage) mFailStage = 0;
    Settle();
}

void ZOrnaChapterMgr::ResetChapter()
{
    ZOrnaChapter* chapter = Current();
    if (!chapter) return;
    // Has to come before mCurStage falls back. After a loss at 14, with ten stages in the first
    // chapter, mFailStage and mPrevStage are 14 and mCurStage is 10.
    mFailStage = std::max(mFailStage, mCurStage);
    chapter->ResetChapter(mLimitTime, mLstWave);
    mPrevStage = mCurStage;
    mCurStage = CheckStage();
    Settle();
}

void ZOrnaChapterMgr::ClearChapter()
{
    StartChapter();
    SetMaxStage(0);
}

void ZOrnaChapterMgr::SetMaxStage(int maxstage)
{
    mMaxStage = maxstage;
    DataGlobal::Recorder.SetMaxStage(maxstage);
    // Relies on the four stage achievements standing in the order of the tribes: tribe value 2
    // gives stage_hu_clear + 1, which is stage_fi_clear. The achievement keeps its highest count,
    // so a lower maxstage does not take progress back.
    if (IsTribe(meTribeType))
        DataGlobal::MaxQuestAchievement(eAchievement(int(eAchievement::stage_hu_clear) + int(meTribeType) - 1), maxstage);
}

// Turns the number counted from 1 into one counted from 0 and holds it between 0 and the best
// stage: with mMaxStage 24, 31 leads to 24 and 11 to 10.
int ZOrnaChapterMgr::TargetStage(int startstage) const { return std::max(0, std::min(startstage - 1, mMaxStage)); }

void ZOrnaChapterMgr::SetStageInfo(int curstage, int prevstage)
{
    SetChapter(curstage);
    // Set after the jump, since SetChapter writes its own mPrevStage.
    mPrevStage = prevstage;
}

// ---- where we are ----

int ZOrnaChapterMgr::ChapterIndexOf(int stage) const { return std::clamp(stage / 10, 0, std::max(0, TotalChapter() - 1)); }

const ZOrnaChapter* ZOrnaChapterMgr::ChapterOf(int stage) const
{
    return mLstIdleChapter.empty() ? nullptr : &mLstIdleChapter[size_t(ChapterIndexOf(stage))];
}

// Needs at least one chapter, as it uses the list without a test; its callers return early on an
// empty one.
int ZOrnaChapterMgr::CheckStage() const
{
    int stage = mLstIdleChapter[size_t(mCurChapter)].mCurStage;
    for (int i = 0; i < mCurChapter; i++) stage += mLstIdleChapter[size_t(i)].TotalWave();
    return stage;
}

int ZOrnaChapterMgr::TotalStage(int chapter) const
{
    return chapter >= 0 && chapter < TotalChapter() ? mLstIdleChapter[size_t(chapter)].TotalWave() : 0;
}

int ZOrnaChapterMgr::CurStage() const { return Current() ? Current()->mCurStage : 0; }
int ZOrnaChapterMgr::CurWave() const { return Current() ? Current()->mCurWave : 0; }
// Matches IsWaveEnd, where a boss ends the stage with a single wave.
int ZOrnaChapterMgr::StageTotalWave() const { return mIsBoss || !Current() ? 1 : Current()->mWaveCount; }
int ZOrnaChapterMgr::StageMax() const { return Current() ? Current()->mStageMax : 0; }
std::string ZOrnaChapterMgr::BGImage() const { return Current() ? Current()->mBGImage : ""; }
std::string ZOrnaChapterMgr::ToStringCurStage() const { return Format("Stage {0}", mCurStage + 1); }

// ---- gates ----

eTribeType ZOrnaChapterMgr::ConditionTribe(eTribeType etribe, const DataBase& base)
{
    switch (etribe)
    {
    case eTribeType::fish: return base.open_fi_stage_condition;
    case eTribeType::animal: return base.open_an_stage_condition;
    case eTribeType::nature: return base.open_na_stage_condition;
    default: return eTribeType::none;
    }
}

bool ZOrnaChapterMgr::IsOpenStage(eTribeType etribe, const DataBase& base, int conditionstage)
{
    switch (etribe)
    {
    case eTribeType::fish: return conditionstage >= base.open_fi_stage;
    case eTribeType::animal: return conditionstage >= base.open_an_stage;
    case eTribeType::nature: return conditionstage >= base.open_na_stage;
    default: return true;
    }
}

bool ZOrnaChapterMgr::IsMaxOverStage(int checkstage) const
{
    // The last test demands a step of exactly one, so coming back to the best stage by a jump does
    // not count as reaching it.
    return checkstage == mMaxStage && checkstage == mCurStage && checkstage == mPrevStage + 1;
}

bool ZOrnaChapterMgr::HasBoss(int stage) const
{
    const ZOrnaChapter* chapter = ChapterOf(stage);
    // ChapterOf holds numbers outside the range to the first or last chapter, so a negative stage
    // has to be turned away here.
    if (!chapter || stage < 0 || stage % 10 >= chapter->TotalWave()) return false;
    std::vector<DataMonster> pool;
    // Only the ID decides about a boss, so level 1 does for all of them.
    for (const int id : chapter->mLstIdleWave[size_t(stage % 10)].mLstMonster) pool.emplace_back(id, 1);
    return CheckBossStage(pool);
}

bool ZOrnaChapterMgr::CheckBossStage(const std::vector<DataMonster>& lstwave)
{
    return std::any_of(lstwave.begin(), lstwave.end(), [](const DataMonster& monster) {
        const eCharacterType kind = DataHeroBase::GetIDToChar(monster.ID);
        return kind == eCharacterType::Boss || kind == eCharacterType::DarkCrack;
    });
}

// ---- what a chapter pays ----

const ZOrnaChapter& ZOrnaChapterMgr::Present() const
{
    // Lets the reward getters answer 0 without a chapter instead of each testing for one.
    static const ZOrnaChapter none;
    return Current() ? *Current() : none;
}

KeyPairOfList<eTribeType, int64_t> ZOrnaChapterMgr::MakeReturnStone() const
{
    KeyPairOfList<eTribeType, int64_t> stones;
    if (mLstIdleChapter.empty()) return stones;
    for (const auto tribe : {eTribeType::human, eTribeType::fish, eTribeType::animal, eTribeType::nature})
        stones.Add(tribe, Present().ReturnStones(tribe == meTribeType));
    // Comparing b with a puts the largest amount first.
    stones.SortCompare([](const auto& a, const auto& b) { return b.value <=> a.value; });
    return stones;
}
