// Fills the registries of DataGlobal from the tables: each is emptied, then gets one record a row, in the table's order.
#include "tables/JsonTableMgr.h"
#include "base/Log.h"
#include "rules/DataGlobal.h"
#include "rules/TableItem.h"
#include "rules/TableReward.h"
#include "rules/account/ProfileImage.h"
#include "rules/heroes/DataCoefficient.h"
#include "rules/heroes/HeroAlbum.h"
#include "rules/heroes/HeroTaming.h"
#include "rules/modes/DarkCrackRanking.h"
#include "rules/modes/ExplorationTable.h"
#include "rules/progress/Combo.h"
#include "rules/progress/OfflineTimeReward.h"
#include "rules/progress/TableBuff.h"
#include "rules/quests/AttendanceReward.h"
#include "rules/quests/Quests.h"
#include "rules/shop/AdPopup.h"
#include "rules/shop/ShopLevels.h"
#include "rules/shop/ShopProduct.h"
#include "rules/tutorial/GameGuide.h"
#include "tables/RuleTables.h"
#include "tables/TextTables.h"
#include "tables/heroes/HeroTables.h"
#include "tables/heroes/ItemTables.h"
#include "tables/stages/GuideTables.h"
#include "tables/stages/ModeTables.h"
#include "tables/stages/QuestTables.h"
#include "tables/stages/ShopTables.h"

#include <functional>

using std::make_shared;

namespace
{
// One record a row: `set` fills it from the row, `key` files it.
template<class Record, class Registry, class Table, class Set, class Key>
void Fill(Registry& registry, const Table& table, const Set& set, const Key& key)
{
    // Emptied first, so that calling an Init method again replaces the records instead of adding
    // them a second time.
    registry.clear();
    for (const auto& row : table)
    {
        const auto record = make_shared<Record>();
        // std::invoke lets callers pass a lambda, a method or a plain field alike. The key is read
        // from the record and not from the row, so `set` has to run first.
        std::invoke(set, *record, row);
        registry.Add(std::invoke(key, *record), record);
    }
}
}

void JsonTableMgr::InitBuffTable()
{
    // All three lists are filled in one pass and must be emptied together. LstTableBuff gets every
    // buff that has a type, the other two share the same buffs out between cards and battle.
    DataGlobal::LstTableBuff.clear();
    DataGlobal::LstTableBuffCard.clear();
    DataGlobal::LstTableBuffBattle.clear();
    for (const buff_tableData& row : BuffTable())
    {
        const auto buff = make_shared<TableBuff>(row);
        if (buff->edatabuff == eDataBuff::none) continue;
        // The order of the enum decides here: cardmergegrade and all values before it are of
        // cards, the later ones of battle. A new value must be put on the right side of it. The
        // shown list gets a TableBuff of its own, so it shares no object with LstTableBuff.
        const bool isOfCards = buff->edatabuff <= eDataBuff::cardmergegrade;
        (isOfCards ? DataGlobal::LstTableBuffCard : DataGlobal::LstTableBuffBattle)
            .Add(buff->edatabuff, make_shared<TableBuff>(row));
        DataGlobal::LstTableBuff.Add(buff->edatabuff, buff);
    }

    const auto byLevel = [](const auto& a, const auto& b) { return a->level - b->level; };
    // Orders the types, not the buffs within one. front() needs a list that isn't empty, which
    // holds because a type gets into these registries only together with a buff.
    const auto byFirstRow = [](const auto& a, const auto& b) {
        return a.value->front()->SortValue() <=> b.value->front()->SortValue();
    };
    // Sorts inside each type: levels 3 and 5 compare as -2, so 3 counts as the smaller. The order
    // of the types in this registry is left alone.
    DataGlobal::LstTableBuff.SortCompares(byLevel);
    for (auto* shown : {&DataGlobal::LstTableBuffCard, &DataGlobal::LstTableBuffBattle})
    {
        shown->SortCompare(byFirstRow); // first in the table, so before the levels are sorted
        shown->SortCompares(byLevel);
    }
}

