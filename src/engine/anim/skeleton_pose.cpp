/*
 * Finds skins, animations and key values in loaded skeleton data, and keeps one changeable
 * position of such a skeleton. A SkeletonPose starts from the rig as drawn; Apply writes an
 * animation's values at a time over it, and Mix blends two poses. Whatever alters bones or slots
 * raises the counter changes, by which PlaceBones knows when its stored matrices are out of date.
 * Picture and Draw both walk the slots through VisitShown, one to give out plain triangles, the
 * other to fill a draw list.
 */
#include <algorithm>
#include <boost/algorithm/string/erase.hpp>
#include <boost/algorithm/string/predicate.hpp>
#include <cmath>
#include <glm/common.hpp>
#include <glm/trigonometric.hpp>
#include <ranges>

#include "engine/anim/skeleton_rig.h"
#include "engine/asset/texture.h"

namespace engine {
namespace {

// The columns are the bone's two scaled axes and its origin. With angle 90, scale (2, 1) and
// position (5, 0), the point (1, 0) lands on (5, 2).
glm::mat3x2 ToParent(const BonePlace& bone) {
    const float angle = glm::radians(bone.angle), cosine = std::cos(angle), sine = std::sin(angle);
    return {glm::vec2(cosine, sine) * bone.scale.x, glm::vec2(-sine, cosine) * bone.scale.y, bone.position};
}

// Treats both as affine matrices whose missing third row is 0, 0, 1. The axes get a 0 so that the
// outer position does not shift them; the origin gets a 1 so that it does.
glm::mat3x2 operator*(const glm::mat3x2& outer, const glm::mat3x2& inner) {
    return {outer * glm::vec3(inner[0], 0), outer * glm::vec3(inner[1], 0), outer * glm::vec3(inner[2], 1)};
}

template <class T>
T FindNamed(const std::vector<T>& list, std::string_view name) {
    const auto found = std::ranges::find_if(list, [&](const T& one) { return one->name == name; });
    return found == list.end() ? nullptr : *found;
}

}  // namespace

// ---- what was loaded

void SkeletonSkin::Add(const SkeletonSkin& other) {
    // Where both skins have the same slot and name, the other's wins, even if it is a null left by
    // Remove.
    for (const auto& [place, attachment] : other.attachments) attachments[place] = attachment;
}

// The entries stay as nulls instead of being erased: SkeletonPose::Find stops at a null, whereas a
// missing entry would let the "default" skin show through.
void SkeletonSkin::Remove(int slot) {
    for (auto& [place, attachment] : attachments)
        if (place.first == slot) attachment = nullptr;
}

// An exact name goes first. Otherwise a name that starts with "*" is a pattern, matched without
// regard to case anywhere in the wanted name: "*run" fits "FastRun". A lone "*" has nothing left
// once its star is gone and fits everything.
SkeletonData::AnimationPtr SkeletonData::Animation(std::string_view wanted) const {
    if (auto known = FindNamed(animations, wanted)) return known;
    const auto fits = [&](const AnimationPtr& pattern) {
        return pattern->name.starts_with('*') &&
               boost::algorithm::icontains(wanted, boost::algorithm::erase_all_copy(pattern->name, "*"));
    };
    const auto pattern =
        std::ranges::find_if(animations | std::views::reverse, fits);  // sorted: "*" is the last resort
    if (pattern == animations.rend()) return nullptr;
    // A copy, so that it can bear the wanted name while the pattern stays as it is. Each such call
    // makes a new object, so pointers from two calls differ.
    auto made = std::make_shared<SkeletonAnimation>(**pattern);
    made->name = wanted;
    return made;
}

SkeletonData::SkinPtr SkeletonData::Skin(std::string_view wanted) const {
    return FindNamed(skins, wanted);
}

// The -1 for an unknown name can go straight to SetAttachment, Attachment or ResetSlot, which
// ignore it or give null.
int SkeletonData::Slot(std::string_view wanted) const {
    const auto found = std::ranges::find(slots, wanted);
    return found == slots.end() ? -1 : static_cast<int>(found - slots.begin());
}

bool SkeletonData::HasPixels() const {
    // Counts instead of stopping at the first failure, so Prepare is called on every texture each
    // time. With no textures at all this is true at once.
    return std::ranges::count_if(textures, &Texture::Prepare) == std::ssize(textures);
}

// The last key at or before the time, or the first key if the time is earlier still. With keys at
// 0, 1 and 2, time 1.5 gives index 1 and time -1 gives 0.
size_t SkeletonKeys::KeyAt(float time) const {
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    return next == keys.begin() ? 0 : static_cast<size_t>(next - keys.begin() - 1);
}

// Needs at least one key, which MakeTimeline sees to. The value holds still before the first key
// and after the last; between two keys, the earlier one's way decides.
glm::vec4 SkeletonKeys::ValueAt(float time) const {
    const size_t index = KeyAt(time);
    const Key& key = keys[index];
    if (key.way == Way::Step || index + 1 == keys.size() || time <= key.time) return key.value;
    const Key& next = keys[index + 1];
    // Never divides by zero: KeyAt chose the last key not after the time, so the next one is
    // strictly later.
    const float part = (time - key.time) / (next.time - key.time);
    // Smooth starts and ends gently: a part of 0.25 becomes 0.0625 * 2.5 = 0.15625.
    return glm::mix(key.value, next.value, key.way == Way::Smooth ? part * part * (3 - 2 * part) : part);
}

// ---- one position

SkeletonPose::SkeletonPose(std::shared_ptr<const SkeletonData> of) : data(std::move(of)) {
    Reset();
}

SkeletonPose::AttachmentPtr SkeletonPose::Find(int slot, const std::string& attachment) const {
    if (attachment.empty()) return nullptr;
    const std::pair key(slot, attachment);
    // The pose's own skin comes before "default". A null entry counts as found and ends the
    // search.
    for (const auto& look : {skin, data->Skin("default")}) {
        if (!look) continue;
        if (const auto found = look->attachments.find(key); found != look->attachments.end()) return found->second;
    }
    return nullptr;
}

void SkeletonPose::SetSkin(SkeletonData::SkinPtr newSkin) {
    skin = std::move(newSkin);
    for (size_t i = 0; i < slots.size(); ++i) {
        auto& slot = slots[i];
        // A slot set through SetAttachment keeps what it was given; the others take the new skin's
        // version of the rig's attachment.
        if (!slot.isChosen) slot.worn = Find(static_cast<int>(i), data->rig->slots[i].attachment);
        // An animation's attachment is swapped for its namesake in the new skin. One that is set
        // but null means the animation hides it, and stays so.
        if (slot.played && *slot.played) slot.played = Find(static_cast<int>(i), (*slot.played)->name);
    }
    ++changes;
}

void SkeletonPose::SetAttachment(int slot, std::shared_ptr<const SkeletonAttachment> attachment) {
    if (slot < 0 || slot >= std::ssize(slots)) return;
    auto& changed = slots[static_cast<size_t>(slot)];
    changed.worn = std::move(attachment);
    changed.played.reset();
    changed.isChosen = true;
    ++changes;
}

std::shared_ptr<const SkeletonAttachment> SkeletonPose::Attachment(int slot) const {
    return slot < 0 || slot >= std::ssize(slots) ? nullptr : slots[static_cast<size_t>(slot)].Shown();
}

void SkeletonPose::Reset() {
    // Slots come first, because Rest walks them and they have to match the rig in number by then.
    ResetSlots();
    Rest();
}

void SkeletonPose::ResetSlots() {
    slots.resize(data->rig->slots.size());
    for (size_t i = 0; i < slots.size(); ++i) ResetSlot(static_cast<int>(i));
}

void SkeletonPose::ResetSlot(int slot) {
    if (slot < 0 || slot >= std::ssize(slots)) return;
    const auto& drawn = data->rig->slots[static_cast<size_t>(slot)];
    slots[static_cast<size_t>(slot)] = {drawn.color, Find(slot, drawn.attachment), {}, false};
    ++changes;
}

// Undoes what animations did and leaves worn attachments alone, including chosen ones; ResetSlot
// is what forgets a choice.
void SkeletonPose::Rest() {
    bones.clear();
    for (const auto& bone : data->rig->bones) bones.push_back(bone.place);
    for (size_t i = 0; i < slots.size(); ++i) {
        slots[i].color = data->rig->slots[i].color;
        slots[i].played.reset();
    }
    ++changes;
}

// Values are reckoned from the rig as drawn, not from the present pose, so applying the same
// moment twice changes nothing more. Bones and slots the animation does not mention keep what they
// had; call Rest first to be rid of earlier animations.
void SkeletonPose::Apply(const SkeletonAnimation& animation, float time, bool loops, float weight) {
    if (weight < 1) {
        // A partial weight plays the animation in full on a copy and mixes that in, so unmentioned
        // bones are equal on both sides and stay put.
        SkeletonPose whole = *this;
        whole.Apply(animation, time, loops);
        return Mix(whole, std::max(weight, 0.0f));
    }
    // At length 2, time 5 becomes 1 and time 2 is the start again. A length of 0 is passed over,
    // as fmod would give no number.
    if (loops && animation.length > 0) time = std::fmod(time, animation.length);
    for (const auto& timeline : animation.timelines) {
        const auto& keys = *timeline.keys;
        if (keys.value == SkeletonKeys::Value::Event) continue;
        if (keys.value == SkeletonKeys::Value::Attachment) {
            const auto& name = keys.attachments[keys.KeyAt(time)];
            slots[static_cast<size_t>(timeline.slot)].played = Find(timeline.slot, name);
            continue;
        }
        const glm::vec4 now = keys.ValueAt(time);
        if (keys.value == SkeletonKeys::Value::Color) {
            slots[static_cast<size_t>(timeline.slot)].color = {now.r, now.g, now.b, now.a};
            continue;
        }
        const auto& drawn = data->rig->bones[static_cast<size_t>(keys.bone)].place;
        auto& bone = bones[static_cast<size_t>(keys.bone)];
        // Position and angle keys add to the drawn bone and scale keys multiply it: a bone drawn
        // at 30 degrees with a key of 15 stands at 45, and a scale key of 1 leaves its size.
        if (keys.value == SkeletonKeys::Value::Position) bone.position = drawn.position + glm::vec2(now);
        if (keys.value == SkeletonKeys::Value::Angle) bone.angle = drawn.angle + now.x;
        if (keys.value == SkeletonKeys::Value::Scale) bone.scale = drawn.scale * glm::vec2(now);
    }
    ++changes;
}

/// Attachments cannot be half there: the other's show.
void SkeletonPose::Mix(const SkeletonPose& other, float weight) {
    // The other pose has to be of the same skeleton, since its bones and slots are read by this
    // one's indices.
    for (size_t i = 0; i < bones.size(); ++i) {
        bones[i].position = glm::mix(bones[i].position, other.bones[i].position, weight);
        bones[i].scale = glm::mix(bones[i].scale, other.bones[i].scale, weight);
        bones[i].angle = glm::mix(bones[i].angle, other.bones[i].angle, weight);
    }
    for (size_t i = 0; i < slots.size(); ++i) {
        slots[i].color = slots[i].color * (1 - weight) + other.slots[i].color * weight;
        // At weight 0 this pose keeps its own; at any higher weight the other's is taken over,
        // even when it has none. What is worn is not mixed.
        if (weight > 0) slots[i].played = other.slots[i].played;
    }
    ++changes;
}

void SkeletonPose::PlaceBones() const {
    // The matrices leave out the pose's own position and scale, so moving the whole skeleton does
    // not call for new ones.
    if (placedAt == changes) return;
    placedAt = changes;
    places.resize(bones.size());
    for (size_t i = 0; i < bones.size(); ++i) {
        const int parent = data->rig->bones[i].parent;
        places[i] = ToParent(bones[i]);
        // The parent's matrix is already complete here, because parents come before their children
        // in the rig.
        if (parent >= 0) places[i] = places[static_cast<size_t>(parent)] * places[i];
    }
}

std::optional<glm::vec2> SkeletonPose::BonePosition(std::string_view bone) const {
    const auto& known = data->rig->bones;
    const auto found = std::ranges::find(known, bone, &SkeletonRig::Bone::name);
    if (found == known.end()) return {};
    PlaceBones();
    // The third column is the bone's origin. An unknown name gave nothing above.
    return position + scale * places[static_cast<size_t>(found - known.begin())][2];
}

// ---- its picture

/// From back to front, each with where its bone stands.
template <class Visit>
void SkeletonPose::VisitShown(Visit visit) const {
    PlaceBones();
    const glm::mat3x2 whole(scale.x, 0, 0, scale.y, position.x, position.y);
    for (size_t i = 0; i < slots.size(); ++i) {
        const auto& shown = slots[i].Shown();
        // Bare slots and fully transparent ones are passed over.
        if (shown && slots[i].color.a > 0)
            visit(*shown, whole * places[static_cast<size_t>(data->rig->slots[i].bone)], slots[i].color);
    }
}

std::vector<SkeletonPose::Triangles> SkeletonPose::Picture() const {
    std::vector<Triangles> picture;
    VisitShown([&](const SkeletonAttachment& shown, const glm::mat3x2& place, Color) {
        auto& part = picture.emplace_back();
        part.texture = shown.texture;
        // Corners are written out for each triangle, so a rectangle of four corners and six
        // indices becomes six corners. Colours are left out.
        for (const uint16_t corner : shown.triangles) {
            part.corners.push_back(place * glm::vec3(shown.corners[corner], 1));
            part.uvs.push_back(shown.uvs[corner]);
        }
    });
    return picture;
}

/// Neighbours on one texture go to the list together.
void SkeletonPose::Draw(DrawList& list, Color tint) const {
    std::vector<MeshVertex> corners;
    std::vector<uint16_t> indices;
    const std::shared_ptr<const Texture>* texture = nullptr;
    const auto flush = [&] {
        if (texture) list.Triangles(*texture, corners, indices);
        corners.clear();
        indices.clear();
    };
    VisitShown([&](const SkeletonAttachment& shown, const glm::mat3x2& place, Color color) {
        // This must come before new corners are added, or they would be drawn with the previous
        // texture.
        if (texture && *texture != shown.texture) flush();
        texture = &shown.texture;
        // An attachment's triangles count from its own first corner, so they are shifted by what
        // is already gathered: after one rectangle, 0, 1, 2 become 4, 5, 6.
        const auto first = corners.size();
        const Color32 tinted = color * tint;
        for (size_t i = 0; i < shown.corners.size(); ++i)
            corners.push_back({place * glm::vec3(shown.corners[i], 1), shown.uvs[i], tinted});
        for (const uint16_t corner : shown.triangles) indices.push_back(static_cast<uint16_t>(first + corner));
    });
    // The last run has no change of texture after it to send it off. If nothing was shown, texture
    // is still null and the list gets nothing.
    flush();
}

}  // namespace engine
