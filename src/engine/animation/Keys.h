// A number that changes over time, written as keys "time:value":
//
//     0:0  .15:-35  fast .3:70  .8:0
//
// A word before a key says how the value gets there: without one it starts and ends softly; "even" keeps its pace; "slow"
// gathers speed; "fast" begins at speed and slows down; "over" shoots beyond the value and settles; "jump" changes at once.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

class Keys
{
public:
    static std::optional<Keys> Read(std::span<const std::string_view> words); // nothing when one cannot be read

    float At(float time) const; // before the first key its value, after the last that one's
    float End() const { return keys_.empty() ? 0 : keys_.back().time; }
    bool IsEmpty() const { return keys_.empty(); }

private:
    enum class Way : uint8_t
    {
        Soft,
        Even,
        Slow,
        Fast,
        Over,
        Jump
    };
    struct Key
    {
        float time, value;
        Way way;
    };
    std::vector<Key> keys_; // by time
};
