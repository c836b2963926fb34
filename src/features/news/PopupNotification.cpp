/*
 * Decides whether an announcement is due, shows its picture and page, and remembers the player's
 * wish not to see it again that day. ShowPopupNotification checks the conditions first and hands
 * the two addresses to SetData, which fetches the picture in the background. The stored flag and
 * time link one showing to the next: HideEnd writes them, and IsUnwantedToday reads them before
 * another popup may open.
 */
#include "features/news/PopupNotification.h"

#include "base/DateTime.h"
#include "engine/drawing/Image.h"
#include "engine/system/Platform.h"
#include "engine/system/Web.h"
#include "engine/widgets/Toggle.h"
#include "features/tutorial/TutorialManager.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "rules/DataGlobal.h"
#include "startup/tables/JsonConfigMgr.h"
#include "tables/stages/TutorialTypes.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(PopupNotification)

namespace
{
bool IsPage(std::string_view address) { return address.starts_with("http://") || address.starts_with("https://"); }
}

void PopupNotification::OnFirstUse() { GUtil::SetActive(mNoticeImage, false); }

void PopupNotification::Reset()
{
    // Starts as false, so a read that leaves it untouched counts as no objection.
    bool isUnwanted = false;
    RegistUtil::Read_Bool(PrefDefine::DONTSHOWNOTICETODAY, isUnwanted);
    if (mStopShowToday) mStopShowToday->SetOnSilently(isUnwanted);
}

void PopupNotification::SetData(const std::string& imgURL, const std::string& buttonLinkURL)
{
    if (!IsPage(imgURL) || !IsPage(buttonLinkURL)) return Close();
    mLinkURL = buttonLinkURL;
    // The answer can come after the popup is gone, so the callback holds a Ref and tests it before
    // touching the picture.
    Web::Send({.address = imgURL}, [self = Ref(this), imgURL](const WebAnswer& answer) {
        // A failed download is only logged: the popup stays open with the picture hidden, and the
        // page can still be opened.
        if (!answer.IsSuccess())
            return LogWarning("the announcement {0} stays without its picture: {1}", imgURL,
                answer.error.empty() ? answer.StatusName() : answer.error);
        Pixels picture = ReadPicture(std::as_bytes(std::span(answer.text)));
        if (!self || !self->mNoticeImage || picture.IsEmpty()) return;
        self->mNoticeImage->sprite = Sprites::Make("announcement", std::move(picture));
        GUtil::SetActive(self->mNoticeImage, true);
    });
}

void PopupNotification::OnClickDetail()
{
    Platform::OpenAddress(mLinkURL);
    Close();
}

void PopupNotification::HideEnd()
{
    // Hidden again so that a popup used a second time does not begin with the former picture.
    GUtil::SetActive(mNoticeImage, false);
    RegistUtil::Write_Bool(PrefDefine::DONTSHOWNOTICETODAY, mStopShowToday && mStopShowToday->isOn);
    RegistUtil::Write_Long(PrefDefine::LASTSHOWNOTICETIME, Clock::LocalNow().ticks);
}

// ---- whether it comes at all -------------------------------------------------------------------------------------------

namespace
{
// Picture and page in the player's language; both empty when there is no announcement in it.
std::pair<std::string, std::string> Announcement()
{
    const auto& config = JsonConfigMgr::Instance().mZorna_Config;
    if (!config) return {};
    if (DataGlobal::Language == SystemLanguage::ChineseTraditional)
        return {config->notice_image_url_cht, config->notice_link_cht};
    if (DataGlobal::Language == SystemLanguage::Korean) return {config->notice_image_url_kr, config->notice_link_kr};
    return {config->notice_image_url, config->notice_link};
}

bool IsUnwantedToday()
{
    bool isUnwanted = false;
    DateTime last;
    RegistUtil::Read_Bool(PrefDefine::DONTSHOWNOTICETODAY, isUnwanted);
    RegistUtil::Read_Long(PrefDefine::LASTSHOWNOTICETIME, last.ticks);
    // Both times are local, so the day turns at the player's own midnight: a refusal at 23:50 on 3
    // May no longer holds at 00:10 on 4 May.
    const DateTime now = Clock::LocalNow();
    return isUnwanted && last.Day() == now.Day() && last.Month() == now.Month();
}
}

void PopupManager::ShowPopupNotification(Answer closed)
{
    const auto [picture, page] = Announcement();
    const bool isSkipped = TabManager::_isCreated() && TabManager::Instance().mSkipNotificationOnce;
    const bool isTooEarly = TutorialManager::_isCreated() && !TutorialManager::IsPassed(TutorialID::GuideStart, true);
    if (picture.empty() || page.empty() || isSkipped || isTooEarly || IsUnwantedToday())
    {
        // The caller is answered even when nothing opens; otherwise it would wait for a popup that
        // never comes.
        if (closed) closed(false);
        return;
    }
    // Cleared before opening, so that Reset finds the toggle off and only a new tick, saved by
    // HideEnd, counts.
    RegistUtil::Write_Bool(PrefDefine::DONTSHOWNOTICETODAY, false);
    RegistUtil::Write_Long(PrefDefine::LASTSHOWNOTICETIME, 0);
    Open<PopupNotification>(
        "PopupNotification", Usual(std::move(closed)), [&](PopupNotification& popup) { popup.SetData(picture, page); });
}
