// What the player allows at the first start and later, and what reaches him while he is away.
#include "tests/platform/Phone.h"

#include "base/Device.h"
#include "engine/Touches.h"
#include "engine/widgets/Toggle.h"
#include "platform/publisher/QXPlugController.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

// Questions are asked through the helper, and every answer is noted under the name of whoever
// asked, so that a lost or doubled one shows in Take.
class Consent : public PhoneTest
{
protected:
    void Ask(const char* who)
    {
        helper().CheckPublisherPolicy(NoteDone(who));
        Wait(0.05);
    }
};

TEST_F(Consent, RefusedTermsAreAskedForAgainUntilTheyAreAccepted)
{
    Ask("first");
    EXPECT_EQ(Shown(), "PlatformTerms");
    Press("Later");
    Wait(0.05);
    EXPECT_EQ(Take(), "first:no ");
    Restart();

    Ask("second");
    // Escape counts as a refusal, just like the button.
    Keyboard::Press("Escape");
    Wait(0.05);
    EXPECT_EQ(Take(), "second:no ");

    Ask("third");
    // The newer question replaces the older one on the same sheet, so only "impatient" is answered
    // and "third" never is.
    Ask("impatient"); // a touch beside the buttons asks once more
    // Only the day's box is ticked, so adverts by night stay refused although the terms are
    // accepted.
    Engine::Find("PlatformSheets")->FindBelow("Day")->Get<Toggle>()->SetOn(true);
    Press("Agree");
    Wait(0.05);
    EXPECT_EQ(Shown(), "");
    EXPECT_EQ(Take(), "impatient:yes ");
    EXPECT_TRUE(helper().IsAdvertiseTerm());
    EXPECT_FALSE(helper().IsAdvertiseNightTerm());

    Restart();
    // No wait here: terms once accepted are remembered over the restart and answered within the
    // call.
    helper().CheckPublisherPolicy(NoteDone("known"));
    EXPECT_EQ(Take(), "known:yes ");
    EXPECT_TRUE(helper().IsAdvertiseTerm());
}

TEST_F(Consent, WithoutAPhoneEverythingIsAllowedAndNothingIsTold)
{
    Device::Current().phone = Device::Phone::None;
    // Without a phone both answers come within the call, so there is no Wait before Take.
    helper().InitHelper(NoteDone("start"));
    helper().CheckPublisherPolicy(NoteDone("terms"));
    helper().AppsFlyer_EventLog("af_login");
    helper().FA_LogEvent("stage_menu");
    EXPECT_EQ(Take(), "start:yes terms:yes ");
    EXPECT_THAT(LocalPlatform::Reported(), testing::IsEmpty());
    // The device is shared by the whole program, so the phone is put back for the next test.
    Device::Current().phone = Device::Phone::Android;
}

TEST_F(Consent, NotificationsRingAtTheirTimeUnlessTheyAreSwitchedOff)
{
    QXPlugController::Instance().OnReceiveNotification.Subscribe(helper(), [this](const std::string& text) { heard += text; });
    // The delay is in milliseconds and the last argument is the id for taking it back: 2000 rings
    // within the three seconds below, 60'000 doesn't.
    helper().SetLocalPush(2000, "Brindlemoor", "An egg has hatched!", 1);
    helper().SetLocalPush(60'000, "Brindlemoor", "later", 2);
    helper().SetLocalPush(2000, "Brindlemoor", "taken back", 0);
    helper().CancelLocalPush(0);
    Wait(3);
    EXPECT_EQ(Take(), R"({"type":"game","title":"Brindlemoor","content":"An egg has hatched!"})");

    Restart(); // an alarm outlives the game
    // The restart took the old subscription away, though not the alarm.
    QXPlugController::Instance().OnReceiveNotification.Subscribe(helper(), [this](const std::string& text) { heard += text; });
    helper().SetLocalPush_Allow(false);
    helper().SetLocalPush(1000, "Brindlemoor", "unwanted", 3);
    // With the three seconds before the restart this makes 73, so the alarm set for 60 falls due
    // here.
    Wait(70);
    EXPECT_THAT(Take(), HasSubstr("later"));
    EXPECT_THAT(heard, Not(HasSubstr("unwanted")));
}

TEST_F(Consent, StatisticsAreTakenOnceTheirServiceIsReady)
{
    ExpectError("statistics service can't start");
    helper().FA_LogEvent("too early");
    // Fails the first start only; the second InitHelper has to try again and succeed.
    LocalPlatform::Plan("analytics", {.isFailing = true});
    helper().InitHelper(NoteDone("first"));
    Wait(0.05);
    helper().FA_LogEvent("still nobody");
    helper().InitHelper(NoteDone("second"));
    Wait(0.05);
    EXPECT_EQ(Take(), "first:no second:yes ");
    // Takes away what was reported up to here, so that the positions below count from the next
    // event.
    Events("analytics");

    // The space in the name becomes an underscore, numbers are sent as text, and the value without
    // a name is left out.
    helper().FA_LogEvent("stage menu", {{"Event", 4}, {"Level", int64_t(12)}, {"", "nameless"}});
    helper().FA_LogEvent("");
    // Zero, a negative price and a word are no purchases; only 4.99 is reported.
    for (const char* price : {"0", "-1", "much", "4.99"}) helper().FA_LogEventPurchase(price);
    EXPECT_EQ(LocalPlatform::Reported().at(0).values, (std::map<std::string, std::string>{{"Event", "4"}, {"Level", "12"}}));
    EXPECT_EQ(LocalPlatform::Reported().at(1).values.at("price"), "4.99");
    EXPECT_THAT(Events("analytics"), ElementsAre("stage_menu", "purchase"));

    // Two calls make a single "start". What is logged while stopped is dropped and not sent later.
    helper().AppsFlyer_SendInfo("key", "");
    helper().AppsFlyer_SendInfo("key", "");
    helper().AppsFlyer_Stop(true);
    helper().AppsFlyer_EventLog("af_login");
    helper().AppsFlyer_Stop(false);
    helper().AppsFlyer_EventLog("af_purchase", {{"af_price", "99"}});
    EXPECT_THAT(Events("attribution"), ElementsAre("start", "af_purchase"));
}
