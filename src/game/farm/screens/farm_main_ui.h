#pragma once

#include "ui/framework/ui_base.h"

namespace client {

/// Lies over the farm, and leads to its decoration, or back to the plaza.
class FarmMainUI : public UIBase {
    DESCRIBE(FarmMainUI, UIBase, OPERATIONS(OnBonus))

 private:
    void OnShow(const Arg&) override;
    bool TryConsumeUIManagerBack() override;
    void OnBonus();
};

/// The player decorates his farm. There is nothing to choose from yet.
class FarmDecUI : public UIBase {
    DESCRIBE(FarmDecUI, UIBase)
};

}  // namespace client
