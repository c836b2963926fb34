#include "tools/pack/Synth.h"

#include <gtest/gtest.h>

#include <cmath>

namespace
{
// The pitch that an ear would hear: after how many samples the sound resembles itself most.
double HeardPitch(const std::vector<float>& sound, double expected)
{
    const auto likeness = [&](double shift) {
        double sum = 0;
        for (size_t i = 4000; i < 12000; i++)
        {
            const auto at = size_t(shift);
            const double part = shift - double(at);
            sum += sound[i] * (sound[i + at] * (1 - part) + sound[i + at + 1] * part);
        }
        return sum;
    };
    double best = 0, pitch = 0;
    for (double cents = -60; cents <= 60; cents += 2)
    {
        const double tried = expected * std::pow(2, cents / 1200);
        if (const double found = likeness(8 * SoundRate / tried); found > best)
        {
            best = found;
            pitch = tried;
        }
    }
    return pitch;
}
}

TEST(Instruments, StringsAndWindsAreInTuneWithEachOther)
{
    for (Instrument::Kind kind : {Instrument::String, Instrument::Tone})
        for (const char* note : {"a2", "e4", "a5"})
        {
            Instrument instrument;
            instrument.kind = kind;
            instrument.decay = 3;
            instrument.room = 0;
            Player player(1, false);
            const double pitch = PitchOf(note);
            player.Play(instrument, {0, 0.9, pitch, pitch, 1});
            const double cents = 1200 * std::log2(HeardPitch(player.Finish(1, false).left, pitch) / pitch);
            EXPECT_NEAR(cents, 0, 8) << note << " of kind " << kind;
        }
}

TEST(Instruments, ALoopSoundsOnAcrossItsSeam)
{
    Instrument organ;
    organ.sustain = 1;
    organ.release = 0.5f;
    organ.room = 0;
    Player player(1, true);
    player.Play(organ, {0.7, 0.4, 440, 440, 1}); // ends 0.1 s after the beginning, then dies away
    const Sound sound = player.Finish(1, true);
    const auto loudest = [&](double from, double to) {
        float most = 0;
        for (auto i = size_t(from * SoundRate); i < size_t(to * SoundRate); i++) most = std::max(most, std::abs(sound.left[i]));
        return most;
    };
    EXPECT_NEAR(loudest(0, 0.05), loudest(0.9, 0.99), 0.01);
    EXPECT_LT(loudest(0.65, 0.69), 0.01f);
}
