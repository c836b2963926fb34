// What popups and pages share: they come and go with a movement, and answer whoever opened them.
//
// A screen is its fields, its Reset and what its buttons do. The framework calls, in this order: OnFirstUse (once), Reset,
// ShowStart, the opener's set-up call with the data, and when the screen stands, ShowEnd; then HideStart and HideEnd.
// Buttons of the template may name Close, Answer(true) and AnswerWith(text) themselves.
#pragma once

#include "engine/animation/Tween.h"
#include "ui/RectTransformBehaviour.h"

#include <functional>
#include <memory>
#include <span>
#include <string>

class Button;

enum eHide
{
    HIDE_NONE,
    HIDE_REMOVE
}; // a closed window stays for the next opening, or goes

enum eAppear // how a window comes; it goes the same way back
{
    APPEAR_NONE,
    APPEAR_FADE,
    APPEAR_FADE_LEFT,
    APPEAR_FADE_RIGHT,
    APPEAR_FADE_TOP,
    APPEAR_FADE_BOTTOM, // from that side, by `move`
    APPEAR_SCALE,
    APPEAR_SCALELR,
    APPEAR_SCALETB, // from half its size
    APPEAR_MOVE_LEFT,
    APPEAR_MOVE_RIGHT,
    APPEAR_MOVE_TOP,
    APPEAR_MOVE_BOTTOM, // from outside the screen
};

enum eClose
{
    CLOSE_HIDE,
    CLOSE_CLOSE,
    CLOSE_OUT
}; // it is closed; its button was pressed; somebody touched beside it

enum eMoveState
{
    STATE_NONE,
    STATE_SHOW,
    STATE_HIDE
};

struct WindowInfo // one opening
{
    eHide hide = HIDE_NONE;
    eAppear appear = APPEAR_NONE, disappear = APPEAR_NONE;
    Vector2 pos;              // where it rests; (0, 0): where the template puts it
    Vector2 size;             // (0, 0): the template's
    float move = 0;           // how far the fading ones slide
    bool isHookTouch = false; // a dark backdrop takes the touches around it, and closes it

    // Told when it has closed; the first one also of each wish to close it, which may still be refused.
    std::function<void(int)> actionHide;
    std::function<void(bool)> actionReturn;
    std::function<void(const std::string&)> actionReturns;
};

class WindowBehaviour : public RectTransformBehaviour
{
public:
    virtual void ShowStart() {}
    virtual void ShowEnd() {}
    virtual void HideStart() {}
    virtual void HideEnd() {}

    virtual void ResetSubBehaviour(); // the panels on it: its children, or where one is none, that one's children

    virtual void Close() {}
    void Answer(bool isYes); // closes it with this answer
    void AnswerWith(const std::string& text);

    void SetActiveClose(bool isActive);  // its close button
    void HideCloseButton(bool isHidden); // for a while, whether or not the window offers it
    bool IsShow() const { return Owner()->IsActiveInHierarchy(); }
    bool IsMove() const { return meMoveState != STATE_NONE; }
    bool IsMoveShow() const { return meMoveState == STATE_SHOW; }
    bool IsMoveHide() const { return meMoveState == STATE_HIDE; }
    bool IsAnswering() const { return IsMoveHide() && (mIsActionReturn || !mActionReturn.empty()); } // its opener will hear a yes

    // ---- for those who show windows ----

    // `shown` runs when the window stands, unless it was closed before that.
    void BeginShow(std::shared_ptr<WindowInfo> info, Vector2 screen, float seconds, std::function<void()> shown);
    // `left` runs when it is gone from the screen, before its opener hears of it, and `done` after that.
    void BeginHide(Vector2 screen, float seconds, std::function<void()> left, std::function<void()> done);
    void Show();
    void Hide();   // at once, and tells the opener; nothing when it is off
    void End();    // HideEnd, then Hide
    void Finish(); // its movement, at once
    void SetMove(eMoveState state);
    void Take() { mIsTaken = true; }             // whoever opens it from now on gets another object
    bool IsTaken() const { return mIsTaken; }    // it closes, or it is a dialog, which keeps its question
    void Retire() { mInfo->hide = HIDE_REMOVE; } // it goes when it closes: another object has its place

    CALLS_OF(RectTransformBehaviour, Close, Answer, AnswerWith)

protected:
    virtual void BeforeShow() {} // while it is still off, before it moves
    virtual void Setup() = 0;    // when it is on, before ShowStart
    virtual void AfterStart() {} // of either movement: after ShowStart or HideStart
    virtual void ClickClose() = 0;

    void Run(void (WindowBehaviour::*hook)()); // what a screen does wrong ends that call only
    void Tell(eClose reason);                  // a wish to close it, which brings no answer
    void FindCloseButton(std::span<const char* const> paths);

    std::shared_ptr<WindowInfo> mInfo = std::make_shared<WindowInfo>(); // of the current showing
    bool mIsActionReturn = false;                                       // the answers that it will give
    std::string mActionReturn;
    Ref<Button> mBtn_Close;
    eMoveState meMoveState = STATE_NONE;

private:
    void Move(bool isComing, Vector2 screen, float seconds);
    uint64_t Turn(); // begins a showing or hiding: drops the movement that runs and what was to follow it

    Tween mMove;
    std::function<void()> mAfterMove;
    uint64_t mTurn = 0;
    bool mIsTaken = false;
};

// A panel that its window can reset.
class SubPopupBehaviour : public RectTransformBehaviour
{
};
using SubPageBehaviour = SubPopupBehaviour;
