/*
 * Reads keys from words and gives the value between them at a time. A word for the way holds for
 * the next key alone, and one bad word refuses the whole list. Keys are kept in order of time, on
 * which At and End rely.
 */
#include "engine/animation/Keys.h"

#include "base/Text.h"
#include "engine/animation/Easing.h"

std::optional<Keys> Keys::Read(std::span<const std::string_view> words)
{
    static constexpr std::string_view ways[] = {"soft", "even", "slow", "fast", "over", "jump"};
    Keys made;
    Way way = Way::Soft;
    for (std::string_view word : words)
    {
        const size_t colon = word.find(':');
        if (colon == std::string_view::npos)
        {
            size_t found = 0;
            while (found < std::size(ways) && ways[found] != word) found++;
            if (found == std::size(ways)) return {};
            way = Way(found);
            continue;
        }
        const auto time = ReadFloat(word.substr(0, colon)), value = ReadFloat(word.substr(colon + 1));
        // The same time twice is allowed and makes a step. End is 0 before the first key, so
        // negative times are refused as well.
        if (!time || !value || *time < made.End()) return {};
        made.keys_.push_back({*time, *value, way});
        way = Way::Soft;
    }
    if (made.keys_.empty()) return {};
    return made;
}

float Keys::At(float time) const
{
    size_t next = 0;
    while (next < keys_.size() && keys_[next].time <= time) next++;
    if (next == 0) return keys_.empty() ? 0 : keys_[0].value;
    if (next == keys_.size()) return keys_.back().value;

    const Key &from = keys_[next - 1], &to = keys_[next];
    // Never divides by 0, as `to` lies after `time` and `from` does not. For "0:0 .15:-35 fast
    // .3:70" at .225, t is .5, the curve gives .75 and the result is 43.75.
    const float t = (time - from.time) / (to.time - from.time);
    static constexpr Ease curves[] = {EaseSmoothly, EaseLinear, EaseInQuad, EaseOutQuad, EaseOutBack}; // by Way
    return to.way == Way::Jump ? from.value : from.value + (to.value - from.value) * curves[size_t(to.way)](t);
}
