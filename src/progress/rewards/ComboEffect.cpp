/*
 * Dresses the counter for the length of the combo and plays its clip, at whose end Release hands
 * the object back to EventManager.
 */
#include "progress/rewards/ComboEffect.h"

#include "merge/events/EventManager.h"
#include "presentation/ClipPlayer.h"
#include "ui/widgets/Choice.h"

COMPONENTS(ComboEffect)

void ComboEffect::SetCombo(int combo)
{
    Create_Obj();
    // Combo 2 lights entry 0 and combo 5 entry 3; from 6 on it stays at entry 4.
    Choice::Show(mGO_Particle, combo >= 1 && combo <= 5 ? combo - 2 : 4);
    mTxt_Combo->SetText("COMBO");
    if (combo > 0) Write(combo);
    StopRoutines();
    PlayClip(*this, mAnimator, "", [this] { Release(); });
}

void ComboEffect::Write(int combo)
{
    constexpr Color colors[] = {{0, 243 / 255.0f, 1}, {1, 1, 0}, {1, 0, 0}, {1, 1, 1}}; // for three merges each
    // Combos 1 to 3 give 0, 4 to 6 give 1, and from 10 on it stays at 3.
    const int heat = std::min((combo - 1) / 3, 3);
    for (const Ref<Text>& label : {mTxt_ComboNum, mTxt_Combo})
    {
        label->color = colors[heat];
        // Counted from the default size, so a reused object doesn't grow from use to use.
        label->fontSize = mDefaultFontSize + float(2 + 2 * heat);
        label->Changed();
    }
    if (combo < 10) return mTxt_ComboNum->SetText(std::to_string(combo));
    mTxt_ComboNum->SetText(Format("<color=#FF0000>{0}</color><color=#FF6600>{1}</color>", combo / 10, combo % 10));
    mTxt_Combo->SetText("<color=#FFFF00>C</color><color=#33CC33>O</color><color=#0000FF>M</color><color=#000066>B</color>"
                        "<color=#6600CC>O</color>");
}

void ComboEffect::Release() { EventManager::Instance().RemoveComboEffect(this); }
