#include "modes/catacomb/PopupCatacombResult.h"

#include "state/UnitBaseData.h"

COMPONENTS(PopupCatacombResult)

void PopupCatacombResult::Reset()
{
    const ZOrnaCatacombMgr& run = UnitBaseData::Instance().mZOrnaCatacombMgr;
    kills_->Show();
    nothingWon_->SetActive(run.mLstItem.empty() && run.mLstHero.empty());
    meRewardType = eRewardType::catacomb;
    SetRewardData(run.mLstItem, run.mLstHero, false);
}
