/*
 * Reads the look of a particle effect into parts. A "particles" line opens a part, and each later
 * line sets something in the last one opened. Lines that cannot be read are reported, and reading
 * goes on.
 */
#include "engine/animation/ParticleData.h"

#include "engine/TextLines.h"

#include <algorithm>

std::shared_ptr<const ParticleData> ParticleData::Load(std::string_view path) { return LoadShared<ParticleData>(path); }

namespace
{
// One number stands for both ends.
bool ReadRange(const TextLine& line, ParticleRange& range)
{
    const auto low = line.words.size() > 1 ? ReadFloat(line.words[1]) : std::nullopt;
    // A second word that is no number makes the line fail; it does not fall back to the first.
    const auto high = line.words.size() > 2 ? ReadFloat(line.words[2]) : low;
    if (!low || !high) return false;
    range = {*low, *high};
    return true;
}

bool ReadKeys(const TextLine& line, Keys& keys)
{
    auto read = Keys::Read(std::span(line.words).subspan(1));
    // The former keys stay when the new ones cannot be read.
    if (read) keys = std::move(*read);
    return bool(read);
}

bool ReadLine(const TextLine& line, ParticlePart& part)
{
    const std::string_view what = line.words[0];
    ParticleRange range;
    // The assignment is also the answer: the line was read.
    if (what == "ahead") return part.looksAhead = true;
    if (what == "stay") return part.stays = true;
    if (what == "grow") return ReadKeys(line, part.grow);
    if (what == "fade") return ReadKeys(line, part.fade);
    if (what == "tint")
    {
        if (line.words.size() < 2 || !ReadValue(line.words[1], part.tints[0])) return false;
        // With a single colour the last word is the first one again, so both ends are equal and
        // nothing is mixed.
        return ReadValue(line.words.back(), part.tints[1]);
    }
    // What is left needs at least one number.
    if (!ReadRange(line, range)) return false;
    // With one number both ends are equal, so the range alone cannot tell whether a second was
    // given. "burst 12" must start at 0 seconds, not at 12.
    const bool hasSecond = line.words.size() > 2;
    if (what == "life") part.life = range;
    else if (what == "speed") part.speed = range;
    else if (what == "turn") part.turn = range;
    else if (what == "spin") part.spin = range;
    else if (what == "size") part.size = range;
    else if (what == "area") part.area = {range.low, range.high};
    else if (what == "from") part.from = {range.low, range.high};
    else if (what == "fall") part.fall = range.low;
    else if (what == "drag") part.drag = range.low;
    else if (what == "burst") part.bursts.push_back({int(range.low), hasSecond ? range.high : 0});
    else if (what == "rate")
    {
        part.rate = range.low;
        // Below 0 means without end.
        part.rateSeconds = hasSecond ? range.high : -1;
    }
    else if (what == "aim")
    {
        part.aim = range.low;
        // "aim 90" alone flies straight up. Without an aim line the spread stays 180, which is
        // every direction.
        part.spread = hasSecond ? range.high : 0;
    }
    else return false;
    return true;
}
}

ParticleData::ParticleData(std::string_view text, std::string_view name)
{
    for (const TextLine& line : ReadLines(text, name))
    {
        if (line.words[0] == "particles" && line.words.size() == 2)
        {
            ParticlePart& part = parts.emplace_back();
            part.picture = line.words[1];
            // The part stays even without its picture, so that the lines below do not change the
            // part before it. Draw passes over it.
            if (!ReadValue(part.picture, part.sprite)) line.Reject("there is no picture {0}", part.picture);
        }
        else if (parts.empty() || !ReadLine(line, parts.back()))
            line.Reject("particles have no \"{0}\" like this", line.words[0]);
    }
}

// The upper end of each life, before a system's own lifetime factor; 0 without parts.
float ParticleData::LongestLife() const
{
    float longest = 0;
    for (const ParticlePart& part : parts) longest = std::max(longest, part.life.high);
    return longest;
}
