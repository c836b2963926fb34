/*
 * Builds the settings that openers start from, and tells the tutorial which popup is about to
 * open.
 */
#include "ui/popups/PopupManager.h"

#include "features/tutorial/TutorialManager.h"
#include "platform/studio/KRV_Helper.h"

COMPONENTS(PopupManager)

PopupInfo PopupManager::Usual()
{
    PopupInfo info;
    info.hide = HIDE_REMOVE;
    info.appear = info.disappear = APPEAR_SCALE;
    info.isHookTouch = true;
    return info;
}

// The type of `closed` picks the overload and so the field it fills. A bare lambda taking an int
// would fit both Closed and Answer, so pass a typed one.
PopupInfo PopupManager::Usual(Closed closed)
{
    PopupInfo info = Usual();
    info.actionHide = std::move(closed);
    return info;
}

PopupInfo PopupManager::Usual(Answer closed)
{
    PopupInfo info = Usual();
    info.actionReturn = std::move(closed);
    return info;
}

PopupInfo PopupManager::Usual(Word closed)
{
    PopupInfo info = Usual();
    info.actionReturns = std::move(closed);
    return info;
}

PopupManager::Shown PopupManager::LogMenu(std::string_view menu, int64_t entry)
{
    // Keeps only a view of `menu`, so the text must outlive the popup's showing, as a literal
    // does.
    return [menu, entry] { KRV_Helper::Instance().FA_LogMenu(menu, entry); };
}

SceneObject* PopupManager::AddCanvasPopup(std::string_view path, PopupInfo info, Created onCreate, Shown onShow)
{
    if (TutorialManager::_isCreated()) TutorialManager::Instance().ToMessage(TutorialManager::MessageID::OpenWindow, path);
    return PopupBaseManager::AddCanvasPopup(path, std::move(info), std::move(onCreate), std::move(onShow));
}
