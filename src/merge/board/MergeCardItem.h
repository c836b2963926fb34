// A card of the board as the player sees it, in its slot or under his finger. Its marks follow the lane by themselves.
#pragma once

#include "merge/RecyclingCard.h"

class Animator;
class Text;

class MergeCardItem : public RecyclingCard
{
public:
    Ref<Image> cardFrame_, cardImage_;
    Ref<Text> cardNameTxt_; // the level
    Ref<SceneObject> useCardImage_, deathCardObj_, eventCardObj_;
    Ref<SceneObject> hilihghtCardEffect_;                // around a shining card
    Ref<Animator> hilightCreateEffect_, vipBonusEffect_; // a shining card has come; a card has come a level higher than usual

    void InitializeCardItem(const Card& card, bool isNotEffect, bool isVipBonusEffect); // none: it shows no card
    SceneObject* GetRectTrans() const { return cardFrame_->Owner(); }

    void OnClickCard(bool isPale);
    void SelectCardImage(bool isSelected, bool isUse); // selected alone: dragged; both: in the lane
    void Settle();                                     // in full colour, and marked when it stands in the lane
    bool IsUseCard() const { return useCardImage_->IsActive(); }
    bool RecycleCard(); // it has left the lane and rests; false when it is hidden

    void DeathCard(bool isDown) { deathCardObj_->SetActive(isDown); }
    void EventCard(bool isGift) { eventCardObj_->SetActive(isGift); }
    bool IsEventCard() const { return eventCardObj_->IsActive(); }

    void DisableCreateEffect();
    void DisableVipEffect();

    void OnFixedStep() override;
    FIELDS_OF(RecyclingCard, cardFrame_, cardImage_, cardNameTxt_, useCardImage_, deathCardObj_, eventCardObj_,
        hilihghtCardEffect_, hilightCreateEffect_, vipBonusEffect_)

private:
    void PlayLater(std::string_view name, const Ref<Animator>& effect);
    void FollowLane();
};
