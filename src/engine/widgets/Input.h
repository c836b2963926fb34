// A line that the player writes on the keyboard.
#pragma once

#include "engine/widgets/Control.h"

class Text;

class Input : public Control
{
public:
    Ref<Text> Label;  // shows what is written; the field itself when it has none
    std::string text; // code uses SetText
    std::string hint; // shown while nothing is written
    int characterLimit = 0;
    BoundCall change, submit;
    Listeners<const std::string&> changed, submitted;

    void SetText(const std::string& newText);
    void Focus();
    bool IsFocused() const { return isFocused_; }

    void OnClicked(const TouchInfo&) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;
    FIELDS_OF(Control, Label, text, hint, characterLimit, change, submit)

private:
    void ShowText();
    bool isFocused_ = false;
};

// One of a few options; a press goes on to the next one.
class Dropdown : public Control
{
public:
    std::vector<std::string> options;
    int value = 0;
    Ref<Text> Label;
    Listeners<int> changed;

    void SetValue(int newValue);
    void OnClicked(const TouchInfo&) override;
    void OnEnabled() override;
    FIELDS_OF(Control, options, value, Label)
};
