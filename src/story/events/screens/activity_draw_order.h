#pragma once

#include <map>

namespace engine {
class Canvas;
class SceneObject;
}  // namespace engine

namespace client {

using namespace engine;

/// Keeps the page of an activity behind the curtain and the list of the activity centre, whatever orders the canvases
/// in it were made with. Among themselves they keep theirs.
class ActivityDrawOrder {
 public:
    /// Again whenever the page may have changed something.
    void Apply(const SceneObject& page, Canvas& curtain, Canvas& list);

 private:
    struct Order {
        int wanted;   ///< by the page
        int applied;  ///< by this
    };
    std::map<const Canvas*, Order> known;
};

}  // namespace client
