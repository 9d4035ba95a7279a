/*
 * Lists the player's blessings by element and lets the player raise one for points. A toggle sets
 * the element, and ShowBlessings filters and sorts a copy of the player's list and hands only uids
 * to the virtual list. Each row looks its blessing up again when it is filled, so Refresh can show
 * new levels without building a new list. The gate is reset before the rows track their pictures
 * and completed after the list is set up.
 */
#include "game/training/books/widgets/bless_list.h"

#include <algorithm>

#include "app/assets/atlas_mgr.h"
#include "core/control_bindings.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/tables/table.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_area.h"
#include "engine/ui/virtual_list.h"
#include "game/training/beast_master_data.h"
#include "game/training/books/widgets/master_points.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(FairytaleBlessContent)
REGISTER(BlessList)

namespace {

// A cost of 0 above level 0 means that there is no further level to pay for.
bool IsAtTop(const user_bless_info& blessing) {
    return blessing.bl_level > 0 && blessing.bl_point == 0;
}

std::string LevelOf(const user_bless_info* blessing) {
    return !blessing || IsAtTop(*blessing) ? "LV.MAX" : Format("LV.{0}", blessing->bl_level);
}

}  // namespace

Task<bool> FairytaleBlessContent::SetDataAsync(const user_bless_info& blessing) {
    blNameQQ->SetText(Text(blessing.bl_name_qq));
    QQID01->SetText(Text(blessing.QQID_01));
    QQID02->SetText(Text(blessing.QQID_02));
    beforeLvText->SetText(LevelOf(&blessing));
    // The next level is a row of its own. If level 5 costs 0, a blessing at level 4 shows LV.4 and
    // then LV.MAX. At level 5 the search for level 6 may find no row, and null reads as LV.MAX
    // too.
    afterLvText->SetText(LevelOf(Find<user_bless_info>(blessing.uid, blessing.bl_level + 1)));
    blPoint->SetText(Text("upgrade_fb") + ToText(blessing.bl_point));
    button->Object().SetActive(!IsAtTop(blessing));
    button->SetInteractable(Player().beastMasterData->BeastMasterPoints >= blessing.bl_point);
    Extensions::On(*button, [uid = blessing.uid] { AskToRaise(uid); });
    return blIcon->ShowAsync(AtlasMgr::GetSpritePath(eAtlasType::BeastMaster, blessing.bl_icon));
}

void FairytaleBlessContent::AskToRaise(const std::string& uid) {
    const auto raise = [uid] { UsePoints(PointsUse::RaiseBlessing, uid); };
    ShowConfirm(ConfirmMessageArgs{.content = InLanguage("是否升級此祝福?", "Raise this blessing?"), .confirm = raise});
}

void BlessList::Created() {
    for (size_t i = 0; i < groups.size(); ++i)
        Extensions::On(*groups[i], [this, i](bool isOn) {
            // The toggle that goes off reports as well, and only the one that goes on may set the
            // element.
            if (!isOn) return;
            element = int(i);
            ShowBlessings().Forget();
        });
}

Task<> BlessList::ShowBlessings() {
    auto blessings = Player().beastMasterData->BlessList;
    // The index of the toggle is the element itself: toggle 2 keeps the blessings whose bl_element
    // is 2, while 0 skips the filter.
    if (element != 0) std::erase_if(blessings, [this](const auto& blessing) { return blessing.bl_element != element; });
    std::ranges::sort(blessings, {}, &user_bless_info::uid);

    std::vector<std::string> uids;
    for (const auto& blessing : blessings) uids.push_back(blessing.uid);
    pictures.Reset("BlessList");
    list->Show<FairytaleBlessContent>(uids, [this](FairytaleBlessContent& row, const std::string& uid) {
        const auto& known = Player().beastMasterData->BlessList;
        const auto blessing = std::ranges::find(known, uid, &user_bless_info::uid);
        if (blessing != known.end()) pictures.Track(WithoutResult(row.SetDataAsync(*blessing)), "Bless:" + uid);
    });
    list->Get<ScrollArea>()->SetPosition({0, 1});
    pictures.CompleteWhenIdle();
    return pictures.WaitAsync(Token());
}

void BlessList::Refresh() {
    list->Refresh();
}

}  // namespace client
