/*
 * Joins the mailbox list to the window of one letter: a press on a row comes back here and opens
 * it. Reset refills the list and, if a letter is open, renews its button too.
 */
#include "features/news/PopupMail.h"

#include "features/news/PopupMailDetailPannel.h"
#include "features/news/PopupMailPannel.h"
#include "ui/main/OpenScreen.h"

COMPONENTS(PopupMail)

void PopupMail::Reset()
{
    mailPanel_->InitMailPanel(WhileAlive(this, &PopupMail::OnClickMailDetailOpen));
    if (GUtil::IsActive(mailDetailWindow_)) mailDetailWindow_->ShowButton();
}

void PopupMail::Redraw()
{
    if (PopupMail* mailbox = OpenScreen<PopupMail>()) mailbox->Reset();
}

void PopupMail::OnClickMailDetailOpen(const std::shared_ptr<Post>& post)
{
    GUtil::SetActive(mailDetailWindow_, true);
    mailDetailWindow_->UpdateMailDetail(post);
}

void PopupMail::OnClickMailDetailClose() { mailDetailWindow_->MailDetailClose(); }

bool PopupMail::IsClosePopup()
{
    if (!GUtil::IsActive(mailDetailWindow_)) return true;
    OnClickMailDetailClose();
    return false;
}
