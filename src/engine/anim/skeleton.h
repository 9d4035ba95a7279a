#pragma once

#include <glm/mat3x2.hpp>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/anim/animated_component.h"
#include "engine/asset/asset_kind.h"
#include "engine/base/event.h"
#include "engine/render/draw_list.h"
#include "engine/render/subject.h"
#include "engine/ui/graphic.h"

namespace engine {

class Animator;
class Texture;
struct SkeletonRig;

/// A picture, or a simple mesh with one, that a slot of a skeleton shows.
struct SkeletonAttachment;

/// A look that can be worn: what each slot, by its number, shows under a name; null for nothing. What it does not have
/// is as in the skin "default". Looks can be put together of others.
struct SkeletonSkin {
    std::string name;
    std::map<std::pair<int, std::string>, std::shared_ptr<const SkeletonAttachment>> attachments;

    /// What the other one has replaces what was there.
    void Add(const SkeletonSkin& other);
    /// Nothing shows there any more, not even what the default look has.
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

/// Where a bone stands on the one that holds it.
struct BonePlace {
    glm::vec2 position{0, 0}, scale{1, 1};
    float angle = 0;  ///< in degrees, against the clock
};

/// Bones, slots, skins and animations of one creature or person, as loaded. How its file looks is described in
/// docs/animation.md.
class SkeletonData {
 public:
    using AnimationPtr = std::shared_ptr<const SkeletonAnimation>;
    using SkinPtr = std::shared_ptr<const SkeletonSkin>;

    std::vector<std::string> slots;
    std::vector<SkinPtr> skins;
    std::vector<AnimationPtr> animations;
    std::vector<std::shared_ptr<const Texture>> textures;
    std::shared_ptr<const SkeletonRig> rig;  ///< how it was drawn

    /// Each null, or below 0, when there is none of that name.
    AnimationPtr Animation(std::string_view name) const;
    SkinPtr Skin(std::string_view name) const;
    int Slot(std::string_view name) const;
    /// Whether all its pictures are decoded. It is loaded with them, but they are given up once they are drawn; asking
    /// brings them back, beside the main thread.
    bool HasPixels() const;
};
template <>
inline constexpr std::string_view assetKind<SkeletonData> = "Skeleton";

/// A skeleton in one position. Others than the one on the screen can be made, to measure how it looks at some moment.
/// Its unit is a pixel of its pictures.
class SkeletonPose {
 public:
    explicit SkeletonPose(std::shared_ptr<const SkeletonData> of);

    const SkeletonData& Data() const { return *data; }
    glm::vec2 position{0, 0}, scale{1, 1};

    void SetSkin(SkeletonData::SkinPtr skin);
    const SkeletonData::SkinPtr& Skin() const { return skin; }
    /// Null shows nothing there. It stays until its slot is reset, but an animation may show something else meanwhile.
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
    void Draw(DrawList& list, Color tint) const;

 private:
    friend class SkeletonTracks;
    friend class SkeletonView;
    using AttachmentPtr = std::shared_ptr<const SkeletonAttachment>;
    struct Slot {
        Color color;
        AttachmentPtr worn;                   // without any animation
        std::optional<AttachmentPtr> played;  // what an animation shows instead
        bool isChosen = false;                // by code, not by the skin

        const AttachmentPtr& Shown() const { return played ? *played : worn; }
    };

    AttachmentPtr Find(int slot, const std::string& attachment) const;
    /// Back to how it was before any animation was applied.
    void Rest();
    void Mix(const SkeletonPose& other, float weight);
    void PlaceBones() const;
    template <class Visit>
    void VisitShown(Visit visit) const;

    std::shared_ptr<const SkeletonData> data;
    SkeletonData::SkinPtr skin;
    std::vector<BonePlace> bones;
    std::vector<Slot> slots;
    uint64_t changes = 1;
    mutable std::vector<glm::mat3x2> places;  // of the bones in the whole; found when asked for
    mutable uint64_t placedAt = 0;
};

/// An animation on its way on a track.
struct SkeletonPlay {
    SkeletonData::AnimationPtr animation;
    bool loops = false;
    float speed = 1;
    float mixSeconds = 0;  ///< to cross over from the one before
    float time = 0;        ///< in the current run

    /// Through, in every run. One that is replaced or cleared before never completes.
    Event<> completed;
    /// No longer played: replaced, cleared, or followed by another.
    Event<> ended;
};

/// The animations that move a skeleton; higher tracks lie over lower ones.
class SkeletonTracks {
 public:
    using PlayPtr = std::shared_ptr<SkeletonPlay>;

    explicit SkeletonTracks(std::shared_ptr<const SkeletonData> of) : data(std::move(of)) {}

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

