#include "server/Session.h"

#include "base/storage/Cipher.h"
#include "foundation/GUtil.h"
#include "foundation/ToStringExtensions.h"

#include <nlohmann/json.hpp>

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
    const bool isNewPing = parts[0] == "game_ping" && std::exchange(lastPing_, std::string(parts[1])) != parts[1];
    for (KeptAnswer& answer : answers_)
    {
        const bool isNamed = parts[0] == answer.packet && parts[1] == answer.req_time;
        if (isNamed) answer.pingsUnheard = 0;
        else if (isNewPing && !answer.IsHeard()) answer.pingsUnheard--;
    }
}

// Each attempt has a number of its own, but for one that the game broke off. So an equal request is the same one while its
// answer was not heard, and later only with a number from before.
const KeptAnswer* Session::Answered(const sendseq& request, const std::string& ask)
{
    const int number = GUtil::StringToInt(request.seq_no);
    for (KeptAnswer& answer : answers_)
    {
        if (answer.packet != request.pg) continue;
        const bool isSame = answer.seq_no == number || (answer.ask == ask && (!answer.IsHeard() || number < answer.seq_no));
        if (isSame && !answer.IsHeard())
        {
            answer.seq_no = std::max(answer.seq_no, number);
            answer.req_time = request.req_time;
        }
        return isSame ? &answer : nullptr;
    }
    return nullptr;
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
    const double late = lastChange_.SecondsSince(ToStringExtensions::TimeFromYYYYMMDDHHMMSSFFF(report.req_time));
    return late > 0 && late <= SecondsOvertaken;
}

std::string Session::WhatIsAsked(const Json& request)
{
    Json own = request;
    for (const Field& field : FieldsOf<sendseq>()) own.erase(std::string(field.name));
    for (const std::string_view name : ofTheMoment) own.erase(std::string(name));
    return JsonText(own);
}
