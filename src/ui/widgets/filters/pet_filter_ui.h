#pragma once

#include "engine/ui/control.h"
#include "ui/framework/ui_base.h"
#include "ui/widgets/filters/pet_filter_info.h"

namespace client {

/// The player chooses which pets a list shows. In each row the first toggle means any; the choice counts once the
/// dialog closes. Its argument is the list's PetFilterInfo.
class PetFilterUI : public UIBase {
    DESCRIBE(PetFilterUI, UIBase,
             FIELDS(COUNT(elementToggles, 4), COUNT(strategyToggles, 4), COUNT(rarityToggles, 6),
                    COUNT(generationToggles, 7), COUNT(awakeningToggles, 7)))

 private:
    using Toggles = std::vector<Ref<Toggle>>;

    void InitOnceComponents() override;
    void OnShow(const Arg& obj) override;
    void OnClose() override;

    Ref<PetFilterInfo> petFilterInfo;
    Toggles elementToggles, strategyToggles, rarityToggles, generationToggles, awakeningToggles;
};

}  // namespace client
