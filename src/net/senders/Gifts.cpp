// Rewards of the merge board, gifts and the tutorial.
#include "rules/packets/Gifts.h"

#include "features/tutorial/TutorialManager.h"
#include "merge/events/EventManager.h"
#include "net/Replies.h"
#include "rules/DataGlobal.h"
#include "rules/quests/Quests.h"

using namespace Replies;

namespace
{
// The reward is added to what the player holds at this moment, as the request names only the combo
// and not his gold.
bool SetComboReward(const recv_combo_reward& reply)
{
    if (!Keep(reply)) return false;
    AddReward(reply.asset);
    ShowReward();
    return true;
}

// The hero is not added to the player's own: the board's slot for gift cards hands it out.
bool SetGiftCard(const recv_gift_card& reply)
{
    if (!Keep(reply)) return false;
    Take(User().Dia(), reply.cur_diamond);
    SetReward(reply.asset);
    LogHeroCards(reply.hero, 4);
    // The reply can arrive when no board is open, so _isCreated is asked before Instance is used.
    // Without a board the hero is only logged and the rest of the reply still counts.
    if (reply.IsHero() && EventManager::_isCreated())
    {
        EventManager::Instance().SetEventCardSlot(StringToInt(reply.hero.front().hero_id));
        EventManager::Instance().ClearEventCardSlot();
    }
    Screens::ShowMoney();
    return true;
}

bool SetGiftBox(const recv_gift_box& reply)
{
    if (!IsGood(reply)) return false;
    int kind = 0;
    int64_t amount = 0;
    // The board shows one kind with one amount. The kind ends as the id of the last asset while
    // the amounts add up: 30 and 20 of the same id show as 50. With no asset both stay 0.
    for (const casset& asset : reply.asset)
    {
        kind = StringToInt(asset.id);
        amount += StringToLong(asset.receive);
    }
    SetReward(reply.asset);
    SetReward(reply.hero);
    // Only the display depends on the board; the rewards above are already booked, so closing the
    // board early loses nothing.
    if (EventManager::_isCreated()) EventManager::Instance().CloseRandomMove(kind, amount);
    Screens::ShowMoney();
    DataGlobal::AddQuestDaily(eDaily::giftbox, 1);
    return true;
}

// Serves the tutorial and the joining gift, whose replies both carry assets and heroes. IsGood
// alone decides on success: the result of Keep is ignored, so the rewards are handed out either
// way.
template<class Reply> bool SetGift(const Reply& reply)
{
    if (!IsGood(reply)) return false;
    Keep(reply);
    SetReward(reply.asset);
    SetReward(reply.hero);
    ShowReward();
    return true;
}
}

void WebPacket::Send_combo_reward(int combo, CallBack success, CallBack fail, CallBack error)
{
    Ask<combo_reward>({success, fail, error}, SetComboReward, [=](combo_reward& ask) { ask.combo = std::to_string(combo); });
}

void WebPacket::Send_gift_card(int how, CallBack success, CallBack fail, CallBack error)
{
    Ask<gift_card>({success, fail, error}, SetGiftCard, [=](gift_card& ask) { ask.how = std::to_string(how); });
}

void WebPacket::Send_gift_box(CallBack success, CallBack fail, CallBack error)
{
    Ask<gift_box>({success, fail, error}, SetGiftBox);
}

// The first argument is not used: the request names the tutorial that runs at the call.
void WebPacket::Send_game_tutorial(int, int useItem, CallBack success, CallBack fail, CallBack error)
{
    // The id is fixed at the call. Read inside the filler, it could be that of a tutorial started
    // in the meantime.
    const int running = int(TutorialManager::GetCurrentID());
    // The gold is also copied at the call, so what the player earns before the request is filled
    // isn't in the number sent.
    Ask<game_tutorial>({success, fail, error}, SetGift<recv_game_tutorial>, [=, gold = User().Gold()](game_tutorial& ask) {
        ask.tutorial_id = std::to_string(running);
        ask.use_item = std::to_string(useItem);
        ask.gold = std::to_string(gold);
    });
}

void WebPacket::Send_first_joingift(CallBack success, CallBack fail, CallBack error)
{
    // The gold is captured at the call here too, and the reply goes through the same template as
    // the tutorial's.
    Ask<gift_firstjoin>({success, fail, error}, SetGift<recv_gift_firstjoin>,
        [gold = User().Gold()](gift_firstjoin& ask) { ask.gold = std::to_string(gold); });
}
