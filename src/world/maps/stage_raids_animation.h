#pragma once

#include "ui/framework/ui_base.h"

namespace client {

/// A balloon gathers what a place yields. At its end, or when the player skips it, the server is
/// asked for the sweeps. Its argument is a StageRaidsAnimationData.
class StageRaidsAnimation : public UIBase {
    DESCRIBE(StageRaidsAnimation, UIBase, FIELDS(countText), OPERATIONS(OnSkip, OnEndEvent))

 private:
    void OnShow(const Arg& argument) override;
    /// The player has chosen already, so going back only skips it.
    bool TryConsumeUIManagerBack() override {
        Finish();
        return true;
    }
    void OnSkip() { Finish(); }
    void OnEndEvent() { Finish(); }
    void Finish();

    Ref<Label> countText;
    std::string epId;  // empty once the server was asked
    int count = 0;
};

}  // namespace client
