// One field on which five heroes fight: the main screen's, the catacomb's or the raid's. The lane owns its units and their
// views, steps them, and carries their hits. Who comes next and when the fight is over is up to the manager that derives from it.
//
// Sides and slots that don't exist are ignored: a change does nothing, a question answers false, none or -1.
#pragma once

#include "battle/lane/BattleField.h"
#include "rules/battle/BattleType.h"
#include "scene/ObjectPoolManager.h"

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

class CardCreateInformation;
class DataHero;
class UnitBaseDamage;
class UnitBaseObject;
enum class eState;

class Lane : public BattleField
{
public:
    using Card = std::shared_ptr<CardCreateInformation>;
    using Hero = std::shared_ptr<DataHero>;
    using Row = std::array<Hero, UNITBASECNT>;
    using Points = std::array<std::array<Vector3, UNITBASECNT>, MANAGERCNT>; // by side and slot

    bool mIsStart = false;   // the fight runs and its outcome is open
    bool mIsPlay = false;    // the lane is stepped at all
    bool mIsGameEnd = false; // the outcome is decided

    Points mPositionStart, mPositionMiddle, mPositionEnd; // where a unit enters, three quarters of its way, and where it stands
    Rect mAreaZOrna{-5, -5, 10, 10};                      // nobody is pushed out of it; its height gives the perspective

    // Between two waves the heroes walk on the spot while the land moves under them. Seconds of battle time; 0: not now.
    float mMoonWalkTime = 0, mUpdateMoonWalkTime = 0;
    float mBGMoveTime = 0, mUpdateBGMoveTime = 0;
    float mBGMoveSize = 0; // how far the land has moved since the background last followed

    std::vector<UnitBaseDamage> mLstUnitBaseDamage;  // hits on their way
    std::vector<Ref<UnitBaseObject>> mLstObjectHero; // all views on the field, from the back to the front

    virtual ~Lane();
    eManagerType Type() const { return type_; }

    // ---- speed and switches ----

    virtual float TimeScale() const = 0;       // battle seconds in a second; 0: the lane stands still
    virtual float DivideTimeScale() const = 0; // the same for waits, which must end: never 0
    bool PAUSE() const { return mIsPause; }
    void SetPAUSE(bool isPause); // stops all game time, not only this lane
    bool VIEW() const { return mIsView; }
    void SetVIEW(bool isView) { mIsView = isView; }
    bool GAMEPAUSE() const; // a hero's big skill holds the field
    void SetGAMEPAUSE(bool isPause);
    bool IsGameEnd() const { return mIsGameEnd; }

    // ---- places ----

    void CaculationStartPosition();                           // points, area and camera for this lane's formation on this screen
    Vector3 GetPosRate(int index, int pos, float rate) const; // from a slot's entry (0) to its place (1)
    bool IsClipArea(Vector3 position) const { return Area().Contains({position.x, position.y}); }
    Vector3 ClipArea(Vector3 position) const; // the nearest point of the area
    float PosYToScale(float posy) const;      // who stands further back is smaller
    void ResetLayer();                        // who stands lower is drawn over the others

    // ---- views: a new one for every unit that enters ----

    UnitBaseObject* CreateObjectHero(const Hero& datahero);
    UnitBaseObject* CreateObjectHero(std::string_view sprefabs); // of the hero template with this name
    UnitBaseObject* CreateObjectHeroSub(const Hero& datahero);   // the second view that some figures have
    UnitBaseObject* PopPoolObjectHero(const Hero& datahero);     // one that is used again, for monsters that come in crowds
    bool PushPoolObjectHero(UnitBaseObject* view);               // false: it is not of the pool
    void AddObjectHero(GridKey key, UnitBaseObject* view);       // to those that are drawn in order
    void RemoveObjectHero(UnitBaseObject* view);                 // from them; it stays alive
    void EraseHeroData(UnitBaseObject* view);                    // from them, and it goes
    void SetBattleShow(bool isshow);

    // ---- filling slots ----

