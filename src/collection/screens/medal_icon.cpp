/*
 * Draws a medal by its number, either plain through SetIcon or, through Show, in the state that
 * the player's book records for a kind of pet.
 */
#include "collection/screens/medal_icon.h"

#include "collection/book_list_data.h"
#include "core/color_tool.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/training/training_texts.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(Comn_MedalIcon)

void Comn_MedalIcon::Show(const std::string& petId, int medal) {
    const auto& book = *Player().BookListData;
    SetIcon(medal);
    // Null brings the colours back when the same icon next shows a medal that was earned.
    icon->SetMaterial(book.HasMedal(petId, medal) ? nullptr : ColorTool::ColorManager().GrayScaleMaterial);
    notice->SetActive(book.HasUnclaimedMedalNotice(petId, medal));
}

void Comn_MedalIcon::SetIcon(int medal) {
    icon->Show(MedalIconKey(medal));
}

}  // namespace client
