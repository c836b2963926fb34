// Says at which stage a tribe's land would begin after this return, and asks whether to go there. The answer true means yes.
#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "rules/heroes/HeroId.h"
#include "scene/TextTable.h"
#include "ui/PopupBehaviour.h"

class PopupStage : public PopupBehaviour
{
public:
    Ref<Image> mImg_Tribe;
    Ref<TextTable> mTT_Tribe;
    Ref<Text> mTxt_Stage, mTxt_MaxStage; // the first stage, and the best so far

    void Init(eTribeType etribe);
    FIELDS_OF(PopupBehaviour, mImg_Tribe, mTT_Tribe, mTxt_Stage, mTxt_MaxStage)
};