    UnitBase* Unit(int index, int pos) const; // that of a slot, also when it is empty
    UnitBase* CreateHeroData(int index, int pos, const Hero& datahero, UnitBaseObject* view, Vector3 start, Vector3 end);
    UnitBase* CreateHeroData(
        int index, int row, int pos, const Hero& datahero, UnitBaseObject* view); // at the points of side `row`
    // As CreateHeroData, but the view that the unit had is left to the caller.
    UnitBase* ChangeHeroData(int index, int pos, const Hero& datahero, UnitBaseObject* view, Vector3 start, Vector3 end);
    UnitBase* ChangeHeroData(int index, int pos, const Hero& datahero, UnitBaseObject* view); // where the unit stands
    void ChangeHeroData(UnitBase* unit, std::string_view sprefabs);                           // only its view
    void SetStartPosition(int index, int pos, Vector3 start, Vector3 end);
    void SetDataHero(int index, int pos, const Hero& datahero);
    void SetDataHero(int index, int pos, int64_t uid, int id, int level);
    void SetObjectHero(int index, int pos, UnitBaseObject* view);
    void ChangeObjectHero(int index, int pos, UnitBaseObject* view);
    void SwapHeroData(int index, int pos1, int pos2); // both stay where they are until they next walk to their places

    // ---- editing a deck before its fight ----

    bool AddZOrnaDeckHeroData(const Card& card); // into the first free slot; false: refused
    bool SetZOrnaDeckHeroData(int pos, const Card& card);
    void ChangeZOrnaDeckHeroData(int pos, const Card& card);
    void SwapZOrnaDeckHeroData(int pos1, int pos2);
    void RemoveZOrnaDeckHeroData(const Card& card);
    void RemoveZOrnaDeckHeroData(); // all

    // ---- what a fight is made of ----

    void PlaceHeroes(eState fallen); // their row's, at their entry points; `fallen` is what a loss makes of them
    void PlaceEnemies();             // the wave's, at their entry points
    bool HasPlacedEnemies() const { return placedEnemies_ > 0; }
    float StartHeroes();                                               // the battle seconds until the last has arrived
    float StartEnemies(eState start);                                  // the seconds until the last has arrived
    void MoonWalkHeroes();                                             // the living ones go back to their places
    const Row& DeckRow(int index) const;                               // who is to stand on a side
    static bool RunsOut(float& time, float& elapsed, float deltatime); // true once, when `time` is up; both are 0 then

    // ---- from wave to wave ----

    void SetMoonWalkTime(float movetime); // the heroes walk on the spot and the land moves for so long
    void SetBGMoveTime(float movetime);
    void StopBGMoveTime() { mBGMoveTime = mUpdateBGMoveTime = mBGMoveSize = 0; }
    bool IsMoonWalkTime() const { return mMoonWalkTime > 0; }
    bool IsBGMoveTime() const { return mBGMoveTime > 0; }
    virtual void ClearZOrna() { mMoonWalkTime = mUpdateMoonWalkTime = 0; } // the clocks of a stage

    // ---- hits, deaths and leaving ----

    void AddDamageHero(const UnitBaseDamage& hit);
    virtual void DeadHeroDamageClear(UnitBase* unit); // it has fallen or walks off: its blows don't land
    virtual void DeadHeroData(UnitBase* unit);        // its death is over: it leaves the field
    void RemoveDamageHero(UnitBase* unit);            // no hit and no unit has it as a target any more
    void RemoveDamageHero(int index, int pos) { RemoveDamageHero(Unit(index, pos)); }
    void RemoveDamageHero(GridKey key) { RemoveDamageHero(key.key1, key.key2); }
    GridKey RemoveHeroData(UnitBaseObject* view); // the view goes and its unit is emptied; where that stood
    void RemoveHeroData(int index, int pos);
    void RemoveHero(int index, int pos); // empties the unit; its view is left to the caller
    void RemoveHero(GridKey key) { RemoveHero(key.key1, key.key2); }
    void ClearHeroData(int index); // one side
    void ClearHeroData();          // the whole field, and play ends
    virtual void SetPlayEnd();     // nothing is stepped until the next start
    virtual void SetAllDead(int index);

    // ---- questions about a side; empty slots don't count ----

    std::vector<UnitBase*> Present(int index) const;
    bool IsAlive(int index) const;
    bool IsStateNone(int index) const;            // nobody is on the field
    bool IsPlayNone(int index) const;             // nobody has been started
    bool IsState(int index, eState estate) const; // all who are on the field
    int FindAliveCnt(int index) const;
    float CurHealth(int index) const;
    float RateHealth(int index) const; // the mean share of health that is left
    std::vector<int> FindEmpty(int index) const;
    int TotalHero() const { return Total(0); }
    int TotalEnemy() const { return Total(1); }

    // ---- finding one ----

