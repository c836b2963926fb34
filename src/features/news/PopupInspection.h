// The game servers are closed for maintenance. Only its button leaves it.
#pragma once

#include "ui/PopupBehaviour.h"

class TextTable;

class PopupInspection : public PopupBehaviour
{
public:
    static void ShowPopupInspection(
        bool isappstart, const std::string& start, const std::string& end, std::function<void(bool)> closed = {});

    Ref<TextTable> Txt_Period, Txt_Button;

    void Init(bool isappstart, const std::string& start, const std::string& end);
    void OnClickAppRetry();

    bool IsClosePopup() override { return false; }
    FIELDS_OF(PopupBehaviour, Txt_Period, Txt_Button)
    CALLS_OF(PopupBehaviour, OnClickAppRetry)
};
