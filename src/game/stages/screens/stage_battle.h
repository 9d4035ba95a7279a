#pragma once

#include "ui/framework/covered_request.h"

namespace client {

/// Asks the server for a fight. While he refuses or says nothing, the player stays where he is, and can
/// ask again.
class StageBattle {
 public:
    /// The owner is the screen that this is a member of.
    explicit StageBattle(Component* screen) : request(screen) {}

    // These do nothing while an answer is awaited.
    /// For the fight of a stage.
    void Begin(const std::string& stageId);
    /// By a request of the screen's own.
    void Ask(const std::string& which, const Question& ask);
    bool IsPending() const { return request.IsPending(); }

 private:
    CoveredRequest request;
};

}  // namespace client
