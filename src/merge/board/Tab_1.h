// The home of the main screen: the board, what the Summon button does, and the cover that keeps fingers off during a reveal.
#pragma once

#include "ui/main/TabBehaviour.h"

class Button;
class Tab_MergePanel;

class Tab_1 : public TabBehaviour
{
public:
    Ref<Tab_MergePanel> mergePanel_;
    Ref<Button> createBtn_; // stands in the tab bar
    Ref<SceneObject> disableObject_;

    Tab_MergePanel* GetMergePanel() const;
    void OnClickCreateMergeCardItem(); // summons a card; under another tab it leads back here
    void ResetMergeCardItem();
    void EffectDisableObjectVisible(bool isCovered) { GUtil::SetActive(disableObject_, isCovered); }

    void Reset() override { Create_Obj(); }
    void InitReset() override { Create_Obj(); }
    void OnDisabled() override;
    FIELDS_OF(TabBehaviour, mergePanel_, createBtn_, disableObject_)

protected:
    void OnFirstUse() override;

private:
    void Summon();
};
