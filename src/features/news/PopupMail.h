// The player's mailbox: the list of letters, and over it the one that is read.
#pragma once

#include "ui/PopupBehaviour.h"

class PopupMailDetailPannel;
class PopupMailPannel;
struct Post;

class PopupMail : public PopupBehaviour
{
public:
    Ref<PopupMailPannel> mailPanel_;
    Ref<PopupMailDetailPannel> mailDetailWindow_;

    void Reset() override;
    static void Redraw(); // the mailbox that is open, if any: who asked the server may have closed his and opened it anew
    void OnClickMailDetailOpen(const std::shared_ptr<Post>& post);
    void OnClickMailDetailClose();
    bool IsClosePopup() override; // a letter that is open closes first

    FIELDS_OF(PopupBehaviour, mailPanel_, mailDetailWindow_)
};
