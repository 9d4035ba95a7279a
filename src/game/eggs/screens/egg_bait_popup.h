#pragma once

#include "core/subscriptions.h"
#include "game/eggs/screens/egg_chances.h"
#include "ui/framework/panel.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

/// What the next search is baited with.
struct EggBait {
    int element = -1;  ///< as EggChances counts; below 0 for none
    int amount = 0;
};

/// Here the player chooses the element that he hopes for, and how much bait he gives for it.
class EggBaitPopup : public Panel {
    DESCRIBE(EggBaitPopup, Panel,
             FIELDS(COUNT(genusButtons, 3), COUNT(genusMarks, 3), MinTxt, CurProbabilityTxt, curBaitTxt, ownedTxt,
                    increaseBaitBtn, decreaseBaitBtn, minBaitBtn, maxBaitBtn),
             OPERATIONS(ClosePopup, ApplyPopupSettings))

 public:
    /// Begins with what is set already; `apply` gets what the player settles on.
    void Open(const EggChances& zone, EggBait now, std::function<void(EggBait)> apply);
    void ClosePopup() { Close(); }

 private:
    void Created() override;
    void ApplyPopupSettings();
    void Choose(int element);
    Task<> AskToChoose(int element);
    void Change(int difference);
    void SetMost();
    void Refresh();
    void TakeBack();

    std::vector<Ref<ButtonPlus>> genusButtons;
    std::vector<Ref<SceneObject>> genusMarks;
    Ref<Label> MinTxt, CurProbabilityTxt, curBaitTxt, ownedTxt;
    Ref<ButtonPlus> increaseBaitBtn, decreaseBaitBtn, minBaitBtn, maxBaitBtn;

    EggChances chances;
    EggBait bait;
    std::function<void(EggBait)> onApply;
    Subscriptions subscriptions{this};
};

}  // namespace client
