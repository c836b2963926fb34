/*
 * Carries the state of a toggle over to other objects by listening to its changed signal. Toggles
 * also applies the state at once on creation, while ToggleText leaves the label as it is until the
 * first change.
 */
#include "ui/widgets/Toggles.h"

#include "scene/UIUtil.h"

COMPONENTS(Toggles, ToggleText, Tab_StatPanel)

void Toggles::OnCreated()
{
    if (!mTog) mTog = Owner()->GetOrAdd<Toggle>();
    mTog->changed.Add(WhileAlive(this, &Toggles::SetArrShow));
    SetArrShow(mTog->isOn);
}

void Toggles::SetArrShow(bool isOn)
{
    for (const Ref<SceneObject>& object : ArrGoShow) GUtil::TrySetActive(object, isOn);
    for (const Ref<SceneObject>& object : ArrGoHide) GUtil::TrySetActive(object, !isOn);
}

void ToggleText::OnCreated()
{
    if (mTog) return;
    mTog = Owner()->GetOrAdd<Toggle>();
    mTxt = GUtil::GetChild<Text>(this, "Label");
    if (mTxt) mStr_On = mStr_Off = mTxt->text;
    // The texts are read at each change, so those set later count from the next one.
    mTog->changed.Add(WhileAlive(this, [this](bool isOn) { UIUtil::SetUI_Text(mTxt, isOn ? mStr_On : mStr_Off); }));
}
