// The exchange, a face of the hero tab: a spare copy each of two special heroes who were born with the same grade, and some
// diamonds, for a hero of that grade whom the server draws. Template: Prefabs/2_UI/ExchangePannel.
#pragma once

#include "merge/special/SpecialCardExchangeItem.h"

class Special_Slot;

class Tab_ExchangePannel : public RectTransformBehaviour
{
public:
    using Card = SpecialCardExchangeItem::Card;
    using Outcome = SpecialCardExchangeItem::Outcome;

    std::vector<Sprite> exchangeResultSprite_; // by grade - 1; the last while that is not known
    std::string exchangeItemResources_;        // the template of a tile
    Ref<SceneObject> list_, itemContents_, emptyText_;
    Ref<SceneObject> exchangeText; // says what to do while nobody is chosen
    std::vector<Ref<Special_Slot>> exchangeResourceSlot_;
    Ref<Button> exchangeButton_;
    Ref<Text> exchangeDiaCount_;
    Ref<Image> exchangeResultImage_;
    Ref<TipTouchMessage> tipMessage_;

    void InitExchangePannel(); // nobody is chosen, and everybody with a spare copy is listed
    void OnClickEventAction(const Card& hero, const Outcome& outcome);
    void OnClickRemoveAction(const Card& hero, const Outcome& outcome);
    void OnClickExchange();
    bool IsExchangeSlotNullCheck() const; // nobody is chosen

    void OnFixedStep() override;
    FIELDS_OF(RectTransformBehaviour, exchangeResultSprite_, exchangeItemResources_, list_, itemContents_, emptyText_,
        exchangeText, exchangeResourceSlot_, exchangeButton_, exchangeDiaCount_, exchangeResultImage_, tipMessage_)
    CALLS_OF(RectTransformBehaviour, OnClickExchange)

private:
    bool AreBothChosen() const;
    void ShowChoice();
    void Exchange();
    void ShowNewHero();

    std::vector<Ref<SpecialCardExchangeItem>> exchangeCardList_; // made as they are needed, and kept
};
