// The small parts that templates combine.
#include "tests/support/GameTest.h"

#include "engine/objects/Canvas.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Button.h"
#include "ui/widgets/ImageClick.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/ScrollingText.h"
#include "ui/widgets/TextNumber.h"

#include <gmock/gmock.h>

namespace
{
// Builds single widgets from short templates below one canvas, with the real content open so that
// they can use its pictures, texts and templates.
class SmallParts : public GameTest
{
protected:
    SmallParts()
    {
        OpenRealContent();
        canvas = new SceneObject("Canvas");
        canvas->Add<Canvas>();
    }
    SceneObject& Build(const std::string& xml) { return *Templates::Build(xml, "part", canvas); }
    // Wants the whole text of a label to match. A label that merely contains the words does not
    // count.
    bool Reads(std::string_view words) const
    {
        return std::ranges::any_of(canvas->GetAllBelow<Text>(false), [&](const Text* label) { return label->text == words; });
    }

    SceneObject* canvas;
    // Where a part without a position of its own comes to lie. One of size 200 reaches 100 to each
    // side of it, so a tap here hits it.
    static constexpr Vector2 middle{540, 960};
};
}

TEST_F(SmallParts, NumbersAreShortened)
{
    // The parts on both sides of the slash are shortened on their own, from 10000 upwards. Digits
    // are cut and not rounded: 56789 gives 56K. What is not a number leaves the label empty.
    const std::pair<std::string, std::string> cases[] = {
        {"1234/56789", "1234/56K"}, {"9999/10000", "9999/10K"}, {"3/x", ""}, {"", ""}};
    for (const auto& [given, shown] : cases)
        EXPECT_EQ(Build("<Text is='TextNumber' text='" + given + "'/>").Get<Text>()->text, shown);
}

TEST_F(SmallParts, TextsTakeTurns)
{
    const Text& label = *Build(R"(<Text is="TextTimer" mArrString="a, b, c"/>)").Get<Text>();
    std::string seen;
    // Shifts the readings to 0.2, 1.2, 2.2 and 3.2 seconds, away from the moments at which the
    // text changes. The fourth reading sees the first text again.
    Pass(0.2);
    for (int second = 0; second < 4; second++, Pass(1)) seen += label.text;
    EXPECT_EQ(seen, "abca");
}

TEST_F(SmallParts, APictureIsTouchedOnlyWhereItIsDrawn)
{
    ImageClick& picture =
        *Build(R"(<Image is="ImageClick" sprite="shapes/star" size="200 200" mDuration="0.5"/>)").Get<ImageClick>();
    std::vector<ImageClick::eCLICK> heard;
    picture.onClick().Add([&](ImageClick::eCLICK click) { heard.push_back(click); });

    // This lies within the square of 200, but about 134 from its middle, while a disc in that
    // square reaches no further than 100.
    Tap(middle + Vector2{95, 95}); // a corner beside the disc
    EXPECT_TRUE(heard.empty());
    Tap(middle);
    // Longer than the 0.5 seconds of mDuration, so a timer that went on after the release would be
    // heard here.
    Pass(1);
    EXPECT_THAT(heard, testing::UnorderedElementsAre(ImageClick::POINTERDOWN, ImageClick::POINTERUP, ImageClick::POINTCLICK));

    heard.clear();
    Touches::Press(middle);
    // The finger stays down past the 0.5 seconds, so the timer fires and neither a release nor a
    // click may follow.
    Pass(0.6);
    EXPECT_THAT(heard, testing::ElementsAre(ImageClick::POINTERDOWN, ImageClick::POINTERTIMER));
}

TEST_F(SmallParts, AListGrowsWithItsRows)
{
    SceneObject& list = Build(R"(<Scroll is="ScrollView" size="700 400"><Node name="Viewport"><Node name="Cell"/>
        <Node name="Content" anchor="wide top" size="0 0"><Repeat n="4"><Node size="50 100"/></Repeat></Node></Node></Scroll>)");
    const SceneObject& content = *list.Find("Viewport/Content");
    list.Get<ScrollView>()->PrevSet(10);
    // Four rows of 100 with three gaps of 10 between them.
    EXPECT_EQ(content.Size().y, 430);
    list.Get<ScrollView>()->PrevSet({8, 8}, {200, 240}, 3);
    // Three columns of 200 with two gaps of 8 give the width 616. Four cells then need two rows,
    // and twice 240 with one gap of 8 gives 488.
    EXPECT_EQ(content.Size(), (Vector2{616, 488}));
}

TEST_F(SmallParts, ATickersLineCrossesItsWindowAndGoes)
{
    ScrollingText& ticker =
        *Build(R"(<Node><Use path="Prefabs/2_UI/Ticker" meScrollingType="hero"/></Node>)").GetBelow<ScrollingText>();
    // Without a text the ticker must not show its background, however long it waits.
    Pass(6);
    EXPECT_FALSE(ticker.mImg_Back->Owner()->IsActive());

    ticker.SetText("Robin has met Otto!");
    const SceneObject &line = *ticker.mTxt_Scroll->Owner(), &window = *ticker.mImg_Scroll->Owner();
    EXPECT_NEAR(line.WorldRect().x, window.WorldRect().x + window.Size().x, 1);
    // The line runs 100 units a second and has to cover the window's width and its own. With 800
    // and 300 that takes 11 seconds. Stopping 0.1 seconds early leaves about 10 units, inside the
    // tolerance of 15.
    Pass((window.Size().x + line.Size().x) / 100 - 0.1);
    EXPECT_NEAR(line.WorldRect().x + line.Size().x, window.WorldRect().x, 15);
    Pass(0.2);
    EXPECT_FALSE(line.IsActive() || ticker.mImg_Back->Owner()->IsActive());
}

TEST_F(SmallParts, ATipComesWithAPressOrAfterAHold)
{
    SceneObject& button = Build(R"(<Button is="TipEventMessage" IDMain="240101" size="200 200"/>)");
    Tap(middle);
    EXPECT_TRUE(Reads("Shop"));
    // The next button lies in the same place, so this one has to go, and its tip needs time to
    // disappear.
    button.Destroy();
    Pass(2);

    Build(R"(<Button is="TipEventMessage" IDMain="240104" pointertime="0.5" size="200 200"/>)");
    Tap(middle);
    // Waits past the 0.5 seconds of pointertime to show that a short tap does not bring the tip
    // later either.
    Pass(1);
    EXPECT_FALSE(Reads("Quests"));
    Touches::Press(middle);
    Pass(0.6);
    EXPECT_TRUE(Reads("Quests"));
}
