// A request with everything that happens when it is answered. It lives until then: queued, sent, sent again after a failure.
#pragma once

#include "base/DateTime.h"
#include "rules/packets/Packet.h"

#include <functional>
#include <memory>
#include <string>

struct SendPacket
{
    const PacketKind* kind = nullptr;
    std::shared_ptr<sendseq> request;
    std::function<void()> fill; // writes its own fields; again each time it is sent

    std::function<bool(const recverror&)> take;    // applies the reply; false when it was refused
    std::function<void(const recverror&)> succeed; // what follows a good one
    std::function<void(const std::string&)> fail;  // what follows a refusal
    std::function<void(const std::string&)> error; // what follows when nothing usable came back

    DateTime mMakeTime = Clock::UtcNow();
    int attempts = 0;
    int32_t number = 0;               // of the first attempt: by it the server knows a repeat
    int32_t sequence = 0;             // of the last one
    bool isBrokenOff = false;         // its next attempts keep that number
    bool isOvertaken = false;         // another request went out between two of its attempts
    bool isWaitingForNetwork = false; // goes out as soon as there is one, even during a login

    std::string MakeString() const; // for a log: "SendPacket gift_box[7] = 2030-01-02 03:04:05.678"
};
