// What the battle shows around the lane: the land behind it, numbers over who is hit, and the opening story.
#pragma once

#include "battle/screen/TxtDamage.h"
#include "collections/scene/ObjectPool.h"
#include "engine/widgets/Button.h"
#include "ui/RectTransformBehaviour.h"

#include <array>
#include <string>
#include <string_view>

class BG;
class HpGage;
class Opening;

class BattleUIManager : public GUIInstance<BattleUIManager>
{
public:
    Ref<SceneObject> mGO_GameScene; // in the world: holds the land
    Ref<SceneObject> mGO_Damage;    // holds the numbers; none appear while it is off
    Ref<SceneObject> mGOOpening;    // holds the story
    std::string mPrefabsOpening;    // its template
    Ref<Button> mBtnOpening;        // skips it

    void AllClearBattleUIManager();
    void ClearBattleUIManager(); // no number is left
    void HidePopupAlarm();       // the advice after a lost stage

    void CreateDamageText(InGameTextIconType type, eDamageType edamagetype, const UnitBase& unitbase, std::string_view message,
        const UnitBase* attacker);
    void SetSpeed(float speed); // of the numbers
    HpGage* GetHpGage(const UnitBase&)
    {
        NotBuilt("BattleUIManager::GetHpGage");
        return nullptr;
    } // none: it has no bar

    void ChangeBG(std::string_view name); // the template's name; the land that is there already stays
    void SetMoveBg(float movetime);
    void StopMoveBg();
    void ShowOpening();
    bool BackButton(); // skips the story; true when there was one

    void OnFirstFrame() override;
    FIELDS_OF(RectTransformBehaviour, mGO_GameScene, mGO_Damage, mGOOpening, mPrefabsOpening, mBtnOpening)

protected:
    void OnFirstUse() override;

private:
    void MakeDamageTexts();
    void HideOpening();
    void ForgetOpening();

    std::array<ObjectPool<TxtDamage>, 2> mDOP_TxtDamage; // by InGameTextIconType
    Ref<BG> mCurBG;
    Ref<Opening> mOpening;
};
