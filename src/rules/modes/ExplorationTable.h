// A dispatch: heroes leave for a while and bring something back. Each row of the table is one; while it is offered it also
// holds how far it has come. The server offers, starts and pays; the game counts the time down.
#pragma once

#include "base/DateTime.h"
#include "base/Fields.h"
#include "rules/Find.h"
#include "rules/TableReward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

class Random;
struct exploration_tableData;
class ExplorationTable;

struct Exploration
{
    int32_t ID = 0;
    int32_t Group = 0;
    float CurTime = 0; // seconds left
    ::eFind eFind = ::eFind::none;
    DateTime EndTime;                  // while under way
    std::vector<int32_t> LstTribeHero; // hero ids by slot; 0: empty

    Exploration() = default;
    explicit Exploration(const ExplorationTable& table);

    FIELDS(ID, Group, CurTime, eFind, EndTime, LstTribeHero)
};

class ExplorationTable : public Exploration
{
public:
    int32_t Name = 0;
    int32_t ReqLevel = 0;
    int32_t ReqHeroCount = 0; // special heroes that the player must own
    int32_t AppearValue = 0;  // weight in the draw of offers
    float Time = 0;
    int32_t ReqHero = 0;
    eHeroGradeType eGrade = eHeroGradeType::none; // the lowest that may go
    std::vector<eTribeType> LstTribe;             // of each slot
    std::string Reward;
    RewardList LstItem;
    RewardList LstHero;

    // A group's next offer, for a player with so many special heroes; null when the group has none.
    static std::shared_ptr<ExplorationTable> Draw(Random& dice, int group, int heroes);

    // False when the row names no grade or no tribe: such a dispatch cannot be shown.
    bool SetExplorationTable(const exploration_tableData& row);
    void SetExplorationTable(const Exploration& progress);

    void ClearTable();
    void ClearTribeHero();
    void InitTable();
    void Check(); // only heroes under way keep their slots

    // Heroes in slots. A busy one is under way on another offer.
    bool IsFit(int slot, int heroid) const;
    bool IsEmptyHero();
    bool AddHero(int heroid);
    bool AddEnableHero(int heroid);                 // refuses also whom another idle offer holds
    void SetHero(const std::vector<int64_t>& uids); // of the player's heroes
    bool RemoveHero(int heroid);
    void RemoveHero();
    bool IsHero(int heroid) const;
    std::vector<int> FindAutoDispach(const std::vector<int>& owned) const; // one for each slot, or none at all
    std::vector<int> FindAutoDispach() const;                              // among the player's heroes
    bool AutoDispach();
    bool IsEnableDispatch() const;
    bool IsNoSet() const { return ReqHero >= int(LstTribe.size()); }

    void SetTime(float seconds);
    void Update(float deltatime);
    float Rate();
    std::string DiffTime() const;
    bool SetDispach();

    bool IsEnableReward() const { return eFind == ::eFind::complete; }
    bool IsReward() const { return eFind == ::eFind::max; }
    void SetReward() { eFind = ::eFind::max; }

private:
    bool Place(int heroid);
    void Complete();
};
