// Switches of the build.
#pragma once

namespace UpdateDefine
{
constexpr bool _IS_CRYPT_TEST_ = false; // requests that ask for it are enciphered, and replies may be
constexpr bool _STAGE_RANKING = true;   // the player's profile has the ranking by stages
}
