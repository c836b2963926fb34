/*
 * Plays at random: Rage does one deed after another until its time is up, with a pause between
 * them. DoSomething draws the deed by weight, and the deed acts through player_ and notes itself
 * in trail_. Deeds that need a target get it from Choose, which prefers what touches_ has counted
 * least. DelayAnswers and PullThePlug only set a time; Pass, which also serves as the pause, is
 * where those times and lag_ reach the network. All chance comes from dice_, so the order of the
 * draws is part of what a seed means.
 */
#include "tools/player/Wild.h"

#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/Screen.h"
#include "engine/Touches.h"
#include "engine/objects/Scenes.h"
#include "engine/system/Network.h"
#include "engine/widgets/Touchable.h"
#include "net/WebPacket.h"
#include "platform/local/Behaviour.h"
#include "platform/local/PlatformSheet.h"
#include "tools/player/Sight.h"
#include "ui/WindowBehaviour.h"
#include "ui/main/TabBehaviour.h"
#include "ui/main/TabManager.h"

#include <algorithm>
#include <cmath>

namespace
{
constexpr double Minute = 60, Hour = 60 * Minute, WholeDay = 24 * Hour;

// Goes depth first and hands over a parent before its children. An inactive child ends its whole
// branch, and the object given as the start is neither tested nor handed over.
void ForActiveBelow(const SceneObject& above, const std::function<void(SceneObject&)>& call)
{
    for (SceneObject* child : above.Children())
    {
        if (!child->IsActive()) continue;
        call(*child);
        ForActiveBelow(*child, call);
    }
}

bool IsWindow(const SceneObject& node)
{
    return node.Get<WindowBehaviour>() || node.Get<TabBehaviour>() || node.Get<PlatformSheet>();
}

bool TakesFinger(const SceneObject& node, bool isToDrag)
{
    // A node may carry several components; one enabled Touchable of the wanted kind is enough.
    return std::ranges::any_of(node.Components(), [isToDrag](const Component* component) {
        const auto* touchable = dynamic_cast<const Touchable*>(component);
        return touchable && touchable->IsActiveAndEnabled() && (isToDrag ? touchable->IsDraggable() : touchable->IsPressable());
    });
}

std::string WithoutDigits(std::string path)
{
    // Slot#3 and Slot#12 both become Slot#, so that the cells of a long list share one count in
    // touches_ and don't each look untouched.
    std::erase_if(path, [](char letter) { return letter >= '0' && letter <= '9'; });
    return path;
}

bool IsHitAt(const SceneObject& node, Vector2 pixel)
{
    // What is hit is often a part of the node, such as the label on a button, so the search climbs
    // until it meets the node or runs out of parents. Something else on top leads past the node
    // and ends in null.
    const SceneObject* hit = Touching::TopmostAt(pixel);
    while (hit && hit != &node) hit = hit->Parent();
    return hit && Screen::Area().Contains(pixel);
}
}

// lag_ is drawn with dice_, so dice_ must stay declared before it in the class: members are set up
// in that order. Two of the six choices are 0, so about a third of the seeds have no lag.
Wild::Wild(Player& player, Trail& trail, uint64_t seed)
    : player_(player),
      trail_(trail),
      pupil_(player),
      dice_(seed),
      lag_(OneOf({0.0, 0.0, 0.2, 0.5, 1.0, 2.0}))
{
}

void Wild::Rage(double seconds)
{
    // The time is looked at only between deeds, so a long rest can overrun it. The trail therefore
    // gets the time that really passed.
    const double begin = Time::RealNow();
    while (Time::RealNow() < begin + seconds && !Engine::IsQuitting())
    {
        DoSomething();
        Pass(OneOf({0.0, 0.0, 0.05, 0.2, 0.2, 0.3, 0.3, 0.5, 1.0}));
    }
    trail_.Played(Time::RealNow() - begin);
}

