#include "ui/widgets/icons/comn_ui_get_mob.h"

#include "engine/scene/register.h"
#include "engine/ui/label.h"

namespace client {

REGISTER(ComnUIGetMob)

void ComnUIGetMob::InitOnceComponents() {
    title->SetText("幻獸列表");
}

void ComnUIGetMob::OnShow(const Arg& obj) {
    const auto* pets = obj.As<std::vector<PetData>>();
    if (!pets) return cells.Fill(std::vector<PetData>(), [](BeastIcon&, const PetData&) {});
    cells.Fill(*pets, [](BeastIcon& cell, const PetData& pet) { cell.SetBeast(pet.BeastId(), {}, false); });
}

}  // namespace client
