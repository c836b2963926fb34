/*
 * Builds the popup layers under the manager's object and takes a popup from its template to the
 * screen. AddCanvasPopup returns an open popup with the same question or makes a new one. Place
 * then queues it, lists it or first hides another, and ShowPopup starts the movement. The four
 * lists hold what is open or waiting, and ListOf clears them of destroyed popups before they are
 * read. From these lists CheckHookTouch decides who takes the touches, both before a showing
 * movement and after it.
 */
#include "ui/PopupBaseManager.h"

#include "engine/drawing/Image.h"
#include "engine/widgets/Touchable.h"
#include "scene/RectTransformExtensions.h"

// ---- the layers --------------------------------------------------------------------------------------------------------

void PopupBaseManager::OnFirstUse()
{
    StandOnCanvas();
    // Each call moves its container to the end of the children. So the order of the calls is the
    // order of the layers, and the copy below can leave the containers out by dropping the last
    // three children.
    mGoPopupStackTopMost = MakeContainer(POPUPSTACKTOPMOST, false);
    mGoPopupFrontOrder = MakeContainer(POPUPFRONTORDER, true);
    mGoPopupFrontAll = MakeContainer(POPUPFRONTALL, true);
    const std::vector<SceneObject*> children(Owner()->Children().begin(), Owner()->Children().end() - 3);
    for (SceneObject* popup : children) Register(*popup);
    mGoPopupFrontOrder->GetOrAdd<TouchEvents>()->AddListener(TouchEvents::Click, [this](const TouchInfo& touch) {
        if (touch.hit == mGoPopupFrontOrder) DelFrontOrderCanvasPopup();
    });
}

SceneObject* PopupBaseManager::MakeContainer(const char* name, bool isInFront)
{
    SceneObject* container = Owner()->Find(name);
    if (!container)
    {
        container = new SceneObject(name, Owner());
        container->MakeRect();
        RectTransformExtensions::SetAndStretchToParentSize(container);
    }
    container->SetActive(true);
    container->SetLastSibling();
    if (isInFront)
    {
        Image* blocker = container->GetOrAdd<Image>(); // takes touches and can't be seen
        blocker->color = {0, 0, 0, 1 / 255.0f};
        blocker->SetEnabled(false);
    }
    return container;
}

PopupBaseManager::PopupList& PopupBaseManager::ListOf(eShow layer)
{
    // SHOW_ONLY has no list of its own: it shares the first pile, so PopupCount and Raise see its
    // popups too.
    PopupList& list = layer == SHOW_STACKTOPMOST ? mLstShowPopupStackTopMost
        : layer == SHOW_FRONTORDER               ? mLstShowPopupFrontOrder
        : layer == SHOW_FRONTALL                 ? mLstShowPopupFrontAll
                                                 : mLstShowPopup;
    // Removing entries shifts the later ones, so an index is good only if it was taken after this
    // call.
    std::erase_if(list, [](const auto& shown) { return !shown.value; });
    return list;
}

void PopupBaseManager::PutInFront(SceneObject& popup, eShow layer)
{
    // Popups of the piles are placed by index, relative to the container of the dialogs, because
    // the last place would put them in front of all three containers.
    if (layer == SHOW_STACK || layer == SHOW_ONLY) popup.SetSiblingIndex(mGoPopupStackTopMost->SiblingIndex() - 1);
    else popup.SetLastSibling();
}

// ---- opening -----------------------------------------------------------------------------------------------------------

SceneObject* PopupBaseManager::AddPopupTemplates(std::string_view path, bool isTopMost)
{
    Create_Obj();
    SceneObject* popup = FindOrMake(path, isTopMost ? mGoPopupStackTopMost.Get() : Owner());
    // WindowOf dereferences the behaviour without a check, so a template without one gets the
    // plain PopupBase here.
    if (popup && !popup->Get<PopupBehaviour>()) popup->Add<PopupBase>();
    return popup;
}

SceneObject* PopupBaseManager::AddPopup(std::string_view path, const Info& info)
{
    SceneObject* popup = AddPopupTemplates(path, info->show == SHOW_STACKTOPMOST);
    if (!popup) return nullptr;
    Measure(*popup, *info);
    if (info->show == SHOW_FRONTORDER) popup = popup->Copy(mGoPopupFrontOrder.Get());
    if (info->show == SHOW_FRONTALL) popup = popup->Copy(mGoPopupFrontAll.Get());
    // Set on the copy, not on its template, so that Close on the popup that is seen comes back to
    // this manager.
    WindowOf(popup).SetManager(this);
    return popup;
}

// Finds an open popup that already asks this, in the same layer and with a name that ends the
// path. An empty question never matches, and neither does a popup that is already on its way out.
SceneObject* PopupBaseManager::FindSameQuestion(std::string_view path, const PopupInfo& info)
{
    if (info.question.empty()) return nullptr;
    for (const auto& [shown, popup] : ListOf(info.show))
        if (shown->question == info.question && path.ends_with(popup->Name()) && !WindowOf(popup).IsMoveHide())
            return popup.Get();
    return nullptr;
}

SceneObject* PopupBaseManager::AddCanvasPopup(std::string_view path, PopupInfo info, Created onCreate, Shown onShow)
{
    if (SceneObject* same = FindSameQuestion(path, info)) return same;
    const auto shared = std::make_shared<PopupInfo>(std::move(info));
    // Held as a Ref because code that runs while it is being shown may destroy it; hence the
    // second check before onCreate.
    const Ref<SceneObject> popup = AddPopup(path, shared);
    if (!popup) return nullptr;
    Place(*popup, shared, onShow);
    if (popup && onCreate) Engine::Guard(popup.Get(), [&] { onCreate(popup.Get()); });
    return popup.Get();
}

