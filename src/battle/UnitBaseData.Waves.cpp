// The enemies of the lanes, wave after wave.
#include "state/UnitBaseData.h"
#include "battle/lane/UnitBaseManager.h"
#include "battle/screen/BattleUIManager.h"
#include "state/DataUserMgr.h"
#include "ui/main/TabManager.h"

#include <algorithm>

// One enemy alone stands in the middle.
void UnitBaseData::FillEnemies(Row& row, const std::vector<DataMonster>& wave)
{
    // Emptied first, so a smaller wave leaves nobody from the one before. A single enemy goes to
    // slot 2 of 0 to 4; two take slots 0 and 1, and those beyond five are left out.
    row = {};
    if (wave.size() == 1) row[2] = wave[0].MakeHero();
    else
        for (size_t i = 0; i < std::min(wave.size(), row.size()); i++) row[i] = wave[i].MakeHero();
}

// Only turns the current type's list into heroes. The list must have been set beforehand, which is
// why the callers move their manager on first.
void UnitBaseData::MakeWave()
{
    Row& enemies = mArrsDeckHero[1];
    switch (meBattleType)
    {
    case eBattleType::ZOrna:
        FillEnemies(enemies, Chapters().mLstWave);
        DataUserMgr::Instance().DataTime.SetStage();
        break;
    case eBattleType::ZOrna_Catacomb: FillEnemies(enemies, mZOrnaCatacombMgr.mLstWave); break;
    case eBattleType::ZOrna_DarkCrack: FillEnemies(enemies, mZOrnaDarkCrackMgr.mLstWave); break;
    case eBattleType::TOrvo: // here a lone monster does not take the middle
        enemies = {};
        for (size_t pos = 0; pos < std::min(enemies.size(), mTOrvoChapterMgr.mLstCurWaveMonster.size()); pos++)
            enemies[pos] = mTOrvoChapterMgr.mLstCurWaveMonster[pos].MakeHero();
        DataUserMgr::Instance().DataTime.SetStage();
        break;
    // Types without waves here get an empty enemy row.
    default: enemies = {};
    }
}

// What every new stage of the main lane begins with.
void UnitBaseData::ResetLane()
{
    // Both managers are asked for only if they exist already, so a lane can be reset without them.
    if (TabManager::_isCreated()) TabManager::Instance().ResetMergeCardItem();
    if (UnitBaseManager::_isCreated()) UnitBaseManager::Instance().ResetZOrnaHeroData();
    MakeWave();
}

void UnitBaseData::StartWave()
{
    if (IsZOrna())
    {
        Chapters().SetChapter();
        // ResetLane makes the wave itself, so the main lane must not go on to the call below.
        return ResetLane();
    }
    if (IsZOrna_Catacomb()) mZOrnaCatacombMgr.SetWave();
    if (IsZOrna_DarkCrack()) mZOrnaDarkCrackMgr.SetWave();
    MakeWave();
}

void UnitBaseData::NextWave()
{
    // For the raid the overload that takes damage moves the wave on.
    if (IsZOrna_DarkCrack()) return; // it goes on by damage
    if (IsZOrna())
    {
        // The chapter moves first: the failed-stage test and the new wave both come after it.
        Chapters().NextChapter();
        if (BattleUIManager::_isCreated() && !IsFailedStage()) BattleUIManager::Instance().HidePopupAlarm(); // it is won at last
        return ResetLane();
    }
    if (IsZOrna_Catacomb()) mZOrnaCatacombMgr.NextWave();
    MakeWave();
}

// Makes the enemies again without going on to the next wave.
void UnitBaseData::CurWave()
{
    if (IsZOrna()) Chapters().WaveChapter();
    MakeWave();
}

// ---- catacomb and raid ----

void UnitBaseData::SetCatacombGrade(int grade)
{
    // The grade is set before its wave is started.
    mZOrnaCatacombMgr.SetCatacomb(grade);
    mZOrnaCatacombMgr.StartWave();
}

void UnitBaseData::SetDarkCrackGrade(int grade)
{
    mZOrnaDarkCrackMgr.SetDarkCrack(grade);
    mZOrnaDarkCrackMgr.StartWave();
}

// Fills the catacomb's own row whatever battle type is open; the main lane's enemies stay.
void UnitBaseData::MakeWaveCatacomb() { FillEnemies(mArrsDeckHeroCatacomb[1], mZOrnaCatacombMgr.mLstWave); }
void UnitBaseData::MakeWaveDarkCrack() { FillEnemies(mArrsDeckHeroDarkCrack[1], mZOrnaDarkCrackMgr.mLstWave); }

void UnitBaseData::StartWaveCatacomb()
{
    mZOrnaCatacombMgr.SetWave();
    MakeWaveCatacomb();
}

void UnitBaseData::NextWaveCatacomb()
{
    mZOrnaCatacombMgr.NextWave();
    MakeWaveCatacomb();
}

void UnitBaseData::StartWaveDarkCrack()
{
    mZOrnaDarkCrackMgr.SetWave();
    MakeWaveDarkCrack();
}

// False means the manager did not move on, and the enemies in the raid's row are kept as they are.
bool UnitBaseData::NextWaveDarkCrack(float damage)
{
    if (!mZOrnaDarkCrackMgr.NextWave(damage)) return false;
    MakeWaveDarkCrack();
    return true;
}

// Moves the same raid manager as NextWaveDarkCrack, but the enemies go through MakeWave into the
// main lane's row.
bool UnitBaseData::NextWave(float damage)
{
    if (!mZOrnaDarkCrackMgr.NextWave(damage)) return false;
    MakeWave();
    return true;
}
