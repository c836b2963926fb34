// The mailbox.
#include "rules/packets/Mail.h"

#include "server/account/Rights.h"
#include "server/packets/Packets.h"

#include <algorithm>

namespace
{
constexpr size_t PageLength = 20;
// The state is sent to the client as a number, 0 or 1, so the order of these names is part of the
// protocol.
enum
{
    Waiting,
    Claimed
};

// Mail whose time runs out at this very moment already counts as expired.
bool IsExpired(const Mail& mail) { return mail.expire <= Clock::UtcNow(); }

// Newest first.
Reply PostList(const post_list& ask, Account& account)
{
    // Type 0 asks for the first page, so no mail is too new. Otherwise the page goes on below the
    // given number: 41 continues with 40 or lower.
    const int before = StringToInt(ask.type) == 0 ? INT32_MAX : StringToInt(ask.seq);
    const DateTime now = Clock::UtcNow();
    std::vector<recv_post_list::cpost> page;
    bool isMore = false;
    for (auto mail = account.mail.rbegin(); mail != account.mail.rend() && !isMore; ++mail)
    {
        if (mail->seq >= before || IsExpired(*mail)) continue;
        // A mail that fits when the page already holds 20 is not added. It only proves that there
        // is more, and it ends the loop.
        isMore = page.size() == PageLength;
        if (!isMore)
            page.push_back({std::to_string(mail->seq), std::to_string(mail->state), mail->title, mail->contents,
                std::to_string(mail->item_type), mail->item, std::to_string(mail->category_id),
                std::to_string(int64_t(now.SecondsSince(mail->sent))), std::to_string(int64_t(mail->expire.SecondsSince(now)))});
    }
    // Marks everything up to the newest mail as listed, even if this page did not show it all.
    account.mail_listed = account.mail_seq;
    return Accept().With("result", isMore).With("post", page);
}

Reply PostRead(const post_read& ask, Account& account)
{
    const int seq = StringToInt(ask.seq);
    const auto mail =
        std::find_if(account.mail.begin(), account.mail.end(), [seq](const Mail& other) { return other.seq == seq; });
    if (mail == account.mail.end()) return Refuse("post_read_no");
    if (IsExpired(*mail)) return Refuse("post_read_expire");
    // Keeps a reward from being paid twice when the request is repeated.
    if (mail->state == Claimed) return Refuse("post_read_already");

    mail->state = Claimed;
    Payout paid(account);
    paid.Add(mail->item);
    // Built after the payout, so the totals already include the reward.
    return WithPass(Accept(), account)
        .With("seq", seq)
        .With("monthly", IsMonthly(account))
        .With("cur_battlepoint", account.battle_point)
        .With(paid);
}

Reply PostReadall(const post_readall&, Account& account)
{
    // One payout gathers the rewards of all mails, so the reply carries them together. Claimed and
    // expired mails are passed over; with none left, the request is still accepted.
    Payout paid(account);
    for (Mail& mail : account.mail)
    {
        if (mail.state == Claimed || IsExpired(mail)) continue;
        mail.state = Claimed;
        paid.Add(mail.item);
    }
    return WithPass(Accept(), account)
        .With("monthly", IsMonthly(account))
        .With("battle_point", account.battle_point)
        .With("cur_battlepoint", account.battle_point)
        .With(paid);
}

// Mail that was not claimed stays, or its reward would be lost.
Reply PostDelall(const post_delall&, Account& account)
{
    std::erase_if(account.mail, [](const Mail& mail) { return mail.state == Claimed || IsExpired(mail); });
    return Accept();
}
}

void AddMailPackets(Packets& packets)
{
    packets.Add(PostList);
    packets.Add(PostRead);
    packets.Add(PostReadall);
    packets.Add(PostDelall);
}
