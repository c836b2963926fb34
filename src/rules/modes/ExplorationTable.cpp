/*
 * Runs dispatches from offer to reward: heroes are put into slots, sent off, counted home and
 * released. A table row is itself the object that carries the progress, and LstMakeExploration
 * points to the rows now on offer, so a change made through one list shows in the other. The state
 * eFind steers the methods: none while slots are filled, find while heroes are away, complete when
 * the time is over, max once SetReward was called. SetDispach starts the clock, Update or SetTime
 * ends it, and the two MakeShopExploration turn the progress into a plain list and back.
 */
#include "rules/modes/ExplorationTable.h"

#include "base/Log.h"
#include "base/Random.h"
#include "foundation/ConstUtil.h"
#include "foundation/ToStringExtensions.h"
#include "rules/DataGlobal.h"
#include "tables/stages/ModeTables.h"

#include <algorithm>

namespace
{
// Fractions of a second are cut off, so the display moves in whole seconds.
float SecondsTo(DateTime end) { return float(int(end.SecondsSince(Clock::UtcNow()))); }
}

// The cast picks the copy constructor of the base, which takes only the progress. Without it this
// constructor would call itself.
Exploration::Exploration(const ExplorationTable& table) : Exploration(static_cast<const Exploration&>(table)) {}

bool ExplorationTable::SetExplorationTable(const exploration_tableData& row)
{
    ID = row.id_;
    Group = row.exploration_group_;
    Name = row.exploration_name_;
    ReqLevel = row.requ_exproration_lv_;
    ReqHeroCount = row.requ_hero_count_;
    AppearValue = int(row.appear_chance_velue_ * 1000);
    Time = float(row.time_);
    eGrade = ConstUtil::ToEnum(row.requ_grade_, eHeroGradeType::none);
    TableReward::MakeTribe(row.trib_, LstTribe);
    Reward = row.reward_;
    TableReward::MakeReward(Reward, LstItem, LstHero);

    const bool isGrade = eGrade >= eHeroGradeType::magic && eGrade <= eHeroGradeType::legendary;
    // A slot's tribe is what IsFit compares with, so one unknown tribe rules out the whole row.
    // The fields are filled even then; the caller has to heed the result.
    const bool isUsable = isGrade && !LstTribe.empty() && std::ranges::all_of(LstTribe, IsTribe);
    if (!isUsable)
        LogWarning("dispatch {0} names no grade or tribe: \"{1}\", \"{2}\". It is left out.", ID, row.requ_grade_, row.trib_);
    return isUsable;
}

std::shared_ptr<ExplorationTable> ExplorationTable::Draw(Random& dice, int group, int heroes)
{
    const auto& tables = DataGlobal::LstExplorationTable.FindKey(group);
    if (!tables) return nullptr;
    std::vector<int> weights;
    // A dispatch that asks for more heroes gets weight 0 instead of being skipped, so that the
    // drawn index still fits the group's list.
    for (const auto& table : *tables) weights.push_back(table->ReqHeroCount <= heroes ? table->AppearValue : 0);
    const int drawn = dice.ByWeight(weights);
    return drawn < 0 ? nullptr : (*tables)[size_t(drawn)];
}

// Only the base part is overwritten; what came from the table row, such as Time and LstTribe,
// stays.
void ExplorationTable::SetExplorationTable(const Exploration& progress) { Exploration::operator=(progress); }

// ---- heroes in slots ----

void ExplorationTable::ClearTribeHero() { LstTribeHero.assign(LstTribe.size(), 0); }

void ExplorationTable::ClearTable()
{
    ClearTribeHero();
    CurTime = 0;
    eFind = ::eFind::none;
    EndTime = {};
}

void ExplorationTable::InitTable()
{
    if (eFind == ::eFind::none) ClearTable();
}

void ExplorationTable::Check()
{
    if (eFind != ::eFind::find) std::fill(LstTribeHero.begin(), LstTribeHero.end(), 0);
}

