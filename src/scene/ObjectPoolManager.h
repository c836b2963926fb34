// Copies of many templates under keys: unit displays by hero id, effects by template name. Whoever finds no free copy makes
// one and adds it. Free copies stand before the used ones among the children of their parent.
#pragma once

#include "base/DateTime.h"
#include "collections/DictionaryOfLists.h"
#include "scene/GUtil.Objects.h"
#include "scene/Instance.h"

#include <optional>
#include <vector>

template<class T1, class T2> class ObjectPoolManager : public DictionaryOfLists<T1, Ref<T2>>
{
public:
    using Sought = typename DictionaryOfLists<T1, Ref<T2>>::Sought;

    bool PopPool(Sought key, Ref<T2>& item) // false when none is free
    {
        item = nullptr;
        if (const std::vector<Ref<T2>>* items = this->Find(key))
            for (size_t i = 0; !item && i < items->size(); i++)
                if ((*items)[i] && !GUtil::IsActive((*items)[i])) item = (*items)[i];
        if (!item) return false;
        mDicPushTime.Remove(item);
        ObjectOf(item)->SetLastSibling();
        GUtil::SetActive(item, true);
        return true;
    }

    bool PushPool(const Ref<T2>& item) // false when it isn't in the pool
    {
        if (!item || !this->Exists(item)) return false;
        ObjectOf(item)->SetFirstSibling();
        GiveBack(item);
        return true;
    }
    void PushPool(Sought key)
    {
        if (const std::vector<Ref<T2>>* items = this->Find(key))
            for (const Ref<T2>& item : std::vector(*items)) PushPool(item);
    }
    void PushPool() // all; they keep their places
    {
        for (const Ref<T2>& item : All()) GiveBack(item);
    }

    bool RemovePool(Ref<T2> item) // forgets it; its object stays. By value, since `item` may be an element of the pool
    {
        mDicPushTime.Remove(item);
        if (!item) return false;
        for (auto& [key, items] : *this)
        {
            if (std::erase(items, item) == 0) continue;
            if (items.empty()) this->Remove(T1(key));
            return true;
        }
        return false;
    }
    void RemovePool() // destroys all
    {
        const std::vector<Ref<T2>> items = All();
        this->Clear();
        mDicPushTime.Clear();
        for (const Ref<T2>& item : items) GUtil::Remove(item);
    }
    std::vector<Ref<T2>> RemoveTime(double difftime) // forgets, and returns, what has been free for more than so many seconds
    {
        std::vector<Ref<T2>> old;
        for (const auto& [item, time] : mDicPushTime)
            if (Clock::UtcNow().SecondsSince(time) > difftime) old.push_back(item);
        for (const Ref<T2>& item : old) RemovePool(item);
        return old;
    }

private:
    void GiveBack(const Ref<T2>& item)
    {
        if (!item) return;
        mDicPushTime[item] = Clock::UtcNow();
        GUtil::SetActive(item, false);
    }
    std::vector<Ref<T2>> All() const
    {
        std::vector<Ref<T2>> all;
        for (const auto& [key, items] : *this) all.insert(all.end(), items.begin(), items.end());
        return all;
    }

    OrderedMap<Ref<T2>, DateTime> mDicPushTime;
};

// The scene's own pool, which takes a copy of any template and knows which are in use.
template<class T> class ObjectPoolInstance : public GInstance<ObjectPoolInstance<T>>
{
public:
    void AwakeSelf() override { Create_Obj(); }
    virtual void Create_Obj()
    {
        if (mGo) return;
        mGo = this->Owner();
        mGOParent = mGo;
    }
    virtual void SetParent(ObjectOf parent) { mGOParent = Ref<SceneObject>(parent); }

    // A copy at a place in the world. What `param` means is for the pools that derive from this one.
    virtual T* PopPool(ObjectOf template_, Vector3 pos, std::optional<float> param = {})
    {
        (void)param;
        if (!template_) return nullptr;
        Ref<T> item;
        if (mOPMTimeObjectPool.PopPool(template_->Name(), item))
        {
            if (mGOParent) ObjectOf(item)->SetParent(mGOParent.Get());
        }
        else
        {
            item = GUtil::AddChildTemplate<T>(mGOParent ? mGOParent : this->Owner(), template_, template_->Name(), false);
            if (!item) return nullptr;
            mOPMTimeObjectPool.Add(template_->Name(), item);
            GUtil::SetActive(item, true);
        }
        SceneObject* object = ObjectOf(item);
        object->SetLastSibling();
        object->SetRotation(0);
        object->SetScale({1, 1, 1});
        object->SetWorldPosition(pos);
        mLstObjectPool.push_back(item);
        return item.Get();
    }
    virtual void PushPool(Ref<T> item)
    {
        const bool isPooled = mOPMTimeObjectPool.PushPool(item);
        if (std::erase(mLstObjectPool, item) > 0 && !isPooled) GUtil::SafeDestroy(item);
    }
    virtual void PushPool() // destroys what is in use
    {
        mOPMTimeObjectPool.PushPool();
        for (const Ref<T>& item : std::exchange(mLstObjectPool, {}))
            if (mOPMTimeObjectPool.Exists(item)) GUtil::SafeDestroy(item);
    }

protected:
    Ref<SceneObject> mGo, mGOParent;
    std::vector<Ref<T>> mLstObjectPool; // in use
    ObjectPoolManager<std::string, T> mOPMTimeObjectPool;
};