void JsonTableMgr::InitPowerCalculate()
{
    using Weight = std::pair<const char*, float DataCoefficient::*>;
    // Pairs a row's name with the field that it fills. The names must match the table letter for
    // letter, "TribalWeekness" included. A weight without a row keeps the value it has.
    for (const auto& [name, field] :
        {Weight{"Health", &DataCoefficient::Health}, {"Attack", &DataCoefficient::Attack}, {"Defense", &DataCoefficient::Defense},
            {"CriticalRating", &DataCoefficient::CriticalRating}, {"CriticalDamage", &DataCoefficient::CriticalDamage},
            {"IgnoreDefense", &DataCoefficient::IgnoreDefense}, {"IgnoreAttack", &DataCoefficient::IgnoreAttack},
            {"TribalAdvantage", &DataCoefficient::TribalAdvantage}, {"TribalWeekness", &DataCoefficient::TribalWeekness}})
        if (const power_calculateData* row = PowerCalculate().FindTable("name_", name))
            DataGlobal::Coefficient.*field = row->coefficient_;
}

void JsonTableMgr::InitTableItem()
{
    DataGlobal::LstTableItem.clear();
    for (const item_tableData& row : ItemTable()) DataGlobal::LstTableItem.Add(row.id_, make_shared<TableItem>(row));
}

void JsonTableMgr::InitTableReward()
{
    // The row has no key of its own to file by: eReward is read from the record once both setters
    // have run.
    const auto set = [](TableReward& reward, const rewards_tableData& row) {
        reward.SetName(row.name_);
        reward.SetReward(row.rewards_);
    };
    Fill<TableReward>(DataGlobal::LstTableReward, RewardsTable(), set, &TableReward::eReward);
}

void JsonTableMgr::InitTableAchievement()
{
    // Quests and counters are replaced together, so counts held in the old counters are not
    // carried over.
    DataGlobal::LstQuestAchievement.clear();
    DataGlobal::LstCntQuestAchievement.clear();
    for (const quest_achievementData& row : QuestAchievementTable())
    {
        const auto quest = make_shared<QuestAchievement>();
        quest->SetName(row.name_);
        quest->NameId = row.strname_;
        quest->Count = row.goal_;
        quest->SetReward(row.reward_);
        // Tested after the setters, as eAchievement is a field of the filled record. A row that
        // ends up as none is left out.
        if (quest->eAchievement != eAchievement::none) DataGlobal::LstQuestAchievement.Add(quest->eAchievement, quest);
    }
    // One achievement can have several goals, a row for each. They are ordered by Count, so goals
    // of 100, 10 and 50 compare as 10, 50, 100 wherever their rows stand.
    DataGlobal::LstQuestAchievement.SortCompares([](const auto& a, const auto& b) { return a->Count <=> b->Count; });

    // Walks the achievements and not the rows, so that three goals of one achievement share a
    // single counter. The quests must all be filed by now.
    for (const auto& entry : DataGlobal::LstQuestAchievement)
    {
        const auto count = make_shared<QuestAchievementCnt>();
        count->eAchievement = entry.key;
        DataGlobal::LstCntQuestAchievement.Add(entry.key, count);
    }
}

void JsonTableMgr::InitTableDaily()
{
    DataGlobal::LstQuestDaily.clear();
    DataGlobal::LstCntQuestDaily.clear();
    for (const quest_dailyData& row : QuestDailyTable())
    {
        const auto quest = make_shared<QuestDaily>();
        quest->SetName(row.name_);
        quest->NameId = row.strname_;
        quest->Count = row.count_;
        quest->SetReward(row.reward_);
        // Left out before the counter is made, so a row without a known type leaves neither a
        // quest nor a counter behind.
        if (quest->eDaily == eDaily::none) continue;
        const auto count = make_shared<QuestDailyCnt>();
        count->eDaily = quest->eDaily;
        DataGlobal::LstQuestDaily.Add(quest->eDaily, quest);
        DataGlobal::LstCntQuestDaily.Add(quest->eDaily, count);
    }
}

