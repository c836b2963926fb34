// Gives the player a new name: the first time for nothing, then for diamonds.
#pragma once

#include "ui/PopupBehaviour.h"

class Text;

class PopupNameChange : public PopupBehaviour
{
public:
    Ref<Button> mBtnDia; // confirms
    Ref<Text> mNameText, mDiaText;
    Ref<SceneObject> mObjDia, mObjFree, mHint; // the hint: while there is no name

    void Reset() override;
    void OnClickNameText(); // opens the keyboard
    void OnChangeName();

    bool CloseHookTouch() override { return false; }
    void OnLateFrame() override;
    void HideStart() override;
    FIELDS_OF(PopupBehaviour, mBtnDia, mNameText, mDiaText, mObjDia, mObjFree, mHint)
    CALLS_OF(PopupBehaviour, OnClickNameText, OnChangeName)

private:
    void ShowName(const std::string& name);
    void Send();

    bool isTextEvent_ = false; // the keyboard is open for it
};
