// What the game and its server say to each other: for each kind of packet a request and its reply. Both are plain
// records of texts, since every value travels as text; the game and the local server share them.
#pragma once

#include "base/Fields.h"
#include "base/TypeName.h"

#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// How a kind of packet is handled. A request that differs from the usual one says so in its record:
//
//     static constexpr PacketNature nature{.isReport = true};
struct PacketNature
{
    bool needsNoConnection = false; // loads the player's state, or belongs to a sign-in; it brings a lost connection back
    bool isEachSent = false;        // also while another one is under way: it is no second tap
    bool isReport = false;          // tells how things stand: the server takes every attempt as a new one
    bool keepsTimes = false;        // tells the time of its call, also when it is sent later
    bool isMoneyAnimated = false;   // its screen counts the player's money up by itself

    // Asks for something that ends with the day, such as a daily reward. While the game still shows yesterday it is not sent, and
    // `req_time` stays the time of its call, since midnight may pass before the server reads it.
    bool isOfItsDay = false;
};

// The head of a request that repeats one: the seq_no of its first attempt. The server has seen that one, perhaps.
inline constexpr char RepeatOf[] = "Repeat-Of";

// Every request derives from this one and is named like its packet.
struct sendseq
{
    static constexpr PacketNature nature{};

    std::string pg; // the packet's name
    std::string gsn = "0";
    std::string sessionid = "0";
    std::string seq_no;
    std::string req_time;
    std::string res_time; // how the exchange before went

    // These never travel.
    bool iscancel = false; // gives way to a request that is more important, and is sent again later
    bool iscrypt = false;

    FIELDS(pg, gsn, sessionid, seq_no, req_time, res_time)
};

// Every reply derives from this one and is named "recv_" and its packet.
struct recverror
{
    std::string result; // "" or up to 10: done; above: refused, by the code of a row of error_code
    std::string proc_time;

    FIELDS(result, proc_time)
};

// What comes instead of a reply when the server could not even read the request.
struct failerror
{
    std::string result;
    std::string error_msg;

    FIELDS(result, error_msg)
};

struct PacketKind
{
    std::string_view name;
    PacketNature nature;
    const FieldList* request;
    const FieldList* reply;
    std::shared_ptr<sendseq> (*makeRequest)(); // bears the packet's name
    std::shared_ptr<recverror> (*makeReply)();
};

const std::vector<PacketKind>& PacketKinds();
const PacketKind* FindPacketKind(std::string_view name);
const PacketKind* FindPacketKind(const FieldList& request);

// The kind of a request's type: KindOf<hero_levelup>().name
template<class Request> const PacketKind& KindOf()
{
    static const PacketKind* kind = FindPacketKind(FieldsOf<Request>());
    if (!kind) throw std::logic_error(std::string(TypeName<Request>()) + " is not in the list of Packet.cpp");
    return *kind;
}
