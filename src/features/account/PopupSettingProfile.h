// Chooses the player's picture among the heroes whom he has met. It answers true when the picture was changed.
#pragma once

#include "ui/PopupBehaviour.h"

class SpecialCardExchangeItem;

class PopupSettingProfile : public PopupBehaviour
{
public:
    Ref<SceneObject> cardContets_; // holds the pictures

    void Reset() override;
    void InitCardSet(); // those that he has not earned come last
    void OnClickProfileEvent(int index);
    void OnClickApply();

    FIELDS_OF(PopupBehaviour, cardContets_)
    CALLS_OF(PopupBehaviour, OnClickApply)

private:
    std::vector<Ref<SpecialCardExchangeItem>> specialCardLst_; // by the picture's number
    int selectProfileIdx_ = 0;
};
