// Who is signing in? The platform's ledger must know the tokens that the game shows.
#pragma once

#include "rules/packets/Login.h"
#include "server/Realm.h"

enum class Proof
{
    Good,
    NoPlatformToken,
    NoNetworkToken
};
Proof Check(const signin& ask, const Realm& realm);
bool IsNetworkToken(std::string_view type, std::string_view user, std::string_view token, const Realm& realm);
SignInKey KeyOf(std::string_view type, std::string_view guest, std::string_view user);
inline SignInKey KeyOf(const signin& ask) { return KeyOf(ask.member_type, ask.member_id, ask.user_id); }

std::vector<std::string> LinkedTypes(const Account& account);
