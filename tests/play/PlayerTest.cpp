// The Player himself, on whom all tests of screens rely: he must not get where no finger gets.
#include "engine/templates/Templates.h"
#include "tests/support/PlayTest.h"

using testing::HasSubstr;
using testing::ThrowsMessage;

class ThePlayer : public PlayTest
{
protected:
    // Builds the markup inside the started game before the test's steps run, so that the checks
    // depend on no screen of the game itself.
    void PlayOn(const char* screen, const std::function<void(Player&)>& play)
    {
        setup.scene.clear();
        Play([&](Player& player) {
            Templates::Build(screen, "screen", nullptr);
            play(player);
        });
    }
};

TEST_F(ThePlayer, TouchesOnlyWhatAFingerReaches)
{
    // The first Twin lies in an inactive tab, so touching that name has to pass over it and find
    // the toggle. Lid comes after Under at the same place and covers it, and Last lies 2000 down
    // in a list that is 400 high.
    constexpr char Screen[] = R"(<Canvas>
        <Node name="Tab" active="false"><Button name="Twin"/><Button name="Hidden"/></Node>
        <Toggle name="Twin" at="0 800" size="200 100" whenOn="Tick"><Text name="Tick" text="ticked"/></Toggle>
        <Button name="Under" at="0 600" size="200 100"/>
        <Image name="Lid" sprite="shapes/plain" at="0 600" size="300 200"/>
        <Button name="Outside" at="900 0" size="200 100"/>
        <Scroll name="List" size="600 400">
          <Node name="Content" anchor="top" size="600 3000">
            <Button name="Last" anchor="bottom" at="0 2000" size="600 100"/></Node>
        </Scroll>
      </Canvas>)";
    PlayOn(Screen, [](Player& player) {
        // Compares the reason as well, so that a touch refused for some other cause doesn't pass.
        for (const auto& [node, reason] : {std::pair("Hidden", "is not shown"), {"Under", "is covered by"},
                 {"Outside", "is off the screen"}, {"Last", "is clipped by"}})
            EXPECT_THAT([&] { player.Touch(node); }, ThrowsMessage<std::runtime_error>(HasSubstr(reason)));

        EXPECT_FALSE(player.Sees("=ticked"));
        player.Touch("Twin");
        EXPECT_EQ(player.TextOf("Twin"), "ticked");
        // The same button that was refused above as clipped can be touched once the list has been
        // scrolled to it.
        player.ScrollTo("List/Last");
        EXPECT_TRUE(player.CanTouch("Last"));
    });
}

TEST_F(ThePlayer, TypesIntoTheFieldThatHeHasTouched)
{
    PlayOn(R"(<Canvas><Input name="Field" size="600 100" Label="Text"><Text name="Text"/></Input></Canvas>)", [](Player& player) {
        // No field has been touched yet, so the keys have nowhere to go and the player throws
        // instead of dropping them.
        EXPECT_THROW(player.Type("too early"), std::runtime_error);
        player.Touch("Field");
        player.Type("Maren");
        player.PressKey("Return");
        EXPECT_EQ(player.TextOf("Field"), "Maren");
    });
}
