/*
 * Gives the shared registries their storage and starting values, and carries them through their
 * life. Init prepares the battle positions, Update passes the elapsed time to offers, mail, the
 * player's raid ranking and shop products, DayReset begins a new day, and Reset drops what
 * belonged to the player who leaves. They all work on the same static members, so a list emptied
 * here is empty at once for whoever reads it next.
 */
#include "rules/DataGlobal.h"

#include "foundation/ConstClass.h"
#include "rules/DataBase.h"
#include "rules/Recorder.h"
#include "rules/WithoutServer.h"
#include "rules/account/SaveCheck.h"
#include "rules/battle/DataBattlePos.h"
#include "rules/heroes/DataCoefficient.h"
#include "rules/merge/SpecialProbability.h"
#include "rules/modes/DarkCrackRanking.h"
#include "rules/modes/ExplorationTable.h"
#include "rules/news/Post.h"
#include "rules/progress/StageRanking.h"
#include "rules/quests/Quests.h"
#include "rules/shop/ShopProduct.h"

// Members held by value need their complete types here, while the class declaration gets by with
// forward ones. Do not read them from another source's static initialiser, as the order between
// sources is not fixed.
DataBase DataGlobal::Base;
DataCoefficient DataGlobal::Coefficient;
DataBattlePos DataGlobal::BattlePos;
std::vector<int64_t> DataGlobal::LstLevelUpConsumeGold;

KeyPairOfList<int, std::shared_ptr<TableItem>> DataGlobal::LstTableItem;
KeyPairOfList<eReward, std::shared_ptr<TableReward>> DataGlobal::LstTableReward;
KeyPairOfLists<eDataBuff, std::shared_ptr<TableBuff>> DataGlobal::LstTableBuff;
KeyPairOfLists<eDataBuff, std::shared_ptr<TableBuff>> DataGlobal::LstTableBuffCard;
KeyPairOfLists<eDataBuff, std::shared_ptr<TableBuff>> DataGlobal::LstTableBuffBattle;
KeyPairOfLists<eAchievement, std::shared_ptr<QuestAchievement>> DataGlobal::LstQuestAchievement;
KeyPairOfList<eDaily, std::shared_ptr<QuestDaily>> DataGlobal::LstQuestDaily;
KeyPairOfLists<int, std::shared_ptr<ShopProduct>> DataGlobal::LstShopProduct;
// Null until a product is assigned, so test it before use.
std::shared_ptr<ShopProduct> DataGlobal::ShopProductBattlePass;
KeyPairOfList<int, std::shared_ptr<ShopBattlePass>> DataGlobal::LstShopBattlePass;
KeyPairOfList<int, std::shared_ptr<ShopVip>> DataGlobal::LstShopVip;
KeyPairOfLists<int, std::shared_ptr<HeroTaming>> DataGlobal::LstHeroTaming;
KeyPairOfList<int, std::shared_ptr<OfflineTimeReward>> DataGlobal::LstOfflineTimeReward;
std::vector<std::shared_ptr<AttendanceReward>> DataGlobal::LstAttendanceReward;
KeyPairOfList<int, std::shared_ptr<HeroAlbum>> DataGlobal::LstHeroAlbum;
KeyPairOfLists<int, std::shared_ptr<ExplorationTable>> DataGlobal::LstExplorationTable;
KeyPairOfLists<int, std::shared_ptr<DarkCrackRank>> DataGlobal::LstDarkCrackRank;
KeyPairOfList<int, std::shared_ptr<Combo>> DataGlobal::LstComboTable;
std::vector<int32_t> DataGlobal::LstScrollTextTable;
// This table and the next hold plain pointers and own nothing: the rows they point to must outlive
// them.
DictionaryOfDictionary<int, const tutorial_viewinfo_tableData*> DataGlobal::TutorialViewInfoTable;
OrderedMap<int, const tutorial_info_tableData*> DataGlobal::TutorialInfoTable;
std::vector<std::shared_ptr<ProfileImage>> DataGlobal::mLstProfileImage;
KeyPairOfLists<SystemLanguage, std::string> DataGlobal::LstBannedString;
KeyPairOfList<std::string, std::shared_ptr<GameGuide>> DataGlobal::LstGameGuide;
KeyPairOfList<int, std::shared_ptr<AdPopup>> DataGlobal::LstAdPopup;

