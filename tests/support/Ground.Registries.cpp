// The ground of every test program that has the game's rules: each test begins with nothing in DataGlobal.
#include "tests/support/Ground.h"

#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/Recorder.h"
#include "rules/account/SaveCheck.h"
#include "rules/battle/DataBattlePos.h"
#include "rules/heroes/DataCoefficient.h"
#include "rules/merge/SpecialProbability.h"
#include "rules/modes/DarkCrackRanking.h"
#include "rules/progress/StageRanking.h"

namespace
{
// Assigns a fresh value to each argument in turn. The variables stay where they are, so references
// to them remain valid.
template<class... Values> void Renew(Values&... values) { ((values = Values()), ...); }

// Derives from DataGlobal only to name its static members without a prefix; no object of it is
// made.
struct Registries : DataGlobal
{
    static void Forget()
    {
        // The list is kept by hand: a new member of DataGlobal has to be added, or its value
        // passes from one test to the next.
        Renew(Base, Coefficient, BattlePos, LstLevelUpConsumeGold, LstTableItem, LstTableReward, LstTableBuff, LstTableBuffCard,
            LstTableBuffBattle, LstQuestAchievement, LstQuestDaily, LstShopProduct, ShopProductBattlePass, LstShopBattlePass,
            LstShopVip, LstHeroTaming, LstOfflineTimeReward, LstAttendanceReward, LstHeroAlbum, LstExplorationTable,
            LstDarkCrackRank, LstComboTable, LstScrollTextTable, TutorialViewInfoTable, TutorialInfoTable, mLstProfileImage,
            LstBannedString, LstGameGuide, LstAdPopup, LstCntQuestAchievement, LstCntQuestDaily, mIsPriceSet, PriceCurrencycode,
            mBattlePassStart, mBattlePassEnd, mIsShopBattlePass, mIsShopStartPack, StartPackEndTime, mCurHeroTamingCount,
            LstHeroTamingCnt, LstMakeExploration, LstExplorationHero, LstPost, LstDarkCrackRanking, LstBeforeDarkCrackRanking,
            mMyDarkCrackRanking, StageRankingInfo, LstItemCombo, LstMonthlyItem, LstSpecialProbability, mLstNotice,
            mLstNoticeHero, SaveCheck, Recorder, IsShowAlarmReturn, IsPost, IsLeaveUser, LeaveTime);
        // OpenRealContent switches to English, so the language has to be put back too.
        Language = SystemLanguage::Korean;
    }
};

// GoogleTest calls this before it constructs the fixture, so fixtures can fill the registries in
// their constructors.
class BeforeEachTest : public testing::EmptyTestEventListener
{
    void OnTestStart(const testing::TestInfo&) override { Registries::Forget(); }
};

// Runs before main, so linking this code is enough. GoogleTest takes ownership of the listener.
const bool isListening = (testing::UnitTest::GetInstance()->listeners().Append(new BeforeEachTest), true);
}

void Ground::ForgetRegistries() { Registries::Forget(); }
