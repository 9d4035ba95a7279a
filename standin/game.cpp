/*
 * Routes requests to the handlers that the domains register, and keeps the players and the delayed
 * actions. Registration happens in the constructor, before a player can exist. A login finds or
 * makes a player, Welcome tells him what he owns, and Answer looks up a handler by packet number
 * and subject. Delayed work waits in later until Pass moves the clock.
 */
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
        player = std::make_shared<Player>(*this, "player-" + std::to_string(++lastPlayer));
        const auto beginning = BeginningOf(login);
        player->start = beginning.start;
        player->step = beginning.step;
        player->name = beginning.name;
        player->isTaught = beginning.isTaught;
        for (const auto& give : births) give(*player);
        for (const auto& [id, amount] : beginning.things) player->Give(id, amount);
    }
    return *player;
}

void Game::Forget(const Player& player) {
    std::erase_if(players, [&](const auto& entry) { return entry.second.get() == &player; });
}

void Game::Welcome(Player& player) {
    for (const auto& tell : logins) tell(player);
    // Lists are complete one after the other, and last of all everything.
    for (const int signal : {3, 4, 5, 1}) player.Send<DataPacket::CSignal>(signal);
}

std::vector<client::Bytes> Game::LoginStream(const std::string& login) {
    std::vector<client::Bytes> frames;
    Player& player = PlayerOf(login);
    // The lambda holds frames by reference, so send has to be emptied before the function returns.
    player.send = [&](client::ByteView frame) { frames.emplace_back(frame.begin(), frame.end()); };
    Welcome(player);
    player.send = nullptr;
    return frames;
}

void Game::Answer(Player& player, const Request& request) {
    const auto known = answers.find(request.packetId);
    if (known == answers.end()) return;
    const auto* answer = FindAnswer(known->second, request);
    if (!answer) return;
    // Extracting uses the mishap up: it strikes one request, and the next of that class is
    // answered as usual.
    const auto mishap = player.mishaps.extract(known->second.request);
    if (!mishap) return (*answer)(player, request);
    switch (mishap.mapped()) {
        case Player::Mishap::Late:
            // The pointer stays good during the wait, since a std::map does not move its entries.
            return player.After(3, [answer, request](Player& player) { (*answer)(player, request); });
        case Player::Mishap::Silent:
            return;
        case Player::Mishap::Refused:
            return player.Refuse("系統出現問題，請協助通知客服人員");
        case Player::Mishap::Lost:
            player.send = nullptr;
            (*answer)(player, request);
            return player.Cut();
        case Player::Mishap::Cut:
            return player.Cut();
    }
}

// A subject "7 buy 3" is tried as "7 buy 3", "7 buy", "7" and at last as the empty one, where
// handlers without a subject stand. Cuts are made at spaces, so 12 does not fall back to 1.
const Game::Action* Game::FindAnswer(const Answers& to, const Request& request) {
    // First for all that is asked, then for ever fewer of its words.
    for (std::string subject = to.subjectOf(request);;
         subject.resize(subject.find(' ') == subject.npos ? 0 : subject.rfind(' '))) {
        if (const auto found = to.bySubject.find(subject); found != to.bySubject.end()) return &found->second;
        if (subject.empty()) return nullptr;
    }
}

void Game::Pass(double seconds) {
    // The clock jumps first: if Pass(10) starts at 0 and runs an action due at 3 that asks for
    // another in 3 seconds, that one is due at 13, not at 6.
    now += seconds;
    while (!later.empty() && later.begin()->first <= now) later.extract(later.begin()).mapped()();
}

}  // namespace standin
