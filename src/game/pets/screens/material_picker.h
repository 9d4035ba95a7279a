#pragma once

#include "core/subscriptions.h"
#include "game/pets/material_choice.h"
#include "game/pets/screens/prepared_panel.h"
#include "ui/framework/covered_request.h"

namespace client {

/// What the pickers of materials have in common: nobody spends by accident a pet that he has marked, or his last one of
/// a kind.
class MaterialPicker : public PreparedPanel {
    DESCRIBE(MaterialPicker, PreparedPanel)

 protected:
    /// Everything that the player spends together.
    virtual std::vector<MaterialChoice*> Choices() { return {}; }
    /// Shows the choices anew. Comes also when a pet is marked, or no longer.
    virtual void Refresh() {}

    /// The player taps a pet: he chooses it, or no longer. He is asked first where he might regret it.
    void TogglePet(MaterialChoice& there, const AwakeningMaterialCandidate& pet);
    static void ShowPetDetail(const AwakeningMaterialCandidate& material);

 private:
    void Created() override;
    void OnPetTagUpdated();
    Task<> ChooseWarned(AwakeningMaterialCandidate pet, std::string warning, std::function<void()> choose);
    Task<bool> Untag(std::string guid);

    CoveredRequest untagging{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
