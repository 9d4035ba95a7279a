/*
 * Lets DataCenter receive query answers and chat messages and spread them over its own members.
 * ListenToQueries makes the two subscriptions, and CQueryResult then sorts the answers by cmd,
 * while a lambda sorts the chat by channel. Most answers only update stored data, but a character
 * card also opens its screen. The members reached through pointers have to exist before the first
 * packet arrives, as nothing here tests them for null.
 */
#include "app/common_services.h"
#include "collection/player_card_data.h"
#include "core/subscriptions.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "game/pets/pet_card_data.h"
#include "game/stages/rankings.h"
#include "social/channels.h"
#include "social/guild_data.h"
#include "ui/framework/ui_manager.h"

// Answers to what screens asked, and the chat.
namespace client {

void DataCenter::ListenToQueries() {
    auto& packets = CommonServices::ClientManager();
    Listen(packets.CQueryResult, &DataCenter::CQueryResult);
    // The lambda holds a bare this, so it may run only while this DataCenter is alive.
    Listen(packets.CChannel, [this](const DataPacket::CChannel& packet) {
        Log::Info("【CChannel】 Channel : {} , Gid : {} , Msg : {}", packet.channel, packet.gid, packet.msg);
        switch (ChannelType(packet.channel)) {
            case ChannelType::CHANNEL_SYS:
                return chSystem->Add(packet);
            case ChannelType::CHANNEL_WORLD:
                return chWorld->Add(packet);
            case ChannelType::CHANNEL_GUILD:
                return chGuild->Add(packet);
        }
        // A channel that matches no case adds nothing and leaves just this line in the log.
        Log::Error("illegal channel {} !!!", packet.channel);
    });
}

void DataCenter::CQueryResult(const DataPacket::CQueryResult& packet) {
    const auto& data = packet.data;
    // Logs the whole answer under the name of its cmd before the channel takes it in.
    const auto addHistory = [&](Channel& channel) {
        Log::Info("【{}】 data: {}", NameOf(CQueryResultCmd(packet.cmd)), boost::json::serialize(data));
        channel.AddHistory(data);
    };
    switch (CQueryResultCmd(packet.cmd)) {
        using enum CQueryResultCmd;
        case CharacterCard:
            // Each answer makes a new object instead of changing the last one, so whoever still
            // holds the earlier pointer keeps the earlier contents.
            playerCardData = std::make_shared<PlayerCardData>(data);
            // Forget ends the chain, so this handler does not wait for the transition to finish.
            return UI().ShowNextWithUITransition(UIType::PlayerCardUI, playerCardData).Forget();
        case BeastCard:
            return petCardData->SetData(data);

        case WorldChannel:
            return addHistory(*chWorld);
        case SystemChannel:
            return addHistory(*chSystem);
        case ChatChannel:
            return addHistory(*chGuild);

        case GuildCard:
            return guildData->SetGuildCard(data);
        case GuildCardMember:
            return guildData->SetMemberList(data);
        case GuildSearchList:
            return guildData->SetGuildList(data);
        case GuildBoardNow:
            // The flag tells SetGuildBoard which week the data is for: false for the present one,
            // true for the last.
            return guildData->SetGuildBoard(data, false);
        case GuildBoardLastWeek:
            return guildData->SetGuildBoard(data, true);
        case GuildLog:
            return guildData->SetGuildLog(data);

        case ArenaRanking:
            return rankings->SetArena(data);
        case ShurabaRanking:
            return rankings->SetShuraba(data);
        case TrainingCompetitionRanking:
            return rankings->SetTrainingCompetition(data);
        case ColosseumRanking:
            return rankings->SetColosseum(data);
        case MeleeRanking:
            return rankings->SetMelee(data);
        case RainbowEasyRanking:
            return rankings->SetSeason(data, false);
        case RainbowHardRanking:
            return rankings->SetSeason(data, true);
        case SearchMorePepoleUsePet:
            return rankings->SetPetUse(data);

        // The screens that asked for these listen themselves.
        case PetUsed:
        // These need a case of their own although nothing is done, or each answer would be logged
        // as unhandled.
        case ArenaMain:
        case ArenaHistory:
        case SearchArenaRival:
        case SearchShurabaRival:
        case ShurabaMain:
        case ShurabaHistory:
            return;
    }
    // Logs the raw number, because a cmd without a case may have no name.
    Log::Warning("[CQueryResult] 未處理的 cmd {}", packet.cmd);
}

}  // namespace client
