/*
 * Starts and ends the engine's parts, passes quitting and pausing on to the components, logs
 * failures and finds objects by name. Open and Close are paired through isOpen, so a repeated call
 * of either does nothing. News for the components goes through TellAll, which walks the scene from
 * the top and runs each call in Guard, so one failing component doesn't keep the others from
 * hearing it. The flags set here are what the main loop asks to know whether to go on, wait or
 * end.
 */
#include "engine/Engine.h"

#include "engine/Frame.h"
#include "engine/Resources.h"
#include "engine/Touches.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/Looks.h"
#include "engine/drawing/Window.h"
#include "engine/objects/Life.h"
#include "engine/objects/Scenes.h"
#include "engine/system/Audio.h"
#include "engine/system/Errands.h"
#include "engine/system/Network.h"
#include "engine/system/Platform.h"
#include "engine/system/Web.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Touchable.h"

#include "base/Device.h"
#include "base/Log.h"
#include "base/storage/Preferences.h"

namespace
{
bool isOpen = false, isPaused = false, isQuitting = false, isQuitPutOff = false;
}

// ---- start and end -----------------------------------------------------------------------------------------------------

void Engine::Open(const Settings& settings)
{
    if (isOpen) return;
    isOpen = true;
    Device::Current().contentFolder = settings.contentFolder;
    Device::Current().dataFolder = settings.dataFolder;
    Preferences::Open();
    if (!settings.contentFolder.empty()) Resources::Open(settings.contentFolder);
    if (settings.isDrawing) Window::Open(settings.title, settings.width, settings.height, settings.isOffscreen);
    // Without drawing there is no sound either, whatever isSilent says.
    Audio::Open(settings.isSilent || !settings.isDrawing);
}

void Engine::Close()
{
    if (!isOpen) return;
    isOpen = false;
    // Walks a copy, since TopObjects is only a view of the children and Destroy may change them.
    for (SceneObject* object : std::vector(TopObjects().begin(), TopObjects().end())) object->Destroy();
    ContinueRoutines();
    Component::RunDueCalls();
    Tween::StopEverything();
    Scenes::Close();
    Errands::Finish();
    Web::Close();
    Network::Close();
    Platform::Close();
    Templates::Forget();
    Looks::Forget();
    Touching::Forget();
    Touches::Forget();
    Life::FreeBuried();
    Audio::Close();
    Preferences::Finish();
    Window::Close();
    // Back to the initial state, so that a later Open doesn't begin paused or quitting.
    isPaused = isQuitting = isQuitPutOff = false;
    EndFrames();
}

namespace
{
// Tells an object's own components first, then its children. Both lists are copied, because a call
// may add or remove entries. Whether a component is active is asked just before its turn, so an
// earlier call can still switch it off.
template<class Call> void TellAll(SceneObject& object, const Call& call)
{
    for (Component* component : std::vector(object.Components().begin(), object.Components().end()))
        if (component->IsActiveAndEnabled()) Engine::Guard(&object, [&] { call(*component); });
    for (SceneObject* child : std::vector(object.Children().begin(), object.Children().end())) TellAll(*child, call);
}
}

void Engine::Quit()
{
    bool isPutOff = false;
    // Every active component is asked, even after one has refused. One that throws doesn't put
    // quitting off, as the exception leaves before isPutOff is changed.
    TellAll(*SceneObject::Top(), [&](Component& component) { isPutOff |= !component.OnQuitAsked(); });
    // Kept for the main loop, which goes on making frames in the background while quitting is put
    // off.
    isQuitPutOff = isPutOff;
    if (isPutOff || isQuitting) return; // a component that put it off may have been ready at once, and called Quit again
    isQuitting = true;
    TellAll(*SceneObject::Top(), [](Component& component) { component.OnQuit(); });
}

// The flag changes before the components are told, so IsPaused already gives the new answer inside
// OnPaused.
void Engine::Pause(bool isPaused)
{
    ::isPaused = isPaused;
    Audio::SetPaused(Audio::Reason::InTheBack, isPaused);
    TellAll(*SceneObject::Top(), [&](Component& component) { component.OnPaused(isPaused); });
}

void Engine::LeaveAtOnce()
{
    static bool isLeaving = false; // a lost display calls this again when the saving below touches it
    if (!std::exchange(isLeaving, true))
    {
        Pause(true);
        Preferences::Finish();
        Web::WaitForAll();
    }
    // Ends the process without running destructors of static objects, so whatever must be kept has
    // to be saved above.
    std::_Exit(1);
}

bool Engine::IsPaused() { return isPaused; }
bool Engine::IsQuitting() { return isQuitting; }
bool IsQuitPutOff() { return isQuitPutOff; }

// ---- failures ----------------------------------------------------------------------------------------------------------

void Engine::Guard(const SceneObject* object, const std::function<void()>& call)
{
    try
    {
        call();
    }
    catch (...)
    {
        LogFailure(object, std::current_exception());
    }
}

void Engine::LogFailure(const SceneObject* object, std::exception_ptr error)
{
    const std::string where = object ? object->Path() : "a call";
    // Throwing the error again is how its type is found out: a std::exception has a text to log,
    // anything else has none.
    try
    {
        std::rethrow_exception(error);
    }
    catch (const std::exception& failure)
    {
        LogError("{0}: {1}", where, failure.what());
    }
    catch (...)
    {
        LogError("{0}: failed without a reason", where);
    }
}

// ---- finding -----------------------------------------------------------------------------------------------------------

std::span<SceneObject* const> Engine::TopObjects() { return SceneObject::Top()->Children(); }

namespace
{
// Searches depth first: a child, then everything below it, then the next child. An inactive object
// hides its whole branch, so with A/X and B/X and A inactive, the search for X gives the one below
// B.
SceneObject* FindActive(const SceneObject& above, std::string_view name)
{
    for (SceneObject* child : above.Children())
    {
        if (!child->IsActiveInHierarchy()) continue;
        if (child->Name() == name) return child;
        if (SceneObject* found = FindActive(*child, name)) return found;
    }
    return nullptr;
}
}

SceneObject* Engine::Find(std::string_view path)
{
    // A bare name is sought at any depth; with a slash the scene's own path search is used, and
    // its result counts only if it is active.
    if (path.find('/') == std::string_view::npos) return FindActive(*SceneObject::Top(), path);
    SceneObject* found = SceneObject::Top()->Find(path);
    return found && found->IsActiveInHierarchy() ? found : nullptr;
}
