#include <array>
#include <cmath>
#include <numbers>
#include <random>
#include <span>

#include "data/tables/rows/item_data.h"
#include "data/tables/rows/npc_data.h"
#include "data/tables/rows/pet_base.h"
#include "engine/base/split_reader.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/island.h"
#include "standin/domains/neighbours.h"
#include "standin/domains/residents.h"
#include "standin/game.h"
#include "standin/tables.h"

// Who walks about in the plaza: players who are there, and neighbours who always are.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

/// A neighbour on his way around the fountain.
struct Walker : Neighbour {
    std::string pet = {};  ///< that trots behind him
    int x = 0, z = 0;
    double angle = 0;
    std::string walked = {};  ///< a pet that he takes for a walk
    bool stays = false;       ///< where he was called to
};

/// Where a player stands.
struct Place {
    int x = 64, z = 33;
    bool isKnown = false;  // else nobody has seen him yet
};

class Square {
 public:
    explicit Square(Game& of) : game(of) {
        const auto& pets = Table<client::pet_base>();
        for (const auto& neighbour : Neighbours()) {
            const size_t i = neighbours.size();
            auto& who = neighbours.emplace_back(Walker{neighbour});
            const auto& kind = pets[i % pets.size()].pt_ID;
            if (i % 3 == 1) who.pet = kind;
            if (i % 6 == 3) who.walked = kind;
            who.angle = double(i) * std::numbers::pi / 6;
            Walk(who);
        }
    }

    /// Tells a player who has come who is there, himself first.
    void Welcome(Player& player) {
        Show(player, player);
        for (const auto& other : Others(player)) {
            Show(*other, player);
            Show(player, *other);
        }
        for (const auto& who : NeighboursOf(player)) {
            Show(who, player);
            ShowWalkedPet(who, player);
        }
        ShowResidents(player);
        player.Of<Place>().isKnown = true;
        if (!std::exchange(isBusy, true)) GoOn();
    }
    bool IsNearSomebody(Player& player) const {
        constexpr int near = 4;
        const auto& place = player.Of<Place>();
        return std::ranges::any_of(NeighboursOf(player), [&](const Walker& who) {
            return std::hypot(who.x - place.x, who.z - place.z) < near;
        });
    }
    /// He stands there from now on.
    void Call(const std::string& guid, int x, int z) {
        const auto who = std::ranges::find(neighbours, guid, &Walker::guid);
        if (who == neighbours.end()) return;
        who->x = x;
        who->z = z;
        who->stays = true;
        constexpr int right = 1;
        for (const auto& [login, player] : game.Players()) player->Send<CCharForceMove>(guid, x, 0, z, right);
    }
    template <class Packet, class... Values>
    void TellOthers(const Player& but, const Values&... values) {
        for (const auto& other : Others(but)) other->Send<Packet>(values...);
    }
    static void Show(Player& who, Player& to) {
        const auto& place = who.Of<Place>();
        Show({AsNeighbour(who), "", place.x, place.z}, to);
    }

 private:
    static void Show(const Walker& who, Player& to) {
        enum { Self = 0 };
        const array data{Self, boost::json::value(who.pet), 0, 0, who.picture, who.frame}, none;
        to.Send<CCharShow>("oid-" + who.guid, who.guid, who.name, who.x, 0, who.z, int(who.x < 64), who.race,
                           who.gender, who.title, 0, data, none);
        const auto& [hat, hair, face, suit, back, left, right, floating, expression, ears] = who.look;
        to.Send<CAvatarList>(who.guid, hat, hair, face, suit, back, left, right, floating, expression, ears);
    }
    static std::string WalkedPetOf(const Walker& who) { return who.guid + "-pet"; }
    static void ShowWalkedPet(const Walker& who, Player& to) {
        if (who.walked.empty()) return;
        const auto guid = WalkedPetOf(who);
        constexpr int right = 1, fire = 2;
        const std::string name = who.name + " ♥";
        to.Send<CCharShowPet>("oid-" + guid, guid, who.walked, name, who.name, who.x + 2, 0, who.z, right, fire);
    }
    /// Those who have seen the plaza and not left the game.
    std::vector<std::shared_ptr<Player>> Others(const Player& but) const {
        std::vector<std::shared_ptr<Player>> others;
        for (const auto& [login, player] : game.Players())
            if (player.get() != &but && player->send && player->Of<Place>().isKnown) others.push_back(player);
        return others;
    }

