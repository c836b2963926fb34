// The pages of the main screen, each with its opener. A page comes and goes without a movement and hides the battlefield
// while it is shown. `closed` hears its answer.
#pragma once

#include "ui/PageBaseManager.h"

class PageManager : public PageInstance<PageManager>
{
public:
    using Answer = std::function<void(bool)>;

    void ShowPageHeroExploration(Answer closed = {}); // taming
    void ShowPageHeroAdventure(Answer closed = {});   // dispatches
    void ShowPageCatacom(Answer closed = {});
    void ShowPageRaidBoss(Answer closed = {});
    void ShowPageStageSelect(Answer closed = {});

    using PageBaseManager::AddSubPage;
    SceneObject* AddSubPage(std::string_view path, PageInfo info, bool isSetShow, Shown onShow = {}) override;
    void AwakeSelf() override { Reset(); }

    Ref<SceneObject> mGameScene; // the battlefield
    FIELDS_OF(PageBaseManager, mGameScene)

protected:
    void ShowPageEnd() override;
    void HidePageStart() override;

private:
    SceneObject* OpenPage(const std::string& name, Answer closed, Shown onShow = {});
    template<class T> void OpenAndInit(const std::string& name, Answer closed, Shown onShow = {})
    {
        SceneObject* object = OpenPage(name, std::move(closed), std::move(onShow));
        if (T* page = object ? object->Get<T>() : nullptr) page->Init();
    }
};
