// The three lanes: which one is shown, and which one answers a unit.
#include "battle/lane/UnitBaseManager.h"

#include "battle/screen/BattleUIManager.h"
#include "battle/units/UnitBase.h"
#include "battle/view/UnitBaseObject.h"
#include "engine/drawing/Camera.h"
#include "modes/ModeLane.h"
#include "state/UnitBaseData.h"

#include <algorithm>

// ---- from one lane to another ----

bool UnitBaseManager::IsZOrna_Catacomb() const { return GUtil::IsActiveInHierarchy(mUnitBaseManagerCatacomb); }
bool UnitBaseManager::IsZOrna_DarkCrack() const { return GUtil::IsActiveInHierarchy(mUnitBaseManagerDarkCrack); }

Lane& UnitBaseManager::ShownLane()
{
    // The catacomb is asked first, so it would win if both were active.
    if (IsZOrna_Catacomb()) return *mUnitBaseManagerCatacomb;
    if (IsZOrna_DarkCrack()) return *mUnitBaseManagerDarkCrack;
    return *this;
}

// Takes that lane's deck in hand and shows it. None: it is the main lane.
ModeLane* UnitBaseManager::ShowLane(eBattleType ebattletype)
{
    const bool isCatacomb = ebattletype == eBattleType::ZOrna_Catacomb, isDarkCrack = ebattletype == eBattleType::ZOrna_DarkCrack;
    if (!isCatacomb && !isDarkCrack)
    {
        // Every type but the two modes ends here, Stage and the bosses included.
        UnitBaseData::Instance().SetBattleType(eManagerType::none);
        ClearBattleStage();
        CaculationStartPosition();
        ShowSpeed();
        return nullptr;
    }
    UnitBaseData::Instance().SetBattleType(isCatacomb ? eManagerType::catacomb : eManagerType::darkcrack);
    // One call switches a mode on and the other switches its neighbour off, so the two are not
    // shown together. The neighbour is only made inactive here; Close is called by
    // ClearBattleStage.
    GUtil::TrySetActive(mUnitBaseManagerCatacomb, isCatacomb);
    GUtil::TrySetActive(mUnitBaseManagerDarkCrack, isDarkCrack);
    ShowRoot(false);
    return (isCatacomb ? mUnitBaseManagerCatacomb : mUnitBaseManagerDarkCrack).Get();
}

void UnitBaseManager::SetDeckSettingManagerType(eBattleType ebattletype)
{
    if (ModeLane* mode = ShowLane(ebattletype)) mode->SetDeckSetting();
}

void UnitBaseManager::SetStartManagerType(eBattleType ebattletype)
{
    ModeLane* mode = ShowLane(ebattletype);
    // Old gauges go first on either path. The main lane then hangs new ones on its views, while a
    // mode is left to its own ResetStart.
    BattleUIManager::Instance().ClearHpGage();
    if (mode) return mode->ResetStart();
    for (const Ref<UnitBaseObject>& view : mLstObjectHero)
        if (view) view->SetHpGage();
}

void UnitBaseManager::ClearBattleStage()
{
    for (const Ref<ModeLane>& mode : {mUnitBaseManagerCatacomb, mUnitBaseManagerDarkCrack})
    {
        if (!mode) continue;
        // Closed while its owner is still active, and only then hidden.
        mode->Close();
        mode->Owner()->SetActive(false);
    }
    ShowRoot(true);
}

// ---- what a unit asks ----

Lane* UnitBaseManager::LaneOf(const UnitBase* unit)
{
    // The unit's own type decides, not which lane is shown, so a unit keeps its lane when the
    // screen changes. Null comes back for no unit and for a mode that is not there, and each
    // question below chooses its own answer to that.
    if (!unit) return nullptr;
    if (unit->meManagerType == eManagerType::catacomb) return mUnitBaseManagerCatacomb.Get();
    if (unit->meManagerType == eManagerType::darkcrack) return mUnitBaseManagerDarkCrack.Get();
    return this;
}

float UnitBaseManager::TimeScales(const UnitBase* unit)
{
    const Lane* lane = LaneOf(unit);
    // Without a lane the main one's scale applies.
    return lane ? lane->TimeScale() : TimeScale();
}