    void Advance(float seconds);
    /// Puts the pose where the animations are.
    void Show(SkeletonPose& pose);

 private:
    struct Run {
        PlayPtr play;
        float crossed = 0;  // seconds since it took over from the one before
    };
    struct Waiting {
        PlayPtr play;
        float delay;
    };
    struct Track {
        std::vector<Run> runs;  // the current one last, behind those that it crosses over from
        std::vector<Waiting> next;
        bool isThrough = false;  // the current one, which shows its end
        float waited = -1;       // since it was through with a next one in line; below 0 until then

        PlayPtr Current() const { return runs.empty() ? nullptr : runs.back().play; }
    };

    void Begin(Track& track, const PlayPtr& play);
    void Clear(Track& track);
    void Move(Track& track, float seconds);
    float Play(Track& track, const PlayPtr& play, float seconds);
    void Raise(const Track& track, const PlayPtr& play, float from, float to, bool isEnd);

    std::shared_ptr<const SkeletonData> data;
    std::map<int, Track> tracks;
    bool isShown = true;  // as it is now
};

/// What skeletons in the world and on a canvas have in common. An Animator on its object leads it: it plays the
/// animation that bears the name of the current clip. Else it plays what its tracks say.
class SkeletonView {
 public:
    /// Null takes the skeleton away. The same data again begins anew. A template's skin and animation hold for whatever
    /// is set later, where it has them.
    void SetData(std::shared_ptr<const SkeletonData> data);
    /// Known before the object has awoken, too.
    const std::shared_ptr<const SkeletonData>& Data() const { return skeleton; }
    /// Both null without data.
    SkeletonPose* Pose() const { return pose.get(); }
    SkeletonTracks* Tracks() const { return tracks.get(); }
    /// Gets its pose and tracks of what a template or a copied object gave it: by itself when it awakes, or before.
    void Begin();
    /// Moves on by so many seconds; 0 shows a change in the same frame.
    void Advance(float seconds);

 protected:
    ~SkeletonView() = default;
    /// Moves on by one frame, led by the animator if it is live and has a clip that the skeleton knows.
    void Follow(const Animator* animator);
    virtual void LooksDifferent() = 0;

    std::shared_ptr<const SkeletonData> skeleton;
    std::string skin, animation;  // to begin with

 private:
    std::shared_ptr<SkeletonPose> pose;
    std::shared_ptr<SkeletonTracks> tracks;
    uint64_t shownChanges = 0;
    glm::vec2 shownPosition{0, 0}, shownScale{1, 1};

    float SecondsOf(const Animator& animator);
    std::string followed;  // the clip of the animator
    double followedTo = 0;
    SkeletonTracks::PlayPtr led;  // what plays for that clip
};

/// A skeleton that stands in the world, where a hundred of its pixels are one unit long.
class SkeletonRenderer : public AnimatedComponent, public SkeletonView, public Subject {
    DESCRIBE(SkeletonRenderer, AnimatedComponent,
             FIELDS(OPTIONAL(skeleton), skin, animation, color, OPTIONAL(material), sortingLayer, sortingOrder))

 public:
    static constexpr int lateOrder = 1;  ///< after whoever leads it
    void SetColor(Color newColor);
    Color GetColor() const { return color; }
    /// How it is painted; null for the ordinary way.
    void SetMaterial(std::shared_ptr<const Material> newMaterial);
    const std::shared_ptr<const Material>& GetMaterial() const { return material; }

    const DrawList* PictureFrom(const Viewpoint&) override;
    glm::mat4 PictureToWorld() const override;

 private:
    void Created() override { Begin(); }
    void Enabled() override;
    void Disabled() override;
    void Animate() override;
    void LooksDifferent() override { isFilled = false; }

    Color color = Color::white;
    std::shared_ptr<const Material> material;
    DrawList picture;
    bool isFilled = false;
};

/// A skeleton on a canvas. It stands on its rectangle's pivot.
class SkeletonGraphic : public Graphic, public SkeletonView {
    DESCRIBE(SkeletonGraphic, Graphic, FIELDS(OPTIONAL(skeleton), skin, animation))

 public:
    void Draw(DrawList& list) override;

 private:
    void Created() override { Begin(); }
    void Disabled() override;
    void LateUpdate() override;
    void LooksDifferent() override { Object().NotePictureChange(); }
    Rectangle Film(const DrawList& parts);

    std::shared_ptr<const Texture> film;  // while it fades
};

/// A look whose pictures lie together on one texture, so that it is one draw call.
struct PackedSkin {
    SkeletonData::SkinPtr skin;
    std::shared_ptr<const Texture> texture;
};
PackedSkin PackSkin(const SkeletonSkin& skin, std::string name, int mostPixels = 1024, int gap = 2);

}  // namespace engine
