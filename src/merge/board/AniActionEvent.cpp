/*
 * Passes the key moments of a reveal's clip, and a tap on its skip button, to handlers set
 * beforehand, and uncovers the board at the end.
 */
#include "merge/board/AniActionEvent.h"

#include "engine/animation/Animator.h"
#include "engine/widgets/Button.h"
#include "merge/board/Tab_1.h"
#include "ui/main/TabManager.h"

COMPONENTS(AniActionEvent)

void AniActionEvent::SetSkipButton(std::function<void()> skip)
{
    if (!skipButton_) return;
    GUtil::SetActive(skipButton_, true);
    // Old handlers go first; otherwise one tap would also run the skips of earlier reveals.
    skipButton_->clicked.Clear();
    skipButton_->clicked.Add([this, skip] {
        skip();
        SetSkipButtonDisable();
    });
}

void AniActionEvent::SetSkipButtonDisable() { GUtil::TrySetActive(skipButton_, false); }

void AniActionEvent::ActionAddSpecialCard()
{
    if (specialCardAction_) specialCardAction_();
}

void AniActionEvent::ThisObjectDisable()
{
    TabManager::Instance().mTab_Merge_->EffectDisableObjectVisible(false);
    Owner()->SetActive(false);
}

void AniActionEvent::DisableAniamtor()
{
    if (playAnimator_) playAnimator_->SetEnabled(false);
}
