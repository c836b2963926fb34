// Reminds a new player of the start package while it is on sale, and leads to it.
#pragma once

#include "features/shop/ProductContents.h"
#include "scene/TextTable.h"
#include "ui/PopupBehaviour.h"
#include "ui/widgets/Countdown.h"

class PopupStartPack : public PopupBehaviour
{
public:
    void OnClickMove();
    void OnFixedStep() override;
    void Update() override; // closes when the pack is no longer on sale, or has been credited late

    Ref<TextTable> timerTxt;
    Ref<ProductContents> contents;
    FIELDS_OF(PopupBehaviour, timerTxt, contents)
    CALLS_OF(PopupBehaviour, OnClickMove)

protected:
    void OnFirstUse() override;

private:
    std::shared_ptr<ShopProduct> mProduct;
    Countdown left_;
};
