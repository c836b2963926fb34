// What the game and the publisher's platform say to each other.
#include "platform/publisher/PropertyBuilder.h"
#include "platform/publisher/QXPlugController.h"
#include "platform/publisher/QXUtils.h"
#include "platform/publisher/VelmorPlusSettings.h"
#include "platform/studio/KRV_Helper.h"
#include "startup/tables/JsonConfigMgr.h"
#include "tests/support/GameTest.h"

#include <nlohmann/json.hpp>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace
{
// Writes down what it is called with, and answers nothing by itself.
class SilentPlatform : public QXFacade
{
public:
    Json Call(std::string_view method, const Json& with) override
    {
        method_ = method;
        arguments = with;
        return {};
    }
    // Static because SetFacade takes the object away from the test. Only the last call is kept.
    inline static std::string method_;
    inline static Json arguments;
};

class Bridge : public GameTest
{
protected:
    Bridge() { bridge().SetFacade(std::make_unique<SilentPlatform>()); }

    static QXPlugController& bridge() { return QXPlugController::Instance(); }
    QXEventHandler Note(const std::string& who = "")
    {
        // Both halves write into one list, so a test sees the order of the answers as well as who
        // got them.
        return {[this, who](const std::string& text) { heard.push_back(who + "good " + text); },
            [this, who](const std::string& text) { heard.push_back(who + "bad " + text); }};
    }
    std::vector<std::string> Take() { return std::exchange(heard, {}); }
    std::string Ask() // a call with an answer; its id
    {
        // The bridge makes up the id and sends it as the first argument, and the platform has to
        // repeat it in front of its answer.
        bridge().ConflictCheck("FB", "ann", Note());
        return SilentPlatform::arguments[0].get<std::string>();
    }
    std::vector<std::string> heard;
};
}

TEST_F(Bridge, AnAnswerReachesWhoAskedForItOnce)
{
    ExpectError("parse error");
    const std::string first = Ask(), second = Ask();
    EXPECT_EQ(first.size(), 36u);
    EXPECT_NE(first, second);
    // An event reads id|name|text. The second request is answered first to show that the id
    // decides who hears it, not the order.
    bridge().OnEvent(second + "|onConflictFail|no");
    // Only the first two bars divide the event; the one inside the text belongs to it.
    bridge().OnEvent(first + "|onConflict|{\"a\":\"b|c\"}");
    // The first answer used up the handler, so the repeated one reaches nobody.
    bridge().OnEvent(first + "|onConflict|again");
    EXPECT_THAT(Take(), ElementsAre("bad no", "good {\"a\":\"b|c\"}"));
    // Too few bars, empty parts or an empty id must neither reach a handler nor stop the game.
    for (const char* broken : {"", "no bars", "one|bar", "||", "|onLogin|x"}) bridge().OnEvent(broken);
    EXPECT_THAT(Take(), IsEmpty());
}

TEST_F(Bridge, ALongAnswerIsPutTogetherInAnyOrder)
{
    ExpectError("parse error");
    const std::string head = Ask() + "|onConflict|";
    // A part reads number|count|text. The bar in "b|b" belongs to the text, the second part 2
    // doesn't replace the first, and the two malformed ones are dropped.
    for (const char* part : {"2|3|b|b", "3|3|c", "2|3|other", "x|3|y", "1"}) bridge().OnEvent2(head + part);
    EXPECT_THAT(Take(), IsEmpty());
    // The missing first part completes the three, which are joined by number: "a" + "b|b" + "c"
    // gives "ab|bc".
    bridge().OnEvent2(head + "1|3|a");
    EXPECT_THAT(Take(), ElementsAre("good ab|bc"));
}

TEST_F(Bridge, WhatThePlatformTellsByItselfReachesTheLastToAskAndAllWhoListen)
{
    auto* listener = (new SceneObject)->Add<Component>();
    bridge().OnRetryPurchase.Subscribe(*listener, [this](const std::string& text) { heard.push_back("retry " + text); });
    // With no purchase under way the event goes to the listeners for retries, so a payment isn't
    // lost.
    bridge().OnEvent("main|onPurchase|1"); // nobody is buying
    bridge().Purchase("gems", "601", Note("a:"));
    // The later purchase takes the place of the earlier one, and "a:" hears nothing any more.
    bridge().Purchase("gems", "602", Note("b:"));
    bridge().OnEvent("main|onPurchase|2");
    // Unlike a handler found by id, the one for purchases stays after its first event and hears
    // this one too.
    bridge().OnEvent("main|onPurchaseFail|3");
    bridge().OnEvent("main|onRetryPurchase|4");
    bridge().OnEvent("main|onGetMember|5");
    EXPECT_THAT(Take(), ElementsAre("retry 1", "b:good 2", "b:bad 3", "retry 4"));
    // The subscription belongs to the component and ends with it, so the next retry has no
    // listener.
    listener->Destroy();
    bridge().OnEvent("main|onRetryPurchase|6");
    EXPECT_THAT(Take(), IsEmpty());
}

