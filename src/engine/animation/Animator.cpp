/*
 * Plays the states of a ClipSet on nodes found from its owner. In each frame OnAnimate follows
 * triggers and conditions, advances the time, writes the values of the keys and then runs the
 * calls that were passed. Enter binds the tracks of a state to nodes; `moved_` remembers where a
 * node rested and what was last written, so that clips can start from that rest and Restore can
 * return to it. Switching a node or running a call may change the state midway, which `entries_`
 * makes visible to the loops.
 */
#include "engine/animation/Animator.h"

#include "base/Log.h"
#include "engine/Engine.h"
#include "engine/TextLines.h"

#include <algorithm>

COMPONENTS(Animator)

bool Animator::Ready() { return KeepLoaded(*this, clips, loaded_, data_); }

void Animator::SetData(std::shared_ptr<const ClipSet> made)
{
    // Puts the nodes back while `moved_` still describes what the old clips did.
    Restore();
    // Noted even when there is no data, so a missing path is looked for and reported once, not in
    // every frame.
    loaded_ = clips;
    // A set without states counts as none. With data, Enter(0) below follows at once, so `state_`
    // is a valid index whenever Ready returns true.
    data_ = made && !made->states.empty() ? std::move(made) : nullptr;
    state_ = -1;
    // Counts even without new data, so that an Apply or a row of calls under way stops.
    entries_++;
    // The targets point to tracks of the old set.
    targets_.clear();
    if (data_) Enter(0);
}

const std::vector<ClipSet::State>& Animator::States()
{
    static const std::vector<ClipSet::State> none;
    return Ready() ? data_->states : none;
}

const std::string& Animator::State()
{
    static const std::string none;
    return Ready() ? data_->states[size_t(state_)].name : none;
}

float Animator::Length() { return Ready() ? data_->states[size_t(state_)].length : 0; }

float Animator::Length(std::string_view state)
{
    const int found = Ready() ? data_->Find(state) : -1;
    return found < 0 ? 0 : data_->states[size_t(found)].length;
}

// ---- states ------------------------------------------------------------------------------------------------------------

void Animator::Trigger(const std::string& name)
{
    if (!Ready()) return;
    // Reported here, since EnterBy says nothing when a trigger fits no state. A known one waits
    // for the next OnAnimate.
    if (std::ranges::find(data_->states, name, &ClipSet::State::trigger) == data_->states.end())
        LogWarning("{0}: nothing in {1} waits for {2}", Owner()->Path(), clips, name);
    else triggers_.push_back(name);
}

void Animator::Set(std::string_view name, bool value)
{
    if (value) flags_.emplace(name);
    else if (const auto found = flags_.find(name); found != flags_.end()) flags_.erase(found);
}

void Animator::Play(std::string_view state)
{
    const int found = Ready() ? data_->Find(state) : -1;
    if (found < 0 && !state.empty()) LogWarning("{0}: {1} has no state {2}; the old one goes on", Owner()->Path(), clips, state);
    // The current state is not started over; Replay does that.
    if (found >= 0 && found != state_) Enter(found);
}

void Animator::Replay()
{
    if (Ready()) Enter(state_);
}

namespace
{
float* FieldOf(const SceneObject& node, std::string_view name)
{
    for (Component* component : node.Components())
        if (const Field* field = component->Class().fields().Find(name); field && field->type->kind == FieldType::Float)
            return static_cast<float*>(field->In(dynamic_cast<void*>(component)));
    return nullptr;
}
}

