/*
 * Keeps a row for each letter, fits the window to their number, and claims or deletes all letters
 * at once. InitMailPanel refills the rows that exist, hides the surplus, and lets AddRows make a
 * few of those still lacking. Server answers go to PopupMail::Redraw, which starts the filling
 * again in whichever mailbox is open.
 */
#include "features/news/PopupMailPannel.h"

#include "engine/widgets/Button.h"
#include "features/news/PopupMail.h"
#include "net/WebPacket.h"
#include "rules/DataGlobal.h"
#include "rules/news/Post.h"
#include "scene/TextTable.h"
#include "startup/content/ResourcesLoader.h"
#include "ui/popups/PopupManager.h"

#include <algorithm>

COMPONENTS(PopupMailItem, PopupMailPannel)

// ---- a row ----

void PopupMailItem::InitMailItem(std::shared_ptr<Post> post, MailEvent event)
{
    mailData_ = std::move(post);
    mailOpenEvent_ = std::move(event);
    Owner()->SetActive(true);
    mailTitle_->SetText(mailData_->Title);
    comfirmBtn_->SetActive(!mailData_->IsReward);
    rereadBtn_->SetActive(mailData_->IsReward);
    ShowRemainTime();
    ShowFirstReward();
}

void PopupMailItem::ShowRemainTime()
{
    constexpr int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;
    constexpr int TextDays = 210078, TextHours = 210079, TextMinutes = 210080, TextExpired = 700124;
    const auto seconds = int64_t(mailData_->Expire_Time);
    // The test gives the index: ground 0 for a letter that can be claimed, ground 1 for the
    // others.
    Owner()->Get<Image>()->sprite = mailGround_[!mailData_->IsClaimable()];
    // Expiry is tested first, then the largest unit that fits, and the rest is cut off: 90000
    // seconds show as 1 day, 7000 as 1 hour.
    if (mailData_->Expire_Time <= 0) TextTable::SetText(remainTime_, TextExpired);
    else if (seconds >= Day) TextTable::SetText(remainTime_, TextDays, {seconds / Day});
    else if (seconds >= Hour) TextTable::SetText(remainTime_, TextHours, {seconds / Hour});
    else TextTable::SetText(remainTime_, TextMinutes, {seconds / Minute});
}

void PopupMailItem::ShowFirstReward()
{
    // Copies, because the cuts below would otherwise take rewards out of the letter.
    RewardList item = mailData_->LstItem, hero = mailData_->LstHero;
    item.resize(std::min(item.size(), size_t{1}));
    // The row has room for one reward. An item leaves 1 - 1 = 0 places for heroes; without an item
    // the first hero gets the place.
    hero.resize(std::min(hero.size(), 1 - item.size()));
    QuestRewardItem::Show(rewardCell_, mailReward_, item, hero);
    for (const auto& cell : rewardCell_) cell->SetTaken(mailData_->IsReward);
}

// ---- the list ----

void PopupMailPannel::InitMailPanel(MailEvent event)
{
    // Kept because rows made later by AddRows need the same event.
    mailEvent_ = std::move(event);
    const auto& letters = DataGlobal::LstPost;
    for (size_t i = 0; i < mailItemList_.size(); i++)
    {
        if (i < letters.size()) mailItemList_[i]->InitMailItem(letters[i].value, mailEvent_);
        else GUtil::SetActive(mailItemList_[i], false);
    }
    AddRows();
    FitWindow();
    noMailNotice->SetActive(letters.empty());
    entireReceiveBtn_->SetInteractable(DataGlobal::IsPostRead());
    entireDeleteBtn_->SetInteractable(!letters.empty());
}

void PopupMailPannel::FitWindow()
{
    // One letter still gets two rows, 316 + 2 * 186 = 688; ten letters stop at 5.5 rows, 316 +
    // 1023 = 1339. The letters are counted, not the rows made so far, so the window does not grow
    // while rows are added.
    constexpr float Frame = 316, RowHeight = 186, FewestRows = 2, MostRows = 5.5f; // a cut row tells that there are more
    const float rows = std::clamp(float(DataGlobal::LstPost.size()), FewestRows, MostRows);
    Owner()->SetSize({Owner()->Size().x, Frame + rows * RowHeight});
}

// A few in each frame, so that a full mailbox opens as quickly as an empty one.
void PopupMailPannel::AddRows()
{
    constexpr size_t AtOnce = 3;
    // Eight letters and no rows give 3, 6 and then 8 rows over three calls. With more rows than
    // letters the loop does not run, and the surplus stays for reuse.
    const size_t wanted = std::min(DataGlobal::LstPost.size(), mailItemList_.size() + AtOnce);
    for (size_t i = mailItemList_.size(); i < wanted; i++)
    {
        SceneObject* model = ResourcesLoader::FindTemplate(mailItemResources_);
        mailItemList_.push_back(GUtil::AddChildTemplate<PopupMailItem>(mailContents_, model, "Letter", false));
        mailItemList_[i]->InitMailItem(DataGlobal::LstPost[i].value, mailEvent_);
    }
}

void PopupMailPannel::OnClickReceiveAll()
{
    // Repeats the condition that enables the button, as the letters may have changed since it was
    // drawn, and waits for a single claim under way.
    if (WebPacket::IsSendPacket<post_read>() || !DataGlobal::IsPostRead()) return;
    // Captures nothing of the panel, so the answer may arrive after the mailbox has closed. The
    // redraw waits until the reward popup is done.
    WebPacket::Instance().Send_post_readall([](const std::string&) {
        if (WebPacket::IsReply()) PopupManager::Instance().ShowPopupRewardPostAll([](bool) { PopupMail::Redraw(); });
    });
}

void PopupMailPannel::OnClickDeleteAll()
{
    constexpr int TextDeleteAll = 210173;
    if (WebPacket::IsSendPacket<post_delall>()) return;
    // Nothing is sent before the player agrees; the list is drawn anew when the server has
    // answered.
    const auto decided = [](bool isYes) {
        if (isYes) WebPacket::Instance().Send_post_delall([](const std::string&) { PopupMail::Redraw(); });
    };
    PopupManager::Instance().ShowPopupNotice1(PopupNotice::ConfirmCancel, TextDeleteAll, decided);
}
