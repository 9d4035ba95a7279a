/*
 * Keeps the latest changed team per number until as many answers have come as changes were sent,
 * or fifteen seconds have passed since the last change.
 */
#include "game/stages/sent_teams.h"

#include "engine/base/clock.h"

namespace client {

void SentTeams::Add(int number, std::shared_ptr<Team> team) {
    constexpr double patience = 15;
    auto& [newest, answersDue, latest] = sent[number];
    newest = std::move(team);
    ++answersDue;
    latest = Clock::UnscaledTime() + patience;
}

const Team* SentTeams::Find(int number) const {
    const auto found = sent.find(number);
    return found != sent.end() && Clock::UnscaledTime() < found->second.latest ? found->second.team.get() : nullptr;
}

void SentTeams::OnAnswer(int number) {
    const auto found = sent.find(number);
    // After two changes the first answer lowers the count from 2 to 1, so the newer team stays.
    if (found != sent.end() && --found->second.answersDue == 0) sent.erase(found);
}

}  // namespace client
