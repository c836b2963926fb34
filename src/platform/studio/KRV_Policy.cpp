/*
 * Locks the two agreement toggles once both are on, stores 1 under a preference key and tells the
 * helper. IsAgreed reads that number back and takes a missing one as not agreed.
 */
#include "platform/studio/KRV_Policy.h"

#include "base/Device.h"
#include "base/storage/Preferences.h"
#include "base/storage/Settings.h"
#include "engine/system/Platform.h"
#include "platform/studio/KRV_Helper.h"

COMPONENTS(KRV_Policy)

namespace
{
constexpr char Agreed[] = "KRVPOLICY";
}

void KRV_Policy::ChangeAgreeToggles()
{
    if (!IsBothOn()) return;
    TG_agree1->SetInteractable(false);
    TG_agree2->SetInteractable(false);
    Preferences::SetNumber(Agreed, 1);
    KRV_Helper::Instance().QXPlugin_AgreePolicy();
}

void KRV_Policy::ClickedAgreeBtns(int num)
{
    if (IsBothOn()) return;
    // Every number but 1 means the second document; 2 in Korean gives agreement2_url_kr.
    const std::string document = num == 1 ? "agreement1_url" : "agreement2_url";
    const bool isKorean = Device::Current().language == SystemLanguage::Korean;
    Platform::OpenAddress(Settings::Get(document + (isKorean ? "_kr" : "")));
}

bool KRV_Policy::IsAgreed() { return Preferences::Number(Agreed).value_or(0) > 0; }
