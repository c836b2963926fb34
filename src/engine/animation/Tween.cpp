/*
 * Carries values from a start to an end over time, in one list ordered by when they were made. A
 * Tween is just a number: each setting looks up the running tween by it, and a number that is no
 * longer running leads to a throwaway entry. MoveAll advances the list, writes the new values,
 * then calls completions and starts followers. Stopped tweens are only marked as over and stay in
 * the list until MoveAll ends, so callbacks may make or stop tweens meanwhile.
 */
#include "engine/animation/Tween.h"

#include "engine/Engine.h"
#include "engine/drawing/Graphic.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <memory>

namespace
{
using Values = std::array<float, 4>;

struct Property // of a scene object, as up to four numbers
{
    Values (*get)(const SceneObject& object);
    void (*set)(SceneObject& object, const Values& values);
};

struct RunningTween
{
    uint64_t number = 0;
    Ref<SceneObject> owner;
    // Tells a tween made without an owner from one whose owner is gone, since the reference is
    // null in both cases.
    bool hasOwner = false;
    Property property{};
    std::function<void(float)> setValue; // instead of a property
    Values from{}, to{};
    float seconds = 0, delay = 0, passed = 0;
    int rounds = 0; // back and forth
    Ease ease = EaseOutQuad;
    std::function<void()> done;
    uint64_t frame = 0;   // in which it was made
    uint64_t earlier = 0; // the tween that it follows
    bool isOfRealTime = false, isPaused = false, hasBegun = false, isOver = false;

    // A delay of 0.5, 0.2 seconds and 3 rounds give 0.5 + 0.2 * 6 = 1.7. With negative rounds the
    // end is never reached, so the completion is never called.
    float Length() const { return rounds < 0 ? INFINITY : delay + seconds * float(rounds == 0 ? 1 : 2 * rounds); }
    void Show();
};
// Held by pointer, so that a RunningTween keeps its address when a callback makes the list grow.
std::vector<std::unique_ptr<RunningTween>> tweens; // the later ones last
uint64_t lastNumber = 0;

RunningTween& Find(uint64_t number)
{
    static RunningTween none; // takes the settings of a tween that is over
    for (const auto& tween : tweens)
        if (tween->number == number && !tween->isOver) return *tween;
    // Cleared at each miss, so that settings don't linger from one ended tween to the next. Its
    // number 0 tells IsRunning that nothing was found.
    return none = {};
}

RunningTween& Add(SceneObject* owner)
{
    auto& tween = *tweens.emplace_back(std::make_unique<RunningTween>());
    tween.number = ++lastNumber;
    tween.owner = owner;
    tween.hasOwner = owner;
    tween.frame = Time::Frame();
    return tween;
}

// Without an object no tween is made; the 0 gives a handle that isn't running and whose settings
// have no effect.
uint64_t Add(SceneObject* object, Values to, Property property)
{
    if (!object) return 0;
    RunningTween& tween = Add(object);
    tween.property = property;
    tween.to = to;
    return tween.number;
}

void RunningTween::Show()
{
    if (passed < delay) return;
    // Read only once the delay is over, so the tween starts from where the object is then, perhaps
    // brought there by the tween it follows. Value has no getter and keeps the start it was given.
    if (!hasBegun && property.get) from = property.get(*owner);
    hasBegun = true;
    float place = seconds > 0 ? (passed - delay) / seconds : 1;
    // A single run stops at 1. Back and forth, the time is folded: 2.3 lengths give 0.3, and 1.6
    // give 2 - 1.6 = 0.4. At the very end the place is 0, the start value again.
    if (rounds == 0) place = passed >= Length() ? 1 : std::min(place, 1.0f);
    else if (passed >= Length()) place = 0;
    else if (place = std::fmod(place, 2.0f); place > 1) place = 2 - place;
    const float share = ease(place);
    // At a share of 1 the target is written as it is, without rounding errors.
    Values values = to;
    if (share != 1)
        for (size_t i = 0; i < values.size(); i++) values[i] = from[i] + (to[i] - from[i]) * share;
    if (property.set) property.set(*owner, values);
    else if (setValue) setValue(values[0]);
}

// Ends the tween and, in turn, those that wait for it, without their completions. isOver is set
// first, so that a ring of followers can't recurse for ever. Nothing is erased, because callers
// are still walking through the list.
void End(RunningTween& tween)
{
    tween.isOver = true;
    for (const auto& later : tweens)
        if (later->earlier == tween.number && !later->isOver) End(*later);
}
}

