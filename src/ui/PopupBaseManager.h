// Opens, layers and closes popups. From the back to the front: the pile of popups, the pile of dialogs, the popups that are
// shown one after the other, and those that are shown all at once. One backdrop at a time takes the touches.
//
//     AddCanvasPopup<PopupStage>("Prefabs/2_UI/Popup/PopupStage", info, [&](PopupStage& popup) { popup.Init(tribe); });
//
// The set-up call comes last within the opening: ShowStart has run by then, and without a movement ShowEnd and `onShow`, too.
// When there is no such template, nothing opens and nobody is called.
#pragma once

#include "base/Reversed.h"
#include "collections/KeyPairOfList.h"
#include "ui/PopupBehaviour.h"
#include "ui/WindowManager.h"

class PopupBaseManager : public WindowManager
{
public:
    static constexpr const char* POPUPSTACKTOPMOST = "PopupStackTopMost";
    static constexpr const char* POPUPFRONTORDER = "PopupFrontOrder";
    static constexpr const char* POPUPFRONTALL = "PopupFrontAll";
    using Created = std::function<void(SceneObject*)>;
    using Shown = std::function<void()>;

    // ---- opening ----

    virtual SceneObject* AddCanvasPopup(std::string_view path, PopupInfo info, Created onCreate = {}, Shown onShow = {});
    template<class T>
    T* AddCanvasPopup(std::string_view path, PopupInfo info, std::function<void(T&)> onCreate = {}, Shown onShow = {})
    {
        const auto setUp = [&](SceneObject* popup) {
            if (T* found = popup->Get<T>(); found && onCreate) onCreate(*found);
        };
        SceneObject* popup = AddCanvasPopup(path, std::move(info), setUp, std::move(onShow));
        return popup ? popup->Get<T>() : nullptr;
    }
    // The popup itself, to be changed before it is opened: those of the front layers are copies of it.
    SceneObject* AddPopupTemplates(std::string_view path, bool isTopMost = false);
    template<class T> T* AddGetPopupObject(std::string_view path, bool isTopMost = false)
    {
        SceneObject* popup = AddPopupTemplates(path, isTopMost);
        return popup ? popup->Get<T>() : nullptr;
    }

    // ---- closing; NoMove without its movement ----

    void DelCanvasPopup(ObjectOf popup) { Del(popup, mDuration); } // in whatever layer it is
    void DelCanvasPopupNoMove(ObjectOf popup) { Del(popup, 0); }
    void DelCanvasPopup(std::string_view name); // also one that waits or is covered; not of those shown all at once
    void HidePopup(std::string_view name) { Del(FindActive(name), mDuration); }
    void HidePopupNoMove(std::string_view name) { Del(FindActive(name), 0); }
    void DelShowCanvasPopup() { Del(Last(SHOW_STACK), mDuration); } // the newest of a layer
    void DelShowTopShowCanvasPopup() { Del(Last(SHOW_STACKTOPMOST), mDuration); }
    void DelFrontOrderCanvasPopup() { Del(Last(SHOW_FRONTORDER), mDuration); }
    void DelFrontAllCanvasPopup() { Del(Last(SHOW_FRONTALL), mDuration); }
    Routine TimerEvent(float seconds, Ref<SceneObject> popup); // closes it then

    // Only when it is in that layer.
    void DelShowCanvasPopup(ObjectOf popup) { DelIn(SHOW_STACK, popup, mDuration); }
    void DelShowTopMostCanvasPopup(ObjectOf popup) { DelIn(SHOW_STACKTOPMOST, popup, mDuration); }
    void DelFrontOrderCanvasPopup(ObjectOf popup) { DelIn(SHOW_FRONTORDER, popup, mDuration); }
    void DelFrontAllCanvasPopup(ObjectOf popup) { DelIn(SHOW_FRONTALL, popup, mDuration); }
    void DelShowCanvasPopupNoMove(ObjectOf popup) { DelIn(SHOW_STACK, popup, 0); }
    void DelShowTopMostCanvasPopupNoMove(ObjectOf popup) { DelIn(SHOW_STACKTOPMOST, popup, 0); }
    void DelFrontOrderCanvasPopupNoMove(ObjectOf popup) { DelIn(SHOW_FRONTORDER, popup, 0); }
    void DelFrontAllCanvasPopupNoMove(ObjectOf popup) { DelIn(SHOW_FRONTALL, popup, 0); }

    void RemoveAllCanvasPopup(); // after 0.2 seconds; what their openers open in turn stays

    bool PopupBackButton(); // true when there is a popup to take the key, whether or not it closes

    // ---- all of them ----

    void ShowCanvasPopup(ObjectOf popup) { Raise(popup, mDuration); } // from within the pile to its top
    void ShowCanvasPopup(int index);                                  // by its place there
    void ShowCanvanPopupNoMove(ObjectOf popup) { Raise(popup, 0); }
    void ResetAllPopup();
    void Show(); // the newest of both piles, while it is off; it stays listed all the time
    void Hide();