float UnitBaseManager::DivideTimeScales(const UnitBase* unit)
{
    // Here no unit means the lane on screen. With the catacomb open, a null unit gets the
    // catacomb's value, while TimeScales would give it the main lane's.
    const Lane* lane = unit ? LaneOf(unit) : &ShownLane();
    return lane ? lane->DivideTimeScale() : DivideTimeScale();
}

bool UnitBaseManager::IsClipAreas(const UnitBase* unit)
{
    const Lane* lane = LaneOf(unit);
    // The lane test also guards the unit, as a null unit has no lane.
    return lane && lane->IsClipArea(unit->mPosition);
}

Vector3 UnitBaseManager::ClipAreas(const UnitBase* unit, Vector3 position)
{
    const Lane* lane = LaneOf(unit);
    return lane ? lane->ClipArea(position) : position;
}

bool UnitBaseManager::IsScreenArea(Vector3 position)
{
    if (!Camera::Main()) return false;
    // Viewport coordinates run from 0 to 1 across the screen and the edges count as inside: x = 1
    // is seen, 1.01 is not. Depth is not looked at.
    const Vector3 seen = Camera::Main()->WorldToViewport(position);
    return seen.x >= 0 && seen.x <= 1 && seen.y >= 0 && seen.y <= 1;
}

bool UnitBaseManager::IsMoonWalkTimes(const UnitBase* unit)
{
    const Lane* lane = LaneOf(unit);
    return lane && lane->IsMoonWalkTime();
}

bool UnitBaseManager::IsBGMoveTimes(const UnitBase* unit)
{
    const Lane* lane = LaneOf(unit);
    return lane && lane->IsBGMoveTime();
}

bool UnitBaseManager::IsGameEnds(const UnitBase* unit)
{
    const Lane* lane = LaneOf(unit);
    // A unit without a lane is told that the game has ended, whereas IsGamePauses tells it that
    // there is no pause.
    return !lane || lane->IsGameEnd();
}

bool UnitBaseManager::IsGamePauses(const UnitBase* unit)
{
    const Lane* lane = LaneOf(unit);
    return lane && lane->GAMEPAUSE();
}

void UnitBaseManager::SetGamePauses(UnitBase* unit, float skilltime)
{
    // Only units of the main lane can hold the field this way. A catacomb unit's call does
    // nothing, and neither does a null one.
    if (LaneOf(unit) == this) SetGamePause(unit, skilltime);
}

bool UnitBaseManager::IsSkillArouses(const UnitBase* unit)
{
    const Lane* lane = LaneOf(unit);
    // Without a lane the answer is yes, the opposite of what most of these questions give.
    return !lane || lane->IsSkillArouse(unit);
}

void UnitBaseManager::AddDamageHeros(const UnitBase* unit, const UnitBaseDamage& hit)
{
    if (Lane* lane = LaneOf(unit)) lane->AddDamageHero(hit);
}

void UnitBaseManager::DeadHeroDamageClears(UnitBase* unit)
{
    if (Lane* lane = LaneOf(unit)) lane->DeadHeroDamageClear(unit);
}

void UnitBaseManager::DeadHeroDatas(UnitBase* unit)
{
    if (Lane* lane = LaneOf(unit)) lane->DeadHeroData(unit);
}

Lane::GridKey UnitBaseManager::RemoveHeroDatas(UnitBase* unit)
{
    Lane* lane = LaneOf(unit);
    // The key of -1 stands for no place, so a caller has to check it before using it as a slot.
    return lane ? lane->RemoveHeroData(unit->mObjectHero.Get()) : GridKey(-1);
}

Lane::GridKey UnitBaseManager::FindObjectHeros(const UnitBase* unit)
{
    const Lane* lane = LaneOf(unit);
    return lane ? lane->FindObjectHero(unit) : GridKey(-1);
}

bool UnitBaseManager::IsAliveEnemy(const UnitBase* unit)
{
    // Empty slots can be among the targets, so a slot needs both a hero and life to count.
    return std::ranges::any_of(
        FindEnemyTarget(unit), [](const auto& enemy) { return !enemy->IsEmptyHero() && enemy->IsAlive(); });
}
