/*
 * Carries WebSocket connections on one network thread and hands what happens to the main thread.
 * WebSocket and its Listener belong to the main thread, a Connection to the network thread. Calls
 * go over by asio::post with a shared pointer to the connection, events come back through Tell
 * with a weak pointer to the listener. So neither side locks anything, and a WebSocket that is
 * gone hears nothing more. On the network thread one coroutine connects and then reads until an
 * error, while another runs only while there is something to write.
 */
#include "engine/net/web_socket.h"

#include <curl/curl.h>

#include <boost/asio.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>
#include <future>
#include <thread>

#include "engine/base/posted_jobs.h"

namespace engine {
namespace {

namespace asio = boost::asio;
namespace websocket = boost::beast::websocket;
using asio::use_awaitable;
using Tcp = asio::ip::tcp;

/// One thread carries all connections. At exit it stops between two steps.
class NetworkThread {
 public:
    static asio::io_context& Context() {
        // Made by the first caller, so a program without connections has no such thread.
        static NetworkThread only;
        return only.context;
    }

 private:
    NetworkThread() {
        OPENSSL_init_ssl(0, nullptr);  // first, so that at exit it is taken down after this thread
        thread = std::thread([this] { context.run(); });
    }
    ~NetworkThread() {
        context.stop();
        thread.join();
    }

    // Never destroyed, because that would wait for the system's look-up of a host that may take half a minute.
    asio::io_context& context = *new asio::io_context(1);
    // Keeps run() from returning, and the thread from ending, while there is no connection.
    asio::executor_work_guard<asio::io_context::executor_type> work{context.get_executor()};
    std::thread thread;
};

// Types of our own instead of asio's, so that the lookup by argument type reaches this namespace
// and finds async_teardown below.
struct Plain : Tcp::socket {
    using Tcp::socket::socket;
};
struct Secured : asio::ssl::stream<Tcp::socket> {
    using stream::stream;
};

/// How a connection ends after the goodbyes, or after garbage: without waiting for the server to hang up first, since a
/// bad one never would. Found by the library through the argument's type.
template <class Socket, class Handler>
requires std::is_same_v<Socket, Plain> || std::is_same_v<Socket, Secured>
void async_teardown(boost::beast::role_type, Socket& socket, Handler&& handler) {
    boost::system::error_code ignored;
    boost::beast::get_lowest_layer(socket).close(ignored);
    // Posted, because an asynchronous operation must not call its handler from within the call
    // that starts it.
    asio::post(socket.get_executor(),
               boost::beast::bind_front_handler(std::forward<Handler>(handler), boost::system::error_code()));
}

struct Address {
    bool secured = false;
    std::string host, port, target;
};

/// Nothing when the text is no WebSocket address.
std::optional<Address> ReadAddress(const std::string& text) {
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> url(curl_url(), curl_url_cleanup);
    // The flag lets curl take schemes that it was built without; the check below then admits just
    // the two of them.
    if (curl_url_set(url.get(), CURLUPART_URL, text.c_str(), CURLU_NON_SUPPORT_SCHEME)) return {};
    auto part = [&](CURLUPart which) {
        char* found = nullptr;
        // A part that the address lacks makes curl report an error and counts as empty. The text
        // is copied before curl's own is freed.
        std::string result = curl_url_get(url.get(), which, &found, 0) ? "" : found;
        curl_free(found);
        return result;
    };
    const auto scheme = part(CURLUPART_SCHEME), port = part(CURLUPART_PORT), query = part(CURLUPART_QUERY);
    if (scheme != "ws" && scheme != "wss") return {};
    const bool secured = scheme == "wss";
    // A wss address without a port, with the path /chat and the query a=1, gives port 443 and the
    // target "/chat?a=1". Curl returns the query without its question mark.
    return Address{secured, part(CURLUPART_HOST),
                   !port.empty() ? port
                   : secured     ? "443"
                                 : "80",
                   part(CURLUPART_PATH) + (query.empty() ? "" : "?" + query)};
}

/// Has a method of the listener called on the main thread, if its WebSocket still exists by then.
template <class Listener, class Method, class... Values>
void Tell(const std::weak_ptr<Listener>& listener, Method method, Values... values) {
    // The values travel inside the job, since the caller has long moved on when it runs. The lock
    // holds the listener during the call, so an event may destroy its own WebSocket.
    Post([listener, method, ... values = std::move(values)] {
        if (const auto existing = listener.lock()) std::invoke(method, *existing, values...);
    });
}

}  // namespace

/// The main thread's end of a connection: lets through what fits the stage it has reached.
struct WebSocket::Listener {
    // In this order, because Failed and Close compare stages with < and >=.
    enum class Stage { Connecting, Open, Closing, Closed };

    Events events;
    Stage stage = Stage::Connecting;

