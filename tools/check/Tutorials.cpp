// Every step of every tutorial, and the nodes that they point at.
#include "tools/check/Content.h"

#include "engine/objects/SceneObject.h"
#include "engine/templates/Templates.h"
#include "features/tutorial/PopupGameGuide.h"
#include "features/tutorial/TutorialManager.h"
#include "tables/stages/GuideTables.h"

namespace
{
using StepRow = tutorial_viewinfo_tableData;

// Windows and rows are made while the game runs. They bear the name of their template, rows with a number behind it.
const SceneObject* MadeLater(const Content& content, std::string_view name)
{
    // Cuts the number off the end: "AdventureListItem12" becomes "AdventureListItem". A name
    // without one stays as it is.
    const std::string stem(name.substr(0, name.find_last_not_of("0123456789") + 1));
    // The folders are tried in this order, and the first that has the template wins.
    for (const char* folder : {"Prefabs/2_UI/", "Prefabs/2_UI/Popup/", "Prefabs/2_UI/Page/"})
        if (content.HasTemplate(folder + stem)) return Templates::Original(folder + stem);
    return nullptr;
}

// Follows a path such as "A/B" from node downwards, one name at a time. Where a node has no such
// child, the path may go on in a template that the game would put there later.
void CheckTarget(Content& content, const StepRow& step, const SceneObject* node)
{
    // This search starts within a row of the list, so its path is measured from the row's template
    // and not from the scene.
    if (step.action_token_ == "can_explorer") node = MadeLater(content, "AdventureListItem");
    for (const std::string_view name : Split(step.action_target_node_, '/'))
    {
        // Also ends the walk after a complaint, so a broken path is reported once, at the first
        // name that is missing.
        if (!node) return;
        node = node->Find(name) ? node->Find(name) : MadeLater(content, name);
        if (!node) content.Complain(step, "action_target_node", "there is no {0} at that place", name);
    }
}

// Compares one step with the overlay it will be shown on, whose masks and effects set the limits
// for the numbers in the row.
void CheckStep(Content& content, const StepRow& step, const TutorialManager& overlay)
{
    // A cell of a single character counts as empty, here as well as for action_token below.
    const bool hasTarget = step.action_target_node_.size() >= 2;
    if (!content.Table<tutorial_info_tableData>().FindTable("id_", step.id_))
        content.Complain(step, "id", "there is no tutorial {0}", step.id_);
    // Holes count from 1, and 0 means none, so the size itself is still a good number. Effects
    // below work alike.
    if (step.action_ > int(overlay.mMask.size())) content.Complain(step, "action", "the overlay has no hole {0}", step.action_);
    if (step.effect_index_ > int(overlay.mEffects.size()))
        content.Complain(step, "effect_index", "the overlay has no effect {0}", step.effect_index_);
    if (step.open_dialog_ < 0 || step.open_dialog_ > 2)
        content.Complain(step, "open_dialog", "{0} is no way to open a notice; write 0 to 2", step.open_dialog_);
    if (step.action_token_.size() >= 2 && !TutorialTokenManager::IsToken(step.action_token_))
        content.Complain(step, "action_token", "the program knows no search {0}", step.action_token_);
    if (!hasTarget && (step.action_ > 0 || step.action_token_.size() >= 2))
        content.Complain(step, "action_target_node", "a hole or a search needs a target");
    // Paths of targets begin beside the overlay, at the parent of the node that carries it.
    if (hasTarget) CheckTarget(content, step, overlay.Owner()->Parent());
}

// Compares the topics with the popup that shows them: two pictures among its sprites, and two
// nodes named after the topic with _1 and _2 behind. Without the popup, nothing is compared.
void CheckTopics(Content& content)
{
    const SceneObject* popup = Templates::Original("Prefabs/2_UI/Popup/PopupTutorialGuide_02");
    const PopupGameGuideInfo* pages = popup ? popup->Get<PopupGameGuideInfo>() : nullptr;
    if (!pages) return;
    for (const game_guideData& topic : content.Table<game_guideData>())
    {
        if (!pages->GetGuideSprite(topic.image_01_) || !pages->GetGuideSprite(topic.image_02_))
            content.Complain(topic, "image_01", "a picture of this topic is not among the popup's sprites");
        if (!popup->FindBelow(topic.name_ + "_1") || !popup->FindBelow(topic.name_ + "_2"))
            content.Complain(topic, "name", "a page of this topic has no scene in Prefabs/2_UI/GuideScenes");
    }
}
}

// Needs an open engine, since it looks into built templates; CheckTemplates calls it between
// opening and closing. The tutorials are compared with their steps first, then the steps with the
// scene.
void CheckTutorials(Content& content)
{
    // Gathered beforehand, so that each step can be looked up by tutorial and number, whatever the
    // order of the rows.
    std::set<std::pair<int, int>> steps;
    for (const StepRow& step : content.Table<StepRow>()) steps.emplace(step.id_, step.step_);
    for (const tutorial_info_tableData& tutorial : content.Table<tutorial_info_tableData>())
    {
        if (NameOf(TutorialID(tutorial.id_)).empty())
            content.Complain(tutorial, "id", "the program knows no tutorial {0}", tutorial.id_);
        if (tutorial.type_ < 0 || tutorial.type_ > int(TutorialType::UnsequenceGuide))
            content.Complain(tutorial, "type", "{0} is no kind of tutorial; write 0 to 3", tutorial.type_);
        // Steps count from 0 and max_step is their number: 3 asks for steps 0, 1 and 2, and each
        // gap gets its own complaint.
        for (int step = 0; step < tutorial.max_step_; step++)
            if (!steps.contains({tutorial.id_, step}))
                content.Complain(tutorial, "max_step", "tutorial {0} has no step {1}", tutorial.id_, step);
    }

    // The overlay is taken from the battle scene; without it the steps are not checked, but the
    // topics still are.
    const SceneObject* scene = Templates::Original("Scenes/Battle");
    if (const TutorialManager* overlay = scene ? scene->GetBelow<TutorialManager>() : nullptr)
        for (const StepRow& step : content.Table<StepRow>()) CheckStep(content, step, *overlay);
    CheckTopics(content);
}
