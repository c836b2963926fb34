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
class SpecialMergeCardItem;
class Special_Slot;
class StageInformation;

class MainMenuManager : public GUIInstance<MainMenuManager>
{
public:
    using Card = std::shared_ptr<CardCreateInformation>;

    // ---- what it shows ----

    void ResetMainMenuManager(bool _bSlotEffect);         // the lane's slots, the waiting cards and the levels
    void ResetMoney();                                    // gold and diamonds as they are now
    void SetStageText(int _currentStage, int _nextStage); // another stage has begun: the level may have risen
    void SetBossStageEnd(int64_t gold, float time);       // the banner of a fallen boss
    void SetHotDealButton();
    void UpdateRestoreCard(); // how many cards wait for a free slot
    void MergePassLevelUpdate();

    // ---- the side menu and the panel of currencies, which a touch beside them folds ----

    bool IsPointerOverUIObject(Vector2 mousepos) const; // false only for a touch on the one that is open
    bool IsOpenMainBtn() const;
    bool IsOpenCashPannel() const;
    void SetHideMainBtn(bool _forceClose); // forced: also while a tutorial points into it
    void SetHideCashPannel(bool _forceClose);
    void VisibleSideButton(bool _active); // both, with their handles
    void CashPannelVisible(bool _bActive);

    // ---- where it leads ----

    void OnClickMyProfile();
    void OnClickGoShop(int id); // for gold or diamonds: to their shelf
    void OnMoveStartPack();
    void OnClickAttendance();
    void OnCLickHeroExploration();

    // ---- the lane's slots: positions count from 0, a slot's own number from 1 ----

    static constexpr int specialSlotCount_ = 5;
    std::vector<Ref<Special_Slot>> specialSlotList_;
    bool bCardSlotDraing_ = false;
    int swapSelectIndex_ = -1; // the number of the slot whose hero is dragged

    const std::vector<Ref<Special_Slot>>& GetMainSlot() const { return specialSlotList_; }
    Vector3 GetParentLocalPosition() const;              // of the slots' row, in the board's parent
    void MainMenuVisible(ObjectOf _parent, bool _first); // moves the row there
    void UpdateCharcterInfo();                           // draws the heroes that they show anew

    void NormalCardInsert(const Card& _cardInfo);
    void NormalSlotChange(int _pos, const Card& _cardInfo);
    void SpecialSlotChange(const Card& _cardInfo);
    bool SpecialSlotInsert(const Card& _cardInfo);
    bool IsEnableSpecialSlotInsert(const Card& _cardInfo);
    void SpecialSlotInfoUpdate(const Card& _cardInfo);
    void SpecialSlotRemove(const Card& _cardInfo, bool _isPanel_);
    bool SpecialSlotRemove(int _specialIndex);
    bool SpecialSlotSwap(int _from, int _to);
    void HeroButtonClickEvent(int _cur);
    void OpenSpecialPanel(int _idx);
    void SpecialSlotEffect();
    void SpecialSlotEffectHide(bool _allHide);
    void SpecialSlotCardBeginDrag(int _idx, const Card& _cardInfo, Vector3 _pos);
    void SpecialSlotCardDrag(const TouchInfo& touch);
    void SpecialSlotCardEndDrag(const TouchInfo& touch);

    int GetEmptySpecialSlot(int _fromIdx);
    bool IsEmptySpecialSlot(int _idx);
    int IsEmptySpecialSlot();
    int CntEmptySlot();
    bool IsEmptySlot();
    Special_Slot* FindEmptySlot();
    bool IsExistSlotSpecialHero();
    bool IsSpecialHero(int _idx);
    bool IsSpecialHero();
    bool IsSpecialHero(const SpecialMergeCardItem* specialmergecarditem);
    KeyPairOfLists<int, Ref<Special_Slot>> FindNormalSlotIDList();
    Special_Slot* FindMinLevelNormalSlotIDList();

    // Found below its object.
    Ref<StageInformation> topMenuStageInfo_;
    Ref<MenuPannel> menuPannel_;
    Ref<CashPannel> cashPannel_;

    Ref<SceneObject> rectTransform_; // all that belongs to the menus
    Ref<SceneObject> specialSlotTrans_, leftBtnGroup_, restoreCardObject_;
    Ref<Image> profileImage_;
    Ref<Text> playerLevelTxt_, mergePassTxt_, restoreCardCount_, speedTxt_, returnTimeTxt_, ImmediateTimeTxt_;
    Ref<Text> diaTxt_, goldTxt_, diaiconTxt_, goldiconTxt_; // the last two are where rewards fly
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
    void ResetLaneSlots(bool withEffect); // from the deck
    void BindButtons();
    void SetProfile();
    void SetLevel();
    void SetSpeedText();
    void Refresh();
    void RefreshReturn();
    void RefreshImmediate();
    bool AddHotDealButton(); // false: there is no template or no place for it
    void RemoveEndedHotDeals();

    std::vector<Ref<HotDealButton>> hotdealBtnList;
    float mUpdateFixedTime = 0;
};
