/*
 * Shows the VIP page: the player's progress, a button for each level, and the benefits and reward
 * of the chosen one. InitVIPPannel builds the buttons once, and UpdateVIPPannel then resets the
 * choice and presses the button of the player's own level. A press runs back through
 * VIPBuffEventCallback, which stores the choice in selectVIP_ and fills in the details. The claim
 * button works on that choice and asks the server for the reward.
 */
#include "features/shop/ShopVIPPannel.h"

#include "features/quests/QuestRewardItem.h"
#include "net/WebPacket.h"
#include "rules/DataGlobal.h"
#include "rules/shop/ShopLevels.h"
#include "scene/UIUtil.h"
#include "startup/content/ResourcesLoader.h"
#include "state/DataUserMgr.h"
#include "tables/JsonTableMgr.h"
#include "ui/markers/CheckPoint.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(ShopVIPPannel, ShopVipListItem)

// ---- a level's button ----

void ShopVipListItem::InitShopVipItem(Level level, std::function<void(const Level&)> chosen)
{
    ShopVip_ = std::move(level);
    eventAction_ = std::move(chosen);
    if (auto* marker = Owner()->Get<CheckPoint>()) marker->mValue = ShopVip_->ID;
    UpdateShopVipItemInfo();
}

void ShopVipListItem::UpdateShopVipItemInfo()
{
    // Of the three pictures, 0 is for a level not yet reached, 1 for one reached and 2 for the
    // chosen one.
    ShowGround(DataUserMgr::Instance().VIPLevel() < ShopVip_->ID ? 0 : 1);
    countTxt_->SetText(Format("VIP {0}", ShopVip_->ID));
}

void ShopVipListItem::OnClickVipItem()
{
    // The callback must come first: it redraws all the buttons as reached or not, and would wipe
    // out the chosen picture.
    eventAction_(ShopVip_);
    ShowGround(2);
}

void ShopVipListItem::ShowGround(size_t which) { acquireBtn_->Owner()->Get<Image>()->sprite = buttonImage_[which]; }

// ---- the page ----

void ShopVIPPannel::InitVIPPannel(const KeyPairOfList<int, Level>& levels)
{
    SceneObject* model = ResourcesLoader::FindTemplate(ShopVipListResources_);
    for (const auto& [id, level] : levels)
    {
        auto* row = GUtil::AddChildTemplate<ShopVipListItem>(itemContents_, model, Format("Vip_{0}", id), false);
        row->InitShopVipItem(level, WhileAlive(this, [this](const Level& chosen) { VIPBuffEventCallback(chosen); }));
        vipItemList_.push_back(row);
    }
    UpdateVIPPannel();
}

void ShopVIPPannel::UpdateVIPPannel()
{
    // Starts with nothing chosen, so the page stays in its empty state if no next level is found
    // or no button matches.
    selectVIP_ = nullptr;
    ShowDetails(false);
    ShowBenefits("");
    int step = 0, goal = 0;
    // This also brings the stored VIP level up to date, so it must run before VIPLevel() is read
    // below.
    const Level next = DataGlobal::FindNextShopVip(step, goal);
    if (!next) return;

    DataUserMgr& user = DataUserMgr::Instance();
    const int64_t points = user.VIPPoint();
    const bool isAtTop = DataGlobal::IsEndShoVip();
    currentVIPLevelTxt_->SetText(std::to_string(user.VIPLevel()));
    nextVIPLevelTxt_->SetText(Format("GRADE {0}", next->ID));
    toNextVIPPoint_->SetText(isAtTop ? std::to_string(points) : Format("{0}/{1}", points, goal));
    // At the top the bar is full. Below it, 150 points towards a goal of 200 fill 0.75.
    UIUtil::SetUI_ImageFillAmount(currentVIPExp_, isAtTop ? 1 : float(points) / float(goal));

    for (const Ref<ShopVipListItem>& row : vipItemList_) row->UpdateShopVipItemInfo();
    // Runs after all buttons are drawn. A level without a button leaves nothing chosen.
    for (const Ref<ShopVipListItem>& row : vipItemList_)
        if (row->GetVIPData()->ID == user.VIPLevel()) row->OnClickVipItem();
}

void ShopVIPPannel::VIPBuffEventCallback(const Level& level)
{
    selectVIP_ = level;
    ShowDetails(true);
    ShowBenefits(JsonTableMgr::Instance().GetString(level->Des));
    QuestRewardItem::Show(rewardItemList_, vipRewardContents_, level->LstItem, level->LstHero, rewardItemResources_);
    for (const Ref<ShopVipListItem>& row : vipItemList_) row->UpdateShopVipItemInfo();
    ShowClaimButton();
}

void ShopVIPPannel::ShowDetails(bool isShown)
{
    for (const Ref<SceneObject>& object : noGradeObj_) object->SetActive(!isShown);
    vipRewardContents_->SetActive(isShown);
    vipRewardButton_->Owner()->SetActive(isShown);
}

// Gives each label the next part of a text divided by '/'. With three labels, "ab/cd" gives "ab",
// "cd" and an empty part, whose row is hidden. Parts beyond the last label are not shown.
void ShopVIPPannel::ShowBenefits(std::string_view lines)
{
    for (const Ref<Text>& label : vipBuffText_)
    {
        const std::string_view line = lines.substr(0, lines.find('/'));
        // Takes the slash away too. The last part has none, so the length is capped: for "cd" that
        // removes 2 characters and not 3.
        lines.remove_prefix(std::min(line.size() + 1, lines.size()));
        label->Owner()->Parent()->SetActive(!line.empty());
        label->SetText(line);
    }
}

void ShopVIPPannel::ShowClaimButton()
{
    constexpr int Claim = 210019, Claimed = 247008;
    // The choice may have been reset while a claim was on its way.
    if (!selectVIP_) return;
    vipRewardButton_->SetInteractable(selectVIP_->IsEnableReward());
    TextTable::SetText(vipRewardButton_->Owner()->GetBelow<TextTable>(), selectVIP_->IsReward ? Claimed : Claim);
}

void ShopVIPPannel::OnClickVIPReward()
{
    if (!selectVIP_) return;
    // The level is captured because the player may choose another before the answer comes. The
    // popup shows the level that was claimed, while the button is drawn for the current choice.
    const auto show = WhileAlive(this, [this, level = selectVIP_] {
        PopupManager::Instance().ShowPopupReward(*level);
        ShowClaimButton();
    });
    WebPacket::Instance().Send_shop_vipreward(selectVIP_->ID, [show](const std::string&) {
        if (WebPacket::IsReply()) show();
    });
}
