// The main screen around the board: who the player is and what he owns, the buttons and menus at the edges, and the five
// slots that show the heroes of the lane.
#pragma once

#include "collections/KeyPairOfLists.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Toggle.h"
#include "ui/RectTransformBehaviour.h"
#include "ui/widgets/TipTouchMessage.h"

#include <memory>

class CardCreateInformation;
class CashPannel;
class HotDealButton;
class MenuPannel;
class MergeSpecialCardSlot;
class Special_Slot;
class StageInformation;

class MainMenuManager : public GUIInstance<MainMenuManager>
{
public:
    using Card = std::shared_ptr<CardCreateInformation>;

    // ---- what it shows ----

    void ResetMainMenuManager(bool _bSlotEffect);         // the lane's slots, the waiting cards and the level
    void ResetMoney();                                    // gold and diamonds as they are now
    void SetStageText(int _currentStage, int _nextStage); // another stage has begun: the level may have risen
    void SetBossStageEnd(int64_t gold, float time);       // the banner of a fallen boss
    void SetHotDealButton();
    void UpdateRestoreCard(); // how many cards wait for a free slot

    // ---- the side menu and the panel of currencies, which a touch beside them folds ----

    bool IsPointerOverUIObject(Vector2 mousepos) const; // false: one is open, and the touch lies on the menus
    bool IsOpenMainBtn() const;
    bool IsOpenCashPannel() const;
    void SetHideMainBtn(bool _forceClose); // folds the side menu; forced: also while a tutorial points into it
    void SetHideCashPannel(bool _forceClose);
    void VisibleSideButton(bool _active); // shows or hides both with their handles
    void CashPannelVisible(bool _bActive);

    // ---- where it leads ----

    void OnClickMyProfile();
    void OnClickGoShop(int id); // opens the shop where this item, gold or diamonds, is sold
    void OnMoveStartPack();
    void OnClickAttendance();
    void OnCLickHeroExploration();

    // ---- the lane's slots: positions count from 0, a slot's own number from 1 ----

    static constexpr int specialSlotCount_ = 5;
    std::vector<Ref<Special_Slot>> specialSlotList_;
    bool bCardSlotDraing_ = false;
    int swapSelectIndex_ = -1; // the number of the slot whose hero is dragged

    const std::vector<Ref<Special_Slot>>& GetMainSlot() const { return specialSlotList_; }
    Vector3 GetParentLocalPosition() const;              // where the row of slots stands
    void MainMenuVisible(ObjectOf _parent, bool _first); // moves the row of slots there
    void UpdateCharcterInfo();                           // redraws the heroes in the slots

    Special_Slot* LaneSlot(int place);       // null unless `place` is 0 to 4
    Special_Slot* LaneSlotAt(Vector2 pixel); // null near a slot's edge and between slots

    // The lane has changed its deck; the slots follow. "Selected" is the slot that the panel of special heroes fills.
    void NormalCardInsert(const Card& card); // the card has gone into the lane
    void NormalSlotChange(int place, const Card& card);
    void SpecialSlotChange(const Card& card);               // into the selected slot
    bool SpecialSlotInsert(const Card& card);               // the same, but false when the slot is taken
    bool IsEnableSpecialSlotInsert(const Card& card);       // the selected slot is free
    void SpecialSlotInfoUpdate(const Card& card);           // its hero has grown
    void SpecialSlotRemove(const Card& card, bool isPanel); // `isPanel`: the empty slot looks selected

    // These change the deck too.
    bool SpecialSlotRemove(int place); // takes a normal card back to the board; a special hero stays. False: the slot is empty
    bool SpecialSlotSwap(int from, int to);

    void OpenSpecialPanel(int place); // and selects that slot
    void HeroButtonClickEvent(int place) { OpenSpecialPanel(place); }
    void SpecialSlotEffect();                  // highlights the selected slot
    void SpecialSlotEffectHide(bool hidesAll); // else the selected one stays lit while the panel is open
    void SpecialSlotCardBeginDrag(int number, const Card& card, Vector3 position);
    void SpecialSlotCardDrag();
    void SpecialSlotCardEndDrag();

