#include "platform/studio/KRV_Helper.h"

#include "base/Device.h"
#include "base/Log.h"
#include "engine/Engine.h"
#include "engine/system/Audio.h"

COMPONENTS(KRV_Helper)

namespace
{
Ref<KRV_Helper> instance;
}

KRV_Helper& KRV_Helper::Instance()
{
    if (!instance) (new SceneObject("KRV_Helper"))->Add<KRV_Helper>();
    return *instance;
}

void KRV_Helper::OnCreated()
{
    instance = this;
    Owner()->KeepAcrossScenes();
}

void KRV_Helper::OnFirstFrame() { LogInfo("Start Korvale Studio Helper"); }

void KRV_Helper::OnFrame()
{
    if (!std::exchange(interstitialClosed, false)) return;
    Audio::SetPaused(Audio::Reason::ForeignSound, false);
    Start(RewardedDone(isRewardComplete_));
}

bool KRV_Helper::IsPhone() { return Device::Current().phone != Device::Phone::None; }
