/*
 * Reads mails from the server's list and keeps track of which can still be claimed. A mail counts
 * until it is received or its time has run down to 0. To claim all, PostRewardAll has to collect
 * before SetPostRewardAll marks, since afterwards no mail is claimable.
 */
#include "rules/news/Post.h"

#include "foundation/GUtil.h"
#include "rules/DataGlobal.h"
#include "rules/shop/ShopProduct.h"

#include <algorithm>

void Post::SetPost(const recv_post_list::cpost& entry)
{
    Seq = GUtil::StringToInt(entry.seq);
    IsReward = GUtil::StringToInt(entry.state) != 0;
    ePost = IsReward ? ::ePost::confirm : ::ePost::none;
    ItemType = GUtil::StringToInt(entry.item_type);
    ProductID = GUtil::StringToInt(entry.category_id);
    Title = entry.title;
    Contents = entry.contents;
    Reward = entry.item;
    TableReward::MakeReward(Reward, LstItem, LstHero);
    Elapsed_Time = GUtil::StringToInt(entry.elapsed_time);
    Expire_Time = GUtil::StringToDouble(entry.expire_time);

    // Comes after the reward string was read, because a product found in the shop replaces both
    // lists; otherwise the string's rewards stay.
    if (const auto product = ItemType == 1 ? DataGlobal::FindProductCategory(ProductID) : nullptr)
    {
        LstItem = product->LstItem;
        LstHero = product->LstHero;
    }
}

void Post::Update(float deltatime) { Expire_Time = std::max(Expire_Time - deltatime, 0.0); }

void DataGlobal::SetPostReward(int seq)
{
    const auto& post = LstPost.FindKey(seq);
    if (!post) return;
    post->IsReward = true;
    post->ePost = ePost::confirm;
}

void DataGlobal::SetPostRewardAll()
{
    // Expired mails that were not received stay so.
    for (const auto& [seq, post] : LstPost) post->IsReward |= post->IsClaimable();
}

void DataGlobal::SetPostDelAll() { LstPost.clear(); }

// True while at least one mail can be claimed, whatever was read.
bool DataGlobal::IsPostRead()
{
    return std::any_of(LstPost.begin(), LstPost.end(), [](const auto& post) { return post.value->IsClaimable(); });
}

void DataGlobal::PostRewardAll(RewardList& lstitem, RewardList& lsthero)
{
    lstitem.clear();
    lsthero.clear();
    for (const auto& [seq, post] : LstPost)
        if (post->IsClaimable()) TableReward::AddMakeReward(post->LstItem, post->LstHero, lstitem, lsthero);
}
