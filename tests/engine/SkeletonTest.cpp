/*
 * Plays a small two-bone arm written as text and checks where its bones stand and which notices it
 * gives. The fixture's handlers write each started animation in brackets and each event plainly
 * into one string, which Take empties. Play and PlayNext give no notice themselves; it comes while
 * the engine steps, so the tests play first, step next and then look. The last tests run no frames
 * and ask the pose and the text reader directly.
 */
#include "engine/animation/Skeleton.h"
#include "tests/engine/EngineTest.h"

#include <cmath>

namespace
{
// An arm of two bones, each 100 pixels long, which points to the right and can fold.
const char* const Arm = R"(
bone root 0 0
bone upper root 0 0
bone lower upper 100 0
bone tip lower 100 0
slot arm upper lower
slot glove tip alpha 0

animation idle 1
animation wave 1
  lower turn 0:0 even 1:90
  glove alpha 0:1
  event up .25
  event top 1
animation jab .5
  event hit .25
animation poke is jab
)";

class SkeletonTest : public EngineTest
{
protected:
    SkeletonTest()
    {
        figure = (new SceneObject("Figure"))->Add<Skeleton>();
        figure->onStarted = [this](const std::string& name) { told += "[" + name + "] "; };
        figure->onEvent = [this](const std::string& name) { told += name + " "; };
        figure->SetData(std::make_shared<SkeletonData>(Arm, "arm"));
    }
    std::string Take() { return std::exchange(told, {}); }

    // Reads as none once the component is destroyed, which the handler test relies on.
    Ref<Skeleton> figure;
    std::string told;
};

// An empty place fails the match instead of being read.
MATCHER_P2(IsNear, x, y, "") { return arg && std::abs(arg->x - x) < 0.001f && std::abs(arg->y - y) < 0.001f; }
}

TEST_F(SkeletonTest, BonesCarryEachOtherAndGoBackToRest)
{
    EXPECT_THAT(figure->BonePlace("tip"), IsNear(2, 0)); // 100 pixels are one unit of the world
    figure->Play("wave", false);
    Engine::Step(30, 1 / 30.0f);
    // The lower bone has turned by 90 degrees: the tip stands 100 pixels above the elbow at (1,
    // 0).
    EXPECT_THAT(figure->BonePlace("tip"), IsNear(1, 1));
    figure->Rest();
    EXPECT_THAT(figure->BonePlace("tip"), IsNear(2, 0));
    EXPECT_FALSE(figure->BonePlace("nose"));
}

TEST_F(SkeletonTest, TheNextAnimationBeginsWhenTheFirstIsOver)
{
    figure->Play("jab", false);
    figure->PlayNext("wave", true);
    EXPECT_EQ(Take(), "") << "notices come with the frame, so that whoever sets a handler later still hears them";
    Engine::Step(1, 0.3f);
    EXPECT_EQ(Take(), "[jab] hit ");
    Engine::Step(1, 0.5f);
    // 0.3 + 0.5 = 0.8: jab ends at .5 and wave inherits the remaining 0.3, enough to pass its
    // event at .25.
    EXPECT_EQ(Take(), "[wave] up ");
    Engine::Step(1, 0.8f);
    // Wave is at 1.1, so it passed its end and goes on from 0.1; up is due again with the next
    // 0.3.
    EXPECT_EQ(Take(), "top ") << "a repeating animation starts only once";
    Engine::Step(1, 0.3f);
    EXPECT_EQ(Take(), "up ");

    figure->timeScale = 0;
    Engine::Step(10, 1);
    EXPECT_EQ(Take(), "");
}

TEST_F(SkeletonTest, AFinishedAnimationHoldsItsLastMoment)
{
    figure->Play("wave", false);
    Engine::Step(3, 0.8f);
    EXPECT_EQ(Take(), "[wave] up top ");
    EXPECT_THAT(figure->BonePlace("tip"), IsNear(1, 1));
}

