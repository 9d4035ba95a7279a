#include "standin/game.h"

#include "net/mud_client_mgr.h"
#include "standin/accounts.h"
#include "standin/domains.h"

namespace standin {

Game::Game() {
    AddDomains(*this);
}

Player& Game::PlayerOf(const std::string& login) {
    auto& player = players[login];
    if (!player) {
        player = std::make_shared<Player>(*this, "player-" + std::to_string(players.size()), "Lin");
        std::tie(player->start, player->step) = BeginningOf(login);
        for (const auto& give : births) give(*player);
    }
    return *player;
}

void Game::Welcome(Player& player) {
    for (const auto& tell : logins) tell(player);
    // Lists are complete one after the other, and last of all everything.
    for (const int signal : {3, 4, 5, 1}) player.Send<DataPacket::CSignal>(signal);
}

std::vector<client::Bytes> Game::LoginStream(const std::string& login) {
    std::vector<client::Bytes> frames;
    Player& player = PlayerOf(login);
    player.send = [&](client::ByteView frame) { frames.emplace_back(frame.begin(), frame.end()); };
    Welcome(player);
    player.send = nullptr;
    return frames;
}

void Game::Answer(Player& player, const Request& request) {
    const auto known = answers.find(request.packetId);
    if (known == answers.end()) return;
    const std::string subject = known->second.front().subjectOf(request);
    const Answering* best = nullptr;
    for (const auto& candidate : known->second) {
        const auto& asked = candidate.subject;
        const bool fits = asked.empty() || subject == asked || subject.starts_with(asked + " ");
        if (fits && (!best || asked.size() > best->subject.size())) best = &candidate;
    }
    if (best) best->answer(player, request);
}

void Game::Pass(double seconds) {
    now += seconds;
    while (!later.empty() && later.begin()->first <= now) later.extract(later.begin()).mapped()();
}

}  // namespace standin
