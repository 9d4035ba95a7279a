/*
 * Plays one skill from the server's event to the moment when the fight may go on. ActivateSkill
 * gathers attacker, targets and looks in a shared Activation, starts Strike or Cast beside itself,
 * and waits for isOver. Both go through the rounds from 1, which are also the keys of
 * bloodRecords. A blow calls Hit directly, a shot calls it through Shoot after its flight. Hit
 * applies the records and starts a React for each loss of blood, whose isHit holds back that
 * fighter's own next attack.
 */
#include "core/audio_ctrl.h"
#include "engine/anim/skeleton.h"
#include "engine/scene/transform.h"
#include "engine/task/waits.h"
#include "engine/tween/tween.h"
#include "game/fight/fight_controller.h"
#include "render/spine_md.h"

// How a skill looks: who runs where, what flies, and what each hit does.
namespace client {

/// One use of a skill. It counts as over before the attacker has come to rest when he flinches.
struct FightController::Activation {
    Activation(FighterPtr by, FightEvent as) : attacker(std::move(by)), event(std::move(as)) {}

    const FighterPtr attacker;
    const FightEvent event;
    SkillData skill;
    Fighter::SkillLooks looks;
    std::vector<FighterPtr> targets;
    int rounds = 0;  ///< of hits; 0 when it hits nothing
    bool isAgainstOwn = false;
    bool isOver = false;
};

namespace {

enum Method { Near = 1, Far = 2 };

/// Waits for the end of a model's movement. Another movement may take its place, and it never ends.
class MovementEnd {
 public:
    // The callback shares the flag, so a clip may still call it when this object is gone.
    std::function<void()> Mark() const {
        return [over = isOver] { *over = true; };
    }
    Task<> Wait(CancelToken token) const {
        // The coroutine takes the flag and the token as parameters, which its frame keeps.
        // Captures would die with the lambda at the end of this statement.
        return [](std::shared_ptr<bool> over, CancelToken token) -> Task<> {
            constexpr double longest = 5;
            const double latest = Clock::Time() + longest;
            co_await Until([over, latest] { return *over || Clock::Time() >= latest; }, token);
        }(isOver, std::move(token));
    }

