/*
 * Runs the mail screen: the list, the opened letter, and the commands to read, claim and delete.
 * Commands go to the server, and its events come back through the handlers bound in
 * InitOnceEvents, which settle the opened letter first and then redraw the list. Reading and
 * changing use separate requests; while a change is pending, the claim and delete buttons are
 * locked.
 */
#include "social/screens/mail_ui.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/virtual_list.h"
#include "net/mud_server_mgr.h"
#include "social/screens/mail_items.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/system/web_viewer_ui.h"
#include "ui/widgets/scroll/scroll_focus_controller.h"

namespace client {

REGISTER(MailUI)

namespace {

constexpr int MailCapacity = 100;
// These numbers are sent to the server: they run from ReadOne as 3 to Leave as 8, so an entry put
// in between would shift those after it.
enum Command { ReadOne = 3, DeleteOne, ClaimOne, ClaimAll, DeleteAll, Leave };

void Send(int cmd, const std::string& mailId = {}) {
    CommonServices::ServerManager().SMail.SendData(cmd, mailId.empty() ? Values() : Values{mailId});
}

}  // namespace

void MailUI::InitOnceEvents() {
    subscriptions.Listen<&MailUI::OnList>(MailBoxData::listArrived);
    subscriptions.Listen<&MailUI::OnDetail>(MailBoxData::detailArrived);
    subscriptions.Listen<&MailUI::Refresh>(MailBoxData::rewardReceived);
    subscriptions.Listen<&MailUI::OnDeleted>(MailBoxData::deleted);

    // The start or end of a request changes no letter, so the list is not drawn again.
    changing.changed = [this] { RefreshButtons(); };
    Extensions::On(*ClaimAllBtn, [this] { Ask(ClaimAll); });
    Extensions::On(*deleteAllBtn, [this] { AskToDelete(DeleteAll, "mail00010"); });
    // Shown is read at the press, not at the binding, so it names the letter open at that moment.
    Extensions::On(*mailDetail->claimBtn, [this] { Ask(ClaimOne, mailDetail->Shown()); });
    Extensions::On(*mailDetail->deleteBtn, [this] { AskToDelete(DeleteOne, "mail00008"); });
    QuantityMaxTxt->SetText(ToText(MailCapacity));
}

/// The curtain lifts when the letters are there.
void MailUI::OnShow(const Arg&) {
    loading.Reset("MailUI");
    mailDetail->Hide();
    Refresh();
    // Comes after Refresh, which would show the notice for a list that is empty because it has not
    // arrived yet.
    noneMail->SetActive(false);
    MailBoxData::RefreshMail();
}

void MailUI::OnClose() {
    scrollFocus->Cancel();
    Send(Leave);
}

// ---- what the server says

void MailUI::OnList() {
    const auto isShown = [this](const auto& mail) { return mail->MailId == mailDetail->Shown(); };
    // The opened letter may be missing from the new list. With none open nothing matches either,
    // and hiding again changes nothing.
    if (std::ranges::none_of(Player().mailBoxData->Mails(), isShown)) mailDetail->Hide();
    Refresh();
    loading.CompleteWhenIdle();
}

void MailUI::OnDetail(const MailDetailData& opened) {
    // Comes before Refresh, which marks the row by Shown.
    mailDetail->Show(opened);
    Refresh();
}

void MailUI::OnDeleted(const std::string& mailId) {
    if (mailDetail->Shown() == mailId) mailDetail->Hide();
    Refresh();
}

// ---- the letters

void MailUI::Refresh() {
    const auto& mails = Player().mailBoxData->Mails();
    noneMail->SetActive(mails.empty());
    QuantityTxt->SetText(ToText(mails.size()));
    scroll->Show<MailItem>(mails, [this](MailItem& row, const std::shared_ptr<MailData>& mail) {
        row.SetData(*mail, mail->MailId == mailDetail->Shown());
        Extensions::On(*row.button, [this, &row, id = mail->MailId] {
            scrollFocus->Focus(&row.Rect(), false);
            Read(id);
        });
    });
    RefreshButtons();
}

void MailUI::RefreshButtons() {
    const auto& mails = Player().mailBoxData->Mails();
    // With a change pending, any() is false without looking at the letters.
    const bool isFree = !changing.IsPending();
    const auto any = [&](bool (*can)(const MailData&)) {
        return isFree && std::ranges::any_of(mails, [can](const auto& mail) { return can(*mail); });
    };
    ClaimAllBtn->SetInteractable(any(CanClaim));
    // An unread letter does not enable this button, though one without a reward can be deleted
    // singly.
    deleteAllBtn->SetInteractable(any([](const MailData& mail) { return mail.IsRead && CanDelete(mail); }));
    mailDetail->Refresh(isFree);
}

void MailUI::Read(const std::string& mailId) {
    // Only waits here; OnDetail listens to the same event and shows the letter.
    reading.Fetch("letter", {&Send, int(ReadOne), mailId}, MailBoxData::detailArrived);
}

void MailUI::Ask(int cmd, const std::string& mailId) {
    changing
        .Ask("letters", {&Send, cmd, mailId},
             Reply(MailBoxData::rewardReceived).Or(MailBoxData::deleted).Or(MailBoxData::listArrived))
        .Forget();
}

void MailUI::AskToDelete(int cmd, const char* question) {
    // Taken when the question appears, so the answer still concerns that letter if another is
    // opened meanwhile. Empty for DeleteAll, and Send then passes no values.
    const auto mailId = cmd == DeleteOne ? mailDetail->Shown() : "";
    // The screen may be gone by the time he answers, hence a Ref that is tested instead of a bare
    // this.
    const auto confirm = [self = Ref<MailUI>(this), cmd, mailId] {
        if (self) self->Ask(cmd, mailId);
    };
    ShowConfirm(ConfirmMessageArgs{.content = Text(question), .confirm = confirm});
}

void MailUI::ClickInfoBtn() {
    EWebViewerUI::Emit(WebUrlType::Mail);
}

}  // namespace client
