// Dispatches, from the adventure tab to the reward.
#include "base/Text.h"
#include "engine/objects/SceneObject.h"
#include "engine/widgets/Button.h"
#include "modes/dispatch/PopupAdventureDispatch.h"
#include "net/WebPacket.h"
#include "state/DataUserMgr.h"
#include "tests/modes/ModePlay.h"
#include "ui/main/OpenScreen.h"

using Dispatches = PlayTest;

namespace
{
// On offer: a rare human for 30 minutes and 10 diamonds; a human and a fish for an hour; two humans for three hours.
void OpenBoard(Player& player)
{
    ModePlay::Lanes().SetSpeed(0); // the advice after a lost stage would cover the page
    // Has to be in place before the board is opened, because that is when the offers are fetched.
    // The three groups become rows 0, 1 and 2.
    player.Order("{'gsn':'1','set':{'explore':[{'group':1,'id':6},{'group':2,'id':7},{'group':3,'id':13}]}}");
    player.Touch("TogBtn/Adventure");
    player.Touch("btn_Contents_01");
    ASSERT_TRUE(player.WaitFor("AdventureListItem_2"));
}

GivenAccount Traveller(int vipPoints = 0)
{
    // Three humans, of whom only 2102007 is rare, one fish, and a hero who suits none of the
    // offers. Without diamonds at the start, a reward of 10 reads as exactly 10.
    return {.stage = 221,
        .dia = 0,
        .heroes = {{2102007}, {2101001}, {2101002}, {2201014}, {2301027}},
        .more = Format("{{'vip_point':{0}}}", vipPoints)};
}

std::string HeroesAway(const Player& player) // how many on each offer
{
    const Json account = player.Account();
    std::string counts;
    // One digit for each offer in the order of the board: "002" means two heroes on the third and
    // nobody on the others.
    for (const Json& offer : account["explore"]) counts += std::to_string(offer["heroes"].size());
    return counts;
}

// The automatic choice must be able to fill the party, so enough fitting heroes have to be at
// home. Returns once the row shows that they are under way.
void SendOff(Player& player, const std::string& row)
{
    player.Touch(row + "/itemButton_");
    player.Touch("autoSetBtn_");
    player.Touch("dispatchBtn_");
    ASSERT_TRUE(player.WaitFor(row + "/complete_"));
}
}

TEST_F(Dispatches, OnlyFittingHeroesGoAndNobodyGoesTwice)
{
    Play(Traveller(), [](Player& player) {
        OpenBoard(player);
        EXPECT_FALSE(player.Sees("vipButtonGroup_"));
        player.Touch("AdventureListItem_0/itemButton_");
        // One is a human but not rare, the other is no human at all, and the first offer wants
        // both in one.
        for (const char* unfit : {"Hero_2101001", "Hero_2201014"}) player.Touch(unfit);
        EXPECT_TRUE(player.IsAsked(601003));
        EXPECT_EQ(player.Count("Party/Place1/Taken"), 0);
        player.Touch("Leave");

        player.Touch("AdventureListItem_2/itemButton_");
        player.Touch("Hero_2102007");
        player.Touch("Hero_2102007");
        EXPECT_FALSE(player.Sees("Place2/Taken")) << "one hero takes one place";
        // One hero for two places is not enough, so the party is refused and stays where it is.
        player.Touch("dispatchBtn_");
        EXPECT_TRUE(player.IsAsked(601009));
        player.Touch("Hero_2101001");
        // Touching an occupied place sends its hero back to the list and takes the mark off his
        // card. The automatic choice then fills only what is open.
        player.Touch("Place2/Hero");
        EXPECT_FALSE(player.Sees("Hero_2101001/heroRemoveBtn_"));
        player.Touch("autoSetBtn_");
        player.Touch("dispatchBtn_");
        ASSERT_TRUE(player.WaitFor("AdventureListItem_2/complete_"));
        EXPECT_EQ(HeroesAway(player), "002");

        player.Touch("AdventureListItem_0/itemButton_");
        EXPECT_FALSE(player.Sees("Hero_2102007"));
        // The rare human is away on the third offer and nobody else fits this one, so there is no
        // one to choose.
        player.Touch("autoSetBtn_");
        EXPECT_TRUE(player.IsAsked(601001));
    });
}

