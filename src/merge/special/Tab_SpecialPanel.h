// The player's special heroes as a carousel: the cards overlap, and the one in the middle stands out. It has a tab of the main
// screen, to which no toggle that can be seen leads.
#pragma once

#include "engine/animation/Tween.h"
#include "ui/main/TabBehaviour.h"

#include <memory>
#include <vector>

class CardCreateInformation;
class Scroll;
class SpecialMergeCardItem;

class Tab_SpecialPanel : public RectTransformBehaviour
{
public:
    using Card = std::shared_ptr<CardCreateInformation>;
    static constexpr float CARD_SPACE_ = 300; // from the window's left edge to where the current card rests

    Ref<Scroll> specialScroll_;
    Ref<SceneObject> specialContent_, emptyText_;

    void InitSpecialPanel(bool isAnew); // for filling the lane
    void ResetCardInformation() { InitSpecialPanel(true); }
    void InitDeckSpecialPanel(); // for filling a deck
    const std::vector<Ref<SpecialMergeCardItem>>& GetSpecialCardList() const { return mergeCardList_; }

    // ---- turning it ----

    int CurrentCardIndex() const { return currentCardIdx_; }
    void OnValueChanedScroll(Vector2 pos); // (0, 0): only lays the cards out
    void OnSelectCardScroll(int idx, bool isTouched);
    void UpdateCardState(); // who is in front, and who fights
    void FindCurrentCard();
    void Snap(); // the current card glides to the middle

    // ---- the heroes and the lane ----

    void UpdateSpecialCardSlot();
    void HeroCycleTimeReset();
    void SetSpecialCardRecycle(const Card& hero, bool isResting); // the hero has left the lane
    bool ChangeSpecialCard(int place, const Card& hero);          // as that of NewSpecialPannel, and then home

    FIELDS_OF(RectTransformBehaviour, specialScroll_, specialContent_, emptyText_)
    CALLS_OF(RectTransformBehaviour, FindCurrentCard, Snap)

private:
    void OnFirstUse() override;
    void Fill(bool isDeck);
    void RemoveCardsFrom(size_t first);
    SpecialMergeCardItem* CardOf(const Card& hero) const;

    std::vector<Ref<SpecialMergeCardItem>> mergeCardList_;
    std::vector<float> originCardPosition_; // where each rests, across
    float SPCARD_WIDTH = 0;
    int currentCardIdx_ = 0;
    bool isDeckPanel_ = false;
    Tween snap_;
};

class Tab_2 : public TabBehaviour
{
public:
    Ref<Tab_SpecialPanel> spPanel_;

    Tab_SpecialPanel* GetSpecialPanel() const { return spPanel_.Get(); }
    void Reset() override;
    void InitReset() override { Reset(); }
    FIELDS_OF(TabBehaviour, spPanel_)

private:
    void OnFirstUse() override { Reset(); }
};
