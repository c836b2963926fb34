/*
 * Picks the stage, price, durations and lesson of a boost out of the rules.
 */
#include "rules/progress/Boost.h"

Boost Boost::Of(eBoost boost, const DataBase& rules)
{
    switch (boost)
    {
    case eBoost::AutoMerge:
        // Filled by position: stage, price, seconds bought, seconds for an advert, lesson.
        return {rules.auto_play_stage, rules.auto_play_dia, rules.auto_play, rules.auto_play_ad, TutorialID::UnlockAutoPlay};
    case eBoost::CardCharge:
        return {rules.charge_speed_stage, rules.charge_speed_dia, rules.charge_speed, rules.charge_speed_ad,
            TutorialID::UnlockCardCharge};
    case eBoost::BattleSpeed:
        return {rules.battle_speed_stage, rules.battle_speed_dia, rules.battle_speed, rules.battle_speed_ad,
            TutorialID::UnlockBattleSpeed};
    // No boost: zeros and an invalid lesson.
    default: return {};
    }
}
