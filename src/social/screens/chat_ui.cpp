/*
 * Runs the chat window with its three tabs. Select makes a tab current and resets what belonged to
 * the former one; Refresh then gives the list the channel's lines from linesAbove on. Scrolling up
 * first uncovers lines already held, a batch at a time, and only when none are left does a pull
 * ask the server for older ones. New lines, history and replaced channels come back as
 * notifications and count only for the tab that is shown. OnScrolled decides whether the player
 * reads older lines, and with that whether news moves the view.
 */
#include "social/screens/chat_ui.h"

#include "app/system_utility.h"
#include "core/popup_text.h"
#include "data/state/data_center.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/base/utf16.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/virtual_list.h"
#include "social/guild_data.h"
#include "social/screens/chat_item.h"
#include "social/screens/chat_lines.h"
#include "social/screens/emoji_choice.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(ChatUI)

namespace {

// Indexed by SwitchType and by the place in notices, so the three orders must agree.
constexpr ChannelType channels[] = {ChannelType::CHANNEL_WORLD, ChannelType::CHANNEL_GUILD, ChannelType::CHANNEL_SYS};

Channel& ChannelOf(ChannelType type) {
    const auto& player = Player();
    switch (type) {
        case ChannelType::CHANNEL_GUILD:
            return *player.chGuild;
        case ChannelType::CHANNEL_SYS:
            return *player.chSystem;
        default:
            return *player.chWorld;
    }
}

/// The tab that the player used last, also after he has closed the chat.
struct LastTab {
    ChatUI::SwitchType tab = ChatUI::WORLD;
};
ProcessState<LastTab> last;

/// The text that says why this can't be sent; null when it can.
const char* FaultIn(const std::string& message) {
    // Counted in UTF-16 units: 50 pass and 51 do not. A character outside the basic plane, as many
    // emoji are, takes two, so 26 of them are too long.
    constexpr size_t longest = 50;
    if (StringTool::CheckIllWord(message)) return "chat00028";
    return Utf16Length(message) > longest ? "chat00029" : nullptr;
}

}  // namespace

void ChatUI::InitOnceEvents() {
    using enum ChannelType;
    // The notification does not say which channel it is for, so each one gets its own instance of
    // the handler.
    subscriptions.Listen<&ChatUI::OnNewMessage<CHANNEL_WORLD>>(NotifyKey::OnNewWorldMessage);
    subscriptions.Listen<&ChatUI::OnNewMessage<CHANNEL_GUILD>>(NotifyKey::OnNewGuildMessage);
    subscriptions.Listen<&ChatUI::OnNewMessage<CHANNEL_SYS>>(NotifyKey::OnNewSystemMessage);
    subscriptions.Listen<&ChatUI::OnHistory<CHANNEL_WORLD>>(NotifyKey::OnWorldChatIsOverMsg);
    subscriptions.Listen<&ChatUI::OnHistory<CHANNEL_GUILD>>(NotifyKey::OnGuildChatIsOverMsg);
    subscriptions.Listen<&ChatUI::OnHistory<CHANNEL_SYS>>(NotifyKey::OnSystemChatIsOverMsg);
    subscriptions.Listen<&ChatUI::OnReplaced>(Channel::replaced);
    subscriptions.Listen<&ChatUI::OnGuildChanged>(GuildData::guildChanged);

    for (const auto tab : {WORLD, Guild, System})
        Extensions::On(*objToggle[tab], [this, tab](bool isOn) {
            // The tab that is left reports too, with false; only the one switched on may select.
            if (isOn) Select(tab);
        });
    Extensions::On(Area(), [this](glm::vec2) { OnScrolled(); });
    Extensions::On(*inputField, Extensions::InputEvents::Changed, [this](const std::string&) { AllowToSend(); });
    inputField->submitted.Add(&ChatUI::OnSendMsg, this);
}

void ChatUI::OnShow(const Arg& wanted) {
    const auto tab = wanted.IsEmpty() ? last->tab : SwitchType(wanted.To<int>());
    Extensions::SetOnly(objToggle, size_t(tab));
    // Called outright, so that the tab is set up even if its toggle was on already.
    Select(tab);
    AllowToSend();
}

