// The ciphers of downloaded design tables. What can't be enciphered or deciphered gives the empty text.
#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace AESENC::AES
{
constexpr char ERR_ENCRYPT[] = "encrypt", ERR_DECRYPT[] = "decrypt"; // what `errorclallback` is told
using ErrorCallback = std::function<void(const std::string&)>;

std::string Md5Sum(std::string_view strToEncrypt); // 32 lower-case hexadecimal digits

// The part before the first `find`; `rest` gets the part behind it. All of it goes to `rest` when `find` is absent or first.
std::string CharDivString(std::string_view data, char find, std::string& rest);
std::string ByteSubstring(std::string_view data, int size, std::string& rest);

// Keys of 16, 24 or 32 characters, start values of 16, the enciphered text in Base64. For the 256 forms an empty start
// value means zeros.
std::string AESDecrypt(std::string_view input, std::string_view key, std::string_view iv);
std::string AESEncrypt256(
    std::string_view Input, std::string_view key, std::string_view initializevector, const ErrorCallback& errorclallback = {});
std::string AESDecrypt256(
    std::string_view Input, std::string_view key, std::string_view initializevector, const ErrorCallback& errorclallback = {});

// With a key made from a password of any length.
std::string AESEncrypt128(std::string_view Input, std::string_view key, const ErrorCallback& errorclallback = {});
std::string AESDecrypt128(std::string_view Input, std::string_view key, const ErrorCallback& errorclallback = {});
}
