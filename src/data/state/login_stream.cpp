/*
 * Finds out what the player no longer has when the server sends his data again. Begin notes the
 * ids of everything known, and End treats those that the server has not named since as gone. For
 * most kinds it hands a made-up packet to the usual handler, so a removal takes the same path as
 * one sent by the server.
 */
#include "data/state/login_stream.h"

#include "core/common_services.h"
#include "data/state/data_center.h"
#include "meta/inventory/packet_data.h"
#include "net/mud_client_mgr.h"
#include "story/events/activity_data.h"
#include "story/quests/quest_data.h"
#include "story/quests/storyline_group.h"

namespace client {

void LoginStream::Begin() {
    const auto& player = Player();
    // One set serves all kinds, so an id that two kinds shared would count as a single one.
    unnamed.clear();
    const auto add = [this](const auto& known) {
        for (const auto& [id, one] : known) unnamed.insert(id);
    };
    add(player.pets);
    add(player.treasures);
    add(player.packetData->propItemList);
    add(player.packetData->matItemList);
    add(player.activityData->Announced());
    for (const auto& id : player.storylineGroup->Steps()) unnamed.insert(id);
    for (const auto& id : player.questData->Ids()) unnamed.insert(id);
}

void LoginStream::End() {
    const auto& player = Player();
    auto& packets = CommonServices::ClientManager();
    const auto tellGone = [this](auto& packet, const auto& known) {
        // Goes through a copy, because the handler may remove the entry from the map while the
        // loop runs. With pets a and b known and only a named, CPetDel is called once, for b.
        for (const auto& [id, one] : OrderedMap(known)) {
            if (IsNamed(id)) continue;
            std::remove_cvref_t<decltype(packet)> gone;  // says so by an amount of 0, or in any case
            gone.guid = id;
            packet.handler(gone);
        }
    };
    tellGone(packets.CPetDel, player.pets);
    tellGone(packets.CPetGemDestroy, player.treasures);
    tellGone(packets.CItemUpdate, player.packetData->propItemList);
    tellGone(packets.CMaterialUpdate, player.packetData->matItemList);

    for (const auto& [id, activity] : OrderedMap(player.activityData->Announced())) {
        if (IsNamed(id)) continue;
        DataPacket::CActivityCtl closed;
        closed.cmd = ActivityData::Close;
        // The data is a list with the id as its one entry, as the Close command is given here.
        closed.data = {id};
        packets.CActivityCtl.handler(closed);
    }
    for (const auto& id : player.storylineGroup->Steps()) {
        if (IsNamed(id)) continue;
        DataPacket::CStorylineUpdate over;
        over.guestId = id;
        over.ownedQty = StorylineGroup::isOver;
        packets.CStorylineUpdate.handler(over);
    }
    // Quests need no packet: the model itself drops those that are not named.
    player.questData->KeepOnly([this](const std::string& id) { return IsNamed(id); });
    // Comes last, after the final question to IsNamed.
    unnamed.clear();
}

}  // namespace client
