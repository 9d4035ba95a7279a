#pragma once

#include "core/subscriptions.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/panel.h"

namespace engine {
class InputField;
class Label;
}  // namespace engine

namespace client {

/// The player takes another name. The first change is free.
class PlayerNamePopUI : public Panel {
    DESCRIBE(PlayerNamePopUI, Panel, FIELDS(inputField, costText, comnBtn, comnBtnCost), OPERATIONS(OnReName))

 public:
    void Open();
    /// From the player's yes until the server has answered: he cannot pay twice.
    bool IsPending() const { return renaming.IsPending(); }

    std::function<void()> pendingChanged;

 private:
    void Created() override;
    void OnReName();
    void Ask(const std::string& name);
    void OnRenamed() { renaming.Answer(); }

    Ref<InputField> inputField;
    Ref<Label> costText;
    Ref<SceneObject> comnBtn, comnBtnCost;  ///< for the free change, and for one that costs

    CoveredRequest renaming{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
