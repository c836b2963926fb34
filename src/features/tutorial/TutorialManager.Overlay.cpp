// What the player sees of a step: the owl's words, a pointer on the place to touch and, in a forced step, the dark around it.
#include "features/tutorial/TutorialManager.h"

#include "engine/Engine.h"
#include "engine/Screen.h"
#include "engine/Touches.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/Image.h"
#include "engine/widgets/Control.h"
#include "engine/widgets/Scroll.h"
#include "engine/widgets/Toggle.h"
#include "merge/events/EventManager.h"
#include "merge/special/SpecialMergeCardItem.h"
#include "presentation/AudioManager.h"
#include "scene/TextTable.h"
#include "state/DataUserMgr.h"
#include "tables/stages/GuideTables.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"
#include "ui/popups/Toasts.h"

#include <algorithm>

namespace
{
void ScrollToTarget(const SceneObject* target)
{
    if (Scroll* list = target ? target->GetAbove<Scroll>() : nullptr) list->BringToMiddle(*target);
}

constexpr int LastPointer = 3; // among the effects

bool IsGiven(const std::string& cell) { return cell.size() >= 2; }

Rect Between(float left, float low, float right, float top) { return {left, low, right - left, top - low}; }

Rect OnScreen(const Rect& area)
{
    const Vector2 screen = Screen::Size();
    return Between(
        std::max(area.x, 0.0f), std::max(area.y, 0.0f), std::min(area.Right(), screen.x), std::min(area.Top(), screen.y));
}

void LayOver(SceneObject& cover, const Rect& area)
{
    cover.SetSize(Vector2{area.width, area.height} * (1 / Screen::CanvasScale()));
    cover.SetWorldPosition(area.Center());
}

// The node is the toggle of the open tab, perhaps since the owl still spoke: another touch would change nothing.
bool IsTabOpen(const SceneObject& node)
{
    const Toggle* tab = node.Get<Toggle>();
    return tab && tab->isOn;
}

// The node is in sight, also within its list, and would answer a touch.
bool CanBeTouched(const SceneObject& node)
{
    const Vector2 middle = node.WorldRect().Center();
    if (!node.IsActiveInHierarchy() || !Screen::Area().Contains(middle)) return false;
    for (const SceneObject* above = node.Parent(); above; above = above->Parent())
        if (const Graphic* shown = above->Get<Graphic>(); shown && shown->isClip && !above->WorldRect().Contains(middle))
            return false;
    const Control* control = node.Get<Control>();
    return !control || control->interactable;
}
}

void TutorialManager::BlockScreen(bool b, bool force)
{
    const bool isGuide = mCurrentTutorialViewInfo && IsGuideTutorial();
    if (!b || force || !isGuide) GUtil::TrySetActive(mBlockScreen, b);
}

// ---- a step ----

void TutorialManager::ShowType()
{
    HideAllEffect();
    HideAllType();
    mType2Root->SetActive(Type() != TutorialType::Force);

    const tutorial_viewinfo_tableData& step = *mCurrentTutorialViewInfo;
    CancelCall("effect");
    if (step.effect_index_ > LastPointer && step.effect_index_ <= int(mEffects.size()))
    {
        SceneObject& effect = *mEffects[size_t(step.effect_index_ - 1)];
        TextTable::SetText(mEffectTitle, mCurrentTutorialInfo->title_string_index_);
        effect.SetActive(true);
        BlockScreen(true, true);
        Animator* show = effect.Get<Animator>();
        CallLater("effect", show ? show->Length() : 1, [this] { OnClickDialogNext(); });
    }
    if (step.string_index_ <= 0) HideNotice();
    UpdateStep();
    RefreshText();
}

