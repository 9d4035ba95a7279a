/*
 * Small components for timed destruction, flying bullets, animation, events and material blending.
 * Most do their work in Started or Update from fields set in a template. The animation controls
 * work in two halves: Play starts a movement and stores its callback, and the operations bound to
 * the clips call it later. The two blending components share SetBlend and add only what differs.
 */
#include "spare/widgets/animation_helpers.h"

#include <algorithm>
#include <cmath>

#include "core/object_tools.h"
#include "engine/anim/animator.h"
#include "engine/anim/clip_player.h"
#include "engine/asset/texture.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(DestroyAfterTime)
REGISTER(ParticleBullet)
REGISTER(AnimatorPlayFromFrame)
REGISTER(BaseAnimControl)
REGISTER(AnimationControl)
REGISTER(AnimatorControl)
REGISTER(MyEvent)
REGISTER(SpineToRenderTexture)
REGISTER(MaterialAlphaBlend)
REGISTER(SpineAlphaBlend)

void DestroyAfterTime::Started() {
    Object().DestroyAfter(destroyTime);
}

void DestroyAfterTime::SetDestroyTime(float seconds) {
    destroyTime = seconds;
    // The field is set as well, so that Started uses the new time if it has yet to run.
    Object().DestroyAfter(seconds);
}

// ---- bullets

void ParticleBullet::Started() {
    if (!target) Log::Error("請設定目標點！");
    startPos = GetTransform().Position();
}

void ParticleBullet::Update() {
    // A target that was destroyed ends the bullet, while one that was never set leaves it waiting
    // in place.
    if (target.WasDestroyed()) return Object().Destroy();
    if (!target) return;
    const auto end = target->Position();
    const float way = glm::distance(startPos, end);
    // Progress is the share of the way from the start to where the target is now. With speed 10, a
    // way of 20 and a frame of 0.1 seconds it grows by 0.05. A way of 0 counts as arrived, which
    // avoids dividing by it.
    progress = way > 0 ? std::min(progress + Clock::Delta() * speed / way, 1.0f) : 1;
    auto place = glm::mix(startPos, end, progress);
    // The sine is 0 at both ends and 1 halfway, so the arc rises by the full arcHeight in the
    // middle and still meets the target.
    if (useArc) place.y += std::sin(progress * 3.1415927f) * arcHeight;
    GetTransform().SetPosition(place);
    // On the target itself there is no direction left to look in.
    if (glm::distance(place, end) > 0.00001f) GetTransform().LookAt(end);
    if (progress >= 1) Object().Destroy();
}

// ---- clips

void AnimatorPlayFromFrame::PlayFromFrame(int frame) {
    startFrame = frame;
    auto* animator = Get<Animator>();
    if (!animator || !clip || stateName.empty())
        return Log::Warning("{} lacks its state machine, its clip or the name of its state", Place());
    // Rounded, because a product just below a whole number would lose a frame if it were cut off.
    const int frames = int(std::nearbyint(clip->length * frameRate));
    // The inner max keeps the upper bound from falling below 0, which std::clamp doesn't allow. A
    // clip of 30 frames turns frame 45 into 29.
    const int first = std::clamp(startFrame, 0, std::max(frames - 1, 0));
    // Play gets the place as a share of the clip: frame 15 at 60 frames a second in a clip of 0.5
    // seconds gives 0.5.
    animator->Play(stateName, clip->length > 0 ? float(first) / frameRate / clip->length : 0);
    animator->Advance(0);
}

// ---- movements by what they are for

namespace {

void Call(const std::function<void()>& callback) {
    if (const auto call = callback) call();  // a copy: it may be replaced meanwhile
}

}  // namespace

void BaseAnimControl::Play(AnimName name, std::function<void()> animEndCb) {
    // Playing without a callback leaves the one stored earlier in force. Calling a stored one
    // doesn't remove it either, so it runs at each such end until it is replaced.
    if (!animEndCb) return;
    if (name == AnimName::Start) startAnimEndcb = std::move(animEndCb);
    if (name == AnimName::End) endAnimEndcb = std::move(animEndCb);
}

void BaseAnimControl::_StartAnimationEnd() {
    Call(startAnimEndcb);
}
void BaseAnimControl::_StartAnimationTrans() {
    Call(startTrans);
}
void BaseAnimControl::_EndAnimationEnd() {
    Call(endAnimEndcb);
}
void BaseAnimControl::_CallEvent(EventName name) {
    // The first entry with the name wins; a name without an entry does nothing.
    const auto clip = std::ranges::find(eventClips, name, &EventClip::name);
    if (clip != eventClips.end()) Call(clip->action);
}