KeyPairOfList<eAchievement, std::shared_ptr<QuestAchievementCnt>> DataGlobal::LstCntQuestAchievement;
KeyPairOfList<eDaily, std::shared_ptr<QuestDailyCnt>> DataGlobal::LstCntQuestDaily;
bool DataGlobal::mIsPriceSet = false;
std::string DataGlobal::PriceCurrencycode;
DateTime DataGlobal::mBattlePassStart;
DateTime DataGlobal::mBattlePassEnd;
bool DataGlobal::mIsShopBattlePass = false;
bool DataGlobal::mIsShopStartPack = false;
DateTime DataGlobal::StartPackEndTime;
int32_t DataGlobal::mCurHeroTamingCount = 0;
KeyPairOfList<int, std::shared_ptr<HeroTamingFind>> DataGlobal::LstHeroTamingCnt;
// Has the element type of LstExplorationTable, but only this list is advanced by Update and
// emptied by Reset.
KeyPairOfList<int, std::shared_ptr<ExplorationTable>> DataGlobal::LstMakeExploration;
std::vector<int32_t> DataGlobal::LstExplorationHero;
KeyPairOfList<int, std::shared_ptr<Post>> DataGlobal::LstPost;
std::vector<std::shared_ptr<DarkCrackRanking>> DataGlobal::LstDarkCrackRanking;
std::vector<std::shared_ptr<DarkCrackRanking>> DataGlobal::LstBeforeDarkCrackRanking;
MyDarkCrackRanking DataGlobal::mMyDarkCrackRanking;
StageRanking DataGlobal::StageRankingInfo;
// MakeComboReward answers a reference to this one list, so a later combo can change what an
// earlier caller still holds.
RewardList DataGlobal::LstItemCombo;
RewardList DataGlobal::LstMonthlyItem;
KeyPairOfLists<int, SpecialProbability> DataGlobal::LstSpecialProbability;
KeyPairOfList<int, std::shared_ptr<Notice>> DataGlobal::mLstNotice;
std::vector<std::shared_ptr<NoticeHero>> DataGlobal::mLstNoticeHero;
// From here on the member's name hides the type's inside the class, which is why the declaration
// writes ::SaveCheck; the same holds for Recorder.
SaveCheck DataGlobal::SaveCheck;
Recorder DataGlobal::Recorder;
bool DataGlobal::IsShowAlarmReturn = false;
bool DataGlobal::IsPost = false;
bool DataGlobal::IsLeaveUser = false;
DateTime DataGlobal::LeaveTime;
SystemLanguage DataGlobal::Language = SystemLanguage::Korean;

void DataGlobal::Init()
{
    BattlePos.Init();
    if (ConstClass::ISNOTPACKET) WithoutServer::DrawMissingHeroTaming();
}

// What is not named here survives, such as the table rows and the language.
void DataGlobal::Reset()
{
    // Clearing lets go of the list's own pointers only; an entry that a screen still holds lives
    // on, but gets no more time from Update.
    LstMakeExploration.clear();
    LstHeroTamingCnt.clear();
    LstPost.clear();
    LstDarkCrackRanking.clear();
    LstBeforeDarkCrackRanking.clear();
    mLstNoticeHero.clear();
    LstMonthlyItem.clear();
    mMyDarkCrackRanking = {};
    StageRankingInfo = {};
    IsPost = IsShowAlarmReturn = false;
    // The best stage outlives this call, because Recorder::Clear puts it back.
    Recorder.Clear();
    SaveCheck.Clear();
    // Must follow the clears above: anything drawn into LstHeroTamingCnt before them would be
    // wiped again.
    if (ConstClass::ISNOTPACKET) WithoutServer::DrawMissingHeroTaming();
}

// Entries are used without a null check, so these lists must not hold empty pointers. An entry's
// Update should not add to or remove from the list being walked, as that can break the loop.
void DataGlobal::Update(float deltatime)
{
    for (const auto& [group, offer] : LstMakeExploration) offer->Update(deltatime);
    for (const auto& [seq, post] : LstPost) post->Update(deltatime);
    mMyDarkCrackRanking.Update(deltatime);
    // Each category leads to a list of its own, hence the second loop.
    for (const auto& [category, products] : LstShopProduct)
        for (const auto& product : *products) product->Update(deltatime);
}

void DataGlobal::DayReset()
{
    ClearQuestDaily();
    ResetShopProduct();
    ResetHeroTaming();
    // Set last, so the new day starts from 0 whatever ResetHeroTaming does with the counter.
    mCurHeroTamingCount = 0;
}
