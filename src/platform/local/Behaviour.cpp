/*
 * Keeps a queue of planned behaviours for each service name, which Plan fills and Next empties one
 * request at a time, and brings answers to the main thread, either directly or after a routine has
 * waited in real time.
 */
#include "platform/local/Behaviour.h"

#include "base/Device.h"
#include "base/storage/Cipher.h"
#include "engine/Engine.h"

#include <deque>
#include <map>

namespace
{
std::map<std::string, std::deque<Behaviour>, std::less<>> plans;

// Its routines hold the answers that were planned to come late.
class AnsweringService : public Component
{
public:
    Routine Answer(float seconds, std::function<void()> answer)
    {
        co_await RealSeconds(seconds);
        Engine::CallOnMainThread(answer);
    }
};

AnsweringService& Service()
{
    // Made on first use and kept across scenes, so that a change of scene doesn't lose the waiting
    // answers.
    static Ref<AnsweringService> service;
    if (!service)
    {
        auto* object = new SceneObject("LocalPlatform");
        object->KeepAcrossScenes();
        service = object->Add<AnsweringService>();
    }
    return *service;
}
}

void LocalPlatform::Plan(std::string_view service, const Behaviour& behaviour, int times)
{
    auto& plan = plans[std::string(service)];
    // Appended at the end, so earlier plans are used first.
    plan.insert(plan.end(), size_t(times), behaviour);
}

Behaviour LocalPlatform::Next(std::string_view service)
{
    const auto found = plans.find(service);
    // A service without plans gets the default: success, at once, in one part.
    if (found == plans.end() || found->second.empty()) return {};
    const Behaviour next = found->second.front();
    found->second.pop_front();
    return next;
}

void LocalPlatform::ForgetPlans() { plans.clear(); }

void LocalPlatform::AnswerLater(float seconds, std::function<void()> answer)
{
    if (seconds > 0) Service().Start(Service().Answer(seconds, std::move(answer)));
    else Engine::CallOnMainThread(std::move(answer));
}

std::string LocalPlatform::PathOf(std::string_view file)
{
    const std::string& folder = Device::Current().dataFolder;
    return folder.empty() ? "" : folder + "/" + std::string(file);
}

std::string LocalPlatform::NewToken() { return ToHex(RandomBytes(16)); }
