#pragma once

#include <boost/json/object.hpp>
#include <functional>
#include <glm/vec2.hpp>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include "engine/base/color.h"
#include "engine/base/rectangle.h"

namespace engine {

class Video;
class WebPage;

/// Outside services that a platform lends. As they stand here they belong to a platform that has none: every call says
/// so, in the log and to its caller, and nothing is ever reported as done. A platform that has one derives from the
/// class and lends it with Platform<Ads>::Lend. Answers may come within the call or on another thread.
template <class Service>
class Platform {
 public:
    static Service& Get();
    /// Null takes it back.
    static void Lend(std::shared_ptr<Service> service);
};

/// What shows things that the program does not draw itself. Every device plays films and has a browser.
class Viewers {
 public:
    virtual ~Viewers() = default;
    virtual std::shared_ptr<Video> MakeVideo();
    virtual std::unique_ptr<WebPage> MakeWebPage();
    /// See Device::OpenAddress, which callers use.
    virtual bool OpenInBrowser(const std::string& address);
};

/// What the system keeps for itself of the display.
class DisplayEdges {
 public:
    virtual ~DisplayEdges() = default;
    /// The part without notches, rounded corners and system bars; of a desk's display, all of it.
    virtual Rectangle SafeArea(glm::ivec2 pixels);
};

/// Video ads that reward the player.
class Ads {
 public:
    virtual ~Ads() = default;
    /// An empty error means that the ad is ready to be shown.
    virtual void Load(const std::string& unit, std::function<void(std::string error)> onLoaded);
    virtual bool IsReady() const { return false; }

    struct Events {
        std::function<void()> onRewarded, onOpened, onClosed, onClicked, onImpression, onPaid;
        std::function<void(std::string error)> onFailed;
    };
    virtual void Show(Events events);
    virtual void Drop() {}
};

/// An account of the platform's that identifies the player.
class SignIn {
 public:
    struct Account {
        std::string displayName, email, userId;
        std::string idToken, authCode;  ///< secrets: never log them
    };
    enum class Outcome { Done, Cancelled, Failed };
    using Answer = std::function<void(Outcome outcome, const Account& account, const std::string& error)>;

    virtual ~SignIn() = default;
    virtual bool IsAvailable() const { return false; }
    virtual void Start(const std::string& clientId, Answer onAnswered);
    virtual void SignOut() {}
    /// Takes back what the player allowed the game.
    virtual void Disconnect() {}
};

/// Count what players do, for the people who run the game. A platform may have several of them, each with a name. An
/// empty error means that the service has taken what it was told.
class Analytics {
 public:
    struct Event {
        std::string name;
        boost::json::object values = {};
        std::optional<float> sum = {};  ///< what services add up over all such events
    };

    virtual ~Analytics() = default;
    virtual bool Has([[maybe_unused]] const std::string& service) const { return false; }
    virtual void Start(const std::string& service, std::function<void(std::string error)> onStarted);
    virtual std::string Identify(const std::string& service, const std::string& player);
    virtual std::string Logout(const std::string& service);
    virtual std::string Send(const std::string& service, const Event& event);
};

/// Notices that the system shows while the game is not running, and messages that its publisher pushes to all devices.
class Notifications {
 public:
    /// Players switch notices off by the channel.
    struct Channel {
        std::string id, name, description;
    };
    struct Notice {
        std::string title, text, smallIcon, largeIcon, channel;
        Color color;
        double seconds = 0;  ///< from now
    };
    using Message = std::map<std::string, std::string>;

    virtual ~Notifications() = default;
    /// An empty error means that messages will come.
    virtual void Register(std::function<void(const Message& message)> onMessage,
                          std::function<void(std::string error)> onRegistered);
    virtual void AskPermission() {}
    virtual void AddChannel(const Channel&) {}
    /// False when it will not be shown.
    virtual bool Schedule(const Notice& notice);
    virtual void CancelAll() {}
};

}  // namespace engine
