/*
 * Plays an HTTP server over one LoopbackPort. Receive takes a new connection and reads one request
 * from it; Answer writes to that same connection and drops it, so each Answer needs a Receive
 * before it.
 */
#include "tests/support/http_peer.h"

#include "tests/support/loopback.h"

namespace engine {

struct HttpPeer::State {
    // Declared before client and so destroyed after it, since the client's socket uses the port's
    // io_context.
    LoopbackPort port;
    std::optional<LoopbackPort::Tcp::socket> client;
};

HttpPeer::HttpPeer() : state(std::make_unique<State>()) {}
HttpPeer::~HttpPeer() = default;

std::string HttpPeer::Url(const std::string& path) const {
    return "http://" + state->port.Address() + path;
}

std::string HttpPeer::Receive() {
    using boost::asio::dynamic_buffer;
    state->client = state->port.Accept();
    std::string request;
    state->port.Do("ask", [&](auto done) {
        boost::asio::async_read_until(*state->client, dynamic_buffer(request), "\r\n\r\n", done);
    });

    const std::string name = "Content-Length: ";
    // Without the header, length is npos, which is greater than head, so body becomes 0.
    const auto length = request.find(name), head = request.find("\r\n\r\n") + 4;
    const size_t body = length < head ? std::stoul(request.substr(length + name.size())) : 0;
    // The first read may already hold part of the body: with head 80, body 20 and 90 bytes read,
    // 10 are awaited.
    if (request.size() < head + body)
        state->port.Do("send the body", [&](auto done) {
            boost::asio::async_read(*state->client, dynamic_buffer(request),
                                    boost::asio::transfer_exactly(head + body - request.size()), done);
        });
    return request;
}

void HttpPeer::Answer(const std::string& bytes) {
    boost::system::error_code hungUp;  // whoever has heard enough may go first
    boost::asio::write(*state->client, boost::asio::buffer(bytes), hungUp);
    state->client.reset();
}

}  // namespace engine
