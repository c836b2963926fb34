// The pages over the main screen. They pile up, and only the newest is seen; closing it shows the one below again. What
// covers the main screen beside them is the backdrop on the manager's own object.
#pragma once

#include "base/Reversed.h"
#include "collections/KeyPairOfList.h"
#include "ui/PageBehaviour.h"
#include "ui/WindowManager.h"

class Image;

class PageBaseManager : public WindowManager
{
public:
    using Shown = std::function<void()>;
    Ref<RectTransformBehaviour> RectBackObject; // seen between two pages

    // ---- opening: null, and nothing happens, without a template. `isSetShow`: without its movement ----

    virtual SceneObject* AddSubPage(std::string_view path, PageInfo info, bool isSetShow, Shown onShow = {});
    template<class T> T* AddSubPage(std::string_view path, PageInfo info, Shown onShow = {})
    {
        SceneObject* page = AddSubPage(path, std::move(info), false, std::move(onShow));
        return page ? page->Get<T>() : nullptr;
    }
    SceneObject* AddSubPage(std::string_view path, PageInfo& info); // only prepares both for each other; nothing is shown
    SceneObject* AddSubPageTemplates(std::string_view path);
    template<class T> T* AddGetSubPageObject(std::string_view path)
    {
        SceneObject* page = AddSubPageTemplates(path);
        return page ? page->Get<T>() : nullptr;
    }
    void ShowSubPage(ObjectOf page); // of those that are open, to the top
    void ShowSubPage(int index);     // by its place among them
    void ShowLastSubPage();

    // ---- closing ----

    void DelShowSubPage(ObjectOf page);
    void DelShowSubPage() { DelShowSubPage(Newest()); }
    void DelSubPage(ObjectOf page) { DelShowSubPage(page); }
    void DelSubPage(std::string_view name); // the oldest of that name
    void RemoveAllSubPage();                // after 0.2 seconds; what their openers open in turn stays
    void RemoveAllSubPageNoMove();          // at once
    bool PageBackButton();                  // true when there is a page to take the key, whether or not it closes

    // ---- the newest page, while it stays open ----

    void Show();
    void Hide();
    void ResetAllPage();

    // ---- questions ----

    int PopupCount() { return int(Pages().size()); }
    bool IsShowPage(std::string_view ignored = "");
    SceneObject* GetPageObject(std::string_view name); // the newest of that name
    template<class T> T* GetPageComponent()            // the newest of that class
    {
        for (const auto& [info, page] : Reversed(Pages()))
            if (T* found = page->template Get<T>()) return found;
        return nullptr;
    }
    template<class T> T* GetSubPageObject(std::string_view name) // also one that was never opened
    {
        const auto known = mDicObject.find(name);
        return known != mDicObject.end() && known->second ? known->second->Get<T>() : nullptr;
    }

    Vector2 GetSize(ObjectOf page) { return page && page->IsRect() ? page->Size() : Vector2{}; }
    Vector2 CanvasPosition(ObjectOf page, Vector2 position) // `position` for one that has none on the canvas
    {
        return page && page->IsRect() ? page->GetRect().anchoredPosition : position;
    }

    void Started(bool isComing); // a page says so

    FIELDS_OF(WindowManager, RectBackObject)

protected:
    // A page comes, has come, goes, has gone.
    virtual void ShowPageStart() {}
    virtual void ShowPageEnd() {}
    virtual void HidePageStart() {}
    virtual void HidePageEnd() {}
    void OnFirstUse() override;

private:
    using Info = std::shared_ptr<PageInfo>;
    using PageList = KeyPairOfList<Info, Ref<SceneObject>>; // the newest last
    static PageBehaviour& WindowOf(const Ref<SceneObject>& page) { return *page->Get<PageBehaviour>(); }

    PageList& Pages(); // without those that are gone
    SceneObject* Newest();
    void FinishLeaving(); // a page that goes has gone, and whatever was to come after it has come
    void Open(const Info& info, const Ref<SceneObject>& page, float seconds, const Shown& onShow);
    void ShowPage(SceneObject& page, const Info& info, float seconds, const Shown& onShow);
    void HidePage(SceneObject& page, const std::function<void()>& left);
    void ShowTouch(float seconds, const std::function<void()>& then);
    void SetBackdrop(bool isOn);
    Routine RemoveAll();

    float mDuration = 0.5f;
    PageList mLstShowSubPage;
    Ref<Image> mImg_Touch;
    Tween mDarkening;
};

template<class T> using PageInstance = GInstance<T, PageBaseManager>;
