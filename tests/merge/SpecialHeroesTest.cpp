/*
 * Drives the special-hero screens by touch and compares what they show with the user data and the
 * account behind them. PlayBoard sets up a board from a given state and hands a Player to the
 * lambda, which touches nodes by name, lets time pass and checks the result. The fixture turns
 * hero ids into node names, so a touch follows a hero wherever he stands in a list. Screens with
 * no quick way in are loaded straight from their prefab and filled by hand. The odds tests add up
 * the displayed text rather than the tables behind it.
 */
#include "tests/merge/BoardPlay.h"

#include "engine/drawing/Text.h"
#include "engine/templates/Templates.h"
#include "merge/Refusal.h"
#include "merge/special/PopupProbability.h"
#include "merge/special/SpecialMergeCardItem.h"
#include "merge/special/Tab_ExchangePannel.h"
#include "rules/DataBase.h"
#include "rules/account/ProfileImage.h"
#include "ui/popups/PopupManager.h"

namespace
{
struct SpecialHeroes : BoardPlay
{
    static constexpr int FishHero = 2201014;

    // The node that shows the hero in the panel, or in the exchange.
    static std::string Cell(int heroid)
    {
        // The panel numbers its cells from 1 in the order of the owned list, so the first hero is
        // at GridSpecialCardSlot_1. A hero who is not in the list yields the number after the
        // last, which names no owned hero's cell.
        const auto& owned = DataUserMgr::Instance().spMergecardList_;
        const auto place = std::ranges::find(owned, DataUserMgr::Instance().FindSpecialCard(heroid)) - owned.begin();
        return "GridSpecialCardSlot_" + std::to_string(place + 1) + "/MergeSpecialCardItem_";
    }
    static std::string Tile(int heroid)
    {
        for (const auto* tile : TabManager::Instance().Owner()->GetAllBelow<SpecialCardExchangeItem>(false))
            if (tile->GetCardInformation()->cardInfo_->cardID_ == heroid) return tile->Owner()->Name();
        // A name that stands for no tile lets a test assert that a hero is not on offer.
        return "none";
    }
    template<class T> static T& Show(const std::string& name)
    {
        // The result is dereferenced unchecked, so the prefab must carry a T. It hangs below the
        // tab owner, which is also where Tile searches.
        return *Templates::Load("Prefabs/2_UI/" + name, TabManager::Instance().Owner())->Get<T>();
    }
};
}

TEST_F(SpecialHeroes, EnterReplaceAndLeaveTheLaneThroughThePanel)
{
    PlayBoard({.cards = {5}, .lane = {5}, .heroes = {{Bram, 1, 1}, {Wendel, 1, 1}, {Odette, 1, 1}}}, [](Player& player) {
        // Slot names count from 1 and Lane() from 0, so Special_Slot_4 is index 3. Bram lands
        // there, the selection moves on to slot 5 for Wendel, then passes slot 1, where card 5
        // stands, and stops at slot 2.
        player.Touch("Special_Slot_4");
        // The second touch must not take him out again: Bram is still at index 3 below.
        player.TouchTwice(Cell(Bram));
        player.Touch(Cell(Wendel));
        EXPECT_EQ(Lane(), (Cards{5, 0, 0, Bram, Wendel}));
        EXPECT_TRUE(player.Sees("Special_Slot_2/clickSlotEffect_")); // round to the next free one

        player.Touch("Special_Slot_4");
        // Slot 4 is taken, so Odette replaces Bram there. He must rest before he can return, which
        // is why the next touch is refused and the same touch works after a second's wait.
        player.Touch(Cell(Odette));
        player.Touch(Cell(Bram));
        EXPECT_TRUE(player.IsAsked(int(Refusal::Resting)));
        player.Wait(1);
        player.Touch("Special_Slot_1");
        player.Touch(Cell(Bram));
        EXPECT_EQ(Lane(), (Cards{Bram, 0, 0, Odette, Wendel}));

        player.Wait(0.5);
        // Touching a hero who is in the lane takes him out. Odette has to come last in this list:
        // the first two may go while another still stands, and she is refused as the only one
        // left.
        for (const int hero : {Bram, Wendel, Odette}) player.Touch(Cell(hero));
        EXPECT_TRUE(player.IsAsked(int(Refusal::LastHeroLeaves)));
        EXPECT_EQ(Lane(), (Cards{0, 0, 0, Odette}));
        player.Touch("mTab_NewSpecial_/Close");
        player.Wait(0.5);
        EXPECT_EQ(player.Count("clickSlotEffect_"), 0);
        // Bram took the lane place of card 5, so its slot on the board no longer wears the in-use
        // image.
        EXPECT_FALSE(player.Sees(Slot(0) + "/useCardImage_"));
    });
}

