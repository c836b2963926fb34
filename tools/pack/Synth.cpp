/*
 * Turns notes into stereo samples, and these into the bytes of a wave file. Play chooses by the
 * instrument's kind how the wave is made and passes it as a function to Write, which adds it to a
 * dry sum and, as far as the instrument has room, to a wet one. LoudestMoment and Finish both lay
 * the echoes of the wet sum over the dry one for good, so a recording should meet just one of
 * them, once, after its last note. Finish also sets the loudness and moves the sound out.
 */
#include "tools/pack/Synth.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <numbers>

namespace
{
// The sine of so many whole turns, from a table: music asks for it some hundred million times.
double Sine(double turns)
{
    // One entry more than there are steps, so that the last step has a neighbour to blend with.
    // The table is built once, even when several threads ask first.
    constexpr int Steps = 4096;
    static const auto table = [] {
        std::array<double, Steps + 1> made;
        for (int step = 0; step <= Steps; step++) made[size_t(step)] = std::sin(2 * std::numbers::pi * step / Steps);
        return made;
    }();
    // 1.25 turns leave 0.25, entry 1024, which is 1. A tiny negative number can round up to a full
    // turn, hence the bound on the step.
    const double place = (turns - std::floor(turns)) * Steps;
    const auto step = std::min(size_t(place), size_t(Steps - 1));
    return table[step] + (table[step + 1] - table[step]) * (place - double(step));
}

constexpr double Turn = 2 * std::numbers::pi;

// Gives numbers from -1 to 1, the same row for the same starting state. The state must not be
// zero, as it would stay zero.
float NextNoise(uint32_t& state)
{
    state ^= state << 13;
    state ^= state >> 17;
    state ^= state << 5;
    return float(int32_t(state)) / 2147483648.0f;
}

// After the attack the loudness nears `sustain`; 5% of the way is left after `decay` seconds. The
// release starts from what was reached at the note's end, even amid the attack, and falls as a
// square: halfway through, a quarter is left.
float Envelope(const Instrument& in, double time, double length)
{
    const auto held = [&](double t) {
        if (t < in.attack) return float(t / in.attack);
        return in.sustain + (1 - in.sustain) * float(std::exp(-(t - in.attack) / std::max(in.decay, 0.001f) * 3));
    };
    if (time < length) return held(time);
    const double since = (time - length) / std::max(in.release, 0.001f);
    return since >= 1 ? 0 : held(length) * float((1 - since) * (1 - since));
}
}

// Calls `wave` once for each sample, in order, with the seconds since the note began; the waves
// below rely on it, as they carry their state from call to call.
template<class Wave> void Recording::Write(const Instrument& in, const Note& note, double tail, Wave wave)
{
    const auto first = size_t(note.start * SoundRate), count = size_t((note.length + tail) * SoundRate);
    const size_t size = dry_.left.size();
    const float loud = note.loud * in.loud;
    // The squares of both sides add up to the same for every pan, so a sound keeps its power
    // wherever it stands; in the middle each side gets 0.707.
    const float left = loud * std::sqrt((1 - in.pan) / 2), right = loud * std::sqrt((1 + in.pan) / 2);
    for (size_t i = 0; i < count; i++)
    {
        // In a loop, what goes beyond the end wraps around to the beginning; otherwise it is cut
        // off.
        size_t at = first + i;
        if (at >= size && !isLoop_) return;
        at %= size;
        const float sample = wave(double(i) / SoundRate);
        dry_.left[at] += sample * left;
        dry_.right[at] += sample * right;
        wet_.left[at] += sample * left * in.room;
        wet_.right[at] += sample * right * in.room;
    }
}

