// The counter that pops up at each merge of a combo: larger and hotter the longer that is. It comes from EventManager's pool.
#pragma once

#include "engine/animation/Animator.h"
#include "engine/drawing/Text.h"
#include "ui/RectTransformBehaviour.h"

#include <vector>

class ComboEffect : public RectTransformBehaviour
{
public:
    Ref<Text> mTxt_ComboNum, mTxt_Combo;        // the number and the word
    std::vector<Ref<SceneObject>> mGO_Particle; // for 2, 3, 4, 5 and more merges
    Ref<Animator> mAnimator;

    void SetCombo(int combo); // it stays as long as its clip lasts
    void Release();

    FIELDS_OF(RectTransformBehaviour, mTxt_ComboNum, mTxt_Combo, mGO_Particle, mAnimator)

protected:
    void OnFirstUse() override { mDefaultFontSize = mTxt_ComboNum->fontSize; }

private:
    void Write(int combo);

    float mDefaultFontSize = 0;
};