// ---- kinds -------------------------------------------------------------------------------------------------------------

Tween Tween::Value(SceneObject* owner, float from, float to, std::function<void(float)> set)
{
    RunningTween& tween = Add(owner);
    tween.from[0] = from;
    tween.to[0] = to;
    tween.setValue = std::move(set);
    return Tween(tween.number);
}

Tween Tween::Move(SceneObject* object, Vector3 to)
{
    return Tween(Add(object, {to.x, to.y, to.z},
        {[](const SceneObject& o) -> Values {
             return {o.Position().x, o.Position().y, o.Position().z};
         },
            [](SceneObject& o, const Values& v) {
                o.SetPosition({v[0], v[1], v[2]});
            }}));
}

Tween Tween::MoveWorld(SceneObject* object, Vector3 to)
{
    return Tween(Add(object, {to.x, to.y, to.z},
        {[](const SceneObject& o) -> Values {
             return {o.WorldPosition().x, o.WorldPosition().y, o.WorldPosition().z};
         },
            [](SceneObject& o, const Values& v) {
                o.SetWorldPosition({v[0], v[1], v[2]});
            }}));
}

Tween Tween::Scale(SceneObject* object, Vector3 to)
{
    return Tween(Add(object, {to.x, to.y, to.z},
        {[](const SceneObject& o) -> Values {
             return {o.Scale().x, o.Scale().y, o.Scale().z};
         },
            [](SceneObject& o, const Values& v) {
                o.SetScale({v[0], v[1], v[2]});
            }}));
}

namespace
{
// Reads the whole rectangle and writes it back with one coordinate changed, so that a tween of x
// and one of y can run side by side.
void SetAnchored(SceneObject& object, float Vector2::*axis, float value)
{
    RectTransform rect = object.GetRect();
    rect.anchoredPosition.*axis = value;
    object.SetRect(rect);
}
}

Tween Tween::AnchoredX(SceneObject* object, float to)
{
    return Tween(Add(object, {to},
        {[](const SceneObject& o) -> Values { return {o.GetRect().anchoredPosition.x}; },
            [](SceneObject& o, const Values& v) { SetAnchored(o, &Vector2::x, v[0]); }}));
}

Tween Tween::AnchoredY(SceneObject* object, float to)
{
    return Tween(Add(object, {to},
        {[](const SceneObject& o) -> Values { return {o.GetRect().anchoredPosition.y}; },
            [](SceneObject& o, const Values& v) { SetAnchored(o, &Vector2::y, v[0]); }}));
}

Tween Tween::Rotate(SceneObject* object, float toDegrees)
{
    return Tween(Add(object, {toDegrees},
        {[](const SceneObject& o) -> Values { return {o.Rotation()}; },
            [](SceneObject& o, const Values& v) { o.SetRotation(v[0]); }}));
}

Tween Tween::Fade(SceneObject* object, float toAlpha)
{
    return Tween(Add(object, {toAlpha},
        {[](const SceneObject& o) -> Values { return {o.Alpha()}; }, [](SceneObject& o, const Values& v) { o.SetAlpha(v[0]); }}));
}

Tween Tween::Colour(SceneObject* object, Color to)
{
    return Tween(Add(object, {to.r, to.g, to.b, to.a},
        {[](const SceneObject& o) -> Values {
             // Without a graphic the start is all zeros and the setter does nothing; the tween
             // then just passes its time.
             const auto* graphic = o.Get<Graphic>();
             return graphic ? Values{graphic->color.r, graphic->color.g, graphic->color.b, graphic->color.a} : Values{};
         },
            [](SceneObject& o, const Values& v) {
                if (auto* graphic = o.Get<Graphic>()) graphic->color = {v[0], v[1], v[2], v[3]};
            }}));
}

// With no setter Show writes nothing; only the time and the completion count.
Tween Tween::Delay(SceneObject* owner, float seconds) { return Value(owner, 0, 1, nullptr).Lasting(seconds); }

// ---- settings ----------------------------------------------------------------------------------------------------------

Tween& Tween::Lasting(float seconds)
{
    // Without this call the length stays 0, and the tween is at its target as soon as its delay is
    // over.
    Find(number_).seconds = std::max(seconds, 0.0f);
    return *this;
}

Tween& Tween::Eased(Ease ease)
{
    Find(number_).ease = ease;
    return *this;
}

Tween& Tween::After(float seconds)
{
    Find(number_).delay = std::max(seconds, 0.0f);
    return *this;
}

Tween& Tween::BackAndForth(int times)
{
    Find(number_).rounds = times;
    return *this;
}