    int GetEmptySpecialSlot(int fromPlace); // the next free place, from the start again if need be; -1: none
    bool IsEmptySpecialSlot(int place);
    int IsEmptySpecialSlot() { return std::max(GetEmptySpecialSlot(0), 0); } // the first free place; 0 when there is none
    int CntEmptySlot();
    bool IsEmptySlot() { return CntEmptySlot() > 0; }
    Special_Slot* FindEmptySlot() { return LaneSlot(GetEmptySpecialSlot(0)); }
    bool IsSpecialHero(int place);
    bool IsSpecialHero(); // a special hero stands in the lane
    bool IsExistSlotSpecialHero() { return IsSpecialHero(); }
    bool IsSpecialHero(const MergeSpecialCardSlot* cell); // the hero of this cell stands in the lane; null: any special hero does
    KeyPairOfLists<int, Ref<Special_Slot>> FindNormalSlotIDList(); // by card id, the lowest first
    Special_Slot* FindMinLevelNormalSlotIDList();

    // Found below its object.
    Ref<StageInformation> topMenuStageInfo_;
    Ref<MenuPannel> menuPannel_;
    Ref<CashPannel> cashPannel_;

    Ref<SceneObject> rectTransform_; // all that belongs to the menus
    Ref<SceneObject> specialSlotTrans_, leftBtnGroup_, restoreCardObject_;
    Ref<Image> profileImage_;
    Ref<Text> playerLevelTxt_, mergePassTxt_, restoreCardCount_, speedTxt_, returnTimeTxt_, ImmediateTimeTxt_;
    Ref<Text> diaTxt_, goldTxt_, diaiconTxt_, goldiconTxt_; // rewards fly to the last two
    Ref<Toggle> speedTog_;
    Ref<Button> returnBtn_, ImmediateBtn_, EfficiencyBtn_, MissionBtn_, TamingBtn_;
    Ref<Button> MailBtn_, AttendanceBtn_, mergePassBtn_, EventBtn_, RankingBtn_, FriendBtn_;
    std::vector<Ref<Button>> plusBtn_;
    Ref<TipTouchMessage> tipReturn_, tipImmediate_;

    void OnFrame() override;
    FIELDS_OF(RectTransformBehaviour, rectTransform_, specialSlotTrans_, leftBtnGroup_, restoreCardObject_, profileImage_,
        playerLevelTxt_, mergePassTxt_, restoreCardCount_, speedTxt_, returnTimeTxt_, ImmediateTimeTxt_, diaTxt_, goldTxt_,
        diaiconTxt_, goldiconTxt_, speedTog_, returnBtn_, ImmediateBtn_, EfficiencyBtn_, MissionBtn_, TamingBtn_, MailBtn_,
        AttendanceBtn_, mergePassBtn_, EventBtn_, RankingBtn_, FriendBtn_, plusBtn_, tipReturn_, tipImmediate_)
    CALLS_OF(RectTransformBehaviour, OnClickMyProfile, OnClickGoShop)

protected:
    void OnFirstUse() override;

private:
    void MakeLaneSlots();
    void ResetLaneSlots(bool withEffect);              // from the deck
    const std::vector<Ref<Special_Slot>>& LaneSlots(); // makes them when the screen was never shown
    Special_Slot* LaneSlotOf(const Card& card);
    void BindButtons();
    void SetProfile();
    void SetLevel();
    void SetSpeedText();
    void MergePassLevelUpdate();
    void Refresh();
    void RefreshReturn();
    void RefreshImmediate();
    bool AddHotDealButton(); // false: there is no template or no place for it
    void RemoveEndedHotDeals();

    std::vector<Ref<HotDealButton>> hotdealBtnList;
    float mUpdateFixedTime = 0;
};
