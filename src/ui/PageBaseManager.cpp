/*
 * Keeps the pages over the main screen as a pile and makes them follow one another: a visible page
 * leaves first, and the next one comes when that movement is over. Opening runs from AddSubPage
 * through HidePage, if a page is visible, to Open and ShowPage; closing runs from DelShowSubPage
 * through HidePage to ShowLastSubPage. Both paths share mLstShowSubPage, which Pages() clears of
 * destroyed pages, and the backdrop. AddSubPage and ShowSubPage call FinishLeaving before they
 * change the pile, so that a step still waiting for a leaving page does not meet a list changed in
 * the meantime.
 */
#include "ui/PageBaseManager.h"

#include "engine/drawing/Image.h"
#include "engine/widgets/Touchable.h"

#include <algorithm>

// ---- the backdrop ------------------------------------------------------------------------------------------------------

void PageBaseManager::OnFirstUse()
{
    StandOnCanvas();
    // A copy, so that the walk does not depend on the child list while Register runs.
    const std::vector<SceneObject*> children(Owner()->Children().begin(), Owner()->Children().end());
    for (SceneObject* page : children) Register(*page);
    mImg_Touch = Owner()->GetOrAdd<Image>();
    mImg_Touch->sprite = Sprites::Find("shapes", "plain");
    SetBackdrop(false);
    Owner()->GetOrAdd<TouchEvents>()->AddListener(TouchEvents::Click, [this](const TouchInfo& touch) {
        // Only a touch on the manager's own object, which is the backdrop, closes the newest page;
        // one that hit a page or something in it does not.
        if (touch.hit == Owner()) DelShowSubPage();
    });
}

void PageBaseManager::SetBackdrop(bool isOn)
{
    mDarkening.Stop(); // the page that it announced was closed, or another one came
    if (!mImg_Touch) return;
    // Set anew on each call, because ShowTouch moves the alpha between 0 and 1; 128 / 255 is about
    // half dark.
    mImg_Touch->color = {0, 0, 0, 128 / 255.0f};
    mImg_Touch->SetEnabled(isOn);
}

void PageBaseManager::ShowTouch(float seconds, const std::function<void()>& then)
{
    // Comes before the alpha is set to 0: it stops an older darkening and would otherwise put the
    // alpha back to half.
    SetBackdrop(true);
    mImg_Touch->color.a = 0;
    mDarkening = Tween::Colour(Owner(), {0, 0, 0, 1});
    mDarkening.Lasting(seconds).Eased(EaseInQuad).Then([this, then] {
        SetBackdrop(true);
        then();
    });
}

// ---- opening -----------------------------------------------------------------------------------------------------------

PageBaseManager::PageList& PageBaseManager::Pages()
{
    std::erase_if(mLstShowSubPage, [](const auto& shown) { return !shown.value; });
    return mLstShowSubPage;
}

// Pages() has already cleared the list when back() is read, so the last entry is a page that still
// exists.
SceneObject* PageBaseManager::Newest() { return Pages().empty() ? nullptr : mLstShowSubPage.back().value.Get(); }

void PageBaseManager::FinishLeaving()
{
    SceneObject* newest = Newest();
    if (newest && WindowOf(newest).IsMoveHide()) WindowOf(newest).Finish();
}

SceneObject* PageBaseManager::AddSubPageTemplates(std::string_view path)
{
    Create_Obj();
    SceneObject* page = FindOrMake(path, Owner());
    // WindowOf dereferences the PageBehaviour unchecked, so a template without one gets the plain
    // PageBase here.
    if (page && !page->Get<PageBehaviour>()) page->Add<PageBase>();
    return page;
}

SceneObject* PageBaseManager::AddSubPage(std::string_view path, PageInfo& info)
{
    SceneObject* page = AddSubPageTemplates(path);
    if (!page) return nullptr;
    // A page with a rect keeps the place its template gives it, and info.pos is overwritten with
    // that; only a page without one uses the opener's position.
    info.pos = CanvasPosition(page, info.pos);
    info.size = GetSize(page);
    if (const SceneObject* canvas = CurCanvas()) page->SetLayer(canvas->Layer(), true);
    WindowOf(page).SetManager(this);
    return page;
}

