/*
 * A text field fed by the touch keyboard, and a list that steps through its options by clicks.
 * While the field has the focus, OnFrame takes over the keyboard's text each frame through
 * SetText, which tells the listeners, and ends the focus when the keyboard is no longer open.
 */
#include "engine/widgets/Input.h"

#include "engine/Touches.h"
#include "engine/drawing/Text.h"
#include "engine/objects/SceneObject.h"

COMPONENTS(Input, Dropdown)

void Input::SetText(const std::string& newText)
{
    if (newText == text) return;
    text = newText;
    // A focused field passes the text on, or the next OnFrame would bring back the keyboard's old
    // one.
    if (isFocused_) TouchKeyboard::SetText(text);
    ShowText();
    changed.Tell(*this, change, newText);
}

void Input::OnClicked(const TouchInfo&)
{
    if (IsInteractable()) Focus();
}

void Input::Focus()
{
    isFocused_ = true;
    TouchKeyboard::Show(text, characterLimit, true);
    ShowText();
}

void Input::OnEnabled()
{
    Control::OnEnabled();
    ShowText();
}

void Input::OnDisabled()
{
    if (isFocused_) TouchKeyboard::Hide();
    isFocused_ = false;
}

void Input::OnFrame()
{
    if (!isFocused_) return;
    const SceneObject* pressed = Touching::Pressed();
    // A touch on the field or on a direct child of it does not take the focus away.
    const bool isLeft = pressed && pressed != Owner() && pressed->Parent() != Owner();
    if (isLeft) TouchKeyboard::Finish(TouchKeyboard::Cancelled); // what is written stays, but is not submitted
    const auto status = TouchKeyboard::GetStatus();
    // SetText calls listeners, and one of them may destroy this field; nothing of it may be used
    // after that.
    const Ref<Input> self = this;
    SetText(TouchKeyboard::Text());
    if (!self) return;
    if (status == TouchKeyboard::Open) return ShowText(); // the cursor blinks
    isFocused_ = false;
    ShowText();
    if (status == TouchKeyboard::Done) submitted.Tell(*this, submit, text);
}

void Input::ShowText()
{
    auto* label = Label ? Label.Get() : Owner()->GetBelow<Text>();
    if (!label) return;
    label->markup = false;
    label->SetText(isFocused_ ? TouchKeyboard::Shown() : text.empty() ? hint : text);
}

void Dropdown::SetValue(int newValue)
{
    if (newValue < 0 || newValue >= int(options.size())) return;
    const bool isChange = newValue != value;
    value = newValue;
    if (Label) Label->SetText(options[size_t(value)]);
    if (isChange) changed.Tell(*this, value);
}

void Dropdown::OnClicked(const TouchInfo&)
{
    // Wraps around: with 3 options, value 2 goes to 0.
    if (IsInteractable() && !options.empty()) SetValue((value + 1) % int(options.size()));
}

void Dropdown::OnEnabled()
{
    Control::OnEnabled();
    // Sets the same value again only to write the label; the listeners hear nothing.
    SetValue(value);
}
