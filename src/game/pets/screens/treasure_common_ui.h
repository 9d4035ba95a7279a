#pragma once

#include "game/pets/widgets/treasure_info.h"
#include "ui/framework/ui_base.h"

namespace client {

/// Tells of any treasure. Its argument is the Treasure.
class TreasureCommonUI : public UIBase {
    DESCRIBE(TreasureCommonUI, UIBase, FIELDS(treasureInfo))

 private:
    void OnShow(const Arg& shown) override;

    Ref<TreasureInfo> treasureInfo;
};

}  // namespace client
