#pragma once

namespace client {

/// Which server the client is logged in to, for whoever asks without knowing the login flow.
class ServerState {
 public:
    static constexpr int NONE = 0, LOGIN_SERVER = 1, GAME_SERVER = 2;
    static constexpr int CONNECTED = 100, DISCONNECTED = 200;
    static constexpr int LoginServerConnected = CONNECTED + LOGIN_SERVER;
    static constexpr int GameServerConnected = CONNECTED + GAME_SERVER;
    static constexpr int LoginServerDisconnected = DISCONNECTED + LOGIN_SERVER;
    static constexpr int GameServerDisconnected = DISCONNECTED + GAME_SERVER;

    static int GetState();
    static void SetState(int state);
};

}  // namespace client
