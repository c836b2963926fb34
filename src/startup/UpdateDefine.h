// Switches of the build.
#pragma once

namespace UpdateDefine
{
extern const bool _IS_CRYPT_TEST_;    // requests that ask for it are enciphered, and replies may be; set in src/Switches.cpp
constexpr bool _STAGE_RANKING = true; // the player's profile has the ranking by stages
}
