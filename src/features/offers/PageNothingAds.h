// Stands in for an advert when there is none: one of the game's heroes is shown off for a quarter of a minute, while the lane,
// the tutorial and the screen saver wait. It answers whether the player has sat through it.
#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "scene/TextTable.h"
#include "ui/PopupBehaviour.h"

#include <optional>

class PageNothingAds : public PopupBehaviour
{
public:
    static constexpr float LimitTime_ = 15;

    void Reset() override;
    void SetFakeAds();
    void OnClickClose(); // before the time is up, it asks whether the player gives up the reward
    void HideStart() override;
    void OnFixedStep() override;

    Ref<Text> limitTimeTxt_;
    Ref<Image> limitImage_, backgroundImg_, tribeImage_, charImage_, skillImage_;
    Ref<TextTable> charNameTxt_, charDesc_, skillDesc_;
    std::vector<Ref<SceneObject>> lands_; // one bears the name of the background
    Ref<SceneObject> watchedObj_;         // shown when the time is up
    FIELDS_OF(PopupBehaviour, limitTimeTxt_, limitImage_, backgroundImg_, tribeImage_, charImage_, skillImage_, charNameTxt_,
        charDesc_, skillDesc_, lands_, watchedObj_)
    CALLS_OF(PopupBehaviour, OnClickClose)

private:
    void ShowSomeHero();
    double Watched() const; // seconds

    std::optional<double> startTime_, pausedAt_; // of game time; it is paused while the question is open
    bool dummyScreenSaver_ = false;              // as the player has set it
};
