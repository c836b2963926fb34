// The player's special heroes in a grid, with a filter by tribe. The main screen has one such panel, from which the lane is
// filled; the deck screen of catacomb and raid has another. What a tap on a hero does is up to his card (SpecialMergeCardItem).
#pragma once

#include "ui/RectTransformBehaviour.h"

#include <memory>
#include <vector>

class Animator;
class CardCreateInformation;
class Grid;
class MergeSpecialCardSlot;
class SpecialMergeCardItem;
class Toggle;

class NewSpecialPannel : public RectTransformBehaviour
{
public:
    using Card = std::shared_ptr<CardCreateInformation>;

    Ref<Grid> gridLayoutGroup_;
    std::vector<Ref<Toggle>> tog_Tribe_; // all, then the tribes by their numbers
    Ref<SceneObject> emptyHeroText_, tribeInfoBtn_;
    Ref<Animator> mainAni_;

    void SpecialOpen(bool isDeck);
    void SpecialClose();
    bool IsOpen() const { return isOpenPanel_; } // false already while it slides away

    void ResetHeroUpdate(); // shows the heroes as they are now, the mightiest first
    void InitTribeSet();
    void UpdateToggle();
    const std::vector<Ref<MergeSpecialCardSlot>>& GetSpecialCardSlotList() const { return specialCardSlotList_; }

    // The hero takes the place of whoever stands in that slot of the lane. False: nobody was replaced; in a deck always true.
    bool ChangeSpecialCard(int place, const Card& hero);
    static Card ReplaceInLane(int place, const Card& hero); // the lane's part of that: who has left, or none
    void SetAllCheckObjectDisable(const Card& hero);        // he alone has the check mark; none: nobody

    // ---- for the template and its clips ----

    void UpdateSpecialHeroText();
    void CloseSpecialHeroText();
    void OnClickTribeInfo();

    FIELDS_OF(RectTransformBehaviour, gridLayoutGroup_, tog_Tribe_, emptyHeroText_, tribeInfoBtn_, mainAni_)
    CALLS_OF(RectTransformBehaviour, SpecialClose, UpdateSpecialHeroText, CloseSpecialHeroText, OnClickTribeInfo)

private:
    SpecialMergeCardItem* CellOf(const Card& hero) const;

    std::vector<Ref<MergeSpecialCardSlot>> specialCardSlotList_; // made as they are needed, and kept
    int selectToggle_ = 0;
    bool isCreate_ = false; // the cells have been filled before
    bool isDeckPanel_ = false, isOpenPanel_ = false;
};
