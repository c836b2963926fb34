// One hero or monster on a lane: its stats, place, state and targets. The lane owns it and calls its two steps; a place on the
// lane keeps its unit, and characters come and go by `SetDataHero` and `ClearHero`. The rules run without a view.
//
// `Left` is who stands at the smaller x and so looks to larger ones; `Top` is who looks up. Distances leave z out.
#pragma once

#include "battle/skills/UnitBaseBuff.h"
#include "battle/units/UnitTypes.h"
#include "scene/Shapes.h"

#include <array>
#include <functional>
#include <memory>
#include <string>
#include <vector>

class DataHero;
class UnitBaseDamage;
class UnitBaseObject;

class UnitBase : public UnitBaseBuff
{
public:
    using Targets = UnitTargets;

    static constexpr float DEADTIME = 1.5f, RESPAWNTIME = 3, RECOVERYTIME = 1, FOURBACKTIME = 0.5f, SLOWTIME = 0.5f;
    static constexpr float TIMERWINNONE = 0.1f, TIMERWINNORAML = 2; // the winner's pose without and with a view
    static constexpr float MAXMANA = 1000;
    static constexpr float CLASHX = 1, CLASHY = 0.5f;
    static constexpr float RANGEDIFF = 0.01f;       // it stands so far inside its range
    static constexpr float TARGETANGLE = 30;        // a lone near fighter comes level with a target that lies flatter
    static constexpr float MINMOVEDISTANCE = 0.05f; // so near is there
    static constexpr float ROWDISTANCE = 0.8f;      // between near fighters who come at one target
    static constexpr int MAXTARGETCNTSHORT = 50;

    // ---- who it is ----

    std::shared_ptr<DataHero> mDataHero;
    Ref<UnitBaseObject> mObjectHero; // its view; without one the place counts as empty
    eUnitType meUnitType = eUnitType::None;

    // ---- stats ----

    float mHealth = 100, mMultiHealth = 1, mMana = 0;
    float mDamage = 0; // aimed at it so far, what it dodged included
    float mAttack = 10, mDefense = 5;
    float mCriticalRating = 2, mCriticalDamage = 2;  // per cent; a factor
    float mTribalAdvantage = 0, mTribalWeekness = 0; // per cent
    float mImmuneRate = 0;                           // 100: nothing holds it
    float mAccuracy = 100, mDodge = 0;               // 1000 are one per cent
    float mHaste = 0, mRecovery = 0, mLife_Leech = 0, mPhysical_res = 0, mMagic_res = 0;
    float mManaAttack = 10, mManaDefense = 10, mManaAttackDead = 200;
    eAttackType meAttackType = eAttackType::Long;
    float mTimeAttack = 1;     // between attacks; 0: it never attacks
    float mTimeArrouse = 0.5f; // from an attack to its hit
    float mRangeMin = 0.5f, mRangeMax = 2, mRadius = 0.5f;
    float mStartMovePerSec = 2, mMovePerSec = 1.5f; // speed of the walks that the lane orders, and of that to a target
    float mAttackPerSec = 1;                        // how fast what it throws flies
    float mSkillScale = 1;

    // ---- state ----

    eState meState = eState::None, meStatePrev = eState::None;
    eState meStateStart = eState::Start, meStateDead = eState::Dead; // how it comes, and how it falls
    bool mIsPlay = false;                                            // its steps run
    bool mIsStart = false;                                           // it is still walking in
    bool mIsMove = false;                                            // its target was out of range when it last looked
    bool mIsDeathMove = false;                                       // it lies dead and goes back with the land
    bool mIsNonMove = false, mIsScroll = false;                      // it neither walks to a target nor is pushed
    bool mIsGamePause = false, mIsPlaySkill = false;                 // a big skill holds the field: it waits, or it casts
    float mUpdateReserved = 0;                                       // what is left of that skill; the lane counts it

    // ---- seconds: how long something takes, and how much of it has passed ----

