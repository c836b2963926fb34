// After a return the player chooses the tribe's land in which the lane goes on. There is no other way out of the page, and while
// it is shown sound effects are off, but for those of its buttons.
#pragma once

#include "engine/drawing/Image.h"
#include "engine/widgets/Button.h"
#include "rules/heroes/HeroId.h"
#include "scene/TextTable.h"
#include "ui/PageBehaviour.h"

class PageStageSelect;

// The door to one land.
class StageSelectListItem : public RectTransformBehaviour
{
public:
    Ref<Button> mBtn_Door;
    Ref<Image> mImg_Tribe, mImg_TribeReward;
    Ref<TextTable> mTT_Tribe, mTT_TribeNotice, mTT_MaxStage, mTT_Lock;
    std::vector<Ref<SceneObject>> mImg_Backs; // by tribe
    Ref<SceneObject> mGo_Open, mGo_Lock;      // one of them is shown

    void InitStageSelectListItem(eTribeType etribe, PageStageSelect* page);
    void Reset() override;
    void OnPointClick();

    FIELDS_OF(RectTransformBehaviour, mBtn_Door, mImg_Tribe, mTT_Tribe, mTT_TribeNotice, mImg_TribeReward, mImg_Backs, mGo_Open,
        mGo_Lock, mTT_Lock, mTT_MaxStage)
    CALLS_OF(RectTransformBehaviour, OnPointClick)

private:
    eTribeType meTribeType = eTribeType::none;
    Ref<PageStageSelect> mPageStageSelect;
};

class PageStageSelect : public PageBehaviour
{
public:
    Ref<SceneObject> mTransScroll; // holds the doors

    void Init();
    void Reset() override;
    void Enter(eTribeType etribe);
    bool IsClosePage() override { return false; }
    void HideStart() override;

    FIELDS_OF(PageBehaviour, mTransScroll)

protected:
    void OnFirstUse() override;

private:
    std::vector<Ref<StageSelectListItem>> mLstStageSelectListItem;
};
