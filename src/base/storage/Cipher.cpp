/*
 * Turns bytes into other bytes by way of OpenSSL: digests, random bytes, hex, Base64, keys from
 * passwords and AES in CBC mode. Malformed input gives an empty optional, while a failing digest,
 * random source or key derivation throws std::runtime_error. Enciphering and deciphering take the
 * same path through Aes and differ only in a flag, and the size of the key picks the cipher. No
 * state is kept between calls.
 */
#include "base/storage/Cipher.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <memory>
#include <stdexcept>

namespace
{
const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

const EVP_CIPHER* CipherFor(size_t keyLength)
{
    switch (keyLength)
    {
    case 16: return EVP_aes_128_cbc();
    case 24: return EVP_aes_192_cbc();
    case 32: return EVP_aes_256_cbc();
    default: return nullptr;
    }
}

std::optional<std::string> Aes(
    bool isEnciphering, std::string_view bytes, std::string_view key, std::string_view start, bool isPadded)
{
    const EVP_CIPHER* cipher = CipherFor(key.size());
    // OpenSSL gets bare pointers to the key and the start value and reads as many bytes as the
    // cipher needs, so both sizes must be right before it is called.
    if (!cipher || start.size() != 16) return std::nullopt;
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> work(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Padding can add up to one block: 20 bytes become 32, and 16 become 32 too.
    std::string result(bytes.size() + 16, '\0');
    int length = 0, rest = 0;
    if (EVP_CipherInit_ex(work.get(), cipher, nullptr, Bytes(key), Bytes(start), isEnciphering) != 1) return std::nullopt;
    // Without padding the length must be a multiple of 16, or the final step fails and nothing is
    // returned.
    EVP_CIPHER_CTX_set_padding(work.get(), isPadded);
    if (EVP_CipherUpdate(work.get(), Bytes(result), &length, Bytes(bytes), int(bytes.size())) != 1) return std::nullopt;
    // Writes behind the `length` bytes that are there already. When deciphering, wrong padding
    // shows here.
    if (EVP_CipherFinal_ex(work.get(), Bytes(result) + length, &rest) != 1) return std::nullopt;
    result.resize(size_t(length + rest));
    return result;
}
}

std::string Md5(std::string_view bytes)
{
    std::string digest(16, '\0');
    if (EVP_Digest(bytes.data(), bytes.size(), Bytes(digest), nullptr, EVP_md5(), nullptr) != 1)
        throw std::runtime_error("no digest");
    return digest;
}

std::string RandomBytes(size_t count)
{
    std::string bytes(count, '\0');
    if (RAND_bytes(Bytes(bytes), int(count)) != 1) throw std::runtime_error("no random bytes");
    return bytes;
}

std::string ToHex(std::string_view bytes)
{
    std::string digits;
    // Unsigned, because a negative char would index before the start of the digits.
    for (const unsigned char byte : bytes)
    {
        digits += "0123456789abcdef"[byte >> 4];
        digits += "0123456789abcdef"[byte & 15];
    }
    return digits;
}

std::optional<std::string> FromHex(std::string_view digits)
{
    const auto value = [](char c) {
        const char small = c >= 'A' && c <= 'F' ? char(c + 32) : c;
        // A character that is no digit gives npos, which is -1 as an int.
        return int(std::string_view("0123456789abcdef").find(small));
    };
    std::string bytes;
    for (size_t i = 0; i + 1 < digits.size(); i += 2)
    {
        const int high = value(digits[i]), low = value(digits[i + 1]);
        if (high < 0 || low < 0) return std::nullopt;
        // "4a" gives 4 << 4 | 10, which is 74.
        bytes += char(high << 4 | low);
    }
    return bytes;
}

std::string ToBase64(std::string_view bytes)
{
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0'); // one more: a closing zero is written too
    // For 4 bytes there is room for 9 characters; the call returns 8, without the closing zero,
    // and the resize cuts that off.
    text.resize(size_t(EVP_EncodeBlock(Bytes(text), Bytes(bytes), int(bytes.size()))));
    return text;
}

std::optional<std::string> FromBase64(std::string_view text)
{
    if (text.size() % 4 != 0) return std::nullopt;
    const size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    // EVP_DecodeBlock takes '=' for a zero value, so one in the middle has to be refused here.
    if (text.substr(0, text.size() - padding).find('=') != std::string_view::npos) return std::nullopt;
    std::string bytes(text.size() / 4 * 3, '\0');
    const int length = EVP_DecodeBlock(Bytes(bytes), Bytes(text), int(text.size()));
    // The length is -1 after a foreign character and too short when white space at the ends was
    // skipped; both are refused.
    if (length != int(bytes.size())) return std::nullopt;
    // Padding was decoded to zero bytes: "YQ==" gives 3 bytes, of which 2 are cut and "a" stays.
    bytes.resize(bytes.size() - padding);
    return bytes;
}

// The same password, salt, rounds and length give the same key again, so whoever deciphers needs
// all four. More rounds make each call slower.
std::string KeyFromPassword(std::string_view password, std::string_view salt, int rounds, size_t length)
{
    std::string key(length, '\0');
    if (PKCS5_PBKDF2_HMAC_SHA1(
            password.data(), int(password.size()), Bytes(salt), int(salt.size()), rounds, int(length), Bytes(key)) != 1)
        throw std::runtime_error("no key");
    return key;
}

std::optional<std::string> AesEncipher(std::string_view bytes, std::string_view key, std::string_view start, bool isPadded)
{
    return Aes(true, bytes, key, start, isPadded);
}

std::optional<std::string> AesDecipher(std::string_view bytes, std::string_view key, std::string_view start, bool isPadded)
{
    return Aes(false, bytes, key, start, isPadded);
}
