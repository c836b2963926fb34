// The arrows that turn the pages of a ranking, with "2 / 5" between them.
// Template: Prefabs/2_UI/RankingArrow.
#pragma once

#include "engine/objects/Component.h"

class Button;
class Text;

class WorldBossRankingArrow : public Component
{
public:
    Ref<Button> btnArrowLeft, btnArrowRight;
    Ref<Text> pageText;

    void InitRankingArrow(int iPage, int iMaxPage, std::function<void()> turned); // `turned`: after each press
    void SetPageInfo(int iPage, int iMaxPage);
    void GoPage(int page);
    int CurPage() const { return curPage; } // from 1; 0 when there are no pages
    void OnClickLeftArrow() { Turn(-1); }
    void OnClickRightArrow() { Turn(1); }

    FIELDS(btnArrowLeft, btnArrowRight, pageText)
    CALLS(OnClickLeftArrow, OnClickRightArrow)

private:
    void Turn(int pages);

    int curPage = 0, maxPage = 0;
    std::function<void()> callBack;
};
