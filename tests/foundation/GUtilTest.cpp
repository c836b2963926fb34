/*
 * Runs the GUtil scene helpers on small object trees built by hand, covering missing objects,
 * lookups, copies, reparenting and clearing. Tests create objects through the fixture, attach Part
 * or LastWill where a component is needed, and read reported problems from faults. Ref handles are
 * kept across destruction, because they turn empty when their object goes and so show what was
 * really destroyed.
 */
#include "engine/drawing/Text.h"
#include "scene/GUtil.Objects.h"
#include "tests/support/OpenEngine.h"

using testing::ElementsAre;
using testing::SizeIs;

namespace
{
struct Part : Component
{
    int created = 0;
    void OnCreated() override { created++; }
};

// Clears its parent again from within its own destruction, so that a clear already under way is
// entered a second time.
struct LastWill : Component
{
    void OnDestroyed() override
    {
        GUtil::Clear(Owner()->Parent());
        GUtil::SafeDestroyChildAll(Owner()->Parent());
    }
};

class SceneHelpers : public OpenEngine
{
protected:
    SceneObject* New(const std::string& name, SceneObject* parent = nullptr) { return new SceneObject(name, parent); }
};
}

TEST_F(SceneHelpers, AMissingObjectIsNoFailure)
{
    // The handle outlives its object, so every helper below receives a reference that has become
    // empty and must treat it like null, without reporting a fault.
    Ref<Part> gone = New("part")->Add<Part>();
    gone->Owner()->Destroy();
    GUtil::SetActive(gone, false);
    GUtil::SetParent(gone, nullptr);
    GUtil::SafeDestroy(gone);
    EXPECT_FALSE(GUtil::IsActive(gone));
    EXPECT_FALSE(GUtil::IsActiveInHierarchy(nullptr));
    EXPECT_EQ(GUtil::TryGetChild(gone, "a"), nullptr);
    EXPECT_EQ(GUtil::GetOrAddComponent<Part>(gone), nullptr);
    EXPECT_THAT(faults, SizeIs(0));

    SceneObject* box = New("box");
    GUtil::SetActive(box, "a/b", false);
    EXPECT_THAT(faults, ElementsAre("======(!) NO OBJ : obj(box), a/b"));
    GUtil::GetChild<Part>(box, true);
    // With an empty object name the message says obj(null), and it shows no path when that is
    // empty too.
    GUtil::Warning_NoObj("", "", "");
    EXPECT_EQ(faults.back(), "======(!) NO OBJ : obj(null)");
}

TEST_F(SceneHelpers, ObjectsAreFoundByPathNameAndComponent)
{
    SceneObject* box = New("box");
    SceneObject* lid = New("lid", box);
    SceneObject* knob = New("knob", lid);
    Part* part = knob->Add<Part>();
    lid->SetActive(false);
    EXPECT_EQ(GUtil::GetChild(box, "lid/knob"), knob);
    EXPECT_EQ(GUtil::GetChildByName(box, "knob"), knob);
    // The search by name begins with the object itself, not with its children.
    EXPECT_EQ(GUtil::GetChildByName(box, "box"), box);
    EXPECT_EQ(GUtil::GetChild<Part>(box, "lid/knob"), part);
    // The flag says whether inactive objects count. The knob is active itself but lies under a lid
    // that is off, so only true finds it.
    EXPECT_EQ(GUtil::TryGetChild<Part>(box, true), part);
    EXPECT_EQ(GUtil::TryGetChild<Part>(box, false), nullptr);
    EXPECT_EQ(GUtil::TryGlobalFindByName("knob", false), nullptr);
    EXPECT_EQ(GUtil::TryGlobalFindByName("knob", true), knob);
    EXPECT_EQ(GUtil::TryGlobalFind<Part>(true), part);
    EXPECT_EQ(GUtil::GetParentCommponent<Part>(New("below", knob)), part);
    EXPECT_TRUE(GUtil::IsActive(knob));
    EXPECT_FALSE(GUtil::IsActiveInHierarchy(knob));
}

TEST_F(SceneHelpers, ACopyTakesItsPlaceUnderItsParent)
{
    SceneObject* original = New("piece");
    original->Add<Part>();
    original->SetPosition({5, 5});
    original->SetRotation(90);
    original->SetScale({2, 2, 2});
    SceneObject* parent = New("parent");
    parent->SetLayer(7);
    parent->SetPosition({100, 0});
    SceneObject* reset = GUtil::AddChildTemplate(parent, original, "reset", false);
    SceneObject* kept = GUtil::AddChildTemplate(parent, original, "kept", true);
    EXPECT_EQ(reset->WorldPosition().x, 100);
    // Each sum checks two values at once: a reset copy has rotation 0 and scale 1, giving 1, and a
    // kept one has 90 and 2, giving 92.
    EXPECT_EQ(reset->Rotation() + reset->Scale().x, 1);
    EXPECT_EQ(kept->Rotation() + kept->Scale().x, 92);
    EXPECT_EQ(kept->Layer(), 7);
    EXPECT_EQ(kept->Name(), "kept");
    // The original has no Text, so the result is null and no stray copy may stay behind: the
    // parent still has two children.
    EXPECT_EQ(GUtil::AddChildTemplate<Text>(parent, original, "none", false), nullptr);
    EXPECT_THAT(parent->Children(), SizeIs(2));

    GUtil::SetParentWorld(original, parent);
    // The world position survives the move under a parent at 100, while the layer is taken from
    // the new parent.
    EXPECT_EQ(original->WorldPosition().x, 5);
    EXPECT_EQ(original->Layer(), 7);
}

TEST_F(SceneHelpers, EverythingBelowAnObjectCanBeCleared)
{
    SceneObject* box = New("box");
    std::vector<Ref<SceneObject>> all;
    for (int i = 0; i < 3; i++)
    {
        all.push_back(New("child", box));
        all.push_back(New("below", all.back().Get()));
        // Only the middle grandchild stays active, so the walk must also visit inactive objects to
        // reach 7: the box, three children and three below them.
        all.back()->SetActive(i == 1);
    }
    int walked = 0;
    GUtil::RunOnChildrenRecursive(box, [&](SceneObject&) { walked++; });
    EXPECT_EQ(walked, 7);
    GUtil::Remove(box, all[1]); // not a direct child
    EXPECT_TRUE(all[1]);
    GUtil::Clear(box);
    EXPECT_THAT(box->Children(), SizeIs(0));
    EXPECT_TRUE(std::none_of(all.begin(), all.end(), [](const Ref<SceneObject>& object) { return bool(object); }));
}

TEST_F(SceneHelpers, ADyingObjectMayClearItsParent)
{
    SceneObject* box = New("box");
    // The first child to die clears the box while the outer clear is still running, so the list of
    // children changes under it.
    for (int i = 0; i < 3; i++) New("child", box)->Add<LastWill>();
    GUtil::Clear(box);
    EXPECT_THAT(box->Children(), SizeIs(0));
}
