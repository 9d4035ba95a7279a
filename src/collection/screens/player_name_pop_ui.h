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

    CoveredRequest renaming{this};

 private:
    void Created() override;
    void OnReName();
    void Ask(const std::string& name);

    Ref<InputField> inputField;
    Ref<Label> costText;
    Ref<SceneObject> comnBtn, comnBtnCost;  ///< for the free change, and for one that costs
};

}  // namespace client
