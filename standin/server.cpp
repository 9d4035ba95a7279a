/*
 * Answers HTTP requests and websocket clients on one loopback port, with coroutines that share one
 * io_context and its single thread. A connection starts in Serve, which answers plain HTTP until
 * an upgrade arrives and then goes by the path to ServeLogin or ServeGame. The login side hands
 * out a ticket, and the game side takes it back to find the same Player. State has no locks, so
 * the methods of Server that change something or send post their work to that thread.
 */
#include "standin/server.h"

#include <atomic>
#include <boost/asio.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/json.hpp>
#include <cstdio>
#include <deque>
#include <map>
#include <set>
#include <thread>

#include "engine/asset/disk_catalog.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/accounts.h"
#include "standin/client_link.h"
#include "standin/game.h"

namespace standin {

using namespace DataPacket;

namespace {

namespace asio = boost::asio;
namespace http = boost::beast::http;
namespace websocket = boost::beast::websocket;
using asio::use_awaitable;
using Tcp = asio::ip::tcp;
using client::DecodeError;

constexpr std::string_view testWorld = "/tester/world_01", contentPath = "/content/";

/// One client's connection to one of the two servers.
class Client : public std::enable_shared_from_this<Client> {
 public:
    Client(Tcp::socket socket, client::CipherMasks masks) : stream(std::move(socket)), link(masks) {
        stream.binary(true);
    }

    asio::awaitable<void> Accept(const http::request<http::string_body>& request) {
        co_await stream.async_accept(request, use_awaitable);
    }
    asio::awaitable<std::optional<Request>> Receive() {
        Bytes message;
        auto buffer = asio::dynamic_buffer(message);
        co_await stream.async_read(buffer, use_awaitable);
        co_return link.Read(std::move(message));
    }
    template <class Packet>
    void Send(const Packet& packet) {
        SendFrame(ClientLink::FrameOf(packet));
    }
    // Starts a write only when none is under way, as a websocket stream allows one async_write at
    // a time. Of two frames in a row, the first makes the size 1 and calls Write; the second makes
    // it 2 and waits for the handler there.
    void SendFrame(ByteView frame) {
        waiting.push_back(link.Encipher(frame));
        if (waiting.size() == 1) Write();
    }
    // Closes the TCP socket without a websocket farewell; a pending Receive then fails and ends
    // the connection's coroutine.
    void Cut() {
        boost::system::error_code ignored;
        stream.next_layer().close(ignored);
    }

 private:
    // The handler holds a shared pointer, so the client and the buffer in front outlive the write.
    // After an error the front stays queued, so later frames find a size above 1 and start no
    // further write.
    void Write() {
        stream.async_write(asio::buffer(waiting.front()), [self = shared_from_this()](auto error, size_t) {
            if (error) return;
            self->waiting.pop_front();
            if (!self->waiting.empty()) self->Write();
        });
    }

    websocket::stream<Tcp::socket> stream;
    ClientLink link;
    std::deque<Bytes> waiting;  // the first one is on its way
};
using ClientPtr = std::shared_ptr<Client>;

}  // namespace

struct Server::State {
    // The acceptor is bound before the thread starts, so Address works once the constructor is
    // done and gives the real port even for port 0.
    explicit State(const Options& chosen)
        : options(chosen), acceptor(context, {asio::ip::address_v4::loopback(), chosen.port}) {
        asio::co_spawn(context, Listen(), asio::detached);
        asio::co_spawn(context, PassTime(), asio::detached);
        thread = std::thread([this] { context.run(); });
    }
    ~State() {
        // Stopping makes run() return with coroutines still suspended. They are destroyed later,
        // with the context, and their guards then still use clients and online.
        context.stop();
        thread.join();
    }

    std::string Address() const { return "127.0.0.1:" + std::to_string(acceptor.local_endpoint().port()); }

