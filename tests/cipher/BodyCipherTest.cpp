// The build in which a request may be enciphered, and its reply too.
#include "net/BodyCipher.h"

#include "foundation/ConstClass.h"
#include "net/Screens.h"
#include "net/WebPacket.h"
#include "startup/UpdateDefine.h"
#include "tests/support/GameHost.h"
#include "tests/support/GameTest.h"

#include <nlohmann/json.hpp>

// These switches are defined here for this program, which therefore cannot also link the usual
// definitions.
const bool ConstClass::ISNOTPACKET = false;
const bool UpdateDefine::_IS_CRYPT_TEST_ = true;

using BodyCiphers = GameTest;

TEST_F(BodyCiphers, HideWhatAsksForItFromAllButTheSession)
{
    OpenRealContent();
    Screens::standIn.answer = [](const auto&...) {};
    GameHost host;
    ASSERT_TRUE(host.Load()) << "other requests and their replies stay plain";
    WebPacket& packets = WebPacket::Instance();
    packets.mGSN = "42";
    packets.mSessionId = "습지";

    std::string sent, password, heard;
    // Takes the password by reference, so each ping is answered with the one set just before it.
    host.answerItself = [&](const std::string& body) {
        sent = body;
        return BodyCipher::Encrypt(R"({"result":"success","pg":"game_pingtest","data":{"result":"0"}})", "42", password);
    };
    const auto ping = [&] {
        // One function serves all three outcomes, so what was heard also tells which way the reply
        // went.
        const auto note = [&](const std::string& result) { heard = result; };
        packets.Send_game_pingtest(note, note, note);
        Engine::Step(3);
    };
    password = packets.mSessionId;
    ping();
    EXPECT_EQ(heard, "0");
    // The player's number stays readable beside the hidden part, while the name of the request
    // does not.
    EXPECT_EQ(ReadJson(sent)["gsn"], "42");
    EXPECT_THAT(sent, testing::Not(testing::HasSubstr("game_pingtest")));
    EXPECT_EQ(BodyCipher::Decrypt(sent, password)["pg"], "game_pingtest");

    // A reply under another password cannot be read and is reported as a parse error.
    password = "another";
    ping();
    EXPECT_EQ(heard, "webparse");
}
