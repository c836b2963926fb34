// Taming, and the albums that its heroes fill.
#include "battle/units/UnitBase.h"
#include "features/heroes/PageHeroExploration.h"
#include "platform/local/Behaviour.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/heroes/HeroAlbum.h"
#include "rules/heroes/HeroTaming.h"
#include "tests/heroes/HeroesPlay.h"
#include "tests/support/Witness.h"
#include "ui/main/OpenScreen.h"

namespace
{
// The page numbers its items from 0 and the server its slots from 1, so ExplorationItem1 is slot 2
// and stands at index 1 of the account's 'taming'. Being a struct it leaves OpenPage public, which
// lets the Album test below call it.
struct Taming : HeroesPlay
{
    // A failed ASSERT ends just this helper and not the test that called it, so the steps after it
    // still run and may fail for the same reason.
    static void OpenPage(Player& player)
    {
        player.TouchInMenu("TamingBtn_");
        ASSERT_TRUE(player.WaitFor("PageHeroExploration"));
    }
    // Looks up the offer that stands in the slot at the moment of the call and takes its diamond
    // price. The row is dereferenced unchecked, so the slot must hold an offer.
    static int Price(int slot) { return DataGlobal::FindHeroTaming(slot)->BuyDia; }
};
using Album = HeroesPlay;
}

// Slot 2 has three free tries. One is spent on the page and two in the window of the miss, after
// which buying is what remains. The diamonds at the end prove that the cancelled purchase cost
// nothing and the confirmed one was charged once.
TEST_F(Taming, AMissCanBeTriedAgainAndThenBought)
{
    PlayStill({.stage = 121, .dia = 5000}, [](Player& player) {
        OpenPage(player);
        EXPECT_EQ(player.Count("lockedPanel_"), 2);
        Witness witness;
        // The second click must not start a second try: the witness would then hold more than one
        // failure, and the count below would read 1/3 and not 2/3.
        ClickTwice(player, "ExplorationItem1/getButton_");
        EXPECT_EQ(witness.Take(), "ui_hero_failure");
        player.Back(); // too early for anything
        player.Touch("Skip");
        ASSERT_TRUE(player.WaitFor("mBtn_Retry", 0.3));
        EXPECT_EQ(player.TextOf("mBtn_Retry/getCountText_"), "2/3");
        // From 2/3 these two retries lead to 0/3, where the button goes dead. The pause lets one
        // retry play out before the next touch.
        for (int i = 0; i < 2; i++)
        {
            player.Touch("mBtn_Retry");
            player.Wait(3);
        }
        EXPECT_FALSE(player.IsUsable("mBtn_Retry"));

        player.Touch("mBtn_Buy");
        player.Touch("PopupNotify/Btn_Cancel");
        player.Wait(0.5);
        // With this order in force and the button clicked twice, the purchase still has to end in
        // one hero and one price paid.
        player.Order("{'pg':'hero_taming','lose':1,'times':2}");
        player.Touch("mBtn_Buy");
        ClickTwice(player, "Btn_Dia");
        ASSERT_TRUE(player.WaitFor("mBtn_Confirm"));
        // A bought hero can only be confirmed. There is no miss to cancel and nothing to skip, so
        // Back has to do the work of the confirm button.
        EXPECT_FALSE(player.Sees("mBtn_Cancel") || player.Sees("Skip"));
        player.Back();
        EXPECT_TRUE(player.Sees("ExplorationItem1/successTr"));
        EXPECT_EQ(User().SpecialCount(), 1);
        EXPECT_EQ(player.TextOf("PageHeroExploration/Diamonds"), std::to_string(5000 - Price(2)));
        player.Back();
        EXPECT_FALSE(player.Sees("PageHeroExploration"));
    });
}

