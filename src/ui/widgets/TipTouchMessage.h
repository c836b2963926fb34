// Explains a control that can't be used, or a picture, in a bubble beside it when it is touched. In templates:
//
//     <Button name="mBtn_Return" look="moss" is="TipTouchMessage" IDMain="300045" eMain="Top"/>
#pragma once

#include "base/Text.h"
#include "ui/RectTransformBehaviour.h"

class TipTouchMessage : public RectTransformBehaviour
{
public:
    int32_t IDMain = 0; // the text; 0: no tip
    eDirect eMain = eDirect::Top;
    float playtime = 1;

    // Each also drops the text that an earlier one has added.
    void SetIDDirect(int id, eDirect edirect, float time);
    void SetIDDirect(int id, eDirect edirect, float time, std::initializer_list<FormatArg> args);
    void SetIDDirect(int id, eDirect edirect, float time, bool isactive); // shows or hides the control, too
    void SetIDDirect(int id, const std::string& addmessage, eDirect edirect, float time);
    void SayTooDear(int64_t diamonds, eDirect edirect); // the player has fewer: a touch offers the shop
    void Clear();

    bool IsShowTip() const; // a touch would show it now
    bool IsBtnShow() const; // it is a button that is switched off
    bool IsTogShow() const;

    void OnFrame() override;
    FIELDS_OF(RectTransformBehaviour, IDMain, eMain, playtime)

protected:
    void OnFirstUse() override;

private:
    std::vector<FormatArg> IDMainParams;
    std::string mAddMessage;
    int64_t price_ = 0; // in diamonds
};
