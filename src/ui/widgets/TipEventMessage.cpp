/*
 * Shows a bubble by one of two ways, chosen by pointertime. At 0 or below, a click or a change of
 * the toggle goes through Used, which picks the main or the sub text. Above 0, Used stays silent
 * and OnFrame times how long the first touch has been held. Both ways end in Show, which ignores
 * ids below 1.
 */
#include "ui/widgets/TipEventMessage.h"

#include "engine/Touches.h"
#include "engine/drawing/Graphic.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Toggle.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(TipEventMessage)

void TipEventMessage::OnFirstUse()
{
    if (Graphic* graphic = Owner()->Get<Graphic>()) graphic->catchesTouches = true;
    // A button has no off state, so it reports true and gets the main text.
    if (Button* button = Owner()->Get<Button>()) button->clicked.Add(WhileAlive(this, [this] { Used(true); }));
    if (Toggle* toggle = Owner()->Get<Toggle>()) toggle->changed.Add(WhileAlive(this, &TipEventMessage::Used));
}

void TipEventMessage::SetIDDirect(int id, eDirect edirect, float time, bool isactive)
{
    Create_Obj();
    IDMain = id;
    eMain = edirect;
    playtime = time;
    Owner()->SetActive(isactive);
}

bool TipEventMessage::IsBtnShow() const { return Owner()->Get<Button>() && !Owner()->Get<Button>()->IsInteractable(); }
bool TipEventMessage::IsTogShow() const { return Owner()->Get<Toggle>() && !Owner()->Get<Toggle>()->IsInteractable(); }

// Here the control must be usable; TipTouchMessage asks a button or toggle for the opposite.
bool TipEventMessage::IsShowTip() const
{
    const Control* control = Owner()->Get<Control>();
    return IDMain != 0 && control && control->IsInteractable();
}

void TipEventMessage::Used(bool isOn)
{
    if (pointertime <= 0) Show(isOn ? IDMain : IDSub, isOn ? IDMainParams : IDSubParams);
}

void TipEventMessage::OnFrame()
{
    if (pointertime <= 0) return;
    const Touch* touch = Touches::All().empty() ? nullptr : &Touches::All()[0];
    if (!touch || touch->phase == Touch::Ended || touch->phase == Touch::Cancelled) mIsPointerDown = false;
    else if (touch->phase == Touch::Began)
    {
        // Where the touch begins decides. Sliding off the control later doesn't stop the count;
        // lifting the finger does.
        mIsPointerDown = IsRectTransformPos(touch->position) && !IsCurPointerOverUIObject(touch->position);
        mUpdatePointer = 0;
    }
    if (!mIsPointerDown) return;

    mUpdatePointer += Time::Delta();
    if (mUpdatePointer < pointertime) return;
    // Cleared before showing, so one long hold gives one bubble; the next needs a new touch.
    mIsPointerDown = false;
    // After a hold the text is shown without IDMainParams.
    Show(IDMain, {});
}

void TipEventMessage::Show(int id, const std::vector<std::string>& params)
{
    if (id < 1) return;
    PopupManager::Instance().ShowPopupMessageTouch(Owner(), id, eMain, playtime, {}, {params.begin(), params.end()});
}
