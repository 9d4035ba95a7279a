#pragma once

#include "ui/framework/neighbours.h"
#include "ui/framework/ui_base.h"

namespace client {

/// The hub of the farm's yard, where those who earn something walk about. It leads into the farmhouse, and back to the
/// plaza.
class FarmMainUI : public UIBase, public IMainUI {
    DESCRIBE(FarmMainUI, UIBase, OPERATIONS(OnRetrun, OnBonus))

 public:
    /// Takes the player to the yard.
    static void Visit();

    void OnEscape() override { OnRetrun(); }
    bool IsBlockingGameKeyboardInput() const override { return true; }

 private:
    void OnShow(const Arg&) override;
    void OnRetrun();
    void OnBonus();
};

/// The hub of the farmhouse. The stick leads from room to room.
class FarmDecUI : public UIBase, public IMainUI {
    DESCRIBE(FarmDecUI, UIBase, OPERATIONS(OnRetrun))

 public:
    void OnEscape() override { OnRetrun(); }
    bool IsBlockingGameKeyboardInput() const override { return true; }

 private:
    void OnRetrun() { FarmMainUI::Visit(); }
};

}  // namespace client
