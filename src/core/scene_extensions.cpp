/*
 * Handles the children of scene objects, labels, scroll areas, skeletons, camera stacks and
 * animators, without state of its own. The longest path is Break, which reads the laid-out
 * characters of a label and uses EndOf to find where each line ends in the source. World and
 * screen points reach the canvas through ViewportToCanvasPosition, as shares of the view.
 */
#include "core/scene_extensions.h"

#include <algorithm>
#include <boost/algorithm/string/erase.hpp>

#include "core/color_tool.h"
#include "engine/anim/animator.h"
#include "engine/anim/skeleton.h"
#include "engine/base/utf16.h"
#include "engine/device/screen.h"
#include "engine/render/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/task/waits.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_area.h"

namespace client {
namespace {

/// Where a visible character ends in its source, in UTF-16 units.
size_t EndOf(const MarkedCharacter& character, const MarkedText& text, std::string_view source) {
    const auto start = static_cast<size_t>(character.source);
    // A character above 0xFFFF takes two UTF-16 units, any other takes one.
    if (text.runs.at(static_cast<size_t>(character.run)).sprite.empty())
        return start + (character.code > 0xFFFF ? 2 : 1);
    // A sprite stands for its whole tag, so it ends behind the next '>'.
    const std::string tag = Utf16Slice(source, start);
    return start + Utf16Length(tag.substr(0, tag.find('>') + 1));
}

}  // namespace

void Extensions::DestroyAllChildren(SceneObject& parent, const std::vector<SceneObject*>& keep) {
    // Destroy takes effect at the end of the frame, so the list can be walked directly.
    for (auto* child : parent.Children())
        if (std::ranges::find(keep, child) == keep.end()) child->Destroy();
}

Task<> Extensions::DestroyAllChildrenAsync(Ref<SceneObject> parent) {
    DestroyAllChildren(*parent);
    // After this wait the caller finds the children gone.
    co_await NextFrame();
}

void Extensions::CloseAllChildren(SceneObject& parent) {
    // Runs over the copy that Children returns, since switching an object off may run code that
    // changes the list.
    for (auto* child : Children(parent)) child->SetActive(false);
}

std::vector<SceneObject*> Extensions::Children(const SceneObject& parent) {
    return parent.Children();
}

void Extensions::RefreshGameObject(SceneObject& object) {
    // An object that was inactive ends up active as well.
    object.SetActive(false);
    object.SetActive(true);
}

void Extensions::SetLayerRecursively(SceneObject& object, std::string_view layer) {
    object.SetLayer(layer);
    for (auto* child : object.Children()) SetLayerRecursively(*child, layer);
}

void Extensions::SetTag(SceneObject& object, std::string tag) {
    object.SetTag(std::move(tag));
}

void Extensions::TMPNormal(Label& label, std::string text, std::string_view hexColor) {
    label.SetColor(ColorTool::HexToRGB(hexColor));
    label.SetText(std::move(text));
}

void Extensions::Break(Label& label, int maxNum) {
    const std::string source = boost::algorithm::erase_all_copy(label.Text(), "<br>");
    // Old breaks go before the layout is read, so repeated calls do not pile them up and the
    // characters' positions refer to `source`. With a maxNum of 0 or less this is all that
    // happens.
    label.SetText(source);
    const MarkedText& text = label.Layout().Text();
    const size_t perLine = static_cast<size_t>(std::max(maxNum, 0)), count = text.characters.size();
    if (perLine == 0 || count < perLine) return;

    std::string broken;
    size_t done = 0;
    // Visible characters are counted, while the slices carry the tags between them along: "abcde"
    // with 2 per line becomes "ab<br>cd<br>e".
    for (size_t last = perLine; last <= count; last += perLine) {
        const size_t end = EndOf(text.characters[last - 1], text, source);
        broken += Utf16Slice(source, done, end) + "<br>";
        done = end;
    }
    // The label gets its new text only now, as `text` refers to its own layout until here.
    label.SetText(broken + Utf16Slice(source, done));
}

void Extensions::ScrollToTop(ScrollArea& area) {
    area.SetPosition({area.Position().x, 1});
}

void Extensions::ScrollToBottom(ScrollArea& area) {
    area.SetPosition({area.Position().x, 0});
}

void Extensions::ScrollToTarget(ScrollArea& area, const RectTransform* child) {
    if (!child) return;
    // The layout must be up to date, or the places read next could be old ones.
    LayoutNow(area.Object());
    const glm::vec3 place = area.Viewport().LocalPosition() + child->LocalPosition();
    area.Content()->SetLocalPosition({-place.x, -place.y, 0});
}

bool Extensions::HasScrollToTop(const ScrollArea& area, float distance) {
    return area.Content()->AnchoredPosition().y <= distance;
}

bool Extensions::HasScrollToBottom(const ScrollArea& area, float distance) {
    const auto& content = *area.Content();
    // With a viewport of 400, content of 1000 and a distance of 10, this holds from y = 590 on.
    return content.AnchoredPosition().y + area.Viewport().Height() >= content.Height() - distance;
}

std::shared_ptr<const SkeletonAttachment> Extensions::GetSpineAttachment(const SkeletonData& data,
                                                                         std::string_view skinName,
                                                                         std::string_view slotName,
                                                                         const std::string& attachmentName) {
    const auto skin = data.Skin(skinName);
    if (!skin) return nullptr;
    // Attachments are keyed by slot and name together, so the same name may stand in several
    // slots.
    const auto found = skin->attachments.find({data.Slot(slotName), attachmentName});
    return found == skin->attachments.end() ? nullptr : found->second;
}

void Extensions::AssignAttachment(SkeletonPose& skeleton, std::string_view slotName,
                                  std::shared_ptr<const SkeletonAttachment> attachment) {
    skeleton.SetAttachment(skeleton.Data().Slot(slotName), std::move(attachment));
}

void Extensions::AddCameraStack(Ref<Camera> camera, Ref<Camera> overlay) {
    // Adding twice stacks the overlay twice; RemoveCameraStack takes out all of its entries.
    if (camera && overlay) camera->overlays.push_back(overlay);
}

void Extensions::RemoveCameraStack(Ref<Camera> camera, Ref<Camera> overlay) {
    if (camera && overlay) std::erase(camera->overlays, overlay);
}

void Extensions::ClearCameraStack(Ref<Camera> camera) {
    if (camera) camera->overlays.clear();
}

void Extensions::ResetAllTrigger(Animator& animator) {
    for (const auto& name : animator.Parameters(ParameterKind::Trigger)) animator.ResetTrigger(name);
}

void Extensions::ResetAllBoolean(Animator& animator) {
    for (const auto& name : animator.Parameters(ParameterKind::Bool)) animator.SetBool(name, false);
}

void Extensions::ResetAllInteger(Animator& animator) {
    for (const auto& name : animator.Parameters(ParameterKind::Int)) animator.SetInt(name, 0);
}

glm::vec3 Extensions::ViewportToCanvasPosition(const Canvas& canvas, glm::vec3 viewportPoint) {
    // The canvas's middle is the origin: (0.75, 0.5) on 1920 by 1080 gives (480, 0).
    const glm::vec2 place = (glm::vec2(viewportPoint) - 0.5f) * canvas.Rect().Size();
    return {place, 0};
}

glm::vec3 Extensions::WorldToCanvasPosition(const Canvas& canvas, glm::vec3 world, Ref<Camera> camera) {
    if (!camera) camera = Camera::Main();
    return ViewportToCanvasPosition(canvas, camera->View().ToViewport(world));
}

glm::vec3 Extensions::ScreenToCanvasPosition(const Canvas& canvas, glm::vec2 screenPoint) {
    // Pixels become shares of the screen first, so the canvas may have another size than the
    // screen.
    return ViewportToCanvasPosition(
        canvas, {screenPoint.x / float(Screen::Width()), screenPoint.y / float(Screen::Height()), 0});
}

}  // namespace client
