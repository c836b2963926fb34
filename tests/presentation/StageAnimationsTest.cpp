/*
 * Checks the order in which BattleUIManager runs a clip, a pause and a second clip with actions
 * before, between and after them. Note gives actions that add a letter to done, so the string
 * shows what has run, in which order and how often. The curtain has two clips of one second,
 * "close" and "open", and must be hidden again when a sequence is over.
 */
#include "battle/screen/BattleUIManager.h"
#include "engine/templates/Templates.h"
#include "tests/support/GameTest.h"

namespace
{
class StageSequence : public GameTest
{
protected:
    StageSequence()
    {
        Templates::Build(
            R"(<Canvas><Node is="BattleUIManager" mArrAnimator="Curtain"><Node name="Curtain" is="Animator"/></Node></Canvas>)",
            "screen", nullptr);
        Battle().mArrAnimator[0]->SetData(std::make_shared<ClipSet>("state close 1\nstate open 1", "curtain"));
    }
    static BattleUIManager& Battle() { return BattleUIManager::Instance(); }
    static bool IsCurtainShown() { return GUtil::IsActive(Battle().mArrAnimator[0]); }
    BattleUIManager::Action Note(char letter)
    {
        return [this, letter] { done += letter; };
    }
    void Begin(int animator, const char* first, const char* last)
    {
        Battle().PlayAnimation(1, animator, first, last, Note('s'), Note('m'), Note('e'));
    }

    std::string done;
};
}

TEST_F(StageSequence, RunsItsActionsAroundTheClipsAndNeverWaitsForAMissingOne)
{
    const struct
    {
        int animator;
        const char *first, *last;
        // What has run at 0.5, 1.5, 2.5 and 3.5 seconds. The first clip and the 1 handed to
        // PlayAnimation bring 'm' at about 2, and the second clip brings 'e' a second later.
        // Without the first clip or the animator, both letters are there by 1.5.
        std::vector<std::string> bySecond;
    } cases[] = {{0, "close", "open", {"s", "s", "sm", "sme"}}, {0, "none", "open", {"s", "sme"}},
        {0, "close", "none", {"s", "s", "sme"}}, {-1, "close", "open", {"s", "sme"}}};
    for (const auto& [animator, first, last, bySecond] : cases)
    {
        done.clear();
        Begin(animator, first, last);
        for (const std::string& expected : bySecond)
        {
            // Checks in the middle of each second, away from the moments at which a clip ends.
            Pass(0.5f);
            EXPECT_EQ(done, expected) << first << " " << last;
            Pass(0.5f);
        }
        EXPECT_FALSE(IsCurtainShown());
    }
}

TEST_F(StageSequence, CutOffItRunsWhatIsLeftOnce)
{
    // Cuts during the first clip, before the middle action and during the last clip. What has not
    // yet run follows at once and in order.
    for (const float seconds : {0.5f, 1.5f, 2.5f})
    {
        done.clear();
        Begin(0, "close", "open");
        Pass(seconds);
        Battle().ClearAnimation();
        EXPECT_EQ(done, "sme");
        EXPECT_FALSE(IsCurtainShown());
        // Neither a second call nor the time that passes may run an action again.
        Battle().ClearAnimation();
        Pass(4);
        EXPECT_EQ(done, "sme");
    }
}

TEST_F(StageSequence, AnotherOneTakesItsPlaceAlsoFromWithinItsLastAction)
{
    Begin(0, "close", "open");
    Pass(1.5f);
    // Unlike ClearAnimation, a new sequence drops the actions left over from the old one, so 'm'
    // and 'e' never come. Its last action starts a third, which must survive the end of the
    // second.
    Battle().PlayAnimation(0, 0, "close", Note('1'), [this] { Battle().PlayAnimation(0, "open", Note('2')); });
    Pass(1.5f);
    // "close" has ended after one second and "open" is half way. The curtain would be hidden if
    // the second sequence tidied up after its last action.
    EXPECT_TRUE(IsCurtainShown());
    Pass(4);
    Battle().ClearAnimation();
    EXPECT_EQ(done, "s12");
}
