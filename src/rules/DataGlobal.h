// The game's rules and registries, which everybody reads: rows of the design tables, copied when the player's state loads, and
// lists that the server's replies fill and refresh. Registries are shared: keep the pointer, not the place, since they are
// filled anew at every start of play.
//
// What only counts stands in this folder. What needs the player, a screen or a request has its source with that feature.
#pragma once

#include "base/DateTime.h"
#include "base/Device.h"
#include "collections/DictionaryOfDictionary.h"
#include "collections/KeyPairOfLists.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class ExplorationTable;
class Recorder;
class StageRanking;
enum class eAchievement;
enum class eDaily;
enum class eDataBuff;
enum class eFind;
enum class eReward;
enum class eStat;
enum class eTribeType;
struct AdPopup;
struct AttendanceReward;
struct Combo;
struct DarkCrackRank;
struct DarkCrackRanking;
struct DataBase;
struct DataBattlePos;
struct DataCoefficient;
struct Exploration;
struct GameGuide;
struct HeroAlbum;
struct HeroTaming;
struct HeroTamingFind;
struct MyDarkCrackRanking;
struct Notice;
struct NoticeHero;
struct OfflineTimeReward;
struct Post;
struct ProfileImage;
struct QuestAchievement;
struct QuestAchievementCnt;
struct QuestDaily;
struct QuestDailyCnt;
struct SaveCheck;
struct ShopBattlePass;
struct ShopProduct;
struct ShopProductCnt;
struct ShopReward;
struct ShopVip;
struct SpecialProbability;
struct TableBuff;
struct TableItem;
struct TableReward;
struct tutorial_info_tableData;
struct tutorial_viewinfo_tableData;
using RewardList = KeyPairOfList<int, int64_t>;

struct DataGlobal
{
    template<class T> using Shared = std::shared_ptr<T>;

    static constexpr float FixedUpdateTime = 0.5f; // seconds after which menus and markers look again

    // ---- numbers ----

    static DataBase Base;
    static DataCoefficient Coefficient;
    static DataBattlePos BattlePos;
    static std::vector<int64_t> LstLevelUpConsumeGold; // by a special hero's level

    // ---- rows of the design tables ----

    static KeyPairOfList<int, Shared<TableItem>> LstTableItem;
    static KeyPairOfList<eReward, Shared<TableReward>> LstTableReward;
    static KeyPairOfLists<eDataBuff, Shared<TableBuff>> LstTableBuff; // the levels of each buff
    static KeyPairOfLists<eDataBuff, Shared<TableBuff>> LstTableBuffCard;
    static KeyPairOfLists<eDataBuff, Shared<TableBuff>> LstTableBuffBattle;
    static KeyPairOfLists<eAchievement, Shared<QuestAchievement>> LstQuestAchievement; // levels by goal
    static KeyPairOfList<eDaily, Shared<QuestDaily>> LstQuestDaily;
    static KeyPairOfLists<int, Shared<ShopProduct>> LstShopProduct; // by category
    static Shared<ShopProduct> ShopProductBattlePass;
    static KeyPairOfList<int, Shared<ShopBattlePass>> LstShopBattlePass;
    static KeyPairOfList<int, Shared<ShopVip>> LstShopVip;
    static KeyPairOfLists<int, Shared<HeroTaming>> LstHeroTaming;              // by slot
    static KeyPairOfList<int, Shared<OfflineTimeReward>> LstOfflineTimeReward; // by seconds away
    static std::vector<Shared<AttendanceReward>> LstAttendanceReward;          // by day
    static KeyPairOfList<int, Shared<HeroAlbum>> LstHeroAlbum;
    static KeyPairOfLists<int, Shared<ExplorationTable>> LstExplorationTable; // by group
    static KeyPairOfLists<int, Shared<DarkCrackRank>> LstDarkCrackRank;       // by grade
    static KeyPairOfList<int, Shared<Combo>> LstComboTable;                   // by count
    static std::vector<int32_t> LstScrollTextTable;
    static DictionaryOfDictionary<int, const tutorial_viewinfo_tableData*> TutorialViewInfoTable; // by tutorial and step
    static OrderedMap<int, const tutorial_info_tableData*> TutorialInfoTable;
    static std::vector<Shared<ProfileImage>> mLstProfileImage;
    static KeyPairOfLists<SystemLanguage, std::string> LstBannedString;
    static KeyPairOfList<std::string, Shared<GameGuide>> LstGameGuide;
    static KeyPairOfList<int, Shared<AdPopup>> LstAdPopup;

