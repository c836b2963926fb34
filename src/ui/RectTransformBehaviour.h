// The base of all that has code on the interface: popups, pages, panels, markers, tips. It knows the canvas it stands on and
// where it lies beside and inside other elements. Positions are canvas units, from the anchors; screen points are pixels.
#pragma once

#include "foundation/Direct.h"
#include "scene/GUtil.Objects.h"
#include "scene/Instance.h"

class Camera;

class RectTransformBehaviour : public Component
{
public:
    virtual std::string Title() const { return ""; }
    virtual void Title(const std::string&) {}
    virtual void Reset() {}     // draws what the player's state gives; the data of the screen itself may not have come yet
    virtual void InitReset() {} // of a tab: the cards have been rebuilt
    virtual void Disable() {}

    // Runs OnFirstUse once. Operations that others may call before the element was ever shown begin with it.
    void Create_Obj();
    void OnCreated() override { Create_Obj(); }

    // ---- the canvas; none and (0, 0) without one ----

    SceneObject* CachedRectTransform() const { return Owner(); }
    SceneObject* CurCanvas();
    SceneObject* CanvasRectTransform() { return CurCanvas(); }
    Vector2 ReferenceResolution();
    const Camera* CurCamera() const;

    // ---- size and place ----

    Vector2 Size() const { return Owner()->Size(); }
    void SetSize(Vector2 size) { Owner()->SetSize(size); }
    void SetPosition(Vector2 position);
    void SetWorldPosition(Vector3 worldpos); // where the main camera shows that point of the world
    void SetRect(float left, float top, float right, float bottom);
    Vector2 ChildIncludeArea() const; // of the box around its visible children, each measured within its own parent

    // The anchors and the pivot together.
    void topLeft() { SetAnchor({0, 1}); }
    void topMiddle() { SetAnchor({0.5f, 1}); }
    void topRight() { SetAnchor({1, 1}); }
    void middleLeft() { SetAnchor({0, 0.5f}); }
    void middle() { SetAnchor({0.5f, 0.5f}); }
    void middleRight() { SetAnchor({1, 0.5f}); }
    void bottomLeft() { SetAnchor({0, 0}); }
    void bottomMiddle() { SetAnchor({0.5f, 0}); }
    void bottomRight() { SetAnchor({1, 0}); }

    // ---- the place beside `target`, touching it at that side, or inside it at that side. None: the target's own. The Local
    // forms count from the middle: the last one says where a child lies inside this element ----

    Vector2 RectTransformToDirectPos(ObjectOf target, eDirect direct);
    Vector2 RectTransformInsideDirectPos(ObjectOf target, eDirect direct);
    Vector2 RectTransformLocalToDirectPos(ObjectOf target, eDirect direct) const;
    Vector2 RectTransformLocalInsideDirectPos(ObjectOf target, eDirect direct) const;

    // ---- points of the screen ----

    bool IsRectTransformPos(Vector2 screenPoint) const;       // lies on it
    bool IsCurPointerOverUIObject(Vector2 screenPoint) const; // lies on another element
    Vector2 MouseToCanvasPos(Vector2 screenPoint);
    Vector2 LocalToEntireRectTransformPoint(ObjectOf element);                // on the canvas
    Vector2 RateScreen(Vector2 screenPoint) const;                            // in a design of 1080 x 1920
    static Vector2 WorldToScreenPoint(const Camera& uiCamera, Vector3 point); // as the main camera shows it, in the other's world

protected:
    virtual void OnFirstUse() {} // finds and binds what the template doesn't bind
    Ref<SceneObject> mGo;        // its own object, once it was used

private:
    void SetAnchor(Vector2 point);
    Ref<SceneObject> curCanvas;
};

// Bases of the managers that belong to a scene's interface: TabManager::Instance().
template<class T> class GUIInstance : public GInstance<T, RectTransformBehaviour>
{
public:
    void AwakeSelf() override { this->Create_Obj(); }

    // Of the registered one; false and nothing while there is none.
    static bool IsActive() { return GInstance<T, RectTransformBehaviour>::mInstance && Object()->IsActive(); }
    static void SetActive(bool isactive)
    {
        if (GInstance<T, RectTransformBehaviour>::mInstance) Object()->SetActive(isactive);
    }

private:
    static SceneObject* Object() { return GInstance<T, RectTransformBehaviour>::mInstance->Owner(); }
};
