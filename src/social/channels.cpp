/*
 * Keeps one channel's messages sorted by id, with each id once. New messages and history pages
 * both go through Put, which cleans the text and finds the place. Add then announces a single
 * message, while AddHistory first drops what would leave a gap and afterwards sets the day titles
 * anew.
 */
#include "social/channels.h"

#include "core/subscriptions.h"
#include "core/time_tools.h"
#include "engine/base/array_reader.h"
#include "engine/base/format.h"
#include "net/mud_server_mgr.h"
#include "social/chat_text.h"

namespace client {

namespace {

struct ChannelKeys {
    const char* screen;
    NotifyKey::Key<> newMessage;
    NotifyKey::Key<bool> historyOver;
};

const ChannelKeys& KeysOf(ChannelType type) {
    // Indexed by the value of ChannelType, so the order must match the enum: CHANNEL_GUILD is 2
    // and gets the third entry.
    static constexpr ChannelKeys keys[] = {
        {"ui_system_channel", NotifyKey::OnNewSystemMessage, NotifyKey::OnSystemChatIsOverMsg},
        {"ui_world_channel", NotifyKey::OnNewWorldMessage, NotifyKey::OnWorldChatIsOverMsg},
        {"ui_club_channel", NotifyKey::OnNewGuildMessage, NotifyKey::OnGuildChatIsOverMsg}};
    return keys[int(type)];
}

}  // namespace

DateTime ChannelChatData::Date() const {
    return DateTool::TimeStampToTaipeiDateTime(msgTime);
}

void Channel::Add(const DataPacket::CChannel& packet) {
    Put({type, packet.guid, packet.msgId, packet.msg, packet.gid, packet.picture, packet.frame, packet.msgTime});
    // Put has already stored the new message, so the one before it is at size - 2. A title is due
    // when there is none, or when it is not from today.
    if (messages.size() < 2 || !messages[messages.size() - 2]->Date().IsSameDate(DateTool::GetNowTaipei()))
        messages.back()->isShowDate = true;
    isNew = true;
    Notify(KeysOf(type).newMessage);
}

bool Channel::AddHistory(const boost::json::array& rows) {
    std::vector<ChannelChatData> page;
    ForEachRow("chat message", rows, [&](const ArrayReader& row) {
        ChannelChatData message;
        message.channel = type;
        // System rows have neither a writer's guid nor a name, so they are two columns shorter.
        if (type == ChannelType::CHANNEL_SYS)
            row.ReadInto(message.msgId, message.msgTime, message.msg, message.picture, message.frame);
        else
            row.ReadInto(message.msgId, message.msgTime, message.guid, message.msg, message.id, message.picture,
                         message.frame);
        page.push_back(std::move(message));
    });
    // CloseGap needs the lowest id of the page at the front.
    std::ranges::stable_sort(page, {}, &ChannelChatData::msgId);
    if (!page.empty()) CloseGap(page.front().msgId);
    for (auto& message : page) {
        // Must come before Put, which raises lastMsgId. With 50 as the last, a page of 48 to 52 is
        // new because of 51 and 52.
        isNew |= message.msgId > lastMsgId;
        Put(std::move(message));
    }
    if (!rows.empty()) {
        SetDayTitle();
        replaced(type);
    }
    Notify(KeysOf(type).historyOver, rows.empty());
    return rows.empty();
}

/// While the connection was lost, more may have been written than fits on a page. What was before that comes again when
/// the player reads back.
void Channel::CloseGap(int64_t pageBegin) {
    // A known first id means that the page overlaps. With 10 to 20 known, a page from 15 keeps
    // them all, while a page from 31 removes them. An older page from 1 finds nothing below it to
    // remove.
    if (std::ranges::find(messages, pageBegin, &ChannelChatData::msgId) != messages.end()) return;
    std::erase_if(messages, [pageBegin](const auto& known) { return known->msgId < pageBegin; });
}

void Channel::Put(ChannelChatData message) {
    message.msg = ChatText::Resolve(message.msg);
    lastMsgId = std::max(lastMsgId, message.msgId);
    const auto place = std::ranges::lower_bound(messages, message.msgId, {}, &ChannelChatData::msgId);
    if (place == messages.end() || (*place)->msgId != message.msgId) {
        messages.insert(place, std::make_shared<ChannelChatData>(std::move(message)));
    } else {
        // A message that comes again takes over the new text but keeps its time and day title. It
        // is replaced in place, so holders of the pointer see the change.
        message.msgTime = (*place)->msgTime;
        message.isShowDate = (*place)->isShowDate;
        **place = std::move(message);
    }
}

void Channel::SetDayTitle() {
    for (size_t i = 0; i < messages.size(); ++i)
        messages[i]->isShowDate = i == 0 || !messages[i]->Date().IsSameDate(messages[i - 1]->Date());
}

void Channel::Clear() {
    // lastMsgId stays, because AddHistory judges by it what is new.
    messages.clear();
    replaced(type);
}

void Channel::SChannel(ChannelType channel, const std::string& msg) {
    CommonServices::ServerManager().SChannel.SendData(int(channel), msg);
}

void Channel::RequestHistory(int64_t before) const {
    CommonServices::ServerManager().SClick.SendData(KeysOf(type).screen, ToText(before));
}

}  // namespace client
