// Helpers for scene objects that forgive a missing one: a question then answers false or none, a change does nothing, and the
// look-ups that are not named Try write a warning. Objects are given as pointers or Refs, of the object or of a component.
#pragma once

#include "base/TypeName.h"
#include "engine/Engine.h"
#include "foundation/GUtil.h"

#include <concepts>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

// Any way to name a scene object, or none.
class ObjectOf
{
public:
    ObjectOf(std::nullptr_t) {}
    ObjectOf(SceneObject* object) : object_(object) {}
    ObjectOf(const Component* component) : object_(component ? component->Owner() : nullptr) {}
    template<class T> ObjectOf(const Ref<T>& ref) : ObjectOf(ref.Get()) {}

    operator SceneObject*() const { return object_; }
    SceneObject* operator->() const { return object_; }

private:
    SceneObject* object_ = nullptr;
};

namespace GUtil
{
template<class T> std::string NameOfType() { return std::string(TypeName<T>()); }

void Warning_NoObj(ObjectOf go, std::string_view objName, std::string_view param0 = ""); // "obj(its name), …"
void Err_NoObj(ObjectOf go, std::string_view objName, std::string_view param0 = "");

// ---- in the whole scene: active objects first; the rest, slowly, with `includeInactive`. "a/b" is a path from the top ----

SceneObject* TryGlobalFindByName(std::string_view name, bool includeInactive);
SceneObject* GlobalFindByName(std::string_view name, bool includeInactive);
SceneObject* TryAllGlobalFindByName(std::string_view strName);

template<class T> T* TryAllGlobalFind() { return Engine::FindComponent<T>(true); }
template<class T> T* TryGlobalFind(bool includeInactive)
{
    T* found = Engine::FindComponent<T>();
    return found || !includeInactive ? found : TryAllGlobalFind<T>();
}
template<class T> T* GlobalFind(bool includeInactive)
{
    T* found = TryGlobalFind<T>(includeInactive);
    if (!found) Warning_NoObj(NameOfType<T>());
    return found;
}
template<class T> T* TryGlobalFindByName(std::string_view name, bool includeInactive)
{
    SceneObject* found = TryGlobalFindByName(name, includeInactive);
    return found ? found->Get<T>() : nullptr;
}
template<class T> T* GlobalFindByName(std::string_view name, bool includeInactive)
{
    T* found = TryGlobalFindByName<T>(name, includeInactive);
    if (!found) Warning_NoObj(NameOfType<T>(), name);
    return found;
}

// ---- below an object, inactive ones included: by a path "a/b" from a direct child, or by name at any depth ----

SceneObject* TryGetChild(ObjectOf parent, std::string_view path);
SceneObject* GetChild(ObjectOf parent, std::string_view path);
SceneObject* GetChild_NoLog(ObjectOf parent, std::string_view path);
SceneObject* TryGetChildByName(ObjectOf parent, std::string_view name); // the parent itself counts
SceneObject* GetChildByName(ObjectOf parent, std::string_view name);
SceneObject* FindChildRecursiveByName(ObjectOf tr, std::string_view name);

template<class T> T* TryGetChild(ObjectOf parent, std::string_view path)
{
    SceneObject* child = TryGetChild(parent, path);
    return child ? child->Get<T>() : nullptr;
}
template<class T>
T* GetChild(ObjectOf parent, std::string_view path) // warns of a missing child, twice, and not of a missing component
{
    if (SceneObject* child = GetChild(parent, path)) return child->Get<T>();
    Warning_NoObj(parent, path);
    return nullptr;
}
template<class T> T* TryGetChildByName(ObjectOf parent, std::string_view name)
{
    SceneObject* child = TryGetChildByName(parent, name);
    return child ? child->Get<T>() : nullptr;
}
template<class T> T* GetChildByName(ObjectOf parent, std::string_view name)
{
    T* found = TryGetChildByName<T>(parent, name);
    if (!found) Warning_NoObj(parent, name);
    return found;
}

// The first component of a type on the parent or below it.
template<class T> T* TryGetChild(ObjectOf parent, std::same_as<bool> auto includeInactive)
{
    return parent ? parent->GetBelow<T>(includeInactive) : nullptr;
}
template<class T> T* GetChild(ObjectOf parent, std::same_as<bool> auto includeInactive)
{
    T* found = TryGetChild<T>(parent, includeInactive);
    if (!found) Warning_NoObj(NameOfType<T>(), "GetChild Fail !!");
    return found;
}
template<class T> T* GetParentCommponent(ObjectOf go) // on the object or above it
{
    T* found = go ? go->GetAbove<T>() : nullptr;
    if (!found) Warning_NoObj(go, "GetParentCommponent()", NameOfType<T>());
    return found;
}

// ---- components ----

template<class T> T* GetOrAddComponent(ObjectOf go) { return go ? go->GetOrAdd<T>() : nullptr; }
template<class T> T* AddComponent(ObjectOf go) // once
{
    if (!go) Warning_NoObj("AddComponent : Object(NULL)");
    return GetOrAddComponent<T>(go);
}
void SetComponentEnable(Component* co, bool bEnable);
void SetColliderEnable(Component* co, bool bEnable); // of the component by which an object is touched

// ---- activity: the object's own flag, and that with all its parents ----

void SetActive(ObjectOf go, bool bActive);
void TrySetActive(ObjectOf go, bool bActive);
void SetActive(ObjectOf parent, std::string_view path, bool bActive);
void SetActiveSwitch(ObjectOf go); // the other way
bool IsActive(ObjectOf go);
bool IsActive(ObjectOf parent, std::string_view path);
bool IsActiveInHierarchy(ObjectOf go);

// ---- layers and parents ----

void SetLayer(ObjectOf go, int layer, bool includeChildren = true);
void SetLayerOnAll(ObjectOf obj, int layer);
void SetLayerOnAllRecursive(ObjectOf obj, int layer);
void SetLayer(ObjectOf go, std::string_view layerName); // "Default" or "UI"; another name is a warning
inline void SetLayerOnAll(ObjectOf obj, std::string_view layerName) { SetLayer(obj, layerName); }
inline void SetLayerOnAllRecursive(ObjectOf obj, std::string_view layerName) { SetLayer(obj, layerName); }
void SetParent(ObjectOf tr, ObjectOf trParent);      // keeps its place relative to the parent, and takes the parent's layer
void SetParentWorld(ObjectOf tr, ObjectOf trParent); // keeps its place in the world

// ---- new objects ----

SceneObject* NewGameObj(ObjectOf parent, std::string_view name);
template<class T> T* NewGameObj(ObjectOf parent, std::string_view name) { return NewGameObj(parent, name)->template Add<T>(); }

// A copy of `template_` under `obj`, at its origin and in its layer; turned and scaled as the template only with `isNoSet`.
SceneObject* AddChildTemplate(ObjectOf obj, ObjectOf template_, std::string_view name, bool isNoSet);
template<class T>
T* AddChildTemplate(ObjectOf obj, ObjectOf template_, std::string_view name, bool isNoSet) // null, and no copy, without a T
{
    return obj && template_ && template_->Get<T>() ? AddChildTemplate(obj, template_, name, isNoSet)->Get<T>() : nullptr;
}

// The template at a resource path; it is there to be copied. None, with a warning, when there is none.
SceneObject* NewResourcesLoad(std::string_view path);
SceneObject* NewResourcesLoad(std::string_view path, std::string_view name);
std::vector<SceneObject*> NewResourcesLoadAll(std::string_view path); // all in a folder

// The same for a component at the root of a template.
template<class T, class... Path> T* NewResourcesLoad(const Path&... path)
{
    const SceneObject* original = NewResourcesLoad(path...);
    T* found = original ? original->Get<T>() : nullptr;
    if (original && !found) Warning_NoObj(original->Name(), NameOfType<T>());
    return found;
}
template<class T> std::vector<T*> NewResourcesLoadAll(std::string_view path)
{
    std::vector<T*> all;
    for (const SceneObject* original : NewResourcesLoadAll(path))
        if (T* found = original->Get<T>()) all.push_back(found);
    return all;
}

// Copies of a template named "name_00", "name_01" ...; none at all when one can't be made.
std::vector<SceneObject*> NewTemplateGameObjs(
    std::string_view templatePath, ObjectOf parent, int nMax, std::string_view wanted, bool (*hasWanted)(const SceneObject&));
template<class T> std::vector<T*> NewTemplateGameObjList(std::string_view templatePath, ObjectOf parent, int nMax)
{
    std::vector<T*> list;
    const auto hasWanted = [](const SceneObject& original) { return original.Get<T>() != nullptr; };
    for (SceneObject* made : NewTemplateGameObjs(templatePath, parent, nMax, TypeName<T>(), hasWanted))
        list.push_back(made->Get<T>());
    return list;
}
template<class T> T* NewTemplateGameObj(std::string_view templatePath, ObjectOf parent)
{
    const std::vector<T*> list = NewTemplateGameObjList<T>(templatePath, parent, 1);
    if (list.empty()) Warning_NoObj(Format("NewTemplateGameObj({0}, {1})", templatePath, 1));
    return list.empty() ? nullptr : list[0];
}

// ---- the end ----

SceneObject* Clear(ObjectOf transform); // everything below it
void Remove(ObjectOf transform);
void Remove(ObjectOf transform, ObjectOf go); // when it is a direct child
void SafeDestroy(ObjectOf go);
void SafeDestroyImmediate(ObjectOf go);
void SafeDestroyChildAll(ObjectOf go);
void SafeDestroyImmediateChildAll(ObjectOf go);

void RunOnChildrenRecursive(ObjectOf go, const std::function<void(SceneObject&)>& action); // on the object first

// ---- folders ----

std::string GetStreamingAssetsPath(); // what was shipped with the app
std::string GetApplicationDataPath(std::string_view filename);
std::string GetFullPathWithoutExtension(std::string_view path);
}
