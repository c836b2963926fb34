// The build that plays without the game server. Only its configuration is asked for at the start.
#include "battle/lane/UnitBaseManager.h"
#include "features/heroes/TamingOffer.h"
#include "foundation/ConstClass.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "modes/AdventureManager.h"
#include "net/WebPacket.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/heroes/HeroTaming.h"
#include "rules/modes/ExplorationTable.h"
#include "rules/shop/ShopLevels.h"
#include "rules/shop/ShopProduct.h"
#include "startup/UpdateDefine.h"
#include "state/DataHero.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "tests/support/PlayTest.h"
#include "ui/main/TabManager.h"

// Both constants are defined here for the whole program, so a test can't switch them.
const bool ConstClass::ISNOTPACKET = true;
const bool UpdateDefine::_IS_CRYPT_TEST_ = false;

namespace
{
constexpr int Bram = 2101001, TopCard = 1000010;

DataUserMgr& User() { return DataUserMgr::Instance(); }
UnitBaseData& Battle() { return UnitBaseData::Instance(); }

void TakeReward(Player& player)
{
    player.Touch("PopupRewards/Btn_Ok");
    player.Wait(1);
}

void LookAtNewCard(Player& player) // the first of its level is shown off
{
    // Each touch comes after a second of waiting, so the show gets eight seconds and eight chances
    // to be touched away.
    for (int i = 0; i < 8; i++) player.Wait(1), player.TouchScreen();
    player.CloseWindows();
}

// A test is one or more starts on the same device. A second PlayAlone with an empty `give` changes
// nothing at the title, so whatever its checks find was kept from the first start.
class WithoutServer : public PlayTest
{
protected:
    // One start. What `give` does to the player happens at the title; the server is gone from then on.
    void PlayAlone(const std::function<void()>& give, const std::function<void(Player&)>& play)
    {
        // An ASSERT leaves only the lambda it stands in. If the title or the sign-in fails, `play`
        // isn't called, but a failed ASSERT inside `play` doesn't keep the test from going on to
        // its next PlayAlone.
        Play([&](Player& player) {
            ASSERT_TRUE(player.Reaches("Login"));
            player.StopServer();
            give();
            // These entries are written at every start, also the second one of a test, and before
            // the sign-in.
            RegistUtil::Write_Bool(PrefDefine::OPENINGSHOW, true);
            RegistUtil::Write_String(PrefDefine::UNSEQ_GUIDE_TUTORIAL, ",100");
            RegistUtil::Write_Long(PrefDefine::LASTSHOWATTENDANCETIME, Clock::LocalNow().ticks);
            ASSERT_TRUE(player.SignIn());
            player.Wait(3);
            play(player);
        });
    }
    static void GiveAllThatOpens()
    {
        Battle().SetMaxStage(eTribeType::human, 600);
        User().Dia() = 5000;
    }
    static void GiveEveryHero()
    {
        GiveAllThatOpens();
        // Every hero comes once; the -1 stands where other tests pass a UID of their own, such as
        // 77, to find the hero again.
        for (const auto& [family, card] : User().GetSpecialCardInfomationNoGrade()) User().AddSpecialCard(card->cardID_, -1, 1);
    }
};
}

TEST_F(WithoutServer, ANewPlayerSummonsMergesAndFightsAndTheDeviceKeepsIt)
{
    PlayAlone([] {},
        [](Player& player) {
            // Three summons fill the slots that the drag needs. Slot 3 is merged into slot 2, and
            // the result is the card that shows "2" after the second start.
            for (int i = 0; i < 3; i++) player.Touch("MergeCreateBtn"), player.Wait(1);
            player.Drag("GridCardSlot_3", "GridCardSlot_2");
            LookAtNewCard(player);
            player.Touch("GridCardSlot_2");
            // The lane fights by itself; the test only gives it up to 120 seconds to get past the
            // first stage.
            ASSERT_TRUE(player.WaitFor([] { return Battle().CurStage() > 1; }, 120));
            EXPECT_GT(User().Gold(), 0);
            player.Minimise(1);
        });
    // The second start gives nothing, so the card, the stage and the gold can only come from the
    // device.
    PlayAlone([] {},
        [](Player& player) {
            EXPECT_EQ(player.TextOf("GridCardSlot_2"), "2");
            EXPECT_GT(Battle().CurStage(), 1);
            EXPECT_GT(User().Gold(), 0);
            EXPECT_TRUE(Battle().mMDeckBattle[1]) << "the card fights on";
        });
}

