/*
 * Decides what can be done with a letter, and draws its row in the list and its opened page.
 * MailDetail keeps a shared pointer to the letter from Show until Hide, and Refresh reads the
 * flags from it anew. What the buttons do is set by the screen that owns them.
 */
#include "social/screens/mail_items.h"

#include "core/scene_extensions.h"
#include "core/string_tool.h"
#include "core/time_tools.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_area.h"
#include "meta/inventory/screens/item_info.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(MailItem)
REGISTER(MailDetail)

namespace {

int SecondsLeft(const MailData& mail) {
    // Measured by the server's clock; zero or less means expired.
    return mail.ExpirationTime - TimeHelper::GetCurrentServerTimestamp();
}

}  // namespace

bool CanClaim(const MailData& mail) {
    return mail.HasReward && !mail.IsRewarded && SecondsLeft(mail) > 0;
}

bool CanDelete(const MailData& mail) {
    // A letter with an unclaimed reward becomes deletable once its time has run out. Whether it
    // was read does not matter here.
    return !CanClaim(mail);
}

void MailItem::SetData(const MailData& mail, bool isOpened) {
    Object().SetName(mail.MailId);
    titleTxt->SetText(mail.Title);
    const int left = SecondsLeft(mail);
    // One is added, so a last day for which GetTotalDays gives 0 still reads as 1.
    dateTxt->SetText(left < 1 ? Text("mail00014") : Text("mail00002", TimeHelper::GetTotalDays(left) + 1));
    claimIcon->Object().SetActive(mail.HasReward);
    // The flag is the index: false picks sprite 0, true sprite 1.
    claimIcon->SetSprite(claimSprite[mail.IsRewarded]);
    noRewardTx->SetActive(!mail.HasReward);
    select->SetActive(isOpened);
    // A letter that was read but still holds its reward is not marked.
    isGet->SetActive(mail.HasReward ? mail.IsRewarded : mail.IsRead);
}

void MailDetail::Show(const MailDetailData& opened) {
    mail = opened.mail;
    Title->SetText(mail->Title);
    content->SetText(opened.Content);
    Extensions::ScrollToTop(*contentScrollRect);
    ShowThings(opened.RewardItems);
    // It may still show a thing from the letter opened before.
    infoPage->OnHide();
    Object().SetActive(true);
}

void MailDetail::Hide() {
    mail.reset();
    Object().SetActive(false);
}

void MailDetail::ShowThings(const std::vector<MailDetailData::MailRewardItem>& things) {
    ItemGroup->SetActive(!things.empty());
    for (size_t i = 0; i < itemIcons.size(); ++i) {
        auto& icon = *itemIcons[i];
        icon.Object().SetActive(i < things.size());
        if (i >= things.size()) continue;
        const auto& [id, amount] = things[i];
        icon.SetItem(id, amount);
        // Copies id and amount, since the list of things belongs to the caller. If Make yields no
        // item, the info page stays closed.
        Extensions::On(*icon.button, [this, id, amount] {
            if (const auto item = ItemBase::Make(id, amount)) infoPage->OnShow(*item, false);
        });
    }
}

void MailDetail::Refresh(bool isFree) {
    if (!mail) return;
    const bool isTaken = mail->HasReward && mail->IsRewarded;
    GetGroup->SetActive(isTaken);
    claimTxt->SetText(Text(isTaken ? "410017" : "410018"));
    // The letter decides which button is visible, isFree whether it can be pressed.
    claimBtn->Object().SetActive(CanClaim(*mail));
    claimBtn->SetInteractable(isFree);
    deleteBtn->Object().SetActive(CanDelete(*mail));
    deleteBtn->SetInteractable(isFree);
}

}  // namespace client