SceneObject* PageBaseManager::AddSubPage(std::string_view path, PageInfo info, bool isSetShow, Shown onShow)
{
    // Has to come before Newest(): finishing a page that leaves can remove it from the list and
    // bring back the one below.
    FinishLeaving();
    SceneObject* newest = Newest();
    const auto shared = std::make_shared<PageInfo>(std::move(info));
    const Ref<SceneObject> page = AddSubPage(path, *shared);
    // A page that is already on top and visible is returned as it is: it does not move again, and
    // onShow is not called.
    if (!page || (page == newest && newest->IsActiveInHierarchy())) return page.Get();
    Pages().RemoveValue(page); // one that was covered comes to the top, with its new opener
    const auto open = [this, shared, page, seconds = isSetShow ? 0 : mDuration, onShow] { Open(shared, page, seconds, onShow); };
    // Asked again, as the page itself may have been the newest. With A visible, opening B hides A
    // for mDuration and only then adds B, so the list ends as A, B and closing B brings A back.
    newest = Newest();
    if (newest && newest->IsActiveInHierarchy())
    {
        page->SetActive(false);
        HidePage(*newest, open);
    }
    else open();
    return page.Get();
}

void PageBaseManager::Open(const Info& info, const Ref<SceneObject>& page, float seconds, const Shown& onShow)
{
    Pages().Add(info, page);
    // Holds the page by Ref and checks it, because it may be destroyed while the screen darkens.
    const auto show = [=, this] {
        if (page) ShowPage(*page, info, seconds, onShow);
    };
    if (info->touchAniTime > 0) ShowTouch(info->touchAniTime, show);
    else show();
}

void PageBaseManager::ShowPage(SceneObject& page, const Info& info, float seconds, const Shown& onShow)
{
    page.SetLastSibling();
    // A page that is already visible only moves to the front; its movement, the backdrop and
    // onShow are left alone.
    if (page.IsActiveInHierarchy()) return;
    SetBackdrop(info->isHookTouch);
    WindowOf(&page).BeginShow(info, ReferenceResolution(), seconds, [this, onShow] {
        if (RectBackObject) RectBackObject->Owner()->SetActive(false);
        if (onShow) Engine::Guard(Owner(), onShow);
        ShowPageEnd();
    });
}

void PageBaseManager::ShowLastSubPage()
{
    // Uses the info the page was opened with, but an empty onShow: the opener's callback belongs
    // to the first opening and must not run on each return.
    if (SceneObject* newest = Newest()) ShowPage(*newest, mLstShowSubPage.back().key, mDuration, {});
}

void PageBaseManager::Started(bool isComing)
{
    if (isComing) return ShowPageStart();
    // The object fills the gap while one page goes and the next has not come; the callback in
    // ShowPage switches it off again.
    if (RectBackObject)
    {
        RectBackObject->Owner()->SetActive(true);
        RectBackObject->Reset();
    }
    HidePageStart();
}

void PageBaseManager::ShowSubPage(int index)
{
    if (index >= 0 && index < PopupCount()) ShowSubPage(Pages()[size_t(index)].value);
}

void PageBaseManager::ShowSubPage(ObjectOf page)
{
    FinishLeaving();
    const int at = Pages().FindValueIndex(page.operator SceneObject*());
    // Past this check the list holds at least two pages, so Newest() is not null after the removal
    // below.
    if (at < 0 || page == Newest()) return;
    // A copy of the entry, since the list drops its own while the callback still needs it. With A,
    // B, C open, asking for A leaves B, C while C goes, and then gives B, C, A.
    const auto shown = mLstShowSubPage[size_t(at)];
    mLstShowSubPage.RemoveValue(shown.value); // until there is room for it
    HidePage(*Newest(), [this, shown] {
        mLstShowSubPage.push_back(shown);
        ShowLastSubPage();
    });
}

