// How the player's state begins, begins again with each start of play, and what the device keeps of it.
#include "foundation/ConstClass.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "presentation/AudioManager.h"
#include "rules/Recorder.h"
#include "rules/account/SaveCheck.h"
#include "rules/modes/DarkCrackRanking.h"
#include "rules/news/Post.h"
#include "rules/progress/StageRanking.h"
#include "state/UnitBaseData.h"
#include "tests/support/GameHost.h"
#include "tests/support/PlayerTest.h"

namespace
{
class Start : public PlayerTest
{
protected:
    // These tests write to the device's storage, which outlives the player, so it is emptied lest
    // the next test's Init find their records.
    ~Start() override { RegistUtil::DeleteAll(); }

    void StartAgain()
    {
        // PlayerTest has already called Init, which set this flag. It is cleared so that Init does
        // its work again on the state that is there, as a new start of play does.
        user.mIsInit = false;
        user.Init();
    }
};
}

TEST_F(Start, ASecondOneLeavesOwnedCardsAndTheSavedClockAlone)
{
    // The card is held here by pointer, so the checks after the second start can tell whether the
    // same object is still in use or a copy has taken its place.
    const auto knight = Own(Knight, 17);
    knight->SetLevelUp(3);
    // Two cards of Level10, which MakeStringRestoreCardLst writes as id=count, here 1000010=2.
    user.AddHero(Level10, 0, 2, 0);
    UnitBaseData::Instance().AddMDeck(knight, eManagerType::none);
    user.DataTime.AddBattleSpeedTime(100);
    user.DataTime.AttendanceDay = 5;
    DataGlobal::SaveCheck.IsReturn = true;
    DataGlobal::mCurHeroTamingCount = 3;

    StartAgain();
    EXPECT_EQ(knight->cardInfo_->cardID_, Knight);
    EXPECT_EQ(knight->cardInfo_->GetLevel(), 3);
    EXPECT_EQ(UnitBaseData::Instance().GetMDeck(0), knight);
    EXPECT_EQ(user.MakeStringRestoreCardLst(), "1000010=2");
    EXPECT_FALSE(user.IsNewSpecialCard());
    // The uid 17 is already owned, so the new hero id goes into that very card: its level stays 3,
    // and looking up KnightEpic yields the cardInfo_ that knight has held from the start.
    user.AddSpecialCard(KnightEpic, 17, 2);
    EXPECT_EQ(knight->dataHero_->Level, 3);
    EXPECT_EQ(user.GetCardInformation(KnightEpic), knight->cardInfo_);

    EXPECT_EQ(user.DataTime.BattleSpeedTime, 100);
    // The 100 of battle speed time that survived still doubles the time scale.
    EXPECT_EQ(UnitBaseData::Instance().TIMESCALE(), 2);
    EXPECT_EQ(user.DataTime.AttendanceDay, 5);
    EXPECT_TRUE(DataGlobal::SaveCheck.IsReturn);
    EXPECT_EQ(DataGlobal::mCurHeroTamingCount, 3);
}

