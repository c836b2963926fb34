// What the game tells of its players: events to the statistics service, and a few to the one that counts what adverts bring.
#include "platform/studio/KRV_Helper.h"

#include "base/DateTime.h"
#include "base/Device.h"
#include "base/Log.h"
#include "net/WebPacket.h"
#include "platform/local/Behaviour.h"
#include "platform/local/EventLog.h"
#include "platform/local/PushService.h"
#include "platform/publisher/QXPlugController.h"
#include "platform/publisher/QXUtils.h"
#include "state/DataUserMgr.h"

#include <algorithm>

// ---- start ----

void KRV_Helper::InitHelper(Done _callback)
{
    LogInfo("Init Korvale Studio Helper");
    // Off the phone the callback gets true at once though no statistics have started, so later FA_
    // calls are dropped quietly. The callback must not be empty.
    if (IsPhone()) FA_Init(std::move(_callback));
    else _callback(true);
}

void KRV_Helper::FA_Init(Done Callback_InitResult)
{
    if (mIsfirebaseInitialized) return Callback_InitResult(true);
    const Behaviour behaviour = LocalPlatform::Next("analytics");
    // Whether the start works is settled when it is asked for; only the answer is delayed.
    LocalPlatform::AnswerLater(behaviour.seconds, [this, Callback_InitResult, isGood = !behaviour.isFailing] {
        // Comes before the callback, so that the callback can already send events.
        if (isGood) InitializeFirebase();
        Callback_InitResult(isGood);
        if (!isGood) LogError("The statistics service can't start: nothing is told until the next start");
    });
}

void KRV_Helper::InitializeFirebase()
{
    PushService::LogFor(*this);
    LocalPlatform::Report({"analytics", "start", {{"collection", "on"}, {"session time-out", "30 minutes"}}});
    // Has to be set before the property below, as FA_SetUserProperty drops everything until the
    // service counts as started.
    mIsfirebaseInitialized = true;
    if (IsPhone()) FA_SetUserProperty("sign_up_method", Device::Current().phone == Device::Phone::Android ? "Google" : "Apple");
}

namespace
{
// Pairs the label used in the log with a pointer to the event's member, so one table serves both
// subscribing and unsubscribing. An event added to it is covered by both loops.
struct HeardEvent
{
    const char* name;
    QXEvent QXPlugController::*event;
};
constexpr HeardEvent heard[] = {{"OnViewClose", &QXPlugController::OnViewClose}, {"OnViewError", &QXPlugController::OnViewError},
    {"OnRetryPurchase", &QXPlugController::OnRetryPurchase},
    {"OnRetryUnfinishedPurchaseStart", &QXPlugController::OnRetryUnfinishedPurchaseStart},
    {"OnRetryUnfinishedPurchaseEnd", &QXPlugController::OnRetryUnfinishedPurchaseEnd},
    {"OnReceiveNotification", &QXPlugController::OnReceiveNotification},
    {"OnUnfinishPurchaseCount", &QXPlugController::OnUnfinishPurchaseCount}};
}

// None of it needs an answer. A purchase that the platform brings back by itself is not finished here either: the next main scene
// takes it to the game server first.
void KRV_Helper::InitListner()
{
    if (mIsHelperInit) return;
    LogInfo("InitListner");
    // The handler keeps its own copy of the name's pointer, which stays valid because it points to
    // a literal in the table.
    for (const HeardEvent& what : heard)
        (QXPlugController::Instance().*what.event).Subscribe(*this, [name = what.name](const std::string& text) {
            VelmorPlus::QXUtils::Log(name, text);
        });
}

// Undoes the subscriptions of the whole table, then clears the flag so that InitListner can
// subscribe again.
void KRV_Helper::OnDestory()
{
    for (const HeardEvent& what : heard) (QXPlugController::Instance().*what.event).Unsubscribe(*this);
    mIsHelperInit = false;
}

void KRV_Helper::OnProfileChange(const std::string& msg) { VelmorPlus::QXUtils::Log("OnProfileChange", msg); }
void KRV_Helper::OnIncompletePurchase(const std::string& msg) { VelmorPlus::QXUtils::Log("OnIncompletePurchase", msg); }

// ---- statistics: before the service is ready nothing is kept ----

KRV_Helper::Parameters KRV_Helper::WhoAndWhen()
{
    // The time is in UTC, so events of players in different time zones can be put in order.
    return {{"userID", WebPacket::Instance().mGSN}, {"Timestamp", Clock::UtcNow().Text("MM/dd/yyyy HH:mm:ss")}};
}

