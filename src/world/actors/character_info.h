#pragma once

#include <glm/vec3.hpp>
#include <string>

#include "engine/base/color.h"
#include "engine/base/rectangle.h"
#include "engine/scene/component.h"
#include "engine/task/task.h"

namespace engine {
class ClipPlayer;
class Image;
class Label;
}  // namespace engine

namespace client {

using namespace engine;

/// Whom a name plate belongs to.
enum class InfoType { player = 0, npc = 1, pet = 2, item = 3 };
/// What is marked over a player's head.
enum class FlagType { None = 0, Fight = 1, Task = 2 };

/// The name over someone's head, with the flag or the title that he bears. It follows him through the world, or stays
/// where a screen puts it.
class CharacterInfo : public Component {
    DESCRIBE(CharacterInfo, Component,
             FIELDS(characterName, title, titleIcon, titleAnimator, OPTIONAL(flags), viewDistance, color, offset,
                    followWorldTarget))

 public:
    void SetTargetName(InfoType type, const std::string& name, Ref<Transform> target, bool isMe);
    void SetName(const std::string& name);
    void SetTarget(Ref<Transform> newTarget) { target = newTarget; }
    void SetFollowWorldTarget(bool follows) { followWorldTarget = follows; }
    /// Neither name nor title shows, whatever else would let them.
    void SetForceHideName(bool hides);
    void SetFlag(FlagType flag);
    /// What its name and title cover, in the space of all plates.
    Rectangle Area() const;
    /// Titles don't change during a fight. 0 takes it off.
    void SetTitle(int titleId);

 private:
    void Created() override;
    void LateUpdate() override;
    Task<> SetAnimaionClip(int titleId);
    void FollowTarget();
    bool IsNameWanted() const;
    void ShowParts(bool isNear);

    Ref<Label> characterName;
    Ref<SceneObject> title;  ///< the room of what moves in it
    Ref<Image> titleIcon;
    Ref<ClipPlayer> titleAnimator;
    Ref<SceneObject> flags;
    float viewDistance = 100;  // from there on the name is hidden
    Color color = Color::white;
    glm::vec3 offset{0, 0, 0};  // above things
    bool followWorldTarget = true;

    InfoType infoType = InfoType::player;
    Ref<Transform> target;
    bool isMe = false, forceHideName = false;
    int currentTitleId = 0;
};

}  // namespace client
