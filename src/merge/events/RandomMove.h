// The gift box: it drifts in from the left, roams over the field in curved legs and leaves to the right, unless a touch catches
// it. EventManager tells it when. Places are anchored positions in its parent.
#pragma once

#include "ui/RectTransformBehaviour.h"

#include <cstdint>
#include <vector>

class RandomMove : public RectTransformBehaviour
{
public:
    Ref<SceneObject> mRTMoveObject; // what moves; without one, its own object
    Ref<SceneObject> mCanvaGroup;   // what fades

    void MoveStart();
    bool IsRoaming() const { return !mIsMoveEnd && !mLstMovePos.empty(); } // neither leaving nor fading
    void MoveEnd();                                                        // it leaves
    void PauseMove();                                                      // hidden, while another tab is shown
    void ResumeMove();
    void StopMove() { mIsMoveStop = true; }
    void Move() { StopMove(); }
    void CloseRandomMove(int rewardtype, int64_t reward); // caught: it fades, and this item bursts out of it
    void ClearMove();                                     // it fades
    void HideMove();

    void Reset() override { Create_Obj(); }
    void OnFixedStep() override;
    void OnFrame() override;
    FIELDS_OF(RectTransformBehaviour, mRTMoveObject, mCanvaGroup)

protected:
    void OnFirstUse() override;

private:
    enum Course
    {
        Across,
        Away,
        Around
    }; // to the right; the same in half steps; anywhere in its range

    Vector2 Place() const { return mRTMoveObject->GetRect().anchoredPosition; }
    void PutAt(Vector2 place);
    void BeginLeg(Vector2 from, Course course);
    Vector2 NextPoint(Vector2 from, float distance, Course course) const;
    void Fade();
    void Fly();
    void Claim();

    std::vector<Vector2> mLstMovePos;             // of this leg's curve; none: it fades
    float mMovePerSec = 1, mUpdateMovePerSec = 0; // seconds of the leg, and those that have passed
    bool mIsShowMove = false;                     // it comes back after a pause
    bool mIsMoveEnd = false, mIsMoveStop = false;
    bool mIsReward = false; // it has been claimed
};
