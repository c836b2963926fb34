// The account: profile, settings, deletion, and other sign-ins that open it.
#include "rules/packets/Member.h"

#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/account/PlayerText.h"
#include "server/SignIn.h"
#include "server/account/Standing.h"
#include "server/packets/Packets.h"

#include <algorithm>

namespace
{
Reply MemberProfile(const member_profile&, Account& account)
{
    return Accept()
        .With("nickname", account.nickname)
        .With("create_date", account.created.Text("yyyy-MM-dd"))
        .With("login_cnt", account.login_cnt);
}

Reply MemberChangenick(const member_changenick& ask, Account& account)
{
    // Trimming serves only to catch names made of blanks; the name is stored as it was sent. The
    // length is limited in bytes, so a name in letters of several bytes can hold fewer of them.
    if (Trim(ask.nickname).empty() || !GUtil::IsStringWithLengthOfByte(ask.nickname, PlayerText::LongestName) ||
        DataGlobal::IsBannaedString(ask.nickname))
        return Refuse("member_changenick_filter_word").With("cur_diamond", account.dia);
    // A free change costs nothing. The flag is cleared only after a change succeeds, so a refused
    // name does not use it up.
    const int price = account.name_free ? 0 : DataGlobal::Base.change_nickname;
    if (price > account.dia) return Refuse("insufficientdia").With("cur_diamond", account.dia);

    account.dia -= price;
    account.nickname = ask.nickname;
    account.name_free = false;
    return Accept().With("cur_diamond", account.dia);
}

Reply MemberChangelanguage(const member_changelanguage& ask, Account& account)
{
    account.language = StringToInt(ask.language);
    return Accept();
}

Reply MemberChangeicon(const member_changeicon& ask, Account& account)
{
    // Passing through a number keeps the stored text numeric, and a negative value becomes "0".
    account.savedata.profileindex = std::to_string(std::max(0, StringToInt(ask.icon)));
    return Accept();
}

Reply MembershipSwitching(const membership_switching&, Account& account) { return Accept().With("gsn", account.gsn); }

Reply MemberLeave(const member_leave& ask, Account& account)
{
    const bool isWanted = StringToInt(ask.is_cancel) == 1; // the field is named after the opposite
    const bool isPending = account.leave_at != DateTime{};
    // A second request must not move the date of a deletion already pending, so it gets the
    // existing date back.
    if (isWanted && isPending) return Refuse("member_leave_already").With("is_cancel", true).With("unreg_dt", account.leave_at);

    // The empty date stands for no deletion pending. Cancelling when there is none is accepted and
    // changes nothing.
    account.leave_at = isWanted ? Clock::UtcNow().AddDays(Account::DaysToLeave) : DateTime{};
    return Accept().With("is_cancel", isWanted).With("unreg_dt", account.leave_at);
}

// Whose is this sign-in?
Reply MemberAccountcheck(const member_accountcheck& ask, Account& account, Realm& realm)
{
    // Sent to the client as numbers from 0 to 3, so the order must stay.
    enum
    {
        Nobody,
        Another,
        Blocked,
        Leaving
    };
    if (!IsNetworkToken(ask.member_type, ask.user_id, ask.access_token, realm)) return Refuse("member_accountcheck_snsfail");
    const Account* owner = realm.accounts.Find(KeyOf(ask.member_type, "", ask.user_id));
    // A sign-in that already opens this account is answered like one that is free, because linking
    // it takes nothing from anyone.
    if (!owner || owner->gsn == account.gsn) return Accept().With("result", Nobody).With("maxstage", 0);
    // A block outranks a pending deletion: an owner with both is reported as blocked.
    const int answer = owner->BlockNow() ? Blocked : owner->leave_at != DateTime{} ? Leaving : Another;
    return Accept().With("result", answer).With("maxstage", BestStage(*owner));
}

// Adds the sign-in unless the same type and key are there already, so linking twice leaves one
// entry.
void Link(Account& account, const SignInKey& signIn)
{
    const bool isLinked = std::any_of(account.links.begin(), account.links.end(),
        [&signIn](const SignInKey& link) { return link.type == signIn.type && link.key == signIn.key; });
    if (!isLinked) account.links.push_back(signIn);
}

Reply WithSession(Reply reply, const Account& account, const Session& session)
{
    return reply.With("gsn", account.gsn).With("sessionid", session.Id()).With("link_member_type", LinkedTypes(account));
}

Reply MemberAccountlinkage(const member_accountlinkage& ask, Account& account, Realm& realm)
{
    const Proof proof = Check(ask, realm);
    const Account* owner = realm.accounts.Find(KeyOf(ask));
    if (proof == Proof::NoPlatformToken) return Refuse("member_accountlinkage_braskfail");
    // A sign-in that opens another account is refused here; MemberAccountoverwrite is the packet
    // that settles such a case.
    if (proof == Proof::NoNetworkToken || (owner && owner->gsn != account.gsn)) return Refuse("member_accountlinkage_snsfail");

    Link(account, KeyOf(ask));
    // Throws if the account has no open session, so it counts on the request having come in
    // through one.
    return WithSession(Accept(), account, realm.sessions.at(account.gsn)).With("maxstage", BestStage(account));
}

// The sign-in belongs to another account: play on with that one, or keep this one and move the sign-in to it.
Reply MemberAccountoverwrite(const member_accountoverwrite& ask, Account& account, Realm& realm)
{
    constexpr int PlayOn = 2;
    const Proof proof = Check(ask, realm);
    if (proof == Proof::NoPlatformToken) return Refuse("member_accountoverwrite_braskfail");
    if (proof == Proof::NoNetworkToken) return Refuse("member_accountoverwrite_snsfail");

    const Account* owner = realm.accounts.Find(KeyOf(ask));
    // A sign-in that nobody owns is treated like the player's own: it is linked, and there is no
    // other account to change.
    const bool isOwn = !owner || owner->gsn == account.gsn;
    // Opens a session for the other account and sends its number and session id. The present
    // account stays as it is, and the sign-in does not move.
    if (StringToInt(ask.proc_type) == PlayOn && !isOwn) return WithSession(Accept(), *owner, realm.Open(*owner));
    Link(account, KeyOf(ask));
    if (!isOwn)
    {
        realm.accounts.Save(account); // first, since the sign-in must never belong to nobody
        // The stored account can only be read through the pointer, so the link is removed from a
        // copy that is then saved.
        Account other = *owner;
        // Type and key must both match, so the other account keeps its remaining sign-ins and can
        // still be opened with them.
        std::erase_if(
            other.links, [&ask](const SignInKey& link) { return link.type == ask.member_type && link.key == KeyOf(ask).key; });
        realm.accounts.Save(other);
    }
    return WithSession(Accept(), account, realm.sessions.at(account.gsn)).With("result", 1);
}
}

void AddMemberPackets(Packets& packets)
{
    packets.Add(MemberProfile);
    packets.Add(MemberChangenick);
    packets.Add(MemberChangelanguage);
    packets.Add(MemberChangeicon);
    packets.Add(MembershipSwitching);
    packets.Add(MemberLeave);
    packets.Add(MemberAccountcheck);
    packets.Add(MemberAccountlinkage);
    packets.Add(MemberAccountoverwrite);
}
