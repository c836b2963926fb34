// The overlay of the taming page: the hero hesitates, then joins the player or runs away. After that the hero can be tried
// again or bought.
#pragma once

#include "features/heroes/TamingOffer.h"
#include "ui/RectTransformBehaviour.h"

class Animator;
class Button;
class PageHeroExploration;
class Text;
class TextTable;

class PlayExploration : public RectTransformBehaviour
{
public:
    using Offer = std::shared_ptr<HeroTaming>;

    Ref<SceneObject> mGo_Char; // holds the hero's figure
    Ref<TextTable> charName_;
    Ref<Button> skipButton_, mBtn_Confirm, mBtn_Buy, mBtn_Retry, mBtn_Cancel;
    Ref<Text> diaCountText_, getCountText_;
    Ref<PageHeroExploration> mPage; // set by the page

    void Reset() override { Create_Obj(); }
    void PlayOutcome(const Offer& offer, TamingOffer::Outcome outcome); // nothing for None; draws the page anew
    void Play(const std::string& trigger, Offer tamingData_, bool _isSuccess);
    void OnClickSkipButton();
    void SkipButtonHide();
    void MoveFigure(const std::string& animation); // the figure runs, or stands again
    void OnClickRetry();
    void OnClickBuy();
    void OnClickDone();
    void Stop() { Owner()->SetActive(false); }
    void StopForNewOffers(); // not while it shows a hero who was won
    bool CloseCheck();       // true: it has taken the back key, which closes it only when its buttons have come

    FIELDS_OF(RectTransformBehaviour, mGo_Char, charName_, skipButton_, mBtn_Confirm, mBtn_Buy, mBtn_Retry, mBtn_Cancel,
        diaCountText_, getCountText_)
    CALLS_OF(RectTransformBehaviour, OnClickSkipButton, SkipButtonHide, MoveFigure, OnClickRetry, OnClickBuy, OnClickDone, Stop)

protected:
    void OnFirstUse() override;

private:
    Ref<Animator> mAnimator;
    Offer mHeroTaming;
    bool isSuccess_ = false;
};