void Wild::DoSomething()
{
    // The shares add up to 1000, so that each lot finds its deed. Whoever raises one must lower
    // another, or the last deeds get less than their share.
    static constexpr std::pair<int, void (Wild::*)()> deeds[] = {// by how often of a thousand times
        {620, &Wild::Touch}, {40, &Wild::TouchAgainAndAgain}, {50, &Wild::TouchAnywhere}, {110, &Wild::Drag}, {35, &Wild::Back},
        {10, &Wild::Rest}, {15, &Wild::Behave}, {70, &Wild::GoOnOuting}, {8, &Wild::Minimise}, {4, &Wild::ChangeClock},
        {12, &Wild::SpoilAnswers}, {20, &Wild::DelayAnswers}, {2, &Wild::PullThePlug}, {4, &Wild::SpoilService}};
    LookAround();
    // An open keyboard gets a text three times out of four; otherwise the usual lottery goes on
    // over it.
    if (TouchKeyboard::GetStatus() == TouchKeyboard::Open && !OneIn(4)) return Type();
    int lot = dice_.Below(1000);
    // The lot loses one share after the other until it falls below zero: 700 becomes 80, 40, then
    // -10, which is TouchAnywhere.
    for (const auto& [share, deed] : deeds)
        if ((lot -= share) < 0) return (this->*deed)();
}

void Wild::LookAround()
{
    ForActiveBelow(*SceneObject::Top(), [this](SceneObject& node) {
        if (IsWindow(node)) trail_.Saw(node.Name());
    });
}

void Wild::Pass(double seconds)
{
    // Waits in slices of at most 0.1 s and sets the line anew before each. Because 0 still counts,
    // Pass(0) makes one round without waiting, which is enough to put a change into force.
    for (double left = seconds; left >= 0 && !Engine::IsQuitting(); left -= 0.1)
    {
        const double now = Time::RealNow();
        // Not while the game is loading: how many parts a download comes in is up to the machine, and each would be late.
        const bool isLate = now < heardAt_ + lag_ && Scenes::ActiveName() == "Battle";
        Network::SetStalled(now < stalledUntil_ || isLate);
        // Answers get through in this slice, and the next lag_ seconds count from here. With a lag
        // of 0.5, a slice at 10.0 lets them in and those before 10.5 hold them back.
        if (!Network::IsStalled()) heardAt_ = now;
        Network::SetReachable(Time::RealNow() >= unpluggedUntil_);
        player_.Wait(std::min(left, 0.1));
    }
}

void Wild::MendTheLine()
{
    // The times alone change nothing on the network; the Pass(0) after them does. lag_ is not
    // drawn again, so the line stays quick from here on.
    stalledUntil_ = unpluggedUntil_ = lag_ = 0;
    Pass(0);
    player_.Order("{'pg':'any'}");
    LocalPlatform::ForgetPlans();
}

// ---- the finger --------------------------------------------------------------------------------------------------------

std::optional<Wild::Target> Wild::Choose(bool isToDrag)
{
    std::vector<std::pair<float, SceneObject*>> line; // with waiting times, which grow with the touches
    ForActiveBelow(*SceneObject::Top(), [&](SceneObject& node) {
        if (!node.IsRect() || !TakesFinger(node, isToDrag)) return;
        // The shortest wait wins, and the factor makes waits longer on average with each touch. A
        // node touched three times waits four times as long as an untouched one, which beats it
        // four times out of five. The lower bound keeps the logarithm finite.
        line.emplace_back(-std::log(dice_.Between(1e-6f, 1.0f)) * float(1 + touches_[WithoutDigits(node.Path())]), &node);
    });
    // Sorts by the wait alone. Comparing the pointers too would let addresses decide between equal
    // waits, and these differ from run to run.
    std::ranges::stable_sort(line, {}, &std::pair<float, SceneObject*>::first);
    for (const auto& [wait, node] : line)
    {
        const Rect area = node->WorldRect();
        // Keeps a tenth of the size away from each edge. A node gets one try; if something else
        // lies there, the next in line has its turn, and only the one chosen is counted.
        const Vector2 pixel{area.x + area.width * dice_.Between(0.1f, 0.9f), area.y + area.height * dice_.Between(0.1f, 0.9f)};
        if (!IsHitAt(*node, pixel)) continue;
        touches_[WithoutDigits(node->Path())]++;
        return Target{node, pixel};
    }
    return std::nullopt;
}

