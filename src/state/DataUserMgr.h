// All that the game knows of the player. The server has the last word: its replies write the totals here, and screens read
// them.
#pragma once

#include "collections/KeyPairOfLists.h"
#include "foundation/ISingleton.h"
#include "rules/Find.h"
#include "rules/TableReward.h"
#include "rules/heroes/HeroId.h"
#include "rules/merge/CardCreateInformation.h"
#include "rules/progress/DataBuff.h"
#include "state/DataItem.h"
#include "state/DataTime.h"

#include <cstdint>
#include <memory>
#include <string>
#include <unordered_map>
#include <unordered_set>
#include <vector>

class DataHero;
struct TableBuff;

struct DataUser
{
    std::string Name;  // the nickname
    int32_t Level = 0; // follows from the best stage; 0 until that is known

    std::string GSN, ID, Profile, Gender; // no server tells these yet
    int32_t Server = 0;

    void Clear() { Level = 0; }
};

class DataUserMgr : public ISingleton<DataUserMgr>
{
public:
    using Card = std::shared_ptr<CardInformation>;
    using OwnedCard = std::shared_ptr<CardCreateInformation>;

    // ---- the account ----

    ::DataUser DataUser;
    ::DataTime DataTime;
    ::DataItem DataItem;
    DataBuff Buff;
    std::string ChangeName;           // the nickname that was asked for
    bool FirstChangeNickname = false; // true: the one free change of name is left
    DateTime MakeDate;
    int32_t LoginCnt = 0;
    int32_t TutorialID = 0;
    std::unordered_set<int32_t> RemainTutorialRewards;
    std::unordered_set<int32_t> ForceCompleteTutoriaID; // tutorials that count as done
    bool FirstJoinGift = false;                         // true: the gift for joining has been taken
    int64_t RewardGold = 0;                             // of the last return or rush
    bool isScreenSaver_ = false;
    bool IsTouching = false;
    DateTime TouchTime;
    int32_t SubScription = 0; // nothing reads these two
    std::vector<int32_t> UnSeqTutorialID;

    std::string UUID() const; // the player's id for support and the shop

    // ---- life ----

    bool mIsInit = false; // a new start of play clears it and calls Init again
    void Init() override;
    void LoadPlayData();
    void TestDataSet(bool isreset); // reads what the device keeps, or empties the player's state; then saves
    void SetFirstApp();             // sets up a new player's day counters, once
    void SetUserLevel();
    void Update() { DataTime.Update(); } // once a fixed step

    // The device keeps the records and the sound volumes. Cheap enough for every wave.
    void Save();
    bool LoadRegister();
    void SaveRegister(); // Save, and notes the time of it

    // ---- currencies and items ----

    int64_t& Dia() { return DataItem.Dia; }
    int64_t& Gold() { return DataItem.Gold; }
    int64_t& Stone() { return DataItem.Stone; }
    int64_t& HuStone() { return DataItem.HuStone; }
    int64_t& FiStone() { return DataItem.FiStone; }
    int64_t& AnStone() { return DataItem.AnStone; }
    int64_t& NaStone() { return DataItem.NaStone; }
    int64_t& ReturnPoint() { return DataItem.ReturnPoint; }
    int64_t& VIPPoint() { return DataItem.VIPPoint; }
    int32_t& VIPLevel() { return DataItem.VIPLevel; }
    int32_t& RefreshTicket() { return DataItem.RefreshTicket; }
    int32_t& BattlePoint() { return DataItem.BattlePoint; }
    int32_t& HuEnhanceStone() { return DataItem.HuEnhanceStone; }
    int32_t& FiEnhanceStone() { return DataItem.FiEnhanceStone; }
    int32_t& AnEnhanceStone() { return DataItem.AnEnhanceStone; }
    int32_t& NaEnhanceStone() { return DataItem.NaEnhanceStone; }
    int64_t TribeStone(eTribeType etribe) const;

