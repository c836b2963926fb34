// The demo screen's buttons for consent, notifications, support and the device.
#include "platform/samples/QXExampleBase.h"

#include "platform/publisher/QXUtils.h"

#include <nlohmann/json.hpp>

// ---- consent ----

void QXExampleBase::CheckPublisherPolicy()
{
    // The name is logged before the call, so it stands above the answer even when the handler is
    // called at once.
    LogName("CheckPublisherPolicy");
    Bridge().CheckPublisherPolicy(Logs("CheckPublisherPolicy succ: ", "CheckPublisherPolicy fail: "));
}

void QXExampleBase::CheckPublisherPolicyWithNation(const std::string& nation)
{
    // The nation is the text typed for CheckPublisherPolicyDelegate, passed on unchanged even when
    // it is empty.
    LogName("CheckPublisherPolicyWithNation nation" + nation);
    Bridge().CheckPublisherPolicy(nation, Logs("CheckPublisherPolicy succ: ", "CheckPublisherPolicy fail: "));
}

void QXExampleBase::SetAdvertisePolicy(bool agree)
{
    LogName("SetAdvertisePolicy");
    // One button value fills both arguments, so the two consents cannot be tried apart here.
    Bridge().SetAdvertisePolicy(agree, agree);
}

void QXExampleBase::SetAdvertisePolicyLocalTrue(bool agree)
{
    LogName("SetAdvertisePolicyLocal true");
    Bridge().SetAdvertisePolicyLocal(agree, agree);
}

void QXExampleBase::SetAdvertisePolicyLocalFalse(bool agree)
{
    LogName("SetAdvertisePolicyLocal false");
    Bridge().SetAdvertisePolicyLocal(agree, agree);
}

void QXExampleBase::IsAdvertiseTerm()
{
    LogName("IsAdvertiseTerm");
    // The answer is returned directly, with no handler, and gets a line of its own.
    VelmorPlus::QXUtils::Log(Format("result: {0}", Bridge().IsAdvertiseTerm()));
}

void QXExampleBase::IsAdvertiseNightTerm()
{
    LogName("IsAdvertiseNightTerm");
    VelmorPlus::QXUtils::Log(Format("result: {0}", Bridge().IsAdvertiseNightTerm()));
}

// ---- notifications ----

void QXExampleBase::IsPushAllow() { LogName(Format("IsPushAllow : {0}", Bridge().IsPushAllow())); }

// The platform is asked while the line is being built, so name and answer share it.
void QXExampleBase::IsLocalPushAllow() { LogName(Format("IsLocalPushAllow : {0}", Bridge().IsLocalPushAllow())); }

void QXExampleBase::SetPushAllow(bool allow)
{
    LogName(Format("SetPushAllow - allow: {0}", allow));
    // Nothing is read back here; IsPushAllow shows what the platform holds afterwards.
    Bridge().SetPushAllow(allow);
}

void QXExampleBase::SetLocalPushAllow(bool allow)
{
    LogName(Format("SetLocalPushAllow - allow: {0}", allow));
    Bridge().SetLocalPushAllow(allow);
}

void QXExampleBase::RegisterAlarm()
{
    LogName("RegisterAlarm");
    // JsonText makes the notification's three fields into the JSON text that the bridge takes.
    Bridge().RegisterAlarm(1000, 100'000, JsonText({{"title", "title"}, {"content", "content"}, {"payload", "payload"}}));
}

void QXExampleBase::CancelAlarm()
{
    LogName("CancelAlarm");
    // RegisterAlarm keeps nothing by which to name its alarm, so this button clears them all.
    Bridge().CancelAllAlarm();
}

void QXExampleBase::PushPublish(std::string memberIds, std::string text)
{
    LogName(Format(" - memberIds: {0}, message: {1}", memberIds, text));
    // The ids are views into memberIds, which must stay unchanged until the strings are made from
    // them in the call below. "12|34" gives "12" and "34".
    const std::vector<std::string_view> ids = Split(memberIds, '|');
    Bridge().PushPublish({ids.begin(), ids.end()}, text, Logs("PushPublish succ: ", "PushPublish fail: "));
}

// ---- support and the device ----

void QXExampleBase::OpenCustomerCenter()
{
    LogName("OpenCustomerCenter");
    // There is no handler here; the returned bool is the only sign of failure.
    if (!Bridge().OpenCustomerCenter("EN")) VelmorPlus::QXUtils::LogWarning("Open customer center failed?");
}

void QXExampleBase::OpenTermsAndPolicy()
{
    LogName("OpenTermsAndPolicy");
    Bridge().OpenTermsAndPolicy();
}

void QXExampleBase::getAdvertisingID()
{
    LogName("getAdvertisingID");
    // The value goes to the label alone, and the log gets just the name of the button.
    ShowResult(Bridge().GetAdvertisingID());
}

void QXExampleBase::CheckNetworkStatus()
{
    LogName("CheckNetworkStatus");
    VelmorPlus::QXUtils::Log(Format("result: {0}", Bridge().CheckNetworkStatus()));
}

void QXExampleBase::GeoIPRequest(const std::string& ip)
{
    LogName("GEO IP Check Region" + ip);
    // The typed address travels as JSON in the request. A success is logged and also shown on the
    // label with no words before it, while a failure is only logged.
    Bridge().Request("/geoip/country/code/info", JsonText({{"ip", ip}}), "GET", false, "",
        QXEventHandler{Shows("GEO IP Request succ: ", ""), Logs("GEO IP Request fail: ")});
}
