/*
 * Shows the areas where eggs are hunted, each with one zone for the day and one for the night.
 * Server packets and the sky decide which areas are open, what their clouds say and which counts
 * and badges the icons carry. RefreshAreas ends in RefreshPlaces, so a change of zones needs only
 * the first. OnPlace leads into the zone of the moment and ZoomOutFrom brings the player back. The
 * guide points at the first area, and later at the way out.
 */
#include "world/maps/explore_map.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/tables/rows/egg_zone_base.h"
#include "engine/base/array_reader.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "story/quests/storyline_group.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"
#include "world/maps/big_map_ui.h"
#include "world/maps/explore_mendal_state.h"
#include "world/maps/world_state.h"

namespace client {

REGISTER(ExploreMap)

namespace {

constexpr const char* plains = "EP03101";  // where the guide begins

// Any other sky counts as night, for the zones as well as for background and badges.
bool IsDay() {
    return Player().sceneryData->skyColor == SceneryData::Daytime;
}

const std::string& ZoneNow(const episode_data& area) {
    return IsDay() ? area.stage_id_1 : area.stage_id_2;
}

/// Whether the weather of the moment brings beasts there that come with no other.
bool HasRareBeasts(const egg_zone_base& zone) {
    // A zone names up to two kinds of weather, and a match counts only if the tag beside it is
    // valid.
    const int weather = Player().sceneryData->weather;
    return (weather == zone.weather_1 && IsValid(zone.weather_tag01)) ||
           (weather == zone.weather_2 && IsValid(zone.weather_tag02));
}

}  // namespace

void ExploreMap::InitOnceEvents() {
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen<&ExploreMap::OnEggHunt>(packets.CEggHunt);
    subscriptions.Listen<&ExploreMap::OnDayTime>(packets.CDayTime);
    subscriptions.Listen<&ExploreMap::RefreshPlaces>(NotifyKey::RefreshQuestList);
}

std::vector<std::string> ExploreMap::EpisodeIds() const {
    return EpisodeIdsOf(EpisodeType::Explore);
}

void ExploreMap::Open() {
    if (auto* shell = Shell()) {
        // There is no second option here; the lock also makes BigMapUI::SelectOption turn it down.
        shell->DisplayLocked(true);
        shell->SetOption(0);
    }
    // Comes before the refreshes, which look for icons through IconOf and pass over an area that
    // has none.
    MapBase::Open();
    RefreshSky();
    RefreshAreas();
    RefreshGuest();
    // Sent last: the map already shows what is known and does not wait for an answer.
    CommonServices::ServerManager().SClick.SendData("egg_main", "");
}

// ---- what the server tells

void ExploreMap::OnEggHunt(const DataPacket::CEggHunt& packet) {
    const ArrayReader data(packet.data);
    switch (CEggHuntCmd(packet.cmd)) {
        case CEggHuntCmd::ZoneTimes:
            // The data are pairs of zone and count. Five entries give two pairs, and the odd one
            // at the end is left out.
            for (size_t i = 0; i + 1 < data.Size(); i += 2)
                SetHuntCount(data.Get<std::string>(i), data.Get<int>(i + 1));
            return RefreshPlaces();
        case CEggHuntCmd::Result:
            if (data.Size() < 3) return Log::Error("尋蛋結果數據不足，無法解析。");
            // The zone stands at 1 and its count at 2, hence the check for three entries.
            SetHuntCount(data.Get<std::string>(1), data.Get<int>(2));
            return RefreshPlaces();
        case CEggHuntCmd::ZoneBeasts:
            return RefreshPlaces();
        case CEggHuntCmd::ZoneStates:
            // Open or closed areas concern the clouds too, so this goes the longer way, which
            // refreshes the places at its end.
            return RefreshAreas();
    }
}

// Keeps the count twice: by zone for the player, and by area for the icon. Both zones of an area
// write to the same entry in huntCounts, so the one told last is shown.
void ExploreMap::SetHuntCount(const std::string& zoneId, int count) {
    Player().explorationTimes[zoneId] = count;
    for (const auto& id : EpisodeIds())
        if (const auto& area = *Find<episode_data>(id); area.stage_id_1 == zoneId || area.stage_id_2 == zoneId)
            huntCounts[id] = count;
}

void ExploreMap::OnDayTime(const DataPacket::CDayTime& packet) {
    enum { Midnight = 1 };  // changes nothing: it has been night for a while
    // Beyond this test the packet is not read. The refreshes go by IsDay, so the scenery data must
    // hold the new sky before this runs.
    if (packet.skycolor == Midnight) return;
    RefreshSky();
    RefreshAreas();
    RefreshGuest();
}

// ---- what shows

void ExploreMap::RefreshSky() {
    dayBg->SetActive(IsDay());
    nightBg->SetActive(!IsDay());
}

/// One open zone opens an area.
void ExploreMap::RefreshAreas() {
    const auto ids = EpisodeIds();
    for (size_t area = 0; area < ids.size(); ++area) {
        bool isOpen = false;
        // Zones are numbered through all areas in the order of EpisodeIds: with two zones to an
        // area, area 3 would own 6 and 7. The list clouds has to keep the same order.
        for (size_t zone = 0; zone < ExploreData::zoneAmount; ++zone)
            isOpen |= Player().exploreData->IsZoneOpen(area * ExploreData::zoneAmount + zone);
        // Switches the whole place and not just the icon, so that whatever hangs beside it goes as
        // well.
        if (auto* icon = IconOf(ids[area])) icon->Object().Parent()->SetActive(isOpen);
        // There may be fewer clouds than areas; those without one are still opened and closed
        // above.
        if (area >= clouds.size()) continue;
        clouds[area]->SetActive(!isOpen);
        RefreshCloud(*clouds[area]);
    }
    RefreshPlaces();
}

/// Says what opens the area.
void ExploreMap::RefreshCloud(SceneObject& cloud) const {
    constexpr std::string_view prefix = "Cloud_";
    auto* title = cloud.FindDeep("Title");
    auto* text = title ? title->Get<Label>() : nullptr;
    // The name of the cloud carries the zone without its last digit: "Cloud_A" reads zone "A1" by
    // day and "A2" by night. This is why a change of the sky has to refresh the clouds.
    const auto* zone = cloud.Name().starts_with(prefix)
                           ? Find<egg_zone_base>(cloud.Name().substr(prefix.size()) + (IsDay() ? "1" : "2"))
                           : nullptr;
    if (!zone || !text) return Log::Error("[ExploreMap] 找不到對應 egg zone 資料：{}", cloud.Name());
    text->SetText(Text(zone->unlock_txt));
}

void ExploreMap::FillPlace(PlaceIcon& icon, const Episode& episode) {
    const auto* area = Find<episode_data>(episode.Id());
    const auto* zone = area ? Find<egg_zone_base>(ZoneNow(*area)) : nullptr;
    // Without a row for the zone the icon keeps what it showed before.
    if (!zone) return;
    auto& place = static_cast<ExplorePlaceIcon&>(icon);
    place.huntCountText->SetText(Text("EGZO000035", huntCounts[episode.Id()]));
    place.mark->SetActive(HasRareBeasts(*zone));
    RefreshBadge(icon, *area);
}

/// Everyone who lives there has been seen.
void ExploreMap::RefreshBadge(PlaceIcon& icon, const episode_data& area) const {
    // The clear state is used as the index, so this order has to match the values of that enum.
    // The first one, nothing cleared, has no picture and hides the badge.
    const std::shared_ptr<const Sprite> badges[] = {nullptr, dayClearSprite, nightClearSprite, allDayClearSprite};
    const auto& badge = badges[size_t(ExploreMendalState::GetMapClearState(area, IsDay()))];
    icon.clear->SetActive(badge != nullptr);
    if (badge) icon.clear->Get<Image>()->SetSprite(badge);
}

// Called after RefreshAreas whenever the sky changes. Without an event, or without an icon for its
// area, the guest is sent away.
void ExploreMap::RefreshGuest() {
    const auto invited = ExploreGuest::Invited();
    const auto* icon = invited ? IconOf(invited->areaId) : nullptr;
    if (icon)
        guest->Come(*invited, *icon);
    else
        guest->Leave();
}

// ---- into a zone, and back

void ExploreMap::OnPlace(const Episode& episode) {
    const auto* area = Find<episode_data>(episode.Id());
    auto* icon = IconOf(episode.Id());
    if (!area || !icon) return;
    // Takes the badge out of sight while the view moves into the zone; ZoomOutFrom brings it back.
    TweenAlpha(*icon->clear->Get<Image>(), 0, 0.3f).SetEase(Ease::OutSine);
    Visit(episode.Id(), UIType::EggZoneUI, ZoneNow(*area));
}

Task<bool> ExploreMap::ZoomOutFrom(UIType panel) {
    for (const auto& id : EpisodeIds())
        if (auto* icon = IconOf(id)) {
            auto& badge = *icon->clear->Get<Image>();
            // A fade from OnPlace may still be running and would carry the alpha down again after
            // it is set to 1.
            Tween::KillTarget(badge);
            badge.SetAlpha(1);
        }
    return MapBase::ZoomOutFrom(panel);
}

// ---- the guide

bool ExploreMap::ShouldGlowExploreMapBack() const {
    // Either is enough: the player has come back from a zone, or that part of the main plot is
    // complete already.
    return guideHasReturnedFromEggZone || Player().storylineGroup->IsMainPlotComplete("PL10003");
}

Control* ExploreMap::PlotGuideControl(PlotGuideTargetId target) const {
    if (UI().CheckIsShowing(UIType::EggZoneUI)) return nullptr;
    // Splits the guide in two: until it is over only the first area is pointed at, afterwards only
    // the back button. At no time do both have a control.
    const bool isOver = ShouldGlowExploreMapBack();
    if (target == PlotGuideTargetId::ExploreMapBack && isOver) return Shell() ? Shell()->GuideBackButton() : nullptr;
    const auto* icon = target == PlotGuideTargetId::FirstExplorePlace && !isOver ? IconOf(plains) : nullptr;
    return icon ? icon->button.Get() : nullptr;
}

}  // namespace client
