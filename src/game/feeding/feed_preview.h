#pragma once

#include "game/eggs/mob_egg_factory_data.h"
#include "game/feeding/traning_item_data.h"

namespace client {

/// What food would do to a creature, as far as the client can tell. Attributes are the primary ones, from 0.
namespace FeedPreview {

/// The least and the most that it would gain.
std::pair<int, int> GainOf(const HatchData& box, int attribute, GainRange range);
/// "12(+3~+6)": what food gave it so far, and would give; gains in green, losses in red.
std::string GainText(const HatchData& box, int attribute, const std::optional<GainRange>& range);
/// How much combat power the whole training would then have added, at least and at most.
std::pair<int, int> TrainingPower(const HatchData& box, const TraningItemData& food);
/// The same for the log.
FeedPendingDebugContext Expect(const HatchData& box, const TraningItemData& food);

}  // namespace FeedPreview
}  // namespace client
