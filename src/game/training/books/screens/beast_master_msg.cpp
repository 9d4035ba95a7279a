/*
 * Fills a list with the books the player has selected, leaving out those he has not unlocked, and
 * shows a notice when he has selected none. Each row looks up its detail row for the level plate.
 */
#include "game/training/books/screens/beast_master_msg.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/tables/rows/user_fable_detail.h"
#include "data/tables/table.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/training/beast_master_data.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(BeastMasterMSGItem)
REGISTER(BeastMasterMSG)

void BeastMasterMSGItem::SetData(const user_fable_info& shown) {
    book->Show(shown);
    fbText->SetText(Text(shown.fb_text));
    const auto* detail = Find<user_fable_detail>(shown.uid);
    const int type = detail ? detail->fb_type : 0;
    // Type 2 shows the second plate alone. Without a detail row the type is 0, and the whole level
    // part is hidden.
    level->SetActive(type >= 1 && type <= int(levelPlates.size()));
    for (size_t i = 0; i < levelPlates.size(); ++i) levelPlates[i]->SetActive(int(i) + 1 == type);
}

void BeastMasterMSG::OnShow(const Arg& obj) {
    const auto* args = obj.As<BeastMasterMSGArgs>();
    // Without a Confirm callback there is nothing to begin, so the list is only for reading.
    buttonPlus->Object().SetActive(args && args->Confirm);
    Extensions::On(*buttonPlus, args ? args->Confirm : nullptr);

    const auto& master = *Player().beastMasterData;
    std::vector<user_fable_info> chosen;
    for (const auto& uid : master.SelectFables)
        if (master.IsUnlockedProphecy(uid)) chosen.push_back(master.GetServerToUserFableInfo(uid));
    rows.Fill(chosen, [](BeastMasterMSGItem& row, const user_fable_info& book) { row.SetData(book); });
    noUsetTitle->SetText(Text("Incubate_checklist01"));
    noUsetTitle->Object().SetActive(master.SelectFables.empty());
}

}  // namespace client
