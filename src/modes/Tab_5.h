// The adventure tab: three doors, to the dispatches, the catacomb and the raid. Each opens at a stage of its own.
#pragma once

#include "engine/widgets/Button.h"
#include "ui/main/TabBehaviour.h"

class Tab_5 : public TabBehaviour
{
public:
    Ref<Button> btn_Contents_01, btn_Contents_02, btn_Contents_03;
    Ref<Button> btn_Contents_04; // an arena, which leads nowhere; may be missing
    Ref<SceneObject> btn_Contents_01_Lock, btn_Contents_02_Lock, btn_Contents_03_Lock;

    void Reset() override;
    void InitReset() override { Create_Obj(); }
    void OnFixedStep() override;

    void OnClickAdventure();
    void OnClickCataComb();
    void OnClickRaidBoss();

    FIELDS_OF(TabBehaviour, btn_Contents_01, btn_Contents_02, btn_Contents_03, btn_Contents_04, btn_Contents_01_Lock,
        btn_Contents_02_Lock, btn_Contents_03_Lock)
    CALLS_OF(TabBehaviour, OnClickAdventure, OnClickCataComb, OnClickRaidBoss)
};
