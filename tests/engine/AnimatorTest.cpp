/*
 * Plays clips written as text on a small tree of nodes and checks states, values, calls and
 * clocks. The fixture builds the tree, adds the listener and then the animator, and hands over the
 * clips last, since the first state shows at once. Tests change state by trigger, condition or
 * name, move time on with Engine::Step and read the nodes. Values for y are offsets from where the
 * node rests, here 20, so a key of -100 shows as -80.
 */
#include "engine/animation/Animator.h"
#include "engine/objects/Canvas.h"
#include "tests/engine/EngineTest.h"

#include <cmath>

namespace
{
// Keys are written as time:value, and "even" moves steadily to the next one. The dot is the
// animator's own node. A state may name its length, the trigger or condition that starts it, where
// it may start from and what follows.
const char* const Panel = R"(
state closed
  . y 0:-100
state open 1 on Open
  . y 0:-100 even 1:0
  Title alpha 0:0 even 1:1
  call Told(half) .5
  call Told(open) 1
state close .5 on Close from open then closed
  . y 0:0 even .5:-100
state glow .2 repeat if Shining
  Title size 0:2
)";

class Listener : public Component
{
public:
    // Static, so a test can reach them without the component. They outlive a test, which is why
    // the fixture clears them.
    inline static std::string heard;
    inline static std::function<void()> then;
    void Told(const std::string& what)
    {
        heard += what + " ";
        if (then) then();
    }
    CALLS(Told)
};
COMPONENTS(Listener)

class AnimatorTest : public EngineTest
{
protected:
    AnimatorTest()
    {
        object = new SceneObject("Panel", (new SceneObject("Canvas"))->Add<Canvas>()->Owner());
        object->SetRect({.anchoredPosition = {10, 20}, .sizeDelta = {100, 100}});
        // Title sits below another node, so clips have to find it deeper than among the direct
        // children.
        title = new SceneObject("Title", new SceneObject("Box", object.Get()));
        object->Add<Listener>();
        Listener::heard.clear();
        Listener::then = nullptr;
        panel = object->Add<Animator>();
        panel->SetData(std::make_shared<ClipSet>(Panel, "panel"));
    }
    float Y() const { return object->GetRect().anchoredPosition.y; }

    Ref<SceneObject> object, title;
    Ref<Animator> panel;
};
}

TEST_F(AnimatorTest, ATriggerTakesEffectWithTheNextFrame)
{
    EXPECT_FLOAT_EQ(Y(), -80) << "the first state shows at once";
    panel->Trigger("Open");
    EXPECT_EQ(panel->State(), "closed") << "whoever asks for the length now still gets the old state's";
    Engine::Step(1, 0.25f);
    EXPECT_EQ(panel->State(), "open");
    EXPECT_FLOAT_EQ(panel->Length(), 1);
    // A quarter of the way: 20 - 75.
    EXPECT_FLOAT_EQ(Y(), -55);
    EXPECT_FLOAT_EQ(title->Alpha(), 0.25f);
    EXPECT_FLOAT_EQ(object->GetRect().anchoredPosition.x, 10);
    Engine::Step(4, 0.25f);
    EXPECT_FLOAT_EQ(Y(), 20);
    // Each call came once, although time ran on past the end of the state.
    EXPECT_EQ(Listener::heard, "half open ");

    panel->Trigger("Close");
    Engine::Step(3, 0.25f);
    EXPECT_EQ(panel->State(), "closed");
    panel->Trigger("Close"); // only from open
    Engine::Step(2, 0.25f);
    EXPECT_EQ(panel->State(), "closed");
    EXPECT_THAT(faults, testing::IsEmpty());
}

TEST_F(AnimatorTest, AskingForTheStateThatPlaysLeavesItAlone)
{
    panel->Play("open");
    Engine::Step(1, 0.5f);
    // Neither call starts the state again: half way is still 20 - 50. Replay does, and without
    // waiting for a frame.
    panel->Play("open");
    panel->Play();
    EXPECT_FLOAT_EQ(Y(), -30);
    panel->Replay();
    EXPECT_FLOAT_EQ(Y(), -80);
    panel->Play("nowhere");
    EXPECT_EQ(panel->State(), "open");
    // An unknown name is reported as a fault and leaves the playing state in place.
    EXPECT_EQ(faults.size(), 1u);
}

TEST_F(AnimatorTest, ItBeginsAnewWithItsObjectAndGoesOnWhenItWasOnlySwitchedOff)
{
    panel->Play("open");
    Engine::Step(1, 0.5f);
    panel->SetEnabled(false);
    Engine::Step(1, 0.5f);
    EXPECT_FLOAT_EQ(Y(), -30);
    panel->SetEnabled(true);
    EXPECT_EQ(panel->State(), "open");

    // Hiding the object differs from switching off the component: the animator returns to its
    // first state.
    object->SetActive(false);
    object->SetActive(true);
    EXPECT_EQ(panel->State(), "closed");
    EXPECT_FLOAT_EQ(Y(), -80);
    EXPECT_FLOAT_EQ(title->Alpha(), 1) << "what the last state has faded is back";
    EXPECT_FLOAT_EQ(panel->Length("open"), 1);
}

