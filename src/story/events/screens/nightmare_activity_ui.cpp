/*
 * Runs the page of a boss activity with a normal and a hard stage. ShowActivity looks up the
 * definition, and what is drawn afterwards comes from that and from the state that State() fetches
 * anew at each call, so nothing of the server's answer is kept here. Purchases and sweeps both go
 * through Spend, whose pending request greys the buttons until ShowChallenge draws them again. The
 * ways to the boss first pass IsBlocked, which can offer a purchase and then repeat the
 * interrupted step.
 */
#include "story/events/screens/nightmare_activity_ui.h"

#include "app/config.h"
#include "core/control_bindings.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "meta/inventory/screens/link_info_use_page.h"
#include "net/mud_client_mgr.h"
#include "router/system_ui_manager.h"
#include "story/events/screens/event_quests.h"
#include "story/events/screens/nightmare_story.h"
#include "story/events/screens/stage_ui_entry_guard.h"
#include "story/quests/widgets/challenge_acc_item.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"
#include "world/bosses/event_boss_stage_cinematic.h"

namespace client {

REGISTER(NightMareActivityUI)

void NightMareActivityUI::InitOnceEvents() {
    subscriptions.Listen<&NightMareActivityUI::Refresh>(NotifyKey::RefreshNightmareStageActivity);
    story->Bind();
    spending.changed = [this] { ShowChallenge(); };
    // A switch turns one toggle off and the other on. Only the one turned on redraws, so that the
    // page isn't drawn for the toggle that was left.
    for (const auto& level : {normalLevelToggle, hardLevelToggle})
        Extensions::On(*level, [this](bool isOn) {
            if (isOn) ShowChallenge();
        });
    Extensions::On(*buyChallengeButton, [this] {
        NightmareStageActivityPurchasePopup::Show(Activity().activityId, StageUIEntryGuardSource::ActivityGoto,
                                                  ToBuyTry());
    });
    Extensions::On(*gotoNpcButton, [this] { GoToNightmareStage(); });
    Extensions::On(*sweepButton, [this] { ShowSweepCount(); });
}

void NightMareActivityUI::ShowActivity() {
    definition = NightmareStageActivityDefinition::TryGet(Activity().activityId);
    const auto* state = State();
    // The page opens on the hard stage only if that one is already won: index 1 is the hard
    // toggle, index 0 the normal one, which also serves while the state is unknown.
    Extensions::SetOnly({normalLevelToggle, hardLevelToggle}, state && state->HasCleared(true) ? 1 : 0);
    if (definition) Track(story->Show(*definition), "噩夢關卡說明");
    if (!state) Log::Error("[NightMareActivityUI] 挑戰資訊尚未就緒：activityId={}", Activity().activityId);
    Refresh();
}

const NightmareStageActivityData::EventState* NightMareActivityUI::State() const {
    // Null stands for two cases, an activity without a definition and a state that isn't ready, so
    // callers need just one test. A non-null result also proves that definition is set.
    return definition ? Player().nightmareStageActivityData->TryGetReadyState(definition->EventId) : nullptr;
}

bool NightMareActivityUI::IsHardSelected() const {
    return hardLevelToggle->IsOn();
}

void NightMareActivityUI::Refresh() {
    if (!IsOpen()) return;
    // Comes before the test of definition, so that the buttons are greyed even for an activity
    // that has none.
    ShowChallenge();
    if (!definition) return;
    const auto quests = EventQuests(definition->QuestGroupId);
    Track(ShowEventRewards(questItems, *activityQuestScrollbar, quests, HighestCount(quests)), "噩夢關卡任務列表");
}

void NightMareActivityUI::ShowChallenge() {
    const auto* state = State();
    const bool isUnlocked = state && state->IsHardUnlocked();
    // Must come before IsHardSelected is read below. Otherwise a locked hard stage could stay
    // selected and decide whether the fight or the sweep button is shown.
    if (!isUnlocked) Extensions::SetOnly({normalLevelToggle, hardLevelToggle}, 0);
    normalLevelToggle->SetInteractable(state != nullptr);
    hardLevelToggle->SetInteractable(isUnlocked);
    hardLevelText->SetActive(isUnlocked);
    hardLevelLock->SetActive(!isUnlocked);

    // canSpend is false for a null state, and the sweep button relies on this: its && stops before
    // state->CanSweep() is reached.
    const bool isCleared = state && state->HasCleared(IsHardSelected()), canSpend = state && !spending.IsPending();
    challengeCountText->SetText(state ? Text("NM00009", state->RemainingChallengeCount, state->TodayMaxChallengeCount)
                                      : "");
    buyChallengeButton->SetInteractable(canSpend);
    challengeButtonGroup->SetActive(!isCleared);
    gotoNpcButton->SetInteractable(canSpend);
    sweepButtonGroup->SetActive(isCleared);
    sweepButton->SetInteractable(canSpend && state->CanSweep());
}

// ---- the hard stage is locked

void NightMareActivityUI::OnLockedHardClick() {
    const auto* state = State();
    if (!state || state->IsHardUnlocked()) return;
    // Ends a shake that still runs, so that the lock is back at its resting place before that
    // place is read. A second click in mid-shake would otherwise take a shifted position as the
    // centre, and the lock would wander.
    shake.Complete();
    auto& lock = hardLevelLock->Rect();
    shake = Tween::Sequence(this).SetUnscaled();
    // The three targets are worked out now, before the lock moves, so each is relative to the same
    // place. A lock at x = 100 goes to 110, then 90, then back to 100, in 0.2 seconds altogether.
    for (const auto& [aside, seconds] : {std::pair(10.f, 0.05f), {-10.f, 0.1f}, {0.f, 0.05f}})
        shake.Append(
            TweenAnchoredPosition(lock, lock.AnchoredPosition() + glm::vec2(aside, 0), seconds).SetEase(Ease::Linear));
}

// ---- what costs coins or tries

/// Its buttons are grey until the server has answered, or will not answer any more.
void NightMareActivityUI::Spend(const Question& ask) {
    // Only a packet with the same event id and this command counts as the answer. News of another
    // event, or another command for this one, leaves the request pending.
    const auto isAbout = [](const std::string& id, const DataPacket::CEvent& packet) {
        constexpr int activityInfo = 1;
        return packet.eventId == id && packet.cmd == activityInfo;
    };
    // The definition is read without a test, so callers may come here only when it is set.
    spending.Pay("nightmare stage", ask, {CommonServices::ClientManager().CEvent, isAbout, definition->EventId})
        .Forget();
}

// Buys nothing itself, but returns the step for a dialog to run on consent. That may be much
// later, so the page is held by a Ref and tested again when the step runs, and once more before
// next. With an empty next, the purchase is all that happens.
std::function<void()> NightMareActivityUI::ToBuyTry(std::function<void()> next) {
    const Ref<NightMareActivityUI> page(this);
    const auto goOn = [page, next] {
        if (next && page && page->IsOpen()) next();
    };
    return [page, goOn] {
        if (!page) return;
        const auto buy = [](const std::string& eventId) {
            Player().nightmareStageActivityData->BuyChallengeCount(eventId);
        };
        page->Spend({buy, page->definition->EventId});
        // What was to follow isn't run here but handed to the activity data along with the event
        // id, since at this point the purchase has only been asked for.
        Player().nightmareStageActivityData->AfterPurchase(page->definition->EventId, goOn);
    };
}

void NightMareActivityUI::ShowSweepCount() {
    const auto* state = State();
    // The button may show an older state than the one just read. If a sweep is no longer possible,
    // the page is redrawn instead of asking for a count.
    if (!state || !state->HasCleared(IsHardSelected()) || !state->CanSweep()) return ShowChallenge();
    const auto sweep = [page = Ref<NightMareActivityUI>(this)](int count) {
        if (!page || !page->IsOpen()) return;
        const auto* now = page->State();  // a new day may have begun while he was asked
        // The chosen count is checked against the present state, not the one the dialog was opened
        // with. If he picks 3 and the state by now refuses 3, nothing is sent and the page is
        // redrawn.
        if (!now || !now->CanSweep(count)) return page->ShowChallenge();
        const auto sweep = [](const std::string& eventId, int count) {
            Player().nightmareStageActivityData->Sweep(eventId, count);
        };
        page->Spend({sweep, page->definition->EventId, count});
    };
    UI().Show(UIType::LinkInfoUsePage, LinkInfoUsePageData{.title = Text("NM00017"),
                                                           .contentTextId = "NM00018",
                                                           .amount = state->RemainingChallengeCount,
                                                           .confirmCount = sweep})
        .Forget();
}

// ---- the way to the boss

void NightMareActivityUI::GoToNightmareStage() {
    const auto& scene = CommonServices::curSceneName();
    const bool isInPlaza = scene != Config::SceneName::Main && !Config::SceneName::IsAway(scene);
    // Only the normal stage is reached by travelling, and only from the plaza. With the hard stage
    // selected, or from the main scene or one that counts as away, the stage is opened directly.
    isInPlaza && !IsHardSelected() ? TravelToBoss() : EnterStage(IsHardSelected());
}

void NightMareActivityUI::EnterStage(bool isHard) {
    const auto* state = State();
    const auto stageId = definition->GetStageId(isHard);
    // A stage that is already won is refused too, since it is swept and not fought again.
    if (!state || state->HasCleared(isHard) || (isHard && !state->IsHardUnlocked()))
        return Log::Error("[NightMareActivityUI] 所選關卡目前不可挑戰：stageId={}", stageId);
    auto* router = SystemUiManager::Instance();
    // The retry enters this method from the top, so that the state is checked afresh after a
    // purchase. It keeps the isHard of the first click, even if the toggles were switched
    // meanwhile.
    if (!IsBlocked(stageId, [this, isHard] { EnterStage(isHard); }) && router)
        router->OpenNightmareWorldBossStage(stageId);
}

/// He stands in the plaza, where he opens his normal stage.
void NightMareActivityUI::TravelToBoss() {
    using enum SystemUiManager::SgotoTransitionTarget;
    auto* router = SystemUiManager::Instance();
    if (IsBlocked(definition->StageId, [this] { TravelToBoss(); }) || !router) return;
    // The npc id is copied into the callback, which therefore needs nothing of this page when it
    // closes the normal screens.
    router->StartSgotoTransition(definition->NpcId, StageUI, [npcId = definition->NpcId] {
        EventBossStageCinematic::RegisterPendingLoadedStageUIContext(npcId);
        UI().CloseNormalAll();
    });
}

/// The player may buy the try that he lacks, and goes on from there.
bool NightMareActivityUI::IsBlocked(const std::string& stageId, std::function<void()> next) {
    // True means that the caller must stop. next then runs only by way of a purchase; while the
    // state isn't ready no purchase is offered, and next is dropped.
    return StageUIEntryGuard::TryBlockStageUI(stageId, StageUIEntryGuardSource::ActivityGoto,
                                              ToBuyTry(std::move(next)));
}

}  // namespace client
