// A visit to each mode, touch by touch: what is heard, and what the statistics are told.
#include "base/Text.h"
#include "engine/system/Audio.h"
#include "platform/local/EventLog.h"
#include "tests/modes/ModePlay.h"

using namespace ModePlay;
using Visits = PlayTest;

namespace
{
// One touch and what must follow it, as a single text: first the sounds in the order in which they
// were played, then the menu reports as "name:number".
struct VisitStep
{
    std::string touched, noticed;    // in the seconds after it
    std::function<void()> instead{}; // of a touch
};

// Runs the steps one after another on the same screens, so each step relies on where the one
// before has led. A step that goes wrong usually makes the later ones fail too.
void Visit(Player& player, const std::vector<VisitStep>& steps)
{
    std::string noticed;
    Audio::SetListener([&](const std::string& name, float) {
        // Clicks, coins and everything that is neither ui_ nor bgm_ are left out, as their number
        // depends on the fight. "ui_button" and "bgm_dake" stay in.
        const bool isOfFingerOrFight =
            name == "ui_click" || name == "ui_coin" || !(name.starts_with("ui_") || name.starts_with("bgm_"));
        if (!isOfFingerOrFight) noticed += name + " ";
    });
    Battles().mIsNoDeadOwn = Battles().mIsNoDeadOther = true; // no stage and no boss ends by itself
    player.Touch("TogBtn/Adventure");
    player.Wait(1);
    for (const VisitStep& step : steps)
    {
        // Both records are emptied before the touch, so that late sounds of an earlier step are
        // not blamed on this one.
        noticed.clear();
        LocalPlatform::ForgetReports();
        // When there is something to do instead, the touched text is only a name for the failure
        // message.
        step.instead ? step.instead() : player.Touch(step.touched);
        player.Wait(3);
        for (const ReportedEvent& event : LocalPlatform::Reported())
            if (event.name.ends_with("_menu")) noticed += Format("{0}:{1} ", event.name, event.values.at("Event"));
        EXPECT_EQ(Trim(noticed), step.noticed) << step.touched;
    }
    // The listener refers to a local text, so it has to be taken off before this method returns.
    Audio::SetListener({});
}
}

TEST_F(Visits, ToTheCatacomb)
{
    Play(Veteran("{'vip_point':5500,'cata_ticket':[0,0,1,0]}"), [](Player& player) {
        // Touching a chosen hero again sends him back to rest, hence the second sound on the same
        // slot. The last two steps go in once more and skip the fight, which is possible after the
        // first run.
        Visit(player,
            {
                {"btn_Contents_02", "ui_button adventure_menu:2"},
                {"Grade3/Enter", "ui_button"},
                {"enterButton_", "ui_button bgm_catacom"},
                {"DeckHeroes/GridSpecialCardSlot_1", "ui_button"},
                {"DeckHeroes/GridSpecialCardSlot_1", "ui_button ui_hero_rest"},
                {"removeAllButton_", "ui_button ui_hero_rest"},
                {"DeckHeroes/GridSpecialCardSlot_2", "ui_button"},
                {"gameStartButton_", "ui_button"},
                {"a boss falls", "ui_clear", [] { Lanes().ShownLane().SetAllDead(1); }},
                {"the deck falls", "ui_battle_success ui_reward", Wipe},
                {"Btn_Ok", "ui_button bgm_stage01 stage_menu:12 adventure_menu:2"},
                {"Grade3/Enter", "ui_button"},
                {"skipButton_", "ui_button ui_reward"},
            });
    });
}

TEST_F(Visits, ToTheRaid)
{
    Play(Veteran(), [](Player& player) {
        // Back is no touch, so it is a step with an action of its own, used after each of the
        // three windows.
        const VisitStep back{"back", "", [&] { player.Back(); }};
        Visit(player,
            {
                {"btn_Contents_03", "ui_button adventure_menu:3"},
                {"darkCrackBossInfo_", "ui_button dark_crack_menu:1"},
                back,
                {"darkCrackRewardInfo_", "ui_button dark_crack_menu:2"},
                back,
                {"darkCrackRecord_", "ui_button dark_crack_menu:4"},
                back,
                {"darkCrackEnter_", "ui_button bgm_dake dark_crack_menu:3"},
                {"DeckHeroes/GridSpecialCardSlot_1", "ui_button"},
                {"removeAllButton_", "ui_button ui_hero_rest"},
                {"DeckHeroes/GridSpecialCardSlot_2", "ui_button"},
                {"gameStartButton_", "ui_button"},
                {"the deck falls", "ui_battle_success", Wipe},
                {"Btn_Ok", "ui_button bgm_stage01 stage_menu:12 adventure_menu:3"},
            });
    });
}

TEST_F(Visits, ToTheDispatches)
{
    Play(Veteran("{'vip_point':9500}"), [](Player& player) {
        // Three fixed dispatches make the rows known in advance.
        player.Order("{'gsn':'1','set':{'explore':[{'group':1,'id':6},{'group':2,'id':7},{'group':3,'id':13}]}}");
        // The first row is sent by hand and the others together. 3601 seconds is just over the
        // hour they take; then the first is claimed alone, so ClaimAll still has something to
        // bring.
        Visit(player,
            {
                {"btn_Contents_01", "ui_button adventure_menu:1"},
                {"AdventureListItem_0/itemButton_", "ui_button"},
                {"dispatchBtn_", "ui_button"}, // nobody is chosen
                {"autoSetBtn_", "ui_button"},
                {"dispatchBtn_", "ui_button ui_exploration"},
                {"SetAll", "ui_button"},
                {"SendAll", "ui_button"},
                {"an hour passes", "", [&] { player.MoveClock(3601); }},
                {"AdventureListItem_0/GetButton_", "ui_button ui_reward"},
                {"PopupRewards/Btn_Ok", "ui_button"},
                {"ClaimAll", "ui_button ui_reward"},
            });
    });
}