TEST_F(SpecialHeroes, ThePanelFiltersByTribeUntilItIsClosed)
{
    PlayBoard({.cards = {5}, .lane = {5}, .heroes = {{Bram, 1, 1}, {FishHero, 1, 1}}}, [](Player& player) {
        player.Touch("Special_Slot_2");
        player.Touch("Tribes/Fish");
        EXPECT_TRUE(player.Sees(Cell(FishHero)));
        EXPECT_FALSE(player.Sees(Cell(Bram)));

        player.Back();
        // Reopening during the slide must still start from a fresh filter; with Fish left on, Bram
        // would stay hidden.
        player.Touch("Special_Slot_3"); // while it slides away
        player.Wait(1);
        EXPECT_TRUE(player.CanTouch(Cell(Bram)));
        EXPECT_TRUE(player.Sees("Tribes/All/On"));
        EXPECT_FALSE(player.Sees("emptyHeroText_"));
    });
}

TEST_F(SpecialHeroes, ACardInTheListCountsCopiesAndNeverChangesItsHero)
{
    PlayBoard({.heroes = {{Bram, 7, 1}, {Stilling + 4000, 1, 1}}}, [](Player& player) {
        DataUserMgr& user = DataUserMgr::Instance();
        auto& cell = Show<SpecialMergeCardItem>("MergeSpecialCardItem_");
        const auto list = [&](int heroid) {
            // One cell serves hero after hero, so a mark left by the previous one would show up
            // here. The arrow must be absent at "MAX" and appear for Bram.
            cell.InitializeCardItem(user.FindSpecialCard(heroid), 0, false);
            cell.HeroListExclusiveUse();
            return player.TextOf("listOnlyObject_");
        };
        EXPECT_EQ(list(Stilling + 4000), "MAX");
        EXPECT_FALSE(player.Sees("cardUpArrow_"));
        user.FindSpecialCard(Bram)->cardCount_ = 99;
        // Only the start is compared, so the number of copies needed may change in the tables.
        EXPECT_THAT(list(Bram), testing::StartsWith("99 / "));
        EXPECT_TRUE(player.Sees("cardUpArrow_"));

        // Odette is not owned and comes from the card table, hence 0 copies. The cell last held
        // Bram, and filling it anew must leave his own record intact.
        cell.InitializeCardItem(user.GetCardInformation(Odette).get(), true);
        EXPECT_EQ(player.TextOf("listOnlyObject_"), "0 / 1");
        EXPECT_TRUE(user.IsSpecialCard(Bram));
    });
}

