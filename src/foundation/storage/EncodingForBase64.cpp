/*
 * Turns texts and bytes into Base64 or AES-enciphered form and back. The password pairs take a
 * text through UTF-16 bytes, AES and Base64, and the same steps backwards, so both sides need the
 * same password and the same way of making the key. They answer a failed step with the empty text.
 * The pairs with explicit keys refuse empty arguments with std::invalid_argument, and of these
 * only DecryptBytes reports a failed cipher as an empty optional.
 */
#include "foundation/storage/EncodingForBase64.h"

#include "base/Text.h"
#include "base/storage/Cipher.h"

#include <stdexcept>

namespace EncodingForBase64
{
namespace
{
std::string EncipherText(std::string_view text, std::string_view key, std::string_view start)
{
    const std::optional<std::string> bytes = AesEncipher(ToUtf16(text), key, start);
    return bytes ? ToBase64(*bytes) : "";
}

std::string DecipherText(std::string_view text, std::string_view key, std::string_view start)
{
    // Text that is no Base64 and bytes that this key can't decipher end alike, as the empty text,
    // so a caller can't tell them from an enciphered empty text.
    const std::optional<std::string> bytes = FromBase64(text);
    return bytes ? FromUtf16(AesDecipher(*bytes, key, start).value_or("")) : "";
}

// EncryptString and DecryptString cut these 48 bytes at 32: the front is the key, and the 16 left
// are the start value, as long as one AES block.
std::string PasswordKey(std::string_view password) { return KeyFromPassword(password, std::to_string(password.size()), 100, 48); }

void TestArguments(std::string_view data, const char* name, std::string_view key, std::string_view start)
{
    // The data is tested first, so when several arguments are empty the exception names the data.
    // Its whole message is the argument's name.
    if (data.empty()) throw std::invalid_argument(name);
    if (key.empty()) throw std::invalid_argument("Key");
    if (start.empty()) throw std::invalid_argument("IV");
}

std::string ValueOf(std::optional<std::string> result, const char* error)
{
    if (!result) throw std::invalid_argument(error);
    return *std::move(result);
}
}

std::optional<std::string> EncodeBase64(Encoding encoding, std::string_view encodedText)
{
    // The encoding changes the bytes and so the result: "A" gives "QQ==" as UTF-8, but "QQA=" as
    // Unicode, where a zero byte follows the letter.
    return ToBase64(encoding == Encoding::UTF8 ? std::string(encodedText) : ToUtf16(encodedText));
}

std::optional<std::string> DecodeBase64(Encoding encoding, std::string_view encodedText)
{
    const std::optional<std::string> bytes = FromBase64(encodedText);
    // A failed decoding passes through as the empty optional, and UTF-8 bytes already are the
    // text.
    return bytes && encoding == Encoding::Unicode ? FromUtf16(*bytes) : bytes;
}

std::string Base64Encode(std::string_view plainText) { return ToBase64(plainText); }
std::string Base64Decode(std::string_view base64EncodedData) { return ValueOf(FromBase64(base64EncodedData), "no Base64"); }

std::string EncryptStringMD5(std::string_view InputText, std::string_view Password)
{
    // Md5 gives 16 bytes, hence 32 hexadecimal digits. The digits themselves, as characters, are
    // the key, and the first 16 of them the start value.
    const std::string key = ToHex(Md5(Password));
    return EncipherText(InputText, key, std::string_view(key).substr(0, 16));
}

std::string DecryptStringMD5(std::string_view InputText, std::string_view Password)
{
    const std::string key = ToHex(Md5(Password));
    return DecipherText(InputText, key, std::string_view(key).substr(0, 16));
}

std::string EncryptString(std::string_view InputText, std::string_view Password)
{
    const std::string key = PasswordKey(Password);
    return EncipherText(InputText, std::string_view(key).substr(0, 32), std::string_view(key).substr(32));
}

std::string DecryptString(std::string_view InputText, std::string_view Password)
{
    const std::string key = PasswordKey(Password);
    return DecipherText(InputText, std::string_view(key).substr(0, 32), std::string_view(key).substr(32));
}

std::string EncryptBytes(std::string_view plainData, std::string_view Key, std::string_view IV)
{
    TestArguments(plainData, "plainData", Key, IV);
    return ValueOf(AesEncipher(plainData, Key, IV, false), "data that is no whole number of blocks, or a key of a wrong length");
}

std::optional<std::string> DecryptBytes(std::string_view cipherData, std::string_view Key, std::string_view IV)
{
    TestArguments(cipherData, "cipherData", Key, IV);
    // A cipher that fails is handed on as the empty optional, while empty arguments still throw
    // above.
    return AesDecipher(cipherData, Key, IV, false);
}

std::string EncryptStringToBytes(std::string_view plainText, std::string_view Key, std::string_view IV)
{
    TestArguments(plainText, "plainText", Key, IV);
    return ValueOf(AesEncipher(plainText, Key, IV), "a key of a wrong length");
}

std::string DecryptStringFromBytes(std::string_view cipherText, std::string_view Key, std::string_view IV)
{
    TestArguments(cipherText, "cipherText", Key, IV);
    return ValueOf(AesDecipher(cipherText, Key, IV), "damaged data, or another key");
}

std::string EncryptText(std::string_view plainText, std::string_view encryptionKey, std::string_view initialisationVector)
{
    return ToBase64(EncryptStringToBytes(plainText, HexStringToByte(encryptionKey), HexStringToByte(initialisationVector)));
}

std::string DecryptText(std::string_view encryptedString, std::string_view encryptionKey, std::string_view initialisationVector)
{
    // Bad Base64 or bad digits throw before anything is deciphered. C++ doesn't fix the order of
    // these conversions, so with several bad arguments either message may come.
    return DecryptStringFromBytes(
        Base64Decode(encryptedString), HexStringToByte(encryptionKey), HexStringToByte(initialisationVector));
}

std::string HexStringToByte(std::string_view hexString) { return ValueOf(FromHex(hexString), "no hexadecimal digits"); }
std::string ByteArrayToHexString(std::string_view ba) { return ToHex(ba); }
}
