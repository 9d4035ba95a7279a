#pragma once

#include "engine/scene/component.h"

namespace engine {
class Image;
class Label;
class LineLayout;
}  // namespace engine

namespace client {

using namespace engine;

class PlayerIcon;
struct ChannelChatData;

/// Who has said a line, and when. A tap on him asks for his card.
class ChatSpeaker : public Component {
    DESCRIBE(ChatSpeaker, Component, FIELDS(icon, time))

 public:
    void SetData(const ChannelChatData& message);

 private:
    Ref<PlayerIcon> icon;
    Ref<Label> time;
};

/// A line of the chat. What the player has said himself stands on the right.
class ChatItem : public Component {
    DESCRIBE(ChatItem, Component,
             FIELDS(timeGroup, dayTitle, other, self, payerName, textGroup, bubble, playerMssage, emojiGroup,
                    emojiText))

 public:
    void SetChatData(const ChannelChatData& message);
    /// How much room it takes, when only its words are filled in.
    float HeightOf(const ChannelChatData& message);

 private:
    void SetWords(const ChannelChatData& message, bool isSelf);

    Ref<SceneObject> timeGroup;
    Ref<Label> dayTitle;
    Ref<ChatSpeaker> other, self;
    Ref<Label> payerName;
    Ref<LineLayout> textGroup, emojiGroup;
    Ref<Image> bubble;
    Ref<Label> playerMssage, emojiText;
};

}  // namespace client
