#include "platform/krv_helper.h"

#include "base/log.h"
#include "engine/engine.h"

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
void KRV_Helper::OnFrame() {}

void KRV_Helper::SetKRVLogin(eKRVLogin) { NotBuilt("KRV_Helper::SetKRVLogin"); }
void KRV_Helper::SetKRVLogins(const std::vector<std::string>&) { NotBuilt("KRV_Helper::SetKRVLogins"); }
std::string KRV_Helper::KRVToServer(eKRVLogin) { return KRVErrCode::GUEST; }
void KRV_Helper::ResetKRVLogin() { NotBuilt("KRV_Helper::ResetKRVLogin"); }
void KRV_Helper::LogOut(eKRVLogin) { NotBuilt("KRV_Helper::LogOut"); }
void KRV_Helper::LinkageQXLoginAccountLinkage(CallBack, CallBack, CallBack) { NotBuilt("KRV_Helper::LinkageQXLoginAccountLinkage"); }
void KRV_Helper::LinkageQXLoginAccountOverwrite(const std::string&, CallBack, CallBack, CallBack) { NotBuilt("KRV_Helper::LinkageQXLoginAccountOverwrite"); }
void KRV_Helper::GetPriceLocal() { NotBuilt("KRV_Helper::GetPriceLocal"); }
void KRV_Helper::FA_LogEvent(std::string_view, const Parameters&) { NotBuilt("KRV_Helper::FA_LogEvent"); }
void KRV_Helper::AppsFlyer_EventLog(const std::string&, const std::map<std::string, std::string>&) { NotBuilt("KRV_Helper::AppsFlyer_EventLog"); }
