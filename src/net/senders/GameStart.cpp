// The answer that brings the whole position of the player: stages, purse, board, lane, heroes, and what waits for him.
#include "net/Replies.h"
#include "rules/DataGlobal.h"
#include "rules/packets/Login.h"
#include "rules/progress/OfflineTimeReward.h"
#include "state/UnitBaseData.h"
#include "tables/stages/TutorialTypes.h"

#include <algorithm>

using namespace Replies;

namespace
{
// The lane as card ids. Each of its slots belongs to the first card that claims it.
class SavedLane
{
public:
    // The texts become numbers in the order of the slots, so an index in ids_ is a place in the
    // lane.
    explicit SavedLane(const std::vector<std::string>& ids)
    {
        for (const std::string& id : ids) ids_.push_back(StringToInt(id));
    }
    // With the lane 5, 0, 5 the first call for card 5 returns 0, the second returns 2 and the
    // third returns -1. Each hit clears its slot, so two cards with the same id never share a
    // place.
    int FindBattlePos(int cardid) // -1: no free slot holds such a card
    {
        const auto slot = std::find(ids_.begin(), ids_.end(), cardid);
        // Card 0 is refused outright, because 0 also marks empty and claimed slots and the search
        // would find one of those.
        if (cardid == 0 || slot == ids_.end()) return -1;
        *slot = 0;
        return int(slot - ids_.begin());
    }

private:
    // A 0 means that the slot is empty or already claimed.
    std::vector<int> ids_;
};

void TakeStages(const recv_game_start::stages& stage)
{
    UnitBaseData& battle = UnitBaseData::Instance();
    battle.SetStageTribe(eTribeType(StringToInt(stage.tribe)));
    // The server counts the current stage from 1 and the game from 0: "7" becomes 6. The lower
    // bound keeps "0" from becoming -1. The highest stages below are taken without the shift.
    battle.SetChapter(std::max(0, StringToInt(stage.current) - 1));
    battle.SetMaxStage(eTribeType::human, std::max(0, StringToInt(stage.maxhu)));
    battle.SetMaxStage(eTribeType::fish, std::max(0, StringToInt(stage.maxfi)));
    battle.SetMaxStage(eTribeType::animal, std::max(0, StringToInt(stage.maxan)));
    battle.SetMaxStage(eTribeType::nature, std::max(0, StringToInt(stage.maxna)));
}

void TakePurse(const recv_game_start::assets& asset)
{
    DataItem& own = User().DataItem;
    Take(own.Dia, asset.diamond);
    Take(own.Gold, asset.gold);
    Take(own.HuStone, asset.stonehu);
    Take(own.FiStone, asset.stonefi);
    Take(own.AnStone, asset.stonean);
    Take(own.NaStone, asset.stonena);
    Take(own.ReturnPoint, asset.returnpoint);
    Take(own.VIPPoint, asset.vippoint);
    // This has to follow the line that takes the VIP points, since the level is worked out from
    // them.
    DataGlobal::InitVipLevel();
    Take(own.RefreshTicket, asset.refreshticket);
    Take(own.BattlePoint, asset.battlepoint);
    // The tickets lie in the order human, fish, animal, nature, so the index must match the tribe.
    auto& catacombs = UnitBaseData::Instance().mZOrnaCatacombMgr.mArrCatacombPurchase;
    Take(catacombs[0].mCurTicket, asset.catahu);
    Take(catacombs[1].mCurTicket, asset.catafi);
    Take(catacombs[2].mCurTicket, asset.cataan);
    Take(catacombs[3].mCurTicket, asset.catana);
}

// The board is built from these when its screen opens.
void TakeCards(const recv_game_start& reply)
{
    DataUserMgr& user = User();
    // Both loops below share this one lane, so normal cards claim their slots first and heroes get
    // what is left.
    SavedLane lane(reply.battle);
    user.LstNormalCardInformationPos.clear();
    // The index is the place on the board, so empty slots are skipped but still counted: "12",
    // "0", "15" gives cards at 0 and 2.
    for (size_t slot = 0; slot < reply.merge.size(); slot++)
        if (const int cardid = StringToInt(reply.merge[slot]))
            user.LstNormalCardInformationPos.emplace_back(
                int(slot), cardid, 1, CardInformation::NORMAL, lane.FindBattlePos(cardid));

    user.LstSpecialCardInformationPos.clear();
    user.spMergecardList_.clear();
    for (const auto& hero : reply.special_hero)
    {
        const auto card = std::make_shared<CardCreateInformation>();
        card->MakeCardCreateInformation(StringToLong(hero.iid), StringToInt(hero.tid), StringToInt(hero.lev),
            StringToInt(hero.num), lane.FindBattlePos(StringToInt(hero.tid)));
        // A hero without card data can't be shown or used. Leaving him out here, before either
        // list grows, keeps the index below right.
        if (!card->cardInfo_) continue;
        if (card->IsUsedHero())
        {
            // The size before push_back is the index that this very card gets a few lines further
            // down. Taking it after the push would point one too far.
            auto& place = user.LstSpecialCardInformationPos.emplace_back(int(user.spMergecardList_.size()), *card);
            place.isUsed = true;
        }
        user.spMergecardList_.push_back(card);
    }
    user.SortSpecialCard();

    // Cards that found no room on the board wait in RestoreCardLst. They pass through a RewardList
    // because MakeCard takes its cards from one; the merge requests send them back as extra_slot.
    RewardList waiting;
    TableReward::MakeRewardHero(reply.extra, waiting);
    user.RestoreCardLst = TableReward::MakeCard(waiting);
}

// Returns null when the server sends no reward or one without heroes in which all five amounts are
// 0, so that no empty reward is offered. The price for doubling, x2dia, has no say in this.
std::shared_ptr<OfflineTimeReward> OfflineRewardOf(const recv_game_start& reply)
{
    if (!reply.off_reward) return nullptr;
    const auto& earned = *reply.off_reward;
    // Pointers let one test run over the five texts without copying them.
    const auto texts = {&earned.gold, &earned.stonehu, &earned.stonefi, &earned.stonean, &earned.stonena};
    if (earned.hero.empty() && std::ranges::all_of(texts, [](const std::string* amount) { return StringToLong(*amount) == 0; }))
        return nullptr;
    const auto reward = std::make_shared<OfflineTimeReward>();
    reward->SetOfflineTimeReward(StringToInt(reply.offline_second), StringToInt(earned.start_stage),
        StringToInt(earned.last_stage), StringToInt(earned.last_repeat));
    reward->SetReward(StringToLong(earned.gold), StringToLong(earned.stonehu), StringToLong(earned.stonefi),
        StringToLong(earned.stonean), StringToLong(earned.stonena), earned.hero, StringToInt(earned.x2dia));
    return reward;
}

void TakeTutorials(const recv_game_start& reply)
{
    DataUserMgr& user = User();
    Take(user.TutorialID, reply.tutorial_id);
    // The set is emptied first so that rewards from an earlier load don't stay open.
    user.RemainTutorialRewards.clear();
    for (const std::string& id : reply.tutorial_id_reward) user.RemainTutorialRewards.insert(StringToInt(id));

    // These tutorials count as done whatever the server's current id is. Auto play is added only
    // if the player has it already and the fever one only if it is the current id; the last two
    // are added each time.
    auto& done = user.ForceCompleteTutoriaID;
    if (user.DataTime.IsAutoPlay) done.insert(int(TutorialID::UnlockAutoPlay));
    if (user.TutorialID == int(TutorialID::FinishFever)) done.insert(int(TutorialID::FinishFever));
    done.insert({int(TutorialID::UnlockReturn), int(TutorialID::LevelupBuff)});
}

// The stages, the purse and the lane must all be there before anything is touched, so an
// incomplete reply leaves the present state whole.
bool SetGameStart(const recv_game_start& reply)
{
    if (!IsGood(reply) || !reply.stage || !reply.asset || reply.battle.empty()) return false;
    DataUserMgr& user = User();
    // The flag is lowered before Init so that a second load also starts from a new state.
    // Everything from the reply is written after Init, which would otherwise undo it.
    user.mIsInit = false;
    user.Init();
    TakeStages(*reply.stage);
    TakePurse(*reply.asset);
    Take(user.DataTime.HeroCardCnt, reply.hero_card);
    TakeCards(reply);
    WebPacket_Receive::mOfflineTimeReward = OfflineRewardOf(reply);
    TakeNews(reply.notice, reply.monthly_reward, reply.monthly, reply.monthly_time);
    user.DataUser.Name = reply.nickname;
    // The two flags are read the opposite way round: the join gift is open at 1, the first change
    // of name is open at 0.
    user.FirstJoinGift = StringToInt(reply.first_join_gift) == 1;
    user.FirstChangeNickname = StringToInt(reply.first_change_nickname) == 0;
    TakeTutorials(reply);
    return true;
}
}

// SendGameLoad sends this after Send_game_loadall, whose saved data and times the handler builds
// on, for example IsAutoPlay in TakeTutorials.
void WebPacket::Send_stage_game_start(CallBack success, CallBack fail, CallBack error)
{
    Ask<game_start>({success, fail, error}, SetGameStart);
}
