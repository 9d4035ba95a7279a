#pragma once

#include <array>
#include <glm/vec3.hpp>

#include "data/tables/rows/user_model_data.h"
#include "data/tables/table_row.h"
#include "engine/task/task.h"
#include "meta/inventory/item.h"

namespace engine {
class SkeletonData;
class SkeletonPose;
struct PackedSkin;
struct SkeletonAttachment;
struct SkeletonSkin;
}  // namespace engine

namespace client {

using namespace engine;

/// What a character wears, and where. An item's category is this and 20.
enum class AvatarType {
    Hat = 1,
    Hair = 2,
    FaceDecoration = 3,
    Suit = 4,
    BackDecoration = 5,
    LeftHand = 6,
    RightHand = 7,
    Floating = 8,
    Expression = 9,
    Ears = 10,
};
ENUM_NAMES(AvatarType, Hat, Hair, FaceDecoration, Suit, BackDecoration, LeftHand, RightHand, Floating, Expression, Ears)

enum class RaceType { None = 0, Human = 1, Elf = 2, Dwarf = 3 };
enum class GenderType { None = 0, Female = 1, Male = 2 };
enum class Facing { Left = -1, Right = 1 };
ENUM_NAMES(Facing, Left, Right)

/// A place on the skeleton that a worn part fills.
struct SlotData {
    std::string slotName;
    std::string attachmentName;  ///< "0": it stays empty
    std::shared_ptr<const SkeletonAttachment> attachment;
};

/// One worn part: an item that leads to the drawings for its wearer.
struct AvatarBase : ItemBase, std::enable_shared_from_this<AvatarBase> {
    explicit AvatarBase(AvatarType of) : type(of) {}

    AvatarType type;
    int part = 0;          ///< where its item belongs; 0 for none
    int genderLimit = 0;   ///< not 0 when it looks different by gender
    std::string avatarId;  ///< what the look asked for

    // Where its drawings are.
    std::string aid, spineName, skinName = "default";
    std::vector<SlotData> slots;
    bool hideHair = false;

    /// Finds the drawings for a wearer.
    void UpdateAvatarItem(int gender);
    /// By their own id, without an item: the hair that everyone has. False for no id.
    bool ParsingAvatarData(const std::string& of);
    /// Hair by the id of its item, or else of its drawings.
    static std::shared_ptr<AvatarBase> Hair(const std::string& id, int gender);
    /// What it shows; "0" for nothing.
    std::string ShownId() const;

    /// Loads its drawings and adds them to the look of a skeleton. Where it has none, that look ends bare.
    Task<> UpdateSpineAvatar(std::shared_ptr<const SkeletonData> skeleton, std::shared_ptr<SkeletonSkin> rootSkin);
    /// Straight onto the skeleton what was loaded, and off again.
    void SetAttachment(SkeletonPose& skeleton) const;
    void ClearSpineAvatar(SkeletonPose& skeleton) const;
    /// Out of a look.
    void ClearSpineAvatar(const SkeletonData& skeleton, SkeletonSkin& skin) const;
    /// Takes hair that a hat hides out of a look, and does not load it before its drawings are found anew.
    void ClearHairPart(const SkeletonData& skeleton, SkeletonSkin& skin, const std::vector<std::string>& hideHairParts);

 private:
    bool HasSlots(std::string_view operation) const;
    void LoadDBDataIntoSub(const item_data& row) override;
};

/// What is worn, in the order of AvatarType; "0" for nothing.
using AvatarIds = std::array<std::string, 10>;

/// A look as a plain record.
struct AvatarData {
    std::string guid;
    int race = 0, gender = 0;
    AvatarIds parts;
};

/// How a player's character looks, and whose it is.
class Character {
 public:
    Character();
    Character(std::string guid, std::string name, int race, int gender);

    std::string oid, guid, name;
    int race = 0, gender = 0, picture = 0, frame = 0, title = 0, status = 0;
    glm::vec3 position{0, 0, 0};
    Facing facing = Facing::Right;
    int actionIndex = 0;  ///< of the emote that it plays

    // Of the model for its race and gender.
    std::string AddressableName, ModelName, Animator, defaultSkin;
    std::string defaultHair;  ///< shown while it wears no hair
    std::array<std::shared_ptr<AvatarBase>, std::tuple_size_v<AvatarIds>> parts;

    void UpdateModelInfo();
    void UpdateModeAvatar(int newRace, int newGender, const AvatarIds& ids);
    /// One part, from 1; an invalid id takes it off. The hair below stays.
    void ApplyAvatarPart(int idx, const std::string& model);

    /// Null when it doesn't wear that item.
    std::shared_ptr<AvatarBase> GetAvatarByGuid(const std::string& itemGuid) const;
    bool HasAvatarByGid(const std::string& gid) const;
    AvatarIds GetAvatarPartIds() const;
    AvatarData ToAvatarData() const { return {guid, race, gender, GetAvatarPartIds()}; }
    bool IsWearingAvatarPart(int idx, const std::string& itemId) const;
    bool IsWearingAvatarPart(int idx) const;
};

/// The look of a character on a skeleton: the body, then all that is worn, on one texture of at most so many pixels a
/// side.
Task<PackedSkin> Dress(std::shared_ptr<const Character> character, std::shared_ptr<const SkeletonData> skeleton,
                       int mostPixels);

}  // namespace client
