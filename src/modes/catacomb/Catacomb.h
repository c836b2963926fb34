// The screen over a fight in the catacomb: the time left, the wave, who has fallen and what that has brought so far.
#pragma once

#include "modes/ModeDisplay.h"

class CatacombKills;
class PopupRewardItem;
class TextTable;

class Catacomb : public ModeDisplay
{
public:
    Ref<TextTable> waveProcessText_;
    Ref<CatacombKills> kills_;
    std::string rewardItemResources_; // the path of a reward's cell
    Ref<SceneObject> rewardItemParent_, nothingWon_;

    Catacomb() : ModeDisplay(USE_DECK::CATACOMB) {}
    void Reset() override;
    void OnFixedStep() override;
    void RewardUpdate() override { CataCombRewardUpdate(); }
    void CataCombRewardUpdate();

    FIELDS_OF(ModeDisplay, waveProcessText_, kills_, rewardItemResources_, rewardItemParent_, nothingWon_)

private:
    std::string TimeText(int seconds) const override;
    PopupRewardItem& Cell(const std::string& name); // made when it is first asked for

    std::vector<Ref<PopupRewardItem>> rewardPopupList_;
};