    // By item id, tickets, boosts and hero cards included. Ids that are no such item change nothing.
    void SetItem(int itemid, int64_t total);
    void AddItem(int itemid, int64_t count);
    void RewardItem(const RewardList& lstitem);
    void RewardPresentBox(bool isdiaorad);  // what the gift box on the way holds; true: for diamonds
    bool RewardPresentCard(bool isdiaorad); // pays for a gift card; false: too few diamonds

    int64_t ReturnDia() const;    // diamonds that a doubled return costs
    int64_t ImmediateDia() const; // diamonds that a rush costs
    bool IsReturnDia() const { return DataItem.Dia >= ReturnDia(); }
    bool IsImmediateDia() const { return DataItem.Dia >= ImmediateDia(); }
    bool IsHeroTamingDia() const;
    void SetHeroTamingDia(); // pays the diamonds for a taming
    bool ResetHeroTamingCount();
    bool SetHeroTamingCount();

    // ---- the catalogue: a card for each row of the hero table ----

    std::vector<Card> cardInformationList_;
    std::vector<Card> cardNormalInformationList_;
    std::vector<Card> cardSpecialInformationList_;
    KeyPairOfList<int, Card> cardSpecialInformationNoGradeList_;           // by family: its lowest grade
    KeyPairOfLists<eHeroGradeType, Card> cardSpecialInformationGradeList_; // each family's lowest card, by grade

    void LoadCardInfomationList();
    const std::vector<Card>& GetNormalCardInformation() const { return cardNormalInformationList_; }
    const std::vector<Card>& GetSpecialCardInformation() const { return cardSpecialInformationList_; }
    const KeyPairOfList<int, Card>& GetSpecialCardInfomationNoGrade() const { return cardSpecialInformationNoGradeList_; }
    Card GetCardInformation(int cardid) const;
    Card GetCardInformation(int level, int cardgrade, bool ishighlight) const; // no card below level 10 shines
    Card GetMaxGradeCardInformation(const CardInformation& card) const;        // the highest grade of the same hero
    Card BaseCard(int heroid) const; // the card of the hero's family at its lowest grade
    int GetBaseGradeID(int heroid) const;
    eHeroGradeType GetBaseGrade(int heroid) const;
    eHeroGradeType GetBaseGrade(const CardCreateInformation& card) const;
    bool GetBaseGrade(const CardCreateInformation& one, const CardCreateInformation& other) const; // true: equal
    const DataHero& FindLevelHero(int heroid); // the hero of the family at level 100; valid until the next call
    bool IsHighLightCardInfomation() const;    // draws whether a new level-10 card shines

    // ---- special heroes ----

    std::vector<OwnedCard> spMergecardList_;    // the mightiest first
    std::vector<OwnedCard> spNewMergecardList_; // not yet looked at
    std::vector<OwnedCard> heroDummyList_;      // in the order of the hero list

    void AddHero(
        int heroid, int64_t herouid, int heroaddcnt, int herocnt); // a merge card as often as added, a special hero by his copies
    void AddSpecialCard(const OwnedCard& card);
    void AddSpecialCard(int heroid, int64_t herouid, int herocnt); // -1: one more copy
    void SortSpecialCard();
    void ResetSpecialCard(); // gives every owned special hero his full health
    OwnedCard FindSpecialCard(int heroid) const;
    OwnedCard FindSpecialCardNoGrade(int heroid) const; // the hero of the id's family, at any grade
    OwnedCard FindSpecialCardUID(int64_t herouid) const;
    std::vector<OwnedCard> FindTribeSpecialCard(eTribeType etribe) const;
    std::vector<Card> FindNoGetList() const; // families that the player lacks
    const std::vector<int>& SpecialHeroIds() const;
    int SpecialCount() const { return int(spMergecardList_.size()); }
    int GetHighestSpecialCardLevel() const;
    void RemoveNewSpecialCard(const OwnedCard& card);
    void ClearNewSpecialCard() { spNewMergecardList_.clear(); }

