// A service that the player has on his phone and can sign in with: a social network and a games service. Here they know three
// made-up people; who is signed in stays so over restarts. Behaviours are planned by their names, "network" and "games", with
// "networkStart" and "gamesStart" for their start, and "networkToken" and "gamesToken" for a proof that comes after the user.
#pragma once

#include "base/Fields.h"
#include "engine/objects/Component.h"

#include <functional>
#include <string>

class SignInService : public Component
{
public:
    struct User
    {
        std::string id, name;
        std::string token, authCode; // what proves it to the game server
        FIELDS(id, name, token, authCode)
    };
    using Done = std::function<void(const std::string& error)>;

    static SignInService& Network();
    static SignInService& Games();

    // `covered` hears when the service covers the game, false, and when the game is shown again.
    void Start(std::function<void(bool isGood)> done, std::function<void(bool isGameShown)> covered);
    bool IsStarted() const { return isStarted_; }

    void SignIn(Done done); // asks the player; no error when he is signed in
    void SignOut();
    bool IsSignedIn() const { return !user_.id.empty(); }
    const User& GetUser() const { return user_; }

private:
    static SignInService& Get(Ref<SignInService>& service, const char* name, const char* memberType, int title);
    void Prove(const User& user);
    void Save() const;

    std::string name_, memberType_;
    int title_ = 0;
    bool isStarted_ = false;
    std::function<void(bool)> covered_;
    User user_;
};
