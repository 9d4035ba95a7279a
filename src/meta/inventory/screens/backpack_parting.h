#pragma once

#include "engine/task/generation.h"
#include "engine/ui/template_rows.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/panel.h"

namespace engine {
class Label;
class Toggle;
}  // namespace engine

namespace client {

class BackpackShelf;
class ButtonPlus;
class ItemIcon;

/// The player marks those of a shelf that he wants to part with, sees what he gets for them, and lets them go.
class BackpackParting : public Component, public IPanel {
    DESCRIBE(BackpackParting, Component, FIELDS(tipText, ROW(itemIcon), allToggle, confirmButton, confirmText),
             OPERATIONS(SelectAll, ShowConfirm))

 public:
    /// He is through with it.
    std::function<void()> closed;

    void Open(BackpackShelf& of);
    void Close() override;
    bool IsOpen() const override { return Object().IsSwitchedOn(); }
    /// After a change of what is marked, or there.
    void Refresh();
    /// Null while it cannot be pressed.
    ButtonPlus* ConfirmButton() const;

 private:
    void SelectAll(bool isOn);
    void ShowConfirm() { AskAndPart().Forget(); }
    Task<> AskAndPart();
    std::string Caption(size_t count) const;

    Ref<Label> tipText, confirmText;
    Ref<ItemIcon> itemIcon;
    Ref<Toggle> allToggle;
    Ref<ButtonPlus> confirmButton;

    Ref<BackpackShelf> shelf;
    TemplateRows<ItemIcon> rewards{itemIcon};
    Generation openings{this};
    CoveredRequest parting{this};
};

}  // namespace client