    void Opened() {
        if (stage != Stage::Connecting) return;
        stage = Stage::Open;
        if (events.opened) events.opened();
    }
    void Received(const Bytes& message) {
        // Messages that were already posted when Close was called arrive in the stage Closing and
        // are dropped here.
        if (stage == Stage::Open && events.received) events.received(message);
    }
    void Failed(const std::string& error) {
        // Leaves the stage alone; the Closed that Fail sends right after it does the rest.
        if (stage < Stage::Closing && events.failed) events.failed(error);
    }
    void Closed(uint16_t code) {
        // The first call wins. After Close, the network thread's own report of the end comes here
        // too and finds the stage Closed.
        if (std::exchange(stage, Stage::Closed) != Stage::Closed && events.closed) events.closed(code);
    }
};

/// The network thread's end; all its methods run there. What it still waits for keeps it alive, nobody else has to.
class WebSocket::Connection {
 public:
    virtual ~Connection() = default;
    virtual void Start() = 0;
    virtual void Send(Bytes message) = 0;
    virtual void Close(uint16_t code) = 0;
    /// Lets go of it once everything has been sent, or never will be.
    virtual void HoldUntilSent(std::shared_ptr<void> held) = 0;
};

// One body for both kinds of socket. They differ in the security context handed to the stream and
// in the TLS step within Connect.
template <class Socket>
class WebSocket::ConnectionOver : public Connection, public std::enable_shared_from_this<ConnectionOver<Socket>> {
 public:
    template <class... Security>
    ConnectionOver(Address to, Limits allowed, std::weak_ptr<Listener> hears, Security&... security)
        : address(std::move(to)),
          limits(allowed),
          listener(std::move(hears)),
          stream(NetworkThread::Context(), security...) {}

    void Start() override {
        patience.expires_after(Seconds(limits.connecting));
        // The wait holds the connection, so Run cancels it as soon as it is through or has failed.
        // The test of `open` covers a timer that ran out just before, whose handler was already
        // queued and can no longer be cancelled.
        patience.async_wait([self = this->shared_from_this()](auto cancelled) {
            if (cancelled || self->open) return;
            // Before Abort, which makes Run fail as well: Fail passes on only the first error, and
            // this one tells more.
            self->Fail("the server does not answer");
            self->Abort();
        });
        asio::co_spawn(
            stream.get_executor(), [self = this->shared_from_this()] { return self->Run(); },
            asio::bind_cancellation_slot(abort.slot(), asio::detached));
    }

    void Send(Bytes message) override {
        outgoing.push_back(std::move(message));
        StartWriting();
    }

    void Close(uint16_t code) override {
        goodbye = code;
        // Before the handshake is through there is nobody to say goodbye to, so the attempt is
        // broken off. The failure this causes in Run is not raised, as the listener is already
        // closing.
        if (open)
            StartWriting();
        else
            Abort();
    }

    void HoldUntilSent(std::shared_ptr<void> held) override {
        // When nothing is being written, `held` is let go on return, which tells the waiting side
        // that all is done.
        if (writing) heldUntilSent = std::move(held);
    }

 private:
    // Whole milliseconds, so that fractions count: 0.25 becomes 250 ms.
    static auto Seconds(double seconds) { return std::chrono::milliseconds(std::lround(seconds * 1000)); }

    asio::awaitable<void> Run() {
        try {
            co_await Connect();
            open = true;
            patience.cancel();
            Tell(listener, &Listener::Opened);
            // Left only by an exception, which is also how a proper goodbye from the server
            // arrives. Each round reads one whole message into a fresh vector, which is then moved
            // to the main thread.
            while (true) {
                Bytes message;
                auto buffer = asio::dynamic_buffer(message);
                co_await stream.async_read(buffer, use_awaitable);
                Tell(listener, &Listener::Received, std::move(message));
            }
        } catch (const boost::system::system_error& error) {
            patience.cancel();
            // A goodbye is no failure and raises `closed` alone, with the server's code, or 1005
            // if it sent none.
            if (error.code() == websocket::error::closed)
                Tell(listener, &Listener::Closed, stream.reason().code ? stream.reason().code : noCodeGiven);
            else
                Fail(error.code().message());
        }
    }

    asio::awaitable<void> Connect() {
        Tcp::resolver resolver(stream.get_executor());
        const auto places = co_await resolver.async_resolve(address.host, address.port, use_awaitable);
        auto& socket = boost::beast::get_lowest_layer(stream);
        co_await asio::async_connect(socket, places, use_awaitable);
        // Small messages leave at once instead of being gathered into larger packets.
        socket.set_option(Tcp::no_delay(true));

        if constexpr (std::is_same_v<Socket, Secured>) {
            auto& secured = stream.next_layer();
            // Names the host within the TLS handshake, so that a server with several names can
            // pick the right certificate. Has to come before the handshake.
            SSL_set_tlsext_host_name(secured.native_handle(), address.host.c_str());
            // Checking the chain alone would accept a valid certificate that was issued for
            // another host.
            secured.set_verify_callback(asio::ssl::host_name_verification(address.host));
            co_await secured.async_handshake(asio::ssl::stream_base::client, use_awaitable);
        }

        // Concerns what is sent; the stream would otherwise mark messages as text.
        stream.binary(true);
        co_await stream.async_handshake(address.host + ":" + address.port, address.target, use_awaitable);
        const auto goodbye = std::chrono::seconds(2);
        // Set after the opening handshake, which would otherwise have to finish within the two
        // seconds meant for the closing one; until here `patience` is the limit. The last value
        // turns on pings, sent after half the silence: with 60 seconds, after 30 quiet ones.
        stream.set_option(websocket::stream_base::timeout{goodbye, Seconds(limits.silence), true});
    }

