/*
 * Plays music through one audio source and effects through another, finding both by number or name
 * in lists that LoadTable fills from the sound table. A music request is remembered even when it
 * can't start, and SetVolumeBGM asks for it again once the volume is above 0. Effects end in
 * PlayOnce, which limits repeats, and their clips are kept by name after the first load. Reasons
 * for quieter music scale the volume without changing the chosen one.
 */
#include "presentation/AudioManager.h"

#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/widgets/Control.h"
#include "startup/GameEnv.h"
#include "startup/content/ResourcesLoader.h"
#include "tables/JsonTableMgr.h"
#include "tables/RuleTables.h"

#include <algorithm>

COMPONENTS(AudioManager)

void AudioManager::AwakeSelf()
{
    if (mAudioSourceBGM) return;
    mAudioSourceEffect = Owner()->Add<AudioSource>();
    mAudioSourceBGM = Owner()->Add<AudioSource>();
    LoadTable();
}

void AudioManager::LoadTable()
{
    // Filled music rows mark the table as loaded, so the many calls to this method cost little and
    // don't reset the switches below.
    if (!mLstBGM.IsEmpty()) return;
    mLstEffect.clear();
    mIsPlayEffect = true;
    mHalfVolumeBGM = 1;
    for (const sound_tableData& row : JsonTableMgr::Instance().SoundTable())
    {
        // Both ends belong to music: 10000 and 19999 are music, 9999 and 20000 are effects.
        const bool isMusic = row.index_ >= 10000 && row.index_ <= 19999;
        (isMusic ? mLstBGM : mLstEffect).Add(row.index_, row.name_, row.path_);
    }
}

namespace
{
// The pointer leads into the list itself. It is null for an unknown key, which PlayMusic and
// PlayNamed ignore.
template<class List, class Part, class Value>
const typename List::value_type* RowWith(const List& rows, Part part, const Value& value)
{
    const auto found = std::ranges::find(rows, value, part);
    return found == rows.end() ? nullptr : &*found;
}

std::shared_ptr<const AudioClip> LoadClip(const std::string& folder, const std::string& name)
{
    const std::string path = folder.empty() ? name : folder + "/" + name;
    // Must come before AudioClip::Load, which is given the same path.
    if (!Resources::Exists(path) && GameEnv::AssetLoadType() != ASSET_LOAD_TYPE::resources) ResourcesLoader::Load(path);
    return AudioClip::Load(path);
}

void PlaySoundOf(const Control& control)
{
    if (control.isSoundForced) AudioManager::Instance().PlayForceEffect(control.sound);
    else AudioManager::Instance().PlayEffect(control.sound);
}
// The flag exists only for its initialiser, which hooks PlaySoundOf into Control during static
// initialisation.
[[maybe_unused]] const bool areControlsHeard = (Control::playSound = PlaySoundOf, true);
}

// ---- music -------------------------------------------------------------------------------------------------------------

void AudioManager::PlayBGM(std::string_view key, bool isloop)
{
    LoadTable();
    PlayMusic(RowWith(mLstBGM, &Catalogue::value_type::key2, key), isloop);
}

void AudioManager::PlayBGM(int key, bool isloop)
{
    LoadTable();
    PlayMusic(RowWith(mLstBGM, &Catalogue::value_type::key1, key), isloop);
}

void AudioManager::PlayMusic(const Catalogue::value_type* row, bool isloop)
{
    if (!row) return;
    const auto& [index, name, folder] = row->Parts();
    // Stored before the checks below, so that music asked for at volume 0 can start later.
    mPlayBGM = name;
    mIsLoop = isloop;
    if (mVolumeBGM <= 0 || !mAudioSourceBGM || mNameBGM == name) return;
    // Also cancels the end call of the previous music and clears its name, so a clip that fails to
    // load can be asked for again.
    StopBGM();
    mAudioSourceBGM->clip = LoadClip(folder, name);
    if (!mAudioSourceBGM->clip) return;
    mAudioSourceBGM->loop = isloop;
    mAudioSourceBGM->Play();
    mNameBGM = name;
    if (isloop) return;
    CallLater("MusicIsOver", mAudioSourceBGM->clip->Length(), [this] {
        // Runs a copy, so the action may replace mActionBGM while it is running.
        if (const auto action = mActionBGM) action();
    });
}

void AudioManager::StopBGM()
{
    if (!mAudioSourceBGM || !mAudioSourceBGM->clip) return;
    CancelCall("MusicIsOver");
    mAudioSourceBGM->Stop();
    mAudioSourceBGM->clip = nullptr;
    // mPlayBGM stays as it is; that is how SetVolumeBGM can bring the music back.
    mNameBGM.clear();
}

// A source that doesn't loop and stands at position 0 counts as done. IsPlayBGM also wants a clip,
// which StopBGM takes away.
bool AudioManager::IsDoneBGM() const { return mAudioSourceBGM && !mAudioSourceBGM->loop && mAudioSourceBGM->Position() <= 0; }
bool AudioManager::IsPlayBGM() const { return mAudioSourceBGM && mAudioSourceBGM->clip && IsDoneBGM(); }

