/*
 * Checks the helpers for labels, images and delayed calls: what they write, what they keep within
 * its range and what they do when the element is missing. Their warnings are read from the faults
 * that the base class collects.
 */
#include "scene/UIUtil.h"
#include "scene/TextTable.h"
#include "scene/Vectors.h"
#include "tests/support/OpenEngine.h"

using namespace UIUtil;

namespace
{
class Elements : public OpenEngine
{
protected:
    Ref<Text> label = (new SceneObject("label"))->Add<Text>();
    Ref<Image> image = (new SceneObject("image"))->Add<Image>();
};
}

TEST_F(Elements, AMissingOneIsOneWarning)
{
    SetUI_Text(Ref<Text>(), "gold");
    SetUI_ImageAlpha(nullptr, 1);
    EXPECT_EQ(GetUI_Text(nullptr), "");
    EXPECT_THAT(faults,
        testing::ElementsAre(
            "======(!) NO OBJ : UI Text Null", "======(!) NO OBJ : UI Image Null", "======(!) NO OBJ : UI Text Null"));
    // A missing image is passed over silently here, so the count stays at the three from above.
    SetUI_ImageSprite(nullptr, Sprite());
    EXPECT_EQ(faults.size(), 3u);
}

TEST_F(Elements, LabelsBreakTheirLinesWhereTheTextSaysSo)
{
    // The raw string holds a backslash and an n, not a line break. That pair is turned into one,
    // while the unknown \c stays.
    SetUI_Text(label, R"(a\nb\c)");
    EXPECT_EQ(label->text, "a\nb\\c");
    SetUI_TextNumber(label, 1234);
    EXPECT_EQ(GetUI_Text(label), "1234");
    label->Owner()->Add<TextTable>();
    SetUI_Text(label->Owner(), "none", "x");
    SetUI_Text(label, "no id of the table");
    EXPECT_EQ(label->text, "no id of the table");
}

TEST_F(Elements, ColoursAndFillsStayWithinTheirRange)
{
    SetUI_TextColor(label, "#f80");
    EXPECT_EQ(label->color, GUtil::hexToColor("ff8800"));
    // A text that is no colour leaves the old one in place: 136 is the 88 that #f80 stands for
    // when each digit is doubled.
    SetUI_TextColor(label, "no colour");
    SetUI_TextAlpha(label, 0.5f);
    EXPECT_EQ(label->color, (Color{1, 136 / 255.0f, 0, 0.5f}));
    static constexpr struct
    {
        // The share is cut to the range from 0 to 1, and a maximum of 0 shows an empty image
        // instead of dividing by it.
        double cur, max, shown;
    } cases[] = {{1, 4, 0.25}, {5, 4, 1}, {-1, 4, 0}, {3, 0, 0}};
    for (const auto& [cur, max, shown] : cases)
    {
        SetUI_ImageFillAmount(image, cur, max);
        EXPECT_FLOAT_EQ(image->fillAmount, float(shown));
    }
}

TEST_F(Elements, ADelayedCallCanBeTakenBack)
{
    int calls = 0;
    TweenExtension::DelayedCall(0.1f, [&] { calls++; });
    Tween stopped = TweenExtension::DelayedCall(0.1f, [&] { calls += 10; });
    stopped.Stop();
    // While time stands still, the call that ignores the scale is the one that comes through. The
    // first is merely held up and adds its 1 once time runs again.
    Time::SetScale(0);
    TweenExtension::DelayedCall(
        0.1f, [&] { calls += 100; }, true);
    Engine::Step(10);
    EXPECT_EQ(calls, 100);
    Time::SetScale(1);
    Engine::Step(10);
    EXPECT_EQ(calls, 101);
}