    asio::awaitable<void> Listen() {
        while (true) {
            auto socket = co_await acceptor.async_accept(use_awaitable);
            // The handler takes what Serve throws, so one client's failure does not end the
            // others. system_error must be caught before its base std::exception, or a plain
            // departure would be printed as a refusal.
            asio::co_spawn(context, Serve(std::move(socket)), [](const std::exception_ptr& error) {
                try {
                    if (error) std::rethrow_exception(error);
                } catch (const boost::system::system_error&) {
                    // The client has left.
                } catch (const std::exception& refused) {
                    std::fprintf(stderr, "the server refuses a client: %s\n", refused.what());
                }
            });
        }
    }

    asio::awaitable<void> PassTime() {
        using Clock = std::chrono::steady_clock;
        asio::steady_timer timer(context);
        for (auto last = Clock::now();;) {
            timer.expires_after(std::chrono::milliseconds(10));
            co_await timer.async_wait(use_awaitable);
            const auto now = Clock::now();
            try {
                // Passes the time that has really gone by: 0.013 after a wake-up at 13 ms. last
                // moves on before Pass runs, so a Pass that throws does not get the same stretch
                // again.
                game.Pass(std::chrono::duration<double>(now - std::exchange(last, now)).count());
            } catch (const std::exception& error) {  // costs only what was due then
                std::fprintf(stderr, "the server's game: %s\n", error.what());
            }
        }
    }

    // A connection may carry several plain requests before it upgrades. The buffer is kept between
    // reads, as it may already hold the start of the next request.
    asio::awaitable<void> Serve(Tcp::socket socket) {
        boost::beast::flat_buffer buffer;
        http::request<http::string_body> request;
        for (co_await http::async_read(socket, buffer, request, use_awaitable); !websocket::is_upgrade(request);
             co_await http::async_read(socket, buffer, request = {}, use_awaitable)) {
            if (request.target().starts_with(contentPath)) {
                if (!co_await SendFile(socket, AnswerWithFile(request))) co_return;
            } else {
                auto answer = AnswerAccountService(request);
                co_await http::async_write(socket, answer, use_awaitable);
            }
        }
        const auto client = std::make_shared<Client>(std::move(socket), options.masks);
        co_await client->Accept(request);
        clients.insert(client);
        // The deleter runs even for a null pointer, so the client leaves the set however this
        // coroutine ends, be it by an exception or with the context.
        const std::shared_ptr<void> leaves(nullptr, [this, client](void*) { clients.erase(client); });
        if (request.target() == "/login")
            co_await ServeLogin(client);
        else
            co_await ServeGame(client, request.target() == testWorld);
    }

    // Silence begins with the request numbered silentFrom, which itself goes unanswered, and holds
    // for all connections, since they share options. It lasts until Change sets isSilent back.
    bool IsIgnored(const std::optional<Request>& request) {
        if (request && request->packetId == options.silentFrom) options.isSilent = true;
        return options.isSilent;
    }

    // ---- the login server

    asio::awaitable<void> ServeLogin(ClientPtr client) {
        std::shared_ptr<Player> player;
        bool isVersionKnown = false;
        while (true) {
            const auto request = co_await client->Receive();
            // Stands before IsIgnored, so a full server is reported even during silence. With
            // fullServers at 2, the first two requests for a ticket are turned away, whatever
            // connection they come on.
            if (options.fullServers > 0 && request && request->packetId == MT_LToken().Id()) {
                --options.fullServers;
                SendResult(*client, ServerFull);
                continue;
            }
            if (IsIgnored(request)) continue;
            // A message that yields no request is answered with the server's version; a login is
            // accepted only after the client's MT_LVersion.
            if (!request) {
                MT_CVersion version;
                version.v1 = int16_t(options.version[0]);
                version.v2 = int16_t(options.version[1]);
                version.v3 = int16_t(options.version[2]);
                client->Send(version);
            } else if (MT_LVersion version; request->Is(version)) {
                isVersionKnown = true;
            } else if (MT_LLogin login; request->Is(login)) {
                if (!isVersionKnown) throw DecodeError("a login before the version");
                player = Login(*client, login);
            } else if (MT_LToken enter; request->Is(enter)) {
                if (!player || enter.token != "token of " + player->guid) throw DecodeError("a token of nobody");
                SendTicket(*client, *player, std::max<int>(enter.serverId, 1));
            } else if (MT_LNewChar character; player && request->Is(character)) {
                MakeCharacter(*client, *player, character);
            } else {
                throw DecodeError("no request to a login server: " + std::to_string(request->packetId));
            }
        }
    }

