/*
 * Finds a substitute state machine for an animated object, and makes states for whatever name is
 * asked. The table is read from the catalog by class name; For searches it from the object
 * upwards, and MakeState copies a pattern state under the wanted name.
 */
#include "engine/anim/stand_in.h"

#include "engine/anim/state_machine.h"
#include "engine/asset/assets.h"
#include "engine/base/process_state.h"
#include "engine/base/record.h"
#include "engine/scene/component_type.h"

namespace engine {
namespace {

struct StandIns {
    StandIns() {
        const std::string address = "Animation/StandIns";
        const auto text = Assets::ReadNow(address + ".json");
        const auto json = text ? ParseJson(*text) : std::nullopt;
        // Without a readable table byClass stays empty, and For answers with the empty machine in
        // others.
        if (!json || !json->is_object()) return;
        for (const auto& [name, member] : json->get_object())
            if (auto machine = StateMachine::Read(address + " " + std::string(name), member)) byClass[name] = machine;
    }

    std::map<std::string, std::shared_ptr<const StateMachine>, std::less<>> byClass;
    std::shared_ptr<const StateMachine> others = std::make_shared<StateMachine>();
};
ProcessState<StandIns> standIns;

}  // namespace

StandIn StandIn::For(SceneObject& animated) {
    const auto& known = standIns->byClass;
    // Nearness goes first: a base class matched on the object itself wins over an exact class on
    // its parent. For one component, its own class is tried before its bases.
    for (auto* object = &animated; object; object = object->Parent())
        for (const auto* component : object->Components())
            for (const auto* type = &component->Type(); type; type = type->base)
                if (const auto own = known.find(type->name); own != known.end()) return {own->second, object};
    const auto others = known.find("");
    return {others == known.end() ? standIns->others : others->second, &animated};
}

std::shared_ptr<const AnimationState> StandIn::MakeState(const StateMachine& machine, std::string name) {
    const auto* pattern = machine.Find("*");
    auto state = std::make_shared<AnimationState>(pattern ? *pattern : AnimationState());
    // The clip is renamed too, or it would keep the name it has in the pattern.
    state->name = state->clip.name = std::move(name);
    return state;
}

}  // namespace engine
