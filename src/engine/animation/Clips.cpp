/*
 * Turns the text of an animator's clips into a list of states. A state line appends a state, and
 * the lines after it add tracks and calls to the last one in the list. What a line refers to with
 * "is" must stand above it, while the names after "from" and "then" are looked up only when all
 * lines are read.
 */
#include "engine/animation/Clips.h"

#include "engine/TextLines.h"

#include <algorithm>

std::shared_ptr<const ClipSet> ClipSet::Load(std::string_view path) { return LoadShared<ClipSet>(path); }

int ClipSet::Find(std::string_view state) const
{
    const auto found = std::ranges::find(states, state, &State::name);
    return found == states.end() ? -1 : int(found - states.begin());
}

namespace
{
bool ReadState(const std::vector<std::string_view>& words, ClipSet& clips)
{
    // A name that is taken is refused, so Find has one answer for each.
    if (words.size() < 2 || clips.Find(words[1]) >= 0) return false;
    ClipSet::State state;
    state.name = words[1];
    for (size_t i = 2; i < words.size(); i++)
    {
        const std::string_view word = words[i];
        // A number may stand anywhere among the options, and the last one wins: "is open 2" lasts
        // 2 seconds, "2 is open" as long as open does.
        if (const auto length = ReadFloat(word)) state.length = *length;
        else if (word == "repeat") state.repeats = true;
        else if (i + 1 == words.size()) return false;
        else if (word == "on") state.trigger = words[++i];
        else if (word == "from") state.from = words[++i];
        else if (word == "then") state.then = words[++i];
        else if (word == "sets") state.sets = words[++i];
        else if (word == "clears") state.clears = words[++i];
        else if (word == "if" || word == "unless")
        {
            state.wanted = word == "if";
            state.condition = words[++i];
        }
        else if (const int other = word == "is" ? clips.Find(words[++i]) : -1; other >= 0)
        {
            // Trigger, repeat and conditions are not copied. Lines that follow add to the copied
            // tracks.
            const ClipSet::State& same = clips.states[size_t(other)];
            state.length = same.length;
            state.tracks = same.tracks;
            state.calls = same.calls;
        }
        else return false;
    }
    clips.states.push_back(std::move(state));
    return true;
}

void AddTrack(ClipSet::State& state, std::string_view node, std::string_view moves, const Keys& keys)
{
    if (moves == "size")
    {
        AddTrack(state, node, "wide", keys);
        return AddTrack(state, node, "tall", keys);
    }
    static constexpr std::string_view names[] = {"x", "y", "turn", "wide", "tall", "alpha", "active"};
    // The place in the list is the value of Movement, so both must keep the same order. An unknown
    // word gives 7, which is Number.
    const auto movement = ClipSet::Movement(std::ranges::find(names, moves) - std::begin(names));
    state.tracks.push_back({std::string(node), movement, std::string(moves), keys});
}

bool ReadMovement(const std::vector<std::string_view>& words, ClipSet::State& state)
{
    if (words.size() < 3) return false;
    if (words[0] != "call")
    {
        auto keys = Keys::Read(std::span(words).subspan(2));
        if (!keys) return false;
        // Keys can lengthen a state but not shorten it: with .7 written and the last key at .5, it
        // stays .7.
        state.length = std::max(state.length, keys->End());
        AddTrack(state, words[0], words[1], *keys);
        return true;
    }
    const auto time = ReadFloat(words[2]);
    ClipSet::Call call{time.value_or(0), {}};
    if (!time || *time < 0 || !ReadValue(words[1], call.call)) return false;
    state.length = std::max(state.length, *time);
    // Behind the calls of the same time, so that these run in the order in which they are written.
    const auto later = std::ranges::upper_bound(state.calls, *time, {}, &ClipSet::Call::time);
    state.calls.insert(later, std::move(call));
    return true;
}
}

ClipSet::ClipSet(std::string_view text, std::string_view name)
{
    for (const TextLine& line : ReadLines(text, name))
    {
        const bool isRead =
            line.words[0] == "state" ? ReadState(line.words, *this) : !states.empty() && ReadMovement(line.words, states.back());
        if (!isRead) line.Reject("clips have no \"{0}\" like this", line.words[0]);
    }
    // Only a warning: the state stays in the list with the name it was given.
    for (const State& state : states)
        for (const std::string& other : {state.from, state.then})
            if (!other.empty() && Find(other) < 0)
                LogWarning("{0}: the state {1} names another one, {2}, which does not exist", name, state.name, other);
}
