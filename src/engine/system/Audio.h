// Sounds and who plays them. Short ones lie in memory and may sound many at a time; long ones are music, read as they play.
#pragma once

#include "engine/objects/Component.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

class AudioClip
{
public:
    // "Sounds/ui_button"; null with a log line when there is none.
    static std::shared_ptr<const AudioClip> Load(std::string_view path);
    ~AudioClip();

    const std::string& Name() const { return name_; } // the last part of its path
    float Length() const { return length_; }          // seconds

private:
    friend class AudioSource;
    std::string name_;
    float length_ = 0;
    void* chunk_ = nullptr;
    void* music_ = nullptr;
};

class AudioSource : public Component
{
public:
    std::shared_ptr<const AudioClip> clip;
    bool loop = false;

    void Play(); // its clip, from the start
    void Stop(); // its clip and all one-shots of this source
    void PlayOneShot(const std::shared_ptr<const AudioClip>& sound, float volumeScale = 1);
    void SetVolume(float volume); // 0 to 1; a short sound keeps that with which it began
    void SetMuted(bool isMuted);

    float Volume() const { return volume_; }
    bool IsPlaying() const;
    float Position() const; // seconds into the clip; 0 when it has ended

    void OnDestroyed() override { Stop(); }
    FIELDS(loop)

private:
    void PlayShort(const AudioClip& sound, int repeats, float volume) const;
    void Apply() const;
    float volume_ = 1;
    bool isMuted_ = false;
    double startedAt_ = -1; // real time; below 0: not playing
    static inline int groups_ = 0;
    const int group_ = groups_++; // by which the mixer knows the short sounds of this source
};

namespace Audio
{
void Open(bool isSilent); // without a device the game goes on in silence
void Close();

// Everything stands still while one of these holds.
enum class Reason
{
    InTheBack,    // the program is in the background
    ForeignSound, // something that isn't the game's own is heard, such as an advert
};
void SetPaused(Reason reason, bool holds);
bool IsPaused();

// Hears of everything that would be heard, with how loud it is; for tests and tools.
void SetListener(std::function<void(const std::string& name, float volume)> listener);
}
