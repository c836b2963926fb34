// The button of an offer that runs out, on the main screen.
#pragma once

#include "engine/drawing/Image.h"
#include "scene/TextTable.h"
#include "ui/widgets/Countdown.h"

struct ShopProduct;

class HotDealButton : public Component
{
public:
    void SetHotDeal(std::shared_ptr<ShopProduct> product); // and shows the button
    void OnClickHotDeal();
    void OnFixedStep() override;

    std::shared_ptr<ShopProduct> hotdealProduct_;
    Ref<Image> ImgHotDeal_; // the hero in the deal
    Ref<TextTable> hotdealTimer_;
    FIELDS(ImgHotDeal_, hotdealTimer_)
    CALLS(OnClickHotDeal)

private:
    Countdown left_;
};