bool ExplorationTable::IsFit(int slot, int heroid) const
{
    // The range is checked first because the slot then indexes LstTribe.
    return slot >= 0 && slot < int(LstTribe.size()) && DataHeroBase::GetIDToTribe(heroid) == LstTribe[size_t(slot)] &&
        DataHeroBase::GetIDToGrade(heroid) >= eGrade;
}

bool ExplorationTable::IsEmptyHero()
{
    // The slot list is empty until it is first needed, and an empty list would look like one
    // without a free slot.
    if (LstTribeHero.empty()) ClearTribeHero();
    return std::find(LstTribeHero.begin(), LstTribeHero.end(), 0) != LstTribeHero.end();
}

bool ExplorationTable::Place(int heroid)
{
    if (!IsEmptyHero()) return false;
    for (int slot = 0; slot < int(LstTribeHero.size()); slot++)
    {
        // The hero takes the first free slot of his tribe, if his grade is high enough.
        // IsEmptyHero has already given the list its full size.
        if (LstTribeHero[size_t(slot)] != 0 || !IsFit(slot, heroid)) continue;
        LstTribeHero[size_t(slot)] = heroid;
        return true;
    }
    return false;
}

// This asks only about heroes who are away; AddEnableHero also refuses one who merely stands in
// the slots of an idle offer.
bool ExplorationTable::AddHero(int heroid) { return !DataGlobal::IsExplorationHero(heroid) && Place(heroid); }
bool ExplorationTable::AddEnableHero(int heroid) { return !DataGlobal::IsExplorationEnableHero(heroid) && Place(heroid); }

bool ExplorationTable::RemoveHero(int heroid)
{
    if (eFind == ::eFind::find) return false;
    // Both sides are compared without the grade, so a hero who rose since he was placed is still
    // found.
    const auto slot = std::ranges::find(LstTribeHero, DataHeroBase::MakeIDNoGrade(heroid), DataHeroBase::MakeIDNoGrade);
    if (slot == LstTribeHero.end()) return false;
    *slot = 0;
    eFind = ::eFind::none;
    return true;
}

void ExplorationTable::RemoveHero()
{
    ClearTribeHero();
    eFind = ::eFind::none;
}

// The grade does not count: a hero who rose while away is still away.
bool ExplorationTable::IsHero(int heroid) const
{
    // Empty slots are left out before the ids are compared.
    return std::any_of(LstTribeHero.begin(), LstTribeHero.end(), [family = DataHeroBase::MakeIDNoGrade(heroid)](int placed) {
        return placed != 0 && DataHeroBase::MakeIDNoGrade(placed) == family;
    });
}

std::vector<int> ExplorationTable::FindAutoDispach(const std::vector<int>& owned) const
{
    std::vector<int> chosen;
    for (int slot = 0; slot < int(LstTribe.size()); slot++)
    {
        // Slots are served in order, each by the first owned hero who fits, is not away and was
        // not chosen for an earlier slot. The order of `owned` therefore decides who goes.
        const auto hero = std::find_if(owned.begin(), owned.end(), [&](int heroid) {
            return IsFit(slot, heroid) && !DataGlobal::IsExplorationHero(heroid) &&
                std::find(chosen.begin(), chosen.end(), heroid) == chosen.end();
        });
        // One slot that nobody can fill gives up the whole choice, as SetDispach starts only with
        // every slot taken.
        if (hero == owned.end()) return {};
        chosen.push_back(*hero);
    }
    return chosen;
}

// ---- time ----

void ExplorationTable::Complete()
{
    CurTime = 0;
    eFind = ::eFind::complete;
    EndTime = {};
}

void ExplorationTable::SetTime(float seconds)
{
    CurTime = seconds;
    if (eFind != ::eFind::find) return;
    // The end is set before the check below, since Complete clears it again when no time is left.
    EndTime = Clock::UtcNow().AddSeconds(seconds);
    if (seconds <= 0) Complete();
}

void ExplorationTable::Update(float)
{
    // The frame time is not used. The end is a moment of the wall clock, so the time also passes
    // while nobody calls Update.
    if (eFind != ::eFind::find) return;
    EndTime = std::min(EndTime, Clock::UtcNow().AddSeconds(Time)); // a clock that was ahead keeps nobody away for longer
    CurTime = SecondsTo(EndTime);
    if (Clock::UtcNow() < EndTime) return;
    Complete();
    ClearTribeHero(); // they are free before the reward is taken
}