TEST_F(Bridge, ArgumentsStandWhereThePlatformExpectsThem)
{
    const auto arguments = [] { return SilentPlatform::method_ + SilentPlatform::arguments.dump(); };
    bridge().Request("/path", "{}", "GET", false, "more", std::nullopt);
    EXPECT_EQ(arguments(), R"(request["/path","{}","GET",false,"more",""])");
    bridge().SetPushGroup("friends", "KO", std::nullopt);
    // "friends" is given first but has to be sent last.
    EXPECT_EQ(arguments(), R"(setPushGroup["","KO","friends"])");
    bridge().CheckPublisherPolicy("", std::nullopt);
    EXPECT_EQ(arguments(), R"(checkPublisherPolicy[""])");
    // The delay is larger than 32 bits can hold and must arrive whole.
    bridge().RegisterAlarm(7, 6'000'000'000, "{}");
    EXPECT_EQ(arguments(), R"(registerAlarm[7,6000000000,"{}"])");
    bridge().GetPriceLocalization({"a", "b"}, std::nullopt);
    // The list is sent as a single argument, so it stands in brackets of its own.
    EXPECT_EQ(arguments(), R"(getPriceLocalization[["a","b"]])");
}

TEST_F(Bridge, ThePlatformStartsWithItsPropertiesInOrder)
{
    VelmorPlusSettings::Instance().velmorPlus = {77, "key", "hush"};
    std::string lines;
    const int listener = AddLogListener([&](LogKind, const std::string& line) { lines += line; });
    for (const bool isTest : {true, false})
    {
        JsonConfigMgr::Instance().mIsDqVersion = isTest;
        // Cleared so that the second round starts the platform again instead of finding it
        // started.
        KRV_Helper::Instance().mIsHelperInit = false;
        std::string sent;
        struct Start : SilentPlatform
        {
            explicit Start(std::string& sent) : sent(sent) {}
            // Keeps the properties alone; other calls during the start would otherwise write over
            // them.
            Json Call(std::string_view method, const Json& with) override
            {
                // Both branches are void, so that the comma can return an empty Json whichever was
                // taken.
                return method == "setProperties" ? void(sent = with[0]) : void(), Json();
            }
            std::string& sent;
        };
        bridge().SetFacade(std::make_unique<Start>(sent));
        KRV_Helper::Instance().QXPlug_Init(false);
        // Compared as text and not as JSON, so a change in the order of the properties fails too.
        EXPECT_EQ(sent,
            std::string(R"({"app_id":77,"app_key":"key","app_secret":"hush","share_udid":false,"use_urlsession":true,)"
                        R"("use_analytics":true,)") +
                (isTest ? R"("target_server":3,"log_level":0)" : R"("target_server":4,"log_level":1)") +
                R"(,"use_retry_unfinished_purchase_onlogin":false,"external_platform_code":0,"android_target_market":0,)"
                R"("android_screen_orientation":1,"android_csboard_orientation":1,"use_imei":true})");
    }
    // The listener writes into a local string and has to go before that string does.
    RemoveLogListener(listener);
    EXPECT_THAT(lines, HasSubstr("\n   \"app_key\":\"key\",\n"));
    // The secret was sent in full above, but the log shows the properties without it.
    EXPECT_THAT(lines, Not(HasSubstr("hush")));
}

TEST_F(Bridge, AnAccountAtThePublisherNeedsAllThreeCredentials)
{
    using Account = VelmorPlusSettings::VelmorPlus;
    // Each row has one credential more than the last, and the error names the first that is
    // lacking; an id of 0 counts as lacking.
    for (const auto& [account, lacking] :
        {std::pair{Account{0, "", ""}, "App ID"}, {Account{7, "", ""}, "App Key"}, {Account{7, "key", ""}, "App Secret"}})
    {
        ExpectError(lacking);
        VelmorPlusSettings::VelmorPlusProperty() = account;
        EXPECT_FALSE(VelmorPlusSettings::IsValid()) << lacking;
    }
    // The account of the last row is still set, so the secret is all it needs to become valid.
    VelmorPlusSettings::VelmorAppSecret() = "hush";
    EXPECT_TRUE(VelmorPlusSettings::IsValid());
}

TEST(BridgeLog, ShowsNoSecretWhereverItStands)
{
    // Secrets in the shapes in which they can turn up: nested objects and lists, JSON packed into
    // a string, a text cut off before its closing quote, a value without quotes, a link, and
    // longer names that contain a known one.
    const char* const texts[] = {R"({"value":{"access_token":"hush","member":{"member_id":12}}})",
        R"({"extra":"{\"auth_code\": \"hush\"}","a":1})", R"(id|onPurchase|{"purchase_token" : "hush","pay_id":"P"})",
        R"({"sessionid":"hush)", R"({"purchase_token":"a\/hush"})", R"({"receipt":"{\"data\":\"hush\"}"})",
        R"({"receipt_data":{"a":["hush"]}})", R"({"receipt":hush})", R"({"external_access_token":"hush"})",
        R"({"page":"https://moor.example/?access_token=hush"})",
        R"({"passwd":"hush","provider_refresh_token":"hush","extern_access_token_secret":"hush"})"};
    for (const char* text : texts)
    {
        const std::string shown = VelmorPlus::QXUtils::WithoutSecrets(text);
        EXPECT_THAT(shown, Not(HasSubstr("hush"))) << text;
        EXPECT_THAT(shown, HasSubstr("…")) << text;
    }
    // The name of a secret standing as a value hides nothing, and the text comes back unchanged.
    EXPECT_EQ(VelmorPlus::QXUtils::WithoutSecrets(R"({"kind":"access_token","member_id":12})"),
        R"({"kind":"access_token","member_id":12})");
    EXPECT_EQ(VelmorPlus::QXUtils::ArrangeJSON(R"({"a":1,"b":[2,3]})"), "{\n   \"a\":1,\n   \"b\":[\n      2,\n      3\n   ]\n}");
}