TEST_F(Start, ASecondLoginBringsTheSameHeroesIntoTheLane)
{
    GameHost host;
    // The adjacent literals join into one JSON text. Its gold is beyond 32 bits, 1000001 stands in
    // both battle and merge, and the hero 2103004 of the battle list is the special one with iid
    // 17 and level 3.
    host.replies["game_start"] = R"({"result":"0","stage":{"current":"3","tribe":"1","maxhu":"2"},"asset":{"gold":"6000000000"},)"
                                 R"("battle":["1000001","2103004","0","0","0"],"merge":["0","1000001"],"extra":["1000010=2"],)"
                                 R"("special_hero":[{"iid":"17","tid":"2103004","lev":"3","num":"2"}]})";
    // Load gives up after 100 frames without an answer and returns false. All that follows reads
    // what the login brought, so the test ends here in that case.
    ASSERT_TRUE(host.Load());
    const auto knight = user.FindSpecialCardUID(17);
    ASSERT_TRUE(knight);
    // The card joins the lane between the two logins, so the second one meets a lane that is
    // already filled.
    UnitBaseData::Instance().AddMDeck(knight, eManagerType::none);
    UnitBaseData::Instance().MakeMDeckCombat();

    ASSERT_TRUE(host.Load());
    EXPECT_EQ(user.Gold(), 6'000'000'000);
    EXPECT_EQ(user.MakeStringRestoreCardLst(), "1000010=2");
    EXPECT_EQ(user.SpecialCount(), 1);
    // The second login sends the same cards again; a size of 2 would mean that they had been added
    // to those of the first.
    EXPECT_EQ(user.LstNormalCardInformationPos.size(), 1u);
    EXPECT_EQ(user.LstSpecialCardInformationPos.size(), 1u);
    EXPECT_EQ(UnitBaseData::Instance().GetMDeck(0)->dataHero_->Level, 3); // the old card still stands there
    // The lane must recognise the card that uid 17 leads to now, though it was filled before this
    // login.
    EXPECT_TRUE(UnitBaseData::Instance().IsFindMDeck(user.FindSpecialCardUID(17)));
}

TEST_F(Start, TheDeviceKeepsRecordsAndVolumes)
{
    EXPECT_EQ(AudioManager::Instance().mVolumeBGM, 1);
    DataGlobal::Recorder.AddMergeCnt(false);
    DataGlobal::Recorder.SetCatacombEndState(2, 4, 35);
    AudioManager::Instance().SetVolumeBGM(0.25f);
    user.SaveRegister();

    // Memory gets other values after the save, so the numbers found after StartAgain can only have
    // come from the device. Without this the test would pass even if nothing were read.
    DataGlobal::Recorder = {};
    AudioManager::Instance().SetVolumeBGM(1);
    StartAgain();
    EXPECT_EQ(DataGlobal::Recorder.MergeCnt, 1);
    // Ending stage 4 of catacomb 2 opens the next one, hence 5.
    EXPECT_EQ(DataGlobal::Recorder.CatacombMaxStage(2), 5);
    EXPECT_EQ(AudioManager::Instance().mVolumeBGM, 0.25f);
}

namespace
{
namespace before // how the records looked when there was no catacomb
{
// Only the two fields named in FIELDS are written, so a text made from this type has no catacomb
// lists, as the reader must be able to bear.
struct Recorder
{
    std::vector<int32_t> ArrCntNormalCard;
    int32_t MergeCnt = 0;
    FIELDS(ArrCntNormalCard, MergeCnt)
};
}
}

TEST_F(Start, OldRecordsLackListsAndDamagedOnesCountAsNone)
{
    // A number other than the default shows that an unreadable text leaves the records in memory
    // alone instead of resetting them.
    DataGlobal::Recorder.MergeCnt = 4;
    RegistUtil::Write_String(PrefDefine::RECORDER, "damaged");
    StartAgain();
    EXPECT_EQ(DataGlobal::Recorder.MergeCnt, 4);

    // The name "Recorder" is given by hand, so that the text passes for one of today's type. The
    // temporary unique_ptr lives until the whole statement ends, which keeps the pointer from
    // get() valid while the text is made.
    RegistUtil::Write_String(PrefDefine::RECORDER,
        Serializers::ToText(Serializers::SealObject(
            "Recorder", fieldType<before::Recorder>, std::make_unique<before::Recorder>(before::Recorder{{1, 2}, 9}).get())));
    StartAgain();
    EXPECT_EQ(DataGlobal::Recorder.MergeCnt, 9);
    // Levels count from 1, so level 2 reads the second entry of {1, 2}.
    EXPECT_EQ(DataGlobal::Recorder.CntNormalCard(2), 2);
    // The text that was read had no list for this, so the call must find or make room for catacomb
    // 4 itself; after stage 1 it stands at 2.
    DataGlobal::Recorder.SetCatacombEndState(4, 1, 1);
    EXPECT_EQ(DataGlobal::Recorder.CatacombStage(4), 2);
}

TEST_F(Start, AnotherAccountFindsNothingOfTheLastOne)
{
    // Each value set from here to the switch differs from its default, so a check below fails if
    // the switch misses it. A new piece of account state needs a line in both halves.
    Own(Knight, 1);
    user.AddHero(Level1, 0, 3, 0);
    user.Gold() = 6'000'000'000;
    user.HuStone() = 5;
    user.Buff.SetBuffValue(eDataBuff::cardmax, 3);
    user.DataUser.Level = 9;
    user.ForceCompleteTutoriaID = {24};
    user.DataTime.IsMonthlyReward = true;
    DataGlobal::SaveCheck.IsFirstApp = true;
    DataGlobal::IsPost = true;
    DataGlobal::LstPost.Add(1, std::make_shared<Post>());
    DataGlobal::LstMonthlyItem.Add(ConstClass::ITEM_DIA_DAY, 80);
    DataGlobal::mMyDarkCrackRanking.IsReward = true;
    DataGlobal::StageRankingInfo.SetRefreshSendTime(1, 1);
    // This call is the change of account; what comes before it belongs to the last player, what
    // comes after to the next.
    user.TestDataSet(true);
    EXPECT_FALSE(user.IsSpecialCard());
    EXPECT_EQ(user.MakeStringRestoreCardLst(), "");
    EXPECT_EQ(user.Gold(), 0);
    EXPECT_EQ(user.HuStone(), 5); // the next login writes it
    EXPECT_EQ(user.Buff.BuffValue(eDataBuff::cardmax), 0);
    EXPECT_EQ(user.DataUser.Level, 1);
    EXPECT_FALSE(DataGlobal::SaveCheck.IsFirstApp);
    EXPECT_TRUE(user.ForceCompleteTutoriaID.empty());
    EXPECT_FALSE(user.DataTime.IsMonthlyReward);
    EXPECT_FALSE(DataGlobal::IsPost);
    EXPECT_TRUE(DataGlobal::LstPost.empty());
    EXPECT_TRUE(DataGlobal::LstMonthlyItem.empty()) << "he is not greeted with the other one's diamonds";
    EXPECT_FALSE(DataGlobal::mMyDarkCrackRanking.IsReward);
    EXPECT_TRUE(DataGlobal::StageRankingInfo.CanRefreshTime(1, 2)) << "his ranks are asked for at once";
}