float ExplorationTable::Rate()
{
    if (eFind != ::eFind::find) return eFind == ::eFind::none ? 0 : 1;
    if (Clock::UtcNow() >= EndTime) return 1;
    CurTime = SecondsTo(EndTime);
    // With a Time of 100 and 25 seconds left the rate is 0.75. A Time of 0 counts as done, which
    // also avoids dividing by zero.
    return Time > 0 ? (Time - CurTime) / Time : 1;
}

std::string ExplorationTable::DiffTime() const
{
    const bool isRunning = eFind == ::eFind::find && Clock::UtcNow() < EndTime;
    // An idle offer shows its full length, a running one what is left, and a finished one zero.
    return ToStringExtensions::TimeStringHMS(eFind == ::eFind::none ? Time : isRunning ? SecondsTo(EndTime) : 0);
}

bool ExplorationTable::SetDispach()
{
    // With a slot still empty the offer falls back to idle. A further call on a full offer would
    // start its time anew.
    eFind = IsEmptyHero() ? ::eFind::none : ::eFind::find;
    if (eFind == ::eFind::find) EndTime = Clock::UtcNow().AddSeconds(Time);
    return eFind == ::eFind::find;
}

// ---- the offers ----

void DataGlobal::ClearExplorationTable() { LstMakeExploration.clear(); }

std::shared_ptr<ExplorationTable> DataGlobal::FindExplorationTable(int id)
{
    return LstExplorationTable.FindValue([id](const Shared<ExplorationTable>& table) { return table->ID == id; });
}

std::shared_ptr<ExplorationTable> DataGlobal::FindMakeExplorationTable(int id)
{
    for (const auto& [group, table] : LstMakeExploration)
        if (table->ID == id) return table;
    return nullptr;
}

namespace
{
template<class Test> bool IsAnyOffer(const Test& test)
{
    return std::any_of(DataGlobal::LstMakeExploration.begin(), DataGlobal::LstMakeExploration.end(),
        [&](const auto& offer) { return test(*offer.value); });
}
}

bool DataGlobal::IsExplorationHero(int heroid)
{
    return IsAnyOffer([=](const ExplorationTable& offer) { return offer.eFind == ::eFind::find && offer.IsHero(heroid); });
}

bool DataGlobal::IsExplorationEnableHero(int heroid)
{
    // The comparison relies on the order of eFind: moving its values would change which heroes
    // count as held.
    return IsAnyOffer([=](const ExplorationTable& offer) { return offer.eFind <= ::eFind::find && offer.IsHero(heroid); });
}

bool DataGlobal::IsExplorationUnderWay()
{
    return IsAnyOffer([](const ExplorationTable& offer) { return offer.eFind == ::eFind::find; });
}

bool DataGlobal::IsEndExploration()
{
    // True when each offer has reached max, and also when there are no offers.
    return !IsAnyOffer([](const ExplorationTable& offer) { return !offer.IsReward(); });
}
bool DataGlobal::IsExplorationEnablReward()
{
    return IsAnyOffer([](const ExplorationTable& offer) { return offer.IsEnableReward(); });
}

std::vector<Exploration> DataGlobal::MakeShopExploration()
{
    std::vector<Exploration> progress;
    for (const auto& [group, table] : LstMakeExploration) progress.emplace_back(*table);
    return progress;
}

void DataGlobal::MakeShopExploration(const std::vector<Exploration>& progress)
{
    LstMakeExploration.clear();
    for (const Exploration& kept : progress)
    {
        const auto table =
            LstExplorationTable.Find(kept.Group, [&](const Shared<ExplorationTable>& row) { return row->ID == kept.ID; });
        // Progress whose row is no longer in its group is dropped.
        if (!table) continue;
        table->SetExplorationTable(kept);
        LstMakeExploration.Add(kept.Group, table);
    }
}
