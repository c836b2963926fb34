/*
 * Checks the helpers that set, read and listen to buttons, toggles, input fields and dropdowns,
 * and those that tell whether a finger is over an element. The fixture opens a canvas on a screen
 * of 1080 by 1920, and each test hangs its widgets on it. Helpers that miss their widget return a
 * harmless value and write a warning, which the tests read back from the faults that the base
 * class collects.
 */
#include "engine/Screen.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/objects/Canvas.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Input.h"
#include "engine/widgets/Toggle.h"
#include "scene/RectTransformExtensions.h"
#include "scene/UIUtil.Controls.h"
#include "tests/support/OpenEngine.h"

using namespace UIUtil;
using testing::ElementsAre;

namespace
{
class Controls : public OpenEngine
{
protected:
    Controls()
    {
        Screen::SetSize({1080, 1920});
        canvas->Add<Canvas>();
    }
    // Returns the component rather than its object. Without a parent the new object hangs directly
    // on the canvas, where the helpers can find it by name.
    template<class T> T* New(const std::string& name, SceneObject* parent = nullptr)
    {
        return (new SceneObject(name, parent ? parent : canvas))->Add<T>();
    }

    SceneObject* canvas = new SceneObject("canvas");
};
}

TEST_F(Controls, AMissingOneIsOneWarning)
{
    SetUI_ButtonEnable(nullptr, true);
    EXPECT_FALSE(IsUI_ButtonEnable(nullptr));
    SetUI_ScrollbarValue(nullptr, 0.5f);
    SetUI_ToggleValue(nullptr, true);
    // Each call above leaves one entry, in the order of the calls, and the setters of button and
    // scrollbar also tell which value was lost.
    EXPECT_THAT(faults,
        ElementsAre("======(!) NO OBJ : obj(SetUI_ButtonEnable(null)), True", "======(!) NO OBJ : SetUI_ButtonEnable(null)",
            "======(!) NO OBJ : obj(SetUI_ScrollbarValue(null)), 0.5", "======(!) NO OBJ : UI Toggle Null"));
}

TEST_F(Controls, ButtonsAndTogglesAreFoundAndHeard)
{
    int clicks = 0, changes = 0;
    Button* button = New<Button>("buy");
    Toggle* toggle = New<Toggle>("sound");
    SetUI_ButtonAddListner(canvas, "buy", [&] { clicks++; });
    SetUI_ToggleAddListner(canvas, "sound", [&](bool) { changes++; });
    button->Click();
    SetUI_ButtonEnable(button, false);
    button->Click();
    SetUI_ToggleValue(toggle, true);
    SetUI_ToggleValue(toggle, true);
    // One sum checks both counters: a click counts 10 and a change 1. The click on the disabled
    // button and the second switching on must add nothing.
    EXPECT_EQ(clicks * 10 + changes, 11);
    EXPECT_TRUE(GetUI_ToggleValue(toggle));
    EXPECT_FALSE(IsUI_ButtonEnable(button));
}

TEST_F(Controls, AGroupKnowsWhichToggleIsOn)
{
    ExpectError("No ToggleGroup");
    ToggleGroup* group = New<ToggleGroup>("group");
    std::vector<Ref<Toggle>> toggles;
    for (const char* name : {"a", "b", "c"})
    {
        // Each toggle gets a row of its own, because SetUI_ToggleGroupChild is given the row and
        // looks for the toggle among its children.
        toggles.push_back(New<Toggle>(name, (new SceneObject("row", canvas))));
        SetUI_ToggleGroupChild(group, toggles.back()->Owner()->Parent());
    }
    toggles[2]->SetOn(true);
    EXPECT_EQ(ToggleGroupExtension::GetIndexSelectToggle(group, toggles), 2);
    EXPECT_EQ(GetUI_ToggleGroupFocusObj<Toggle>(group), toggles[2].Get());
    EXPECT_EQ(ToggleGroupExtension::GetIndexSelectToggle(nullptr, toggles), -1);
    // A row without a toggle is reported twice, first by the search for the child and then by the
    // grouping itself.
    SetUI_ToggleGroupChild(group, new SceneObject("empty", canvas));
    EXPECT_THAT(
        faults, ElementsAre("======(!) NO OBJ : obj(Toggle), GetChild Fail !!", "No ToggleGroup(group) or Toggle Child (empty)"));
}

TEST_F(Controls, FieldsAreReadAsNumbers)
{
    Input* field = New<Input>("field");
    static constexpr struct
    {
        const char* text;
        int number;
    } cases[] = {{" 12", 12}, {"12a", -1}, {"", -1}};
    for (const auto& [text, number] : cases)
    {
        SetUI_InputFieldText(field, text);
        EXPECT_EQ(GetUI_InputFieldNumber(field), number) << text;
    }
    Dropdown* choice = New<Dropdown>("choice");
    choice->options = {"a", "b", "c"};
    int place = 0;
    EXPECT_EQ(*DropDownExtension::FindText(choice, "b", place), "b");
    // The index comes back through the last argument, the option itself as a pointer that is null
    // when nothing fits.
    EXPECT_EQ(place, 1);
    EXPECT_EQ(DropDownExtension::FindText(choice, "d", place), nullptr);
}

TEST_F(Controls, AFingerIsOverOtherElementsOrNot)
{
    SceneObject* panel = New<Image>("panel")->Owner();
    SceneObject* icon = New<Image>("icon", panel)->Owner();
    panel->SetRect({.anchoredPosition = {}, .sizeDelta = {400, 400}});
    icon->SetRect({.anchoredPosition = {}, .sizeDelta = {100, 100}});
    using RectTransformExtensions::IsPointerOverUIObject;
    const Vector2 middle{540, 960};
    EXPECT_TRUE(IsPointerOverUIObject(middle));
    EXPECT_FALSE(IsPointerOverUIObject(panel, middle)); // only its own icon is there
    // 100 pixels to the right lies outside the icon, which ends after 50, but still on the panel,
    // which ends after 200. The panel is not below the icon in the tree, so it counts as another
    // element.
    EXPECT_TRUE(IsPointerOverUIObject(icon, middle + Vector2{100, 0}));
    EXPECT_FALSE(IsPointerOverUIObject(panel, {10, 10}));
}