void JsonTableMgr::InitShopTables()
{
    DataGlobal::LstShopProduct.clear();
    for (const shop_products_tableData& row : ShopProductsTable())
    {
        const auto product = make_shared<ShopProduct>();
        product->SetShopProduct(row);
        DataGlobal::LstShopProduct.Add(product->CATEGORY(), product);
        // The pass is also kept by itself, as the same object that stands in the list. If several
        // rows are passes, the last one in the table stands.
        if (product->IsPassProduct()) DataGlobal::ShopProductBattlePass = product;
    }
    Fill<ShopBattlePass>(
        DataGlobal::LstShopBattlePass, ShopBattlePassTable(), &ShopBattlePass::SetShopBattlePass, &ShopBattlePass::ID);
    Fill<ShopVip>(DataGlobal::LstShopVip, ShopVipTable(), &ShopVip::SetShopVip, &ShopVip::ID);
    DataGlobal::CheckProductPrice(); // these have none from the store yet
}

void JsonTableMgr::InitHeroTaming()
{
    // The counts go with the old records; nothing is put in their place here.
    DataGlobal::LstHeroTamingCnt.clear();
    Fill<HeroTaming>(DataGlobal::LstHeroTaming, HeroTamingTable(), &HeroTaming::SetHeroTaming, &HeroTaming::Slot);
}

void JsonTableMgr::InitOfflineTimeReward()
{
    const auto set = [](OfflineTimeReward& reward, const offline_time_rewardData& row) { reward.SetOfflineTimeReward(row); };
    Fill<OfflineTimeReward>(DataGlobal::LstOfflineTimeReward, OfflineTimeRewardTable(), set, &OfflineTimeReward::Time);
}

void JsonTableMgr::InitAttendanceReward()
{
    DataGlobal::LstAttendanceReward.clear();
    for (const attendance_reward_tableData& row : AttendanceRewardTable())
    {
        // The empty record goes into the list first and is filled there through back(). A plain
        // list without keys: a reward is found by its position, which is that of its row.
        DataGlobal::LstAttendanceReward.push_back(make_shared<AttendanceReward>());
        DataGlobal::LstAttendanceReward.back()->SetAttendanceReward(row);
    }
}

void JsonTableMgr::InitHeroAlbum()
{
    DataGlobal::LstHeroAlbum.clear();
    for (const hero_albumData& row : HeroAlbumTable())
    {
        // The album's number is the id rounded down to a hundred by integer division: 1203 / 100
        // is 12, times 100 is 1200. So ids 1200 to 1299 make up one album.
        const int album = row.id_ / 100 * 100;
        // The first row of a hundred makes the album, and the later ones are added to that same
        // object; the rows of an album need not stand together.
        if (!DataGlobal::LstHeroAlbum.IsFindKey(album)) DataGlobal::LstHeroAlbum.Add(album, make_shared<HeroAlbum>());
        DataGlobal::LstHeroAlbum.FindKey(album)->SetHeroAlbum(row);
    }
}

void JsonTableMgr::InitHeroLevelUpGold()
{
    DataGlobal::LstLevelUpConsumeGold.clear();
    // The price is found by position alone, the first row being 0. The rows of the table must
    // therefore stay in the order of the levels.
    for (const hero_stats_tableData& row : HeroStatsTable()) DataGlobal::LstLevelUpConsumeGold.push_back(row.consume_gold_);
}

