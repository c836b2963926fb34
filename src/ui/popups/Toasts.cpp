#include "ui/popups/Toasts.h"

#include "engine/drawing/Text.h"
#include "features/tutorial/TutorialManager.h"
#include "scene/TextTable.h"
#include "scene/UIUtil.h"
#include "ui/popups/PopupManager.h"

#include <algorithm>

COMPONENTS(PopupMessageTouch, PopupMessageUp)

// ---- at a place --------------------------------------------------------------------------------------------------------

void PopupMessageTouch::OnFirstUse() { mTextTable_Message = GUtil::GetChild<TextTable>(Owner(), "txt_message"); }

void PopupMessageTouch::AddSetMessage(
    const FormatArg& message, const std::string& addMessage, std::vector<FormatArg> args, float room)
{
    Create_Obj();
    TextTable::SetText(mTextTable_Message, message, std::move(args));
    if (!mTextTable_Message) return;
    const bool isDetailed = addMessage.starts_with('\n'); // a name, and below it what that is
    if (isDetailed)
        mTextTable_Message->SetText(Format("<color=heather-low>{0}</color><size=34>{1}</size>", Message(), addMessage));
    else TextTable::AddText(mTextTable_Message, addMessage);
    SceneObject& label = *mTextTable_Message->Owner();
    Vector2 size = mTextTable_Message->Size();
    constexpr float WidestDetail = 540;
    const float most = (room > 0 ? room : ReferenceResolution().x - 100) - 100;
    if (const float widest = isDetailed ? std::min(most, WidestDetail) : most; size.x > widest && widest > 0)
    {
        Text& text = *label.Get<Text>();
        label.SetSize({widest, size.y});
        label.SetSize({widest, text.PreferredHeight()});
        size = {text.LongestLine(), label.Size().y};
    }
    label.SetSize(size);
    SetSize(size + Vector2{60, 60});
}

void PopupMessageTouch::PointAt(ObjectOf target)
{
    constexpr float Corner = 60;
    const Vector2 place = target ? LocalToEntireRectTransformPoint(target) - Info().pos : Vector2{}; // from its own middle
    const Vector2 reach = Size() * 0.5f;
    const auto along = [](float at, float reach) { return reach > Corner ? std::clamp(at, Corner - reach, reach - Corner) : 0; };
    const bool isBeside = std::abs(place.y) <= reach.y;
    tail_->SetActive(!isBeside || std::abs(place.x) > reach.x);
    tail_->SetPosition(isBeside ? Vector2{std::copysign(reach.x, place.x), along(place.y, reach.y)}
                                : Vector2{along(place.x, reach.x), std::copysign(reach.y, place.y)});
    tail_->SetRotation(isBeside ? (place.x > 0 ? -90 : 90) : place.y > 0 ? 0 : 180);
    target_ = target.operator SceneObject*();
    pointedAt_ = place;
}

// It goes when its window closes, its menu folds or its list is scrolled.
void PopupMessageTouch::Update()
{
    constexpr float Away = 60;
    if (target_ == Ref<SceneObject>() || IsMoveHide()) return; // the first also when that has gone for good: then it had one
    const bool isThere = GUtil::IsActiveInHierarchy(target_);
    const Vector2 way = isThere ? LocalToEntireRectTransformPoint(target_) - Info().pos - pointedAt_ : Vector2{};
    if (!isThere || std::hypot(way.x, way.y) > Away) Close();
}

std::string PopupMessageTouch::Message() const
{
    return mTextTable_Message ? mTextTable_Message->Owner()->Get<Text>()->text : "";
}

namespace
{
bool Overlap(const PopupBehaviour& one, const PopupBehaviour& other)
{
    const Vector2 between = one.Info().pos - other.Info().pos, reach = (one.Size() + other.Size()) * 0.5f;
    return std::abs(between.x) < reach.x && std::abs(between.y) < reach.y;
}

float TimeToRead(const std::string& text)
{
    constexpr float ToNotice = 1, Longest = 4;
    constexpr float BytesASecond = 18; // so many in any language: the fewer the letters, the longer they are
    int bytes = 0;
    bool isMarkup = false;
    for (const char letter : text)
    {
        if (letter == '<') isMarkup = true;
        bytes += !isMarkup;
        if (letter == '>') isMarkup = false;
    }
    return std::min(ToNotice + float(bytes) / BytesASecond, Longest);
}

// The owl speaks in the middle of the screen, and in front of all toasts.
Vector2 ClearOfTheOwl(Vector2 position)
{
    constexpr Vector2 AboveHim{0, 300};
    return position == Vector2{} && TutorialManager::IsTutorial() ? AboveHim : position;
}
}

