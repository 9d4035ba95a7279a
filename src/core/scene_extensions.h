#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/scene_object.h"
#include "engine/task/task.h"

namespace engine {
class Animator;
class Camera;
class Canvas;
class Label;
class ScrollArea;
class SkeletonData;
class SkeletonPose;
struct SkeletonAttachment;
}  // namespace engine

namespace client {

using namespace engine;

/// Small functions on scene objects, texts, scroll areas, cameras, animators and canvases.
namespace Extensions {

/// At the end of the frame; until then the children are there, and counted.
void DestroyAllChildren(SceneObject& parent, const std::vector<SceneObject*>& keep = {});
/// Goes on when they are gone.
Task<> DestroyAllChildrenAsync(Ref<SceneObject> parent);
void CloseAllChildren(SceneObject& parent);
std::vector<SceneObject*> Children(const SceneObject& parent);
/// Runs its disabled and enabled hooks again.
void RefreshGameObject(SceneObject& object);
/// An unknown layer changes nothing.
void SetLayerRecursively(SceneObject& object, std::string_view layer);
void SetTag(SceneObject& object, std::string tag);

void TMPNormal(Label& label, std::string text, std::string_view hexColor);
/// Breaks the text anew after every so many visible characters.
void Break(Label& label, int maxNum);

void ScrollToTop(ScrollArea& area);
void ScrollToBottom(ScrollArea& area);
/// Brings a child of the content to the viewport's middle; nothing without one.
void ScrollToTarget(ScrollArea& area, const RectTransform* child);
/// Whether it is no farther from that end than the distance.
bool HasScrollToTop(const ScrollArea& area, float distance = 0);
bool HasScrollToBottom(const ScrollArea& area, float distance = 0);

/// Null when the skin, the slot or the attachment is missing.
std::shared_ptr<const SkeletonAttachment> GetSpineAttachment(const SkeletonData& data, std::string_view skinName,
                                                             std::string_view slotName,
                                                             const std::string& attachmentName);
/// Nothing happens when there is no such slot.
void AssignAttachment(SkeletonPose& skeleton, std::string_view slotName,
                      std::shared_ptr<const SkeletonAttachment> attachment);

// Nothing happens when one of the cameras is missing.
void AddCameraStack(Ref<Camera> camera, Ref<Camera> overlay);
void RemoveCameraStack(Ref<Camera> camera, Ref<Camera> overlay);
void ClearCameraStack(Ref<Camera> camera);

void ResetAllTrigger(Animator& animator);
void ResetAllBoolean(Animator& animator);
void ResetAllInteger(Animator& animator);

/// These count from the canvas's middle.
glm::vec3 ViewportToCanvasPosition(const Canvas& canvas, glm::vec3 viewportPoint);
/// As the camera sees it, which is the main camera unless another is given.
glm::vec3 WorldToCanvasPosition(const Canvas& canvas, glm::vec3 world, Ref<Camera> camera = {});
glm::vec3 ScreenToCanvasPosition(const Canvas& canvas, glm::vec2 screenPoint);

}  // namespace Extensions

}  // namespace client
