/*
 * Shows short messages in two ways. ShowToast measures a PopupMessageTouch with its text, derives
 * size, place and times from that, and opens it with a callback that sets text, tail and least
 * time; from then on Update closes it early once it is outdated. PopupMessageUp rises and fades
 * through ShowRising, and AddMessage queues such messages for the TimerMessage routine, which
 * shows them one at a time.
 */
#include "ui/popups/Toasts.h"

#include "engine/Engine.h"
#include "engine/drawing/Text.h"
#include "features/tutorial/TutorialManager.h"
#include "scene/TextTable.h"
#include "scene/UIUtil.h"
#include "ui/main/PageManager.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

#include <algorithm>

COMPONENTS(PopupMessageTouch, PopupMessageUp)

// ---- at a place --------------------------------------------------------------------------------------------------------

void PopupMessageTouch::OnFirstUse() { mTextTable_Message = GUtil::GetChild<TextTable>(Owner(), "txt_message"); }

void PopupMessageTouch::AddSetMessage(const FormatArg& message, const std::string& addMessage, std::vector<FormatArg> args)
{
    Create_Obj();
    TextTable::SetText(mTextTable_Message, message, std::move(args));
    TextTable::AddText(mTextTable_Message, addMessage);
    if (!mTextTable_Message) return;
    SceneObject& label = *mTextTable_Message->Owner();
    Vector2 size = mTextTable_Message->Size();
    if (const float widest = ReferenceResolution().x - 100; size.x > widest) // it would not fit on the screen
    {
        Text& text = *label.Get<Text>();
        // The width is set first because the preferred height depends on it. At a reference width
        // of 720 the limit is 620: a label of 900 x 40 may wrap to 620 x 80, and with a longest
        // line of 590 it ends as 590 x 80, in a toast of 650 x 140.
        label.SetSize({widest, size.y});
        label.SetSize({widest, text.PreferredHeight()});
        size = {text.LongestLine(), label.Size().y};
    }
    label.SetSize(size);
    SetSize(size + Vector2{60, 60});
}

// Needs the position and size of the toast to be set before. With a size of 400 x 100 and a target
// at {50, 120} from its middle, the tail sits at {50, 50} and points up. Without a target the
// place is the middle itself, so the tail is hidden.
void PopupMessageTouch::PointAt(ObjectOf target)
{
    constexpr float Corner = 60;
    const Vector2 place = target ? LocalToEntireRectTransformPoint(target) - Info().pos : Vector2{}; // from its own middle
    const Vector2 reach = Size() * 0.5f;
    // Keeps the tail 60 from the corners: with a reach of 200, a target at 180 gives 140. With a
    // reach of 60 or less there is no room, and the tail takes the middle of the side.
    const auto along = [](float at, float reach) { return reach > Corner ? std::clamp(at, Corner - reach, reach - Corner) : 0; };
    const bool isBeside = std::abs(place.y) <= reach.y;
    tail_->SetActive(!isBeside || std::abs(place.x) > reach.x);
    tail_->SetPosition(isBeside ? Vector2{std::copysign(reach.x, place.x), along(place.y, reach.y)}
                                : Vector2{along(place.x, reach.x), std::copysign(reach.y, place.y)});
    tail_->SetRotation(isBeside ? (place.x > 0 ? -90 : 90) : place.y > 0 ? 0 : 180);
}

// The window in front, the newest page and the open tab, or the reveal of a card over it.
PopupMessageTouch::Background PopupMessageTouch::Behind()
{
    const void* window = PopupManager::Instance().FindInPiles([](auto& popup) { return !popup.IsMoveHide(); });
    const void* tab = nullptr;
    if (TabManager::_isCreated())
    {
        for (const auto& panel : TabManager::Instance().mTab_Tabs)
            if (GUtil::IsActive(panel)) tab = panel->Owner();
        // The address of the manager stands in for the open tab, so that the start and the end of
        // a reveal both count as a change.
        if (!window && TutorialManager::IsRevealing()) tab = &TabManager::Instance();
    }
    return {window, PageManager::_isCreated() ? PageManager::Instance().GetPageComponent<PageBehaviour>() : nullptr, tab};
}

void PopupMessageTouch::MayGoAfter(float seconds)
{
    least_ = seconds;
    behind_ = Behind();
    // Also with 0 seconds this outdates the older toasts, though Update then never closes this
    // one.
    number_ = ++latest_;
}

void PopupMessageTouch::Update()
{
    // Time counts only while the toast isn't hiding and has a least time. Until that is reached,
    // neither a newer toast nor another screen closes it here.
    if (least_ == 0 || IsMoveHide() || (shownFor_ += Time::Delta()) < least_) return;
    if (number_ != latest_ || behind_ != Behind()) Close();
}

std::string PopupMessageTouch::Message() const
{
    return mTextTable_Message ? mTextTable_Message->Owner()->Get<Text>()->text : "";
}

namespace
{
float TimeToRead(const std::string& text)
{
    constexpr float ToNotice = 1, Longest = 4;
    constexpr float BytesASecond = 18; // in every language: a Korean or Chinese character has three, and says more than a letter
    int bytes = 0;
    bool isMarkup = false;
    for (const char letter : text)
    {
        // The order of the two tests keeps both brackets out of the count: "<b>Hi</b>" has 2
        // bytes. 36 bytes give 1 + 36 / 18 = 3 seconds, and from 54 on it stays at 4.
        if (letter == '<') isMarkup = true;
        bytes += !isMarkup;
        if (letter == '>') isMarkup = false;
    }
    return std::min(ToNotice + float(bytes) / BytesASecond, Longest);
}
}

