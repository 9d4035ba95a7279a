#pragma once

#include "app/main_flow.h"

namespace client {

/// Starts what lies outside the game, then goes on to the login.
class InitState : public MainFlowState {
 public:
    std::string_view Name() const override { return "InitState"; }
    Task<> Enter() override;
};

/// Brings up the login page.
class LoginState : public MainFlowState {
 public:
    std::string_view Name() const override { return "LoginState"; }
    Task<> Enter() override;
};

/// Brings everything that the game needs onto the device and into memory, once until the game restarts. The loading bar
/// shows how far it is. Whoever asks meanwhile waits for the same load; a restart cancels it.
Task<> LoadGameData();
/// Only the tables, behind the loading screen, which stays. For screens that start without a login.
Task<> LoadDataWithLoadingUI();

/// Loads the game's data, then runs its callback.
class LoadDataState : public MainFlowState {
 public:
    std::string_view Name() const override { return "LoadDataState"; }
    Task<> Enter() override;
};

}  // namespace client
