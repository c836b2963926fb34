// Ways to sign in, and what passes between the game, the publisher's platform and the other services while somebody does.
#pragma once

#include "base/Enums.h"

#include <functional>
#include <string>
#include <string_view>

enum class eKRVLogin
{
    none,
    guest,
    facebook,
    google,
    apple,
    playgames,
    gamecenter,
    max
};
ENUM_NAMES(eKRVLogin, none, guest, facebook, google, apple, playgames, gamecenter, max)

enum class eKRVLoginState
{
    none,
    snslogin,
    brasklogin,
    gamelogin,
    max
}; // at the other service, the publisher, the game server

// Texts that stand for an error of the platform, and the kinds of sign-in as the game server numbers them.
namespace KRVErrCode
{
constexpr char ERR_SUCCESS[] = "krvsuccess";
constexpr char ERR_ERROR[] = "krverror";
constexpr char ERR_FAIL[] = "krvfail";
constexpr char ERR_LOGIN[] = "krvlogin";
constexpr char ERR_SNSLOGIN[] = "krvsnslogin"; // at the other service: KRV_Helper::mSNSLoginError says more
constexpr char ERR_QXLOGIN[] = "krvqxlogin";   // at the publisher: KRV_Helper::mQXPlugLoginError says more
constexpr char ERR_INIT[] = "krvinit";
constexpr char ERR_CREDENTIAL[] = "krvcredential";
constexpr int ERR_NONE = -1;

constexpr char GUEST[] = "1";
constexpr char PLAYGAMES[] = "2";
constexpr char APPLE[] = "3";
constexpr char FACEBOOK[] = "4";

std::string Get_ErrCodeText(int code);
}

// How the player signed in last: the next start does the same without asking.
struct HelperInfo
{
    std::string logintype; // the name of an eKRVLogin

    eKRVLogin LOGINTYPE() const;
    std::string KRVTOSERVER() const;
    void SetKRVLogin(eKRVLogin kind) { logintype = NameOf(kind); }
    void Clear() { logintype.clear(); }
};

// Who signed in at another service, with what proves it to the game server.
struct LoginValue
{
    std::string userId, token, authCode;
};

// Those who wait for a sign-in at a service. It answers one of the two, once, and forgets both.
struct PendingLogin
{
    using Login = std::function<void(eKRVLogin kind, const LoginValue& value)>;
    using Fail = std::function<void(const std::string& error)>;
    Login login;
    Fail fail;

    void Succeed(eKRVLogin kind, const LoginValue& value);
    void Refuse(const std::string& error);
};
