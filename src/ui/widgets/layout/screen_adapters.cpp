/*
 * Places interface elements by what the screen is like: over a target object, in proportion to the
 * screen's shape, beyond a frame of fixed width, or within the safe area. All but the first
 * remember the screen size they last worked for and compare it in LateUpdate.
 */
#include "ui/widgets/layout/screen_adapters.h"

#include "engine/base/log.h"
#include "engine/device/screen.h"
#include "engine/render/camera.h"
#include "engine/scene/register.h"
#include "engine/scene/scenes.h"
#include "engine/ui/canvas.h"

namespace client {

REGISTER(ImageAlignToTargetPivot)
REGISTER(RecttransformerPositionAdapter)
REGISTER(CornerPicture)
REGISTER(UGUIAdapter)

void ImageAlignToTargetPivot::Started() {
    if (!Canvas::Of(Object()))
        Log::Warning("ImageAlignToTargetPivot: 無法在 {} 的父層中找到 Canvas。", Object().Name());
    if (!followEveryFrame) Align();
}

void ImageAlignToTargetPivot::Update() {
    if (followEveryFrame) Align();
}

void ImageAlignToTargetPivot::Align() {
    const auto* canvas = Canvas::Of(Object());
    if (!target || !canvas) return;
    // Looked up until it is found, then kept; until then the canvas itself is the space.
    if (!safeAreaParent) safeAreaParent = Scenes::Find(safeAreaObjectName);
    const auto world = target->GetTransform().Position();
    const auto* over = Canvas::Of(*target);
    // A target on a canvas is projected by that canvas, any other by the main camera. With
    // neither, the image stays where it is.
    const auto* camera = over ? nullptr : Camera::Main();
    const auto seen = over     ? over->ToScreen(world)
                      : camera ? std::optional(glm::vec2(camera->ToScreen(world)))
                               : std::nullopt;
    const auto& space = safeAreaParent ? safeAreaParent->Rect() : canvas->Rect();
    const auto place = seen ? ScreenToLocal(space, *seen) : std::nullopt;
    if (place) Rect().SetAnchoredPosition(*place);
}

void RecttransformerPositionAdapter::Created() {
    if (!panel) panel = &Rect();
    // Kept so that each change starts from the original place and factors do not pile up.
    originAnchoredPosition = panel->AnchoredPosition();
    ChangeAnchoredPosition();
}

void RecttransformerPositionAdapter::LateUpdate() {
    if (refreshAlways || lastSize != Screen::Now().size) ChangeAnchoredPosition();
}

void RecttransformerPositionAdapter::ChangeAnchoredPosition() {
    lastSize = Screen::Now().size;
    // If the design is 1000 by 500 and the screen 1000 by 600, y = 100 becomes 100 * 0.6 / 0.5 =
    // 120.
    const float tallness = float(lastSize.y) / float(lastSize.x), designed = originSizeY / originSizeX;
    panel->SetAnchoredPosition({originAnchoredPosition.x, originAnchoredPosition.y * tallness / designed});
}

void CornerPicture::LateUpdate() {
    if (lastSize != Screen::Now().size) Grow();
}

void CornerPicture::Grow() {
    constexpr float frame = 1280;
    lastSize = Screen::Now().size;
    // A screen 1480 units wide gives 100, and a picture 200 wide then grows to 1.5. A narrower
    // screen gives a negative value, which shrinks it.
    const float beyond = (float(lastSize.x) / Screen::PixelsPerUnit() - frame) / 2;
    Rect().SetAnchoredPosition({beyond, Rect().AnchoredPosition().y});
    Rect().SetLocalScale(glm::vec3(1 + beyond / Rect().Width()));
}

void UGUIAdapter::LateUpdate() {
    if (refreshAlways || lastSize != Screen::Now().size) Refresh();
}

void UGUIAdapter::Refresh() {
    const auto& safe = Screen::SafeArea();
    // Stores the new size and compares the old one, so the logs come only on a change, even with
    // refreshAlways.
    const bool isNew = std::exchange(lastSize, Screen::Now().size) != Screen::Now().size;
    const glm::vec2 screen(lastSize);
    if (isNew) {
        Log::Info("<color=#FFFF00>Current Safe Area w: {}, h: {}, x: {}, y: {}</color>", safe.width, safe.height,
                  safe.x, safe.y);
        Log::Info("<color=#32CD32>Current Resolution w: {}, h: {}, dpi: {}</color>", screen.x, screen.y,
                  Screen::Now().dotsPerInch);
    }
    auto& fitted = panel ? *panel : Rect();
    // Anchors are fractions of the screen: a safe area from 100 to 1900 on 2000 pixels gives 0.05
    // to 0.95.
    fitted.SetAnchors(safe.LowerLeft() / screen, safe.UpperRight() / screen);
}

}  // namespace client
