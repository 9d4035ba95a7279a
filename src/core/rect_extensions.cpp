/*
 * Converts between canvas and screen, copies or sets the layout of rectangles, and moves scroll
 * areas. Nothing is kept between calls. Scroll positions run from 0 to 1, with 1 at the top.
 */
#include "core/rect_extensions.h"

#include <algorithm>
#include <glm/common.hpp>

#include "engine/base/log.h"
#include "engine/device/screen.h"
#include "engine/render/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_area.h"

namespace client {

glm::vec2 RectTransformExtension::ToScreenPos(const RectTransform& _trans) {
    const glm::vec2 pivot = CanvasToScreen(_trans, {0, 0}), size = _trans.SizeDelta();
    // On a screen 1080 high, a 100 by 40 rectangle with its pivot in the middle at (500, 300)
    // gives (475, 770); y is turned over to count from the top.
    return {pivot.x - size.x * _trans.Pivot().x / 2,
            float(Screen::Height()) - pivot.y - size.y * (1 - _trans.Pivot().y) / 2};
}

glm::vec2 RectTransformExtension::ToScreenSize(const RectTransform& _trans, const RectTransform& _rootCanvas) {
    const glm::vec2 canvas = _rootCanvas.Size();
    // The canvas's longer side sets the scale: 1920 units over 2560 pixels turn a width of 300
    // into 400.
    const float scale = canvas.y > canvas.x ? float(Screen::Height()) / canvas.y : float(Screen::Width()) / canvas.x;
    return _trans.Size() * scale;
}

void RectTransformExtension::CopyRectTransfrom(RectTransform& src, const RectTransform& target) {
    src.SetAnchors(target.AnchorMin(), target.AnchorMax());
    src.SetPivot(target.Pivot());
    src.SetSizeDelta(target.SizeDelta());
    src.SetRotation(target.Rotation());
    src.SetLocalScale(target.LocalScale());
    // A local place matches the target's only if both parents lie alike.
    src.SetLocalPosition(target.LocalPosition());
}

void RectTransformExtension::PlaceAcross(RectTransform& rect, float part) {
    // With both anchors at one x, the width no longer follows the parent's.
    rect.SetAnchors({part, rect.AnchorMin().y}, {part, rect.AnchorMax().y});
}

void ScrollRectExtension::TopY(ScrollArea& _scrollRect) {
    auto& content = *_scrollRect.Content();
    content.SetAnchoredPosition({content.AnchoredPosition().x, 0});
}

void ScrollRectExtension::ChangeAnchor(ScrollArea& _scrollRect, LayoutAlign _value) {
    const int place = static_cast<int>(_value);  // row by row from the upper left
    // Columns give 0, 0.5, 1 and rows 1, 0.5, 0: place 5, the right end of the middle row, scrolls
    // to (1, 0.5).
    _scrollRect.SetPosition({float(place % 3) / 2, 1 - float(place / 3) / 2});
}

void ScrollRectExtension::LerpPos(ScrollArea& _scrollRect, glm::vec2 _srcPos, glm::vec2 _targetPos, float _morph) {
    _scrollRect.Content()->SetAnchoredPosition(glm::mix(_srcPos, _targetPos, std::clamp(_morph, 0.0f, 1.0f)));
}

glm::vec2 Global::GameTools::GetCanvasPos(const RectTransform& canvas_t, glm::vec2 pos) {
    const auto found = ScreenToLocal(canvas_t, pos);
    if (found) Log::Info("{}, {}", found->x, found->y);
    return found.value_or(glm::vec2(0));
}

Ray Global::GameTools::screenPosToRay(glm::vec2 pos, const Camera& camera) {
    return camera.Through(pos);
}

}  // namespace client
