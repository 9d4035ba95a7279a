/*
 * Brings a target to the middle of a scroll area, by a jump or by a glide over several frames. A
 * request first goes through Cancel, which raises requestVersion; Glide keeps the number it began
 * with and gives up once the two differ. A newer request, a drag or the wheel thus ends a glide
 * without its onComplete. A tapped row passes a condition along, so its glide also ends when the
 * row is bound anew or disabled.
 */
#include "ui/widgets/scroll/scroll_focus_controller.h"

#include <glm/geometric.hpp>

#include "engine/asset/assets.h"
#include "engine/asset/catalog.h"
#include "engine/base/log.h"
#include "engine/base/record.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"
#include "engine/ui/virtual_list.h"

namespace client {

REGISTER(ScrollFocusController)
REGISTER(ScrollFocusRow)

namespace {

// Yields null and a warning when the text is missing, is no JSON object or does not fit the
// record. A missing text is reported as "no object".
Task<AnyAsset> LoadProfile(std::string address) {
    const auto text = co_await Assets::GetCatalog().Read(address + ".json");
    std::string wrong = "no object";
    const auto json = text ? ParseJson(*text, &wrong) : std::nullopt;
    const auto profile = std::make_shared<ScrollMotionProfile>();
    if (json && json->is_object() && ReadRecord(json->get_object(), *profile, &wrong)) co_return profile;
    Log::Warning("{} {}: {}", assetKind<ScrollMotionProfile>, address, wrong);
    co_return nullptr;
}
const AssetLoader profiles{assetKind<ScrollMotionProfile>, &LoadProfile};

}  // namespace

// u runs from -1 to 0, so the curve starts at 0 and ends at 1. In between it passes 1: with an
// overshoot of 1.15, progress 0.5 gives 1 - 0.269 + 0.288 = 1.019.
float ScrollMotionProfile::EvaluateFocus(float progress) const {
    const float u = std::clamp(progress, 0.0f, 1.0f) - 1;
    return 1 + (focusOvershoot + 1) * u * u * u + focusOvershoot * u * u;
}

void ScrollMotionProfile::ApplyTo(ScrollArea& area) const {
    area.movement = movementType;
    area.elasticity = elasticity;
    area.hasInertia = inertia;
    area.slowdown = decelerationRate;
    area.wheelSpeed = scrollSensitivity;
}

// ---- controller

void ScrollFocusController::Enabled() {
    if (HasReferences()) motionProfile->ApplyTo(*scrollRect);
}

bool ScrollFocusController::HasReferences() const {
    if (scrollRect && &scrollRect->Object() == &Object() && scrollRect->Content() && viewport) return true;
    Log::Error(
        "[ScrollFocusController] {}: the scroll area on the same object, its content and the viewport are needed",
        Object().Name());
    return false;
}

// The line is looked up when the glide resolves its end, not at the call. A line at 500 of length
// 100, in a viewport of 300 and a content of 1300, gives above = 400 and hidden = 1000, hence 0.6.
void ScrollFocusController::FocusItem(VirtualList& list, int index, Condition isCurrent) {
    const auto middleOf = [shown = Ref<VirtualList>(&list), index, area = scrollRect] {
        const auto line = shown->LineOf(index);
        const float seen = area->Viewport().Height(), hidden = area->Content()->Height() - seen;
        const float above = line.start + (line.length - seen) / 2;
        return glm::vec2(area->Position().x, hidden > 0 ? std::clamp(1 - above / hidden, 0.0f, 1.0f) : 1);
    };
    Focus(middleOf, {}, std::move(isCurrent));
}

// An axis that does not scroll, or whose content fits into the viewport, keeps its present
// position.
glm::vec2 ScrollFocusController::CalculateCenteredPosition(const RectTransform& target) const {
    const auto& content = *scrollRect->Content();
    const auto area = content.Bounds();
    const auto spare = area.Size() - viewport->Size(), half = viewport->Size() * 0.5f;
    const auto center = target.BoundsIn(content).Center();
    auto position = scrollRect->Position();
    if (scrollRect->isHorizontal && spare.x > 0)
        position.x = std::clamp((center.x - area.x - half.x) / spare.x, 0.0f, 1.0f);
    // 1 is the top, so the share is turned round: a center 300 below the top, with a viewport of
    // 200 and a content of 1000, gives 1 - 200 / 800 = 0.75.
    if (scrollRect->isVertical && spare.y > 0)
        position.y = 1 - std::clamp((area.Top() - center.y - half.y) / spare.y, 0.0f, 1.0f);
    return position;
}

void ScrollFocusController::Apply(glm::vec2 position) {
    const auto now = scrollRect->Position();
    scrollRect->SetPosition(
        {scrollRect->isHorizontal ? position.x : now.x, scrollRect->isVertical ? position.y : now.y});
}

void ScrollFocusController::Cancel() {
    ++requestVersion;
    if (scrollRect) scrollRect->StopMovement();
}

void ScrollFocusController::OnBeginDrag(PointerEvent& event) {
    if (event.pointer == leftMouse || event.pointer >= 0) Cancel();
}

void ScrollFocusController::Focus(const Ref<RectTransform>& target, bool immediate, std::function<void()> onComplete,
                                  Condition isCurrent) {
    // Comes before the checks, so that even a request without a target ends the running one.
    Cancel();
    if (!IsLive() || !HasReferences() || !target) return;
    LayoutAll();
    const auto position = CalculateCenteredPosition(*target);
    if (!immediate) return Focus([position] { return position; }, std::move(onComplete), std::move(isCurrent));
    // Moving the area may set off another request, which raises the number; this one's callback is
    // then dropped.
    const int version = requestVersion;
    Apply(position);
    if (onComplete && version == requestVersion) onComplete();
}

void ScrollFocusController::Focus(std::function<glm::vec2()> resolvePosition, std::function<void()> onComplete,
                                  Condition isCurrent) {
    Cancel();
    if (!IsLive() || !HasReferences()) return;
    Glide(std::move(resolvePosition), std::move(onComplete), std::move(isCurrent)).Forget();
}

// The version is compared first: an outdated glide must leave without Cancel, which would end the
// newer request as well.
bool ScrollFocusController::IsCurrent(int version, const Condition& isCurrent) {
    if (version != requestVersion) return false;
    if (!isCurrent || isCurrent()) return true;
    Cancel();
    return false;
}

/// All that it calls may begin another request, so it asks after each step whether it is still the newest.
Task<> ScrollFocusController::Glide(std::function<glm::vec2()> resolvePosition, std::function<void()> onComplete,
                                    Condition isCurrent) {
    const int version = requestVersion;
    co_await NextFrame(this);
    if (!IsCurrent(version, isCurrent)) co_return;
    LayoutAll();
    const auto end = resolvePosition();
    if (!IsCurrent(version, isCurrent)) co_return;
    scrollRect->StopMovement();
    const auto start = scrollRect->Position();
    const float duration = motionProfile->focusDuration;
    float elapsed = 0;
    // A duration of 0 skips the loop, and with it the division by it.
    while (elapsed < duration && glm::distance(start, end) > 1e-4f) {
        elapsed += float(Clock::Delta());
        const float part = motionProfile->EvaluateFocus(elapsed / duration);
        // The overshoot is cut off at the content's ends: on the way from 0.5 to 1, a part of 1.04
        // would lead to 1.02.
        Apply(glm::clamp(start + (end - start) * part, glm::vec2(0), glm::vec2(1)));
        if (!IsCurrent(version, isCurrent)) co_return;
        co_await NextFrame(this);
        if (!IsCurrent(version, isCurrent)) co_return;
    }
    // Also reached when the loop was skipped, so the end is set here in any case.
    Apply(end);
    if (!IsCurrent(version, isCurrent)) co_return;
    scrollRect->StopMovement();
    if (onComplete) onComplete();
}

// ---- row

void ScrollFocusRow::Bind(ScrollFocusController& owner) {
    controller = &owner;
    // A glide begun for the earlier binding holds the old number and fails its next check.
    ++bindingVersion;
}

void ScrollFocusRow::Focus(bool immediate) {
    if (!controller || !IsLive()) return;
    controller->Focus(&Rect(), immediate, {}, [row = Ref<ScrollFocusRow>(this), version = bindingVersion] {
        return row && row->IsLive() && row->bindingVersion == version;
    });
}

void ScrollFocusRow::OnPointerClick(PointerEvent& event) {
    if ((event.pointer == leftMouse || event.pointer >= 0) && !event.isDragging) Focus(false);
}

}  // namespace client
