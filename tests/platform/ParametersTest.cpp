// What goes into a request to the publisher's servers.
#include "platform/publisher/ParamBuilder.h"
#include "platform/publisher/PropertyBuilder.h"
#include "tests/support/Ground.h"

#include <nlohmann/json.hpp>

using namespace VelmorPlus;

TEST(Parameters, AreOnlyThoseThatWereSetEachInItsOwnForm)
{
    QXParams params;
    // An empty text counts as not set, and the title is left out even though it has one, so
    // nothing remains.
    params.memberId = "";
    params.itemTitle = "never told";
    EXPECT_EQ(JsonText(params.ToDictionary()), "{}");

    // Three flags with the same value come out in three forms: "1", "Y" and "True".
    params.appFriendOnly = params.qxFriendOnly = params.allow = true;
    params.deleteQx = false;
    // This is below the lowest 32-bit number, -2147483648, so it shows that the score is kept in a
    // wider type.
    params.score = -5'000'000'000;
    params.localCd = Constants::LocalCd::GLOBAL;
    params.appId = 7;
    EXPECT_EQ(JsonText(params.ToDictionary()),
        R"({"app_id":"7","local_cd":"GLOBAL","allow":"True","app_friend_only":"1","qx_friend_only":"Y",)"
        R"("score":"-5000000000","delete_qx":"False"})");
}

TEST(Parameters, OfABuilderKeepTheirOrderAndAlwaysTellDeviceAndLocale)
{
    EXPECT_EQ(JsonText(ParamBuilder("").Build()), R"({"device_cd":"IPHONE","locale":"KR"})");
    ParamBuilder builder("moor", "key", "");
    builder.Depth(2).Provider(Constants::ServiceProvider::velmorplus).AppFriendOnly(false).Locale(Constants::Locale::EN);
    // The order is the builder's own, not that of the calls: depth is set first and written last.
    // EN takes the place of the default KR, and the empty third argument leaves no key.
    EXPECT_EQ(JsonText(builder.Build()),
        R"({"app_id":"moor","app_key":"key","device_cd":"IPHONE","locale":"EN","app_friend_only":"0","provider":"velmorplus",)"
        R"("depth":"2"})");
}

TEST(Parameters, ThatAreEmptyOrForOtherDevicesStayOutOfTheProperties)
{
    EXPECT_EQ(
        PropertyBuilder().IOSUseNewPurchase(true).WsaAppVersion("2").ExtraSessionInfo("").ToJSON(), PropertyBuilder().ToJSON());
    const Json told = PropertyBuilder().IS_DSA(false).ExternalPlatformCode(Constants::PlatformCode::NONE).Build();
    // The fallback is true, so a missing key would fail here: false has to be written, not left
    // out.
    EXPECT_EQ(told.value("is_dsa", true), false);
    EXPECT_FALSE(told.contains("external_platform_code"));
}
