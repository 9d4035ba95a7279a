/*
 * Keeps one plate for each guid, made from the pattern of its type and laid into content. Server
 * packets for flags and titles find their plate by guid and do nothing where there is none. Each
 * frame LateUpdate ranks the plates by distance to the player and fades those that would cover a
 * nearer one.
 */
#include "world/actors/character_info_manager.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "core/common_services.h"
#include "core/string_tool.h"
#include "engine/base/clock.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "net/mud_client_mgr.h"
#include "ui/framework/neighbours.h"

namespace client {

REGISTER(CharacterInfoManager)

void CharacterInfoManager::Started() {
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen<&CharacterInfoManager::OnShow>(NotifyKey::PlazaCharacterInfo);
    subscriptions.Listen<&CharacterInfoManager::CObjPropByte>(
        packets.CObjPropByte.subHandlers[CObjPropByteType::PlayerFlags]);
    subscriptions.Listen<&CharacterInfoManager::CObjPropShort>(
        packets.CObjPropShort.subHandlers[CObjPropShortType::PlayerTitle]);
    subscriptions.Listen<&CharacterInfoManager::CPropShort>(packets.CPropShort.subHandlers[CPropShortType::Title]);
}

// ---- coming and going

void CharacterInfoManager::AddCharacterInfo(InfoType type, const std::string& guid, const std::string& name, int title,
                                            int flags, Ref<Transform> target, bool isMe) {
    if (!target || IsInvalid(guid)) return;
    if (!plates.Contains(guid)) {
        // The type's number is the index, so infoPrefabs must follow the order of InfoType: a pet
        // takes the one at 2.
        const auto& pattern = infoPrefabs.at(size_t(type));
        auto* made = pattern->Object().Copy(content.Get()).Get<CharacterInfo>();
        made->Object().SetActive(true);
        made->Object().SetIndex(isMe ? content->ChildCount() : 0);  // the player's own lies over all others
        made->SetTargetName(type, name, target, isMe);
        plates.Set(guid, Plate{type, made, target});
    }
    // A plate that was already there keeps its type and target and gets only the new name, title
    // or flag. RefreshCharacterTarget is the way to change the target.
    auto* plate = Find(guid);
    plate->SetName(name);
    // A title goes before a flag: with title 12 and flag 1 only the title is set. Things get no
    // flag.
    if (title > 0)
        plate->SetTitle(title);
    else if (type != InfoType::item)
        plate->SetFlag(FlagType(flags));
}

void CharacterInfoManager::RefreshCharacterTarget(const std::string& guid, Ref<Transform> target) {
    auto* plate = plates.Find(guid);
    if (!plate) return;
    // The target is held twice and both must change together: this one serves for distances and
    // for RemoveAll, the plate's own for following.
    plate->target = target;
    plate->info->SetTarget(target);
}

void CharacterInfoManager::RemoveCharacterInfo(const std::string& guid) {
    // The object goes first, since Find needs the entry that the next line takes away.
    if (auto* plate = Find(guid)) plate->Object().Destroy();
    plates.Remove(guid);
}

void CharacterInfoManager::RemoveAll(bool onlyNoTarget) {
    // Guids are gathered first, because removing changes the map that the loop walks through.
    std::vector<std::string> gone;
    for (const auto& [guid, plate] : plates)
        if (!onlyNoTarget || !plate.target) gone.push_back(guid);
    for (const auto& guid : gone) RemoveCharacterInfo(guid);
}

CharacterInfo* CharacterInfoManager::Find(const std::string& guid) const {
    const auto* plate = plates.Find(guid);
    return plate ? plate->info.Get() : nullptr;
}

// ---- what shows

/// Where plates meet, only that of whoever is nearest to the player stays.
void CharacterInfoManager::LateUpdate() {
    constexpr float fadeSeconds = 0.2f;
    const auto* own = plates.Find(CommonServices::myGuid());
    // Without the player's own plate there is nothing to measure from, and all plates keep their
    // present alpha.
    if (!own || !own->target) return;
    std::vector<std::pair<float, CharacterInfo*>> nearest;
    for (const auto& [guid, plate] : plates)
        if (plate.info && plate.target)
            nearest.emplace_back(glm::distance(plate.target->Position(), own->target->Position()), plate.info.Get());
    // Pairs are ordered by distance first. The player's own plate has distance 0 and so comes at
    // the front.
    std::ranges::sort(nearest);

    std::vector<Rectangle> taken;
    // Open panels take their room before any plate does, so even the player's own name fades
    // beneath them.
    for (const auto& panel : panels)
        if (panel && panel->Object().IsActive()) taken.push_back(panel->BoundsIn(content->GetTransform()));
    for (const auto& [distance, plate] : nearest) {
        const auto area = plate->Area();
        const bool isFree = std::ranges::none_of(taken, [&](const auto& other) { return other.Overlaps(area); });
        // A plate that gives way takes no room itself, so one farther off that meets only this one
        // stays visible. Width 0 means that nothing shows, which blocks nobody.
        if (isFree && area.width > 0) taken.push_back(area);
        auto& group = plate->Object().GetOrAdd<CanvasGroup>();
        // A full fade takes 0.2 seconds: a frame of 0.05 changes alpha by 0.25, so four such
        // frames hide a plate.
        const float step = Clock::Delta() / fadeSeconds;
        group.SetAlpha(std::clamp(group.Alpha() + (isFree ? step : -step), 0.0f, 1.0f));
    }
}

void CharacterInfoManager::OnShow(bool on) {
    content->SetActive(on);
}

void CharacterInfoManager::SetCharacterNameForceHidden(bool isHidden, const std::set<std::string>& excludedGuids,
                                                       const std::vector<InfoType>& infoTypes) {
    for (const auto& [guid, plate] : plates) {
        // An empty list of types means all of them. Excluded guids keep their state, whether
        // hidden or shown.
        const bool isMeant = infoTypes.empty() || std::ranges::find(infoTypes, plate.type) != infoTypes.end();
        if (isMeant && !excludedGuids.contains(guid)) plate.info->SetForceHideName(isHidden);
    }
}

void CharacterInfoManager::SetMyPlayerTitleEnable(bool isShown) {
    // Switches the whole plate, so the name and the flag go with the title.
    if (auto* plate = Find(CommonServices::myGuid())) plate->Object().SetActive(isShown);
}

// ---- what the server says of flags and titles

void CharacterInfoManager::CObjPropByte(const DataPacket::CObjPropByte& packet) {
    auto* plate = Find(packet.guid);
    // The fight is checked here because SetFlag does not do it, whereas SetTitle checks for
    // itself.
    if (plate && !IFight::IsOn()) plate->SetFlag(FlagType(packet.value));
}

void CharacterInfoManager::CObjPropShort(const DataPacket::CObjPropShort& packet) {
    // A value of 0 takes the title off.
    if (auto* plate = Find(packet.guid)) plate->SetTitle(packet.value);
}

void CharacterInfoManager::CPropShort(const DataPacket::CPropShort& packet) {
    if (auto* plate = Find(CommonServices::myGuid())) plate->SetTitle(packet.value);
}

}  // namespace client
