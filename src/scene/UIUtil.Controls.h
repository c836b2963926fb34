// Setters of what a player works with: buttons, toggles, sliders, fields. As with labels and pictures, a missing one is a warning
// and nothing else.
#pragma once

#include "engine/sprites/Sprite.h"
#include "scene/GUtil.Objects.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

class Button;
class Dropdown;
class Input;
class Scrollbar;
class Slider;
class Toggle;
class ToggleGroup;

namespace UIUtil
{
// ---- buttons ----

void SetUI_ButtonEnable(const Ref<Button>& co, bool bInteractable); // costs nothing when it is so already
bool IsUI_ButtonEnable(const Ref<Button>& co);                      // its own flag
void SetUI_ButtonText(const Ref<Button>& co, std::string_view s);   // on its label "Text"
void SetUI_ButtonSprite(const Ref<Button>& co, const Sprite& spr);
void SetUI_ButtonAddListner(const Ref<Button>& co, std::function<void()> act);
void SetUI_ButtonAddListner(ObjectOf parent, std::string_view path, std::function<void()> act);

// ---- toggles ----

void SetUI_ToggleValue(const Ref<Toggle>& co, bool b); // its listeners hear of a change
bool GetUI_ToggleValue(const Ref<Toggle>& co);
void SetUI_ToggleInteractable(const Ref<Toggle>& co, bool b); // costs nothing when it is so already
void SetUI_ToggleEnable(const Ref<Toggle>& co, bool bInteractable);
void SetUI_ToggleAddListner(const Ref<Toggle>& co, std::function<void(bool)> act);
void SetUI_ToggleAddListner(ObjectOf parent, std::string_view path, std::function<void(bool)> act);

void SetUI_ToggleGroupChild(const Ref<ToggleGroup>& tglGroup, ObjectOf goChild); // its first toggle joins, switched off
std::vector<SceneObject*> ObjectsOfToggles(const Ref<ToggleGroup>& tglGroup);    // that are on
template<class T> T* GetUI_ToggleGroupFocusObj(const Ref<ToggleGroup>& tglGroup) // on the toggle that is on, or on its parent
{
    for (SceneObject* toggle : ObjectsOfToggles(tglGroup))
        for (SceneObject* object : {toggle, toggle->Parent()})
            if (T* found = object ? object->Get<T>() : nullptr) return found;
    return nullptr;
}

// ---- fields, sliders ----

void SetUI_InputFieldText(const Ref<Input>& co, std::string_view text);
std::string GetUI_InputFieldText(const Ref<Input>& co);
int GetUI_InputFieldNumber(const Ref<Input>& co); // -1 when it is no whole number
int GetUI_Dropdown(const Ref<Dropdown>& co);      // the chosen option

void SetUI_SliderValue(const Ref<Slider>& co, float value);
void SetUI_SliderAddListner(const Ref<Slider>& co, std::function<void(float)> act);
void SetUI_ScrollbarValue(const Ref<Scrollbar>& co, float value);
void SetUI_ScrollbarAddListner(const Ref<Scrollbar>& co, std::function<void(float)> act);
}

namespace ToggleGroupExtension
{
Toggle* GetActive(const Ref<ToggleGroup>& aGroup); // the first that is on
int GetIndexSelectToggle(
    const Ref<ToggleGroup>& aGroup, const std::vector<Ref<Toggle>>& lstToggle); // its place; -1: none of them
}

namespace DropDownExtension
{
// The option with that text, and its place in `find`. Null when there is none.
const std::string* FindText(const Ref<Dropdown>& dropDown, std::string_view text, int& find);
}
