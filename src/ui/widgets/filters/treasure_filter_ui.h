#pragma once

#include "engine/ui/control.h"
#include "ui/framework/ui_base.h"
#include "ui/widgets/filters/treasure_filter_info.h"

namespace client {

/// The player chooses which treasures a list shows. In each row the first toggle means any; the choice counts once the
/// dialog closes. Its argument is the list's TreasureFilterInfo.
class TreasureFilterUI : public UIBase {
    DESCRIBE(TreasureFilterUI, UIBase, FIELDS(COUNT(typeToggles, 4), COUNT(rarityToggles, 6)))

 private:
    void InitOnceComponents() override;
    void OnShow(const Arg& obj) override;
    void OnClose() override;

    Ref<TreasureFilterInfo> treasureFilterInfo;
    std::vector<Ref<Toggle>> typeToggles, rarityToggles;
};

}  // namespace client