    float mMulti = 1; // on all of its time
    float mTime = 0, mDeltaTime = 0, mRecoveryTime = 0;
    float mUpdateTime = 0; // not yet spent in passes; below 0 when it has borrowed
    float mSpawnTime = 1, mUpdateSpawnTime = 0;
    float mWaitTime = 0, mUpdateWaitTime = 0;
    float mWalkTime = 0, mUpdateWalkTime = 0;
    float mSlowTime = SLOWTIME, mUpdateSlowTime = 0;
    float mFourBackTime = FOURBACKTIME, mUpdateFourBackTime = 0;
    float mEndTime = DEADTIME, mUpdateEndTime = 0;
    float mRespawnTime = RESPAWNTIME, mUpdateRespawnTime = 0;
    float mUpdateAttackTime = 0;
    float mTimerWin = 1;

    // ---- place ----

    Vector3 mPosition, mPositionPrev;
    eDirect meDirect = eDirect::Left;
    Vector3 mStart, mEnd; // where it comes in, and where it stands
    Vector3 mEndPosition; // of the walk that the lane has ordered
    Vector3 mTargetPos;   // it looks there
    Vector3 mMovePos;     // it walks there to reach its target
    eMovePos meMovePos = eMovePos::None;
    Vector3 mFourBackPosStart, mFourBackPosEnd; // of a knock-back; the same when none runs
    Vector3 mPositionDeathMove;

    // ---- targets ----

    eTargetRange meTargetRange = eTargetRange::Only;
    eNonTarget meNonTarget = eNonTarget::off;
    int mTargetCnt = 1;
    Ref<UnitBase> mUnitBaseTarget;
    const SharedTargets mLstUnitBaseTarget = std::make_shared<UnitTargets>();
    UnitDistances mLstUnitBaseDistance;
    int mMaxTargetCnt = MAXTARGETCNTSHORT; // places for walkers around it
    std::vector<int> mPosAngle;            // the `mPos` of the unit that holds each of them; 0: nobody
    int mFindAngle = 0;                    // the one that it holds around its own target; -1: none

    // ==== coming and going (UnitBase.cpp) ====

    explicit UnitBase(eManagerType emanagertype = eManagerType::none, int index = 0, int pos = 0);

    void SetDataHero(int64_t uid, int id, int level);
    void SetDataHero(std::shared_ptr<DataHero> datahero);
    void ChageDataHero(std::shared_ptr<DataHero> datahero); // the same hero at another grade or level keeps his skills
    void HeroToStat(bool isreset);                          // `isreset`: at full health
    void SetHeroToStat(bool isreset);                       // the numbers alone
    void CheckBossStage();
    void SetObjectHero(UnitBaseObject* view);    // the lane takes the old one away
    void ChangeObjectHero(UnitBaseObject* view); // the old one stays as it is
    void ResetHero();                            // full health
    void Reset();                                // as at the start of a fight
    void ResetAlive();
    void ClearHero();

    bool IsUnitBase() const { return mDataHero != nullptr; }
    bool IsEmptyHero() const { return !mObjectHero; }
    bool IsActiveObjectHero() const;
    bool IsDataHero(const DataHero* datahero) const { return mDataHero.get() == datahero; }
    bool IsObjectHero(const UnitBaseObject* view) const;
    int ID() const;
    int64_t UID() const;
    std::string Name() const;
    std::string ResName() const;
    std::string MakeString() const;

    bool IsOwn() const { return mIndex == 0; }
    bool IsOther() const { return mIndex != 0; }
    bool IsSame(const UnitBase* unitbase) const { return unitbase && unitbase->mIndex == mIndex; } // side
    bool IsEnemy(const UnitBase* unitbase) const { return unitbase && unitbase->mIndex != mIndex; }
    bool IsEnemy() const; // it has a living one
    bool IsLong() const { return meAttackType == eAttackType::Long; }
    bool IsShort() const { return meAttackType == eAttackType::Short; }

    bool GAMEPAUSE() const;
    void SetGAMEPAUSE(bool ispause);
    void SetGamePause(bool ispause); // its view too
    bool& PLAYSKILL() { return mIsPlaySkill; }
    static float UPDATETIME();

    // ==== stats with skills and buffs (UnitBase.Stats.cpp) ====

