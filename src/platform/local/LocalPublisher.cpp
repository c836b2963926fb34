/*
 * Carries out the game's platform calls on a record in memory, which is saved as publisher.json.
 * Call finds the method by its name; an outcome that the game waits for follows later, as a
 * message of the form id|method|parameter. Answer works out the result at once, or turns it into a
 * failure, and passes it on through Later and Send, while Refuse skips the plans and the network
 * check. Methods that change record_ save it afterwards, and SignIn undoes its change when that
 * fails.
 */
#include "platform/local/LocalPublisher.h"

#include "base/Log.h"
#include "base/storage/Cipher.h"
#include "base/storage/SavedRecord.h"
#include "base/storage/Settings.h"
#include "base/storage/VitalFile.h"
#include "engine/Engine.h"
#include "engine/system/Network.h"
#include "engine/system/Platform.h"
#include "engine/templates/BoundCall.h"
#include "foundation/ConstUtil.h"
#include "platform/local/Behaviour.h"
#include "platform/local/Ledger.h"
#include "platform/local/PlatformSheet.h"
#include "platform/publisher/QXJson.h"
#include "platform/studio/KRVLogin.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <cstring>
#include <map>

using namespace VelmorPlus::Constants;

std::string TextAt(const Json& arguments, size_t place)
{
    return place < arguments.size() && arguments[place].is_string() ? arguments[place].get<std::string>() : "";
}

namespace
{
constexpr char File[] = "publisher.json";
constexpr char Guest[] = "GUEST";

// Only a real true counts: the number 1, the text "true" and a missing argument all give false.
bool FlagAt(const Json& arguments, size_t place) { return place < arguments.size() && arguments[place] == Json(true); }
int64_t NumberAt(const Json& arguments, size_t place)
{
    return place < arguments.size() && arguments[place].is_number_integer() ? arguments[place].get<int64_t>() : 0;
}

std::string NewMemberId()
{
    uint64_t bits = 0;
    std::memcpy(&bits, RandomBytes(sizeof bits).data(), sizeof bits);
    // Gives twelve digits without a leading zero, from 100000000000 to 999999999999: bits of 5
    // become "100000000005".
    return std::to_string(100'000'000'000 + bits % 900'000'000'000);
}

std::string MemberTypeOf(std::string_view provider) // as the game server numbers it
{
    return provider == "FB"      ? KRVErrCode::FACEBOOK
        : provider == "APPLE"    ? KRVErrCode::APPLE
        : provider == "PLAYGAME" ? KRVErrCode::PLAYGAMES
                                 : KRVErrCode::GUEST;
}

void Deliver(const char* operation, const std::string& message)
{
    // The message is dropped when there is no such object to receive it.
    if (SceneObject* game = Engine::Find(VELMORPLUS_OBJECT)) BoundCall{operation, {message}}.Run(*game);
}

bool OpenPage(const char* setting)
{
    const std::string address = Settings::Get(setting);
    return !address.empty() && Platform::OpenAddress(address);
}
}

std::unique_ptr<QXFacade> QXFacade::Make() { return std::make_unique<LocalPublisher>(); }

LocalPublisher::LocalPublisher()
{
    Load();
    std::erase_if(record_.alarms,
        [](const PublisherRecord::Alarm& alarm) { return alarm.time <= Clock::UtcNow(); }); // they rang while the game was closed
    // Alarms still to come need new timers, because those of the last run ended with it.
    for (const PublisherRecord::Alarm& alarm : record_.alarms)
        Later(float(alarm.time.SecondsSince(Clock::UtcNow())), [this] { RingAlarms(); });
    PlatformSheet::Prepare();
}

// The guest's account can only be opened with this record. When it can't be read, the file is kept under another name, and the
// player is told.
void LocalPublisher::Load()
{
    const std::string path = LocalPlatform::PathOf(File);
    if (path.empty()) return;
    const VitalFile file(path);
    const Json read = file.Read([](const Json& json) { return json.contains("members"); });
    LoadRecord(read, record_);
    // No file is a normal first start. Only a file that exists but yields null is put aside, so
    // that the next Save doesn't overwrite it.
    if (!read.is_null() || !file.Exists()) return;
    file.PutAside();
    PlatformSheet::Show("PlatformLoss", [](const std::string&, const std::set<std::string>&) {});
}

bool LocalPublisher::Save() const
{
    const std::string path = LocalPlatform::PathOf(File);
    // Without a folder this counts as saved, so that SignIn doesn't undo a new member when there
    // is nothing to write to.
    if (path.empty() || VitalFile(path).Write(RecordText(record_))) return true;
    LogWarning("{0} cannot be written: the platform will have forgotten this at the next start", path);
    return false;
}

// ---- answers ----

