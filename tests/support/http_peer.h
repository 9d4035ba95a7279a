#pragma once

#include <memory>
#include <string>

namespace engine {

/// An HTTP server that answers what the test says, one request after the other.
class HttpPeer {
 public:
    HttpPeer();
    ~HttpPeer();

    std::string Url(const std::string& path = "/") const;

    /// Waits for the next request and returns it as it came: first line, headers, body.
    std::string Receive();
    /// Answers with these very bytes, or as many as the other side takes, and hangs up.
    void Answer(const std::string& bytes);

 private:
    struct State;
    std::unique_ptr<State> state;
};

}  // namespace engine
