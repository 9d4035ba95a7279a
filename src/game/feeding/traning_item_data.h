#pragma once

#include <array>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "data/tables/rows/item_data.h"
#include "data/tables/rows/pet_feed_event.h"

namespace client {

/// The least and the most that a primary attribute gains, in per mille of what the creature has.
using GainRange = std::pair<int, int>;
/// For each primary attribute, the hit points first; none where the tables say no numbers.
using GainRanges = std::array<std::optional<GainRange>, 6>;

/// What the server is told of a meal: a piece of food, or an answer to a wish, by its number, or none.
struct Meal {
    std::string food;
    int wish = 0, answer = 0;
    bool operator==(const Meal&) const = default;
};

/// What a creature can be given: a piece of food, or an answer to its wish, which costs something, too.
struct TraningItemData {
    static TraningItemData Food(const item_data& row, int owned);
    /// Up to three; those whose item is unknown are left out.
    static std::vector<TraningItemData> Answers(const pet_feed_event& event);

    /// Has no data for none.
    static TraningItemData Of(const Meal& meal);

    const item_data* Data = nullptr;
    int EventIndex = 0;  ///< the number of an answer, from 1; 0 for food
    GainRanges Attributes{};
    int Count = 0, SpentCount = 0;  ///< owned, and what one use takes
    std::string CharMotion = "MM_i_happy_001";
    int FeedEventTrainCount = 0;  ///< more meals that an answer brings

    const std::string& Id() const { return Data->IT_ID; }
    /// Of its primary attributes, from 1, the one that it feeds; 0 for an answer.
    int AttributesType() const;
    /// It takes premium currency, of which a dialog offers more when there is too little.
    bool TakesMobi() const;
    bool IsAffordable() const { return TakesMobi() || Count >= SpentCount; }
};

}  // namespace client
