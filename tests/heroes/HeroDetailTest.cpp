// The hero list and a hero's details: levels, grades and starting over.
#include "battle/units/UnitBase.h"
#include "features/heroes/PopupHeroDetail.h"
#include "net/WebPacket.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "tests/heroes/HeroesPlay.h"
#include "tests/support/Witness.h"
#include "ui/main/OpenScreen.h"

#include <numeric>

namespace
{
// Adds to the shared play what these tests need again and again: opening a hero by his place in
// the list, and giving him exactly the gold that his next levels cost.
struct HeroDetail : HeroesPlay
{
    static void OpenHero(Player& player, int place = 0)
    {
        player.Touch("TogBtn/Heroes");
        player.Touch("MergeSpecialCardItem_" + std::to_string(place));
    }
    static std::string Shown(const Player& player) { return player.TextOf("PopupHeroDetail/Head/Title"); }
    // Entry i of the table is the price of the step from level i to i + 1, so PriceOf(5, 1) is
    // entry 5 alone. The sum starts as int64_t because accumulate adds in the type of its start
    // value. The table must reach up to from + levels.
    static int64_t PriceOf(int from, int levels)
    {
        const auto& steps = DataGlobal::LstLevelUpConsumeGold;
        return std::accumulate(steps.begin() + from, steps.begin() + from + levels, int64_t(0));
    }
    // Server and client each keep their own count of the gold. Both are set, or the client would
    // offer what the server refuses.
    static void Give(Player& player, int64_t gold)
    {
        SetOnServer(player, "'gold':" + std::to_string(gold));
        User().Gold() = gold;
        player.Wait(0.1); // the open popup notices it
    }
};
}

TEST_F(HeroDetail, LevelsAreOfferedAndPaidOnceUpToTheLastCoin)
{
    PlayStill({.heroes = {{Odette, 1, 1}}}, [](Player& player) {
        OpenHero(player);
        const struct
        {
            const char* button;
            int levels;
        } cases[] = {{"levelupBtn_", 1}, {"levelup10Btn_", 10}, {"levelupMaxBtn_", 11}, {"levelup100Btn_", 100}};
        // The cases build on each other: the hero goes from level 1 to 2, 12, 23 and 123. Eleven
        // levels are taken for the most because one coin less still pays for ten, and then that
        // button must not be offered.
        for (const auto& [button, levels] : cases)
        {
            SCOPED_TRACE(button);
            const int from = LevelOf(Odette);
            Give(player, PriceOf(from, levels) - 1);
            EXPECT_FALSE(player.Sees(button) && player.IsUsable(button));
            Give(player, PriceOf(from, levels));
            // The gold is exactly the price, so a second click that was paid as well would show in
            // the level or in the gold.
            ClickTwice(player, button);
            EXPECT_EQ(player.TextOf("levelTxt_"), std::to_string(from + levels));
            EXPECT_EQ(User().Gold(), 0);
        }
        const int from = LevelOf(Odette);
        // Gold for three levels: one goes with the long press, two with the next touches, and the
        // third touch is told that nothing is left.
        Give(player, PriceOf(from, 3));
        player.Hold("levelupBtn_", 2);
        EXPECT_EQ(LevelOf(Odette), from + 1) << "one level for each press";
        for (int press = 0; press < 3; press++) player.Touch("levelupBtn_"); // the last one finds no gold
        EXPECT_TRUE(player.IsAsked(400002));
    });
}

TEST_F(HeroDetail, TheMostEndsAtTheGradesLimitAndTheNextGradeLiftsIt)
{
    PlayStill({.gold = 1'000'000'000, .heroes = {{Bram, 39, 3}}, .more = "{'tribe_stone':[20,0,0,0]}"}, [](Player& player) {
        OpenHero(player);
        player.Touch("levelupMaxBtn_");
        player.Wait(1);
        // The gold would pay for many more levels, so it is the limit of his grade that stops him
        // at 50.
        EXPECT_EQ(LevelOf(Bram), 50);
        EXPECT_FALSE(player.Sees("levelup10Btn_"));
        player.Touch("levelupBtn_");
        EXPECT_TRUE(player.IsAsked(400043));

        ClickTwice(player, "upgradeBtn_");
        // A new grade gives the hero a new id, so he is looked up as Bram + GradeStep. His level
        // comes along, and the 20 stones are spent.
        EXPECT_EQ(LevelOf(Bram + GradeStep), 50);
        EXPECT_EQ(player.TextOf("Grade/Stones"), "0/80");
        EXPECT_TRUE(player.IsUsable("levelupBtn_"));
        EXPECT_FALSE(player.IsUsable("upgradeBtn_"));
    });
}