void PopupBaseManager::Place(SceneObject& popup, const Info& info, const Shown& onShow)
{
    // The list works as a queue read from its back. With A on the screen, opening B and then C
    // gives [C, B, A]; once A is gone, B is last and comes next.
    if (info->show == SHOW_FRONTORDER && Last(SHOW_FRONTORDER)) // waits for its turn
    {
        mLstShowPopupFrontOrder.Insert(0, info, &popup);
        popup.SetFirstSibling();
        return;
    }
    // Outside the front layers a popup is the template object itself, so it can be listed already.
    // It then stays as it is, and AddCanvasPopup still runs the set-up call on it.
    if (ListOf(info->show).IsFindValue(&popup)) return;
    // Everything is captured by value, since for SHOW_ONLY this is handed to HidePopup and may run
    // after Place has returned.
    const auto show = [this, info, onShow, popup = Ref(&popup)] {
        ListOf(info->show).Add(info, popup);
        ShowPopup(*popup, info, mDuration, onShow);
    };
    if (SceneObject* newest = info->show == SHOW_ONLY ? Last(SHOW_ONLY) : nullptr; newest && !WindowOf(newest).IsMoveHide())
        HidePopup(*newest, mDuration, show);
    else show();
}

void PopupBaseManager::ShowPopup(SceneObject& popup, const Info& info, float seconds, const Shown& onShow)
{
    PutInFront(popup, info->show);
    PopupBehaviour& window = WindowOf(&popup);
    // Already on the screen: no second movement. A popup that still moves gets its backdrop from
    // the callback of that movement.
    if (popup.IsActiveInHierarchy())
    {
        if (!window.IsMove()) window.Enable(false);
        return;
    }
    // While this popup moves in, the one below keeps the backdrop. The call at the end of the
    // movement hands it over.
    CheckHookTouch(&popup);
    window.BeginShow(info, ReferenceResolution(), seconds, [this, onShow] {
        ShowPopup();
        if (onShow) Engine::Guard(Owner(), onShow);
        CheckHookTouch(nullptr);
    });
}

// Goes through the layers from the front and relies on the order of the eShow values:
// SHOW_STACKTOPMOST tries the dialogs, then the pile, and never the front order. Popups shown all
// at once cover no waiting one, so nothing follows them.
void PopupBaseManager::ShowLastCanvasPopup(eShow layer, float seconds)
{
    if (layer == SHOW_FRONTALL) return;
    for (eShow below : {SHOW_FRONTORDER, SHOW_STACKTOPMOST, SHOW_STACK})
    {
        if (below > layer || ListOf(below).empty()) continue;
        const auto [info, popup] = ListOf(below).back();
        return ShowPopup(*popup, info, seconds, {});
    }
}

void PopupBaseManager::ShowCanvasPopup(int index)
{
    if (index >= 0 && index < PopupCount()) ShowCanvasPopup(mLstShowPopup[size_t(index)].value);
}

// Moves the entry to the end of the pile: raising A in [A, B, C] gives [B, C, A]. Nothing happens
// when the popup isn't in the pile or is already its newest.
void PopupBaseManager::Raise(ObjectOf popup, float seconds)
{
    const int at = ListOf(SHOW_STACK).FindValueIndex(popup.operator SceneObject*());
    if (at < 0 || popup == Last(SHOW_STACK)) return;
    const auto shown = mLstShowPopup[size_t(at)];
    mLstShowPopup.erase(mLstShowPopup.begin() + at);
    mLstShowPopup.push_back(shown);
    ShowLastCanvasPopup(SHOW_STACK, seconds);
}

// ---- who takes the touches ---------------------------------------------------------------------------------------------

bool PopupBaseManager::CheckFrontHook(eShow layer, SceneObject* container, const SceneObject* ignored)
{
    bool isHooked = false;
    for (const auto& [info, popup] : ListOf(layer)) isHooked |= info->isHookTouch && popup.Get() != ignored;
    if (container) container->Get<Image>()->SetEnabled(isHooked);
    return isHooked;
}

void PopupBaseManager::CheckHookTouch(const SceneObject* ignored)
{
    // Both calls must run before the early return below, because each also switches the blocker of
    // its container.
    const bool isOrderHooked = CheckFrontHook(SHOW_FRONTORDER, mGoPopupFrontOrder.Get(), ignored);
    const bool isAllHooked = CheckFrontHook(SHOW_FRONTALL, mGoPopupFrontAll.Get(), ignored);
    // All backdrops go off first. If one was on, the next starts at full darkness instead of
    // fading in again.
    bool wasDark = false, isAnswering = false;
    for (eShow layer : Piles)
        for (const auto& [info, popup] : ListOf(layer))
        {
            wasDark |= WindowOf(popup).UnEnable();
            isAnswering |= WindowOf(popup).IsAnswering();
        }
    // Nobody can choose a second time before the opener has heard what was chosen.
    if (isAnswering) mGoPopupFrontAll->Get<Image>()->SetEnabled(true);
    if (isOrderHooked || isAllHooked) return;
    bool isCovered = false;
    for (eShow layer : Piles)
        for (const auto& [info, popup] : Reversed(ListOf(layer)))
        {
            PopupBehaviour& window = WindowOf(popup);
            window.HideCloseButton(isCovered); // it would peep out from behind the popup above
            const bool canTake = popup.Get() != ignored && info->isHookTouch && popup->IsActiveInHierarchy() && !window.IsMove();
            // Enable returns false for a popup without a backdrop, so the search goes on behind
            // it. From the first one that takes the touches, all further back lose their close
            // buttons.
            if (!isCovered && canTake) isCovered = window.Enable(!wasDark);
        }
}
