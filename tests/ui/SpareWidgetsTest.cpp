// The widgets that no screen of the game uses so far.
#include "engine/templates/Templates.h"
#include "features/offers/PopupAd.h"
#include "tests/support/OpenEngine.h"
#include "ui/widgets/CustomInputModule.h"
#include "ui/widgets/ScrollViewController.h"
#include "ui/widgets/ShowRectTransform.h"
#include "ui/widgets/Toggles.h"

#include <numeric>

namespace
{
// Keeps the last number it was given; -1 marks a row never filled and equals none of the numbers 0
// to 999 in the list.
struct NumberRow : ScrollViewCell<int>
{
    int shown = -1;
    void UpdateContent(const int& number) override { shown = number; }
};

struct NumberList : ScrollViewController<int>
{
    float CellHeightAtIndex(int) const override { return 100; }
};

// A type of its own below Canvas, so that a test can tell a match of the exact type from one that
// takes derived types too.
struct OtherCanvas : Canvas
{
};
COMPONENTS(NumberRow, NumberList)

class SpareWidgets : public OpenEngine
{
protected:
    SceneObject& Build(const char* xml) { return *Templates::Build(xml, "spare", canvas); }
    SceneObject* canvas = (new SceneObject("Canvas"))->Add<OtherCanvas>()->Owner();
};
}

TEST_F(SpareWidgets, ThreeStepsGrowOneAfterTheOther)
{
    SceneObject& screen = Build(R"(<Node is="ShowRectTransform">
        <StepFirst ArrTrans="Bar" isXScale="true" Time="1"/>
        <StepMiddle ArrTrans="Card, Scroll View" isXScale="true" isYScale="true" Time="1" ease="QuadEaseIn"/>
        <StepEnd ArrTrans="Note" Time="1"/>
        <Node name="Bar"/><Node name="Card"/><Node name="Scroll View"/><Node name="Note"/></Node>)");
    auto& show = *screen.Get<ShowRectTransform>();
    int ends = 0;
    show.Hide();
    EXPECT_TRUE(screen.Find("Note")->IsActive());
    show.Play([&] { ends++; });
    Pass(0.5);
    // Half of Bar's one second has gone, and without an ease half of the width is there.
    EXPECT_NEAR(screen.Find("Bar")->Scale().x, 0.5f, 0.05f);
    EXPECT_EQ(screen.Find("Bar")->Scale().y, 1);
    EXPECT_FALSE(screen.Find("Card")->IsActive());
    Pass(1);
    // 1.5 seconds in, the middle step is half done, and QuadEaseIn makes 0.5 * 0.5 = 0.25 of that.
    EXPECT_NEAR(screen.Find("Card")->Scale().y, 0.25f, 0.05f);
    EXPECT_EQ(screen.Find("Scroll View")->Scale().y, 1);
    Pass(1.7);
    EXPECT_EQ(ends, 1);

    // With no time for the middle step the second run does not report its end: ends is still 1
    // after 4 seconds.
    show.StepMiddle.Time = 0;
    show.Play([&] { ends++; });
    Pass(4);
    EXPECT_EQ(ends, 1);
}

TEST_F(SpareWidgets, AListOfStepsThatIsPlayedAgainForgetsTheFirstRun)
{
    SceneObject& screen = Build(R"(<Node is="ShowRectTransformAction">
        <StepAction ArrTrans="One" isYScale="true" Time="1"/><StepAction ArrTrans="Two" isYScale="true" Time="1"/>
        <Node name="One"/><Node name="Two"/></Node>)");
    auto& show = *screen.Get<ShowRectTransformAction>();
    std::string ended;
    show.Hide();
    show.Play([&] { ended += "old"; });
    Pass(0.6);
    // Starts over at 0.6 seconds. At the next check the first run would be 1.2 seconds old and
    // have Two on show, while the second, at 0.6, is still busy with One.
    show.Play([&] { ended += "new"; });
    Pass(0.6);
    EXPECT_FALSE(screen.Find("Two")->IsActive());
    Pass(0.6);
    EXPECT_TRUE(screen.Find("Two")->IsActive());
    EXPECT_EQ(ended, "new");
}

