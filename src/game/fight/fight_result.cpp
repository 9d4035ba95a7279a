/*
 * Shows how a fight ended and takes the player to where he goes next. ShowResult waits for the
 * reward and picks a page by its kind; the buttons, the countdowns and the back key then lead to
 * Leave, Choose or one of the direct ways out. These stop the fight first and end in
 * ReturnToScreen, ReturnToMap or ReturnToWorld, where the first two fall back on the world when
 * their screen is not there. Packets about unlocked stages may come before or after the page is
 * up, and hasNext and nextStageId carry them to both the buttons and the ways out.
 */
#include <algorithm>

#include "app/config.h"
#include "core/common_services.h"
#include "data/state/data_center.h"
#include "engine/task/waits.h"
#include "game/fight/fight_controller.h"
#include "game/fight/fight_data.h"
#include "game/fight/screens/fight_result_info.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "world/maps/scene_data_manager.h"

// How a fight ends, and where the player goes then.
namespace client {

namespace {

/// The hub takes the place of a scene that cannot be had.
Task<> LoadWorld(std::string scene) {
    // Handed to the loader to be run before the scene is loaded, so the old screens are not closed
    // by this function itself.
    const auto closeScreens = [] {
        UI().CloseMainHubUIs();
        UI().CloseNormalAll();
    };
    const auto load = [closeScreens](const std::string& name) {
        return SceneDataManager::LoadSceneBehindExistingTransition(
            {.sceneName = name, .beforeLoadScene = closeScreens, .waitBasic3DReady = true});
    };
    try {
        co_return co_await load(scene);
    } catch (const OperationCancelled&) {
        throw;  // the player is on his way elsewhere
    } catch (const std::exception& error) {
        Log::Error("[FightController] {}", error.what());
    }
    // Stands after the try block because C++ forbids co_await inside a catch handler. If the hub
    // itself was what failed, it is not tried again, and a failure of this second load goes to the
    // caller.
    if (scene != Config::SceneName::Main) co_await load(Config::SceneName::Main);
}

}  // namespace

// ---- the result

Task<> FightController::ShowResult(CancelToken token) {
    constexpr int choosingSeconds = 10;
    co_await Delay(1, token);
    // A versus fight does not wait for a reward. Without one, the switch below treats it as a
    // stage result.
    co_await Until([this] { return HasArrived(FightNews::Reward) || isVersus; }, token);

    const auto& data = Data();
    // What stands there may be the kind of an earlier fight.
    switch (HasArrived(FightNews::Reward) ? data.uiType : FightData::StageResult) {
        case FightData::StageResult:
            co_await ShowStageResult(token);
            break;
        case FightData::BuffChoice:
            // Set before the countdown starts, because Choose does nothing unless a choice is
            // pending.
            isChoosing = true;
            if (auto* overlay = IFightOverlay::Current()) {
                overlay->Result().SetPage(isVictory, {});
                if (data.stage) overlay->Result().SetMissions(*data.stage);
                overlay->Result().ShowBuffers(data.stageRewards);
                overlay->StartCountdown(choosingSeconds, [this] { Choose(); });
            }
            break;
        case FightData::IslandResult:
            UI().Show(UIType::FightIslandUIResult).Forget();
            break;
        default:
            Log::Error("a fight ended with a result of kind {}", data.uiType);
            Quit();
    }
    // Counts from when the page is done, which for a won stage is after its last reward. During a
    // buff choice these 3 seconds end before the 10 of the countdown, so flow can be End while he
    // still chooses; GoBack therefore accepts both.
    co_await Delay(3, token);
    GoOn(Flow::Result, Flow::End);
}

Task<> FightController::ShowStageResult(CancelToken token) {
    constexpr int seconds = 5;
    constexpr double rewardGap = 0.2;
    const auto& data = Data();
    auto* overlay = IFightOverlay::Current();
    if (!overlay) co_return;
    const bool isBoss = data.type == FightType::UnlimitedBoss;
    // Refreshed before the page is built, since the button for another try depends on it.
    if (isBoss) canAgain = HasTriesLeft();

    const Ref<FightResultInfo> result = &overlay->Result();
    // In a stage battle a defeat offers another try even when canAgain is false; after a victory
    // canAgain must be true.
    result->SetPage(isVictory, {.backText = data.type == FightType::Island ? "melee_back" : "410038",
                                .map = hasMap,
                                .again = IsStageBattle() && (canAgain || !isVictory),
                                .next = IsStageBattle() && hasNext,
                                .startsNext = StartsNext()});
    if (data.stage) result->SetMissions(*data.stage);
    if (isBoss) result->SetScore(Player().worldBossScore, data.Score);
    // Runs while the rewards are still appearing: ten of them at 0.2 seconds take 2 of the 5
    // seconds.
    overlay->StartCountdown(seconds, [this] { Quit(); });
    if (!isVictory) co_return;

    std::vector<Item> rewards, shown;
    for (const auto* some : {&data.firstRewards, &data.repeatRewards, &data.missionRewards})
        rewards.insert(rewards.end(), some->begin(), some->end());
    // Sorted by item id. The sort is stable, so equal ids stay in the order first, repeat,
    // mission, and they are not merged into one entry.
    std::ranges::stable_sort(rewards, {}, [](const Item& item) { return item.data.Id(); });
    if (rewards.empty()) result->SetNoRewards();
    // The page is given the whole list so far at each step, one item longer than before.
    for (const auto& reward : rewards) {
        co_await Delay(rewardGap, token);
        shown.push_back(reward);
        result->SetRewards(shown);
    }
}

// ---- what the server unlocks meanwhile

void FightController::RecordBattleStageInitialClear() {
    // Has to run before the stage is marked clear, because UpdateCurrentEpisodeClear relies on how
    // it stood before the fight.
    if (!wasBattleStageClearBeforeFight) wasBattleStageClearBeforeFight = Data().stage->clear;
}

void FightController::UpdateNextButton(const DataPacket::CEpisodeUnlock& packet) {
    // Kept even when the stage is the last of its episode and hasNext stays false: ReturnToMap
    // uses this id to decide whether to announce the finished episode.
    Data().nextStageId = packet.stageId;
    if (!Data().stage || Data().stage->isLast) return;
    hasNext = true;
    // The page may be up already, so the button is added to it. If the packet came first,
    // ShowStageResult reads hasNext instead.
    if (auto* overlay = IFightOverlay::Current(); overlay && IsStageBattle()) overlay->Result().ShowNext(StartsNext());
}

void FightController::UpdateCurrentEpisodeClear(const DataPacket::CEpisodeClear& packet) {
    const auto& [type, stage] = std::tie(Data().type, Data().stage);
    const bool isAdventure = type == FightType::AdventureEasy || type == FightType::AdventureHard;
    // Goes on just for an adventure stage that was not clear before this fight, so repeating a
    // finished one does not count.
    if (!isAdventure || wasBattleStageClearBeforeFight != false) return;
    // Type, episode and stage must match the current fight, and the stage must be its episode's
    // last. With |= a later packet that doesn't match can't undo a match.
    hasCurrentEpisodeLastStageClearPacket |= packet.epType == int(type) && packet.epId == stage->EpisodeId() &&
                                             packet.stageId == stage->data.Id() && stage->isLast;
}

// ---- the ways out

bool FightController::StartsNext() const {
    return hasNext && Player().isAutoEnterBattle;
}

void FightController::BackToSquare() {
    Stop();
    ReturnToWorld();
}

void FightController::BackToMap() {
    Stop();
    ReturnToMap();
}

void FightController::Again() {
    Stop();
    ReturnToScreen(false);
}

void FightController::Next() {
    Stop();
    // Set before returning to the screen, so that it is in place when CheckBattle is called there.
    Data().isNext = true;
    ReturnToScreen(StartsNext());
}

void FightController::Choose() {
    enum { ChooseBuff = 4 };
    // The button, the countdown and the back key can all lead here. The exchange lets the first
    // through and stops the others, so one choice is sent.
    if (!std::exchange(isChoosing, false)) return;
    if (auto* overlay = IFightOverlay::Current())
        CommonServices::ServerManager().SMelee.SendData(ChooseBuff, overlay->Result().SelectedBuff());
    BackToSquare();
}

void FightController::CheckQuit() {
    // While a question is still open, no second one is asked.
    if (quitQuestion.IsDone()) GiveUpIfSure().Forget();
}

Task<> FightController::GiveUpIfSure() {
    // Taken before asking, because the fight may be over by the time he answers. His yes then
    // belongs to a fight that is gone and must not send a halt.
    const auto asked = Token();
    quitQuestion = AskConfirm({.title = Text("quit_battle_001"), .content = Text("quit_battle_002")});
    if (!co_await quitQuestion || asked.IsCancelled()) co_return;
    CommonServices::ServerManager().SInput.SendData("halt");
    Leave(false);
}

/// Once the fight has ended there is nothing to give up.
void FightController::TakeBackQuestion() {
    if (!quitQuestion.IsDone()) UI().Close(UIType::ConfirmMessage);
}

/// Of those who fight and of what he has won, which he may be reading.
void FightController::CloseDetails() {
    if (auto* screens = UIManager::Instance())
        for (const auto type : {UIType::BeastDetailUI, UIType::LinkInfoPage}) screens->Close(type);
}

void FightController::GoBack() {
    // Before the result the player is asked whether he gives up. Afterwards a pending buff choice
    // is sent, and otherwise he simply leaves.
    if (flow != Flow::Result && flow != Flow::End) return CheckQuit();
    if (HasArrived(FightNews::Reward) && Data().uiType == FightData::BuffChoice) return Choose();  // once he sees it
    Leave(false);
}

void FightController::Leave(bool mayEnterNext) {
    Stop();
    const auto type = Data().type;
    // Decided once here, as it both keeps him from the map and tells the screen to begin the next
    // fight.
    const bool startsNext = mayEnterNext && StartsNext();
    const bool isWorldBoss = type == FightType::UnlimitedBoss || type == FightType::SharedBoss;
    const bool isTower = type == FightType::Tower;
    if (IsStageBattle() && isWorldBoss) return ReturnToWorld();
    // Having a map wins unless the next fight starts by itself or this is a stage battle in the
    // tower. An adventure with a map and a next stage goes to the map, but with automatic entry on
    // it goes to the screen, where CheckBattle follows.
    if (hasMap && !startsNext && !(IsStageBattle() && isTower)) return ReturnToMap();
    // Returning to the screen makes sense just for a stage battle with something left to do there:
    // the tower, another try or a next stage.
    if (!IsStageBattle() || !(isTower || canAgain || hasNext)) return ReturnToWorld();
    Data().isNext = hasNext;
    ReturnToScreen(startsNext);
}

/// To the one from which he went into the fight. The world is for those who came from none.
void FightController::ReturnToScreen(bool startsNext) {
    // Back does the closing as part of this condition, and None as its answer means there was no
    // screen to return to.
    if (!IsStageBattle() || UI().Back(UI().GetUI(UIType::FightUI)) == UIType::None) return ReturnToWorld();
    if (!startsNext) return;
    if (auto* screen = IStageScreen::Current())
        screen->CheckBattle();
    else
        Log::Error("[FightController] 找不到返回後的 StageUI，無法自動進下一場 type:{}", int(Data().type));
}

void FightController::ReturnToMap() {
    // This check also lets the loop below end: it closes screens from the top until the map is
    // reached, so the map must be among them.
    if (!UI().GetUI(UIType::BigMapUI)) return ReturnToWorld();
    const auto& data = Data();
    Tell(&IStageMap::PrepareStageUiCloseForBattleReturn);
    while (UI().TopNormalUI()->type != UIType::BigMapUI) UI().TopNormalUI()->Close();
    UI().Display(UIType::BigMapUI);
    // Announces a finished episode, so there must be no next stage within it, and the reward must
    // have come.
    if (hasNext || !data.stage || !HasArrived(FightNews::Reward)) return;
    // Either sign is enough: a victory with the matching clear packet, or an unlocked stage that
    // is not yet clear.
    const auto next = Player().GetStage(data.nextStageId);
    if ((isVictory && hasCurrentEpisodeLastStageClearPacket) || (next && !next->clear))
        UI().Show(UIType::MissionCompleted, Text(data.stage->attachedEpisode->episode_name)).Forget();
}

void FightController::ReturnToWorld() {
    if (!IsOn()) return;  // on the way already
    CommonServices::mainSceneState() = MainSceneState::WaitToMainScene;

    // Without a scene from which he entered, he goes to the hub.
    const std::string scene = entry.empty() ? Config::SceneName::Main : entry;
    CommonServices::curSceneName() = scene;  // the server may ask before it loads
    // Captures the name by value, since the transition calls it later, when this function may have
    // returned.
    const auto load = [scene] { return LoadWorld(scene); };
    UI().PlaySceneTransition({.event = load, .showLoadingPicture = true, .enter = {0.2f}, .exit = {0.4f}}).Forget();
}

}  // namespace client