void AudioManager::SetVolumeBGM(float f)
{
    mVolumeBGM = std::clamp(f, 0.0f, 1.0f);
    // A volume of 0.5 with quieter music sounds at 0.5 * 0.6 = 0.3, while mVolumeBGM remains 0.5.
    if (mAudioSourceBGM) mAudioSourceBGM->SetVolume(mVolumeBGM * mHalfVolumeBGM);
    if (mVolumeBGM <= 0) StopBGM();
    else
    {
        SetPlayAudio(true);
        // Music that is already loaded isn't restarted, since PlayMusic compares the names; music
        // that has run to its end isn't asked for again.
        if (!IsPlayBGM()) PlayBGM(std::string(mPlayBGM), mIsLoop);
    }
    LoadTable();
}

void AudioManager::SetHalfBGM(Quiet reason)
{
    // A reason given twice counts once. With Tab and Page both set, clearing Tab leaves the music
    // quiet.
    quietFor_.insert(reason);
    ApplyQuiet();
}

void AudioManager::ClearHalfBGM(Quiet reason)
{
    quietFor_.erase(reason);
    ApplyQuiet();
}

void AudioManager::ClearHalfBGM()
{
    quietFor_.clear();
    ApplyQuiet();
}

void AudioManager::ApplyQuiet()
{
    mHalfVolumeBGM = quietFor_.empty() ? 1 : HALFBGMVOLUME;
    // Passes the same volume again just to have the product with the new factor applied.
    SetVolumeBGM(mVolumeBGM);
}

// ---- effects -----------------------------------------------------------------------------------------------------------

void AudioManager::PlayEffect(std::string_view key)
{
    LoadTable();
    PlayNamed(RowWith(mLstEffect, &Catalogue::value_type::key2, key));
}

void AudioManager::PlayEffect(int key)
{
    LoadTable();
    PlayNamed(RowWith(mLstEffect, &Catalogue::value_type::key1, key));
}

void AudioManager::PlayNamed(const Catalogue::value_type* row)
{
    if (!row || !mIsPlayEffect || mVolumeEffect <= 0) return;
    const auto& [index, name, folder] = row->Parts();
    AudioClipInfo& info = mLstClipInfoEffect[name];
    // A clip that failed to load leaves the entry without one, so the next call tries again.
    if (!info.mAudioClip) info = {folder, LoadClip(folder, name), 0};
    PlayOnce(info);
}

void AudioManager::PlayEffect(const std::shared_ptr<const AudioClip>& clip)
{
    if (!clip || !mIsPlayEffect || mVolumeEffect <= 0) return;
    // Shares its entries with the table's effects: under an equal name, the clip stored first is
    // the one that plays.
    AudioClipInfo& info = mLstClipInfoEffect[clip->Name()];
    if (!info.mAudioClip) info = {clip->Name(), clip, 0};
    PlayOnce(info);
}

void AudioManager::PlayOnce(AudioClipInfo& info)
{
    constexpr double shortest = 0.05; // many hits in one frame are one sound
    // After a start at 1.00 s, a call at 1.03 s is dropped and one at 1.06 s plays, because a
    // dropped call doesn't move mLastPlayTime.
    if (!info.mAudioClip || !mAudioSourceEffect || Time::RealNow() - info.mLastPlayTime < shortest) return;
    info.mLastPlayTime = Time::RealNow();
    // Lets StopEffect(key) recognise which effect started last.
    mAudioSourceEffect->clip = info.mAudioClip;
    mAudioSourceEffect->PlayOneShot(info.mAudioClip, mVolumeEffect);
}

template<class Play> void AudioManager::Force(Play play)
{
    LoadTable();
    // Only the switch is overridden, and only for this call; at volume 0 the effect still doesn't
    // play.
    const bool wasOn = std::exchange(mIsPlayEffect, true);
    play();
    mIsPlayEffect = wasOn;
}

void AudioManager::PlayForceEffect(std::string_view key)
{
    Force([&] { PlayEffect(key); });
}
void AudioManager::PlayForceEffect(int key)
{
    Force([&] { PlayEffect(key); });
}

void AudioManager::StopEffect()
{
    if (mAudioSourceEffect) mAudioSourceEffect->Stop();
}

void AudioManager::StopEffect(std::string_view key)
{
    const auto cached = mLstClipInfoEffect.find(key);
    if (mAudioSourceEffect && cached != mLstClipInfoEffect.end() && mAudioSourceEffect->clip == cached->second.mAudioClip)
        StopEffect();
}

void AudioManager::SetVolumeEffect(float f)
{
    mVolumeEffect = std::clamp(f, 0.0f, 1.0f);
    if (mAudioSourceEffect) mAudioSourceEffect->SetVolume(mVolumeEffect);
    // Any volume above 0 unmutes the music source as well, not just the effects.
    mVolumeEffect <= 0 ? StopEffect() : SetPlayAudio(true);
    LoadTable();
}

void AudioManager::SetPlayEffect(bool isplayeffect)
{
    mIsPlayEffect = isplayeffect;
    if (!isplayeffect) StopEffect();
}

void AudioManager::SetPlayAudio(bool isplayaudio)
{
    if (mAudioSourceEffect) mAudioSourceEffect->SetMuted(!isplayaudio);
    if (mAudioSourceBGM) mAudioSourceBGM->SetMuted(!isplayaudio);
}