TEST_F(Dispatches, OneEndsWhileItsPageIsOpenAndOneWhileTheGameIsClosed)
{
    Play(Traveller(), [](Player& player) {
        OpenBoard(player);
        SendOff(player, "AdventureListItem_0");
        SendOff(player, "AdventureListItem_1");
        // The short dispatch lasts 1800 seconds. 1790 and the second after it stay below that, and
        // the ten seconds waited with the popup open bring it to 1801.
        player.MoveClock(1790);
        player.Wait(1);
        EXPECT_FALSE(player.Sees("GetButton_"));
        player.Touch("AdventureListItem_2/itemButton_");
        EXPECT_FALSE(player.Sees("Hero_2102007"));
        player.Wait(10);
        EXPECT_TRUE(player.Sees("Hero_2102007")) << "who comes home can be chosen at once";
        player.Touch("Leave");
        player.Touch("AdventureListItem_0/GetButton_");
        ASSERT_TRUE(player.WaitFor("PopupRewards"));
        EXPECT_EQ(player.Account()["dia"], 10);
        // A claimed offer leaves the board.
        EXPECT_FALSE(player.Sees("AdventureListItem_0"));
    });
    Play([](Player& player) {
        // The clock moves before anyone signs in, so the hour of the second dispatch runs out
        // while the game is closed. The empty account keeps what was saved.
        player.MoveClock(3600);
        player.SignIn(GivenAccount{});
        player.CloseWindows();
        player.Touch("TogBtn/Adventure");
        player.Touch("btn_Contents_01");
        player.Touch("AdventureListItem_1/GetButton_");
        ASSERT_TRUE(player.WaitFor("PopupRewards"));
        EXPECT_EQ(player.Account()["tribe_stone"], Json({4, 4, 0, 0}));
    });
}

TEST_F(Dispatches, APartyIsSentAgainAsItWasAlsoWhenItsPopupWasLeftMeanwhile)
{
    Play(Traveller(), [](Player& player) {
        OpenBoard(player);
        player.Touch("AdventureListItem_1/itemButton_");
        player.Touch("autoSetBtn_");
        // Two answers in a row are lost, so the party is sent a third time, and the popup that put
        // it together is closed by then. The request must carry the heroes itself.
        player.Order("{'pg':'explore_dispatch','lose':1,'times':2}");
        player.Touch("dispatchBtn_");
        OpenScreen<PopupAdventureDispatch>()->HideMove();
        EXPECT_TRUE(player.WaitFor("AdventureListItem_1/complete_", 4)) << player.TextOf("PopupManager");
        EXPECT_EQ(HeroesAway(player), "020");
    });
}

TEST_F(Dispatches, ABoardThatIsOpenedAnewShowsTodaysOffers)
{
    Play(Traveller(), [](Player& player) {
        OpenBoard(player);
        player.Touch("AdventureListItem_0/itemButton_");
        player.Touch("autoSetBtn_");
        // Exchanges offer 6 of the first group for offer 1 while the popup still shows the old
        // one. The party is therefore refused, and opening the board again sets offer 6 back.
        player.Order("{'gsn':'1','set':{'explore':[{'group':1,'id':1},{'group':2,'id':7},{'group':3,'id':13}]}}");
        player.Touch("dispatchBtn_");
        player.Touch("PopupNotify/Btn_Confirm");
        player.CloseWindows();
        OpenBoard(player);
        SendOff(player, "AdventureListItem_0");
        EXPECT_EQ(HeroesAway(player), "100");
    });
}

