// All that the game knows of the player. The server has the last word: its replies write the totals here, and screens read
// them.
#pragma once

#include "collections/keypairoflists.h"
#include "foundation/isingleton.h"
#include "merge/rules/cardcreateinformation.h"
#include "state/dataitem.h"
#include "state/datatime.h"
#include "state/rules/databuff.h"
#include "state/rules/heroid.h"
#include "state/rules/tablereward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <unordered_map>
#include <unordered_set>
#include <vector>

class DataHero;

struct DataUser
{
    std::string Name; // the nickname
    int32_t Level = 0;
};

class DataUserMgr : public ISingleton<DataUserMgr>
{
public:
    using Card = std::shared_ptr<CardInformation>;
    using OwnedCard = std::shared_ptr<CardCreateInformation>;

    ::DataUser DataUser;
    ::DataTime DataTime;
    ::DataItem DataItem;
    std::string ChangeName; // the nickname that was asked for
    DateTime MakeDate;      // of the account
    int32_t LoginCnt = 0;
    int32_t TutorialID = 0;
    int64_t RewardGold = 0;           // of the last return or rush
    bool FirstJoinGift = false;       // received
    bool FirstChangeNickname = false; // still free
    DataBuff Buff;
    bool IsTouching = false;
    std::unordered_map<int64_t, std::shared_ptr<DataHero>> DicDataHero; // stays empty

    // The catalogue: a card for each row of the hero table.
    std::vector<Card> cardInformationList_;
    std::vector<Card> cardNormalInformationList_;
    std::vector<Card> cardSpecialInformationList_;
    KeyPairOfList<int, Card> cardSpecialInformationNoGradeList_; // by family: its lowest grade
    KeyPairOfLists<eHeroGradeType, Card> cardSpecialInformationGradeList_; // those, by grade

    std::vector<OwnedCard> spMergecardList_;    // special heroes, the mightiest first
    std::vector<OwnedCard> spNewMergecardList_; // not yet looked at
    std::vector<Card> RestoreCardLst;           // merge cards that wait for a free slot
    std::vector<CardInformationPos> LstNormalCardInformationPos;  // the board and the lane as they were left
    std::vector<CardInformationPos> LstSpecialCardInformationPos;
    std::unordered_set<int32_t> RemainTutorialRewards;
    std::unordered_set<int32_t> ForceCompleteTutoriaID; // tutorials that count as done
    bool mIsInit = false; // cleared by a new start of play, so that Init runs again

    void Init() override;
    void TestDataSet(bool isreset); // loads what is kept on the device, or empties the player's state; then saves
    void SetUserLevel();
    std::string UUID() const; // as support and the shop know him
    void Save();
    void SaveRegister();

    // ---- currencies ----

    int64_t& Dia() { return DataItem.Dia; }
    int64_t& Gold() { return DataItem.Gold; }
    int64_t& VIPPoint() { return DataItem.VIPPoint; }
    int32_t& VIPLevel() { return DataItem.VIPLevel; }
    int32_t& BattlePoint() { return DataItem.BattlePoint; }
    int64_t TribeStone(eTribeType etribe) const;
    void RewardItem(const RewardList& lstitem);
    void AddHero(int heroid, int64_t herouid, int heroaddcnt, int herocnt); // a merge card as often as added, a special hero by his copies

    // ---- the catalogue ----

    void LoadCardInfomationList();
    Card GetCardInformation(int cardid) const;
    Card GetCardInformation(int level, int cardgrade, bool ishighlight) const; // below level 10 nobody shines
    Card BaseCard(int heroid) const; // of the family
    eHeroGradeType GetBaseGrade(int heroid) const;
    bool IsHighLightCardInfomation() const; // draws whether a new level-10 card shines

    // ---- special heroes ----

    void AddSpecialCard(const OwnedCard& card);
    void SortSpecialCard();
    OwnedCard FindSpecialCard(int heroid) const;
    OwnedCard FindSpecialCardUID(int64_t herouid) const;
    int SpecialCount() const { return int(spMergecardList_.size()); }
    bool IsSpecialCard() const { return !spMergecardList_.empty(); }
    std::vector<int> SpecialHeroIds() const;
    std::string MakeStringRestoreCardLst() const; // "id=count,..."

    // ---- buffs ----

    float BuffValue(eDataBuff edatabuff) const; // what the player has of it, albums included
};
