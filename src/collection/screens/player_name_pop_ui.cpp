/*
 * Checks a typed name, has the player confirm it and sends it to the server. OnReName goes one of
 * two ways by Player().isRename: a plain confirmation while the change is free, or SpendMobi with
 * the price. Both share one callback, which leads to Ask and from there to the request in
 * renaming.
 */
#include "collection/screens/player_name_pop_ui.h"

#include "app/config.h"
#include "core/popup_text.h"
#include "data/state/data_center.h"
#include "data/tables/world_tables.h"
#include "engine/scene/register.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "net/mud_server_mgr.h"
#include "ui/system/confirm_dialogs.h"

namespace client {

REGISTER(PlayerNamePopUI)

namespace {

/// The text that says why this is no new name; null for a good one.
const char* FaultIn(const std::string& name) {
    // The first fault found wins, so an empty or unchanged name is settled before the symbol and
    // word checks run.
    if (name.empty()) return "240029";
    if (name == Player().Name()) return "240032";
    if (StringTool::CheckSymbols(name)) return "240030";
    return StringTool::CheckIllWord(name) ? "240031" : nullptr;
}

}  // namespace

void PlayerNamePopUI::Created() {
    inputField->SetCharacterLimit(Config::UIVal::nameLength);
    costText->SetText(ToText(Table<ArgsManager>().ChangeNameCost()));
}

void PlayerNamePopUI::Open() {
    Object().SetActive(true);
    comnBtn->SetActive(!Player().isRename);
    comnBtnCost->SetActive(Player().isRename);
    inputField->SetText(Player().Name());
}

void PlayerNamePopUI::OnReName() {
    const auto name = inputField->Text();
    if (const auto* fault = FaultIn(name)) return ShowPopupText(Text(fault));
    const auto question = Text("240033", name);
    const Ref<PlayerNamePopUI> self(this);
    // The free change may be used up meanwhile, by an answer that was late.
    const auto ask = [self, name, wasRenamed = Player().isRename] {
        // If isRename was false at the question and is true now, OnReName starts over and asks
        // again with the price, reading the field anew.
        if (self) Player().isRename == wasRenamed ? self->Ask(name) : self->OnReName();
    };
    if (!Player().isRename)
        return ShowConfirm(ConfirmMessageArgs{.title = Text("240026"), .content = question, .confirm = ask});
    // Hidden while the payment is asked about. The last callback shows it again without Open,
    // which would put the current name over the typed one.
    Close();
    SpendMobi(Table<ArgsManager>().ChangeNameCost(), question, ask, [self] {
        if (self) self->Object().SetActive(true);  // with what he has typed
    });
}

void PlayerNamePopUI::Ask(const std::string& name) {
    Close();
    const auto ask = [](const std::string& wanted) {
        enum { NewName = 2 };
        // Stored before the packet goes out, so the wanted name is already there when the answer
        // comes.
        Player().SetPendingRenameName(wanted);
        CommonServices::ServerManager().SSet.SendData(NewName, {wanted});
    };
    renaming.Pay("another name", {ask, name}, NotifyKey::RefreshPlayerNameInfo).Forget();
}

}  // namespace client
