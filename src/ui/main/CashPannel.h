// The panel at the right edge of the main screen that lists all of the player's currencies in full. While it slides it takes
// no orders.
#pragma once

#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"

class CashPannel : public Component
{
public:
    static constexpr float SlideTime = 0.25f;

    bool IsOpen() const { return isPanelOpen_; }
    void OnClickOpenAndHide();
    void Open();
    void Hide(bool forceClose);
    void UpdateCashData();

    Ref<SceneObject> cashPannel_; // what slides
    Ref<Button> openHideBtn_;
    Ref<Text> goldText_, diaText_, returnStone_;
    Ref<Text> huStoneText_, fiStoneText_, anStoneText_, naStoneText_;
    Ref<Text> huTicketText_, fiTicketText_, anTicketText_, naTicketText_;

    void OnCreated() override;
    void OnFixedStep() override;
    FIELDS(cashPannel_, openHideBtn_, goldText_, diaText_, returnStone_, huStoneText_, fiStoneText_, anStoneText_, naStoneText_,
        huTicketText_, fiTicketText_, anTicketText_, naTicketText_)

private:
    void Slide(bool toOpen);

    bool isPanelOpen_ = false;
    bool isPanelMove = false;
};
