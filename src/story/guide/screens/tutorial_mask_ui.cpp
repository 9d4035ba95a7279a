/*
 * Lays a layer over the game and decides which presses get through it. SetShade picks one of four
 * states: no dark, plain dark, dark with a hole, or dark with a copy of the target on top. The
 * methods that show something choose the state first, then place the parts and bind the press that
 * leads on. Targets on the screen or in the world are first turned into a rectangle in the layer's
 * own coordinates, from which hole, text and light are placed. The same few buttons serve one step
 * after the other, so old bindings have to go before new ones come.
 */
#include "story/guide/screens/tutorial_mask_ui.h"

#include <algorithm>
#include <array>
#include <cfloat>

#include "engine/base/log.h"
#include "engine/render/draw_list.h"
#include "engine/render/subject.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"

namespace client {

REGISTER(TutorialMaskUI)

namespace {

// The first is both a trigger of animatorLight and what guideLight plays. The second is the key
// under which OnHide cancels the call that KeepTouchesAway has set up.
constexpr const char *pulse = "Tutorail_Light", *keepingAway = "touches are kept away";

/// The part of a rectangle that these points in the world take, as the camera sees them.
std::optional<Rectangle> AreaSeen(const Camera& camera, const std::array<glm::vec3, 4>& corners,
                                  const RectTransform& in) {
    // Starts inside out, so that the first point sets both ends. If no corner gives a point, least
    // stays greater than most, and the result is empty.
    glm::vec2 least(FLT_MAX), most(-FLT_MAX);
    for (const auto& corner : corners)
        if (const auto point = ScreenToLocal(in, glm::vec2(camera.ToScreen(corner)))) {
            least = glm::min(least, *point);
            most = glm::max(most, *point);
        }
    if (least.x > most.x) return {};
    return Rectangle::Between(least, most);
}

// Without a camera the target is measured directly; with one, its corners are projected through
// that camera.
std::optional<Rectangle> AreaOf(const RectTransform& target, const Camera* worldCamera, const RectTransform& in) {
    return worldCamera ? AreaSeen(*worldCamera, target.WorldCorners(), in) : target.BoundsIn(in);
}

// The picture's area is flat and in its own coordinates, so its four corners go through the world
// matrix first. Empty when there is no picture for this view.
std::optional<Rectangle> AreaOf(Subject& picture, const Camera& camera, const RectTransform& in) {
    const auto* drawn = picture.PictureFrom(camera.View());
    if (!drawn) return {};
    const auto area = drawn->Area();
    const auto toWorld = picture.PictureToWorld();
    const auto corner = [&](float x, float y) { return glm::vec3(toWorld * glm::vec4(x, y, 0, 1)); };
    return AreaSeen(camera,
                    {corner(area.x, area.y), corner(area.x, area.Top()), corner(area.Right(), area.Top()),
                     corner(area.Right(), area.y)},
                    in);
}

// The position is that of the pivot, hence the shift from the centre. With pivot (0, 0), size 100
// x 40 and centre (50, 20), it becomes (50, 20) - (50, 20) = (0, 0), the lower left corner. The
// area has to be in the coordinates in which the rect's local position counts.
void Cover(RectTransform& rect, const Rectangle& area) {
    rect.SetSize(area.Size());
    rect.SetLocalPosition({area.Center() + (rect.Pivot() - glm::vec2(0.5f)) * area.Size(), 0});
}

void Unbind(ButtonPlus& button) {
    button.clicked.RemoveListeners();
    button.onLongPress.RemoveListeners();
    button.onLongPressCombo.RemoveListeners();
    button.isLongPress = false;
}

}  // namespace

// ---- what is dark, and what can be pressed

void TutorialMaskUI::SetShade(Shade shade) {
    // Whatever the old state had bound to the dark goes here, so a new listener must be added
    // after SetShade, not before.
    baseMaskBtn->clicked.RemoveListeners();
    baseMaskBtn->Object().SetActive(shade == Shade::Dark || shade == Shade::Clone);
    holeMask->Object().SetActive(shade == Shade::Hole);
    cloneMask->SetActive(shade == Shade::Clone);
}

void TutorialMaskUI::ResetContent() {
    SetShade(Shade::Dark);
    // SetSpeakerContentTarget may have made the dark invisible.
    baseMaskBtn->Target()->SetAlpha(0.75f);
    for (auto* button : {targetMask.Get(), maskBtn.Get()}) Unbind(*button);
    cloneMask->ClearChildren();
    maskBtn->Object().SetActive(false);
    speakerTarget->Object().SetActive(false);
    noSpeakerTarget->Object().SetActive(false);
    guideLight->Object().SetActive(false);
}

// With an empty next the button is left with nothing bound.
void TutorialMaskUI::GoOnWith(ButtonPlus& button, std::function<void()> next) {
    Unbind(button);
    if (next) button.clicked.Add(std::move(next));
}

/// Presses mean what they mean on the real button, as long as that can be used.
void TutorialMaskUI::PassOn(ButtonPlus& pressed, Button& real, const MaskStep& step) {
    Unbind(pressed);
    pressed.isLongPress = step.isLongPress;
    // The real button acts first, then next runs, if this kind of press is the one that goes on.
    // The real button is looked up again at the time of the press: if it is gone or cannot be
    // used, neither happens and the step stays. next is copied, so the step need not outlive this
    // call.
    const auto pass = [&](BoundEvent<>& event, auto act, bool goesOn) {
        event.Add([button = Ref<Button>(&real), act, next = goesOn ? step.next : nullptr] {
            if (!button || !button->CanBeUsed()) return;
            act(*button);
            if (next) next();
        });
    };
    // A step with isLongPress still passes a short click on, but the click does not lead further.
    pass(
        pressed.clicked, [](Button& button) { button.Click(); }, !step.isLongPress);
    // A plain Button has no long presses to pass on.
    if (!real.As<ButtonPlus>()) return;
    pass(
        pressed.onLongPress, [](Button& button) { button.As<ButtonPlus>()->onLongPress(); }, step.isLongPress);
    pass(
        pressed.onLongPressCombo, [](Button& button) { button.As<ButtonPlus>()->onLongPressCombo(); },
        step.isOnLongPressCombo);
}

void TutorialMaskUI::KeepTouchesAway() {
    constexpr double longest = 10;
    Object().SetActive(true);
    // The listener does nothing but must not be empty: without one, SetSpeakerContentTarget
    // returns before it makes the dark invisible.
    SetSpeakerContentTarget("", [] {});
    CallLater(keepingAway, longest, [this] { HideGuideLight(); });
}

void TutorialMaskUI::OnHide() {
    CancelCalls(keepingAway);
    ResetContent();
}

// ---- around a target

void TutorialMaskUI::SetMaskTarget(RectTransform& target, const MaskStep& step) {
    // Binds targetMask to step.next alone. PassOn must come after it, as it replaces that binding
    // with one that also presses the real button.
    SetCustomMask(target.BoundsIn(holeMask->Rect()), step);
    if (step.isShowTip) return;
    auto* control = target.Object().GetBelow<Control>();
    if (auto* button = control ? control->As<Button>() : nullptr) return PassOn(*targetMask, *button, step);
    // For a toggle, the binding from SetCustomMask stays: a press in the hole runs next.
    if ((control && control->As<Toggle>()) || !step.next) return;
    maskBtn->Object().SetActive(true);  // there is nothing to press
    GoOnWith(*maskBtn, step.next);
}

// The step is taken by value because it is used only after the wait. The camera is asked for after
// the wait, too, so it is the one that is current when the target is there. A failure is logged
// and leaves the mask as it was, since SetCustomMask comes last.
Task<bool> TutorialMaskUI::SetMaskTarget(Task<Ref<SceneObject>> awaited, std::function<Camera*()> targetRenderCamera,
                                         MaskStep step) {
    const auto target = co_await awaited;
    const auto fail = [](const char* reason) {
        Log::Error("TutorialMaskUI.SetMaskTarget 失敗：{}", reason);
        return false;
    };
    if (!target) co_return fail("target 為 null");
    const auto* camera = targetRenderCamera ? targetRenderCamera() : nullptr;
    std::optional<Rectangle> area;
    // A Subject without a RectTransform of its own is a thing in the world and can be measured
    // only through a camera.
    if (auto* picture = target->GetBelow<Subject>(); picture && !target->RectOrNull()) {
        if (!camera) co_return fail("targetRenderCamera 為 null（無法計算 2/3D 物件的螢幕座標）");
        area = AreaOf(*picture, *camera, holeMask->Rect());
    } else if (const auto* rect = target->GetBelow<RectTransform>()) {
        const auto* canvas = Canvas::Of(rect->Object());
        // A canvas that is drawn straight to the screen needs no camera, and one that was given is
        // ignored then.
        const bool isOnScreen = canvas && std::ranges::count(Canvas::OnScreen(), canvas);
        if (!isOnScreen && !camera) co_return fail("targetRenderCamera 為 null（無法計算非主 Canvas 目標的螢幕座標）");
        area = AreaOf(*rect, isOnScreen ? nullptr : camera, holeMask->Rect());
    } else {
        co_return fail("target 不是 UI（RectTransform）也不是 2/3D 物件（Renderer）");
    }
    if (!area) co_return fail("the camera does not see it");
    SetCustomMask(*area, step);
    co_return true;
}

void TutorialMaskUI::SetCustomMask(const Rectangle& area, const MaskStep& step) {
    SetShade(Shade::Hole);
    constexpr float dark = 0.75f, dusk = 0.35f;
    auto& mask = holeMask->Rect();
    holeMask->Get<MaskImage>()->SetAlpha(step.isQuestion ? dusk : dark);
    // sizeOffset grows the hole evenly around its middle: 100 x 40 with an offset of (20, 20)
    // gives 120 x 60, ten more on every side.
    const glm::vec2 size = area.Size() + step.sizeOffset, middle = area.Center() + step.posOffset;
    const auto hole = Rectangle::Between(middle - size * 0.5f, middle + size * 0.5f);
    Cover(targetMask->Rect(), hole);
    // The hole's middle counts from the mask's lower left corner. If the bounds begin at (-960,
    // -540), a middle of (0, 0) is handed over as (960, 540).
    holeMask->SetHole(middle - mask.Bounds().LowerLeft(), size);
    maskBtn->Object().SetActive(step.isShowTip);
    GoOnWith(step.isShowTip ? *maskBtn : *targetMask, step.next);
    animatorLight->SetTrigger(step.isPlayLight ? pulse : "Normal");
    SetContent(step.content, hole, step.contentPlace);
}

// The press is passed on only if the target has a Button at or below it and the copy has a
// ButtonPlus on its root. Otherwise a tap anywhere leads on, provided there is a next.
void TutorialMaskUI::SetCloneTarget(SceneObject& target, const MaskStep& step) {
    SetShade(Shade::Clone);
    cloneMask->ClearChildren();
    const auto area = target.Rect().BoundsIn(cloneMask->Rect());
    auto& copy = target.Copy(cloneMask.Get());
    // With both anchors on one point, the size that Cover sets does not depend on the parent's.
    copy.Rect().SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    Cover(copy.Rect(), area);
    auto& group = copy.GetOrAdd<CanvasGroup>();
    group.SetIgnoresGroupsAbove(true);
    // Without a next the copy is only to be looked at and takes no presses.
    group.SetBlocksPointers(step.next != nullptr);

    auto* real = target.GetBelow<Button>();
    auto* pressed = copy.Get<ButtonPlus>();
    if (pressed) pressed->clicked.bindings.clear();  // the real one runs them
    const bool isPassedOn = real && pressed;
    if (isPassedOn) PassOn(*pressed, *real, step);
    maskBtn->Object().SetActive(!isPassedOn && step.next);
    if (!isPassedOn) GoOnWith(*maskBtn, step.next);
    SetContent(step.content, area, step.contentPlace);
}

void TutorialMaskUI::SetContent(const std::string& content, const Rectangle& beside, NoSpeakerContentPosTag place) {
    auto& box = *noSpeakerTarget;
    box.Object().SetActive(!content.empty());
    if (content.empty()) return;
    noSpeakerContent->SetText(content);
    // The box's size depends on the new text, and the distance below needs that size.
    LayoutNow(box.Object());
    // Half of both sizes puts the box edge to edge with the target: a hole 40 high and a box 60
    // high are 50 apart from middle to middle. The order of sides has to match
    // NoSpeakerContentPosTag.
    const glm::vec2 distance = (beside.Size() + box.Size()) * 0.5f;
    constexpr std::array<glm::vec2, 4> sides{{{0, 1}, {0, -1}, {-1, 0}, {1, 0}}};
    box.SetLocalPosition({beside.Center() + distance * sides[size_t(place)], 0});
}

// ---- someone speaks

void TutorialMaskUI::SetSpeakerContentTarget(const std::string& content, std::function<void()> next, bool isShowTip) {
    // Must come before the listener is added, as SetShade removes what is bound to the dark.
    SetShade(Shade::Dark);
    SetSpeakerContent(content, isShowTip);
    if (!next) return;
    baseMaskBtn->Target()->SetAlpha(content.empty() ? 0 : 0.75f);
    baseMaskBtn->clicked.Add(std::move(next));
}

void TutorialMaskUI::SetSpeakerContent(const std::string& content, bool isShowTip) {
    speakerTarget->Object().SetActive(!content.empty());
    speakerTipImage->SetActive(isShowTip);
    speakerContent->SetText(content);
}

// ---- the light

void TutorialMaskUI::PlaceGuideLight(const RectTransform& target, const Camera* worldCamera) {
    constexpr float margin = 20;
    auto& light = guideLight->Rect();
    const auto area = AreaOf(target, worldCamera, light.Object().Parent()->Rect());
    if (area) Cover(light, Rectangle::Between(area->LowerLeft() - margin, area->UpperRight() + margin));
}

void TutorialMaskUI::PlayGuideLight(const RectTransform& target, const Camera* worldCamera) {
    Object().SetActive(true);
    SetShade(Shade::None);
    for (auto* hidden : {&maskBtn->Object(), &speakerTarget->Object(), &noSpeakerTarget->Object()})
        hidden->SetActive(false);
    PlaceGuideLight(target, worldCamera);
    guideLight->Object().SetActive(true);
}

// Leaves shade, texts and bindings alone, unlike PlayGuideLight.
void TutorialMaskUI::PlayGuideLightWithMask(const RectTransform& target) {
    PlaceGuideLight(target, nullptr);
    guideLight->Object().SetActive(true);
    guideLight->Play(pulse);
}

Task<bool> TutorialMaskUI::PlayGuideLightTimes(Ref<RectTransform> target, int times, CancelToken token,
                                               Ref<Camera> worldCamera) {
    // The light is placed anew for every pulse, so it catches up with a target that has moved, and
    // the target may vanish between two pulses.
    for (int i = 0; i < times; ++i) {
        if (!target) co_return false;
        PlayGuideLight(*target, worldCamera.Get());
        guideLight->Play(pulse);
        // At half speed a pulse takes twice its length. The lower limit keeps a speed of 0 from
        // dividing by zero.
        const double length = guideLight->Length() / std::max(guideLight->Speed(), 0.01f), end = Clock::Time() + length;
        // The wait also ends when the light is switched off, as ResetContent does; that counts as
        // taken away.
        co_await Until([this, end] { return !guideLight->Object().IsActive() || Clock::Time() >= end; }, token);
        if (!guideLight->Object().IsActive()) co_return false;
    }
    HideGuideLight();
    co_return true;
}

// Hides the whole screen, and not the light alone.
void TutorialMaskUI::HideGuideLight() {
    guideLight->Object().SetActive(false);
    if (Object().IsSwitchedOn()) Hide();
}

}  // namespace client
