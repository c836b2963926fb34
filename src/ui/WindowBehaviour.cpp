/*
 * A window moves between two stands, the one where it rests and the one that its way of coming or
 * going gives it, and the hooks of a screen run around that movement. BeginShow and BeginHide each
 * take a new turn, start the tween through Move and park what must follow in mAfterMove. Finish
 * runs that once, either when the tween ends or at once when there is none. A hook may close or
 * reopen its own window, so the turn number is compared after the hooks, and a call whose turn has
 * passed stops there.
 */
#include "ui/WindowBehaviour.h"

#include "engine/widgets/Button.h"

// ---- how windows come and go -------------------------------------------------------------------------------------------

namespace
{
struct Stand // on the screen
{
    Vector2 at;
    float alpha = 1;
    Vector2 scale{1, 1};
};

// `outside` is the distance at which a centred window just clears the screen: 1080 wide and a
// window of 600 give (1080 + 600) / 2 = 840, so its near edge lies at 540, the edge of the screen.
// What a case does not name keeps alpha 1 and scale 1.
Stand AwayBy(eAppear kind, const WindowInfo& info, Vector2 screen)
{
    const Vector2 at = info.pos, outside = (screen + info.size) * 0.5f;
    switch (kind)
    {
    case APPEAR_NONE: return {at};
    case APPEAR_FADE: return {at, 0};
    case APPEAR_FADE_LEFT: return {{at.x - info.move, at.y}, 0};
    case APPEAR_FADE_RIGHT: return {{at.x + info.move, at.y}, 0};
    case APPEAR_FADE_TOP: return {{at.x, at.y + info.move}, 0};
    case APPEAR_FADE_BOTTOM: return {{at.x, at.y - info.move}, 0};
    case APPEAR_SCALE: return {at, 1, {0.5f, 0.5f}};
    case APPEAR_SCALELR: return {at, 1, {0.5f, 1}};
    case APPEAR_SCALETB: return {at, 1, {1, 0.5f}};
    case APPEAR_MOVE_LEFT: return {{-outside.x, at.y}};
    case APPEAR_MOVE_RIGHT: return {{outside.x, at.y}};
    case APPEAR_MOVE_TOP: return {{at.x, outside.y}};
    case APPEAR_MOVE_BOTTOM: return {{at.x, -outside.y}};
    }
    return {at};
}

// Reads the whole rect and writes it back, so that only the position changes in it.
void Put(SceneObject& window, const Stand& stand)
{
    RectTransform rect = window.GetRect();
    rect.anchoredPosition = stand.at;
    window.SetRect(rect);
    window.SetAlpha(stand.alpha);
    window.SetScale({stand.scale.x, stand.scale.y, 1});
}

template<class T> T Between(const T& from, const T& to, float share) { return from + (to - from) * share; }
}

void WindowBehaviour::Move(bool isComing, Vector2 screen, float seconds)
{
    SceneObject& window = *Owner();
    const eAppear kind = isComing ? mInfo->appear : mInfo->disappear;
    const Stand rest{mInfo->pos}, away = AwayBy(kind, *mInfo, screen);
    // A window that comes is placed before it is switched on, which also wipes the alpha and scale
    // that an earlier movement left.
    if (isComing) Put(window, seconds == 0 ? rest : away);
    if (kind == APPEAR_NONE || seconds == 0) return;

    // The start is read from the window itself, so a hide that interrupts a show goes on from
    // there: at alpha 0.4 it fades from 0.4 to 0, without a jump.
    const Stand from{window.GetRect().anchoredPosition, window.Alpha(), window.Scale()}, to = isComing ? rest : away;
    // Relies on the order of eAppear: the fading kinds stand before APPEAR_SCALE, and APPEAR_NONE
    // has already returned.
    const bool isFading = kind <= APPEAR_FADE_BOTTOM;
    mMove = Tween::Value(&window, 0, 1, [=, window = Ref(&window)](float time) {
        // Coming, everything starts fast. Going, alpha and scale start slowly, but a fading window
        // still slides fast: at half time it has gone 0.75 of its way and lost only 0.0625 of its
        // alpha.
        const float quick = EaseOutQuad(time), slow = EaseInQuart(time);
        const float share = isComing ? quick : slow, slide = isComing || isFading ? quick : slow;
        Put(*window,
            {Between(from.at, to.at, slide), Between(from.alpha, to.alpha, share), Between(from.scale, to.scale, share)});
    });
    // The tween runs linearly because the curves are applied above; another easing here would bend
    // them twice.
    mMove.Eased(EaseLinear).Lasting(seconds).Then([this] { Finish(); });
}

// While it goes, it takes the touches but does nothing more.
void WindowBehaviour::SetMove(eMoveState state)
{
    meMoveState = state;
    Owner()->GetOrAdd<TouchGroup>()->SetEnabled(state != STATE_HIDE);
}

// The number returned is the caller's token: if a hook closes the window, Hide takes the next
// turn, say 6 after 5, and the caller that holds 5 knows that it is over.
uint64_t WindowBehaviour::Turn()
{
    mMove.Stop();
    mAfterMove = {};
    SetMove(STATE_NONE);
    return ++mTurn;
}

void WindowBehaviour::Finish()
{
    mMove.Stop();
    // Taken out before it is called, since it may lead to Turn, which empties mAfterMove, or to a
    // new showing, which fills it. A second Finish finds nothing to do.
    if (const auto after = std::exchange(mAfterMove, {})) after();
}

// ---- showing and hiding ------------------------------------------------------------------------------------------------

