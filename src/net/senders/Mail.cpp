// The mailbox. It lives on the server; the game holds the mails it has listed.
#include "rules/packets/Mail.h"

#include "net/Replies.h"
#include "rules/DataGlobal.h"
#include "rules/news/Post.h"

using namespace Replies;

namespace
{
// Adds to the mails already held and doesn't empty the list, because one listing can take several
// pages. Seq is the key, and the key of the last mail tells where the next page begins.
bool SetPostList(const recv_post_list& reply)
{
    if (!IsGood(reply)) return false;
    for (const auto& entry : reply.post)
    {
        const auto post = std::make_shared<Post>();
        post->SetPost(entry);
        DataGlobal::LstPost.Add(post->Seq, post);
    }
    DataGlobal::IsPost = false;
    return true;
}

// Shared by reading one mail and reading all. The rewards are booked before the callers mark
// anything, and a false result keeps them from marking a mail whose reward didn't come.
template<class Reply> bool TakePost(const Reply& reply)
{
    if (!Keep(reply)) return false;
    SetReward(reply.asset);
    SetReward(reply.hero);
    User().DataTime.SetIsAutoPlayMonthly(StringToInt(reply.monthly) == 1);
    ShowReward();
    return true;
}

bool SetPostRead(const recv_post_read& reply)
{
    if (!TakePost(reply)) return false;
    // The number comes from the reply, so the mail marked is the one that the server has settled.
    DataGlobal::SetPostReward(StringToInt(reply.seq));
    return true;
}

bool SetPostReadAll(const recv_post_readall& reply)
{
    if (!TakePost(reply)) return false;
    DataGlobal::SetPostRewardAll();
    return true;
}

// The game's own list changes only after the server has agreed, so a failed request leaves the
// mails visible.
bool SetPostDelAll(const recv_post_delall& reply)
{
    if (!IsGood(reply)) return false;
    DataGlobal::SetPostDelAll();
    return true;
}
}

// Page after page: the caller hears of the last one.
void WebPacket::Send_post_list(int type, int seq, CallBack success, CallBack fail, CallBack error)
{
    const auto fill = [=](post_list& ask) {
        // Type 0 starts a new listing and drops the old mails as the request is filled; the
        // following pages use type 1 and must keep what has come so far.
        if (type == 0) DataGlobal::LstPost.clear();
        ask.type = std::to_string(type);
        ask.seq = std::to_string(seq);
    };
    // This last function reports success itself, so that a page in the middle isn't taken for the
    // end.
    Ask<post_list>({success, fail, error}, SetPostList, fill, [=, this](const recv_post_list& reply) {
        // The test for an empty list protects back() below. It also ends the listing if the server
        // promises more but no mail is held.
        const bool hasMore = reply.IsNextPost() && !DataGlobal::LstPost.empty();
        // If the last mail held has Seq 57, the next request goes out with type 1 and seq 57.
        if (hasMore) Send_post_list(1, DataGlobal::LstPost.back().key, success, fail, error);
        else if (success) success(reply.result);
    });
}

void WebPacket::Send_post_read(int seq, CallBack success, CallBack fail, CallBack error)
{
    Ask<post_read>({success, fail, error}, SetPostRead, [=](post_read& ask) { ask.seq = std::to_string(seq); });
}

// No mail is named: SetPostReadAll books one joint reward and then marks them all.
void WebPacket::Send_post_readall(CallBack success, CallBack fail, CallBack error)
{
    Ask<post_readall>({success, fail, error}, SetPostReadAll);
}
void WebPacket::Send_post_delall(CallBack success, CallBack fail, CallBack error)
{
    Ask<post_delall>({success, fail, error}, SetPostDelAll);
}
