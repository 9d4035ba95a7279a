#pragma once

#include <string>

#include "engine/scene/component.h"
#include "engine/scene/rect_transform.h"

namespace client {

using namespace engine;

/// Which groups of the hub's buttons belong into a scene.
class MainFeatureState : public Component {
    DESCRIBE(MainFeatureState, Component,
             FIELDS(playerInfoGroup, resourceGroup, secondGroup, OPTIONAL(showSecondGroup)))

 public:
    virtual void Show(const std::string& sceneName);

 protected:
    Ref<RectTransform> playerInfoGroup, resourceGroup, secondGroup;
    bool showSecondGroup = true;
};

}  // namespace client
