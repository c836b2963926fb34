/*
 * Decides whether a sign-in is proven, by looking for its tokens in the ledger. Check needs a
 * platform token issued for the same key, and for any type but a guest a network token as well.
 * KeyOf settles which id belongs to the key.
 */
#include "server/SignIn.h"

#include <algorithm>

namespace
{
constexpr std::string_view Guest = "1";

bool IsTest(const signin& ask)
{
    return ask.member_type == Guest && ask.brasktoken == TestSignInToken && ask.access_token == TestSignInToken;
}
}

Proof Check(const signin& ask, const Realm& realm)
{
    // Stands before the test login too, so that one also needs an id to open an account with.
    if (KeyOf(ask).key.empty()) return Proof::NoPlatformToken;
    if (realm.settings.isTestLogin && IsTest(ask)) return Proof::Good;
    // The token must have been issued for the very key that opens the account.
    const bool isGuest = ask.member_type == Guest;
    const bool isPlatform = realm.ledger.Has([&](const Ledger::Line& line) {
        // An empty token must not match a line whose token is empty as well.
        if (ask.brasktoken.empty() || line.brasktoken != ask.brasktoken) return false;
        return isGuest ? line.kind == "guest" && line.member_id == ask.member_id
                       : line.kind == "social" && line.member_type == ask.member_type && line.user_id == ask.user_id;
    });
    if (!isPlatform) return Proof::NoPlatformToken;
    // This is a second search, so the network token may stand in another line than the platform
    // token.
    return isGuest || IsNetworkToken(ask.member_type, ask.user_id, ask.access_token, realm) ? Proof::Good : Proof::NoNetworkToken;
}

bool IsNetworkToken(std::string_view type, std::string_view user, std::string_view token, const Realm& realm)
{
    return realm.ledger.Has([&](const Ledger::Line& line) {
        return line.kind == "social" && line.member_type == type && line.user_id == user && line.access_token == token &&
            !token.empty();
    });
}

// For type "1" with guest "A" and user "B" the key is "1" and "A"; for type "2" it is "2" and "B".
SignInKey KeyOf(std::string_view type, std::string_view guest, std::string_view user)
{
    return {std::string(type), std::string(type == Guest ? guest : user)};
}

std::vector<std::string> LinkedTypes(const Account& account)
{
    std::vector<std::string> types;
    for (const SignInKey& link : account.links) types.push_back(link.type);
    return types;
}
