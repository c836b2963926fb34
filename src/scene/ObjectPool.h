// Copies of a template that are used again instead of being destroyed: effects, damage texts, flying rewards. A copy whose
// object is inactive is free, so one that switches itself off has returned itself. Copies that somebody destroyed are skipped.
#pragma once

#include "scene/GUtil.Objects.h"

#include <string>
#include <string_view>
#include <vector>

// What both pools of one template share: `T` is a component of the copies, or SceneObject.
template<class T> class CopyPool : public std::vector<Ref<T>>
{
public:
    bool IsTemplate() const { return bool(mGOTemplate); }
    bool MakeTemplate(std::string_view path) { return MakeTemplate(GUtil::NewResourcesLoad(path)); }
    bool MakeTemplate(ObjectOf template_)
    {
        mGOTemplate = Ref<SceneObject>(template_);
        return IsTemplate();
    }

    // Takes a free copy, or makes one; null when it can't be made.
    T* PopPool()
    {
        T* free = nullptr;
        for (size_t i = 0; !free && i < this->size(); i++)
            if (T* copy = (*this)[i].Get(); copy && !GUtil::IsActive(copy)) free = copy;
        if (!free) free = CreatePool(mGOParent, mName, mIsNoSet);
        if (!free) return nullptr;
        ObjectOf(free)->SetLastSibling();
        GUtil::SetActive(free, true);
        return free;
    }
    bool PushPool(const Ref<T>& t) // false when it isn't of this pool, or was destroyed
    {
        const bool isMine = t && std::find(this->begin(), this->end(), t) != this->end();
        if (isMine) GUtil::SetActive(t, false);
        return isMine;
    }
    void PushPool() // all
    {
        for (size_t i = 0; i < this->size(); i++) GUtil::SetActive((*this)[i], false);
    }
    int PopCnt() const
    {
        return int(std::count_if(this->begin(), this->end(), [](const Ref<T>& copy) { return GUtil::IsActive(copy); }));
    }

    void RemovePool(Ref<T> t) // destroys it. By value, since `t` may be an element of this list
    {
        const auto found = std::find(this->begin(), this->end(), t);
        if (found == this->end()) return;
        this->erase(found);
        GUtil::Remove(t);
    }
    void RemovePool()
    {
        for (const Ref<T>& copy : std::exchange(static_cast<std::vector<Ref<T>>&>(*this), {})) GUtil::Remove(copy);
    }

    // One more copy, inactive, named after its place in the pool.
    T* CreatePool(ObjectOf parent, std::string_view sname, bool isNoSet)
    {
        if (!mGOTemplate) return nullptr;
        const std::string name = Format("{0}_{1}", sname.empty() ? mGOTemplate->Name() : sname, this->size());
        T* copy = nullptr;
        if constexpr (std::is_same_v<T, SceneObject>) copy = GUtil::AddChildTemplate(parent, mGOTemplate, name, isNoSet);
        else copy = GUtil::AddChildTemplate<T>(parent, mGOTemplate, name, isNoSet);
        if (!copy) return nullptr;
        GUtil::SetActive(copy, false);
        this->push_back(copy);
        return copy;
    }

protected:
    void Keep(ObjectOf parent, std::string_view sname, bool isNoSet)
    {
        mGOParent = Ref<SceneObject>(parent);
        mName = sname.empty() ? mGOTemplate->Name() : sname;
        mIsNoSet = isNoSet;
    }

    Ref<SceneObject> mGOTemplate, mGOParent;
    bool mIsNoSet = true; // copies keep the template's rotation and scale
    std::string mName;
};

// Of any object: flying pieces of rewards.
class TemplatePool : public CopyPool<SceneObject>
{
public:
    void MakePool(int cnt, ObjectOf parent, std::string_view sname, bool isNoSet); // fills the pool up to `cnt` copies
    SceneObject* GetIndex(int i); // a new copy, still inactive, when there is no such place
};

// Of objects with a component: effects, counters, texts.
template<class T> class ObjectPool : public CopyPool<T>
{
public:
    using CopyPool<T>::MakeTemplate;
    bool MakeTemplate(ObjectOf template_, ObjectOf parent, bool isNoSet)
    {
        this->mGOParent = Ref<SceneObject>(parent);
        this->mIsNoSet = isNoSet;
        return MakeTemplate(template_);
    }
    void MakePool(int cnt, ObjectOf parent, std::string_view sname, bool isNoSet) // `cnt` more, unless there are so many already
    {
        if (!this->mGOTemplate || int(this->size()) >= cnt) return;
        this->Keep(parent, sname, isNoSet);
        for (int i = 0; i < cnt; i++) this->CreatePool(parent, this->mName, isNoSet);
    }
};