// ---- closing -----------------------------------------------------------------------------------------------------------

void PageBaseManager::HidePage(SceneObject& page, const std::function<void()>& left)
{
    SetBackdrop(false);
    WindowOf(&page).BeginHide(ReferenceResolution(), mDuration, left, [this] { HidePageEnd(); });
}

void PageBaseManager::DelShowSubPage(ObjectOf page)
{
    const Ref<SceneObject> closing = page.operator SceneObject*();
    // A page that is already leaving is ignored, so a second click on its close button does not
    // start the closing again.
    if (!closing || !Pages().IsFindValue(closing) || WindowOf(closing).IsMoveHide()) return;
    WindowOf(closing).Take();
    HidePage(*closing, [this, closing] {
        // The page must be off the list before ShowLastSubPage, or it would still be the newest
        // and come straight back. Unless its info says HIDE_REMOVE, the object is kept and can be
        // opened again.
        Pages().RemoveValue(closing);
        if (WindowOf(closing).Info().hide == HIDE_REMOVE) RemoveObjectNoMove(closing);
        ShowLastSubPage();
    });
}

void PageBaseManager::DelSubPage(std::string_view name)
{
    const PageList& pages = Pages();
    const auto named = std::ranges::find_if(pages, [name](const auto& shown) { return shown.value->Name() == name; });
    if (named != pages.end()) DelShowSubPage(named->value);
}

bool PageBaseManager::PageBackButton()
{
    for (const auto& [info, page] : Pages())
    {
        if (!page->IsActiveInHierarchy()) continue;
        WindowOf(page).CloseCheck();
        // Ends the walk at once, because closing may change the list being walked. The key counts
        // as taken even if the page refuses to close.
        return true;
    }
    return false;
}

void PageBaseManager::RemoveAllSubPage() { Start(RemoveAll()); }

Routine PageBaseManager::RemoveAll()
{
    co_await Seconds(0.2);
    RemoveAllSubPageNoMove();
}

void PageBaseManager::RemoveAllSubPageNoMove()
{
    const PageList all = std::exchange(Pages(), {}); // what their openers open in turn stays
    SetBackdrop(false);
    if (!all.empty()) HidePageStart(); // brings back what they covered
    for (const auto& [info, page] : all)
    {
        // Checked again for each page, as removing an earlier one may have destroyed it too.
        if (!page) continue;
        if (info->hide == HIDE_REMOVE) RemoveObject(*page);
        else WindowOf(page).End();
    }
    HidePageEnd();
}

// ---- the newest page, while it stays open ------------------------------------------------------------------------------

void PageBaseManager::Show()
{
    // The counterpart of Hide: neither changes the list, so the page that Hide put away is still
    // the newest here.
    SceneObject* newest = Newest();
    if (!newest || newest->IsActiveInHierarchy()) return;
    WindowOf(newest).Show();
    ShowPageEnd();
}

void PageBaseManager::Hide()
{
    SceneObject* newest = Newest();
    if (!newest || !newest->IsActiveInHierarchy()) return;
    WindowOf(newest).End();
    HidePageEnd();
}

void PageBaseManager::ResetAllPage()
{
    // Walks a copy, so that a page opened or closed during a Reset does not disturb the loop;
    // hence also the check for pages that have gone meanwhile.
    for (const auto& [info, page] : PageList(Pages()))
        if (page && page->IsActiveInHierarchy()) WindowOf(page).Reset();
}

// ---- questions ---------------------------------------------------------------------------------------------------------

bool PageBaseManager::IsShowPage(std::string_view ignored)
{
    return std::ranges::any_of(
        Pages(), [ignored](const auto& shown) { return shown.value->Name() != ignored && shown.value->IsActiveInHierarchy(); });
}

SceneObject* PageBaseManager::GetPageObject(std::string_view name)
{
    // Covered pages are found too, since visibility is not asked.
    for (const auto& [info, page] : Reversed(Pages()))
        if (page->Name() == name) return page.Get();
    return nullptr;
}
