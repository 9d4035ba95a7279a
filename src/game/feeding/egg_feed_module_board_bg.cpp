/*
 * Fills a board with the six primary attributes of a creature, its types, and what a chosen food
 * would add. A refresh takes the values from the server's sums or the client's totals, but rates
 * the stars from the birth values alone. The ratings stay in an array, so the switch swaps stars
 * and values without computing them again.
 */
#include "game/feeding/egg_feed_module_board_bg.h"

#include "core/string_tool.h"
#include "data/tables/rows/args.h"
#include "data/tables/table.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/eggs/attribute_value_provider.h"
#include "game/feeding/feed_preview.h"
#include "game/feeding/star_group.h"
#include "game/training/training_texts.h"

namespace client {

REGISTER(EggFeedModuleBoardBGItem)
REGISTER(EggFeedModuleBoardBG)

void EggFeedModuleBoardBGItem::ShowStars(int count, bool inPlaceOfValue) {
    stars->SetStar(count);
    stars->Object().SetActive(inPlaceOfValue);
    value->SetActive(!inPlaceOfValue);
}

void EggFeedModuleBoardBG::Refresh(const HatchData& box, bool byServer, const TraningItemData* food) {
    using namespace AttributeValueProvider;
    using ColorMode = TrainingUIModuleBoardBGTextColorMode;
    const auto born = BuildBasePrimaryAttributes(box);
    const auto values = byServer ? BuildFeedPacketPrimaryAttributes(box) : BuildPrimaryAttributeTotals(box);
    constexpr std::array attributes{0, 1, 2, 3, 4, 5};
    rows.Fill(attributes, [&](EggFeedModuleBoardBGItem& row, int attribute) {
        const auto place = size_t(attribute);
        row.SetTitle(AttributeName(attribute + firstAttribute));
        row.SetValue(std::to_string(values[place]), ColorMode::White);
        row.SetWeightedValue(FeedPreview::GainText(box, attribute, food ? food->Attributes[place] : std::nullopt),
                             ColorMode::White);
        ratings[place] = CalculateStarRating(attribute, born[place]);
    });
    // Comes after the rows are filled, since it reads the ratings set there.
    ShowStars();
    const auto creature = CreatureOf(box);
    typeText->SetText(creature.GetTypeText());
    subTypeText->SetText(Text(creature.SubType()));
}

int EggFeedModuleBoardBG::CalculateStarRating(int attribute, int baseValue) {
    constexpr const char* thresholds[] = {"hp", "adm", "adm", "adm", "adm", "spd"};
    const auto limit = [&](int star) {
        // A missing row counts as a limit of 0, so with no rows at all a positive value rates 4.
        const auto* row = Find<args>(Format("pet_{0}_star_{1}", thresholds[attribute], star));
        return row ? row->args_value : 0;
    };
    // The first limit still belongs to one star, while the others open the next rating. With
    // limits 10, 20 and 30, a value of 10 gives 1, 19 gives 2, 20 gives 3 and 30 gives 4.
    if (baseValue <= limit(1)) return 1;
    return baseValue < limit(2) ? 2 : baseValue < limit(3) ? 3 : 4;
}

void EggFeedModuleBoardBG::ClickBaseAttSwitch() {
    showsStars = !showsStars;
    ShowStars();
}

void EggFeedModuleBoardBG::ShowStars() {
    for (size_t i = 0; i < rows.Size(); ++i) rows[i].ShowStars(ratings[i], showsStars);
}

}  // namespace client
