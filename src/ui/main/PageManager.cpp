/*
 * Opens pages from prefabs and keeps the tutorial and the battlefield in step with them. The
 * openers here go through OpenPage, which fills in the common settings, and then through
 * AddSubPage, which informs the tutorial before the base class takes over. The battlefield is
 * switched off in ShowPageEnd and handed back to TabManager in HidePageStart.
 */
#include "ui/main/PageManager.h"

#include "features/tutorial/TutorialManager.h"
#include "platform/studio/KRV_Helper.h"
#include "ui/main/TabManager.h"

COMPONENTS(PageManager)

namespace
{
void TellTutorial(TutorialManager::MessageID message, std::string_view path)
{
    if (TutorialManager::_isCreated()) TutorialManager::Instance().ToMessage(message, path);
}

PageBaseManager::Shown AdventureShown(TutorialID guide, int64_t entry)
{
    // Captures by copy because the callback runs after this function has returned and its
    // parameters are gone.
    return [=] {
        TutorialManager::Report(guide, GuideStep::TabEntry);
        KRV_Helper::Instance().FA_LogMenu("adventure_menu", entry);
    };
}
}

void PageManager::ShowPageHeroAdventure(Answer closed)
{
    OpenPage("AdventureListPanel", std::move(closed), AdventureShown(TutorialID::UnlockExploration, 1));
}

void PageManager::ShowPageCatacom(Answer closed)
{
    OpenPage("PageCatacomb", std::move(closed), AdventureShown(TutorialID::UnlockCataComb, 2));
}

void PageManager::ShowPageRaidBoss(Answer closed)
{
    OpenPage("PageWorldBoss", std::move(closed), AdventureShown(TutorialID::UnlockDarkCrack, 3));
}

SceneObject* PageManager::OpenPage(const std::string& name, Answer closed, Shown onShow)
{
    PageInfo info;
    info.hide = HIDE_REMOVE;
    info.appear = info.disappear = APPEAR_NONE;
    info.isHookTouch = false;
    info.touchAniTime = 0;
    info.actionReturn = std::move(closed);
    // Completes the path from the bare name, so "PageCatacomb" becomes
    // "prefabs/2_UI/Page/PageCatacomb".
    return AddSubPage("prefabs/2_UI/Page/" + name, std::move(info), false, std::move(onShow));
}

SceneObject* PageManager::AddSubPage(std::string_view path, PageInfo info, bool isSetShow, Shown onShow)
{
    TellTutorial(TutorialManager::MessageID::OpenWindow, path);
    return PageBaseManager::AddSubPage(path, std::move(info), isSetShow, std::move(onShow));
}

void PageManager::ShowPageEnd() { GUtil::TrySetActive(mGameScene, false); }

void PageManager::HidePageStart()
{
    TellTutorial(TutorialManager::MessageID::CloseWindow, "");
    // Leaves the decision to TabManager, since the page may have been opened over a tab, where the
    // battlefield has to stay hidden.
    if (TabManager::_isCreated()) TabManager::Instance().ShowFieldAtHome();
}
