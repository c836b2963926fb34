// Sends the walking monsters of the battle types Pass and Attack onto the main lane: a batch every half second, and in Pass a
// king every twenty. Those who pass get tougher as the battle goes on.
#pragma once

#include "battle/lane/Lane.h"

#include <cmath>

class UnitBaseManager;
class WalkingMonster;
struct DataMonster;

class Walkers
{
public:
    static constexpr float PASSSTARTPOSX = 4.3f, ATTACKSTARTPOSX = PASSSTARTPOSX; // where the way in ends

    int32_t mSpawnCnt = 5;   // walkers in a batch
    int32_t mSpawnTimes = 3; // batches of the same health
    float mSpawnTime = 0.5f, mSpawnKingTime = 20;
    float mHpPassMulti = 2, mHpKingPassMulti = 3;       // on the health, from one step to the next
    float mMovePerSec = 0.75f, mKingMovePerSec = 0.75f; // on the way in
    float mAttackBackWard = 0.3f, mDieBackWard = 1.5f;  // how far a hit pushes, and the last one

    int32_t mPassCnt = 0;                                 // walkers so far
    int32_t mMultiSpawnPass = 0, mMultiSpawnKingPass = 0; // steps of health so far

    explicit Walkers(UnitBaseManager& lane) : lane_(lane) {}

    // The first batch, of all kinds of monsters; whoever starts the battle starts them.
    void CreatePassData();
    void CreateAttackData();

    void SetSpawnTimerPass(float deltatime);
    void SetSpawnTimerAttack(float deltatime);

    // One more, of the first three kinds, who starts at once.
    void ReCreatePassData();
    void ReCreateKingPassData();
    void ReCreateAttackData();
    void ReCreateKingAttackData();

    UnitBase* CreatePassData(const Lane::Hero& datahero, UnitBaseObject* view);
    UnitBase* CreateKingPassData(const Lane::Hero& datahero, UnitBaseObject* view);
    UnitBase* CreateAttackData(const Lane::Hero& datahero, UnitBaseObject* view);
    UnitBase* CreateKingAttackData(const Lane::Hero& datahero, UnitBaseObject* view);

    Vector3 StartPositionPass() const;
    Vector3 EndPositionPass(Vector3 start) const; // level with it
    Vector3 StartPositionAttack() const { return StartPositionPass(); }
    Vector3 EndPositionAttack(Vector3 start) const { return EndPositionPass(start); }

    float MultiHealthPass() const { return float(std::pow(mHpPassMulti, mMultiSpawnPass)); }
    float MultiHealthKingPass() const { return float(std::pow(mHpKingPassMulti, mMultiSpawnKingPass)); }
    float MultiHealthAttack() const { return MultiHealthPass(); } // those who attack make no use of these two
    float MultiHealthKingAttack() const { return MultiHealthKingPass(); }

    void SetHeroDecHealthPersent(float persent); // 0 to 1, of each living hero's full health
    void ClearHeroDataPass();                    // the counts and clocks
    void ClearHeroDataAttack();                  // and the walkers too

private:
    using Maker = UnitBase* (Walkers::*)(const Lane::Hero&, UnitBaseObject*);

    void FirstBatch(Maker make);
    void StepBatches(float deltatime, void (Walkers::*spawn)());
    void Spawn(Maker make, bool isKing);
    UnitBase* Make(Maker make, const DataMonster& monster, bool isKing);
    UnitBase* Enter(std::shared_ptr<WalkingMonster> walker, const Lane::Hero& datahero, UnitBaseObject* view, bool isKing);

    UnitBaseManager& lane_;
    int32_t mCurSpawnTimes = 0; // batches of the present health
    float mUpdateSpawnTime = 0, mUpdateSpawnKingTime = 0;
    int32_t mMonsterID = 0, mKingMonsterID = 0; // the last numbers that were given
};
