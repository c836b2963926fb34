/*
 * Plays single notes and one small score through the synthesizer and measures the outcome: pitch,
 * loudness, the seam of a loop and the bytes of a packed wave file. The instrument tests fill an
 * Instrument, Play a note into a Recording and then read samples from Finish or a level from
 * LoudestMoment. The score test writes text files to a temporary folder and goes through
 * PackSounds instead.
 */
#include "tools/pack/Synth.h"
#include "base/storage/Files.h"
#include "base/storage/TemporaryFolder.h"
#include "tools/pack/Steps.h"

#include <gmock/gmock.h>

#include <cmath>

namespace
{
// The pitch that an ear would hear: after how many samples the sound resembles itself most.
double HeardPitch(const std::vector<float>& sound, double expected)
{
    // The shift is seldom a whole number of samples, so two neighbours are mixed: 100.25 takes
    // 0.75 of sample 100 and 0.25 of sample 101. The sound must reach past 12000 samples plus the
    // shift.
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
        // Comparing eight periods apart makes a small detuning count eightfold. If nothing
        // resembles itself, the pitch stays 0 and the caller's logarithm fails the test.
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
            Recording recording(1, false);
            const double pitch = PitchOf(note);
            recording.Play(instrument, {0, 0.9, pitch, pitch, 1});
            const double cents = 1200 * std::log2(HeardPitch(recording.Finish(1, false).left, pitch) / pitch);
            EXPECT_NEAR(cents, 0, 8) << note << " of kind " << kind;
        }
}

TEST(Instruments, ALoopSoundsOnAcrossItsSeam)
{
    Instrument organ;
    organ.sustain = 1;
    organ.release = 0.5f;
    organ.room = 0;
    Recording recording(1, true);
    recording.Play(organ, {0.7, 0.4, 440, 440, 1}); // ends 0.1 s after the beginning, then dies away
    const Sound sound = recording.Finish(1, true);
    const auto loudest = [&](double from, double to) {
        float most = 0;
        for (auto i = size_t(from * SoundRate); i < size_t(to * SoundRate); i++) most = std::max(most, std::abs(sound.left[i]));
        return most;
    };
    // The note wraps round to 0.1 s, so both stretches lie within it. Its release of 0.5 s is over
    // at 0.6 s, which leaves silence from 0.65 s until it starts again at 0.7 s.
    EXPECT_NEAR(loudest(0, 0.05), loudest(0.9, 0.99), 0.01);
    EXPECT_LT(loudest(0.65, 0.69), 0.01f);
}

TEST(Instruments, AreMeasuredAsTheStandardForLoudnessSays)
{
    const auto loudness = [](double pitch) { // in dB
        Instrument organ;
        organ.sustain = 1;
        organ.room = 0;
        Recording recording(1, false);
        recording.Play(organ, {0, 1, pitch, pitch, 1});
        return 20 * std::log10(recording.LoudestMoment()) - 0.691;
    };
    EXPECT_NEAR(loudness(997), -3.01, 0.05) << "BS.1770 gives this to a full wave of 997 Hz on one side, or half of it on each";
    EXPECT_NEAR(loudness(4000), loudness(997) + 3.2, 0.3);
    EXPECT_LT(loudness(25), loudness(997) - 6);
}

TEST(Scores, ANoteIsHeldAcrossTheBarAndAFaultIsNamed)
{
    TemporaryFolder folder;
    const auto write = [&](const char* file, const char* text) { ReplaceFile(folder.Path() / "content/sounds" / file, text); };
    write("instruments.txt", "organ tone 1 sustain 1 release .01 room 0\n");
    write("effects.txt", "blip loud .2\n  organ a4\n# no sound\n");
    write("music.txt",
        "song tempo 60 loud .2\n  play A\n  section A\n    chords C F>G Am\n"
        "    organ | a4 - - - | - - . . | % |\n    organ .5 | h4 . . . |\n");
    Complaints complaints;
    PackSounds({folder.Path() / "content", folder.Path() / "packed", &complaints});
    EXPECT_THAT(complaints.Lines(), testing::UnorderedElementsAre(testing::HasSubstr("effects.txt:3"), testing::HasSubstr("h4")));

    const std::string wave = *ReadWholeFile(folder.Path() / "packed/Sounds/song.wav");
    // A header of 44 bytes, then four bytes a frame: two channels of 16 bits.
    ASSERT_EQ(wave.size(), 44 + 12 * SoundRate * 4u) << "three bars of four seconds";
    const auto isHeard = [&](double second) {
        int most = 0;
        // Byte 1 of a frame is the high byte of the left sample, enough to tell sound from
        // silence.
        for (size_t i = 0, at = 44 + size_t(second * SoundRate) * 4; i < 400; i++)
            most = std::max(most, std::abs(int(wave[at + i * 4 + 1])));
        return most > 2;
    };
    // At tempo 60 a beat lasts a second: the note holds for four beats and two more, until 6 s.
    EXPECT_TRUE(isHeard(1) && isHeard(4) && isHeard(5.5));
    EXPECT_FALSE(isHeard(6.5) || isHeard(9));
}
