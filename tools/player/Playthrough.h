// Plays day after day without a screen: one deed after the other, each an exchange with the server. After each deed the game and
// the server must agree on what the player owns. On a bad line answers get lost or come late, and requests never reach the
// server.
#pragma once

#include "net/WebPacket.h"
#include "tools/player/Game.h"

#include <optional>
#include <random>
#include <set>

class Playthrough
{
public:
    Playthrough(const std::string& contentFolder, const std::string& userFolder, uint32_t seed, bool isLineBad);

    void PlayDay();                    // the next one
    Json Goods() const;                // all that the server keeps of the player, without times
    std::vector<std::string> problems; // "day 2, hero_levelup: ..."
    std::set<std::string> sent;        // packets that were accepted
    int troubles = 0;

private:
    using CallBack = WebPacket::CallBack;
    using Send = std::function<void(CallBack success, CallBack fail, CallBack error)>;

    // Sends a packet; true when it was accepted. `then` does what the screen that sends it does on success, before the board's
    // next report.
    bool Exchange(std::string_view packet, const Send& send, const std::function<void()>& then = {});
    template<class Method, class... Arguments> bool Do(std::string_view packet, Method method, Arguments... arguments)
    {
        return DoThen({}, packet, method, arguments...);
    }
    template<class Method, class... Arguments>
    bool DoThen(const std::function<void()>& then, std::string_view packet, Method method, Arguments... arguments)
    {
        const auto send = [=](CallBack success, CallBack fail, CallBack error) {
            (WebPacket::Instance().*method)(arguments..., success, fail, error);
        };
        return Exchange(packet, send, then);
    }
    void Disturb(std::string_view packet);
    void CheckGoods(); // after the last deed
    void Say(std::string_view packet, const std::string& problem);

    // A day, by subject.
    void SignIn();
    void MakeRich();
    void EnterBattle();
    void PlayHeroes();
    void PlayBoard();
    void PlayStages();
    void PlayGifts();
    std::string Pay(int product); // the token that proves it
    void PlayShop();
    void PlayMail();
    void PlayExplorations();
    void PlayCatacomb();
    void PlayRaid();
    void PlayAccount();
    void LinkSignIn();
    void PlayOverMidnight();
    void Leave();
    void Settle();               // until nothing is under way
    void SetTime(DateTime time); // of game and server

    ServerProcess server_;
    Game game_;
    std::mt19937 seeds_, line_;
    bool isLineBad_;
    int day_ = 0, payments_ = 0;
    std::string lastPacket_;
};
