// The merge pass: how far the player has climbed this season, and what each level brings.
#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "ui/PopupBehaviour.h"
#include "ui/widgets/Countdown.h"
#include "ui/widgets/ShownFor.h"

class Scroll;
class ShopBattlePassListItem;

class PopupBattlePass : public PopupBehaviour
{
public:
    enum MERGEPASS
    {
        BATTLE,
        LEVEL // has no list
    };

    // The battle list is built again whenever the popup is reset.
    void Reset() override { InitBattlePass(BATTLE); }
    // Any kind other than BATTLE returns at once and leaves the screen as it is.
    void InitBattlePass(MERGEPASS kind);
    void SetBattleLevelCheck(); // the head
    // Refreshes the rows that exist already; new ones come from InitBattlePass alone.
    void UpdateBattlePassItem();
    void OnClickPassStore();
    // Handed to the purchase popup, to run once the pass is bought: redraws rows and head, then
    // scrolls.
    void PurcheaseAction();

    void OnFixedStep() override;

    Ref<SceneObject> battleContent_;
    Ref<Text> passLevel_, battlePoint_;
    Ref<TextTable> passLimitTime_;
    Ref<Image> passLimitGage_, pointGage_;
    Ref<Button> battleEnable_;
    Ref<Scroll> battleItemScroll_;
    FIELDS_OF(PopupBehaviour, battleContent_, passLevel_, passLimitTime_, battlePoint_, passLimitGage_, pointGage_, battleEnable_,
        battleItemScroll_)
    CALLS_OF(PopupBehaviour, OnClickPassStore)

private:
    static int LevelsPassed();
    void ScrollToLevel(); // the player's own

    // In the order of the ladder: row i shows level i.
    std::vector<Ref<ShopBattlePassListItem>> battleItemLst_;
    // The values that rows and head were last drawn for.
    ShownFor shownFor_;
    Countdown left_;
};