// Inside braces x is sure to be drawn before y; the arguments of an ordinary call have no fixed
// order.
Vector2 Wild::Anywhere() { return {dice_.Between(0.0f, Screen::Size().x), dice_.Between(0.0f, Screen::Size().y)}; }

void Wild::Touch()
{
    const auto target = Choose();
    // With nothing in reach the turn still goes to a touch, somewhere on the screen.
    if (!target) return TouchAnywhere();
    trail_.Did("touches " + target->node->Path());
    player_.Tap(target->pixel);
}

void Wild::TouchAgainAndAgain()
{
    const auto target = Choose();
    if (!target) return;
    const int times = OneOf({2, 2, 3, 8});
    trail_.Did(Format("touches {0} {1} times", target->node->Path(), times));
    // All taps go to the same pixel, whatever the first of them has brought up there.
    for (int i = 0; i < times; i++) player_.Tap(target->pixel);
}

void Wild::TouchAnywhere()
{
    const Vector2 pixel = Anywhere();
    // Asked before the tap, since the tap may change what lies there.
    const SceneObject* hit = Touching::TopmostAt(pixel);
    trail_.Did(Format("touches {0:0} {1:0}, on {2}", pixel.x, pixel.y, hit ? hit->Path() : "nothing"));
    player_.Tap(pixel);
}

// Now and then something else happens while the finger is down.
void Wild::Drag()
{
    // One time in five he starts on something that can only be pressed. Both ends are drawn and
    // counted before the test, even if there is nothing to start from.
    const auto from = Choose(!OneIn(5)), to = Choose(true);
    if (!from) return;
    const bool isAimed = to && !OneIn(3);
    trail_.Did(Format("drags {0} to {1}", from->node->Path(), isAimed ? to->node->Path() : "somewhere"));
    player_.Press(from->pixel);
    if (OneIn(6)) Pass(1);
    player_.MoveTo(isAimed ? to->pixel : Anywhere());
    if (OneIn(6)) (this->*OneOf({&Wild::Back, &Wild::Back, &Wild::Minimise, &Wild::Rest}))();
    player_.Release();
}

void Wild::Back()
{
    trail_.Did("presses back");
    player_.Back();
}

void Wild::Type()
{
    const std::string text =
        OneOf<std::string>({"Wanda", "달빛", "荒野", " ", "a", "{0}", "<b>\"\\,=|%s", "🐣🐣", std::string(300, 'W')});
    // A key that stands several times is that much likelier: Return comes three times out of five.
    const char* key = OneOf({"Return", "Return", "Return", "Backspace", "Escape"});
    trail_.Did(Format("types {0} and presses {1}", text, key));
    player_.Type(text);
    player_.PressKey(key);
}

void Wild::Rest()
{
    const double seconds = OneOf({2, 3, 5, 12, 35});
    trail_.Did(Format("rests for {0} s", seconds));
    Pass(seconds);
}

// Plays sensibly for a while: chance alone would seldom merge, and never get far in the tutorial. The line stays as bad as it is.
void Wild::Behave()
{
    trail_.Did("behaves for a while");
    for (int deeds = dice_.Between(5, 60); deeds > 0 && Scenes::ActiveName() == "Battle" && !Engine::IsQuitting(); deeds--)
    {
        // The panel can be gone although the scene is still the fight; then the pupil is not asked
        // to go on.
        if (!TabManager::Instance().GetTabMergePannel()) return;
        if (OneIn(15)) DelayAnswers();
        else if (OneIn(30)) SpoilAnswers();
        pupil_.Follow();
        // Takes no time, but lets a delay that was just drawn reach the network.
        Pass(0);
        LookAround();
    }
}

// ---- the phone and the line --------------------------------------------------------------------------------------------