    float ATTACK() const;
    float ATTACKNORMAL() const { return mAttack; }
    float DEFENSE() const;
    float Defense() const { return DEFENSE(); }
    float DefenseRateOld() const;
    float CRITICAL() const;       // per cent
    float CRITICALDAMAGE() const; // a factor
    float ACCURACY() const;       // per cent
    float DODGE() const;          // per cent
    float HASTE() const;          // 1: as fast as it was made
    float RECOVERY() const;       // health in a second
    float LIFE_LEECH() const { return CPLIFE_LEECH() / 100; }
    float PHYSICAL_RES() const { return CPHYSICAL_RES() / 100; }
    float MAGIC_RES() const { return CMAGIC_RES() / 100; }
    float TRIBALADVANTAGE() const;
    float TRIBALWEEKNESS() const;
    float MULTI() const { return 1; }
    float MAXHEALTH() const;
    float MAXHEALTH_SHIELD() const;
    float MAXBASEHEALTH() const;
    float CPACCURACY() const; // the sums of which those above are made
    float CPDODGE() const;
    float CPHASTE() const;
    float CPLIFE_LEECH() const;
    float CPHYSICAL_RES() const;
    float CMAGIC_RES() const;
    float SKILLSCALE() const { return mSkillScale; }
    float MANA() const { return mMana; }
    float MANAATTACK() const { return mManaAttack; }
    float MANADEFENSE() const { return mManaDefense; }
    float MANAATTACKDEAD() const { return mManaAttackDead; }

    float HealthRate() const;       // 0 to 1
    float HealthShieldRate() const; // with its shields
    float ManaRate() const { return mMana / MAXMANA; }
    float ManaOppRate() const { return (MAXMANA - mMana) / MAXMANA; }

    // ==== what the lane orders (UnitBase.Orders.cpp) ====

    void SetStartPosition(Vector3 start, Vector3 end);
    void SetPosition(Vector3 start, Vector3 end);            // for one walk: its place on the lane stays
    void ChangeStartEndPosition(Vector3 start, Vector3 end); // another place on the lane: it stays where it is
    void SetMovePerSec(float speed) { mStartMovePerSec = speed; }
    void SetStartAction(std::function<void(eState)> action) { mActionStart = std::move(action); } // when it has come in

    virtual void SetStart(bool isgamestart); // walks in
    void SetSpawn(bool isgamestart);         // appears on its place
    void ResetSpawn();                       // appears where it stands
    void SetDeckSetting();                   // stands on its place
    void SetScroll();
    void SetMoveForward(Vector3 point);
    void SetMoveEnd();
    void SetMoonWalk();
    void SetWalkState(float walktime);
    void SetWin() { ChangeState(eState::Win); }
    void SetDeathMove(float movetime); // a dead unit goes back with the land
    void SetStartChargeMP(float persent);
    void AttackTime() { mUpdateAttackTime = mTimeAttack; } // the next attack comes at once

    float TimeStartMove() const; // seconds of the whole way in
    float TimeMove() const;      // of what is left of the ordered walk
    float TimeMoveEnd() const { return TimeMove() / 2; }

    // ==== into a state (UnitBase.StateEntry.cpp) ====

    // Refused by the dead and during a respawn. The lists are those of a hold.
    void ChangeState(eState state, const TimedNames* lstacttype = nullptr, const TimedNames* lsteffect = nullptr);
    void SetState(eState state);   // nothing is entered: the view goes on as it is
    void ResetState(eState state); // enters it whatever was, death included
    bool SetStateWait(
        float waittime, const TimedNames* lstacttype = nullptr, const TimedNames* lsteffect = nullptr); // true: it is held
    void StopWait();
    void SetStateIdle();
    void SetStateDead();
    void SetStateHpNone();

    bool IsAlive() const;
    bool IsPlay() const { return mIsPlay; }
    bool START() const { return mIsStart; }
    bool IsState(eState state) const { return meState == state; }
    bool IsStateNone() const { return meState == eState::None; }
    bool IsStateWait() const { return meState == eState::Wait; }
    bool IsDeadState() const { return meState >= eState::Dead && meState <= eState::Erase; }
    bool IsRespawn() const { return meState == eState::Respawn; }
    bool IsRespawnState() const { return IsRespawn() && mRespawnTime > mUpdateRespawnTime; } // and it still runs
    float RateRespawn() const;
    bool IsFourBack() const;
    bool IsNonTarget() const; // nobody may aim at it now
    bool IsSkillWait() const { return IsNonTarget(); }
    bool IsSkillAuto() const; // its big skill goes off by itself

