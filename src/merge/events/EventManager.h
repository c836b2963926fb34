// What happens on the board beside merging: merges in quick succession make a combo, a long combo a fever, and from time to time
// a gift box drifts by or a gift card lands. It also shows the server's notices. Its other clocks stand while the tabs are
// hidden.
#pragma once

#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "merge/events/RandomMove.h"
#include "scene/Instance.h"
#include "scene/ObjectPool.h"

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

class BattleFeverEffect;
class CardCreateInformation;
class ComboEffect;
class ComboEndEffect;
class MergeNormalCardSlot;

class EventManager : public GInstance<EventManager>
{
public:
    using Card = std::shared_ptr<CardCreateInformation>;

    Ref<SceneObject> mGo_Combo, mGo_Fever; // hold counters and banners, and the fever's overlay
    Ref<SceneObject> mPos_;                // counters and banners appear above it
    Ref<RandomMove> mRandomMove;           // the gift box
    Ref<Button> mBtn_Reward;               // behind which a declined gift card waits
    Ref<Text> mTxt_Reward;                 // for how long

    bool mFeverMode = false;
    bool isOpenReview = false; // the player is to be asked how he likes the game
    int32_t mSelectItem = 0;   // what the gift box on the way holds: a place in the rules' list

    // ---- combo and fever ----

    void MergeCombo(); // the player has merged by hand
    int GetComboCount() const { return mComboCnt; }
    void RemoveComboEffect(ComboEffect* comboeffect);
    void StartFever(); // with its banner, its reward and its sound
    void GUI_Fever();  // without them
    void StartFeverTime(bool isFevermode, int feverTime);
    bool IsPlayFeverMode() const { return mFeverMode; }

    // ---- the gift box ----

    void CloseRandomMove(int rewardtype, int64_t reward); // it fades, and this item flies out of it

    // ---- gift cards. One may be on the board while another waits: the last three concern the one that was chosen ----

    bool IsChoosing() const { return bool(chosenIn_); }            // in a popup that is not gone yet
    void ChooseGiftCard(const Card& card, const Component& popup); // it does not run out while the popup is there
    void SetEventCardSlot(int heroid);                             // the server has told who is in it
    void ClearEventCardSlot();                                     // it is the player's now
    void ClearCardSlot();                                          // the player has declined it: it waits behind the button

    void MoveEventCard(MergeNormalCardSlot* slot); // the one on the board was swapped into this slot
    void ResetEventManager();                      // the board is hidden or cleared

    void AwakeSelf() override;
    void OnFixedStep() override;
    FIELDS(mGo_Combo, mGo_Fever, mPos_, mRandomMove, mBtn_Reward, mTxt_Reward)

private:
    enum Banner
    {
        Good,
        Great,
        Perfect,
        Fever
    };
    struct WaitingCard
    {
        Card card;
        float seconds = 0; // that it has waited
    };

    void MakeEffects();
    void DecideOnReview();
    void StepNotices();
    void StepCombo();
    void EndCombo();
    void ShowCounter();
    void ShowBanner(Banner kind);
    void PutInSky(ObjectOf effect) const;
    void StepFever();
    void EndFever();

    void StepGifts();
    void StepGiftBox();
    void StepGiftCard();
    int PickGiftHero();
    void Shake();
    void StopShaking();
    void StepRewardButton();
    void OpenWaitingCard();
    bool IsChosenOnBoard() const;
    void EndChoice();

    Ref<SceneObject> mGo;
    int mComboCnt = 0;
    float mUpdateComboTime = 0; // since the last merge
    ObjectPool<ComboEffect> mOPComboEffect;
    std::array<Ref<ComboEndEffect>, 4> banners_;
    Ref<BattleFeverEffect> battleFeverEffect_;
    int mFeverTime = 0;
    float mUpdateFeverTime = 0;
    float mNoticeTime = 0; // left until the next notice may come

    float mUpdateEventPresentBox = 0; // towards its coming, then towards its leaving
    float mUpdateEventPresentCard = 0;
    int mLowCardCnt = 0; // low heroes since a high one was last forced
    Ref<MergeNormalCardSlot> mEventCardSlot;
    float mQuaternion = 0; // how that slot is turned at rest
    float mUpdateShakeTime = 0;
    std::vector<WaitingCard> waiting_; // the oldest first
    float UpdateColorTime = 0;         // since the countdown last blinked
    Card chosen_;
    Ref<const Component> chosenIn_;
};
