// What the battle shows around the lane: the land behind it, and the opening story over it.
#pragma once

#include "engine/widgets/button.h"
#include "ui/recttransformbehaviour.h"

#include <string>
#include <string_view>

class BG;
class Opening;

class BattleUIManager : public GUIInstance<BattleUIManager>
{
public:
    Ref<SceneObject> mGO_GameScene; // in the world: holds the land
    Ref<SceneObject> mGOOpening;    // holds the story
    std::string mPrefabsOpening;    // its template
    Ref<Button> mBtnOpening;        // skips it

    void AllClearBattleUIManager();
    void HidePopupAlarm(); // the advice after a lost stage

    void ChangeBG(std::string_view name); // the template's name; the land that is there already stays
    void SetMoveBg(float movetime);
    void StopMoveBg();
    void ShowOpening();

    void OnFirstFrame() override;
    FIELDS_OF(RectTransformBehaviour, mGO_GameScene, mGOOpening, mPrefabsOpening, mBtnOpening)

protected:
    void OnFirstUse() override;

private:
    void HideOpening();
    void ForgetOpening();

    Ref<BG> mCurBG;
    Ref<Opening> mOpening;
};
