#pragma once

#include "engine/scene/component.h"

namespace engine {
class Image;
}

namespace client {

using namespace engine;

/// A row of stars, of which the first ones show.
class StarGroup : public Component {
    DESCRIBE(StarGroup, Component, FIELDS(images))

 public:
    void SetStar(int count);

 private:
    std::vector<Ref<Image>> images;
};

}  // namespace client
