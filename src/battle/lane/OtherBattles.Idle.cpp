// The two battle types without an end, Idle and Scroll: the last deck against monsters of the idle list.
#include "battle/lane/OtherBattles.h"

#include "base/Random.h"
#include "battle/lane/UnitBaseManager.h"
#include "battle/units/UnitBase.h"
#include "state/UnitBaseData.h"

#include <algorithm>

// Each call draws anew from at most the first three entries, so the same monster can come twice
// and later entries are not drawn. A list of two gives index 0 or 1.
Lane::Hero OtherBattles::AnyIdleMonster()
{
    const auto& monsters = UnitBaseData::Instance().mLstIdleMonster;
    if (monsters.empty()) return nullptr;
    return monsters[size_t(Random::Shared().Below(std::min(UNITBASEIDLECNT, int(monsters.size()))))].value.MakeHero();
}

// ---- Idle ----

void OtherBattles::CreateIdleHeroData()
{
    UnitBaseData& data = UnitBaseData::Instance();
    // Slots keep their deck order and only the places are shuffled. Start and end use the same
    // shuffled place, so a hero walks 4.5 straight to the right, as from x -4.8 to -0.3.
    std::array<size_t, Lane::UNITBASECNT> places{0, 1, 2, 3, 4};
    Random::Shared().Shuffle(places);
    data.MakeDeckLastCombat();
    for (size_t pos = 0; pos < places.size(); pos++)
        Fill(0, int(pos), data.mArrDeckLastHero[pos], mPositionIdleHeroStart[0][places[pos]],
            mPositionIdleHeroEnd[0][places[pos]]);
}

void OtherBattles::CreateIdleData()
{
    // The first three stand in the right column, so they are booked under edge 1 for PosStartCnt
    // to count them there.
    mPosStart[1].fill(1);
    for (size_t pos = 0; pos < UNITBASEIDLECNT; pos++)
        Fill(1, int(pos), AnyIdleMonster(), mPositionIdleHeroStart[1][pos], mPositionIdleHeroEnd[1][pos]);
}

// A new monster enters on the side where no near fighter stands, else on the one with fewer monsters.
void OtherBattles::JudgeCreateIdleData()
{
    if (lane_.FindAliveCnt(1) >= UNITBASEIDLECNT) return;
    const int pos = EmptyIdlePos(), left = PosStartCnt(1, 0), right = PosStartCnt(1, 1);
    const auto [heroesLeft, heroesRight] = CntAreaLR(0, eAttackType::Short);
    // A side is open with at most one living monster from its edge and no living Short hero on its
    // half. If both are open, or neither is and the counts are equal, the left one wins. With two
    // monsters from the left, none from the right and no such hero on the right, edge becomes 1.
    const bool isLeftOpen = left <= 1 && heroesLeft == 0, isRightOpen = right <= 1 && heroesRight == 0;
    const int edge = !isLeftOpen && (isRightOpen || left > right) ? 1 : 0;

    // Only the middle part of the way in is walked: from the left, x goes from about -5.4 to -3.5.
    UnitBase* monster = Fill(1, pos, AnyIdleMonster(), GetPosIdleRate(edge, pos, 2.0f / 7), GetPosIdleRate(edge, pos, 5.0f / 7));
    if (!monster) return;
    mPosStart[1][size_t(pos)] = edge;
    monster->SetStart(false);
}

int OtherBattles::EmptyIdlePos() const
{
    // All five slots are candidates although at most three monsters live, so a newcomer need not
    // wait for one particular slot.
    std::vector<int> free;
    for (int pos = 0; pos < Lane::UNITBASECNT; pos++)
        if (!lane_.Unit(1, pos)->IsPlay()) free.push_back(pos);
    return free.empty() ? -1 : free[size_t(Random::Shared().Below(int32_t(free.size())))];
}

int OtherBattles::PosStartCnt(int index, int edge) const
{
    return int(std::ranges::count_if(lane_.Present(index),
        [&](const UnitBase* unit) { return unit->IsAlive() && mPosStart[size_t(index)][size_t(unit->mPos)] == edge; }));
}

std::pair<int, int> OtherBattles::CntAreaLR(int index, eAttackType eattacktype) const
{
    std::pair<int, int> counts;
    // A unit at exactly x 0 counts as left.
    for (const UnitBase* unit : lane_.Present(index))
        if (unit->IsAlive() && (eattacktype == eAttackType::None || unit->meAttackType == eattacktype))
            (unit->mPosition.x <= 0 ? counts.first : counts.second)++;
    return counts;
}

Vector3 OtherBattles::GetPosIdleRate(int edge, int pos, float rate)
{
    // An edge or slot out of range, such as the -1 of EmptyIdlePos, gives a default vector instead
    // of an index outside the tables.
    if (edge < 0 || edge > 1 || pos < 0 || pos >= Lane::UNITBASECNT) return {};
    const Vector3 start = mPositionIdleStart[size_t(edge)][size_t(pos)];
    return start + (mPositionIdleEnd[size_t(edge)][size_t(pos)] - start) * rate;
}

// ---- Scroll ----

void OtherBattles::CreateScrollHeroData()
{
    UnitBaseData& data = UnitBaseData::Instance();
    data.MakeDeckLastCombat();
    for (size_t pos = 0; pos < Lane::UNITBASECNT; pos++)
        Fill(0, int(pos), data.mArrDeckLastHero[pos], mPositionScrollStart[0][pos], mPositionScrollEnd[0][pos]);
}

void OtherBattles::CreateScrollData()
{
    for (size_t pos = 0; pos < UNITBASEIDLECNT; pos++)
        Fill(1, int(pos), AnyIdleMonster(), mPositionScrollStart[1][pos], mPositionScrollEnd[1][pos]);
}

void OtherBattles::ResetCreateScrollData()
{
    CreateScrollData();
    // The heroes walk for as long as the slowest newcomer needs to arrive. The times are asked for
    // only after each monster has been started and set to scroll.
    float longest = 0;
    for (UnitBase* monster : lane_.Present(1))
    {
        monster->SetStart(false);
        monster->SetScroll();
        longest = std::max(longest, monster->TimeStartMove());
    }
    if (longest == 0) return; // nobody comes
    for (UnitBase* hero : lane_.Present(0)) hero->SetWalkState(longest);
}
