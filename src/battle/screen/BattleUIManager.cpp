#include "battle/screen/BattleUIManager.h"

#include "battle/UnitBaseData.h"
#include "foundation/scene/UIUtil.Controls.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "presentation/AudioManager.h"
#include "presentation/BG.h"
#include "startup/Opening.h"
#include "startup/content/ResourcesLoader.h"
#include "startup/content/ResourcesManager.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(BattleUIManager)

void BattleUIManager::OnFirstUse()
{
    MakeDamageTexts();
    ForgetOpening();
    if (!mBtnOpening) return;
    UIUtil::SetUI_ButtonAddListner(mBtnOpening, [this] {
        AudioManager::Instance().PlayForceEffect("ui_click");
        HideOpening();
    });
}

void BattleUIManager::OnFirstFrame()
{
    UnitBaseData& battle = UnitBaseData::Instance();
    ChangeBG(battle.ChapterStageBG());
    battle.PlayBGMSound();
    if (!RegistUtil::IsKey(PrefDefine::OPENINGSHOW)) ShowOpening();
}

void BattleUIManager::AllClearBattleUIManager()
{
    ClearBattleUIManager();
    HidePopupAlarm();
    HideOpening();
}

void BattleUIManager::HidePopupAlarm()
{
    if (PopupManager::_isCreated()) PopupManager::Instance().HidePopup("PopupAlarm");
}

// ---- the land ----------------------------------------------------------------------------------------------------------

void BattleUIManager::ChangeBG(std::string_view name)
{
    const Vector3 place{0, 5.73f, 0};
    if (mCurBG && mCurBG->Owner()->Name() == name) return;
    GUtil::Remove(mCurBG);
    mCurBG = nullptr;
    const SceneObject* original = ResourcesManager::Instance().GetBGTemplates(name);
    SceneObject* land =
        original ? GUtil::AddChildTemplate(mGO_GameScene, const_cast<SceneObject*>(original), name, true) : nullptr;
    if (!land) return;
    land->SetWorldPosition(place);
    land->SetFirstSibling();
    land->SetActive(true);
    mCurBG = land->Get<BG>();
}

void BattleUIManager::SetMoveBg(float movetime)
{
    if (mCurBG) mCurBG->SetMoveTime(movetime);
}

void BattleUIManager::StopMoveBg()
{
    if (mCurBG) mCurBG->StopMoveTime();
}

// ---- the opening story -------------------------------------------------------------------------------------------------

void BattleUIManager::ShowOpening()
{
    HideOpening();
    const SceneObject* original = ResourcesLoader::FindTemplate(mPrefabsOpening);
    if (!original || !mGOOpening) return;
    SceneObject* story = original->Copy(mGOOpening.Get());
    story->SetFirstSibling();
    GUtil::SetActive(mGOOpening, true);
    GUtil::TrySetActive(mBtnOpening, true);
    mOpening = story->Get<Opening>();
    if (mOpening) mOpening->Show([this] { ForgetOpening(); });
}

void BattleUIManager::HideOpening()
{
    if (mOpening) mOpening->Hide([this] { ForgetOpening(); });
    else ForgetOpening();
}

bool BattleUIManager::BackButton()
{
    if (!mOpening) return false;
    HideOpening();
    return true;
}

void BattleUIManager::ForgetOpening()
{
    mOpening = nullptr;
    GUtil::TrySetActive(mGOOpening, false);
    GUtil::TrySetActive(mBtnOpening, false);
}
