// Chooses the player's picture, one of the heroes met so far. It answers true when the picture was changed.
#pragma once

#include "ui/PopupBehaviour.h"

class SpecialCardExchangeItem;

class PopupSettingProfile : public PopupBehaviour
{
public:
    Ref<SceneObject> cardContets_; // holds the pictures

    void Reset() override;
    void InitCardSet(); // pictures that can't be chosen yet come last
    void OnClickProfileEvent(int index);
    void OnClickApply();

    FIELDS_OF(PopupBehaviour, cardContets_)
    CALLS_OF(PopupBehaviour, OnClickApply)

private:
    std::vector<Ref<SpecialCardExchangeItem>> specialCardLst_; // by the picture's number
    int selectProfileIdx_ = 0;
};
