#include <array>

#include "data/tables/rows/weather_info.h"
#include "engine/base/split_reader.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"
#include "standin/tables.h"

// The sky over all players: day in the first half of each hour, dusk in the second, and other weather each time.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

constexpr int halfHour = 1800;
enum Sky { Midnight = 1, Noon, Dusk };
enum Falling { Nothing, Leaves, Petals };

/// One after the other, as the table has them.
int WeatherAt(int time) {
    const auto& all = Table<client::weather_info>();
    const int half = time / halfHour;
    return all[size_t(half + half / 12) % all.size()].weather_id;  // forecasts look 12 of them ahead
}

void TellSky(Player& player) {
    const int half = Now() / halfHour;
    player.Send<CDayTime>(half % 2 ? Dusk : Noon, WeatherAt(Now()), half % 3);
}

void TurnAtNextHalfHour(Game& game) {
    game.After(halfHour - Now() % halfHour, [&game] {
        for (const auto& [login, player] : game.Players()) TellSky(*player);
        TurnAtNextHalfHour(game);
    });
}

}  // namespace

void AddSky(Game& game) {
    game.AtLogin([](Player& player) {
        constexpr int quarter = 6 * 3600;
        TellSky(player);
        player.Send<CPropMix>(
            client::CPropMixType::WeatherForcast,
            array{Now(), WeatherAt(Now() + quarter), WeatherAt(Now() + 2 * quarter), WeatherAt(Now() + 3 * quarter)});
    });
    TurnAtNextHalfHour(game);

    // "SKY 3 1 0" to look at one.
    game.On<SGiftCard>("SKY", [](Player& player, const SGiftCard& card) {
        std::array sky{0, int(Noon), 2, int(Nothing)};
        const auto words = engine::Split(card.giftId, ' ');
        for (size_t i = 1; i < std::min(words.size(), sky.size()); ++i) sky[i] = std::atoi(words[i].c_str());
        player.Send<CDayTime>(sky[1], sky[2], sky[3]);
    });
}

}  // namespace standin
