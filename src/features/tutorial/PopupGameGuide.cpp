/*
 * Shows the game guide: a touch on a topic in the index opens a second window, which copies the
 * topic's row and draws one of its two pages. Each turn of the page goes through SetGuideInfo,
 * which redraws texts, picture, scenes, marks and arrows from mSelectIdx. The notice is a window
 * apart, filled once with two texts and a card.
 */
#include "features/tutorial/PopupGameGuide.h"

#include "merge/board/MergeNormalCardSlot.h"
#include "merge/board/Tab_MergePanel.h"
#include "rules/DataGlobal.h"
#include "rules/merge/CardCreateInformation.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

#include <algorithm>

COMPONENTS(PopupGameGuide, PopupGameGuideInfo, PopupGuideNotice)

void PopupManager::ShowPopupGameGuide(Answer closed) { Open("PopupTutorialGuide_01", Usual(std::move(closed))); }

void PopupGameGuide::OnClickTopic(const std::string& name) { PopupManager::Instance().ShowPopupGameGuideInfo(name); }

// ---- a topic ----

void PopupManager::ShowPopupGameGuideInfo(const std::string& guideID, Answer closed)
{
    Open<PopupGameGuideInfo>(
        "PopupTutorialGuide_02", Usual(std::move(closed)), [&](PopupGameGuideInfo& popup) { popup.SetGuideTable(guideID); });
}

void PopupGameGuideInfo::SetGuideTable(const std::string& name)
{
    const auto topic = DataGlobal::LstGameGuide.FindKey(name);
    // An unknown name leaves mGameGuide empty, and SetGuideInfo then draws nothing.
    if (!topic) return;
    mGameGuide = *topic;
    SetGuideInfo(0);
}

void PopupGameGuideInfo::SetGuideInfo(int selectIdx)
{
    constexpr int TextClose = 200026, TextNext = 220001;
    constexpr Color Green{0.5f, 0.85f, 0.3f}, White{1, 1, 1};
    if (!mGameGuide) return;
    mSelectIdx = selectIdx;
    TextTable::SetText(mTxtTitle, mGameGuide->TitleName);
    TextTable::SetText(mTxtInfo, IsLastPage() ? mGameGuide->Description_02 : mGameGuide->Description_01);
    TextTable::SetText(mTxtClose, IsLastPage() ? TextClose : TextNext);

    mImgGuide->sprite = GetGuideSprite(IsLastPage() ? mGameGuide->Image_02 : mGameGuide->Image_01);
    // Scenes count pages from 1, mSelectIdx from 0: the second page of "guide_gift" has index 1
    // and shows "guide_gift_2".
    const std::string shown = Format("{0}_{1}", mGameGuide->Name, mSelectIdx + 1);
    for (const Ref<SceneObject>& scene : mScenes) scene->SetActive(scene->Name() == shown);

    for (int page = 0; const Ref<Image>& mark : mImgCheck) mark->color = page++ == mSelectIdx ? Green : White;
    for (const auto& [arrow, leadsOn] : {std::pair(mBtnArrowL, mSelectIdx > 0), std::pair(mBtnArrowR, !IsLastPage())})
    {
        arrow->SetInteractable(leadsOn);
        arrow->Owner()->SetAlpha(leadsOn ? 1 : 0.3f);
    }
}

Sprite PopupGameGuideInfo::GetGuideSprite(std::string_view name) const
{
    const auto found = std::ranges::find(mSprites, name, &Sprite::Name);
    // A name that is not in the list gives an empty sprite.
    return found == mSprites.end() ? Sprite() : *found;
}

void PopupGameGuideInfo::OnClickClose()
{
    // Without a topic SetGuideInfo returns early and the page never becomes the last, so this
    // button has to close the window at once.
    if (IsLastPage() || !mGameGuide) Close();
    else OnClickArrow(1);
}

// The clamp keeps the index at 0 or 1: a step of 1 from the last page gives 2 and is brought back
// to 1.
void PopupGameGuideInfo::OnClickArrow(int step) { SetGuideInfo(std::clamp(mSelectIdx + step, 0, maxGuideImage - 1)); }

// ---- a notice ----

void PopupManager::ShowGuideNotice(const std::string& titleIndex, const std::string& contentIndex, Answer closed)
{
    PopupInfo info = Usual(std::move(closed));
    info.appear = APPEAR_FADE_BOTTOM;
    info.disappear = APPEAR_FADE_TOP;
    Open<PopupGuideNotice>(
        "PopupGuideNotice", std::move(info), [&](PopupGuideNotice& popup) { popup.SetText(titleIndex, contentIndex); });
}

void PopupGuideNotice::SetText(const std::string& titleIndex, const std::string& contentIndex)
{
    TextTable::SetText(mTitle, titleIndex);
    TextTable::SetText(mContent, contentIndex);
    // Needs the board to exist. If several cards shine, the last one in slot order is shown; if
    // none does, the picture stays as it was.
    for (const Ref<MergeNormalCardSlot>& slot : TabManager::Board()->GetNormalCardSlot())
        if (slot->IsHighLight()) mCard->sprite = Sprites::Find("NormalHeroIcon", slot->GetCard()->cardInfo_->cardImgeSprite_);
}
