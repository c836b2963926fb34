// The ground of every test program that has the game's rules: each test begins with nothing in DataGlobal.
#include "tests/support/Ground.h"

#include "merge/rules/SpecialProbability.h"
#include "modes/rules/DarkCrackRanking.h"
#include "progress/rules/StageRanking.h"
#include "state/rules/DataBase.h"
#include "state/rules/DataBattlePos.h"
#include "state/rules/DataCoefficient.h"
#include "state/rules/DataGlobal.h"
#include "state/rules/Recorder.h"
#include "state/rules/SaveCheck.h"

namespace
{
template<class... Values> void Renew(Values&... values) { ((values = Values()), ...); }

struct Registries : DataGlobal
{
    static void Forget()
    {
        Renew(Base, Coefficient, BattlePos, LstLevelUpConsumeGold, LstTableItem, LstTableReward, LstTableBuff, LstTableBuffCard,
            LstTableBuffBattle, LstQuestAchievement, LstQuestDaily, LstShopProduct, ShopProductBattlePass, LstShopBattlePass,
            LstShopVip, LstHeroTaming, LstOfflineTimeReward, LstAttendanceReward, LstHeroAlbum, LstExplorationTable,
            LstDarkCrackRank, LstComboTable, LstScrollTextTable, TutorialViewInfoTable, TutorialInfoTable, mLstProfileImage,
            LstBannedString, LstGameGuide, LstAdPopup, LstCntQuestAchievement, LstCntQuestDaily, mIsPriceSet, PriceCurrencycode,
            mBattlePassStart, mBattlePassEnd, mIsShopBattlePass, mIsShopStartPack, StartPackEndTime, mCurHeroTamingCount,
            LstHeroTamingCnt, LstMakeExploration, LstExplorationHero, LstPost, LstDarkCrackRanking, LstBeforeDarkCrackRanking,
            mMyDarkCrackRanking, StageRankingInfo, LstItemCombo, LstMonthlyItem, LstSpecialProbability, mLstNotice,
            mLstNoticeHero, SaveCheck, Recorder, IsShowAlarmReturn, IsPost, IsLeaveUser, LeaveTime);
        Language = SystemLanguage::Korean;
    }
};

class BeforeEachTest : public testing::EmptyTestEventListener
{
    void OnTestStart(const testing::TestInfo&) override { Registries::Forget(); }
};

const bool isListening = (testing::UnitTest::GetInstance()->listeners().Append(new BeforeEachTest), true);
}

void Ground::ForgetRegistries() { Registries::Forget(); }
