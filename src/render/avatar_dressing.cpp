#include <algorithm>

#include "core/scene_extensions.h"
#include "core/string_tool.h"
#include "engine/anim/skeleton.h"
#include "engine/asset/assets.h"
#include "engine/base/log.h"
#include "engine/base/scope_exit.h"
#include "render/character.h"

namespace client {

Task<> AvatarBase::UpdateSpineAvatar(std::shared_ptr<const SkeletonData> skeleton,
                                     std::shared_ptr<SkeletonSkin> rootSkin) {
    if (IsInvalid(spineName)) co_return;
    const std::string address = "SkeletonData/" + spineName;
    const auto drawings = co_await Assets::Load<SkeletonData>(address);
    if (!drawings) co_return Log::Error("<color=red> {} UpdateSpineAvatar Failed !!!</color>", address);
    const ScopeExit giveBack([&] { Assets::Release(drawings); });

    SkeletonSkin own{std::string(NameOf(type)), {}};
    for (auto& slot : slots) {
        const bool isHidden = slot.attachmentName == "0";
        const auto found =
            isHidden ? nullptr
                     : Extensions::GetSpineAttachment(*drawings, skinName, slot.slotName, slot.attachmentName);
        if (found) slot.attachment = found;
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
    for (auto& slot : slots)
        if (std::ranges::find(hideHairParts, slot.slotName) != hideHairParts.end()) slot.attachmentName = "0";
}

}  // namespace client
