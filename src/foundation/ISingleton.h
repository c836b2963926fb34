// The base of a plain object that exists once, such as the player's state: DataUserMgr::Instance(). It is made when it is
// first asked for and lives as long as the program.
#pragma once

#include <atomic>
#include <mutex>

template<class T> class ISingleton
{
public:
    static T& Instance()
    {
        if (T* made = instance.load(std::memory_order_acquire)) return *made;
        const std::lock_guard guard(padlock);
        if (!instance.load())
        {
            T* made = new T;
            instance.store(made); // first, since Init may ask for the instance
            made->Init();
        }
        return *instance.load();
    }

    virtual ~ISingleton() = default;
    virtual void Init() {} // once; the instance stays when it throws

private:
    inline static std::atomic<T*> instance = nullptr;
    inline static std::recursive_mutex padlock;
};
