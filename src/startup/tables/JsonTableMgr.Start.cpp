// The steps of the start that reach beyond the rules, and their order.
#include "tables/JsonTableMgr.h"
#include "net/WebErrorCode.h"
#include "platform/studio/KRV_Helper.h"
#include "rules/DataGlobal.h"
#include "tables/RuleTables.h"

// Runs the steps strictly in this order. No result is looked at here, so a step has no return
// value by which it could hold back the later ones.
void JsonTableMgr::InitJsonTableMgr()
{
    InitBattlePos();
    InitBuffTable();
    InitPowerCalculate();
    InitTableItem();
    InitTableReward();
    InitTableAchievement();
    InitTableDaily();
    InitShop();
    InitHeroTaming();
    InitOfflineTimeReward();
    InitAttendanceReward();
    InitHeroAlbum();
    InitHeroLevelUpGold();
    InitBase();
    InitExplorationTable();
    InitDarkCrackRank();
    InitCombo();
    InitScrollText();
    InitTutorialTable();
    InitProfileImage();
    InitErrorCode();
    InitBannedString();
    InitGameGuide();
    InitAdPopup();
}

void JsonTableMgr::InitErrorCode()
{
    auto& errors = WebErrorCode::mLstWebErrorCode;
    // Emptied first, so that running the start again does not add to the old entries.
    errors.clear();
    // A move_start_ of 1 sets the first flag and 2 the second; any other value leaves both false.
    for (const error_codeData& row : ErrorCodeTable())
        errors.Add(
            row.error_code_, {row.error_name_, row.error_code_, row.move_start_ == 1, row.move_start_ == 2, row.string_id_});
}

void JsonTableMgr::InitShop()
{
    InitShopTables();
    // The prices are not waited for, so the step below must not count on them.
    KRV_Helper::Instance().GetPriceLocal(); // the answer comes when it comes
    DataGlobal::InitVipLevel();
}
