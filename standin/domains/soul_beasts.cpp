#include "net/mud_client_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"

// Each kind's soul beast, which awakens star by star.
namespace standin {

using namespace DataPacket;

namespace {

struct SoulBeast {
    int stars = 0, intimacy = 0, intimacyExp = 0, birthday = 0;
};

struct SoulBeasts {
    std::map<std::string, SoulBeast> byKind;
};

}  // namespace

void AddSoulBeasts(Game& game) {
    game.AtBirth([](Player& player) {
        if (!player.IsSettled()) return;
        player.Of<SoulBeasts>().byKind = {
            {"PT00001", {3, 3, 40, Now() - day}}, {"PT00002", {1, 1, 0, Now() - day}}, {"PT00003", {0, 0, 0, Now()}}};
    });
    game.AtLogin([](Player& player) {
        for (const auto& [kind, beast] : player.Of<SoulBeasts>().byKind)
            player.Send<CSoulBeastAdd>(kind, beast.stars, beast.intimacy, beast.intimacyExp, beast.birthday);
    });
}

}  // namespace standin
