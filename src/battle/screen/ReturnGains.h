// What a return has paid, on the curtain behind which time runs backwards: the amounts run up. Who touches the curtain goes on at
// once.
#pragma once

#include "engine/drawing/Text.h"
#include "engine/objects/Component.h"

#include <cstdint>

class ReturnGains : public Component
{
public:
    std::vector<Ref<Text>> amounts_; // return points, gold, and the stones of the four tribes

    void OnEnabled() override;
    void OnFrame() override;
    FIELDS(amounts_)

private:
    void Show(float share);

    std::vector<int64_t> paid_; // in the order of the labels; none without a server
    float seconds_ = 0;
};