TEST_F(SpareWidgets, AFingerTellsWhatItIsOnAndOnWhichKindOfCanvas)
{
    SceneObject& square = Build(R"(<Button size="200 200"/>)");
    Touches::Press({540, 960});
    Engine::Step();
    EXPECT_EQ(CustomInputModule::GetPointerData(0).hit.Get(), &square);
    // false asks for the exact type, true takes derived ones too, so OtherCanvas passes as a
    // Canvas only with true. Finger 1 is not down and is over nothing.
    EXPECT_TRUE(CustomInputModule::IsPointerOverObject<OtherCanvas>(0, false));
    EXPECT_TRUE(CustomInputModule::IsPointerOverObject<Canvas>(0, true));
    EXPECT_FALSE(CustomInputModule::IsPointerOverObject<Canvas>(0, false));
    EXPECT_FALSE(CustomInputModule::IsPointerOverObject<Canvas>(1, true));
}

TEST_F(SpareWidgets, AFewRowsShowALongListWhereverItIsScrolled)
{
    SceneObject& window = Build(R"(<Scroll is="NumberList" size="400 250" padding="0 0 0 10" cellBase="Content/Row">
        <Node name="Content"><Node name="Row" is="NumberRow" anchor="top" size="400 50"/></Node></Scroll>)");
    auto& list = *window.Get<NumberList>();
    Engine::Step(2);
    list.UpdateContents();
    EXPECT_EQ(window.Find("Content")->Size().y, 10);

    list.tableData.resize(1000);
    std::iota(list.tableData.begin(), list.tableData.end(), 0);
    list.UpdateContents();
    // Place 1 is the top and 0 the end. At the top the window shows 250, so row 2, which starts at
    // 10 + 2 * 104 = 218, is just in sight. The last place returns to the top, where the first
    // numbers must show again.
    for (const auto& [place, seen] : {std::pair{1.0f, 2}, {0.5f, 500}, {0.0f, 999}, {0.25f, 749}, {1.0f, 0}})
    {
        list.CachedScrollRect()->SetPlace({0, place});
        Engine::Step(2);
        const auto rows = window.GetAllBelow<NumberRow>(false);
        // A window of 250 touches at most four rows that lie 104 apart, the first and the last of
        // them cut off.
        EXPECT_LE(rows.size(), 4u);
        EXPECT_EQ(std::ranges::count(rows, seen, &NumberRow::shown), 1) << place;
        for (const NumberRow* row : rows) EXPECT_NEAR(row->Top().y, float(-10 - 104 * row->shown), 0.1f);
    }
}

TEST_F(SpareWidgets, AToggleShowsOneGroupOrTheOtherAndSaysWhich)
{
    SceneObject& screen = Build(R"(<Toggle is="Toggles, ToggleText" ArrGoShow="Sun, Birds" ArrGoHide="Moon">
        <Node name="Sun"/><Node name="Birds"/><Node name="Moon"/><Text name="Label" text="Night"/></Toggle>)");
    screen.Get<ToggleText>()->mStr_On = "Day";
    // The active children in their order, then the text of the label. Label is in neither group,
    // so its name is there in both states.
    const auto seen = [&] {
        std::string names;
        for (const SceneObject* child : screen.Children())
            if (child->IsActive()) names += child->Name() + " ";
        return names + screen.GetBelow<Text>()->text;
    };
    EXPECT_EQ(seen(), "Moon Label Night");
    screen.Get<Toggle>()->SetOn(true);
    EXPECT_EQ(seen(), "Sun Birds Label Day");
    screen.Get<Toggle>()->SetOn(false);
    EXPECT_EQ(seen(), "Moon Label Night");
}

TEST_F(SpareWidgets, TheMessageOfAnAdvertRestsAndWobblesInTurn)
{
    SceneObject& message = *Build(R"(<Node is="PopupAd"><Text name="mTxt_Message" text="Watch!"/></Node>)").Find("mTxt_Message");
    const auto swing = [&](double seconds) { // the widest one in that time
        float widest = 0;
        for (int frame = 0; frame < seconds * 60; frame++)
        {
            Engine::Step();
            widest = std::max(widest, std::abs(message.Rotation()));
        }
        return widest;
    };
    // The passes of 0.1 seconds skip the moments of change, so only the middle of each rest and
    // each wobble is measured. The second round, from 0.75 seconds on, shows that the rest comes
    // back.
    for (int round = 0; round < 2; round++)
    {
        EXPECT_EQ(swing(0.15), 0) << round;
        Pass(0.1);
        EXPECT_GT(swing(0.4), 1) << round;
        Pass(0.1);
    }
}
