// The profile's page of settings, and the doors on it.
#include "features/account/PopupMyProfile.h"

#include "battle/screen/BattleUIManager.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Toggle.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "platform/studio/KRV_Helper.h"
#include "presentation/AudioManager.h"
#include "rules/DataGlobal.h"
#include "state/DataUserMgr.h"
#include "ui/popups/PopupManager.h"
#include "ui/widgets/Choice.h"

namespace
{
// Once a value is stored, the phone's own wins and the publisher's no longer matters. Storing the
// first answer is what makes later calls independent of the publisher.
bool Consent(const char* key, bool toPublisher) // as the phone has it; the first time, as the publisher has
{
    bool isGiven = toPublisher;
    if (!RegistUtil::Read_Bool(key, isGiven)) RegistUtil::Write_Bool(key, isGiven);
    return isGiven;
}

bool DayConsent() { return Consent(PrefDefine::ISADVERTISETERM, KRV_Helper::Instance().IsAdvertiseTerm()); }
bool NightConsent() { return Consent(PrefDefine::ISADVERTISENIGHTTERM, KRV_Helper::Instance().IsAdvertiseNightTerm()); }
// Both consents go out together and are read back from storage, so a change must be written before
// this is called.
void TellConsents() { KRV_Helper::Instance().SetAdvertisePolicy(DayConsent(), NightConsent()); }
}

// The sliders get their values before the listeners are added, so filling them in doesn't write
// anything. It is to run once per popup, as another run would add the listeners a second time.
void PopupMyProfile::SetUpVolumes()
{
    BGMSoundSlider_->SetValue(AudioManager::Instance().mVolumeBGM);
    SFXSoundSlider_->SetValue(AudioManager::Instance().mVolumeEffect);
    BGMSoundSlider_->changed.Add([](float volume) {
        AudioManager::Instance().SetVolumeBGM(volume);
        RegistUtil::Write_Float(PrefDefine::VOLUMEBGM, volume);
    });
    SFXSoundSlider_->changed.Add([](float volume) {
        AudioManager::Instance().SetVolumeEffect(volume);
        RegistUtil::Write_Float(PrefDefine::VOLUMEEFFECT, volume);
    });
}

void PopupMyProfile::SetUpPowerSaving()
{
    powerSavingGroup_->SetOnSilently(DataUserMgr::Instance().isScreenSaver_);
    powerSavingGroup_->changed.Add([](bool isOn) {
        // Stored before ApplyScreenSaverSettings, which is given no value of its own.
        RegistUtil::Write_Int(PrefDefine::SCREENSAVERBOOL, isOn);
        BattleUIManager::Instance().ApplyScreenSaverSettings();
    });

    // The third choice, index 2, is the one shown when nothing has been stored yet.
    int chosen = 2;
    RegistUtil::Read_Int(PrefDefine::SCREENSAVERIDX, chosen);
    // Exactly the toggle with the stored index goes on. An index beyond the last toggle would
    // leave all of them off.
    for (size_t i = 0; i < savingToggle_.size(); i++) savingToggle_[i]->SetOnSilently(int(i) == chosen);
    Choice::WhenMade(savingToggle_, [this](int delay) { CheckSavingIdx(delay); });
}

void PopupMyProfile::CheckSavingIdx(int index)
{
    RegistUtil::Write_Int(PrefDefine::SCREENSAVERIDX, index);
    BattleUIManager::Instance().ApplyScreenSaverSettings();
}

// Without notifications by day there are none at night, and in other languages than Korean the switch for the night shows off.
void PopupMyProfile::SetUpNotifications()
{
    // Reading both here also stores them on the first visit, before the player has touched a
    // switch.
    const bool byDay = DayConsent(), atNight = NightConsent();
    allpush_->SetOnSilently(byDay);
    // Only the display depends on the language: a stored consent for the night stays as it is when
    // the switch shows off. Setting it silently keeps the listener from overwriting it.
    daypushApply_->SetOnSilently(byDay && atNight && DataGlobal::Language == SystemLanguage::Korean);
    daypushApply_->SetInteractable(byDay);

    allpush_->changed.Add([this](bool isOn) {
        RegistUtil::Write_Bool(PrefDefine::ISADVERTISETERM, isOn);
        daypushApply_->SetInteractable(isOn);
        // The night's consent is withdrawn along with the day's. It is written here because the
        // silent change of the switch doesn't run its listener. Switching the day on again leaves
        // the night off until the player chooses it.
        if (!isOn)
        {
            RegistUtil::Write_Bool(PrefDefine::ISADVERTISENIGHTTERM, false);
            daypushApply_->SetOnSilently(false);
        }
        // Comes last, so that the publisher hears of both changes in one call.
        TellConsents();
    });
    daypushApply_->changed.Add([](bool isOn) {
        RegistUtil::Write_Bool(PrefDefine::ISADVERTISENIGHTTERM, isOn);
        TellConsents();
    });
}

void PopupMyProfile::OnClickLanguage() { PopupManager::Instance().ShowPopupSettingLanguage(); }
void PopupMyProfile::OnClickGameGuide() { PopupManager::Instance().ShowPopupGameGuide(); }
void PopupMyProfile::OnClickReplay() { BattleUIManager::Instance().ShowOpening(); }
void PopupMyProfile::OnClickQuestion() { KRV_Helper::Instance().OpenCustomerCenter(true); }
void PopupMyProfile::OnClickPrivacy(bool isprivacy) { KRV_Helper::Instance().OpenPrivacy(isprivacy); }
