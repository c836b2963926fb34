/*
 * Fills the table of answering functions on construction, one group of packets after another, and
 * finds them by packet name, with null for a name nobody added.
 */
#include "server/packets/Packets.h"

Packets::Packets()
{
    for (auto* add : {AddLoginPackets, AddSavingPackets, AddHeroPackets, AddStagePackets, AddBoostPackets, AddGiftPackets,
             AddQuestPackets, AddMailPackets, AddShopPackets, AddPassPackets, AddTamingPackets, AddExplorationPackets,
             AddCatacombPackets, AddRaidPackets, AddMemberPackets})
        add(*this);
}

const Packets::Answerer* Packets::Find(std::string_view packet) const
{
    const auto found = packets_.find(packet);
    return found == packets_.end() ? nullptr : &found->second;
}
