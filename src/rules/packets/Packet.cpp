/*
 * Builds the one table of packet kinds and finds entries in it, by name or by the request's field
 * list. The table is made on the first call and never changes, so pointers to its entries stay
 * valid. KindOf in Packet.h goes through the second lookup and keeps the answer for each request
 * type.
 */
#include "rules/packets/Packet.h"

#include "base/Each.h"
#include "rules/packets/Boosts.h"
#include "rules/packets/Catacomb.h"
#include "rules/packets/Exploration.h"
#include "rules/packets/Gifts.h"
#include "rules/packets/Heroes.h"
#include "rules/packets/Login.h"
#include "rules/packets/Mail.h"
#include "rules/packets/Member.h"
#include "rules/packets/Quests.h"
#include "rules/packets/Raid.h"
#include "rules/packets/Saving.h"
#include "rules/packets/Shop.h"
#include "rules/packets/Stages.h"
#include "rules/packets/Taming.h"

#include <unordered_map>

namespace
{
template<class Request, class Reply> PacketKind Kind(const char* name)
{
    // The address of the request's field list serves as its identity later, so each request type
    // needs a list object of its own, even where two types add no fields to the same base.
    return {name, Request::nature, &FieldsOf<Request>(), &FieldsOf<Reply>(),
        []() -> std::shared_ptr<sendseq> {
            auto request = std::make_shared<Request>();
            // Without this pg would stay empty. The name is looked up rather than captured, since
            // only a lambda without captures converts to the function pointer in PacketKind. The
            // lookup needs the finished table, so do not call makeRequest while the table is being
            // built.
            request->pg = KindOf<Request>().name;
            return request;
        },
        []() -> std::shared_ptr<recverror> { return std::make_shared<Reply>(); }};
}
// KIND(gift_box) becomes Kind<gift_box, recv_gift_box>("gift_box") with a comma after it, so the
// type's name is also the packet's name.
#define KIND(packet) Kind<packet, recv_##packet>(#packet),
}

const std::vector<PacketKind>& PacketKinds()
{
    static const std::vector<PacketKind> kinds = {EACH(KIND, attendance_day, attendance_reward, buff_levelup, buff_list,
        catacomb_buyticket, catacomb_end, catacomb_list, catacomb_start, catacomb_sweep, check_latency, combo_reward,
        explore_dispatch, explore_list, explore_reward, game_efficiency, game_loadall, game_offreward, game_ping, game_pingtest,
        game_reset, game_saveall, game_savecheck, game_savedata, game_start, game_tutorial, gift_box, gift_card, gift_firstjoin,
        hero_exchange, hero_levelup, hero_mergenormal, hero_mergespecial, hero_reset, hero_taming, hero_taminglist,
        hero_tamingrenewal, hero_upgrade, member_accountcheck, member_accountlinkage, member_accountoverwrite, member_brasklogin,
        member_changeicon, member_changelanguage, member_changenick, member_leave, member_login, member_loginbrask,
        member_profile, membership_switching, post_delall, post_list, post_read, post_readall, quest_achivelist,
        quest_achivereward, quest_achivesave, quest_dailylist, quest_dailyreward, quest_dailysave, quest_list, quest_save,
        shop_battlepass, shop_battlepassreward, shop_buycash, shop_buycashcheck, shop_buyitem, shop_info, shop_retrypurchase,
        shop_vip, shop_vipreward, stage_bossclear, stage_ranking, stage_returntribe, stage_stagereturn, stage_stagerush,
        worldboss_comment, worldboss_end, worldboss_ranking, worldboss_rewardget, worldboss_rewardinfo, worldboss_start)};
    return kinds;
}

const PacketKind* FindPacketKind(std::string_view name)
{
    // Keys and pointers refer to the table and its literals; nothing is copied.
    static const auto places = [] {
        std::unordered_map<std::string_view, const PacketKind*> made;
        for (const PacketKind& kind : PacketKinds()) made[kind.name] = &kind;
        return made;
    }();
    const auto found = places.find(name);
    return found == places.end() ? nullptr : found->second;
}

const PacketKind* FindPacketKind(const FieldList& request)
{
    for (const PacketKind& kind : PacketKinds())
        if (kind.request == &request) return &kind;
    // Null here makes KindOf throw a logic_error.
    return nullptr;
}
