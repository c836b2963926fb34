// One exchange with the game server: from a request to the post, from the answer to the player's state, and what happens when
// there is no good answer.
#include "net/WebPacket.h"
#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/system/Network.h"
#include "foundation/ConstClass.h"
#include "foundation/ToStringExtensions.h"
#include "foundation/storage/JsonUtil.h"
#include "net/BodyCipher.h"
#include "net/Screens.h"
#include "net/SendPacket.h"
#include "net/WebErrCode.h"
#include "startup/UpdateDefine.h"
#include "state/DataUserMgr.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace
{
// Null when the reply is no object, or the field is missing or not a string. The pointer leads
// into `reply` and is good only as long as that lives.
const std::string* TextOf(const Json& reply, const char* name)
{
    const auto found = reply.is_object() ? reply.find(name) : reply.end();
    return found != reply.end() && found->is_string() ? &found->get_ref<const std::string&>() : nullptr;
}
}

// ---- the request ----

bool WebPacket::MaySend(const PacketKind& kind, const Answers& answers)
{
    // Without a server the caller hears of success at once, with the result "0", and no request is
    // made.
    if (ConstClass::ISNOTPACKET || (!ISWEBCONNECT() && !kind.nature.needsNoConnection))
    {
        if (answers.success) answers.success("0");
        return false;
    }
    // Dropped without a word: none of the caller's call-backs runs.
    if (IsSendPacket(kind) && !kind.nature.isEachSent) return false;
    if (kind.nature.isOfItsDay && DataUserMgr::Instance().DataTime.IsDayOver())
    {
        if (answers.error) answers.error(WebErrCode::ERR_RESET);
        return false;
    }
    // Only a request that finds no exchange under way lifts an earlier disconnect. One made in the
    // middle of an exchange leaves the flag alone, and IsReady then drops it.
    if (meWebState != eWebState::None) return true;
    mIsDisconnected = false;
    ClearSend();
    return true;
}

// Runs when Ask makes the request and again in Post before each attempt, unless the kind keeps its
// times.
void WebPacket::Reset(SendPacket& exchange) const
{
    sendseq& request = *exchange.request;
    const std::string now = ToStringExtensions::TimeToStringYYYYMMDDHHMMSSFFF(Clock::UtcNow());
    request.pg = exchange.kind->name;
    request.gsn = mGSN;
    request.sessionid = mSessionId;
    // A request that belongs to its day keeps its first req_time, so a repeat after midnight still
    // bears the day it was made on.
    if (!exchange.kind->nature.isOfItsDay || request.req_time.empty()) request.req_time = now;
    request.res_time = mPrevPacketTime;
    const auto write = [&](std::string_view name, const std::string& text) {
        // The cast relies on these fields being std::string in every request that has them.
        if (const Field* field = exchange.kind->request->Find(name)) *static_cast<std::string*>(field->In(&request)) = text;
    };
    write("nowtime", now);
    for (const char* name : {"gold", "current_gold"}) write(name, std::to_string(DataUserMgr::Instance().Gold()));
    exchange.fill();
}

// Whether it goes out now. If not, it waits in the queue, or is gone with the connection.
bool WebPacket::IsReady(const Exchange& exchange)
{
    if (mIsDisconnected) return false;
    if (!Network::IsReachable())
    {
        OnDisconnect(exchange);
        return false;
    }
    if (!IsBehindRepeat(*exchange) && !IsRetryCheck(*exchange)) return true;
    if (IsCancelPacket() && !exchange->request->iscancel) mHeldUp.push_back(exchange);
    OnRetry(exchange);
    return false;
}

void WebPacket::Send(const Exchange& exchange)
{
    if (!IsReady(exchange)) return;
    // mRetryCnt belongs to the connection, not to one exchange: while it isn't 0, whatever is sent
    // here waits RETRYTIME first.
    if (mRetryCnt == 0) Post(exchange);
    else Start(SendLater(exchange));
}

// A sign-out meanwhile ends the request: the next session would take its repeat for a new one.
Routine WebPacket::SendLater(Exchange exchange)
{
    co_await Seconds(RETRYTIME);
    const bool isHeldUp = std::ranges::any_of(mHeldUp, [&](const auto& held) { return held.lock() == exchange; });
    // IsReady is asked again because the network may have gone during the wait.
    if (isHeldUp && IsReady(exchange)) Post(exchange);
}

void WebPacket::Post(const Exchange& exchange)
{
    sendseq& request = *exchange->request;
    const PacketKind& kind = *exchange->kind;
    if (!kind.nature.keepsTimes) Reset(*exchange);
    const bool isRepeat = exchange->attempts++ > 0;
    // Sent as 7, a request leaves mSequence at 8. If its repeat still finds 8, nothing went out
    // between; if it finds 9, another request did, and AddReward then takes totals instead of
    // adding amounts.
    if (isRepeat && mSequence != exchange->sequence + 1) exchange->isOvertaken = true;
    // A repeat normally gets a fresh sequence while `number` stays that of the first attempt: sent
    // as 7 and repeated as 8, its head names 7. One that was broken off goes out under its old
    // sequence, unless it never had one.
    if (!exchange->isBrokenOff || exchange->sequence == 0) exchange->sequence = mSequence++;
    if (!isRepeat) exchange->number = exchange->sequence;
    exchange->isWaitingForNetwork = false;
    // Has to be set before WriteTexts, which copies the request's fields into the body.
    request.seq_no = std::to_string(exchange->sequence);
    std::string body;
    JsonUtil::WriteTexts(body, &request, *kind.request, JsonUtil::anyType);
    if (UpdateDefine::_IS_CRYPT_TEST_ && request.iscrypt) body = BodyCipher::Encrypt(body, mGSN, mSessionId);

    mCurSendPacket = exchange;
    SetWebState(eWebState::Send);
    const std::string head = isRepeat ? Format("{0}: {1}", RepeatOf, exchange->number) : "";
    // The call-back holds the exchange, which keeps it alive until the answer comes.
    call_ = Web::Send({.address = WEB_URI, .body = std::move(body), .head = head, .silentSeconds = ANSWERTIME},
        [this, exchange](const WebAnswer& answer) { Receive(exchange, answer); });
}

