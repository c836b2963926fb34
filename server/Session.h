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
    int number = 0;       // the seq_no of its first attempt, which all others name
    std::string req_time; // of the last one that got this answer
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

    void Confirm(std::string_view res_time);                        // by which the game names the answer it got last
    const KeptAnswer* Answered(const sendseq& request, int number); // none when the request is a new one
    void Keep(KeptAnswer answer);
    void NoteChange(std::string_view req_time);

    // The game does not know yet of what the kept answers did: it still counts gold that is spent, and cards that are merged.
    int64_t UnheardSpending() const;
    bool IsBoardUnheard() const;

    // A report of the board or the clock that was overtaken on its way by a later change.
    bool IsOvertaken(const sendseq& report) const;

private:
    std::string id_;
    std::vector<KeptAnswer> answers_; // the last one of each packet: the game never sends the next before it has that one
    DateTime lastChange_;             // by the game's clock
    std::string lastPing_;            // the req_time of the last one that the game has named
};
