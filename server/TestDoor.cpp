/*
 * Carries out a test's orders. Do passes those for clock, dice and accounts straight to the server
 * and stores the others as faults by packet name. Take hands a fault out for a request that fits
 * and counts it down.
 */
#include "server/TestDoor.h"

#include "foundation/GUtil.h"

#include <nlohmann/json.hpp>

bool TestDoor::Do(const std::string& order)
{
    const Json json = ReadJson(order);
    if (!json.is_object()) return false;
    const auto number = [&json](const char* name) {
        return json.contains(name) && json[name].is_number() ? json[name].get<double>() : 0;
    };
    // The first key that fits decides, and the rest of the order is ignored: with both "clock" and
    // "seed", only the clock moves.
    if (json.contains("clock")) return server_.MoveClock(number("clock")), true;
    if (json.contains("seed")) return server_.SeedDice(uint64_t(number("seed"))), true;
    if (const auto time = DateTime::Read(json.value("time", ""))) return server_.HoldClock(*time), true;
    if (json.contains("set") && json.value("gsn", "") == "next") return server_.WriteIntoNext(json["set"]), true;
    if (json.contains("set")) return server_.Write(GUtil::StringToLong(json.value("gsn", "")), json["set"]);
    if (!json.contains("pg") || !json["pg"].is_string()) return false;

    Fault fault;
    if (json.contains("times")) fault.times = int(number("times"));
    fault.delay = int(number("delay"));
    fault.isLost = number("lose") != 0;
    fault.refusal = int(number("refuse"));
    if (json.contains("status")) fault.status = int(number("status"));
    if (json.contains("reply") && json["reply"].is_string()) fault.reply = json["reply"].get<std::string>();
    const std::lock_guard guard(lock_);
    // A new order for the same packet replaces the old one, with whatever times it had left.
    faults_[json["pg"].get<std::string>()] = fault;
    return true;
}

Fault TestDoor::Take(const std::string& request)
{
    const std::lock_guard guard(lock_);
    if (faults_.empty()) return {};
    const Json json = ReadJson(request);
    if (!json.is_object() || !json.contains("pg") || !json["pg"].is_string()) return {};
    auto found = faults_.find(json["pg"].get<std::string>());
    // An order for the packet's own name goes before "any", which is then not used up.
    if (found == faults_.end()) found = faults_.find("any");
    if (found == faults_.end()) return {};
    Fault fault = found->second;
    // Made only now, because the refusal repeats the pg of this request and confirms in its
    // session.
    if (fault.refusal != 0) fault.reply = server_.Refuse(json, fault.refusal);
    // With times at 4 the fourth request brings it to 0 and removes the order. The fault was
    // copied before, so it outlives the entry.
    if (--found->second.times <= 0) faults_.erase(found);
    return fault;
}