    // ---- the player, as far as the server keeps him in lists ----

    static KeyPairOfList<eAchievement, Shared<QuestAchievementCnt>> LstCntQuestAchievement;
    static KeyPairOfList<eDaily, Shared<QuestDailyCnt>> LstCntQuestDaily;
    static bool mIsPriceSet; // every product has its price from the store
    static std::string PriceCurrencycode;
    static DateTime mBattlePassStart;
    static DateTime mBattlePassEnd;
    static bool mIsShopBattlePass; // the player owns the pass
    static bool mIsShopStartPack;  // the start package was bought
    static DateTime StartPackEndTime;
    static int32_t mCurHeroTamingCount;                                     // offers renewed today
    static KeyPairOfList<int, Shared<HeroTamingFind>> LstHeroTamingCnt;     // by slot
    static KeyPairOfList<int, Shared<ExplorationTable>> LstMakeExploration; // the offers, by group
    static std::vector<int32_t> LstExplorationHero;
    static KeyPairOfList<int, Shared<Post>> LstPost;
    static std::vector<Shared<DarkCrackRanking>> LstDarkCrackRanking;
    static std::vector<Shared<DarkCrackRanking>> LstBeforeDarkCrackRanking; // the raid's ranking of the period before
    static MyDarkCrackRanking mMyDarkCrackRanking;
    static StageRanking StageRankingInfo;
    static RewardList LstItemCombo;                                       // what the last combo paid
    static RewardList LstMonthlyItem;                                     // what the monthly package paid today
    static KeyPairOfLists<int, SpecialProbability> LstSpecialProbability; // by shining cards + 1
    static KeyPairOfList<int, Shared<Notice>> mLstNotice;
    static std::vector<Shared<NoticeHero>> mLstNoticeHero;
    static ::SaveCheck SaveCheck;
    static ::Recorder Recorder;
    static bool IsShowAlarmReturn; // which advice a lost stage gave last
    static bool IsPost;            // new mail waits
    static bool IsLeaveUser;       // the account is to be deleted, at LeaveTime
    static DateTime LeaveTime;
    static SystemLanguage Language;

    // ---- life ----

    static void Init();
    static void Reset();                 // forgets offers, mail, ranks, records and flags when the player leaves
    static void Update(float deltatime); // once a fixed step
    static void DayReset();

    // ---- rewards by count, day and rank ----

    static const RewardList& MakeComboReward(int combo, eTribeType tribe); // in LstItemCombo
    static const RewardList* FindComboTable(int combo, eTribeType tribe);
    static Shared<OfflineTimeReward> FindOfflineTimeReward();
    static bool IsReceiveAttendance(int day);
    static bool IsCompareAttendace(int day);
    static bool RewardAttendance();
    static bool FindDarkCrackRankReward(int grade, int rank, int total, RewardList& lstitem, RewardList& lsthero);
    static Shared<DarkCrackRank> FindDarkCrackRank(int grade, int rank, int total); // the band in which the rank lies
    static std::vector<Shared<DarkCrackRank>> FindDarkCrackRank();

    // ---- heroes ----

    static float HeroAlbumBuffValue(eDataBuff edatabuff);
    static float HeroAlbumBuffValue(eDataBuff edatabuff, const std::vector<int>& owned); // of anybody's special heroes
    static float HeroAlbumStatValue(eStat estat);
    static float HeroAlbumStatValue(eStat estat, const std::vector<int>& owned);
    static void MakeSpecialProbability();
    static void SortBuffList();

    // ---- quests: every operation answers false, 0 or none for a kind without rows ----

