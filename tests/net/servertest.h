// A game without a screen that plays against the real server, with a few rows of each table.
#pragma once

#include "../server/smalltables.h"
#include "base/log.h"
#include "engine/engine.h"
#include "engine/scenes.h"
#include "net/screens.h"
#include "net/weberrorcode.h"
#include "net/webpacket.h"
#include "net/webpacket_receive.h"
#include "state/datausermgr.h"
#include "state/rules/dataglobal.h"
#include "tools/player/serverprocess.h"

#include <gmock/gmock.h>

class ServerTest : public testing::Test
{
protected:
    ServerTest();
    ~ServerTest() override;

    void SignIn();              // with the account of this test, new at first
    void Enter(const char* scene);
    void Play() { SignIn(), Enter("Battle"); }
    void Wait(double seconds);  // of game time
    void Order(std::string json); // to the server's test door, in single quotes
    void Set(const std::string& fields) { Order("{'gsn':'" + number_ + "','set':" + fields + "}"); } // of the account
    void Refuse(std::string packet, std::string error, std::string fields = ""); // the next request of that name
    int Code(std::string_view error) const;
    Json Account() const; // as the server has saved it

    WebPacket& packets() { return WebPacket::Instance(); }
    WebPacket::CallBack Note(std::string name) // a call-back that writes "name:result "
    {
        return [this, name](const std::string& result) { heard += name + ":" + result + " "; };
    }
    std::string Take() { return std::exchange(heard, {}); }

    struct Shown
    {
        Screens::Message message;
        std::function<void()> close;
    };
    std::vector<Shown> messages; // dialogs that nobody has closed yet
    std::string heard;
    std::string board = "0,0,0,0,0,0,0,0,0,0,0,0"; // the cards on it
    DataUserMgr& user = DataUserMgr::Instance();

private:
    std::string number_;
};
