#include "collection/player_card_data.h"

#include "core/common_services.h"
#include "data/state/neighbours.h"
#include "engine/base/array_reader.h"
#include "engine/base/process_state.h"
#include "net/mud_server_mgr.h"

namespace client {

PlayerCardData::PlayerCardData(const boost::json::array& data) {
    // Without a name and an id there is no card. Anything else may be missing, such as the guild of who has none.
    constexpr size_t identity = 2, fieldCount = 37;
    auto card = data;
    if (card.size() >= identity) card.resize(std::max(card.size(), fieldCount));
    auto& parts = look.parts;
    ArrayReader(card).ReadInto(look.guid, name, picture, frame, title, beastBookNumber, treasureBookNumber,
                               beastMedalNumber, FashionNumber, mainLevel, WaterBattleLevel, FireBattleLevel,
                               WindBattleLevel, InfinityBattleLevel, SynchronizerLevel, look.race, look.gender,
                               loginTime, logoutTime, parts[0], parts[1], parts[2], parts[3], parts[4], parts[5],
                               parts[6], parts[7], parts[8], parts[9], arenaRank, pvpRank, sleepySheepBossScore,
                               blackWitchBossScore, guildGuid, guildName, guildPicture, guildFrame);
}

namespace {

struct Wish {
    std::string guid;
    std::function<bool()> isWaiting;
};
ProcessState<std::vector<Wish>> wishes;  // for cards that are on their way

void Ask(const std::string& playerGuid, std::function<void()> ask) {
    AskFor("card of " + playerGuid, [=] {
        if (const auto* screens = IWantedScreens::Current()) wishes->push_back({playerGuid, screens->StaysHere()});
        ask();
    });
}

}  // namespace

void PlayerCardData::Request(const std::string& playerGuid) {
    Ask(playerGuid, [=] { CommonServices::ServerManager().SClick.SendData("eprofilepopup_playerinfo", playerGuid); });
}

void PlayerCardData::RequestInWorld(const std::string& playerGuid, const std::string& oid) {
    Ask(playerGuid, [=] { CommonServices::ServerManager().SLook.SendData(oid); });
}

bool PlayerCardData::TakeWish() const {
    const auto wish = std::ranges::find(*wishes, Guid(), &Wish::guid);
    if (wish == wishes->end()) return true;
    const bool isLatest = wish + 1 == wishes->end(), isWanted = isLatest && wish->isWaiting();
    wishes->erase(wishes->begin(), wish + 1);  // answers come in order
    return isWanted;
}

}  // namespace client
