#include "platform/publisher/QXPlugController.h"

#include "base/Text.h"
#include "base/storage/Cipher.h"
#include "engine/Engine.h"
#include "platform/publisher/QXUtils.h"

#include <nlohmann/json.hpp>

#include <algorithm>

using namespace VelmorPlus;

COMPONENTS(QXPlugController)

namespace
{
Ref<QXPlugController> instance;

// Takes the text before the next "|" away from the front; nothing when there is none.
std::optional<std::string> TakePiece(std::string_view& message)
{
    const size_t end = message.find('|');
    if (end == std::string_view::npos) return std::nullopt;
    const std::string piece(message.substr(0, end));
    message.remove_prefix(end + 1);
    return piece;
}

std::string NewId() // 36 characters, as the platform expects them
{
    std::string id = ToHex(RandomBytes(16));
    for (const size_t place : {8, 13, 18, 23}) id.insert(place, "-");
    return id;
}

void RefuseMessage(const std::string& msg, const char* fault)
{
    QXUtils::LogError("QXListener parse error. source:" + QXUtils::WithoutSecrets(msg) + ",e:" + fault);
}
}

// ---- listeners ----

void QXEvent::Subscribe(Component& listener, QXEventHandler::OnListener call)
{
    listeners_.emplace_back(&listener, std::move(call));
}

void QXEvent::Unsubscribe(const Component& listener)
{
    const auto last =
        std::find_if(listeners_.rbegin(), listeners_.rend(), [&](const auto& entry) { return entry.first.Get() == &listener; });
    if (last != listeners_.rend()) listeners_.erase(std::next(last).base());
}

bool QXEvent::IsHeard() const
{
    return std::any_of(listeners_.begin(), listeners_.end(), [](const auto& entry) { return bool(entry.first); });
}

void QXEvent::Raise(const std::string& param) const
{
    for (const auto& [listener, call] : std::vector(listeners_))
        if (listener) call(param);
}

// ---- life ----

QXPlugController& QXPlugController::Instance()
{
    if (instance) return *instance;
    SceneObject* object = Engine::Find(Constants::VELMORPLUS_OBJECT);
    if (!object) object = new SceneObject(Constants::VELMORPLUS_OBJECT);
    instance = object->GetOrAdd<QXPlugController>();
    object->KeepAcrossScenes();
    instance->SetFacade(QXFacade::Make());
    return *instance;
}

void QXPlugController::SetFacade(std::unique_ptr<QXFacade> facade)
{
    qxFacade = std::move(facade);
    qxFacade->Call("initialize", Json::array());
}

// ---- answers ----

std::string QXPlugController::registerCallback(const Handler& handler)
{
    if (!handler) return "";
    const std::string id = NewId();
    handlerMap.emplace(id, *handler);
    return id;
}

void QXPlugController::invokeCallback(std::string_view method, const std::string& param, const Handler& handler)
{
    if (!handler) return;
    const bool isFailure = method.find("Fail") != std::string_view::npos;
    const auto called = isFailure ? handler->Fail : handler->Success; // a copy: the call may replace the handler
    if (called) called(param);
}

void QXPlugController::OnEvent(const std::string& msg)
{
    std::string_view rest = msg;
    const auto id = TakePiece(rest), method = TakePiece(rest);
    if (!id || !method) return RefuseMessage(msg, "it has no id or no method");

    if (const auto waiting = handlerMap.extract(*id)) return invokeCallback(*method, std::string(rest), waiting.mapped());
    QXUtils::LogWarning("Unregistered callback handler: " + *method);
    if (*id == "main") HearMain(*method, std::string(rest));
}

void QXPlugController::HearMain(const std::string& method, const std::string& param)
{
    const struct
    {
        std::string_view name;
        const Handler& handler;
    } answers[] = {{"onLogin", OnLogin}, {"onLogout", OnLogout}, {"onPurchase", OnPurchase},
        {"onRestoreCompletedPurchases", OnRestoreCompletedPurchases}, {"onRestoreCompleted", OnRestoreCompleted},
        {"onPriceLocalization", OnPriceLocalization}, {"onRequest", OnRequest},
        {"onCheckPublisherPolicy", OnCheckPublisherPolicy}, {"onConflict", OnConflict}};
    const struct
    {
        std::string_view name;
        const QXEvent& event;
    } events[] = {{"onViewClose", OnViewClose}, {"onViewError", OnViewError}, {"onRetryPurchase", OnRetryPurchase},
        {"onUnfinishPurchaseCount", OnUnfinishPurchaseCount}, {"onRetryUnfinishedPurchaseStart", OnRetryUnfinishedPurchaseStart},
        {"onRetryUnfinishedPurchaseEnd", OnRetryUnfinishedPurchaseEnd}, {"onReceiveNotification", OnReceiveNotification},
        {"onPromotion", OnPromotion}, {"onPromotionFail", OnPromotionFail}, {"onForceClose", OnForceClose},
        {"onInspection", OnInspection}, {"onFinishPurchase", OnFinishPurchase}};

    for (const auto& [name, event] : events)
        if (method == name) return event.Raise(param);
    for (const auto& [name, handler] : answers)
    {
        if (method != name && method != std::string(name) + "Fail") continue;
        if (name != "onPurchase" || handler || !OnRetryPurchase.IsHeard()) return invokeCallback(method, param, handler);
        QXUtils::LogWarning("call OnRetryPurchase for iOS. param:" + QXUtils::WithoutSecrets(param));
        return OnRetryPurchase.Raise(param);
    }
    QXUtils::Log("Callback handler method : " + method);
}

void QXPlugController::OnEvent2(const std::string& msg)
{
    std::string_view rest = msg;
    const auto id = TakePiece(rest), method = TakePiece(rest), number = TakePiece(rest), count = TakePiece(rest);
    const auto part = ReadInt(number.value_or("")), partCount = ReadInt(count.value_or(""));
    if (!part || !partCount) return RefuseMessage(msg, "it is no numbered part");
    QXUtils::Log(Format(
        "OnEvent2 Msg : {0}, part {1} of {2}", *method, *part, *partCount)); // a piece of an answer may begin within a secret

    const std::string key = *id + *method;
    auto& parts = splitMsgsMap[key];
    if (!parts.try_emplace(*part - 1, rest).second) return RefuseMessage(*id + "|" + *method, "this part was there already");
    if (parts.size() != size_t(*partCount)) return;

    std::string whole = *id + "|" + *method + "|";
    for (const auto& [place, piece] : parts)
        if (place >= 0 && place < *partCount) whole += piece;
    splitMsgsMap.erase(key);
    OnEvent(whole);
}
