// The main lane, on which the heroes of the board fight wave after wave without end. It lives as long as the program and owns
// the lanes of catacomb and raid, so it is also where a unit asks whatever concerns its own lane: those operations end in "s".
#pragma once

#include "battle/lane/Lane.h"
#include "battle/lane/UnitBaseManagerTarget.h"
#include "scene/Instance.h"

class CatacombFight;
class DarkCrackFight;
class ModeFight;
class ModeLane;
class OtherBattles;
class Walkers;
enum class eTribeType;

class UnitBaseManager : public GSingleton<UnitBaseManager>, public Lane, public UnitBaseManagerTarget
{
public:
    bool mIsStageChange = false;                // on the way to another wave or stage: the board holds its automatic merges
    bool mIsPrevStage = false;                  // that stage is an earlier one
    bool mIsFailStage = false;                  // the last change was a loss
    bool mIsReturnAndImmediate = false;         // a return or a rush runs: no wave is won or lost meanwhile
    bool mIsReturnOrImmediate = false;          // it is a return
    bool mIsMoveEnd = false;                    // and everybody is leaving the field for it
    int32_t mFailStage = 0;                     // where the last loss happened
    float mLimitTime = 0, mUpdateLimitTime = 0; // of the stage, in battle seconds; 0: none
    bool mGuiIsShow = false;                    // for developers: health bars show names

    Ref<ModeLane> mUnitBaseManagerCatacomb, mUnitBaseManagerDarkCrack; // inactive until their mode is opened

    UnitBaseManager();
    void AwakeSelf() override { Create_Obj(); }
    void Create_Obj();
    void OnFrame() override;
    void OnFixedStep() override;

    // ---- starting and leaving ----

    void SetStart(eBattleType ebattletype); // the game starts ZOrna once, when the board has restored the deck
    void ResetStart();
    void ResetZOrnaStart(); // the present stage again, without a curtain
    void SetDeckSetting(eBattleType ebattletype);
    void BeginChangeScene(); // game time runs, and the lane stands until its next start
    void EndChangeScene();
    void SetPlayEnd() override;
    void ClearZOrna() override;

    // ---- catacomb and raid: the main lane fights on unseen. Any other type leads back to it ----

    void SetDeckSettingManagerType(eBattleType ebattletype);
    void SetStartManagerType(eBattleType ebattletype);
    void ClearBattleStage(); // closes both
    bool IsZOrna_Catacomb() const;
    bool IsZOrna_DarkCrack() const;
    Lane& ShownLane(); // that of the open mode, else the main one: deck setting edits its deck

    // Their clocks count the player's seconds. Pause and resume do nothing once the mode is left.
    bool IsCatacombTime() const; // from the start until the time is up
    float CatacombTime() const;
    float RateCatacombTime() const;
    float RateCatacombHealth() const;
    void ResetZOrnaCatacombData(); // the next boss
    void GameEndZOrnaCatacomb();
    void PauseSpeedZOrnaCatacomb();
    void ResumeSpeedZOrnaCatacomb();
    bool IsDarkCrackTime() const;
    float DarkCrackTime() const;
    float RateDarkCrackTime() const;
    float DamageCurDarkCrack() const;
    float RateDamageDarkCrack() const;         // how much is left to the next threshold
    void NextWaveZOrnaDarkCrack(float damage); // the boss tells the run's damage after each hit
    void GameEndZOrnaDarkCrack();
    void PauseSpeedZOrnaDarkCrack();
    void ResumeSpeedZOrnaDarkCrack();

    // ---- speed and time ----

    // 0: the lane stands still, while screens go on. A screen that needs this bears a LaneHold instead.
    void SetSpeed(float speed);
    void ResetSpeed(); // 1, or 2 with the boost
    float TimeScale() const override;
    float DivideTimeScale() const override;
    bool IsLimitTime() const { return mLimitTime > 0; }
    float RateLimitTime() const; // the share that is left
    float RateLimitHealth() const { return IsLimitTime() ? RateHealth(1) : 0; }

