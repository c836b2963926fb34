// What the player is told when an exchange has failed, and where the game goes from there.
#include "net/WebPacket.h"
#include "base/Text.h"
#include "engine/objects/Scenes.h"
#include "foundation/GUtil.h"
#include "foundation/storage/JsonUtil.h"
#include "net/Screens.h"
#include "net/WebErrCode.h"
#include "net/WebErrorCode.h"
#include "net/WebPacket_Receive.h"
#include "platform/publisher/QXUtils.h"
#include "platform/studio/KRV_Helper.h"
#include "rules/packets/Saving.h"

#include <nlohmann/json.hpp>

#include <algorithm>

using eNotifyType = PopupNotify::eNotifyType;

namespace
{
constexpr int TextNoAnswer = 700047;

void QuitApp() { Engine::Quit(); }

// As much as a message has room for: a network that asks for a sign-in of its own sends a whole page in place of the answer.
std::string BeginningOf(std::string answer)
{
    size_t end = 0;
    for (int letters = 0; letters < 200 && end < answer.size(); letters++) NextCodePoint(answer, end);
    answer.resize(end);
    std::ranges::replace_if(
        answer, [](unsigned char sign) { return sign < ' '; }, ' '); // tabs would be boxes
    return answer;
}
}

void WebPacket::OnErrorReturnCallBack(const PacketKind& kind, std::string_view errortype, const std::string& error)
{
    if (errortype == WebErrCode::ERR_ERROR) return PacketError();
    if (errortype != WebErrCode::ERR_INTERNALSERVERERROR)
    {
        if (!mShownAnswer.expired()) return; // every ping may bring another one
        const char* what = errortype == WebErrCode::ERR_PARSE ? "packet parser error" : "packet webcall error";
        // The message keeps it, and takes it along in whatever way it goes.
        const auto answer = std::make_shared<std::string>(BeginningOf(VelmorPlus::QXUtils::WithoutSecrets(error)));
        mShownAnswer = answer;
        return Screens::ShowMessage({.values = {what}, .added = Format("\n{0}|{1}", kind.name, *answer)}, [answer] {});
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

void WebPacket::RoutineFailWebPacketPatch(std::function<void()> leaving)
{
    if (leaving) mLeaving = std::move(leaving);
    mMove.Stop();
    mMove = Start(MoveScene("Patch"));
}

void WebPacket::RoutineFailWebPacketLogin()
{
    mMove.Stop();
    mMove = Start(MoveScene("Login"));
}

Routine WebPacket::MoveScene(std::string scene)
{
    co_await Seconds(0.2);
    if (scene != "Login" && !mIsDisconnected)
    {
        const auto isSaved = std::make_shared<bool>(false);
        const auto go = [isSaved](const std::string&) { *isSaved = true; }; // whatever the server says
        Send_End(go, go, go);
        const auto isOver = [isSaved] { return *isSaved; };
        co_await UntilWithin(LASTSAVETIME, isOver);
    }
    if (const auto leaving = std::exchange(mLeaving, {})) leaving();
    if (Scenes::ActiveName() == scene) co_return;
    ResetDisconnect();
    WebPacket_Receive::ClearBattleScene();
    Scenes::Load(scene);
}
