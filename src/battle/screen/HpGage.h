// The bar over a unit: its health, its shield, and how far its skill is charged. A second bar behind the health trails after it
// and so shows what was just lost. The gauge appears when the unit loses health, and goes a while after that bar has caught up.
#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "ui/RectTransformBehaviour.h"

#include <array>

class UnitBase;

class HpGage : public RectTransformBehaviour
{
public:
    Ref<SceneObject> Root; // all that is seen of it
    Ref<Image> mImg_HpGage, mImg_HPGageReducer, mImg_HpGageShield, mImg_HpGageShieldReducer, mImg_MpGage;
    Ref<SceneObject> mImg_Mp;        // only over units with skills
    Ref<Text> mTxt_name;             // for developers
    std::array<Sprite, 3> hpSprite_; // health of the own side and of enemies, and the charge
    Color mMyTeam_Reducer_Color, mEnemy_Reducer_Color;
    float HPBarSpeed = 0.01f, MPBarSpeed = 0.01f, HPReducerSpeed = 0.05f; // shares of the bar in a second
    float HPBarHideSpeed = 1;                                             // seconds

    void SetUnitBase(UnitBase* unitbase);
    void SetGage(float hpvalue, float hpshieldvalue, float mpvalue); // shares to which the bars go
    void SetGage(float value);                                       // the health, at once
    void SetText(std::string_view sname);
    void SetSkill(bool isskill);
    void ClearHpGage();

    void OnFrame() override;
    FIELDS_OF(RectTransformBehaviour, Root, mImg_HpGage, mImg_HPGageReducer, mImg_HpGageShield, mImg_HpGageShieldReducer,
        mImg_MpGage, mImg_Mp, mTxt_name, hpSprite_, mMyTeam_Reducer_Color, mEnemy_Reducer_Color, HPBarSpeed, MPBarSpeed,
        HPReducerSpeed, HPBarHideSpeed)

protected:
    void OnFirstUse() override { ShowExtras(); }

private:
    void ShowExtras();
    void ShowOrHide();

    Ref<UnitBase> mUnitBase;
    float newHPValue = 1, newMPValue = 1, newHPShieldValue = 0;
    float elapsedHideTime = 0;
};