void Animator::Enter(int state)
{
    // Also starts the current state anew. `state` must be a valid index into the states of
    // `data_`.
    state_ = state;
    time_ = 0;
    entries_++;
    const ClipSet::State& entered = data_->states[size_t(state)];
    // Without this check an empty name would become a flag. Clearing comes second, so a flag named
    // in both ends up off.
    if (!entered.sets.empty()) Set(entered.sets, true);
    Set(entered.clears, false);
    targets_.resize(entered.tracks.size()); // not cleared, so that they keep their memory
    for (size_t i = 0; i < targets_.size(); i++)
    {
        const ClipSet::Track& track = entered.tracks[i];
        Target& target = targets_[i];
        target.track = &track;
        // A reused target still holds the nodes of the state before.
        target.nodes.clear();
        // A plain name stands for one node; a path or a pattern may find several, and the track
        // moves them all.
        if (track.node.find_first_of("/*.") == std::string::npos) target.nodes.emplace_back(Owner()->FindBelow(track.node));
        else
            for (SceneObject* node : Owner()->FindAll(track.node)) target.nodes.emplace_back(node);
        // One fitting node is enough; the warning is for a track that would move nothing.
        const bool isThere = std::ranges::any_of(target.nodes, [&](const Ref<SceneObject>& node) {
            return node && (track.movement != ClipSet::Movement::Number || FieldOf(*node, track.field));
        });
        if (!isThere)
            LogWarning("{0}: {1} moves {2}, which is not there", Owner()->Path(), clips, Trim(track.node + " " + track.field));
    }
    // Shows the first keys at once instead of with the next OnAnimate. While switched off, that is
    // left to OnEnabled.
    if (IsActiveAndEnabled()) Apply();
}

// Triggers lead to the first state that waits for them; without one, a state whose condition has come true.
bool Animator::EnterBy(std::string_view trigger)
{
    const ClipSet::State& now = data_->states[size_t(state_)];
    for (size_t i = 0; i < data_->states.size(); i++)
    {
        const ClipSet::State& next = data_->states[i];
        // With an empty trigger, only states without a trigger of their own but with a condition
        // remain, and not the current one, which would otherwise start over in every frame. A real
        // trigger may enter the current state again.
        if (next.trigger != trigger || (trigger.empty() && (next.condition.empty() || int(i) == state_))) continue;
        if (!next.from.empty() && next.from != now.name) continue;
        // The condition also binds a state that was triggered. If several states fit, the first in
        // the set wins.
        if (!next.condition.empty() && Get(next.condition) != next.wanted) continue;
        Enter(int(i));
        return true;
    }
    return false;
}

void Animator::OnEnabled()
{
    if (!Ready()) return;
    // The exchange stands first so that the mark is used up even when `keepsState` is set.
    if (!std::exchange(isResuming_, false) && !keepsState)
    {
        // Nodes that the first state doesn't move would otherwise stay where the last one left
        // them.
        Restore();
        Enter(0);
    }
    Apply();
}

void Animator::OnDisabled()
{
    isResuming_ = Owner()->IsActiveInHierarchy(); // only the animator was switched off: it will go on where it was
    // Triggers from before the pause must not fire after it.
    triggers_.clear();
}

void Animator::OnAnimate()
{
    if (!Ready()) return;
    // The list is emptied first: a trigger set while a state is entered waits for the next frame.
    // Each one is tried from the state that the one before it led to.
    for (const std::string& trigger : std::exchange(triggers_, {})) EnterBy(trigger);
    EnterBy("");
    std::vector<const BoundCall*> calls;
    const auto kept = data_; // states and calls stay readable, whatever the nodes and calls do
    const Ref<Animator> self = this;
    // A negative speed counts as 0 and holds the clip still.
    Advance((isUnscaled ? Time::RealDelta() : Time::Delta()) * std::max(speed, 0.0f), calls);
    Apply();

    // Taken after Advance and Apply, so states entered there don't drop the calls already
    // gathered; a state entered by one of the calls drops the rest.
    const uint32_t entries = entries_;
    for (const BoundCall* call : calls)
    {
        if (!self || entries_ != entries || !IsActiveAndEnabled()) return;
        call->Run(*Owner());
    }
}

void Animator::Advance(float seconds, std::vector<const BoundCall*>& calls)
{
    constexpr int MostRounds = 4; // of a short clip after a long frame
    for (int round = 0; round < MostRounds && seconds > 0 && data_; round++)
    {
        // A repeating clip of 0.5 s at 0.4 with 0.3 s to go: the first round ends at 0.5 with 0.2
        // left, the second begins at 0 and stops at 0.2.
        const ClipSet::State& now = data_->states[size_t(state_)];
        const float from = time_, to = from + seconds;
        const bool isOver = to >= now.length;
        // A call exactly at `to` is left to the next frame, which begins there, so it runs once.
        // When the clip ends, calls at its end count now, and a clip already resting there gives
        // none again.
        if (from < now.length || (from == 0 && now.length == 0))
            for (const ClipSet::Call& call : now.calls)
                if (call.time >= from && (call.time < to || isOver)) calls.push_back(&call.call);
        time_ = std::min(to, now.length);
        if (!isOver) return;
        seconds = to - now.length;
        if (!now.then.empty())
        {
            // Only if Apply has not led to another state already, which would then be overrun. A
            // name that isn't found leads to the first state.
            if (Apply()) Enter(std::max(data_->Find(now.then), 0)); // what the next state doesn't move rests at the last keys
        }
        else if (now.repeats && now.length > 0) time_ = 0;
        else return;
    }
}

