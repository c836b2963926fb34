/*
 * Keeps the shares that the bars should reach and moves their fill towards them frame by frame.
 * SetGage with three values stores these targets, and OnFrame first lets ShowOrHide decide whether
 * the gauge is seen, then slides the bars at their own speeds. The lag of the slower bar behind
 * its target is also what makes the gauge appear and stay.
 */
#include "battle/screen/HpGage.h"

#include "battle/lane/UnitBaseManager.h"
#include "battle/units/UnitBase.h"
#include "battle/view/UnitBaseObject.h"
#include "engine/drawing/Text.h"

#include <algorithm>

COMPONENTS(HpGage)

namespace
{
void Fill(const Ref<Image>& bar, float share)
{
    if (bar) bar->fillAmount = std::clamp(share, 0.0f, 1.0f);
}

// Clamping the difference to one step keeps the bar from overshooting: at speed 0.05 a frame of
// 0.02 seconds moves it by at most 0.001. A bar that isn't active keeps its fill.
void Slide(const Ref<Image>& bar, float share, float speed)
{
    const float step = speed * Time::Delta();
    if (bar && bar->IsActiveAndEnabled()) Fill(bar, bar->fillAmount + std::clamp(share - bar->fillAmount, -step, step));
}
}

void HpGage::SetUnitBase(UnitBase* unitbase)
{
    mUnitBase = unitbase;
    // Without a unit the gauge takes the look of an enemy's.
    const bool isOwn = unitbase && unitbase->IsOwn();
    if (mImg_HpGage) mImg_HpGage->sprite = hpSprite_[isOwn ? 0 : 1];
    if (mImg_MpGage) mImg_MpGage->sprite = hpSprite_[2];
    if (mImg_HPGageReducer) mImg_HPGageReducer->color = isOwn ? mMyTeam_Reducer_Color : mEnemy_Reducer_Color;
}

void HpGage::SetGage(float hpvalue, float hpshieldvalue, float mpvalue)
{
    Create_Obj();
    // Compared before the old shield is overwritten below; only a step from none to some counts as
    // new.
    const bool isNewShield = hpshieldvalue > 0 && newHPShieldValue <= 0;
    newHPValue = hpvalue;
    newMPValue = mpvalue;
    newHPShieldValue = hpshieldvalue;
    if (isNewShield) // its bars don't slide
    {
        for (const Ref<Image>& bar : {mImg_HpGage, mImg_HPGageReducer}) Fill(bar, hpvalue);
        for (const Ref<Image>& bar : {mImg_HpGageShield, mImg_HpGageShieldReducer}) Fill(bar, hpshieldvalue);
    }
    ShowExtras();
}

void HpGage::ShowExtras()
{
    for (const Ref<Image>& bar : {mImg_HpGageShield, mImg_HpGageShieldReducer})
        if (bar) bar->Owner()->SetActive(newHPShieldValue > 0);
    GUtil::TrySetActive(mTxt_name, UnitBaseManager::_isCreated() && UnitBaseManager::Instance().mGuiIsShow);
}

void HpGage::SetGage(float value)
{
    Fill(mImg_HpGage, value);
    ShowExtras();
}

void HpGage::SetText(std::string_view sname)
{
    if (mTxt_name) mTxt_name->SetText(sname);
}

void HpGage::SetSkill(bool isskill)
{
    if (mImg_Mp) mImg_Mp->SetActive(isskill);
}

// With no unit the next OnFrame hides Root. Both health bars go to their target of 1, so the next
// unit doesn't start with a loss.
void HpGage::ClearHpGage()
{
    mUnitBase = nullptr;
    newHPValue = newMPValue = 1;
    newHPShieldValue = elapsedHideTime = 0;
    for (const Ref<Image>& bar : {mImg_HpGage, mImg_HPGageReducer}) Fill(bar, 1);
    for (const Ref<Image>& bar : {mImg_HpGageShield, mImg_HpGageShieldReducer}) Fill(bar, 0);
}

void HpGage::OnFrame()
{
    if (!Root) return;
    // A unit that has no object yet still counts as seen.
    const bool isSeen =
        mUnitBase && mUnitBase->IsAlive() && (!mUnitBase->mObjectHero || mUnitBase->mObjectHero->Owner()->IsActiveInHierarchy());
    if (!isSeen) return Root->SetActive(false);
    // Before the slides, because Slide skips bars that aren't active.
    ShowOrHide();
    Slide(mImg_HpGage, newHPValue, HPBarSpeed);
    Slide(mImg_HPGageReducer, newHPValue, HPReducerSpeed);
    Slide(mImg_HpGageShield, newHPShieldValue, HPBarSpeed);
    Slide(mImg_HpGageShieldReducer, newHPShieldValue, HPReducerSpeed);
    Slide(mImg_MpGage, newMPValue, MPBarSpeed);
}

void HpGage::ShowOrHide()
{
    const bool hasShield = newHPShieldValue > 0;
    const Ref<Image>& trailing = hasShield ? mImg_HpGageShieldReducer : mImg_HPGageReducer;
    // A trailing bar at 0.8 with a target of 0.5 is losing; the 0.001 absorbs rounding once it has
    // caught up.
    const bool isLosing = trailing && trailing->fillAmount - (hasShield ? newHPShieldValue : newHPValue) > 0.001f;
    if (!Root->IsActive())
    {
        // Restarted for as long as the gauge is hidden, so the wait begins anew with each
        // appearance.
        elapsedHideTime = 0;
        Root->SetActive(isLosing);
    }
    else if (!isLosing && (elapsedHideTime += Time::Delta()) >= HPBarHideSpeed) Root->SetActive(false);
}