    // ---- questions. By name or by class, the newest first; only the piles unless it says otherwise ----

    int PopupCount() { return int(ListOf(SHOW_STACK).size()); }
    bool IsShowPopup() { return FindActive("") != nullptr; } // in any layer
    bool IsShowPopup(std::string_view name) { return FindActive(name) != nullptr; }
    bool IsShowStackPopup(std::string_view ignored = "");
    PopupBehaviour* FindInPiles(const std::function<bool(const PopupBehaviour&)>& isMeant); // the first one from the front
    SceneObject* GetPopupObjectByName(std::string_view name);
    SceneObject* GetPopupStackTopMostObject(std::string_view name) { return FindIn(SHOW_STACKTOPMOST, name); }
    SceneObject* GetPopupFrontOrderObject(std::string_view name) { return FindIn(SHOW_FRONTORDER, name); }
    SceneObject* GetPopupFrontAllObject(std::string_view name) { return FindIn(SHOW_FRONTALL, name); }
    bool IsPopupFrontOrderObject(std::string_view name) { return GetPopupFrontOrderObject(name) != nullptr; }
    template<class T> T* GetPopupComponent()
    {
        T* found = FindIn<T>(SHOW_STACK);
        return found ? found : FindIn<T>(SHOW_STACKTOPMOST);
    }
    template<class T> T* GetPopupStackTopMostComponent() { return FindIn<T>(SHOW_STACKTOPMOST); }
    template<class T> T* GetPopupFrontOrderComponent() { return FindIn<T>(SHOW_FRONTORDER); }
    template<class T> T* GetPopupFrontAllComponent() { return FindIn<T>(SHOW_FRONTALL); }
    template<class T> bool IsPopupFrontOrderComponent() { return FindIn<T>(SHOW_FRONTORDER) != nullptr; }
    template<class T> T* GetPopupObject(std::string_view name) // also one that was never opened
    {
        const auto known = mDicObject.find(name);
        return known != mDicObject.end() && known->second ? known->second->Get<T>() : nullptr;
    }
    Vector2 RateToScreen(Vector2 design); // from 1080 x 1920 to pixels

protected:
    virtual void ShowPopup() {} // one has been shown
    virtual void HidePopup() {} // one has been hidden
    void OnFirstUse() override;

private:
    using Info = std::shared_ptr<PopupInfo>;
    using PopupList =
        KeyPairOfList<Info, Ref<SceneObject>>; // the newest last; of those that wait their turn, the last one is seen
    static constexpr eShow Layers[] = {SHOW_STACK, SHOW_STACKTOPMOST, SHOW_FRONTORDER, SHOW_FRONTALL};
    static constexpr eShow Piles[] = {SHOW_STACKTOPMOST, SHOW_STACK}; // from the front

    PopupList& ListOf(eShow layer); // without those that are gone
    SceneObject* Last(eShow layer);
    SceneObject* FindActive(std::string_view name); // "": any
    SceneObject* FindIn(eShow layer, std::string_view name);
    template<class T> T* FindIn(eShow layer)
    {
        for (const auto& [info, popup] : Reversed(ListOf(layer)))
            if (T* found = popup->template Get<T>()) return found;
        return nullptr;
    }
    static PopupBehaviour& WindowOf(const Ref<SceneObject>& popup) { return *popup->Get<PopupBehaviour>(); }

    SceneObject* MakeContainer(const char* name, bool isInFront);
    SceneObject* FindSameQuestion(std::string_view path, const PopupInfo& info);
    SceneObject* AddPopup(std::string_view path, const Info& info);
    void Place(SceneObject& popup, const Info& info, const Shown& onShow);
    void ShowPopup(SceneObject& popup, const Info& info, float seconds, const Shown& onShow);
    void Raise(ObjectOf popup, float seconds);
    void ShowLastCanvasPopup(eShow layer, float seconds); // of that layer, or else of the next one behind it
    void ShowObject(SceneObject& popup);
    void HideObject(SceneObject& popup);
    void PutInFront(SceneObject& popup, eShow layer);
    void Del(ObjectOf popup, float seconds);
    void DelIn(eShow layer, ObjectOf popup, float seconds);
    void HidePopup(SceneObject& popup, float seconds, const std::function<void()>& left);
    void CheckHookTouch(const SceneObject* ignored);
    bool CheckFrontHook(eShow layer, SceneObject* container, const SceneObject* ignored);
    Routine RoutineRemoveAllCanvasPopup();

    float mDuration = 0.15f;
    Ref<SceneObject> mGoPopupStackTopMost, mGoPopupFrontOrder, mGoPopupFrontAll;
    PopupList mLstShowPopup, mLstShowPopupStackTopMost, mLstShowPopupFrontOrder, mLstShowPopupFrontAll;
};

template<class T> using PopupInstance = GInstance<T, PopupBaseManager>;
