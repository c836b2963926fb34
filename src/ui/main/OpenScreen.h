// The popup or page of a class, for those who must tell it something while it is open. Null while it is closed.
#pragma once

#include "ui/main/PageManager.h"
#include "ui/popups/PopupManager.h"

template<class Screen> Screen* OpenScreen()
{
    if constexpr (std::is_base_of_v<PopupBehaviour, Screen>)
        return PopupManager::_isCreated() ? PopupManager::Instance().GetPopupComponent<Screen>() : nullptr;
    else return PageManager::_isCreated() ? PageManager::Instance().GetPageComponent<Screen>() : nullptr;
}
