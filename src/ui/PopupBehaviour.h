// A window over the screen: dialogs, rewards, offers, settings, toasts. In a template:
//
//     <Popup name="PopupReturn" is="PopupReturn" look="window" size="900 1180"> ... <Button name="Btn_Close" look="close"/>
//     </Popup>
//
// The root has no picture of its own: it becomes the dark backdrop that takes the touches around the popup. What stands on it
// stays where it is. So the root arranges nothing and has the screen's size: rows, and all that code adds, go into a child.
#pragma once

#include "ui/WindowBehaviour.h"

class Image;
class PopupBaseManager;
struct TouchInfo;

enum eShow // the layers, of which the later ones hide the earlier ones
{
    SHOW_STACK,        // they pile up
    SHOW_STACKTOPMOST, // above all of those: dialogs
    SHOW_ONLY,         // in the first pile, but alone
    SHOW_FRONTORDER,   // one after the other; several of one kind can wait
    SHOW_FRONTALL,     // all at once: toasts
};

inline bool IsInFront(eShow layer) { return layer == SHOW_FRONTORDER || layer == SHOW_FRONTALL; } // their popups are copies

struct PopupInfo : WindowInfo
{
    eShow show = SHOW_STACK;
    bool isUpdateTouch = false;      // the next touch beside it closes it; in the front layers any touch
    float timer = 0;                 // seconds after which it closes by itself, also when it would refuse
    std::function<bool()> funcClose; // whether it may be closed
    // What a dialog asks. Different questions stand on the screen together, each in a popup of its own. The same question isn't
    // opened twice: only its first opener hears the answer.
    std::string question;
};

class PopupBehaviour : public WindowBehaviour
{
public:
    virtual bool CloseHookTouch(); // somebody touched beside it or pressed the back key; false: it refuses
    // Asked before every wish to close it is fulfilled, but by nobody who calls Close.
    virtual bool IsClosePopup() { return true; }
    virtual void Update() {} // in each frame

    void Close() override;
    void CloseTime(float seconds); // closes it then, unless it may not; until then it takes no other wish
    bool IsCloseTime() const { return mIsCloseTime || mTimeClose > 0; }
    void SetIsCloseTime(bool isClosing) { mIsCloseTime = isClosing; }

    // Of a popup that belongs to no manager.
    void ShowMove(PopupInfo info);
    void HideMove();

    // The backdrop: false when it has none. The first one on the screen grows dark, another one takes over its darkness.
    bool Enable(bool isFirst = true);
    bool UnEnable(); // whether it was on

    const PopupInfo& Info() const { return static_cast<const PopupInfo&>(*mInfo); }
    void SetManager(PopupBaseManager* manager);
    void OnFrame() final;

protected:
    PopupBehaviour() { mInfo = std::make_shared<PopupInfo>(); }
    void BeforeShow() override;
    void Setup() override;
    void ClickClose() override;

private:
    void SetRaycast();
    void CoverParent();
    void ClickHook(const TouchInfo& touch);
    void Ask(eClose reason);
    void CloseIfAllowed();
    bool WasTouchedToClose() const;
    Routine TimerEvent(float seconds);

    Ref<PopupBaseManager> mBaseManager;
    Ref<Image> mImgTouch;
    bool mIsRaycast = false, mHasBackdrop = false, mIsCloseTime = false;
    float mTimeClose = 0, mUpdateTimeClose = 0, mDuration = 0.15f;
    uint64_t mShownIn = 0; // the frame: the touch that opened it does not close it
};

// Of popups without code of their own.
class PopupBase : public PopupBehaviour
{
};
