// The one place through which the game reaches its design tables: JsonTableMgr::Instance().HeroTable().FindTable("id_", id).
// A table is read when it is first asked for and stays as it is while the program runs.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class JSONLoader;
class ZOrnaChapter;
enum class eHeroGradeType;
enum class eTribeType;
struct StageRow;
struct ZOrnaCatacombWave;
struct ZOrnaDarkCrackWave;
template<class Key, class Value> class KeyPairOfLists;
template<class Row> class TableLoader;

// Property and table. The rows stand in tables/*.h, tables/heroes/*.h and tables/stages/*.h.
#define ALL_TABLES(TABLE)                                                                                                        \
    TABLE(BattlePosTable, battlepostable)                                                                                        \
    TABLE(BuffTable, buff_table)                                                                                                 \
    TABLE(PowerCalculate, power_calculate)                                                                                       \
    TABLE(ItemTable, item_table)                                                                                                 \
    TABLE(RewardsTable, rewards_table)                                                                                           \
    TABLE(QuestAchievementTable, quest_achievement)                                                                              \
    TABLE(QuestDailyTable, quest_daily)                                                                                          \
    TABLE(ShopProductsTable, shop_products_table)                                                                                \
    TABLE(ShopBattlePassTable, shop_battlepass_table)                                                                            \
    TABLE(ShopVipTable, shop_vip_table)                                                                                          \
    TABLE(HeroTamingTable, hero_taming_table)                                                                                    \
    TABLE(OfflineTimeRewardTable, offline_time_reward)                                                                           \
    TABLE(AttendanceRewardTable, attendance_reward_table)                                                                        \
    TABLE(HeroAlbumTable, hero_album)                                                                                            \
    TABLE(HeroStatsTable, hero_stats_table)                                                                                      \
    TABLE(BaseTable, base_table)                                                                                                 \
    TABLE(ExplorationTable, exploration_table)                                                                                   \
    TABLE(DarkCrackRankTable, darkcrack_rank_table)                                                                              \
    TABLE(ComboTable, combo_table)                                                                                               \
    TABLE(StringTable, string_table)                                                                                             \
    TABLE(TutorialViewInfoTable, tutorial_viewinfo_table)                                                                        \
    TABLE(TutorialInfoTable, tutorial_info_table)                                                                                \
    TABLE(ProfileImageTable, profile_image)                                                                                      \
    TABLE(ErrorCodeTable, error_code)                                                                                            \
    TABLE(BannedStringTable, banned_string_table)                                                                                \
    TABLE(GameGuideTable, game_guide)                                                                                            \
    TABLE(AdPopupTable, ad_popup)                                                                                                \
    TABLE(HeroTable, hero_table)                                                                                                 \
    TABLE(HeroSkillTable, hero_skill_table)                                                                                      \
    TABLE(SpecialUpgradeTable, special_upgrade)                                                                                  \
    TABLE(SpecialChanceTable, special_chance_table)                                                                              \
    TABLE(MonsterIdTable, monsterid_table)                                                                                       \
    TABLE(MonsterGrowthStatsTable, monster_growth_stats)                                                                         \
    TABLE(BossGrowthStatsTable, boss_growth_stats)                                                                               \
    TABLE(PlayerLevelTable, player_level)                                                                                        \
    TABLE(StageHuTable, stage_hu_table)                                                                                          \
    TABLE(StageFiTable, stage_fi_table)                                                                                          \
    TABLE(StageAnTable, stage_an_table)                                                                                          \
    TABLE(StageNaTable, stage_na_table)                                                                                          \
    TABLE(CatacombTable, catacomb_table)                                                                                         \
    TABLE(DarkCrackTable, darkcrack_table)                                                                                       \
    TABLE(CatacombBaseTable, catacomb_base_table)                                                                                \
    TABLE(DarkCrackBaseTable, darkcrack_base_table)                                                                              \
    TABLE(SoundTable, sound_table)

#define TABLE_ROW(Property, table) struct table##Data;
ALL_TABLES(TABLE_ROW)
#undef TABLE_ROW

