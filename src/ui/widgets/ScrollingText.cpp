/*
 * Each frame either moves the running line on or counts down the pause, and mMoveTime tells which:
 * above 0 a line runs, at 0 it pauses. SetText measures the way and starts the run, and Pause ends
 * it and draws a wait from 3 to 5 seconds. While the source gives no text both times stay used up,
 * so OnFrame asks again in each frame.
 */
#include "ui/widgets/ScrollingText.h"

#include "rules/DataGlobal.h"
#include "scene/UIUtil.h"
#include "tables/JsonTableMgr.h"

COMPONENTS(ScrollingText)

namespace
{
std::string AnyTip()
{
    const auto& tips = DataGlobal::LstScrollTextTable;
    return tips.empty() ? "" : JsonTableMgr::Instance().GetString(tips[size_t(GUtil::Rand(int(tips.size())))]);
}
}

void ScrollingText::Pause()
{
    mMoveTime = 0;
    mDelayTime = GUtil::Rand(3.f, 5.f);
    GUtil::TrySetActive(mTxt_Scroll, false);
    GUtil::TrySetActive(mImg_Back, false);
}

void ScrollingText::OnFrame()
{
    if (mMoveTime > 0)
    {
        mUpdateMoveTime += Time::Delta();
        return mUpdateMoveTime < mMoveTime ? Place(mUpdateMoveTime / mMoveTime) : Pause();
    }
    if (mDelayTime > 0) mDelayTime -= Time::Delta();
    if (mDelayTime <= 0) MakeText();
}

bool ScrollingText::MakeText()
{
    const std::string line = meScrollingType == eScrollingType::hero ? DataGlobal::FrontNoticeHero() : AnyTip();
    SetText(line);
    // Also false when a line was set but its label isn't active and enabled.
    return !line.empty() && mTxt_Scroll->IsActiveAndEnabled();
}

void ScrollingText::SetText(std::string_view stext)
{
    if (stext.empty()) return;
    GUtil::TrySetActive(mImg_Back, true);
    GUtil::TrySetActive(mTxt_Scroll, true);
    UIUtil::SetUI_Text(mTxt_Scroll, stext);
    mTxt_Scroll->Owner()->SetSize(Size());
    // Window plus text: 300 and 100 make 400, which takes 4 seconds at 100 a second, from x = 200
    // to -200.
    mDistance = mImg_Scroll->Owner()->Size().x + Size().x;
    mMoveTime = mDistance / mMovePerSec;
    mUpdateMoveTime = 0;
    Place(0);
}

void ScrollingText::Place(float share) { mTxt_Scroll->Owner()->SetPosition({mDistance * (0.5f - share), -2, 0}); }
