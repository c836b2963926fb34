/*
 * Reads and changes buttons, toggles, fields, sliders and dropdowns through references that may be
 * empty. Nearly all operations pass a small function to one helper, which runs it on the control
 * at once or logs a warning, so getters start from a default that survives a missing control. The
 * overloads with a parent and a path look the child up first and then go the same way. The toggle
 * group and dropdown helpers at the end only search, and report a missing group or list through
 * their result instead of a warning.
 */
#include "scene/UIUtil.Controls.h"

#include "base/Log.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Input.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Toggle.h"

#include <algorithm>
#include <optional>

namespace
{
struct Warning
{
    const char* missing;
    // Empty by default, so a warning can be given by its name alone. When set, it is logged too,
    // as the value or kind of thing that was to be applied.
    std::optional<FormatArg> wanted = {}; // of the control
};

// Does something with the control, or writes the warning that it is missing.
template<class T, class To> void Use(const Ref<T>& co, const Warning& warning, const To& use)
{
    if (T* control = co.Get()) use(*control);
    else if (warning.wanted) GUtil::Warning_NoObj(warning.missing, GUtil::SafeString(*warning.wanted));
    else GUtil::Warning_NoObj(warning.missing);
}

void SetInteractable(Control& control, bool isInteractable)
{
    if (control.IsInteractable() != isInteractable) control.SetInteractable(isInteractable);
}
}