void WindowBehaviour::BeginShow(std::shared_ptr<WindowInfo> info, Vector2 screen, float seconds, std::function<void()> shown)
{
    const uint64_t turn = Turn();
    mInfo = std::move(info);
    mIsTaken = false;
    BeforeShow();
    // Before Show, so that the window is never switched on at its resting place and then jumps
    // away.
    Move(true, screen, seconds);
    Show();
    Run(&WindowBehaviour::Setup);
    if (mTurn != turn) return; // its own set-up has closed it
    SetMove(STATE_SHOW);
    Run(&WindowBehaviour::ShowStart);
    if (mTurn != turn) return;
    AfterStart();
    mAfterMove = [this, turn, shown = std::move(shown)] {
        Run(&WindowBehaviour::ShowEnd);
        if (mTurn != turn) return;
        SetMove(STATE_NONE);
        shown();
    };
    // Without a movement no tween will call Finish, so the end of the showing comes within this
    // call.
    if (!mMove.IsRunning()) Finish();
}

void WindowBehaviour::BeginHide(Vector2 screen, float seconds, std::function<void()> left, std::function<void()> done)
{
    const uint64_t turn = Turn();
    Move(false, screen, seconds);
    SetMove(STATE_HIDE);
    Run(&WindowBehaviour::HideStart);
    if (mTurn != turn) return;
    AfterStart();
    mAfterMove = [this, left = std::move(left), done = std::move(done)] {
        // Back to its place, because Measure takes the present position as the resting one when an
        // opening names none. Alpha and scale stay as they are, so a faded window does not flash
        // up before End switches it off.
        Put(*Owner(), {mInfo->pos, Owner()->Alpha(), Owner()->Scale()});
        left();
        End();
        done();
    };
    if (!mMove.IsRunning()) Finish();
}

void WindowBehaviour::Show()
{
    if (!IsActiveAndEnabled()) Owner()->SetActive(true);
}

// The state is cleared and the window switched off before anybody is told. The local `info` keeps
// the callbacks alive if one of them starts a showing that replaces mInfo.
void WindowBehaviour::Hide()
{
    Turn();
    // The opener may show this very window again: it must find it as new.
    const auto info = mInfo;
    const bool isYes = std::exchange(mIsActionReturn, false);
    const std::string text = std::exchange(mActionReturn, {});
    // A window that stays can be handed out again; one that will be removed remains taken.
    if (info->hide == HIDE_NONE) mIsTaken = false;
    if (!Owner()->IsActive()) return; // also one that stands on a screen that is off: it must not come back with that
    Owner()->SetActive(false);
    const auto tell = [this](const auto& action, const auto& answer) {
        if (action) Engine::Guard(Owner(), [&] { action(answer); });
    };
    // The opener hears first that it is closed, then the yes or no, then the text. Closed without
    // an answer, these are false and the empty string.
    tell(info->actionHide, CLOSE_HIDE);
    tell(info->actionReturn, isYes);
    tell(info->actionReturns, text);
}

void WindowBehaviour::End()
{
    Run(&WindowBehaviour::HideEnd);
    Hide();
}

// The call through the member pointer is virtual, so it reaches the screen's own override.
void WindowBehaviour::Run(void (WindowBehaviour::*hook)())
{
    Engine::Guard(Owner(), [&] { (this->*hook)(); });
}

void WindowBehaviour::ResetSubBehaviour()
{
    const auto reset = [](SceneObject* object) {
        auto* panel = object->Get<SubPopupBehaviour>();
        if (panel) panel->Reset();
        return panel != nullptr;
    };
    // Both loops walk copies of the child lists, since a Reset may add or remove children.
    for (SceneObject* child : std::vector(Owner()->Children().begin(), Owner()->Children().end()))
        if (!reset(child))
            for (SceneObject* below : std::vector(child->Children().begin(), child->Children().end())) reset(below);
}

// ---- wishes to close it ------------------------------------------------------------------------------------------------

void WindowBehaviour::Answer(bool isYes)
{
    if (IsMoveHide()) return; // the first answer holds
    // Stored before Close, because a closing without movement can get as far as Hide, which hands
    // the answer out, within that call.
    mIsActionReturn = isYes;
    Close();
}

void WindowBehaviour::AnswerWith(const std::string& text)
{
    if (IsMoveHide()) return;
    mActionReturn = text;
    Close();
}

void WindowBehaviour::Tell(eClose reason)
{
    if (const auto info = mInfo; info->actionHide) Engine::Guard(Owner(), [&] { info->actionHide(reason); });
}

void WindowBehaviour::FindCloseButton(std::span<const char* const> paths)
{
    const Ref<Button> bound = std::exchange(mBtn_Close, nullptr);
    for (const char* path : paths)
    {
        const SceneObject* found = Owner()->Find(path);
        mBtn_Close = found ? found->Get<Button>() : nullptr;
        if (mBtn_Close) break;
    }
    // A button that was already bound keeps its one handler; adding it on each search would make
    // one press close several times.
    if (mBtn_Close && mBtn_Close != bound) mBtn_Close->clicked.Add([this] { ClickClose(); });
}

void WindowBehaviour::SetActiveClose(bool isActive)
{
    if (mBtn_Close) mBtn_Close->Owner()->SetActive(isActive);
}

void WindowBehaviour::HideCloseButton(bool isHidden)
{
    // Works through alpha and leaves the active flag to SetActiveClose, so neither undoes the
    // other.
    if (mBtn_Close) mBtn_Close->Owner()->SetAlpha(isHidden ? 0 : 1);
}
