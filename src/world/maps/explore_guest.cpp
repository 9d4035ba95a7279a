/*
 * Lets the creature of a running event walk over the area where it lives. Invited reads the area
 * and the creature from the tables, and Come hangs the guest into that area's place and starts
 * Appear, which loads the figure and hands over to Walk. The member shown remembers who is there,
 * so that repeated calls do not restart the walk. Leave ends the visit, including one that is
 * still loading.
 */
#include "world/maps/explore_guest.h"

#include <algorithm>

#include "data/state/data_center.h"
#include "data/tables/numbered_fields.h"
#include "data/tables/rows/activity_group.h"
#include "data/tables/rows/episode_data.h"
#include "data/tables/table.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "game/pets/beast_data.h"
#include "game/stages/episode.h"
#include "render/screen_clips.h"
#include "render/spine_md.h"
#include "story/events/activity_data.h"
#include "world/maps/place_icon.h"

namespace client {

REGISTER(ExploreGuest)

namespace {

/// How far above the frame it walks; below 0 for those who are drawn high above their feet.
float HeightOf(const std::string& petId) {
    constexpr float pixelsPerUnit = 100;
    constexpr std::pair<std::string_view, float> heights[] = {
        {"PT01205", -1.0f}, {"PT11077", -1.35f}, {"PT03108", -1.1f}};
    // The table counts in units of 100 pixels: -1.35 becomes -135. A creature that is not listed
    // walks at 0.
    const auto* own = std::ranges::find(heights, petId, &std::pair<std::string_view, float>::first);
    return own == std::end(heights) ? 0 : own->second * pixelsPerUnit;
}

}  // namespace

/// The activity's coefficient is "zone by day, zone by night, creature, …".
std::optional<ExploreGuest::Invitation> ExploreGuest::Invited() {
    constexpr const char* event = "EVENT108";
    const auto* row = Player().activityData->IsActive(event) ? Find<activity_group>(event) : nullptr;
    if (!row || row->activity_coefficient.empty()) return {};
    auto parts = Split(row->activity_coefficient, ',');
    // Blanks are removed so that "Z1, Z2, PT01205, 5" yields "Z2" and not " Z2", which would match
    // no zone.
    for (auto& part : parts) std::erase(part, ' ');
    // Four parts are demanded, although only the first three are used here.
    if (parts.size() < 4 || parts[2].empty()) {
        Log::Error("[ExploreMap] EVENT108 activity_coefficient 格式錯誤：{}", row->activity_coefficient);
        return {};
    }
    const auto isInvited = [&](const std::string& zone) { return zone == parts[0] || zone == parts[1]; };
    // The first exploration area that has either zone in one of its stage columns is taken, so day
    // and night lead to the same place.
    for (const auto* area : Rows<episode_data>())
        if (area->episode_type == EpisodeType::Explore &&
            std::ranges::any_of(NumberedFields<std::string>(*area, "stage_id_"), isInvited))
            return Invitation{area->episode_id, parts[2]};
    Log::Error("[ExploreMap] 找不到限定探索區域所屬章節：zones={},{}", parts[0], parts[1]);
    return {};
}

void ExploreGuest::Come(const Invitation& invitation, const PlaceIcon& icon) {
    // Searched from the icon's parent, which ExploreMap::RefreshAreas switches on and off; the
    // guest therefore vanishes together with a closed area.
    auto* root = icon.Object().Parent()->FindDeep("BeastRoot");
    if (!root) return Log::Error("[ExploreMap] 找不到限定幻獸掛載點：episodeId={}, root=BeastRoot", invitation.areaId);
    // Done even if the same guest is walking already, so that it follows the icon to the present
    // place.
    Object().SetParent(root, false);
    if (shown == invitation) return;
    // Has to come before shown is set, because Leave clears it.
    Leave();
    shown = invitation;
    // Half the icon's width to each side: an icon of 200 lets it walk from -100 to 100.
    Appear(invitation, icon.icon->Rect().Size().x / 2).Forget();
}

void ExploreGuest::Leave() {
    // Makes the run of an Appear that still waits for its figure invalid, so that it cannot switch
    // the guest on afterwards.
    visits.End();
    patrol.Kill();
    shown.reset();
    Object().SetActive(false);
}

Task<> ExploreGuest::Appear(Invitation invitation, float reach) {
    const auto run = visits.Begin();
    const auto kind = std::make_shared<const PetData>(invitation.petId);
    if (!kind->petBase) co_return Log::Error("[ExploreMap] 找不到限定幻獸資料：petId={}", invitation.petId);
    try {
        co_await spine->SetSkeletonGraphic(kind, {.isAutoPlayIdle = false}, [run] { return bool(run); });
    } catch (const OperationCancelled&) {
        co_return;
    } catch (const std::exception& error) {
        co_return Log::Error("[ExploreMap] petId={}: {}", invitation.petId, error.what());
    }
    // Asked again after the wait, since the guest may have left or been replaced meanwhile.
    if (!run) co_return;
    // The height goes to the figure and not to this object, whose position Walk sets with a height
    // of 0.
    spine->GetTransform().SetLocalPosition({0, HeightOf(invitation.petId), 0});
    Object().SetActive(true);
    Walk(reach);
}

/// From the middle to the right, to the left and back, in ten seconds.
void ExploreGuest::Walk(float reach) {
    constexpr float cycle = 10;
    // The time fits the distance, so the pace stays even: with a reach of 100 it takes 2.5 seconds
    // for 100, 5 for the 200 across and 2.5 for the way back.
    const auto to = [&](float x, float part) { return TweenLocalPosition(GetTransform(), {x, 0, 0}, cycle * part); };
    const auto look = [this](Facing side) { return [this, side] { spine->SetFacing(side); }; };
    GetTransform().SetLocalPosition({0, 0, 0});
    spine->SetFacing(Facing::Right);
    PlayScreenClip(*spine, "MM_walk_001", true);
    // A round ends in the middle facing right, just as it began, so the endless loop shows no
    // jump.
    patrol = Tween::Sequence(this)
                 .Append(to(reach, 0.25f))
                 .AppendCallback(look(Facing::Left))
                 .Append(to(-reach, 0.5f))
                 .AppendCallback(look(Facing::Right))
                 .Append(to(0, 0.25f))
                 .SetLoops(-1);
}

}  // namespace client
