#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/net/web_socket.h"

namespace engine {

/// A WebSocket server that does what the test says, step by step, with one client at a time. A step that the client
/// leaves without an answer raises an error.
class WebSocketPeer {
 public:
    using Bytes = WebSocket::Bytes;

    /// A secured one has a certificate of its own making.
    enum class Kind { Plain, Secured };
    explicit WebSocketPeer(Kind kind = Kind::Plain);
    ~WebSocketPeer();

    std::string Url() const;
    /// The file that holds the certificate.
    std::string CertificateFile() const;

    /// Takes the next client.
    void Accept();
    /// Takes the next client's connection, reads what it asks, and gives this answer in place of the right one.
    void AnswerInstead(const std::string& answer);

    Bytes Receive();
    void Send(const Bytes& message);
    void SendInPieces(const std::vector<Bytes>& pieces);
    /// Sends these bytes as they are, whatever they mean.
    void SendRaw(const Bytes& bytes);
    /// Says goodbye with this code and waits for the client's.
    void Close(uint16_t code);
    /// Waits for the client's goodbye and returns its code.
    uint16_t ReceiveClose();
    /// Drops the client without a word.
    void Vanish();

 private:
    struct State;
    std::unique_ptr<State> state;
};

}  // namespace engine
