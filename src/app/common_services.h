#pragma once

#include <string>

namespace client {

class DataCenter;
class MainFlowManager;
class MudClientMgr;
class MudServerMgr;
class Network;
class NotifyProxy;

/// The hub through which every part reaches the long-lived managers and services. What is made here is made on first
/// use and stays for the whole run; singletons that stand in a scene are null while they don't.
class CommonServices {
 public:
    static client::NotifyProxy& NotifyProxy();

    static client::DataCenter& DataCenter();

    static client::Network& Network();
    /// The packets that the client sends, and those that it receives.
    static MudServerMgr& ServerManager();
    static MudClientMgr& ClientManager();

    static client::MainFlowManager& MainFlowManager();
    /// Starts what lies outside the game.
    static void Initialize();

    /// The scene that the client is in, or is loading.
    static std::string& curSceneName();

    /// The player asked to enter an area; Consume tells whether so, once.
    static void MarkEnterAreaRequested();
    static bool ConsumeEnterAreaRequested();
};

}  // namespace client
