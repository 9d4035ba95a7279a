/*
 * Fills the map of towers with the time left until they reset, and leads from a chosen place into
 * the tower's screen. While the map is enabled, a ticker refreshes the places so that the
 * countdown moves. A click goes through OnPlace to Climb, which opens the screen within a
 * transition and then sets hasEnteredTower, which silences the guide.
 */
#include "world/maps/tower_map.h"

#include "core/string_tool.h"
#include "core/time_tools.h"
#include "engine/base/scope_exit.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(TowerMap)

namespace {

constexpr const char* endlessTower = "EP00501";

}  // namespace

void TowerMap::Enabled() {
    enum { SystemTimestamp = 1 };
    CommonServices::ServerManager().SQuery.SendData(SystemTimestamp, {""});
    clock.Start(SecondTicker::AfterASecond, [this] { RefreshPlaces(); });
}

// Counts in Taipei time. Weekday 3 gives 6 - 3 = 3 days; on Saturday at 21:30:15 there are 86400 -
// 77415 = 8985 seconds left, shown as 02:29:45.
std::string TowerMap::TimeUntilReset(int64_t serverTime) {
    constexpr int saturday = 6, secondsOfDay = 24 * 3600;
    const auto parts = DateTool::TimeStampToTaipeiDateTime(serverTime).Split();
    if (parts.weekday != saturday) return std::to_string(saturday - parts.weekday) + " " + Text("36");
    const int left = (secondsOfDay - (parts.hour * 3600 + parts.minute * 60 + parts.second)) % secondsOfDay;
    return Format("{0:00}:{1:00}:{2:00}", left / 3600, left / 60 % 60, left % 60);
}

void TowerMap::FillPlace(PlaceIcon& icon, const Episode& episode) {
    icon.clear->SetActive(episode.clear);
    // The cast is unchecked, so the icons of this map must be of type TowerPlaceIcon.
    static_cast<TowerPlaceIcon&>(icon).resetTimeText->SetText(TimeUntilReset(TimeHelper::GetCurrentServerTimestamp()));
}

void TowerMap::OnPlace(const Episode& episode) {
    Climb(episode.Id()).Forget();
}

/// Behind the curtain; as it lifts, the tower's floors glide past.
Task<> TowerMap::Climb(std::string episodeId) {
    if (!TryBeginUITransition("climb")) co_return;
    // Ends the transition on every way out, an exception included; it stands after the check
    // above, so a refused call does not end a transition it never began.
    const ScopeExit end([this] { EndUITransition(); });
    // The inner coroutine takes its values as parameters, which are copied into its frame;
    // captures would be gone once the lambda object is destroyed. The map is held by a Ref and
    // tested again after the waits, since it may have vanished by then.
    const auto enter = [map = Ref<TowerMap>(this), episodeId] {
        return [](Ref<TowerMap> map, std::string episodeId) -> Task<> {
            MapSidePanel::isEnterPending = true;
            const bool isShown = co_await UI().Show(UIType::TowerUI, episodeId);
            MapSidePanel::isEnterPending = false;
            co_await UI().WaitUITransitionReady(UIType::TowerUI);
            auto* tower = UI().GetUI(UIType::TowerUI);
            if (!isShown || !tower) co_return;
            if (map) {
                map->JumpNear(episodeId, *tower);
                map->hasEnteredTower = true;
            }
            // Not awaited, so the glide plays on while the enter step finishes and the transition
            // goes ahead.
            if (auto* panel = dynamic_cast<IMapTransitionBoundaryPanel*>(tower))
                panel->PlayMapEnterTransitionAsync(zoomDuration).Forget();
        }(map, episodeId);
    };
    co_await UI().PlayUIEnterTransition(enter);
}

// Gives a button only for the one endless tower, and only as long as it was not entered from this
// map and its screen is not showing.
Control* TowerMap::PlotGuideControl(PlotGuideTargetId target) const {
    const bool isWanted = target == PlotGuideTargetId::TowerEp00501 && !hasEnteredTower;
    const auto* icon = isWanted && !UI().CheckIsShowing(UIType::TowerUI) ? IconOf(endlessTower) : nullptr;
    return icon ? icon->button.Get() : nullptr;
}

}  // namespace client
