/*
 * Runs the small map: it marks where the player stands, shows what waits at the places, and takes
 * him to the one he taps. Subscriptions and notices are set up once, while showing the map reloads
 * the teleport setting, the position, the locks and the stored red dots. A tap leads to
 * ChangeSceneTagPos, which either teleports or walks according to that setting and then closes the
 * map.
 */
#include "world/maps/mini_map_ui.h"

#include "core/settings/player_setting.h"
#include "data/state/data_center.h"
#include "data/state/notice_id.h"
#include "data/tables/rows/area_base.h"
#include "data/tables/table.h"
#include "engine/base/clock.h"
#include "engine/base/date_time.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/control.h"
#include "notices/notice_item.h"
#include "ui/framework/neighbours.h"
#include "ui/system/unlock_icon_animation.h"
#include "world/maps/neighbours.h"
#include "world/maps/scene_change_tag_manager.h"
#include "world/maps/world_state.h"

namespace client {

REGISTER(MiniMapUI)

namespace {

/// The day of the month.
int Today() {
    // Seconds are enough here, and the zone offset of this very moment makes it the local day.
    const int64_t now = Clock::UnixMilliseconds() / 1000;
    return DateTime::AtUnix(now, Clock::ZoneOffset(now)).Split().day;
}

}  // namespace

void MiniMapUI::InitOnceComponents() {
    for (auto* lock : Object().GetAllBelow<UnlockIconAnimation>(Among::All))
        if (lock->CanRefreshFromOwner()) locks.emplace_back(lock);
}

void MiniMapUI::InitOnceEvents() {
    subscriptions.Listen<&MiniMapUI::OnFlag<MiniMap::Incubator>>(NotifyKey::MiniMap_Incubator);
    subscriptions.Listen<&MiniMapUI::OnFlag<MiniMap::ResonanceInstitute>>(NotifyKey::MiniMap_ResonanceInstitute);
    subscriptions.Listen<&MiniMapUI::OnFlag<MiniMap::UnlimitedHealthBoss1>>(NotifyKey::MiniMap_UnlimitedHealthBoss1);
    subscriptions.Listen<&MiniMapUI::OnFlag<MiniMap::UnlimitedHealthBoss2>>(NotifyKey::MiniMap_UnlimitedHealthBoss2);
    subscriptions.Listen<&MiniMapUI::OnFlag<MiniMap::SharedHealthBoss>>(NotifyKey::MiniMap_SharedHealthBoss);
    subscriptions.Listen<&MiniMapUI::OnFlag<MiniMap::Farm>>(NotifyKey::MiniMap_Farm);

    using enum NoticeId;
    resourceNotice->RegisterNotice({{NoticeResourceMap}});
    beastMasterNotice->RegisterNotice({{NoticeBeastMaster}});
    shurabaNotice->RegisterNotice({{NoticeMiniMapShuraba}});
    arenaNotice->RegisterNotice({{NoticeMiniMapArena}});
    worldBoss1TimesNotice->RegisterNotice({{NoticeMiniMapWorldBoss1}});
    worldBoss2TimesNotice->RegisterNotice({{NoticeMiniMapWorldBoss2}});
}

void MiniMapUI::OnShow(const Arg&) {
    Player().isActiveTeleport = PlayerSetting::MiniMap::IsActiveTeleport();
    // Set silently, because this merely shows the stored choice and is no change by the player.
    flyTicketToggle->SetOnSilently(Player().isActiveTeleport);
    Tell(&IMyCharacter::StopMePlayerMove, false);
    ShowWhereHeIs();
    // GoToSeason stores the day of the month when it is used. After a tap on the 5th the cup stays
    // off that day and is back on the 6th.
    rainbowCup->SetActive(PlayerSetting::Display::RainbowClickDay() != Today());
    for (const auto& lock : locks) lock->RefreshLockState();
    // Flags that came while the map was closed are kept in the player's data, and are applied here
    // through ShowFlag.
    for (const auto& [place, flag] : Player().miniMap->RedDotList()) ShowFlag(place, flag);
}

void MiniMapUI::ShowWhereHeIs() {
    const auto* people = ICharacterCtrl::Current();
    const auto me = people ? people->GetMePlayerPos() : std::nullopt;
    const auto areas =
        Rows<area_base>([](const area_base& row) { return row.area_Scene == CommonServices::curSceneName(); });
    // Without a character, or in a scene that no area row names, there is no position to show, so
    // the mark is hidden and the rest skipped.
    playerMark->Object().SetActive(me && !areas.empty());
    if (!me || areas.empty()) return;
    const SplitReader size(areas[0]->area_scope, ',');
    // Anchors are fractions of the parent, so the world position is divided by the area's extent,
    // with the world's z as the map's height. In an area of "200,100", a player at x 50 and z 75
    // is marked at (0.25, 0.75).
    const glm::vec2 place(me->x / size.Number<float>(0, 1), me->z / size.Number<float>(1, 1));
    playerMark->SetAnchors(place, place);
}

// ---- what waits for him there

void MiniMapUI::ShowFlag(int place, int flag) {
    Log::Info("[小地圖] 紅點 {}: {}", place, flag);
    const bool isOn = flag > 0;
    switch (place) {
        case MiniMap::Incubator:
            return incubatorRedDot->SetActive(isOn);
        case MiniMap::ResonanceInstitute:
            return resonanceInstituteRedDot->SetActive(isOn);
        case MiniMap::UnlimitedHealthBoss1:
        case MiniMap::UnlimitedHealthBoss2: {
            // The two dots exclude each other, so a message about one boss sets both. A flag of 1
            // for the first lights the first; a flag of 1 for the second gives false here and
            // lights the second.
            const bool isFirst = isOn == (place == MiniMap::UnlimitedHealthBoss1);
            unlimitedHealthBoss1RedDot->SetActive(isFirst);
            return unlimitedHealthBoss2RedDot->SetActive(!isFirst);
        }
        case MiniMap::SharedHealthBoss:
            return sharedHealthBoss->SetActive(isOn);
        case MiniMap::Farm:
            return farmRedDot->SetActive(isOn);
        default:
            break;
    }
}

// ---- where he goes

void MiniMapUI::ChangeSceneTagPos(const std::string& tagName) {
    Log::Info("[點擊小地圖] {}", tagName);
    // On foot the tag has to be found in the scene first. If it is not, nobody walks, but the map
    // closes all the same.
    if (Player().isActiveTeleport)
        SceneChangeTagManager::ChangeSceneTagePosWithTransition(tagName);
    else if (const auto* place = SceneChangeTagManager::GetSceneTag(tagName))
        SceneChangeTagManager::WalkTo(*place);
    Close();
}

void MiniMapUI::GoToSeason() {
    // Stored at once, so that opening the map again today leaves the cup off. The move comes last
    // because it closes this screen.
    PlayerSetting::Display::RainbowClickDay.Set(Today());
    rainbowCup->SetActive(false);
    RefreshNotices({NoticeId::NoticeMiniMap});
    ChangeSceneTagPos("Tournament");
}

void MiniMapUI::OnActiveTeleportChanged(bool isOn) {
    // Kept twice: ChangeSceneTagPos reads the player's data, and the setting is what OnShow loads
    // them from.
    Player().isActiveTeleport = isOn;
    PlayerSetting::MiniMap::SetIsActiveTeleport(isOn);
}

}  // namespace client
