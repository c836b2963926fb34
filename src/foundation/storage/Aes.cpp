/*
 * Enciphers text to Base64 and deciphers it again, and offers small helpers for check sums and for
 * splitting text. The forms that take a key and a start value work with optional results until the
 * end, where a failure becomes the empty text and the callback is told. The 128 forms leave the
 * work to `EncodingForBase64`.
 */
#include "foundation/storage/Aes.h"

#include "base/storage/Cipher.h"
#include "foundation/storage/EncodingForBase64.h"

#include <optional>

namespace AESENC::AES
{
namespace
{
constexpr std::string_view Zeros("\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0", 16);

// Only a missing result is reported. A text that was deciphered successfully and happens to be
// empty passes without a call.
std::string Answer(const std::optional<std::string>& result, const char* error, const ErrorCallback& errorclallback)
{
    if (!result && errorclallback) errorclallback(error);
    return result.value_or("");
}

// Broken Base64 and a failed decipherment both end as `nullopt`, so callers can't tell them apart.
std::optional<std::string> Decipher(std::string_view input, std::string_view key, std::string_view iv)
{
    const std::optional<std::string> bytes = FromBase64(input);
    return bytes ? AesDecipher(*bytes, key, iv) : std::nullopt;
}
}

std::string Md5Sum(std::string_view strToEncrypt) { return ToHex(Md5(strToEncrypt)); }

// "a:b:c" divided at ':' returns "a" and leaves "b:c"; ":b" returns "" and leaves ":b".
std::string CharDivString(std::string_view data, char find, std::string& rest)
{
    const size_t place = data.find(find);
    const bool isDivided = place != 0 && place != std::string_view::npos;
    const std::string first(isDivided ? data.substr(0, place) : "");
    rest = std::string(isDivided ? data.substr(place + 1) : data); // last, since `data` may lie in it
    return first;
}

std::string ByteSubstring(std::string_view data, int size, std::string& rest)
{
    const std::string first(data.substr(0, size_t(size)));
    // The real length of `first` is used, not `size`, because `substr` throws for a start behind
    // the end. "abc" with size 5 returns "abc" and leaves "".
    rest = std::string(data.substr(first.size()));
    return first;
}

std::string AESDecrypt(std::string_view input, std::string_view key, std::string_view iv)
{
    // No callback and no substitute for an empty `iv` here, unlike the 256 form.
    return Decipher(input, key, iv).value_or("");
}

std::string AESEncrypt256(
    std::string_view Input, std::string_view key, std::string_view initializevector, const ErrorCallback& errorclallback)
{
    std::optional<std::string> result = AesEncipher(Input, key, initializevector.empty() ? Zeros : initializevector);
    if (result) result = ToBase64(*result);
    return Answer(result, ERR_ENCRYPT, errorclallback);
}

std::string AESDecrypt256(
    std::string_view Input, std::string_view key, std::string_view initializevector, const ErrorCallback& errorclallback)
{
    std::string text =
        Answer(Decipher(Input, key, initializevector.empty() ? Zeros : initializevector), ERR_DECRYPT, errorclallback);
    if (text.starts_with("\xEF\xBB\xBF")) text.erase(0, 3); // the mark with which some editors begin a file
    return text;
}

std::string AESEncrypt128(std::string_view Input, std::string_view key, const ErrorCallback& errorclallback)
{
    const std::string text = EncodingForBase64::EncryptString(Input, key);
    // Only the text itself tells how it went, so every empty one is reported as a failure.
    if (text.empty() && errorclallback) errorclallback(ERR_ENCRYPT);
    return text;
}

std::string AESDecrypt128(std::string_view Input, std::string_view key, const ErrorCallback& errorclallback)
{
    const std::string text = EncodingForBase64::DecryptString(Input, key);
    if (text.empty() && errorclallback) errorclallback(ERR_DECRYPT);
    return text;
}
}
