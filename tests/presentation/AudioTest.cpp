/*
 * Checks how music, effects and button sounds start, stop and keep their volume, with silent wave
 * files written for each test. The fixture fills the sound table, writes the files, opens the
 * folder and then listens, so that every sound started is noted with its volume. Take hands out
 * these notes and empties the list, so a check sees only what came after the one before. The last
 * test opens the audio itself and asks the mixer for its channels instead.
 */
#include "engine/widgets/Button.h"
#include "presentation/AudioManager.h"
#include "tests/support/GameTest.h"
#include "tests/support/GivenTables.h"

#include <SDL2/SDL_mixer.h>

#include <filesystem>
#include <fstream>

namespace
{
// Two bytes for each of 8000 samples a second, so 20 seconds give 320000 bytes after the head. The
// samples are zero, which is silence.
void WriteWave(const std::filesystem::path& file, float seconds)
{
    const auto size = uint32_t(seconds * 8000 * 2);
    const uint32_t head[] = {
        0x46464952, 36 + size, 0x45564157, 0x20746d66, 16, 0x00010001, 8000, 16000, 0x00100002, 0x61746164, size};
    std::ofstream stream(file, std::ios::binary);
    stream.write(reinterpret_cast<const char*>(head), sizeof head);
    stream << std::string(size, '\0');
}

class AudioTest : public GameTest
{
protected:
    AudioTest()
    {
        // ui_lost has a row but gets no file here. One test needs it missing, and another writes
        // it for itself.
        tables.Set("sound_table", "index|name|path",
            {"1|ui_button|Sounds", "2|ui_lost|Sounds", "10000|bgm_stage01|Sounds", "10001|bgm_intro|Sounds"});
        std::filesystem::create_directories(folder / "Sounds");
        for (const char* name : {"bgm_stage01", "bgm_intro"}) WriteWave(folder / "Sounds" / (std::string(name) + ".wav"), 20);
        WriteWave(folder / "Sounds/ui_button.wav", 0.2f);
        // Comes after the files are written. A test that adds one later opens the folder again.
        OpenFolder();
        Audio::SetListener([this](const std::string& name, float volume) { heard.emplace_back(name, volume); });
    }
    std::vector<std::pair<std::string, float>> Take() { return std::exchange(heard, {}); }
    using Heard = std::vector<std::pair<std::string, float>>;

    GivenTables tables;
    Heard heard;
};
}

// Asking again for the running music neither restarts it nor notes it twice, even with another
// second argument, and an unknown name leaves it alone. A number is looked up in the table, so
// 10001 is bgm_intro.
TEST_F(AudioTest, MusicThatPlaysAlreadyGoesOn)
{
    AudioManager& audio = AudioManager::Instance();
    audio.PlayBGM("bgm_stage01");
    audio.PlayBGM("bgm_stage01", false);
    audio.PlayBGM("nothing");
    EXPECT_EQ(Take(), (Heard{{"bgm_stage01", 1}}));
    audio.PlayBGM(10001);
    EXPECT_EQ(Take(), (Heard{{"bgm_intro", 1}}));
}

TEST_F(AudioTest, OnlyMusicThatHasPlayedOnceToItsEndSaysSo)
{
    AudioManager& audio = AudioManager::Instance();
    int ends = 0;
    audio.mActionBGM = [&] { ends++; };
    audio.PlayBGM("bgm_intro", false);
    audio.PlayBGM("bgm_stage01");
    // One second more than the files last. The intro was replaced before its end and the other
    // music repeats, so neither may report one.
    Pass(21);
    EXPECT_EQ(ends, 0);
    audio.PlayBGM("bgm_intro", false);
    Pass(21);
    EXPECT_EQ(ends, 1);
}