    // ==== the two steps, in battle time (UnitBase.States.cpp) ====

    virtual void Update(float time);      // of a frame: it moves
    virtual void FixedUpdate(float time); // it decides

    // True while the state goes on. Those that take time count it.
    bool IsSpawn(float deltatime);
    bool IsStart();
    bool IsStartWait() { return IsStart(); }
    bool IsWait(float deltatime);
    bool IsWalk(float deltatime);
    bool IsSlow(float deltatime);
    virtual bool IsMove();
    bool IsMoveForward();
    bool IsMoveEnd() { return IsMoveForward(); }
    bool IsMoonWalk();
    bool IsDead(float deltatime);
    bool IsDeadAlive(float deltatime) { return IsDead(deltatime); }
    bool IsEnd(float deltatime) { return IsDead(deltatime); }
    bool IsRespawn(float deltatime);
    bool IsWin() const { return mTimerWin > 0; }
    void Win();
    bool DeadUpdate(); // true when it is not alive

    // ==== walking and being pushed (UnitBase.Movement.cpp) ====

    void Start(float deltatime);
    void StartWait(float deltatime) { Start(deltatime); }
    void Walk(float) { mMovePos = mPosition; }
    void Slow(float deltatime);
    virtual void Move(float deltatime);
    void MoveForward(float deltatime);
    void MoveEnd(float deltatime) { MoveForward(2 * deltatime); }
    void MoonWalk(float deltatime) { MoveForward(deltatime); }
    void SkillMove(Vector3 point, float length); // on the way to where a skill reaches its target
    virtual bool FourBack(float deltatime);      // true: it has slid, and does nothing else in this frame
    void DeathMove(float deltatime);
    float SlowRate() const;
    float HalfSlowRate() const; // 0, 1 at half time, 0

    void SetPOSITION(Vector3 position); // kept inside the lane's area
    void SetPos(Vector3 position);      // the same, and it looks around anew
    void SetMovePos(Vector3 pos) { mTargetPos = mMovePos = pos; }
    void MovePos(eDirect direct, float movepos); // pushed by one who faces so
    void MovePos(Vector3 start, Vector3 end, float max, float cur);
    // Knocked back by an attacker: at once by `movepos`, or sliding by `movepospass` in the battles that have slides.
    void MovePos(
        eBackWardType ebackwardtype, eDirect edirect, Vector3 position, Vector3 target, float movepos, float movepospass);
    void SetScale(float scale, bool isscale);
    void ClearScale();

    // ==== where to stand (UnitBase.StandPoints.cpp) ====

    virtual Vector3 MovePos(eMovePos& emovepos); // in range of its target, and beside the others who go for it
    Vector3 MovePosOld(eMovePos emovepos);       // those who shoot spread too
    std::array<int, 3> JudgeMovePos(const KeyPairOfList<float, Ref<UnitBase>>* units) const; // who walks on top, middle, bottom
    Vector3 FindPosAngle(UnitBase& attacker); // gives a walker a free place around this unit
    int FindAngle(float angle) const;         // the nearest of those places; -1 before it has started

    // ==== distances, directions, angles in degrees; a unit that is none gives 0 or false (UnitBase.Geometry.cpp) ====

    Vector3 POSITION() const { return mPosition; }
    Vector3 REALPOSITION() const { return mPosition; }
    Vector3 CENTER() const { return {mPosition.x, mPosition.y - mRadius, mPosition.z}; }
    float RADIUS() const { return mRadius; }
    eDirect DIRECT() const { return meDirect; }

