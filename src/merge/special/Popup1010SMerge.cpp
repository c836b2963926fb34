/*
 * Opens the question before a merge, with a template of its own while the MergeSpecialHero lesson
 * runs, and writes the odds from the special chance table into its texts.
 */
#include "merge/special/Popup1010SMerge.h"

#include "engine/drawing/Text.h"
#include "features/tutorial/TutorialManager.h"
#include "tables/JsonTableMgr.h"
#include "tables/heroes/HeroTables.h"
#include "ui/popups/PopupManager.h"

#include <algorithm>

COMPONENTS(Popup1010SMerge)

void PopupManager::ShowPopup1010SMerge(Answer closed)
{
    const bool isTaught = TutorialManager::IsRunning(TutorialID::MergeSpecialHero);
    Open<Popup1010SMerge>(
        isTaught ? "Popup_tuto_Smerge" : "Popup1010Smerge", Still(std::move(closed)), &Popup1010SMerge::SetProbabilityText);
}

void Popup1010SMerge::SetProbabilityText()
{
    constexpr size_t Grades = 3;
    // Either all nine texts are there or none is written.
    if (mProbabilityText.size() < 3 * Grades || std::ranges::any_of(mProbabilityText, std::logical_not())) return;
    const auto& table = JsonTableMgr::Instance().SpecialChanceTable();
    for (size_t grade = 0; grade < Grades && int(grade) < table.GetTotal(); grade++)
    {
        const auto& row = table.Get(int(grade));
        const float chances[] = {row.chance_01_, row.chance_02_, row.chance_03_};
        // Table rows are grades and columns are shining cards, while the texts run the other way
        // round: grade 2 with one shining card is text 3 * 1 + 2 = 5. A chance of 0.25 reads 25%.
        for (size_t shining = 0; shining < std::size(chances); shining++)
            mProbabilityText[Grades * shining + grade]->SetText(Format("{0}%", chances[shining] * 100));
    }
}
