/*
 * Lets the player spend tickets to shorten the wait for an egg. FarmGeneCdUI hands its argument to
 * GeneTicketsPage, which limits the count, shows the time saved and sends the request. The answer
 * closes the dialog and runs onConfirm; closing it in another way runs onCancel.
 */
#include "game/farm/screens/farm_gene_cd_ui.h"

#include "core/string_tool.h"
#include "data/tables/rows/item_data.h"
#include "data/tables/table.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "net/mud_server_mgr.h"
#include "ui/widgets/buttons/count_adjust.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(GeneTicketsPage)
REGISTER(FarmGeneCdUI)

namespace {

/// "1H 30"; whole days are not counted.
std::string InHours(int64_t seconds) {
    // Left-over seconds are cut off: 5459 gives "1H 30".
    return Format("{0}H {1:D2}", seconds / 3600 % 24, seconds / 60 % 60);
}

}  // namespace

void GeneTicketsPage::Created() {
    countAdjust->updateHandler = [this] { RefreshMinusTime(); };
    Extensions::On(*btn, [this] { Use(); });
    request.changed = [this] { btn->SetInteractable(!request.IsPending()); };
}

void GeneTicketsPage::Show(const FarmGeneCdType& data) {
    shown = data;
    const auto* item = Find<item_data>(shown.itemGuid);
    baseTime = item ? std::stoi(item->IT_ATTR01) : 0;
    itemIcon->SetItem(shown.itemGuid, shown.totalCount);
    TimeLeft->SetText(InHours(shown.nowTimer));
    // With 3700 seconds left and 1800 for each ticket, 3700 / 1800 + 1 = 3 are useful; a player
    // who owns 2 can choose only 2.
    const int64_t useful = baseTime > 0 ? shown.nowTimer / baseTime + 1 : 1;
    const int most = int(std::min<int64_t>(useful, shown.totalCount));
    countAdjust->SetCount(1, most, std::min(most, 1));
    RefreshMinusTime();
}

/// Red when some of it is wasted.
void GeneTicketsPage::RefreshMinusTime() {
    const int64_t minus = int64_t(countAdjust->Count()) * baseTime;
    MinusTime->SetText(shown.nowTimer < minus ? StringTool::Color(InHours(minus), "red") : InHours(minus));
}

void GeneTicketsPage::Use() {
    constexpr int shorten = 5;
    if (countAdjust->Count() < 1) return;
    const int place = shown.bottlesIndex;
    const Values tickets{shown.itemGuid, countAdjust->Count()};
    // The server gets the place counted from 1, but the notification that answers carries it from
    // 0, hence place - 1.
    request
        .Pay("shorten mating " + std::to_string(place),
             {CommonServices::ServerManager().SPetGene, shorten, place, tickets},
             {NotifyKey::UpdateGeneMateInfo, place - 1})
        .Forget();
}

void FarmGeneCdUI::OnShow(const Arg& data) {
    const auto* given = data.As<FarmGeneCdType>();
    if (!given) return Close();
    cancel = given->onCancel;
    geneTicketsPage->request.answered = [this, confirm = given->onConfirm] {
        // Must be emptied before Close(), or OnClose would run onCancel after a success.
        cancel = nullptr;
        // A copy of its own, still usable if closing replaces or drops this handler.
        const auto next = confirm;
        Close();
        if (next) next();
    };
    geneTicketsPage->Show(*given);
}

void FarmGeneCdUI::OnClose() {
    // Emptied before the call, so closing again from within it cannot run it twice.
    if (const auto next = std::exchange(cancel, nullptr)) next();
}

}  // namespace client
