#pragma once

#include "game/eggs/mob_egg_factory_data.h"
#include "ui/framework/ui_base.h"

namespace client {

/// What a creature was given, and what came of it.
struct ShowTraningAnimationData {
    int SlotIndex = 0;  ///< its box
    std::string CharMotion;
    FeedEffect effect;
    std::string food;  ///< the item that flies into its mouth; empty for an answer
};

/// Lets the player see a creature eat. Its argument is a ShowTraningAnimationData.
class ShowTraningAnimation : public UIBase {
    DESCRIBE(ShowTraningAnimation, UIBase, OPERATIONS(CheckBack))

 private:
    void OnShow(const Arg& data) override;
    void CheckBack() { OnBack(); }
};

}  // namespace client
