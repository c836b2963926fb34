// The studio's own small panel with two agreements, for games that the publisher's terms don't cover. Once both are given it is
// settled for good.
#pragma once

#include "engine/widgets/Toggle.h"

class KRV_Policy : public Component
{
public:
    Ref<Toggle> TG_agree1, TG_agree2;

    void ChangeAgreeToggles();
    void ClickedAgreeBtns(int num); // opens the first document, or the second
    static bool IsAgreed();

    FIELDS(TG_agree1, TG_agree2)
    CALLS(ChangeAgreeToggles, ClickedAgreeBtns)

private:
    bool IsBothOn() const { return TG_agree1 && TG_agree2 && TG_agree1->isOn && TG_agree2->isOn; }
};
