// Reminders that the phone shows while the game is closed.
#pragma once

#include "base/datetime.h"
#include "base/log.h"

#include <string>

enum class eLocalPushType { none, a, b };

class LocalPushShooter
{
public:
    static void Shoot(eLocalPushType, const std::string&, DateTime) { NotBuilt("LocalPushShooter::Shoot"); } // replaces an earlier one of the type
};