    // Null means refused, and ServeLogin then forgets an earlier player of this connection. A
    // player without a character is still returned, so that his MT_LNewChar can follow.
    std::shared_ptr<Player> Login(Client& client, const MT_LLogin& login) {
        // A chosen result serves for one login and then falls back to 0; an empty id overrides it.
        int result = std::exchange(options.loginResult, 0);
        if (login.loginUuid.empty() || login.deviceUuid.empty()) result = WrongArguments;
        if (result != 0) {
            SendResult(client, result);
            return nullptr;
        }
        Player& player = game.PlayerOf(login.loginUuid);
        player.loginType = login.loginType;
        if (login.loginType) player.binds.insert(login.loginType);
        if (player.name.empty()) {
            SendResult(client, NoCharacter);
            return player.shared_from_this();
        }
        SendCharacter(client, player);
        MT_CToken token;
        token.token = "token of " + player.guid;
        client.Send(token);
        return player.shared_from_this();
    }

    void SendCharacter(Client& client, const Player& player) {
        SendResult(client, 0);
        MT_CChar character;
        character.loginType = uint8_t(player.loginType);
        character.account = "account of " + player.guid;
        character.guid = player.guid;
        character.nid = player.name;
        for (const int bind : player.binds)
            character.binds += (character.binds.empty() ? "" : ",") + std::to_string(bind);
        client.Send(character);
    }

    /// The way into the game follows by itself.
    void MakeCharacter(Client& client, Player& player, const MT_LNewChar& wish) {
        const bool isTaken = std::ranges::any_of(game.Players(), [&](const auto& other) {
            return other.second.get() != &player && other.second->name == wish.charId;
        });
        if (isTaken || wish.charId.empty() || wish.charId == Beginning().name) return SendResult(client, NameTaken);
        player.name = wish.charId;
        player.race = wish.race;
        player.gender = wish.gender;
        player.look = {wish.hatSlots,  wish.hairSlots,  wish.fdSlots,    wish.suitSlots, wish.bdSlots,
                       wish.leftSlots, wish.rightSlots, wish.floatSlots, wish.facial,    wish.ear};
        for (auto& part : player.look)
            if (part.empty()) part = "0";  // as he was shown to the player
        SendCharacter(client, player);
        SendTicket(client, player, 1);
    }

    void SendTicket(Client& client, Player& player, int serverId) {
        MT_CTicket ticket;
        ticket.serverId = int16_t(serverId);
        ticket.serverName = "stand-in";
        ticket.wsUrl = "ws://" + Address() + "/game";
        ticket.ticket = NewTicket(player);
        client.Send(ticket);
    }

    // 0 stands for success. SendResult narrows codes to uint8_t, so a loginResult must stay within
    // 255: 256 would arrive as 0.
    enum Result { NameTaken = 2, ServerFull = 8, WrongArguments = 13, NoCharacter = 96 };
    static void SendResult(Client& client, int code) {
        MT_CConnect result;
        result.errorCode = uint8_t(code);
        client.Send(result);
    }

    // ---- the game server

