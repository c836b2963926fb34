/*
 * Checks that the test buttons of Battle change the animation of skeletons in the world and that
 * marker objects follow their bones. View builds a figure with two markers, one tied to a bone
 * that exists and one to a bone that does not. The animation differs only in how far the hand
 * reaches, so the place of the marker tells which one is playing.
 */
#include "presentation/SkeletonViewers.h"
#include "battle/screen/Battle.h"
#include "engine/animation/Skeleton.h"
#include "engine/objects/Canvas.h"
#include "tests/support/OpenEngine.h"

namespace
{
class SkeletonViewing : public OpenEngine
{
protected:
    // In its three animations the hand is 1, 2 and 3 units of the world from the middle.
    template<class Viewer> static Viewer& View(SceneObject* parent)
    {
        auto* object = new SceneObject("figure", parent);
        // Only a figure below a parent, here the canvas, is laid out with a rectangle.
        if (parent) object->MakeRect();
        object->Add<Skeleton>()->SetData(std::make_shared<SkeletonData>(R"(bone root 0 0
bone hand root 0 0
skin default
animation one 1
  hand x 0:100
animation two 1
  hand x 0:200
animation three 1
  hand x 0:300
)",
            "figure"));
        Viewer& viewer = *object->Add<Viewer>();
        viewer.mBone_Find1 = {new SceneObject("on the hand", object), "hand"};
        viewer.mBone_Find2 = {new SceneObject("on nothing", object), "tail"};
        return viewer;
    }
};
}

TEST_F(SkeletonViewing, TheTestButtonsStepThroughTheAnimationsAndMarkersFollowTheirBones)
{
    const SkeletonViewer& inWorld = View<PlaySkeleton>(nullptr);
    const SkeletonViewer& onScreen = View<PlayUISkeleton>((new SceneObject("Canvas"))->Add<Canvas>()->Owner());
    // A viewer that is already gone when the buttons are pressed must not disturb them.
    View<PlaySkeleton>(nullptr).Owner()->Destroy();
    Engine::Step(2);
    Battle buttons;
    buttons.Btn_Test_02();
    // After Btn_Test_02 the first press lands on animation one, and the fourth comes round from
    // three to one again.
    for (const float reach : {1.0f, 2.0f, 3.0f, 1.0f})
    {
        buttons.Btn_Test_01();
        Engine::Step();
        EXPECT_NEAR(inWorld.mBone_Find1.mBone->Position().x, reach, 0.001f);
        // The figure on the canvas keeps the reach of its first animation, 100, whatever the
        // buttons do.
        EXPECT_NEAR(onScreen.mBone_Find1.mBone->Position().x, 100, 0.1f);
    }
    buttons.Btn_Test_03();
    buttons.Btn_Test_04();
    Engine::Step();
    // The marker without a bone has stayed where it was made.
    EXPECT_EQ(inWorld.mBone_Find2.mBone->Position(), Vector3());
}
