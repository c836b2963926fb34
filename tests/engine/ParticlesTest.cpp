/*
 * Builds particle effects from a few lines of text, moves the engine on in steps of a tenth of a
 * second and counts the live particles after them.
 */
#include "engine/animation/ParticleSystem.h"
#include "tests/engine/EngineTest.h"

namespace
{
class ParticlesTest : public EngineTest
{
protected:
    ParticleSystem* Show(std::string_view text)
    {
        auto* object = new SceneObject("Sparks");
        // Hidden until the data are set, so that the effect starts with them when the object is
        // shown.
        object->SetActive(false);
        auto* system = object->Add<ParticleSystem>();
        system->SetData(std::make_shared<ParticleData>(text, "sparks"));
        faults.clear(); // these particles have no picture
        object->SetActive(true);
        return system;
    }
};
}

TEST_F(ParticlesTest, ABurstFliesForItsLifeAndIsGone)
{
    ParticleSystem* system = Show("particles none\n burst 5\n burst 3 .5\n life .4\n speed 100\n");
    Engine::Step(1, 0.1f);
    EXPECT_EQ(system->Count(), 5);
    EXPECT_TRUE(system->IsPlaying());
    EXPECT_FLOAT_EQ(system->LongestLife(), 0.4f);
    Engine::Step(5, 0.1f);
    // At 0.6 seconds the first burst has outlived its .4 and the one of .5 is still flying; by 1.1
    // that is gone too.
    EXPECT_EQ(system->Count(), 3);
    Engine::Step(5, 0.1f);
    EXPECT_EQ(system->Count(), 0);
    EXPECT_FALSE(system->IsPlaying());
    system->Play();
    Engine::Step(1, 0.1f);
    EXPECT_EQ(system->Count(), 5);
}

TEST_F(ParticlesTest, AStreamRunsUntilItIsStopped)
{
    ParticleSystem* system = Show("particles none\n rate 15\n life 10\n");
    Engine::Step(20, 0.1f);
    EXPECT_EQ(system->Count(), 30);
    system->speed = 0;
    Engine::Step(5, 0.1f);
    EXPECT_EQ(system->Count(), 30);
    system->speed = 2;
    Engine::Step(5, 0.1f);
    // Half a second at double speed counts as one: 15 more. With a life of 10 none has died so
    // far.
    EXPECT_EQ(system->Count(), 45);
    system->Stop();
    Engine::Step(5, 0.1f);
    EXPECT_EQ(system->Count(), 45);
    system->Clear();
    EXPECT_EQ(system->Count(), 0);
}
