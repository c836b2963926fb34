/*
 * Checks the texts that help to read a log, for refused requests, error codes and waiting packets,
 * against an error table holding a single known code.
 */
#include "net/DebugTexts.h"
#include "net/SendPacket.h"
#include "net/WebErrorCode.h"
#include "tests/support/GameTest.h"

using DebugTexts = GameTest;

TEST_F(DebugTexts, TellWhichRefusalACodeStandsFor)
{
    WebErrorCode::mLstWebErrorCode.clear();
    WebErrorCode::mLstWebErrorCode.Add(12, {.ErrorName = "wronggold", .ErrorCode = 12});
    const struct
    {
        int result;
        const char* text;
    } cases[] = {{12, "OnFailLogCallBack : hero_levelup | 12 wronggold[12] = False"},
        {13, "OnFailLogCallBack : hero_levelup | 13 "}, {1, ""}};
    // Code 12 is in the table and gets its name, 13 is not and stays a bare number, and 1 gives no
    // text.
    for (const auto& [result, text] : cases) EXPECT_EQ(ConstWeb::OnFailLogCallBack("hero_levelup", result), text);
    EXPECT_EQ(ConstWeb::Make_ErrorText("too late", 12, 3), "too late Re(12) Cl(3)");
    EXPECT_THAT(ConstWeb::Make_ErrorText("", 12, 3), testing::HasSubstr("ErrCode(12)"));

    SendPacket waiting;
    waiting.kind = FindPacketKind("gift_box");
    waiting.mMakeTime = DateTime::From(2030, 1, 2);
    waiting.sequence = 7;
    EXPECT_EQ(waiting.MakeString(), "SendPacket gift_box[7] = 2030-01-02 00:00:00.000");
}
