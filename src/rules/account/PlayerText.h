// What a player may write for others to read. Latin letters count 1, all others 2.
#pragma once

namespace PlayerText
{
constexpr int LongestName = 16;
constexpr int LongestComment = 40; // on the raid
}
