// A place for one hero: each of the five over the board that show who fights in the lane. The decks of catacomb and raid, the
// exchange and the dispatches use it too. It only shows a card; the deck is changed through the lane.
#pragma once

#include "engine/sprites/Sprite.h"
#include "ui/RectTransformBehaviour.h"

#include <functional>
#include <memory>
#include <vector>

class Animator;
class Button;
class CardCreateInformation;
class Image;
class Text;
class TextTable;

class Special_Slot : public RectTransformBehaviour
{
public:
    using Card = std::shared_ptr<CardCreateInformation>;
    using DragBegin = std::function<void(int number, const Card& card, Vector3 position)>;

    std::vector<Sprite> tribeImage_;      // by tribe - 1
    std::vector<Sprite> frameBackground_; // a normal card, the five grades, an empty slot, an empty one that is selected
    std::vector<Sprite> imageBackground_; // a normal card, the four tribes
    std::vector<Sprite> gradeImage_;      // by grade - 1
    Ref<Button> cardSlotRect_;
    Ref<Image> backgroundImage_, frameSprite_, charSprite_, tribeIcon_, gardeIcon_;
    std::vector<Ref<TextTable>> charName_; // over the bars of one who fights, on the plate of any other
    Ref<SceneObject> plate_;
    Ref<Image> hpSprite_, hpshieldSprite_, mpSPrite_;
    Ref<SceneObject> hpmpObject_, deathObject_, clickSlotEffect_, slotNumber_;
    Ref<Animator> specialSlotEffect_, cardSkillEffect_; // a hero enters; he casts
    Ref<Text> slotNumberTxt_;
    int mIndex = 0; // counted from 1

    const Card& GetCardInfo() const { return cardInfo_; }
    bool IsUseSlot() const { return cardInfo_ != nullptr; }
    bool IsNormalCard() const;
    int64_t CardUID() const; // -1 when empty

    // ---- what it shows ----

    void SetSlotCharacter(const Card& card, bool hasEffect); // with gauges that follow his unit in the lane
    void SetExchangeSlotCharcater(const Card& card);         // without gauges, in the frame of the grade he was born with
    void DisableHeroSlot();                                  // empty
    void NullCardInformation();                              // empty and hidden
    void SetSlotIndex(int index) { mIndex = index; }
    void SetDeckSlotNumber(bool isShown);
    void SetHPAndMp(float health, float healthWithShield, float skill); // 0 to 1
    void CardSkillEffect();

    // ---- the finger ----

    void ClickSlotEffectVisible(bool isSelected);
    void ClickFrameBackground(bool isSelected); // of an empty slot
    void SetCardDispatchEvent(std::function<void(const Card&)> clicked);
    void CardEventAction(DragBegin beginDrag, std::function<void()> drag, std::function<void()> endDrag);
    bool IsCurrentPositionSlotBound(Vector2 pixel) const; // well inside it
    void OnCardDragBegin();
    void OnCardDrag();
    void OnCardDragEnd();

    void OnFixedStep() override;
    FIELDS_OF(RectTransformBehaviour, tribeImage_, frameBackground_, imageBackground_, gradeImage_, cardSlotRect_,
        backgroundImage_, frameSprite_, charSprite_, tribeIcon_, gardeIcon_, charName_, plate_, hpSprite_, hpshieldSprite_,
        mpSPrite_, hpmpObject_, deathObject_, clickSlotEffect_, slotNumber_, specialSlotEffect_, cardSkillEffect_, slotNumberTxt_)
    CALLS_OF(RectTransformBehaviour, OnCardDragBegin, OnCardDrag, OnCardDragEnd)

private:
    void ShowHero(const Card& card, bool isInLane);
    void ShowParts();

    Card cardInfo_;
    bool isUpdate_ = false;     // the gauges follow the card's unit
    bool isInDispatch_ = false; // where the grade of today counts, not that at birth
    DragBegin cardDragBeginEvent_;
    std::function<void()> cardDragEvent_, cardDragEndEvent_;
};