class JsonTableMgr
{
public:
    static JsonTableMgr& Instance();

#define TABLE_PROPERTY(Property, table) const TableLoader<table##Data>& Property();
    ALL_TABLES(TABLE_PROPERTY)
#undef TABLE_PROPERTY

    void LoadAll(); // so that a row that can't be read stops the start, and nothing later

    // ---- start: copies the rows into the registries of DataGlobal, in this order ----

    void InitJsonTableMgr(); // all of these
    void InitBattlePos();
    void InitBuffTable();
    void InitPowerCalculate();
    void InitTableItem();
    void InitTableReward();
    void InitTableAchievement();
    void InitTableDaily();
    void InitShop(); // these, the prices of the phone's store and the player's VIP level
    void InitShopTables();
    void InitHeroTaming();
    void InitOfflineTimeReward();
    void InitAttendanceReward();
    void InitHeroAlbum();
    void InitHeroLevelUpGold();
    void InitBase();
    void InitExplorationTable();
    void InitDarkCrackRank();
    void InitCombo();
    void InitScrollText();
    void InitTutorialTable();
    void InitProfileImage();
    void InitErrorCode();
    void InitBannedString();
    void InitGameGuide();
    void InitAdPopup();

    // ---- texts in the player's language ----

    std::string GetString(int id);                        // "" for an id without one
    std::string GetStringTableIndex(int index);           // by its row; "" for -1
    std::string GetString(std::string_view sid);          // the id as text
    const std::optional<std::string>* FindString(int id); // null when there is no such id; the text itself may be absent too
    const std::optional<std::string>* FindString(std::string_view sid);

    // ---- heroes ----

    int FindResourceNameToHeroTable(std::string_view resourcename); // the unit with this figure, -1 for none
    int FindResourceNameToHeroTable(std::string_view resourcename, std::string_view skinname);
    float GetHealthGrade(eHeroGradeType egrade, int level); // what a special hero's level adds
    float GetAttackGrade(eHeroGradeType egrade, int level);
    float GetDefenseGrade(eHeroGradeType egrade, int level);
    int GetHeroMaxLevel();
    eHeroGradeType BirthGrade(int heroid); // the lowest grade that a special hero is to be had in; none for an unknown one
    bool SpecialUpgrade(int heroid, int& stone, int& cnt); // price of the next grade; false when there is none
    bool SpecialLevelUp(int heroid, int& limit_level);     // the highest level of its grade
    int SpecialLevelUpMax(eHeroGradeType egrade);
    float GetCombatPower(float health, float attack, float defense, float criticalrating, float criticaldamage,
        float ignoredefense, float ignoreattack, float tribaladvantage, float tribalweekness);
    int PlayerLevel(int stage);
    float OffReward(int stage);

    // ---- stages: a chapter from its row; false when none of its stages can be played ----

    int TotalHuIdleChapter();
    int TotalFiIdleChapter();
    int TotalAnIdleChapter();
    int TotalNaIdleChapter();
    bool MakeHuIdleChapter(int index, ZOrnaChapter& chapter);
    bool MakeFiIdleChapter(int index, ZOrnaChapter& chapter);
    bool MakeAnIdleChapter(int index, ZOrnaChapter& chapter);
    bool MakeNaIdleChapter(int index, ZOrnaChapter& chapter);

    // Adds the waves of each grade, in the table's order.
    int TotalCatacomb();
    void MakeCatacomb(KeyPairOfLists<int, std::shared_ptr<ZOrnaCatacombWave>>& lstcatacombwave);
    void MakeDarkCrack(KeyPairOfLists<int, std::shared_ptr<ZOrnaDarkCrackWave>>& lstdarkcrackwave);

    // For tests: every table is read afresh when it is next asked for. Rows handed out before are gone.
    void Forget();

private:
    template<class Loader> const Loader& Load(int place);
    bool MakeIdleChapter(const StageRow& row, ZOrnaChapter& chapter);

    std::vector<std::unique_ptr<JSONLoader>> loaders_;
};