void LocalPublisher::Later(float seconds, std::function<void()> call)
{
    LocalPlatform::AnswerLater(seconds, [there = std::weak_ptr(isThere_), call = std::move(call)] {
        // The call may hold a plain `this`, so it must not run before this check. isThere_ is
        // destroyed together with the platform.
        if (!there.expired()) call();
    });
}

void LocalPublisher::Answer(
    std::string_view service, const std::string& id, const std::string& method, const std::function<std::optional<Json>()>& value)
{
    const Behaviour behaviour = LocalPlatform::Next(service);
    const bool isReachable = Network::IsReachable();
    // `value` runs here and not when the message goes out, so callers may capture their locals by
    // reference. It isn't called for a planned failure or without a network, so a failed sign-in
    // adds no member.
    const std::optional<Json> given = behaviour.isFailing || !isReachable ? std::nullopt : value();
    std::string parameter;
    // A null Json is still a value and succeeds, as in Logout; only an empty optional fails.
    if (given) parameter = JsonText({{"response_code", int(Code::SUCCESS)}, {"value", *given}});
    else parameter = ResponseText(isReachable ? Code::LOGIC_FAIL : Code::TIMEOUT);

    // Captured by copy, because it runs after Answer has returned. A planned text replaces the
    // parameter but not the method, so a planned failure still goes to the Fail method.
    const auto send = [=, this] {
        Send(id, given ? method : method + "Fail", behaviour.answer.value_or(parameter), behaviour.parts);
    };
    Later(behaviour.seconds, send);
}

void LocalPublisher::Refuse(const std::string& id, const std::string& method, Code code)
{
    // Reads no plan, so one made for this service waits for the next request that reaches Answer.
    Later(0, [=, this] { Send(id, method + "Fail", ResponseText(code)); });
}

// The real platform may send the parts in any order. This one always sends the last part first, so that the
// game has to cope with it.
void LocalPublisher::Send(const std::string& id, const std::string& method, const std::string& parameter, int parts)
{
    const std::string head = id + "|" + method + "|";
    if (parts <= 1) return Deliver("OnEvent", head + parameter);
    // The + 1 makes the parts cover the whole text: 10 characters in 3 parts give size 4, sent as
    // characters 8-9, 4-7 and 0-3. When there are more parts than characters, the last ones are
    // empty.
    const size_t size = parameter.size() / size_t(parts) + 1;
    for (int number = parts; number >= 1; number--)
    {
        const size_t start = std::min(size * size_t(number - 1), parameter.size());
        Deliver("OnEvent2", head + Format("{0}|{1}|", number, parts) + parameter.substr(start, size));
    }
}

// ---- players ----

// The same user gets the same member id every time, also after signing out. Otherwise a guest who signs out would lose his
// account.
std::optional<Json> LocalPublisher::SignIn(const std::string& provider, const std::string& user)
{
    // Provider and user together are the key. A guest's user is "", so every guest sign-in finds
    // the same member.
    const auto isMeant = [&](const PublisherRecord::Member& member) {
        return member.provider == provider && member.user == user;
    };
    auto found = std::find_if(record_.members.begin(), record_.members.end(), isMeant);
    if (found == record_.members.end())
    {
        found = record_.members.insert(found, {provider, user, NewMemberId(), user});
        // The new member is taken out again through the iterator from insert. member_ is set only
        // afterwards, so a failed sign-in leaves the former player in place.
        if (!Save()) return record_.members.erase(found), std::nullopt; // he would be somebody else at the next start
    }
    member_ = found->member_id;

    const std::string token = LocalPlatform::NewToken();
    if (provider == Guest) LocalPlatform::Issue({{"kind", "guest"}, {"member_id", member_}, {"brasktoken", token}});
    else
        LocalPlatform::Issue({{"kind", "social"}, {"member_type", MemberTypeOf(provider)}, {"member_id", member_},
            {"user_id", user}, {"brasktoken", token}});
    const std::string_view nation = ConstUtil::GetNation(ConstUtil::GetSystemLanguage());
    return Json{
        {"access_token", token}, {"member", {{"member_id", member_}, {"reg_nation", nation}, {"nickname", found->nickname}}}};
}

void LocalPublisher::LoginGuest(const Json& with)
{
    // Every guest method ends here, so a plan for any of them must be named LoginByProviderSNS.
    Answer("LoginByProviderSNS", TextAt(with, 0), "onLogin", [&] { return SignIn(Guest, ""); });
}

void LocalPublisher::Login(const Json& with)
{
    const std::string provider = TextAt(with, 1), user = TextAt(with, 2);
    if (provider == Guest) return LoginGuest(with);
    if (user.empty()) return Refuse(TextAt(with, 0), "onLogin", Code::LOGIC_FAIL);
    Answer("LoginByProviderSNS", TextAt(with, 0), "onLogin", [&] { return SignIn(provider, user); });
}