void Recording::Play(const Instrument& in, const Note& note)
{
    const double shift = std::pow(2.0, in.octave), from = note.from * shift, to = note.to * shift;
    // Slides evenly from one pitch to the other over the note and then stays. Vibrato sets in
    // after 0.15 seconds and is full at 0.4.
    const auto pitch = [&](double time) {
        const double share = std::min(time / std::max(note.length, 0.001), 1.0);
        const double vibrato =
            in.vibrato > 0 && time > 0.15 ? 1 + in.vibrato * std::sin(time * Turn * 5.2) * std::min((time - 0.15) * 4, 1.0) : 1;
        return (from + (to - from) * share) * vibrato;
    };

    if (in.kind == Instrument::String) // a plucked string: noise that runs in a circle and grows softer
    {
        // One round is one swing of the string: 440 Hertz at 32000 samples a second gives 72. At
        // least 2 samples keep the count of overtones below from wrapping around.
        std::vector<float> circle(size_t(std::max(2.0, SoundRate / std::max(from, 20.0))));
        // The noise is made of overtones with fixed loudness and random phase: so all strokes are equally loud, and none has an
        // offset.
        float share = 0.3f;
        for (size_t overtone = 1; overtone <= std::min<size_t>(24, circle.size() / 2 - 1); overtone++)
        {
            const double place = NextNoise(noise_);
            for (size_t i = 0; i < circle.size(); i++)
                circle[i] += share * float(Sine(place + double(i * overtone) / double(circle.size())));
            share *= 0.55f + 0.4f * in.bright;
        }
        size_t at = 0;
        // The loss for one round, chosen so that a thousandth is left after `decay` seconds.
        const auto keep = float(std::pow(0.001, double(circle.size()) / SoundRate / std::max(double(in.decay), 0.05)));
        // The circle is a whole number of samples, and softening it shortens a round by half of one; reading it at another
        // pace gives the true pitch.
        const double exact = SoundRate / from, pace = (double(circle.size()) - 0.5) / exact;
        double reader = 0;
        Write(in, note, in.release, [&](double time) {
            // Each step replaces a sample by the mean of itself and its neighbour, which takes the
            // high overtones away first, as on a real string.
            while (reader >= 1)
            {
                circle[at] = keep * (circle[at] + circle[(at + 1) % circle.size()]) / 2;
                at = (at + 1) % circle.size();
                reader -= 1;
            }
            const float sample = circle[at] + (circle[(at + 1) % circle.size()] - circle[at]) * float(reader);
            reader += pace;
            return sample * (time < 0.002 ? float(time / 0.002) : 1) *
                (time < note.length ? 1 : std::max(0.0f, 1 - float((time - note.length) / in.release)));
        });
        return;
    }
    if (in.kind == Instrument::Noise) // wind, shakers, splashes: noise through a narrow gate at the pitch
    {
        float low = 0, band = 0;
        Write(in, note, in.release, [&](double time) {
            // The pitch is capped because this kind of filter becomes unstable near a sixth of the
            // sample rate. More `bright` damps it less and lets more of the high noise through.
            const auto gate = float(2 * std::sin(std::numbers::pi * std::min(pitch(time), SoundRate / 6.5) / SoundRate));
            const float high = NextNoise(noise_) - low - (1.1f - in.bright) * band;
            band += gate * high;
            low += gate * band;
            return (band * 0.7f + high * in.bright * 0.15f) * Envelope(in, time, note.length);
        });
        return;
    }
    if (in.kind == Instrument::Drum)
    {
        double phase = 0;
        Write(in, note, in.release + in.decay, [&](double time) {
            // The pitch starts at `drop` times the note's and falls to it within a few hundredths
            // of a second. The phase is summed up, since it would jump if it were computed from
            // time and a changing pitch.
            phase += from * (1 + (in.drop - 1) * std::exp(-time * 40)) / SoundRate;
            const auto body = float(std::sin(phase * Turn) * std::exp(-time / in.decay * 3));
            return std::min(float(time / 0.001), 1.0f) * (body + in.snap * NextNoise(noise_) * float(std::exp(-time * 60)));
        });
        return;
    }

    // Overtones near half the sample rate would come back as false lower tones: at 2000 Hertz, 8
    // partials are cut to 6, as 7 would reach 14000, above the limit of 13440.
    std::vector<float> partials = in.partials;
    while (partials.size() > 1 && std::max(from, to) * double(partials.size()) > SoundRate * 0.42) partials.pop_back();
    const int voices = in.spread > 0 ? 2 : 1;
    for (int voice = 0; voice < voices; voice++)
    {
        // `spread` is the distance of the two voices in hundredths of a half tone: 10 puts one 5
        // below and the other 5 above.
        const double detune = voices == 1 ? 1 : std::pow(2.0, (voice ? 1 : -1) * in.spread / 2400);
        double phase = voice * 0.37, second = 0;
        Instrument side = in;
        if (voices == 2) side.pan = std::clamp(in.pan + (voice ? 0.45f : -0.45f), -1.0f, 1.0f);
        Write(side, note, in.release, [&](double time) {
            const double step = pitch(time) * detune / SoundRate;
            phase += step;
            second += step * in.ratio;
            // A second wave, `ratio` times as fast, bends the phase of the first and fades, which
            // gives a bell its bright start. The bend is in radians, but Sine counts whole turns.
            const double bend = in.ring > 0 ? in.ring * std::exp(-time / in.fade) * std::sin(second * Turn) : 0;
            double sum = 0;
            for (size_t i = 0; i < partials.size(); i++)
                if (partials[i] != 0) sum += partials[i] * Sine(phase * double(i + 1) + bend / Turn);
            return float(sum) * Envelope(in, time, note.length) / float(voices);
        });
    }
}

