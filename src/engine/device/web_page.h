#pragma once

#include <functional>
#include <map>
#include <string>

namespace engine {

/// A web page for the player. Here it opens in the system's browser, beside the game, and cannot talk back; a viewer
/// shows the player where it went.
class WebPage {
 public:
    virtual ~WebPage() = default;

    /// Whether pages show within the game, and so can send messages to it.
    virtual bool IsEmbedded() const { return false; }

    /// With the status that the server gave. Pages that only left for the browser never finish.
    std::function<void(int status, const std::string& address)> onFinished;
    std::function<void(const std::map<std::string, std::string>& arguments)> onMessage;

    /// False when no page opens.
    virtual bool Load(const std::string& address);
    virtual void Show() {}
    virtual void ClearCache() {}
};

}  // namespace engine
