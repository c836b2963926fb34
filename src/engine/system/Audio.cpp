/*
 * Plays clips through SDL_mixer and keeps its own account of what should be sounding.
 * AudioClip::Load chooses by length whether a clip becomes music or a chunk, and AudioSource sends
 * it to the mixer's music or to one of its channels accordingly. Whether a source plays, and where
 * it is, comes from the clock and the clip's length, so this works without a device as well. Calls
 * to the mixer depend on hasDevice, which Audio::Open sets and Audio::Close clears.
 */
#include "engine/system/Audio.h"

#include "base/Device.h"
#include "base/Log.h"
#include "base/storage/Cipher.h"
#include "base/storage/Files.h"
#include "engine/Engine.h"
#include "engine/Resources.h"

#include <SDL2/SDL_mixer.h>

#include <algorithm>
#include <cmath>
#include <fstream>
#include <set>

COMPONENTS(AudioSource)

namespace
{
constexpr int Channels = 24;
constexpr float LongestEffect = 15; // seconds
constexpr float Headroom = 0.8f;    // the mixer cuts off what sounds together and exceeds full scale

bool hasDevice = false;
// A set, so a reason that is given twice is still lifted by one call, and the sound comes back
// only when the last reason is gone.
std::set<Audio::Reason> reasons; // why nothing may be heard
std::function<void(const std::string&, float)> listener;

// The data size at byte 40 divided by the bytes per second at byte 28: 352800 bytes at 176400 a
// second are 2 seconds. This holds for a plain head of 44 bytes with the data right behind it. A
// file too short for that gives 0, which Load takes for a missing sound.
float LengthOf(const std::string& file) // of a wave file, from its head
{
    std::ifstream stream(file, std::ios::binary);
    uint8_t head[44]{};
    stream.read(reinterpret_cast<char*>(head), sizeof head);
    const auto number = [&](int at) {
        return uint32_t(head[at]) | uint32_t(head[at + 1]) << 8 | uint32_t(head[at + 2]) << 16 | uint32_t(head[at + 3]) << 24;
    };
    const uint32_t bytesPerSecond = number(28);
    return stream && bytesPerSecond > 0 ? float(number(40)) / float(bytesPerSecond) : 0;
}

// Full volume gives 1 * 0.8 * 128 = 102.4, rounded to 102; values outside 0 to 1 are clamped
// first.
int Loudness(float volume) { return int(std::lround(std::clamp(volume, 0.0f, 1.0f) * Headroom * MIX_MAX_VOLUME)); }
void Tell(const AudioClip& clip, float volume)
{
    if (listener && !Audio::IsPaused() && volume > 0) listener(clip.Name(), volume);
}
}

// ---- the device --------------------------------------------------------------------------------------------------------

void Audio::Open(bool isSilent)
{
    if (isSilent || hasDevice) return;
    if (Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) != 0)
    {
        LogWarning("No sound device answers ({0}); the game is silent", Mix_GetError());
        return;
    }
    hasDevice = true;
    Mix_AllocateChannels(Channels);
}

void Audio::Close()
{
    listener = nullptr;
    reasons.clear();
    if (!hasDevice) return;
    Mix_HaltMusic();
    Mix_HaltChannel(-1);
    Mix_CloseAudio();
    hasDevice = false;
}

static void HeedReasons()
{
    if (!hasDevice) return;
    reasons.empty() ? Mix_ResumeMusic() : Mix_PauseMusic();
    reasons.empty() ? Mix_Resume(-1) : Mix_Pause(-1);
}

void Audio::SetPaused(Reason reason, bool holds)
{
    if (holds) reasons.insert(reason);
    else reasons.erase(reason);
    HeedReasons();
}

bool Audio::IsPaused() { return !reasons.empty(); }
void Audio::SetListener(std::function<void(const std::string&, float)> newListener) { listener = std::move(newListener); }

// ---- clips -------------------------------------------------------------------------------------------------------------

// The mixer reads music as it plays, from a file: a sound in an archive gets one in the user's folder.
static std::optional<std::string> FileOfSound(std::string_view path)
{
    if (auto file = Resources::File(path)) return file;
    const std::string& folder = Device::Current().dataFolder;
    // The hash turns a path with slashes into one flat file name, the same for the same path each
    // time.
    const std::string unpacked = folder + "/Unpacked/" + ToHex(Md5(path));
    const auto bytes = folder.empty() ? std::nullopt : Resources::Text(path);
    return bytes && ReplaceFile(unpacked, *bytes) ? std::optional(unpacked) : std::nullopt;
}

