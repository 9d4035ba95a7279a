#pragma once

#include "engine/scene/second_ticker.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

/// Counts down until night falls, or a new day begins: at half past each hour, and at the full hour.
class DayNightInfo : public Component {
    DESCRIBE(DayNightInfo, Component, FIELDS(resetTimeText))

 public:
    /// "14:30". At a switch there is nothing left.
    static std::string TimeLeft(int serverTime, bool isDay);

 private:
    void Enabled() override;
    void Disabled() override { clock.Stop(); }

    Ref<Label> resetTimeText;
    SecondTicker clock{this};
};

}  // namespace client