void LocalPublisher::Logout(const Json& with)
{
    member_.clear();
    if (!with.empty()) Answer("logoutWithGooglePlay", TextAt(with, 0), "onLogout", [] { return Json(); });
}

void LocalPublisher::CheckConflict(const Json& with)
{
    // An account that no member has counts as the player's own and gives "N". If "A" is signed in
    // and the account belongs to "B", the answer is "Y" with "B" as the owner.
    std::string owner = member_;
    for (const PublisherRecord::Member& member : record_.members)
        if (member.provider == TextAt(with, 1) && member.user == TextAt(with, 2)) owner = member.member_id;
    Answer("ConflictCheck", TextAt(with, 0), "onConflict", [&] {
        return Json{{"access_token", LocalPlatform::NewToken()}, {"conflict_member_id", owner},
            {"conflict_yn", owner == member_ ? "N" : "Y"}};
    });
}

// ---- terms ----

void LocalPublisher::CheckPolicy(const Json& with)
{
    // The id is entered first, so that AnswerTerms answers this call as well. Calls that come
    // while the sheet is open only join the list.
    askedForTerms_.push_back(TextAt(with, 0));
    if (record_.isPolicyAccepted) return AnswerTerms(true);
    if (askedForTerms_.size() > 1) return; // the terms are on the screen already
    PlatformSheet::Show(
        "PlatformTerms", [this, there = std::weak_ptr(isThere_)](const std::string& word, const std::set<std::string>& switches) {
            if (there.expired()) return;
            // Any word but "agree" is a refusal, also the "" of the back key. Night needs day, and
            // both need the agreement: "agree" with only "Night" switched on leaves both off.
            record_.isPolicyAccepted = word == "agree";
            record_.isAdvertising = record_.isPolicyAccepted && switches.contains("Day");
            record_.isAdvertisingAtNight = record_.isAdvertising && switches.contains("Night");
            Save();
            AnswerTerms(record_.isPolicyAccepted);
        });
}

void LocalPublisher::AnswerTerms(bool isAgreed)
{
    // The list is emptied at once. If ids stayed in it, CheckPolicy would take the sheet for open
    // and not show it.
    for (const std::string& id : std::exchange(askedForTerms_, {}))
    {
        if (isAgreed) Answer("checkPublisherPolicy", id, "onCheckPublisherPolicy", [] { return Json("Y"); });
        else Refuse(id, "onCheckPublisherPolicy", Code::USER_CANCEL);
    }
}

void LocalPublisher::SetAdvertising(const Json& with)
{
    record_.isAdvertising = FlagAt(with, 0);
    record_.isAdvertisingAtNight = FlagAt(with, 1);
    Save();
}

// ---- notifications ----

void LocalPublisher::RegisterAlarm(const Json& with)
{
    // The delay comes in milliseconds: 1500 becomes 1.5 seconds.
    const double seconds = double(NumberAt(with, 1)) / 1000;
    // Removes an alarm with the same id, so the new one replaces it. The old timer still runs, but
    // RingAlarms goes by the list and rings only what is due then.
    CancelAlarm(with);
    record_.alarms.push_back({int32_t(NumberAt(with, 0)), Clock::UtcNow().AddSeconds(seconds), TextAt(with, 2)});
    Save();
    Later(float(seconds), [this] { RingAlarms(); });
}

void LocalPublisher::CancelAlarm(const Json& with)
{
    // Without arguments the test holds for every alarm, so all are removed.
    std::erase_if(
        record_.alarms, [&](const PublisherRecord::Alarm& alarm) { return with.empty() || alarm.id == NumberAt(with, 0); });
    Save();
}

void LocalPublisher::RingAlarms()
{
    const DateTime now = Clock::UtcNow().AddSeconds(0.5); // this call may come a little early: it was timed by the frames
    // Later alarms move to the front and due ones to the back, both in their old order. With now
    // at 100, the times 90, 130, 95 become 130, 90, 95, and the last two ring.
    const auto ringing = std::stable_partition(
        record_.alarms.begin(), record_.alarms.end(), [&](const PublisherRecord::Alarm& alarm) { return alarm.time > now; });
    // Due alarms are copied and erased before any is sent, so the game may register or cancel
    // alarms in reply without disturbing the loop.
    const std::vector<PublisherRecord::Alarm> rang(ringing, record_.alarms.end());
    record_.alarms.erase(ringing, record_.alarms.end());
    if (!rang.empty()) Save();
    for (const PublisherRecord::Alarm& alarm : rang) Send("main", "onReceiveNotification", alarm.message);
}