    void StartWriting() {
        // The stream allows one write at a time. A running Write finds new messages and the
        // goodbye by itself, because it looks at both again after each wait.
        if (std::exchange(writing, true)) return;
        asio::co_spawn(
            stream.get_executor(), [self = this->shared_from_this()] { return self->Write(); }, asio::detached);
    }

    asio::awaitable<void> Write() {
        try {
            // A message stays in the queue until it is written, since the buffer only points to
            // it. Adding to the end of a deque does not move the others.
            for (; !outgoing.empty(); outgoing.pop_front())
                co_await stream.async_write(asio::buffer(outgoing.front()), use_awaitable);
            if (goodbye) co_await stream.async_close(*goodbye, use_awaitable);
            writing = false;
        } catch (const boost::system::system_error&) {
            // Reading meets the same error and reports it.
        }
        heldUntilSent.reset();
    }

    void Fail(const std::string& error) {
        if (std::exchange(failed, true)) return;
        Tell(listener, &Listener::Failed, error);
        Tell(listener, &Listener::Closed, connectionLost);
    }

    void Abort() {
        // Closing the socket would not be enough during the look-up of the host, as connecting
        // afterwards would open it again. The signal makes Run throw at its next wait.
        abort.emit(asio::cancellation_type::terminal);
        boost::system::error_code ignored;
        boost::beast::get_lowest_layer(stream).close(ignored);
    }

    const Address address;
    const Limits limits;
    const std::weak_ptr<Listener> listener;
    websocket::stream<Socket> stream;
    asio::steady_timer patience{stream.get_executor()};
    asio::cancellation_signal abort;
    std::deque<Bytes> outgoing;
    std::optional<uint16_t> goodbye;
    std::shared_ptr<void> heldUntilSent;
    bool open = false, writing = false, failed = false;
};

WebSocket::WebSocket(const std::string& url, Events events, Limits limits)
    : listener(std::make_shared<Listener>(std::move(events))) {
    const auto address = ReadAddress(url);
    const std::weak_ptr hears = listener;
    if (!address) {
        // Posted rather than called, so that a bad address is reported like any other failure,
        // after the constructor has returned. `connection` stays null.
        Tell(hears, &Listener::Failed, "not a WebSocket address: " + url);
        Tell(hears, &Listener::Closed, connectionLost);
        return;
    }
    if (address->secured) {
        // May be local, because OpenSSL counts references and the stream's SSL object keeps the
        // context alive.
        asio::ssl::context security(asio::ssl::context::tls_client);
        security.set_default_verify_paths();
        security.set_verify_mode(asio::ssl::verify_peer);
        connection = std::make_shared<ConnectionOver<Secured>>(*address, limits, hears, security);
    } else {
        connection = std::make_shared<ConnectionOver<Plain>>(*address, limits, hears);
    }
    // Not called directly: Start belongs to the network thread.
    asio::post(NetworkThread::Context(), [started = connection] { started->Start(); });
}

WebSocket::~WebSocket() {
    Close();
}

bool WebSocket::IsOpen() const {
    // Changes only when a posted event runs, so a connection lost a moment ago still counts as
    // open until then.
    return listener->stage == Listener::Stage::Open;
}

bool WebSocket::Send(Bytes message) {
    if (!IsOpen()) return false;
    asio::post(NetworkThread::Context(),
               [to = connection, message = std::move(message)]() mutable { to->Send(std::move(message)); });
    return true;
}

void WebSocket::WaitUntilSent() const {
    if (!IsOpen()) return;
    auto held = std::make_shared<std::promise<void>>();
    // A promise destroyed without a value makes its future ready too, and wait_for does not throw
    // for it.
    const auto sent = held->get_future();  // ready as soon as nobody holds the promise any more
    // Runs after the Sends posted before it, so `writing` is already set if they have work left.
    // The promise is moved along, as a copy kept here would hold up the wait.
    asio::post(NetworkThread::Context(),
               [to = connection, held = std::move(held)]() mutable { to->HoldUntilSent(std::move(held)); });
    sent.wait_for(std::chrono::seconds(1));
}

void WebSocket::Close(uint16_t code) {
    if (listener->stage >= Listener::Stage::Closing) return;
    listener->stage = Listener::Stage::Closing;
    // From the destructor this comes to nothing, as the listener is gone before the job runs.
    Tell(std::weak_ptr(listener), &Listener::Closed, code);
    if (connection) asio::post(NetworkThread::Context(), [left = connection, code] { left->Close(code); });
}

}  // namespace engine
