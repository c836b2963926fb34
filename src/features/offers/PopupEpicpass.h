// Sells the premium side of the merge pass, for the season that runs.
#pragma once

#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "features/shop/ProductContents.h"
#include "scene/TextTable.h"
#include "ui/PopupBehaviour.h"
#include "ui/widgets/Countdown.h"
#include "ui/widgets/TipTouchMessage.h"

// The caller's action has to be set before the buy button is touched, because the purchase takes a
// copy of it at that moment.
class PopupEpicpass : public PopupBehaviour
{
public:
    void InitEpicPurchease(std::function<void()> action) { purcheaseAction_ = std::move(action); } // runs when it is bought
    void OnClickEpicPurchease();
    void OnFixedStep() override;

    Ref<Button> buyBtn_, subscriptionBtn_;
    Ref<TipTouchMessage> buyTipMsg_;
    Ref<Text> itemPrice_;
    Ref<TextTable> seasonTxt_;
    Ref<ProductContents> contents_;
    // Shown only when the subscription notice is due; decided once, on first use.
    Ref<SceneObject> subscriptionObj_;
    FIELDS_OF(PopupBehaviour, buyBtn_, buyTipMsg_, itemPrice_, seasonTxt_, contents_, subscriptionObj_, subscriptionBtn_)
    CALLS_OF(PopupBehaviour, OnClickEpicPurchease)

protected:
    void OnFirstUse() override;

private:
    // May be empty; the purchase then only closes the popup.
    std::function<void()> purcheaseAction_;
    // Stays null when no premium pass is on offer; price and contents are then left unfilled.
    std::shared_ptr<ShopProduct> itemProduct_;
    Countdown left_;
};