void Wild::Minimise()
{
    const double seconds = OneOf({1.0, 20.0, 5 * Minute, 3 * Hour, WholeDay, 9 * WholeDay});
    trail_.Did(Format("minimises for {0} s", seconds));
    // Must come before the jump, as it asks whether a request is under way at this moment.
    ExcuseBefore(seconds);
    player_.Minimise(seconds);
}

// A request that is under way meanwhile is heard days after it was right.
void Wild::ExcuseBefore(double seconds) const
{
    const bool isAsking = WebPacket::_isCreated() && !WebPacket::Instance().IsNoSend();
    // Exactly one day is not excused, only more than that.
    if (isAsking && seconds > WholeDay) trail_.Excuse();
}

void Wild::ChangeClock()
{
    // When spared, the deed uses up its turn without effect; the shares of the lottery stay as
    // they are.
    if (isSpared) return;
    const double untilMidnight = Clock::UtcNow().Date().AddSeconds(WholeDay).SecondsSince(Clock::UtcNow());
    const bool isPhoneAlone = OneIn(2);
    // The phone alone may go forward or back. All clocks together mostly go to within three
    // seconds before the next midnight in UTC: with 60 s left, by 57 to 60 s, so that the day
    // changes during play.
    const double seconds = isPhoneAlone
        ? OneOf({-1, 1}) * OneOf({Minute, 2 * Hour, WholeDay, 400 * WholeDay})
        : OneOf({untilMidnight, untilMidnight, Hour, untilMidnight + 30 * WholeDay}) - dice_.Below(4);
    trail_.Did(Format("moves {0} by {1:0} s", isPhoneAlone ? "the phone's clock" : "all clocks", seconds));
    if (!isPhoneAlone)
    {
        ExcuseBefore(seconds);
        return player_.MoveClock(seconds);
    }
    trail_.Excuse(); // the game counts its days and waits by that clock
    player_.MisadjustClock(seconds);
}

void Wild::SpoilAnswers()
{
    if (isSpared) return;
    // Each is a piece of an order without its braces; the last line makes
    // {'pg':'any','status':500} of the sixth.
    const char* fault = OneOf({"'lose':1", "'lose':1,'times':2", "'lose':1,'times':2", "'lose':1,'times':4", "'lose':1,'times':9",
        "'status':500", "'status':500,'times':3", "'status':0,'times':2", "'refuse':101", "'refuse':101", "'refuse':220",
        "'reply':'<html>'"});
    const bool isAsking = WebPacket::_isCreated() && !WebPacket::Instance().IsNoSend();
    if (isAsking && std::string_view(fault).starts_with("'refuse'")) return; // no server refuses the repeat of what it has done
    trail_.Did(Format("spoils the next answer: {0}", fault));
    player_.Order(std::string("{'pg':'any',") + fault + "}");
}

void Wild::DelayAnswers()
{
    if (isSpared) return;
    const double seconds = OneOf({0.5, 1.0, 3.0, 9.0});
    trail_.Did(Format("holds the answers back for {0} s", seconds));
    // Replaces a delay that still runs, even a longer one. Nothing is held back before the next
    // Pass.
    stalledUntil_ = Time::RealNow() + seconds;
}

void Wild::PullThePlug()
{
    if (isSpared) return;
    const double seconds = OneOf({1, 4, 20});
    trail_.Did(Format("is without a network for {0} s", seconds));
    // Takes effect at the next Pass, and the first one after this time brings the network back.
    unpluggedUntil_ = Time::RealNow() + seconds;
}

void Wild::SpoilService()
{
    if (isSpared) return;
    const char* service = OneOf({"purchase", "loadAdvert", "showAdvert"});
    // Failing and waiting are drawn apart, so a service may also fail at once or work late.
    const Behaviour behaviour{.isFailing = OneIn(2), .seconds = OneOf({0.0f, 3.0f})};
    trail_.Did(Format("lets {0} {1} after {2} s", service, behaviour.isFailing ? "fail" : "work", behaviour.seconds));
    LocalPlatform::Plan(service, behaviour);
}
