#pragma once

#include <boost/asio.hpp>
#include <chrono>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>

namespace engine {

/// A server's side of the network, on a free port of this machine. The test takes its steps one by one; each ends
/// within ten seconds or raises an error.
class LoopbackPort {
 public:
    using Tcp = boost::asio::ip::tcp;

    std::string Address() const { return "127.0.0.1:" + std::to_string(acceptor.local_endpoint().port()); }

    Tcp::socket Accept() {
        Tcp::socket socket(context);
        Do("accept", [&](auto done) { acceptor.async_accept(socket, done); });
        return socket;
    }

    /// Starts an operation with a handler and waits for its end.
    template <class Start>
    void Do(const char* step, Start start) {
        const auto result = std::make_shared<std::optional<boost::system::error_code>>();
        start([result](boost::system::error_code error, auto&&...) { *result = error; });
        context.restart();
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (!*result && context.run_one_until(end)) {
        }
        if (!*result) throw std::runtime_error(std::string("the client does nothing: ") + step);
        if (**result) throw boost::system::system_error(**result, step);
    }

 private:
    boost::asio::io_context context;
    Tcp::acceptor acceptor{context, {boost::asio::ip::address_v4::loopback(), 0}};
};

}  // namespace engine