TEST_F(AnimatorTest, ItCountsFromWhereOthersHaveMovedTheNode)
{
    panel->Play("open");
    Engine::Step(1, 0.5f);
    object->SetRect({.anchoredPosition = {10, 300}, .sizeDelta = {100, 100}}); // as a layout would
    // The animator takes 300 as the new resting place. The clip ends with an offset of 0, so the
    // node stays there instead of jumping back to 20.
    Engine::Step(2, 0.5f);
    EXPECT_FLOAT_EQ(Y(), 300);
}

TEST_F(AnimatorTest, ACallMayHideOrDestroyTheAnimator)
{
    Listener::then = [this] { object->SetActive(false); };
    panel->Play("open");
    // One step of 2 s passes both calls, but the first hides the object, so the second must not
    // come.
    Engine::Step(2, 2);
    EXPECT_EQ(Listener::heard, "half ");

    Listener::then = [this] { object->Destroy(); };
    object->SetActive(true);
    panel->Play("open");
    Engine::Step(2, 2);
    EXPECT_EQ(Listener::heard, "half half ");
    // The reference turns empty with the object, and the animator has to stop in the middle of its
    // own update.
    EXPECT_FALSE(panel);
    EXPECT_THAT(faults, testing::IsEmpty());
}

TEST_F(AnimatorTest, ConditionsAndClocks)
{
    panel->Set("Shining", true);
    Engine::Step();
    EXPECT_EQ(panel->State(), "glow");
    EXPECT_FLOAT_EQ(title->Scale().x, 2);

    panel->Set("Shining", false);
    panel->Play("open");
    // The next step moves only the unscaled clock, so the clip waits until isUnscaled is set.
    Time::SetScale(0);
    Engine::Step(1, 0.5f);
    EXPECT_FLOAT_EQ(Y(), -80) << "the game stands still";
    panel->isUnscaled = true;
    Engine::Step(1, 0.5f);
    EXPECT_FLOAT_EQ(Y(), -30);
}

TEST_F(AnimatorTest, AStateCanSwitchAConditionSoThatAClickFoldsWhatATriggerHasOpened)
{
    // The trigger enters "new", which sets Show and leads to "unfolded". Once Show is cleared,
    // "refolded" may start and leads back to "folded". Without setting Show, "new" would open a
    // state that closes again at once.
    panel->SetData(std::make_shared<ClipSet>(
        "state folded\nstate unfolded from folded if Show\nstate refolded from unfolded unless Show then folded\n"
        "state new .1 on Open sets Show then unfolded\n",
        "notice"));
    panel->Trigger("Open");
    Engine::Step(5, 0.1f);
    EXPECT_EQ(panel->State(), "unfolded");
    panel->Set("Show", !panel->Get("Show"));
    Engine::Step(2, 0.1f);
    EXPECT_EQ(panel->State(), "folded");
}

TEST_F(AnimatorTest, AStateShowsItsLastKeysBeforeTheNextBegins)
{
    panel->SetData(std::make_shared<ClipSet>("state go .3 then rest\n  . y 0:50 even .3:0\nstate rest\n", "test"));
    // The steps reach 0.25 and then 0.375, past the key at 0.3. At 0.25 the offset is still about
    // 8.3, so the last key has to be applied on leaving, as "rest" says nothing about y.
    Engine::Step(3, 0.125f);
    EXPECT_EQ(panel->State(), "rest");
    EXPECT_FLOAT_EQ(Y(), 20);
}

TEST_F(AnimatorTest, ANodeThatAClipSwitchesOnMayChooseAnotherState)
{
    Witness* flash = Witness::New("Flash", object.Get());
    flash->Owner()->SetName("Flash");
    // It has to be off before the clips are set, so that the clip is what switches it on.
    flash->Owner()->SetActive(false);
    flash->then = [&](char hook) {
        if (hook == 'E') panel->Play("other");
    };
    panel->SetData(std::make_shared<ClipSet>(
        "state go 1\n  Flash active 0:0 jump .1:1\n  . x 0:0 even 1:99\n  . y 0:0 even 1:99\nstate other\n  . y 0:5\n", "test"));
    // At 0.1 the clip switches Flash on, and Flash chooses "other" while the clip is still being
    // applied. The remaining lines of "go" must not follow, or y would be 20 + 19.8 instead of 20
    // + 5.
    Engine::Step(1, 0.2f);
    EXPECT_EQ(panel->State(), "other");
    EXPECT_FLOAT_EQ(Y(), 25);
}
