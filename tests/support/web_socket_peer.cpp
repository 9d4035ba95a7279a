/*
 * Plays a WebSocket server, plain or over TLS, one blocking step at a time. Whether there is a
 * certificate path decides the kind: Url, Accept and the destructor go by it. Accept puts a stream
 * of the fitting type into the client variant, and the later steps reach it through WithClient, so
 * they need an Accept first. LoopbackPort::Do drives the asynchronous operations and raises their
 * errors.
 */
#include "tests/support/web_socket_peer.h"

#include <openssl/pem.h>
#include <openssl/x509v3.h>
#include <unistd.h>

#include <boost/asio/ssl.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>
#include <filesystem>

#include "tests/support/loopback.h"

namespace engine {
namespace {

namespace asio = boost::asio;
namespace websocket = boost::beast::websocket;
using Tcp = asio::ip::tcp;
using Plain = websocket::stream<Tcp::socket>;
using Secured = websocket::stream<asio::ssl::stream<Tcp::socket>>;

/// Writes a fresh key and a certificate for 127.0.0.1, signed by itself.
void MakeCertificate(const std::string& path) {
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(EVP_EC_gen("P-256"), EVP_PKEY_free);
    const std::unique_ptr<X509, decltype(&X509_free)> certificate(X509_new(), X509_free);
    X509_set_version(certificate.get(), X509_VERSION_3);
    // Valid from an hour ago until an hour from now.
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -3600);
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3600);
    X509_set_pubkey(certificate.get(), key.get());
    auto* name = X509_get_subject_name(certificate.get());
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const uint8_t*>("test"), -1, -1, 0);
    X509_set_issuer_name(certificate.get(), name);
    // Url names the server by its IP address, so a client that checks the host looks for that
    // address here.
    auto* place = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "IP:127.0.0.1");
    // This stores a copy, so the extension still has to be freed here.
    X509_add_ext(certificate.get(), place, -1);
    X509_EXTENSION_free(place);
    // Signing comes last because the signature covers the fields set above.
    X509_sign(certificate.get(), key.get(), EVP_sha256());

    // Key and certificate share one file, which Accept reads once for each. It is complete only
    // when fclose has flushed it at the end of the scope.
    const std::unique_ptr<FILE, decltype(&fclose)> file(fopen(path.c_str(), "w"), fclose);
    PEM_write_PrivateKey(file.get(), key.get(), nullptr, nullptr, 0, nullptr, nullptr);
    PEM_write_X509(file.get(), certificate.get());
}

}  // namespace

struct WebSocketPeer::State {
    LoopbackPort port;
    std::string certificate;
    // Empty until Accept and again after Vanish; WithClient then throws std::bad_optional_access.
    std::optional<std::variant<Plain, Secured>> client;

    template <class Use>
    void WithClient(Use use) {
        std::visit(use, client.value());
    }
};

WebSocketPeer::WebSocketPeer(Kind kind) : state(std::make_unique<State>()) {
    if (kind == Kind::Plain) return;
    // The process number keeps test programs that run side by side from using the same file.
    state->certificate = std::filesystem::temp_directory_path() / fmt::format("test-certificate-{}.pem", getpid());
    MakeCertificate(state->certificate);
}

WebSocketPeer::~WebSocketPeer() {
    if (!state->certificate.empty()) std::filesystem::remove(state->certificate);
}

std::string WebSocketPeer::Url() const {
    return (state->certificate.empty() ? "ws://" : "wss://") + state->port.Address() + "/game?id=1";
}

std::string WebSocketPeer::CertificateFile() const {
    return state->certificate;
}

void WebSocketPeer::Accept() {
    auto socket = state->port.Accept();
    if (state->certificate.empty()) {
        state->client.emplace(std::in_place_type<Plain>, std::move(socket));
    } else {
        // The context may end with this block, since OpenSSL counts references and the stream's
        // SSL object holds one.
        asio::ssl::context security(asio::ssl::context::tls_server);
        security.use_certificate_chain_file(state->certificate);
        security.use_private_key_file(state->certificate, asio::ssl::context::pem);
        auto& client =
            std::get<Secured>(state->client.emplace(std::in_place_type<Secured>, std::move(socket), security));
        // TLS has to stand before the WebSocket handshake below can run inside it.
        state->port.Do("secure the connection",
                       [&](auto done) { client.next_layer().async_handshake(asio::ssl::stream_base::server, done); });
    }
    state->WithClient([&](auto& client) {
        // Beast sends text messages unless told otherwise.
        client.binary(true);
        state->port.Do("open", [&](auto done) { client.async_accept(done); });
    });
}

void WebSocketPeer::AnswerInstead(const std::string& answer) {
    auto socket = state->port.Accept();
    std::string question;
    state->port.Do(
        "ask", [&](auto done) { asio::async_read_until(socket, asio::dynamic_buffer(question), "\r\n\r\n", done); });
    // The socket is local, so the connection closes on return and client stays as it was.
    asio::write(socket, asio::buffer(answer));
}

WebSocketPeer::Bytes WebSocketPeer::Receive() {
    Bytes message;
    auto buffer = asio::dynamic_buffer(message);
    // Steps are named for what the client should do, here send, because the name ends up in the
    // error text.
    state->WithClient(
        [&](auto& client) { state->port.Do("send", [&](auto done) { client.async_read(buffer, done); }); });
    return message;
}

void WebSocketPeer::Send(const Bytes& message) {
    state->WithClient([&](auto& client) {
        state->port.Do("receive", [&](auto done) { client.async_write(asio::buffer(message), done); });
    });
}

void WebSocketPeer::SendInPieces(const std::vector<Bytes>& pieces) {
    state->WithClient([&](auto& client) {
        for (const auto& piece : pieces)
            state->port.Do("receive", [&](auto done) {
                // The flag marks the final frame: three pieces go out with false, false, true and
                // form one message. Comparing addresses keeps an earlier piece with equal bytes
                // from counting as the last.
                client.async_write_some(&piece == &pieces.back(), asio::buffer(piece), done);
            });
    });
}

void WebSocketPeer::SendRaw(const Bytes& bytes) {
    // The next layer lies below the WebSocket framing, so no frame header is added; on a secured
    // connection the bytes are still encrypted.
    state->WithClient([&](auto& client) { asio::write(client.next_layer(), asio::buffer(bytes)); });
}

void WebSocketPeer::Close(uint16_t code) {
    state->WithClient(
        [&](auto& client) { state->port.Do("say goodbye", [&](auto done) { client.async_close(code, done); }); });
}

uint16_t WebSocketPeer::ReceiveClose() {
    // The client's goodbye ends the read with the error closed, which is the expected outcome
    // here; other errors go on to the test.
    try {
        Receive();
    } catch (const boost::system::system_error& error) {
        if (error.code() != websocket::error::closed) throw;
    }
    uint16_t code = 0;
    state->WithClient([&](auto& client) { code = client.reason().code; });
    return code;
}

void WebSocketPeer::Vanish() {
    // Destroying the stream closes the socket without sending a close frame.
    state->client.reset();
}

}  // namespace engine
