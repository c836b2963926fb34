// What the player is told when an exchange has failed, and where the game goes from there.
#include "net/WebPacket.h"
#include "engine/objects/Scenes.h"
#include "foundation/GUtil.h"
#include "foundation/storage/JsonUtil.h"
#include "net/Screens.h"
#include "net/SendPacket.h"
#include "net/WebErrCode.h"
#include "net/WebErrorCode.h"
#include "net/WebPacket_Receive.h"
#include "platform/studio/KRV_Helper.h"
#include "rules/packets/Saving.h"

#include <nlohmann/json.hpp>

using eNotifyType = PopupNotify::eNotifyType;

namespace
{
constexpr int TextNoAnswer = 700047;

void QuitApp() { Engine::Quit(); }

// Nobody may read the session in a picture of the screen.
std::string WithoutSession(std::string text)
{
    constexpr std::string_view key = "\"sessionid\"";
    for (size_t at = text.find(key); at != std::string::npos; at = text.find(key, at))
    {
        at = std::min(text.find('"', at + key.size()), text.size());
        text.erase(at, text.find('"', at + 1) - at);
    }
    return text;
}
}

void WebPacket::OnErrorReturnCallBack(const PacketKind& kind, std::string_view errortype, const std::string& error)
{
    if (errortype == WebErrCode::ERR_ERROR) return PacketError();
    if (errortype != WebErrCode::ERR_INTERNALSERVERERROR)
    {
        const char* what = errortype == WebErrCode::ERR_PARSE ? "packet parser error" : "packet webcall error";
        return Screens::ShowMessage({.values = {what}, .added = Format("\n{0}|{1}", kind.name, WithoutSession(error))});
    }
    if (mRetryCnt < RETRYMAX) return;

    const bool isPlaying = Scenes::ActiveName() == "Battle";
    if (!isPlaying && ++mLoginFailCnt >= LOGINFAILMAX)
        return Screens::ShowMessage({.text = TextNoAnswer, .values = {error}}, QuitApp);
    SetDisconnect();
    Screens::ShowMessage({.kind = eNotifyType::packetappretry, .text = TextNoAnswer, .values = {error}}, [this, isPlaying] {
        if (!isPlaying) KRV_Helper::Instance().ResetKRVLogin();
        RoutineFailWebPacketPatch();
    });
}

// The server could not handle the request at all.
void WebPacket::PacketError()
{
    const Json reply = ReadJson(mResponseData);
    failerror failure;
    if (reply.contains("data") && reply["data"].is_object()) JsonUtil::Parse(reply["data"], failure);
    ShowError(WebErrorCode::mLstWebErrorCode.FindKey(WebPacket_Receive::Result(failure.result)));
}

void WebPacket::ShowError(const WebErrorCode& row)
{
    if (row.StringID == 0) return;
    const std::vector<std::string> code = {std::to_string(row.ErrorCode)};
    if (!row.IsQuit && !row.IsStart) return Screens::ShowMessage({.text = row.StringID, .values = code});
    SetDisconnect();
    if (row.IsQuit) return Screens::ShowMessage({.text = row.StringID, .values = code}, QuitApp);
    Screens::ShowMessage(
        {.kind = eNotifyType::packetappretry, .text = row.StringID, .values = code}, [this] { RoutineFailWebPacketPatch(); });
}

void WebPacket::LeaveBlocked(const cblock& block)
{
    SetDisconnect();
    const auto leave = [this] {
        KRV_Helper::Instance().ResetKRVLogin();
        KRV_Helper::Instance().SetAutoLoginClear(); // else the next start leads here again, and nobody could play on this device
        RoutineFailWebPacketPatch();
    };
    const bool isForever = GUtil::StringToInt(block.period_type) == 0;
    if (isForever) Screens::ShowMessage({.text = 210178}, leave);
    else Screens::ShowMessage({.text = 210177, .values = {block.start_time, block.end_time}}, leave);
}

// ---- out of the scene ----

void WebPacket::RoutineFailWebPacketPatch() { Start(MoveScene("Patch")); }
void WebPacket::RoutineFailWebPacketLogin() { Start(MoveScene("Login")); }

Routine WebPacket::MoveScene(std::string scene)
{
    co_await Seconds(0.2);
    co_await Until([this] { return !IsSendPacket<game_saveall>(); }); // a second save beside it would answer nobody
    const auto move = [this, scene](const std::string&) {
        if (Scenes::ActiveName() == scene) return;
        ResetDisconnect();
        WebPacket_Receive::ClearBattleScene();
        Scenes::Load(scene);
    };
    if (scene == "Login" || mIsDisconnected) move("");
    else Send_End(move, move, move);
}