void TutorialManager::UpdateStep()
{
    if (HasLeftHero()) return EnterStep(TabManager::Instance().IsActiveHeroList() ? HeroStep::Choose : HeroStep::Tab);
    if (HasLeftAdventure()) return EnterStep(GuideStep::TabEntry);
    if (HasLostPanel()) return Clear(); // it is still due, and begins anew
    const tutorial_viewinfo_tableData& step = *mCurrentTutorialViewInfo;
    const bool hasTarget = IsGiven(step.action_target_node_), isFound = hasTarget && FindActionNode();
    if ((isFound && IsTabOpen(*mCurrentActionNode)) || HasOpenedHero()) return EnterStep(mCurrentStep + 1);
    const bool isPointing = isFound && !mHideEffectUntilNextStep && !IsTargetCovered() && CanBeTouched(*mCurrentActionNode);

    if (hasTarget) UpdateEffects(isPointing);
    if (Type() == TutorialType::Force)
    {
        const bool isToldWhatToDo = hasTarget ? isPointing : step.string_index_ > 0 || step.effect_index_ > 0;
        mIsAside = !isToldWhatToDo && !mHideEffectUntilNextStep;
        mType1Root->SetActive(isToldWhatToDo); // which holds the lane
    }
    const RectTransform& place = PlaceOfNotices(isPointing).GetRect();
    if (mNotices->GetRect() != place) mNotices->SetRect(place);
}

// The player has opened a hero's window before the owl asked for it.
bool TutorialManager::HasOpenedHero() const
{
    return IsRunning(TutorialID::LevelupSpecialHero) && mCurrentStep == HeroStep::Choose &&
        PopupManager::Instance().IsShowPopup("PopupHeroDetail");
}

// The player has closed the hero's window too soon, for want of gold perhaps, and could go on now.
bool TutorialManager::HasLeftHero() const
{
    const TabManager& tabs = TabManager::Instance();
    return mIsAside && IsRunning(TutorialID::LevelupSpecialHero) && mCurrentStep == HeroStep::Level && WindowCount() == 0 &&
        (tabs.IsActiveHeroList() || IsEmptyWindow()) && DataUserMgr::Instance().IsSpecialLevelUp();
}

// The player has closed the page to which the guide had led, and stands before its door again.
bool TutorialManager::HasLeftAdventure() const
{
    using enum TutorialID;
    const bool isGuideThere = IsRunning(UnlockExploration) || IsRunning(UnlockCataComb) || IsRunning(UnlockDarkCrack);
    return isGuideThere && mCurrentStep == GuideStep::TabWindow && WindowCount() == 0 &&
        TabManager::Instance().IsActiveAdventure();
}

// A lost stage has closed the panel of special heroes before the new one was in the lane.
bool TutorialManager::HasLostPanel() const
{
    return IsRunning(TutorialID::RegistSpecialHero) && mCurrentStep > 0 && IsEmptyWindow() &&
        !TabManager::Instance().IsActiveNewSpecial();
}

// ---- its target ----

bool TutorialManager::FindActionNode()
{
    const tutorial_viewinfo_tableData& step = *mCurrentTutorialViewInfo;
    if (IsRunning(TutorialID::LevelupSpecialHero) && mCurrentStep == HeroStep::Choose)
    {
        const auto heroes = TabManager::Instance().GetSpecialMergeCardItem();
        mCurrentActionNode = heroes.empty() ? nullptr : heroes.front()->Owner();
    }
    else if (IsGiven(step.action_token_)) FindTokenNode();
    else mCurrentActionNode = Owner()->Parent()->Find(step.action_target_node_);
    return bool(mCurrentActionNode);
}

void TutorialManager::FindTokenNode()
{
    const tutorial_viewinfo_tableData& step = *mCurrentTutorialViewInfo;
    mCurrentActionNode = mTokenManager.GetNode(step.action_token_, step.action_target_node_, Owner());
    const Ref<SceneObject> shown = GUtil::IsActiveInHierarchy(mCurrentActionNode) ? mCurrentActionNode : nullptr;
    if (shown && shown != mTokenNode)                                            // also when its tab is opened again
        CallLater("scroll", 0.1f, [this] { ScrollToTarget(mTokenNode.Get()); }); // when its list is laid out
    mTokenNode = shown;
}

