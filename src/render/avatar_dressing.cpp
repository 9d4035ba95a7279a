/*
 * Builds the look of a character for one skeleton and packs it onto a texture. Dress starts with
 * the body's skins, takes out the hair that a hat hides, lets the worn parts load their drawings
 * and add them, and packs the result when its turn comes. These steps work on one shared
 * SkeletonSkin, so their order matters: hidden hair must be marked before the parts load, and
 * packing has to wait for the loads.
 */
#include <algorithm>

#include "core/scene_extensions.h"
#include "core/string_tool.h"
#include "data/tables/rows/avatar_define_data.h"
#include "data/tables/rows/avatar_hat_data.h"
#include "engine/anim/skeleton.h"
#include "engine/asset/assets.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/base/scope_exit.h"
#include "engine/base/split_reader.h"
#include "engine/task/combine.h"
#include "render/character.h"

namespace client {

Task<> AvatarBase::UpdateSpineAvatar(std::shared_ptr<const SkeletonData> skeleton,
                                     std::shared_ptr<SkeletonSkin> rootSkin) {
    // A part whose drawings have no valid name leaves the look untouched.
    if (IsInvalid(spineName)) co_return;
    const std::string address = "SkeletonData/" + spineName;
    const auto drawings = co_await Assets::Load<SkeletonData>(address);
    if (!drawings) co_return Log::Error("<color=red> {} UpdateSpineAvatar Failed !!!</color>", address);
    // Set up after the null check, so that just what was loaded is given back, whether or not a
    // slot fails below.
    const ScopeExit giveBack([&] { Assets::Release(drawings); });

    SkeletonSkin own{std::string(NameOf(type)), {}};
    for (auto& slot : slots) {
        const bool isHidden = slot.attachmentName == "0";
        // An attachment named "0" is not looked up: its null result takes the slot out of the look
        // below, the same as a drawing that isn't found.
        const auto found =
            isHidden ? nullptr
                     : Extensions::GetSpineAttachment(*drawings, skinName, slot.slotName, slot.attachmentName);
        if (found) slot.attachment = found;
        // The index comes from the wearer's skeleton, not from the drawings, since the look is
        // keyed by the slots of the former.
        const int index = skeleton->Slot(slot.slotName);
        if (index < 0)
            Log::Error("<color=#FF0000>slotIndex:{} slotName:{} UpdateSpineAvatar Failed !!!</color>", index,
                       slot.slotName);
        else if (found)
            own.attachments[{index, slot.attachmentName}] = found;
        else
            rootSkin->Remove(index);
    }
    rootSkin->Add(own);
}

bool AvatarBase::HasSlots(std::string_view operation) const {
    if (slots.empty()) Log::Error("<color=red>{}</color> slots:", operation);
    return !slots.empty();
}

void AvatarBase::SetAttachment(SkeletonPose& skeleton) const {
    if (!HasSlots("SetAttachment")) return;
    for (const auto& slot : slots) Extensions::AssignAttachment(skeleton, slot.slotName, slot.attachment);
}

void AvatarBase::ClearSpineAvatar(SkeletonPose& skeleton) const {
    if (!HasSlots("ClearSpineAvatar")) return;
    for (const auto& slot : slots) Extensions::AssignAttachment(skeleton, slot.slotName, nullptr);
}

void AvatarBase::ClearSpineAvatar(const SkeletonData& skeleton, SkeletonSkin& skin) const {
    if (!HasSlots("ClearSpineAvatar")) return;
    for (const auto& slot : slots) skin.Remove(skeleton.Slot(slot.slotName));
}

void AvatarBase::ClearHairPart(const SkeletonData& skeleton, SkeletonSkin& skin,
                               const std::vector<std::string>& hideHairParts) {
    if (slots.empty()) return;
    for (const auto& name : hideHairParts) skin.Remove(skeleton.Slot(name));
    // The mark is needed besides the removal: UpdateSpineAvatar would otherwise load this hair and
    // put it back.
    for (auto& slot : slots)
        if (std::ranges::find(hideHairParts, slot.slotName) != hideHairParts.end()) slot.attachmentName = "0";
}

namespace {

/// Copies, since several models may show one character at once.
std::vector<std::shared_ptr<AvatarBase>> WornBy(const Character& character) {
    std::vector<std::shared_ptr<AvatarBase>> worn;
    for (const auto& part : character.parts) {
        // A hair place without an item shows the default hair, or none if the character has no
        // valid one.
        if (part->type == AvatarType::Hair && IsInvalid(part->gid)) {
            if (IsValid(character.defaultHair))
                worn.push_back(AvatarBase::Hair(character.defaultHair, character.gender));
            continue;
        }
        worn.push_back(std::make_shared<AvatarBase>(*part));
        worn.back()->UpdateAvatarItem(character.gender);
    }
    return worn;
}

/// Which hair a hat hides: the slots that its row lists, else all of it.
std::vector<std::string> HairUnder(const AvatarBase& hat) {
    // A row that lists "a,b" hides just these two slots. With neither row the list is empty and no
    // hair is hidden.
    const auto* row = Find<avatar_hat_data>(hat.aid);
    if (row && IsValid(row->hide_hair_slot)) return Split(row->hide_hair_slot, ',');
    const auto* hair = Find<avatar_define_data>(int(AvatarType::Hair));
    return hair ? hair->slot_name : std::vector<std::string>();
}

struct Packing {
    int64_t lastFrame = 0;
};
ProcessState<Packing> packing;

/// One look a frame: a crowd that arrives together must not hold any up.
bool IsTurnToPack() {
    // With 41 stored, the first call in frame 42 stores 42 and gets true; a second one in that
    // frame compares 42 with 42 and has to wait.
    return std::exchange(packing->lastFrame, Clock::Frame()) != Clock::Frame();
}

}  // namespace

Task<PackedSkin> Dress(std::shared_ptr<const Character> character, std::shared_ptr<const SkeletonData> skeleton,
                       int mostPixels) {
    const auto look = std::make_shared<SkeletonSkin>("Repacked skin");
    // The skin named default comes first, then the character's own; a name that the skeleton lacks
    // is passed over.
    for (const auto& name : {std::string("default"), character->defaultSkin})
        if (const auto skin = skeleton->Skin(name)) look->Add(*skin);

    const auto worn = WornBy(*character);
    const auto hood = std::ranges::find_if(
        worn, [](const auto& part) { return part->type == AvatarType::Hat && IsValid(part->gid) && part->hideHair; });
    if (hood != worn.end()) {
        const auto hidden = HairUnder(**hood);
        for (const auto& slot : hidden) look->Remove(skeleton->Slot(slot));  // the body's own, too
        for (const auto& part : worn)
            if (part->type == AvatarType::Hair) part->ClearHairPart(*skeleton, *look, hidden);
    }
    // The tasks use their parts through a bare this; worn, in this coroutine, keeps them alive
    // until All is through.
    std::vector<Task<>> loads;
    for (const auto& part : worn) loads.push_back(part->UpdateSpineAvatar(skeleton, look));
    co_await All(loads);
    // HasPixels is asked first, so a look that still waits for its skeleton's pixels doesn't use
    // up the frame's turn.
    co_await Until([skeleton] { return skeleton->HasPixels() && IsTurnToPack(); });
    co_return PackSkin(*look, look->name, mostPixels);
}

}  // namespace client
