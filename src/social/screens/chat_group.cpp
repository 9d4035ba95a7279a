/*
 * Runs the chat corner of the hub. SubChatUI merges the last world and guild lines when news of
 * either arrives, and ChatNode lights its dot while a channel holds something new and opens the
 * full chat. Both read the player's channels afresh on a notification and when enabled, so they
 * keep no copy that could grow stale. ChatGroup only folds and unfolds, by way of its animator.
 */
#include "social/screens/chat_group.h"

#include <algorithm>
#include <span>

#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "data/state/unlock_data.h"
#include "engine/anim/animator.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/layout.h"
#include "social/screens/chat_lines.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(SubChatItem)
REGISTER(SubChatUI)
REGISTER(ChatNode)
REGISTER(ChatGroup)

namespace {

std::string ChannelLabel(ChannelType channel) {
    // Whatever is not the guild is labelled as the world, which holds as long as FullRefresh
    // merges just these two.
    const bool isGuild = channel == ChannelType::CHANNEL_GUILD;
    return StringTool::Color("[" + Text(isGuild ? "chat00003" : "chat00002") + "]", isGuild ? "#ff9aed" : "#94d5ff");
}

}  // namespace

void SubChatItem::SetData(const ChannelChatData& message) {
    const bool isSticker = message.msg.find("<sprite") != std::string::npos;
    mergedText->SetText(ChannelLabel(message.channel) + " " + StringTool::RemoveRichText(message.id) + ": " +
                        (isSticker ? InLanguage("貼圖", "Sticker") : message.msg));
}

float SubChatItem::HeightOf(const ChannelChatData& message) {
    // Measuring writes the line into this item. The layout must run before the size is read, or
    // the size could still be that of the former text.
    SetData(message);
    LayoutNow(Object());
    return LayoutElement::PreferredSizeOf(Object()).y;
}

// ---- the last lines

void SubChatUI::Created() {
    subscriptions.Listen<&SubChatUI::FullRefresh>(NotifyKey::OnNewWorldMessage);
    subscriptions.Listen<&SubChatUI::FullRefresh>(NotifyKey::OnNewGuildMessage);
    subscriptions.Listen<&SubChatUI::FullRefresh>(Channel::replaced);
}

void SubChatUI::FullRefresh() {
    // Nothing is lost by skipping, since Enabled refreshes again.
    if (!IsLive()) return;
    const auto latest = [](const auto& lines) {
        return std::span(lines).last(std::min(lines.size(), size_t(chatLinesAtOnce)));
    };
    std::vector<std::shared_ptr<ChannelChatData>> displayChats;
    // Merging needs both channels sorted by msgId. With 250 world and 30 guild lines, 100 and 30
    // are merged, and the erase below drops the oldest 30 to leave 100.
    std::ranges::merge(latest(Player().chWorld->ChannelChatDatas()), latest(Player().chGuild->ChannelChatDatas()),
                       std::back_inserter(displayChats), {}, &ChannelChatData::msgId, &ChannelChatData::msgId);
    displayChats.erase(displayChats.begin(), displayChats.end() - std::ssize(latest(displayChats)));
    ShowChatLines<&SubChatItem::SetData>(*scroll, *subChatTemp, std::move(displayChats));
    ShowNewest();
}

/// From its top, where it says who speaks: folded, the chat may have less room than a long line needs.
void SubChatUI::ShowNewest() {
    scroll->ScrollTo(scroll->Count() - 1);
}

// ---- the way into the chat

void ChatNode::Created() {
    subscriptions.Listen<&ChatNode::RefreshNotice>(NotifyKey::OnNewWorldMessage);
    subscriptions.Listen<&ChatNode::RefreshNotice>(NotifyKey::OnNewGuildMessage);
    subscriptions.Listen<&ChatNode::RefreshNotice>(NotifyKey::OnNewSystemMessage);
    subscriptions.Listen<&ChatNode::ShowNotice>(NotifyKey::OnMainUIChatMessageNotice);
}

void ChatNode::RefreshNotice() {
    const auto& player = Player();
    ShowNotice(player.chSystem->isNew || player.chWorld->isNew || player.chGuild->isNew);
}

void ChatNode::ShowNotice(bool on) {
    // News can come before the chat is unlocked; the dot stays off until then.
    chatNotice->SetActive(on && Player().unlockData->IsOpen("chat"));
}

/// Not in the middle of what only happens once.
void ChatNode::ShowChat() {
    Extensions::PlaySound(ButtonClickSoundType::Common);
    for (const auto film : {UIType::StageRaidsAnimation, UIType::EggFound_Animation, UIType::EggTransformMobUI,
                            UIType::ShowTraningAnimation})
        if (UI().CheckIsShowing(film)) return;
    UI().ShowNext(UIType::ChatUI).Forget();
}

// ---- how much of it shows

void ChatGroup::Created() {
    Extensions::On(*strip, [this] { Unfold(!isShow); });
}

void ChatGroup::Enabled() {
    enum { AtOnce = 2 };
    // An unfolded chat has to tell the animator again, as Unfold would see no change. The value 2
    // is used here alone; Unfold sends 0 or 1.
    if (isShow) animator->SetInt("ShowIdx", AtOnce);
}

void ChatGroup::Unfold(bool on) {
    // The exchange stores the new state and yields the old one, so a repeated ShowChat or HideChat
    // leaves the animator alone.
    if (std::exchange(isShow, on) != on) animator->SetInt("ShowIdx", int(on));
}

}  // namespace client
