// The packages that pay by the day: what the daily one has just brought or the monthly one pays today, and how long the monthly
// one still runs.
#pragma once

#include "features/rewards/PopupReward.h"
#include "scene/TextTable.h"
#include "ui/widgets/Countdown.h"

enum class eDailyPackageType
{
    none,
    shopproductcash, // just bought
    monthly,
    max
};

// A reward popup in which the month's diamonds and the VIP points have places of their own.
class PopupDailyPackage : public PopupReward
{
public:
    void SetRewardData(const ShopProduct& product);
    void SetRewardDataMonthly(bool isStart);   // `isStart`: the popups at the start of play go on after it
    void CheckReward(const RewardList& items); // chooses the heading

    void HideEnd() override;

    eDailyPackageType meDailyPackageType = eDailyPackageType::none;
    Ref<SceneObject> packagereward_, darlyreward_; // with the month's diamonds, and without
    Ref<Text> txt_dia_, txt_vip_;
    FIELDS_OF(PopupReward, packagereward_, darlyreward_, txt_dia_, txt_vip_)

private:
    void ShowRewards(const RewardList& items, const RewardList& heroes);

    bool mIsStart = false;
    RewardList monthly_; // all that the monthly package has paid since the popup opened
};

class PopupDailyState : public PopupBehaviour
{
public:
    void Reset() override { OnFixedStep(); }
    void OnFixedStep() override;

    Ref<TextTable> limitTime_;
    FIELDS_OF(PopupBehaviour, limitTime_)

private:
    Countdown left_;
};
