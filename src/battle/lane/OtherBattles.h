// Who stands on the main lane in the battle types that no screen starts, and who follows those that fall. Heroes come from the
// battle context's decks of unique ids, and monsters from its lists, which are empty unless a developer fills them.
//
//     Stage          five against five            Idle    whenever fewer than three monsters live, another comes
//     Pass, Attack   against crowds: Walkers.h    Scroll  three monsters at a time, towards heroes who walk on the spot
//     Boss1, Boss2   against one boss             TOrvo   wave after wave, against heroes who stand still and rise again
#pragma once

#include "battle/lane/Lane.h"

#include <utility>

class UnitBaseManager;
enum class eAttackType;

class OtherBattles
{
public:
    static constexpr int UNITBASEIDLECNT = 3; // monsters at a time in Idle and Scroll, and kinds of them

    explicit OtherBattles(UnitBaseManager& lane) : lane_(lane) {}

    void Start(); // on an empty field, by the battle context's type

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
    std::array<size_t, Lane::UNITBASECNT> mDeckBossIndex{};                       // which of a slot's heroes fights the boss
    std::array<std::array<int, Lane::UNITBASECNT>, Lane::MANAGERCNT> mPosStart{}; // the edge from which each has come
};
