// What the configuration host tells the game at every start: where its server is, which tables it wants, whether it is closed.
#pragma once

#include "base/Fields.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct Zorna_Config
{
    struct ccontent
    {
        std::string language; // its number
        std::string content;
        FIELDS(language, content)

        int LANGUAGE() const;
    };

    struct cinspect_info // the maintenance
    {
        std::string start_time; // a remark in brackets may follow
        std::string end_time;
        std::vector<ccontent> content;
        FIELDS(start_time, end_time, content)

        std::string STARTTIME() const; // as players read it, "2024-05-01 10:00"
        std::string ENDTIME() const;
    };

    std::string host, port;
    std::string api; // address of the game server
    std::string version, dq_version;
    std::string install;   // page of the store
    std::string tabledata; // JSON: the wanted version of each table, in the order in which they are loaded
    std::string inspect;
    std::string notice_image_url, notice_link;
    std::string notice_image_url_kr, notice_link_kr;
    std::string notice_image_url_cht, notice_link_cht;
    std::optional<cinspect_info> inspect_info;
    FIELDS(host, port, api, version, dq_version, install, tabledata, inspect, notice_image_url, notice_link, notice_image_url_kr,
        notice_link_kr, notice_image_url_cht, notice_link_cht, inspect_info)

    bool INSPECT() const; // whether the game is closed

    struct WantedTable
    {
        std::string name;
        int version;
    };
    std::vector<WantedTable> Tables() const; // those that the game has
};

// Which version plays where.
struct Zorna_DqVersion
{
    std::string version;    // in the stores
    std::string dq_version; // the first that plays on the test servers
    FIELDS(version, dq_version)
};

// The same, as the game server tells it.
struct recv_version
{
    std::string appversion, dqversion;
    FIELDS(appversion, dqversion)
};
