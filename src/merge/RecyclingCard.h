// What board cards and the cells of special heroes share: the frame of a hero who fights, which drains while he rests for a
// second after leaving the lane.
#pragma once

#include "engine/drawing/Image.h"
#include "ui/RectTransformBehaviour.h"

#include <memory>

class CardCreateInformation;

class RecyclingCard : public RectTransformBehaviour
{
public:
    using Card = std::shared_ptr<CardCreateInformation>;
    static constexpr float RECYCLE_TIME_ = 1;

    Ref<Image> selectImage_;

    const Card& GetCardInformation() const { return cardInformation_; } // none: it shows no card
    SceneObject* GetItemRectTrans() const { return Owner(); }
    void ClickItemRaycastDisable(); // touches pass through it
    bool IsRecycling() const { return fRecycleTime_ != 0; }
    void CycleTimeReset(); // ends the rest at once, and hides the frame

    // He has just gone into the lane or a deck: a second touch is half of a double one, and doesn't call him back.
    void BeginEntering()
    {
        CallLater("entering", 0.5f, [] {});
    }
    bool IsEntering() const { return IsCallWaiting("entering"); }

    void OnDisabled() override;
    FIELDS_OF(RectTransformBehaviour, selectImage_)

protected:
    void StartRecycling();

    Card cardInformation_;

private:
    Routine Drain();

    double fRecycleTime_ = 0; // game time at which the rest began
};
