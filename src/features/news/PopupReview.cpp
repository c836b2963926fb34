/*
 * Leads the player through two questions with the same pair of toggles. The first answer chooses
 * the second question, and the second answer may open the store or the customer center before the
 * popup closes. reviewStatue holds the step, so a touch means whatever that step makes of it.
 */
#include "features/news/PopupReview.h"

#include "base/DateTime.h"
#include "engine/widgets/Toggle.h"
#include "merge/events/EventManager.h"
#include "platform/studio/KRV_Helper.h"
#include "rules/DataGlobal.h"
#include "rules/account/SaveCheck.h"
#include "startup/tables/JsonConfigMgr.h"
#include "ui/popups/PopupManager.h"
#include "ui/widgets/Choice.h"

COMPONENTS(PopupReview)

void PopupReview::OnFirstUse()
{
    for (const auto& toggle : mTog_)
        toggle->changed.Add([this, isOK = toggle->Owner()->Name() == "Yes"](bool isOn) {
            // A toggle also reports being switched off; only switching on is an answer.
            if (isOn) Set(reviewStatue, isOK);
        });
}

void PopupReview::Reset()
{
    reviewStatue = ReviewStatue::Review_1;
    Ask(0);
}

void PopupReview::Ask(int question)
{
    Choice::Show(TextInfos_, question);
    Choice::Show(TextConfirmBtns_, question == 0 ? 0 : 1);
    Choice::Show(TextCancelBtns_, question == 0 ? 0 : 1);
    // Silent, because a reported change would come back into Set as another answer.
    for (const auto& toggle : mTog_) toggle->SetOnSilently(false); // both can be pressed again
}

void PopupReview::Set(ReviewStatue statue, bool isOK)
{
    switch (statue)
    {
    case ReviewStatue::None: return;
    // Yes leads to question 1 and no to question 2; question 0 is the opening one.
    case ReviewStatue::Review_1: reviewStatue = isOK ? ReviewStatue::Review_2 : ReviewStatue::Review_3; return Ask(isOK ? 1 : 2);
    case ReviewStatue::Review_2:
        if (!isOK) break;
        JsonConfigMgr::Instance().OpenMarket();
        DataGlobal::SaveCheck.IsInAppReviewOpen = 2;
        break;
    case ReviewStatue::Review_3:
        if (isOK) KRV_Helper::Instance().OpenCustomerCenter(false);
        break;
    }
    reviewStatue = ReviewStatue::None; // a second touch while it goes counts for nothing
    Close();
}

void PopupManager::ShowPopupReview(Answer closed)
{
    Open<PopupReview>("PopupReview", Usual(std::move(closed)), [](PopupReview&) {
        EventManager::Instance().isOpenReview = false;
        DataGlobal::SaveCheck.IsInAppReviewOpenDay = Clock::UtcNow().Day();
        // 1 marks that the question was shown; Set raises it to 2 once the store is opened.
        DataGlobal::SaveCheck.IsInAppReviewOpen = 1;
        DataGlobal::SaveCheck.IsInAppReviewTermsCount = 0;
    });
}
