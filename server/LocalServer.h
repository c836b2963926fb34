// The game server as one function: a request's text goes in, the reply's text comes out. Requests are handled one after another.
#pragma once

#include "base/Json.h"
#include "server/packets/Packets.h"

#include <mutex>
#include <string>

class LocalServer
{
public:
    // Reads the design tables from where JSONLoader finds them; std::runtime_error when an error has no code there.
    explicit LocalServer(ServerSettings settings);

    std::string Answer(const std::string& body, const std::string& repeatOf = ""); // of a repeat: the seq_no of the first attempt

    // For tests.
    bool Write(int64_t gsn, const Json& fields);       // into an account; false when there is no such one
    void WriteIntoNext(const Json& fields);            // into the account of the next request
    std::string Refuse(const Json& request, int code); // with that code; only what the request tells of earlier answers is used
    void MoveClock(double seconds);
    void HoldClock(DateTime time);
    void SeedDice(uint64_t seed);

private:
    bool WriteInto(int64_t gsn, const Json& fields);
    std::string AnswerPlayer(const PacketKind& kind, sendseq& ask, const Packets::Answerer& answerer, int number);

    std::mutex lock_; // every public operation holds it
    std::string fieldsForNext_;
    Packets packets_;
    Realm realm_;
};