Channel& ChatUI::Shown() const {
    return ChannelOf(channels[nowSwitchType]);
}

ScrollArea& ChatUI::Area() const {
    return *scroll->Get<ScrollArea>();
}

void ChatUI::Select(SwitchType tab) {
    nowSwitchType = last->tab = tab;
    // A request, a half-made pull and the end of the history all belong to the tab that is left;
    // kept, they would act on the new one.
    older.GiveUp();
    pull.Forget();
    isChannelOverMsg = false;
    const bool lacksGuild = tab == Guild && !Player().guildData->HasGuild();
    scroll->Object().SetActive(!lacksGuild);
    noneGuild->SetActive(lacksGuild);
    // With 250 lines, 150 stay above and the list starts with the newest 100; with 40, none stay
    // above.
    linesAbove = std::max(int(Shown().ChannelChatDatas().size()) - chatLinesAtOnce, 0);
    typeGroup->SetActive(tab != System);
    dontSpeakText->SetActive(tab == System);
    Refresh();
    ShowNewest();
}

void ChatUI::Refresh() {
    const auto& all = Shown().ChannelChatDatas();
    // The channel may have shrunk since the count was taken, and a start past its end would be
    // invalid.
    linesAbove = std::min(linesAbove, int(all.size()));
    ShowChatLines<&ChatItem::SetChatData>(*scroll, *item, {all.begin() + linesAbove, all.end()});
    RefreshNotices();
}

/// Whoever sees the newest lines has read them.
void ChatUI::RefreshNotices() {
    // Cleared before the loop, so that the shown tab's own dot goes out as well.
    Shown().isNew = false;
    for (size_t i = 0; i < notices.size(); ++i) notices[i]->SetActive(ChannelOf(channels[i]).isNew);
}

// ---- what comes

template <ChannelType type>
void ChatUI::OnNewMessage() {
    if (type != channels[nowSwitchType]) return RefreshNotices();
    // Asked before Refresh: the longer content may switch the button on, and someone at the bottom
    // would seem to read further up.
    const bool readsOlder = ReadsOlder();
    Refresh();
    if (readsOlder)
        btnNoticeItem->SetActive(true);
    else
        OnBottom();
}

template <ChannelType type>
void ChatUI::OnHistory(bool isOver) {
    // Answer is reached only for the shown channel, so the history of another one does not settle
    // this request.
    if (type != channels[nowSwitchType] || !older.Answer()) return;
    isChannelOverMsg = isOver;
    if (!isOver) scroll->ScrollTo(0);
}

void ChatUI::OnReplaced(ChannelType type) {
    if (type != channels[nowSwitchType]) return;
    const bool readsOlder = ReadsOlder();
    const int all = int(Shown().ChannelChatDatas().size());
    // Count() is still that of the old list here, so this must come before Refresh. If 100 lines
    // are shown, none are above and the channel now holds 400, 200 stay above and 200 are shown.
    linesAbove = std::max(linesAbove, all - scroll->Count() - chatLinesAtOnce);
    Refresh();
    if (!readsOlder) ShowNewest();
}

void ChatUI::OnGuildChanged() {
    // Selecting the tab again checks for a guild anew. The other tabs need nothing, as the check
    // is made whenever this one is selected.
    if (nowSwitchType == Guild) Select(Guild);
}

// ---- what the player says

void ChatUI::OnSendMsg() {
    constexpr double pause = 3;
    Log::Info(" > chatUI OnSendMsg : {} ", inputField->Text());
    // The refusals up to the fault leave the field as it is, so the player can mend his text or
    // wait.
    if (inputField->Text().empty()) return ShowPopupText(Text("240029"));
    if (Clock::UnscaledTime() < mayWriteAt) return ShowPopupText(Text("chat00027"));
    const auto message = StringTool::RemoveRichText(inputField->Text());
    if (const auto* fault = FaultIn(message)) return ShowPopupText(Text(fault));
    inputField->SetText("");
    if (SystemUtility::HasKeyboard()) inputField->Focus();  // he goes on writing
    // Text that was nothing but tags ends here: the field is emptied, but nothing is sent and no
    // pause begins.
    if (message.empty()) return;
    Channel::SChannel(channels[nowSwitchType], message);
    // Sent at 10.0, the next message is refused at 12.9 and accepted at 13.0.
    mayWriteAt = Clock::UnscaledTime() + pause;
}

