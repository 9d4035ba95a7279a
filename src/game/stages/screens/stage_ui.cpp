/*
 * Runs the panel that precedes a battle. OnShow() turns its argument into stage, teamUse and
 * bossStagePresentationType, and SetUp() passes these on to the child components. OnDisplay()
 * takes up the stage that a fight led to and fills everything again, while packets and
 * notifications redraw just the team, the effects or the tries. CheckBattle() tests tries and team
 * before it hands the stage id to battle, and OnExit() chooses the way back. As a part of another
 * screen it leaves the map's controls alone and does not close itself when opening fails.
 */
#include "game/stages/screens/stage_ui.h"

#include "app/current_scene.h"
#include "core/game_values.h"
#include "core/popup_text.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/fight/fight_data.h"
#include "game/stages/screens/boss_stage_picture.h"
#include "game/stages/screens/stage_detail_info.h"
#include "game/stages/screens/stage_effects.h"
#include "game/stages/screens/stage_enemies.h"
#include "game/stages/screens/stage_rewards.h"
#include "game/stages/screens/stage_team_panel.h"
#include "meta/inventory/owned_amounts.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/screen_buttons.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/system/web_viewer_ui.h"
#include "ui/widgets/buttons/button_plus.h"
#include "world/actors/character_ctrl.h"
#include "world/actors/character_info_manager.h"
#include "world/maps/world_bosses.h"
#include "world/maps/world_state.h"