// The same slot is given two heroes in turn. Two different prices are needed because a label left
// over from the first round would pass if both cost the same. Without diamonds the price can be
// read but not paid.
TEST_F(Taming, AfterAMissEachHeroIsOfferedAtHisOwnPrice)
{
    PlayStill({.stage = 121, .dia = 0}, [](Player& player) {
        OpenPage(player);
        for (const int price : {1000, 400})
        {
            // Searches the rows of slot 2 for one with this price. The table must hold an offer at
            // 1000 and one at 400, since the result is used without a check.
            const auto offer = DataGlobal::LstHeroTaming.Find(2, [=](const auto& row) { return row->BuyDia == price; });
            // Game and server both have to be given the row: the game draws the offer from its own
            // table, while the try is answered by the server.
            DataGlobal::LstHeroTamingCnt.FindKey(2)->ID = offer->ID;
            SetOnServer(player, Format("'taming':[{{'no':2,'row':{0},'got':false,'tries':0}}]", offer->ID));
            // The page is already open and was drawn with the old row, so it has to fill its items
            // again.
            OpenScreen<PageHeroExploration>()->InitSetGridItem();
            player.Touch("ExplorationItem1/getButton_");
            player.Touch("Skip");
            EXPECT_EQ(player.TextOf("mBtn_Buy/Price"), std::to_string(price));
            player.Touch("mBtn_Cancel");
        }
    });
}

// The lock is kept until the page is next opened, is then taken off in view of the player, and
// stays off at later visits.
TEST_F(Taming, APlaceThatWasSeenLockedOpensBeforeThePlayersEyes)
{
    PlayStill({.stage = 121}, [](Player& player) {
        OpenPage(player);
        EXPECT_EQ(player.Count("lockedPanel_"), 2);
        player.Back();
        // The level is set straight in the game's state. ExpectAgreement compares no VIP level, so
        // this does not disturb the check at the end.
        User().VIPLevel() = 2;
        OpenPage(player);
        // Read at once after opening: a page that dropped the lock without showing it would
        // already count 1 here.
        EXPECT_EQ(player.Count("lockedPanel_"), 2);
        player.Wait(2);
        EXPECT_EQ(player.Count("lockedPanel_"), 1);
        EXPECT_TRUE(player.IsUsable("ExplorationItem2/getButton_"));
        player.Back();
        OpenPage(player);
        EXPECT_EQ(player.Count("lockedPanel_"), 1);
        player.Back();
        DataGlobal::LstHeroTamingCnt.FindKey(4)->ID = 0; // the server has nobody to offer there
        OpenPage(player);
        EXPECT_EQ(player.Count("lockedPanel_"), 0);
    });
}

