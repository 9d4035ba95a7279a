/*
 * Fills one row of the chat. SetChatData compares the line's guid with the player's to choose a
 * side, lets SetWords fill and colour the text or sticker, and then fills the speaker on that
 * side. HeightOf uses the same SetWords to measure a row, so a change there affects both what is
 * shown and how much room it gets.
 */
#include "social/screens/chat_item.h"

#include "collection/player_card_data.h"
#include "core/string_tool.h"
#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/layout.h"
#include "social/channels.h"
#include "ui/widgets/as_written.h"
#include "ui/widgets/icons/player_icon.h"

namespace client {

REGISTER(ChatSpeaker)
REGISTER(ChatItem)

namespace {

constexpr Color ownBubble = Color::Hex(0x2563EB), otherBubble = Color::Hex(0xE6EFFC);
constexpr Color ownWords = Color::white, otherWords = Color::Hex(0x1F2937);

void Align(Label& label, bool toTheRight) {
    auto style = label.Style();
    style.align = toTheRight ? TextAlign::Right : TextAlign::Left;
    label.SetStyle(style);
}

std::string DayOf(const ChannelChatData& message) {
    const auto date = message.Date();
    // Today is judged when the row is filled, so a row filled before midnight keeps its word until
    // it is filled again.
    return date.IsSameDate(DateTool::GetNowTaipei()) ? Text("chat00005") : date.Format("yyyy/M/d");
}

}  // namespace

void ChatSpeaker::SetData(const ChannelChatData& message) {
    icon->SetUp(message.picture, message.frame, message.guid);
    time->SetText(message.Date().Format("HH:mm:ss"));
    const bool isSomebody = message.channel != ChannelType::CHANNEL_SYS;
    icon->button->SetInteractable(isSomebody);
    // The guid is copied, because the tap comes long after this call and the reference to the
    // message may be gone by then.
    Extensions::On(*icon->button, [guid = message.guid] { PlayerCardData::Request(guid); });
}

void ChatItem::SetChatData(const ChannelChatData& message) {
    const bool isSelf = message.guid == Player().Guid();
    SetWords(message, isSelf);
    (isSelf ? self : other)->SetData(message);
}

float ChatItem::HeightOf(const ChannelChatData& message) {
    // Measured as somebody else's line, whoever wrote it; HeightKeyOf knows no side either. The
    // speaker's icon and time are left as they were.
    SetWords(message, false);
    LayoutNow(Object());
    return LayoutElement::PreferredSizeOf(Object()).y;
}

void ChatItem::SetWords(const ChannelChatData& message, bool isSelf) {
    const bool isSticker = message.msg.find("<sprite") != std::string::npos;
    timeGroup->SetActive(message.isShowDate);
    if (message.isShowDate) dayTitle->SetText(DayOf(message));
    // Rows are used again for other lines, so each switch is set both ways, never only turned on.
    other->Object().SetActive(!isSelf);
    self->Object().SetActive(isSelf);
    ShowAsWritten(*payerName, message.id);
    Align(*payerName, isSelf);

    const auto side = isSelf ? LayoutAlign::UpperRight : LayoutAlign::UpperLeft;
    textGroup->Object().SetActive(!isSticker);
    emojiGroup->Object().SetActive(isSticker);
    (isSticker ? emojiGroup : textGroup)->SetAlign(side);
    // The words and colours of the former line stay behind in the hidden text group; the next line
    // of text sets them anew.
    if (isSticker) return emojiText->SetText(message.msg);
    // Links are for others, and would not show on his own colour.
    playerMssage->SetText(isSelf ? StringTool::RemoveRichText(message.msg) : message.msg);
    playerMssage->SetColor(isSelf ? ownWords : otherWords);
    bubble->SetColor(isSelf ? ownBubble : otherBubble);
}

}  // namespace client
