// The picture of a special hero: portrait, grade, tribe, name and level.
#pragma once

#include "ui/RectTransformBehaviour.h"

struct CardInformation;

class SpecialMergeCardItem : public RectTransformBehaviour
{
public:
    void InitializeCardItem(const CardInformation& cardInfo, bool isGrey); // of a hero that needn't be the player's
    void SetSwapEffectVisible(bool isVisible);                             // a shine around a new one
};
