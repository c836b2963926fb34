// For tests that play the board: a player who has seen every card, and short ways to say where cards are.
#pragma once

#include "engine/system/Audio.h"
#include "merge/board/MergeNormalCardSlot.h"
#include "merge/board/Tab_MergePanel.h"
#include "rules/DataGlobal.h"
#include "rules/account/SaveCheck.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "tests/support/PlayTest.h"
#include "ui/main/TabManager.h"

#include <nlohmann/json.hpp>

class BoardPlay : public PlayTest
{
protected:
    using Cards = std::vector<int>; // as GivenAccount has them: levels, 11 for a shining card, ids of special heroes

    static constexpr int Bram = 2101001, Stilling = 2101002, Marrow = 2101003, Wendel = 2102008, Odette = 2103012;

    // No first card of a level is shown off.
    void PlayBoard(const GivenAccount& given, const std::function<void(Player&)>& play)
    {
        Play(given, [&](Player& player) {
            Clocks().MaxNormalCardMergeLevel = 10;
            DataGlobal::SaveCheck.IsGetHilightNormalCard = true;
            Audio::SetListener([this](const std::string& name, float) { heard_ += name + " "; });
            play(player);
        });
    }

    static std::string Slot(int index) { return "GridCardSlot_" + std::to_string(index + 1); }
    static Tab_MergePanel& Panel() { return *TabManager::Instance().GetTabMergePannel(); }
    static DataTime& Clocks() { return DataUserMgr::Instance().DataTime; }
    static bool IsFrozen() { return UnitBaseData::Instance().TIMESCALE() == 0; }
    bool WasHeard(const std::string& sound) const { return heard_.find(sound) != std::string::npos; }

    // Both without the empty slots at their ends.
    static Cards Board()
    {
        Cards cards;
        for (const auto& slot : Panel().GetNormalCardSlot()) cards.push_back(slot->IsHighLight() ? 11 : slot->Level());
        return Trimmed(cards);
    }
    static Cards Lane()
    {
        Cards cards;
        for (const auto& card : UnitBaseData::Instance().mMDeckBattle)
            if (!card) cards.push_back(0);
            else
                cards.push_back(card->cardInfo_->cardGrade_ == CardInformation::SPECIAL ? card->cardInfo_->cardID_
                                                                                        : card->cardInfo_->cardLevel_);
        return Trimmed(cards);
    }

private:
    static Cards Trimmed(Cards cards)
    {
        while (!cards.empty() && cards.back() == 0) cards.pop_back();
        return cards;
    }

    std::string heard_;
};
