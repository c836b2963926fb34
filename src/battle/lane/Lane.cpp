// A lane's life, and what it does in each frame and each fixed step.
#include "battle/lane/Lane.h"

#include "battle/screen/BattleUIManager.h"
#include "battle/units/UnitBase.h"
#include "battle/units/UnitBaseDamage.h"
#include "battle/view/EffectManager.h"
#include "battle/view/UnitBaseObject.h"
#include "rules/DataGlobal.h"
#include "rules/battle/DataBattlePos.h"
#include "state/DataHero.h"
#include "state/UnitBaseData.h"

Lane::Lane(Component& host, eManagerType type, std::string root) : host_(host), type_(type), root_(std::move(root))
{
    // The units are made once and stay. Heroes come and go by filling and emptying them.
    for (int index = 0; index < MANAGERCNT; index++)
        for (int pos = 0; pos < UNITBASECNT; pos++)
            mArrsStateMachine[size_t(index)][size_t(pos)] = std::make_shared<UnitBase>(type_, index, pos);
}

Lane::~Lane() = default;

void Lane::Init()
{
    if (mIsPause) SetPAUSE(false); // before the field is cleared, which forgets the pause and would leave game time standing
    // New views are created under this object, so Init has to run before anyone is placed.
    if (!mGO_Hero) mGO_Hero = GUtil::TryGlobalFindByName(root_, true);
    ShowRoot(true);
    CaculationStartPosition();
}

void Lane::ShowRoot(bool isShown) { GUtil::TrySetActive(mGO_Hero, isShown); }

// ---- switches ----

void Lane::SetPAUSE(bool isPause)
{
    mIsPause = isPause;
    UnitBaseData::Instance().SetENGINETIMESCALE(isPause ? 0 : 1);
}

// Only hides the flag while a time scale pause lasts, after which it counts again. SetGAMEPAUSE
// differs: a request made during such a pause is stored as false and lost.
bool Lane::GAMEPAUSE() const { return mIsGamePause && !UnitBaseData::Instance().TIMESCALEPAUSE(); }
void Lane::SetGAMEPAUSE(bool isPause) { mIsGamePause = isPause && !UnitBaseData::Instance().TIMESCALEPAUSE(); }

void Lane::BeginPlay()
{
    mIsStart = mIsPlay = mIsView = true;
    mIsGameEnd = false;
    // Ended through SetPAUSE and not by the flag alone, so that the engine's time runs again.
    if (mIsPause) SetPAUSE(false);
}

void Lane::SetPlayEnd()
{
    // UpdateHits notices from the shrunken list that play has ended in the middle of its loop.
    mLstUnitBaseDamage.clear();
    mLstUnitBaseSkillArouse.clear();
    mOPMObjectHero.RemovePool();
    mLstUnitBaseMonster.clear();
    // mIsGameEnd isn't touched, so the outcome can still be asked for until BeginPlay resets it.
    mIsStart = mIsPlay = mIsPause = mIsGamePause = false;
    mIsView = true;
}

void Lane::ShowSpeed()
{
    const float speed = TimeScale();
    for (const Ref<UnitBaseObject>& view : mLstObjectHero)
        if (view) view->SetSpeed(speed);
    // Each lane sets the speed of its own views, but effects and screen are shared, so only the
    // lane that is seen may set theirs.
    if (!IsSeen()) return;
    if (EffectManager::_isCreated()) EffectManager::Instance().SetSkillEffectSpeed(speed);
    if (BattleUIManager::_isCreated()) BattleUIManager::Instance().SetSpeed(speed);
}

// ---- a frame moves things ----

void Lane::UpdateField()
{
    if (!IsRunning()) return;
    // Engine time becomes battle time: 0.02 seconds at scale 2 move everything by 0.04.
    const float deltatime = Time::Delta() * TimeScale();
    for (int index = 0; index < MANAGERCNT; index++)
    {
        if (IsWaiting(index)) continue;
        for (const auto& unit : mArrsStateMachine[size_t(index)])
            if (IsStepped(*unit)) unit->Update(deltatime);
    }
    // A big skill holds back monsters and hits only. Units of the grid, fades and the land go on.
    if (!GAMEPAUSE())
    {
        ForEachMonster([=](UnitBase& monster) { monster.Update(deltatime); });
        UpdateHits(deltatime);
    }
    UpdateFades(deltatime);
    UpdateZOrna(deltatime);
}

