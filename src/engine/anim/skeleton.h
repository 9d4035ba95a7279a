#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/anim/animated_component.h"
#include "engine/asset/asset_kind.h"
#include "engine/base/event.h"
#include "engine/render/subject.h"
#include "engine/ui/graphic.h"

namespace engine {

class Texture;

/// A picture, or a simple mesh with one, that a slot of a skeleton shows.
class SkeletonAttachment;

/// A look that can be worn: what each slot, by its number, shows under a name. Looks can be put together of others.
struct SkeletonSkin {
    std::string name;
    std::map<std::pair<int, std::string>, std::shared_ptr<const SkeletonAttachment>> attachments;

    /// What the other one has replaces what was there.
    void Add(const SkeletonSkin& other);
    void Remove(int slot);
};

/// How one thing of a skeleton changes during an animation.
struct SkeletonTimeline {
    enum Kind { Attachment, Color, OtherOfSlot, Other };
    Kind kind = Other;
    int slot = -1;
    std::shared_ptr<const struct SkeletonKeys> keys;
};

/// Its timelines can be read, and put together anew in another one.
struct SkeletonAnimation {
    std::string name;
    float length = 0;
    std::vector<SkeletonTimeline> timelines;
};

struct SkeletonEvent {
    std::string name, text;
    float number = 0;
};

/// Bones, slots, skins and animations of one creature or person, as loaded.
class SkeletonData {
 public:
    using AnimationPtr = std::shared_ptr<const SkeletonAnimation>;
    using SkinPtr = std::shared_ptr<const SkeletonSkin>;

    std::vector<std::string> slots;
    std::vector<SkinPtr> skins;
    std::vector<AnimationPtr> animations;
    std::vector<std::shared_ptr<const Texture>> textures;

    /// Each null, or below 0, when there is none of that name.
    AnimationPtr Animation(std::string_view name) const;
    SkinPtr Skin(std::string_view name) const;
    int Slot(std::string_view name) const;
};
template <>
inline constexpr std::string_view assetKind<SkeletonData> = "Skeleton";

/// A skeleton in one position. Others than the one on the screen can be made, to measure how it looks at some moment.
class SkeletonPose {
 public:
    explicit SkeletonPose(std::shared_ptr<const SkeletonData> of);

    const SkeletonData& Data() const;
    glm::vec2 position{0, 0}, scale{1, 1};

    void SetSkin(SkeletonData::SkinPtr skin);
    const SkeletonData::SkinPtr& Skin() const;
    /// Null shows nothing there.
    void SetAttachment(int slot, std::shared_ptr<const SkeletonAttachment> attachment);
    std::shared_ptr<const SkeletonAttachment> Attachment(int slot) const;

    /// Back to how it was drawn: all of it, its slots, or one slot.
    void Reset();
    void ResetSlots();
    void ResetSlot(int slot);
    void Apply(const SkeletonAnimation& animation, float time, bool loops = false, float weight = 1);

    /// Nothing for an unknown bone.
    std::optional<glm::vec2> BonePosition(std::string_view bone) const;

    /// What is to be seen, from back to front; for those who look at pixels without the graphics card.
    struct Triangles {
        std::shared_ptr<const Texture> texture;
        std::vector<glm::vec2> corners, uvs;  ///< three for each triangle
    };
    std::vector<Triangles> Picture() const;
};

/// An animation on its way on a track.
struct SkeletonPlay {
    SkeletonData::AnimationPtr animation;
    bool loops = false;
    float speed = 1;
    float mixSeconds = 0;  ///< to cross over from the one before
    float time = 0;

    /// Through, in every run. One that is replaced or cleared before never completes.
    Event<> completed;
    /// No longer played: replaced, cleared, or followed by another.
    Event<> ended;
};

/// The animations that move a skeleton; higher tracks lie over lower ones.
class SkeletonTracks {
 public:
    using PlayPtr = std::shared_ptr<SkeletonPlay>;

    /// At once, in the place of the current one. Null when there is no such animation.
    PlayPtr Set(int track, std::string_view animation, bool loops);
    PlayPtr Set(int track, SkeletonData::AnimationPtr animation, bool loops);
    /// After the current one.
    PlayPtr Add(int track, std::string_view animation, bool loops, float delay = 0);
    PlayPtr Current(int track) const;
    void Clear(int track);
    void Clear();

    Event<const SkeletonPlay&, const SkeletonEvent&> raised;
    float speed = 1;
};

/// What skeletons in the world and on a canvas have in common.
class SkeletonView {
 public:
    /// Null takes the skeleton away. The same data again begins anew.
    void SetData(std::shared_ptr<const SkeletonData> data);
    /// Both null without data.
    SkeletonPose* Pose() const;
    SkeletonTracks* Tracks() const;
    /// Moves on by so many seconds; 0 shows a change in the same frame.
    void Advance(float seconds);

 protected:
    ~SkeletonView() = default;
};

/// A skeleton that stands in the world. An Animator on its object leads it: it plays the animation that bears the name
/// of the current clip.
class SkeletonRenderer : public AnimatedComponent, public SkeletonView, public Subject {
    DESCRIBE(SkeletonRenderer, AnimatedComponent)
};

/// A skeleton on a canvas, which plays what its tracks say.
class SkeletonGraphic : public Graphic, public SkeletonView {
    DESCRIBE(SkeletonGraphic, Graphic)
};

/// A look whose pictures lie together on one texture, so that it is one draw call.
struct PackedSkin {
    SkeletonData::SkinPtr skin;
    std::shared_ptr<const Texture> texture;
};
PackedSkin PackSkin(const SkeletonSkin& skin, std::string name, int mostPixels = 1024, int gap = 2);

}  // namespace engine
