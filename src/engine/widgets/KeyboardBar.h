// Shows what the player writes while a screen without a field of its own has opened the keyboard, as a phone does above its
// keys. How it looks stands in the template "Prefabs/KeyboardBar".
#pragma once

#include "engine/objects/Component.h"

class Text;

class KeyboardBar : public Component
{
public:
    Ref<Text> Written;

    static void Show(); // it goes by itself when the keyboard closes
    void OnClickDone();
    void OnClickCancel();

    void OnFrame() override;
    FIELDS(Written)
    CALLS(OnClickDone, OnClickCancel)
};
