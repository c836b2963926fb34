// A ticker: after a pause of a few seconds one line runs through its window from right to left. In a template:
//
//     <Use path="Prefabs/2_UI/Ticker" meScrollingType="hero"/>
#pragma once

#include "base/Enums.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"

enum class eScrollingType
{
    table, // tips, drawn by lot
    hero   // what other players have won
};
ENUM_NAMES(eScrollingType, table, hero)

class ScrollingText : public Component
{
public:
    bool MakeText(); // starts the next line; false: there is none
    void SetText(std::string_view stext);
    Vector2 Size() const { return mTxt_Scroll->PreferredSize(); }

    Ref<Text> mTxt_Scroll;
    Ref<Image> mImg_Back, mImg_Scroll; // what shows with the line, and its window
    eScrollingType meScrollingType = eScrollingType::table;
    float mMovePerSec = 100;

    void OnCreated() override { Pause(); }
    void OnFrame() override;
    FIELDS(mTxt_Scroll, mImg_Back, mImg_Scroll, meScrollingType, mMovePerSec)

private:
    void Pause();
    void Place(float share); // of its way

    float mDistance = 0;
    float mMoveTime = 0, mUpdateMoveTime = 0; // 0: it pauses
    float mDelayTime = 0;                     // what is left of the pause
};
