#pragma once

#include <memory>
#include <string>

#include "net/mud_cryptogram_tool.h"

namespace standin {

/// The login server, the game server, the service for game accounts and a content server on one port of this machine.
/// It works on a thread of its own and remembers while it runs.
class Server {
 public:
    struct Options {
        unsigned short port = 0;  ///< 0 takes a free one
        client::CipherMasks masks = {};
        int version[3] = {1, 0, 0};
        int loginResult = 0;    ///< what the next login gets in place of a yes
        bool isSilent = false;  ///< takes connections, and says nothing
        int silentFrom = 0;     ///< the number of a request at which it falls silent
        int fullServers = 0;    ///< so many requests for a ticket hear that the server is full
        double latency = 0;     ///< seconds until the game server answers
        std::string content;    ///< a folder that it hands out, as an update for players
        size_t contentCut = 0;  ///< so many bytes of each of its files come before the connection ends; 0 for all
    };

    Server() : Server(Options()) {}
    explicit Server(const Options& options);
    ~Server();

    std::string LoginUrl() const;
    std::string AccountServiceUrl() const;
    std::string ContentUrl() const;

    // What a test may do to a client.
    void Change(const Options& options);
    /// Drops every connection without a word.
    void CutConnections();
    /// Asks every client whether it is there, as servers do however long they keep a player waiting.
    void AskWhoIsThere();
    /// How many logins the game server has taken.
    int GameLogins() const;

 private:
    struct State;
    std::unique_ptr<State> state;
};

}  // namespace standin
