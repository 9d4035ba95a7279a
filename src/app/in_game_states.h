#pragma once

#include "app/main_flow.h"

namespace client {

/// A new player makes a character.
class CreateCharState : public MainFlowState {
 public:
    std::string_view Name() const override { return "CreateCharState"; }
    Task<> Enter() override;
};

/// Waits until the server has sent the player's data and a scene of the game is there. Every scene begins with it.
class EnterGameState : public MainFlowState {
 public:
    std::string_view Name() const override { return "EnterGameState"; }
    Task<> Enter() override;

    /// Whether the server's word that the data is complete is still to come.
    static bool& WaitSignalOne();
    static bool Is3DScene(std::string_view name);
};

/// Asks the server for the characters around.
class InGameSceneState : public MainFlowState {
 public:
    std::string_view Name() const override { return "InGameSceneState"; }
    Task<> Enter() override;
};

class FarmState : public MainFlowState {
 public:
    std::string_view Name() const override { return "FarmState"; }
    Task<> Enter() override;
};

/// Back from the farm.
class PlazaState : public MainFlowState {
 public:
    std::string_view Name() const override { return "PlazaState"; }
    Task<> Enter() override;
};

}  // namespace client
