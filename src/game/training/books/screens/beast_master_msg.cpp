#include "game/training/books/screens/beast_master_msg.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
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
}

void BeastMasterMSG::OnShow(const Arg& obj) {
    const auto* args = obj.As<BeastMasterMSGArgs>();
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
