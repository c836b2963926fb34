/*
 * Takes over one table row member by member, without checking a value; the row isn't needed
 * afterwards.
 */
#include "rules/shop/AdPopup.h"

#include "tables/stages/GuideTables.h"

AdPopup::AdPopup(const ad_popupData& row)
    : ID(row.id_),
      ResourceName(row.resource_name_),
      SpriteInfo(row.sprite_info_),
      TribeIcon(row.tribe_icon_),
      HeroName(row.hero_name_),
      HeroDescription(row.hero_description_),
      SkillIcon(row.skill_icon_),
      SkillInfoID(row.skill_info_id_)
{
}