// Without a place to touch there is no dark either.
void TutorialManager::UpdateEffects(bool isPointing)
{
    const tutorial_viewinfo_tableData& step = *mCurrentTutorialViewInfo;
    const bool isDark = isPointing && Type() == TutorialType::Force && step.action_ >= 1 && step.action_ <= int(mMask.size());
    mType1Action->SetActive(isDark);
    if (!isPointing) return HideAllEffect();
    if (isDark)
    {
        const bool isDrag = TutorialAction(step.action_) == TutorialAction::Drag;
        mMaskImage->sprite = mMask[size_t(step.action_ - 1)];
        LayOver(*mMaskImage->Owner(), isDrag ? ExceptionMergeCard() : OnScreen(mCurrentActionNode->WorldRect()));
    }
    ShowEffect(step.effect_index_, *mCurrentActionNode);
}

Rect TutorialManager::ExceptionMergeCard()
{
    std::string path = mCurrentTutorialViewInfo->action_target_node_;
    std::ranges::replace(path, '2', '1');
    const SceneObject* partner = Owner()->Parent()->Find(path);
    const Rect a = mCurrentActionNode->WorldRect(), b = partner ? partner->WorldRect() : a;
    return Between(std::min(a.x, b.x), a.y, std::max(a.Right(), b.Right()), a.Top());
}

void TutorialManager::ShowEffect(int index, const SceneObject& target)
{
    if (index < 1 || index > std::min(LastPointer, int(mEffects.size()))) return;
    SceneObject& pointer = *mEffects[size_t(index - 1)];
    LayOver(pointer, OnScreen(target.WorldRect()));
    pointer.SetActive(true);
}

// In the first fever, between the lesson that started it and the one at its end, summoning costs nothing.
void TutorialManager::PointAtFreeSummons()
{
    const TabManager& tabs = TabManager::Instance();
    if (!EventManager::Instance().mFeverMode) return;
    const bool isInSight = IsEmptyWindow() && !tabs.IsActiveNewSpecial() && tabs.IsRegistNormalCardSlot();
    if (isInSight) ShowEffect(1, *Owner()->Parent()->Find("TabManager/TogBtn/MergeCreateBtn"));
    else HideAllEffect();
}

// ---- the owl ----

bool TutorialManager::IsDialog() const
{
    if (Type() == TutorialType::Force) return mCurrentTutorialViewInfo->action_ < 1;
    if (Type() == TutorialType::Free) return mCurrentStep + 1 < mCurrentTutorialInfo->max_step_;
    return mCurrentTutorialViewInfo->effect_index_ < 1;
}

void TutorialManager::RefreshText()
{
    if (!mCurrentTutorialViewInfo || mIsFinish || mCurrentTutorialViewInfo->string_index_ <= 0) return;
    const tutorial_viewinfo_tableData& step = *mCurrentTutorialViewInfo;
    const bool isDialog = IsDialog();
    const bool isCounted = !isDialog && step.repeat_ >= 2 && !IsGuideTutorial() && !IsRunning(TutorialID::Make10Combo);
    mDialogNoticeRoot->SetActive(isDialog);
    mCommonNoticeRoot->SetActive(!isDialog);
    TextTable::SetText(isDialog ? mDialogNoticeText : mCommonNoticeText, step.string_index_);
    TextTable::AddSetText(isDialog ? mDialogNoticeTitle : mCommonNoticeTitle, mCurrentTutorialInfo->title_string_index_,
        isCounted ? Format(" ({0}/{1})", mCurrentRepeatCount, step.repeat_) : "");
    if (isDialog) mDialogNoticeAnim->Trigger(mCurrentStep == 0 ? "NewOpen" : "Open");
    else OpenCommonNotice();
}

