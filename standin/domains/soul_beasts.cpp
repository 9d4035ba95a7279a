#include "engine/base/array_reader.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"

// Each kind's soul beast, which awakens star by star.
namespace standin {

using namespace DataPacket;

namespace {

struct SoulBeast {
    int stars = 0;
    Intimacy intimacy;
    int birthday = 0;
};

struct SoulBeasts {
    std::map<std::string, SoulBeast> byKind;
};

}  // namespace

void AddSoulBeasts(Game& game) {
    enum { IncreaseIntimacy = 2 };
    game.AtBirth([](Player& player) {
        if (!player.IsSettled()) return;
        player.Of<SoulBeasts>().byKind = {{"PT00001", {3, {3, 40}, Now() - day}},
                                          {"PT00002", {1, {1, 0}, Now() - day}},
                                          {"PT00003", {0, {0, 0}, Now()}}};
    });
    game.AtLogin([](Player& player) {
        for (const auto& [kind, beast] : player.Of<SoulBeasts>().byKind)
            player.Send<CSoulBeastAdd>(kind, beast.stars, beast.intimacy.level, beast.intimacy.exp, beast.birthday);
    });

    game.On<SSoulBeast>(IncreaseIntimacy, [](Player& player, const SSoulBeast& request) {
        auto& beasts = player.Of<SoulBeasts>().byKind;
        const auto found = beasts.find(request.beastId);
        const engine::ArrayReader meal(request.data.Json().as_array());
        const auto food = meal.Get<std::string>(0);
        const int amount = meal.Get<int>(1);
        if (found == beasts.end() || player.Has(food) < amount) return;
        auto& intimacy = found->second.intimacy;
        if (!intimacy.Feed(food, amount)) return;
        player.Add(food, -amount);
        player.Send<CSoulBeast>(IncreaseIntimacy, request.beastId, boost::json::array{intimacy.level, intimacy.exp});
    });
}

}  // namespace standin