    asio::awaitable<void> ServeGame(ClientPtr client, bool isTestWorld) {
        std::shared_ptr<Player> player;
        // Declared after player, so it runs while player still exists. If he has logged in again
        // on a newer connection, online names that one, and the end of the old connection must not
        // silence it.
        const std::shared_ptr<void> leaves(nullptr, [&](void*) {
            if (player && online[player.get()] == client) Leave(*player);
        });
        while (true) {
            const auto request = co_await client->Receive();
            if (!request || IsIgnored(request)) continue;
            if (SLogin login; request->Is(login)) {
                player = isTestWorld ? TesterOf(login) : OwnerOfTicket(login);
                Enter(*player, client);
            } else if (player) {
                Answer(*player, *request);
            } else {
                throw DecodeError("a request before the login");
            }
        }
    }

    /// A ticket is good for one login.
    std::shared_ptr<Player> OwnerOfTicket(const SLogin& login) {
        // A wrong guid leaves the ticket in place. The right one takes it out of the map, so a
        // second login with it is refused.
        const auto ticket = tickets.find(login.ticket);
        if (ticket == tickets.end() || ticket->second->guid != login.guid) throw DecodeError("a ticket of nobody");
        return tickets.extract(ticket).mapped();
    }
    /// Those who test fights come without a visit to the login server, all as one player.
    std::shared_ptr<Player> TesterOf(const SLogin& login) {
        if (login.guid != "TEST1" || login.ticket != "1") throw DecodeError("no account of the test world");
        return game.PlayerOf("user-settled").shared_from_this();
    }

    void Answer(Player& player, const Request& request) {
        if (options.latency == 0) return game.Answer(player, request);
        // The request is copied into the closure, as the one in ServeGame's loop is gone when the
        // answer is due.
        player.After(options.latency, [this, request](Player& player) { game.Answer(player, request); });
    }

    /// Tells him all that he owns.
    void Enter(Player& player, ClientPtr client) {
        ++gameLogins;
        online[&player] = client;
        // Both functions keep the client alive until Leave or a newer login replaces them. They
        // are set before the first packet goes to the player.
        player.send = [client](ByteView frame) { client->SendFrame(frame); };
        player.cut = [client] { client->Cut(); };
        player.Send<CTicket>(NewTicket(player));
        game.Welcome(player);
    }
    void Leave(Player& player) {
        player.send = nullptr;
        player.cut = nullptr;
        online.erase(&player);
    }

    std::string NewTicket(Player& player) {
        const std::string ticket = "ticket " + std::to_string(++lastTicket);
        tickets[ticket] = player.shared_from_this();
        return ticket;
    }

    // ---- the service for game accounts

    /// Takes any name; the password is the name, too.
    static http::response<http::string_body> AnswerAccountService(const http::request<http::string_body>& request) {
        boost::json::object answer;
        if (request.target() == "/api/auth") {
            answer = {{"data", boost::json::object{{"token", "access"}}}};
        } else if (request.target() == "/api/user_login" && request[http::field::authorization] == "Bearer access") {
            // Account abc with password abc gets the user_id user-abc. A body that is not JSON
            // throws, which ends the connection.
            const auto asked = boost::json::parse(request.body()).as_object();
            const std::string account(asked.at("account").as_string());
            if (account.empty() || asked.at("password") != asked.at("account"))
                answer = {{"code", 401}, {"msg", "Wrong account or password／帳號或密碼錯誤"}};
            else
                answer = {
                    {"code", 100}, {"user_id", "user-" + account}, {"account", account}, {"token", "of " + account}};
        }
        // A wrong password is still HTTP 200, with 401 as the code in the body; only an empty
        // answer becomes 404.
        http::response<http::string_body> response(answer.empty() ? http::status::not_found : http::status::ok, 11);
        response.body() = serialize(answer);
        response.prepare_payload();
        return response;
    }

    // ---- the content server

