// The board's two shows. A special hero comes as a closed card that shakes until the player taps it, then stands there until
// another tap sends him to the hero tab. The lane is frozen until that tap, and the board is busy until he is there. The first
// card of a level is shown for a moment.
#pragma once

#include "engine/objects/Component.h"

#include <memory>

class AddSpecialCard;
class AniActionEvent;
class Animator;
class CardCreateInformation;
class Image;
class ParticleSystem;
class UnlockNormalCard;

class TabUIEffect : public Component
{
public:
    using Card = std::shared_ptr<CardCreateInformation>;

    Ref<SceneObject> backAni_;                   // dims the screen, and takes the taps
    Ref<Animator> sMergeEffect_, hilightEffect_; // the closed card: plain, and after shining cards
    Ref<AniActionEvent> sMergeEffectEvent_, sMergeHilightEvent_;
    Ref<ParticleSystem> effectParticle_, hilighEtffectParticle_;
    Ref<Image> effectColor_, hilightEffectColor_; // their lights, which give the grade away
    Ref<Animator> addSpecialCard_;                // the hero
    Ref<AniActionEvent> addSpecialEvent_;
    Ref<::AddSpecialCard> addSpecCard_;
    Ref<SceneObject> addSpecialRect_; // the part of him that flies to the hero tab
    std::vector<Ref<SceneObject>> touchText_;
    Ref<UnlockNormalCard> unlockNormalCard_;

    void SetCardInformation(const Card& card, bool isNew, bool isHighlight); // for the show that follows
    bool IsShowUIEffect() const;                                             // that of a special hero, who keeps the board busy

    // ---- a special hero ----

    void StartSpecialMergeCard();
    void SetEffectColor();
    void OnSkipAction();
    void TextVisible(); // asks for the tap
    void ClickSpecialMergeCard();
    void AddSpecialCard();
    void ShowPopupReview();

    // ---- the first card of a level ----

    void SetFirstNormalCardGet();
    bool IsFirstCardShown() const;
    void ShowShinyGuideNotice();

    void OnFirstFrame() override;
    void OnFixedStep() override;
    FIELDS(backAni_, sMergeEffect_, hilightEffect_, sMergeEffectEvent_, sMergeHilightEvent_, effectParticle_,
        hilighEtffectParticle_, effectColor_, hilightEffectColor_, addSpecialCard_, addSpecialEvent_, addSpecCard_,
        addSpecialRect_, touchText_, unlockNormalCard_)
    CALLS(ClickSpecialMergeCard)

private:
    void ShowTouchText(bool isShown);
    void OpenCard();
    void SendHeroHome();
    void OfferHotDeal();

    Card cardInfo_;  // the special hero
    Card firstCard_; // kept apart: the server's answer may bring one while a special hero is on his way
    bool isNewCard_ = false, isSpecial_ = false;
    Ref<Animator> playAnimator_; // none between the shows
    Ref<AniActionEvent> playAniEvent_;
    Ref<ParticleSystem> playParticle_;
};
