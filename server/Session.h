// One login of a game. The game repeats a request whose answer it never got; the session knows what it has answered already,
// so that nothing counts twice.
#pragma once

#include "base/DateTime.h"
#include "base/Json.h"
#include "rules/packets/Packet.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// An answer that changed the account.
struct KeptAnswer
{
    std::string packet;
    int seq_no = 0; // of the last attempt that got this answer, like the next
    std::string req_time;
    std::string ask; // what makes the request the same one when it comes again
    std::string reply;
    int64_t spentGold = 0;
    bool isBoardChanged = false; // cards came to it or went

    // The game says which answer it got last. Of one that came just before another it never says so; but it asks again within a
    // minute for what it did not get, and in that time it pings so often. The clock would tell less: it may be changed, and the
    // game may sleep.
    int pingsUnheard = 6; // until it must have heard of this answer; 0: it has
    bool IsHeard() const { return pingsUnheard == 0; }
};

class Session
{
public:
    Session();

    const std::string& Id() const { return id_; }

    void Confirm(std::string_view res_time);                                    // by which the game names the answer it got last
    const KeptAnswer* Answered(const sendseq& request, const std::string& ask); // none when the request is a new one
    void Keep(KeptAnswer answer);
    void NoteChange(std::string_view req_time);

    // The game does not know yet of what the kept answers did: it still counts gold that is spent, and cards that are merged.
    int64_t UnheardSpending() const;
    bool IsBoardUnheard() const;

    // A report of the board or the clock that was overtaken on its way by a later change.
    bool IsOvertaken(const sendseq& report) const;

    static std::string WhatIsAsked(const Json& request); // without what differs from one attempt to the next

private:
    std::string id_;
    std::vector<KeptAnswer> answers_; // at most one of each packet
    DateTime lastChange_;             // by the game's clock
    std::string lastPing_;            // the req_time of the last one that the game has named
};
