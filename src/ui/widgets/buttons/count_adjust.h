#pragma once

#include <functional>

#include "ui/widgets/buttons/button_plus.h"

namespace client {

/// Lets the player choose a quantity. Its buttons are bound by the screen or its template; holding plus or minus counts
/// on, faster and faster, up to the limit.
class CountAdjust : public Component {
    DESCRIBE(CountAdjust, Component, FIELDS(countText, addButton, subButton, OPTIONAL(maxButton), OPTIONAL(minButton)),
             OPERATIONS(Add, Sub, Max, Min))

 public:
    /// Called after every change.
    std::function<void()> updateHandler;

    int Count() const { return count; }
    void SetCount(int newCount, int newMaxCount, int newMinCount);
    /// What the player has chosen stays, as far as they allow.
    void SetLimits(int least, int most) { SetCount(std::clamp(count, least, most), most, least); }
    /// For quantities that share one limit: changes how far this one may go on, and nothing else.
    void SetMaxCount(int newMaxCount);
    void Add() { Change(count + 1); }
    void Sub() { Change(count - 1); }
    void Max() { Change(maxCount); }
    void Min() { Change(minCount); }
    void UpdateCount();

    Ref<ButtonPlus> addButton, subButton, maxButton, minButton;

 private:
    void Created() override;
    void CountOnWhileHeld(ButtonPlus& button, int step);
    void ShowLimits();
    void Change(int newCount) {
        count = newCount;
        UpdateCount();
    }

    Ref<Label> countText;
    int count = 0, maxCount = 0, minCount = 0;
    double heldSince = 0;
    int heldSteps = 0;
};

}  // namespace client
