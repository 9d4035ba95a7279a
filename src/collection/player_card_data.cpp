#include "collection/player_card_data.h"

#include "core/common_services.h"
#include "data/state/neighbours.h"
#include "engine/base/array_reader.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "net/mud_server_mgr.h"

namespace client {

PlayerCardData::PlayerCardData(const boost::json::array& data) {
    // Without a name and an id there is no card. Anything else may be missing, such as the guild of who has none, and
    // what cannot be read costs only itself.
    const ArrayReader card(data);
    card.ReadInto(look.guid, name);
    size_t index = 2;
    const auto read = [&]<class Field>(Field& field) {
        try {
            field = card.Get<Field>(index++, Field());
        } catch (const BadElement& error) {
            Log::Error("[PlayerCardData] {}: {}", Guid(), error.what());
        }
    };
    const auto readAll = [&read](auto&... fields) { (read(fields), ...); };
    readAll(picture, frame, title, beastBookNumber, treasureBookNumber, beastMedalNumber, FashionNumber, mainLevel,
            WaterBattleLevel, FireBattleLevel, WindBattleLevel, InfinityBattleLevel, SynchronizerLevel, look.race,
            look.gender, loginTime, logoutTime);
    for (auto& part : look.parts) read(part);
    readAll(arenaRank, pvpRank, sleepySheepBossScore, blackWitchBossScore, guildGuid, guildName, guildPicture,
            guildFrame);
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
