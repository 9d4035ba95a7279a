/*
 * Reads state machines and clips from JSON, and carries out what clips hold. ReadAsset fills the
 * records and has Tidy sort them, an order on which ValueAt and CallEvents rely. In play, Pose
 * sets each curve's value at a moment, and CallEvents looks for a component that has the named
 * operation and runs it. Conditions are read from short texts and compared with a parameter's
 * present value.
 */
#include "engine/anim/state_machine.h"

#include <algorithm>
#include <limits>

#include "engine/asset/assets.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/record.h"
#include "engine/base/unhandled_error.h"
#include "engine/scene/component_type.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace engine {
namespace {

// These are the names that AnimationCurve::Apply knows, and the two must be changed together. A
// name that is not here gives a warning at loading, but the curve stays in the clip.
constexpr std::string_view animatedValues[] = {"position", "angles", "scale", "anchoredPosition", "size", "color",
                                               "alpha",    "fill",   "active"};

// An empty key counts as one at time 0 with all values 0.
float TimeOf(const std::vector<float>& key) {
    return key.empty() ? 0 : key[0];
}

/// Between the two keys around a moment; before the first and after the last, theirs.
glm::vec4 ValueAt(const std::vector<std::vector<float>>& keys, float time, bool isSmooth) {
    const auto numbers = [](const std::vector<float>& key) {
        glm::vec4 value(0);
        // The first number is the time, so {0.5, 10, 20} gives (10, 20, 0, 0). Numbers after the
        // fifth are ignored.
        for (size_t i = 1; i < std::min<size_t>(key.size(), 5); ++i) value[int(i) - 1] = key[i];
        return value;
    };
    // Needs sorted keys, and at least one. The next key is later than the moment and the one
    // before is not, so the division below is never by 0. Of two keys at the same time the latter
    // counts from then on, which makes a jump.
    const auto next = std::ranges::upper_bound(keys, time, {}, &TimeOf);
    if (next == keys.begin()) return numbers(keys.front());
    if (next == keys.end()) return numbers(keys.back());
    const auto& before = *std::prev(next);
    // Between keys at 1 and 3, the moment 1.5 is a part of 0.25; smooth, it becomes about 0.156,
    // so the value leaves and reaches its keys gently.
    const float part = (time - TimeOf(before)) / (TimeOf(*next) - TimeOf(before));
    return glm::mix(numbers(before), numbers(*next), isSmooth ? part * part * (3 - 2 * part) : part);
}

/// Puts in order what a file may hold in any, and tells what it cannot show.
void Tidy(AnimationClip& clip, const std::string& address) {
    for (auto& curve : clip.curves) {
        // The sort is stable, as the order of keys at the same time decides from where to where a
        // jump goes.
        std::ranges::stable_sort(curve.keys, {}, &TimeOf);
        if (std::ranges::count(animatedValues, curve.value) == 0)
            Log::Warning("{}: {} has no value {} to animate", address, clip.name, curve.value);
    }
    // An event beyond the end would be lost where the clip loops, and rounding suffices to put it there.
    for (auto& event : clip.events) event.at = std::clamp(event.at, 0.0f, std::max(clip.length, 0.0f));
    // Events at the same moment keep the order of the file.
    std::ranges::stable_sort(clip.events, {}, &AnimationEvent::at);
}

void Tidy(StateMachine& machine, const std::string& address) {
    for (auto& state : machine.states) {
        // Done before the clip is tidied, so that warnings can name it.
        if (state.clip.name.empty()) state.clip.name = state.name;
        Tidy(state.clip, address);
    }
}

template <class T>
std::shared_ptr<const T> ReadAsset(const std::string& address, const boost::json::value& json,
                                   std::string wrong = "no object") {
    auto asset = std::make_shared<T>();
    // The default text stands for JSON that is no object; ReadRecord gets the text to tell what
    // else was wrong.
    if (json.is_object() && ReadRecord(json.get_object(), *asset, &wrong)) {
        Tidy(*asset, address);
        return asset;
    }
    Log::Warning("{} {}: {}", assetKind<T>, address, wrong);
    return nullptr;
}

template <class T>
Task<AnyAsset> LoadAsset(std::string address) {
    const auto text = co_await Assets::GetCatalog().Read(address + ".json");
    std::string error = "missing";
    const auto json = text ? ParseJson(*text, &error) : std::nullopt;
    // A missing or unreadable file is passed on as a JSON null with its error, so that failures of
    // each sort end in the same line of the log.
    co_return json ? ReadAsset<T>(address, *json) : ReadAsset<T>(address, nullptr, error);
}
const AssetLoader machines{assetKind<StateMachine>, &LoadAsset<StateMachine>};
const AssetLoader clips{assetKind<AnimationClip>, &LoadAsset<AnimationClip>};

/// The first component that has the operation, on the object itself or below it too.
Component* WhoHas(const std::string& operation, const SceneObject& object, bool isDeep) {
    // An object's own components go before those of its children, and one child's whole branch
    // before the next child.
    for (auto* component : object.Components())
        if (component->Type().Operation(operation)) return component;
    for (const auto* child : object.Children())
        if (auto* found = isDeep ? WhoHas(operation, *child, true) : nullptr) return found;
    return nullptr;
}

}  // namespace

