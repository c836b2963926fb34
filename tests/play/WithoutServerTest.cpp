// What only other builds of the game use: the state on the device, and enciphered packets.
#include "state/rules/WithoutServer.h"

#include "battle/UnitBaseData.h"
#include "features/heroes/rules/HeroTaming.h"
#include "foundation/storage/RegistUtil.h"
#include "net/BodyCipher.h"
#include "state/DataUserMgr.h"
#include "state/rules/DataGlobal.h"
#include "state/rules/SaveCheck.h"
#include "tests/support/PlayTest.h"

#include <nlohmann/json.hpp>

using OtherBuilds = PlayTest;

// The first Play changes state in several places and writes it to the device. The second has only
// LoadState to bring it back, so a part that is left out on either side shows up here.
TEST_F(OtherBuilds, WithoutTheServerTheDeviceKeepsThePlayer)
{
    Play({.stage = 30, .cards = {3, 0, 7}}, [](Player&) {
        DataUserMgr& user = DataUserMgr::Instance();
        user.AddSpecialCard(2103005, 77, 3);
        user.Dia() = 1234;
        user.DataTime.AttendanceDay = 5;
        user.Buff.SetBuffValue(eDataBuff::cardmax, 2);
        UnitBaseData::Instance().mZOrnaDarkCrackMgr.mZOrnaDarkCrackBase.mLstRecord.emplace_back().mMaxDamage = 900;
        WithoutServer::SaveState();
        // Must follow SaveState, which only hands over the values that this call then stores.
        RegistUtil::Save();
    });
    setup.scene = "";
    Play([](Player&) {
        DataUserMgr& user = DataUserMgr::Instance();
        WithoutServer::LoadState();
        EXPECT_EQ(user.Dia(), 1234);
        EXPECT_EQ(user.DataTime.AttendanceDay, 5);
        EXPECT_EQ(user.Buff.BuffValue(eDataBuff::cardmax), 2);
        // Of the cards 3, 0 and 7 the zero stands for an empty place, so two come back.
        EXPECT_EQ(user.LstNormalCardInformationPos.size(), 2u);
        ASSERT_TRUE(user.FindSpecialCardUID(77));
        EXPECT_EQ(user.FindSpecialCardUID(77)->cardCount_, 3);
        EXPECT_EQ(UnitBaseData::Instance().CurStage(), 30);
        EXPECT_EQ(UnitBaseData::Instance().mZOrnaDarkCrackMgr.mZOrnaDarkCrackBase.mLstRecord.at(0).mMaxDamage, 900);

        DataGlobal::SaveCheck.IsHeroTaming = false;
        WithoutServer::DrawMissingHeroTaming();
        // Each slot with candidates must have received a hero. Which one is left open, except for
        // slot 1 below.
        for (const auto& [slot, candidates] : DataGlobal::LstHeroTaming) ASSERT_TRUE(DataGlobal::FindHeroTaming(slot)) << slot;
        EXPECT_EQ(DataGlobal::FindHeroTaming(1)->HeroID, 1000010) << "everybody's first";
    });
}

// The number of the player stays readable in what is sent, while the name of the request does not.
// A packet that was never enciphered passes through Decrypt unchanged, and a wrong session gives
// something that is no object instead of throwing. The Korean word takes characters of several
// bytes through both directions.
TEST(BodyCiphers, AreOpenedByTheSessionAlone)
{
    const std::string plain = R"({"pg":"game_pingtest","data":"습지"})", sent = BodyCipher::Encrypt(plain, "42", "session");
    EXPECT_EQ(ReadJson(sent)["gsn"], "42");
    EXPECT_THAT(sent, testing::Not(testing::HasSubstr("game_pingtest")));
    EXPECT_EQ(BodyCipher::Decrypt(sent, "session"), ReadJson(plain));
    EXPECT_EQ(BodyCipher::Decrypt(plain, "session"), ReadJson(plain));
    EXPECT_FALSE(BodyCipher::Decrypt(sent, "another").is_object());
}
