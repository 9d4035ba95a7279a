/*
 * Runs the panel of emotes and fireworks: it lists the items of the current page, sends off what
 * is pressed, and slides in and out. ActionsOf joins items, interaction rows and the player's
 * state into rows, ShowActions draws them, and Press decides what a tap does. Remember saves page
 * and scroll position under the current page, so it has to run before page changes or ShowPage
 * puts the saved position back. isOpen changes when a slide begins, the object is switched off
 * only when the closing one ends.
 */
#include "world/hub/action_ui.h"

#include <algorithm>

#include "app/assets/atlas_mgr.h"
#include "core/int_tool.h"
#include "core/settings/player_setting.h"
#include "data/state/data_center.h"
#include "data/state/notice_id.h"
#include "data/tables/item_tables.h"
#include "data/tables/rows/interaction.h"
#include "data/tables/table.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_area.h"
#include "meta/inventory/owned_amounts.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"
#include "world/hub/action_info_popup_ui.h"

namespace client {

REGISTER(ActionItem)
REGISTER(ActionUI)

namespace {

constexpr int emotes = 1400, fireworkItems = 1500;  // categories of items

// The item names its interaction by number in IT_ATTR01; text that is no number looks up 0.
const interaction* InteractionOf(const item_data& item) {
    return Find<interaction>(ToNumber<int>(item.IT_ATTR01).value_or(0));
}

}  // namespace

void ActionUI::Init() {
    subscriptions.Listen<&ActionUI::OnAnimation>(CommonServices::ClientManager().CAnimation);
    subscriptions.Listen<&ActionUI::ShowActions>(amountsChanged);
    Extensions::On(*close, [this] { CloseSelf(); });
    // Toggle 0 stands for page 1, as the pages count from 1.
    for (size_t i = 0; i < pages.size(); ++i)
        Extensions::On(*pages[i], [this, next = Page(i + 1)](bool isOn) {
            // The toggle that goes off reports as well; only the one that goes on changes the
            // page.
            if (isOn) SwitchTo(next);
        });
    Object().SetActive(false);
}

// ---- coming and going

void ActionUI::Open() {
    // Starts below the edge by its own height, but only from fully closed. Opened again while it
    // slides out, it turns round where it is.
    if (!IsActive()) popupPanel->SetAnchoredPosition({popupPanel->AnchoredPosition().x, -popupPanel->Height()});
    Object().SetActive(true);
    isOpen = true;
    moveHold.Begin();
    Tell(&IMyCharacter::StopMePlayerMove, false);
    RefreshNotices({NoticeId::NoticeNewAction});
    const int last = LocalRecord::Load<int>(RecordKey() + ".LastPage", page);
    // A saved number outside 1 to 3 falls back to the first page.
    page = last >= Normal && last <= FireWork ? Page(last) : Normal;
    ShowPage();
    SlideTo(0);
}

void ActionUI::CloseSelf() {
    if (!isOpen) return;
    isOpen = false;
    Remember();
    SlideTo(-popupPanel->Height());
}

void ActionUI::SlideTo(float y) {
    // The old slide must end first, or two of them would pull at the panel.
    slide.Kill();
    slide = TweenAnchoredPosition(*popupPanel, {popupPanel->AnchoredPosition().x, y}, popupSlideDuration);
    slide.SetEase(Ease::OutSine).SetUnscaled().OnComplete([this] { EndSlide(); });
}

void ActionUI::EndSlide() {
    // Both directions end here; after opening there is nothing to do, and the hold on walking
    // lasts until the panel is gone.
    if (isOpen) return;
    Object().SetActive(false);
    moveHold.End();
}

/// The plaza's screen may be left at any moment; nobody would move the panel on.
void ActionUI::Disabled() {
    slide.Complete();
}

void ActionUI::Destroyed() {
    Player().originalAnimationList = Player().animationList;
}

// ---- its pages

void ActionUI::SwitchTo(Page next) {
    if (next == page) return;
    // Still under the old page, whose scroll position this is.
    Remember();
    page = next;
    ShowPage();
}

std::vector<ActionUI::Action> ActionUI::ActionsOf(Page shown) const {
    const std::string owned = IntTool::ParsingStringFlag(Player().animationList);
    std::vector<Action> actions;
    for (const auto* item : Table<ItemDataManager>().GetItemsByCategory(shown == FireWork ? fireworkItems : emotes)) {
        const auto* row = InteractionOf(*item);
        if (!row || row->interact_type != shown) continue;
        Action action{item->IT_ID, Text(item->IT_NAME), row->interact_num};
        if (shown == FireWork) {
            action.isOpen = true;
            action.count = Player().GetMaterialAmount(item->IT_ID);
        } else {
            // Action 1 has the first flag, so action 3 reads owned[2]. A number of 0 wraps to a
            // huge index, fails the bounds check and stays locked.
            const auto place = size_t(action.number - 1);
            action.isOpen = place < owned.size() && owned[place] == '1';
            action.isNew = action.isOpen && Player().unplayedActions.Contains(action.number);
        }
        actions.push_back(action);
    }
    // False sorts before true, so open actions come first. Within each group the ids compare as
    // text, where "10" stands before "9".
    std::ranges::sort(actions, {}, [](const Action& action) { return std::pair(!action.isOpen, action.itemId); });
    return actions;
}

void ActionUI::ShowPage() {
    // Silently, so that setting the toggles does not call SwitchTo again.
    for (size_t i = 0; i < pages.size(); ++i) pages[i]->SetOnSilently(int(i) + 1 == page);
    ShowActions();
    // The rows are laid out before the position is set, as it is a share of the list's length and
    // not a distance.
    LayoutNow(list->Object());
    list->StopMovement();
    list->SetPosition({0, LocalRecord::Load<float>(Format("{0}.Page.{1}", RecordKey(), int(page)), 1)});
}

void ActionUI::ShowActions() {
    // Amounts also change while the panel is closed; Open fills the rows anyway.
    if (!isOpen) return;
    rows.Fill(ActionsOf(page), [this](ActionItem& row, const Action& action) {
        row.icon->Show(AtlasMgr::GetSpritePath(eAtlasType::Avatar, action.itemId));
        row.nameText->SetText(action.name);
        row.countText->SetText(action.count < 0 ? "" : std::to_string(action.count));
        row.lockObj->SetActive(!action.isOpen);
        row.redPoint->SetActive(action.isNew);
        // The action is captured by value, as the list it comes from does not outlive this call.
        Extensions::On(*row.btn, [this, action] { Press(action); });
    });
}

void ActionUI::Press(const Action& action) {
    if (!Player().canClickAction) return;
    // The count tells the kinds apart: -1 is an emote, 0 or more a firework. A firework in stock
    // is used and an open emote is sent to the server; a locked emote or a firework with none left
    // opens the popup.
    if (action.count > 0)
        fireworks.Use(action.itemId, 1);
    else if (action.count < 0 && action.isOpen)
        CommonServices::ServerManager().SAnimation.SendData(std::to_string(action.number));
    else
        UI().Show(UIType::ActionInfoPopupUI, ActionInfo{action.itemId, action.count >= 0}).Forget();
}

// ---- what the server answers

void ActionUI::OnAnimation(const DataPacket::CAnimation& packet) {
    // Animations of other characters do not concern the panel.
    if (packet.guid != Player().Guid()) return;
    const auto* row = Find<interaction>(ToNumber<int>(packet.cmd_list).value_or(0));
    if (!row) return Log::Error("[動作介面] 找不到動作資料：{}", packet.cmd_list);
    // Only the first play of a new emote changes the notice.
    if (row->interact_type != FireWork && Player().unplayedActions.MarkPlayed(row->interact_num))
        RefreshNotices({NoticeId::NoticeNewAction});

    for (const int category : {emotes, fireworkItems})
        for (const auto* item : Table<ItemDataManager>().GetItemsByCategory(category))
            if (InteractionOf(*item) == row) actionNameText->SetText(Text(item->IT_NAME));
    if (!isOpen) return;
    // ShowPage restores the saved position, so the present one is saved first; otherwise the list
    // would jump under the player's finger.
    Remember();
    ShowPage();
}

// ---- what it remembers

std::string ActionUI::RecordKey() {
    return "ActionUI.ScrollState.v1." + PlayerSetting::Login::OwnerKey();
}

void ActionUI::Remember() const {
    if (PlayerSetting::Login::OwnerKey().empty()) return;
    LocalRecord::Save(RecordKey() + ".LastPage", int(page));
    // A list pulled past its end can report a place outside 0 to 1, which must not be saved.
    LocalRecord::Save(Format("{0}.Page.{1}", RecordKey(), int(page)), std::clamp(list->Position().y, 0.0f, 1.0f));
}

}  // namespace client
