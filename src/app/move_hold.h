#pragma once

namespace engine {
class Component;
}

namespace client {

/// Keeps the player's character where it is. Each who has a reason for that has one of his own, which ends with him at
/// the latest; the player can move while nobody holds him.
///
///     const MoveHold hold;  // from here to the end of the scope
///     MoveHold hold{this};  // a member of a component: from Begin to End
class MoveHold {
 public:
    MoveHold() { Begin(); }
    explicit MoveHold(engine::Component* of);
    ~MoveHold() { End(); }
    MoveHold(const MoveHold&) = delete;

    void Begin();
    void End();
};

/// Whether the player can move: not while a screen is open, a scene is on its way or a film plays.
bool CanMove();

}  // namespace client
