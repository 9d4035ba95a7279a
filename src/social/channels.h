#pragma once

#include <boost/json/array.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/date_time.h"
#include "engine/base/event.h"
#include "net/packets/item_messages.h"

namespace client {

using namespace engine;

enum class ChannelType { CHANNEL_SYS = 0, CHANNEL_WORLD = 1, CHANNEL_GUILD = 2 };

/// A message of the chat.
struct ChannelChatData {
    ChannelType channel = ChannelType::CHANNEL_SYS;
    std::string guid;  ///< who wrote it; empty for the system
    int64_t msgId = 0;
    std::string msg;  ///< ready to be shown
    std::string id;   ///< the writer's name
    int picture = 0, frame = 0, msgTime = 0;
    bool isShowDate = false;  ///< the first one of its day

    DateTime Date() const;  ///< in Taipei
};

/// One channel of the chat, with each message once and the latest at the end.
class Channel {
 public:
    /// Its lines are others than before: older ones have come, or it belongs to another guild now.
    static inline Event<ChannelType> replaced;

    explicit Channel(ChannelType of) : type(of) {}

    /// A message that has just been written.
    void Add(const DataPacket::CChannel& packet);
    /// Older messages. True when there were none: the channel is known from its beginning.
    bool AddHistory(const boost::json::array& rows);
    /// Another guild, another chat. After a lost connection the same lines come again, and are not new.
    void Clear();

    const std::vector<std::shared_ptr<ChannelChatData>>& ChannelChatDatas() const { return messages; }
    int64_t LastMsgId() const { return lastMsgId; }
    /// There are messages that the player has not seen.
    bool isNew = false;

    /// The server sends it back to everyone, the writer too.
    static void SChannel(ChannelType channel, const std::string& msg);
    /// Asks for the messages before that one, or for the newest with 0.
    void RequestHistory(int64_t before) const;

 private:
    void CloseGap(int64_t pageBegin);
    void Put(ChannelChatData message);
    void SetDayTitle();

    ChannelType type;
    std::vector<std::shared_ptr<ChannelChatData>> messages;
    int64_t lastMsgId = 0;
};

}  // namespace client
