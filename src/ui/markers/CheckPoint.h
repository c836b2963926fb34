// The red dot on a button or toggle behind which something waits. In templates:
//
//     <Button name="MailBtn_" is="CheckPoint" meCheckType="mail"/>
//
// The dot is a copy of the manager's, unless the control has one of its own named mImgCheck.
#pragma once

#include "base/Enums.h"
#include "engine/drawing/Image.h"
#include "ui/RectTransformBehaviour.h"

class Animator;

enum class eCheckType // what a marker watches
{
    none,
    guestbtn, // any quest
    questdaily,
    questachivement,
    herotog,
    heroid, // this and the next two: the hero `mValue`
    heroupgradeid,
    herolevelupid,
    immediatebtn,
    returnbtn,
    efficiencybtn,
    bufftog,
    buffcard,
    buffbattle,
    adventure,
    exploration,
    herotaming,
    mainbtn, // anything in the side menu
    catacomb,
    darkcrack,
    arena,
    attendance,
    mail,
    shopvip,
    shopvipreward,       // the level `mValue`
    explorationdispatch, // the dispatch `mValue`
    battlepass,
    max
};
ENUM_NAMES(eCheckType, none, guestbtn, questdaily, questachivement, herotog, heroid, heroupgradeid, herolevelupid, immediatebtn,
    returnbtn, efficiencybtn, bufftog, buffcard, buffbattle, adventure, exploration, herotaming, mainbtn, catacomb, darkcrack,
    arena, attendance, mail, shopvip, shopvipreward, explorationdispatch, battlepass, max)

class CheckPoint : public RectTransformBehaviour
{
public:
    eCheckType meCheckType = eCheckType::none;
    int32_t mValue = 0;
    eDirect meDirect = eDirect::TopRight; // of a copied dot, inside the control
    Ref<Image> mImgCheck;

    void SetCheck(bool ischeck);
    bool IsActive() const; // the control is shown and can be pressed

    void Reset() override { Create_Obj(); }
    void OnEnabled() override;
    void OnDisabled() override;
    FIELDS_OF(RectTransformBehaviour, meCheckType, mValue, meDirect, mImgCheck)

protected:
    void OnFirstUse() override;

private:
    void PlaceDot();

    Ref<Animator> mAnimator;
};
