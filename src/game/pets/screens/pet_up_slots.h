#pragma once

#include <optional>

#include "core/subscriptions.h"
#include "engine/base/color.h"
#include "engine/ui/template_rows.h"
#include "game/pets/material_choice.h"
#include "game/pets/screens/pet_up_part.h"
#include "ui/framework/plot_guide.h"

namespace engine {
class Label;
class ScrollArea;
}  // namespace engine

namespace client {

class ButtonPlus;
class MaterialIcon;
class PetChoiceConfirmUI;
class PetDualChoiceUI;
class PetUpResult;

/// A place for one material of an awakening.
class PetUpSlot : public Component {
    DESCRIBE(PetUpSlot, Component, FIELDS(icon, powerIcon, conditionText, noticeItem))

 public:
    Ref<MaterialIcon> icon;
    Ref<Label> conditionText;  ///< what the material must be like; its parent hides with it
    Ref<SceneObject> powerIcon, noticeItem;
};

/// The price of the next star: a slot for each material, and the button that pays. Copies of the pet itself come first,
/// then others.
class PetUpSlots : public PetUpPart {
    DESCRIBE(PetUpSlots, PetUpPart,
             FIELDS(ROW(awakeningSourceItemTemplate), awakeningSourceScroll, awakeningRequirementNowText,
                    awakeningRequirementMaxText, awakeningCoinCostText, awakeningConfirmButton,
                    awakeningConfirmButtonBackground, petDualChoiceUI, petChoiceConfirmUI, petUpResult))

 public:
    Task<> Show(std::shared_ptr<const PetUpKind> kind) override;
    void Leave() override;

    /// Everything that the guide points at here, in the picker and in the last question; null while it is not to be
    /// pressed.
    Control* GuideControl(PlotGuideTargetId target) const;

 private:
    void Created() override;

    AwakeningMaterials Chosen() const;
    bool HasEnoughCoin() const;

    Task<> ShowSlots();
    Task<> ShowSlot(PetUpSlot& slot, int place);
    void OnAmounts();
    void Refresh();
    void RefreshNotices();

    void ChooseMaterials();
    Task<> PutIn(AwakeningMaterials copies, AwakeningMaterials rest);

    void AskToAwaken();
    bool CheckAll();
    bool CheckMaterials();
    Task<> Awaken();

    Ref<PetUpSlot> awakeningSourceItemTemplate;
    Ref<ScrollArea> awakeningSourceScroll;
    Ref<Label> awakeningRequirementNowText, awakeningRequirementMaxText, awakeningCoinCostText;
    Ref<ButtonPlus> awakeningConfirmButton;
    Ref<SceneObject> awakeningConfirmButtonBackground;  // lights up once all slots are filled
    Ref<PetDualChoiceUI> petDualChoiceUI;
    Ref<PetChoiceConfirmUI> petChoiceConfirmUI;
    Ref<PetUpResult> petUpResult;

    TemplateRows<PetUpSlot> slots{awakeningSourceItemTemplate};
    std::shared_ptr<const PetUpKind> shown;  // null for none
    AwakeningRequirement requirement;        // with what the player has for it now
    AwakeningMaterials originals, others;    // that the player has put into the slots
    Color awakeningCoinCostDefaultColor;     // as it is drawn
    Subscriptions subscriptions{this};
};

}  // namespace client
