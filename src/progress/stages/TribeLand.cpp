/*
 * Keeps one fixed row of sprite names and text numbers per tribe, and looks the sprites up when
 * asked.
 */
#include "progress/stages/TribeLand.h"

const TribeLand& TribeLand::Of(eTribeType etribe)
{
    // Rows follow the tribe's value, starting at 1. Being static, they outlive the call, so
    // callers may keep the reference.
    static constexpr TribeLand lands[] = {
        {"btnDownGroup01", "upgrade_Stone_01", 230002, 230017, 0, 800027, 230024},
        {"btnDownGroup02", "upgrade_Stone_02", 230003, 230018, 230007, 800029, 230025},
        {"btnDownGroup03", "upgrade_Stone_03", 230004, 230019, 230008, 800031, 230026},
        {"btnDownGroup04", "upgrade_Stone_04", 230005, 230020, 230009, 800033, 230027},
    };
    return lands[IsTribe(etribe) ? int(etribe) - 1 : 0];
}

Sprite TribeLand::ButtonSprite() const { return Sprites::Find("CommonComponentUI", button); }
Sprite TribeLand::StoneSprite() const { return Sprites::Find("CommonComponentUI", stone); }
