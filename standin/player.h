#pragma once

#include <array>
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/base/record.h"
#include "standin/client_link.h"
#include "standin/intimacy.h"
#include "standin/parts.h"

namespace standin {

class Game;

constexpr int day = 24 * 3600;

/// What most prices are in, by the ids of the game's tables.
namespace Money {
constexpr const char *mobi = "IT00001", *coins = "IT00002", *hatchCoins = "IT00003", *resonanceKeys = "IT00018",
                     *guildCoins = "IT00019";
}
/// In Unix seconds.
int Now();
/// The day in Taipei, counted from 1970; each begins with new quests and finds.
int Today();

/// One creature, as its messages tell it.
struct Pet {
    std::string guid, kind;
    int status = 0, medal = 0, mark = 0, abilityLevel = 1, birthday = 0;
    std::array<int, 21> values{};  ///< health, attack, defence, magic attack, magic defence, speed, then the rates
    std::vector<std::string> skills;
    int level = 0;
    std::string nickname;
    Intimacy intimacy{1, 0};
    int generation = 1;
};

/// One treasure.
struct Treasure {
    struct Ability {
        std::string id;
        int level = 1;
    };
    std::string guid, kind;
    int birthday = 0, mark = 0;
    bool isWorn = false;
    std::vector<Ability> abilities;
};

/// What a kind of creature has become under its master, whichever of them live with him.
struct SoulBeast {
    int stars = 0;
    Intimacy intimacy;
    int birthday = 0;
};

/// A player as the server keeps him over all his logins. What several domains need stands here; the rest is in parts
/// that belong to the file of one domain.
class Player : public std::enable_shared_from_this<Player>, public Parts {
 public:
    /// With what an account begins.
    enum class Start {
        Bare,      ///< eggs and what they need
        Newcomer,  ///< a team and a little money
        Settled,   ///< something in every corner of the game
        Rich,      ///< all there is, and thousands of creatures
    };

    Player(Game& game, std::string guid) : game(game), guid(std::move(guid)) {}

    Game& game;
    const std::string guid;
    int loginType = 0;  ///< of his last login: 0 as a guest, else by an account of that service
    std::string name;   ///< empty until he has made his character
    Start start = Start::Newcomer;
    bool IsSettled() const { return start >= Start::Settled; }
    bool isTaught = false;   ///< began with every lesson behind him
    int step = 1;            ///< of the main story: 1 is PL10001
    std::string area = "1";  ///< where he walks, as area_base has it
    std::set<int> binds;     ///< the kinds of outside accounts by which he can log in, too

    int race = 1;    ///< a human, an elf, and so on
    int gender = 2;  ///< 1 is a girl, 2 a boy
    /// Clothes by their places: hat, hair, face, suit, back, left hand, right hand, floating thing, expression, ears.
    std::array<std::string, 10> look = FirstLook(2);
    static std::array<std::string, 10> FirstLook(int gender);
    int picture = 1, frame = 1, title = 0;  ///< that others see beside his name; 0 is no title
    std::string guild;                      ///< its guid; empty without one

    std::map<std::string, int> amounts;  ///< of currencies, items and materials, by their id
    std::vector<Pet> pets;
    std::vector<Treasure> treasures;
    std::set<std::string> clothes;                ///< that he may wear
    std::map<std::string, SoulBeast> soulBeasts;  ///< of the kinds that he has owned

    // ---- telling him something; nobody hears it while he is away

    /// A packet with these values in its fields: `Send<CEggHatch>(3, array{1, 1, 0})`.
    template <class Packet, class... Values>
    void Send(const Values&... values) {
        Packet packet;
        const boost::json::value all[] = {engine::ToJson(values)..., nullptr};
        size_t next = 0;
        engine::Access::OwnFields<Packet>([&](std::string_view name, auto field) {
            if (next == sizeof...(Values)) return;
            const auto& value = all[next++];
            if constexpr (std::is_same_v<std::remove_cvref_t<decltype(packet.*field)>, boost::json::array>)
                packet.*field = value.as_array();
            else if (!engine::ReadValue(value, packet.*field))
                throw std::invalid_argument(std::string(name));
        });
        SendPacket(packet);
    }
    template <class Packet>
    void SendPacket(const Packet& packet) {
        if (send) send(ClientLink::FrameOf(packet));
    }
    /// Says why something is not done, by the id of a text and what it fills in: `Refuse("no_item001", "<ITN00002>")`.
    template <class... Values>
    void Refuse(const std::string& textId, const Values&... values) {
        Refuse(textId, std::vector<std::string>{values...});
    }
    void Refuse(const std::string& textId, const std::vector<std::string>& values);

    // ---- what he owns

    int Has(const std::string& id) const;
    /// Gives that many of an item, a kind of pet, a treasure or a piece of clothing, and tells him what he has now.
    void Give(const std::string& id, int amount = 1);
    /// Gives all of that, and shows it to him.
    void Reward(const std::map<std::string, int>& things);
    /// Gives or, below 0, takes what is counted, and tells him how much there is now.
    void Add(const std::string& id, int amount);
    /// Says how much he has of a currency; nothing for other items.
    void TellCurrency(const std::string& id);
    /// Takes that much; else takes nothing, says what is missing, and is false.
    bool Pay(const std::string& id, int amount);

    /// He sails or flies to another area, as area_base has it.
    void GoTo(const std::string& areaId);

    Pet* FindPet(const std::string& petGuid);
    Treasure* FindTreasure(const std::string& treasureGuid);
    /// Called whenever he gets a creature or a treasure of a kind that he has not had before.
    std::function<void(Player&, const std::string& kind)> foundKind;
    /// A creature as its kind is born, with an id of its own, which is nowhere yet.
    Pet NewPet(const std::string& kind);
    Treasure NewTreasure(const std::string& kind);
    /// It is his from now on. Of a new kind he gets the soul beast, too.
    void Add(const Pet& pet);
    void Tell(const Pet& pet);
    void Tell(const Treasure& treasure);
    void Tell(const std::pair<const std::string, SoulBeast>& beast);

    // ---- what comes later

    /// Also when he has left by then.
    void After(double seconds, std::function<void(Player&)> action);

    // ---- what may go wrong

    enum class Mishap {
        Late,     ///< answered after three seconds
        Silent,   ///< never answered
        Refused,  ///< with a reason
        Cut,      ///< the connection ends in place of an answer
        Lost      ///< done, but the connection ends before he hears of it
    };
    std::map<std::string, Mishap> mishaps;  ///< of his next request of that class, such as "SFight"

    /// Where his messages go; nothing while he is away.
    std::function<void(client::ByteView frame)> send;
    /// Ends his connection without a word; none while he is away.
    std::function<void()> cut;
    void Cut() const {
        if (cut) cut();  // he may have left before the server came to answer him
    }

 private:
    int lastThing = 0;
};

}  // namespace standin
