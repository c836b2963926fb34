#include "ui/popups/PopupManager.h"

#include "features/tutorial/TutorialManager.h"

COMPONENTS(PopupManager)

PopupInfo PopupManager::Usual()
{
    PopupInfo info;
    info.hide = HIDE_REMOVE;
    info.appear = info.disappear = APPEAR_SCALE;
    info.isHookTouch = true;
    return info;
}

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

SceneObject* PopupManager::AddCanvasPopup(std::string_view path, PopupInfo info, Created onCreate, Shown onShow)
{
    if (TutorialManager::_isCreated()) TutorialManager::Instance().ToMessage(TutorialManager::MessageID::OpenWindow, path);
    return PopupBaseManager::AddCanvasPopup(path, std::move(info), std::move(onCreate), std::move(onShow));
}

void PopupManager::ShowPopupDailyPackageMonthly(bool, Answer) { NotBuilt("PopupManager::ShowPopupDailyPackageMonthly"); }
void PopupManager::ShowPageNothingAds(Answer closed)
{
    NotBuilt("PopupManager::ShowPageNothingAds");
    if (closed) closed(false); // whoever asked for an advert waits for an answer
}
