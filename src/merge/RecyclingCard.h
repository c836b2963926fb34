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

    void OnDisabled() override;
    FIELDS_OF(RectTransformBehaviour, selectImage_)

protected:
    void StartRecycling();

    Card cardInformation_;

private:
    Routine Drain();

    double fRecycleTime_ = 0; // game time at which the rest began
};