// A toast that is still up with the same text stays longer; any other one makes room.
void PopupManager::ShowToast(const FormatArg& message, const std::string& addmessage, const Values& args, const Placing& place,
    float playtime, Closed closed, ObjectOf target, float room)
{
    const auto path = "Prefabs/2_UI/Popup/PopupMessageTouch";
    auto* toast = AddGetPopupObject<PopupMessageTouch>(path);
    if (!toast) return;
    toast->AddSetMessage(message, addmessage, args, room); // it must be measured before it has a place
    PopupInfo info;
    info.show = playtime == 0 ? SHOW_FRONTORDER : SHOW_FRONTALL;
    info.appear = info.disappear = playtime == 0 ? APPEAR_NONE : APPEAR_SCALE;
    info.isUpdateTouch = playtime == 0;
    info.timer = playtime == 0 ? 0 : std::max(playtime, TimeToRead(toast->Message()));
    info.size = toast->Size();
    info.pos = place(*toast);
    info.actionHide = std::move(closed);
    info.question = Format("{0} at {1} {2}", toast->Message(), info.pos.x, info.pos.y);
    const auto* shown = AddCanvasPopup<PopupMessageTouch>(path, std::move(info), [&](PopupMessageTouch& toast) {
        toast.AddSetMessage(message, addmessage, args, room);
        toast.PointAt(target);
    });
    DelFrontAllCanvasPopups([shown](const PopupBehaviour& other) { return &other != shown && Overlap(other, *shown); });
}

void PopupManager::EndToasts()
{
    if (_isCreated()) Instance().DelFrontAllCanvasPopups([](auto&) { return true; });
}

void PopupManager::ShowPopupMessage(Vector2 position, int messageid, float playtime, Closed closed, const Values& args)
{
    ShowPopupMessage(position, messageid, "", playtime, std::move(closed), args);
}

void PopupManager::ShowPopupMessage(
    Vector2 position, int messageid, const std::string& addmessage, float playtime, Closed closed, const Values& args)
{
    if (messageid != 0)
        ShowToast(
            messageid, addmessage, args, [position](auto&) { return ClearOfTheOwl(position); }, playtime, std::move(closed));
}

void PopupManager::ShowPopupMessage(Vector2 position, const std::string& message, float playtime, Closed closed)
{
    ShowToast(
        Text::Plain(message), "", {}, [position](auto&) { return ClearOfTheOwl(position); }, playtime, std::move(closed));
}

void PopupManager::ShowPopupMessageTouch(
    ObjectOf recttransform, int messageid, eDirect edirect, float playtime, Closed closed, const Values& args)
{
    ShowPopupMessageTouch(recttransform, messageid, "", edirect, playtime, std::move(closed), args);
}

void PopupManager::ShowPopupMessageTouch(ObjectOf recttransform, int messageid, const std::string& addmessage, eDirect edirect,
    float playtime, Closed closed, const Values& args)
{
    if (messageid == 0 || !recttransform) return;
    float room = 0;
    if (edirect == eDirect::Left || edirect == eDirect::Right) // there, between the screen's edge and the control
    {
        const float x = LocalToEntireRectTransformPoint(recttransform).x;
        room = (ReferenceResolution().x - recttransform->Size().x) / 2 + (edirect == eDirect::Left ? x : -x);
        room = std::max(room, 400.f); // rather on the control than in a column of single words
    }
    const auto beside = [recttransform, edirect](
                            RectTransformBehaviour& toast) { return toast.RectTransformToDirectPos(recttransform, edirect); };
    ShowToast(messageid, addmessage, args, beside, playtime, std::move(closed), recttransform, room);
}

// ---- rising ------------------------------------------------------------------------------------------------------------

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
    if (!mRoutine.IsRunning()) mRoutine = Start(TimerMessage(mMessageTimer));
}

Routine PopupManager::TimerMessage(float seconds)
{
    while (!mLstMessage.empty())
    {
        co_await Seconds(seconds);
        ShowPopupMessageUp(mLstMessage.front());
        mLstMessage.erase(mLstMessage.begin());
    }
}

void PopupManager::ClearMessage()
{
    mRoutine.Stop();
    mLstMessage.clear();
}