void AnimationCurve::Apply(SceneObject& object, float time) const {
    auto* target = path.empty() ? &object : object.Find(path);
    // A curve whose object is not there, or that has no keys, changes nothing and says nothing.
    // The same goes below for a missing rect, graphic or image.
    if (!target || keys.empty()) return;
    const glm::vec4 now = ValueAt(keys, time, isSmooth);
    auto* rect = target->RectOrNull();
    auto* graphic = target->Get<Graphic>();
    if (value == "position") {
        target->GetTransform().SetLocalPosition(now);
    } else if (value == "angles") {
        target->GetTransform().SetLocalAngles(now);
    } else if (value == "scale") {
        target->GetTransform().SetLocalScale(now);
    } else if (value == "anchoredPosition" && rect) {
        rect->SetAnchoredPosition(now);
    } else if (value == "size" && rect) {
        rect->SetSizeDelta(now);
    } else if (value == "color" && graphic) {
        graphic->SetColor({now.x, now.y, now.z, now.w});
    } else if (value == "fill") {
        if (auto* image = target->Get<Image>()) image->SetFillAmount(now.x);
    } else if (value == "active") {
        // Values between keys are mixed here too, so from 0 to 1 without smoothing the object
        // turns active just after half of the time.
        target->SetActive(now.x > 0.5f);
    } else if (value == "alpha") {
        // A CanvasGroup goes before the object's own graphic.
        if (auto* group = target->Get<CanvasGroup>())
            group->SetAlpha(now.x);
        else if (graphic)
            graphic->SetAlpha(now.x);
    }
}

void AnimationEvent::Call(SceneObject& animated, const SceneObject* whole) const {
    const auto* target = path.empty() ? &animated : animated.Find(path);
    // The object at the path is asked alone, without its children; only the search from whole goes
    // deep.
    auto* listener = target ? WhoHas(operation, *target, false) : nullptr;
    if (!listener && whole) listener = WhoHas(operation, *whole, true);
    if (!listener) {
        // With whole given, an event that nobody takes is passed over without a warning.
        if (!whole) Log::Warning("{}: nobody takes the event {} {}", animated.Path(), path, operation);
        return;
    }
    const auto* known = listener->Type().Operation(operation);
    Arg argument;
    // A plain parameter is read from the constant's text, even when that is empty. Other
    // operations get the text itself, or an empty argument when there is none.
    if (known->parameter && known->parameter->kind == ValueType::Kind::Plain)
        argument = known->parameter->ReadArg(boost::json::value(constant));
    else if (!constant.empty())
        argument = constant;
    Guard([&] { return listener->Place() + "." + operation; }, [&] { known->run(*listener, argument); });
}

void AnimationClip::Pose(SceneObject& animated, double time) const {
    for (const auto& curve : curves) curve.Apply(animated, static_cast<float>(time));
}

double AnimationClip::NextEvent(double after) const {
    double next = std::numeric_limits<double>::infinity();
    for (const auto& event : events)
        if (event.at > after) next = std::min(next, double(event.at));
    return next;
}

void AnimationClip::CallEvents(SceneObject& animated, double from, double to, const SceneObject* whole) const {
    // An operation may destroy the animated object; the events after it are then left out.
    const Ref<SceneObject> alive = &animated;
    for (const auto& event : events)
        if (alive && event.at <= to && event.at > from) event.Call(animated, whole);
}

bool AnimationCondition::Holds(float now) const {
    switch (comparison) {
        case Equals:
            return now == value;
        case Above:
            return now > value;
        case Below:
            return now < value;
        default:
            return now != value;
    }
}

// "open" becomes differs from 0 and "!open" equals 0, while "speed>0.5" is split at its sign into
// name, comparison and number. Without a number after the sign it returns false.
bool FromJson(const boost::json::value& json, AnimationCondition& condition) {
    std::string text;
    if (!ReadText(json, text)) return false;
    const auto sign = text.find_first_of("<>=");
    if (sign == std::string::npos) {
        const bool isNot = text.starts_with('!');
        condition = {text.substr(isNot ? 1 : 0), isNot ? AnimationCondition::Equals : AnimationCondition::Differs, 0};
        return true;
    }
    const auto value = ToNumber<float>(text.substr(sign + 1));
    condition = {text.substr(0, sign),
                 text[sign] == '<'   ? AnimationCondition::Below
                 : text[sign] == '>' ? AnimationCondition::Above
                                     : AnimationCondition::Equals,
                 value.value_or(0)};
    return value.has_value();
}

std::string_view StateMachine::WithoutLayer(std::string_view name) {
    constexpr std::string_view layer = "Base Layer.";
    return name.starts_with(layer) ? name.substr(layer.size()) : name;
}

const AnimationState* StateMachine::Find(std::string_view name) const {
    // Only the wanted name loses its layer, so the states' own names must be without one. The
    // pointer leads into states and holds only as long as the machine does.
    const auto found = std::ranges::find(states, WithoutLayer(name), &AnimationState::name);
    return found == states.end() ? nullptr : &*found;
}

std::shared_ptr<const StateMachine> StateMachine::Read(const std::string& address, const boost::json::value& json) {
    // The same way that loaded files take, so a machine read from within another file is sorted
    // and checked as well.
    return ReadAsset<StateMachine>(address, json);
}

}  // namespace engine
