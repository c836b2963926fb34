// The button of an offer that runs out, on the main screen.
#pragma once

#include "base/Log.h"
#include "engine/objects/Component.h"

struct ShopProduct;

class HotDealButton : public Component
{
public:
    void SetHotDeal(std::shared_ptr<ShopProduct> product) // and shows the button
    {
        hotdealProduct_ = std::move(product);
        NotBuilt("HotDealButton::SetHotDeal");
    }

    std::shared_ptr<ShopProduct> hotdealProduct_;
};
