// What a build that plays without the server (ConstClass::ISNOTPACKET) does by itself, beside the operations of the same kind in
// DataUserMgr, DataTime and DataGlobal. What only a server can give is missing: tutorials, mail, rankings, gifts on the board,
// and the rewards of combos and the raid.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

enum class eAchievement;
enum class eDaily;
struct DateTime;

namespace WithoutServer
{
// The whole of the player's state, in the stored preferences.
void SaveState();
void LoadState(); // what is not there stays as it is

void ShortenWaits(DateTime then); // to what was left of them then: the clock may have been ahead, and was put right

bool Pay(int64_t dia);         // false: the player has fewer diamonds
void DrawHeroTaming(int slot); // a new offer, without tries
void DrawMissingHeroTaming();  // for every slot that has none

// In place of the requests of these names. Each takes the price and keeps the reply that its screen reads; false: refused.
bool Login();
bool MergeNormal();
bool MergeSpecial(int heroid1, int heroid2);
bool HeroLevelup(int64_t herouid, int level);
bool HeroUpgrade(int64_t herouid);
bool HeroReset(int64_t herouid);
bool HeroExchange(int64_t herouid1, int64_t herouid2);
bool TamingRenewal(bool isFree);
std::string Taming(int slot, bool isBought); // the result that the screen hears: also a missed try has one; "": refused
bool BossClear();
bool StageReturn(bool isDia);
bool StageRush(bool isDia, int fromstage);
bool Efficiency(int type, bool isDia);
bool ExploreDispatch(const std::vector<int>& lstid);

// The same for those that give the player something.
bool QuestDailyReward(eDaily kind);
bool QuestAchievementReward(eAchievement kind);
bool AttendanceReward();
bool OffReward(bool isDoubled);
bool ExploreReward(int id); // 0: of every finished dispatch
bool CatacombReward();
bool ShopBuyItem(int id);
bool ShopBuyCash(int id);
bool ShopBattlePassReward(int id, bool isFree);
bool ShopVipReward(int id);
}
