/*
 * Offers the ways to shorten the wait for an egg in one place: the premium currency ends it at
 * once, items take time off it. Refresh fills the rows anew when the owned amounts or the request
 * change, so red texts and buttons follow. A tap the player can afford leads through a check that
 * somebody waits, then a dialog, to Ask, which pays and sends. One request serves all rows, so one
 * purchase holds back the others.
 */
#include "game/farm/screens/gene_select_item_page.h"

#include "core/number_tools.h"
#include "core/popup_text.h"
#include "data/state/data_center.h"
#include "data/tables/rows/item_data.h"
#include "data/tables/world_tables.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/farm/pet_gene.h"
#include "meta/inventory/owned_amounts.h"
#include "meta/inventory/packet_data.h"
#include "meta/inventory/screens/comn_ui_use_item.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(GeneItem)
REGISTER(GeneSelectItemPage)

namespace {

std::string RedIf(bool isShort, const std::string& text) {
    return isShort ? StringTool::Color(text, "red") : text;
}

/// Whether there is still something to shorten; the player hears it when there is not.
bool IsWaitingForEgg(int place) {
    // A place without a pair and one whose time has run out are treated alike.
    const auto* pair = Player().petGene->PairAt(place);
    if (pair && pair->GetRemainingTime() > 0) return true;
    ShowPopupText(InLanguage("未培育", "Nobody is waiting for an egg here"));
    return false;
}

}  // namespace

void GeneItem::Show(const std::string& itemId, const std::string& text, const std::string& amount) {
    Object().SetName(itemId);
    itemIcon->SetItem(itemId);
    itemText->SetText(text);
    itemCostText->SetText(amount);
}

void GeneSelectItemPage::Created() {
    subscriptions.Listen<&GeneSelectItemPage::Refresh>(amountsChanged);
    request.changed = [this] { Refresh(); };
}

// ---- the ways

void GeneSelectItemPage::Refresh() {
    constexpr int speedUps = 301;
    // Amounts can change while the page is switched off; its rows are not filled then.
    if (!Object().IsSwitchedOn()) return;
    auto items = Rows<item_data>([](const item_data& item) { return item.IT_CATEGORY == speedUps; });
    items.insert(items.begin(), nullptr);  // for the premium currency
    rows.Fill(items, [this](GeneItem& row, const item_data* item) {
        item ? ShowItem(row, *item) : ShowFinish(row);
        row.btnUse->SetInteractable(!request.IsPending());
    });
}

void GeneSelectItemPage::ShowFinish(GeneItem& row) {
    const int price = Table<ArgsManager>().PairFinishCost();
    row.Show(PlayerData::mobiId, RedIf(Player().mobi < price, Text("mating00008", Text("1"), price)), "");
    Extensions::On(*row.btnUse, [this] { FinishNow().Forget(); });
}

void GeneSelectItemPage::ShowItem(GeneItem& row, const item_data& item) {
    const int owned = Player().packetData->AmountOf(item.IT_ID);
    // The threshold is the table's count, not 1: if it were 5, owning 4 would show in red, and a
    // tap would open the item's info page instead of the amount dialog.
    const bool isShort = owned < Table<ArgsManager>().PairSpeedUpItems();
    row.Show(item.IT_ID, Text(item.IT_DESC), RedIf(isShort, UnitConverter::NumUnitToString(owned)));
    Extensions::On(*row.btnUse, [this, &item, isShort] {
        if (isShort)
            UI().Show(UIType::LinkInfoPage, ItemBase::Make(item.IT_ID)).Forget();
        else
            ChooseAmount(item);
    });
}

// ---- what the player chooses

Task<> GeneSelectItemPage::FinishNow() {
    constexpr int byMobi = 1;
    if (!IsWaitingForEgg(place)) co_return;
    const int price = Table<ArgsManager>().PairFinishCost();
    // Too little currency ends here: SpendMobi gets no action to run, and Ask is not reached.
    if (Player().mobi < price) co_return SpendMobi(price, Text("mobi_check_005", price), nullptr);
    const CancelToken life(this);
    const auto question = Text("mating00008", Text("1"), price);
    const bool isSure = co_await AskConfirm({.title = Text("mating00007"), .content = question});
    if (isSure && !life.IsCancelled()) Ask(Way::AtOnce, {byMobi});
}

void GeneSelectItemPage::ChooseAmount(const item_data& item) {
    // This check also guarantees the pair whose remaining time is read below without a test for
    // null.
    if (!IsWaitingForEgg(place)) return;
    // Without a count, or once the page is gone, nothing is sent.
    const auto use = [this, life = CancelToken(this), id = item.IT_ID](std::optional<int> count) {
        if (count && !life.IsCancelled()) Ask(Way::ByItems, {id, *count});
    };
    UI().Show(UIType::ComnUI_UseItem,
              ComnUI_UseItemData{.itemGuid = item.IT_ID,
                                 .totalCount = Player().packetData->AmountOf(item.IT_ID),
                                 .nowTimer = Player().petGene->PairAt(place)->GetRemainingTime(),
                                 .cdTimer = std::stoi(item.IT_ATTR01),
                                 .content = item.IT_DESC,
                                 .Action = use})
        .Forget();
}

/// Once, however often the player asks; the buttons are grey meanwhile.
void GeneSelectItemPage::Ask(Way way, const Values& data) {
    // Asked again because the egg may have become ready while a dialog was open; paying would then
    // shorten nothing.
    if (request.IsPending() || !IsWaitingForEgg(place)) return;
    // Places count from 0 here and from 1 for the server, so place 0 is sent as 1, while the
    // awaited notification is matched with the plain 0. Only finishing at once draws the curtain.
    request
        .Pay("shorten mating " + std::to_string(place + 1),
             {CommonServices::ServerManager().SPetGene, int(way), place + 1, data},
             {NotifyKey::UpdateGeneMateInfo, place},
             way == Way::AtOnce ? CoveredRequest::Cover::Curtain : CoveredRequest::Cover::None)
        .Forget();
}

}  // namespace client