std::shared_ptr<const AudioClip> AudioClip::Load(std::string_view path)
{
    const auto file = FileOfSound(path);
    const float length = file ? LengthOf(*file) : 0;
    if (length <= 0)
    {
        LogWarning("There is no sound {0}", path);
        return nullptr;
    }
    auto clip = std::make_shared<AudioClip>();
    clip->name_ = path.substr(path.rfind('/') + 1);
    clip->length_ = length;
    // Without a device the clip still has its name and length, which is enough for the listener,
    // IsPlaying and Position.
    if (!hasDevice) return clip;
    if (length > LongestEffect) clip->music_ = Mix_LoadMUS(file->c_str());
    else clip->chunk_ = Mix_LoadWAV(file->c_str());
    if (!clip->music_ && !clip->chunk_) LogWarning("The sound {0} cannot be played: {1}", path, Mix_GetError());
    return clip;
}

AudioClip::~AudioClip()
{
    if (!hasDevice) return; // the mixer is gone already
    if (chunk_) Mix_FreeChunk(static_cast<Mix_Chunk*>(chunk_));
    if (music_) Mix_FreeMusic(static_cast<Mix_Music*>(music_));
}

// ---- sources -----------------------------------------------------------------------------------------------------------

void AudioSource::Play()
{
    if (!clip) return;
    // Set before the device is looked at, and also when muted: the clip counts as playing though
    // nothing is heard.
    startedAt_ = Time::RealNow();
    Tell(*clip, isMuted_ ? 0 : volume_);
    if (!hasDevice) return;
    if (clip->music_) Mix_PlayMusic(static_cast<Mix_Music*>(clip->music_), loop ? -1 : 0);
    else if (!isMuted_) PlayShort(*clip, loop ? -1 : 0, volume_);
    Apply();
    // A sound that starts while a reason holds would be heard, as the mixer starts it unpaused;
    // this pauses it again.
    HeedReasons();
}

void AudioSource::Stop()
{
    startedAt_ = -1;
    if (!hasDevice) return;
    if (clip && clip->music_) Mix_HaltMusic();
    Mix_HaltGroup(group_);
}

void AudioSource::PlayOneShot(const std::shared_ptr<const AudioClip>& sound, float volumeScale)
{
    if (!sound) return;
    // Unlike Play, a one-shot that comes while sound is paused or muted is dropped and not made up
    // for later.
    const float volume = isMuted_ ? 0 : volume_ * volumeScale;
    Tell(*sound, volume);
    if (hasDevice && !Audio::IsPaused() && volume > 0) PlayShort(*sound, 0, volume);
}

void AudioSource::PlayShort(const AudioClip& sound, int repeats, float volume) const
{
    const int channel = sound.chunk_ ? Mix_PlayChannel(-1, static_cast<Mix_Chunk*>(sound.chunk_), repeats) : -1;
    if (channel < 0) return; // all channels are taken: one sound more would not be heard
    // A channel keeps its group and volume from the sound before, so both are set anew for each
    // sound. Without the group, Stop and muting would miss this sound.
    Mix_GroupChannel(channel, group_);
    Mix_Volume(channel, Loudness(volume));
}

void AudioSource::SetVolume(float volume)
{
    volume_ = std::clamp(volume, 0.0f, 1.0f);
    Apply();
}

void AudioSource::SetMuted(bool muted)
{
    isMuted_ = muted;
    Apply();
}

// Muted music runs on at volume 0 and can be heard again from where it has got to. Short sounds
// are halted instead, and unmuting does not bring them back.
void AudioSource::Apply() const
{
    if (!hasDevice) return;
    if (clip && clip->music_) Mix_VolumeMusic(Loudness(isMuted_ ? 0 : volume_));
    if (isMuted_) Mix_HaltGroup(group_);
}

bool AudioSource::IsPlaying() const { return clip && startedAt_ >= 0 && (loop || Time::RealNow() - startedAt_ < clip->Length()); }

float AudioSource::Position() const
{
    if (!IsPlaying()) return 0;
    // A looped clip of 3 seconds that began 7.5 seconds ago stands at 1.5.
    return float(std::fmod(Time::RealNow() - startedAt_, clip->Length()));
}
