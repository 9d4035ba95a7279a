#include "engine/anim/state_machine.h"

#include <algorithm>

#include "engine/asset/assets.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/base/record.h"
#include "engine/base/unhandled_error.h"
#include "engine/scene/component_type.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace engine {
namespace {

ProcessState<std::map<std::string, StandInAnimation, std::less<>>> standIns;

/// Between the two keys around a moment; before the first and after the last, theirs.
glm::vec4 ValueAt(const std::vector<std::vector<float>>& keys, float time) {
    const auto numbers = [](const std::vector<float>& key) {
        glm::vec4 value(0);
        for (size_t i = 1; i < std::min<size_t>(key.size(), 5); ++i) value[int(i) - 1] = key[i];
        return value;
    };
    const auto next = std::ranges::find_if(keys, [time](const auto& key) { return !key.empty() && key[0] > time; });
    if (next == keys.begin()) return numbers(keys.front());
    if (next == keys.end()) return numbers(keys.back());
    const auto& before = *std::prev(next);
    const float part = (time - before[0]) / ((*next)[0] - before[0]);
    return glm::mix(numbers(before), numbers(*next), part);
}

template <class T>
Task<AnyAsset> LoadRecord(std::string address) {
    const auto text = co_await Assets::GetCatalog().Read(address + ".json");
    std::string error = "missing";
    const auto json = text ? ParseJson(*text, &error) : std::nullopt;
    auto record = std::make_shared<T>();
    if (!json || !json->is_object() || !ReadRecord(json->get_object(), *record, &error)) {
        Log::Warning("{} {}: {}", assetKind<T>, address, error);
        co_return nullptr;
    }
    co_return record;
}
const AssetLoader machines{assetKind<StateMachine>, &LoadRecord<StateMachine>};
const AssetLoader clips{assetKind<AnimationClip>, &LoadRecord<AnimationClip>};

}  // namespace

void AnimationCurve::Apply(SceneObject& object, float time) const {
    auto* target = path.empty() ? &object : object.Find(path);
    if (!target || keys.empty()) return;
    const glm::vec4 now = ValueAt(keys, time);
    auto* rect = target->RectOrNull();
    auto* graphic = target->Get<Graphic>();
    if (value == "position")
        target->GetTransform().SetLocalPosition(now);
    else if (value == "angles")
        target->GetTransform().SetLocalAngles(now);
    else if (value == "scale")
        target->GetTransform().SetLocalScale(now);
    else if (value == "anchoredPosition" && rect)
        rect->SetAnchoredPosition(now);
    else if (value == "size" && rect)
        rect->SetSizeDelta(now);
    else if (value == "color" && graphic)
        graphic->SetColor({now.x, now.y, now.z, now.w});
    else if (value == "fill" && graphic)
        dynamic_cast<Image&>(*graphic).SetFillAmount(now.x);
    else if (value == "active")
        target->SetActive(now.x > 0.5f);
    else if (value == "alpha" && target->Get<CanvasGroup>())
        target->Get<CanvasGroup>()->SetAlpha(now.x);
    else if (value == "alpha" && graphic)
        graphic->SetAlpha(now.x);
}

void AnimationEvent::Call(SceneObject& animated) const {
    auto* target = path.empty() ? &animated : animated.Find(path);
    for (size_t i = 0; target && i < target->Components().size(); ++i) {
        auto* component = target->Components()[i];
        const auto* known = component->Type().Operation(operation);
        if (!known) continue;
        Arg argument;
        if (known->parameter && known->parameter->kind == ValueType::Kind::Plain)
            argument = known->parameter->ReadArg(boost::json::value(constant));
        else if (!constant.empty())
            argument = constant;
        Guard([&] { return component->Place() + "." + operation; }, [&] { known->run(*component, argument); });
        return;
    }
}

void AnimationClip::Pose(SceneObject& animated, float time) const {
    for (const auto& curve : curves) curve.Apply(animated, time);
}

void AnimationClip::CallEvents(SceneObject& animated, float from, float to) const {
    const Ref<SceneObject> alive = &animated;
    for (const auto& event : std::vector(events))
        if (alive && event.at <= to && (event.at > from || from < 0)) event.Call(animated);
}

const AnimationState* StateMachine::Find(std::string_view name) const {
    constexpr std::string_view layer = "Base Layer.";
    if (name.starts_with(layer)) name.remove_prefix(layer.size());
    const auto found = std::ranges::find(states, name, &AnimationState::name);
    return found == states.end() ? nullptr : &*found;
}

void StandInAnimations::Define(std::string state, StandInAnimation animation) {
    (*standIns)[std::move(state)] = std::move(animation);
}

AnimationState StandInAnimations::StateNamed(const std::string& name) {
    AnimationState state;
    state.name = name;
    state.clip.name = name;
    if (const auto known = standIns->find(name); known != standIns->end()) {
        state.clip.length = known->second.length;
        state.clip.events = known->second.events;
    }
    return state;
}

}  // namespace engine
