/*
 * Checks two tables row by row: errors, by their names, codes and restart flag, and sounds, by
 * whether number and name agree on what is music. Findings go into the content's complaints, and
 * the checks go on after each one.
 */
#include "tools/check/Content.h"

#include "rules/packets/ErrorNames.h"
#include "tables/RuleTables.h"

namespace
{
void CheckErrors(Content& content)
{
    const auto& errors = content.Table<error_codeData>();
    for (const std::string_view name : errorNames)
        if (!errors.FindTable("error_name_", name))
            content.Complain(errors.TableName(), "the server refuses with {0}, which has no row", std::string(name));
    for (const error_codeData& error : errors)
    {
        const std::string& name = error.error_name_;
        // Only these names may carry move_start 1, and they must; a new error that restarts the
        // game has to be added here too.
        const bool isRestart = name.ends_with("braskfail") || name.ends_with("snsfail") || name == "session_invalid" ||
            name == "server_failure" || name == "account_lost";
        if (error.error_code_ < 11)
            content.Complain(error, "error_code", "{0} would be taken for a success; codes start at 11", error.error_code_);
        if ((error.move_start_ == 1) != isRestart)
            content.Complain(error, "move_start", "1 starts the game again: right for a lost sign-in, and only then");
    }
}

void CheckSounds(Content& content)
{
    for (const sound_tableData& sound : content.Table<sound_tableData>())
    {
        const bool isMusic = sound.index_ >= 10000 && sound.index_ <= 19999;
        // Complains both ways: for "bgm_" at 500 and for another name at 12000. Both ends of the
        // range count as music.
        if (isMusic != sound.name_.starts_with("bgm_"))
            content.Complain(sound, "index", "music has numbers from 10000 to 19999, and only music");
    }
}
}

void CheckGuides(Content& content)
{
    CheckErrors(content);
    CheckSounds(content);
}
