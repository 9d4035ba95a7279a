/*
 * Shows one set of clothes with its pieces and bonuses, and sums up the bonuses of all complete
 * sets. Show fills the page for a set, then ShowPiece fills the part that depends on the chosen
 * piece and runs again at each tap on another. Both the page and the popup use PetValueItem for
 * their rows of attributes.
 */
#include "collection/screens/fashion_detail_page.h"

#include "core/control_bindings.h"
#include "core/scene_extensions.h"
#include "data/tables/rows/item_data.h"
#include "data/tables/table.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/value_data_define.h"

namespace client {

REGISTER(PetValueItem)
REGISTER(FashionDetailPage)
REGISTER(FashionBuffPopup)

void PetValueItem::Initialize(int code, const std::string& value) {
    const auto& attribute = ValueDataDefine::Of(*valueDataDefine, code);
    icon->Show(attribute.icon);
    ValueName->SetText(Text(attribute.QQID));
    Value->SetText(value);
}

void FashionDetailPage::Show(const BookAvatarData& set, const std::string& itemId) {
    effectTxt->SetText(Text(set.Effect->avatar_name));
    // Kept as a copy, because ShowPiece compares against it at later taps, when the caller's set
    // may be gone.
    shownIds = set.AllGuids;
    pieces.Fill(shownIds, [this](ItemIcon& piece, const std::string& id) {
        piece.SetItem(id);
        Extensions::On(*piece.button, [this, id] { ShowPiece(id); });
    });
    values.Fill(set.Bonuses(), [](PetValueItem& row, const auto& bonus) { row.Initialize(bonus.first, bonus.second); });
    ShowPiece(itemId);
    Extensions::ScrollToTop(*scroll);
}

void FashionDetailPage::ShowPiece(const std::string& itemId) {
    // Cells and ids share their index. Each cell is set, so the one chosen before goes off.
    for (size_t i = 0; i < shownIds.size(); ++i) pieces[i].Select(shownIds[i] == itemId);
    showItemIcon->SetItem(itemId);
    const auto* row = Find<item_data>(itemId);
    titleTxt->SetText(row ? Text(row->IT_NAME) : "");
    // An item without a row gets an empty title and an empty source text.
    ShowSources(nullptr, sources, row ? row->IT_SRC : "");
    noneSourceTxt->SetActive(sources.Size() == 0);
}

void FashionBuffPopup::Show(const std::vector<BookAvatarData>& sets) {
    std::vector<std::pair<int, int>> sums;  // in the order in which they come first
    for (const auto& set : sets) {
        // A set with even one piece lacking adds nothing.
        if (!set.IsComplete()) continue;
        for (const auto& [code, value] : set.Bonuses()) {
            const auto known = std::ranges::find(sums, code, &std::pair<int, int>::first);
            auto& sum = known == sums.end() ? sums.emplace_back(code, 0) : *known;
            // Values are texts: "10" and "5" for the same code make one row of 15. One that can't
            // be read as a number counts as 0.
            sum.second += ToNumber<int>(value).value_or(0);
        }
    }
    Object().SetActive(true);
    EmptyPage->SetActive(sums.empty());
    values.Fill(sums, [](PetValueItem& row, const auto& sum) { row.Initialize(sum.first, ToText(sum.second)); });
}

}  // namespace client
