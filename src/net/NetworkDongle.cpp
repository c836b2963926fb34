/*
 * Covers the screen as soon as a wait begins, and adds the spinner once the wait has lasted
 * SHOWDONGLE seconds. SetNetworkState starts and ends the count that OnFixedStep carries on.
 */
#include "net/NetworkDongle.h"

#include "net/WebPacket.h"

COMPONENTS(NetworkDongle)

void NetworkDongle::AwakeSelf() { Show(false, false); }

namespace
{
// Pings, saves and bosses never show the spinner and never swallow a touch.
bool IsInTheBackground() { return WebPacket::_isCreated() && WebPacket::Instance().IsCancelPacket(); }
}

void NetworkDongle::Show(bool isguide, bool isdongle)
{
    if (mGoDongle) mGoDongle->SetActive(isdongle);
    if (!mImg_TouchGuide) return;
    mImg_TouchGuide->SetEnabled(isguide);
    mImg_TouchGuide->catchesTouches = isguide && !IsInTheBackground();
}

void NetworkDongle::SetNetworkState(bool isguide)
{
    // A second call during the count doesn't start it again.
    if (!isguide) mTime = 0;
    else if (mTime == 0)
    {
        mTime = SHOWDONGLE;
        mUpdateTime = 0;
    }
    // Hides a spinner that already shows; after a further call with true it needs another 1.5
    // seconds.
    Show(isguide, false);
}

void NetworkDongle::OnFixedStep()
{
    if (mTime == 0) return;
    mUpdateTime += Time::Delta();
    if (mUpdateTime < mTime) return;
    mTime = 0;
    if (mGoDongle) mGoDongle->SetActive(!IsInTheBackground());
}