TEST_F(SkeletonTest, AHandlerMayPlayAnotherAnimationHideTheFigureOrDestroyIt)
{
    figure->onEvent = [this](const std::string& name) {
        told += name + " ";
        figure->Play("jab", false);
    };
    figure->Play("wave", false);
    // One long step covers both events of wave; the handler swaps the animation at the first, and
    // [jab] is told a frame later.
    Engine::Step(1, 2);
    EXPECT_EQ(Take(), "[wave] up ") << "the rest of the replaced animation is not told";
    Engine::Step(1, 0.1f);
    EXPECT_EQ(Take(), "[jab] ");

    figure->onEvent = [this](const std::string&) { figure->Owner()->SetActive(false); };
    figure->Play("wave", false);
    Engine::Step(2, 2);
    EXPECT_EQ(Take(), "[wave] ");

    figure->Owner()->SetActive(true);
    figure->onStarted = [this](const std::string&) { figure->Owner()->Destroy(); };
    figure->Play("wave", false);
    Engine::Step(2, 2);
    EXPECT_FALSE(figure);
    EXPECT_THAT(faults, testing::IsEmpty());
}

TEST_F(SkeletonTest, AHandlerThatFailsCostsNoLaterNotice)
{
    ExpectError("no target");
    figure->onStarted = [](const std::string&) { throw std::runtime_error("no target"); };
    figure->Play("jab", false);
    Engine::Step(1, 0.3f);
    EXPECT_EQ(Take(), "hit ");
    EXPECT_EQ(faults.size(), 1u);
}

TEST_F(SkeletonTest, OneAnimationCanStandForAnother)
{
    EXPECT_TRUE(figure->Play("poke", false));
    Engine::Step(1, 0.3f);
    // The start is told under the name that was asked for, the event comes from jab.
    EXPECT_EQ(Take(), "[poke] hit ");
    EXPECT_FALSE(figure->Play("dance", false));
    Engine::Step(1, 0.1f);
    EXPECT_EQ(Take(), "");
}

TEST_F(SkeletonTest, APictureOnSeveralBonesBendsWithThem)
{
    const SkeletonData& data = *figure->Data();
    SkeletonPose pose;
    pose.Apply(data, *data.FindAnimation("wave"), 1);
    std::vector<SkeletonPose::Corner> corners;
    // Slot 0 is the arm. The picture reaches from x 0 to 200 and y -10 to 10, so the elbow at 100
    // is in its middle.
    pose.Shape(data, 0, {.x = 100}, {200, 20}, corners);
    const auto at = [&](float u, float v) {
        for (const auto& corner : corners)
            if (std::abs(corner.u - u) < 0.01f && corner.v == v) return std::optional(corner.place);
        return std::optional<Vector2>();
    };
    EXPECT_THAT(at(0, 0), IsNear(0, 10));
    EXPECT_THAT(at(0.2f, 0), IsNear(40, 10)) << "straight before the elbow";
    // (200, 10) lies (100, 10) from the elbow; turned by 90 degrees that is (-10, 100), and from
    // (100, 0) one gets (90, 100), in pixels.
    EXPECT_THAT(at(1, 0), IsNear(90, 100)) << "upright behind it";
}

TEST_F(SkeletonTest, ABrokenLineCostsOnlyItself)
{
    const SkeletonData data("bone root 0 0\nbone arm nobody 0 0\nslot x\nskin blue\n  hat Hats/top 0 0\nanimation idle 1\n  root "
                            "turn 0:0 1:x\n  root x 0:1\n",
        "broken");
    EXPECT_EQ(faults.size(), 4u);
    EXPECT_THAT(faults[0], testing::HasSubstr("broken, line 2"));
    // Two track lines stand under idle and one of them gives a track.
    EXPECT_EQ(data.FindAnimation("idle")->tracks.size(), 1u);
    EXPECT_GE(data.FindSkin("default"), 0) << "every figure has this one";
}

TEST_F(SkeletonTest, ThatIsLikeItselfIsTold)
{
    // One file names itself, the other two name each other; loading must end and keep the file's
    // own bones.
    Write("Skeletons/snake.txt", "like snake\nbone root 0 0\n");
    Write("Skeletons/hen.txt", "bone root 0 0\nlike egg\n");
    Write("Skeletons/egg.txt", "bone shell 0 0\nlike hen\n");
    OpenFolder();
    for (const std::string name : {"snake", "hen"})
    {
        faults.clear();
        EXPECT_EQ(SkeletonData::Load("Skeletons/" + name)->FindBone("root"), 0);
        EXPECT_THAT(faults, testing::Contains(testing::HasSubstr("\"like\""))) << name;
    }
}