// ---- the answer ----

void WebPacket::Receive(const Exchange& exchange, const WebAnswer& answer)
{
    // Done for good and bad answers alike; GiveBack enters the exchange anew if it is to be tried
    // again.
    std::erase_if(mHeldUp, [&](const auto& held) { return held.expired() || held.lock() == exchange; });
    if (!answer.IsSuccess()) return OnFail(exchange, answer);
    SetWebState(eWebState::Receive);
    mResponseData = answer.text;
    const Json reply = UpdateDefine::_IS_CRYPT_TEST_ ? BodyCipher::Decrypt(answer.text, mSessionId) : ReadJson(answer.text);
    const std::string* pg = TextOf(reply, "pg");
    // The server may have done an earlier attempt. Only a readable answer tells, or else the next login.
    if (!pg && exchange->attempts > 1) return OnFail(exchange, answer);
    if (!pg) return OnError(exchange, WebErrCode::ERR_PARSE);
    // Has to stay below the checks of pg, which MakePacketTime dereferences unasked. Standing
    // above the check of the result, it also times answers that report an error.
    MakePacketTime(*exchange->request, reply);
    const std::string* result = TextOf(reply, "result");
    // This says only whether the server could handle the request. A refusal by the game's rules
    // comes with "success" and is found by `take` in the data.
    if (!result || *result != "success") return OnError(exchange, WebErrCode::ERR_ERROR);
    if (*pg != exchange->kind->name) return OnError(exchange, WebErrCode::ERR_NOT_WEBCALL);

    const auto record = exchange->kind->makeReply();
    const auto data = reply.find("data");
    // Without a data object the record stays as makeReply made it, and `take` still judges it.
    if (data != reply.end() && data->is_object()) JsonUtil::Fill(*data, record.get(), *exchange->kind->reply, JsonUtil::anyType);
    TakeReply(exchange, *record);
}

// The call-backs come last: they may send the next request at once.
void WebPacket::TakeReply(const Exchange& exchange, const recverror& reply)
{
    bool isGood = false;
    try
    {
        isGood = exchange->take(reply);
    }
    catch (...)
    {
        Engine::LogFailure(Owner(), std::current_exception());
        // An exception in `take` ends like an unreadable answer: the caller gets `error`, not
        // `fail`.
        return OnError(exchange, WebErrCode::ERR_PARSE);
    }
    ClearState();
    if (isGood) return exchange->succeed(reply);
    PacketCorrect(*exchange->kind, reply, exchange->fail);
    if (exchange->fail) exchange->fail(reply.result);
}

// Tells the server with the next request how long this one took, as the player felt it.
void WebPacket::MakePacketTime(const sendseq& request, const Json& reply)
{
    const std::string* spent = TextOf(reply, "proc_time");
    // In milliseconds: req_time 04.000 and an answer at 04.250 give 250. Where req_time is kept
    // over repeats, the failed attempts and the waits between them count too.
    const double took = Clock::UtcNow().SecondsSince(ToStringExtensions::TimeFromYYYYMMDDHHMMSSFFF(request.req_time)) * 1000;
    // Reset puts this into res_time of the next request.
    mPrevPacketTime = Format("{0},{1},{2},{3}", *TextOf(reply, "pg"), request.req_time, spent ? *spent : "0", took);
}

// ---- no good answer ----

void WebPacket::OnFail(const Exchange& exchange, const WebAnswer& answer)
{
    std::string detail = Format("{0}[{1}]", exchange->kind->name, mRetryCnt);
    if (!answer.error.empty()) detail += Format(" = {0} | {1}", answer.StatusName(), answer.error);
    // Counted before the call-back below, which stays silent until RETRYMAX is reached and then
    // shows the message. The detail above still names the count before this failure.
    mRetryCnt = std::min(mRetryCnt + 1, RETRYMAX);
    SetWebState(eWebState::Receive);
    OnErrorReturnCallBack(*exchange->kind, WebErrCode::ERR_INTERNALSERVERERROR, detail);
    GiveBack(exchange, WebErrCode::ERR_INTERNALSERVERERROR);
}

void WebPacket::OnError(const Exchange& exchange, const char* kind)
{
    mRetryCnt = RETRYMAX; // another try would bring the same
    OnErrorReturnCallBack(*exchange->kind, kind, mResponseData);
    GiveBack(exchange, kind);
}

void WebPacket::GiveBack(const Exchange& exchange, const char* kind)
{
    // Either the exchange is tried again or its caller hears of the error, not both at once.
    if (IsReSend())
    {
        // Has to come before Send, since SendLater posts only what it still finds in mHeldUp.
        mHeldUp.push_back(exchange);
        SetWebState(eWebState::None);
        return Send(exchange);
    }
    // Comes before the call-back, which may send the next request.
    ClearState();
    if (exchange->error) exchange->error(kind);
}
