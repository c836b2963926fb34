/*
 * Checks the ciphers by round trips and by fixed texts whose results are known. The table tests
 * split a file's text into version, start block and body, derive the key from the version, and
 * then open and close the body with them. The last test covers the password, raw block and Base64
 * helpers.
 */
#include "foundation/storage/Aes.h"
#include "foundation/storage/EncodingForBase64.h"

#include <gtest/gtest.h>

#include <stdexcept>

using namespace AESENC;

namespace
{
constexpr char Rows[] = R"([{"a":1}])";

// The digest comes back as 32 hex characters, and these characters themselves serve as the 32-byte
// key of AES-256.
std::string TableKey(const std::string& version)
{
    return AES::Md5Sum("QUJDREVGR0hJSktMTU5PUFFSU1RVVldYJSONerror_code" + version);
}
}

TEST(TableCipher, OpensATableFile)
{
    std::string rest, body;
    // The text is cut twice: "12" before the separator, then 16 characters of start block, and
    // what remains is the Base64 body.
    const std::string version = AES::CharDivString("12&0123456789abcdefuJYlS3GAwQnOLZzsemeh6w==", '&', rest);
    const std::string start = AES::ByteSubstring(rest, 16, body);
    EXPECT_EQ(TableKey(version), "c103387c0cfd51cf1c81034d133f249d");
    EXPECT_EQ(AES::AESDecrypt256(body, TableKey(version), start), Rows);
    EXPECT_EQ(AES::AESEncrypt256(Rows, TableKey(version), start), body);
}

TEST(TableCipher, TellsWhatItCantOpen)
{
    std::string told;
    const auto tell = [&told](const std::string& error) { told += error + " "; };
    const std::string key = TableKey("12"), text = AES::AESEncrypt256(Rows, key, "");
    EXPECT_EQ(AES::AESDecrypt256(text, key, "", tell), Rows);
    EXPECT_EQ(told, "");
    // One character less leaves 31, which is no AES-256 key, so the result is empty and the
    // callback hears of it once.
    EXPECT_EQ(AES::AESDecrypt256(text, key.substr(1), "", tell), "");
    EXPECT_EQ(AES::AESDecrypt256("no Base64!", key, "", tell), "");
    EXPECT_EQ(AES::AESEncrypt256(Rows, "short", "", tell), "");
    EXPECT_EQ(told, "decrypt decrypt encrypt ");

    std::string rest;
    // A separator in the first place counts as none: "&a" gives an empty head and stays whole in
    // rest.
    for (const char* whole : {"&a", "none", ""})
    {
        EXPECT_EQ(AES::CharDivString(whole, '&', rest), "");
        EXPECT_EQ(rest, whole);
    }
}

TEST(Ciphers, GiveBackWhatTheyTook)
{
    using namespace EncodingForBase64;
    const std::string text = "gold 한국 😀";
    EXPECT_EQ(DecryptStringMD5(EncryptStringMD5(text, "session"), "session"), text);
    EXPECT_NE(DecryptStringMD5(EncryptStringMD5(text, "session"), "other"), text);
    EXPECT_EQ(DecryptString(EncryptString(text, "password"), "password"), text);
    EXPECT_EQ(AES::AESDecrypt128(AES::AESEncrypt128(text, "password"), "password"), text);
    const std::string key = "000102030405060708090a0b0c0d0e0f";
    EXPECT_EQ(DecryptText(EncryptText(text, key, key), key, key), text);
    // é is the UTF-16 unit 00E9, stored low byte first as E9 00, hence 6QA=.
    EXPECT_EQ(EncodeBase64(Encoding::Unicode, "é"), "6QA=");
    EXPECT_EQ(DecodeBase64(Encoding::Unicode, "6QA="), "é");
    EXPECT_EQ(Base64Decode(Base64Encode("")), "");
    // No padding is added here: 32 bytes stay 32, and 20 are refused because they don't fill
    // blocks of 16.
    EXPECT_EQ(EncryptBytes(std::string(32, 'x'), HexStringToByte(key), HexStringToByte(key)).size(), 32u);
    EXPECT_THROW(EncryptBytes(std::string(20, 'x'), HexStringToByte(key), HexStringToByte(key)), std::invalid_argument);
    EXPECT_FALSE(DecryptBytes("not a whole block", HexStringToByte(key), HexStringToByte(key)));
}
