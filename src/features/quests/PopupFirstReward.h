// The gift with which a new player is welcomed, once. What is in it only the server knows.
#pragma once

#include "ui/PopupBehaviour.h"

class PopupFirstReward : public PopupBehaviour
{
public:
    Ref<Button> mOKButton;

    void Init();
    void OnOK(); // the claim goes out as soon as no other request is under way
    void SendReceiveGift();

    bool CloseHookTouch() override { return false; }
    void OnFixedStep() override;
    FIELDS_OF(PopupBehaviour, mOKButton)
    CALLS_OF(PopupBehaviour, OnOK)

private:
    bool mSendPacket = false, mWaitResponse = false;
};
