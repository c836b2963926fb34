// The cipher of what game and server say to each other, with the session id as its password. Only a build with
// UpdateDefine::_IS_CRYPT_TEST_ uses it.
#pragma once

#include "base/Json.h"

#include <string>
#include <string_view>

namespace BodyCipher
{
std::string Encrypt(std::string_view body, const std::string& gsn, std::string_view sessionId); // {"gsn": …, "data": …}
Json Decrypt(std::string_view decording, std::string_view sessionId); // a reply that names its packet was not enciphered
}
