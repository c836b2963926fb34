// One login of a game. The game repeats a request whose answer it never got; the session knows what it has answered already,
// so that nothing counts twice.
#pragma once

#include "base/DateTime.h"
#include "rules/packets/Packet.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// An answer that changed the account.
struct KeptAnswer
{
    std::string packet;
    int number = 0;       // the seq_no of the request's first attempt; repeats name it
    std::string req_time; // of the last attempt that got this answer
    std::string reply;
    int64_t spentGold = 0;
    bool isBoardChanged = false; // cards came to the board or went

    // A request names only the answer that the game got last, so an answer just before that one is never named. It counts as
    // heard after a minute of pings, since the game would have repeated its request by then. Seconds would prove less: clocks are
    // changed, and the game may sleep.
    int pingsUnheard = 6; // pings until this answer counts as heard
    bool IsHeard() const { return pingsUnheard == 0; }
};

class Session
{
public:
    Session();

    const std::string& Id() const { return id_; }

    void Confirm(std::string_view res_time);                        // by which the game names the answer it got last
    const KeptAnswer* Answered(const sendseq& request, int number); // none when the request is a new one
    void Keep(KeptAnswer answer);
    void NoteChange(std::string_view req_time);

    // Until the game has heard an answer, it still counts the gold that was spent and the cards that were merged.
    int64_t UnheardSpending() const;
    bool IsBoardUnheard() const;

    // A report of the board or the clock that was overtaken on its way by a later change.
    bool IsOvertaken(const sendseq& report) const;

private:
    std::string id_;
    std::vector<KeptAnswer> answers_; // one for each packet: before the game has it, no other request of the kind is sent
    DateTime lastChange_;             // by the game's clock
    std::string lastPing_;            // the req_time of the last one that the game has named
};
