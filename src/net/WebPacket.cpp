// The queue of requests, the state of the connection, and what runs beside the game's own requests.
#include "net/WebPacket.h"

#include "engine/objects/Scenes.h"
#include "engine/system/Network.h"
#include "foundation/ConstClass.h"
#include "net/Screens.h"
#include "net/SendPacket.h"
#include "net/WebPacket_Receive.h"
#include "platform/studio/KRV_Helper.h"

#include <algorithm>

COMPONENTS(WebPacket)

void WebPacket::AwakeSelf() {}
void WebPacket::OnDestroyed() { call_.Abort(); }

// ---- how things stand ----

bool WebPacket::IsReply() { return ConstClass::ISNOTPACKET || (_isCreated() && Instance().ISWEBCONNECT()); }

// A request also counts as under way between its attempts, behind a report that is repeated, and while the network is waited for.
// The player has seen nothing happen yet, and a second tap on the price must not buy the thing again.
bool WebPacket::IsSendPacket(const PacketKind& kind) const
{
    for (const auto& held : mHeldUp)
        if (const Exchange exchange = held.lock(); exchange && exchange->kind == &kind && !exchange->request->iscancel)
            return true;
    return meWebState == eWebState::Send && mRetryCnt == 0 && mCurSendPacket->kind == &kind;
}

bool WebPacket::IsOvertaken() const { return mCurSendPacket && mCurSendPacket->isOvertaken; }
bool WebPacket::IsCancelPacket() const { return meWebState == eWebState::Send && mCurSendPacket->request->iscancel; }

// ---- the queue ----

// Whether a request must wait. One in flight that can be put off makes way for one that can't, unless it is a repeat.
bool WebPacket::IsRetryCheck(const SendPacket& exchange)
{
    const bool isFirst = !exchange.request->iscancel || Engine::IsPaused(); // a paused game sends nothing from the queue
    if (IsCancelPacket() && mRetryCnt == 0 && isFirst)
    {
        CancelPacketRetry();
        return false;
    }
    return IsRetry();
}

// True: an earlier request of the kind is still to be repeated. The server keeps only the last answer of each kind, so the
// earlier one has to get its answer first.
bool WebPacket::IsBehindRepeat(const SendPacket& exchange) const
{
    const auto isRepeat = [&](const Exchange& other) { return other && other->kind == exchange.kind && other->attempts > 0; };
    return exchange.attempts == 0 &&
        (std::ranges::any_of(mLstSendPacket, isRepeat) ||
            std::ranges::any_of(mHeldUp, [&](const auto& held) { return isRepeat(held.lock()); }));
}

void WebPacket::OnRetry(const Exchange& exchange)
{
    std::erase(mLstSendPacket, exchange);
    mLstSendPacket.push_back(exchange);
}

void WebPacket::OnDisconnect(const Exchange& exchange)
{
    if (mDisconnectTime == 0)
    {
        mDisconnectTime = DISCONNECTTIME;
        mUpdateDisconnectTime = 0;
    }
    Screens::ShowWaiting(true);
    if (meWebState == eWebState::Send)
    {
        mCurSendPacket->isWaitingForNetwork = true;
        mHeldUp.push_back(mCurSendPacket);
        CancelPacketRetry();
    }
    exchange->isWaitingForNetwork = true;
    mHeldUp.push_back(exchange);
    mRetryCnt = 0; // nothing leaves the queue while retries are counted
    OnRetry(exchange);
}

void WebPacket::CancelPacketRetry()
{
    mCurSendPacket->isBrokenOff = true;
    OnRetry(mCurSendPacket);
    call_.Abort();
    ClearState();
}

// During a login nothing leaves the queue but what waited for the network.
void WebPacket::SendNext()
{
    const auto next = std::find_if(mLstSendPacket.begin(), mLstSendPacket.end(),
        [this](const Exchange& exchange) { return mIsWebConnect || exchange->isWaitingForNetwork; });
    if (next == mLstSendPacket.end()) return;
    const Exchange exchange = *next;
    mLstSendPacket.erase(next);
    Send(exchange);
}

// ---- states ----

void WebPacket::SetWebState(eWebState state)
{
    if (meWebState == eWebState::None && state == eWebState::None) return;
    meWebState = state;
    if (state == eWebState::None) mCurSendPacket = nullptr;
    const bool isAllDone = mLstSendPacket.empty();
    if (state != eWebState::None || isAllDone) mDisconnectTime = mUpdateDisconnectTime = 0;
    if (state == eWebState::Send) Screens::ShowWaiting(true);
    else if (isAllDone) Screens::ShowWaiting(false);
}

void WebPacket::ClearState()
{
    mRetryCnt = 0;
    SetWebState(eWebState::None);
}

void WebPacket::ClearSend()
{
    mRetryCnt = 0;
    mResponseData.clear();
}

void WebPacket::InitPacekt()
{
    ClearSend();
    mPrevPacketTime.clear();
    mIsDisconnected = false;
    mSequence = 0;
    WebPacket_Receive::mWebPacketReceived.Clear();
    mHeldUp.clear();
    mLstSendPacket.clear();
}

void WebPacket::SetWebConnect()
{
    mIsWebConnect = true;
    mLoginFailCnt = mSNSVerifyFail = 0;
}

void WebPacket::SetDisconnect()
{
    mIsDisconnected = true;
    mLstSendPacket.clear();
    call_.Abort();
    mDisconnectTime = 0;
    SetWebState(eWebState::None);
    Screens::ShowWaiting(false);
    StopRoutines();
    WebPacket_Receive::ClearRecv();
    ClearPingCheck();
}

void WebPacket::ResetDisconnect()
{
    mLstSendPacket.clear();
    call_.Abort();
    ClearState();
    InitPacekt();
    mIsWebConnect = false;
    mDisconnectTime = 0;
    mPingTime = mUpdatePingTime = mUpdateSaveTime = 0; // the next board arms the ping when it has its cards
    mGSN = mSessionId = "0";
}

// ---- each frame ----

void WebPacket::OnLateFrame()
{
    if (mIsDisconnected || (IsDisconnectCheck() && !IsNetworkBack())) return;
    if (IsNoSend()) SendNext();
    if (!mIsWebConnect || Scenes::ActiveName() != "Battle") return;
    if (mPingTime > 0 && IsDue(mUpdatePingTime, mPingTime)) Send_game_ping([this](const std::string&) { Send_game_savedata(); });
    if (mPingTime > 0 && IsDue(mUpdateSaveTime, SAVETIME, Time::RealDelta())) Send_game_saveall();
    if (IsDue(mUpdatePingLatency, LATENCYTIME)) CheckPing();
}

// What is due waits until no request is under way.
bool WebPacket::IsDue(float& counted, float period, float passed)
{
    counted += passed;
    if (counted < period || !IsNoSend()) return false;
    counted = 0;
    return true;
}

bool WebPacket::IsNetworkBack()
{
    mUpdateDisconnectTime += Time::Delta();
    if (mUpdateDisconnectTime >= mDisconnectTime)
    {
        SetDisconnect();
        Screens::ShowMessage({.kind = PopupNotify::eNotifyType::packetappretry, .text = 700047, .values = {"1"}}, [this] {
            KRV_Helper::Instance().ResetKRVLogin();
            RoutineFailWebPacketPatch();
        });
        return false;
    }
    if (!Network::IsReachable()) return false;
    mDisconnectTime = 0;
    SetWebState(eWebState::None);
    Screens::ShowWaiting(false);
    return true;
}