    static bool IsSamePlace(Vector3 pos1, Vector3 pos2);
    static Vector3 MoveTowards(Vector3 from, Vector3 to, float length); // never beyond; a negative length leads away
    static float Distance(Vector3 pos1, Vector3 pos2) { return Vector2(pos1 - pos2).Length(); }
    static float Time(Vector3 pos1, Vector3 pos2, float speed) { return Distance(pos1, pos2) / (speed == 0 ? 1 : speed); }
    float Distance(Vector3 point) const { return Distance(mPosition, point); }
    float Distance(const UnitBase* target) const { return target ? Distance(target->mPosition) : 0; }
    bool IsRange(Vector3 point, float range) const { return Distance(point) <= range; }
    bool IsRange(const UnitBase* target, float range) const { return target && IsRange(target->mPosition, range); }
    bool IsRangeOut(Vector3 point, float range) const { return Distance(point) > range; }
    bool IsRangeOut(const UnitBase* target, float range) const { return target && IsRangeOut(target->mPosition, range); }
    float RangeDistance(const UnitBase* target) const; // to where it would stand, level with the target
    float TargetDistance() const { return Distance(FirstTarget()); }
    float TargetRangeDistance() const { return RangeDistance(FirstTarget()); }
    float DistanceRate(Vector3 point) const; // 0 near, 1 far
    float DistanceRate(const UnitBase* target) const { return target ? DistanceRate(target->mPosition) : 0; }

    static eDirect Direct(Vector3 position, Vector3 target, eDirect edirectprev = eDirect::None); // which stays at the same x
    eDirect Direct(Vector3 target) const { return Direct(mPosition, target, meDirect); }
    eDirect Direct(const UnitBase* target) const { return target ? Direct(target->mPosition) : eDirect::None; }
    void SetDirect(eDirect direct);
    void SetDirect(const UnitBase* target);
    static Vector3 Normal(Vector3 way); // of length 1, or zero
    Vector3 DirectNormal(Vector3 point) const { return Normal(point - mPosition); }
    Vector3 DirectNormal(const UnitBase* target) const { return target ? DirectNormal(target->mPosition) : Vector3(); }
    static bool IsLeft(eDirect direct) { return int(direct) & int(eDirect::Left); }
    static bool IsRight(eDirect direct) { return int(direct) & int(eDirect::Right); }
    static bool IsTop(eDirect direct) { return int(direct) & int(eDirect::Top); }
    static bool IsBottom(eDirect direct) { return int(direct) & int(eDirect::Bottom); }
    bool IsLeft() const { return IsLeft(meDirect); }
    bool IsRight() const { return IsRight(meDirect); }
    bool IsTop() const { return IsTop(meDirect); }
    bool IsBottom() const { return IsBottom(meDirect); }
    bool IsLeft(Vector3 point) const { return IsLeft(Direct(point)); }
    bool IsRight(Vector3 point) const { return IsRight(Direct(point)); }
    bool IsTop(Vector3 point) const { return IsTop(Direct(point)); }
    bool IsBottom(Vector3 point) const { return IsBottom(Direct(point)); }

    float Angle(Vector3 point) const; // how far above or below the level it lies; 0 straight above
    float Angle(const UnitBase* target) const { return target ? Angle(target->mPosition) : 0; }
    float RangeAngle(Vector3 point) const { return Angle(point); }
    float RangeAngle(const UnitBase* target) const { return Angle(target); }
    static float TargetAngle(Vector3 position, Vector3 target); // between the horizontal and the line to it, 0 to 90
    float TargetAngle(Vector3 point) const;
    float TargetPosAngle(Vector3 point) const;                       // the same, negative when the line falls to the right
    float JudgeAngle(Vector3 target1, Vector3 target2) const;        // between the lines to both
    static int checkpoint(int h, int k, int x, int y, int a, int b); // 0 well inside the ellipse around (h, k)

    const AABB& MakeAABB();
    bool IsClash(UnitBase* unitbase) const; // its own box is that of its last `MakeAABB`
    bool IsClashPosition(Vector3 position, float radius) const;
    template<class Round> bool IsClashPosition(const Round* other) const // a unit, a hit or the target of a skill
    {
        return other && IsClashPosition(other->mPosition, other->mRadius);
    }

    // ==== targets and plain attacks (UnitBase.Targets.cpp) ====

