// The publisher's platform on the phone. The game calls it by a method's name, with arguments in a fixed order; what takes
// longer it answers by a message to the scene object "VelmorPlus", as QXPlugController tells.
#pragma once

#include "base/Json.h"

#include <memory>
#include <string_view>

class QXFacade
{
public:
    virtual ~QXFacade() = default;
    virtual Json Call(std::string_view method, const Json& arguments) = 0; // what it answers at once, or null

    static std::unique_ptr<QXFacade> Make(); // that of this device
};
