#include "features/news/PopupMail.h"

#include "features/news/PopupMailDetailPannel.h"
#include "features/news/PopupMailPannel.h"

COMPONENTS(PopupMail)

void PopupMail::Reset() { mailPanel_->InitMailPanel(WhileAlive(this, &PopupMail::OnClickMailDetailOpen)); }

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
