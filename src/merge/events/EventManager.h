// What happens on the board beside merging: merges in quick succession make a combo, a long combo a fever, and from time to time
// a gift box drifts by or a gift card lands. It also shows the server's notices. Its clocks stand while the tabs are hidden.
#pragma once

#include "collections/scene/ObjectPool.h"
#include "foundation/scene/Instance.h"

#include <cstdint>
#include <memory>

class BattleFeverEffect;
class Button;
class CardCreateInformation;
class ComboEffect;
class ComboEndEffect;
class MergeNormalCardSlot;
class RandomMove;
class Text;

class EventManager : public GInstance<EventManager>
{
public:
    using Card = std::shared_ptr<CardCreateInformation>;

    Ref<SceneObject> mGo_Combo, mGo_Fever; // hold counters and banners, and the fever's overlay
    Ref<SceneObject> mPos_;                // counters and banners appear above it

    bool mFeverMode = false;   // cards are made without charges
    bool isOpenReview = false; // the player is to be asked how he likes the game
    int32_t mSelectItem = 0;   // what the gift box on the way holds: a place in the rules' list

    // ---- combo and fever ----

    void MergeCombo() { NotBuilt("EventManager::MergeCombo"); } // the player has merged by hand
    int GetComboCount() const { return mComboCnt; }
    void StartFever() { NotBuilt("EventManager::StartFever"); } // with its banner and reward
    bool IsPlayFeverMode() const { return mFeverMode; }

    // ---- gifts ----

    void SetEventCardSlot(int) { NotBuilt("EventManager::SetEventCardSlot"); }  // the hero whose card was in the gift
    void ClearEventCardSlot() { NotBuilt("EventManager::ClearEventCardSlot"); } // that gift is over
    void ClearCardSlot() { NotBuilt("EventManager::ClearCardSlot"); }           // it was declined
    void ResetEventManager() { NotBuilt("EventManager::ResetEventManager"); }
    void CloseRandomMove(int, int64_t)
    {
        NotBuilt("EventManager::CloseRandomMove");
    } // the box closes, and this item flies out of it

    FIELDS(mGo_Combo, mGo_Fever, mPos_)

private:
    int mComboCnt = 0;
};
