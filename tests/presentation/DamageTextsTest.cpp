/*
 * Hits the bear and checks the damage number that appears: its colour, its text, how long it lasts
 * and when there is none. Hit goes through the bear's view, and Shown then searches the scene for
 * texts. The canvas with its BattleUIManager has to be built first, which the fixture does.
 */
#include "tests/presentation/Battlefield.h"

#include "battle/screen/BattleUIManager.h"
#include "engine/drawing/Text.h"
#include "state/DataHero.h"

namespace
{
class DamageTexts : public BattlefieldTest
{
protected:
    DamageTexts()
    {
        Templates::Build(
            R"(<Canvas><Node is="BattleUIManager" mGO_Damage="Damage"><Node name="Damage"/></Node></Canvas>)", "screen", nullptr);
        // A test sets the fox's tribe in its hero data, so there must be some before the first
        // hit.
        fox.mDataHero = std::make_shared<DataHero>();
    }
    void Hit(float damage, bool isCritical, eDamageType type, const UnitBase* attacker)
    {
        bear.mObjectHero->OnDamage(eDirect::Right, bear.mPosition, type, damage, isCritical, attacker);
    }
    static std::vector<const Text*> Shown()
    {
        std::vector<const Text*> shown;
        // Goes through the top objects of the scene, so a text is found whichever of them it hangs
        // below.
        for (SceneObject* top : Engine::TopObjects())
            for (const Text* text : top->GetAllBelow<Text>(false)) shown.push_back(text);
        return shown;
    }
};
}

TEST_F(DamageTexts, BearTheColourOfWhoHits)
{
    const UnitBase nobody;
    const struct
    {
        eTribeType tribe;
        bool isCritical;
        eDamageType type;
        const UnitBase* attacker;
        // The green channel, from 0 to 255, is enough to tell the four colours apart. A plain hit
        // takes the colour of the tribe, 184 or 61. A critical one ignores the tribe and takes 178
        // for an attack or 159 for a skill, and so does a hit from a unit without hero data or
        // from no attacker.
        int green;
    } cases[] = {{eTribeType::fish, false, eDamageType::Attack1, &fox, 184},
        {eTribeType::human, false, eDamageType::Skill2, &fox, 61}, {eTribeType::fish, true, eDamageType::Attack1, &fox, 178},
        {eTribeType::fish, true, eDamageType::Skill1, &fox, 159}, {eTribeType::none, false, eDamageType::Attack2, &nobody, 178},
        {eTribeType::none, false, eDamageType::Skill4, nullptr, 159}};
    for (const auto& [tribe, isCritical, type, attacker, green] : cases)
    {
        fox.mDataHero->eTribe = tribe;
        Hit(12.4f, isCritical, type, attacker);
        // Has to end the test on failure, because the next lines index the list.
        ASSERT_EQ(Shown().size(), 1u);
        EXPECT_EQ(std::lround(Shown()[0]->color.g * 255), green);
        EXPECT_EQ(Shown()[0]->text, "-12");
        // The text must be gone before the next case, which again expects exactly one.
        Wait(0.8f);
        EXPECT_EQ(Shown().size(), 0u);
    }
}

TEST_F(DamageTexts, AppearOnlyWhereSomethingIsSeen)
{
    BattleUIManager::Instance().mGO_Damage->SetActive(false);
    Hit(5, false, eDamageType::Attack1, &fox);
    BattleUIManager::Instance().mGO_Damage->SetActive(true);
    bear.mObjectHero->SetActive(false);
    Hit(5, false, eDamageType::Attack1, &fox);
    // Counted with Damage switched on again, so a text made while it was off could not stay hidden
    // behind it.
    EXPECT_EQ(Shown().size(), 0u);
    bear.mObjectHero->SetActive(true);
    Hit(5, false, eDamageType::Attack1, &fox);
    EXPECT_EQ(Shown().size(), 1u);
    BattleUIManager::Instance().ClearBattleUIManager();
    EXPECT_EQ(Shown().size(), 0u);
}
