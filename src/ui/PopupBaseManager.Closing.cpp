// How popups leave the screen, and who is asked about it.
#include "ui/PopupBaseManager.h"
#include "engine/Screen.h"

// Starts the popup's way out; `left` is the caller's part, such as taking it off its list, while
// the closing callback here tidies up for every caller.
void PopupBaseManager::HidePopup(SceneObject& popup, float seconds, const std::function<void()>& left)
{
    PopupBehaviour& window = WindowOf(&popup);
    CheckHookTouch(&popup); // the next one takes the touches at once
    window.UnEnable();
    window.BeginHide(ReferenceResolution(), seconds, left, [this, popup = Ref(&popup)] {
        HidePopup();
        // The popup may have been destroyed by now, hence the Ref; one that is active again keeps
        // its place among its siblings.
        if (popup && !popup->IsActive()) popup->SetFirstSibling();
        CheckHookTouch(nullptr);
    });
    if (window.IsAnswering()) CheckHookTouch(&popup); // which holds them back
}

// Looks for the popup layer by layer and closes it in the first one that lists it; a popup that is
// in no list, or is already leaving, is left alone. The entry stays listed until the movement is
// over.
void PopupBaseManager::Del(ObjectOf popup, float seconds)
{
    for (eShow layer : Layers)
    {
        const Ref<SceneObject> closing = popup.operator SceneObject*();
        if (!closing || !ListOf(layer).IsFindValue(closing)) continue;
        PopupBehaviour& window = WindowOf(closing);
        if (window.IsMoveHide()) return;
        window.Take();
        HidePopup(*closing, seconds, [this, closing, layer, seconds] {
            // Off the list first, so that ShowLastCanvasPopup finds the one below and not this
            // one. Popups of the front layers are destroyed whatever their info says; others only
            // with HIDE_REMOVE, and are otherwise kept for the next opening.
            ListOf(layer).RemoveValue(closing);
            if (IsInFront(layer) || WindowOf(closing).Info().hide == HIDE_REMOVE) RemoveObjectNoMove(closing);
            ShowLastCanvasPopup(layer, seconds);
        });
        return;
    }
}

void PopupBaseManager::DelIn(eShow layer, ObjectOf popup, float seconds)
{
    if (ListOf(layer).IsFindValue(popup.operator SceneObject*())) Del(popup, seconds);
}

// Takes the popup as a Ref by value, because it may be destroyed before the seconds have passed.
Routine PopupBaseManager::TimerEvent(float seconds, Ref<SceneObject> popup)
{
    co_await Seconds(seconds);
    DelCanvasPopup(popup);
}

// Closes at most one popup in each of the three layers, the first entry of that name, so one call
// can close up to three.
void PopupBaseManager::DelCanvasPopup(std::string_view name)
{
    for (eShow layer : {SHOW_STACK, SHOW_STACKTOPMOST, SHOW_FRONTORDER})
    {
        const auto& list = ListOf(layer);
        const auto named = std::ranges::find_if(list, [&](const auto& shown) { return shown.value->Name() == name; });
        if (named != list.end()) Del(named->value, mDuration);
    }
}

// The result tells only that a visible popup took the key, not that it closed.
bool PopupBaseManager::PopupBackButton()
{
    PopupBehaviour* popup = FindInPiles([](auto&) { return true; });
    if (popup) popup->CloseHookTouch();
    return popup != nullptr;
}

// ---- all of them -------------------------------------------------------------------------------------------------------

void PopupBaseManager::RemoveAllCanvasPopup() { Start(RoutineRemoveAllCanvasPopup()); }

Routine PopupBaseManager::RoutineRemoveAllCanvasPopup()
{
    co_await Seconds(0.2);
    // First all lists are emptied: what the openers open in turn stays.
    PopupList all;
    for (eShow layer : Layers)
        for (const auto& shown : std::exchange(ListOf(layer), {})) all.push_back(shown);
    for (const auto& [info, popup] : all)
    {
        if (!popup) continue;
        // The layer comes from the info, because the merged list no longer shows which one an
        // entry was in.
        if (IsInFront(info->show) || info->hide == HIDE_REMOVE) RemoveObject(*popup);
        else WindowOf(popup).End();
    }
    // Called once after the whole loop, when no popup of the old lists is left to claim the
    // touches.
    HidePopup();
    CheckHookTouch(nullptr);
}

