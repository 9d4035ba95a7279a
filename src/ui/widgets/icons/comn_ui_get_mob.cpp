/*
 * Turns the std::vector<PetData> it is opened with into one row per entry, each showing the
 * creature's picture without frame, strategy or guid.
 */
#include "ui/widgets/icons/comn_ui_get_mob.h"

#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"

namespace client {

REGISTER(ComnUIGetMob)

void ComnUIGetMob::InitOnceComponents() {
    title->SetText(InLanguage("幻獸列表", "Creatures"));
}

void ComnUIGetMob::OnShow(const Arg& obj) {
    cells.Fill(obj.To<std::vector<PetData>>(),
               [](BeastIcon& icon, const PetData& pet) { icon.SetBeast(pet.BeastId()); });
}

}  // namespace client
