/*
 * Starts the platform from the shared settings and gives the demo screens their common way to log
 * answers and events. A listener made here writes the reply under a heading; Listen also notes the
 * event, so that StopListening can later take the screen off each one.
 */
#include "platform/samples/DemoScreen.h"

#include "engine/Engine.h"
#include "platform/publisher/PropertyBuilder.h"
#include "platform/publisher/QXUtils.h"
#include "platform/publisher/VelmorPlusSettings.h"
#include "state/DataUserMgr.h"

// The local store sells what the game's shop has, and a demo screen has not come through the start that reads it.
void DemoScreen::OnCreated() { DataUserMgr::Instance(); }

void DemoScreen::Init()
{
    using Account = VelmorPlusSettings;
    // The server and log level are read as they stand at this moment, so they must be set before
    // this call.
    VelmorPlus::PropertyBuilder properties(Account::VelmorAppId(), Account::VelmorAppKey(), Account::VelmorAppSecret());
    properties.TargetServer(Account::TargetServer()).LogLevel(Account::LogLevel());
    properties.ShareUdid(false).AndroidUseImei(true).UseAnalytics(true).AndroidMarket(Account::AndroidMarket());
    properties.AndroidScreenOrientation(Account::AndroidScreenOrientation());
    properties.AndroidCsboardOrientation(Account::AndroidCSBoardOrientation());
    Bridge().Initialize(properties.ToJSON());
}

DemoScreen::Listener DemoScreen::Logs(const std::string& heading)
{
    // The heading is copied, since the reply can come after the caller has returned.
    return [heading](const std::string& reply) { VelmorPlus::QXUtils::Log(heading, reply); };
}

void DemoScreen::AskForPermissions(const QXEventHandler& handler)
{
    using enum VelmorPlus::Constants::Android::Permission;
    const QXPlugController::Permissions missing = Bridge().HasPermissions({CAMERA, READ_PHONE_STATE, GET_ACCOUNTS});
    // With nothing missing, no request is made here and the handler gets no answer from it.
    if (!missing.empty()) Bridge().GrantPermissions(missing, handler);
}

void DemoScreen::Listen(QXEvent QXPlugController::*event, const std::string& name, Listener then)
{
    // Whatever is subscribed must be noted here, or StopListening would leave it subscribed.
    heard_.push_back(event);
    (Bridge().*event).Subscribe(*this, [name, then](const std::string& reply) {
        VelmorPlus::QXUtils::Log(name, reply);
        // The default listener is empty and must not be called.
        if (then) then(reply);
    });
}

void DemoScreen::StopListening()
{
    QXPlugController* bridge = Engine::FindComponent<QXPlugController>(); // at the end of the program it may have gone first
    // The exchange empties the list first, so a second call, by way of OnDestory and OnDestroyed,
    // finds nothing to do.
    for (const auto event : std::exchange(heard_, {}))
        if (bridge) (bridge->*event).Unsubscribe(*this);
}