    // ---- the board's edits in mid-fight; false: refused ----

    bool IsSetZOrnaHeroData() const;         // all heroes are down: nobody can be added, replaced or moved
    bool AddZOrnaHeroData(const Card& card); // in the first free place
    bool SetZOrnaHeroData(int pos, const Card& card);
    bool SetChangeZOrnaHeroData(int pos, const Card& removecard, const Card& addcard);
    bool ChangeZOrnaHeroData(int pos, const Card& card); // merged or risen: the new hero appears where the old one stood
    bool SwapZOrnaHeroData(int pos1, int pos2);
    void RemoveZOrnaHeroData(const Card& card);
    void RemoveZOrnaHeroData(int index); // never the last card
    int TotalEmptyZOrnaHeroData() const;
    bool IsLastHero() const { return TotalEmptyZOrnaHeroData() > 3; } // who stands in the lane must stay
    void ResetZOrnaHeroData();                                        // all heroes have full health again
    bool IsMoonWalk() const;                                          // a hero is walking on the spot

    // ---- from stage to stage ----

    void NextWaveZOrnaData();
    void NextWaveZOrnaDataWait(); // the same while the heroes fight on where they are
    void ResetZOrnaData();        // the stage is cleared
    void FailResetZOrnaData();    // the stage is lost: behind a curtain, back to the first one of the chapter
    void ReturnZOrnaData(bool isReturnOrImmediate, bool isDia);  // the server has granted a return (true) or a rush
    void SetTribeEndReturnResetZOrnaData(eTribeType etribetype); // a return ends when the player has chosen where to go on
    eState EnemyState() const; // in which new enemies start: a boss for whom the camera draws back comes unseen, and lands
    float SpawnTime() const;   // seconds that such a landing takes

    // ---- asked by a unit, answered by its own lane; without a unit, by the lane that is shown ----

    Lane* LaneOf(const UnitBase* unit); // none without a unit, or when its lane is gone
    float TimeScales(const UnitBase* unit);
    float DivideTimeScales(const UnitBase* unit = nullptr);
    bool IsClipAreas(const UnitBase* unit);
    Vector3 ClipAreas(const UnitBase* unit, Vector3 position);
    static bool IsScreenArea(Vector3 position);
    bool IsMoonWalkTimes(const UnitBase* unit);
    bool IsBGMoveTimes(const UnitBase* unit);
    bool IsBGMoveTimes() { return ShownLane().IsBGMoveTime(); }
    float BGMoveSizes() { return ShownLane().mBGMoveSize; }
    void ClearBGMoveSizes() { ShownLane().mBGMoveSize = 0; }
    bool IsMoveEnds(const UnitBase* unit) { return LaneOf(unit) == this && mIsMoveEnd; }
    bool IsGameEnds(const UnitBase* unit);
    bool IsGamePauses(const UnitBase* unit);
    void SetGamePauses(UnitBase* unit, float skilltime); // only the main lane ever pauses
    bool IsSkillPauses(const UnitBase* unit) { return LaneOf(unit) != this || IsSkillPause(unit); }
    bool IsSkillArouses(const UnitBase* unit);
    void AddDamageHeros(const UnitBase* unit, const UnitBaseDamage& hit);
    void DeadHeroDamageClears(UnitBase* unit);
    void DeadHeroDatas(UnitBase* unit);
    GridKey RemoveHeroDatas(UnitBase* unit);
    GridKey FindObjectHeros(const UnitBase* unit);
    bool IsAliveEnemy(const UnitBase* unit);
    UnitBase* FindZOrnaHeroDatas(const Card& card) { return ShownLane().FindZOrnaHeroData(card); }

    // ---- a big skill holds the field while its caster acts; never in the main lane's own battle type ----

