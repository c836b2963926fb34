#include "net/NetworkDongle.h"

#include "net/WebPacket.h"

COMPONENTS(NetworkDongle)

void NetworkDongle::AwakeSelf() { Show(false, false); }

namespace
{
// Pings, saves and combos never show the spinner and never swallow a touch.
bool IsWaitingForPlayer() { return !WebPacket::_isCreated() || WebPacket::Instance().IsPlayerWaiting(); }
}

void NetworkDongle::Show(bool isguide, bool isdongle)
{
    if (mGoDongle) mGoDongle->SetActive(isdongle);
    if (!mImg_TouchGuide) return;
    mImg_TouchGuide->SetEnabled(isguide);
    mImg_TouchGuide->catchesTouches = isguide && IsWaitingForPlayer();
}

void NetworkDongle::SetNetworkState(bool isguide)
{
    const bool isSpinning = isguide && mGoDongle && mGoDongle->IsActive() && IsWaitingForPlayer(); // since an earlier attempt
    if (!isguide) mTime = 0;
    else if (mTime == 0 && !isSpinning)
    {
        mTime = SHOWDONGLE;
        mUpdateTime = 0;
    }
    Show(isguide, isSpinning);
}

void NetworkDongle::OnFixedStep()
{
    if (mTime == 0) return;
    mUpdateTime += Time::Delta();
    if (mUpdateTime < mTime) return;
    mTime = 0;
    if (mGoDongle) mGoDongle->SetActive(IsWaitingForPlayer());
}