TEST_F(SpecialHeroes, TwoSpareCopiesOfAGradeAreExchangedForOneHero)
{
    // The third number is the copies owned, and one of them must stay with the hero. That leaves
    // Bram 2 to spare, Stilling 1, Marrow 0 and Wendel 1, so Marrow gets no tile.
    PlayBoard({.dia = 1000, .heroes = {{Bram, 1, 3}, {Stilling, 1, 2}, {Marrow, 1, 1}, {Wendel, 1, 2}}}, [this](Player& player) {
        Show<Tab_ExchangePannel>("ExchangePannel").InitExchangePannel();
        EXPECT_EQ(Tile(Marrow), "none");
        player.Touch(Tile(Stilling));
        player.Touch(Tile(Stilling)); // he has no second spare copy
        player.Touch(Tile(Wendel));   // of another grade
        EXPECT_EQ(player.Count("Table/Special_Slot_"), 1);
        player.Touch(Tile(Stilling) + "/heroRemoveBtn_");
        // Taking the only chosen hero back lifts the grade restriction, so no tile stays blocked.
        EXPECT_EQ(player.Count("UnableObject_"), 0);

        player.Touch(Tile(Bram));
        player.Touch(Tile(Bram));
        // Bram's two copies already fill the exchange. Stilling is refused as a third and keeps
        // his spare, shown as x1.
        player.Touch(Tile(Stilling));
        EXPECT_TRUE(player.IsAsked(460001));
        EXPECT_EQ(player.TextOf(Tile(Stilling)), "x1");
        player.Touch("exchangeButton_");
        player.Touch("PopupNotice1/Btn_Confirm");
        ASSERT_TRUE(player.WaitFor("PopupNotice2/specialItem_"));
        EXPECT_TRUE(WasHeard("ui_reward"));
        player.CloseWindows();

        int copies = 0;
        for (const auto& hero : DataUserMgr::Instance().spMergecardList_) copies += hero->cardCount_;
        // 3 + 2 + 1 + 2 makes 8 copies; two are given and one is received, which leaves 7.
        EXPECT_EQ(copies, 7);
        EXPECT_EQ(player.Account()["dia"], 1000 - DataGlobal::Base.hero_exchange_dia);
        EXPECT_EQ(player.Count("Table/Special_Slot_"), 0);
    });
}

TEST_F(SpecialHeroes, AProfilePictureIsChosenOnlyWhenItWasEarned)
{
    PlayBoard({.heroes = {{Bram, 1, 1}}}, [](Player& player) {
        Clocks().MaxNormalCardMergeLevel = 4;
        DataGlobal::SaveCheck.IsGetHilightNormalCard = false;
        const int bram = DataUserMgr::Instance().GetCardInformation(Bram)->cardNameID_;
        auto& tile = Show<SpecialCardExchangeItem>("SpecialCardExchangeListItem_");
        std::vector<int> chosen;
        // The limit of 4 admits picture 3 but not 4, and picture 10 is refused while the highlight
        // flag is off. Picture 11 belongs to Bram, who is owned, and 12 to a name id that nobody
        // here has.
        for (const ProfileImage& picture : {ProfileImage{3, 0, ""}, {4, 0, ""}, {10, 0, ""}, {11, bram, ""}, {12, bram + 1, ""}})
        {
            tile.InitProfileImage(picture, [&](int index) { chosen.push_back(index); });
            player.Touch("SpecialCardExchangeListItem_");
        }
        EXPECT_EQ(chosen, (std::vector{3, 11}));
    });
}

TEST_F(SpecialHeroes, TheOddsListEveryHeroOnceAndAddUp)
{
    PlayBoard({}, [](Player& player) {
        PopupManager::Instance().ShowPopupProbabilityMerge();
        player.Wait(0.3);
        const auto rows = player.Find("PopupProbability_01").GetAllBelow<PopupProbabilityItem>();
        float sum = 0;
        // stof stops at the first character that is no part of a number, so a percent sign does no
        // harm. The tolerance below allows for rounded figures.
        for (const PopupProbabilityItem* row : rows) sum += std::stof(row->txtProbability_->text);
        EXPECT_EQ(rows.size(), DataUserMgr::Instance().GetSpecialCardInfomationNoGrade().size());
        EXPECT_NEAR(sum, 100, 0.1);
    });
}

TEST_F(SpecialHeroes, TheOddsOfAGiftShowEachCardThatItMayBeAndAddUp)
{
    PlayBoard({}, [](Player& player) {
        PopupManager::Instance().ShowPopupProbabilityEventCard();
        player.Wait(0.3);
        std::set<std::string> shown, possible;
        float sum = 0;
        for (const Text* text : player.Find("PopupProbability_02").GetAllBelow<Text>())
            if (text->text.ends_with('%')) sum += std::stof(text->text);
            else if (text->text.size() == 1) shown.insert(text->text);
        // Sets are compared because several ids may come down to the same number.
        for (const auto& [id, count] : DataGlobal::Base.lstcardhero)
            possible.insert(std::to_string(DataHeroBase::GetIDToNumber(id)));
        EXPECT_EQ(shown, possible);
        EXPECT_NEAR(sum, 100, 0.2);
    });
}
