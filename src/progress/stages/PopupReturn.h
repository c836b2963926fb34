// The return: the player gives up the stages that the lane has won, and is paid gold, return points and stones for the chapter
// reached; for diamonds, twice as much. The lane stands still while the popup is open.
#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "scene/TextTable.h"
#include "ui/PopupBehaviour.h"
#include "ui/widgets/TipTouchMessage.h"

class PopupReturn : public PopupBehaviour
{
public:
    Ref<Button> mBtn_Return, mBtn_Return2X;
    Ref<Text> mTxt_Return2X;            // the price
    Ref<Text> mTxt_Gold, mTxt_Return;   // what it pays: gold and return points,
    std::vector<Ref<Text>> mTxt_Stones; // and stones, the most first
    std::vector<Ref<Image>> stoneImg_;
    std::vector<Ref<TextTable>> mTT_Stones;
    Ref<Image> goldImg_, rpImage_;
    Ref<TipTouchMessage> tipReturn_, tipReturn2X_;

    static int WhyNot();        // the text that says why a return's button is off
    static int WhyNotOffered(); // the same for a button that leads here, also before the return has been taught

    void Reset() override;
    void ImageSet();
    void OnClickReturn(bool isDia);

    void OnFixedStep() override;
    FIELDS_OF(PopupBehaviour, mBtn_Return, mBtn_Return2X, mTxt_Return2X, mTxt_Stones, mTxt_Gold, mTxt_Return, stoneImg_,
        mTT_Stones, goldImg_, rpImage_, tipReturn_, tipReturn2X_)
    CALLS_OF(PopupBehaviour, OnClickReturn)

private:
    static constexpr int TextNotNow = 700046;

    void ShowStones();
    void Send(bool isDia);
};
