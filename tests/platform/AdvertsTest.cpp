// Adverts pay when they were watched, and nobody who asked for one waits for ever.
#include "tests/platform/Phone.h"

#include "engine/system/Audio.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "platform/local/Adverts.h"

using testing::ElementsAre;
using testing::IsEmpty;

// Start has to come first, as it waits until the adverts are ready. Watch then plays one advert
// through to its answer and returns what the call-back wrote.
class Adverts : public PhoneTest
{
protected:
    Adverts() { Enter("Battle"); }
    void Start()
    {
        helper().Init_AdMobRewardAds([this] { heard += "ready "; });
        Wait(0.1);
        EXPECT_EQ(Take(), "ready ");
    }
    std::string Watch(double seconds)
    {
        helper().ShowRewardedAds(NoteDone("reward"));
        EXPECT_EQ(Shown(), "PlatformAdvert");
        // Coming back from another window must not bring the game's sound back while the advert
        // still stands.
        Engine::Pause(true); // he looks at another window
        Engine::Pause(false);
        EXPECT_TRUE(Audio::IsPaused());
        Wait(seconds);
        // The button depends on the time watched: after 7 seconds the reward is earned, after 1
        // the advert can only be closed.
        Press(seconds >= AdvertScreen::Length ? "Earned" : "Close");
        Wait(0.3);
        EXPECT_FALSE(Audio::IsPaused());
        return Take();
    }
};

TEST_F(Adverts, OnlyAWatchedOnePays)
{
    Start();
    EXPECT_EQ(Watch(1), "reward:no ");
    EXPECT_EQ(Watch(7), "reward:yes ");
    EXPECT_THAT(Events("attribution"), ElementsAre("af_click_ad_show", "af_click_ad_show", "af_first_ad", "af_click_ad_rewards"));
    // With the count at 4, the next watched advert also sends af_ad_bu_light. af_first_ad doesn't
    // come a second time.
    RegistUtil::Write_Int(PrefDefine::AD_REWARD_COUNT, 4);
    EXPECT_EQ(Watch(7), "reward:yes ");
    EXPECT_THAT(Events("attribution"), ElementsAre("af_click_ad_show", "af_click_ad_rewards", "af_ad_bu_light"));
}

TEST_F(Adverts, AfterThreeFailuresThereAreNoneUntilTheNextStart)
{
    // Planned before Start, so that the failures meet the very first loading.
    LocalPlatform::Plan("loadAdvert", {.isFailing = true}, 2);
    Start();
    EXPECT_TRUE(helper().isVideoAdsAble()); // the third try was good
    LocalPlatform::Plan("loadAdvert", {.isFailing = true}, 3);
    // Showing one advert uses it up; the three planned failures then meet the loading of the next,
    // and 20 seconds leave time for all the tries.
    Watch(1);
    Wait(20);
    EXPECT_FALSE(helper().isVideoAdsAble());
    for (int i = 0; i < 2; i++) // at once and a little later; the page that comes after that needs the main screen
    {
        helper().ShowRewardedAds(NoteDone("reward"));
        EXPECT_EQ(Take(), "reward:no ") << i;
        Wait(1);
    }
    Restart();
    Enter("Battle");
    Start();
    EXPECT_TRUE(helper().isVideoAdsAble());
}

TEST_F(Adverts, OneThatCannotBeShownAnswersAndGivesTheSoundBack)
{
    Start();
    // The advert has loaded and fails only when shown, so the answer has to come without any
    // button.
    LocalPlatform::Plan("showAdvert", {.isFailing = true});
    helper().ShowRewardedAds(NoteDone("reward"));
    Wait(0.1);
    EXPECT_EQ(Take(), "reward:no ");
    EXPECT_FALSE(Audio::IsPaused());
    EXPECT_TRUE(helper().isVideoAdsAble()); // the next one
}