// ---- the room and the end ----------------------------------------------------------------------------------------------

namespace
{
// Echoes that run in circles of unequal length, as between walls.
class Room
{
public:
    explicit Room(int shift)
    {
        constexpr int lengths[] = {1116, 1277, 1422, 1557, 1617};
        for (size_t i = 0; i < circles_.size(); i++) circles_[i].assign(size_t(lengths[i] + shift), 0);
        for (size_t i = 0; i < spreads_.size(); i++) spreads_[i].assign(size_t((i ? 341 : 225) + shift), 0);
    }

    // All circles share one counter and differ only in length. The factor 0.8 makes each round
    // softer, so that the echoes die away, and soft_ dulls them a little more each time.
    float Next(float in)
    {
        float out = 0;
        for (size_t i = 0; i < circles_.size(); i++)
        {
            float& cell = circles_[i][at_ % circles_[i].size()];
            soft_[i] += (cell - soft_[i]) * 0.55f;
            out += cell;
            cell = in + soft_[i] * 0.8f;
        }
        for (auto& spread : spreads_)
        {
            float& cell = spread[at_ % spread.size()];
            const float stored = cell;
            cell = out + stored * 0.5f;
            out = stored - out * 0.5f;
        }
        at_++;
        return out * 0.25f;
    }

private:
    std::array<std::vector<float>, 5> circles_;
    std::array<std::vector<float>, 2> spreads_;
    std::array<float, 5> soft_{};
    size_t at_ = 0;
};

void AddRoom(std::vector<float>& to, const std::vector<float>& from, int shift, bool isLoop)
{
    // The first three seconds' worth of output, from the loop's end, is thrown away; it only fills
    // the circles.
    Room room(shift);
    if (isLoop)
        for (size_t i = from.size() - std::min(from.size(), size_t(3 * SoundRate)); i < from.size(); i++)
            room.Next(from[i]); // for a loop: what still rings from its end
    for (size_t i = 0; i < from.size(); i++) to[i] += room.Next(from[i]);
}

// How loud the loudest `seconds` are to an ear, as ITU-R BS.1770 weighs them: 1 is about 0 LUFS.
float Loudness(const Sound& sound, double seconds)
{
    static_assert(SoundRate == 32000); // the filters are made for it
    struct Filter
    {
        double now, before, earlier, out, outBefore; // shares
        std::array<double, 4> past{};

        double Next(double in)
        {
            const double next = now * in + before * past[0] + earlier * past[1] - out * past[2] - outBefore * past[3];
            past = {in, past[0], next, past[2]};
            return next;
        }
    };
    std::vector<double> power(sound.left.size());
    for (const auto* side : {&sound.left, &sound.right})
    {
        // Made anew for each side, so that nothing of the left is carried into the right.
        Filter bright{1.511178, -2.464889, 1.041633, -1.539045, 0.626967}, rumble{1, -2, 1, -1.98509, 0.985145};
        for (size_t i = 0; i < power.size(); i++) power[i] += std::pow(rumble.Next(bright.Next((*side)[i])), 2);
    }
    const auto length = std::max(size_t(seconds * SoundRate), size_t(1));
    double sum = 0, most = 0;
    for (size_t i = 0; i < power.size(); i++)
    {
        // A sliding window: the newest power comes in, the one that is `length` back goes out. A
        // sound shorter than the window is still divided by its full length, and so counts as
        // softer.
        sum += power[i] - (i < length ? 0 : power[i - length]);
        most = std::max(most, sum);
    }
    return float(std::sqrt(most / double(length)));
}
}