Tween& Tween::InRealTime()
{
    Find(number_).isOfRealTime = true;
    return *this;
}

Tween& Tween::Then(std::function<void()> done)
{
    Find(number_).done = std::move(done);
    return *this;
}

Tween& Tween::Following(const Tween& earlier)
{
    // A tween that is already over can't release a follower any more, so this one then starts by
    // itself.
    if (earlier.IsRunning()) Find(number_).earlier = earlier.number_;
    return *this;
}

// Zero is ruled out first, because the entry that Find returns on a miss has the number 0 too.
bool Tween::IsRunning() const { return number_ != 0 && Find(number_).number == number_; }

void Tween::Stop()
{
    if (IsRunning()) End(Find(number_));
}

void Tween::StopAll(const SceneObject* object)
{
    // hasOwner keeps out the ownerless tweens, which a null object would otherwise match.
    for (const auto& tween : tweens)
        if (tween->hasOwner && tween->owner.Get() == object) End(*tween);
}

// Marks the tweens that the object has now; one made afterwards is not paused.
void Tween::Pause(const SceneObject* object, bool isPaused)
{
    for (const auto& tween : tweens)
        if (tween->hasOwner && tween->owner.Get() == object) tween->isPaused = isPaused;
}

void Tween::StopEverything()
{
    // Followers are in the list too, so there is no need for End to look for them.
    for (const auto& tween : tweens) tween->isOver = true;
}

// ---- the frame ---------------------------------------------------------------------------------------------------------

void Tween::MoveAll(float gameSeconds, float realSeconds)
{
    struct Ended
    {
        RunningTween* tween;
        float ago;
    };
    // Plain pointers will do, as tweens are freed only in the last line. For the same reason a
    // callback must not call MoveAll.
    std::vector<Ended> ended;
    const auto move = [&](RunningTween& tween, float seconds) {
        tween.passed += seconds;
        // Added frame lengths can fall a hair short of the end. With a length of 0.5, a sum of
        // 0.499995 counts as the end and is raised to 0.5, so that Show gives the exact last value
        // and the time left over is not negative.
        constexpr float rounding = 1e-5f; // of frame lengths
        const bool isAtEnd = tween.passed > tween.Length() - rounding;
        if (isAtEnd) tween.passed = std::max(tween.passed, tween.Length());
        Engine::Guard(tween.owner.Get(), [&tween] { tween.Show(); });
        // A setter may have stopped its own tween, which then gets no completion.
        if (isAtEnd && !tween.isOver) ended.push_back({&tween, tween.passed - tween.Length()});
    };

    // The count is taken beforehand, so tweens made by setters in this loop wait for the next
    // frame.
    for (size_t i = 0, count = tweens.size(); i < count; i++)
    {
        RunningTween& tween = *tweens[i];
        if (tween.hasOwner && !tween.owner) End(tween);
        if (tween.isOver || tween.isPaused || tween.earlier != 0) continue;
        if (Time::Scale() == 0 && !tween.isOfRealTime) continue;
        // A tween made in this frame moves by 0: unless delayed it shows its start, and its time
        // begins with the next frame.
        move(tween, tween.frame == Time::Frame() ? 0 : tween.isOfRealTime ? realSeconds : gameSeconds);
    }

    // Completions in the order in which the tweens ended, not in that in which they were made.
    while (!ended.empty())
    {
        // What ended longest ago goes first: 0.03 seconds before 0.01. The search is repeated each
        // time, because followers moved below may end in this same frame and join the list.
        const auto first = std::ranges::max_element(ended, {}, &Ended::ago);
        const auto [tween, ago] = *first;
        ended.erase(first);
        if (tween->isOver || (tween->hasOwner && !tween->owner)) continue; // an earlier completion has stopped it
        // Set before the completion runs, so that inside it IsRunning is false and a new tween
        // can't be made to wait for this one.
        tween->isOver = true;
        if (tween->done) Engine::Guard(tween->owner.Get(), tween->done);
        for (size_t i = 0, count = tweens.size(); i < count; i++)
        {
            RunningTween& later = *tweens[i];
            if (later.earlier != tween->number || later.isOver) continue;
            later.earlier = 0;
            // The follower gets the time left over, so that a chain doesn't drift: when 0.52
            // seconds have passed of 0.5, it begins 0.02 in. If its owner is gone, the next
            // MoveAll ends it.
            if (!later.hasOwner || later.owner) move(later, ago);
        }
    }
    std::erase_if(tweens, [](const auto& tween) { return tween->isOver; });
}
