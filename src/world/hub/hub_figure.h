#pragma once

#include <glm/vec2.hpp>
#include <string>

#include "engine/base/rectangle.h"
#include "engine/scene/component.h"
#include "engine/task/generation.h"
#include "engine/task/task.h"

namespace client {

using namespace engine;

class SpineMD;

/// Someone who lives on the hub's square: he strolls about in his part of it. All figures are children of one object,
/// and places are in its space.
class HubFigure : public Component {
    DESCRIBE(HubFigure, Component, FIELDS(spine, walkArea))

 public:
    /// He is there as he should be, or won't come.
    bool IsReady() const { return isReady; }

 protected:
    using Run = Generation::Run;

    /// What he does for as long as he is left alone.
    virtual Task<> Live(Run run) = 0;
    void BeginToLive() { Live(lives.Begin()).Forget(); }

    glm::vec2 Place() const;
    /// Whoever stands lower is drawn in front.
    virtual void MoveTo(glm::vec2 place);
    Rectangle WalkArea() const;

    /// Walks to some place that is not too near.
    Task<> Stroll(Run run, std::string walkClip);
    /// At least until the next frame, so that no loop of short actions holds up the game.
    Task<> Wait(Run run, float seconds);

    Ref<SpineMD> spine;
    Ref<RectTransform> walkArea;
    Generation lives{this};
    bool isReady = false;

 private:
    glm::vec2 PickPlace() const;
};

}  // namespace client
