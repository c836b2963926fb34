// Signing in, and loading all that the server keeps of the player.
#pragma once

#include "foundation/GUtil.h"
#include "rules/packets/Rewards.h"
#include "rules/packets/Saving.h"

// The sign-in of this device: a guest's id, or a user of a social network or games service.
struct signin : sendseq
{
    static constexpr PacketNature nature{.needsNoConnection = true};

    std::string member_type; // 1 guest, 2 games service, 3 Apple, 4 social network
    std::string member_id;
    std::string user_id;
    std::string brasktoken;
    std::string access_token;
    std::string auth_code;

    FIELDS_OF(sendseq, member_type, member_id, user_id, brasktoken, access_token, auth_code)
};

// What a game without a platform shows in place of tokens. Only a server for tests lets it in.
inline constexpr const char* TestSignInUser = "test";
inline constexpr const char* TestSignInToken = "test-sign-i";

struct member_brasklogin : signin
{
};
struct recv_member_brasklogin : recverror
{
    std::string gsn;
    std::string sessionid;
    std::string member_status; // 1: the account is to be deleted at leave_time
    std::string leave_time;
    std::vector<std::string> link_member_type;
    std::optional<cblock> block;

    bool IsBlock() const { return block.has_value(); }
    bool IsLeave() const { return GUtil::StringToInt(member_status) == 1; }

    FIELDS_OF(recverror, gsn, sessionid, member_status, leave_time, link_member_type, block)
};

struct member_loginbrask : signin
{
};
struct recv_member_loginbrask : recverror
{
    std::string token;

    FIELDS_OF(recverror, token)
};

struct member_login : sendseq
{
    static constexpr PacketNature nature{.needsNoConnection = true};

    std::string member_type;
    std::string member_id;
    std::string access_token;
    std::string nickname;

    FIELDS_OF(sendseq, member_type, member_id, access_token, nickname)
};
struct recv_member_login : recverror
{
    std::string gsn;
    std::string sessionid;

    FIELDS_OF(recverror, gsn, sessionid)
};

struct game_loadall : sendseq
{
    static constexpr PacketNature nature{.needsNoConnection = true};
};
struct recv_game_loadall : recverror
{
    std::optional<SavedClock> savedata;
    std::optional<SavedFlags> savecheck;
    std::string freeimmediatecnt; // rushes used today
    std::string attendanceday;
    std::string isattendance;
    std::string curherotamingcnt;

    bool IsData() const { return savedata.has_value(); }
    bool IsCheck() const { return savecheck.has_value(); }

    FIELDS_OF(recverror, savedata, savecheck, freeimmediatecnt, attendanceday, isattendance, curherotamingcnt)
};

struct game_start : sendseq
{
    static constexpr PacketNature nature{.needsNoConnection = true, .isEachSent = true};

    std::string nowtime;

    FIELDS_OF(sendseq, nowtime)
};
struct recv_game_start : recverror
{
    struct stages
    {
        std::string current; // from 1
        std::string tribe;
        std::string maxhu;
        std::string maxfi;
        std::string maxan;
        std::string maxna;

        FIELDS(current, tribe, maxhu, maxfi, maxan, maxna)
    };
    struct assets
    {
        std::string gold;
        std::string diamond;
        std::string stonehu;
        std::string stonefi;
        std::string stonean;
        std::string stonena;
        std::string returnpoint;
        std::string vippoint;
        std::string refreshticket;
        std::string battlepoint;
        std::string catahu; // catacomb tickets of grades 1 to 4
        std::string catafi;
        std::string cataan;
        std::string catana;

        FIELDS(gold, diamond, stonehu, stonefi, stonean, stonena, returnpoint, vippoint, refreshticket, battlepoint, catahu,
            catafi, cataan, catana)
    };
    // What was earned while the game was closed.
    struct coff_reward
    {
        std::string start_stage;
        std::string last_stage;
        std::string last_repeat;
        std::string gold;
        std::string stonehu;
        std::string stonefi;
        std::string stonean;
        std::string stonena;
        std::string hero;  // a reward string
        std::string x2dia; // price of doubling it

        FIELDS(start_stage, last_stage, last_repeat, gold, stonehu, stonefi, stonean, stonena, hero, x2dia)
    };
    struct cspecial_hero
    {
        std::string iid;
        std::string tid;
        std::string lev;
        std::string num;

        FIELDS(iid, tid, lev, num)
    };

    std::optional<stages> stage;
    std::optional<assets> asset;
    std::vector<std::string> battle; // card ids of the lane, "0" for an empty slot
    std::vector<std::string> merge;  // card ids of the board, "0" for an empty slot
    std::vector<std::string> extra;  // cards that wait to come back to the board: "id=count"
    std::vector<std::string> tutorial_id_reward;
    std::string tutorial_id;
    std::string offline_second;
    std::string hero_card;
    std::string monthly;
    std::string monthly_time;
    std::vector<casset> monthly_reward;
    std::optional<coff_reward> off_reward;
    std::string nickname;
    std::string first_change_nickname; // 0: still free
    std::string first_join_gift;       // 1: taken
    std::vector<cnotice> notice;
    std::vector<cspecial_hero> special_hero;

    bool IsMonthlyReward() const { return !monthly_reward.empty(); }
    bool IsNotice() const { return !notice.empty(); }

    FIELDS_OF(recverror, stage, asset, battle, merge, extra, tutorial_id_reward, tutorial_id, offline_second, hero_card, monthly,
        monthly_time, monthly_reward, off_reward, nickname, first_change_nickname, first_join_gift, notice, special_hero)
};
