/*
 * Puts a page of the book and a panel with details side by side. The page reports a tap with an
 * id; the handler focuses that entry and, if it is a pet, selects it and fills the panel from the
 * player's book data. Buttons switch between beasts and treasures.
 */
#include "collection/book_list_data.h"
#include "collection/screens/bestiary.h"
#include "collection/screens/pet_detail_info.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"

namespace client {
namespace {

/// Pages of the collection book, until the book itself is there: `./play --screen SampleBestiaryUI`.
class SampleBestiaryUI : public Component {
    DESCRIBE(SampleBestiaryUI, Component, FIELDS(page, detail), OPERATIONS(ShowBeasts, ShowTreasures, OnBack))

 private:
    void Created() override {
        page->tapped = [this](const std::string& id) {
            page->Focus(id);
            // Ids that don't begin with "PT" stop here: they get the focus, but no details.
            if (!id.starts_with("PT")) return;
            page->SetSelectedBeast(id);
            detail->Show(Player().BookListData->GetPet(id)).Forget();
        };
        ShowBeasts();
    }
    void ShowBeasts() { page->Show(BestiaryType::Beast); }
    void ShowTreasures() {
        page->Show(BestiaryType::Treasure);
        // The panel would otherwise still show the last beast beside the treasures.
        detail->Hide();
    }
    void OnBack() { Object().Destroy(); }

    Ref<Bestiary> page;
    Ref<PetDetailInfo> detail;
};
REGISTER(SampleBestiaryUI)

}  // namespace
}  // namespace client
