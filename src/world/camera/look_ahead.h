#pragma once

#include <glm/vec3.hpp>

namespace client {

/// How far a camera looks ahead of someone who walks: more and more while he does, and less and less once he stands.
class LookAhead {
 public:
    /// He has not walked so far.
    void Restart(glm::vec3 place);
    /// For each frame: where he is now, and whether it counts that he moves.
    void Go(glm::vec3 place, bool mayWalk, float seconds);
    glm::vec3 Offset() const;

 private:
    glm::vec3 lastPlace{0, 0, 0};
    glm::vec3 direction{0, 0, 0};  // over the ground; zero once he has stood for a while
    float progress = 0;
};

}  // namespace client
