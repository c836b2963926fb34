// The root of the main scene: moves the player's clocks and answers the back key.
#pragma once

#include "engine/objects/Component.h"

class Battle : public Component
{
public:
    void OnFirstFrame() override;
    void OnFixedStep() override;
    void OnFrame() override;
    void OnDestroyed() override;

    // For developers: the skeleton viewers in the world and on the screen play their next animation, or any.
    void Btn_Test_01();
    void Btn_Test_02();
    void Btn_Test_03();
    void Btn_Test_04();
    CALLS(Btn_Test_01, Btn_Test_02, Btn_Test_03, Btn_Test_04)
};