void AnimationControl::Play(AnimName name, std::function<void()> animEndCb) {
    // The name of the enum value is also the name of the clip, so renaming a value breaks the link
    // to the assets. The callback is kept even without a player.
    if (_animation) _animation->Play(std::string(NameOf(name)));
    BaseAnimControl::Play(name, std::move(animEndCb));
}

void AnimatorControl::Play(AnimName name, std::function<void()> animEndCb) {
    // Here the enum name has to match a trigger of the state machine.
    if (_animator) _animator->SetTrigger(std::string(NameOf(name)));
    BaseAnimControl::Play(name, std::move(animEndCb));
}

// ---- events

void MyEvent::Enabled() {
    // Runs at each enabling, not just the first.
    if (delayTime > 0)
        CallLater("StartEvent", delayTime, [this] { StartEvent(); });
    else
        OnEnableEvent();
}

void MyEvent::OnTriggerEnter(Collider& other) {
    if (hitLayer.Has(other.Object().Layer())) OnEnableEvent();
}

void MyEvent::TestLog() {
    Log::Info("移除自己");
}

void MyEvent::DestroyMe(float seconds) {
    if (seconds <= 0) return Object().Destroy();
    TestLog();
    Object().DestroyAfter(seconds);
}

void MyEvent::DestroySceneObject(Ref<SceneObject> object) {
    if (object) object->Destroy();
}

void MyEvent::DestroyComponent(Ref<Component> component) {
    if (component) component->Destroy();
}

void MyEvent::Parent(Ref<Transform> parent) {
    Object().SetParent(parent ? &parent->Object() : nullptr);
}

void MyEvent::Parent_Local(Ref<Transform> parent) {
    Parent(parent);
    // Must follow the change of parent: since that keeps the place in the world, zeroing first
    // would not leave the object at its new parent's origin.
    TransformExtension::Zero(GetTransform(), true);
}

// ---- pictures

void SpineToRenderTexture::Started() {
    // The camera draws into the same texture that the mesh's materials show.
    const auto film = std::make_shared<Texture>("film", width, height, Texture::TargetLook());
    if (renderCamera) renderCamera->target = film;
    if (auto* mesh = Get<MeshRenderer>())
        for (const auto& material : mesh->materials) material->SetTexture("_BaseMap", film);
}

void SpineToRenderTexture::Destroyed() {
    // The camera may outlive this component and should not go on filming into its texture.
    if (renderCamera) renderCamera->target = nullptr;
}

namespace {

// Filled by position, and all are int, so a swapped pair would compile without complaint. The
// comparison comes before the depth writing.
struct Blend {
    int mode, from, to, comparison, writesDepth, queue;
};

template <class Also>
void SetBlend(const Component& component, const Blend& blend, Also also) {
    const auto* mesh = component.Get<MeshRenderer>();
    if (!mesh) return;
    for (const auto& material : mesh->materials) {
        if (!material) continue;
        material->SetFloat("_Mode", float(blend.mode));
        material->SetFloat("_SrcBlend", float(blend.from));
        material->SetFloat("_DstBlend", float(blend.to));
        material->SetFloat("_ZWrite", float(blend.writesDepth));
        material->SetFloat("_ZTest", float(blend.comparison));
        material->keywords.insert("_ALPHATEST_ON");
        material->keywords.erase("_ALPHAPREMULTIPLY_ON");
        // Runs after the common keywords are set, so that a caller can still change them.
        also(*material);
        material->renderQueue = blend.queue;
    }
}

}  // namespace

void MaterialAlphaBlend::Update() {
    SetBlend(*this, {blendMode, srcBlend, destBlend, compareFunction, zWrite, renderQuene}, [this](Material& material) {
        material.SetFloat("_BlendOp", float(blendOp));
        // Normal mode blends by alpha and leaves the tags alone. Spine mode drops that keyword,
        // keeps the alpha test from SetBlend and tags the material as a cutout.
        if (alphaMode == AlphaMode::normal) {
            material.keywords.insert("_ALPHABLEND_ON");
            return;
        }
        material.tags["RenderType"] = "TransparentCutout";
        material.tags["Queue"] = "AlphaTest";
        material.keywords.erase("_ALPHABLEND_ON");
    });
}

void SpineAlphaBlend::Update() {
    // There is no mode to choose here: alpha blending is on along with the alpha test.
    SetBlend(*this, {blendMode, srcBlend, destBlend, compareFunction, zWrite, renderQuene},
             [](Material& material) { material.keywords.insert("_ALPHABLEND_ON"); });
}

}  // namespace client
