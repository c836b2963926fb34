/*
 * Connects a page's close button, back key and movements with the manager that lists it; without a
 * manager, Close does nothing.
 */
#include "ui/PageBehaviour.h"

#include "ui/PageBaseManager.h"

COMPONENTS(PageBase)

namespace
{
constexpr const char* pageCloseButtons[] = {
    "Btn_Close", "btn_close", "Close", "close", "PageTogGroup/btn_close", "PromotionUI/UnderButton/btn_close"};
}

void PageBehaviour::SetManager(PageBaseManager* manager) { mBaseManager = manager; }

void PageBehaviour::Setup()
{
    FindCloseButton(pageCloseButtons);
    Reset();
}

void PageBehaviour::AfterStart()
{
    // IsMoveShow tells a page that comes from one that goes, which decides the hook that Started
    // calls.
    if (mBaseManager) mBaseManager->Started(IsMoveShow());
}

void PageBehaviour::ClickClose()
{
    mIsActionReturn = false;
    Tell(CLOSE_CLOSE);
    Close();
}

bool PageBehaviour::CloseCheck()
{
    if (!IsClosePage()) return false;
    Close();
    return true;
}

void PageBehaviour::Close()
{
    if (mBaseManager) mBaseManager->DelShowSubPage(Owner());
}