    /// On the battlefield there are only those who fight.
    std::span<const Walker> NeighboursOf(const Player& player) const {
        return std::span(neighbours).first(player.area == battlefield ? islanders - 1 : neighbours.size());
    }
    /// Around the fountain, and not too close to others or to where players arrive.
    void Walk(Walker& who) {
        constexpr int middleX = 64, middleZ = 42, apart = 5, tries = 20;
        for (int i = 0; i < tries; ++i) {
            const double angle = who.angle + (int(random() % 5) - 2) * 0.4, way = 6 + int(random() % 8);
            const int x = middleX + int(std::lround(way * std::cos(angle)));
            const int z = middleZ + int(std::lround(way * std::sin(angle)));
            const Place arrival;
            if (std::hypot(x - arrival.x, z - arrival.z) < apart) continue;
            const bool isFree = std::ranges::none_of(neighbours, [&](const Walker& other) {
                return &other != &who && std::hypot(x - other.x, z - other.z) < apart;
            });
            if (!isFree && who.x != 0) continue;
            who.x = x;
            who.z = z;
            who.angle = angle;
            if (isFree) return;
        }
    }
    /// Each second one of them walks on or waves, as long as somebody is there to see it.
    void GoOn() {
        game.After(1, [this] {
            auto& who = neighbours[random() % neighbours.size()];
            const bool moves = !who.stays && random() % 4 != 0;
            if (moves) Walk(who);
            isBusy = false;
            for (const auto& [login, player] : game.Players()) {
                if (!player->send) continue;
                isBusy = true;
                if (!moves) {
                    player->Send<CAnimation>(who.guid, std::to_string(1 + random() % 5));
                    continue;
                }
                player->Send<CCharMove>(who.guid, who.x, 0, who.z);
                if (!who.walked.empty()) player->Send<CCharMove>(WalkedPetOf(who), who.x + 2, 0, who.z);
            }
            if (isBusy) GoOn();
        });
    }

    Game& game;
    std::minstd_rand random;
    std::vector<Walker> neighbours;
    bool isBusy = false;
};

}  // namespace

void AddPeople(Game& game) {
    const auto square = std::make_shared<Square>(game);
    game.On<SLook>("me", [square](Player& player, const SLook&) { square->Welcome(player); });
    game.On<SMoveTo>([square](Player& player, const SMoveTo& to) {
        auto& place = player.Of<Place>();
        place.x = to.x;
        place.z = to.z;
        square->TellOthers<CCharMove>(player, player.guid, to.x, to.y, to.z);
        if (player.area == battlefield && square->IsNearSomebody(player)) MeetOnIsland(player);
    });

    // At once to somebody who lives there. All characters are shown anew, since the player has forgotten the others.
    game.On<SClick>("lobby_map", [square](Player& player, const SClick& click) {
        const auto* resident = Find(&client::npc_data::npc_id, click.args);
        if (!resident) return;
        const engine::SplitReader at(resident->player_position, ',');
        auto& place = player.Of<Place>();
        place.x = at.Number(0);
        place.z = at.Number(2);
        constexpr int right = 1;
        player.Send<CCharForceMove>(player.guid, place.x, 0, place.z, right);
        square->Welcome(player);
    });
    // The gate of festivals and islands leads back to the middle of the plaza.
    game.On<SLook>("NC10000", [](Player& player, const SLook&) {
        player.Of<Place>() = {};
        player.GoTo("1");
    });
    // "AREA 2 44 62" takes the player to that place of an area.
    game.On<SGiftCard>("AREA", [](Player& player, const SGiftCard& card) {
        const auto words = engine::Split(card.giftId, ' ');
        if (words.size() != 4) return;
        player.Of<Place>() = {std::atoi(words[2].c_str()), std::atoi(words[3].c_str())};
        player.GoTo(words[1]);
    });

    // "come neighbour-1 70 33" brings him there.
    game.On<SInput>("come", [square](Player&, const SInput& input) {
        const engine::SplitReader words(input.arg, ' ');
        square->Call(words.Text(1), words.Number(2), words.Number(3));
    });

    const auto act = [square](Player& player, const std::string& number) {
        player.Send<CAnimation>(player.guid, number);
        square->TellOthers<CAnimation>(player, player.guid, number);
    };
    game.On<SAnimation>([act](Player& player, const SAnimation& emote) { act(player, emote.cmd_list); });
    constexpr int fireworks = 1500;
    for (const auto& item : Table<client::item_data>())
        if (item.IT_CATEGORY == fireworks)
            game.On<SUse>(item.IT_ID, [act, item](Player& player, const SUse&) {
                if (player.Pay(item.IT_ID, 1)) act(player, item.IT_ATTR01);
            });
}

}  // namespace standin
