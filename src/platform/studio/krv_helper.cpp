/*
 * Gives access to one helper object that is created on first use and lives on from scene to scene.
 */
#include "platform/krv_helper.h"

#include "base/device.h"
#include "base/log.h"
#include "engine/engine.h"

COMPONENTS(KRV_Helper)

namespace
{
Ref<KRV_Helper> instance;
}

KRV_Helper& KRV_Helper::Instance()
{
    // Only OnCreated sets the instance, so Add must have run it before it returns; the next line
    // dereferences the result.
    if (!instance) (new SceneObject("KRV_Helper"))->Add<KRV_Helper>();
    return *instance;
}

void KRV_Helper::OnCreated()
{
    instance = this;
    Owner()->KeepAcrossScenes();
}

void KRV_Helper::OnFirstFrame() { LogInfo("Start Korvale Studio Helper"); }
void KRV_Helper::OnFrame() {}

bool KRV_Helper::IsPhone() { return Device::Current().phone != Device::Phone::None; }

void KRV_Helper::GetPriceLocal() { NotBuilt("KRV_Helper::GetPriceLocal"); }
void KRV_Helper::FA_LogEvent(std::string_view, const Parameters&) { NotBuilt("KRV_Helper::FA_LogEvent"); }
void KRV_Helper::AppsFlyer_EventLog(const std::string&, const std::map<std::string, std::string>&) { NotBuilt("KRV_Helper::AppsFlyer_EventLog"); }