// The player has no diamonds, so the hero can come by the free try alone. The day changes between
// his arrival and the confirmation, which must neither take him back nor give him twice.
TEST_F(Taming, TheFirstOfferIsCertainAndBringsOneCard)
{
    PlayStill({.stage = 121, .dia = 0, .cards = {1}}, [](Player& player) {
        OpenPage(player);
        EXPECT_FALSE(player.IsUsable("ExplorationItem0/diaButton_"));
        Witness witness;
        player.Touch("ExplorationItem0/getButton_");
        EXPECT_TRUE(player.WaitFor("mGo_Char/uiHero"));
        EXPECT_EQ(witness.Take(), "ui_button, ui_hero_success");
        player.MoveClock(86'400); // he has come in the last moment of his day
        player.Wait(1);
        player.Touch("mBtn_Confirm");
        player.Touch("Back");
        player.Wait(1);
        // Looks for labels that read exactly 10. A second card of the same hero would not leave
        // exactly one such label with this count.
        EXPECT_EQ(player.Count("Tab_1/=10"), 1);
    });
}

// One free renewal is left at the start. Later renewals need an advert, and one that fails or is
// closed early must leave the tries as they are.
TEST_F(Taming, OffersAreRenewedForFreeAndThenForAWholeAdvert)
{
    PlayStill({.stage = 121}, [](Player& player) {
        const auto tries = [&] { return player.TextOf("ExplorationItem1/getCountText_"); };
        SetOnServer(player, Format("'taming_renewals':{0}", DataGlobal::Base.hero_taming_searchcount - 1));
        OpenPage(player);
        EXPECT_FALSE(player.Sees("iconAD_"));
        // The place is noted once and tapped blindly, so that the taps also land while the button
        // is busy.
        const Vector2 again = player.PlaceOf("resetBtn_");
        // The first tap uses up the last free renewal. The two that follow, at once and after 0.2
        // seconds, must not be taken as a wish for an advert.
        for (const double pause : {0.0, 0.2, 1.0})
        {
            player.Tap(again);
            player.Wait(pause);
        }
        EXPECT_TRUE(player.Sees("iconAD_"));
        EXPECT_FALSE(player.Sees("PlatformAdvert")) << "nobody has asked for one yet";

        // Spends a try, 3/3 to 2/3, because a renewal could not be told from no renewal while all
        // three are left.
        player.Touch("ExplorationItem1/getButton_");
        player.Touch("mBtn_Cancel");
        LocalPlatform::Plan("showAdvert", {.isFailing = true});
        player.Touch("resetBtn_");
        player.Wait(2);
        player.Touch("resetBtn_");
        player.Touch("PlatformAdvert/Close");
        player.Wait(2);
        EXPECT_EQ(tries(), "2/3");
        player.Touch("resetBtn_");
        player.WaitFor("Earned");
        player.Touch("Earned");
        player.Wait(2);
        EXPECT_EQ(tries(), "3/3");
    });
}

// The server's state is changed behind the game's back, so that the page offers what the server
// then refuses. After each refusal the page must show the server's numbers.
TEST_F(Taming, ARefusalSpendsNothingAndMendsThePage)
{
    PlayStill({.stage = 121, .dia = 5000}, [](Player& player) {
        OpenPage(player);
        Json slots = player.Account()["taming"];
        // 'tries' counts those already used, so 3 makes the page read 0/3 once it has learned of
        // it.
        slots[1]["tries"] = 3;
        SetOnServer(player, "'taming_renewals':10,'taming':" + slots.dump());
        player.Touch("ExplorationItem1/getButton_");
        player.Touch("PopupNotify/Btn_Confirm");
        EXPECT_EQ(player.TextOf("ExplorationItem1/getCountText_"), "0/3");
        player.Touch("resetBtn_");
        player.Touch("PopupNotify/Btn_Confirm");
        EXPECT_TRUE(player.Sees("iconAD_"));

        // The game still believes in 5000 diamonds, so it lets the player buy. The refusal has to
        // correct the sum and switch the button off.
        SetOnServer(player, "'dia':7");
        player.Touch("ExplorationItem1/diaButton_");
        player.Touch("Btn_Dia");
        player.Wait(1);
        EXPECT_EQ(player.TextOf("PageHeroExploration/Diamonds"), "7");
        EXPECT_FALSE(player.Sees("playAnimator_") || player.IsUsable("ExplorationItem1/diaButton_"));
    });
}

// The question about the price is left open over midnight. Confirming it afterwards must not buy
// yesterday's hero, nor the new one that now stands in his slot.
TEST_F(Taming, MidnightBringsNewOffersAndNobodyPaysForOneThatHeHasNotSeen)
{
    PlayStill({.stage = 121, .dia = 5000, .more = "{'taming_renewals':10}"}, [](Player& player) {
        OpenPage(player);
        const int yesterdays = DataGlobal::FindHeroTaming(2)->ID;
        player.Touch("ExplorationItem1/diaButton_");
        player.MoveClock(86'400);
        player.Wait(5);
        // Without a different row the test would prove nothing, so it stops here if the server has
        // drawn the same one again.
        ASSERT_NE(player.Account()["taming"][1]["row"], yesterdays);
        player.Touch("Btn_Dia");
        player.Wait(2);
        EXPECT_EQ(User().Dia(), 5000);
        EXPECT_EQ(player.Account()["taming"][1]["row"], DataGlobal::FindHeroTaming(2)->ID);
        // The renewals were set to 10 and used up, so the missing advert sign shows that the new
        // day has reset them as well.
        EXPECT_FALSE(player.Sees("iconAD_"));
    });
}

// Here the phone runs an hour late, so the game cannot notice by its own clock that the server has
// passed midnight. The refusal must come from the server.
TEST_F(Taming, AlsoWithALatePhoneNobodyPaysForOneThatHeHasNotSeen)
{
    PlayStill({.stage = 121, .dia = 5000}, [](Player& player) {
        // Moves to half an hour before midnight UTC. At 10:00 that is 14 hours less 1800 seconds,
        // 48600 in all. An hour later the server has 00:30 and the late phone still 23:30.
        player.MoveClock(Clock::UtcNow().Date().AddDays(1).SecondsSince(Clock::UtcNow()) - 1800);
        OpenPage(player);
        player.MisadjustClock(-3600);
        player.MoveClock(3600);
        player.Touch("ExplorationItem1/diaButton_");
        player.Touch("Btn_Dia");
        player.Wait(1);
        player.Touch("PopupNotify/Btn_Confirm");
        EXPECT_EQ(player.Account()["dia"], 5000);
    });
}

// Uses Play and not PlayStill, because the lane has to keep moving for the fighter to take on the
// bonus.
TEST_F(Album, ATamedHeroCompletesASetWhoseBonusReachesTheLane)
{
    Play({.stage = 121, .dia = 5000, .lane = {Odette}, .heroes = {{Odette, 150, 1}, {Bram, 1, 1}, {Gerda, 1, 1}}},
        [](Player& player) {
            // Gives 0 while nobody stands in the first place of the lane. The wait below then
            // simply goes on, and the check before it fails instead of comparing with nothing.
            const auto attack = [] {
                const auto& fighter = UnitBaseManager::Instance().Unit(0, 0);
                return fighter ? fighter->mDataHero->Attack : 0;
            };
            // Starts from the main screen and returns to it, so that it can be read once before
            // and once after the taming.
            const auto readAlbum = [&](const std::string& progress, const std::string& story) {
                player.Touch("TogBtn/Heroes");
                player.Touch("AlbumTab");
                player.Touch("Album_1");
                EXPECT_EQ(player.TextOf("buffCharCount_"), progress);
                player.Touch("PopupHeroAlbum/StoryTab");
                EXPECT_THAT(player.TextOf("storyText_"), testing::StartsWith(story));
                player.CloseWindows();
                player.Back();
            };
            readAlbum("(2/3)", "No story yet");
            const float before = attack();
            ASSERT_GT(before, 0);

            const auto marrow = DataGlobal::LstHeroTaming.Find(2, [](const auto& offer) { return offer->HeroID == Marrow; });
            SetOnServer(player, Format("'taming':[{{'no':2,'row':{0},'got':false,'tries':0}}]", marrow->ID));
            Taming::OpenPage(player);
            player.Touch("ExplorationItem1/diaButton_");
            player.Touch("Btn_Dia");
            player.Touch("mBtn_Confirm");
            player.Back();
            // The attack has to rise by more than 6 percent, from 100 to above 106 for example.
            // The fighter may take up to 90 seconds to get it.
            EXPECT_TRUE(player.WaitFor([&] { return attack() > before * 1.06f; }, 90));
            readAlbum("(3/3)", "The day Bram");
        });
}

// The popup's template names the pictures by hand.
TEST_F(Album, EachShowsTheHeroesOfItsSets)
{
    PlayStill({}, [](Player& player) {
        player.Touch("TogBtn/Heroes");
        player.Touch("AlbumTab");
        for (const auto& [id, album] : DataGlobal::LstHeroAlbum)
        {
            // The hundreds of an album's id choose its banner by whole division: 101 leads to
            // Album_1.
            const std::string banner = Format("Album_{0}", id / 100);
            player.ScrollTo(banner);
            player.Touch(banner);
            // The popup is expected exactly for active albums, so a banner that opens an inactive
            // one fails too.
            EXPECT_EQ(player.WaitFor("PopupHeroAlbum", 0.5), album->IsActive);
            for (const int hero : album->LstAlbum[0].value.LstHeroID) EXPECT_TRUE(player.Sees(std::to_string(hero))) << hero;
            player.CloseWindows();
        }
    });
}
