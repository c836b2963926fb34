#include "tools/check/Content.h"

#include "tables/RuleTables.h"
#include "tables/stages/GuideTables.h"
#include "tables/stages/TutorialTypes.h"

namespace
{
void CheckErrors(Content& content)
{
    for (const error_codeData& error : content.Table<error_codeData>())
    {
        const std::string& name = error.error_name_;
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
        if (isMusic != sound.name_.starts_with("bgm_"))
            content.Complain(sound, "index", "music has numbers from 10000 to 19999, and only music");
    }
}

// Every step of every tutorial.
void CheckTutorials(Content& content)
{
    std::map<int, std::set<int>> steps;
    for (const tutorial_viewinfo_tableData& step : content.Table<tutorial_viewinfo_tableData>())
    {
        steps[step.id_].insert(step.step_);
        if (!content.Table<tutorial_info_tableData>().FindTable("id_", step.id_))
            content.Complain(step, "id", "there is no tutorial {0}", step.id_);
        if (step.action_ > int(TutorialAction::Drag))
            content.Complain(step, "action", "nothing points at a place by {0}; write 0 to 3", step.action_);
        if (step.open_dialog_ < 0 || step.open_dialog_ > 2)
            content.Complain(step, "open_dialog", "{0} is no way to open a notice; write 0 to 2", step.open_dialog_);
    }
    for (const tutorial_info_tableData& tutorial : content.Table<tutorial_info_tableData>())
    {
        if (NameOf(TutorialID(tutorial.id_)).empty())
            content.Complain(tutorial, "id", "the program knows no tutorial {0}", tutorial.id_);
        if (tutorial.type_ < 0 || tutorial.type_ > int(TutorialType::UnsequenceGuide))
            content.Complain(tutorial, "type", "{0} is no kind of tutorial; write 0 to 3", tutorial.type_);
        for (int step = 0; step < tutorial.max_step_; step++)
            if (!steps[tutorial.id_].contains(step))
                content.Complain(tutorial, "max_step", "tutorial {0} has no step {1}", tutorial.id_, step);
    }
}
}

void CheckGuides(Content& content)
{
    CheckErrors(content);
    CheckSounds(content);
    CheckTutorials(content);
}