TEST_F(AudioTest, MusicAskedForWhileItIsOffStartsWhenItIsTurnedOn)
{
    AudioManager& audio = AudioManager::Instance();
    audio.SetVolumeBGM(0);
    audio.PlayBGM("bgm_intro");
    EXPECT_EQ(Take(), Heard{});
    audio.SetVolumeBGM(0.5f);
    EXPECT_EQ(Take(), (Heard{{"bgm_intro", 0.5f}}));
    audio.SetHalfBGM(AudioManager::Quiet::Tab);
    // The quiet level takes 0.5 to 0.3, so it is no plain halving.
    EXPECT_FLOAT_EQ(audio.Owner()->GetAllBelow<AudioSource>()[1]->Volume(), 0.3f);
}

TEST_F(AudioTest, TheSameEffectIsNotStartedTwiceAtOnce)
{
    AudioManager& audio = AudioManager::Instance();
    Engine::Step(6);
    audio.PlayEffect("ui_button");
    // After 0.03 seconds the repeat is swallowed, after 0.06 it sounds again. The number 1 below
    // is ui_button once more.
    Engine::Step(1, 0.03f);
    audio.PlayEffect("ui_button");
    EXPECT_EQ(Take().size(), 1u);
    Engine::Step(1, 0.03f);
    audio.PlayEffect(1);
    EXPECT_EQ(Take().size(), 1u);
}

TEST_F(AudioTest, ForcedEffectsSoundWhileEffectsAreOff)
{
    AudioManager& audio = AudioManager::Instance();
    Engine::Step(6);
    audio.SetPlayEffect(false);
    audio.PlayEffect("ui_button");
    EXPECT_EQ(Take().size(), 0u);
    audio.PlayForceEffect("ui_button");
    EXPECT_EQ(Take().size(), 1u);
    // Some time passes, so that the silence of ui_button comes from the switch and not from its
    // having just been started.
    Engine::Step(6);
    audio.PlayEffect("ui_button");
    audio.PlayForceEffect("ui_lost"); // its file is missing
    EXPECT_EQ(Take().size(), 0u);
}

TEST_F(AudioTest, AButtonIsHeardAndAForcedOneAlsoWhileEffectsAreOff)
{
    Button& button = *(new SceneObject("Button"))->Add<Button>();
    button.sound = "ui_button";
    for (const auto& [areEffectsOn, isForced, sounds] : {std::tuple(true, false, 1u), {false, false, 0u}, {false, true, 1u}})
    {
        // Longer than the time in which a repeat of the same effect is swallowed, or the last row
        // could stay silent for that reason.
        Pass(0.1);
        AudioManager::Instance().SetPlayEffect(areEffectsOn);
        button.isSoundForced = isForced;
        button.Click();
        EXPECT_EQ(Take().size(), sounds) << areEffectsOn << isForced;
    }
}

TEST_F(AudioTest, ASourceStopsOnlyItsOwnSoundsAndEachHasItsOwnVolume)
{
    WriteWave(folder / "Sounds/ui_lost.wav", 10);
    OpenFolder();
    // The dummy driver needs no sound device, and it must be chosen before the audio opens.
    SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
    Audio::Open(false);
    const auto sound = AudioClip::Load("Sounds/ui_lost");
    Ref<AudioSource> bell = (new SceneObject("Bell"))->Add<AudioSource>(), horn = (new SceneObject("Horn"))->Add<AudioSource>();
    bell->PlayOneShot(sound, 0.5f);
    horn->PlayOneShot(sound);
    // With -1 the mixer counts all channels that play. The sound lasts ten seconds, so a lower
    // count below comes from Stop and not from its end.
    EXPECT_EQ(Mix_Playing(-1), 2);
    bell->Stop();
    EXPECT_EQ(Mix_Playing(-1), 1);
    bell->SetMuted(true);
    EXPECT_EQ(Mix_Playing(-1), 1);

    bell->SetMuted(false);
    bell->clip = sound;
    bell->Play(); // where the quiet sound was
    // With -1 as volume the mixer only reports. The bell now uses the channel that played at 0.5,
    // and equal volumes show that this did not stick to it.
    EXPECT_EQ(Mix_Volume(0, -1), Mix_Volume(1, -1));
    Audio::Close();
}
