// How a table travels: "12&", sixteen characters, and the enciphered JSON in Base64. Each table has a key of its own, made of
// the secret that game and packer share, the table's file name and its version.
#pragma once

#include <optional>
#include <string>
#include <string_view>

std::string EncipherTable(std::string_view json, std::string_view fileName, int version, std::string_view secret);
std::string EncipherTable(
    std::string_view json, std::string_view fileName, int version, std::string_view secret, std::string_view start);

std::string_view TableVersion(std::string_view enciphered); // as it is written; "" when there is none
std::optional<std::string> DecipherTable(std::string_view enciphered, std::string_view fileName, std::string_view secret);
