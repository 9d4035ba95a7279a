/*
 * Turns table rows into the things that a creature can be given. Food reads gain ranges from the
 * item's attribute columns, while Answers builds up to three choices from a wish. Of goes the
 * other way, from the meal told to the server back to such an item, by using these two. The
 * results point at their table rows instead of holding copies.
 */
#include "game/feeding/traning_item_data.h"

#include "core/string_tool.h"
#include "data/state/player_data.h"
#include "data/tables/table.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "meta/inventory/owned_amounts.h"

namespace client {

namespace {

constexpr int firstAttribute = 2;  // as the table counts them: the hit points

void SetRange(GainRanges& ranges, const std::string& attribute, const std::string& least, const std::string& most) {
    // Attribute 2 becomes place 0 and 7 becomes place 5, the last of six; text that is no number
    // gives -2 and is ignored.
    const auto place = ToNumber<int>(attribute).value_or(0) - firstAttribute;
    if (place < 0 || place >= int(ranges.size())) return;
    const auto from = ToNumber<int>(least), to = ToNumber<int>(most);
    // Both ends must be numbers, otherwise the attribute is marked as having no known range.
    ranges[size_t(place)] = from && to ? std::optional(GainRange(*from, *to)) : std::nullopt;
}

}  // namespace

TraningItemData TraningItemData::Food(const item_data& row, int owned) {
    TraningItemData food{.Data = &row, .Count = owned, .SpentCount = 1};
    // Attributes that the food doesn't feed read 0 to 0, which keeps them apart from a range that
    // the table leaves unknown.
    food.Attributes.fill(GainRange());
    SetRange(food.Attributes, row.IT_ATTR02, row.IT_ATTR03, row.IT_ATTR04);
    if (ToNumber<int>(row.IT_ATTR05).value_or(0) > 0)
        SetRange(food.Attributes, row.IT_ATTR05, row.IT_ATTR06, row.IT_ATTR07);
    return food;
}

std::vector<TraningItemData> TraningItemData::Answers(const pet_feed_event& event) {
    std::vector<TraningItemData> answers;
    const auto add = [&](int number, int mobi, const std::string& itemId, int count, const std::string& feeds,
                         const std::string& motion) {
        // A premium price of 1 or more takes precedence over the item and its count, here and in
        // SpentCount.
        const std::string id = mobi >= 1 ? PlayerData::mobiId : itemId;
        const auto* row = Find<item_data>(id);
        if (!row)
            return Log::Error("[EggTrainingUI] answer {} to the wish {} takes \"{}\", which is no item", number,
                              event.uid, id);
        answers.push_back({.Data = row,
                           .EventIndex = number,
                           .Count = StoreTool::GetCurrencyCount(id),
                           .SpentCount = mobi >= 1 ? mobi : count,
                           .CharMotion = motion,
                           .FeedEventTrainCount = ToNumber<int>(feeds).value_or(0)});
    };
    add(1, event.mobi_1, event.item_id_1, event.item_count_1, event.train_count_1, event.action_1);
    add(2, event.mobi_2, event.item_id_2, event.item_count_2, event.train_count_2, event.action_2);
    add(3, event.mobi_3, event.item_id_3, event.item_count_3, event.train_count_3, event.action_3);
    return answers;
}

TraningItemData TraningItemData::Of(const Meal& meal) {
    // The owned amount is passed as 0, so the food found here says what was eaten, not how much is
    // left.
    if (const auto* food = Find<item_data>(meal.food)) return Food(*food, 0);
    if (const auto* wish = Find<pet_feed_event>(meal.wish))
        for (const auto& answer : Answers(*wish))
            if (answer.EventIndex == meal.answer) return answer;
    return {};
}

int TraningItemData::AttributesType() const {
    // Counts from 1 where SetRange counts from 0: attribute 2 gives 1, and 7 gives 6.
    return EventIndex ? 0 : ToNumber<int>(Data->IT_ATTR02).value_or(0) - firstAttribute + 1;
}

bool TraningItemData::TakesMobi() const {
    return Data->IT_ID == PlayerData::mobiId;
}

}  // namespace client
