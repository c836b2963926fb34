// Reminders that the phone shows while the game is closed. One of each type at a time.
#pragma once

#include "base/DateTime.h"
#include "base/Enums.h"

#include <string>

enum class eLocalPushType
{
    none,
    a,
    b
}; // a: the offline reward is full; b: an event
ENUM_NAMES(eLocalPushType, none, a, b)

class LocalPushShooter
{
public:
    // At a local time. Who has not agreed to messages at night gets it in the morning; who has agreed to none gets none.
    static void Shoot(eLocalPushType type, const std::string& message, DateTime time);
};
