// The board: twelve slots in which cards are summoned, dragged and merged. At the start of the main scene it brings back the
// player's cards and sets the game going. It keeps no list of cards: each slot holds its own, and the server is told their ids.
#pragma once

#include "collections/KeyPairOfLists.h"
#include "ui/RectTransformBehaviour.h"

#include <memory>
#include <vector>

class Animator;
class CardCreateInformation;
class CardCreateTimer;
class Grid;
class Image;
class MergeCardItem;
class MergeNormalCardSlot;
class Special_Slot;
class TabUIEffect;

class Tab_MergePanel : public RectTransformBehaviour
{
public:
    enum eNormalCardResult
    {
        Success,
        FailEmptySlot, // there is none
        FailNoCharge   // or the board is busy with a reveal
    };
    using Card = std::shared_ptr<CardCreateInformation>;
    using Slot = MergeNormalCardSlot;
    using SlotGroups = KeyPairOfLists<int, Ref<Slot>>; // by card id

    Ref<Grid> gridLayoutGroup_;
    Ref<SceneObject> battleFieldRect_;
    Ref<CardCreateTimer> isCreateTimer_;
    Ref<TabUIEffect> tabUIEffect_;
    Ref<SceneObject> mergeNormalEffect_; // holds the effects of ordinary merges, over all cards
    Ref<Animator> animator_;             // of the fever
    std::vector<Ref<Image>> feverAniChangeImages_;
    Color feverColor_;

    const std::vector<Ref<Slot>>& GetNormalCardSlot() const { return normalCardSlotList_; }
    CardCreateTimer* GetCreateTimer() const;
    SceneObject* GetNormalMergeEffect() const { return mergeNormalEffect_.Get(); }
    Special_Slot* GetClickSpecialSlot() const;

    // ---- the saved board ----

    void OnFirstFrame() override;
    void ResetCardInformation(); // board and lane as the player left them; the fight, the music and the ping begin
    void ClearCardInformation();

    // ---- new cards. Neither of the first two takes the charge ----

    eNormalCardResult CreateNormalCard(int cardLevel, bool isHighlight, bool isVipBonusEffect); // if there is a charge
    eNormalCardResult SetCardCreate(int cardLevel, bool isHighlight, bool isVipBonusEffect);
    void AddHeroPrevMax(); // for developers: a card of level 9
    void AddHero10Plus();  // for developers: a shining card

    Slot* AddEventCard(int heroid);      // the gift card, in any free slot; none when there is no room, or one is there already
    void ClearEventCardSlot(Slot* slot); // its gift card becomes the player's
    void ClearCardSlot(Slot* slot);

    // ---- questions ----

    int TotalNormalCardSlot() const; // that hold a card
    int IsEmptyNormalCardSlotCount() const;
    bool IsEmptyNormalCardSlot() const { return IsEmptyNormalCardSlotCount() > 0; }
    bool IsEmptySlot(int index) const;
    int GetMaxNormalCardLevel() const;
    const SlotGroups& FindNormalCardSlotIDList();     // the lowest id first; valid until the next such question
    const SlotGroups& FindHighNormalCardSlotIDList(); // the highest first, of plain cards that could enter the lane
    bool IsMergeNormalCardSlot();                     // there are two equal cards that don't both fight
    bool isCardMergeEffect() const;                   // two cards are becoming a special hero
    bool IsEventCard() const { return GetEventCardIndex() >= 0; }
    int GetEventCardIndex() const; // -1 when there is no gift card

    // ---- the whole board ----

    void StartFeverPanelAni();
    void EndFeverPanelAni();
    void MergeEffectHide();
    void HeroCycleTimeReset(); // no card rests any longer
    void MergeButtonImageChange(bool isActive);
    void ResetMergeCardItem(); // every card's hero has full health again
    void SpecialPannelOpen();  // for the first free slot of the lane

    // ---- reveals, which TabUIEffect plays ----

    void SpecialCardInformation(const Card& card, bool isNew, bool isHighlight);
    void SpecialCardDirection();
    void FirstNormalCardGetDirection();
    bool IsShowUIEffect() const;

    // ---- a card under the finger ----

    void OnClickItemSelect(MergeCardItem* item);
    void OnClickItemMoving();
    void OnClickItemDrop(bool = false);
    void InitClickCardItem();                                    // the dragged copy is put away
    void SetNormalCardRecycle(const Card& card, bool isResting); // it was taken out of the lane
    bool IsBattleDisplayOn(Vector2 pixel) const;
    void OnFrame() override { OnClickItemMoving(); } // a finger that has hardly moved makes no drag yet, but the card follows it

    // ---- a hero of the lane under the finger ----

    void SetDragSpecialCardSlot(int number, const Card& card, Vector3 position);
    void DragSpecialCardSlot();
    Vector3 GetCurrentClickSlotItemPos() const; // pixels of the screen
    void RemoveDragSpeicalCardSlot();

    FIELDS_OF(RectTransformBehaviour, gridLayoutGroup_, battleFieldRect_, isCreateTimer_, tabUIEffect_, mergeNormalEffect_,
        animator_, feverAniChangeImages_, feverColor_)
    CALLS_OF(RectTransformBehaviour, AddHeroPrevMax, AddHero10Plus, SpecialPannelOpen)

private:
    void MakeSlots();
    void RestoreBoard();
    void RestoreSpecialHeroes();
    void SendStarterToLane();
    Slot* FirstFreeSlot() const;
    void AddForCharge(int cardLevel, bool isHighlight);

    Slot* FindDropTarget() const;
    void Tap(Slot& slot);
    void Drop(Slot& source, Slot& target);
    bool Merge(Slot& source, Slot& target); // false: the cards are left to be swapped
    void Swap(Slot& source, Slot& target);
    void FlyBack(float seconds);

    std::vector<Ref<Slot>> normalCardSlotList_;
    SlotGroups mLstNormalSlot;
    std::vector<Color> saveColors;
    Color saveBackgroundColor;

    Ref<MergeCardItem> clickCardItem_; // the copy that is dragged
    bool isPressed_ = false;           // the finger is still on it
    int clickIndex_ = -1;              // the slot that was pressed last
    Vector3 clickCardPosition_;        // of that slot, on the panel
    Vector2 currentClickPosition_;     // of the finger when it came down, in pixels

    Ref<Special_Slot> clickCardSlotItem_; // the copy of a lane slot that is dragged
    Vector3 clickCardSlotPosition_;
    Vector2 currentClickCardSlotPosition_;
};
