#include "game/feeding/egg_feed_module_board_bg.h"

#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/eggs/attribute_value_provider.h"
#include "game/feeding/feed_preview.h"
#include "game/training/training_texts.h"
#include "game/training/widgets/training_board.h"

namespace client {

REGISTER(EggFeedModuleBoardBG)

void EggFeedModuleBoardBG::Refresh(const HatchData& box, const TraningItemData* food) {
    using ColorMode = TrainingUIModuleBoardBGTextColorMode;
    const auto values = AttributeValueProvider::BuildFeedPacketPrimaryAttributes(box);
    constexpr std::array attributes{0, 1, 2, 3, 4, 5};
    rows.Fill(attributes, [&](TrainingUIModuleBoardBGItem& row, int attribute) {
        const auto range = food ? food->Attributes[size_t(attribute)] : std::nullopt;
        row.SetTitle(AttributeName(attribute + firstAttribute));
        row.SetValue(std::to_string(values[size_t(attribute)]), ColorMode::White);
        row.SetWeightedValue(FeedPreview::GainText(box, attribute, range), ColorMode::White);
    });
    const auto creature = CreatureOf(box);
    typeText->SetText(creature.GetTypeText());
    subTypeText->SetText(Text(creature.SubType()));
}

}  // namespace client
