/*
 * Shows a world boss with his skills, his drops and the tries left, and starts the fight against
 * him. OnShow takes an episode id, looks up its row and its boss, and keeps epId and stageId for
 * the other methods. The model and the stage effects are started without waiting for them, while
 * ShowTries runs again on each event that can change the score or the tries. OnBattle makes its
 * checks and then hands stageId to StageBattle.
 */
#include "game/stages/screens/boss_detail_ui.h"

#include "app/config.h"
#include "core/popup_text.h"
#include "data/state/data_center.h"
#include "data/state/unlock_data.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/fight/fight_data.h"
#include "game/pets/enemy.h"
#include "game/pets/widgets/beast_info.h"
#include "game/pets/widgets/fight_quality_info.h"
#include "game/stages/screens/stage_detail_info.h"
#include "game/stages/screens/stage_effects.h"
#include "meta/inventory/item_list.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "render/spine_md.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/system/web_viewer_ui.h"
#include "world/maps/world_bosses.h"

namespace client {

REGISTER(BossDetailUI)

namespace {

constexpr auto ownTeam = TeamUse::BossUnlimited;

/// How strong he is where he waits in the first wave; 1 when he doesn't.
int LevelOf(const std::string& bossId, const StageData& stage) {
    // Fighters and Levels run side by side, so his index in one is his index in the other: third
    // among the fighters, he has Levels[2]. If he stands there more than once, the first place
    // counts.
    const BattlefieldData field(stage->battleground_id, 1);
    const auto place = std::ranges::find(field.Fighters, bossId);
    return place == field.Fighters.end() ? 1 : field.Levels[size_t(place - field.Fighters.begin())];
}

/// With the rates of his kind, which do not count for his power.
FightQuality QualityOf(const Boss& boss) {
    const auto& row = *boss.data.enemyBase;
    const int rates[] = {row.base_crit,
                         row.base_dodge,
                         row.base_physical_DMGratio,
                         row.base_aqua_DMGratio,
                         row.base_fire_DMGratio,
                         row.base_wind_DMGratio,
                         row.base_physical_WEAKratio,
                         row.base_aqua_WEAKratio,
                         row.base_fire_WEAKratio,
                         row.base_wind_WEAKratio,
                         row.resist_paralysis,
                         row.resist_wince,
                         row.resist_blend,
                         row.resist_chaos,
                         row.resist_rage};
    auto values = boss.fightQuality.ToAttr21();
    // The 15 rates replace the last 15 values, so their order above must be the order in which
    // ToAttr21 ends. The values before them stay as they are.
    std::ranges::copy(rates, values.end() - std::size(rates));
    // A copy takes the rates; the boss keeps his own quality, which beastInfo is set up with.
    auto quality = boss.fightQuality;
    quality.SetValues(values);
    return quality;
}

}  // namespace

void BossDetailUI::InitOnceEvents() {
    // The score, the tries and whether the activity is open can change apart from each other, and
    // ShowTries reads all three.
    subscriptions.Listen<&BossDetailUI::ShowTries>(NotifyKey::RefreshWorldBossScore);
    subscriptions.Listen<&BossDetailUI::ShowTries>(CommonServices::ClientManager().CEpisodeStat);
    subscriptions.Listen<&BossDetailUI::ShowTries>(CommonServices::ClientManager().CActivityCtl);
}

void BossDetailUI::OnShow(const Arg& episode) {
    epId = episode.To<std::string>();
    const auto* row = Find<episode_data>(epId);
    const auto* boss = FindWorldBoss(epId);
    // Both are needed: the row names the stage, the boss gives the id to look for in it. It ends
    // here before the fight data or the server hear of the episode, and OnBattle relies on this
    // check when it uses FindWorldBoss without a test of its own.
    if (!row || !boss) {
        Log::Error("[BossDetailUI] no boss waits in episode {}", epId);
        return Close();
    }
    stageId = row->stage_id_1;
    Player().fightData->Episode = epId;
    CommonServices::ServerManager().SClick.SendData("ui_world_boss", epId);

    const StageData stage(stageId);
    SetBossInfo(Boss(boss->bossId, LevelOf(boss->bossId, stage)));
    SetStageInfo(stage);
    ShowTries();
}

// ---- what shows

void BossDetailUI::SetBossInfo(const Boss& boss) {
    backGroundImage->Show(Format("BagImage/mobsdetailui_bg_0{0}_B.png", int(boss.data.Element())));
    ShowModel(boss.data.Id()).Forget();
    beastInfo->SetUp(boss);
    fightQualityInfo->SetUp(QualityOf(boss));
    std::vector<ListedSkill> known;
    for (const auto& [slot, skill] : boss.skills) known.push_back({skill.data.Id()});
    ShowSkills(skills, known);
}

Task<> BossDetailUI::ShowModel(std::string bossId) {
    // The id is held by value, as the Boss it came from is a temporary of OnShow. The run lets a
    // slow load for an earlier boss find out that it is no longer wanted.
    const auto run = models.Begin();
    co_await spine->SetSkeletonGraphic(std::make_shared<const BossData>(bossId), {}, [run] { return bool(run); });
}

void BossDetailUI::SetStageInfo(const StageData& stage) {
    stageNormalInfo->Hide();
    effects->Show({stage->stage_effect_1, stage->stage_effect_2}).Forget();
    std::vector<Item> items;
    // Each reward id stands for a bundle of items. All go into one list, so an item found in two
    // bundles shows twice.
    for (const auto& id : stage.RepeatRewards())
        if (IsValid(id)) std::ranges::copy(DroppedItem(id).items, std::back_inserter(items));
    drops.Fill(items, [](ItemIcon& icon, const Item& item) { icon.SetItem(item.data.Id(), 0, {.showInfoUI = true}); });
}

void BossDetailUI::ShowTries() {
    const auto* episode = Player().episodes.Find(epId);
    scoreText->SetText(Text("BP_01", Player().worldBossScore));
    // Reads 0 when the player has no such episode or the activity is closed, even if 3 tries are
    // left.
    leftTime->SetText(Text("stage_maze11", episode && IsWorldBossActivityOpen(epId) ? (*episode)->timesLeft : 0));
}

// ---- what the player can do

void BossDetailUI::EditTeam() {
    UI().ShowNextWithUITransition(UIType::TeamUI, ownTeam).Forget();
}

void BossDetailUI::OnBattle() {
    const auto team = Player().TeamOf(ownTeam);
    // The first check that fails ends the call, so a player with neither a team nor tries left
    // hears only of the team.
    if (!team || team->PetCount() == 0) return ShowConfirm(ConfirmMessageArgs{.content = Text("TEAM000031")});
    const auto* episode = Player().episodes.Find(epId);
    if (!episode || (*episode)->timesLeft < 1) return ShowPopupText(Text("boss_count_msg_01"));
    if (!Player().unlockData->IsUnlockNpc(FindWorldBoss(epId)->npcId)) return;
    // The check above counts the tries themselves, not what ShowTries writes. With 3 left and the
    // activity closed, the label says 0 and this text is the one that appears.
    if (!IsWorldBossActivityOpen(epId)) return ShowPopupText(Text("activity_10028"));
    battle.Begin(stageId);
}

void BossDetailUI::OnShowStageNormalInfo() {
    stageNormalInfo->Show(stageId, EpisodeType::WorldBoss);
}

void BossDetailUI::OpenWebUrl() {
    EWebViewerUI::Emit(WebUrlType::Boss);
}

/// While the server is asked for the fight, the player stays.
bool BossDetailUI::TryConsumeUIManagerBack() {
    // True uses up the step back, so the base class is asked only when no request for a fight is
    // pending.
    return battle.IsPending() || UIBase::TryConsumeUIManagerBack();
}

}  // namespace client
