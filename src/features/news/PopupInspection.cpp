/*
 * Opens the maintenance notice with its period and answers true when its button is pressed. The
 * same popup serves the start of the app and a running game, which differ in the button's words.
 */
#include "features/news/PopupInspection.h"

#include "engine/drawing/Text.h"
#include "features/tutorial/TutorialManager.h"
#include "scene/TextTable.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(PopupInspection)

void PopupInspection::ShowPopupInspection(
    bool isappstart, const std::string& start, const std::string& end, std::function<void(bool)> closed)
{
    PopupInfo info = PopupManager::Usual(std::move(closed));
    info.show = SHOW_STACKTOPMOST;
    PopupManager::Instance().Open<PopupInspection>(
        "PopupInspection", std::move(info), [&](PopupInspection& popup) { popup.Init(isappstart, start, end); });
}

void PopupInspection::Init(bool isappstart, const std::string& start, const std::string& end)
{
    TextTable::SetText(Txt_Period, 700076, {Text::Plain(start), Text::Plain(end)});
    TextTable::SetText(Txt_Button, isappstart ? 700048 : 700077);
}

void PopupInspection::OnClickAppRetry()
{
    // Asks whether the manager exists first, so that without a tutorial there is nothing to
    // restart.
    if (TutorialManager::_isCreated()) TutorialManager::Instance().Restart();
    Answer(true);
}
