// A screen that covers the main one: adventures, the catacomb's entrance, the choice of a stage. One is seen at a time.
#pragma once

#include "ui/WindowBehaviour.h"

class PageBaseManager;

struct PageInfo : WindowInfo
{
    float touchAniTime = 0; // seconds in which all goes dark before the page comes
};

class PageBehaviour : public WindowBehaviour
{
public:
    virtual bool IsClosePage() { return true; } // asked for the back key, but not by the close button
    virtual bool CloseCheck();                  // the back key was pressed; false: it stays

    void Close() override;

    const PageInfo& Info() const { return static_cast<const PageInfo&>(*mInfo); }
    void SetPageInfo(PageInfo info) { mInfo = std::make_shared<PageInfo>(std::move(info)); }
    void SetManager(PageBaseManager* manager);

protected:
    PageBehaviour() { mInfo = std::make_shared<PageInfo>(); }
    void Setup() override;
    void ClickClose() override;
    void AfterStart() override;

private:
    Ref<PageBaseManager> mBaseManager;
};

// Of pages without code of their own.
class PageBase : public PageBehaviour
{
};
