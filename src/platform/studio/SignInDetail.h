// What the title and the profile add to their message about a failed sign-in, so that the player can tell the help desk.
#pragma once

#include <optional>
#include <string>

// For one of KRVErrCode's errors, such as "\n(TIMEOUT)" or the publisher's whole reply. None: this error gets no such message.
std::optional<std::string> SignInDetail(const std::string& error);