TEST_F(Dispatches, HighVipsPrepareSendAndClaimAllAtOnce)
{
    Play(Traveller(9500), [](Player& player) {
        OpenBoard(player);
        EXPECT_FALSE(player.IsUsable("SendAll"));
        player.Touch("SetAll");
        player.Touch("AdventureListItem_1/itemButton_");
        EXPECT_TRUE(player.Sees("Place2/Taken")) << "the prepared party is there";
        player.Touch("Leave");
        // Looking into one offer and leaving it gives up the prepared parties, which is why SetAll
        // is touched again below.
        EXPECT_FALSE(player.IsUsable("SendAll"));

        player.Touch("SetAll");
        player.Touch("SendAll");
        ASSERT_TRUE(player.WaitFor("complete_"));
        // The rare human takes the first offer, a second human goes with the fish, and only one
        // human is left where the third needs two.
        EXPECT_EQ(HeroesAway(player), "120") << "the third lacks a human";

        // One second past the hour, so the dispatch of 30 minutes and that of an hour are both
        // over and one touch collects both rewards.
        player.MoveClock(3601);
        player.Wait(1);
        player.Touch("ClaimAll");
        ASSERT_TRUE(player.WaitFor("PopupRewards"));
        EXPECT_EQ(player.Account()["dia"], 10);
        EXPECT_EQ(player.Account()["tribe_stone"], Json({4, 4, 0, 0}));
    });
}

TEST_F(Dispatches, ANewDayClosesTheBoardAndTheOfferOnIt)
{
    Play(Traveller(), [](Player& player) {
        OpenBoard(player);
        player.Touch("itemButton_");
        player.Touch("autoSetBtn_");
        // A day passes with a party chosen but not sent. The touch that follows must meet the
        // notice of the new day and not a refusal of the old offer.
        player.Minimise(86'400);
        player.Touch("dispatchBtn_");
        ASSERT_TRUE(player.IsAsked(700044));
        EXPECT_FALSE(player.Sees("PopupNotify")) << "nobody asks for yesterday's";
        player.Touch("PopupNotice1/=OK");
        player.Wait(1);
        EXPECT_FALSE(player.Sees("AdventureListPanel") || player.Sees("PopupDispatch"));
    });
}

TEST_F(Dispatches, WithoutAConnectionNobodyLeavesAndNothingIsClaimed)
{
    Play(Traveller(9500), [](Player& player) {
        OpenBoard(player);
        // One dispatch is finished before the connection goes, so the claiming buttons have
        // something to lose as well.
        SendOff(player, "AdventureListItem_0");
        player.MoveClock(1801);
        player.Wait(1);
        WebPacket::Instance().SetDisconnect();

        player.Touch("AdventureListItem_1/itemButton_");
        player.Touch("autoSetBtn_");
        player.Touch("dispatchBtn_");
        for (const char* button : {"SetAll", "SendAll", "AdventureListItem_0/GetButton_", "ClaimAll"})
        {
            player.Touch(button);
            player.Wait(1);
            // The finished party shows its claim button and no longer complete_, so that mark
            // could only come from a party wrongly shown as sent.
            EXPECT_FALSE(player.Sees("PopupRewards") || player.Sees("complete_")) << button;
        }
        EXPECT_TRUE(player.CanTouch("AdventureListItem_0/GetButton_"));
        // The widget's own state is read, as SetAll had prepared parties that could not be sent
        // and must be dropped again.
        EXPECT_FALSE(player.Find("SendAll").Get<Button>()->interactable) << "no party is left standing";
        EXPECT_EQ(HeroesAway(player), "100");
    });
}

TEST_F(Dispatches, WhenAnswersAreLostAPartyLeavesOnceAndIsPaidOnce)
{
    Play(Traveller(), [](Player& player) {
        OpenBoard(player);
        // The order is carried out but its answer does not arrive, so the game sends it again. The
        // repeat must find the party already gone and not send a second.
        player.Order("{'pg':'explore_dispatch','lose':1}");
        SendOff(player, "AdventureListItem_0");
        EXPECT_EQ(HeroesAway(player), "100");

        player.MoveClock(1801);
        player.Wait(1);
        player.Order("{'pg':'explore_reward','lose':1}");
        player.Touch("GetButton_");
        ASSERT_TRUE(player.WaitFor("PopupRewards", 60));
        EXPECT_EQ(player.Account()["dia"], 10);
        // The account and the game's own balance are both checked: a reward counted twice would
        // show 20 in one of them.
        EXPECT_EQ(DataUserMgr::Instance().Dia(), 10);
    });
}