    void Target();         // chooses them
    bool IsTarget() const; // it has one that may be hit
    bool IsSkillTarget();  // a skill takes the attack's turn
    bool IsAttack();       // its target is in range; then it turns there
    void Attack();         // one pass of attacking: strikes when the time has come
    void MakeDamageType1() { Strike(eDamageType::Attack1); }
    void MakeDamageType2() { Strike(eDamageType::Attack2); }
    float TimeDamage(eDamageType damagetype) const { return IsAttackDamage(damagetype) ? mTimeArrouse : 0; }
    float TimeAttackType(eAttackType eattacktype, Vector3 target) const; // of a projectile's flight
    static Vector3 Center(const UnitTargets& targets, Vector3 position);

    void NonEmptyTargetDistance(); // chooses among all who are to be seen, the dead too
    void SetTargetHero(UnitBase* target);
    void RemoveTarget(UnitBase* unitbase);
    void ClearTartget();
    bool IsTargetEnemy() const { return mTimeAttack == 0 || !mLstUnitBaseTarget->empty(); }
    bool IsFindTarget(const UnitBase* unitbase) const; // among its targets
    bool IsFarTarget() const { return IsRangeOut(mTargetPos, mRangeMax); }
    bool IsFarTarget(const UnitBase* target) const;

    // ==== hits, health and mana (UnitBase.Combat.cpp) ====

    static bool IsAttackDamage(eDamageType type) { return type == eDamageType::Attack1 || type == eDamageType::Attack2; }
    static bool IsSkillDamage(eDamageType type) { return type >= eDamageType::Skill1 && type <= eDamageType::Skill4; }
    float GetDamage(eDamageType edamagetype, UnitBase* defender, bool& iscritical);   // of a plain attack
    float MakeDamage(float attack, const UnitBase* defender, bool& iscritical) const; // the formula alone
    float MakeDamage(const UnitBase* defender, bool& iscritical) const { return MakeDamage(ATTACK(), defender, iscritical); }
    float MakeDamage(eDamageType edamagetype, UnitBase* defender, bool& iscritical); // with what its skills add
    float MakeDamage(eDamageType edamagetype, float attack, UnitBase* defender);     // of a skill
    bool IsCritical() const;
    float TribalAdvantage(const UnitBase* defender) const;
    float TribalWeekness(const UnitBase* defender) const;

    void SetDamage(
        eDamageType damagetype, UnitBase* attacker, float damage, bool isdodge_immunity); // 0: what the attacker's blow comes to
    void SetDamage(eDamageType damagetype, float damage, UnitBase* attacker, bool iscritical, bool isdodge_immunity);
    void SetDamageNoDecrease( // past skills, buffs and shields; the attacker gains the mana
        eDamageType damagetype, float damage, UnitBase* attacker, bool iscritical, bool isdodge_immunity, float mana);
    bool IsDodge(const UnitBase* attacker, bool isdodge_immunity) const; // true: the hit LANDS
    float SetLife_Leech(float damage);                                   // what it keeps of a hit that it takes
    bool IsTemptation(const UnitBase* unitbase) const { return IsSame(unitbase) && IsDebuff(eBuff::temptation); }
    virtual void DamageState(UnitBase*) {} // it has taken a hit
    virtual void DeadState(UnitBase*) {}   // it has fallen; the killer may be none

    virtual void SetHealth(float health);
    void DecHealth(float health, UnitBase* attacker);
    void DecHealthPersent(float persent, UnitBase* attacker) { DecHealth(MAXHEALTH() * persent, attacker); } // 0 to 1
    void IncHealth(float health, UnitBase* source);
    void IncHealthPresent(float persent, UnitBase* source) { IncHealth(mHealth * persent, source); }
    void SetHealing(float health);
    void SetRecovery();

    void SetMana(float mana);
    void IncMana(float mana);
    void DecMana(float mana);
    void IncManaPesent(float fraction) { IncMana(mMana * fraction); }
    void DecManaPesent(float fraction) { DecMana(mMana * fraction); }
    void AddManaAttack();
    void AddManaDefense() { IncMana(mManaDefense); }
    void AddManaAttackDead();

