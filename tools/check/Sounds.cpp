/*
 * Complains of a sound whose number and name disagree about its being music: 10000 to 19999 goes
 * with "bgm_".
 */
#include "tools/check/Content.h"

#include "tables/RuleTables.h"

void CheckSounds(Content& content)
{
    for (const sound_tableData& sound : content.Table<sound_tableData>())
    {
        const bool isMusic = sound.index_ >= 10000 && sound.index_ <= 19999;
        if (isMusic != sound.name_.starts_with("bgm_"))
            content.Complain(sound, "index", "music has numbers from 10000 to 19999, and only music");
    }
}
