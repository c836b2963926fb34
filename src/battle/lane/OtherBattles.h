// The battle types that no screen starts, on the main lane: who stands there, who follows those that fall, and who has won.
// Heroes come from the battle context's decks of unique ids, and monsters from its lists, which are empty unless a developer
// fills them.
//
//     Stage          five against five            Idle    whenever fewer than three monsters live, another comes
//     Pass, Attack   against crowds: Walkers.h    Scroll  three monsters at a time, towards heroes who walk on the spot
//     Boss1, Boss2   against one boss             TOrvo   wave after wave, against heroes who stand still and rise again
#pragma once

#include "battle/lane/Lane.h"

#include <algorithm>
#include <utility>

class UnitBaseManager;
enum class eAttackType;

class OtherBattles
{
public:
    static constexpr int UNITBASEIDLECNT = 3; // monsters at a time in Idle and Scroll, and kinds of them

    static constexpr float BATTLETIME = 90; // seconds that a timed battle lasts
    static constexpr float RESULTTIME = 4;  // for which its end is shown at least
    static constexpr float TICKTIME = 1;

    int32_t mWinIndex = -1;                                    // the side that has won
    float mTimeBattle = BATTLETIME, mTimerResult = RESULTTIME; // seconds left to fight, and to show the result
    Rect mAreaIdle, mAreaScroll, mAreaBattle;                  // what mAreaZOrna is to the main lane
    Rect mAreaStart, mAreaEnd;                                 // where walking monsters appear, and where they leave

    static const Lane::Points mPositionIdleHeroStart, mPositionIdleHeroEnd; // by side and slot, like the next two
    static const Lane::Points mPositionScrollStart, mPositionScrollEnd;
    static const Lane::Points mPositionIdleStart, mPositionIdleEnd; // an idle monster's way in, by edge (0: left) and slot

    explicit OtherBattles(UnitBaseManager& lane) : lane_(lane) {}

    void StartPosition();
    const Rect& Area() const;
    void Start(); // on an empty field, by the battle context's type

    // ---- told by the lane ----

    bool JudgeSide(int index, bool isAlive);
    void Step(float deltatime, bool isMonsterAlive);
    void HasLeft(Lane::GridKey key); // who stood there has fallen and is gone
    void ClearTick() { mUpdateTickTime = 0; }

    // ---- the clock and the winner ----

    bool SetTimer(float deltatime); // true: the battle runs
    float BattleTime() const { return std::max(0.0f, mTimeBattle); }
    std::string MakeBattleTimeString() const; // "01:30"
    void SetTimeEnd();
    void GameEnd(int noaliveindex);
    void SetWin(int index);
    void SetWinState(int index);
    void SetResult();
    bool IsWin() const { return mWinIndex == 0; }
    int TotalTribe(int tribe, const UnitBase* unit) { return CountMarks(mArrsTribe, tribe, unit); }
    int TotalAttribute(int attribute, const UnitBase* unit) { return CountMarks(mArrsAttribute, attribute, unit); }

    // ---- Idle: the edges are 0, the left one, and 1 ----

    void JudgeCreateIdleData();                                              // once a second
    int EmptyIdlePos() const;                                                // any free slot of the monsters; -1: none
    int PosStartCnt(int index, int edge) const;                              // the living who came from there
    std::pair<int, int> CntAreaLR(int index, eAttackType eattacktype) const; // the living on either half; None: of any kind
    static Vector3 GetPosIdleRate(int edge, int pos, float rate);            // on a monster's way in
    static Lane::Hero AnyIdleMonster();                                      // none while there is no list

    // ---- the others ----

    void ResetCreateScrollData(); // the next three
    void ResetCreateTOrvoData();  // the next wave
    void AddTOrvoHeroData(int64_t uid);
    void NextCreateHeroData(Lane::GridKey key); // Boss1: the next hero of a slot takes the place of the fallen one

private:
    using Marks = std::array<std::array<int32_t, Lane::UNITBASECNT>, Lane::MANAGERCNT>; // a number for each slot

    int CountMarks(const Marks& marks, int mark, const UnitBase* unit);
    void SetPassStart();
    void SetAttackStart();
    void SetBoss1Start();
    void SetBoss2Start();
    void SetTOrvoStart();
    void SetBattleStart();

    void CreateHeroData();
    void CreateBattleData();
    void CreateIdleHeroData();
    void CreateIdleData();
    void CreateScrollHeroData();
    void CreateScrollData();
    void CreateTOrvoHeroData();
    void CreateTOrvoEnemyData();
    void CreateBossHeroData();
    void CreateBoss1Data();
    void CreateBoss2Data();

    UnitBase* Fill(int index, int pos, const Lane::Hero& hero, Vector3 start, Vector3 end); // none without a hero
    UnitBase* Fill(int index, int pos, const Lane::Hero& hero, int place);                  // at the lane's points of a slot
    UnitBase* StandTOrvoHero(int pos);
    UnitBase* FillFromBossDeck(int pos);
    void EnterBoss(std::shared_ptr<UnitBase> boss); // as the first monster of the idle list
    void StartAll();

    UnitBaseManager& lane_;
    float mUpdateTickTime = 0;
    Marks mArrsTribe{}, mArrsAttribute{};
    std::array<size_t, Lane::UNITBASECNT> mDeckBossIndex{};                       // which of a slot's heroes fights the boss
    std::array<std::array<int, Lane::UNITBASECNT>, Lane::MANAGERCNT> mPosStart{}; // the edge from which each has come
};