    // ==== what skills and buffs tell it, and it its view (UnitBase.Hooks.cpp) ====

    void OnSkillMove() { ChangeState(eState::SkillMove); }
    void OnSkillMoveCancel() { ChangeState(eState::Idle); }
    void OnSkillArouse(eSkillType eskilltype, eSkillSubType eskillsubtype);
    void OnSkillArouseCancel(eSkillType eskilltype, eSkillSubType eskillsubtype);
    void OnSkillStart(eSkillType eskilltype, eSkillSubType eskillsubtype, float skilltime); // at its own targets
    void OnSkillStart(
        eSkillType eskilltype, eSkillSubType eskillsubtype, float skilltime, const SharedTargets& targets, bool isskillchange);
    void OnSkillPlay(eSkillType eskilltype, eSkillSubType eskillsubtype);
    void OnSkillMana(float mana) { DecMana(mana); }
    void OnSkillCooling(); // its big skill is ready and waits for the player
    void OnSkillPassiveWait() {}
    void OnSkillSceneEnd(eSkillType) {}
    void OnSkillEnd() { ChangeState(eState::Idle); }
    void OnSkillEnd(eSkillType eskilltype, eSkillSubType eskillsubtype);

    void OnBuff(eBuff ebuff, const BuffManager::Entry& buff);
    void OnDebuff(eBuff ebuff, const BuffManager::Entry& buff);
    void OnBuffClear(eBuff ebuff);
    void OnDebuffClear(eBuff ebuff);
    void OnBuffClear();

    void OnAttack(eDamageType attack) { OnAttack(attack, mLstUnitBaseTarget); }
    void OnAttack(eDamageType attack, const SharedTargets& targets);
    void OnDamage(eDamageType edamagetype, float damage, bool iscritical, const UnitBase* attacker);
    void OnDodge();
    void OnKilled(); // it has killed
    void OnHealth(float health);
    void OnHealing(float health);
    void OnRecovery(float recovery);
    void OnLife_Leech(float life_leech);
    void OnMana(float mana);
    void OnUIReset();
    void OnPos(); // the view goes where it is, and looks where it looks
    void OnReset();
    void OnResetAni();
    void ChangeAniState(eState) { OnResetAni(); }
    void OnCheckIdleAni();

protected:
    // For the kinds that have steps of their own.
    void CountTime(float time);
    void Recover();                                 // once a second
    void StepTo(Vector3 to, float length);          // without the view
    bool Slide(float deltatime, bool isKeptInside); // a knock-back

private:
    UnitBaseObject* View() const;
    bool IsInRaid() const;
    void ResetTimers();
    float MaxHealthWith(float shield) const;

    void FaceAlongLane(eDirect direct);
    void SpawnAt(Vector3 position);
    void BeginFight();
    void WalkTo(Vector3 point, eState state);

    bool LeaveStateFor(eState state); // false: it may not
    void ShowState(const TimedNames* lstacttype, const TimedNames* lsteffect);
    void Enter(eState state);
    void LeaveFight();

    bool Decide(); // true, here and below: another pass follows at once
    void DecideIdle();
    bool DecideMove();
    bool Arrive();
    bool EndMoonWalk();
    bool GoIdle();
    void BeginAttack();
    void LieDead();

    Vector3 StraightPoint(Vector3 from, Vector3 target) const; // in range, on the line between them
    Vector3 LevelPoint(Vector3 target) const;                  // in range, on its side of the target
    Vector3 PointInCrowd(eAttackType attackers, bool isfartarget, eMovePos& emovepos);
    float RangeAngleOf(int place) const;
    void FreePlaceOf(const UnitBase& attacker);

    UnitBase* FirstTarget() const;
    void KeepMainTarget(eNonTarget enontarget); // alone in the list
    void Strike(eDamageType type);
    bool IsOpenTo(const UnitBase* attacker) const;
    void TakeHit(eDamageType damagetype, float shown, float unshielded, UnitBase& attacker, bool iscritical);
    void Fall(UnitBase* killer);

    std::function<void(eState)> mActionStart;
    AABB mAABB;
};
