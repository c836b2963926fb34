/*
 * Checks how the singleton bases find, create, set up and forget their one object, both in a scene
 * and across scene changes. The small managers write a letter to calls whenever a hook runs, so a
 * test can compare the exact sequence. ChangeScene imitates the end of a scene, and Engine::Quit
 * the end of the program.
 */
#include "scene/Instance.h"
#include "foundation/ISingleton.h"
#include "scene/GUtil.Objects.h"
#include "tests/support/OpenEngine.h"

namespace
{
// Shared by all the managers and emptied in the fixture's constructor, so each test starts with no
// letters.
std::string calls;

struct SceneManager : GInstance<SceneManager>
{
    Ref<SceneManager> seen; // what Instance answered within its own set-up
    void AwakeSelf() override
    {
        calls += 'a';
        seen = &Instance();
    }
};

struct LastingManager : GSingleton<LastingManager>
{
    void AwakeSelf() override { calls += 'a'; }
    void DestroySelf() override { calls += 'd'; }
};

struct Loader : Singleton<Loader>
{
    void Init() override { calls += 'i'; }
};

struct PlainManager : ISingleton<PlainManager>
{
    PlainManager* seen = nullptr;
    int inits = 0;
    void Init() override
    {
        inits++;
        seen = &Instance();
    }
};

class Managers : public OpenEngine
{
protected:
    Managers() { calls.clear(); }
    // Walks a copy of the top objects because destroying them may change the engine's own list.
    // Objects marked as kept are spared.
    static void ChangeScene()
    {
        for (SceneObject* top : std::vector(Engine::TopObjects().begin(), Engine::TopObjects().end()))
            if (!top->IsKept()) top->Destroy();
    }
};
}

TEST_F(Managers, OfASceneAreMadeOnceAndEndWithIt)
{
    EXPECT_FALSE(SceneManager::_isCreated());
    SceneManager& made = SceneManager::Instance();
    EXPECT_EQ(&made, &SceneManager::Instance());
    EXPECT_EQ(made.seen, Ref<SceneManager>(&made));
    EXPECT_EQ(made.Owner()->Name(), "SceneManager");
    // AwakeSelf has run twice although made and seen are the same object: asking for Instance
    // within the set-up triggers it again. Set-up code of such a manager has to bear being
    // repeated.
    EXPECT_EQ(calls, "aa");
    ChangeScene();
    EXPECT_FALSE(SceneManager::_isCreated());
    auto* placed = (new SceneObject("placed"))->Add<SceneManager>();
    EXPECT_EQ(&SceneManager::Instance(), placed);
}

TEST_F(Managers, WhenASecondCopyGoesTheFirstIsFoundAgain)
{
    auto* first = (new SceneObject("first"))->Add<SceneManager>();
    auto* second = (new SceneObject("second"))->Add<SceneManager>();
    EXPECT_EQ(&SceneManager::Instance(), first);
    second->Owner()->Destroy();
    // Destroying the second copy forgets the remembered instance even though that was the first
    // one. The next call searches the scene and finds it again.
    EXPECT_FALSE(SceneManager::_isCreated());
    EXPECT_EQ(&SceneManager::Instance(), first);
}

TEST_F(Managers, ThatLastOutliveScenesUntilTheProgramQuits)
{
    LastingManager* made = &LastingManager::Instance();
    EXPECT_EQ(made->Owner()->Name(), "_Temp_LastingManager");
    ChangeScene();
    EXPECT_EQ(&LastingManager::Instance(), made);
    EXPECT_EQ(calls, "a");
    Engine::Quit();
    EXPECT_EQ(calls, "ad");
    EXPECT_FALSE(LastingManager::_isCreated());
    EXPECT_EQ(&LastingManager::Instance(), made); // whoever still asks finds the old one
    EXPECT_EQ(calls, "ad");
}

TEST_F(Managers, AnInactiveOneInTheSceneIsFoundAndNotSetUpTwice)
{
    auto* above = new SceneObject("above");
    above->SetActive(false);
    auto* placed = (new SceneObject("placed", above))->Add<LastingManager>();
    EXPECT_EQ(&LastingManager::Instance(), placed);
    above->SetActive(true);
    // Neither finding the placed manager nor activating its parent calls AwakeSelf. It isn't kept
    // across scenes either, unlike one made on demand.
    EXPECT_EQ(calls, "");
    ChangeScene();
    EXPECT_FALSE(LastingManager::_isCreated());
}

TEST_F(Managers, AreInitialisedOnlyWhenTheyWereMissing)
{
    auto* placed = (new SceneObject("placed"))->Add<Loader>();
    EXPECT_EQ(&Loader::Instance(), placed);
    // Init belongs to creation: a Loader found in the scene is returned without it, and only the
    // one made after its removal gets the single call.
    EXPECT_FALSE(Loader::isInit());
    placed->Owner()->Destroy();
    Loader::Instance();
    EXPECT_TRUE(Loader::isInit());
    EXPECT_EQ(calls, "i");
}

TEST_F(Managers, AskedForWithinTheirOwnInitAnswerTheSameObject)
{
    PlainManager& made = PlainManager::Instance();
    // The object has to be known before Init runs, otherwise the nested request would create
    // another one.
    EXPECT_EQ(made.seen, &made);
    EXPECT_EQ(made.inits, 1);
}
