#pragma once

#include "engine/scene/component.h"
#include "engine/task/task.h"

namespace engine {
class Dropdown;
class InputField;
class Label;
}  // namespace engine

namespace client {

using namespace engine;

struct FightData;

/// Fights at once, without a login: enters the servers' world for tests with an account of its own, and offers the
/// formation and a fight against enemies that are chosen here.
class TestFight : public Component {
    DESCRIBE(TestFight, Component, FIELDS(OPTIONAL(server), guid, ticket, buttons, COUNT(enemies, 3), level, wavesText),
             OPERATIONS(Formation, Fight, FakeWaveEnemyUnits))

 private:
    void Started() override;
    void Update() override;
    Task<> Login();
    std::string ServerUrl() const;

    Task<> Formation();
    /// Against all waves that were added.
    Task<> Fight();
    void FakeWaveEnemyUnits();

    static FightData& Data();

    std::string server;        // its address; empty for the world for tests beside the login server
    std::string guid, ticket;  // of the account
    Ref<SceneObject> buttons;  // there while nothing else is
    std::vector<Ref<Dropdown>> enemies;
    Ref<InputField> level;
    Ref<Label> wavesText;

    bool isReady = false;
};

}  // namespace client
