/*
 * Turns a token into the scene object a tutorial step should point at, by running one of the
 * searches listed in tokenMap. GetNode checks its arguments, picks the function by token and hands
 * it the parent of `trans` and the path; the searches share this signature, though some need
 * neither argument. They read the present state of the game and keep nothing between calls, so the
 * answer can change from one call to the next.
 */
#include "features/tutorial/TutorialTokenManager.h"

#include "base/Reversed.h"
#include "engine/widgets/Button.h"
#include "features/heroes/ExplorationItem.h"
#include "merge/board/Tab_MergePanel.h"
#include "merge/special/SpecialMergeCardItem.h"
#include "modes/catacomb/PageCatacomb.h"
#include "modes/dispatch/PageAdventureItem.h"
#include "modes/dispatch/PageHeroAdventure.h"
#include "rules/merge/CardCreateInformation.h"
#include "ui/main/MainMenuManager.h"
#include "ui/main/OpenScreen.h"
#include "ui/main/TabManager.h"

#include <algorithm>
#include <map>

namespace
{
SceneObject* FindSpecialSlot(const SceneObject& canvas, const std::string& path)
{
    return MainMenuManager::Instance().IsEmptySlot() ? canvas.Find(path) : nullptr;
}

// The path lacks the slot's number.
SceneObject* FindGiftCard(const SceneObject& canvas, const std::string& path)
{
    const int index = TabManager::Board()->GetEventCardIndex();
    // The index counts from 0 and the names from 1: index 2 completes "Slot_" to "Slot_3". A
    // negative index must stop here, as -1 would ask for number 0.
    return index < 0 ? nullptr : canvas.Find(path + std::to_string(index + 1));
}

SceneObject* FindGradeUp(const SceneObject& canvas, const std::string& path)
{
    const SceneObject* list = canvas.Find(path);
    if (!list) return nullptr;
    const auto items = list->GetAllBelow<SpecialMergeCardItem>();
    // Walks from the end, so of several heroes that can be raised the last in the list wins.
    for (const SpecialMergeCardItem* item : Reversed(items))
        if (const auto& card = item->GetCardInformation();
            card && card->dataHero_ && card->IsUpgradeCardCount() && !card->IsMaxUpgrade())
            return item->Owner();
    return nullptr;
}

// The path leads into the slot with the number 0; the others differ by that digit.
SceneObject* CanTaming(const SceneObject& canvas, const std::string& firstPath)
{
    for (const char slot : {'0', '1', '2', '3'})
    {
        std::string path = firstPath;
        // Replaces every '0' in the path, so the slot's digit must be the only one: "Row_0/Button"
        // becomes "Row_2/Button", but "Row_0/Button10" would become "Row_2/Button12".
        std::ranges::replace(path, '0', slot);
        SceneObject* button = canvas.Find(path);
        const ExplorationItem* item = button ? button->GetAbove<ExplorationItem>() : nullptr;
        if (item && item->IsEnableHeroTaming()) return button;
    }
    return nullptr;
}

// The path leads from the row to its button to send heroes.
SceneObject* CanExplorer(const SceneObject&, const std::string& path)
{
    const PageHeroAdventure* page = OpenScreen<PageHeroAdventure>();
    const PageAdventureItem* row = page ? page->CanAcceptableItem() : nullptr;
    // The page has chosen the row, so the path is followed from there and not from the canvas.
    return row ? row->Owner()->Find(path) : nullptr;
}

SceneObject* CanCatacomb(const SceneObject&, const std::string&)
{
    const PageCatacomb* page = OpenScreen<PageCatacomb>();
    const Button* door = page ? page->CanAcceptableItem() : nullptr;
    return door ? door->Owner() : nullptr;
}

SceneObject* CanDarkCrack(const SceneObject&, const std::string&) { return nullptr; }

const std::map<std::string_view, SceneObject* (*)(const SceneObject&, const std::string&)> tokenMap = {
    {"find_specialslot", FindSpecialSlot},
    {"find_gift_card", FindGiftCard},
    {"find_grade_up", FindGradeUp},
    {"can_taming", CanTaming},
    {"can_explorer", CanExplorer},
    {"can_cantacom", CanCatacomb},
    {"can_darkcrack", CanDarkCrack},
};
}

bool TutorialTokenManager::IsToken(std::string_view token) { return tokenMap.contains(token); }

SceneObject* TutorialTokenManager::GetNode(
    std::string_view token, const std::string& targetNodeName, const SceneObject* trans) const
{
    // The token is tested before the lookup because at() throws std::out_of_range for an unknown
    // one.
    if (!trans || !trans->Parent() || !IsToken(token)) return nullptr;
    return tokenMap.at(token)(*trans->Parent(), targetNodeName);
}
