#pragma once

#include <string>

namespace client {

class LoginManager;
class MainFlowManager;
class MudClientMgr;
class MudServerMgr;
class Network;
class NotifyProxy;

/// How the player's character comes back into the plaza after a battle or a teleport.
enum class MainSceneState {
    None = 0,
    FightScene = 1,
    WaitToMainScene = 2,
    ResetPos = 3,
    WaitCharShowPacket = 4,
    MainSceneReady = 5,
};

/// The way from every part to the long-lived managers and services. What is made here is made on first use and stays
/// for the whole run; each function's body stands beside what it hands out. Player(), Tables() and UI() have short
/// names of their own.
class CommonServices {
 public:
    static client::NotifyProxy& NotifyProxy();

    static client::Network& Network();
    /// The packets that the client sends, and those that it receives.
    static MudServerMgr& ServerManager();
    static MudClientMgr& ClientManager();

    static client::LoginManager& LoginManager();
    static client::MainFlowManager& MainFlowManager();

    /// The scene that the client is in, or is loading.
    static std::string& curSceneName();

    static MainSceneState& mainSceneState();
    /// The player's own character; empty before the login.
    static const std::string& myGuid();
    static const std::string& myNid();

    /// The player asked to enter an area; Consume tells whether so, once.
    static void MarkEnterAreaRequested();
    static bool ConsumeEnterAreaRequested();
};

}  // namespace client
