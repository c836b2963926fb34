// The account: profile, settings, deletion, and other sign-ins that open it.
#pragma once

#include "foundation/GUtil.h"
#include "rules/packets/Login.h"

struct member_profile : sendseq
{
};
struct recv_member_profile : recverror
{
    std::string nickname;
    std::string create_date;
    std::string login_cnt;

    FIELDS_OF(recverror, nickname, create_date, login_cnt)
};

struct member_changenick : sendseq
{
    std::string nickname;

    FIELDS_OF(sendseq, nickname)
};
struct recv_member_changenick : recverror
{
    std::string cur_diamond;

    FIELDS_OF(recverror, cur_diamond)
};

struct member_changelanguage : sendseq
{
    static constexpr PacketNature nature{.needsNoConnection = true, .isEachSent = true}; // the last one counts

    std::string language; // 10 English, 23 Korean, 41 Traditional Chinese

    FIELDS_OF(sendseq, language)
};
struct recv_member_changelanguage : recverror
{
};

struct member_changeicon : sendseq
{
    static constexpr PacketNature nature{.isEachSent = true}; // the last one counts

    std::string icon;

    FIELDS_OF(sendseq, icon)
};
struct recv_member_changeicon : recverror
{
};

struct membership_switching : sendseq
{
    std::string proc_type;
    std::string member_type;
    std::string member_id;

    FIELDS_OF(sendseq, proc_type, member_type, member_id)
};
struct recv_membership_switching : recverror
{
    std::string gsn;

    FIELDS_OF(recverror, gsn)
};

struct member_leave : sendseq
{
    static constexpr PacketNature nature{.needsNoConnection = true};

    std::string is_cancel; // 1 asks for the deletion, 0 takes that back

    FIELDS_OF(sendseq, is_cancel)
};
struct recv_member_leave : recverror
{
    std::string is_cancel; // 1: the deletion is pending
    std::string unreg_dt;

    bool IsLeaveProcess() const { return GUtil::StringToInt(is_cancel) == 1; }

    FIELDS_OF(recverror, is_cancel, unreg_dt)
};

// Whose is this sign-in? The result says it: 0 nobody's, 1 another account's, 2 a blocked one's, 3 one's to be deleted.
struct member_accountcheck : sendseq
{
    static constexpr PacketNature nature{.needsNoConnection = true};

    std::string member_type;
    std::string user_id;
    std::string access_token;
    std::string auth_code;

    FIELDS_OF(sendseq, member_type, user_id, access_token, auth_code)
};
struct recv_member_accountcheck : recverror
{
    std::string maxstage; // of that account

    FIELDS_OF(recverror, maxstage)
};

struct member_accountlinkage : signin
{
};
struct recv_member_accountlinkage : recverror
{
    std::string gsn;
    std::string sessionid;
    std::string maxstage;
    std::vector<std::string> link_member_type;

    FIELDS_OF(recverror, gsn, sessionid, maxstage, link_member_type)
};

struct member_accountoverwrite : signin
{
    std::string proc_type; // 2 play on with the sign-in's account, 3 keep this one and take the sign-in over

    FIELDS_OF(signin, proc_type)
};
struct recv_member_accountoverwrite : recverror
{
    std::string gsn;
    std::string sessionid;
    std::vector<std::string> link_member_type;

    FIELDS_OF(recverror, gsn, sessionid, link_member_type)
};
