/*
 * Keeps the page within its range and brings arrows and label in line with it. Every change of
 * page ends in GoPage, but only Turn, behind the two arrows, calls back, so the callback may set
 * the page without calling itself.
 */
#include "ui/widgets/WorldBossRankingArrow.h"

#include "base/Text.h"
#include "engine/drawing/Text.h"
#include "engine/objects/SceneObject.h"
#include "engine/widgets/Button.h"

#include <algorithm>

COMPONENTS(WorldBossRankingArrow)

void WorldBossRankingArrow::InitRankingArrow(int iPage, int iMaxPage, std::function<void()> turned)
{
    callBack = std::move(turned);
    SetPageInfo(iPage, iMaxPage);
}

void WorldBossRankingArrow::SetPageInfo(int iPage, int iMaxPage)
{
    // The limit comes first, since GoPage clamps to it, and it must not be below 0: page 9 of 5
    // becomes 5, page 1 of 0 becomes 0.
    maxPage = std::max(iMaxPage, 0);
    GoPage(iPage);
}

void WorldBossRankingArrow::GoPage(int page)
{
    curPage = std::clamp(page, 0, maxPage);
    btnArrowLeft->SetInteractable(curPage > 1);
    btnArrowRight->SetInteractable(curPage < maxPage);
    for (const Ref<Button>& arrow : {btnArrowLeft, btnArrowRight}) arrow->Owner()->SetAlpha(arrow->interactable ? 1 : 0.35f);
    pageText->SetText(Format("{0} / {1}", curPage, maxPage));
}

void WorldBossRankingArrow::Turn(int pages)
{
    GoPage(curPage + pages);
    if (callBack) callBack();
}
