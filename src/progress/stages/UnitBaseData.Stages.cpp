// Tribes, their stages, and what these pay at the player's present VIP level.
#include "state/UnitBaseData.h"
#include "foundation/ConstClass.h"
#include "presentation/CameraManager.h"
#include "rules/DataGlobal.h"
#include "rules/progress/StageReturn.h"
#include "rules/progress/StageRush.h"
#include "state/DataUserMgr.h"

#include <algorithm>

// ---- tribes ----

void UnitBaseData::SetStageTribe(eTribeType etribe) { meTribeType = IsTribe(etribe) ? etribe : eTribeType::human; }

// Tribe values start at 1 and the array at 0. A value that is no tribe gets the separate
// mZOrnaChapterMgr, so the array is never read outside its range.
ZOrnaChapterMgr& UnitBaseData::FindZOrnaChapterMgr(eTribeType etribe)
{
    return IsTribe(etribe) ? mArrZOrnaChapterMgr[size_t(etribe) - 1] : mZOrnaChapterMgr;
}

bool UnitBaseData::IsOpenStage(eTribeType etribe) const
{
    // Whether a land is open depends on the best stage in the land that ConditionTribe names for
    // it.
    const eTribeType condition = ZOrnaChapterMgr::ConditionTribe(etribe, DataGlobal::Base);
    return ZOrnaChapterMgr::IsOpenStage(etribe, DataGlobal::Base, ArriveMaxStage(condition));
}

int UnitBaseData::ArriveMaxStage(eTribeType etribe) const
{
    // The cast only lets a const method use the lookup above; the manager is read and not changed.
    return const_cast<UnitBaseData*>(this)->FindZOrnaChapterMgr(etribe).mMaxStage;
}

int UnitBaseData::ArriveMaxStage() const
{
    return std::max({ArriveMaxStage(eTribeType::human), ArriveMaxStage(eTribeType::fish), ArriveMaxStage(eTribeType::animal),
        ArriveMaxStage(eTribeType::nature)});
}

void UnitBaseData::SetMaxStage(eTribeType etribe, int maxstage)
{
    ZOrnaChapterMgr& chapters = FindZOrnaChapterMgr(etribe);
    chapters.SetMaxStage(maxstage);
    // Set outright, so the told stage can also go down, whereas TellStage only raises it: from 50,
    // TellStage(45) leaves 50, but this sets 45.
    chapters.mToldStage = maxstage;
}

int UnitBaseData::ToldStage() const { return ConstClass::ISNOTPACKET ? MaxStage() : Chapters().mToldStage; }
void UnitBaseData::TellStage(int best) { Chapters().mToldStage = std::max(Chapters().mToldStage, best); }

bool UnitBaseData::IsImmediateStage() const
{
    const float buff = DataUserMgr::Instance().BuffValue(eDataBuff::immediatelystage);
    return Chapters().IsImmediateStage(StageRush::Reach(DataGlobal::Base, buff));
}

// ---- the camera at a boss ----

bool UnitBaseData::IsZoomOut() const
{
    return Chapters().IsZoomOut(CameraManager::_isCreated() ? CameraManager::Instance().DefaultSize : ConstClass::CAMERADEFAULT);
}

float UnitBaseData::ZoomOut() const
{
    // Without a camera the chapter's size is returned as it is, unchecked.
    const float size = Chapters().mZoonOut;
    return CameraManager::_isCreated() ? CameraManager::Instance().CheckOrthographicSize(size) : size;
}

// ---- amounts ----

int64_t UnitBaseData::RewardGold() const { return Chapters().Present().GoldFor(DataUserMgr::Instance().VIPLevel()); }
int64_t UnitBaseData::RewardStone() const { return Chapters().Present().StonesFor(DataUserMgr::Instance().VIPLevel()); }
int64_t UnitBaseData::ReturnPoint() const { return Chapters().Present().ReturnPointsFor(DataUserMgr::Instance().VIPLevel()); }

// ---- to another stage ----

void UnitBaseData::SetStartStage(int startstage)
{
    // Only notes where to start. The chapters don't move until ReturnResetWave reads mStartStage,
    // so this has to be called first.
    mStartStage = startstage;
    mPrevStage = CurStage();
}

// Works out the start for a land from the same mStartStage without moving anything, so a popup can
// show it beforehand.
int UnitBaseData::ReturnStartStage(eTribeType etribe) const { return StageReturn::Target(mStartStage, ArriveMaxStage(etribe)); }

void UnitBaseData::FailResetWave()
{
    // Resets the chapter in place and doesn't look at mStartStage, unlike the return below.
    Chapters().ResetChapter();
    ResetLane();
}

void UnitBaseData::ReturnResetWave()
{
    Chapters().SetChapter(Chapters().TargetStage(mStartStage));
    ResetLane();
}

// A rush takes the same path as a return, so mStartStage must already hold the stage it leads to.
void UnitBaseData::ImmediateResetWave() { ReturnResetWave(); }