TEST_F(HeroDetail, AtTheTopTheOffersSayThatNothingIsLeft)
{
    constexpr int Legend = 2105005;
    PlayStill({.gold = 1'000'000, .heroes = {{Legend, 800, 3}}}, [](Player& player) {
        OpenHero(player);
        EXPECT_EQ(player.TextOf("upgradeBtn_"), "Maximum");
        EXPECT_EQ(player.TextOf("Grade/Copies"), "3/0");
        player.Touch("upgradeBtn_");
        // At the top the buttons still take a touch, but answer with a message instead of a
        // request.
        EXPECT_TRUE(player.IsAsked(400042));
        player.Wait(2);
        EXPECT_EQ(player.TextOf("levelupBtn_"), "Maximum");
        player.Touch("levelupBtn_");
        EXPECT_TRUE(player.IsAsked(400044));
    });
}

TEST_F(HeroDetail, AnAnswerFindsItsHeroAfterTheArrowsHaveMovedOnOrThePopupIsGone)
{
    const GivenAccount given{
        .gold = 100'000, .dia = 100, .heroes = {{Bram, 30, 3}, {Marrow, 2, 1}}, .more = "{'tribe_stone':[20,0,0,0]}"};
    PlayStill(given, [](Player& player) {
        // This is the function itself, called anew at each use, so no pointer to the popup is kept
        // while it changes or closes.
        const auto detail = OpenScreen<PopupHeroDetail>;
        OpenHero(player);
        // The methods are called directly, with no waiting in between, so that the arrow moves on
        // before the answer is there. The level must still go to Bram.
        detail()->CharacterLevelUpButton();
        detail()->NextHeroInfo();
        player.Wait(1);
        EXPECT_EQ(LevelOf(Bram), 31);

        detail()->CharacterUpgradeButton();
        detail()->NextHeroInfo();
        player.Wait(1);
        EXPECT_THAT(Shown(player), testing::HasSubstr("Marrow"));
        EXPECT_EQ(player.TextOf("Grade/Stones"), "0/20");

        player.Touch("resetButton_");
        // The question was asked for Marrow, so the reset must reach him although the arrow has
        // moved on. The two clicks may cost the diamonds once.
        detail()->PrevHeroInfo();
        ClickTwice(player, "Btn_DiaBuy_");
        EXPECT_EQ(LevelOf(Marrow), 1);
        EXPECT_EQ(User().Dia(), 100 - DataGlobal::Base.hero_reset_dia);

        detail()->CharacterLevelUpButton();
        detail()->Close();
        player.Wait(1);
        // 30 and the two single levels make 32. The upgrade between them kept the level, and the
        // last answer came after the popup was closed.
        EXPECT_EQ(LevelOf(Bram + GradeStep), 32);
        EXPECT_THAT(player.TextOf("MergeSpecialCardItem_0"), testing::HasSubstr("32"));
    });
}

TEST_F(HeroDetail, ALostAnswerPaysOnceAndARefusalShowsWhatTheServerKnows)
{
    PlayStill({.gold = 100'000, .heroes = {{Bram, 5, 3}}, .more = "{'tribe_stone':[20,0,0,0]}"}, [](Player& player) {
        OpenHero(player);
        player.Order("{'pg':'hero_levelup','lose':1,'times':2}");
        player.Touch("levelupBtn_");
        EXPECT_TRUE(player.WaitFor([] { return LevelOf(Bram) == 6; }));
        // The request is sent again when its answer is lost, but the server may count it once: the
        // price of a single step is gone.
        EXPECT_EQ(User().Gold(), 100'000 - PriceOf(5, 1));

        // Changes the server alone, so that the client still believes in its old numbers and sends
        // a request that gets refused. The notice is closed again, which leaves the popup ready
        // for the next case.
        const auto refused = [&](const std::string& fields, const char* button) {
            SetOnServer(player, fields);
            player.Touch(button);
            EXPECT_TRUE(player.WaitFor("PopupNotify", 2)) << fields;
            player.Wait(0.5);
            player.Back();
            player.Wait(0.5);
        };
        // The doubled braces stand for single ones in the text. The card keeps its own iid, so the
        // server changes this hero and does not add another.
        const auto bram = [](int level, int copies) {
            return Format("'heroes':[{{'iid':{0},'tid':{1},'lev':{2},'num':{3}}}]", User().FindSpecialCard(Bram)->CardUID_, Bram,
                level, copies);
        };
        refused(bram(9, 3), "levelupBtn_");
        EXPECT_EQ(player.TextOf("levelTxt_"), "9");
        refused("'tribe_stone':[7,0,0,0]", "upgradeBtn_");
        EXPECT_EQ(player.TextOf("Grade/Stones"), "7/20");

        // The last refusal left the client with 7 stones. It gets 20 again, so that the button can
        // be touched, and this time the copies are what the server finds missing.
        User().HuStone() = 20;
        OpenScreen<PopupHeroDetail>()->ResetData();
        refused(bram(9, 1) + ",'tribe_stone':[20,0,0,0]", "upgradeBtn_");
        EXPECT_EQ(player.TextOf("Grade/Copies"), "1/2");
        EXPECT_FALSE(player.IsUsable("upgradeBtn_"));
    });
}

TEST_F(HeroDetail, NothingChangesWithoutAConnection)
{
    PlayStill({.gold = 100'000, .dia = 100, .heroes = {{Bram, 5, 1}}}, [](Player& player) {
        OpenHero(player);
        player.Touch("levelupBtn_"); // its answer is kept, and must not pass for another one
        player.Wait(1);
        // From here on nothing may change: a reset would bring the level back to 1 and show
        // rewards, and ten levels would make 16.
        WebPacket::Instance().SetDisconnect();
        player.Touch("resetButton_");
        player.Touch("Btn_DiaBuy_");
        player.Touch("levelup10Btn_");
        player.Wait(1);
        EXPECT_EQ(player.TextOf("levelTxt_"), "6");
        EXPECT_FALSE(player.Sees("PopupRewards"));
    });
}

TEST_F(HeroDetail, AHeroInTheLaneIsStrongerFromTheNextStageOn)
{
    Play({.stage = 3, .gold = 100'000, .lane = {Bram}, .heroes = {{Bram, 1, 3}}, .more = "{'tribe_stone':[20,0,0,0]}"},
        [](Player& player) {
            // Asked anew each time, since the unit at this place may be another one after the
            // stage has changed, or none for a while, which is why the wait below checks for null
            // first.
            const auto fighter = [] { return UnitBaseManager::Instance().Unit(0, 0); };
            OpenHero(player);
            player.Touch("levelup10Btn_");
            player.Touch("upgradeBtn_");
            player.Wait(1);
            player.Back();
            player.Back();
            const float attack = User().FindSpecialCard(Bram + GradeStep)->dataHero_->Attack;
            EXPECT_TRUE(player.WaitFor([&] { return fighter() && fighter()->mDataHero->Attack == attack; }, 60));
            // Level 1 and the ten levels make 11, which the upgrade right after them has kept.
            EXPECT_EQ(LevelOf(Bram + GradeStep), 11);
        });
}

TEST_F(HeroDetail, TheListFollowsTheHeroesAndTheArrowsFollowTheList)
{
    PlayStill({.gold = 1'000'000, .heroes = {{Bram, 5, 1}, {Pinch, 1, 1}}}, [](Player& player) {
        OpenHero(player, 1);
        // This makes Pinch stronger than Bram and moves him to the front of the list, so below he
        // is looked for at place 0.
        player.Touch("levelupMaxBtn_");
        for (int half = 0; half < 2; half++) player.Tap(player.PlaceOf("detailButton_"));
        // A double touch shows the values, too, from which the first step back leads to the hero.
        player.Touch("Head/Back");
        player.Touch("Head/Back");
        player.Touch("MergeSpecialCardItem_0");
        EXPECT_EQ(player.TextOf("levelTxt_"), std::to_string(LevelOf(Pinch)));

        player.Touch("Previous"); // round to the last of those whom he lacks
        EXPECT_TRUE(player.Sees("disableText_"));
        EXPECT_FALSE(player.Sees("levelupBtn_") || player.IsUsable("resetButton_"));
        EXPECT_EQ(player.TextOf("levelTxt_"), "100");
        // The first step leads from the last hero round to Pinch, the second on to Bram.
        player.Touch("Next");
        player.Touch("Next");
        EXPECT_THAT(Shown(player), testing::HasSubstr("Bram"));
        player.Back();

        player.Touch("Tribes/Fish");
        const auto isFish = [](const auto& family) { return DataHeroBase::GetIDToTribe(family.key) == eTribeType::fish; };
        EXPECT_EQ(
            player.Count("scrollView_/cardImage_"), std::ranges::count_if(User().GetSpecialCardInfomationNoGrade(), isFish));
        player.Touch("AlbumTab");
        player.Back();
        player.Touch("TogBtn/Heroes");
        // Leaving the list for the album and opening it anew drops the choice of the tribe, so all
        // heroes are back.
        EXPECT_EQ(player.Count("scrollView_/cardImage_"), int(User().GetSpecialCardInfomationNoGrade().size()));
    });
}

TEST_F(HeroDetail, TheArrowsKeepTheirWayWhenAGradeLiftsTheHero)
{
    const GivenAccount given{
        .heroes = {{2103005, 60, 1}, {2103001, 58, 1}, {2103003, 57, 9}}, .more = "{'tribe_stone':[9000,0,0,0]}"};
    PlayStill(given, [](Player& player) {
        OpenHero(player, 1);
        const std::string second = Shown(player);
        // The third hero is upgraded and becomes the strongest. The arrows must keep the order
        // from when the popup was opened, or "Previous" would not lead back to the second one.
        player.Touch("Next");
        player.Touch("upgradeBtn_");
        player.Wait(1);
        player.Touch("Previous");
        EXPECT_EQ(Shown(player), second);
        player.Touch("Head/Back");
        player.Touch("MergeSpecialCardItem_0");
        EXPECT_EQ(player.TextOf("levelTxt_"), "57") << "now he is the strongest";
    });
}

TEST_F(HeroDetail, AHeroWhoComesWhileTheListIsOpenStandsInIt)
{
    PlayStill({.dia = 0,
                  .heroes = {{Pinch, 5, 1}},
                  .more = "{'battle_point':600,'pass_active':true,'pass_season':'2035-01-01 00:00:00'}"},
        [](Player& player) {
            player.Touch("TogBtn/Heroes");
            player.Touch("mergePassBtn_");
            player.ScrollTo("Level_10/Premium/Claim");
            player.Touch("Level_10/Premium/Claim");
            player.Touch("PopupRewards/Btn_Ok");
            player.CloseWindows();
            // The claim was made in a window above the open list, so the list has to take in the
            // new hero without being opened again. He stands behind Pinch.
            EXPECT_THAT(player.TextOf("MergeSpecialCardItem_1"), testing::HasSubstr("Bram"));
        });
}

TEST_F(HeroDetail, TheListKeepsToItsTribeWhenALevelChangesItsOrder)
{
    PlayStill({.gold = 1'000'000, .heroes = {{Bram, 5, 1}, {Pinch, 1, 1}}}, [](Player& player) {
        player.Touch("TogBtn/Heroes");
        player.Touch("Tribes/Fish");
        // The numbers in the names count through the whole list, hidden heroes included: Pinch is
        // 1 although Bram does not show among the fish. After his levels he is 0, and Bram, now 1,
        // must stay hidden.
        player.Touch("MergeSpecialCardItem_1");
        player.Touch("levelupMaxBtn_");
        player.Touch("Head/Back");
        player.Wait(0.5);
        EXPECT_TRUE(player.Sees("MergeSpecialCardItem_0"));
        EXPECT_FALSE(player.Sees("MergeSpecialCardItem_1"));
    });
}

TEST_F(HeroDetail, EachStepSoundsAndIsReportedOnce)
{
    PlayStill({.stage = 121, .gold = 1'000'000, .dia = 100, .heroes = {{Bram, 5, 50}}, .more = "{'tribe_stone':[5000,0,0,0]}"},
        [](Player& player) {
            // Each row needs the screen that the rows before it have opened, so their order
            // matters. The texts are compared as a whole: a sound or report too many fails just
            // like a missing one.
            const std::pair<const char*, const char*> steps[] = {
                {"TogBtn/Heroes", "ui_button, hero_menu 1, stage_menu 10"},
                {"Tribes/Human", "ui_button"},
                {"MergeSpecialCardItem_0", "ui_button"},
                {"levelupBtn_", "ui_charlevelup, hero_detail_menu 1"},
                {"levelup10Btn_", "ui_button, ui_charlevelup, hero_detail_menu 1"},
                {"upgradeBtn_", "ui_charupgrade, hero_detail_menu 2"},
                {"resetButton_", "ui_button"},
                {"Btn_DiaBuy_", "ui_button, ui_reward, hero_detail_menu 3"},
                {"PopupRewards/Btn_Close", "ui_button"},
                {"StoryTab", "ui_button, hero_detail_menu 4"},
                {"Head/Back", "ui_button"},
                {"AlbumTab", "ui_button, hero_menu 2"},
                {"Album_2", "ui_button, album_menu 2"},
            };
            Witness witness;
            for (const auto& [button, noted] : steps)
            {
                player.Touch(button);
                // The answer from the server needs a moment, and its sound and report must fall
                // into the same step as the touch.
                player.Wait(1);
                EXPECT_EQ(witness.Take(), noted) << button;
            }
        });
}
