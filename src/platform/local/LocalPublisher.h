// Stands in for the publisher's platform where there is no phone. It keeps players, consents, alarms and unfinished purchases in
// the user's folder, asks the player what a phone would ask, and answers as the real platform does. Tests plan failures and
// delays by the names of its methods (Behaviour.h).
#pragma once

#include "base/DateTime.h"
#include "base/Fields.h"
#include "platform/publisher/Constants.h"
#include "platform/publisher/QXFacade.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// What it keeps in the user's folder. A purchase is sent to the game as it stands here.
struct PublisherRecord
{
    struct Member
    {
        std::string provider, user; // `user` is the id at that provider; a guest has none
        std::string member_id, nickname;
        FIELDS(provider, user, member_id, nickname)
    };
    struct Alarm
    {
        int32_t id = 0;
        DateTime time;
        std::string message;
        FIELDS(id, time, message)
    };
    struct Purchase
    {
        std::string purchase_id, user_payload, purchase_token, transaction_id, pay_id, store_product_id, order_id;
        int32_t purchased_time = 0;
        FIELDS(purchase_id, user_payload, purchase_token, transaction_id, pay_id, store_product_id, order_id, purchased_time)
    };

    std::vector<Member> members;
    bool isPolicyAccepted = false;
    bool isAdvertising = false, isAdvertisingAtNight = false;
    bool isPushAllowed = true, isLocalPushAllowed = true;
    std::string pushGroup;
    std::vector<Alarm> alarms;
    std::vector<Purchase> unfinished;
    FIELDS(members, isPolicyAccepted, isAdvertising, isAdvertisingAtNight, isPushAllowed, isLocalPushAllowed, pushGroup, alarms,
        unfinished)
};

std::string TextAt(const Json& arguments, size_t place); // "" when no text stands there

class LocalPublisher : public QXFacade
{
public:
    LocalPublisher();
    Json Call(std::string_view method, const Json& arguments) override;

private:
    using Code = VelmorPlus::Constants::ResponseCode;

    // The platform's methods; `with` holds the arguments. When the game waits for an answer, the first one is the id of its call.
    void LoginGuest(const Json& with);
    void Login(const Json& with);
    void Logout(const Json& with);
    void CheckConflict(const Json& with);
    void CheckPolicy(const Json& with);
    void SetAdvertising(const Json& with);
    void RegisterAlarm(const Json& with);
    void CancelAlarm(const Json& with);
    void GetPushGroup(const Json& with);
    void SetPushGroup(const Json& with);
    void GrantPermissions(const Json& with);
    void Request(const Json& with);   // here the id is the last argument
    void Purchase(const Json& with);  // has no id, and answers "main"
    void GetPrices(const Json& with); // the same
    void FinishPurchase(const Json& with);
    void RetryUnfinished(const Json& with);
    void Ignore(const Json&) {}

    // Answers the call `id` by `method`, such as "onLogin", with what `value` returns. Answers by "onLoginFail" when it returns
    // nothing, when a failure is planned for `service`, and without a network.
    void Answer(std::string_view service, const std::string& id, const std::string& method,
        const std::function<std::optional<Json>()>& value);
    void Refuse(const std::string& id, const std::string& method, Code code);
    void Send(const std::string& id, const std::string& method, const std::string& parameter, int parts = 1);
    void Later(float seconds, std::function<void()> call); // does nothing when this platform has been destroyed by then
    void Load();
    bool Save() const; // false when a file that should keep it can't be written

    std::optional<Json> SignIn(const std::string& provider, const std::string& user);
    void AnswerTerms(bool isAgreed);
    void RingAlarms();
    std::optional<Json> Pay(const std::string& product, int productId, const std::string& payload);

    PublisherRecord record_;
    std::string member_;                                     // the id of the player who is signed in
    std::vector<std::string> askedForTerms_;                 // the ids of all calls that wait until the player has read the terms
    std::shared_ptr<int> isThere_ = std::make_shared<int>(); // tells late answers whether this platform still exists
};