namespace UIUtil
{
// ---- buttons ----

void SetUI_ButtonEnable(const Ref<Button>& co, bool bInteractable)
{
    Use(co, {"SetUI_ButtonEnable(null)", bInteractable}, [=](Button& button) { SetInteractable(button, bInteractable); });
}

bool IsUI_ButtonEnable(const Ref<Button>& co)
{
    // A missing button counts as disabled, after a warning.
    if (co) return co->interactable;
    GUtil::Warning_NoObj("SetUI_ButtonEnable(null)");
    return false;
}

void SetUI_ButtonText(const Ref<Button>& co, std::string_view s)
{
    Use(co, {"SetUI_ButtonText(null)"}, [s](const Button& button) {
        // The text goes straight to the label, without the id lookup that UIUtil::SetUI_Text does
        // for a TextTable. A button without a child "Text" is left alone, with no warning.
        if (Text* label = GUtil::GetChild<Text>(&button, "Text")) label->SetText(s);
    });
}

void SetUI_ButtonSprite(const Ref<Button>& co, const Sprite& spr)
{
    // Without a sprite the call ends here, even before a missing button would be reported.
    if (!spr) return;
    Use(co, {"UI Button Null"}, [&spr](const Button& button) {
        if (Image* image = button.Owner()->Get<Image>()) image->sprite = spr;
    });
}

void SetUI_ButtonAddListner(const Ref<Button>& co, std::function<void()> act)
{
    Use(co, {"SetUI_ButtonAddListner(null)", "a listener"}, [&act](Button& button) { button.clicked.Add(std::move(act)); });
}

void SetUI_ButtonAddListner(ObjectOf parent, std::string_view path, std::function<void()> act)
{
    // A child that isn't found arrives as an empty reference, so the other overload writes the
    // warning.
    SetUI_ButtonAddListner(GUtil::GetChild<Button>(parent, path), std::move(act));
}

// ---- toggles ----

void SetUI_ToggleValue(const Ref<Toggle>& co, bool b)
{
    Use(co, {"UI Toggle Null"}, [b](Toggle& toggle) { toggle.SetOn(b); });
}

bool GetUI_ToggleValue(const Ref<Toggle>& co)
{
    bool isOn = false;
    Use(co, {"UI Toggle Null"}, [&isOn](const Toggle& toggle) { isOn = toggle.isOn; });
    return isOn;
}

void SetUI_ToggleInteractable(const Ref<Toggle>& co, bool b)
{
    Use(co, {"UI Toggle Null"}, [b](Toggle& toggle) { SetInteractable(toggle, b); });
}

void SetUI_ToggleEnable(const Ref<Toggle>& co, bool bInteractable)
{
    // Calls the toggle each time, also when nothing changes, unlike SetUI_ToggleInteractable,
    // which compares first.
    Use(co, {"SetUI_ToggleEnable(null)", bInteractable}, [=](Toggle& toggle) { toggle.SetInteractable(bInteractable); });
}

void SetUI_ToggleAddListner(const Ref<Toggle>& co, std::function<void(bool)> act)
{
    Use(co, {"SetUI_ToggleAddListner(null)", "a listener"}, [&act](Toggle& toggle) { toggle.changed.Add(std::move(act)); });
}

void SetUI_ToggleAddListner(ObjectOf parent, std::string_view path, std::function<void(bool)> act)
{
    SetUI_ToggleAddListner(GUtil::GetChild<Toggle>(parent, path), std::move(act));
}

void SetUI_ToggleGroupChild(const Ref<ToggleGroup>& tglGroup, ObjectOf goChild)
{
    // The child is searched only when both the group and the object are there. If either is
    // missing, or the object holds no toggle, the error below names both, with a "(null)" text for
    // the missing one.
    if (Toggle* toggle = tglGroup && goChild ? GUtil::GetChild<Toggle>(goChild, true) : nullptr)
    {
        toggle->SetGroup(tglGroup.Get());
        toggle->SetOn(false);
        return;
    }
    const std::string group = tglGroup ? tglGroup->Owner()->Name() : "ToggleGroup(null)",
                      child = goChild ? goChild->Name() : "ToggleChild(null)";
    LogError("No ToggleGroup({0}) or Toggle Child ({1})", group, child);
}

std::vector<SceneObject*> ObjectsOfToggles(const Ref<ToggleGroup>& tglGroup)
{
    std::vector<SceneObject*> objects;
    // A missing group gives an empty list without a warning, so GetUI_ToggleGroupFocusObj then
    // finds nothing and returns null.
    if (!tglGroup) return objects;
    for (const Ref<Toggle>& toggle : tglGroup->All())
        if (toggle->isOn) objects.push_back(toggle->Owner());
    return objects;
}

// ---- fields, sliders ----

void SetUI_InputFieldText(const Ref<Input>& co, std::string_view text)
{
    Use(co, {"UI InputField Null"}, [text](Input& field) { field.SetText(std::string(text)); });
}

std::string GetUI_InputFieldText(const Ref<Input>& co)
{
    std::string text;
    Use(co, {"UI InputField Null"}, [&text](const Input& field) { text = field.text; });
    return text;
}

int GetUI_InputFieldNumber(const Ref<Input>& co)
{
    int number = 0;
    // A missing field gives 0 and a text that is no whole number gives -1: "12" is read as 12 and
    // "abc" as -1. A typed -1 can't be told from the latter.
    Use(co, {"InputField", ""}, [&number](const Input& field) { number = ReadInt(field.text).value_or(-1); });
    return number;
}

int GetUI_Dropdown(const Ref<Dropdown>& co)
{
    // Stays 0 when the dropdown is missing, which looks the same as a chosen value of 0.
    int chosen = 0;
    Use(co, {"Dropdown", ""}, [&chosen](const Dropdown& dropDown) { chosen = dropDown.value; });
    return chosen;
}

void SetUI_SliderValue(const Ref<Slider>& co, float value)
{
    Use(co, {"SetUI_SliderValue(null)", value}, [value](Slider& slider) { slider.SetValue(value); });
}

void SetUI_SliderAddListner(const Ref<Slider>& co, std::function<void(float)> act)
{
    Use(co, {"SetUI_SliderAddListner(null)", "a listener"}, [&act](Slider& slider) { slider.changed.Add(std::move(act)); });
}

void SetUI_ScrollbarValue(const Ref<Scrollbar>& co, float value)
{
    Use(co, {"SetUI_ScrollbarValue(null)", value}, [value](Scrollbar& bar) { bar.SetValue(value); });
}

void SetUI_ScrollbarAddListner(const Ref<Scrollbar>& co, std::function<void(float)> act)
{
    Use(co, {"SetUI_ScrollbarAddListner(null)", "a listener"}, [&act](Scrollbar& bar) { bar.changed.Add(std::move(act)); });
}
}

Toggle* ToggleGroupExtension::GetActive(const Ref<ToggleGroup>& aGroup) { return aGroup ? aGroup->FirstOn() : nullptr; }

int ToggleGroupExtension::GetIndexSelectToggle(const Ref<ToggleGroup>& aGroup, const std::vector<Ref<Toggle>>& lstToggle)
{
    const Ref<Toggle> active = GetActive(aGroup);
    // With no toggle on, the list isn't searched, since an empty entry in it could otherwise match
    // the empty reference. If the second of three listed toggles is the first one on in the group,
    // the result is 1.
    const auto found = active ? std::find(lstToggle.begin(), lstToggle.end(), active) : lstToggle.end();
    return found == lstToggle.end() ? -1 : int(found - lstToggle.begin());
}

const std::string* DropDownExtension::FindText(const Ref<Dropdown>& dropDown, std::string_view text, int& find)
{
    find = -1;
    if (!dropDown) return nullptr;
    for (const std::string& option : dropDown->options)
    {
        // Counts each option looked at, so after a failed search in three options `find` is 2, not
        // -1. Only the returned pointer tells whether there was a match. It points into the
        // dropdown's own options and must not be used once they change.
        find++;
        if (option == text) return &option;
    }
    return nullptr;
}
