// Says in a bubble beside a control what it has just done, or what it is for when the finger rests on it. In templates:
//
//     <Toggle look="check" text="..." is="TipEventMessage" IDMain="210049" IDSub="210050"/>
#pragma once

#include "ui/RectTransformBehaviour.h"

class TipEventMessage : public RectTransformBehaviour
{
public:
    int32_t IDMain = 0, IDSub = 0; // the texts for pressed or switched on, and for switched off; 0: none
    std::vector<std::string> IDMainParams, IDSubParams;
    eDirect eMain = eDirect::Top;
    float playtime = 1;
    float pointertime = 0; // above 0: it shows only after the finger has rested so many seconds

    void SetIDDirect(int id, eDirect edirect, float time, bool isactive); // shows or hides the control, too

    bool IsShowTip() const; // it has a text, and the control can be used
    bool IsBtnShow() const; // it is a button that is switched off
    bool IsTogShow() const;

    void OnFrame() override;
    void OnDisabled() override { mIsPointerDown = false; }
    FIELDS_OF(RectTransformBehaviour, IDMain, IDSub, IDMainParams, IDSubParams, eMain, playtime, pointertime)

protected:
    void OnFirstUse() override;

private:
    void Used(bool isOn);
    void Show(int id, const std::vector<std::string>& params);

    bool mIsPointerDown = false;
    float mUpdatePointer = 0;
};
