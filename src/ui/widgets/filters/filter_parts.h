#pragma once

#include <memory>
#include <vector>

#include "engine/ui/control.h"

namespace engine {
class Image;
struct Sprite;
}  // namespace engine

namespace client {

using namespace engine;

/// What the filters of all lists share: a value for each thing to choose by, where 0 means any.
namespace FilterParts {

/// The picture of a value, hidden for 0. The first one stands for `firstValue`.
void ShowBadge(const Ref<Image>& badge, const std::vector<std::shared_ptr<const Sprite>>& sprites, int value,
               int firstValue = 0);

/// A row of toggles, by value, of which one is on.
using Toggles = std::vector<Ref<Toggle>>;
void MakeChoice(SceneObject& screen, const Toggles& row);
/// A value without a toggle counts as any.
void Choose(const Toggles& row, int value);
int Chosen(const Toggles& row, int before);
/// What shows and hides with a toggle: a line of its own, if it has one.
SceneObject& LineOf(const Toggle& toggle);

}  // namespace FilterParts

}  // namespace client