    static bool AddQuestDaily(eDaily edaily, int add);
    static bool MaxQuestDaily(eDaily edaily, int value);
    static bool RewardQuestDaily(eDaily edaily, Shared<QuestDaily>& questdaily); // true: claimed
    static bool IsShowQuestDaily(eDaily edaily);
    static bool IsQuestDaily(eDaily edaily); // true: this quest can be claimed
    static bool IsQuestDaily();
    static float RateQuestDaily(eDaily edaily);
    static eFind CheckQuestDaily(eDaily edaily);
    static eFind CheckQuestDaily(eDaily edaily, Shared<QuestDaily>& questdaily, Shared<QuestDailyCnt>& find);
    static std::vector<Shared<QuestDaily>> EnableRewardQuestDaily();
    static void ClearQuestDaily();
    static bool AddQuestAchievement(eAchievement eachievement, int add);
    static bool MaxQuestAchievement(eAchievement eachievement, int value);
    static bool RewardQuestAchievement(eAchievement eachievement, Shared<QuestAchievement>& questachievement); // claims a level
    static bool IsShowQuestAchievement(eAchievement eachievement);
    static bool IsQuestAchievement(eAchievement eachievement);
    static bool IsQuestAchievement();
    static float RateQuestAchievement(eAchievement eachievement);
    static eFind CheckQuestAchievement(eAchievement eachievement);
    static eFind CheckQuestAchievement(
        eAchievement eachievement, Shared<QuestAchievement>& questachievement, Shared<QuestAchievementCnt>& find);
    static std::vector<Shared<QuestAchievement>> EnableRewardQuestAchievement();
    static void ClearQuestAchievement();

    // ---- shop ----

    static void ClearShopProduct();
    static void ResetShopProduct();
    static int GetShopProduct(int category); // how many of the category at this place are active
    static Shared<ShopProduct> FindShopProduct(int category, int id);
    static Shared<ShopProduct> FindProductCategory(int id);
    static Shared<ShopProduct> FindProductId(std::string_view storeid);
    static std::vector<std::string> GetProductID(); // the ids under which the store sells the products
    static void SetProductID(std::string_view storeid, std::string price);
    static void SetProductIDOld(std::string_view storeid, std::string price);
    static void CheckProductPrice();
    static bool PayShopProduct(int category, int id, Shared<ShopProduct>& product);
    static bool IsStartPackOnSale();
    static std::vector<ShopProductCnt> MakeShopProductCnt();
    static void MakeShopProductCnt(const std::vector<ShopProductCnt>& counts);

    // ---- VIP levels and merge pass ----

    static void InitVipLevel(); // sets the player's VIP level from his points
    static int FindVIPLevelID(int64_t points);
    static bool IsVipExp(int id);
    static bool IsVipExp(int id, int64_t points);
    static Shared<ShopVip> FindShopVip(int id);
    static Shared<ShopVip> FindShopVip(); // the player's VIP level
    static int64_t FindTotalShopVip(int id);
    static bool IsEndShoVip();
    static Shared<ShopVip> FindNextShopVip(int& nextExp, int& totalexp); // the top level when there is none above
    static Shared<ShopVip> FindNextShopVip(int viplevel, int& nextExp, int& totalexp);
    static bool IsShopVipReward(int id);
    static bool RewardShopVip(const Shared<ShopVip>& level);
    static std::vector<ShopReward> MakeShopVipReward();
    static void MakeShopVipReward(const std::vector<ShopReward>& rewards);
    static void ClearShopVip();
    static bool IsShopBattlePass();
    static Shared<ShopBattlePass> FindShopBattlePass(int id);
    static bool IsBattlePassExp(int id);
    static bool IsBattlePassExp(int id, int64_t points);
    static bool RewardShopBattlePass(const Shared<ShopBattlePass>& level);
    static std::vector<ShopReward> MakeShopBattlePassReward();
    static void MakeShopBattlePassReward(const std::vector<ShopReward>& rewards);
    static void ClearShopBattlePass();

    // ---- hero taming ----

