/*
 * Gives a control its dot and enters it in the manager's table for as long as it is enabled. The
 * manager decides when the dot shows and calls back through SetCheck.
 */
#include "ui/markers/CheckPoint.h"

#include "engine/animation/Animator.h"
#include "engine/widgets/Control.h"
#include "ui/markers/CheckPointManager.h"

COMPONENTS(CheckPoint)

void CheckPoint::OnFirstUse()
{
    mAnimator = Owner()->Get<Animator>();
    if (const Ref<SceneObject> model = CheckPointManager::Instance().mGOImgCheckPoint; model && !mImgCheck)
    {
        mImgCheck = GUtil::AddChildTemplate<Image>(this, model, model->Name(), true);
        if (mImgCheck) PlaceDot();
    }
    GUtil::TrySetActive(mImgCheck, false);
}

// By anchors, so that it keeps its corner in a control that a layout sizes later.
void CheckPoint::PlaceDot()
{
    if (meDirect == eDirect::None) return;
    const auto along = [&](eDirect low, eDirect high) {
        return int(meDirect) & int(low) ? 0.f : int(meDirect) & int(high) ? 1.f : 0.5f;
    };
    RectTransform rect = mImgCheck->Owner()->GetRect();
    // With the Right and Top bits set, anchors and pivot are all (1, 1), so the corners coincide;
    // with Top alone they are (0.5, 1), the middle of the upper edge.
    rect.anchorMin = rect.anchorMax = rect.pivot = {along(eDirect::Left, eDirect::Right), along(eDirect::Bottom, eDirect::Top)};
    rect.anchoredPosition = {};
    mImgCheck->Owner()->SetRect(rect);
}

void CheckPoint::OnEnabled()
{
    // Goes first because AddTable answers at once through SetCheck, which uses mImgCheck and
    // mAnimator.
    Create_Obj();
    CheckPointManager::Instance().AddTable(this, meCheckType);
}

void CheckPoint::OnDisabled()
{
    if (CheckPointManager::_isCreated()) CheckPointManager::Instance().DelTable(this);
}

void CheckPoint::SetCheck(bool ischeck)
{
    GUtil::TrySetActive(mImgCheck, ischeck);
    if (ischeck && mAnimator) mAnimator->Play();
}

bool CheckPoint::IsActive() const
{
    const Control* control = Owner()->Get<Control>();
    return Owner()->IsActiveInHierarchy() && (!control || control->IsInteractable());
}