void PopupManager::ShowToast(const FormatArg& message, const std::string& addmessage, const Values& args, float playtime,
    Closed closed, Vector2 position, ObjectOf target, eDirect edirect)
{
    const auto path = "Prefabs/2_UI/Popup/PopupMessageTouch";
    auto* toast = AddGetPopupObject<PopupMessageTouch>(path);
    if (!toast) return;
    toast->AddSetMessage(message, addmessage, args); // it must be measured before it has a place
    PopupInfo info;
    info.show = playtime == 0 ? SHOW_FRONTORDER : SHOW_FRONTALL;
    info.appear = info.disappear = playtime == 0 ? APPEAR_NONE : APPEAR_SCALE;
    info.isUpdateTouch = playtime == 0;
    // A playtime of 1 and a text of 36 bytes give a timer of 3 seconds, while MayGoAfter gets the
    // 1: between the two, Update may close the toast.
    info.timer = playtime == 0 ? 0 : std::max(playtime, TimeToRead(toast->Message()));
    info.size = toast->Size();
    info.pos = target ? toast->RectTransformToDirectPos(target, edirect) : position;
    info.actionHide = std::move(closed);
    AddCanvasPopup<PopupMessageTouch>(path, std::move(info), [&](PopupMessageTouch& shown) {
        // The text comes first, since PointAt reads the size that it gives. The callback holds
        // references to the arguments, so it has to run before ShowToast returns.
        shown.AddSetMessage(message, addmessage, args);
        shown.PointAt(target);
        shown.MayGoAfter(playtime);
    });
}

void PopupManager::ShowPopupMessage(Vector2 position, int messageid, float playtime, Closed closed, const Values& args)
{
    ShowPopupMessage(position, messageid, "", playtime, std::move(closed), args);
}

void PopupManager::ShowPopupMessage(
    Vector2 position, int messageid, const std::string& addmessage, float playtime, Closed closed, const Values& args)
{
    // Id 0 means no message: nothing opens, and `closed` is dropped without a call.
    if (messageid != 0) ShowToast(messageid, addmessage, args, playtime, std::move(closed), position);
}

void PopupManager::ShowPopupMessage(Vector2 position, const std::string& message, float playtime, Closed closed)
{
    ShowToast(Text::Plain(message), "", {}, playtime, std::move(closed), position);
}

void PopupManager::ShowPopupMessageTouch(
    ObjectOf recttransform, int messageid, eDirect edirect, float playtime, Closed closed, const Values& args)
{
    ShowPopupMessageTouch(recttransform, messageid, "", edirect, playtime, std::move(closed), args);
}

void PopupManager::ShowPopupMessageTouch(ObjectOf recttransform, int messageid, const std::string& addmessage, eDirect edirect,
    float playtime, Closed closed, const Values& args)
{
    if (messageid != 0 && recttransform)
        ShowToast(messageid, addmessage, args, playtime, std::move(closed), {}, recttransform, edirect);
}

// ---- rising ------------------------------------------------------------------------------------------------------------

void PopupMessageUp::OnFirstUse()
{
    if (!mTxt_Message) mTxt_Message = GUtil::GetChild<Text>(Owner(), "img_bg/txt_message");
}

void PopupMessageUp::SetMessage(const std::string& sMessage)
{
    Create_Obj();
    UIUtil::SetUI_Text(mTxt_Message, Text::Plain(sMessage));
}

void PopupMessageUp::SetMessage(int messageid)
{
    Create_Obj();
    TextTable::SetText(mTextTable_Message, messageid);
}

// The type of the message, a string or an id, picks the overload of SetMessage.
template<class Message> void PopupManager::ShowRising(const Message& message, Closed closed)
{
    PopupInfo info;
    info.show = SHOW_FRONTALL;
    info.appear = APPEAR_FADE_BOTTOM;
    info.disappear = APPEAR_FADE_TOP;
    info.move = 100;
    info.timer = 0.5f;
    info.actionHide = std::move(closed);
    Open<PopupMessageUp>("PopupMessageUp", std::move(info), [&](PopupMessageUp& toast) { toast.SetMessage(message); });
}

void PopupManager::ShowPopupMessageUp(const std::string& message, Closed closed) { ShowRising(message, std::move(closed)); }
void PopupManager::ShowPopupMessageUp(int messageid, Closed closed) { ShowRising(messageid, std::move(closed)); }

void PopupManager::AddMessage(const std::string& smessage)
{
    mLstMessage.push_back(smessage);
    // A routine that still runs finds the new message by itself; a second one would take from the
    // same list.
    if (!mRoutine.IsRunning()) mRoutine = Start(TimerMessage(mMessageTimer));
}

Routine PopupManager::TimerMessage(float seconds)
{
    while (!mLstMessage.empty())
    {
        // Waits before the first message too: with 1 second, three messages queued together come
        // after about 1, 2 and 3 seconds.
        co_await Seconds(seconds);
        ShowPopupMessageUp(mLstMessage.front());
        mLstMessage.erase(mLstMessage.begin());
    }
}

void PopupManager::ClearMessage()
{
    // Without the stop, the routine would wake from its wait and take front() of an empty list.
    mRoutine.Stop();
    mLstMessage.clear();
}
