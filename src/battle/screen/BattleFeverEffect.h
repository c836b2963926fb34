// What lies over the lane in a fever: a clip that opens it, one that repeats and one that ends it, with the seconds that are
// left. The music is quieter meanwhile.
#pragma once

#include "engine/animation/Animator.h"
#include "engine/drawing/Text.h"

class BattleFeverEffect : public Component
{
public:
    Ref<Text> mTxt_FeverTime; // written by EventManager

    void OnFeverStart();
    void Release(); // goes over to the clip that repeats
    void OnFeverEnd();

    FIELDS(mTxt_FeverTime)

private:
    void Play(std::string_view clip, std::function<void()> then = {});
};
