/*
 * Turns the screen's safe area from pixels into fractions, as anchors for a rectangle or as the
 * viewport of the main camera. SafeArea fits itself after its start and whenever its parent
 * changes; SafeAreaCamera does so once, at its start.
 */
#include "spare/widgets/safe_area.h"

#include "engine/device/screen.h"
#include "engine/render/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"

namespace client {

REGISTER(SafeArea)
REGISTER(SafeAreaCamera)

void SafeArea::SetCanvas(Canvas& canvas) {
    m_parentCanvas = &canvas;
}

void SafeArea::Created() {
    if (!m_safeAreaRect) m_safeAreaRect = &Rect();
    FindCanvas();
}

void SafeArea::Started() {
    CallLater("fit", 0, [this] { UpdateSizeToSafeArea(); });
}

void SafeArea::ParentChanged() {
    FindCanvas();
    UpdateSizeToSafeArea();
}

void SafeArea::FindCanvas() {
    // A canvas that is already set stays, also under a new parent.
    if (!m_parentCanvas) m_parentCanvas = Canvas::Of(Object());
}

void SafeArea::UpdateSizeToSafeArea() {
    if (!m_safeAreaRect || !m_parentCanvas) return;
    const float height = m_parentCanvas->Rect().Height() * Screen::PixelsPerUnit();
    if (height <= 0) return;
    const auto& safe = Screen::SafeArea();
    // On a height of 2000 with a safe bottom of 100 and an offset of 20, the lower anchor is 120 /
    // 2000 = 0.06; with ManualOnly it is 0.01.
    const float bottom = (bottomMode == BottomMode::UseSafeArea ? safe.y : 0) + bottomOffsetPixels;
    m_safeAreaRect->SetPivot({0.5f, 0.5f});
    m_safeAreaRect->SetAnchors({0, bottom / height}, {1, safe.Top() / height});
    // Without offsets the edges lie exactly on the anchors, over the parent's full width.
    m_safeAreaRect->SetOffsets({0, 0}, {0, 0});
}

void SafeAreaCamera::Started() {
    auto* camera = Camera::Main();
    if (!camera) return;
    const auto& safe = Screen::SafeArea();
    const auto width = float(Screen::Width()), height = float(Screen::Height());
    camera->viewport = {safe.x / width, safe.y / height, safe.width / width, safe.height / height};
}

}  // namespace client