void TutorialManager::OpenCommonNotice()
{
    constexpr int Folded = 0, Quietly = 2;
    const int how = mCurrentTutorialViewInfo->open_dialog_;
    if (how == Folded)
    {
        mCommonNoticeAnim->Trigger("NoOpen");
        return UnfoldCommonNotice(false);
    }
    if (how == Quietly || mCurrentRepeatCount > 0) return mCommonNoticeAnim->Trigger("Open");
    mCommonNoticeAnim->Trigger("NewOpen");
    if (!std::exchange(mFirstCommonDialogOpen, true)) AudioManager::Instance().PlayEffect("ui_tutorial_start");
}

// At home the owl stands at the lane's edge, unless she speaks of the lane, or her words would lie over a hero who is revealed.
// Elsewhere she stands far from what she points at: never over a mode's clock, and lower when she is folded, which draws her
// higher.
SceneObject& TutorialManager::PlaceOfNotices(bool isPointing) const
{
    const TabManager& tabs = TabManager::Instance();
    if (!TabManager::IsActive()) return *mPlaceInFight;
    const bool isFolded = GUtil::IsActive(mCommonNoticeRoot) && !mCommonNoticeAnim->Get("Show");
    const bool isAtHome = tabs.IsActiveMerge() && WindowCount() == 0 && !IsRunning(TutorialID::RegistSpecialHero);
    if (isAtHome && (isFolded || !tabs.IsShowUIEffect())) return *mPlaceAtHome;
    if (isPointing && mCurrentActionNode->WorldRect().Center().y > Screen::Size().y / 2) return *mPlaceLow;
    return isFolded ? *mPlaceInFight : *mPlaceHigh;
}

void TutorialManager::OnClickCommonNotice() { UnfoldCommonNotice(!mCommonNoticeAnim->Get("Show")); }

void TutorialManager::UnfoldCommonNotice(bool isUnfolded)
{
    if (IsTutorial()) mCommonNoticeAnim->Set("Show", isUnfolded);
}

void TutorialManager::OnClickDialogNext()
{
    constexpr double StillSummoning = 0.5; // seconds after a fever in which a touch is not meant for the owl
    if (IsRunning(TutorialID::FinishFever) && Time::RealNow() < mStartStepTime + StillSummoning) return;
    NextStep(GetCurrentID(), AnyStep);
}

void TutorialManager::ShowToast(int messageID)
{
    if (!ToastMessage) return;
    GUtil::SetActive(ToastMessage, true);
    ToastMessage->SetMessage(messageID);
    CallLater("toast", 0.5f, [this] { HideToast(); });
}

// ---- hiding. A scene may have the gates without any overlay ----

void TutorialManager::HideEffects(bool hideUntilNextStep, bool blockscreen)
{
    if (!IsTutorial()) return;
    BlockScreen(blockscreen);
    mType1Action->SetActive(false);
    HideAllEffect();
    mHideEffectUntilNextStep = hideUntilNextStep;
}

void TutorialManager::HideEffect(TutorialID id)
{
    if (id != TutorialID::Invalid && IsRunning(id)) HideAllEffect();
}

void TutorialManager::Hide()
{
    HideAllEffect();
    HideAllType();
    if (EventManager::_isCreated()) EventManager::Instance().ResetEventManager();
}

void TutorialManager::HideAllEffect()
{
    for (const Ref<SceneObject>& effect : mEffects) effect->SetActive(false);
}

void TutorialManager::HideAllType()
{
    for (const Ref<SceneObject>& root : {mType1Root, mType1Action, mType2Root}) GUtil::TrySetActive(root, false);
    mCurrentActionNode = nullptr;
}

void TutorialManager::HideNotice()
{
    GUtil::TrySetActive(mCommonNoticeRoot, false);
    GUtil::TrySetActive(mDialogNoticeRoot, false);
}

void TutorialManager::HideToast() { GUtil::TrySetActive(ToastMessage, false); }
