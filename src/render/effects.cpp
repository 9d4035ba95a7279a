/*
 * Plays particle effects with timed hits and repeats, and moves effects and texts along their way.
 * ParticleSysMD passes each frame's time to its events and its move; the events call back into it,
 * and End then begins the next repeat or tells the owner. Both moves are actions that report
 * through OnDone, but MoveAction works out its position from the elapsed time, while
 * TextMoveAction leaves that to a tween sequence which marks it as done.
 */
#include "render/effects.h"

#include <algorithm>
#include <cmath>

#include "app/config.h"
#include "core/vectors.h"
#include "engine/anim/skeleton.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/device/input.h"
#include "engine/render/particles.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "ui/widgets/localized_components.h"
#include "ui/widgets/tweens/tween_event.h"

namespace client {

REGISTER(ParticleSysEvent)
REGISTER(ParticleSysMD)
REGISTER(BecameVisibleListener)

namespace {

bool LeadsLeft(vec3 from, vec3 to) {
    // The floor leaves a margin: 90.7 becomes 90 and doesn't count, 91 does.
    return std::floor(std::abs(VectorCalculator::CalIncludedAngle(from, to))) > 90;
}

/// Its width keeps its size and gets that sign.
void Face(Transform& transform, float sign) {
    auto scale = transform.LocalScale();
    // A width of 0.5 with sign -1 becomes -0.5 and stays so when asked again, so this can run in
    // every update of a move.
    scale.x = std::copysign(scale.x, sign);
    transform.SetLocalScale(scale);
}

void Call(const AnimCb& callback) {
    if (callback) callback();
}

}  // namespace

// ---- when it strikes

void ParticleSysEvent::PlayEvent() {
    // OnUpdate walks the hits by index, so they must be in order of time; the stable sort keeps
    // those of equal time as listed.
    std::ranges::stable_sort(hitEvents, {}, &HitEvent::time);
    timeElapsed = 0;
    next = 0;
    isPlaying = true;
}

void ParticleSysEvent::OnUpdate(float dt) {
    if (!isPlaying) return;
    const float end = timeline * endEventRatioTime;
    timeElapsed += dt;
    if (next < hitEvents.size()) {
        const HitEvent hit = hitEvents[next];
        // With a timeline of 2 and a ratio of 0.5 the end is at 1: a hit at 0.4 strikes, one at
        // 1.5 is passed over. At most one hit is handled per update.
        const bool isBeyondEnd = hit.time > end;
        // Steps on before the callback, which may call PlayEvent and so set next to 0.
        if (isBeyondEnd || timeElapsed >= hit.time) ++next;
        if (!isBeyondEnd && timeElapsed >= hit.time && hitCb) hitCb(hit.args);
    }
    // Asked again, since the hit callback may have stopped the events.
    if (!isPlaying || timeElapsed < end) return;
    // Cleared before the callback: a repeat starts from within it, through End and Play, and must
    // stay playing.
    isPlaying = false;
    Call(endCb);
}

// ---- the effect

void ParticleSysMD::Created() {
    particles = Object().GetBelow<ParticleSystem>(Among::All);
    events = Get<ParticleSysEvent>();
    if (events) {
        events->hitCb = [this](const std::string& args) {
            // A copy, since the callback may call PlayRepeat, which replaces hitCb while it still
            // runs.
            const auto call = hitCb;
            if (call) call(args);
        };
        events->endCb = [this] { End(); };
    }
    moveAction.ctrlTarget = &Object();
    moveAction.name = "effect";
}

void ParticleSysMD::PlayRepeat(int count, AnimCb end, AnimStringCb hit) {
    repeatCount = count;
    endCb = std::move(end);
    hitCb = std::move(hit);
    Play();
}

void ParticleSysMD::Play() {
    if (particles) particles->Play();
    for (auto* shape : Object().GetAllBelow<SkeletonRenderer>()) shape->SetData(shape->Data());  // begins anew
    if (events) events->PlayEvent();
}

void ParticleSysMD::End() {
    // A count of 3 goes to 2 and 1 with another play each, then to 0 and the end callback; a count
    // of 0 or 1 plays once.
    if (--repeatCount > 0) return Play();
    hitCb = nullptr;
    Call(std::exchange(endCb, {}));
}

void ParticleSysMD::Stop(AnimCb end) {
    if (particles) particles->Stop();
    if (events) events->StopEvent();
    isMoving = false;
    // The callback given to PlayRepeat is dropped uncalled; just the one passed here hears of the
    // stop.
    endCb = nullptr;
    Call(end);
}

void ParticleSysMD::Move(vec3 from, vec3 to, AnimCb end, float seconds) {
    if (seconds > 0) moveDuration = seconds;
    Play();
    moveAction.Setup(from, to, moveDuration, true, std::move(end));
    isMoving = true;
    moveAction.RunStart();
}

void ParticleSysMD::Update() {
    const float dt = Clock::Delta();
    if (events) events->OnUpdate(dt);
    if (isMoving) {
        moveAction.RunUpdate(dt);
        // The move's callback runs inside RunUpdate and may have called Stop itself.
        if (isMoving && moveAction.IsDone()) Stop();
    }
    if (!Config::bDeveloperMode) return;
    if (Input::WasPressed(Key::O))
        PlayOnce([] { Log::Info("事件結束"); }, [](const std::string& args) { Log::Info("Hit: {}", args); });
    else if (Input::WasPressed(Key::P))
        Stop([] { Log::Info("暫停, 並且結束"); });
}

void ParticleSysMD::SetScale(float scale) {
    GetTransform().SetLocalScale(vec3(scale));
}

void ParticleSysMD::SetLoop(bool loops) {
    const auto all = Object().GetAllBelow<ParticleSystem>(Among::All);
    if (std::ranges::any_of(all, &ParticleSystem::loops)) return;
    for (auto* one : all) one->loops = loops;
}

void ParticleSysMD::SetFacing(int facing) {
    if (std::abs(facing) == 1) Face(GetTransform(), float(facing));
}

void ParticleSysMD::FlipByTarget(vec3 target) {
    FlipByPos(GetTransform().Position(), target);
}

void ParticleSysMD::FlipByPos(vec3 from, vec3 to) {
    // Flips whatever the width is now, where Face sets a sign: -1 becomes 1 here and would stay -1
    // there.
    if (LeadsLeft(from, to)) GetTransform().SetLocalScale(GetTransform().LocalScale() * vec3(-1, 1, 1));
}

// ---- moves

void MoveAction::Setup(vec3 from, vec3 to, float seconds, bool flips, AnimCb end) {
    startPos = from;
    endPos = to;
    SetDuration(seconds);
    autoFlip = flips;
    endCb = std::move(end);
}

void MoveAction::OnStart() {
    // Without a target it ends at once, which still calls the end callback through OnDone.
    if (ctrlTarget)
        ctrlTarget->GetTransform().SetPosition(startPos);
    else
        MarkAsDone();
}

void MoveAction::OnUpdate(float) {
    if (!ctrlTarget) return MarkAsDone();
    auto& moved = ctrlTarget->GetTransform();
    if (autoFlip) Face(moved, LeadsLeft(startPos, endPos) ? -1 : 1);
    moved.SetPosition(glm::mix(startPos, endPos, std::clamp(GetTimeElapsedRatio(), 0.0f, 1.0f)));
}

void MoveAction::OnDone() {
    // The update in which the time runs out skips OnUpdate, so the exact end is set here.
    if (ctrlTarget) ctrlTarget->GetTransform().SetPosition(endPos);
    Call(std::exchange(endCb, {}));
}

void TextMoveAction::Setup(std::vector<vec3> points, float duration, AnimCb end) {
    path = std::move(points);
    seconds = duration;
    endCb = std::move(end);
}

void TextMoveAction::OnStart() {
    constexpr float restSeconds = 0.5f;
    // The sequence of an earlier run would otherwise mark this run as done.
    way.Kill();
    if (!ctrlTarget || path.empty()) return MarkAsDone();
    // Time doesn't end this action: the last step of the sequence does.
    SetDuration(-1);
    auto& moved = ctrlTarget->GetTransform();
    auto* group = ctrlTarget->GetBelow<CanvasGroup>(Among::All);
    moved.SetPosition(path.front());
    if (group) group->SetAlpha(1);
    way = Tween::Sequence(&moved).SetUnscaled();
    // The text already stands at the first point, so the path holds the others; with a single
    // point it just rests and fades.
    if (path.size() > 1) way.Append(TweenPath(moved, {path.begin() + 1, path.end()}, seconds));
    way.AppendInterval(restSeconds);
    if (group) way.Append(TweenAlpha(*group, 0, seconds));
    // Weak, so the sequence neither keeps the action alive nor calls one that is gone. The action
    // must be owned by a shared_ptr, or lock finds nothing and it doesn't end.
    way.AppendCallback([action = weak_from_this()] {
        if (const auto ended = action.lock()) ended->MarkAsDone();
    });
}

void TextMoveAction::OnDone() {
    if (ctrlTarget && !path.empty()) ctrlTarget->GetTransform().SetPosition(path.back());
    Call(std::exchange(endCb, {}));
}

// ---- texts

TextAnim::TextAnim(Ref<SceneObject> object) {
    // Without an object SetText does nothing, and Move ends at once for want of a target.
    if (!object) return;
    tweens = object->GetBelow<TweenEvent>(Among::All);
    label = object->GetBelow<Label>(Among::All);
    moveAction->ctrlTarget = object;
    moveAction->name = "text";
}

void TextAnim::SetText(const std::string& text, std::string_view material, std::string_view hexColor) {
    if (label) Extensions::TMPMaterial(*label, text, hexColor, material);
}

void TextAnim::PlayText(AnimCb end) {
    if (tweens) tweens->TAEventPlayTrigger(true, std::move(end));
}

void TextAnim::Move(std::vector<vec3> path, float seconds, AnimCb end) {
    PlayText();
    moveAction->Setup(std::move(path), seconds, std::move(end));
    isMoving = true;
    moveAction->RunStart();
}

void TextAnim::OnUpdate(float dt) {
    if (!isMoving) return;
    moveAction->RunUpdate(dt);
    // The sequence may end the action between two updates; this is where the text learns of it.
    isMoving = !moveAction->IsDone();
}

}  // namespace client
