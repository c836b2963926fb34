// The bases of the game's managers: components of which one is registered and reached by CameraManager::Instance(). A missing
// one is looked for in the scene, then made.
//
//     GInstance   ends with its scene
//     GSingleton  outlives scenes when it was made here, and is told when the program quits
//     Singleton   as GSingleton, with an Init for one that was made here
//
// Pause, quit and tear-down ask `_isCreated` first, since Instance would make the manager again.
#pragma once

#include "base/Log.h"
#include "base/TypeName.h"
#include "engine/Engine.h"

#include <string>

template<class T> T& NewManager(const std::string& name) { return *(new SceneObject(name))->template Add<T>(); }

// `Base` is the component or screen class that the manager also is.
template<class T, class Base = Component> class GInstance : public Base
{
public:
    static T& Instance()
    {
        if (T* found = mInstance.Get()) return *found;
        mInstance = Engine::FindComponent<T>();
        if (!mInstance) mInstance = &NewManager<T>(std::string(TypeName<T>()));
        mInstance->AwakeSelf();
        return *mInstance;
    }
    static bool _isCreated() { return bool(mInstance); }

    virtual void AwakeSelf() {} // the set-up; may run more than once

    void OnCreated() override
    {
        if (!mInstance) mInstance = static_cast<T*>(this);
        AwakeSelf();
    }
    void OnDestroyed() override { mInstance = nullptr; } // also for a second copy: the next Instance finds the other

protected:
    inline static Ref<T> mInstance;
};

template<class T> class GSingleton : public Component
{
public:
    static T& Instance()
    {
        if (T* found = _inst.Get()) return *found;
        _inst = Engine::FindComponent<T>();
        if (!_inst) _inst = Engine::FindComponent<T>(true);
        if (_inst) return *_inst;
        auto* object = new SceneObject("_Temp_" + std::string(TypeName<T>()));
        object->KeepAcrossScenes();
        _inst = object->template Add<T>();
        return *_inst;
    }
    static bool _isCreated() { return bool(_inst); }

    virtual void AwakeSelf() {}   // once, when it is registered by being created
    virtual void DestroySelf() {} // when the program quits

    void OnCreated() override
    {
        if (_inst) return;
        _inst = static_cast<T*>(this);
        AwakeSelf();
    }
    void OnQuit() override
    {
        if (const Ref<T> registered = _inst) registered->DestroySelf();
        _inst = nullptr;
    }

private:
    inline static Ref<T> _inst;
};

template<class T> class Singleton : public Component
{
public:
    static T& Instance()
    {
        if (T* found = ms_Instance.Get()) return *found;
        ms_Instance = Engine::FindComponent<T>();
        if (ms_Instance) return *ms_Instance;
        ms_Instance = &NewManager<T>(std::string(TypeName<T>()));
        ms_Instance->Init();
        ms_Instance->Owner()->KeepAcrossScenes();
        ms_bInit = true;
        return *ms_Instance;
    }
    static T& GetInstance() { return Instance(); }
    static bool isInit() { return ms_bInit; } // whether it was made here and set up

    virtual void Init() {}

    void ReleaseInstance()
    {
        ms_Instance = nullptr;
        ms_bInit = false;
    }
    void OnDestroyed() override { ReleaseInstance(); }
    void OnQuit() override { ReleaseInstance(); }

private:
    inline static Ref<T> ms_Instance;
    inline static bool ms_bInit = false;
};
