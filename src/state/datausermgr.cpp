/*
 * Holds the guarded start of the player's state and the lookup of his stones by tribe.
 */
#include "state/datausermgr.h"

#include "base/log.h"

void DataUserMgr::Init()
{
    // Later calls end here until mIsInit is cleared. The flag is set before the work, so a nested
    // call would end here as well.
    if (mIsInit) return;
    mIsInit = true;
    // A new start of play must not carry over cards marked as unseen in the one before.
    spNewMergecardList_.clear();
    NotBuilt("DataUserMgr::LoadPlayData");
}

void DataUserMgr::Save() { NotBuilt("DataUserMgr::Save"); }
void DataUserMgr::SaveRegister() { NotBuilt("DataUserMgr::SaveRegister"); }
void DataUserMgr::TestDataSet(bool) { NotBuilt("DataUserMgr::TestDataSet"); }
void DataUserMgr::SetUserLevel() { NotBuilt("DataUserMgr::SetUserLevel"); }
void DataUserMgr::RewardItem(const RewardList&) { NotBuilt("DataUserMgr::RewardItem"); }
void DataUserMgr::AddHero(int, int64_t, int, int) { NotBuilt("DataUserMgr::AddHero"); }

std::string DataUserMgr::UUID() const
{
    NotBuilt("DataUserMgr::UUID");
    return "";
}

std::string DataUserMgr::MakeStringRestoreCardLst() const
{
    NotBuilt("DataUserMgr::MakeStringRestoreCardLst");
    return "";
}

int64_t DataUserMgr::TribeStone(eTribeType etribe) const
{
    // Each tribe has its own counter in DataItem; any other value, which has no stone, counts as
    // 0.
    switch (etribe)
    {
    case eTribeType::human: return DataItem.HuStone;
    case eTribeType::fish: return DataItem.FiStone;
    case eTribeType::animal: return DataItem.AnStone;
    case eTribeType::nature: return DataItem.NaStone;
    default: return 0;
    }
}
