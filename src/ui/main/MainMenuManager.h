// The main screen: who the player is, how far he has come and what he owns.
#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "ui/RectTransformBehaviour.h"

#include <memory>

class CardCreateInformation;

class MainMenuManager : public GUIInstance<MainMenuManager>
{
public:
    Ref<Image> profileImage_;
    Ref<Text> playerNameTxt_, playerLevelTxt_;
    Ref<Text> diaTxt_, goldTxt_;

    void ResetMoney();                                    // shows gold and diamonds as they are now
    void SetStageText(int _currentStage, int _nextStage); // another stage has begun: the level may have risen
    void SpecialSlotInfoUpdate(const std::shared_ptr<CardCreateInformation>&)
    {
        NotBuilt("MainMenuManager::SpecialSlotInfoUpdate");
    } // the card's slot

    // The side menu and the panel of currencies, which a touch beside them folds.
    bool IsPointerOverUIObject(Vector2 touch) const;
    bool IsOpenMainBtn() const
    {
        NotBuilt("MainMenuManager::IsOpenMainBtn");
        return false;
    }
    bool IsOpenCashPannel() const
    {
        NotBuilt("MainMenuManager::IsOpenCashPannel");
        return false;
    }
    void SetHideMainBtn(bool) { NotBuilt("MainMenuManager::SetHideMainBtn"); }
    void SetHideCashPannel(bool) { NotBuilt("MainMenuManager::SetHideCashPannel"); }

    FIELDS_OF(RectTransformBehaviour, profileImage_, playerNameTxt_, playerLevelTxt_, diaTxt_, goldTxt_)

protected:
    void OnFirstUse() override;

private:
    void SetProfile();
};