void JsonTableMgr::InitExplorationTable()
{
    DataGlobal::LstExplorationTable.clear();
    for (const exploration_tableData& row : ExplorationTable())
    {
        // The word `class` is needed: inside this class the bare name ExplorationTable means the
        // method that returns the table.
        const auto dispatch = make_shared<class ExplorationTable>();
        // SetExplorationTable can turn a row down, which is then left out. The key is the group,
        // so rows of one group are filed under the same number.
        if (dispatch->SetExplorationTable(row)) DataGlobal::LstExplorationTable.Add(row.exploration_group_, dispatch);
    }
}

void JsonTableMgr::InitDarkCrackRank()
{
    Fill<DarkCrackRank>(
        DataGlobal::LstDarkCrackRank, DarkCrackRankTable(), &DarkCrackRank::SetDarkCrackRank, &DarkCrackRank::GRADE);
}

void JsonTableMgr::InitCombo()
{
    DataGlobal::LstComboTable.clear();
    for (const combo_tableData& row : ComboTable())
    {
        const auto combo = make_shared<Combo>();
        combo->SetCombo(row);
        DataGlobal::LstComboTable.Add(row.combo_, combo);
    }
}

void JsonTableMgr::InitScrollText()
{
    // The limit itself is still an ordinary text: 9000000 is passed over, 9000001 is taken. Only
    // ids are kept, so the list doesn't depend on the language.
    constexpr int LastOrdinaryText = 9'000'000;
    DataGlobal::LstScrollTextTable.clear();
    for (const string_tableData& row : StringTable())
        if (row.id_ > LastOrdinaryText) DataGlobal::LstScrollTextTable.push_back(row.id_);
}

void JsonTableMgr::InitTutorialTable()
{
    // Both registries keep pointers to the table's own rows, not copies. After Forget() this has
    // to run again before they are used.
    DataGlobal::TutorialViewInfoTable.Clear();
    // Filed by tutorial, then by step; the first row of a tutorial creates its inner registry.
    for (const tutorial_viewinfo_tableData& row : TutorialViewInfoTable())
        if (!DataGlobal::TutorialViewInfoTable[row.id_].Add(row.step_, &row))
            LogWarning(
                "tutorial_viewinfo_table: step {0} of tutorial {1} stands there twice; the first counts", row.step_, row.id_);

    DataGlobal::TutorialInfoTable.Clear();
    for (const tutorial_info_tableData& row : TutorialInfoTable())
        if (!DataGlobal::TutorialInfoTable.Add(row.id_, &row))
            LogWarning("tutorial_info_table: tutorial {0} stands there twice; the first counts", row.id_);
}

void JsonTableMgr::InitProfileImage()
{
    DataGlobal::mLstProfileImage.clear();
    for (const profile_imageData& row : ProfileImageTable())
        DataGlobal::mLstProfileImage.push_back(
            make_shared<ProfileImage>(ProfileImage{row.index_, row.hero_name_id_, row.sprite_reward_}));
}

void JsonTableMgr::InitBannedString()
{
    DataGlobal::LstBannedString.clear();
    for (const banned_string_tableData& row : BannedStringTable())
    {
        // A row gives one entry to each of the three languages, so one row fills three lists.
        DataGlobal::LstBannedString.Add(SystemLanguage::Korean, row.KR_);
        DataGlobal::LstBannedString.Add(SystemLanguage::English, row.EN_);
        DataGlobal::LstBannedString.Add(SystemLanguage::ChineseTraditional, row.CH_T_);
    }
}

void JsonTableMgr::InitGameGuide()
{
    DataGlobal::LstGameGuide.clear();
    for (const game_guideData& row : GameGuideTable()) DataGlobal::LstGameGuide.Add(row.name_, make_shared<GameGuide>(row));
}

void JsonTableMgr::InitAdPopup()
{
    DataGlobal::LstAdPopup.clear();
    for (const ad_popupData& row : AdPopupTable()) DataGlobal::LstAdPopup.Add(row.id_, make_shared<AdPopup>(row));
}
