/*
 * Runs the three pages of the hub: the square, the village to its left and the gates to its right.
 * Each page ties notices to its dots and maps residents' ids to the buttons of their houses.
 * HubPage starts a ticker when enabled, and EverySecond then keeps countdowns current. The gates
 * also show a world boss, whose figure is loaded in the background; displayedBossId says which one
 * is wanted, and a load that finishes for another is disregarded.
 */
#include "world/hub/hub_pages.h"

#include <algorithm>

#include "app/config.h"
#include "core/string_tool.h"
#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "data/tables/rows/npc_data.h"
#include "data/tables/table.h"
#include "engine/anim/skeleton.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/pets/enemy.h"
#include "notices/notice_item.h"
#include "render/spine_md.h"
#include "story/events/activity_data.h"
#include "ui/system/unlock_icon_animation.h"
#include "ui/widgets/buttons/button_plus.h"
#include "world/hub/hub_pet.h"
#include "world/hub/hub_player.h"
#include "world/maps/world_bosses.h"

namespace client {

REGISTER(MainHubNpcTitle)
REGISTER(HubPage)
REGISTER(MainGameUICenterPage)
REGISTER(MainGameUILeftPage)
REGISTER(MainGameUIRightPage)

namespace {

constexpr const char* bossHouse = "NC99014";

}  // namespace

void MainHubNpcTitle::Enabled() {
    // Otherwise the title waits for someone to call Apply, as RefreshBoss does for the boss.
    if (applyOnEnable) Apply(npcId);
}

// An unknown id empties the title, so the former resident's name doesn't linger. The second line
// is optional, both as a label and in the data.
void MainHubNpcTitle::Apply(const std::string& id) {
    const auto* npc = Find<npc_data>(id);
    titleText->SetText(npc ? Text(npc->npc_name) : "");
    if (subText) subText->SetText(npc && IsValid(npc->npc_title) ? Text(npc->npc_title) : "");
}

void HubPage::Enabled() {
    // Starting at once spares the player a second of outdated countdowns when the page appears.
    seconds.Start(SecondTicker::AtOnce, [this] { EverySecond(); });
}

// Null for an id that has no house on this page, so callers must check.
ButtonPlus* HubPage::HouseOf(const std::string& npcId) const {
    for (const auto& house : Houses())
        if (house.npcId == npcId) return house.button;
    return nullptr;
}

void HubPage::ShowOpening(const std::string& activityId, SceneObject& badge, Label& text) {
    const auto& activities = *Player().activityData;
    // An activity that has already begun needs no countdown, and one without an entry has no start
    // to count to. Both give null and so zero time left.
    const auto activity = activities.HasActivity(activityId) ? nullptr : activities.GetActivityCtlBase(activityId);
    // Measured against the server's clock, not the device's. A start at 1000 with the server at
    // 940 leaves 60 and shows the badge; at 1000 nothing is left and it goes.
    const int64_t left = activity ? activity->timeStampActivityStart - TimeHelper::GetCurrentServerTimestamp() : 0;
    badge.SetActive(left > 0);
    if (left > 0) text.SetText(TimeHelper::FormatLockTimer(left));
}

// ---- the square

void MainGameUICenterPage::Created() {
    leftPageNotice->RegisterNotice({{NoticeId::NoticeMainGameUILeftPageEntry}});
    rightPageNotice->RegisterNotice({{NoticeId::NoticeMainGameUIRightPageEntry}});
}

HubPet& MainGameUICenterPage::Pet() const {
    return *pet;
}

std::vector<HubPage::House> MainGameUICenterPage::Houses() const {
    return {{"NC99001", mallBtn.Get()}, {"NC99002", seasonBtn.Get()}, {"NC99003", bonusBtn.Get()}};
}

bool MainGameUICenterPage::IsReady() const {
    // Both figures must be settled, so the slower one decides.
    return player->IsReady() && pet->IsReady();
}

void MainGameUICenterPage::EverySecond() {
    ShowOpening(Config::GameValues::rainbowSession, *rainbowLockTimer, *rainbowCountdownText);
}

// ---- the village

void MainGameUILeftPage::Created() {
    // The way back to the square also leads on to the gates, so it carries the notice of the page
    // beyond.
    centerPageNotice->RegisterNotice({{NoticeId::NoticeMainGameUIRightPageEntry}});
    beastMasterNotice->RegisterNotice({{NoticeId::NoticeBeastMaster}});
    eggFactoryNotice->RegisterNotice({{NoticeId::NoticeMiniMapIncubator}});
    farmGeneNotice->RegisterNotice({{NoticeId::NoticeMiniMapResonance}});
    farmIdleIncomeNotice->RegisterNotice({{NoticeId::NoticeMiniMapFarm}});
    exploreMapNotice->RegisterNotice({{NoticeId::NoticeEggSearchQuest}});
}

std::vector<HubPage::House> MainGameUILeftPage::Houses() const {
    return {{"NC99004", exploreMapBtn.Get()},
            {"NC99005", beastMasterBtn.Get()},
            {"NC99006", eggFactoryBtn.Get()},
            {"NC99007", farmGeneBtn.Get()},
            {"NC99008", farmIdleIncomeBtn.Get()}};
}

// ---- the gates

void MainGameUIRightPage::Created() {
    // As in the village, but the other way round: the notice is that of the far left page.
    centerPageNotice->RegisterNotice({{NoticeId::NoticeMainGameUILeftPageEntry}});
    resourceMapNotice->RegisterNotice({{NoticeId::NoticeResourceMap}});
    arenaNotice->RegisterNotice({{NoticeId::NoticeMiniMapArena}});
    shurabaNotice->RegisterNotice({{NoticeId::NoticeMiniMapShuraba}});
}

std::vector<HubPage::House> MainGameUIRightPage::Houses() const {
    return {{"NC99009", towerMapBtn.Get()}, {"NC99010", adventureMapBtn.Get()}, {"NC99011", resourceMapBtn.Get()},
            {"NC99012", arenaBtn.Get()},    {"NC99013", shurabaBtn.Get()},      {bossHouse, bossBtn.Get()}};
}

/// A boss who stands before his house answers there himself.
ButtonPlus* MainGameUIRightPage::HouseOf(const std::string& npcId) const {
    // Any boss in the table counts, not just the one on show. Other residents go through the usual
    // list.
    const bool isBoss = std::ranges::find(worldBosses, npcId, &WorldBoss::npcId) != worldBosses.end();
    return isBoss ? bossBtn.Get() : HubPage::HouseOf(npcId);
}

/// A boss who could not be drawn is tried again whenever the player comes here.
void MainGameUIRightPage::Enabled() {
    // Forgetting the id makes RefreshBoss see a change and load again. This has to come before the
    // ticker is started; the flag is cleared in the same step, so each failure allows one new try
    // per visit.
    if (std::exchange(hasBossFailed, false)) displayedBossId.clear();
    HubPage::Enabled();
}

void MainGameUIRightPage::EverySecond() {
    ShowOpening(Config::GameValues::ShurabaEventName, *pvpTimer, *shurabaCountdownText);
    constexpr Color asleep{0.6f, 0.62f, 0.72f};  // nobody lights the duel ground before its season
    // Reads the badge that ShowOpening has just set, so that call must come first.
    const bool isAsleep = pvpTimer->IsSwitchedOn();
    shurabaBtn->Get<Image>()->SetColor(isAsleep ? asleep : Color::white);
    shurabaLight->SwitchOn(!isAsleep);
    RefreshBoss();
}

void MainGameUIRightPage::RefreshBoss() {
    const auto* boss = bossUnlockIcon->IsLocked() ? nullptr : OpenWorldBoss();
    // Done every second, even when the boss is the same. Without a boss, or while the icon is
    // locked, the title is that of the house.
    bossTitle->Apply(boss ? boss->npcId : bossHouse);
    const std::string id = boss ? boss->bossId : "";
    // Keeps the figure from being loaded anew each second.
    if (id == displayedBossId) return;
    // Must be set before LoadBoss starts, which compares its own id with this one to learn whether
    // it is still wanted.
    displayedBossId = id;
    bossSpine->Object().SetActive(false);
    // With no boss there is nothing to wait for, so the page counts as ready right away.
    isBossReady = !boss;
    if (boss) LoadBoss(id).Forget();
}

// The id is taken by value because the task goes on after RefreshBoss has returned and its string
// is gone.
Task<> MainGameUIRightPage::LoadBoss(std::string id) {
    // Checks the page first, as it may have been destroyed during the wait. If boss A gives way to
    // B while loading, the check fails for A, and only B's load may change the flags.
    const auto isWanted = [page = Ref<MainGameUIRightPage>(this), id] { return page && page->displayedBossId == id; };
    try {
        co_await bossSpine->SetSkeletonGraphic(std::make_shared<const BossData>(id), {}, isWanted);
    } catch (const OperationCancelled&) {  // he was not to come after all
    } catch (const std::exception& error) {
        Log::Error("[MainGameUIRightPage] 世界 Boss Spine 載入失敗。id:{}, exception:{}", id, error.what());
        if (isWanted()) hasBossFailed = true;
    }
    // A failed load counts as ready too, so a missing boss doesn't hold up whoever waits for the
    // page.
    if (isWanted()) isBossReady = true;
}

}  // namespace client
