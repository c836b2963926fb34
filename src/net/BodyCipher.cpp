/*
 * Puts an enciphered body into a JSON envelope beside the readable gsn, and opens the envelope of
 * a reply again.
 */
#include "net/BodyCipher.h"

#include "foundation/storage/EncodingForBase64.h"

#include <nlohmann/json.hpp>

std::string BodyCipher::Encrypt(std::string_view body, const std::string& gsn, std::string_view sessionId)
{
    return JsonText({{"gsn", gsn}, {"data", EncodingForBase64::EncryptStringMD5(body, sessionId)}});
}

Json BodyCipher::Decrypt(std::string_view decording, std::string_view sessionId)
{
    Json reply = ReadJson(decording);
    const auto data = reply.find("data");
    // Such a reply goes back as it was read, as does one whose data is an object.
    if (reply.contains("pg") || data == reply.end() || !data->is_string()) return reply;
    return ReadJson(EncodingForBase64::DecryptStringMD5(data->get<std::string>(), sessionId));
}
