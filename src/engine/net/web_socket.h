#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine {

/// A connection that carries binary messages to and from a server. It works on a thread of its own; its events are
/// raised on the main thread with the frame's posted jobs, in order of arrival. Whatever goes wrong ends in one
/// `failed` and one `closed`.
class WebSocket {
 public:
    using Bytes = std::vector<uint8_t>;

    struct Events {
        std::function<void()> opened;
        std::function<void(const Bytes& message)> received;
        std::function<void(const std::string& error)> failed;
        std::function<void(uint16_t code)> closed;  ///< the last one, also after Close
    };

    struct Limits {
        double connecting = 15;  ///< seconds for the server to take the connection
        double silence = 60;     ///< seconds without a sign of life; quiet servers are pinged in between
    };

    static constexpr uint16_t normalClosure = 1000, noCodeGiven = 1005, connectionLost = 1006;

    /// Starts connecting to a ws:// or wss:// address.
    WebSocket(const std::string& url, Events events, Limits limits);
    WebSocket(const std::string& url, Events events) : WebSocket(url, std::move(events), Limits()) {}
    /// Closes, but raises no event any more.
    ~WebSocket();

    bool IsOpen() const;
    /// False, and nothing is sent, unless the connection is open.
    bool Send(Bytes message);
    /// Holds up the program until everything has left, for a second at most. For its last moment.
    void WaitUntilSent() const;
    /// Says goodbye after what was sent before. Raises `closed` with this code in the next frame and nothing else.
    void Close(uint16_t code = normalClosure);

 private:
    struct Listener;
    class Connection;
    template <class Socket>
    class ConnectionOver;

    std::shared_ptr<Listener> listener;
    std::shared_ptr<Connection> connection;
};

}  // namespace engine