namespace client {

REGISTER(StageUI)

namespace {

// Looks the boss up by the stage's episode. It serves where the opener named no presentation and
// where a fight led to another stage.
BossStagePresentationType ResolveBossStagePresentationType(const Stage& stage) {
    const auto* boss = FindWorldBoss(stage.EpisodeId());
    return boss ? boss->presentation : BossStagePresentationType::None;
}

/// Null for a stage that stands alone.
const Episode* EpisodeOf(const Stage& stage) {
    const auto* episode = Player().episodes.Find(stage.EpisodeId());
    return episode ? episode->get() : nullptr;
}

int TimesLeft(const Stage& stage) {
    const auto* episode = EpisodeOf(stage);
    return episode ? episode->timesLeft : 0;
}

/// Visits that are free today, and those that the player has tickets for.
int VisitsLeft(const Stage& stage) {
    // One free visit and three tickets make 4. A stage without an episode counts its tickets
    // alone.
    return TimesLeft(stage) + Player().GetMaterialAmount(stage.ExpendItemId());
}

void ShowNotice(const std::string& textId) {
    ShowConfirm(ConfirmMessageArgs{.content = Text(textId)});
}

}  // namespace

// ---- its life

void StageUI::InitOnceEvents() {
    auto& packets = CommonServices::ClientManager();
    // News can arrive while no stage is set, so the three methods subscribed here return at once
    // when stage is null. A new listener needs the same test.
    for (const auto news : {CPetPartyCmd::LoadTeam, CPetPartyCmd::LoadTeamUse, CPetPartyCmd::LoadTeamName})
        subscriptions.Listen<&StageUI::ShowTeam>(packets.CPetParty.subHandlers[news]);
    subscriptions.Listen<&StageUI::ShowEffects>(NotifyKey::OnUpDateWeather);
    subscriptions.Listen<&StageUI::ShowTries>(packets.CEpisodeStat);
    subscriptions.Listen<&StageUI::ShowTries>(amountsChanged);  // its tickets
    subscriptions.Listen<&StageUI::ShowTries>(NotifyKey::RefreshWorldBossScore);
}

void StageUI::OnShow(const Arg& arg) {
    if (!IsPart()) {
        // Reading the entrance also resets it, so a special entrance counts for one opening and
        // the next is Plain again.
        const auto entrance = std::exchange(NextStageEntrance(), StageEntrance::Plain);
        if (entrance == StageEntrance::Boss) MapSidePanel::isEnterPending = true;
        panel.Show();
        cinematic.Show(entrance == StageEntrance::BossCinematic);
    }
    if (!TryApplyOpenArgs(arg)) {
        // After a failed opening a part stays where it is, with a null stage; closing is left to
        // its holder.
        if (!IsPart()) Close();
        return;
    }
    // Has to come before the boss episode is written into the same fight data below.
    Player().fightData->Reset();
    // Brings back a player still hidden from an earlier OnShow(). The new stage may have no world
    // boss, and HidePlayer() would otherwise overwrite the reference to him.
    ShowPlayer();
    if (IsWorldBoss()) {
        Player().fightData->Episode = stage->EpisodeId();
        CommonServices::ServerManager().SClick.SendData("ui_world_boss", stage->EpisodeId());
        HidePlayer();
    }
    SetUp();
}

/// Back from a fight, which may lead to the next stage, or from another screen.
void StageUI::OnDisplay() {
    if (!stage) return;
    const auto& fight = *Player().fightData;
    // Fetches the stage again even when its id is unchanged, so that its progress is current. If
    // the lookup gives null, the old stage stays.
    if (const auto now = Player().GetStage(fight.isNext ? fight.nextStageId : stage->data.Id())) {
        // Resolved anew for a different id only: on a return to the same stage, a presentation
        // that the opener passed in must survive.
        if (now->data.Id() != stage->data.Id()) bossStagePresentationType = ResolveBossStagePresentationType(*now);
        stage = now;
    }
    SetUp();
}

void StageUI::OnHide() {
    bossPicture->Rest();
}

void StageUI::OnClose() {
    cinematic.ForgetExit();
    // The player may have been hidden for a world boss; leaving must not keep him so.
    ShowPlayer();
    if (!IsPart()) Tell(&IBigMap::ShowControls, true);
}

bool StageUI::TryApplyOpenArgs(const Arg& arg) {
    // Cleared first, because an opening by id does not set it and would inherit the value of the
    // stage before.
    bossStagePresentationType = BossStagePresentationType::None;
    if (const auto* args = arg.As<StageUIOpenArgs>()) {
        stage = args->stage;
        teamUse = args->TeamUse;
        bossStagePresentationType = args->BossStagePresentation;
        // Arguments without usable stage data end with a null stage, as an empty or unknown id
        // does; the return value and the later null tests depend on that.
        if (!stage || !stage->data.HasData()) {
            stage = nullptr;
            Log::Error("StageUI 開啟失敗：StageUIOpenArgs 缺少有效關卡資料");
        }
    } else if (const auto id = arg.To<std::string>(); id.empty()) {
        stage = nullptr;
        Log::Error("StageUI 開啟失敗：stageId 無效");
    } else if ((stage = Player().GetStage(id))) {
        // An id says nothing about the team, so the episode decides which one is used.
        teamUse = TeamUseOf(*stage->attachedEpisode);
    } else {
        Log::Error("StageUI 開啟失敗：DataCenter.GetStage 回傳 null，stageId:{}", id);
    }
    // None doubles as "not given": a world boss stage opened by id gets the presentation listed
    // for its boss.
    if (stage && bossStagePresentationType == BossStagePresentationType::None)
        bossStagePresentationType = ResolveBossStagePresentationType(*stage);
    return stage != nullptr;
}

// ---- what kind of stage it is

bool StageUI::IsWorldBoss() const {
    return stage && FindWorldBoss(stage->EpisodeId());
}

bool StageUI::IsAdventure() const {
    return stage && (stage->Type() == EpisodeType::Adventure || stage->Type() == EpisodeType::HardAdventure);
}

bool StageUI::IsPlotGuideHub() const {
    return !IsPart() && (IsAdventure() || IsWorldBoss());
}

bool StageUI::ShowsPlotGuidePage(PlotGuidePage page) const {
    // Every page other than WorldBossStage is answered as an adventure page.
    return page == PlotGuidePage::WorldBossStage ? IsWorldBoss() : IsAdventure();
}

Control* StageUI::PlotGuideControl(PlotGuideTargetId target) const {
    return target == PlotGuideTargetId::StageTeamEdit && IsAdventure() ? editButton.Get() : nullptr;
}

// ---- what shows

void StageUI::SetUp() {
    // Needs a stage; both callers return earlier when there is none.
    if (!IsPart()) Tell(&IBigMap::ShowControls, false);
    stageText->SetText(Text(stage->data->stage_name));
    // The details may still belong to the stage shown before.
    stageNormalInfo->Hide();
    loading.Track(enemies->Show(stage->data), "enemies");
    loading.Track(rewards->Show(*stage), "rewards");
    ShowEffects();
    ShowTeam();
    ShowTries();
    ShowAuto();
    ShowSurroundings();
}

/// A boss, his picture, the map or the plaza lies behind the panel. Where there is only the hub, or the field of the
/// last fight, the place itself does.
void StageUI::ShowSurroundings() {
    // While the cinematic is in the boss's scene and no fight is on, the picture stays away, as
    // the camera shows him there.
    const auto boss =
        cinematic.IsInScene() && !IFight::IsOn() ? BossStagePresentationType::None : bossStagePresentationType;
    const bool hasBoss = boss != BossStagePresentationType::None;
    const bool isInHub = IsInHub();
    // The place's own picture is wanted when no boss is shown, the player is in the hub or a fight
    // is on, and the big map is not showing.
    const bool needsPlace = !hasBoss && (isInHub || IFight::IsOn()) && !UI().CheckIsShowing(UIType::BigMapUI);
    const bool coversWorld = !IsPart() && stage->Type() != EpisodeType::Season;
    stageBlankTouchCatcher->SetActive(coversWorld);
    // The mask gives way to a boss or place picture. A tower stage opened by itself over the big
    // map has neither, so the mask and the touch catcher are both on.
    stageVisualBlackMask->SetActive(coversWorld && !hasBoss && !needsPlace);
    loading.Track(bossPicture->Show(boss), "boss");
    place->Show(needsPlace && !IsPart() ? "FightBG/" + stage->data->fight_bg_id + ".png" : "");
}

void StageUI::ShowTeam() {
    if (!stage) return;
    loading.Track(team->Show(Player().TeamOf(teamUse)), "team");
    const bool isAllowed = IsTeamAllowed();
    // Switches the label's parent, so that the banner around the text comes and goes with it.
    restrictionText->Object().Parent()->SetActive(!isAllowed);
    if (!isAllowed) restrictionText->SetText(RestrictionText(stage->data));
    battleButton->SetInteractable(isAllowed);
}

void StageUI::ShowEffects() {
    if (!stage) return;
    const auto& data = stage->data;
    const bool hasWorldWeather = WeatherTool::IsWeatherEffectToWorld(stage->Type());
    // Where the world's weather counts, it takes the place of the stage's first effect; the other
    // two still come from the stage. Unknown ids drop out in StageEffects::Show().
    const auto& weather = hasWorldWeather ? Player().sceneryData->weatherData.Effect() : data->stage_effect_1;
    loading.Track(effects->Show({weather, data->stage_effect_2, data->stage_effect_3}), "effects");
}

void StageUI::ShowTries() {
    if (!stage) return;
    const bool hasTickets = stage->Type() == EpisodeType::Resource;
    scoreGroup->SetActive(IsWorldBoss());
    textScore->SetText(Text("BP_01", Player().worldBossScore));
    textTries->SetText(Text("stage_maze11", TimesLeft(*stage)));
    ticketGroup->SetActive(hasTickets);
    if (!hasTickets) return;
    const int visits = VisitsLeft(*stage);
    imageTicket->Show(ItemData(stage->ExpendItemId()).SmallIconKey());
    // Tickets are included on the left: one free visit and one ticket with a limit of 3 read "2 /
    // 3". At 0 the text turns orange-red.
    textTickets->SetText(Format("{0} / {1}", visits, stage->attachedEpisode->episode_clear_limit));
    textTickets->SetColor(*Color::Read(visits < 1 ? "#FF4500" : "#FFF083"));
}

/// Only where one stage follows another.
void StageUI::ShowAuto() {
    const bool hasPage = stage->Type() == EpisodeType::WorldBoss || stage->Type() == EpisodeType::WorldBoss2;
    // The web page button and the auto button exclude each other; world boss stages get the
    // former.
    webButton->Object().SetActive(hasPage);
    autoButton->Object().SetActive(!hasPage);
    autoMark->SetActive(Player().isAutoEnterBattle);
}

// ---- the way in to a boss

void StageUI::PrepareBossStageEnterTransitionBeforeFadeOut() {
    // First of three steps around the fade: the picture comes close before it, passes by during
    // it, and steps back after it.
    bossPicture->ComeClose();
}

Task<> StageUI::PlayBossStageEnterTransitionDuringFadeOutAsync() {
    return bossPicture->PassBy();
}

Task<> StageUI::PlayBossStageEnterTransitionAfterFadeOutAsync(float slideSeconds) {
    // Awaited alone, so that the flash and the panel's slide start together once the picture has
    // stepped back.
    co_await bossPicture->StepBack();
    co_await engine::All({bossPicture->Flash(), panel.SlideIn(slideSeconds)});
}

void StageUI::CompleteBossStageEnterTransitionImmediately() {
    if (!IsDisplayed()) return;
    // Goes straight to the end state: the picture at rest and the panel slid in within zero
    // seconds.
    bossPicture->Rest();
    panel.SlideIn(0).Forget();
}

void StageUI::ShowWithoutCinematic() {
    // Must precede ShowSurroundings(), which asks the cinematic whether it is in the scene before
    // it picks a boss picture.
    cinematic.Show(false);
    if (stage) ShowSurroundings();
}

void StageUI::HidePlayer() {
    if (IsInHub()) return;
    auto* me = CharacterCtrl::GetMePlayer();
    if (!me) return Log::Error("[StageUI] 3D 世界 Boss 場景找不到本機玩家，scene:{}", CommonServices::curSceneName());
    // Remembered so that ShowPlayer() brings back this very object. The name plate is switched
    // separately, through its own manager.
    hiddenPlayer = &me->Object();
    hiddenPlayer->SetActive(false);
    if (auto* plates = CharacterInfoManager::Instance()) plates->SetMyPlayerTitleEnable(false);
}

void StageUI::ShowPlayer() {
    // Emptying the reference makes a second call do nothing, so OnShow() and OnClose() can both
    // call this without checking.
    const auto player = std::exchange(hiddenPlayer, nullptr);
    if (!player) return;
    player->SetActive(true);
    if (auto* plates = CharacterInfoManager::Instance()) plates->SetMyPlayerTitleEnable(true);
}

// ---- the battle

bool StageUI::IsTeamAllowed() const {
    const auto element = stage->data.OnlyElement();
    const auto own = Player().TeamOf(teamUse);
    // Element 0 means no restriction, and empty places do not count: for element 3, a team of 3,
    // empty, 3 passes, while one pet of element 5 fails it. A missing team passes here too;
    // CheckBattle() turns it away.
    return element == 0 || !own || std::ranges::all_of(own->pets, [element](const auto& pet) {
               return !pet || int(pet->data.Element()) == element;
           });
}

bool StageUI::CheckStageTypeInfo() const {
    switch (stage->Type()) {
        case EpisodeType::Resource: {
            // Tickets count here, while the world boss stages below go by the episode's remaining
            // tries alone.
            if (VisitsLeft(*stage) > 0) return true;
            const auto* episode = EpisodeOf(*stage);
            ShowNotice(episode && episode->adCount != 0 ? "stage_maze13" : "stage_maze04");
            return false;
        }
        case EpisodeType::WorldBoss:
        case EpisodeType::WorldBoss2:
            if (TimesLeft(*stage) > 0) return true;
            ShowPopupText(Text("boss_count_msg_01"));
            return false;
        default:
            return true;
    }
}

void StageUI::CheckBattle() {
    // The pending test comes before the tries, so a second tap during a start neither begins again
    // nor brings up a notice.
    if (!stage || battle.IsPending() || !CheckStageTypeInfo()) return;
    const auto own = Player().TeamOf(teamUse);
    if (!own || own->PetCount() == 0) return ShowNotice("STG0012");
    if (!IsTeamAllowed()) return;  // the banner says why; fights that begin by themselves come here, too
    // The confirm dialog may call this later, so it checks that the screen is still there and
    // keeps the id of the stage the player agreed to.
    const auto begin = [screen = Ref<StageUI>(this), id = stage->data.Id()] {
        if (screen) screen->battle.Begin(id);
    };
    // Only a tower stage that is already completed asks first.
    if (stage->Type() != EpisodeType::Tower || !stage->IsCompleted()) return begin();
    ShowConfirm(ConfirmMessageArgs{.content = Text("challenge_tip_01"), .confirm = begin});
}

void StageUI::SwitchAutoEnterBattle() {
    // A reference into the player's state, so the flip takes effect there; ShowAuto() then redraws
    // the mark from it.
    auto& isOn = Player().isAutoEnterBattle;
    isOn = !isOn;
    ShowPopupText(Text(isOn ? "auto_on" : "auto_off"));
    ShowAuto();
}

// ---- other screens

void StageUI::Formation() {
    UI().ShowNextWithUITransition(UIType::TeamUI, teamUse).Forget();
}

void StageUI::OnStat() {
    UI().Show(UIType::PetRecommendUI, stage->data.Id()).Forget();
}

void StageUI::OnShowStageNormalInfo() {
    stageNormalInfo->Show(stage, stage->Type());
}

void StageUI::OpenWebUrl() {
    EWebViewerUI::Emit(WebUrlType::Boss);
}

// ---- the way back

void StageUI::OnExit() {
    // The order matters: a pending battle blocks leaving, and an exit that the cinematic begins
    // takes over from here. Then come the holder's way out, the map below, and last the general
    // way back.
    if (battle.IsPending() || cinematic.TryBeginExit()) return;
    if (exitOfHolder) return exitOfHolder();
    if (auto* map = MapBelow()) return LeaveToMap(*this, *map);
    GameCommon::FightBackByCurrentContext(this);
}

bool StageUI::TryConsumeUIManagerBack() {
    OnExit();
    // Back counts as handled even when OnExit() did nothing because a battle is pending.
    return true;
}

IZoomingMap* StageUI::MapBelow() const {
    if (!stage || IsWorldBoss() || !UI().GetUI(UIType::BigMapUI)) return nullptr;
    const std::map<int, UIType> maps{{EpisodeType::Adventure, UIType::AdventureMap},
                                     {EpisodeType::HardAdventure, UIType::AdventureMap},
                                     {EpisodeType::Tower, UIType::TowerMap},
                                     {EpisodeType::Resource, UIType::ResourceMap}};
    const auto map = maps.find(stage->Type());
    // Null also results when that map is not open, since dynamic_cast passes a null pointer
    // through; OnExit() then takes the general way back.
    return map == maps.end() ? nullptr : dynamic_cast<IZoomingMap*>(UI().GetUI(map->second));
}

}  // namespace client
