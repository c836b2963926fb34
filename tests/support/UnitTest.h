// Units in the slots of the main lane, with views that draw nothing. The test steps them itself, so no wave comes or ends.
#pragma once

#include "battle/lane/UnitBaseManager.h"
#include "battle/units/UnitBaseDamage.h"
#include "battle/view/UnitBaseObject.h"
#include "state/UnitBaseData.h"
#include "tests/support/PlayerTest.h"

class UnitTest : public PlayerTest
{
protected:
    static constexpr float step = Engine::FixedStepSeconds;

    UnitTest() { lane.mAreaZOrna = {-10, -10, 20, 20}; }

    // A near fighter who has not been started.
    UnitBase& Place(int side, int slot, Vector3 start, Vector3 end)
    {
        UnitBase& unit = *lane.mArrsStateMachine[size_t(side)][size_t(slot)];
        unit.SetDataHero(0, side == 0 ? Level1 : Wolf, 1);
        unit.ChangeObjectHero((new SceneObject("view"))->Add<UnitBaseObject>());
        unit.SetStartPosition(start, end);
        return unit;
    }

    // One who stands ready, with round numbers: each of his blows takes 20/7 of 100.
    UnitBase& Stand(int side, int slot, Vector3 position)
    {
        UnitBase& unit = Place(side, slot, position, position);
        unit.SetStart(true);
        unit.ChangeState(eState::Idle);
        unit.mHealth = unit.mDataHero->Health = 100;
        unit.mAttack = 10, unit.mDefense = 5;
        unit.mCriticalRating = 0, unit.mCriticalDamage = 2;
        unit.meAttackType = eAttackType::Short;
        unit.mRangeMax = 2, unit.mMovePerSec = 1.5f;
        unit.mTimeAttack = 1, unit.mTimeArrouse = 0.2f;
        unit.AttackTime();
        return unit;
    }

    // One who neither walks nor strikes.
    UnitBase& Dummy(int side, int slot, Vector3 position)
    {
        UnitBase& unit = Stand(side, slot, position);
        unit.mTimeAttack = 0;
        unit.mIsNonMove = true;
        return unit;
    }

    void Play(float seconds)
    {
        for (long steps = std::lround(seconds / step); steps > 0; steps--)
        {
            for (const auto& side : lane.mArrsStateMachine)
                for (const auto& unit : side)
                {
                    unit->Update(step);
                    unit->FixedUpdate(step);
                }
            auto& hits = lane.mLstUnitBaseDamage;
            for (size_t i = 0, count = hits.size(); i < count; count--)
                if (hits[i].Update(step)) hits.erase(hits.begin() + long(i));
                else i++, count++;
        }
    }

    UnitBaseManager& lane = UnitBaseManager::Instance();
    UnitBaseData& battle = UnitBaseData::Instance();
};
