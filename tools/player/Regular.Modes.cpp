// What the regular does beside the lane, as often as it is free: taming, dispatches, catacomb and raid.
#include "tools/player/Regular.h"

#include "rules/DataGlobal.h"
#include "state/UnitBaseData.h"

namespace
{
int FreeCatacomb() // its grade; 0: none
{
    const ZOrnaCatacombMgr& catacomb = UnitBaseData::Instance().mZOrnaCatacombMgr;
    // The lowest grade with a free ticket comes first.
    for (int grade = 1; grade <= 4; grade++)
        if (catacomb.IsEnableGrade(grade) && catacomb.IsEnableFreeTicket(grade)) return grade;
    return 0;
}
}

bool Regular::CanTame() const { return DataGlobal::IsCheckHeroTamingStage(); }

void Regular::Tame()
{
    OpenFromMenu("TamingBtn_");
    diary_.Reach("taming");
    // The inner loop repeats a taming while a retry is offered, and the outer one goes through
    // both offers again after a reset. The comma in the outer condition touches the reset button
    // and then yields true, so it is touched only while IsHeroTaming holds.
    do {
        player_.Wait(1);
        for (const std::string offer : {"ExplorationItem0", "ExplorationItem1"})
        {
            if (!TouchIfOn(offer + "/getButton_")) continue;
            do {
                TouchIfOn("Skip");
                // Either button may end the attempt, so both are awaited, for five seconds at
                // most; the touches below then find out which it was.
                player_.WaitFor([this] { return player_.CanTouch("mBtn_Confirm") || player_.CanTouch("mBtn_Cancel"); }, 5);
            } while (TouchIfOn("mBtn_Retry"));
            if (!TouchIfOn("mBtn_Confirm")) Touch("mBtn_Cancel");
        }
    } while (DataGlobal::IsHeroTaming() && (Touch("resetBtn_"), true));
}

void Regular::OpenMode(const std::string& door)
{
    Touch("TogBtn/Adventure");
    Touch(door);
    player_.Wait(1.5);
}

bool Regular::CanDispatch() const { return DataGlobal::IsExplorationStage(); }

void Regular::Dispatch()
{
    OpenMode("btn_Contents_01");
    for (size_t i = 0; i < DataGlobal::LstMakeExploration.size(); i++)
    {
        const std::string row = Format("AdventureListItem_{0}", i);
        // A row has something to collect, or can be sent out, or is passed over. One that has just
        // been collected is not sent out again in the same visit, but at the next errand.
        if (player_.Sees(row + "/GetButton_"))
        {
            TouchInList(row + "/GetButton_");
            Touch("PopupRewards/Btn_Ok");
        }
        else if (player_.Sees(row + "/itemButton_"))
        {
            TouchInList(row + "/itemButton_");
            Touch("autoSetBtn_");
            if (TouchIfOn("dispatchBtn_")) diary_.Reach("dispatches");
            if (player_.Sees("autoSetBtn_")) player_.Back(); // there are not enough heroes for it
        }
        player_.Wait(1);
    }
}

// Only the pages of these two know how many tries are left.
bool Regular::CanEnterCatacomb() const { return DataGlobal::IsCatacombStage(); }
bool Regular::CanRaid() const { return DataGlobal::IsDarkCrackStage(); }

void Regular::EnterCatacomb()
{
    OpenMode("btn_Contents_02");
    // Asked again after each fight, so all free tickets of a grade are used before the next grade.
    // The loop relies on each fight using up a ticket.
    while (const int grade = FreeCatacomb())
    {
        Touch(Format("Grade{0}/Enter", grade));
        Touch("enterButton_");
        diary_.Reach("catacomb");
        Fight("PopupCatacombRewards");
    }
}

void Regular::Raid()
{
    OpenMode("btn_Contents_03");
    while (UnitBaseData::Instance().mZOrnaDarkCrackMgr.IsFreeCnt())
    {
        Touch("darkCrackEnter_");
        diary_.Reach("raid");
        Fight("PopupWorldBossRewards");
    }
}

// Fights in a mode with the five mightiest heroes.
void Regular::Fight(const std::string& result)
{
    player_.WaitFor("gameStartButton_");
    player_.Wait(1);
    // Clears the line-up if it can be cleared, so that the touches below fill an empty one.
    TouchIfOn("removeAllButton_");
    // Favourites gives only the number of heroes; those chosen are the first in the grid. With
    // three heroes, slots 1 to 3 are touched.
    for (size_t number = 1; number <= Favourites().size(); number++) Touch(Format("DeckHeroes/GridSpecialCardSlot_{0}", number));
    Touch("gameStartButton_");
    int seconds = 0;
    // Looks once a second for the result, for 120 seconds at most.
    for (; !player_.Sees(result) && seconds < 120; seconds++) player_.Wait(1);
    Tell(Format("    after {0} s: {1}", seconds, player_.TextOf(result)));
    Touch(result + "/Btn_Ok");
    player_.Wait(2);
}
