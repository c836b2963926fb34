/*
 * Shows one letter with its rewards and claims them from the server. The button's meaning follows
 * the letter's state: a claimed one just closes, an expired one is reported and the list fetched
 * anew, and the rest send a claim. A successful claim redraws the mailbox, which renews this
 * button through PopupMail::Reset.
 */
#include "features/news/PopupMailDetailPannel.h"

#include "engine/widgets/Scroll.h"
#include "features/news/PopupMail.h"
#include "net/WebPacket.h"
#include "rules/news/Post.h"
#include "scene/TextTable.h"
#include "startup/content/ResourcesLoader.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(PopupMailDetailPannel)

bool PopupMailDetailPannel::UpdateMailDetail(std::shared_ptr<Post> post)
{
    mailData_ = std::move(post);
    mailTitle_->SetText(mailData_->Title);
    mailContents_->SetText(mailData_->Contents);
    ShowButton();
    ShowRewards();
    paper_->SetPlace({0, 1});
    return true;
}

void PopupMailDetailPannel::ShowButton()
{
    constexpr int TextClaim = 210019, TextOk = 602023;
    TextTable::SetText(mailBtnText_, mailData_->IsReward ? TextOk : TextClaim);
}

void PopupMailDetailPannel::ShowRewards()
{
    size_t shown = 0;
    // A cell counts only when it took its reward. If the second of three items is refused, the
    // third gets cell 1 and two are shown.
    for (const RewardList::Pair& item : mailData_->LstItem) shown += Cell(shown).SetRewardItemDataItem(item);
    for (const RewardList::Pair& hero : mailData_->LstHero) shown += Cell(shown).SetRewardItemDataHero(hero);
    for (size_t i = shown; i < rewardItemList_.size(); i++) GUtil::SetActive(rewardItemList_[i], false);
    mailReward_->Parent()->SetActive(shown > 0); // else the words have its room
}

// Grows by one cell at most, so places must be asked for in order from 0.
PopupRewardItem& PopupMailDetailPannel::Cell(size_t place)
{
    if (place == rewardItemList_.size())
        rewardItemList_.push_back(GUtil::AddChildTemplate<PopupRewardItem>(
            mailReward_, ResourcesLoader::FindTemplate(resourceRewardItem_), "RewardCell", false));
    return *rewardItemList_[place];
}

void PopupMailDetailPannel::OnClickReceive()
{
    // A claim of all letters may include this one, so either request under way blocks another.
    if (WebPacket::IsSendPacket<post_read>() || WebPacket::IsSendPacket<post_readall>()) return;
    if (mailData_->IsReward) return MailDetailClose();
    if (mailData_->Expire_Time <= 0) return TellExpired();
    const auto close = WhileAlive(this, &PopupMailDetailPannel::MailDetailClose);
    // Holds the letter itself, so its rewards can be shown even if this window has closed or
    // opened another letter by then.
    const auto received = [post = mailData_, close](const std::string&) {
        if (!WebPacket::IsReply()) return close();
        if (post->IsRewards()) PopupManager::Instance().ShowPopupReward(*post);
        PopupMail::Redraw();
    };
    WebPacket::Instance().Send_post_read(mailData_->Seq, received, close, close);
}

void PopupMailDetailPannel::TellExpired()
{
    constexpr int TextExpired = 710013;
    MailDetailClose();
    PopupManager::Instance().ShowPopupNotify(PopupNotify::confirm, TextExpired);
    WebPacket::Instance().Send_post_list(0, 0, [](const std::string&) { PopupMail::Redraw(); });
}
