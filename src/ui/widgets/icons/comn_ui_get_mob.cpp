#include "ui/widgets/icons/comn_ui_get_mob.h"

#include "engine/scene/register.h"

namespace client {

REGISTER(ComnUIGetMob)

void ComnUIGetMob::OnShow(const Arg& obj) {
    cells.Fill(obj.To<std::vector<PetData>>(),
               [](BeastIcon& icon, const PetData& pet) { icon.SetBeast(pet.BeastId(), {}, false); });
}

}  // namespace client