    GridKey FindObjectHero(const UnitBase* unit) const;
    GridKey FindObjectHero(const UnitBaseObject* view) const;
    UnitBase* FindUnitBase(int64_t uid) const; // among the heroes
    UnitBase* FindMonster(int pos) const;      // among those without a slot
    UnitBase* FindZOrnaHeroData(const Card& card) const;

    // ---- skills take turns: one unit of a side at a time is about to cast ----

    bool IsSkillArouse(const UnitBase* unit) const; // it waits for the field to go on
    bool IsApplySkillTimeArouse(int index) const { return FindApplySkillTimeArouse(index) >= 0; }
    int FindApplySkillTimeArouse(int index) const; // the slot whose turn it is
    void SetApplySkillTimeArouse(int index);
    void SetApplySkillTimeArouse(int index, int pos); // unless it is another one's turn
    bool IsSkillCoolingTime(int index) const;

protected:
    // `host` is the manager itself; the views stand under the scene's object at the path `root`.
    Lane(Component& host, eManagerType type, std::string root);

    // ---- what a manager decides ----

    virtual eManagerType Formation() const { return type_; } // whose points, walking speed and camera are used
    virtual bool IsSeen() const { return true; }             // no other lane covers it
    virtual const Rect& Area() const { return mAreaZOrna; }
    virtual bool JudgeSide(int index, bool isAlive) = 0; // after a side's step. True: the fight has moved on, the step is over
    virtual void FixedUpdateZOrna(float deltatime, float nontimescaledeltatime); // the clocks, at the end of a step
    virtual void UpdateZOrna(float deltatime);                                   // the land, at the end of a frame
    virtual bool IsLayerKept(const UnitBaseObject&) const { return false; }      // by ResetLayer

    // ---- what a manager's frame and fixed step are made of ----

    bool IsRunning() const { return mIsPlay && mIsView && !mIsPause && TimeScale() != 0; }
    void UpdateField();                 // all of a frame
    bool StepSides(float deltatime);    // false: the step is over
    bool StepMonsters(float deltatime); // those without a slot; true: one of them is alive
    void EndStep(float deltatime);
    void UpdateSkillArouse();
    static bool IsStepped(const UnitBase& unit);

    // ---- what a manager's starts are made of ----

    void Init(); // ends a pause, finds and shows the root, and computes the places
    void ShowRoot(bool isShown);
    void WalkHeroesIn(std::function<void()> then); // `then` runs when the last has arrived
    void BeginPlay();
    void DropCoins(UnitBase& unit) const; // only an enemy who is seen to fall does
    void ShowSpeed();                     // effects, views and numbers take the lane's speed

    void StandDeck();               // the deck's heroes idle at their places
    UnitBase* SpawnHero(int pos);   // the deck's hero appears in his empty slot; none when he can't
    UnitBase* RespawnHero(int pos); // the deck's hero takes the place of the one who stands there
    void DismissHero(int pos);      // with the sound of it

    Ref<SceneObject> mGO_Hero; // the root of the views
    bool mIsPause = false, mIsGamePause = false;
    bool mIsView = true;    // false while the scene changes
    int placedEnemies_ = 0; // of this wave; a wave without any is never cleared

    ObjectPoolManager<int, UnitBaseObject> mOPMObjectHero; // by hero id
    std::vector<Ref<UnitBaseObject>> mLstSubObjectHero;    // second views
    std::vector<Ref<UnitBaseObject>> mLstObjectHero_0;     // of the heroes
    std::vector<Ref<UnitBaseObject>> mLstEraseObjectHero;  // that fade out
    std::vector<Ref<UnitBase>> mLstUnitBaseSkillArouse;

private:
    template<class Test> int FirstSlot(int index, Test test) const; // whose unit has a view and passes
    template<class Step> void ForEachMonster(Step step);
    int Total(int index) const;
    bool IsWaiting(int index) const; // the side is placed but not started
    void UpdateHits(float deltatime);
    void UpdateFades(float deltatime);
    void MakePoints(Vector3 shift);
    void BandLayers();
    UnitBase* Paced(int index, int pos); // a slot's unit, given this lane's walking speed
    UnitBase* Place(int index, int pos); // fills a slot from its row; none for an empty place of the row, or without a figure
    void ShowAppear(UnitBase& unit);
    bool KeepInDeck(const UnitBase* hero, const Card& card);

    Component& host_;
    eManagerType type_;
    std::string root_;
};
