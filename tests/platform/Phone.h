// A player with a phone: its services are the local ones, and the game server behind them is the real one, with a few rows of
// each table. The phone can be switched off at any moment.
#pragma once

#include "engine/objects/Scenes.h"
#include "net/WebPacket.h"
#include "platform/local/Behaviour.h"
#include "platform/local/EventLog.h"
#include "platform/studio/KRV_Helper.h"
#include "rules/DataGlobal.h"
#include "state/DataUserMgr.h"
#include "tests/support/GameTest.h"
#include "tools/player/ServerProcess.h"

class PhoneTest : public GameTest
{
protected:
    PhoneTest();
    ~PhoneTest() override;

    void Restart(); // as after a crash: nobody is told
    void Enter(const char* scene) { Scenes::Load(scene); }
    void Wait(double seconds) { Engine::Step(int(seconds * 60 + 0.5)); }
    void Press(std::string_view button); // on what the phone shows
    std::string Shown();                 // what the phone shows over the game; "" for nothing
    std::string SignIn(eKRVLogin kind);  // what came of it; for another service as Maren
    int Dia();                           // of the account, as the server has it

    KRV_Helper::CallBack Note(std::string name)
    {
        return [this, name](const std::string& text) { heard += name + ":" + text + " "; };
    }
    KRV_Helper::Done NoteDone(std::string name)
    {
        return [this, name](bool isGood) { heard += name + (isGood ? ":yes " : ":no "); };
    }
    std::string Take() { return std::exchange(heard, {}); }
    std::vector<std::string> Events(std::string_view service); // the names of what was reported since the last time

    KRV_Helper& helper() { return KRV_Helper::Instance(); }
    std::string heard;

private:
    void SwitchOn();
    std::unique_ptr<ServerProcess> server_;
};