void Recording::AddRooms()
{
    // The shift makes the circles of the right side longer, so its echoes differ from the left and
    // the room sounds wide.
    AddRoom(dry_.left, wet_.left, 0, isLoop_);
    AddRoom(dry_.right, wet_.right, 23, isLoop_);
}

float Recording::LoudestMoment()
{
    AddRooms();
    return Loudness(dry_, 0.4);
}

Sound Recording::Finish(float loudness, bool isMusic)
{
    AddRooms();
    // Mixed down before the measuring, so that the loudness is that of the single channel which is
    // written for effects.
    if (!isMusic)
        for (size_t i = 0; i < dry_.left.size(); i++) dry_.left[i] = dry_.right[i] = (dry_.left[i] + dry_.right[i]) / 2;
    // Music is made equally loud on the whole, effects at their loudest moment.
    const float heard = Loudness(dry_, isMusic ? double(dry_.left.size()) / SoundRate : 0.4);
    const float gain = 0.342f * loudness / std::max(heard, 0.0001f);
    // Almost unchanged when soft, bent gently when loud: no sample gets beyond 1 / 1.1, about
    // 0.91.
    for (auto* side : {&dry_.left, &dry_.right})
        for (float& sample : *side) sample = std::tanh(sample * gain * 1.1f) / 1.1f;
    if (!isLoop_) // no click at the end
        for (size_t i = 0, fade = std::min(dry_.left.size(), size_t(SoundRate / 50)); i < fade; i++)
            for (auto* side : {&dry_.left, &dry_.right}) (*side)[side->size() - 1 - i] *= float(i) / float(fade);
    return std::move(dry_);
}

// Takes a small letter from a to g, perhaps # or b, and one digit; all else gives 0, which callers
// take as "no note". For c#5, half is 1, so 440 * 2^((1 - 9 + 12) / 12) is about 554 Hertz.
double PitchOf(std::string_view note)
{
    if (note.size() < 2 || note[0] < 'a' || note[0] > 'g') return 0;
    constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7};
    int half = steps[note[0] - 'a'];
    size_t i = 1;
    if (note[i] == '#' || note[i] == 'b') half += note[i++] == '#' ? 1 : -1;
    if (i + 1 != note.size() || note[i] < '0' || note[i] > '9') return 0;
    return 440 * std::pow(2.0, (half - 9 + (note[i] - '4') * 12) / 12.0);
}

std::string WaveFile(const Sound& sound, bool isStereo)
{
    const int channels = isStereo ? 2 : 1;
    std::string data;
    data.reserve(44 + sound.left.size() * size_t(channels) * 2);
    // Lowest byte first, as the format wants it, whatever the machine's own order.
    const auto number = [&data](uint32_t value, int bytes) {
        for (int i = 0; i < bytes; i++) data += char(value >> (8 * i));
    };
    const auto size = uint32_t(sound.left.size() * size_t(channels) * 2);
    data += "RIFF";
    // The size counts what follows it: the 44 bytes of the header without the first 8, and the
    // samples.
    number(36 + size, 4);
    data += "WAVEfmt ";
    number(16, 4);
    number(1, 2);
    number(uint32_t(channels), 2);
    number(SoundRate, 4);
    number(uint32_t(SoundRate * channels * 2), 4);
    number(uint32_t(channels * 2), 2);
    number(16, 2);
    data += "data";
    number(size, 4);
    // -1 becomes -32767, whose lower two bytes, 01 80, are what is written.
    const auto sample = [&](float value) { number(uint32_t(int32_t(std::lround(std::clamp(value, -1.0f, 1.0f) * 32767))), 2); };
    for (size_t i = 0; i < sound.left.size(); i++)
    {
        if (isStereo)
        {
            sample(sound.left[i]);
            sample(sound.right[i]);
        }
        else sample(sound.left[i]);
    }
    return data;
}
