// Moves the nodes below its object by clips, and goes from one state to another when it is told to. The states stand in a
// file (Clips.h).
//
//     panel->Trigger("Open");                 at the next frame
//     CallLater("opened", panel->Length(), [this] { ... });
#pragma once

#include "engine/animation/Clips.h"
#include "engine/objects/Component.h"

#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

class Animator : public Component
{
public:
    std::string clips; // resource path: "Clips/panel"
    float speed = 1;
    bool isUnscaled = false; // goes on while the game stands still
    bool keepsState = false; // when its object is activated again; else it begins anew

    void Trigger(const std::string& name);
    void Set(std::string_view name, bool value);
    bool Get(std::string_view name) const { return flags_.contains(name); }

    void Play(std::string_view state = {}); // at once; nothing happens when it is the current one, or without a name
    void Replay();                          // the current state from its start
    bool Has(std::string_view state) { return Ready() && data_->Find(state) >= 0; }

    // Seconds at normal speed, also before the object was ever active.
    float Length();                       // of the current state
    float Length(std::string_view state); // 0 when there is none
    const std::string& State();           // "" without clips
    const std::vector<ClipSet::State>& States();

    void SetData(std::shared_ptr<const ClipSet> made); // in place of what lies at that path

    void OnEnabled() override;
    void OnDisabled() override;
    void OnAnimate() override;
    FIELDS(clips, speed, isUnscaled, keepsState)
    CALLS(Trigger, Replay)

private:
    // One number that the clips move. When other code has moved it too, they count from where that has put it.
    struct Moved
    {
        Ref<SceneObject> node;
        ClipSet::Movement movement;
        float rest, written;
    };
    struct Target
    {
        const ClipSet::Track* track;
        std::vector<Ref<SceneObject>> nodes;
    };

    bool Ready();
    void Enter(int state);
    bool EnterBy(std::string_view trigger);
    void Advance(float seconds, std::vector<const BoundCall*>& calls);
    bool Apply(); // false when a node that it switched on or off has chosen another state
    void Write(SceneObject& node, const ClipSet::Track& track, float value);
    void Restore();

    std::shared_ptr<const ClipSet> data_;
    std::string loaded_;
    int state_ = -1;
    float time_ = 0;
    std::vector<Target> targets_; // of the current state
    std::vector<Moved> moved_;
    std::vector<std::string> triggers_;
    std::set<std::string, std::less<>> flags_; // the conditions that are true
    uint32_t entries_ = 0;                     // counts states, so that the calls of a state that was left end
    bool isResuming_ = false;
};
