#pragma once

#include "core/subscriptions.h"
#include "ui/framework/covered_request.h"

namespace client {

/// Asks the server for the fight of a stage. While he refuses or says nothing, the player stays where he is, and can
/// ask again.
class StageBattle {
 public:
    /// The owner is the screen that this is a member of.
    explicit StageBattle(Component* screen) : request(screen), subscriptions(screen) {}

    /// Does nothing while an answer is awaited.
    void Begin(const std::string& stageId);
    bool IsPending() const { return request.IsPending(); }

 private:
    CoveredRequest request;
    Subscriptions subscriptions;
};

}  // namespace client
