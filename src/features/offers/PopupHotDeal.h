// An offer that a new special hero opens for a few hours: another hero, with stones of the same tribe, diamonds and VIP points.
#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "merge/special/SpecialCardExchangeItem.h"
#include "scene/TextTable.h"
#include "ui/PopupBehaviour.h"
#include "ui/widgets/Countdown.h"
#include "ui/widgets/ShownFor.h"
#include "ui/widgets/TipTouchMessage.h"

struct ShopProduct;

class PopupHotDeal : public PopupBehaviour
{
public:
    void SetHotDeal(int id, DateTime start); // it stays empty when there is no such deal
    void OnClickShopPurchase();
    void OnFixedStep() override;

    Ref<TextTable> hotdealName, hotdealTimer;
    Ref<Text> hotdealPrice, hotdealStone, hotdealGold, hotdealVIP;
    Ref<Image> upgradeImag; // a heap of the stones
    Ref<TipTouchMessage> upgradeTipMsg;
    std::vector<Ref<Image>> rewardImg; // in the order of the product's items
    Ref<SceneObject> imgPos;           // where the hero stands
    Ref<SpecialCardExchangeItem> heroRewardSlot;
    FIELDS_OF(PopupBehaviour, hotdealName, hotdealPrice, hotdealTimer, hotdealStone, hotdealGold, hotdealVIP, upgradeImag,
        rewardImg, upgradeTipMsg, imgPos, heroRewardSlot)
    CALLS_OF(PopupBehaviour, OnClickShopPurchase)

private:
    void ShowGoods();
    void ShowItem(size_t place, int id, int64_t count);
    void ShowHero(int id, int64_t count);

    std::shared_ptr<ShopProduct> hotdealProduct_;
    Countdown left_;
    ShownFor countedFor_; // the best stage
};
