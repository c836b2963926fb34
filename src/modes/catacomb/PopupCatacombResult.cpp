/*
 * Fills the result from the catacomb manager's state; the notice of nothing won needs both items
 * and heroes empty.
 */
#include "modes/catacomb/PopupCatacombResult.h"

#include "state/UnitBaseData.h"

COMPONENTS(PopupCatacombResult)

void PopupCatacombResult::Reset()
{
    const ZOrnaCatacombMgr& run = UnitBaseData::Instance().mZOrnaCatacombMgr;
    kills_->Show();
    nothingWon_->SetActive(run.mLstItem.empty() && run.mLstHero.empty());
    SetRewardDataCatacomb(false);
}
