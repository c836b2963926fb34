// Decks and enemies of the battle types that no screen starts: heroes by their unique ids, 0 for none, and enemies given by hand.
#pragma once

#include "battle/BattleDecks.h"
#include "collections/CompositeKey.h"
#include "collections/KeyPairOfList.h"
#include "rules/battle/TOrvoChapterMgr.h"

#include <vector>

// The ids are the source and the rows of heroes are derived from them. Row 0 of mArrsDeckHero is
// shared with the card decks of the base, so whichever deck was made last stands there.
class OtherBattleDecks : public BattleDecks
{
public:
    // Writing here directly leaves the heroes' row stale until MakeDeckCombat runs.
    std::array<int64_t, 5> mDeck{};
    std::array<int64_t, 5> mDeckLast{}; // the last deck of idle battles
    // By position, then by place within it.
    std::array<std::array<int64_t, 3>, 5> mDeckBoss{};
    // Heroes for mDeckLast, slot by slot, null where nobody stands; filled by MakeDeckLastCombat.
    Row mArrDeckLastHero;
    bool mIsSameHero = true;                               // two heroes of one id may stand together
    KeyPairOfList<int, DataMonster> mLstTestBattleMonster; // by slot, like the next two
    KeyPairOfList<int, DataMonster> mLstTestIdleMonster;
    KeyPairOfList<int, DataMonster> mLstBattleMonster;
    KeyPairOfList<int, DataMonster> mLstIdleMonster;
    std::vector<std::shared_ptr<DataHero>> mLstIdleHero;
    std::vector<DataMonster> mLstMonster;
    std::vector<DataMonster> mLstKingMonster;
    TOrvoChapterMgr mTOrvoChapterMgr;

    bool AddDeak(int64_t uid);
    void RemoveDeck(int64_t uid);
    int FindDeck(int64_t uid) const;
    bool IsFindDeck(int64_t uid) const { return FindDeck(uid) >= 0; }
    // 0 means either a free slot or an index outside the deck.
    int64_t GetDeck(int index) const { return IsSlot(index) ? mDeck[size_t(index)] : 0; }
    void SetDeck(int index, int64_t uid);
    void ClearDeck(int index) { SetDeck(index, 0); }
    bool IsDeck() const;
    // True as soon as one slot is free: with four heroes set, both this and IsDeck are true.
    bool IsEmptyDeck() const { return FindDeck(0) >= 0; }
    // False outside the deck, so true also means that SetDeck accepts the index.
    bool IsEmptyDeck(int index) const { return IsSlot(index) && mDeck[size_t(index)] == 0; }
    bool IsSameHeroCheck(int64_t uid) const; // true: this hero may join the deck
    void MakeDeckCombat();
    void MakeDeckLastCombat();
    void ClearDeckLastHero() { mArrDeckLastHero = {}; }
    void SetHero(const std::vector<int64_t>& herolastid, const std::vector<int64_t>& heroid);
    void SetHeroLast(const std::vector<int64_t>& heroid);
    void ClearHero();
    void ClearHero(int64_t uid);
    void ClearHeroLast();
    void StageToIdle();
    void StageFromIdle();

    bool IsDeckBoss() const;
    // Likewise true when at least one of the fifteen places is free.
    bool IsEmptyDeckBoss() const { return IsFindDeckBoss(0); }
    // The range is checked first because GetDeckBoss also answers 0 for a place that does not
    // exist.
    bool IsEmptyDeckBoss(int pos, int index) const { return IsBossPlace(pos, index) && GetDeckBoss(pos, index) == 0; }
    void ClearDeckBoss(int pos, int index) { SetDeckBoss(pos, index, 0); }
    void SetDeckBoss(int pos, int index, int64_t uid);
    int64_t GetDeckBoss(int pos, int index) const { return IsBossPlace(pos, index) ? mDeckBoss[size_t(pos)][size_t(index)] : 0; }
    void AddDeakBoss(int64_t uid);
    void RemoveDeakBoss(int64_t uid);
    CompositeKey2<int> FindDeckBoss(int64_t uid) const; // (-1, -1) when absent
    // One key is enough to test, as both are -1 when the id is absent.
    bool IsFindDeckBoss(int64_t uid) const { return FindDeckBoss(uid).key1 >= 0; }

    void SetBattleEnemy(const std::vector<std::string>& lstenemy); // "id,level"
    void SetIdleEnemy(const std::vector<std::string>& lstenemy);
    void ResetEnemy();
    void MakeEnemyCombat();
    void MakeIdleCombat();

protected:
    OtherBattleDecks() = default;
    ~OtherBattleDecks() = default;

private:
    static bool IsBossPlace(int pos, int index) { return IsSlot(pos) && index >= 0 && index < 3; }
};