 private:
    std::shared_ptr<bool> isOver = std::make_shared<bool>(false);
};

/// What happens at a moment of a clip. Whoever started the clip calls it again at the end, in case that moment never
/// came.
std::function<void()> Once(CancelToken token, std::function<void()> action) {
    // Copies of the returned function share isDone. The one given to the clip and the one called
    // afterwards therefore run the action once between them, and not at all after a cancel.
    return [token, action, isDone = std::make_shared<bool>(false)] {
        if (!token.IsCancelled() && !std::exchange(*isDone, true)) action();
    };
}

/// Red for a moment.
void ShowPain(const SpineMD& model) {
    // It fades back to white within 0.26 seconds. A model without a world skeleton shows nothing.
    constexpr Color pain{1, 0.7f, 0.66f};
    auto* skeleton = model.WorldSkeleton();
    if (skeleton)
        TweenValue<Color>(skeleton, pain, Color::white, 0.26f, [skeleton](Color now) { skeleton->SetColor(now); });
}

/// A sound belongs to its effect.
SceneObject* PlayEffect(const Ref<SceneObject>& effect, Transform* at, const std::string& sound) {
    // Null when there is no effect or no place for it, and then there is no sound either.
    auto* copy = CloneEffect(effect, at);
    if (copy) AudioCtrl::GetInstance().Play(sound);
    return copy;
}

/// Where an attacker stands who hits all of them, seen from the middle of the field.
int PlaceBefore(const std::vector<FighterPtr>& targets) {
    // The sum of two locations modulo 3 gives the place between the lanes: 4 and 5 give 13, 4 and
    // 6 give 14, 5 and 6 give 15. A change of side or row moves a location by 3 or 6, so the
    // server's numbers serve as well as the player's.
    constexpr int upper = 13, middle = 14;
    if (targets.size() != 2) return middle;
    return upper + (targets[0]->data->location + targets[1]->data->location) % Fighter::laneCount;
}

}  // namespace

Task<> FightController::ActivateSkill(FightEvent event, FighterPtr attacker, CancelToken token) {
    // React ends by playing idle or death, which would cut off an attack begun before that.
    co_await Until([attacker] { return !attacker->isHit; }, token);
    co_await Delay(0.1, token);

    const auto skill = std::make_shared<Activation>(attacker, event);
    // Locations where nobody is found are left out.
    for (const int location : event.targets)
        if (const auto target = GetFighter(location)) skill->targets.push_back(target);
    const auto isMeant = [&](const auto& slot) { return slot.second.data.Id() == event.id; };
    const auto known = std::ranges::find_if(attacker->skills, isMeant);
    // A skill that is in none of his slots is shown as the one in slot 1.
    attacker->command = known == attacker->skills.end() ? 1 : known->first;
    const auto* used = attacker->CurrentSkill();
    // What follows needs a skill to copy and at least one target, since the first one decides the
    // side.
    if (!used || skill->targets.empty())
        co_return Log::Error("Fighter{} cannot show {} on {} targets", attacker->data->location, event.id,
                             skill->targets.size());
    skill->skill = used->data;
    // Commands count from 1, looks from 0. LoadAssets must have sized the looks by now, or at()
    // throws.
    skill->looks = attacker->skillLooks.at(size_t(attacker->command - 1));
    skill->rounds = int(event.bloodRecords.size());
    skill->isAgainstOwn = skill->targets.front()->side == attacker->side;
    Log::Info("Fighter {} - Command {}, Attack Count: {}", attacker->data->location, attacker->command, skill->rounds);

    // The camera starts anew with the attacker. The targets join once he has arrived or shoots.
    Tell(&IFightField::ClearMembers);
    Tell(&IFightField::AddMember, *attacker);
    switch (used->data.Method()) {
        case Near:
            // Not awaited: a flinch sets isOver while he still has to run home, and the wait below
            // should end then.
            Strike(skill, token).Forget();
            break;
        case Far:
            Cast(skill, token).Forget();
            break;
        // Nobody would set isOver here, so it must return before the wait.
        default:
            co_return Log::Error("{} is neither for near nor for far: {}", event.id, used->data.Method());
    }
    co_await Until([skill] { return skill->isOver; }, token);
    co_await Delay(0.5, token);
}

// ---- near: there, one blow after the other, and back

Task<> FightController::Strike(ActivationPtr skill, CancelToken token) {
    // These references stay valid across the waits because the coroutine holds its own pointer to
    // the skill.
    const auto& attacker = skill->attacker;
    const auto& targets = skill->targets;
    const auto* field = IFightField::Current();
    if (!field) co_return;
    // A single target is met at its own point. Several, or one without that point, are met at a
    // place between the fronts.
    const auto* beside = targets.size() == 1 ? targets.front()->PointOf("MOVE") : nullptr;
    const auto home = field->GetPosition(attacker->location);
    attacker->model->PlayFightRun();
    co_await attacker->MoveTo(beside ? beside->Position() : field->GetPosition(PlaceBefore(targets)), token);

    // Both ways he turns twice in all: against his own here and at home, against the others before
    // the way back and at home. So he ends up facing as he began.
    if (skill->isAgainstOwn) attacker->TurnAround();
    for (const auto& target : targets) Tell(&IFightField::AddMember, *target);
    // Without any records he still strikes once, and Hit then shows its effect on all targets.
    for (int round = 1; round <= std::max(1, skill->rounds); ++round) {
        const MovementEnd end;
        const auto slash = Once(token, [skill] {
            PlayEffect(skill->looks.useEffect, skill->attacker->PointOf("ATK"), skill->skill.UseSound());
        });
        const auto hit = Once(token, [this, skill, round, token] { Hit(*skill, round, token); });
        attacker->model->PlayFightAttack1(end.Mark(), slash, hit);
        co_await end.Wait(token);
        // Does nothing if the clip has already called it. Otherwise the blood of this round would
        // never be applied.
        hit();
    }

    for (const auto& target : targets) Tell(&IFightField::RemoveMember, *target);
    if (!skill->isAgainstOwn) attacker->TurnAround();
    attacker->model->PlayFightRun();
    co_await attacker->MoveTo(home, token);
    attacker->TurnAround();
    attacker->model->PlayFightIdle();
    skill->isOver = true;
}

// ---- far: from where he stands

Task<> FightController::Cast(ActivationPtr skill, CancelToken token) {
    const auto& attacker = skill->attacker;
    for (int round = 1; round <= std::max(1, skill->rounds); ++round) {
        const MovementEnd end;
        const auto cast = Once(token, [skill] {
            PlayEffect(skill->looks.useEffect, skill->attacker->PointOf("ROOT"), skill->skill.UseSound());
        });
        // The shot flies by itself, so the next cast does not wait for it to land.
        const auto shoot = Once(token, [this, skill, round, token] { Shoot(skill, round, token).Forget(); });
        attacker->model->PlayFightAttack2(end.Mark(), cast, shoot);
        co_await end.Wait(token);
        shoot();
    }
    // isOver is left to the last Shoot, which may still be in the air.
    attacker->model->PlayFightIdle();
}

Task<> FightController::Shoot(ActivationPtr skill, int round, CancelToken token) {
    constexpr float flightSeconds = 0.5f;
    auto* from = skill->attacker->PointOf("ATK");
    // All of them fly at the same time, and the single wait below covers them.
    for (const auto& target : TargetsOf(*skill, round)) {
        Tell(&IFightField::AddMember, *target);
        const auto* to = target->PointOf("CENTER");
        auto* ball = PlayEffect(skill->looks.flyEffect, from, skill->skill.FlySound());
        // Without a ball or a place to land there is no flight, but Hit still counts for this
        // target. No ball also covers a missing starting point, which is read below.
        if (!ball || !to) continue;
        if (auto* rotator = ball->Get<ObjectRotator>()) rotator->SetRotation(to->Position() - from->Position());
        TweenPosition(ball->GetTransform(), to->Position(), flightSeconds)
            .SetEase(Ease::OutQuad)
            .OnComplete([ball = Ref<SceneObject>(ball)] { ball->SetActive(false); });
    }
    co_await UnscaledDelay(flightSeconds, token);
    Hit(*skill, round, token);
    // Of three rounds the third ends the skill. With 0 rounds the one shot, round 1, ends it too.
    if (round >= skill->rounds) skill->isOver = true;
}

std::vector<FighterPtr> FightController::TargetsOf(const Activation& skill, int round) const {
    const auto records = skill.event.bloodRecords.find(round);
    // A round without records is aimed at all targets. Otherwise the records decide, and a fighter
    // with two of them appears twice.
    if (records == skill.event.bloodRecords.end()) return skill.targets;
    std::vector<FighterPtr> hit;
    for (const auto& record : records->second)
        if (const auto target = GetFighter(record.target)) hit.push_back(target);
    return hit;
}

// ---- what a hit does

void FightController::Hit(Activation& skill, int round, CancelToken token) {
    for (const auto& target : TargetsOf(skill, round))
        PlayEffect(skill.looks.hitEffect, target->PointOf("CENTER"), skill.skill.HitSound());
    const auto records = skill.event.bloodRecords.find(round);
    if (records == skill.event.bloodRecords.end()) return;
    for (const auto& record : records->second) {
        const auto target = GetFighter(record.target);
        if (!target) continue;
        SetBlood(*target, record);
        // A gain shows its number but no pain.
        if (record.value < 0) React(target, token).Forget();
        if (record.value != 0) {
            ShowValues(*target, record);
            if (record.style == BloodRecord::Damage) target->Shake(0.5f, 0.5f, 10);
            // A critical hit shakes longer, wider and more often.
            if (record.style == BloodRecord::CriticalDamage) target->Shake(0.75f, 0.75f, 15);
        } else if (record.isInvalid) {
            ShowStatus(*target, FightStatusType::Invalid);
        } else if (record.isMiss) {
            ShowStatus(*target, FightStatusType::Miss);
        } else if (record.isDodge) {
            ShowStatus(*target, FightStatusType::Dodge);
        } else if (record.isFlinch) {
            // The mark belongs over the attacker, unlike the others.
            ShowStatus(*skill.attacker, FightStatusType::Flinch);
            skill.isOver = true;
        }
    }
}

Task<> FightController::React(FighterPtr fighter, CancelToken token) {
    // If a second hit comes during the first reaction, the counter goes from 1 to 2. The first
    // then leaves without touching the pose or isHit, and the second clears both up.
    const int reaction = ++fighter->lastReaction;
    fighter->isHit = true;
    const MovementEnd end;
    ShowPain(*fighter->model);
    fighter->model->PlayFightHit(end.Mark());
    co_await end.Wait(token);
    if (reaction != fighter->lastReaction) co_return;  // it was hit again
    if (fighter->IsDead())
        Dead(*fighter);
    else
        fighter->model->PlayFightIdle();
    fighter->isHit = false;
}

}  // namespace client