    http::response<http::string_body> AnswerWithFile(const http::request<http::string_body>& request) const {
        const std::string address(request.target().substr(contentPath.size()));
        auto file = options.content.empty() ? std::nullopt : engine::DiskCatalog(options.content).ReadNow(address);
        http::response<http::string_body> response(file ? http::status::ok : http::status::not_found, 11);
        constexpr std::string_view rest = "bytes=";
        if (const auto range = request[http::field::range]; file && range.starts_with(rest)) {
            // Reads the digits up to the dash: "bytes=100-" on a file of 250 bytes gives 206 and
            // the last 150 bytes. A start at or past the end gives 416 and an empty body.
            const auto from = size_t(std::atoll(std::string(range.substr(rest.size())).c_str()));
            response.result(from < file->size() ? http::status::partial_content : http::status::range_not_satisfiable);
            file->erase(0, from);
        }
        response.body() = std::move(file).value_or(std::string());
        response.prepare_payload();
        return response;
    }

    /// Piece by piece, as over a slow network. False when the connection is to end with it.
    asio::awaitable<bool> SendFile(Tcp::socket& socket, http::response<http::string_body> answer) const {
        constexpr size_t piece = 64 << 10;
        http::response_serializer<http::string_body> head(answer);
        // The header goes first and names the full length, so a client can tell that a cut file is
        // incomplete.
        co_await http::async_write_header(socket, head, use_awaitable);
        // Settled once before the loop, so Change does not alter the length of a file under way,
        // while latency is read anew for each piece.
        const bool isCut = options.contentCut > 0 && options.contentCut < answer.body().size();
        std::string_view rest(answer.body().data(), isCut ? options.contentCut : answer.body().size());
        asio::steady_timer pause(socket.get_executor());
        while (!rest.empty()) {
            // async_send may take less than offered, so only what it reports is dropped. A body of
            // 150000 bytes needs at least three sends, such as 65536, 65536 and 18928.
            rest.remove_prefix(co_await socket.async_send(asio::buffer(rest.substr(0, piece)), use_awaitable));
            pause.expires_after(
                std::chrono::duration_cast<std::chrono::nanoseconds>(std::chrono::duration<double>(options.latency)));
            if (options.latency > 0) co_await pause.async_wait(use_awaitable);
        }
        co_return !isCut;
    }

    Options options;
    std::set<ClientPtr> clients;
    Game game;
    std::map<Player*, ClientPtr> online;
    std::map<std::string, std::shared_ptr<Player>> tickets;  // each lets its player in once
    int lastTicket = 0;
    // Atomic because GameLogins reads it on the caller's thread.
    std::atomic<int> gameLogins = 0;

    asio::io_context context;  // ends what still runs, which uses all that stands above
    Tcp::acceptor acceptor;
    std::thread thread;
};

Server::Server(const Options& options) : state(std::make_unique<State>(options)) {}
// Defined here because the unique_ptr needs the complete State to destroy it.
Server::~Server() = default;

std::string Server::LoginUrl() const {
    return "ws://" + state->Address() + "/login";
}

std::string Server::AccountServiceUrl() const {
    return "http://" + state->Address();
}

std::string Server::ContentUrl() const {
    return "http://" + state->Address() + std::string(contentPath.substr(0, contentPath.size() - 1));
}

void Server::Change(const Options& options) {
    // Takes effect when the thread gets to it, not on return. It replaces the whole set, counters
    // such as fullServers included; a new port does nothing, as the acceptor is already bound.
    asio::post(state->context, [this, options] { state->options = options; });
}

void Server::CutConnections() {
    asio::post(state->context, [this] {
        // Cut leaves the set alone, so the loop may go on; a client is erased later, when its
        // coroutine ends.
        for (const auto& client : state->clients) client->Cut();
    });
}

void Server::AskWhoIsThere() {
    // Posted because the queue in Client has no lock; login and game connections both get the
    // signal.
    asio::post(state->context, [this] {
        CSignal keepAlive;
        keepAlive.signalId = 2;
        for (const auto& client : state->clients) client->Send(keepAlive);
    });
}

int Server::GameLogins() const {
    return state->gameLogins;
}

}  // namespace standin