    static void ResetHeroTaming();
    static Shared<HeroTaming> MakeHeroTaming(int slot);
    static Shared<HeroTaming> FindHeroTaming(int slot);
    static int CountHeroTaming(const HeroTaming& taming);
    static bool IsEnableHeroTaming(const HeroTaming& taming);
    static bool BuyHeroTaming(const HeroTaming& taming);    // a try without the server; true: the hero is won
    static bool BuyDiaHeroTaming(const HeroTaming& taming); // the same for diamonds, which never misses
    static void ClearHeroTaming() {}

    // ---- dispatches ----

    static void MakeExplorationTable();
    static void ClearExplorationTable();
    static Shared<ExplorationTable> FindExplorationTable(int id);     // among all rows of the table
    static Shared<ExplorationTable> FindMakeExplorationTable(int id); // among the player's offers
    static bool IsExplorationHero(int heroid);                        // true: this hero is on a dispatch
    static bool IsExplorationEnableHero(int heroid);                  // true: this hero is on a dispatch, or chosen for one
    static bool IsExplorationDispatch(int id);
    static bool IsExplorationUnderWay();
    static bool IsEndExploration();
    static bool IsExplorationEnableDispatch();
    static bool IsExplorationEnablReward();
    static std::vector<Exploration> MakeShopExploration();
    static void MakeShopExploration(const std::vector<Exploration>& progress);
    static void CheckStageToTable();

    // ---- mail ----

    static void SetPostReward(int seq);
    static void SetPostRewardAll();
    static void SetPostDelAll();
    static bool IsPostRead(); // true: a mail's goods can still be received
    static void PostRewardAll(RewardList& lstitem, RewardList& lsthero);

    // ---- news, words, tutorials ----

    static std::string FrontNoticeHero(); // takes the first; empty when it is not worth telling
    static void RemoveNotice();           // removes the notices that are over
    static Shared<Notice> FindShowNotice();
    static std::string ToStringNotice();
    static bool IsBannaedString(std::string_view str);
    static const tutorial_info_tableData* GetTutorialInfo(int id);
    static const tutorial_viewinfo_tableData* GetTutorialViewInfo(int id, int step);

    // ---- what is open, and what waits for the player ----

    static bool IsAutoPlayStage();
    static bool IsOpenAutoPlayStage(); // opens in this moment, like every IsOpen...
    static bool IsChargeSpeedStage();
    static bool IsOpenChargeSpeedStage();
    static bool IsBattleSpeedStage();
    static bool IsOpenBattleSpeedStage();
    static bool IsHeroTamingStage();
    static bool IsOpenHeroTamingStage();
    static bool IsBuffStage();
    static bool IsOpenBuffStage();
    static bool IsImmediateStage();
    static bool IsOpenImmediateStage();
    static bool IsExplorationStage();
    static bool IsOpenExplorationStage();
    static bool IsDarkCrackStage();
    static bool IsOpenDarkCrackStage();
    static bool IsCatacombStage();
    static bool IsOpenCatacombStage();
    static bool IsArenaStage();
    static bool IsOpenArenaStage();
    static bool IsAdventureStage();
    static bool IsOpenAdventureStage();
    static bool IsReturnStage();
    static bool IsOpenReturnStage();
    static bool IsAutoChargeBattleStage();
    static bool IsOpenAutoChargeBattleStage();
    static bool IsOpenMainBtn();

    static bool IsEnableReturn();
    static bool IsEnableAlarmReturn();
    static bool IsCheckReturn();
    static bool IsEnableImmediate();
    static bool IsCheckImmediate();
    static bool IsAutoChargeBattle();
    static bool IsHeroTaming();
    static bool IsCheckHeroTamingStage();
    static bool IsCheckExplorationStage();
    static bool IsExplorationTable();
    static bool IsExploration();
    static bool IsAdventure();
    static bool IsOpenAttendance();
    static bool IsShopVip();
    static bool IsBattlePassReward();

    static bool IsUlockCharging();
    static bool IsUlockBattleSpeed();
    static bool IsUlockAutoPlay();
    static bool IsUlockHeroTaming();
};
