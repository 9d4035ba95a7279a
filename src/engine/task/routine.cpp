/*
 * Links a routine to the token its owning component keeps for routines.
 */
#include "engine/task/routine.h"

#include "engine/scene/component.h"

namespace engine {

CancelToken Routine::promise_type::RoutinesOf(Component& owner) {
    return owner.RoutineToken();
}

}  // namespace engine
