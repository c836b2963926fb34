/*
 * Checks the registry of packet kinds: a kind must be found by its name and by its request object,
 * and must make requests of its own type. Replies are also filled through their field descriptions
 * alone, without naming the members.
 */
#include "rules/packets/Login.h"
#include "rules/packets/Stages.h"

#include <gtest/gtest.h>

TEST(Packets, EachKindMakesItsOwnRequestAndReply)
{
    for (const PacketKind& kind : PacketKinds())
    {
        // Addresses are compared, so a lookup must return the registry's own entry and not a copy.
        EXPECT_EQ(FindPacketKind(kind.name), &kind);
        EXPECT_EQ(FindPacketKind(*kind.request), &kind) << kind.name;
        EXPECT_EQ(kind.makeRequest()->pg, kind.name);
        EXPECT_TRUE(kind.request->Find("seq_no")) << kind.name;
        EXPECT_TRUE(kind.reply->Find("result")) << kind.name;
    }
    EXPECT_EQ(KindOf<stage_bossclear>().name, "stage_bossclear");
    EXPECT_TRUE(KindOf<stage_bossclear>().makeRequest()->iscancel);
    EXPECT_EQ(FindPacketKind("hero_teleport"), nullptr);
}

TEST(Packets, ARecordInsideAReplyCanBeAbsent)
{
    recv_game_loadall reply;
    const Field* field = KindOf<game_loadall>().reply->Find("savecheck");
    ASSERT_TRUE(field);
    // An absent record counts as a list of 0 elements; resizing it to 1 creates the record that
    // savecheck then points to.
    EXPECT_EQ(field->type->count(field->In(&reply)), 0u);
    field->type->resize(field->In(&reply), 1);
    static_cast<SavedFlags*>(field->type->at(field->In(&reply), 0))->isfirstapp = "1";
    ASSERT_TRUE(reply.IsCheck());
    EXPECT_EQ(reply.savecheck->isfirstapp, "1");
}
