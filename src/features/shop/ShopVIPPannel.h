// The shop's third page: the player's VIP level and the way to the next, a button for each level, and of the chosen one what it
// is good for and the reward that it brings once.
#pragma once

#include "collections/KeyPairOfList.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "scene/TextTable.h"

class QuestRewardItem;
struct ShopVip;

class ShopVipListItem : public Component
{
public:
    using Level = std::shared_ptr<ShopVip>;

    void InitShopVipItem(Level level, std::function<void(const Level&)> chosen);
    void UpdateShopVipItemInfo(); // as one that is not chosen
    void OnClickVipItem();
    const Level& GetVIPData() const { return ShopVip_; }

    std::vector<Sprite> buttonImage_; // above the player's level, reached, chosen
    Ref<Text> countTxt_;
    Ref<Button> acquireBtn_;
    FIELDS(buttonImage_, countTxt_, acquireBtn_)
    CALLS(OnClickVipItem)

private:
    void ShowGround(size_t which);

    Level ShopVip_;
    std::function<void(const Level&)> eventAction_;
};

class ShopVIPPannel : public Component
{
public:
    using Level = std::shared_ptr<ShopVip>;

    void InitVIPPannel(const KeyPairOfList<int, Level>& levels);
    void UpdateVIPPannel();                        // and chooses the player's own level
    void VIPBuffEventCallback(const Level& level); // chooses it
    void OnClickVIPReward();

    std::string rewardItemResources_, ShopVipListResources_; // templates of a reward's cell and of a level's button
    Ref<SceneObject> itemContents_, vipRewardContents_;
    Ref<Text> currentVIPLevelTxt_, nextVIPLevelTxt_, toNextVIPPoint_;
    Ref<Image> currentVIPExp_;
    std::vector<Ref<Text>> vipBuffText_; // each in a line of its own, which is hidden with it
    Ref<Button> vipRewardButton_;
    std::vector<Ref<SceneObject>> noGradeObj_; // shown while no level is chosen
    FIELDS(rewardItemResources_, ShopVipListResources_, itemContents_, currentVIPLevelTxt_, nextVIPLevelTxt_, toNextVIPPoint_,
        currentVIPExp_, vipBuffText_, vipRewardContents_, vipRewardButton_, noGradeObj_)
    CALLS(OnClickVIPReward)

private:
    void ShowDetails(bool isShown);
    void ShowBenefits(std::string_view lines); // with "/" between them
    void ShowClaimButton();

    std::vector<Ref<QuestRewardItem>> rewardItemList_;
    std::vector<Ref<ShopVipListItem>> vipItemList_;
    Level selectVIP_;
};
