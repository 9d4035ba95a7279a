/*
 * Replays the events that FightManager has queued in the fight's data. Perform takes them in order
 * and awaits Play for each, which changes the fighter, tells the overlay, and waits where the
 * player needs time to see it. State is written before it is shown, since the overlay is given the
 * fighter's own numbers. Buffer texts are the exception to the strict order: they run beside the
 * replay and are spaced out by a time kept in the fighter.
 */
#include "core/common_services.h"
#include "data/state/data_center.h"
#include "engine/scene/transform.h"
#include "engine/task/waits.h"
#include "engine/tween/tween.h"
#include "game/fight/fight_controller.h"
#include "game/fight/fight_data.h"
#include "render/spine_md.h"

// What the server has rolled, one event after the other.
namespace client {

// Plays the queue to its end, makes the fighters and the field ready for the next step, and then
// stays until flow has left Perform.
Task<> FightController::Perform(CancelToken token) {
    auto& events = Data().events;
    Log::Info("Fight Event Count: {}", events.size());
    // More may arrive meanwhile.
    for (size_t i = 0; i < events.size(); ++i) {
        // A copy, because Play may wait and new events may be appended meanwhile, which could
        // leave a reference into the queue dangling.
        const FightEvent event = events[i];
        Log::Info("Fight Event {}: {} {} of {}", i, int(event.type), event.id, event.source);
        co_await Play(event, token);
    }
    // No wait lies between the last check of the size and this line, so clearing does not drop an
    // event that arrived during the replay.
    events.clear();
    for (const auto& fighter : Boths()) fighter->isActionEnd = false;
    Tell(&IFightField::ClearMembers);
    Tell(&IFightField::ResetCameraPosition);
    NextStep();
    co_await Delay(0.5, token);
    // NextStep may not have changed flow by now, so the task holds here. Returning earlier would
    // report the step as over while it still is Perform.
    co_await Until([this] { return flow != Flow::Perform; }, token);
}

// The event is taken by value, so the coroutine keeps its own copy across its waits. Each kind
// changes one fighter, except the two handled first.
Task<> FightController::Play(FightEvent event, CancelToken token) {
    using Type = FightEventType;
    constexpr double changeSeconds = 0.5;
    // These two belong to no fighter.
    if (event.type == Type::Weather) co_return ChangeWeather(event.id);
    if (event.type == Type::UseCommanderSkill) co_return co_await UseCommanderSkill(event.id, token);

    const auto fighter = GetFighter(event.source);
    // An event for an empty place is logged and skipped, and the replay goes on with the next one.
    if (!fighter) {
        Log::Error("a fight event of kind {} is for place {}, where nobody stands", int(event.type), event.source);
        co_return;
    }
    const auto change = event.bloodRecords.find(0);
    // The first record under key 0 is the one that counts here. A missing key or an empty list
    // gives null, which matters just to the three kinds below that need a value.
    const auto* record = change == event.bloodRecords.end() || change->second.empty() ? nullptr : &change->second[0];

    switch (event.type) {
        case Type::Blood:
        case Type::Shield:
        case Type::HitShield:
            if (!record) co_return Log::Error("a fight event of kind {} says no value", int(event.type));
            // SetBlood comes first, so that ShowValues shows the new hp and IsDead judges by it.
            if (event.type == Type::Blood) {
                SetBlood(*fighter, *record);
                ShowValues(*fighter, *record);
                if (fighter->IsDead()) Dead(*fighter);
            }
            if (event.type == Type::Shield) ChangeShield(*fighter, *record);
            if (event.type == Type::HitShield) ChangeHitShield(*fighter, record->value);
            co_await Delay(changeSeconds, token);
            break;
        case Type::Immobile:
            // The same event starts and ends the state, depending on its flag, but the status text
            // appears just when it starts.
            fighter->isSkip = event.isImmobile;
            if (event.isImmobile) ShowStatus(*fighter, FightStatusType::Immobile);
            break;
        case Type::Immune:
            ShowStatus(*fighter, FightStatusType::Immune);
            break;
        case Type::Void:
            ShowStatus(*fighter, FightStatusType::Void);
            break;
        case Type::Resist:
            ShowStatus(*fighter, FightStatusType::Resist);
            break;
        case Type::Disperse:
            ShowStatus(*fighter, FightStatusType::Disperse);
            break;
        case Type::Swap:
            co_await Swap(fighter, token);
            break;
        case Type::ActivateSkill:
            co_await ActivateSkill(event, fighter, token);
            break;
        case Type::AddBuffer:
        case Type::OverlayBuffer:
        case Type::RemoveBuffer:
        case Type::TriggerBuffer:
            // Not awaited: the buffer's data changes at once, while its text may still wait its
            // turn as the next event plays.
            ChangeBuffers(fighter, event, token);
            break;
        default:
            break;  // marks that a skill's own records bring
    }
}

// ---- the entrance

Task<> FightController::Appear(FighterPtr fighter, double delay, CancelToken token) {
    // The fighter starts 50 units beside his place. With a flip sign of 1 that is to the left of
    // the field's right direction, with -1 on the opposite side.
    constexpr float outside = 50;
    auto* field = IFightField::Current();
    if (!field) co_return;
    const auto place = field->GetPosition(fighter->location);
    auto& model = *fighter->model;
    Tell(&IFightOverlay::ClearBuffers, fighter->location);
    model.GetTransform().SetPosition(place - field->Right() * outside * float(model.FlipSign()));
    model.Object().SetActive(true);
    model.PlayFightRun();
    // The model is already visible and running when the delay begins, so fighters with different
    // delays set off one after the other.
    if (delay > 0) co_await Delay(delay, token);
    co_await fighter->MoveTo(place, token);
    if (fighter->IsShownInFront())
        fighter->model->PlayFightIdle();
    else
        fighter->model->PlayIdle();
}

// ---- what changes a fighter

void FightController::SetBlood(Fighter& fighter, const BloodRecord& record) {
    // Worked out before Hp is overwritten, since afterwards IsDead could no longer tell that he
    // had fallen. A dead fighter whose record says 300 hp is revived; one whose record says 0
    // stays dead.
    const bool isRevived = fighter.IsDead() && record.hp > 0;
    fighter.fightQuality.Hp = record.hp;
    fighter.shield = record.shield;
    if (!isRevived) return;
    CloneEffect(fighter.rebirthEffect, fighter.PointOf("ROOT"));
    fighter.model->PlayFightIdle();
    Tell(&IFightOverlay::SetDead, fighter.location, false);
}

void FightController::ChangeShield(Fighter& fighter, const BloodRecord& record) {
    fighter.shield = record.value;
    // The maximum follows the last value above zero. After 500 and then 0 the overlay gets 0 of
    // 500 rather than 0 of 0.
    if (record.value > 0) fighter.maxShield = record.value;
    ShowValues(fighter, record);
}

void FightController::ChangeHitShield(Fighter& fighter, int hits) {
    // The count is kept for a fighter in the rear as well; just the display is limited to those in
    // front.
    fighter.hitShield = hits;
    if (fighter.IsShownInFront()) Tell(&IFightOverlay::SetHitShield, fighter.location, hits);
}

void FightController::ShowStatus(const Fighter& fighter, FightStatusType status) {
    if (fighter.IsShownInFront()) Tell(&IFightOverlay::ShowStatus, fighter.location, status);
}

// The floating number comes from the record, but hp and shield come from the fighter, so callers
// must update him first. Nothing is shown for one who stands behind.
void FightController::ShowValues(const Fighter& fighter, const BloodRecord& record) {
    if (!fighter.IsShownInFront()) return;
    Tell(&IFightOverlay::ShowNumber, fighter.location, record.value, record.style, record.advantage);
    Tell(&IFightOverlay::SetHp, fighter.location, fighter.fightQuality.Hp, fighter.fightQuality.MaxHp);
    Tell(&IFightOverlay::SetShield, fighter.location, fighter.shield, fighter.maxShield);
}

// isSkip is set before the animation and the overlay are touched. The icons are cleared from the
// overlay, but the fighter's own fightBuffers stay.
void FightController::Dead(Fighter& fighter) {
    fighter.isSkip = true;
    fighter.model->PlayFightDie({});
    Tell(&IFightOverlay::ClearBuffers, fighter.location);
    Tell(&IFightOverlay::SetDead, fighter.location, true);
}

// ---- the one behind takes the place of the one in front

Task<> FightController::Swap(FighterPtr front, CancelToken token) {
    const auto rear = GetFighter(Fighter::OtherRow(front->data->location));
    const auto* field = IFightField::Current();
    if (!rear || !field) co_return Log::Error("nobody stands behind {}", front->data->location);
    // Both positions are taken before anyone moves, as each fighter walks to where the other
    // stood.
    const auto frontPlace = field->GetPosition(front->location), rearPlace = field->GetPosition(rear->location);
    // A dead fighter is moved too, but without turning or running.
    const bool walks = !front->IsDead();
    if (walks) {
        front->TurnAround();
        front->model->PlayFightRun();
    }
    const auto leaving = front->MoveTo(rearPlace, token);
    rear->model->PlayFightRun();
    co_await Delay(0.25, token);
    // The rear one sets out a quarter of a second after the front one. Both moves are awaited
    // further down, so the two walks can overlap.
    const auto coming = rear->MoveTo(frontPlace, token);
    co_await leaving;
    if (walks) {
        front->TurnAround();
        front->model->PlayIdle();
    }
    co_await coming;
    rear->model->PlayFightIdle();

    // Taken before ChangeRow is called, because both maps below must be written by the old places.
    // fieldUnits has to follow the swap as well: FightManager hands out hp by its keys, and would
    // otherwise give it to the wrong fighter.
    const int location = front->data->location;
    fighters.Set(location, rear);
    fighters.Set(Fighter::OtherRow(location), front);
    auto& units = Data().fieldUnits;
    units[location] = rear->data;
    units[Fighter::OtherRow(location)] = front->data;
    front->ChangeRow();
    rear->ChangeRow();
    // Told after both have changed rows, with the new front fighter first.
    Tell(&IFightOverlay::SwapFighters, *rear, *front);
}

// ---- buffs and debuffs

void FightController::ChangeBuffers(const FighterPtr& fighter, const FightEvent& event, CancelToken token) {
    // Adding replaces an entry with the same id. The other kinds need a known buffer, and an
    // unknown id is logged and changes nothing.
    auto& buffers = fighter->fightBuffers;
    const auto known = buffers.find(event.id);
    Log::Info("Fighter{} Buffer {}: {}", fighter->data->location, event.id, int(event.type));
    if (event.type == FightEventType::AddBuffer) {
        buffers[event.id] = {FightBufferData(event.id, event.level), event.count, event.round, event.bufferType};
        ShowBuffer(fighter, event.id, true, token).Forget();
    } else if (known == buffers.end()) {
        Log::Warning("Fighter{} has no buffer {}", fighter->data->location, event.id);
    } else if (event.type == FightEventType::TriggerBuffer) {
        ShowBuffer(fighter, event.id, false, token).Forget();
    } else if (event.type == FightEventType::OverlayBuffer) {
        // Overlaying renews the count and the rounds in place and shows no text.
        known->second.count = event.count;
        known->second.round = event.round;
    } else {
        // A reference into the entry, so the icons must be taken from the overlay before the entry
        // is erased.
        const auto& look = known->second.data;
        for (size_t i = 0; i < look.Icons().size(); ++i)
            Tell(&IFightOverlay::RemoveBuffer, fighter->location, look.IconKey(i));
        buffers.erase(known);
    }
}

// Gives a fighter's texts a gap of one second. Fighter and id are passed by value because the task
// is not awaited and may outlive the event that started it.
Task<> FightController::ShowBuffer(FighterPtr fighter, std::string id, bool isNew, CancelToken token) {
    constexpr double gap = 1;
    const double wait = std::max(0.0, fighter->nextBufferTime - Clock::Time());
    // The slot is booked before waiting, so calls made together queue up. At time 10 with nothing
    // pending, the first shows at once and books until 11, the second waits 1 second and books
    // until 12, the third waits 2.
    fighter->nextBufferTime = Clock::Time() + wait + gap;
    if (wait > 0) co_await Delay(wait, token);
    // Looked up by id after the wait, since an iterator from before it might point to an erased
    // entry.
    const auto buffer = fighter->fightBuffers.find(id);
    if (buffer == fighter->fightBuffers.end()) co_return;  // gone before it could be shown
    const auto& look = buffer->second.data;
    if (!(isNew ? look.CanAddShow() : look.CanTriggerShow())) co_return;
    const auto texts = look.TextKeys();
    // Texts and icons are paired by index and the shorter list decides: three texts with two icons
    // show two.
    for (size_t i = 0; i < std::min(texts.size(), look.Icons().size()); ++i)
        Tell(&IFightOverlay::ShowBuffer, fighter->location, look.IconKey(i), texts[i]);
}

// ---- what happens to the whole field

void FightController::ChangeWeather(const std::string& id) {
    // Needs a stage, so SetStage must have run before a weather event is played.
    auto& stage = *Data().stage;
    stage.weather = StageEffectData(id);
    Tell(&IFightOverlay::SetStageEffects, stage);
}

Task<> FightController::UseCommanderSkill(std::string id, CancelToken token) {
    constexpr double cutInSeconds = 2;
    const auto skill = commanderSkills.find(id);
    // An unknown skill is logged and returns at once, without the two seconds that the picture
    // gets.
    if (skill == commanderSkills.end()) co_return Log::Error("nobody here has the commander's skill {}", id);
    Tell(&IFightOverlay::ShowCommanderSkill, skill->second.data.SkinName());
    co_await Delay(cutInSeconds, token);
}

}  // namespace client
