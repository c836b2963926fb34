// A service on the phone with which the player can sign in. There are two, a social network and a games service. The player picks
// one of three made-up people, and stays signed in when the game starts again.
//
// Tests plan failures and delays (Behaviour.h) for the sign-ins, "network" and "games", and for the starts of the services,
// "networkStart" and "gamesStart". With a delay for "networkToken" or "gamesToken" the user is known before his token is.
#pragma once

#include "base/Fields.h"
#include "engine/objects/Component.h"

#include <functional>
#include <string>

class SignInService : public Component
{
public:
    static constexpr int TextNoNetwork = 250029;

    struct User
    {
        std::string id, name;
        std::string token, authCode; // what proves it to the game server
        FIELDS(id, name, token, authCode)
    };
    using Done = std::function<void(int error)>; // the text that tells the player why he isn't signed in; 0: he is

    static SignInService& Network();
    static SignInService& Games();

    // `covered` is called with false when the service covers the game, and with true when the game is shown again.
    void Start(std::function<void(bool isGood)> done, std::function<void(bool isGameShown)> covered);
    bool IsStarted() const { return isStarted_; }

    void SignIn(Done done); // asks the player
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
