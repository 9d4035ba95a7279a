/*
 * Passes query answers and chat messages to the parts of the player's state that keep them.
 * ListenToQueries subscribes both handlers; after that, the number in a packet, cmd or channel, is
 * cast to an enum and a switch picks the receiver. The JSON of an answer is handed on as it came,
 * without a look inside. A number that has no case ends in the log and changes nothing.
 */
#include "collection/player_card_data.h"
#include "core/subscriptions.h"
#include "core/ui_type.h"
#include "data/state/neighbours.h"
#include "data/state/packet_handlers.h"
#include "game/pets/pet_card_data.h"
#include "game/stages/rankings.h"
#include "social/channels.h"
#include "social/guild_data.h"

// Answers to what screens asked, and the chat.
namespace client {

namespace {

void CQueryResult(const DataPacket::CQueryResult& packet) {
    auto& player = Player();
    const auto& data = packet.data;
    // Captures by reference, so it must not outlive this call: data belongs to the packet.
    const auto addHistory = [&](Channel& channel) {
        Log::Info("【{}】 data: {}", NameOf(CQueryResultCmd(packet.cmd)), boost::json::serialize(data));
        channel.AddHistory(data);
    };
    switch (CQueryResultCmd(packet.cmd)) {
        using enum CQueryResultCmd;
        case CharacterCard:
            // The new card is stored before TakeWish is asked, so the data is kept even when no
            // screen is to open for it.
            player.playerCardData = std::make_shared<PlayerCardData>(data);
            if (player.playerCardData->TakeWish())
                Tell(&IWantedScreens::ShowScreen, UIType::PlayerCardUI, player.playerCardData.Keep());
            return;
        case BeastCard:
            return player.petCardData->SetData(data);

        case WorldChannel:
            return addHistory(*player.chWorld);
        case SystemChannel:
            return addHistory(*player.chSystem);
        // The history for ChatChannel goes to the guild's channel.
        case ChatChannel:
            return addHistory(*player.chGuild);

        case GuildCard:
            return player.guildData->SetGuildCard(data);
        case GuildCardMember:
            return player.guildData->SetMemberList(data);
        case GuildSearchList:
            return player.guildData->SetGuildList(data);
        case GuildBoardNow:
            return player.guildData->SetGuildBoard(data, false);
        case GuildBoardLastWeek:
            return player.guildData->SetGuildBoard(data, true);
        case GuildLog:
            return player.guildData->SetGuildLog(data);

        case ArenaRanking:
            return player.rankings->SetArena(data);
        case ShurabaRanking:
            return player.rankings->SetShuraba(data);
        case TrainingCompetitionRanking:
            return player.rankings->SetTrainingCompetition(data);
        case ColosseumRanking:
            return player.rankings->SetColosseum(data);
        case MeleeRanking:
            return player.rankings->SetMelee(data);
        // Both seasons share SetSeason; the flag is true for the hard one.
        case RainbowEasyRanking:
            return player.rankings->SetSeason(data, false);
        case RainbowHardRanking:
            return player.rankings->SetSeason(data, true);
        case SearchMorePepoleUsePet:
            return player.rankings->SetPetUse(data);

        // The screens that asked for these listen themselves.
        case PetUsed:
        // Returning here keeps these known values away from the warning below.
        case ArenaMain:
        case ArenaHistory:
        case SearchArenaRival:
        case SearchShurabaRival:
        case ShurabaMain:
        case ShurabaHistory:
            return;
    }
    // Every case above returns, so only a cmd without a case gets here.
    Log::Warning("[CQueryResult] 未處理的 cmd {}", packet.cmd);
}

}  // namespace

void PacketHandlers::ListenToQueries() {
    Listen(packets.CQueryResult, CQueryResult);
    // Captures nothing and asks for Player() with each packet, so no reference to a player is held
    // between packets.
    Listen(packets.CChannel, [](const DataPacket::CChannel& packet) {
        Log::Info("【CChannel】 Channel : {} , Gid : {} , Msg : {}", packet.channel, packet.gid, packet.msg);
        switch (ChannelType(packet.channel)) {
            case ChannelType::CHANNEL_SYS:
                return Player().chSystem->Add(packet);
            case ChannelType::CHANNEL_WORLD:
                return Player().chWorld->Add(packet);
            case ChannelType::CHANNEL_GUILD:
                return Player().chGuild->Add(packet);
        }
        // Reached only when no channel matched, since the cases return; the message is then
        // dropped.
        Log::Error("illegal channel {} !!!", packet.channel);
    });
}

}  // namespace client
