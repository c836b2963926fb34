// Which hooks run when, also when they change what is running.
#include "tests/engine/EngineTest.h"

#include <unordered_map>

using testing::ElementsAre;
using Hooks = EngineTest;

TEST_F(Hooks, FollowTheirOrder)
{
    Witness* a = Witness::New("a");
    EXPECT_EQ(Witness::Take(), "aC aE ");
    Engine::Step(2, 0.01f);
    // The first frame's S comes right before its f, and the second frame has no S.
    EXPECT_EQ(Witness::Take(), "aS af af ");
    a->Owner()->SetActive(false);
    a->Owner()->SetActive(false);
    Engine::Step();
    a->Owner()->SetActive(true);
    EXPECT_EQ(Witness::Take(), "aD aE ");
    a->SetEnabled(false);
    EXPECT_FALSE(a->IsActiveAndEnabled());
    EXPECT_TRUE(a->Owner()->IsActiveInHierarchy());
    Engine::Step();
    a->Owner()->Destroy();
    // The D belongs to SetEnabled(). Destroying a component that is already disabled adds just the
    // X.
    EXPECT_EQ(Witness::Take(), "aD aX ");
}

TEST_F(Hooks, OfAHiddenObjectWaitUntilItIsShown)
{
    SceneObject* cupboard = new SceneObject("cupboard");
    cupboard->SetActive(false);
    Witness* a = Witness::New("a", cupboard);
    Witness* b = Witness::New("b", cupboard);
    Engine::Step();
    EXPECT_TRUE(a->Owner()->IsActive());
    EXPECT_FALSE(a->Owner()->IsActiveInHierarchy());
    // Its hooks never began, as the cupboard was hidden all along, so there is no D or X to answer
    // them.
    b->Owner()->Destroy(); // never lived
    EXPECT_EQ(Witness::Take(), "");
    cupboard->SetActive(true);
    Engine::Step();
    EXPECT_EQ(Witness::Take(), "aC aE aS af ");
}

TEST_F(Hooks, AnObjectMayDestroyItselfAndEveryReferenceReadsNone)
{
    Witness* a = Witness::New("a");
    const Ref<SceneObject> object = a->Owner(), another = object;
    // The reference is a key here, so its hash and its equality must outlast the object. Otherwise
    // the 7 could not be found again below.
    std::unordered_map<Ref<SceneObject>, int> counts{{object, 7}};
    a->then = [a](char hook) {
        if (hook == 'f') a->Owner()->Destroy();
    };
    Engine::Step();
    EXPECT_EQ(Witness::Take(), "aC aE aS af aD aX ");
    Witness::New("newcomer"); // takes its place in memory

    EXPECT_FALSE(object);
    EXPECT_EQ(object, nullptr);
    EXPECT_EQ(object, another);
    EXPECT_EQ(counts[another], 7);
    EXPECT_THROW(object->Name(), NoObject);
}

TEST_F(Hooks, AnObjectMayHideCopyAndDestroyInItsOwnCalls)
{
    SceneObject* box = new SceneObject("box");
    box->SetActive(false);
    Witness* a = Witness::New("a", box);
    Witness* b = Witness::New("b", box);
    a->then = [&](char hook) {
        // Hides the box halfway through showing it: a gets its D at once, and b, whose turn had
        // not come, is not even created.
        if (hook == 'E') box->SetActive(false); // while it is being shown
    };
    box->SetActive(true);
    EXPECT_EQ(Witness::Take(), "aC aE aD ");
    EXPECT_FALSE(b->IsActiveAndEnabled());

    a->then = [&](char hook) {
        if (hook != 'f') return;
        a->then = nullptr;
        SceneObject* copy = a->Owner()->Copy(nullptr); // runs its hooks at once
        copy->Destroy();
        box->Destroy();
    };
    box->SetActive(true);
    Engine::Step();
    // After af come the four hooks of the copy, which lives and ends within the call. Then the box
    // goes: both are disabled before either is destroyed, and b gets no f because its turn was
    // still to come.
    EXPECT_EQ(Witness::Take(), "aE bC bE aS bS af aC aE aD aX aD bD aX bX ");
    EXPECT_TRUE(Engine::TopObjects().empty());
}

TEST_F(Hooks, AChildMayDestroyItsParentWhileItGoes)
{
    Witness* parent = Witness::New("p");
    Witness* child = Witness::New("c", parent->Owner());
    child->then = [&](char hook) {
        // The parent goes, with the child still below it, in the middle of the child's own end.
        // The parent finishes first, and the child must still get its X just once.
        if (hook == 'D') parent->Owner()->Destroy();
    };
    child->Owner()->Destroy();
    Engine::Step();
    EXPECT_EQ(Witness::Take(), "pC pE cC cE cD pD pX cX ");
    EXPECT_TRUE(Engine::TopObjects().empty());
}

TEST_F(Hooks, AFailureEndsOnlyThatCall)
{
    ExpectError("out of arrows");
    Witness* a = Witness::New("a");
    Witness::New("b");
    // Set after New(), so C and E pass quietly. S and f both throw, which makes two faults: a
    // failed S does not keep f from coming, nor b from having its turn.
    a->then = [](char) { throw std::runtime_error("out of arrows"); };
    Engine::Step();
    EXPECT_EQ(Witness::Take(), "aC aE bC bE aS bS af bf ");
    EXPECT_THAT(faults, ElementsAre("a: out of arrows", "a: out of arrows"));
}

TEST_F(Hooks, CallsComeInTheOrderOfCreationWhateverWasSwitchedOffMeanwhile)
{
    Witness* a = Witness::New("a");
    Witness* b = Witness::New("b");
    Witness::New("c");
    Engine::Step();
    a->SetEnabled(false);
    Engine::Step();
    a->SetEnabled(true);
    // Neither being switched on again nor a new place among the siblings may move a component in
    // the order of calls.
    b->Owner()->SetSiblingIndex(2);
    Witness::Take();
    Engine::Step();
    EXPECT_EQ(Witness::Take(), "af bf cf ");
}

TEST_F(Hooks, ACopyPointsIntoItselfAndStartsAfresh)
{
    Witness* a = Witness::New("a");
    Witness* b = Witness::New("b", a->Owner());
    SceneObject* outside = new SceneObject("outside");
    a->other = b->Owner();
    a->friends = {b, nullptr, a};
    a->then = [](char) {};
    b->other = outside;
    b->Owner()->SetPosition({3, 4});
    b->Owner()->SetActive(false);
    Witness::Take();

    const SceneObject* copy = a->Owner()->Copy(nullptr);
    // The copy of b is switched off like b itself, so it stays silent.
    EXPECT_EQ(Witness::Take(), "aC aE ");
    auto* copiedA = copy->Get<Witness>();
    auto* copiedB = copy->GetBelow<Witness>()->friends[0].Get();
    ASSERT_EQ(copiedB, copy->Child(0)->Get<Witness>());
    EXPECT_EQ(copiedA->other.Get(), copy->Child(0));
    // References to objects inside the copied tree are turned to their copies, and an empty one
    // stays empty. The one to "outside" is kept as it is. `then` is not among the FIELDS and is
    // not taken over.
    EXPECT_THAT(copiedA->friends, ElementsAre(copiedB, nullptr, copiedA));
    EXPECT_FALSE(copiedA->then);
    EXPECT_EQ(copiedB->other.Get(), outside);
    EXPECT_EQ(copy->Child(0)->Position(), Vector3(3, 4));
}
