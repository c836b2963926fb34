// The one owner of sound: the music that plays, and effects by name. Both are rows of the sound table.
#pragma once

#include "collections/CompositeKeyOfList.h"
#include "engine/system/Audio.h"
#include "scene/Instance.h"

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>

struct AudioClipInfo
{
    std::string mPath;
    std::shared_ptr<const AudioClip> mAudioClip;
    double mLastPlayTime = 0; // real time since start
};

class AudioManager : public GSingleton<AudioManager>
{
public:
    static constexpr float HALFBGMVOLUME = 0.6f;

    float mVolumeEffect = 1, mVolumeBGM = 1; // 0 to 1
    float mHalfVolumeBGM = 1;                // HALFBGMVOLUME while a screen wants quieter music
    std::function<void()> mActionBGM;        // told when a music that does not repeat has run its length

    // ---- music; what plays already goes on, and what is asked for while music is off starts when it is turned on ----
    void PlayBGM(std::string_view key, bool isloop = true);
    void PlayBGM(int key, bool isloop = true);
    void StopBGM();
    bool IsDoneBGM() const;
    bool IsPlayBGM() const; // it has played to its end
    void SetVolumeBGM(float f);
    enum class Quiet
    {
        Tab,
        Page,
        Fever
    };
    void SetHalfBGM(Quiet reason); // until the last reason has gone
    void ClearHalfBGM(Quiet reason);
    void ClearHalfBGM(); // whatever the reasons

    // ---- effects; the same one is not started twice within 0.05 s ----
    void PlayEffect(std::string_view key);
    void PlayEffect(int key);
    void PlayEffect(const std::shared_ptr<const AudioClip>& clip);
    void PlayForceEffect(std::string_view key); // also while effects are switched off
    void PlayForceEffect(int key);
    void StopEffect();
    void StopEffect(std::string_view key); // only when this was the last one to start
    void SetVolumeEffect(float f);
    void SetPlayEffect(bool isplayeffect);

    void SetPlayAudio(bool isplayaudio); // false: everything is mute

    void AwakeSelf() override;

private:
    using Catalogue = CompositeKeyOfList<int, std::string, std::string>; // number, name, folder

    void LoadTable();
    void PlayMusic(const Catalogue::value_type* row, bool isloop);
    void PlayNamed(const Catalogue::value_type* row);
    void PlayOnce(AudioClipInfo& info);
    void ApplyQuiet();
    template<class Play> void Force(Play play);

    Ref<AudioSource> mAudioSourceEffect, mAudioSourceBGM;
    Catalogue mLstBGM, mLstEffect;
    std::map<std::string, AudioClipInfo, std::less<>> mLstClipInfoEffect;
    std::string mNameBGM, mPlayBGM; // the music that is loaded, and the one last asked for
    bool mIsLoop = false, mIsPlayEffect = true;
    std::set<Quiet> quietFor_;
};
