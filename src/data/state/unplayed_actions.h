#pragma once

#include <set>
#include <string>

namespace client {

/// The emotes that the player may use but has not tried yet, by their number from 1. Stored for each player. Lists of
/// emotes are the server's texts of flags.
class UnplayedActions {
 public:
    /// Reads what an earlier run stored, as far as it is still unlocked.
    void Load(const std::string& playerGuid, const std::string& currentList);
    /// What `currentList` has beyond `previousList` is new.
    void Register(const std::string& previousList, const std::string& currentList);
    /// False when it had been played before.
    bool MarkPlayed(int interactNum);

    bool Contains(int interactNum) const { return numbers.contains(interactNum); }
    bool IsEmpty() const { return numbers.empty(); }

 private:
    void Save() const;

    std::string key;  // empty without a player
    std::set<int> numbers;
};

}  // namespace client
