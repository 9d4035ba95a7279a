#pragma once

#include "core/subscriptions.h"
#include "engine/ui/label.h"
#include "meta/inventory/item.h"

namespace client {

/// Tells on its label how much the player owns of a thing, always as the server has it.
///
///     OwnedCount::On(*itemHave).Show(item);
class OwnedCount : public Component {
    DESCRIBE(OwnedCount, Component)

 public:
    /// The one of that label.
    static OwnedCount& On(Label& label) { return label.Object().GetOrAdd<OwnedCount>(); }
    /// Hides the label for what is not counted.
    void Show(const ItemBase& item);

 private:
    void Created() override;
    void Refresh();

    ItemBase shown;
    Subscriptions subscriptions{this};
};

}  // namespace client
