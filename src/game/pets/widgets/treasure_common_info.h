#pragma once

#include "core/subscriptions.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

class AbilityInfo;

/// One of the player's treasures: what it looks like, how he has marked it, and what it can do. Whoever swaps it behind
/// a fade loads the next one ahead:
///
///     const auto next = co_await info->Prepare(*treasure);     // while the old one fades out
///     info->Apply(*next);
class TreasureCommonInfo : public Component {
    DESCRIBE(TreasureCommonInfo, Component,
             FIELDS(itemIcon, NAME(nameText), formationTip, refinedTip, tagImage, abilityInfos))

 public:
    using Prepared = ItemIcon::PreparedTreasureIcon;
    Task<std::shared_ptr<Prepared>> Prepare(const Treasure& treasure) {
        return itemIcon->PrepareTreasureIconAsync(treasure, true);
    }
    void Apply(const Prepared& next);

 private:
    void Created() override;
    void Refresh();

    Ref<ItemIcon> itemIcon;
    Ref<Label> nameText;
    Ref<SceneObject> formationTip, refinedTip;
    Ref<Image> tagImage;
    std::vector<Ref<AbilityInfo>> abilityInfos;  // none where they stand elsewhere

    std::string guid;  // of the treasure
    Subscriptions subscriptions{this};
};

}  // namespace client
