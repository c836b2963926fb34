// Shows the log in the label of its object, for a developer without a console. It keeps all that comes while it is enabled.
//
//     <Text is="DebugToScreen" look="light" align="left bottom"/>
#pragma once

#include "engine/objects/Component.h"

#include <string>

class DebugToScreen : public Component
{
public:
    std::string myLog;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;

private:
    int listener_ = 0;
};
