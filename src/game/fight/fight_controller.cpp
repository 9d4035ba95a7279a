/*
 * Drives a fight as a loop over steps: Run calls RunFlow for the current flow, and the step
 * returns once it has handed over to the next. Server messages such as RoundEnd, WaveEnd and
 * CombatEnd write the flow directly, so steps that wait for long also watch whether it has
 * changed. CombatStart must reset the state before Run, which takes its cancel token once and so
 * belongs to one fight. The fighters are kept by the server's place number; the overlay uses the
 * shown place. Stop cancels the token and undoes what the fight changed outside itself.
 */
#include "game/fight/fight_controller.h"

#include "app/config.h"
#include "core/audio_ctrl.h"
#include "core/common_services.h"
#include "core/game_values.h"
#include "core/settings/player_setting.h"
#include "data/state/data_center.h"
#include "engine/base/scope_exit.h"
#include "engine/task/combine.h"
#include "engine/task/waits.h"
#include "game/fight/fight_data.h"
#include "net/mud_client_mgr.h"
#include "story/guide/screens/check_tutorial_lesson.h"
#include "story/guide/screens/help_page.h"
#include "ui/framework/ui_manager.h"
#include "world/maps/world_state.h"

// The steps of a fight, and what moves it from one to the next.
namespace client {

ENUM_NAMES(FightController::Flow, Initialize, SetUp, ShowInfo, ShowFighters, Command, Perform, Transition, Result, End)

namespace {

bool IsIn(FightType type, std::initializer_list<FightType> types) {
    return std::ranges::find(types, type) != types.end();
}

}  // namespace

FightData& FightController::Data() {
    return *Player().fightData;
}

// ---- a fight's life

void FightController::CombatStart() {
    // The old fight is cancelled before its fighters are disposed of, so that its coroutines end
    // by their token; the new source gives the next Run a fresh one.
    fight.Cancel();
    fight = CancelSource();
    for (const auto& [location, fighter] : fighters) fighter->Dispose();
    fighters.Clear();
    commanderSkills.clear();
    nowFighter = nullptr;
    optionalTargets.clear();
    UI().ActiveLoading(false);

    flow = Flow::Initialize;
    isAutoPlay = PlayerSetting::Fight::IsAutoPlay();
    nowWave = 1;
    nowRound = 0;
    isStageBattle = false;  // who asked for it says so next
    hasNext = isVictory = hasUsedCommanderSkill = hasCurrentEpisodeLastStageClearPacket = false;
    wasBattleStageClearBeforeFight.reset();

    const auto type = Data().type;
    using enum FightType;
    hasMap = IsIn(type, {AdventureEasy, AdventureHard, Tower, Resource});
    isVersus = IsIn(type, {Shuraba, Arena, Island});
    isRealTime = IsIn(type, {Shuraba, Island});
    canAgain = HasTriesLeft();
    arrived.reset();
    // Prepare waits for this news, so without marking it as arrived a versus fight would never get
    // past the first step.
    if (isVersus) Arrived(FightNews::Mobs);  // none will come

    const auto& scene = CommonServices::curSceneName();
    // When one fight follows another the current scene is a fight scene already, and the entry
    // from before is kept.
    if (!Config::SceneName::IsFightScene(scene)) entry = scene;
}

bool FightController::HasTriesLeft() const {
    const auto& state = Player();
    switch (Data().type) {
        case FightType::Tower:
            return true;
        case FightType::Shuraba:
            return state.shurabaTimes > 0;
        case FightType::Arena:
            return state.arenaTimes > 0;
        // An episode that the player's state doesn't hold counts as having no tries left.
        case FightType::UnlimitedBoss: {
            const auto* episode = state.episodes.Find(Data().Episode);
            return episode && (*episode)->timesLeft > 0;
        }
        default:
            return false;
    }
}

void FightController::Stop() {
    // A second call finds the source cancelled and returns, so the clean-up runs once per fight.
    if (fight.IsCancelled()) return;
    fight.Cancel();
    TakeBackQuestion();
    CloseDetails();
    flow = Flow::End;
    isChoosing = false;
    nowFighter = nullptr;
    for (const auto& [location, fighter] : fighters) fighter->Dispose();
    subscriptions.Clear();
    // The pace of the clock is global and would outlast the fight if it were not set back.
    Clock::SetScale(1);
    Tell(&IFightOverlay::StopCountdown);
    Tell(&IFightField::ActiveVolume, false);
}

Task<> FightController::Run() {
    const auto token = Token();
    // Restores the pace on every way out of the loop, also when a step throws something other than
    // a cancellation.
    const ScopeExit normalPace([] { Clock::SetScale(1); });
    while (flow != Flow::End && !token.IsCancelled()) {
        Log::Info("Fight Flow: {}", NameOf(flow));
        try {
            co_await RunFlow(token);
        } catch (const OperationCancelled&) {
            // A cancelled step is not an error; the loop condition then sees the token or
            // Flow::End and finishes.
            Log::Info("[FightController] 戰鬥流程已透過 CancellationToken 中斷");
        }
    }
}

Task<> FightController::RunFlow(CancelToken token) {
    switch (flow) {
        case Flow::Initialize:
            return Prepare(token);
        case Flow::SetUp:
            return SetUp(token);
        case Flow::ShowInfo:
            return ShowInfo(token);
        case Flow::ShowFighters:
            return ShowFighters(token);
        case Flow::Command:
            return Command(token);
        case Flow::Perform:
            return Perform(token);
        case Flow::Transition:
            return Transition(token);
        case Flow::Result:
            return ShowResult(token);
        case Flow::End:
            break;
    }
    return {};
}

// ---- before the first round, and between the waves

Task<> FightController::Prepare(CancelToken token) {
    Notify(NotifyKey::CLOSE_LOADING_SENCE_UI);
    Tell(&IFightField::ActiveVolume, true);
    Tell(&IFightOverlay::Begin, isRealTime);
    auto& packets = CommonServices::ClientManager();
    // These subscriptions last until Stop clears them.
    subscriptions.Listen<&FightController::UpdateNextButton>(packets.CEpisodeUnlock);
    subscriptions.Listen<&FightController::UpdateCurrentEpisodeClear>(packets.CEpisodeClear);
    subscriptions.Listen<&FightController::UpdateScore>(NotifyKey::RefreshWorldBossScore);

    const auto isComplete = [this] {
        using enum FightNews;
        // Each kind of news is marked by Arrived in whatever order it comes; a real-time fight
        // needs that of the opponents as well.
        for (const auto news : {Pets, Mobs, Stage, Side, Condition, Hp, CommanderSkill})
            if (!HasArrived(news)) return false;
        return !isRealTime || HasArrived(Versus);
    };
    // The flow is watched too, because a message can end the fight before everything has arrived.
    co_await Until([this, isComplete] { return flow != Flow::Initialize || isComplete(); }, token);
    GoOn(Flow::Initialize, Flow::SetUp);
}

Task<> FightController::SetUp(CancelToken token) {
    auto& data = Data();
    auto& stage = *data.stage;
    RecordBattleStageInitialClear();
    auto& audio = AudioCtrl::GetInstance();
    audio.StopAll();
    audio.Play(stage.data->stage_bgm, true, AudioType::BGM);

    constexpr int howToFight = 35;
    // Until the player has had this lesson he gives the commands himself; ChangeAuto also stores
    // that in the settings.
    if (!CheckTutorialLesson::DoCheck(howToFight)) {
        ChangeAuto(false);
        Tell(&IFightOverlay::SetAuto, false);
    }

    ShowProgress();
    // For the types of fight that it reaches, the weather of the world replaces that of the stage.
    const auto& worldWeather = Player().sceneryData->weatherData.Effect();
    if (WeatherTool::IsWeatherEffectToWorld(int(data.type)) && IsValid(worldWeather))
        stage.weather = StageEffectData(worldWeather);
    Tell(&IFightOverlay::SetStageEffects, stage);
    if (nowWave == 1) SetCommanderSkill();

    // SetUp runs again for every wave, so the enemies of the last one go first. The list is a
    // copy, which allows RemoveFighter to change the fighters during the loop.
    for (const auto& beaten : FightersWhere([](const Fighter& one) { return !one.IsOurs() && one.IsShownInFront(); })) {
        Tell(&IFightOverlay::HideFighter, beaten->location);
        RemoveFighter(beaten->data->location);
    }
    co_await AddFighters(token);
    // The flag tells the overlay whether someone stands in reserve, frontCount places further on.
    for (const auto& [location, fighter] : fighters)
        Tell(&IFightOverlay::ShowFighter, *fighter, GetFighter(location + Fighter::frontCount) != nullptr);
    ShowBoss();
    if (isRealTime) {
        // On side 2 the own entry is index 1 and the opponent's is 0; on side 1 it is the other
        // way round.
        const auto own = size_t(data.side == 2);
        if (auto* overlay = IFightOverlay::Current()) {
            constexpr double patience = 3;  // the other player does not wait for pictures
            const auto seen = overlay->ShowVersus(data.players[own], data.players[1 - own]);
            // Gives up after 3 seconds of unscaled time, so the pace of the fight does not stretch
            // the wait.
            co_await HoldsWithin(
                patience, [&] { return seen.IsDone(); }, &Clock::UnscaledTime);
        }
        // The wait above takes no token, so a cancellation during it is noticed here.
        token.ThrowIfCancelled();
    }
    GoOn(Flow::SetUp, Flow::ShowInfo);
}

void FightController::ShowProgress() {
    Tell(&IFightOverlay::SetProgress, nowWave, nowRound, Data().maxRound);
}

void FightController::ShowBoss() {
    const Fighter* boss = nullptr;
    if (Data().type == FightType::UnlimitedBoss)
        for (const auto& fighter : Boths())
            if (fighter->data->type == FighterType::Boss) boss = fighter.get();
    // Told even without a boss, so that a null clears what the overlay had.
    Tell(&IFightOverlay::SetBoss, boss);
}

Task<> FightController::AddFighters(CancelToken token) {
    const auto& data = Data();
    std::vector<Task<>> loads;
    const auto add = [&](const FightData::Fighters& units) {
        for (const auto& unit : units) loads.push_back(AddFighter(unit, token));
    };
    // The player's fighters stay on the field between waves and are loaded once.
    if (nowWave == 1) add(data.playerUnits);
    // Waves count from 1 and the list from 0: wave 2 takes index 1. Beyond the last wave nothing
    // is added.
    if (const auto wave = size_t(nowWave - 1); !isVersus && wave < data.waveEnemyUnits.size())
        add(data.waveEnemyUnits[wave]);
    // The models load side by side, and the step goes on when all are there.
    co_await engine::All(std::move(loads));
}

Task<> FightController::AddFighter(std::shared_ptr<FighterData> unit, CancelToken token) {
    // Valid places are 1 to twice frontCount: the front ones, then the reserve behind them.
    if (unit->location < 1 || unit->location > 2 * Fighter::frontCount) {
        Log::Error("AddFighter{}: there is no such place", unit->location);
        co_return;
    }
    Log::Info("AddFighter{}", unit->location);
    // Whoever held the place is disposed of first, so a unit that is added twice replaces itself.
    RemoveFighter(unit->location);
    const auto fighter = std::make_shared<Fighter>(unit, Data().side);
    // Entered before the model is loaded, so that GetFighter already finds it for messages that
    // come in the meantime.
    fighters.Set(unit->location, fighter);
    auto* field = IFightField::Current();
    if (!field) throw std::runtime_error("a fight has no field");
    co_await fighter->LoadModel(&field->Fighters(), token);
    co_await fighter->LoadAssets(token);
    token.ThrowIfCancelled();
}

void FightController::RemoveFighter(int location) {
    if (const auto fighter = GetFighter(location)) fighter->Dispose();
    fighters.Remove(location);
}

Task<> FightController::ShowInfo(CancelToken token) {
    if (isRealTime) {
        co_await Delay(3, token);
        Tell(&IFightOverlay::HideVersus);
    } else {
        co_await AllPagesRead(token);  // nobody sees the opening behind one
    }
    // The banner runs on while the flow moves to the next step, which awaits it at its end.
    banner = ShowBanner(token);
    co_await Delay(0.5, token);
    GoOn(Flow::ShowInfo, Flow::ShowFighters);
}

/// The teams walk in behind it.
Task<> FightController::ShowBanner(CancelToken token) {
    Tell(&IFightOverlay::DisplayCenter, true);
    co_await Delay(2.5, token);
    Tell(&IFightOverlay::DisplayCenter, false);
}

Task<> FightController::ShowFighters(CancelToken token) {
    const auto enter = [this, token](int side) {
        constexpr double gap = 0.2;
        double delay = 0;
        for (const auto& fighter : FightersWhere([side](const Fighter& one) { return one.side == side; })) {
            // The fighters of a side start 0.2 seconds apart, at 0, 0.2, 0.4 and so on, without
            // the step waiting for each.
            Appear(fighter, delay, token).Forget();
            delay += gap;
        }
    };
    enter(2);
    co_await Delay(1, token);
    // Side 1 is on the field already in later waves, so only side 2 enters.
    if (nowWave == 1) {
        enter(1);
        co_await Delay(1, token);
    }
    // In the first wave 0.5 seconds in ShowInfo and 1 + 1 here match the banner's 2.5; later waves
    // are 1 second quicker and wait for it here.
    co_await banner;
    GoOn(Flow::ShowFighters, Flow::Perform);
}

Task<> FightController::Transition(CancelToken token) {
    // WaveEnd has withdrawn the hit points' news, so this holds until those of the new wave come.
    co_await Until([this] { return flow != Flow::Transition || HasArrived(FightNews::Hp); }, token);
    GoOn(Flow::Transition, Flow::SetUp);
}

// ---- what the server says

void FightController::CombatEnd(bool won) {
    // A fight against the unlimited boss counts as won however it ends.
    isVictory = won || Data().type == FightType::UnlimitedBoss;
    flow = Flow::Result;
    TakeBackQuestion();
}

void FightController::RoundEnd(int round) {
    nowRound = round;
    flow = Flow::Perform;
}

void FightController::WaveEnd(int wave) {
    auto& data = Data();
    const auto unitsOf = [&](int number) {
        const auto index = size_t(number - 1);
        return index < data.waveEnemyUnits.size() ? data.waveEnemyUnits[index] : FightData::Fighters();
    };
    // Erased while nowWave is still the old number, and before the next units are entered, as both
    // waves may use the same places. With nowWave 1 and wave 1, index 0 is removed, nowWave
    // becomes 2, and index 1 is entered.
    for (const auto& beaten : unitsOf(nowWave)) data.fieldUnits.erase(beaten->location);
    nowWave = wave + 1;
    for (const auto& next : unitsOf(nowWave)) data.fieldUnits[next->location] = next;
    // Without this the hit points of the last wave would let Transition pass at once.
    arrived.reset(size_t(FightNews::Hp));
    flow = Flow::Transition;
}

void FightController::ActionEnd(int location) {
    // Command waits for this flag on the fighters in front; a place without a fighter is ignored.
    if (const auto fighter = GetFighter(location)) fighter->isActionEnd = true;
}

void FightController::CommandEnd(int location) {
    if (const auto fighter = GetFighter(location)) fighter->isCommandEnd = true;
}

void FightController::SetSkillCount(int location, std::array<int, 2> counts) {
    const auto fighter = GetFighter(location);
    if (!fighter) return;
    size_t next = 0;
    // The counts go to the skills in the order of their slots, not by slot number; skills after
    // the second keep what they had.
    for (auto& [slot, skill] : fighter->skills)
        if (next < counts.size()) skill.remainingCount = counts[next++];
}

void FightController::UpdateCommanderEnergy() {
    const auto* skill = OwnCommanderSkill();
    const int energy = Data().commanderEnergy;
    if (skill) Tell(&IFightOverlay::SetCommanderEnergy, energy, energy >= skill->data.Cost());
}

void FightController::UpdateBossSkill() {
    const auto boss = GetFighter(Data().nextAttackLoc);
    // Touches the display only if the next attacker is a boss; then another skill than its
    // ultimate switches the sign off.
    if (boss && boss->data->type == FighterType::Boss)
        Tell(&IFightOverlay::DisplayUlt, Data().bossNextSkill == boss->data->ultSkillId);
}

void FightController::UpdateScore() {
    Tell(&IFightOverlay::UpdateScore, Data().Score);
}

// ---- who stands where

FighterPtr FightController::GetFighter(int location) const {
    // Takes the server's place number, the key of the map, and gives null for an empty place.
    const auto* fighter = fighters.Find(location);
    return fighter ? *fighter : nullptr;
}

FighterPtr FightController::GetFighterAt(int shownLocation) const {
    // Takes the shown place, which is not the key, so all fighters are searched.
    const auto found =
        FightersWhere([shownLocation](const Fighter& fighter) { return fighter.location == shownLocation; });
    return found.empty() ? nullptr : found.front();
}

void FightController::SelectFighter(int location) {
    for (const auto& [at, fighter] : fighters) fighter->SetSelected(at == location);
}

// Returns shared pointers in a list of its own, so the fighters in it stay alive even if they are
// removed from the field.
std::vector<FighterPtr> FightController::FightersWhere(const std::function<bool(const Fighter&)>& fits) const {
    std::vector<FighterPtr> found;
    for (const auto& [location, fighter] : fighters)
        if (fits(*fighter)) found.push_back(fighter);
    return found;
}

std::vector<FighterPtr> FightController::Ours() const {
    return FightersWhere([](const Fighter& fighter) { return fighter.IsOurs() && fighter.IsShownInFront(); });
}

std::vector<FighterPtr> FightController::Boths() const {
    return FightersWhere([](const Fighter& fighter) { return fighter.IsShownInFront(); });
}

const CommanderSkill* FightController::OwnCommanderSkill() const {
    const auto& ids = Data().commanderSkillIds;
    // Side 2 uses the second id, any other side the first. The result is null until
    // SetCommanderSkill has run in the first wave, or when the id is not valid.
    const auto skill = commanderSkills.find(ids[size_t(Data().side == 2)]);
    return skill == commanderSkills.end() ? nullptr : &skill->second;
}

}  // namespace client
