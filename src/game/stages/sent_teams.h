#pragma once

#include <map>
#include <memory>

#include "game/stages/team.h"

namespace client {

/// Teams that the player has changed, until the server has told how it has them now. What it does not answer in time it
/// has not taken.
class SentTeams {
 public:
    /// The player goes on with it as if the server had it already.
    void Add(int number, std::shared_ptr<Team> team);
    /// Null when nothing is on its way.
    const Team* Find(int number) const;
    /// The answer to the first of those that are on their way.
    void OnAnswer(int number);

 private:
    struct Sent {
        std::shared_ptr<Team> team;
        int answersDue = 0;
        double latest = 0;
    };
    std::map<int, Sent> sent;
};

}  // namespace client