// A hit that lands may cause others. Those are added behind, and act from the next frame.
void Lane::UpdateHits(float deltatime)
{
    std::vector<UnitBaseDamage>& hits = mLstUnitBaseDamage;
    const size_t due = hits.size();
    size_t kept = 0;
    for (size_t i = 0; i < due; i++)
    {
        // Works on a copy, because a hit that adds others may make the vector move its contents,
        // and a reference would then point to freed memory.
        UnitBaseDamage hit = hits[i];
        const bool isDone = hit.Update(deltatime);
        if (hits.size() < due) return; // it has ended the play
        // Closes the gaps on the way: if the second of four hits is done, the others end up at 0,
        // 1 and 2, and the erase below drops only index 3. Hits added meanwhile lie behind `due`
        // and are kept.
        if (!isDone) hits[kept++] = hit;
    }
    hits.erase(hits.begin() + ptrdiff_t(kept), hits.begin() + ptrdiff_t(due));
}

void Lane::UpdateFades(float deltatime)
{
    std::erase_if(mLstEraseObjectHero, [&](const Ref<UnitBaseObject>& view) {
        // An entry whose view is already gone is dropped too, as EraseHeroData ignores null.
        if (view && !view->UpdateErase(deltatime)) return false;
        EraseHeroData(view.Get());
        return true;
    });
}

void Lane::UpdateZOrna(float deltatime)
{
    if (!IsBGMoveTime()) return;
    // Added before the clock is checked, so the frame in which the time runs out still moves the
    // land.
    mBGMoveSize += DataGlobal::BattlePos.StartMovePerSec * deltatime;
    RunsOut(mBGMoveTime, mUpdateBGMoveTime, deltatime);
}

// ---- a fixed step decides ----

bool Lane::StepSides(float deltatime)
{
    for (int index = 0; index < MANAGERCNT; index++)
    {
        if (IsWaiting(index)) continue;
        bool isAlive = false;
        for (const auto& unit : mArrsStateMachine[size_t(index)])
        {
            if (!IsStepped(*unit)) continue;
            unit->FixedUpdate(deltatime);
            if (GAMEPAUSE()) return false; // it has begun a big skill
            isAlive = isAlive || (!unit->IsEmptyHero() && unit->IsAlive());
        }
        // Side 0 is judged before side 1 takes its step, so a fight that moves on here spares the
        // enemies that step. A waiting side isn't judged at all.
        if (JudgeSide(index, isAlive)) return false;
    }
    return true;
}

bool Lane::StepMonsters(float deltatime)
{
    bool isAlive = false;
    ForEachMonster([&](UnitBase& monster) {
        monster.FixedUpdate(deltatime);
        isAlive = isAlive || monster.IsAlive();
    });
    return isAlive;
}

void Lane::EndStep(float deltatime)
{
    // Sorted only now, when the units have reached their positions for this step.
    ResetLayer();
    UpdateSkillArouse();
    FixedUpdateZOrna(deltatime, Engine::FixedStepSeconds);
}

void Lane::FixedUpdateZOrna(float deltatime, float) { RunsOut(mMoonWalkTime, mUpdateMoonWalkTime, deltatime); }

bool Lane::RunsOut(float& time, float& elapsed, float deltatime)
{
    // A time of 0 means that the clock isn't running. With a time of 1 and steps of 0.4 the third
    // call returns true, and the extra 0.2 is dropped.
    if (time <= 0) return false;
    elapsed += deltatime;
    if (elapsed < time) return false;
    time = elapsed = 0;
    return true;
}

// Data with a UID of 0 counts as nobody, so such a unit is not stepped.
bool Lane::IsStepped(const UnitBase& unit) { return unit.mDataHero && unit.mDataHero->UID != 0; }
// An empty side isn't waiting, though nobody in it has been started, so StepSides still has it
// judged.
bool Lane::IsWaiting(int index) const { return IsPlayNone(index) && IsAlive(index); }

// A monster may leave the list in its own step, and is kept alive until that is over.
template<class Step> void Lane::ForEachMonster(Step step)
{
    for (size_t i = 0; i < mLstUnitBaseMonster.size();)
    {
        const std::shared_ptr<UnitBase> monster = mLstUnitBaseMonster[i];
        step(*monster);
        // Moves on only if this monster is still in its place. If A leaves the list A, B, C, then
        // B has moved to index 0 and is next. The size is tested first, as the step may have
        // emptied the list.
        if (i < mLstUnitBaseMonster.size() && mLstUnitBaseMonster[i] == monster) i++;
    }
}

void Lane::UpdateSkillArouse()
{
    if (mLstUnitBaseSkillArouse.empty() || GAMEPAUSE()) return;
    const Ref<UnitBase> first = mLstUnitBaseSkillArouse.front();
    if (first) first->ApplySkillArouse();
    // Removed by value and not by position, because the skill may have changed or cleared the
    // list. One unit is served in each step, and the rest wait while a big skill holds the field.
    std::erase(mLstUnitBaseSkillArouse, first);
}
