/*
 * Shows the offline reward, claims it once or doubled, and sees that the tutorial goes on
 * afterwards. SetRewardData holds the tutorial and fills the popup. The button and an attempt to
 * close both lead to Claim, whose answer closes the popup. After a granted claim the popup of the
 * result restarts the tutorial when it closes; otherwise HideEnd does.
 */
#include "progress/rewards/PopupOfflineReward.h"

#include "features/tutorial/TutorialManager.h"
#include "foundation/ConstClass.h"
#include "foundation/ToStringExtensions.h"
#include "net/WebPacket.h"
#include "net/WebPacket_Receive.h"
#include "rules/DataGlobal.h"
#include "rules/packets/Boosts.h"
#include "rules/progress/OfflineTimeReward.h"
#include "scene/UIUtil.Controls.h"
#include "scene/UIUtil.h"
#include "state/DataUserMgr.h"
#include "ui/popups/Payment.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(PopupOfflineReward)

void PopupManager::ShowPopupOfflineReward(const std::shared_ptr<OfflineTimeReward>& offlinetimereward, Answer closed)
{
    if (!WebPacket::IsReply()) return;
    Open<PopupOfflineReward>("PopupOfflineReword", Still(std::move(closed)),
        [&](PopupOfflineReward& popup) { popup.SetRewardData(offlinetimereward); });
}

void PopupOfflineReward::Reset()
{
    constexpr int TextLongest = 210018;
    TextTable::SetText(infoText_, TextLongest, {OfflineTimeReward::LongestHours(DataUserMgr::Instance().VIPLevel())});
}

void PopupOfflineReward::SetRewardData(const std::shared_ptr<OfflineTimeReward>& reward)
{
    if (!reward) return Close();
    if (TutorialManager::_isCreated()) TutorialManager::Instance().Hold();
    getOfflineReward = reward;
    UIUtil::SetUI_TextAddListner(offlineTime_, ToStringExtensions::TimeStringHMS(float(reward->CurTime)));
    UIUtil::SetUI_TextAddListner(startStage_, std::to_string(reward->StartStage));
    UIUtil::SetUI_TextAddListner(endStage_, std::to_string(reward->EndStage));
    UIUtil::SetUI_TextAddListner(repeatStage_, std::to_string(reward->RepeatStage));
    UIUtil::SetUI_TextAddListner(doubledia_, std::to_string(reward->Dia));
    ShowRewards();
    // Sets the double button now rather than at the next step.
    OnFixedStep();
}

void PopupOfflineReward::OnFixedStep()
{
    // Asked in each step, so the button follows the diamonds while the popup is open; having
    // exactly the price is enough.
    UIUtil::SetUI_ButtonEnable(doubleBtn_, getOfflineReward && DataUserMgr::Instance().Dia() >= getOfflineReward->Dia);
}

void PopupOfflineReward::ShowRewards()
{
    std::vector<Ref<QuestRewardItem>> cells = rewardMainObj_;
    QuestRewardItem::Show(cells, nullptr, getOfflineReward->LstItem, getOfflineReward->LstHero); // no parent: no further cells
    for (size_t used = 0; const auto& [id, amount] : getOfflineReward->LstItem)
    {
        // An id without a table entry takes no cell, so `used` moves on only for known items.
        if (used == cells.size() || !DataGlobal::LstTableItem.FindKey(id)) continue;
        const Ref<Text>& count = cells[used++]->rewardItemCount_;
        if (id != ConstClass::ITEM_GOLD) count->SetText(ToStringExtensions::NumberString(TableReward::MakeRewardCnt(amount), 4));
    }
}

// ---- claiming ----

void PopupOfflineReward::OnClickGetReward(bool isDouble)
{
    if (!getOfflineReward || WebPacket::IsSendPacket<game_offreward>()) return;
    if (!isDouble) return Claim(false);
    // A no leaves the popup open with the reward unclaimed, so the plain claim can still be
    // chosen.
    Payment::AskForDiamonds(getOfflineReward->Dia, Sprites::Find("emoji", "🎁"), WhileAlive(this, [this](bool isYes) {
        if (isYes) Claim(true);
    }));
}

bool PopupOfflineReward::IsClosePopup()
{
    // While the receiver still holds a reward, closing is refused and turned into a single claim;
    // the answer to that closes the popup.
    if (!WebPacket_Receive::mOfflineTimeReward) return true;
    Claim(false); // which does nothing while a claim is under way
    return false;
}

void PopupOfflineReward::Claim(bool isDouble)
{
    const auto failed = WhileAlive(this, [this](const std::string&) { Close(); });
    // Not wrapped in WhileAlive like `failed`: the result is shown even if this popup has gone, so
    // only the part that touches the popup tests the reference.
    const auto paid = [popup = Ref(this), failed](const std::string& result) {
        if (!WebPacket::IsReply()) return failed(result);
        if (popup)
        {
            // Has to be set before Close, because HideEnd reads it to decide who restarts the
            // tutorial.
            popup->mIsClaimed = true;
            popup->Close();
        }
        PopupManager::Instance().ShowPopupRewardOffline([](bool) { RestartTutorial(); });
    };
    WebPacket::Instance().Send_game_offreward(isDouble ? 2 : 1, paid, failed, failed);
}

void PopupOfflineReward::HideEnd()
{
    if (!mIsClaimed) RestartTutorial();
}

void PopupOfflineReward::RestartTutorial()
{
    if (TutorialManager::_isCreated()) TutorialManager::Instance().Restart();
}
