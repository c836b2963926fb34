// The catacomb: four grades, each a chain of bosses that is fought against the clock. A boss comes in its normal form or, by
// chance, as a king. An entry costs a free try of the day or a ticket; the server charges it.
#pragma once

#include "base/DateTime.h"
#include "base/Fields.h"
#include "collections/KeyPairOfLists.h"
#include "rules/TableReward.h"
#include "rules/battle/DataMonster.h"
#include "rules/packets/Catacomb.h"

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Random;
struct catacomb_tableData;

enum class eWeek
{
    none,
    mon,
    tue,
    wed,
    thu,
    fri,
    sat,
    sun,
    max
};
ENUM_NAMES(eWeek, none, mon, tue, wed, thu, fri, sat, sun, max)
inline eWeek WeekOf(DateTime day) { return day.DayOfWeek() == 0 ? eWeek::sun : eWeek(day.DayOfWeek()); }

enum class eLimit
{
    none,
    all,
    day,
    week
}; // how often the count of bought tickets starts again
ENUM_NAMES(eLimit, none, all, day, week)

struct ZOrnaCatacomb
{
    int32_t Grade = 0;
    int32_t Number = 0;                  // of the boss in the chain
    std::vector<eWeek> LstAvailableWeek; // the server opens a grade by the first row's days

    static void MakeWeek(std::string_view text, std::vector<eWeek>& lstweek); // "mon,thu"
    void SetTable(const catacomb_tableData& row);
};

// One boss of a chain, in both forms.
struct ZOrnaCatacombWave : ZOrnaCatacomb
{
    struct Boss
    {
        int32_t ID = 0;
        int32_t Level = 0;
        float HeroRate = 0; // chance that its heroes are granted too
        RewardList LstItem;
        RewardList LstHero;

        void MakeReward(RewardList& lstitem, RewardList& lsthero, Random& dice) const;
    };

    float RateKing = 0;
    Boss BossNormal;
    Boss BossKing;
    std::string BGImage;

    void SetTable(const catacomb_tableData& row);
    bool MakeWave(std::vector<DataMonster>& lstwave) const; // true: the king came
    void MakeWave(bool isking, std::vector<DataMonster>& lstwave) const;
    void MakeReward(bool isking, RewardList& lstitem, RewardList& lsthero) const;
};

// What a player has left to enter a grade with.
struct CatacombPurchase
{
    int32_t mCurPurchase = 0; // tickets bought today
    int32_t mCurFree = 0;
    int32_t mCurTicket = 0;
    bool IsOpen = false;

    void DayReset(eLimit limit, int freeCount);

    FIELDS(mCurPurchase, mCurFree, mCurTicket, IsOpen)
};

// The rules and the run. Grades count from 1; a grade that does not exist gives 0 or false and changes nothing.
class ZOrnaCatacombMgr
{
public:
    int32_t mCatacombGrade = 1;
    int32_t mCatacombWave = 0;
    int32_t mCatacombNormal = 0; // killed in this run
    int32_t mCatacombKing = 0;
    bool mIsKing = false;
    std::string mBGImage;
    float mCamera = 12;
    float mSpeed = 3;
    float mLimitTime = 60;                                                    // seconds
    KeyPairOfLists<int, std::shared_ptr<ZOrnaCatacombWave>> mLstCatacombWave; // by grade, ascending
    std::vector<DataMonster> mLstWave;                                        // the boss
    RewardList mLstItem;                                                      // of the run; after its end what the server granted
    RewardList mLstHero;
    int32_t mFreeCount = 1;
    int32_t mFreeVIPCount = 2;
    int32_t mFreeVIPLevel = 5;
    int32_t mPurchaseCount = 5;
    eLimit meLimitPurchase = eLimit::none;
    KeyPairOfList<int, int> mLstPurchase; // the price of the first, second ... ticket of a day
    std::array<CatacombPurchase, 4> mArrCatacombPurchase;

    void LoadCatacomb();                        // from the tables
    void LoadRules();                           // what an entry costs, and how a fight runs: without the bosses
    void MakePurchase(std::string_view prices); // "1=50,2=100"

    void SetCatacomb(int grade);
    bool StartWave(); // the first boss of the grade, its form drawn
    bool SetWave();   // the same boss in the form it has
    bool NextWave();  // counts the kill and moves to the next boss; false: there is none
    void MakeReward();
    void EndCheck(); // the last boss on the field fell
    void EndClear();
    void ClearChapter() { StartWave(); }

    int TotalFreeCnt(int viplevel) const { return viplevel >= mFreeVIPLevel ? mFreeVIPCount : mFreeCount; }
    static bool IsEnableSweep(int viplevel) { return viplevel > 5; } // the last run may be had once more without a fight
    int CurFreeCnt(int grade) const { return Purchase(grade).mCurFree; }
    int CurTicketCnt(int grade) const { return Purchase(grade).mCurTicket; }
    int CurPurchase(int grade) const { return Purchase(grade).mCurPurchase; }
    bool IsEnableFreeTicket(int grade) const { return CurFreeCnt(grade) > 0 || CurTicketCnt(grade) > 0; }
    std::optional<int> TicketDia(int bought) const; // of the next one after so many today; nothing when there is none
    int PurchaseDia(int grade) const;
    bool IsEnableDiaPurchase(int grade, int64_t dia) const;
    bool IsEnableGrade(int grade) const { return Purchase(grade).IsOpen; }
    std::vector<eWeek> GradeToWeek(int grade) const;
    void DayReset(int viplevel);

    void SetCatacomb(const recv_catacomb_list::ccatacomb& entry);
    void SetCatacomb(const recv_catacomb_buyticket& reply);
    void SetCatacombEnd(const recv_catacomb_end& reply);
    void SetCatacombEndTicket(const recv_catacomb_end& reply);
    void SetCatacombSweep(const recv_catacomb_sweep& reply) { SetCatacombEnd(reply); }
    void SetCatacombSweepTicket(const recv_catacomb_sweep& reply) { SetCatacombEndTicket(reply); }

private:
    const CatacombPurchase& Purchase(int grade) const;
    CatacombPurchase* FindPurchase(std::string_view tribe); // as replies name it
    const ZOrnaCatacombWave* Wave() const;
    bool Enter(bool isdrawn); // the present wave; `isdrawn`: the boss's form too
    void ClearRun();
    void CountKill();
};
