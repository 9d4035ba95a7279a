#pragma once

#include "core/subscriptions.h"
#include "engine/task/task.h"
#include "world/actors/npc_base.h"

namespace client {

/// Opens what residents stand for: the feature behind a choice in somebody's dialogue, in the hub and in every scene,
/// and that of a resident who is part of a scene.
class NpcFeatures : public Component {
    DESCRIBE(NpcFeatures, Component)

 public:
    /// False for a kind that stands for nothing.
    static bool Open(NpcEventType::ObjType kind);

 private:
    void Started() override;
    void SendAction(const std::string& dsID);
    Task<> OpenAndUnlock(std::string eventFunc);

    Subscriptions subscriptions{this};
};

}  // namespace client