    void SetGamePause(UnitBase* unitbase, float skilltime);
    void SetGameResume(UnitBase* unitbase);
    bool IsSkillPause(const UnitBase* unitbase) const; // it is one of the casters
    void SetGamePause();                               // without a caster, until SetGameResume()
    void SetGameResume();
    void SetPause(UnitBase* unitbaseskill, float skilltime, bool ispause); // all game time
    void AddSkillArouse(UnitBase* unitbase);                               // at once, or when the field goes on

    // ---- battle types that no screen starts ----

    OtherBattles& GetOtherBattles() { return *otherBattles_; }
    Walkers& GetWalkers() { return *walkers_; }

    void SetAllDead(int index) override;
    void DeadHeroDamageClear(UnitBase* unit) override;
    void DeadHeroData(UnitBase* unit) override;

private:
    friend class Walkers; // whose views are those of the pool

    const BattleField* FieldOf(const UnitBase* unit) const override { return const_cast<UnitBaseManager*>(this)->LaneOf(unit); }
    eManagerType Formation() const override;
    const Rect& Area() const override;
    bool JudgeSide(int index, bool isAlive) override;
    void FixedUpdateZOrna(float deltatime, float nontimescaledeltatime) override;
    void UpdateZOrna(float deltatime) override;
    bool IsLayerKept(const UnitBaseObject& view) const override;

    void Init();
    void Begin();
    void FollowSpeed();
    bool IsSeen() const override { return !IsZOrna_Catacomb() && !IsZOrna_DarkCrack(); }
    ModeLane* ShowLane(eBattleType ebattletype);
    void Zoom(float rate);

    CatacombFight& Catacomb() const;
    DarkCrackFight& DarkCrack() const;
    ModeFight* OwnFight() const; // none unless the battle type is a mode's
    void SetZOrnaCatacombDeckSetting();
    void SetZOrnaDarkCrackDeckSetting();
    void StandOwnDeck();
    void SetZOrnaCatacombStart();
    void SetZOrnaDarkCrackStart();
    void StartOwnFight(ModeFight& fight);

    void SetZOrnaStart();
    void StartStage();
    void BuildStage();
    void SetZOrnaStartDelay();
    void CreateZOrnaHeroData();
    void CreateZOrnaEnemyData();
    bool EnterHero(int pos);

    void EndFallenWave(); // the next one comes, or the next stage
    void EndWave();
    void PayWave();
    void PayBoss(float seconds);
    void ShowGold(int64_t gold);
    void ShowStage();
    void SetChange(bool isPrevStage, bool isFailStage);

    void ClearScreen();
    void StrikeStage();
    void StartFailResetZOrnaData() { SetPlayEnd(); }
    void MiddleFailResetZOrnaData();
    void EndFailResetZOrnaData();
    void EndFailResetZOrnaDataMove();
    void CountReturn(bool isDia);
    float SendEnemiesOff();
    void ReturnResetZOrnaData();
    void PlayReturn();
    void PlayRush();
    void MoveChapter();
    void StartReturnResetZOrnaData();
    void MiddleReturnResetZOrnaData();
    void PrevMiddleReturnResetZOrnaData() { StrikeStage(); }
    void NextMiddleReturnResetZOrnaData();
    void EndReturnResetZOrnaData();

    void StepPausedField(float deltatime);
    void HoldField();

    bool isReady_ = false;
    float shownSpeed_ = 1;                       // by views, effects and numbers
    std::shared_ptr<CatacombFight> ownCatacomb_; // these two are fought on the main lane itself
    std::shared_ptr<DarkCrackFight> ownDarkCrack_;
    std::shared_ptr<OtherBattles> otherBattles_;
    std::shared_ptr<Walkers> walkers_;
    float mMoveEndTime = 0, mUpdateMoveEndTime = 0; // until the enemies have walked off for a return or a rush
    std::vector<Ref<UnitBase>> mLstUnitBasePause;   // the casters who hold the field
    Ref<UnitBase> mUnitBaseSkill;                   // who stopped all game time, and for how long
    float mUpdatePauseTime = 0;
};
