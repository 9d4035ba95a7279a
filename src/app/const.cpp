/*
 * Holds the one Const of the process, and switches the character's walk by himself on and off in
 * it.
 */
#include "app/const.h"

#include "engine/base/process_state.h"

namespace client {

namespace {
engine::ProcessState<Const> state;
}

Const& Const::Get() {
    return *state;
}

void Const::StartAutoWalk(const std::string& npcID, glm::vec3 from, glm::vec3 to) {
    aiStartPos = from;
    aiTargetPos = playerPos = playerPosByBattleScene = to;
    autoWalk = AutoWalkMode::walking;
    isAutoWalkByMiniMapMode = true;
    AutoWalkByNpcID = npcID;
}

void Const::StopAutoWalk() {
    // The positions stay as they were; only the mode, the flags and the NPC's id are reset.
    autoWalk = AutoWalkMode::none;
    isAutoWalkByMiniMapMode = serverUseCNavigation = false;
    AutoWalkByNpcID.clear();
}

}  // namespace client
