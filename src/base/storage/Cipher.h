// Digests, Base64 and AES for those who store or send something enciphered. Bytes are kept in std::string.
#pragma once

#include <optional>
#include <string>
#include <string_view>

std::string Md5(std::string_view bytes); // 16 bytes
std::string RandomBytes(size_t count);   // fit for keys and session ids

std::string ToHex(std::string_view bytes);                   // two lower-case digits a byte
std::optional<std::string> FromHex(std::string_view digits); // a last single digit is left out

std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);

// A key for a cipher out of a password that a person or a setting gives.
std::string KeyFromPassword(std::string_view password, std::string_view salt, int rounds, size_t length); // PBKDF2, HMAC-SHA-1

// AES with blocks of 16 bytes, each mixed with the one before. Nothing when the key has not 16, 24 or 32 bytes, the start
// value not 16, or the data does not fit. With padding, data of any length is allowed and the result tells its length.
std::optional<std::string> AesEncipher(
    std::string_view bytes, std::string_view key, std::string_view start, bool isPadded = true);
std::optional<std::string> AesDecipher(
    std::string_view bytes, std::string_view key, std::string_view start, bool isPadded = true);