    // Questions about all of them, or about the one with this very id.
    bool IsSpecialCard() const { return !spMergecardList_.empty(); }
    bool IsSpecialCard(int heroid) const { return FindSpecialCard(heroid) != nullptr; }
    bool IsSpecialCardBelowGrade(int heroid) const; // the family is owned at this grade or higher
    bool IsNewSpecialCard() const { return !spNewMergecardList_.empty(); }
    bool IsNewSpecialCard(int heroid) const;
    bool IsSpecialUpgrade() const;
    bool IsSpecialUpgrade(int heroid) const;
    bool IsSpecialUpgradeCardCount() const; // an owned special hero has enough copies to be graded up
    bool IsSpecialUpgradeCardCountAndGrade() const;
    bool IsSpecialLevelUp() const;
    bool IsSpecialLevelUp(int heroid) const;
    bool IsSpecialCardLevelUp() const { return IsSpecialLevelUp(); }
    bool IsCheckSpecialHero() const { return IsNewSpecialCard() || IsSpecialUpgrade(); }
    bool IsCheckSpecialHeroID(int heroid) const { return IsNewSpecialCard(heroid) || IsSpecialUpgrade(heroid); }
    bool IsNotUsedHero() const;             // an owned special hero is not in the lane's deck
    bool HaveUpgradeCard() const;           // an owned special hero has been graded up
    bool IsFirstSpecialCard() const;        // exactly one special hero is owned, and the lane has a free place
    bool IsFirstSpecialCardUpgrade() const; // exactly one owned special hero can be graded up

    // ---- cards for the board and the lane ----

    int32_t currentOpenCardSlot_ = 5;
    std::vector<CardInformationPos> LstNormalCardInformationPos; // the board's cards as the server last had them
    std::vector<CardInformationPos> LstSpecialCardInformationPos;
    std::vector<Card> RestoreCardLst;             // merge cards that wait for a free slot
    std::string MakeStringRestoreCardLst() const; // "id=count,..."

    // ---- permanent buffs ----

    float BuffValue(eDataBuff edatabuff) const;                         // the player's value of a buff, albums included
    std::shared_ptr<TableBuff> BuffCurTable(eDataBuff edatabuff) const; // the row of the player's level
    eFind BuffNextTable(eDataBuff edatabuff,
        std::shared_ptr<TableBuff>& tablebuff) const; // find: the next level; complete: the last level, which is owned
    eFind BuffNextTable(int index, std::shared_ptr<TableBuff>& tablebuff) const
    {
        return BuffNextTable(eDataBuff(index), tablebuff);
    }
    int MaxBuffLevel(eDataBuff edatabuff) const;
    int TotalBuffTable() const;
    bool IsEnableBuff(const TableBuff& tablebuff) const; // this level of a buff can be bought now
    bool IsEnableBuff() const;                           // some buff's next level can be bought now
    bool IsEnableBuffCard() const;
    bool IsEnableBuffBattle() const;
    int MaxChargeCnt() const;
    float ChargeTime() const; // seconds for one card charge
    int MaxFeverTime() const; // seconds that a fever lasts

    void SetReturn(bool isDia);                                         // the player has returned
    std::unordered_map<int64_t, std::shared_ptr<DataHero>> DicDataHero; // stays empty

    // ---- without the server ----

    void AddBuff(eDataBuff edatabuff); // buys a buff's next level
    void SetImmediate(bool isDia);
    Card CardExchange(
        CardCreateInformation& one, CardCreateInformation& other); // a random hero of their grade for a copy of each
    Card RandSpecialCardInfomation(
        const CardCreateInformation& one, const CardCreateInformation& other) const; // what two cards merge into

private:
    void ReturnAlone(bool isDia);
    std::shared_ptr<DataHero> mDataHero_ShowLevel;
    mutable std::vector<int> specialHeroIds_; // as last asked: frames that ask take nothing from the heap
};
