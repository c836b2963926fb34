#include "features/tutorial/TutorialManager.h"

#include "state/DataUserMgr.h"

COMPONENTS(TutorialManager)

bool TutorialManager::IsPassed(TutorialID checkID, bool currentInvolve)
{
    const int reached = DataUserMgr::Instance().TutorialID;
    return reached > int(checkID) || (currentInvolve && reached == int(checkID));
}

bool TutorialManager::CanOpenShop() { return DataUserMgr::Instance().TutorialID > 17; }
