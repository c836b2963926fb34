/*
 * Carries out the helpers that accept a missing object. ObjectOf first turns a Ref, a component or
 * null into one plain pointer, so a single null test in each helper covers them all. Look-ups come
 * in pairs, a silent search and a wrapper that reports its miss. New objects are copies of
 * templates that are then placed, named and given a layer. Removal and recursive walks go over a
 * copied list of Refs, because the code they set off may destroy objects or change the children
 * meanwhile.
 */
#include "scene/GUtil.Objects.h"

#include "base/Device.h"
#include "base/Log.h"
#include "engine/templates/Templates.h"

#include <filesystem>

namespace GUtil
{
namespace
{
std::string Name(ObjectOf go) { return go ? go->Name() : std::string(KEY_NULL_TEXT); }
// "SetLayer()" and "Water" give "SetLayer() : Water"; without a second part there is no colon.
std::string Joined(std::string_view objName, std::string_view param0)
{
    return std::string(objName) + (param0.empty() ? "" : " : ") + std::string(param0);
}
}

void Warning_NoObj(ObjectOf go, std::string_view objName, std::string_view param0)
{
    // Both arguments are strings by now, so this picks the overload for text and doesn't call
    // itself.
    Warning_NoObj(Name(go), Joined(objName, param0));
}
void Err_NoObj(ObjectOf go, std::string_view objName, std::string_view param0) { Err_NoObj(Name(go), Joined(objName, param0)); }

// ---- finding ----

SceneObject* TryGlobalFindByName(std::string_view name, bool includeInactive)
{
    if (name.empty()) return nullptr;
    SceneObject* found = Engine::Find(name);
    // The walk through the whole scene is left for a miss, and then only when inactive objects are
    // wanted.
    return found || !includeInactive ? found : TryAllGlobalFindByName(name);
}

SceneObject* GlobalFindByName(std::string_view name, bool includeInactive)
{
    SceneObject* found = TryGlobalFindByName(name, includeInactive);
    if (!found) Warning_NoObj(name);
    return found;
}

SceneObject* TryAllGlobalFindByName(std::string_view strName)
{
    // Two rounds over the top objects, so that a match below an active one wins over a match below
    // an inactive one, whatever their order.
    for (const bool isActive : {true, false})
        for (SceneObject* top : Engine::TopObjects())
            if (SceneObject* found = top->IsActive() == isActive ? top->FindBelow(strName) : nullptr) return found;
    return nullptr;
}

SceneObject* TryGetChild(ObjectOf parent, std::string_view path)
{
    // An empty path counts as a miss and doesn't mean the parent itself.
    return parent && !path.empty() ? parent->Find(path) : nullptr;
}
SceneObject* GetChild_NoLog(ObjectOf parent, std::string_view path) { return TryGetChild(parent, path); }

SceneObject* GetChild(ObjectOf parent, std::string_view path)
{
    SceneObject* child = TryGetChild(parent, path);
    if (!child) Warning_NoObj(parent, path);
    return child;
}

SceneObject* TryGetChildByName(ObjectOf parent, std::string_view name) { return parent ? parent->FindBelow(name) : nullptr; }
SceneObject* FindChildRecursiveByName(ObjectOf tr, std::string_view name) { return TryGetChildByName(tr, name); }

SceneObject* GetChildByName(ObjectOf parent, std::string_view name)
{
    SceneObject* child = TryGetChildByName(parent, name);
    if (!child) Warning_NoObj(parent, name);
    return child;
}

// ---- changing ----

void SetColliderEnable(Component* co, bool bEnable)
{
    // A missing collider is reported, whereas SetComponentEnable passes over a missing component
    // in silence.
    if (co) co->SetEnabled(bEnable);
    else Warning_NoObj("SetColliderEnable(Collider =>NULL)");
}

void SetComponentEnable(Component* co, bool bEnable)
{
    if (co) co->SetEnabled(bEnable);
}

void SetActive(ObjectOf go, bool bActive)
{
    if (go) go->SetActive(bActive);
}

void TrySetActive(ObjectOf go, bool bActive) { SetActive(go, bActive); }
// A wrong path gets its warning from GetChild; the null it returns then changes nothing.
void SetActive(ObjectOf parent, std::string_view path, bool bActive) { SetActive(GetChild(parent, path), bActive); }

void SetActiveSwitch(ObjectOf go)
{
    // Turns over the object's own flag: below an inactive parent, an object that is on itself gets
    // switched off, though it wasn't visible.
    if (go) go->SetActive(!go->IsActive());
    else Warning_NoObj(go, "no_name");
}

bool IsActive(ObjectOf go) { return go && go->IsActive(); }
// No parent is a plain false, but a parent without such a child is also worth a warning.
bool IsActive(ObjectOf parent, std::string_view path) { return parent && IsActive(GetChild(parent, path)); }
bool IsActiveInHierarchy(ObjectOf go) { return go && go->IsActiveInHierarchy(); }

void SetLayer(ObjectOf go, int layer, bool includeChildren)
{
    if (go) go->SetLayer(layer, includeChildren);
}

void SetLayer(ObjectOf go, std::string_view layerName)
{
    // The two names stand for layers 0 and 5, and the children follow by default. Any other name
    // leaves the layer as it was.
    if (layerName == "Default") SetLayer(go, 0);
    else if (layerName == "UI") SetLayer(go, 5);
    else Warning_NoObj(go, "SetLayer()", layerName);
}

void SetLayerOnAll(ObjectOf obj, int layer) { SetLayer(obj, layer); }
void SetLayerOnAllRecursive(ObjectOf obj, int layer) { SetLayer(obj, layer); }

namespace
{
void Move(ObjectOf tr, ObjectOf trParent, bool keepsWorldPlace)
{
    if (!tr) return;
    tr->SetParent(trParent, keepsWorldPlace);
    // The whole branch takes the new parent's layer, not just its root. An object moved to the top
    // keeps the layer it had.
    if (trParent) tr->SetLayer(trParent->Layer(), true);
}
}

void SetParent(ObjectOf tr, ObjectOf trParent) { Move(tr, trParent, false); }
void SetParentWorld(ObjectOf tr, ObjectOf trParent) { Move(tr, trParent, true); }

// ---- new objects ----

SceneObject* NewGameObj(ObjectOf parent, std::string_view name)
{
    auto* made = new SceneObject(std::string(name), parent);
    if (parent) made->SetLayer(parent->Layer());
    return made;
}

SceneObject* AddChildTemplate(ObjectOf obj, ObjectOf template_, std::string_view name, bool isNoSet)
{
    if (!template_) return nullptr;
    SceneObject* made = template_->Copy(obj);
    // Without a parent the copy is returned as Copy made it: `name` isn't applied, and place and
    // turn aren't reset.
    if (!obj) return made;
    // The position is reset even with `isNoSet`, which spares just rotation and scale.
    made->SetPosition({});
    if (!isNoSet) made->SetRotation(0);
    if (!isNoSet) made->SetScale({1, 1, 1});
    made->SetLayer(obj->Layer());
    made->SetName(std::string(name));
    return made;
}

SceneObject* NewResourcesLoad(std::string_view path)
{
    SceneObject* found = Templates::Original(path);
    if (!found) Warning_NoObj(path, NameOfType<SceneObject>());
    return found;
}

SceneObject* NewResourcesLoad(std::string_view path, std::string_view name)
{
    // `name` has to be relative: the path operator drops everything before an absolute one.
    return NewResourcesLoad((std::filesystem::path(path) / name).string());
}

std::vector<SceneObject*> NewResourcesLoadAll(std::string_view path)
{
    std::vector<SceneObject*> all;
    for (const std::string& found : Templates::Below(path)) all.push_back(Templates::Original(found));
    return all;
}

// The check for the wanted component comes in as a function pointer, so this body needs no
// template and can stay out of the header.
std::vector<SceneObject*> NewTemplateGameObjs(
    std::string_view templatePath, ObjectOf parent, int nMax, std::string_view wanted, bool (*hasWanted)(const SceneObject&))
{
    std::vector<SceneObject*> list;
    // With no copies asked for or no path, nothing is loaded; the loop is skipped and the warning
    // at the end tells of it.
    const SceneObject* original = nMax > 0 && !templatePath.empty() ? NewResourcesLoad(templatePath) : nullptr;
    // Tested on the template before the first copy, so a wrong template leaves no useless objects
    // in the scene.
    if (original && !hasWanted(*original))
    {
        LogError("No Template Component:{0}", wanted);
        original = nullptr;
    }
    for (int i = 0; original && i < nMax; i++)
    {
        SceneObject* made = list.emplace_back(original->Copy(parent));
        // Two digits at least: the copies of "Slot" are "Slot_00", "Slot_01" and so on.
        made->SetName(Format("{0}_{1:00}", original->Name(), i));
        made->SetPosition({});
        made->SetRotation(0);
    }
    if (list.empty()) Warning_NoObj(Format("NewTemplateGameObjList({0}, {1})", templatePath, nMax));
    return list;
}

// ---- the end ----

namespace
{
// Refs rather than pointers, so that a child destroyed during the walk reads as null instead of
// dangling.
std::vector<Ref<SceneObject>> ChildrenOf(ObjectOf go) // a copy, since the list may change while it is walked
{
    if (!go) return {};
    return {go->Children().begin(), go->Children().end()};
}
}

SceneObject* Clear(ObjectOf transform)
{
    for (const Ref<SceneObject>& child : ChildrenOf(transform))
    {
        // Clearing an earlier child may have ended this one too.
        if (!child) continue;
        if (!child->IsActiveInHierarchy()) child->SetActive(true); // its components hear of being created, and then of the end
        // Goes down before destroying, so the deepest objects end first and each one still has its
        // parent at that time.
        Clear(child);
        SafeDestroy(child);
    }
    // Handing the object back lets Remove empty and destroy it in one expression.
    return transform;
}

void Remove(ObjectOf transform) { SafeDestroy(Clear(transform)); }

void Remove(ObjectOf transform, ObjectOf go)
{
    // An object that sits deeper, or elsewhere, is left alone without a warning.
    if (transform && go && go->Parent() == transform) Remove(go);
}

void SafeDestroy(ObjectOf go)
{
    if (go) go->Destroy();
}

// The immediate variants differ in name alone: they take the same way as the others, so callers
// can't count on another timing.
void SafeDestroyImmediate(ObjectOf go) { SafeDestroy(go); }
void SafeDestroyImmediateChildAll(ObjectOf go) { SafeDestroyChildAll(go); }

void SafeDestroyChildAll(ObjectOf go)
{
    // Unlike Clear, this doesn't wake inactive children before they are destroyed.
    for (const Ref<SceneObject>& child : ChildrenOf(go)) SafeDestroy(child);
}

void RunOnChildrenRecursive(ObjectOf go, const std::function<void(SceneObject&)>& action)
{
    if (!go) return;
    // The action may destroy the object. The Ref then turns null and ChildrenOf gives an empty
    // list, where `go` would dangle.
    const Ref<SceneObject> alive(go);
    action(*go);
    // The children are listed after the action has run, so those it added are visited as well.
    for (const Ref<SceneObject>& child : ChildrenOf(alive)) RunOnChildrenRecursive(child, action);
}

// ---- folders ----

std::string GetStreamingAssetsPath() { return Device::Current().contentFolder; }
std::string GetApplicationDataPath(std::string_view filename)
{
    return (std::filesystem::path(Device::Current().dataFolder) / filename).string();
}
std::string GetFullPathWithoutExtension(std::string_view path)
{
    // Just the last extension goes, and the folders stay: "a/b.tar.gz" becomes "a/b.tar".
    return std::filesystem::path(path).replace_extension().string();
}
}
