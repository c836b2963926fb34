// The announcement at the start of a session: a picture from outside, and a page behind it. It comes once a day when the
// player wants it so.
#pragma once

#include "ui/PopupBehaviour.h"

class Image;
class Toggle;

class PopupNotification : public PopupBehaviour
{
public:
    Ref<Image> mNoticeImage;
    Ref<Toggle> mStopShowToday;

    void SetData(const std::string& imgURL, const std::string& buttonLinkURL);
    void OnClickDetail();

    void Reset() override;
    void HideEnd() override;
    bool CloseHookTouch() override { return false; }
    FIELDS_OF(PopupBehaviour, mNoticeImage, mStopShowToday)
    CALLS_OF(PopupBehaviour, OnClickDetail)

protected:
    void OnFirstUse() override;

private:
    std::string mLinkURL;
};
