/*
 * Implements the helpers for scene objects, labels, scroll areas, camera stacks and canvas
 * positions. They keep no state of their own and act directly on what they are given. The canvas
 * conversions form a chain: world to screen, screen to fraction, fraction to canvas.
 */
#include "core/extensions.h"

#include "engine/base/utf16.h"
#include "engine/device/screen.h"
#include "engine/render/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/task/waits.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_area.h"

namespace client::Extensions {

void DestroyAllChildren(SceneObject& parent, const std::vector<SceneObject*>& keep) {
    for (auto* child : parent.Children())
        if (std::ranges::find(keep, child) == keep.end()) child->Destroy();
}

Task<> DestroyAllChildrenAsync(Ref<SceneObject> parent) {
    DestroyAllChildren(*parent);
    co_await NextFrame();
}

void CloseAllChildren(SceneObject& parent) {
    // Walks over a copy, since switching a child off can run code that changes the parent's list.
    for (auto* child : std::vector(parent.Children())) child->SetActive(false);
}

void RefreshGameObject(SceneObject& object) {
    object.SetActive(false);
    object.SetActive(true);
}

void SetLayerRecursively(SceneObject& object, std::string_view layerName) {
    object.SetLayer(layerName);
    for (auto* child : object.Children()) SetLayerRecursively(*child, layerName);
}

// Old breaks are taken out first, so repeated calls don't pile them up. Tags are copied without
// being counted: "ab<b>cd</b>" with 2 becomes "ab<br><b>cd<br></b>".
void Break(Label& label, int maxNum) {
    constexpr std::string_view lineBreak = "<br>";
    std::string text = label.Text();
    for (size_t at; (at = text.find(lineBreak)) != std::string::npos;) text.erase(at, lineBreak.size());
    label.SetText(text);
    if (maxNum <= 0) return;

    std::string broken;
    int visible = 0;
    for (size_t i = 0; i < text.size();) {
        // A '<' with no '>' after it is no tag and counts as a visible character.
        const size_t tagEnd = text[i] == '<' ? text.find('>', i) : std::string::npos;
        if (tagEnd != std::string::npos) {
            broken.append(text, i, tagEnd + 1 - i);
            i = tagEnd + 1;
            continue;
        }
        do broken += text[i++];
        while (i < text.size() && (text[i] & 0xC0) == 0x80);  // the rest of the character
        if (++visible % maxNum == 0) broken += lineBreak;
    }
    label.SetText(broken);
}

void ScrollToTop(ScrollArea& area) {
    area.SetPosition({area.Position().x, 1});
}
void ScrollToBottom(ScrollArea& area) {
    area.SetPosition({area.Position().x, 0});
}

void ScrollToTarget(ScrollArea& area, const RectTransform* child) {
    if (!child || !area.Content()) return;
    // The content moves against the child's offset: with the viewport at y 0 and the child at y
    // -300, the content goes to y 300.
    const auto place = -(area.Viewport().LocalPosition() + child->LocalPosition());
    area.Content()->SetLocalPosition({place.x, place.y, 0});
}

bool HasScrollToTop(const ScrollArea& area, float distance) {
    return area.Content()->AnchoredPosition().y <= distance;
}
bool HasScrollToBottom(const ScrollArea& area, float distance) {
    const auto& content = *area.Content();
    // With content 1000 high, a viewport of 400 and distance 0, this holds from y 600 on.
    return content.AnchoredPosition().y + area.Viewport().Height() >= content.Height() - distance;
}

void AddCameraStack(Camera* camera, Camera* overlay) {
    if (camera && overlay) camera->overlays.push_back(overlay);
}
void RemoveCameraStack(Camera* camera, Camera* overlay) {
    // Removes every entry of this overlay, also when it was added more than once.
    if (camera && overlay) std::erase(camera->overlays, overlay);
}
void ClearCameraStack(Camera* camera) {
    if (camera) camera->overlays.clear();
}

glm::vec3 ViewportToCanvasPosition(const Canvas& canvas, glm::vec2 fraction) {
    // On a canvas of 1920 x 1080 the fraction (1, 1) gives (960, 540), and (0.5, 0.5) the origin.
    return {(fraction - glm::vec2(0.5f)) * canvas.Rect().Size(), 0};
}
glm::vec3 ScreenToCanvasPosition(const Canvas& canvas, glm::vec2 screenPoint) {
    return ViewportToCanvasPosition(canvas, screenPoint / glm::vec2(Screen::Now().size));
}
glm::vec3 WorldToCanvasPosition(const Canvas& canvas, glm::vec3 world, const Camera* camera) {
    if (!camera) camera = Camera::Main();
    // Without any camera the answer is the origin, the middle of the canvas.
    return camera ? ScreenToCanvasPosition(canvas, camera->ToScreen(world)) : glm::vec3(0);
}

}  // namespace client::Extensions
