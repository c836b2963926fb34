/*
 * Draws the boss from the first monster of the raid's current wave. With no wave, or no hero to be
 * made from it, the figure stays as it was; name, story and tribe are filled only where a screen
 * has them.
 */
#include "modes/darkcrack/PopupWorldBossInfo.h"

#include "state/DataHero.h"
#include "state/UnitBaseData.h"

COMPONENTS(PopupWorldBossInfo, RaidBossFigure)

void RaidBossFigure::Show()
{
    const std::vector<DataMonster>& wave = UnitBaseData::Instance().mZOrnaDarkCrackMgr.mLstWave;
    const auto boss = wave.empty() ? nullptr : wave.front().MakeHero();
    if (!boss) return;
    if (name_) TextTable::SetText(name_, boss->NameID);
    if (story_) TextTable::SetText(story_, boss->DescID);
    if (tribe_) tribe_->sprite = Sprites::Find("CommonComponentUI", Format("tribe_{0}", NameOf(boss->eTribe)));
    figure_->data = "Skeletons/" + boss->sResourName;
}
