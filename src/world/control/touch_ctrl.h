#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>
#include <string>

#include "core/singleton_base.h"
#include "core/subscriptions.h"
#include "engine/physics/collider.h"
#include "router/neighbours.h"
#include "world/actors/neighbours.h"
#include "world/control/meetings.h"

namespace client {

class CharacterBase;

/// Turns what the pointer does in a scene into walking, and into meetings with those who are tapped.
///
///     if (auto* feet = ITouchCtrl::Current()) feet->NavigationMove(place);  // the player walks there
class TouchCtrl : public SingletonBase<TouchCtrl>, public ITouchCtrl, public IMeetings {
    DESCRIBE(TouchCtrl, SingletonBase<TouchCtrl>, FIELDS(hitTerrainVFX))

 public:
    TouchCtrl() { dontDestroy = false; }

    bool NavigationMove(const glm::vec3& goal) override { return WalkTo(goal); }
    bool Meet(const SceneNpcButton& who) override { return Meetings::Meet(who); }

 private:
    /// What the pointer has done since it went down.
    struct Press {
        glm::vec2 position{0, 0};
        double time = 0;
        bool isLong = false;        ///< steers until it ends, also over controls
        Ref<CharacterBase> player;  ///< another one, on whom it began
    };

    void Started() override;
    void Update() override;

    // ---- the pointer
    void BeginPress(const CharacterBase& me);
    void FollowPress();
    bool TryTap(CharacterBase& me);
    void WalkByPointer(CharacterBase& me);
    void LetTalkAgain();

    // ---- walking (touch_walk.cpp)
    /// False when he cannot get anywhere near.
    bool WalkTo(glm::vec3 goal);
    glm::vec3 MarkedPlace(glm::vec3 goal);
    void RemoveMoveVFX();

    Ref<SceneObject> hitTerrainVFX;  // marks where the player walks to
    std::optional<Press> press;
    std::optional<double> lastTap;
    std::optional<glm::vec3> unreachable;  // the last goal that he could not get near

    /// Where the mark stands on a walk to somebody: finding that out takes a whole path.
    struct Approach {
        std::string npcID;
        glm::vec3 goal{0, 0, 0}, place{0, 0, 0};
    };
    std::optional<Approach> approach;
    Subscriptions subscriptions{this};
};

}  // namespace client
