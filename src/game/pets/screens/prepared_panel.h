#pragma once

#include <functional>

#include "engine/task/generation.h"
#include "engine/task/task.h"
#include "ui/framework/panel.h"

namespace client {

using namespace engine;

/// A panel over its screen that appears in one moment with all its pictures. Until then it takes all touches, so that
/// nobody uses what lies below.
class PreparedPanel : public Component, public IPanel {
    DESCRIBE(PreparedPanel, Component, OPERATIONS(Close))

 public:
    /// Hides it and forgets what it was opened for, without telling anyone.
    void Close() override;
    /// The player can use it.
    bool GuideIsShowing() const;

 protected:
    /// Over when the panel has appeared, or was closed or opened anew meanwhile. It does without pictures that fail.
    Task<> Open(std::vector<Task<>> pictures);
    /// Does what the player has confirmed, deaf until it is done, and closes. Where it fails he can try again.
    Task<> CloseAfter(std::function<Task<>()> confirmed);

    Generation showings{this};  // each from its opening to its close

 private:
    void LetUse(bool canBeUsed, float alpha = 1);
};

}  // namespace client