// The numbers are exact because gold, stones and dia start at known amounts and the lane is
// stopped. The first start spends and regains them on one hero, then merges cards into a new copy;
// the second looks the hero up again.
TEST_F(WithoutServer, HeroesAreMergedLevelledGradedExchangedAndKept)
{
    const auto give = [] {
        GiveAllThatOpens();
        User().Gold() = 100'000;
        User().HuStone() = 100'000;
        // 77 is the UID by which the hero is found later, also after the second start.
        User().AddSpecialCard(Bram, 77, 30);
        // The three cards form a chain: the two lower ones merge into a TopCard, which then merges
        // with the TopCard that is already there.
        for (const int card : {TopCard - 1, TopCard - 1, TopCard})
            User().RestoreCardLst.push_back(User().GetCardInformation(card));
    };
    // Counts copies over all heroes, because a merge may bring a different hero from the one that
    // was given away.
    const auto copies = [] {
        int sum = 0;
        for (const auto& hero : User().spMergecardList_) sum += hero->cardCount_;
        return sum;
    };
    PlayAlone(give, [&](Player& player) {
        const auto bram = User().FindSpecialCardUID(77);
        UnitBaseManager::Instance().SetSpeed(0); // or the lane earns gold meanwhile
        player.Touch("TogBtn/Heroes");
        player.Touch("MergeSpecialCardItem_0");
        player.Touch("levelup10Btn_");
        // The hero starts at level 1, so ten levels more make 11. The gold spent has to equal what
        // the hero itself says its levels cost, as the reset pays back by that sum.
        EXPECT_EQ(bram->dataHero_->Level, 11);
        EXPECT_EQ(User().Gold(), 100'000 - bram->dataHero_->TotalSpecialLevelGold());
        player.Touch("upgradeBtn_");
        EXPECT_EQ(bram->dataHero_->eGrade, eHeroGradeType::rare);
        EXPECT_LT(User().HuStone(), 100'000);
        player.Wait(1);
        player.Touch("resetButton_");
        player.Touch("Btn_DiaBuy_");
        TakeReward(player);
        // The reset returns all the gold of the levels, so the purse is back at its first amount,
        // and only the dia price is lost.
        EXPECT_EQ(User().Gold(), 100'000);
        EXPECT_EQ(User().Dia(), 5000 - DataGlobal::Base.hero_reset_dia);
        player.CloseWindows();
        player.Back();

        const int before = copies();
        // Sent directly instead of through a window. The count is checked on the next line without
        // a wait, so the exchange has to be done when the call returns.
        WebPacket::Instance().Send_hero_exchange(77, 77);
        EXPECT_EQ(copies(), before - 1);

        // Slot 2 goes into slot 3 and makes a TopCard; slot 3 then goes into slot 4 and makes a
        // hero. That adds the one copy the exchange took: before - 1 + 1 = before.
        player.Drag("GridCardSlot_2", "GridCardSlot_3");
        LookAtNewCard(player);
        player.Drag("GridCardSlot_3", "GridCardSlot_4");
        if (player.WaitFor("=Merge now?", 1)) player.Touch("=Merge"); // asked when only one of them shines
        player.Wait(3);
        EXPECT_EQ(copies(), before);
        player.Minimise(1);
    });
    PlayAlone([] {},
        [](Player&) {
            ASSERT_TRUE(User().FindSpecialCardUID(77));
            EXPECT_EQ(User().FindSpecialCardUID(77)->dataHero_->eGrade, eHeroGradeType::rare);
        });
}

TEST_F(WithoutServer, AHeroIsTamedByTriesOrBoughtOnce)
{
    PlayAlone(GiveAllThatOpens, [](Player&) {
        const auto first = DataGlobal::FindHeroTaming(1), second = DataGlobal::FindHeroTaming(2);
        ASSERT_TRUE(first && second);
        EXPECT_EQ(first->HeroID, TopCard) << "everybody's first";
        // The rows are changed in place, so the rate holds for the tries below: at 0 each of them
        // misses.
        first->SuccessRate = 0;
        // Runs one try past the limit to show that the count stops there. With a limit of 3 the
        // four tries count 1, 2, 3 and 3.
        for (int tries = 1; tries <= first->MaxTryCount + 1; tries++)
        {
            TamingOffer::Try(*first, [](TamingOffer::Outcome outcome) { EXPECT_EQ(outcome, TamingOffer::Outcome::Missed); });
            EXPECT_EQ(DataGlobal::CountHeroTaming(*first), std::min(tries, first->MaxTryCount));
        }
        // The second purchase is refused and must cost nothing, which is why the dia below are
        // short by one price only.
        EXPECT_TRUE(DataGlobal::BuyDiaHeroTaming(*first));
        EXPECT_FALSE(DataGlobal::BuyDiaHeroTaming(*first));
        EXPECT_EQ(User().Dia(), 5000 - first->BuyDia);
        // The bought card is expected at the end of the normal slots.
        EXPECT_EQ(TabManager::Instance().GetNormalCardSlot().back().cardId, TopCard);

        second->SuccessRate = 1;
        second->VipClass = 0;
        EXPECT_TRUE(DataGlobal::BuyHeroTaming(*second));
        // The renewal has to undo the purchase just made, so that the hero counts as not acquired
        // again.
        WebPacket::Instance().Send_hero_tamingrenewal(0);
        EXPECT_FALSE(DataGlobal::FindHeroTaming(2)->IsAcquire());
    });
}

// The stage starts just below 60 with one very strong hero, who is put into the lane by hand.
// After the fight the same player returns to stage 1, buys a buff with the points and rushes ahead
// for dia.
TEST_F(WithoutServer, ABossPaysAndAReturnBuysABuff)
{
    const auto give = [] {
        GiveAllThatOpens();
        Battle().SetChapter(59);
        User().AddSpecialCard(Bram, 77, 1);
        User().FindSpecialCardUID(77)->SetLevelUp(900);
    };
    PlayAlone(give, [](Player& player) {
        ASSERT_TRUE(player.WaitFor([] { return UnitBaseManager::Instance().IsAlive(0); })); // nobody joins the fallen
        player.Touch("Tab_1/Special_Slot_2");
        player.Touch("mTab_NewSpecial_/GridSpecialCardSlot_1");
        player.Wait(1);
        // The list may close by itself once a hero is chosen; going back then would leave a
        // different page.
        if (player.Sees("mTab_NewSpecial_")) player.Back();
        ASSERT_TRUE(player.WaitFor([] { return Battle().CurStage() > 60; }, 400));
        // No stones were given at the title, so any at all were earned in the fight.
        EXPECT_GT(User().HuStone(), 0);

        player.CloseWindows();
        ASSERT_TRUE(player.WaitFor([] { return DataGlobal::IsEnableReturn(); }));
        player.TouchInMenu("returnBtn_");
        player.Touch("mBtn_Return");
        ASSERT_TRUE(player.WaitFor("PageStageSelect"));
        player.Touch("StageSelectListItem_1/Go");
        player.Touch("mBtn_Entrance");
        player.Wait(3);
        EXPECT_EQ(Battle().CurStage(), 1);
        // The return is used up for now; the test with the clock a year ahead expects it to be
        // free again a day later.
        EXPECT_FALSE(User().DataTime.IsReturnTime());

        // Read after the return, so that the buff is the only thing between the two readings that
        // spends points.
        const int64_t points = User().ReturnPoint();
        player.Touch("TogBtn/Buffs");
        player.Touch("BuffListItem_0/buffBtn_");
        EXPECT_LT(User().ReturnPoint(), points);
        EXPECT_EQ(User().Buff.BuffValue(DataGlobal::LstTableBuffCard.begin()->key), 1);

        WebPacket::Instance().Send_stage_stagerush(1, Battle().CurStage());
        EXPECT_TRUE(player.WaitFor([] { return Battle().CurStage() > DataGlobal::Base.immediate_stage_cnt; }, 15));
        // Nothing else in this test costs dia, so the rush must have taken its price exactly once.
        EXPECT_EQ(User().Dia(), 5000 - User().ImmediateDia());
    });
}

TEST_F(WithoutServer, WhatIsBoughtOrClaimedIsGrantedOnce)
{
    const auto give = [] {
        GiveAllThatOpens();
        User().AddSpecialCard(Bram, 77, 1);
        // One point more than the third level needs, so that its free reward can be claimed.
        User().BattlePoint() = DataGlobal::FindShopBattlePass(3)->Exp + 1;
    };
    PlayAlone(give, [](Player& player) {
        player.TouchInMenu("EfficiencyBtn_");
        player.Touch("BattleSpeed/mBtn_Dia");
        player.Touch("PopupNotify/Btn_Dia");
        player.Wait(1);
        EXPECT_TRUE(User().DataTime.IsBattleSpeedTime());
        EXPECT_EQ(User().Dia(), 5000 - DataGlobal::Base.battle_speed_dia);
        player.CloseWindows();

        player.Touch("mergePassBtn_");
        player.ScrollTo("Level_3/Free/Claim");
        player.Touch("Level_3/Free/Claim");
        TakeReward(player);
        EXPECT_FALSE(player.Sees("Level_3/Free/Claim"));
        player.CloseWindows();

        UnitBaseManager::Instance().SetSpeed(0); // or the lane earns gold meanwhile
        // Read afresh, since the battle speed has already been paid from the 5000 dia.
        const int64_t dia = User().Dia(), gold = User().Gold();
        const auto product = DataGlobal::FindProductCategory(701);
        player.Touch("TogBtn/Shop");
        player.Touch("ToGoods");
        player.ScrollTo("Product_701/Buy");
        player.Touch("Product_701/Buy");
        player.Touch("PopupNotify/Btn_Dia");
        TakeReward(player);
        EXPECT_EQ(User().Dia(), dia - product->PurchasePrice);
        const int64_t bought = TableReward::MakeRewardCnt(product->LstItem.begin()->value);
        // Whole-number division forgives a small surplus but not a second or a missing grant: with
        // 1000 bought, a gain of 1030 gives 1, one of 2030 gives 2 and one of 970 gives 0.
        EXPECT_EQ((User().Gold() - gold) / bought, 1) << "the lane earns a little meanwhile";
    });
}

TEST_F(WithoutServer, TheNextDayBringsTheTimeAwayADispatchAndAnotherAttendance)
{
    // The day is the running number of attendances, so the second start expects 2 although its
    // clock has moved by hours only.
    const auto attend = [](Player& player, int day) {
        player.TouchInMenu("AttendanceBtn_");
        player.Touch("attenButton_");
        EXPECT_EQ(User().DataTime.AttendanceDay, day);
        EXPECT_TRUE(User().DataTime.IsAttendance);
        EXPECT_NE(player.Count("PopupRewards/rewardImage_"), 0);
        TakeReward(player);
        player.CloseWindows();
    };
    const auto openDispatches = [](Player& player) {
        player.Touch("TogBtn/Adventure");
        player.Touch("btn_Contents_01/Go");
    };
    PlayAlone(&GiveEveryHero, [&](Player& player) {
        attend(player, 1);
        openDispatches(player);
        player.Touch("AdventureListItem_0/itemButton_");
        player.Touch("autoSetBtn_");
        player.Touch("dispatchBtn_");
        player.Minimise(1);
        // The clock jumps ten hours after the game was sent to the background, and the next start
        // has to count them as time away.
        player.MoveClock(10 * 3600);
    });
    PlayAlone([] {},
        [&](Player& player) {
            // Read before the claim, as the reward for the time away is paid only when the button
            // is touched.
            const int64_t gold = User().Gold();
            player.Touch("PopupOfflineReword/Btn_Claim");
            TakeReward(player);
            EXPECT_GT(User().Gold(), gold);
            player.CloseWindows();

            openDispatches(player);
            player.Touch("AdventureListItem_0/GetButton_");
            TakeReward(player);
            // The claimed dispatch must not offer its reward again.
            EXPECT_FALSE(DataGlobal::IsExplorationEnablReward());
            player.CloseWindows();

            // Six hours more in the background make sixteen since the first attendance, and the
            // running game has to notice the new day without a restart.
            player.Minimise(6 * 3600);
            player.Wait(3);
            attend(player, 2);
        });
}

TEST_F(WithoutServer, AClockThatWasAYearAheadHoldsNothingUp)
{
    constexpr double Year = 365 * 86400.0;
    // Uses up whatever is limited by the day, stamped with the clock as it stands at the call;
    // called while the clock is ahead, it leaves stamps a year in the future.
    const auto spendTheDay = [] {
        User().DataTime.SetReturn();
        User().DataTime.SetImmediate();
        User().DataTime.IsAttendance = true;
        ExplorationTable& away = *DataGlobal::LstMakeExploration.begin()->value;
        // A dispatch has a place for each tribe it lists, and all of them are filled with the same
        // hero before it leaves.
        away.LstTribeHero.assign(away.LstTribe.size(), Bram);
        away.SetDispach();
    };
    const auto expectFreeTomorrow = [](Player& player) {
        player.MoveClock(86400);
        player.Wait(3);
        EXPECT_TRUE(User().DataTime.IsReturnTime());
        EXPECT_TRUE(User().DataTime.IsImmediateTime());
        EXPECT_FALSE(User().DataTime.IsAttendance);
        EXPECT_FALSE(DataGlobal::IsExplorationHero(Bram));
    };
    // First the clock is put right while the game runs, so the stamps suddenly lie a year ahead.
    // Were they simply waited for, nothing would be free on the next day.
    PlayAlone(&GiveEveryHero, [&](Player& player) {
        player.MisadjustClock(Year);
        player.Wait(3);
        spendTheDay();
        player.MisadjustClock(-Year);
        player.Wait(3);
        expectFreeTomorrow(player);
        // The second case: the day is spent with the clock ahead and the game ends without putting
        // it back, so the next start meets the stamps that the device kept.
        player.MisadjustClock(Year);
        player.Wait(3);
        spendTheDay();
        player.Minimise(1);
    });
    PlayAlone([] {}, expectFreeTomorrow);
}

TEST_F(WithoutServer, TheRaidKeepsTheBossOfItsWeek)
{
    PlayAlone(GiveEveryHero, [](Player&) {
        // A reference to the manager's own field, so a new choice of boss by the call below would
        // show up in it.
        int32_t& grade = Battle().mZOrnaDarkCrackMgr.mZOrnaDarkCrackBase.mCurGrade;
        grade = 2;
        AdventureManager::Instance().SetDarkCrackDeckSetting();
        EXPECT_EQ(grade, 2);
    });
}
