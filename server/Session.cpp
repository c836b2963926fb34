/*
 * Remembers the answers of one login that changed the account, and how much of them the game has
 * heard. Keep stores an answer, Answered finds it for a repeat, and Confirm marks it as heard, by
 * name or after enough pings. The other methods tell how far the game's picture lags behind.
 */
#include "server/Session.h"

#include "base/storage/Cipher.h"
#include "foundation/GUtil.h"
#include "foundation/ToStringExtensions.h"

#include <algorithm>
#include <utility>

namespace
{
constexpr double SecondsOvertaken = 30;
}

Session::Session() : id_(ToHex(RandomBytes(16))) {}

void Session::Confirm(std::string_view res_time)
{
    const auto parts = Split(res_time, ',');
    if (parts.size() < 2) return;
    // Several requests may name the same ping, so it counts only when it differs from the last
    // one. Six different pings bring pingsUnheard from 6 to 0.
    const bool isNewPing = parts[0] == "game_ping" && std::exchange(lastPing_, std::string(parts[1])) != parts[1];
    for (KeptAnswer& answer : answers_)
    {
        const bool isNamed = parts[0] == answer.packet && parts[1] == answer.req_time;
        if (isNamed) answer.pingsUnheard = 0;
        else if (isNewPing && !answer.IsHeard()) answer.pingsUnheard--;
    }
}

// An attempt that the game gave up may arrive after the next request of its kind; by then its repeat has been answered.
const KeptAnswer* Session::Answered(const sendseq& request, int number)
{
    // With an answer kept under 9, the numbers 9 and 7 get that answer, while 10 is a new request.
    const auto given = std::ranges::find_if(
        answers_, [&](const KeptAnswer& answer) { return answer.packet == request.pg && number <= answer.number; });
    if (given == answers_.end()) return nullptr;
    // The game will name the attempt that brought the answer, so Confirm has to look for this
    // newer time.
    if (!given->IsHeard()) given->req_time = request.req_time;
    return &*given;
}

void Session::Keep(KeptAnswer answer)
{
    NoteChange(answer.req_time);
    std::erase_if(answers_, [&answer](const KeptAnswer& other) { return other.packet == answer.packet; });
    answers_.push_back(std::move(answer));
}

void Session::NoteChange(std::string_view req_time)
{
    lastChange_ = std::max(lastChange_, ToStringExtensions::TimeFromYYYYMMDDHHMMSSFFF(req_time));
}

int64_t Session::UnheardSpending() const
{
    int64_t spent = 0;
    for (const KeptAnswer& answer : answers_)
        if (!answer.IsHeard()) spent += answer.spentGold;
    return spent;
}

bool Session::IsBoardUnheard() const
{
    return std::any_of(
        answers_.begin(), answers_.end(), [](const KeptAnswer& answer) { return answer.isBoardChanged && !answer.IsHeard(); });
}

bool Session::IsOvertaken(const sendseq& report) const
{
    // Both times are the game's own. A change 5 seconds after the report overtakes it; one at the
    // same moment or 31 seconds later does not.
    const double late = lastChange_.SecondsSince(ToStringExtensions::TimeFromYYYYMMDDHHMMSSFFF(report.req_time));
    return late > 0 && late <= SecondsOvertaken;
}
