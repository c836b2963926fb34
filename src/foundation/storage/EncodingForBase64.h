// Base64 and ciphers of texts and bytes, among them the cipher of a packet's body. Texts that fail are empty.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace EncodingForBase64
{
enum class Encoding
{
    UTF8,
    Unicode
}; // Unicode: 16 bits a sign, low byte first

std::optional<std::string> EncodeBase64(Encoding encoding, std::string_view encodedText);
std::optional<std::string> DecodeBase64(Encoding encoding, std::string_view encodedText);
std::string Base64Encode(std::string_view plainText);
std::string Base64Decode(std::string_view base64EncodedData);

// The body of a packet, with the session id as password.
std::string EncryptStringMD5(std::string_view InputText, std::string_view Password);
std::string DecryptStringMD5(std::string_view InputText, std::string_view Password);

// With a key made from the password at greater expense.
std::string EncryptString(std::string_view InputText, std::string_view Password);
std::string DecryptString(std::string_view InputText, std::string_view Password);

// Bytes as they are, in whole blocks of 16. std::invalid_argument names what is missing or doesn't fit.
std::string EncryptBytes(std::string_view plainData, std::string_view Key, std::string_view IV);
std::optional<std::string> DecryptBytes(std::string_view cipherData, std::string_view Key, std::string_view IV);

// Texts with keys in bytes, and with keys as hexadecimal digits. std::invalid_argument when it can't be done.
std::string EncryptStringToBytes(std::string_view plainText, std::string_view Key, std::string_view IV);
std::string DecryptStringFromBytes(std::string_view cipherText, std::string_view Key, std::string_view IV);
std::string EncryptText(std::string_view plainText, std::string_view encryptionKey, std::string_view initialisationVector);
std::string DecryptText(std::string_view encryptedString, std::string_view encryptionKey, std::string_view initialisationVector);
std::string HexStringToByte(std::string_view hexString);
std::string ByteArrayToHexString(std::string_view ba);
}
