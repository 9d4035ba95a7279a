#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/scene/component.h"
#include "engine/tween/tween.h"

namespace client {

using namespace engine;

/// A menu whose buttons fan out from one point.
class SkillOptionController : public Component {
    DESCRIBE(SkillOptionController, Component,
             FIELDS(skillButtons, popOutDuration, popOutRadius, startPositionOffset, intervalAngle, intervalTime))

 public:
    /// The first button's angle, in degrees; the others follow clockwise.
    void OpenSkillMenu(float startAngle);
    void CloseSkillMenu();
    bool IsMenuOpen() const { return isMenuOpen; }

 private:
    std::vector<Ref<RectTransform>> skillButtons;
    float popOutDuration = 0.5f, popOutRadius = 300;
    glm::vec3 startPositionOffset{0, 0, 0};
    float intervalAngle = 45, intervalTime = 0.05f;

    bool isMenuOpen = false;
    Tween movement;
};

}  // namespace client
