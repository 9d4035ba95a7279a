#pragma once

#include <functional>

namespace engine {
class Label;
class VirtualList;
}  // namespace engine

namespace client {

/// Puts ten more entries above those of a demo's list, each time it is pulled down and let go. What was in sight stays
/// there. `add` puts one in front and returns its height; the status says how far it is.
void LoadOlderWhenPulled(engine::VirtualList& list, engine::Label& status, std::function<float()> add);

}  // namespace client
