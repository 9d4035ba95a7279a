#pragma once

#include "engine/ui/template_rows.h"
#include "ui/framework/ui_base.h"
#include "ui/widgets/icons/beast_icon.h"

namespace client {

/// Lists the creatures that the player has just got. Its argument is a list of PetData.
class ComnUIGetMob : public UIBase {
    DESCRIBE(ComnUIGetMob, UIBase, FIELDS(TITLE(title), ROW(cell)))

 private:
    void InitOnceComponents() override;
    void OnShow(const Arg& obj) override;

    Ref<Label> title;
    Ref<BeastIcon> cell;
    TemplateRows<BeastIcon> cells{cell};
};

}  // namespace client
