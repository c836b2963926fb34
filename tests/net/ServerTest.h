// A game without a screen that plays against the real server, with a few rows of each table.
#pragma once

#include "engine/objects/Scenes.h"
#include "net/WebErrorCode.h"
#include "net/WebPacket.h"
#include "net/WebPacket_Receive.h"
#include "rules/DataGlobal.h"
#include "state/DataUserMgr.h"
#include "tests/support/GameTest.h"
#include "tests/support/SmallTables.h"
#include "tools/player/Game.h"

class ServerTest : public GameTest
{
protected:
    ServerTest();

    void SignIn(); // with the account of this test, new at first
    void Enter(const char* scene) { game_.Enter(scene); }
    void Play() { SignIn(), Enter("Battle"); }
    void Wait(double seconds) { game_.Wait(seconds); } // of game time
    void Order(const std::string& json);               // to the server's test door, in single quotes
    void Set(const std::string& fields) { Order("{'gsn':'" + number_ + "','set':" + fields + "}"); } // of the account
    void Answer(const std::string& packet, const std::string& text); // to the next request of that name
    void Refuse(const std::string& packet, const std::string& error, const std::string& fields = "");
    int Code(std::string_view error) const;
    Json Account() const { return game_.Account(); } // as the server has saved it

    WebPacket& packets() { return WebPacket::Instance(); }
    WebPacket::CallBack Note(std::string name) // a call-back that writes "name:result "
    {
        return [this, name](const std::string& result) { heard += name + ":" + result + " "; };
    }
    std::string Take() { return std::exchange(heard, {}); }

private:
    Game game_;
    std::string number_;

protected:
    std::vector<Game::Shown>& messages = game_.messages; // dialogs that nobody has closed yet
    std::string& board = game_.board;
    std::string heard;
    DataUserMgr& user = DataUserMgr::Instance();
};
