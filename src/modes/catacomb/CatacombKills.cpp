/*
 * Writes the run's fallen bosses and kings and the record of its grade; it doesn't follow the run,
 * so Show must be called after each change.
 */
#include "modes/catacomb/CatacombKills.h"

#include "rules/DataGlobal.h"
#include "rules/Recorder.h"
#include "state/UnitBaseData.h"

COMPONENTS(CatacombKills)

void CatacombKills::Show()
{
    const ZOrnaCatacombMgr& run = UnitBaseData::Instance().mZOrnaCatacombMgr;
    bossText_->SetText(std::to_string(run.mCatacombNormal));
    kingBossText_->SetText(std::to_string(run.mCatacombKing));
    maxWaveText_->SetText(std::to_string(DataGlobal::Recorder.CatacombMaxKill(run.mCatacombGrade)));
}
