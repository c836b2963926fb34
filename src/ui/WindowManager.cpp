/*
 * Windows are copied from templates, remembered by the last part of their path and handed out
 * again while they are free. A taken window gets a successor under the same name and is marked to
 * go when it closes. Removal has two steps: a window is queued, and the next fixed step forgets
 * and destroys it, so code that still runs in it can finish first.
 */
#include "ui/WindowManager.h"

#include "engine/objects/Canvas.h"
#include "scene/RectTransformExtensions.h"
#include "startup/content/ResourcesLoader.h"

#include <algorithm>

namespace
{
bool IsFree(const SceneObject& object)
{
    const auto* window = object.Get<WindowBehaviour>();
    return !window || !window->IsTaken();
}
}

void WindowManager::StandOnCanvas()
{
    if (!Owner()->IsActiveInHierarchy()) Owner()->SetActive(true);
    if (CurCanvas()) return;
    for (SceneObject* top : Engine::TopObjects())
        if (Canvas* canvas = top->IsKept() ? nullptr : top->GetBelow<Canvas>(false)) // its windows must end with the scene
            return RectTransformExtensions::SetAndStretchToParentSize(Owner(), canvas);
    LogError("{0} finds no canvas in the scene; its windows will not be seen", Owner()->Name());
}

SceneObject* WindowManager::FindOrMake(std::string_view path, SceneObject* parent)
{
    // "Popups/PopupMail" gives "PopupMail", so two templates with the same last part would share
    // one entry.
    const std::string_view key = path.substr(path.rfind('/') + 1); // all of it when there is no "/"
    const auto known = mDicObject.find(key);
    SceneObject* last = known == mDicObject.end() ? nullptr : known->second.Get();
    if (last && IsFree(*last)) return last;
    // The map knows only the latest window of a name; an older one, or one placed by hand, may be
    // free among the children.
    for (SceneObject* child : Owner()->Children())
        if (child->Name() == key && IsFree(*child)) return child;

    const SceneObject* original = ResourcesLoader::FindTemplate(path);
    if (!original) return nullptr;
    // `last` is not free here, which IsFree says only of objects with a WindowBehaviour, so the
    // pointer holds.
    if (last) last->Get<WindowBehaviour>()->Retire();
    SceneObject* made = original->Copy(parent);
    made->SetName(std::string(key));
    made->SetFirstSibling();
    made->SetActive(false);
    mDicObject[std::string(key)] = made;
    return made;
}

void WindowManager::Register(SceneObject& window)
{
    window.SetActive(true); // so that it wakes
    window.SetActive(false);
    mDicObject[window.Name()] = &window;
}

void WindowManager::Measure(SceneObject& window, WindowInfo& info)
{
    if (const SceneObject* canvas = CurCanvas()) window.SetLayer(canvas->Layer(), true);
    if (info.size != Vector2{}) window.SetSize(info.size);
    info.size = window.Size();
    if (info.pos == Vector2{})
    {
        info.pos = window.GetRect().anchoredPosition;
        return;
    }
    // Of a window larger than the screen, the lower left corner is seen.
    const Vector2 room = (ReferenceResolution() - info.size) * 0.5f;
    // At a width of 1080, a window of 800 has room 140, so x = 300 becomes 140. One of 1200 has
    // room -60 and lands at 60, its left edge at 60 - 600 = -540. The outer max decides this;
    // swapping it with min would show the other corner.
    info.pos = {std::max(-room.x, std::min(room.x, info.pos.x)), std::max(-room.y, std::min(room.y, info.pos.y))};
}

void WindowManager::RemoveObject(SceneObject& window)
{
    window.Get<WindowBehaviour>()->Take(); // before its opener hears of it, who may open it anew
    RemoveObjectNoMove(&window);
    window.Get<WindowBehaviour>()->End();
}

void WindowManager::RemoveObjectNoMove(ObjectOf window)
{
    if (window && std::ranges::find(mLstRemove, Ref(window.operator SceneObject*())) == mLstRemove.end())
        mLstRemove.emplace_back(window);
}

void WindowManager::OnFixedStep()
{
    // The list is emptied first, so a window queued during a Destroy waits for the next step.
    for (const auto& window : std::exchange(mLstRemove, {}))
    {
        if (!window) continue;
        // Compares the object and not the name, so a successor keeps its entry.
        std::erase_if(mDicObject, [&](const auto& known) { return known.second == window; });
        window->Destroy();
    }
}

Vector2 WindowManager::GetCanvasSize()
{
    const SceneObject* canvas = CurCanvas();
    return canvas ? canvas->Size() : Vector2{DEFAULT_WIDTH, DEFAULT_HEIGHT};
}
