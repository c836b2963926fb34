#include "tests/support/GameTest.h"

#include "merge/rules/SpecialProbability.h"
#include "modes/rules/DarkCrackRanking.h"
#include "net/Screens.h"
#include "platform/local/Behaviour.h"
#include "platform/local/EventLog.h"
#include "progress/rules/StageRanking.h"
#include "state/DataUserMgr.h"
#include "state/rules/DataBase.h"
#include "state/rules/DataBattlePos.h"
#include "state/rules/DataCoefficient.h"
#include "state/rules/DataGlobal.h"
#include "state/rules/Recorder.h"
#include "state/rules/SaveCheck.h"
#include "tables/JsonTableMgr.h"
#include "tools/player/Built.h"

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

void ForgetGame()
{
    Engine::Close(); // first: components may use all the rest while they end
    DataUserMgr::Instance() = {};
    Registries::Forget();
    JsonTableMgr::Instance().Forget();
    Screens::standIn = {};
    LocalPlatform::ForgetPlans();
    LocalPlatform::ForgetReports();
}
}

GameTest::GameTest()
{
    DataUserMgr::Instance(); // it loads at its first use, which must not be within whichever test comes first
    ForgetGame();
    faults.clear();
    Open({.isDrawing = false});
}

GameTest::~GameTest() { ForgetGame(); }

void GameTest::OpenRealContent()
{
    Open({.isDrawing = false, .contentFolder = Built::Content});
    DataGlobal::Language = SystemLanguage::English;
    JsonTableMgr::Instance().Forget();
}
