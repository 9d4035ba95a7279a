#pragma once

#include "core/subscriptions.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Toggle;
}

namespace client {

class BackpackComparison;
class BackpackParting;
class BackpackPets;
class BackpackShelf;
class BackpackTreasures;
class ButtonPlus;
class EmptyInfo;
class PetOrderBar;
class TurningContent;
enum class BackpackKind;

/// The storage: the player's pets on one tab, his treasures on the other. He looks at them and parts with some. Its
/// argument is a BackpackKind, or BackpackPetComparisonSelectionArgs.
class BackpackUI : public UIBase, public IPlotGuideHub {
    DESCRIBE(BackpackUI, UIBase,
             FIELDS(titleText, tabs, petToggle, treasureToggle, orderBar, removeButton, removeText, content, pets,
                    treasures, emptyInfo, parting, comparison),
             OPERATIONS(ChangePets, ChangeTreasures, EnableRemove, OpenWebUrl))

 public:
    bool IsPlotGuideActive() const override { return Object().IsActive(); }
    Control* PlotGuideControl(PlotGuideTargetId target) const override;

 private:
    void InitOnceComponents() override;
    void InitOnceEvents() override;
    void OnShow(const Arg& shown) override;
    void OnDisplay() override { RefreshLater(); }
    bool UseDefaultBackTransition() const override { return true; }
    void Update() override;

    BackpackKind Kind() const;
    BackpackShelf& ShelfOf(BackpackKind kind) const;
    BackpackShelf& Shelf() const { return ShelfOf(Kind()); }
    void ChangePets(bool isOn);
    void ChangeTreasures(bool isOn);
    void TurnTo(BackpackKind kind);
    Task<> ShowKind();
    Task<> Refresh();
    void RefreshLater() { isStale = true; }
    /// Title and buttons, by what the player does here.
    void ShowFrame();

    void EnableRemove();
    void OpenWebUrl();

    Ref<Label> titleText, removeText;
    Ref<SceneObject> tabs;
    Ref<Toggle> petToggle, treasureToggle;
    Ref<PetOrderBar> orderBar;
    Ref<ButtonPlus> removeButton;
    Ref<TurningContent> content;
    Ref<BackpackPets> pets;
    Ref<BackpackTreasures> treasures;
    Ref<EmptyInfo> emptyInfo;
    Ref<BackpackParting> parting;
    Ref<BackpackComparison> comparison;

    bool isStale = false;  // packets come in crowds; the list follows once a frame
    Subscriptions subscriptions{this};
};

}  // namespace client
