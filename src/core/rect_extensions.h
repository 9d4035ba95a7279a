#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/base/ray.h"

namespace engine {
class Camera;
class RectTransform;
class ScrollArea;
enum class LayoutAlign;
}  // namespace engine

namespace client {

using namespace engine;

namespace RectTransformExtension {

/// In pixels, from the screen's upper left corner: half way from the pivot to the rectangle's own.
glm::vec2 ToScreenPos(const RectTransform& _trans);
glm::vec2 ToScreenSize(const RectTransform& _trans, const RectTransform& _rootCanvas);
/// Gives `src` the place and shape of `target`.
void CopyRectTransfrom(RectTransform& src, const RectTransform& target);
/// Hangs it on that part of its parent's width, as milestones hang on a bar.
void PlaceAcross(RectTransform& rect, float part);

}  // namespace RectTransformExtension

namespace ScrollRectExtension {

void TopY(ScrollArea& _scrollRect);
/// Scrolls to a corner, a side or the middle.
void ChangeAnchor(ScrollArea& _scrollRect, LayoutAlign _value);
/// Puts the content between two places.
void LerpPos(ScrollArea& _scrollRect, glm::vec2 _srcPos, glm::vec2 _targetPos, float _morph);

}  // namespace ScrollRectExtension

namespace Global::GameTools {

/// A point of the screen in the rectangle's own space; (0, 0) when it cannot be seen from there.
glm::vec2 GetCanvasPos(const RectTransform& canvas_t, glm::vec2 pos);
Ray screenPosToRay(glm::vec2 pos, const Camera& camera);

}  // namespace Global::GameTools

}  // namespace client
