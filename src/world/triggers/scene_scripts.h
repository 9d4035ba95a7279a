#pragma once

#include <string>

#include "engine/scene/component.h"

namespace client {

using namespace engine;

/// Stays for a while only.
class RemoveEvent : public Component {
    DESCRIBE(RemoveEvent, Component, FIELDS(time))

 private:
    void Started() override { Object().DestroyAfter(time); }

    float time = 3;
};

/// Any key or tap leads to another scene.
class AnyKeyToScene : public Component {
    DESCRIBE(AnyKeyToScene, Component, FIELDS(sceneName))

 private:
    void Update() override;

    std::string sceneName = "Scene01";
};

}  // namespace client