KRV_Helper::Parameters KRV_Helper::WhoWhenAndLevel()
{
    Parameters parameters = WhoAndWhen();
    // The level is read when the event is made, so it is the one the player has at that moment.
    parameters.emplace_back("Level", DataUserMgr::Instance().DataUser.Level);
    return parameters;
}

// The menu's name becomes the event's name: "shop menu" with entry 3 goes out as shop_menu, with
// user, time, level and an Event of 3.
void KRV_Helper::FA_LogMenu(std::string_view menu, int64_t entry)
{
    Parameters parameters = WhoWhenAndLevel();
    parameters.emplace_back("Event", entry);
    FA_LogEvent(menu, parameters);
}

void KRV_Helper::FA_LogHero(int grade, int64_t source)
{
    Parameters parameters = WhoWhenAndLevel();
    parameters.emplace_back("Grade", grade);
    // Uses the same key as the menu events, but here it holds where the hero came from.
    parameters.emplace_back("Event", source);
    FA_LogEvent("get_hero", parameters);
}

void KRV_Helper::FA_SetUserId(const std::string& _uid)
{
    if (mIsfirebaseInitialized && !_uid.empty()) LocalPlatform::Report({"analytics", "user id", {{"id", _uid}}});
}

void KRV_Helper::FA_SetUserProperty(const std::string& _property, const std::string& _value)
{
    // Both the name and the value are needed; an empty value is dropped and doesn't clear an
    // earlier one.
    if (mIsfirebaseInitialized && !_property.empty() && !_value.empty())
        LocalPlatform::Report({"analytics", "user property", {{_property, _value}}});
}

void KRV_Helper::FA_LogEvent(std::string_view _eventName, const Parameters& parameters)
{
    if (!mIsfirebaseInitialized || _eventName.empty()) return;
    ReportedEvent event{"analytics", std::string(_eventName), {}};
    // Only the event's own name has its spaces replaced, "level up" becoming level_up; parameter
    // names go out as given.
    std::replace(event.name.begin(), event.name.end(), ' ', '_');
    for (const auto& [name, value] : parameters)
    {
        // A parameter without a name is left out and the rest of the event still goes. If a name
        // comes twice, the later value wins.
        if (name.empty()) continue;
        const bool isFraction = value.kind == FormatArg::Single || value.kind == FormatArg::Fraction;
        event.values[std::string(name)] = Format("{0}", value);
        // Values all travel as text, so the kind is sent beside them: a level of 12 goes as "12"
        // with "long", a price of 4.99 with "double".
        event.kinds[std::string(name)] = value.kind == FormatArg::Whole ? "long" : isFraction ? "double" : "text";
    }
    LocalPlatform::Report(event);
}

void KRV_Helper::FA_LogEventPurchase(const std::string& _usdPrice)
{
    // Text that isn't a number counts as 0 and is dropped like a zero or negative price. The
    // currency is fixed, so the caller must pass dollars.
    const double price = ReadDouble(_usdPrice).value_or(0);
    if (price > 0) FA_LogEvent("purchase", {{"price", price}, {"currency", "USD"}});
}

// ---- what adverts bring ----

void KRV_Helper::AppsFlyer_SendInfo(const std::string& _devKey, const std::string&)
{
    // Starts once, and on phones only. An empty key brings a warning but doesn't prevent the
    // start.
    if (mIsAppsFlyerInit || !IsPhone()) return;
    mIsAppsFlyerInit = true;
    if (_devKey.empty()) LogWarning("The attribution service has started without its key");
    LocalPlatform::Report({"attribution", "start", {}});
}

void KRV_Helper::AppsFlyer_Stop(bool _stop)
{
    // Holds back the events sent through AppsFlyer_EventLog until it is called with false; the
    // report of the start isn't affected.
    if (IsPhone()) mIsAppsFlyerStopped = _stop;
}

void KRV_Helper::AppsFlyer_EventLog(const std::string& _eventName, const std::map<std::string, std::string>& _eventValue)
{
    // Asks only for a phone and no stop in force; unlike FA_LogEvent it doesn't look at whether
    // its service has started.
    if (IsPhone() && !mIsAppsFlyerStopped) LocalPlatform::Report({"attribution", _eventName, _eventValue});
}
