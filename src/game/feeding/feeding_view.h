#pragma once

#include <memory>

#include "engine/scene/component.h"
#include "engine/task/task.h"
#include "game/eggs/hatch_data.h"

namespace client {

using namespace engine;

class EggFeedModuleBoardBG;
struct TraningItemData;

/// A creature at its meals: how it lives, what it has and can, and how far food has brought it.
class FeedingView : public Component {
    DESCRIBE(FeedingView, Component, FIELDS(board))

 public:
    /// Another creature comes to the table; ends when it is there.
    Task<> Begin(std::shared_ptr<const HatchData> box);
    /// All of it anew. Food that the player has chosen is previewed; null for none.
    void Show(const HatchData& box, const TraningItemData* food);
    /// Nobody looks any more.
    void Leave();

 private:
    Ref<EggFeedModuleBoardBG> board;
};

}  // namespace client
