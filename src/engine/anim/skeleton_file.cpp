/*
 * Turns the JSON text of a skeleton into SkeletonData that poses can share. LoadSkeleton fetches
 * the text; Read parses it into the plain Notes structs, waits for the pictures the skins ask for,
 * then has the Make functions build rig, attachments and animations. IndexOf swaps names for list
 * positions on the way and throws on an unknown one, which Read catches and turns into a warning
 * and a null result. The pictures stay in Loaded beside the data, and the pointer handed out keeps
 * both alive.
 */
#include <glm/trigonometric.hpp>
#include <stdexcept>

#include "engine/anim/skeleton_rig.h"
#include "engine/asset/assets.h"
#include "engine/asset/sprite.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/record.h"
#include "engine/task/waits.h"

namespace engine {
namespace {

// ---- the file, as docs/animation.md describes it

struct BoneNotes {
    // An empty parent makes a root, which MakeRig stores as -1.
    std::string name, parent;
    glm::vec2 position{0, 0}, scale{1, 1};
    // In degrees; it becomes radians only where a matrix is made.
    float angle = 0;
    RECORD(BoneNotes, name, parent, position, scale, angle)
};

struct SlotNotes {
    std::string name, bone, attachment;
    Color color = Color::white;
    RECORD(SlotNotes, name, bone, attachment, color)
};

struct AttachmentNotes {
    std::string picture;
    glm::vec2 position{0, 0}, scale{1, 1};
    float angle = 0;
    std::vector<glm::vec2> corners, uvs;
    std::vector<uint16_t> triangles;
    RECORD(AttachmentNotes, picture, position, scale, angle, corners, uvs, triangles)
};

struct KeyNotes {
    float time = 0;
    std::vector<float> numbers;
    std::vector<std::string> texts;

    // A lacking text reads as empty, so an attachment key with nothing but a time names no
    // attachment and leaves the slot bare from then on.
    std::string Text(size_t index) const { return index < texts.size() ? texts[index] : ""; }
};
// A key is an array that starts with its time; after that, strings and numbers may mingle, since
// each kind goes to its own list in order. [0.5, 10, 20, "smooth"] gives time 0.5, numbers 10 and
// 20, and the text "smooth". An empty array or a part that is neither kind fails.
bool FromJson(const boost::json::value& json, KeyNotes& key) {
    if (!json.is_array() || json.get_array().empty() || !ReadValue(json.get_array()[0], key.time)) return false;
    for (const auto& part : json.get_array()) {
        if (part.is_string())
            ReadValue(part, key.texts.emplace_back());
        else if (&part != &json.get_array()[0] && !ReadValue(part, key.numbers.emplace_back()))
            return false;
    }
    return true;
}

using TimelineNotes = std::map<std::string, std::vector<KeyNotes>>;  // by what changes

struct EventNotes {
    float at = 0, number = 0;
    std::string name, text;
    RECORD(EventNotes, at, name, text, number)
};

struct AnimationNotes {
    float length = 0;
    std::map<std::string, TimelineNotes> bones, slots;
    std::vector<EventNotes> events;
    RECORD(AnimationNotes, length, bones, slots, events)
};

struct SkeletonNotes {
    std::string pictures;
    std::vector<BoneNotes> bones;
    std::vector<SlotNotes> slots;
    std::map<std::string, std::map<std::string, std::map<std::string, AttachmentNotes>>> skins;  // by skin, slot, name
    std::map<std::string, AnimationNotes> animations;
    RECORD(SkeletonNotes, pictures, bones, slots, skins, animations)
};

// ---- what becomes of it

using SpritePtr = std::shared_ptr<const Sprite>;

/// A skeleton holds its pictures as long as anyone holds it.
struct Loaded {
    SkeletonData data;
    std::map<std::string, SpritePtr> pictures;

