// One object of a scene: a name, a place in the tree, a transform and the components that make it do something.
// The tree owns objects and components; everybody else keeps a Ref. Pointers returned here are for use within the call.
#pragma once

#include "engine/objects/Component.h"

#include <span>
#include <string>
#include <string_view>
#include <vector>

class Graphic;

// A UI object is a rectangle between two anchors of its parent. All views of it below show one state.
struct RectTransform
{
    Vector2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
    Vector2 anchoredPosition; // of the pivot, from its place between the anchors
    Vector2 sizeDelta;        // how much larger than the space between the anchors

    // Distances of the lower left and the upper right corner from their anchors.
    Vector2 OffsetMin() const { return anchoredPosition - sizeDelta * pivot; }
    Vector2 OffsetMax() const { return anchoredPosition + sizeDelta * (Vector2{1, 1} - pivot); }
    void SetOffsets(Vector2 min, Vector2 max);
    bool operator==(const RectTransform&) const = default;
};

class SceneObject final : public Object
{
public:
    explicit SceneObject(std::string name = "", SceneObject* parent = nullptr); // without parent: at the top of the scene
    static SceneObject* NewOutsideScene(std::string name);                      // runs no hooks until SetParent brings it in

    // ---- name, layer, activity ----
    const std::string& Name() const { return name_; }
    void SetName(std::string name);
    int Layer() const { return layer_; } // 0 to 31
    void SetLayer(int layer, bool withChildren = false);
    void SetActive(bool isActive);                       // nothing happens when the own flag is so already
    bool IsActive() const { return isActive_; }          // the own flag
    bool IsActiveInHierarchy() const { return isLive_; } // with all parents

    // ---- the tree; order of children is order of drawing ----
    SceneObject* Parent() const { return parent_ == top_ ? nullptr : parent_; }
    void SetParent(SceneObject* parent, bool keepWorldPlace = false); // as the last child; null: the top of the scene
    std::span<SceneObject* const> Children() const { return children_; }
    SceneObject* Child(size_t index) const { return index < children_.size() ? children_[index] : nullptr; }
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void SetFirstSibling() { SetSiblingIndex(0); }
    void SetLastSibling();
    static SceneObject* Top(); // holds all objects without parent; not itself part of the scene

    // Hooks run at once, then the object leaves the tree and every Ref to it reads none; also from within its own call.
    void Destroy();
    // A copy of the whole tree below: registered fields are copied, references inside the tree point into the copy.
    SceneObject* Copy(SceneObject* parent) const;
    void KeepAcrossScenes(); // moves it to the top of the scene, with its children
    bool IsKept() const { return isKept_; }
    void
    ReleaseChildren(); // for the root of a loaded scene: its children go to the top of the tree together, and it is destroyed

    // ---- finding, inactive objects included ----
    SceneObject* Find(std::string_view path) const;                 // "a/b/c" from a direct child; null when absent
    std::vector<SceneObject*> FindAll(std::string_view path) const; // "*" stands for every child, "." for the object itself
    SceneObject* FindBelow(std::string_view name) const;            // depth first, the object itself first
    std::string Path() const;

    // ---- components ----
    Component* Add(const ComponentClass& made);
    template<class T> T* Add() { return static_cast<T*>(Add(ClassOf<T>())); }
    template<class T> T* Get() const; // the first of this class or of one derived from it
    template<class T> T* GetOrAdd()
    {
        T* found = Get<T>();
        return found ? found : Add<T>();
    }
    template<class T> T* GetBelow(bool withInactive = true) const; // itself first, depth first
    template<class T> std::vector<T*> GetAllBelow(bool withInactive = true) const;
    template<class T> T* GetAbove() const; // itself first, then its parents
    std::span<Component* const> Components() const { return components_; }

    // ---- place ----
    Vector3 Position() const { return isRect_ ? RectPosition() : position_; } // relative to the parent
    void SetPosition(Vector3 position);
    float Rotation() const { return rotation_; } // degrees, counter-clockwise
    void SetRotation(float degrees);
    Vector3 Scale() const { return scale_; }
    void SetScale(Vector3 scale);
    const Matrix& World() const // of a UI object: to pixels of the screen
    {
        if (!isPlaced_ || areLayoutsDue_) Update();
        return world_;
    }
    Vector3 WorldPosition() const;
    void SetWorldPosition(Vector3 position);

    // ---- rectangle of a UI object ----
    bool IsRect() const { return isRect_; }
    void MakeRect(); // its position stays
    const RectTransform& GetRect() const { return rect_; }
    void SetRect(const RectTransform& rect);
    Vector2 Size() const;       // always up to date, also before the first layout
    void SetSize(Vector2 size); // keeps the anchors
    Rect LocalRect() const;     // around the pivot
    Rect WorldRect() const;     // the upright box around it, in pixels of the screen

    float Alpha() const { return alpha_; } // of itself and everything below
    void SetAlpha(float alpha);

private:
    friend class Component;
    friend class Life;
    friend class TreeCopy;
    friend class Graphic;
    friend class Drawing;
    friend class Canvas;
    friend class Layout;

    explicit SceneObject(std::nullptr_t) {} // in no tree
    void Join(SceneObject* parent);
    void Leave();
    void Displace(); // its place on the screen and that of all below must be computed again
    void Place() const;
    void Update() const; // computes place and size, after the layouts that are due
    Vector3 RectPosition() const;
    Rect AnchorArea() const; // between the anchors, in the parent's space
    void SetWorld(const Matrix& world);

    inline static SceneObject* top_ = nullptr;
    inline static bool areLayoutsDue_ = false; // set by Layout

    // What each frame looks at comes first, so that it lies together.
    bool isActive_ = true, isLive_ = false, isDying_ = false, isRect_ = false, isKept_ = false;
    bool isCanvas_ = false, hasLayout_ = false;
    mutable bool isPlaced_ = false; // world_, worldZ_ and size_ hold; then the parent's do too
    uint8_t layer_ = 0;
    float alpha_ = 1, rotation_ = 0;
    Graphic* graphic_ = nullptr; // the component that draws it, if any
    SceneObject* parent_ = nullptr;
    Vector3 position_, scale_{1, 1, 1};
    mutable Matrix world_;
    mutable float worldZ_ = 0;
    std::vector<SceneObject*> children_;
    std::vector<Component*> components_;
    mutable Vector2 size_;
    RectTransform rect_;
    std::string name_;
};

template<class T> T* SceneObject::Get() const
{
    for (Component* component : components_)
        if (*component->Class().type == typeid(T)) return static_cast<T*>(component);
    for (Component* component : components_)
        if (T* found = dynamic_cast<T*>(component)) return found;
    return nullptr;
}

template<class T> T* SceneObject::GetBelow(bool withInactive) const
{
    if (!withInactive && !isActive_) return nullptr;
    if (T* found = Get<T>()) return found;
    for (const SceneObject* child : children_)
        if (T* found = child->GetBelow<T>(withInactive)) return found;
    return nullptr;
}

template<class T> std::vector<T*> SceneObject::GetAllBelow(bool withInactive) const
{
    std::vector<T*> all;
    if (!withInactive && !isActive_) return all;
    for (Component* component : components_)
        if (T* found = dynamic_cast<T*>(component)) all.push_back(found);
    for (const SceneObject* child : children_)
        for (T* found : child->GetAllBelow<T>(withInactive)) all.push_back(found);
    return all;
}

template<class T> T* SceneObject::GetAbove() const
{
    for (const SceneObject* object = this; object; object = object->parent_)
        if (T* found = object->Get<T>()) return found;
    return nullptr;
}
