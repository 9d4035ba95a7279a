#pragma once

#include <string>
#include <unordered_set>

namespace client {

/// At each login the server sends all that the player has. After a lost connection the client knows much of it already;
/// what the server doesn't name again is gone.
class LoginStream {
 public:
    /// Before the login is asked for.
    void Begin();
    /// The server has sent this pet, treasure, thing, activity, quest or step of the story.
    void Name(const std::string& id) { unnamed.erase(id); }
    bool IsNamed(const std::string& id) const { return !unnamed.contains(id); }
    /// All of it has come: everyone hears what is gone, as if the server had said so.
    void End();

 private:
    std::unordered_set<std::string> unnamed;
};

}  // namespace client
