// Daily quests, achievements and attendance.
#pragma once

#include "rules/packets/Rewards.h"

// Defines the packets for attendance, daily quests and achievements. Each of the three has a
// request that reads its state and one that claims a reward. Quest progress can also be saved,
// both kinds at once through quest_save or one kind at a time. Claims are answered with a
// recvreward, reading and saving with a recverror and a few texts. Claims for attendance and daily
// quests are bound to their day, those for achievements are not.
struct attendance_day : sendseq
{
};
struct recv_attendance_day : recverror
{
    std::string day;    // from 1
    std::string status; // 1: taken today

    FIELDS_OF(recverror, day, status)
};

struct attendance_reward : sendseq
{
    static constexpr PacketNature nature{.isOfItsDay = true};

    std::string day;
    std::string gold;
    std::string nowtime;

    FIELDS_OF(sendseq, day, gold, nowtime)
};
struct recv_attendance_reward : recvreward
{
    std::string day;

    FIELDS_OF(recvreward, day)
};

struct quest_dailyreward : sendseq
{
    static constexpr PacketNature nature{.isOfItsDay = true};

    std::string name;
    std::string cnt;
    std::string gold;
    std::string nowtime;

    FIELDS_OF(sendseq, name, cnt, gold, nowtime)
};
// Adds nothing to recvreward but has to exist: KIND in Packet.cpp forms the reply's type by
// putting recv_ before the packet's name.
struct recv_quest_dailyreward : recvreward
{
};

struct quest_achivereward : sendseq
{
    std::string category;
    std::string curreward; // the tier wanted, from 1
    std::string curcnt;
    std::string gold;
    std::string nowtime;

    FIELDS_OF(sendseq, category, curreward, curcnt, gold, nowtime)
};
struct recv_quest_achivereward : recvreward
{
};

// Progress texts: "name=count=claimed,..."
struct quest_list : sendseq
{
    // Only this request sets the flag here; quest_dailylist and quest_achivelist read progress too
    // but keep the default, false.
    static constexpr PacketNature nature{.needsNoConnection = true};
};
struct recv_quest_list : recverror
{
    std::string daily;
    std::string achive;

    FIELDS_OF(recverror, daily, achive)
};

struct quest_dailylist : sendseq
{
};
struct recv_quest_dailylist : recverror
{
    std::string progress;

    FIELDS_OF(recverror, progress)
};

struct quest_achivelist : sendseq
{
};
struct recv_quest_achivelist : recverror
{
    std::string progress;

    FIELDS_OF(recverror, progress)
};

struct quest_save : sendseq
{
    std::string daily;
    std::string achive;

    FIELDS_OF(sendseq, daily, achive)
};
struct recv_quest_save : recverror
{
    std::string daily;
    std::string achive;

    FIELDS_OF(recverror, daily, achive)
};

struct quest_dailysave : sendseq
{
    std::string save;

    FIELDS_OF(sendseq, save)
};
struct recv_quest_dailysave : recverror
{
    std::string fail;

    FIELDS_OF(recverror, fail)
};

struct quest_achivesave : sendseq
{
    std::string save;

    FIELDS_OF(sendseq, save)
};
struct recv_quest_achivesave : recverror
{
    std::string fail;

    FIELDS_OF(recverror, fail)
};
