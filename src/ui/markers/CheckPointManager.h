// What draws the player's eye: the dots on controls behind which something waits, the pointer that suggests a new player's
// next move, the show of a feature that has just opened, and the advice after a lost stage.
#pragma once

#include "ui/markers/CheckPoint.h"
#include "ui/markers/CheckValue.h"
#include "ui/markers/UnlockBtns.h"

#include <optional>

class MergeNormalCardSlot;
class Special_Slot;

class CheckPointManager : public GUIInstance<CheckPointManager>
{
public:
    void ResetCheckPoint(); // hides every dot, the pointer and a feature that is being presented

    // ---- dots: each is looked at when it is enabled, and then twice a second ----

    void AddTable(CheckPoint* checkpoint, eCheckType type);
    void DelTable(CheckPoint* checkpoint);
    void CheckBuff(eCheckType type, CheckPoint* checkpoint);

    void CheckReturnHero(); // a stage is lost: advises a return or stronger heroes, where one of them is possible

    // ---- the pointer ----

    // These move it when it is due there, and answer whether they did.
    bool CheckNormalCard(int highestIndex); // to the best card outside the lane, with 1 to the next best
    bool CheckSpecialCard();                // to an empty slot of the lane
    void ClearCheck();
    bool IsShowCheck() const { return GUtil::IsActive(mRTTouch); }
    void ResetCheckNormalTime() { mUpdateCheckNormalTime = 0; } // a card has just gone into the lane
    void ResetCheckSpecialTime() { mUpdateCheckSpecialTime = 0; }

    // ---- features that open: true when one is presented; `action` runs afterwards ----

    using eUnlockBtn = UnlockBtns::eUnlockBtn;
    static bool IsUnlock(eUnlockBtn eunlock);       // it opens at this stage
    bool UnlockBtnCheck(UnlockBtns::Action action); // the first of those; with none, `action` runs at once
    bool CheckUnlockBtnCheck(eUnlockBtn eunlock, UnlockBtns::Action action);
    bool ShowUnlockBtnCheck(eUnlockBtn eunlock, UnlockBtns::Action action); // also one that opened long ago

    Ref<SceneObject> mGOImgCheckPoint; // the dot that markers copy
    Ref<SceneObject> mRTTouch;         // the pointer
    Ref<UnlockBtns> mUnlockBtns;

    void OnFrame() override;
    FIELDS_OF(RectTransformBehaviour, mGOImgCheckPoint, mRTTouch, mUnlockBtns)

protected:
    void OnFirstUse() override;

private:
    void RefreshAnswers();
    void ShowDot(eCheckType type, CheckPoint& checkpoint) const;
    std::optional<bool> IsWaiting(eCheckType type, int value) const; // none: the dot stays as it is
    void UpdatePointer();
    bool GuideToQuests(); // true: the pointer is the quests' alone for now
    void PointAt(ObjectOf target);
    bool IsOnCard() const { return IsShowCheck() && mMergeNormalCardSlot; }
    bool IsOnSlot() const { return IsShowCheck() && mSpecial_Slot; }
    bool IsCardStillWanted() const;
    bool IsSlotStillWanted() const;
    bool Present(eUnlockBtn eunlock, UnlockBtns::Action action);
    void Block(bool isPresenting);

    std::vector<std::pair<Ref<CheckPoint>, eCheckType>> mDicCheckPoint;
    CheckValue mCheckValue;
    std::optional<uint64_t> mCheckedIn; // the frame in which mCheckValue was looked up
    float mUpdateFixedTime = 0;
    Ref<Image> mImg_Touch;

    Ref<MergeNormalCardSlot> mMergeNormalCardSlot; // what is pointed at
    Ref<Special_Slot> mSpecial_Slot;
    Ref<SceneObject> mFirstPlace, mSecondPlace; // the side menu's handle, and its quests
    float mUpdateCheckNormalTime = 0, mUpdateCheckSpecialTime = 0;
    bool mShowCandidateCard = false;
};
