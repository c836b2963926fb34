/*
 * Stores what to say through the SetIDDirect family and shows it when a touch begins on the
 * control. OnFrame reads the touches itself, so it also answers for a button or toggle that isn't
 * interactable. IsShowTip decides whether there is anything to say at the moment. The text for
 * missing diamonds is a special case: where the shop may be opened, a question that leads there
 * replaces the bubble.
 */
#include "ui/widgets/TipTouchMessage.h"

#include "engine/Touches.h"
#include "engine/drawing/Graphic.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Toggle.h"
#include "engine/widgets/Touchable.h"
#include "features/shop/Tab_Shop.h"
#include "features/tutorial/TutorialManager.h"
#include "ui/main/PageManager.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(TipTouchMessage)

namespace
{
// NoDiamonds is a switch as well as a text: OnFrame compares IDMain with it to choose the question
// about the shop.
constexpr int NoDiamonds = 700017, ToTheShop = 700119; // texts

void GoToShop()
{
    TabManager::Instance().ClickTab(TabManager::Shop);
    TabManager::Instance().Tab_Shop(PRODUCT_TAB);
    PageManager::Instance().RemoveAllSubPage();
    PopupManager::Instance().RemoveAllCanvasPopup();
}

// False both for a control that can be used and for an object without one, so a caller who needs
// the difference must ask Get first.
template<class T> bool IsOff(const SceneObject& object)
{
    const T* control = object.Get<T>();
    return control && !control->IsInteractable();
}
}

void TipTouchMessage::OnFirstUse()
{
    if (Graphic* graphic = Owner()->Get<Graphic>()) graphic->catchesTouches = true;
}

// ---- what it says ------------------------------------------------------------------------------------------------------

void TipTouchMessage::SetIDDirect(int id, eDirect edirect, float time)
{
    // The other overloads come through here first and add their own part afterwards.
    Create_Obj();
    IDMain = id;
    eMain = edirect;
    playtime = time;
    mAddMessage.clear();
}

void TipTouchMessage::SetIDDirect(int id, eDirect edirect, float time, std::initializer_list<FormatArg> args)
{
    SetIDDirect(id, edirect, time);
    IDMainParams = args; // takes the place of the old ones without new memory: menus call this twice a second
}

void TipTouchMessage::SetIDDirect(int id, eDirect edirect, float time, bool isactive)
{
    SetIDDirect(id, edirect, time);
    Owner()->SetActive(isactive);
}

void TipTouchMessage::SetIDDirect(int id, const std::string& addmessage, eDirect edirect, float time)
{
    SetIDDirect(id, edirect, time);
    // Has to follow the call above, which empties mAddMessage.
    mAddMessage = addmessage;
}

void TipTouchMessage::SayTooDear(int64_t diamonds, eDirect edirect)
{
    SetIDDirect(NoDiamonds, edirect, 1);
    // Kept apart from the text, since only the question about the shop shows the price.
    price_ = diamonds;
}

// Id 0 makes IsShowTip false, which silences the control without hiding it.
void TipTouchMessage::Clear() { SetIDDirect(0, eDirect::None, 0); }

// ---- when it says so ---------------------------------------------------------------------------------------------------

bool TipTouchMessage::IsBtnShow() const { return IsOff<Button>(*Owner()); }
bool TipTouchMessage::IsTogShow() const { return IsOff<Toggle>(*Owner()); }

bool TipTouchMessage::IsShowTip() const
{
    if (IDMain == 0) return false;
    // The button decides before the picture is looked at: a usable button gives no tip, though it
    // may have a Graphic too. Only an object with neither button nor toggle gets its tip for the
    // picture alone.
    if (Owner()->Get<Button>()) return IsBtnShow();
    if (Owner()->Get<Toggle>()) return IsTogShow();
    return Owner()->Get<Graphic>() != nullptr;
}

void TipTouchMessage::OnFrame()
{
    if (!IsShowTip() || !Touching::Pressed() || Touches::All().empty()) return;
    const Touch& touch = Touches::All().front();
    // Began lasts for one frame of a touch, so holding the finger down doesn't open the bubble
    // again and again.
    if (touch.phase != Touch::Began || !IsRectTransformPos(touch.position) || IsCurPointerOverUIObject(touch.position)) return;
    // If the tutorial doesn't exist yet or still keeps the shop shut, the same text comes as a
    // plain bubble below.
    if (IDMain == NoDiamonds && TutorialManager::_isCreated() && TutorialManager::CanOpenShop())
    {
        // The answer may come after this component is gone, so the lambda captures nothing of it.
        PopupManager::Instance().ShowPopupNotify(PopupNotify::dialack, price_, ToTheShop, "", "", [](bool isYes) {
            if (isYes) GoToShop();
        });
        return;
    }
    PopupManager::Instance().ShowPopupMessageTouch(Owner(), IDMain, mAddMessage, eMain, playtime, {}, IDMainParams);
}
