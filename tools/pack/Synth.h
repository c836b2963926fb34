// Turns notes into sound: a few ways of making a tone, an envelope, a room around everything.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

constexpr int SoundRate = 32000; // samples a second

struct Sound
{
    std::vector<float> left, right;
    explicit Sound(double seconds) : left(size_t(seconds * SoundRate)), right(left.size()) {}
};

// One instrument as content/sounds/instruments.txt describes it; the names of its settings there are those of the fields.
struct Instrument
{
    enum Kind
    {
        Tone,
        String,
        Noise,
        Drum
    } kind = Tone;
    std::vector<float> partials{1};                                   // of a tone: how loud each overtone is
    float attack = 0.005f, decay = 0.4f, sustain = 0, release = 0.1f; // seconds; sustain is a share of the loudness
    float ring = 0, ratio = 1, fade = 0.3f; // a second wave that bends the first: how much, its pitch, how long
    float vibrato = 0;                      // share of the pitch
    float spread = 0;                       // a second voice beside the first, in cents
    float bright = 0.5f;                    // of strings and noise, 0 to 1
    float drop = 1;                         // of drums: how many times higher the pitch is at first
    float snap = 0;                         // of drums: noise of the stroke
    float pan = 0;                          // -1 left, 1 right
    float room = 0.25f;                     // how much of it the room gives back
    int octave = 0;
    float pitch = 110; // of a stroke without a note
    float loud = 1;    // what makes it as loud as all others
};

struct Note
{
    double start = 0, length = 0.2; // seconds
    double from = 440, to = 440;    // pitch at the start and at the end
    float loud = 1;
};

// What reaches beyond the end of a loop sounds on at its beginning.
class Recording
{
public:
    Recording(double seconds, bool isLoop) : dry_(seconds), wet_(seconds), isLoop_(isLoop) {}
    void Play(const Instrument& instrument, const Note& note);
    float LoudestMoment();                      // of what was played, with the room; a share of full scale
    Sound Finish(float loudness, bool isMusic); // with the room; loudness 1 is -10 LUFS

private:
    void AddRooms();
    template<class Wave> void Write(const Instrument& instrument, const Note& note, double tail, Wave wave);
    Sound dry_, wet_;
    bool isLoop_;
    uint32_t noise_ = 1;
};

double PitchOf(std::string_view note);                   // "a4", "f#5", "bb3"; 0 when it is none
std::string WaveFile(const Sound& sound, bool isStereo); // otherwise the left side alone
