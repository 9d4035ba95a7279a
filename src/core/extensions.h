#pragma once

#include <algorithm>
#include <stdexcept>
#include <vector>

#include "core/string_tool.h"
#include "engine/base/record.h"
#include "engine/scene/scene_object.h"
#include "engine/task/task.h"

namespace engine {
class Camera;
class Canvas;
class Label;
class ScrollArea;
}  // namespace engine

/// Small functions on lists, texts, objects and controls that every part of the game uses.
namespace client::Extensions {

// ---- values

/// A whole text as a number; nothing is 0. Raises for any other text and for what does not fit.
template <class Number>
Number Parse(std::string_view text) {
    if (text.empty()) return 0;
    const auto number = ToNumber<Number>(text);
    if (!number) throw std::invalid_argument("not a number: " + std::string(text));
    return *number;
}
inline uint8_t ToByte(std::string_view text) {
    return Parse<uint8_t>(text);
}
inline int16_t ToShort(std::string_view text) {
    return Parse<int16_t>(text);
}
inline int ToInt(std::string_view text) {
    return Parse<int>(text);
}

/// The elements from `start` up to but not including `end`, which counts from the back when it is negative. Raises for
/// places out of range.
template <class List>
List Slice(const List& list, int start, int end) {
    const int length = static_cast<int>(list.size());
    if (end < 0) end += length;
    if (start < 0 || end < start || end > length) throw std::out_of_range("Slice");
    return List(list.begin() + start, list.begin() + end);
}

// ---- lists and maps

/// Takes out the last element; an empty list gives the type's default.
template <class T>
T Pop(std::vector<T>& list) {
    if (list.empty()) return T();
    T last = std::move(list.back());
    list.pop_back();
    return last;
}
template <class T>
T Shift(std::vector<T>& list) {
    if (list.empty()) return T();
    T first = std::move(list.front());
    list.erase(list.begin());
    return first;
}
template <class T>
T GetLastElement(const std::vector<T>& list) {
    return list.empty() ? T() : list.back();
}

/// Calls with each element and its index; elements added meanwhile are visited too.
template <class T, class Call>
void ForEach(std::vector<T>& list, Call call) {
    for (size_t i = 0; i < list.size(); ++i) call(list[i], static_cast<int>(i));
}

/// Puts an element before the one that stands at the new index.
template <class T>
void Move(std::vector<T>& list, int oldIndex, int newIndex) {
    T element = std::move(list.at(static_cast<size_t>(oldIndex)));
    list.erase(list.begin() + oldIndex);
    if (oldIndex < newIndex) --newIndex;
    if (newIndex < 0 || newIndex > static_cast<int>(list.size())) throw std::out_of_range("Move");
    list.insert(list.begin() + newIndex, std::move(element));
}

template <class Map>
typename Map::mapped_type GetValue(const Map& map, const typename Map::key_type& key) {
    const auto found = map.find(key);
    return found == map.end() ? typename Map::mapped_type() : found->second;
}

/// The value at the path of these keys, `SelectToken<int>(json, "items", 0, "id")`; the default when there is none.
/// Raises when it has another type.
template <class T, class... Keys>
T SelectToken(const boost::json::value& json, const Keys&... keys) {
    std::string path;
    ((path += (path.empty() ? "" : ".") + ToText(keys)), ...);
    T value{};
    const auto* token = FindPath(json, path);
    if (token && !ReadValue(*token, value)) throw std::invalid_argument("another type at " + path);
    return value;
}

// ---- objects

/// At the end of the frame; until then the children are there and counted.
void DestroyAllChildren(SceneObject& parent, const std::vector<SceneObject*>& keep = {});
/// Goes on when they are gone.
Task<> DestroyAllChildrenAsync(Ref<SceneObject> parent);
void CloseAllChildren(SceneObject& parent);
/// Switches it off and on, so that it begins anew.
void RefreshGameObject(SceneObject& object);
void SetLayerRecursively(SceneObject& object, std::string_view layerName);

// ---- controls

/// Breaks the text after every so many visible characters; 0 takes the breaks out.
void Break(Label& label, int maxNum);

void ScrollToTop(ScrollArea& area);
void ScrollToBottom(ScrollArea& area);
void ScrollToTarget(ScrollArea& area, const RectTransform* child);
bool HasScrollToTop(const ScrollArea& area, float distance = 0);
bool HasScrollToBottom(const ScrollArea& area, float distance = 0);

// ---- cameras and canvases

void AddCameraStack(Camera* camera, Camera* overlay);
void RemoveCameraStack(Camera* camera, Camera* overlay);
void ClearCameraStack(Camera* camera);

/// Fractions of the screen as a place on the canvas, whose middle is the origin.
glm::vec3 ViewportToCanvasPosition(const Canvas& canvas, glm::vec2 fraction);
glm::vec3 ScreenToCanvasPosition(const Canvas& canvas, glm::vec2 screenPoint);
/// Seen by the main camera when none is given.
glm::vec3 WorldToCanvasPosition(const Canvas& canvas, glm::vec3 world, const Camera* camera = nullptr);

}  // namespace client::Extensions
