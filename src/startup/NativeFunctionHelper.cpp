/*
 * Shows a titled message with one or two buttons on a platform sheet and runs the action that
 * matches the answer. The shorter forms of ShowPopup end in the longest one, which logs the text,
 * opens the sheet and fills in its labels.
 */
#include "startup/NativeFunctionHelper.h"

#include "base/Log.h"
#include "engine/drawing/Text.h"
#include "engine/objects/SceneObject.h"
#include "platform/local/PlatformSheet.h"

COMPONENTS(NativeFunctionHelper)

NativeFunctionHelper& NativeFunctionHelper::sharedInstance()
{
    static Ref<NativeFunctionHelper> instance;
    if (!instance)
    {
        auto* object = new SceneObject("NativeManager");
        object->KeepAcrossScenes();
        instance = object->Add<NativeFunctionHelper>();
    }
    return *instance;
}

void NativeFunctionHelper::ShowPopup(
    const std::string& title, const std::string& message, const std::string& button, Action action)
{
    // The same action is passed twice, so the back key runs it as well; the empty label hides the
    // second button.
    ShowPopup(title, message, button, action, "", action);
}

void NativeFunctionHelper::ShowPopup(const std::string& title, const std::string& message, const std::string& first,
    Action firstAction, const std::string& second, Action secondAction)
{
    LogWarning("{0}: {1}", title, message);
    // [=] copies both actions, since the answer may come after this call has returned.
    PlatformSheet* sheet = PlatformSheet::Show("PlatformAlert", [=](const std::string& word, const std::set<std::string>&) {
        if (const Action& action = word == "first" ? firstAction : secondAction) action(); // the back key counts as the second
    });
    // Without a sheet there are no labels to fill, and the log line above is what remains of the
    // message.
    if (!sheet) return;
    const auto write = [sheet](const char* path, const std::string& words) {
        if (const SceneObject* label = sheet->Owner()->Find(path)) label->Get<Text>()->SetText(words);
    };
    write("Window/Ribbon/Title", title);
    write("Window/Asked/Words", message);
    write("Window/Buttons/First/Label", first);
    write("Window/Buttons/Second/Label", second);
    if (SceneObject* button = sheet->Owner()->FindBelow("Second")) button->SetActive(!second.empty());
}
