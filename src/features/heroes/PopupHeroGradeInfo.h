// The grades of special heroes, each with its highest level. The hero list opens it.
#pragma once

#include "ui/PopupBehaviour.h"

class TextTable;

class PopupHeroGradeInfo : public PopupBehaviour
{
public:
    std::vector<Ref<TextTable>> textGradeTable_; // by grade - 1

    void Reset() override;
    void OnClose() { Close(); }

    FIELDS_OF(PopupBehaviour, textGradeTable_)
    CALLS_OF(PopupBehaviour, OnClose)
};