// Walks a copy of each list, so that a Reset which opens or closes popups does not disturb the
// loop.
void PopupBaseManager::ResetAllPopup()
{
    for (eShow layer : Layers)
        for (const auto& [info, popup] : PopupList(ListOf(layer)))
            if (popup && popup->IsActiveInHierarchy()) WindowOf(popup).Reset();
}

void PopupBaseManager::Show()
{
    for (eShow layer : {SHOW_STACK, SHOW_STACKTOPMOST})
        if (SceneObject* popup = Last(layer); popup && !popup->IsActiveInHierarchy()) ShowObject(*popup);
}

// Puts away only the last popup of each of the two piles and leaves the lists as they are, which
// is how Show finds the same ones again. Other layers stay untouched.
void PopupBaseManager::Hide()
{
    for (eShow layer : {SHOW_STACK, SHOW_STACKTOPMOST})
        if (SceneObject* popup = Last(layer); popup && popup->IsActiveInHierarchy()) HideObject(*popup);
}

void PopupBaseManager::ShowObject(SceneObject& popup)
{
    WindowOf(&popup).Show();
    ShowPopup();
}

void PopupBaseManager::HideObject(SceneObject& popup)
{
    WindowOf(&popup).End();
    HidePopup();
    CheckHookTouch(nullptr);
}

// ---- questions ---------------------------------------------------------------------------------------------------------

SceneObject* PopupBaseManager::Last(eShow layer)
{
    const PopupList& list = ListOf(layer);
    return list.empty() ? nullptr : list.back().value.Get();
}

// An empty name matches any visible popup. The search runs from the front of each list, while
// FindIn starts at its end and also returns hidden ones.
SceneObject* PopupBaseManager::FindActive(std::string_view name)
{
    for (eShow layer : Layers)
        for (const auto& [info, popup] : ListOf(layer))
            if ((name.empty() || popup->Name() == name) && popup->IsActiveInHierarchy()) return popup.Get();
    return nullptr;
}

SceneObject* PopupBaseManager::FindIn(eShow layer, std::string_view name)
{
    for (const auto& [info, popup] : Reversed(ListOf(layer)))
        if (popup->Name() == name) return popup.Get();
    return nullptr;
}

// Goes through the piles in the order of Piles and through each from its last entry, so the latest
// visible match of the first pile wins. isMeant is asked only about visible popups.
PopupBehaviour* PopupBaseManager::FindInPiles(const std::function<bool(const PopupBehaviour&)>& isMeant)
{
    for (eShow layer : Piles)
        for (const auto& [info, popup] : Reversed(ListOf(layer)))
            if (popup->IsActiveInHierarchy() && isMeant(WindowOf(popup))) return &WindowOf(popup);
    return nullptr;
}

bool PopupBaseManager::IsShowStackPopup(std::string_view ignored)
{
    return FindInPiles([&](const PopupBehaviour& popup) { return popup.Owner()->Name() != ignored; }) != nullptr;
}

// SHOW_STACK comes first: if both layers hold the name, the topmost one is not returned.
SceneObject* PopupBaseManager::GetPopupObjectByName(std::string_view name)
{
    SceneObject* found = FindIn(SHOW_STACK, name);
    return found ? found : FindIn(SHOW_STACKTOPMOST, name);
}

// Scales each axis on its own: half of DEFAULT_WIDTH becomes half the screen's width, whatever the
// height does. On a screen of other proportions a square therefore does not stay square.
Vector2 PopupBaseManager::RateToScreen(Vector2 design)
{
    const Vector2 screen = Screen::Size();
    return {design.x * screen.x / DEFAULT_WIDTH, design.y * screen.y / DEFAULT_HEIGHT};
}