void ChatUI::AllowToSend() {
    sendButton->SetInteractable(!StringTool::RemoveRichText(inputField->Text()).empty());
}

void ChatUI::OneShowEmojiChoice() {
    emojiChoice->OnShow(channels[nowSwitchType]);
}

void ChatUI::ToGuildListUI() {
    Tell(&IGuildViews::ShowGuildListWithTransition);
}

// ---- where he reads

bool ChatUI::ReadsOlder() const {
    // The button itself is the state, so whatever switches it also decides whether new lines move
    // the view.
    return goBottomBtn->Object().IsSwitchedOn();
}

void ChatUI::OnScrolled() {
    const auto& content = *Area().Content();
    const float place = content.AnchoredPosition().y, line = scroll->CellSize().y;
    // True while more than one cell's height lies below the view. With content 2000, viewport 800
    // and cell 100, place 1000 leaves 100 and is far up; 1150 gives -50 and is not.
    const bool isFarUp = content.Height() - Area().Viewport().Height() - line - place > 0;
    // A running glide may keep the button on but not switch it on, or a new line would pass for
    // the player scrolling up.
    goBottomBtn->Object().SetActive(isFarUp && (ReadsOlder() || !glide.IsRunning()));
    if (!isFarUp) btnNoticeItem->SetActive(false);
    // Held lines come first, within one viewport of the top; returning here keeps the server from
    // being asked too early.
    if (linesAbove > 0 && place < Area().Viewport().Height()) return ShowLinesAbove();
    // The check for an empty list also protects AskOlder, which reads the channel's first line.
    if (scroll->Count() == 0 || isChannelOverMsg || older.IsPending()) return;
    if (pull.IsLetGo(Area())) AskOlder().Forget();
    ShowPaging();
}

/// What he reads stays where it is.
void ChatUI::ShowLinesAbove() {
    const int more = std::min(linesAbove, chatLinesAtOnce);
    // With 150 above, the first call leaves 50 and the second none.
    linesAbove -= more;
    Refresh();
    // The line that was first is now at index more. Heights differ, so the distance is taken from
    // the list and not from the cell size.
    Area().Shift({0, scroll->LineOf(more).start - scroll->LineOf(0).start});
}

void ChatUI::ShowNewest() {
    scroll->ScrollTo(scroll->Count() - 1);
    // Called outright, so the button and the notice are right even if the view did not move.
    OnScrolled();
}

void ChatUI::OnBottom() {
    constexpr float bottom = 0, seconds = 0.2f;
    auto& area = Area();
    const auto scrollTo = [&area](float part) { area.SetPosition({0, part}); };
    // Two glides at once would pull the view against each other.
    glide.Kill();
    glide = TweenValue<float>(&area, area.Position().y, bottom, seconds, scrollTo);
}

Task<> ChatUI::AskOlder() {
    const auto ask = [](ChannelType of, int64_t before) { ChannelOf(of).RequestHistory(before); };
    // Channel and oldest msgId are fixed when the request is made, so changing tabs meanwhile does
    // not redirect it.
    co_await older.Send({.name = "older lines",
                         .ask = {ask, channels[nowSwitchType], Shown().ChannelChatDatas().front()->msgId},
                         .cover = CoveredRequest::Cover::None});
    ShowPaging();
}

void ChatUI::ShowPaging() {
    // A pull outranks a pending request, and with neither the label is emptied.
    loadingText->SetText(pull.IsPulled() ? InLanguage("放開就能看更早的訊息", "Let go to see earlier messages")
                         : older.IsPending() ? InLanguage("載入中…", "Loading…")
                                             : "");
}

}  // namespace client
