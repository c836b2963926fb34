// References to scene objects and components that know when their target has been destroyed.
#pragma once

#include "engine/Geometry.h"

#include <cstdint>
#include <functional>
#include <stdexcept>
#include <type_traits>

class Object // what a Ref can point at: SceneObject and Component
{
public:
    Object();
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

private:
    template<class T> friend class Ref;
    friend class Life;
    static Object* Find(uint32_t id, uint32_t generation);
    bool Forget(); // makes every Ref to it read none; false when they did already

    uint32_t id_, generation_;
};

struct NoObject : std::runtime_error
{
    NoObject() : std::runtime_error("used a reference that is none") {}
};

// Reads as none from the moment its object is destroyed, wherever it is kept. Two references to one dead object stay equal.
template<class T> class Ref
{
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object)
    {
        if (!object) return;
        id_ = object->id_;
        generation_ = object->generation_;
    }
    template<class U>
    requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) : id_(other.id_), generation_(other.generation_) {}

    T* Get() const { return static_cast<T*>(Object::Find(id_, generation_)); } // null when none
    T* operator->() const
    {
        if (T* object = Get()) return object;
        throw NoObject();
    }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return Object::Find(id_, generation_) != nullptr; }

    // The same object, dead or alive. Compared with null: none, also when dead.
    friend bool operator==(const Ref& a, const Ref& b) { return a.id_ == b.id_ && a.generation_ == b.generation_; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }
    size_t Hash() const { return (size_t(generation_) << 32 | id_) * 0x9E3779B97F4A7C15u; }

private:
    template<class U> friend class Ref;
    uint32_t id_ = 0, generation_ = 0;
};

template<class T> struct std::hash<Ref<T>>
{
    size_t operator()(const Ref<T>& ref) const { return ref.Hash(); }
};

// A call-back that needs its object: it does nothing once that is destroyed. `call` is a closure or an operation of the object,
// and takes either all that the call-back is given or nothing:
//
//     WhileAlive(this, [this](const std::string& reply) { ... })      WhileAlive(this, &PopupMail::Reset)
template<class T, class Call> auto WhileAlive(T* object, Call call)
{
    if constexpr (std::is_member_function_pointer_v<Call>) return WhileAlive(object, std::bind_front(call, object));
    else
        return [alive = Ref<T>(object), call = std::move(call)]<class... Given>(Given&&... given) -> void {
            if (!alive) return;
            if constexpr (std::is_invocable_v<const Call&, Given...>) call(std::forward<Given>(given)...);
            else call();
        };
}

// How templates and copies set a field that refers to an object.
struct RefAccess
{
    Object* (*get)(const void* ref);
    bool (*set)(void* ref, Object* object); // false when the object is of another class
};
template<class T>
inline constexpr RefAccess refAccess{[](const void* ref) -> Object* { return static_cast<const Ref<T>*>(ref)->Get(); },
    [](void* ref, Object* object) {
        T* target = dynamic_cast<T*>(object);
        if (object && !target) return false;
        *static_cast<Ref<T>*>(ref) = target;
        return true;
    }};
template<class T> struct FieldTypeOf<Ref<T>>
{
    static constexpr FieldType Make()
    {
        FieldType type;
        type.kind = FieldType::Reference;
        type.owner = &refAccess<T>;
        type.copy = [](void* to, const void* from) { *static_cast<Ref<T>*>(to) = *static_cast<const Ref<T>*>(from); };
        return type;
    }
};
