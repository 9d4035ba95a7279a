#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/array_reader.h"
#include "standin/parts.h"
#include "standin/player.h"

namespace standin {

/// The game server's world: its players, and what it answers to whom. It knows no network and no clock; whoever runs it
/// hands over requests and time.
class Game : public Parts {
 public:
    /// With all domains.
    Game();

    // ---- what a domain adds

    /// Gives a player what he begins with.
    void AtBirth(std::function<void(Player&)> give) { births.push_back(std::move(give)); }
    /// Tells a player what he owns when he logs in. Domains follow each other as domains.cpp lists them.
    void AtLogin(std::function<void(Player&)> tell) { logins.push_back(std::move(tell)); }

    /// Answers a request.
    template <class Packet>
    void On(std::function<void(Player&, const Packet&)> answer) {
        On<Packet>("", std::move(answer));
    }
    /// Answers those whose first field is this, or a text that goes on after it: a command, the key of a screen, the
    /// first words of an input. The most exact answer is taken.
    template <class Packet>
    void On(int command, std::function<void(Player&, const Packet&)> answer) {
        On<Packet>(std::to_string(command), std::move(answer));
    }
    template <class Packet>
    void On(const std::string& subject, std::function<void(Player&, const Packet&)> answer) {
        auto& [name, subjectOf, bySubject] = answers[Packet().Id()];
        name = engine::Access::Name<Packet>();
        subjectOf = &SubjectOf<Packet>;
        bySubject[subject] = [answer](Player& player, const Request& request) {
            Packet packet;
            request.ReadInto(packet);
            answer(player, packet);
        };
    }

    // ---- what runs it

    /// Who logs in with that; he begins his life here if he is new.
    Player& PlayerOf(const std::string& login);
    /// Who logs in with the same the next time is new.
    void Forget(const Player& player);
    /// Tells a player who has come all that is his.
    void Welcome(Player& player);
    /// All that he is told then, frame by frame.
    std::vector<client::Bytes> LoginStream(const std::string& login);
    void Answer(Player& player, const Request& request);
    /// As if he had asked for that himself.
    template <class Packet>
    void Answer(Player& player, const Packet& packet) {
        Request request{packet.Id(), {}};
        client::PacketFields::PutAll(packet, request.record);
        Answer(player, request);
    }
    void After(double seconds, std::function<void()> action) { later.emplace(now + seconds, std::move(action)); }
    /// Time goes on, and what is due happens.
    void Pass(double seconds);

    const std::map<std::string, std::shared_ptr<Player>>& Players() const { return players; }

 private:
    using Action = std::function<void(Player&, const Request&)>;
    struct Answers {
        std::string request;  // its class
        std::string (*subjectOf)(const Request& request);
        std::map<std::string, Action> bySubject;
    };
    static const Action* FindAnswer(const Answers& to, const Request& request);

    template <class Packet>
    static std::string SubjectOf(const Request& request) {
        Packet packet;
        request.ReadInto(packet);
        std::string subject;
        bool isFirst = true;
        engine::Access::OwnFields<Packet>([&](std::string_view, auto field) {
            if (std::exchange(isFirst, false)) subject = TextOf(packet.*field);
        });
        return subject;
    }
    static std::string TextOf(const std::string& text) { return text; }
    static std::string TextOf(int number) { return std::to_string(number); }
    static std::string TextOf(const client::Values&) { return {}; }

    std::map<std::string, std::shared_ptr<Player>> players;  // by what they log in with
    int lastPlayer = 0;
    std::vector<std::function<void(Player&)>> births, logins;
    std::map<int, Answers> answers;  // by the packet's number
    std::multimap<double, std::function<void()>> later;
    double now = 0;
};

/// What a request brings along in its last field: `DataOf(request).Get<int>(0)`.
template <class Packet>
engine::ArrayReader DataOf(const Packet& request) {
    return engine::ArrayReader(request.data.Json().as_array());
}

}  // namespace standin