// ---- movements ---------------------------------------------------------------------------------------------------------

bool Animator::Apply()
{
    // Whoever raises `entries_` also rebuilds or clears `targets_`, so the loops below must not go
    // on afterwards.
    const uint32_t entries = entries_;
    for (const Target& target : targets_)
    {
        const float value = target.track->keys.At(time_);
        for (const Ref<SceneObject>& node : target.nodes)
        {
            if (node) Write(*node, *target.track, value);
            if (entries_ != entries) return false; // switching the node has led to another state
        }
    }
    return true;
}

namespace
{
using Movement = ClipSet::Movement;

// Places and angles count from where the node stands, sizes are multiplied, and an alpha is what the clip says.
float From(float rest, Movement movement, float value)
{
    if (movement == Movement::Alpha) return value;
    // A node resting at x = 100 with a key of 20 goes to 120; a scale of 2 with a key of 1.5
    // becomes 3.
    return movement == Movement::X || movement == Movement::Y || movement == Movement::Turn ? rest + value : rest * value;
}

float Read(const SceneObject& node, Movement movement)
{
    switch (movement)
    {
    case Movement::Alpha: return node.Alpha();
    // Nodes with a rect are moved by their anchored position, here and in Put, so that both speak
    // of the same number.
    case Movement::X: return node.IsRect() ? node.GetRect().anchoredPosition.x : node.Position().x;
    case Movement::Y: return node.IsRect() ? node.GetRect().anchoredPosition.y : node.Position().y;
    case Movement::Turn: return node.Rotation();
    default: return movement == Movement::Tall ? node.Scale().y : node.Scale().x;
    }
}

void Put(SceneObject& node, Movement movement, float value)
{
    if (movement == Movement::Alpha) return node.SetAlpha(value);
    if (movement == Movement::Turn) return node.SetRotation(value);
    if (movement == Movement::X || movement == Movement::Y)
    {
        if (node.IsRect())
        {
            // The whole rect is read and set again, so all but the one coordinate stays as it is.
            RectTransform rect = node.GetRect();
            (movement == Movement::X ? rect.anchoredPosition.x : rect.anchoredPosition.y) = value;
            return node.SetRect(rect);
        }
        Vector3 position = node.Position();
        (movement == Movement::X ? position.x : position.y) = value;
        return node.SetPosition(position);
    }
    Vector3 scale = node.Scale();
    (movement == Movement::Tall ? scale.y : scale.x) = value;
    node.SetScale(scale);
}
}

void Animator::Write(SceneObject& node, const ClipSet::Track& track, float value)
{
    const Movement movement = track.movement;
    // Switching and number fields are not kept in `moved_`: Restore doesn't take them back.
    if (movement == Movement::Active) return node.SetActive(value > 0);
    if (movement == Movement::Number)
    {
        if (float* field = FieldOf(node, track.field)) *field = value;
        return;
    }
    const float current = Read(node, movement);
    auto moved =
        std::ranges::find_if(moved_, [&](const Moved& each) { return each.movement == movement && each.node.Get() == &node; });
    if (moved == moved_.end()) moved = moved_.insert(moved_.end(), {&node, movement, current, current});
    // Rest 100 and key 20 gave 120. If the node is found at 300, that is its new rest, and the
    // same key puts it at 320.
    if (current != moved->written) moved->rest = current; // somebody else has moved it
    const float wanted = From(moved->rest, movement, value);
    if (wanted == current) return; // a clip that has ended costs no layout
    Put(node, movement, wanted);
    // Read back instead of storing `wanted`: if the node keeps a slightly different number, the
    // comparison above would take it for somebody else's move.
    moved->written = Read(node, movement);
}

void Animator::Restore()
{
    for (const Moved& moved : moved_)
        if (moved.node && Read(*moved.node, moved.movement) == moved.written) Put(*moved.node, moved.movement, moved.rest);
    moved_.clear();
}
