/*
 * Collects what the player's fighters shall do in a round, sends it, and waits until the actions
 * are over. RoundStart opens the step, and Command runs it: it repairs old orders, waits for the
 * player, a timeout or auto play, and then tells the server. Meanwhile CheckAction handles taps:
 * the first opens a fighter's menu, the next one picks a target and closes it. nowFighter and
 * optionalTargets hold the state of that menu. Places come in two numberings: data->location is
 * used for lookups and for the server, while location is the shown place that the overlay and the
 * target maps use.
 */
#include "core/common_services.h"
#include "core/settings/player_setting.h"
#include "data/state/data_center.h"
#include "engine/base/clock.h"
#include "engine/task/waits.h"
#include "game/fight/fight_controller.h"
#include "game/fight/fight_data.h"
#include "net/mud_server_mgr.h"

// The time in which the player says what his fighters do.
namespace client {

void FightController::RoundStart(int round) {
    nowRound = round;
    // Clearing isTimeout lets Fight work again, as it acts once per round.
    isTimeout = hasUsedCommanderSkill = false;
    // With auto play there is nothing to choose, so the countdown is left out, except in real
    // time, where it runs regardless.
    if (const int countdown = Data().countdown; countdown > 0 && (!isAutoPlay || isRealTime))
        Tell(&IFightOverlay::StartCountdown, countdown, nullptr);
    Tell(&IFightOverlay::SelectCommanderSkill, false);
    flow = Flow::Command;
}

Task<> FightController::Command(CancelToken token) {
    const auto isOver = [this] { return flow != Flow::Command; };
    ShowProgress();
    ResetCommands();
    if (!isAutoPlay) {
        ActiveSources(true);
        // The wait also ends when another message moves the flow on; isOver then skips the sending
        // below.
        co_await Until([this, isOver] { return isAutoPlay || isTimeout || isOver(); }, token);
    }
    if (isRealTime) Tell(&IFightOverlay::MarkCountdown);
    if (nowFighter && !isOver()) {
        // A menu that is still open gets a target chosen for it, so that the fighter's order is
        // complete before it is sent.
        AutoSetTarget();
        co_await Delay(0.5, token);  // the choice is seen
    }
    if (nowFighter) CancelFighter();
    ActiveSources(false);
    if (!isOver()) {
        if (isAutoPlay)
            NextStep();
        else
            SendCommands();
        const auto isResolved = [](const FighterPtr& fighter) { return fighter->isActionEnd || fighter->isSkip; };
        // Fighters of both sides count: the step is done when everyone in front has acted or is
        // skipping, whereas one ended action is enough to show that the server has answered.
        const auto isDone = [this, isOver, isResolved] { return isOver() || std::ranges::all_of(Boths(), isResolved); };
        const auto isHeard = [this, isDone] { return isDone() || std::ranges::any_of(Boths(), &Fighter::isActionEnd); };
        while (!isHeard()) {
            const bool wasAuto = isAutoPlay;
            const double late = Clock::UnscaledTime() + 1;  // until then the answer may be on its way
            // Only a changed auto mode asks again, and not within the first second. If orders go
            // out at 10.0 and auto play is switched on at 10.4, NextStep follows after 11.0 unless
            // an action has ended by then. Switching it off merely starts the loop anew with the
            // new mode.
            const auto isAskedAnew = [=, this] { return isAutoPlay != wasAuto && Clock::UnscaledTime() > late; };
            co_await Until([=] { return isHeard() || isAskedAnew(); }, token);
            if (!isHeard() && isAutoPlay) NextStep();  // the server has refused the commands, or they were lost
        }
        co_await Until(isDone, token);
    }
    Tell(&IFightOverlay::StopCountdown);
    GoOn(Flow::Command, Flow::Perform);
}

void FightController::ActiveSources(bool active) {
    for (const auto& fighter : Ours())
        Tell(&IFightOverlay::ActiveSource, fighter->location, active && !fighter->isSkip);
    Tell(&IFightOverlay::DisplayBottom, active);
}

void FightController::ResetCommands() {
    for (const auto& fighter : Ours()) {
        const int location = fighter->data->location;
        Log::Info("[ResetCommands] Fighter{} - Default Command: {}, Default Target: {}", location, fighter->command,
                  fighter->target);
        fighter->isCommandEnd = false;
        // Orders carry over from the last round, so they are kept where they still work and
        // replaced only where the skill is used up or the target is gone.
        const auto isUsable = [](const auto& slot) { return slot.second.remainingCount > 0; };
        const auto usable = std::ranges::find_if(fighter->skills, isUsable);
        const auto* current = fighter->CurrentSkill();
        if (usable == fighter->skills.end()) {
            // With no use left in any slot the fighter skips, and below it targets its own place.
            fighter->command = 0;
            fighter->isSkip = true;
        } else if (!current || current->remainingCount <= 0) {
            fighter->command = usable->first;
        }
        if (fighter->isSkip) {
            Log::Info("[ResetCommands] Fighter{} - Skip", location);
            fighter->target = location;
            continue;
        }
        Tell(&IFightOverlay::SetCommand, *fighter);
        const auto targets = GetTargets(*fighter, fighter->CurrentSkill()->data.Target());
        // The stored target is in the server's numbering, so the fighter is looked up first and
        // its shown place is compared with the keys of the map.
        if (const auto target = GetFighter(fighter->target); target && targets.contains(target->location)) continue;
        fighter->target = targets.empty() ? 0 : GetFighterAt(targets.begin()->first)->data->location;
        Log::Info("[ResetCommands] Fighter{} - Reset Target: {}", location, fighter->target);
    }
}

// Maps the shown places of possible targets to a rating for the overlay: 3 for the fighter's own
// side, otherwise the damage bonus, with negative ones raised to 0. The dead are left out. As the
// map is sorted, its first entry is the lowest place, which the automatic choices use.
std::map<int, int> FightController::GetTargets(const Fighter& fighter, SkillTarget kind) const {
    const auto isMeant = [&](const Fighter& one) {
        const bool isSelf = &one == &fighter;
        switch (kind) {
            using enum SkillTarget;
            case EnemyOne:
            case EnemyRandomOne:
            case EnemyGroup:
            case EnemyAll:
                return !one.IsOurs();
            case OurOtherOne:
            case OurOther:
                return one.IsOurs() && !isSelf;
            case OurOne:
            case OurAll:
                return one.IsOurs();
            case Self:
            case OurGroup:
                return isSelf;
            case Other:
                return !isSelf;
            case All:
                return true;
            default:
                return false;
        }
    };
    constexpr int friendly = 3;
    const auto* skill = fighter.CurrentSkill();
    const auto element = ElementType(skill ? skill->data.Element() : 0);
    std::map<int, int> targets;
    for (const auto& one : Boths()) {
        if (one->IsDead() || !isMeant(*one)) continue;
        const int bonus = one->data->GetDamageBonus(element, fighter.data->Strategy());
        targets[one->location] = one->IsOurs() ? friendly : std::max(0, bonus);
    }
    return targets;
}

// ---- the menu of a fighter

void FightController::CheckAction(int location) {
    const auto fighter = GetFighter(location);
    if (!fighter || flow != Flow::Command || isAutoPlay || isTimeout) return;
    // The same tap means two things: with an open menu it picks a target, without one it opens the
    // menu of an own fighter in front.
    if (nowFighter)
        SetTarget(*fighter);
    else if (fighter->IsOurs() && fighter->IsShownInFront() && !fighter->isSkip)
        AssignFighter(fighter);
}

void FightController::AssignFighter(const FighterPtr& fighter) {
    constexpr std::array firstAngles{60.0f, 30.0f, 0.0f};  // so that the menu stays in the picture
    nowFighter = fighter;
    SelectFighter(fighter->data->location);
    // Shown places 1, 2 and 3 give 60, 30 and 0 degrees; another place would make at() throw.
    Tell(&IFightOverlay::OpenCommands, *fighter, firstAngles.at(size_t(fighter->location - 1)));
    // Choosing the current command again fills optionalTargets; nowFighter must be set before, or
    // SetCommand returns without effect.
    SetCommand(fighter->command);
}

void FightController::CancelFighter() {
    if (const auto fighter = std::exchange(nowFighter, nullptr)) Tell(&IFightOverlay::CloseCommands, *fighter);
    SelectFighter(0);
    optionalTargets.clear();
}

void FightController::SetCommand(int command) {
    // Besides the swap, only slots that the fighter has are accepted.
    if (!nowFighter || (command != swapCommand && !nowFighter->skills.contains(command))) return;
    nowFighter->command = command;
    const auto* skill = nowFighter->CurrentSkill();
    // A command without a skill can only be aimed at the fighter itself.
    optionalTargets = GetTargets(*nowFighter, skill ? skill->data.Target() : SkillTarget::Self);
    Tell(&IFightOverlay::SetCommand, *nowFighter);
    Tell(&IFightOverlay::ShowTargets, optionalTargets);
}

void FightController::SetTarget(const Fighter& fighter) {
    // A tap on a place that can't be aimed at is ignored, and the menu stays open.
    if (!optionalTargets.contains(fighter.location)) return;
    nowFighter->target = fighter.data->location;
    Tell(&IFightOverlay::ConfirmTarget, fighter.location);
    CancelFighter();
}

void FightController::AutoSetTarget() {
    // Takes the lowest shown place, even if the fighter had another valid target before; without
    // candidates the menu just closes.
    const auto fighter = optionalTargets.empty() ? nullptr : GetFighterAt(optionalTargets.begin()->first);
    if (fighter)
        SetTarget(*fighter);
    else
        CancelFighter();
}

void FightController::ChangeAuto(bool isOn) {
    isAutoPlay = isOn;
    PlayerSetting::Fight::IsAutoPlay.Set(isOn);
    Log::Info("Auto Play: {}", isOn);
}

// ---- the commander

void FightController::SetCommanderSkill() {
    for (const auto& id : Data().commanderSkillIds)
        if (IsValid(id)) commanderSkills.try_emplace(id, id);
    Tell(&IFightOverlay::SetCommanderSkill, OwnCommanderSkill());
    UpdateCommanderEnergy();
}

void FightController::SwitchCommanderCommand() {
    // This only toggles the choice; it can be taken back until Fight sends it.
    hasUsedCommanderSkill = !hasUsedCommanderSkill;
    Tell(&IFightOverlay::SelectCommanderSkill, hasUsedCommanderSkill);
}

// ---- what the server is told

void FightController::Fight() {
    // Setting the flag ends the wait in Command, which then sends the fighters' orders; further
    // calls in the same round do nothing.
    if (std::exchange(isTimeout, true)) return;
    if (hasUsedCommanderSkill) CommonServices::ServerManager().SFightCmd.SendData(commanderCommand, 0, 0);
}

void FightController::SendCommands() {
    for (const auto& fighter : Ours()) {
        // The dead send nothing, but skipping fighters do, with themselves as the target.
        if (fighter->IsDead()) continue;
        const int location = fighter->data->location;
        Log::Info("[Command] Fighter{} - Command: {}, Source:{}, Target: {}", location, fighter->command, location,
                  fighter->target);
        CommonServices::ServerManager().SFightCmd.SendData(fighter->command, location, fighter->target);
    }
}

void FightController::NextStep() {
    enum { Shown = 1, Auto = 2 };
    CommonServices::ServerManager().SFightDemo.SendData(isAutoPlay ? Auto : Shown);
}

}  // namespace client
