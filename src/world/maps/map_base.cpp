/*
 * Runs what maps have in common: it builds an icon at the place of an episode, keeps a balloon on
 * the current one, and carries out visits. A visit first shows the screen, then records the view
 * to return to, locks the player's hand and glides the camera while the panel slides in. Leaving
 * goes through ZoomOutFrom, or through the close action that the visit put on the screen. Both end
 * in GoBack, and the optional visit record makes sure that the way back is taken once.
 */
#include "world/maps/map_base.h"

#include <algorithm>

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/base/scope_exit.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"
#include "world/maps/big_map_ui.h"

namespace client {

REGISTER(MapBase)

BigMapUI* MapBase::Shell() {
    return UI().GetComponent<BigMapUI>(UIType::BigMapUI);
}

void MapBase::Open() {
    const auto ids = EpisodeIds();
    if (ids.empty()) return Log::Error("[{}] has no episodes", Type().name);
    // The player's data remember one episode for each type, so the map opens where the last visit
    // was. With nothing remembered, the first of the table is taken.
    const auto& last = Player().mapEpisodeIds[EpisodeOf(ids[0])->Type()];
    nowEpisodeId = last.empty() ? ids[0] : last;
    MoveToPlace(nowEpisodeId);
    CreatePlaces();
}

void MapBase::OnShow(const Arg&) {
    Open();
}

void MapBase::OnDisplay() {
    RefreshPlaces();  // a fight may have changed them
}

// ---- places

std::vector<std::string> MapBase::EpisodeIdsOf(int type) {
    std::vector<std::string> ids;
    for (const auto* episode : Rows<episode_data>())
        if (episode->episode_type == type) ids.push_back(episode->episode_id);
    return ids;
}

std::shared_ptr<const Episode> MapBase::EpisodeOf(const std::string& episodeId) {
    const auto* known = Player().episodes.Find(episodeId);
    return known ? *known : std::make_shared<Episode>(episodeId, false);
}

RectTransform* MapBase::FindPlace(const std::string& episodeId) const {
    const auto name = PlaceNameOf(episodeId);
    const auto isThere = [&](const Ref<RectTransform>& place) { return place && place->Object().Name() == name; };
    const auto found = std::ranges::find_if(places, isThere);
    if (found != places.end()) return found->Get();
    Log::Error("[MapCamera] 找不到地點：{}", episodeId);
    return nullptr;
}

PlaceIcon* MapBase::IconOf(const std::string& episodeId) const {
    const auto found = placeIcons.find(episodeId);
    return found == placeIcons.end() ? nullptr : found->second.Get();
}

void MapBase::CreatePlaces() {
    // The map is emptied before the old icons are destroyed, so placeIcons holds nothing stale
    // while the new ones are made.
    for (const auto& [id, icon] : std::exchange(placeIcons, {}))
        if (icon) icon->Object().Destroy();
    for (const auto& id : EpisodeIds()) {
        const auto episode = EpisodeOf(id);
        auto* place = HasIcon(*episode) ? FindPlace(id) : nullptr;
        // Episodes that have no icon now, or whose place is not found, get no entry, and IconOf
        // gives null for them.
        if (!place) continue;
        auto& icon = *placeIconPrefab->Object().Copy(&place->Object()).Get<PlaceIcon>();
        icon.GetTransform().SetLocalPosition({0, 0, 0});
        icon.Object().SetActive(true);
        icon.nameText->SetText(Text(episode->Name()));
        // The id is captured, not the episode, so a tap looks up the state as it is then and not
        // as it was when the icon was built.
        Extensions::On(*icon.button, [this, id] { OnPlace(*EpisodeOf(id)); });
        loading.Track(WithoutResult(icon.icon->ShowAsync(episode->IconKey())), id);
        placeIcons[id] = &icon;
    }
    RefreshPlaces();
}

void MapBase::RefreshPlaces() {
    for (const auto& [id, icon] : placeIcons)
        if (icon) FillPlace(*icon, *EpisodeOf(id));
}

// The zoom stays as it is; the camera just centres on the place. A place that is not found leaves
// balloon and camera alone.
void MapBase::MoveToPlace(const std::string& episodeId, float seconds) {
    const auto* place = FindPlace(episodeId);
    if (!place) return;
    MoveBalloon(*place, seconds);
    const MapView there{place->Position(), mapControl->View().size};
    seconds > 0 ? mapControl->GlideTo(there, seconds) : mapControl->Show(there);
}

void MapBase::MoveBalloon(const RectTransform& place, float seconds) {
    // A glide still under way would go on moving the balloon against the new position.
    Tween::KillTarget(*balloon);
    if (seconds > 0)
        TweenPosition(*balloon, place.Position(), seconds).SetEase(Ease::OutSine);
    else
        balloon->SetPosition(place.Position());
}

// ---- near a place, and back

Task<> MapBase::GoNear(std::string episodeId, UIType screen, Arg arg) {
    const Ref<RectTransform> place = FindPlace(episodeId);
    if (!place || visited || !TryBeginUITransition("visit")) co_return;
    const ScopeExit end([this] { EndUITransition(); });
    // From the place where the balloon already stands, the zoom takes 0.3 seconds; to another, the
    // balloon needs 0.7. This must be read before BeginVisit, which overwrites nowEpisodeId.
    const float seconds = nowEpisodeId == episodeId ? zoomDuration : balloonMoveDuration;
    Tell(&IBigMap::ShowControls, false);

    MapSidePanel::isEnterPending = true;
    const bool isShown = co_await UI().Show(screen, std::move(arg), true, DisplayToken());
    // MapSidePanel::Show takes the flag itself. A screen without such a panel, or one that failed
    // to show, would leave it set, and the next panel would wait outside for nothing.
    MapSidePanel::isEnterPending = false;
    if (IsDestroyed()) co_return;
    auto* opened = UI().GetUI(screen);
    // No visit has been recorded yet, so bringing back the controls hidden above undoes all.
    if (!isShown || !opened || !opened->IsDisplayed()) co_return Tell(&IBigMap::ShowControls, true);

    BeginVisit(episodeId, *opened);
    Task<> slide;
    if (auto* panel = dynamic_cast<IMapTransitionBoundaryPanel*>(opened)) {
        slide = panel->PlayMapEnterTransitionAsync(seconds);
        // Asked anew whenever the map is placed, so the room on the left grows with the sliding
        // panel. The Ref guards the bare panel pointer: once the screen is gone, nothing counts as
        // covered.
        mapControl->covered = [shown = Ref<UIBase>(opened), panel] {
            return shown ? panel->MapTransitionPanelRightFixedRatioX() : 0;
        };
    }
    MoveBalloon(*place, seconds);
    constexpr glm::vec2 besidePanel{0.8f, 0.5f};
    // The place comes to rest at four fifths of the frame's width and half its height, to the
    // right of the panel.
    mapControl->GlideTo(mapControl->Near(place->Position(), besidePanel), seconds);
    co_await engine::All({slide, mapControl->Rest()});
}

void MapBase::JumpNear(const std::string& episodeId, UIBase& screen) {
    const auto* place = FindPlace(episodeId);
    if (!place) return;
    BeginVisit(episodeId, screen);
    MoveBalloon(*place, 0);
    mapControl->Show(mapControl->Near(place->Position(), {0.5f, 0.5f}));
}

void MapBase::BeginVisit(const std::string& episodeId, UIBase& screen) {
    nowEpisodeId = Player().mapEpisodeIds[EpisodeOf(episodeId)->Type()] = episodeId;
    // The goal, not the present view: if a glide is cut short by this visit, the way back leads to
    // where it was heading.
    visited = {screen.type, mapControl->Goal()};
    mapControl->canBeMoved = false;
    // Brings the map back when the screen closes without ZoomOutFrom. After a zoom out, visited is
    // empty and GoBack returns at once.
    screen.AddCloseAction([map = Ref<MapBase>(this)] {
        if (map) map->GoBack(zoomDuration).Forget();
    });
}

Task<bool> MapBase::ZoomOutFrom(UIType screen) {
    if (!visited || visited->screen != screen) co_return false;
    // Lets the glide towards the place end first, so that the way in and the way out do not
    // overlap.
    co_await mapControl->Rest();
    auto* opened = UI().GetUI(screen);
    if (!opened) co_return false;
    Task<> slide;
    if (auto* panel = dynamic_cast<IMapTransitionBoundaryPanel*>(opened))
        slide = panel->PlayMapExitTransitionAsync(zoomDuration);
    Tell(&IBigMap::ShowControls, true);
    co_await engine::All({slide, GoBack(zoomDuration)});
    co_return true;
}

/// To what the player saw before the visit. Nothing glides on a map that a fight has hidden.
Task<> MapBase::GoBack(float seconds) {
    if (!visited) co_return;
    // Taken out before the wait below, so a second call finds nothing to do, and a visit found
    // after the wait must be a new one.
    const auto before = std::exchange(visited, {})->before;
    if (IsLive() && seconds > 0) {
        mapControl->GlideTo(before, seconds);
        co_await mapControl->Rest();
        // The new visit has set covered and canBeMoved for itself; clearing them here would unlock
        // the map under its screen.
        if (visited) co_return;  // on the way elsewhere already
    } else {
        mapControl->Show(before);
    }
    mapControl->covered = {};
    mapControl->canBeMoved = true;
}

void MapBase::PrepareStageUiCloseForBattleReturn() {
    // Zero seconds puts the old view back without a glide.
    GoBack(0).Forget();
}

}  // namespace client
