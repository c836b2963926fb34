/*
 * Runs each start of the game apart from the test and brings back only whether it went well.
 * Inside, exceptions become failures and announced errors are checked, since the log is heard
 * there.
 */
#include "tests/support/PlayTest.h"

#include "engine/system/Audio.h"
#include "presentation/AudioManager.h"

void PlayTest::Play(const std::function<void(Player&)>& play)
{
    const bool isGood = Sandbox::RunApart([&] {
        try
        {
            Player player(sandbox, setup);
            play(player);
        }
        catch (const std::exception& failure)
        {
            ADD_FAILURE() << failure.what();
        }
        Ground::CheckExpectedErrors();
        return !HasFailure();
    });
    // The test's own process never heard those errors and would miss them at its end.
    Ground::ForgetExpectedErrors();
    EXPECT_TRUE(isGood) << "this start of the game did not go as it should";
}

void PlayTest::Play(const GivenAccount& given, const std::function<void(Player&)>& play)
{
    Play([&](Player& player) {
        player.SignIn(given);
        player.CloseWindows();
        play(player);
    });
}

std::string PlayTest::MusicHeard()
{
    // Music is the source that loops and has a clip.
    for (const AudioSource* source : AudioManager::Instance().Owner()->GetAllBelow<AudioSource>())
        if (source->loop && source->clip) return source->clip->Name();
    return "";
}
