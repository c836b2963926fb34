// Taming: four heroes on offer, and the button that looks for others, a few times a day for free and then for an advert. The
// server has named the offers before the page opens.
#pragma once

#include "ui/PageBehaviour.h"
#include "ui/widgets/ShownFor.h"

class ExplorationItem;
class PlayExploration;
class Text;
class TextTable;

class PageHeroExploration : public PageBehaviour
{
public:
    static constexpr int ITEM_CONTENTS_COUNT = 4;

    std::string itemResources_;
    Ref<SceneObject> itemContents_, iconAD_;
    Ref<Button> resetBtn_, mProbability;
    Ref<TextTable> resetText_;
    Ref<Text> diaText_, timerText_;
    Ref<PlayExploration> playAnimator_;

    void Reset() override;
    void Init();
    void InitSetGridItem();  // each slot takes its offer
    void UpdateTamingSlot(); // locks open that no longer hold
    void UpdateText();
    void ResetChild();   // tries, prices and diamonds
    void ResetAllItem(); // the open slots show that they are new
    void OnClickResetButton();
    void FetchOffers(); // at midnight the server has drawn new ones
    bool IsClosePage() override;
    void HideStart() override;
    void HideEnd() override;

    void OnFixedStep() override;
    FIELDS_OF(PageBehaviour, itemResources_, itemContents_, iconAD_, resetBtn_, mProbability, resetText_, diaText_, timerText_,
        playAnimator_)
    CALLS_OF(PageBehaviour, OnClickResetButton)

protected:
    void OnFirstUse() override;

private:
    void ShowNewOffers();

    std::vector<Ref<ExplorationItem>> exploItemList_;
    ShownFor shownFor_; // diamonds, renewals and VIP level
};
