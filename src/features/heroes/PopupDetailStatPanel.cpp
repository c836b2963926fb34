/*
 * Writes a hero's values into a list of rows that is built on first use and then filled anew for
 * each hero.
 */
#include "features/heroes/PopupDetailStatPanel.h"

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "scene/GUtil.Objects.h"
#include "scene/TextTable.h"
#include "state/DataHero.h"

#include <cmath>

COMPONENTS(PopupDetailStatItem, PopupDetailStatPanel)

void PopupDetailStatItem::SetStatItemInfo(int header, const std::string& value, bool back)
{
    backIamge_->SetEnabled(back);
    TextTable::SetText(headerText_, header);
    valueText_->SetText(value);
}

void PopupDetailStatPanel::UpdateDetailState(const DataHero& hero)
{
    if (itemList_.empty())
        for (auto* row : GUtil::NewTemplateGameObjList<PopupDetailStatItem>(itemResources_, contents_, MAX_STAT_ITEM))
            itemList_.emplace_back(row);

    // Rounds to the nearest whole number before the commas are set, so 1234.6 is shown as 1,235.
    const auto whole = [](float value) { return GUtil::NumberToCommaText(std::llrint(value)); };
    const auto exact = GUtil::NumberToCommaTextF3;
    const std::pair<int, std::string> stats[] = {{410001, whole(hero.Health)}, {410002, whole(hero.Attack)},
        {410003, whole(hero.Defense)}, {410004, exact(hero.CriticalRating)}, {410005, exact(hero.CriticalDamage)},
        {410006, exact(hero.AttackSpeed)}, {410007, exact(hero.MoveSpeed)}};
    // There are seven values for up to MAX_STAT_ITEM rows, so the rows from index 7 on are hidden.
    // A further value needs just an entry in stats, as long as a row is left for it.
    for (size_t i = 0; i < itemList_.size(); i++)
    {
        GUtil::SetActive(itemList_[i], i < std::size(stats));
        if (i < std::size(stats)) itemList_[i]->SetStatItemInfo(stats[i].first, stats[i].second, i % 2 == 0);
    }
}
