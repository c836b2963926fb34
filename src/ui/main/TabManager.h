// The bar at the bottom of the main screen. Each of its toggles shows a tab; with none on, the player is at home, with the
// board and the lane. It also greets the player with what has gathered while the game was closed, and answers questions about
// the board for everybody else.
#pragma once

#include "collections/KeyPairOfLists.h"
#include "engine/drawing/Image.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Toggle.h"
#include "ui/main/TabBehaviour.h"

#include <memory>

class CardCreateInformation;
class MergeNormalCardSlot;
class MergeSpecialCardSlot;
class NewSpecialPannel;
class SpecialMergeCardItem;
class Tab_1;
class Tab_MergePanel;
class Tab_Shop;
enum TAB_Shop : int;
struct CardInformationPos;

class TabManager : public GUIInstance<TabManager>
{
public:
    enum Tab // the toggles in their order
    {
        Shop,
        HeroList,
        BuffList,
        Adventure,
        Carousel,
    };
    static constexpr int TOG_MERGE = 0, TOG_CENTER = 2;

    // ---- choosing ----

    void ClickMergePanel(); // home
    void ClickTab(int idx);
    void Tab_Shop(TAB_Shop etab); // which shelf the shop shows
    void TouchReturnMergePanel(); // closes the panel of special heroes
    void TabDisableCheck();       // at home no toggle needs to be on: makes it so again when a tab was left otherwise
    bool BackButton();            // true: it has gone one step towards home
    void Show();                  // the whole main screen, after a battle mode
    void Hide();                  // before one
    void ShowFieldAtHome();       // shows the battlefield at home and hides it in a tab; effects of the fight end

    // ---- drawing anew ----

    void ResetTab(int index);
    void ResetTab();
    void ActiveTabReset();
    void ResetCardInformation(); // board, lane and tabs, from the player's state
    void ResetMergeCardItem();   // the cards show their heroes alive again

    // ---- what is shown: `On` by the panel's own flag, `Active` with the main screen around it ----

    bool IsMergePanelOn() const;
    bool IsSpecialMergePanelOn() const;
    bool IsActiveMerge() const;
    bool IsActiveNewSpecial() const;
    bool IsActiveHeroList() const;
    bool IsActiveBuff() const;
    bool IsActiveAdventure() const;
    bool IsShowUIEffect() const; // a card is being revealed, or two are merging

    int selectSpecialSlotIdx_ = -1; // the lane's place that the panel of special heroes fills
    int& GetSelectSpecialSlotIdx() { return selectSpecialSlotIdx_; }
    void TabSpecialHero(int idx) { selectSpecialSlotIdx_ = idx; }

    // ---- the greeting: offline reward, attendance, first gift, announcement, monthly package, start package. One popup at
    // a time; those that reward the player hand on when they close ----

    void StartTabManager(); // at every new stage; it greets at the first, and whenever an offline reward waits
    void CheckOfflineReward();
    void ShowStartGamePopups(bool passAttendence, bool passNotification);
    bool IsStarted() const { return mStarted; }
    bool IsSkipNotificationOnce() const { return mSkipNotificationOnce; }
    bool mSkipNotificationOnce = false;

    // ---- the board: without one, these answer nothing and do nothing ----

    using SlotsById = KeyPairOfLists<int, Ref<MergeNormalCardSlot>>;
    Tab_MergePanel* GetTabMergePannel() const;
    static Tab_MergePanel* Board() { return _isCreated() ? Instance().GetTabMergePannel() : nullptr; } // none in other scenes
    std::string MakeStringNormalCardSlot() const; // its card ids; "0" for an empty slot or a gift
    std::vector<CardInformationPos> GetNormalCardSlot() const;
    std::shared_ptr<CardCreateInformation> GetNormalCardSlot(int pos) const;
    int TotalNormalCardSlot() const;
    bool IsRegistNormalCardSlot() const; // a card can be summoned, and has room
    SlotsById FindNormalCardSlotIDList() const;
    SlotsById FindHighNormalCardSlotIDList() const; // those that could join the lane, the best first
    bool IsMergeNormalCardSlot() const;
    bool IsEventCard() const;
    void AddHeroPrevMax();
    void AddHero10Plus();
    MergeNormalCardSlot* AddEventCard(int heroid);
    void ClearEventCardSlot(MergeNormalCardSlot* slot);
    void ClearCardSlot(MergeNormalCardSlot* slot);
    MergeSpecialCardSlot* GetSpecialMergeCard() const; // the first special hero outside the lane, else the first

    // ---- the hero list ----

    KeyPairOfLists<int, Ref<SpecialMergeCardItem>> MakeLevelUpSpecialMergeCardItem() const;
    std::vector<Ref<SpecialMergeCardItem>> GetSpecialMergeCardItem() const;

    // ---- measures ----

    Vector2 GetCanvasSize();
    static Vector2 GetSize(ObjectOf object);
    static Vector2 CanvasPosition(ObjectOf object, Vector2 position); // `position` for what is no rectangle

    // Found below the bar's object.
    Ref<Tab_1> mTab_Merge_;
    Ref<NewSpecialPannel> mTab_NewSpecial_;
    Ref<::Tab_Shop> mTab_Shop_;

    Ref<SceneObject> mGameScene; // the battlefield
    std::vector<Ref<TabBehaviour>> mTab_Tabs;
    std::vector<Ref<Toggle>> mTog_Tabs;
    std::vector<Ref<SceneObject>> mTog_Enable_, mTog_Disable_; // how each toggle looks chosen, and not
    Ref<TabBehaviour> mTab_HeroList_, mTab_BuffList_, mTab_Adventure_;
    std::vector<Sprite> shopSprite_, buffStage_, adventureSprite_; // open, locked
    Ref<Image> shopImage_, buffImage_, adventureImage_;
    Ref<ToggleGroup> toggleGroup_;
    Ref<Button> monthBtn_;

    void OnFirstFrame() override;
    void OnFixedStep() override;
    FIELDS_OF(RectTransformBehaviour, mGameScene, mTab_Tabs, mTog_Tabs, mTog_Enable_, mTog_Disable_, mTab_HeroList_,
        mTab_BuffList_, mTab_Adventure_, shopSprite_, buffStage_, adventureSprite_, shopImage_, buffImage_, adventureImage_,
        toggleGroup_, monthBtn_)

protected:
    void OnFirstUse() override;

private:
    void ShowTab(int index);
    void ShowOnly(int index); // this tab's panel, and its toggle as chosen; -1: no tab
    void ShowLock(Tab tab, bool isOpen, const Ref<Image>& icon, const std::vector<Sprite>& sprites);
    void FindBoard();
    void ShowBoard(bool isShown);
    void ShowOffers();

    bool mStarted = false;
    bool mShowedStartPack = false;
};