void LocalPublisher::GetPushGroup(const Json& with)
{
    Answer("getPushGroup", TextAt(with, 0), "onPushGroup", [&] { return Json(record_.pushGroup); });
}

void LocalPublisher::SetPushGroup(const Json& with)
{
    record_.pushGroup = TextAt(with, 2);
    Save();
    GetPushGroup(with);
}

// ---- the device and the publisher's servers ----

void LocalPublisher::GrantPermissions(const Json& with)
{
    // Grants whatever was asked, by sending the text of the request back.
    Answer("grantPermissions", TextAt(with, 0), "onGrantPermissions", [&] { return Json(TextAt(with, 1)); });
}

void LocalPublisher::Request(const Json& with)
{
    const std::string path = TextAt(with, 0), id = TextAt(with, 5);
    if (path != "/geoip/country/code/info") return Refuse(id, "onRequest", Code::HTTP_STATUS_FAIL);
    Answer("request", id, "onRequest", [] { return Json(ConstUtil::GetNation(ConstUtil::GetSystemLanguage())); });
}

Json LocalPublisher::Call(std::string_view method, const Json& with)
{
    static constexpr struct
    {
        std::string_view get, set;
        bool PublisherRecord::*flag;
    } flags[] = {{"isPushAllow", "setPushAllow", &PublisherRecord::isPushAllowed},
        {"isLocalPushAllow", "setLocalPushAllow", &PublisherRecord::isLocalPushAllowed},
        {"", "setPublisherPolicy", &PublisherRecord::isPolicyAccepted}, {"isAdvertiseTerm", "", &PublisherRecord::isAdvertising},
        {"isAdvertiseNightTerm", "", &PublisherRecord::isAdvertisingAtNight}};
    // Flags are looked up before the methods. An empty name marks a flag that has no method to
    // read it, or none to set it.
    for (const auto& [get, set, flag] : flags)
    {
        if (method == get) return record_.*flag;
        if (method != set) continue;
        record_.*flag = FlagAt(with, 0);
        Save();
        return {};
    }

    using Self = LocalPublisher;
    // Several names share one method, so a plan must use the name that the method passes to
    // Answer, which isn't always the one called here.
    static const std::map<std::string_view, void (Self::*)(const Json&)> methods = {{"LoginByProviderSNS", &Self::Login},
        {"loginByGamePlayIdGuest", &Self::LoginGuest}, {"loginByGamePlayIdGuestCache", &Self::LoginGuest},
        {"loginByGamePlayIdGuest_KPW", &Self::LoginGuest}, {"loginByGlobalGuest", &Self::LoginGuest},
        {"LogoutByProviderSNS", &Self::Logout}, {"logoutWithGooglePlay", &Self::Logout}, {"ConflictCheck", &Self::CheckConflict},
        {"finishPurchase", &Self::FinishPurchase}, {"retryUnfinishedPurchase", &Self::RetryUnfinished},
        {"getPriceLocalization", &Self::GetPrices}, {"checkPublisherPolicy", &Self::CheckPolicy},
        {"setAdvertisePolicy", &Self::SetAdvertising}, {"setAdvertisePolicyLocal", &Self::SetAdvertising},
        {"registerAlarm", &Self::RegisterAlarm}, {"cancelAlarm", &Self::CancelAlarm}, {"cancelAllAlarm", &Self::CancelAlarm},
        {"getPushGroup", &Self::GetPushGroup}, {"setPushGroup", &Self::SetPushGroup},
        {"grantPermissions", &Self::GrantPermissions}, {"request", &Self::Request}, {"initialize", &Self::Ignore},
        {"setProperties", &Self::Ignore}, {"registerpromotion", &Self::Ignore}, {"unregisterpromotion", &Self::Ignore},
        {"checkInspection", &Self::Ignore}, {"logTrackingEvent", &Self::Ignore}, {"sendelk", &Self::Ignore},
        {"sendDownloadLog", &Self::Ignore}};
    if (const auto found = methods.find(method); found != methods.end()) return (this->*found->second)(with), Json();

    // True comes back at once and says nothing of the outcome, which follows as onPurchase or
    // onPurchaseFail.
    if (method == "purchase") return Purchase(with), true;
    if (method == "openTermsAndPolicy") return OpenPage("terms_url");
    if (method == "openCustomerCenter") return OpenPage("support_url");
    if (method == "getAdvertisingID") return Device::Current().Id();
    if (method == "checkNetworkStatus") return int(Network::IsReachable());
    if (method == "hasPermission") return true;
    if (method == "checkOldMember") return Refuse(TextAt(with, 0), "onGetMember", Code::LOGIC_FAIL), Json();
    LogWarning("the publisher's platform has no method {0}", method);
    return {};
}
