#include "startup/NativeFunctionHelper.h"

#include "engine/objects/SceneObject.h"
#include "engine/system/Platform.h"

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
    Platform::ShowAlert({title, message, {button}, [action](int pressed) {
                             if (pressed == 0 && action) action();
                         }});
}

void NativeFunctionHelper::ShowPopup(const std::string& title, const std::string& message, const std::string& first,
    Action firstAction, const std::string& second, Action secondAction)
{
    Platform::ShowAlert({title, message, {first, second}, [firstAction, secondAction](int pressed) {
                             if (pressed == 0 && firstAction) firstAction();
                             if (pressed == 1 && secondAction) secondAction();
                         }});
}
