// Messages of the phone itself, for when the game's own dialogs cannot be shown.
#pragma once

#include "engine/objects/Component.h"

#include <functional>
#include <string>

class NativeFunctionHelper : public Component
{
public:
    using Action = std::function<void()>;

    static NativeFunctionHelper& sharedInstance(); // made when it is first asked for

    void ShowPopup(const std::string& title, const std::string& message, Action action)
    {
        ShowPopup(title, message, "OK", std::move(action));
    }
    void ShowPopup(const std::string& title, const std::string& message, const std::string& button, Action action);
    void ShowPopup(const std::string& title, const std::string& message, const std::string& first, Action firstAction,
        const std::string& second, Action secondAction);
};