    Loaded() = default;
    // The destructor gives the pictures back, so a copy would release each of them twice.
    Loaded(const Loaded&) = delete;
    ~Loaded() {
        for (const auto& [name, picture] : pictures) Assets::Release(picture);
    }
};

// Takes the first match, so of two entries with one name the later cannot be reached by name.
template <class T>
int IndexOf(const std::vector<T>& list, const std::string& name) {
    for (size_t i = 0; i < list.size(); ++i)
        if (list[i].name == name) return static_cast<int>(i);
    throw std::invalid_argument("there is no \"" + name + "\"");
}

// A parent is sought among the bones added so far, so it has to stand before its children in the
// notes; a bone that names itself or a later one throws. SkeletonPose::PlaceBones depends on this
// order to place all bones in one pass.
std::shared_ptr<const SkeletonRig> MakeRig(const SkeletonNotes& notes) {
    auto rig = std::make_shared<SkeletonRig>();
    for (const auto& bone : notes.bones)
        rig->bones.push_back({bone.name,
                              bone.parent.empty() ? -1 : IndexOf(rig->bones, bone.parent),
                              {bone.position, bone.scale, bone.angle}});
    for (const auto& slot : notes.slots)
        rig->slots.push_back({IndexOf(rig->bones, slot.bone), slot.attachment, slot.color});
    return rig;
}

/// A whole picture unless the notes have a mesh.
std::shared_ptr<const SkeletonAttachment> MakeAttachment(const std::string& name, const AttachmentNotes& notes,
                                                         const Sprite& picture) {
    auto made = std::make_shared<SkeletonAttachment>();
    made->name = name;
    made->texture = picture.texture;
    made->corners = notes.corners;
    made->uvs = notes.uvs;
    made->triangles = notes.triangles;
    // Without corners, any uvs and triangles in the notes give way to a rectangle of two triangles
    // around the pivot. A picture of 100 by 40 with its pivot at (0.5, 0.5) gets corners from
    // (-50, -20) to (50, 20).
    if (made->corners.empty()) {
        made->uvs = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
        made->triangles = {0, 1, 2, 0, 2, 3};
        for (const auto uv : made->uvs) made->corners.push_back((uv - picture.pivot) * picture.rectangle.Size());
    }
    // Drawing reads uvs and corners by the same index and without a check, so a mesh that does not
    // fit together must be refused here.
    if (made->uvs.size() != made->corners.size() || made->triangles.size() % 3 != 0)
        throw std::invalid_argument("the mesh of \"" + name + "\" is not whole");
    for (const uint16_t corner : made->triangles)
        if (corner >= made->corners.size()) throw std::invalid_argument("the mesh of \"" + name + "\" lacks a corner");

    const float angle = glm::radians(notes.angle), cosine = std::cos(angle), sine = std::sin(angle);
    // Scale first, then turn, then move: the corners end up in the space of the slot's bone, and
    // drawing needs only the bone's matrix.
    for (auto& corner : made->corners) {
        const glm::vec2 sized = corner * notes.scale;
        corner = notes.position + glm::vec2(cosine * sized.x - sine * sized.y, sine * sized.x + cosine * sized.y);
    }
    // Until here uvs run from 0 to 1 across the picture; now they point into its part of the
    // texture. This has to follow the making of the corners above, which needs the uvs as
    // fractions.
    for (auto& uv : made->uvs) uv = glm::mix(picture.LowerLeft(), picture.UpperRight(), uv);
    return made;
}

// Expects either a bone or a slot, with -1 for the other; the choice decides which names are
// known. The notes come by value because they get sorted.
SkeletonTimeline MakeTimeline(const std::string& what, std::vector<KeyNotes> notes, int bone, int slot) {
    using Value = SkeletonKeys::Value;
    using Way = SkeletonKeys::Way;
    static const std::map<std::string, Value> ofBones{
        {"position", Value::Position}, {"angle", Value::Angle}, {"scale", Value::Scale}};
    static const std::map<std::string, Value> ofSlots{{"color", Value::Color}, {"attachment", Value::Attachment}};
    const auto& known = bone >= 0 ? ofBones : ofSlots;
    const auto value = known.find(what);
    if (value == known.end() || notes.empty()) throw std::invalid_argument("no animation can change \"" + what + "\"");

    // KeyAt searches by halves and needs rising times. Being stable, the sort leaves keys of equal
    // time in file order, so the later one wins from that moment on.
    std::ranges::stable_sort(notes, {}, &KeyNotes::time);
    auto keys = std::make_shared<SkeletonKeys>();
    keys->value = value->second;
    keys->bone = bone;
    for (const auto& note : notes) {
        auto& key = keys->keys.emplace_back();
        key.time = note.time;
        if (keys->value == Value::Attachment) {
            // This list runs parallel to the keys, one name for each, because KeyAt's index is
            // used for both.
            keys->attachments.push_back(note.Text(0));
            continue;
        }
        if (keys->value == Value::Color) {
            const auto color = Color::Read(note.Text(0));
            if (!color) throw std::invalid_argument("\"" + note.Text(0) + "\" is no colour");
            key.value = {color->r, color->g, color->b, color->a};
        }
        // Numbers beyond the fourth are ignored, as a key's value has four parts.
        for (int i = 0; i < std::min(4, static_cast<int>(note.numbers.size())); ++i)
            key.value[i] = note.numbers[static_cast<size_t>(i)];
        // The way is the last text, since in a colour key the first is the colour: ["#ff0000",
        // "step"] after the time has both. A lone colour matches neither word and leaves the way
        // as it was.
        const std::string way = note.texts.empty() ? "" : note.texts.back();
        if (way == "smooth") key.way = Way::Smooth;
        if (way == "step") key.way = Way::Step;
    }
    const auto kind = keys->value == Value::Color        ? SkeletonTimeline::Color
                      : keys->value == Value::Attachment ? SkeletonTimeline::Attachment
                                                         : SkeletonTimeline::Other;
    return {kind, slot, keys};
}

SkeletonData::AnimationPtr MakeAnimation(const std::string& name, const AnimationNotes& notes,
                                         const SkeletonNotes& whole) {
    auto animation = std::make_shared<SkeletonAnimation>();
    animation->name = name;
    animation->length = notes.length;
    // Bones and slots are looked up in the notes, whose order MakeRig kept, so the indices fit the
    // rig too.
    for (const auto& [bone, timelines] : notes.bones)
        for (const auto& [what, keys] : timelines)
            animation->timelines.push_back(MakeTimeline(what, keys, IndexOf(whole.bones, bone), -1));
    for (const auto& [slot, timelines] : notes.slots)
        for (const auto& [what, keys] : timelines)
            animation->timelines.push_back(MakeTimeline(what, keys, -1, IndexOf(whole.slots, slot)));
    if (notes.events.empty()) return animation;
    auto keys = std::make_shared<SkeletonKeys>();
    keys->value = SkeletonKeys::Value::Event;
    // Keys and events grow in step, so one index serves both lists.
    for (const auto& event : notes.events) {
        keys->keys.push_back({event.at});
        keys->events.push_back({event.name, event.text, event.number});
    }
    animation->timelines.push_back({SkeletonTimeline::Other, -1, keys});
    return animation;
}

Task<AnyAsset> Read(std::string file, std::string text) {
    std::string wrong;
    const auto json = ParseJson(text, &wrong);
    SkeletonNotes notes;
    if (!json || !json->is_object() || !ReadRecord(json->get_object(), notes, &wrong)) {
        Log::Warning("{} is no skeleton: {}", file, wrong);
        co_return nullptr;
    }
    const auto loaded = std::make_shared<Loaded>();
    auto& [data, pictures] = *loaded;
    for (const auto& [skin, slots] : notes.skins)
        for (const auto& [slot, attachments] : slots)
            for (const auto& [name, attachment] : attachments) {
                // An attachment without a picture of its own uses its name as the picture's. The
                // same choice is made again below to find the loaded one.
                const std::string& picture = attachment.picture.empty() ? name : attachment.picture;
                // Pictures shared by attachments or skins are loaded once, so Loaded has one
                // release for each load. A null result is kept as well and not asked for again.
                if (pictures.contains(picture)) continue;
                pictures[picture] = co_await Assets::Load<Sprite>(notes.pictures + "[" + picture + "]");
            }
    try {
        data.rig = MakeRig(notes);
        // Same order as the rig's slots, so SkeletonData::Slot gives an index that is good for
        // both.
        for (const auto& slot : notes.slots) data.slots.push_back(slot.name);
        for (const auto& [name, slots] : notes.skins) {
            auto skin = std::make_shared<SkeletonSkin>(name);
            // An attachment whose picture came back null is left out of the skin, while the rest
            // of the skeleton still loads.
            for (const auto& [slot, attachments] : slots)
                for (const auto& [attachment, own] : attachments)
                    if (const auto& picture = pictures[own.picture.empty() ? attachment : own.picture])
                        skin->attachments[{IndexOf(notes.slots, slot), attachment}] =
                            MakeAttachment(attachment, own, *picture);
            data.skins.push_back(skin);
        }
        // The map hands these over sorted by name, which the search for patterns in
        // SkeletonData::Animation relies on.
        for (const auto& [name, animation] : notes.animations)
            data.animations.push_back(MakeAnimation(name, animation, notes));
    } catch (const std::invalid_argument& error) {
        Log::Warning("{} is no skeleton: {}", file, error.what());
        co_return nullptr;
    }
    // Each texture is listed once, however many pictures lie on it.
    for (const auto& [name, picture] : pictures)
        if (picture && std::ranges::find(data.textures, picture->texture) == data.textures.end())
            data.textures.push_back(picture->texture);
    // The lambda holds the shared pointer itself, so the data outlives the wait.
    if (!data.HasPixels()) co_await Until([loaded] { return loaded->data.HasPixels(); });
    // Points at the data but owns the whole Loaded, so the pictures are released when the last
    // holder of the data lets go.
    co_return std::shared_ptr<const SkeletonData>(loaded, &data);
}

/// Flows wait for the lengths and events of animations, so something moves even where nobody has drawn it.
Task<AnyAsset> LoadSkeleton(std::string address) {
    const std::string standIn = "SkeletonData/StandIn.json";
    std::string file = address.ends_with(".json") ? address : address + ".json";
    auto text = co_await Assets::GetCatalog().Read(file);
    if (!text) {
        Log::Warning("there is no skeleton {}", file);
        file = standIn;
        // The fallback serves only when the wanted file cannot be read; a file that is there but
        // malformed ends as null in Read.
        if (Assets::GetCatalog().Has(file)) text = co_await Assets::GetCatalog().Read(file);
    }
    co_return text ? co_await Read(file, std::move(*text)) : nullptr;
}
const AssetLoader skeletons{assetKind<SkeletonData>, &LoadSkeleton};

}  // namespace
}  // namespace engine
