#pragma once

#include "engine/ui/label.h"

namespace client {

/// Writes a price in white or another light color, or in red when it is more than the player has.
inline void ShowPrice(engine::Label& label, const std::string& price, bool canPay,
                      engine::Color light = engine::Color::white) {
    constexpr engine::Color dark(31 / 255.f, 41 / 255.f, 55 / 255.f);
    label.SetText(price);
    label.SetColor(canPay ? light : engine::Color(1, 0, 0));
    label.SetOutline({3, canPay ? dark : engine::Color::white});
}

}  // namespace client
