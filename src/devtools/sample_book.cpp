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
            if (id.starts_with("PT")) ShowDetail(id).Forget();
        };
        ShowBeasts();
    }
    void ShowBeasts() { page->Show(BestiaryType::Beast); }
    void ShowTreasures() {
        page->Show(BestiaryType::Treasure);
        detail->Hide();
    }
    Task<> ShowDetail(std::string id) {
        page->SetSelectedBeast(id);
        const auto run = details.Begin();
        const auto next = co_await detail->Prepare(Player().BookListData->GetPet(id));
        if (run) detail->Show(next);
    }
    void OnBack() { Object().Destroy(); }

    Ref<Bestiary> page;
    Ref<PetDetailInfo> detail;
    Generation details{this};
};
REGISTER(SampleBestiaryUI)

}  // namespace
}  // namespace client
