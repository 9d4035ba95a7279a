#pragma once

#include "core/subscriptions.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

/// The hub's button to the offers that end soon. It tells how long the first of them lasts, and is there only as long.
class LimitedTimeBundleInfo : public Component {
    DESCRIBE(LimitedTimeBundleInfo, Component, FIELDS(countdownText), OPERATIONS(ShowList))

 public:
    void ShowList();

 private:
    void Created() override;
    void Enabled() override { CheckShow(); }
    void CheckShow();

    Ref<Label> countdownText;
    Subscriptions subscriptions{this};
};

}  // namespace client
