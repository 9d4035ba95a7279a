#pragma once

#include "core/subscriptions.h"

namespace engine {
class Animator;
class Button;
class Label;
class VirtualList;
}  // namespace engine

namespace client {

struct ChannelChatData;

/// A line of the chat as the hub shows it: channel, name and words in one.
class SubChatItem : public Component {
    DESCRIBE(SubChatItem, Component, FIELDS(mergedText))

 public:
    void SetData(const ChannelChatData& message);
    float HeightOf(const ChannelChatData& message);

 private:
    Ref<Label> mergedText;
};

/// What the world and the guild have said last, in one list.
class SubChatUI : public Component {
    DESCRIBE(SubChatUI, Component, FIELDS(scroll, subChatTemp))

 private:
    void Created() override;
    void Enabled() override { FullRefresh(); }
    void RectChanged() override { ShowNewest(); }  // it folds or unfolds
    void FullRefresh();
    void ShowNewest();

    Ref<VirtualList> scroll;
    Ref<SubChatItem> subChatTemp;  ///< what the list copies; it also measures the lines
    Subscriptions subscriptions{this};
};

/// The way from the hub into the chat. A red dot tells of lines that nobody has read.
class ChatNode : public Component {
    DESCRIBE(ChatNode, Component, FIELDS(chatNotice), OPERATIONS(ShowChat))

 private:
    void Created() override;
    void Enabled() override { RefreshNotice(); }
    void RefreshNotice();
    void ShowNotice(bool on);
    void ShowChat();

    Ref<SceneObject> chatNotice;
    Subscriptions subscriptions{this};
};

/// The chat in the corner of the hub. A tap makes room for more lines, another one takes it back.
class ChatGroup : public Component {
    DESCRIBE(ChatGroup, Component, FIELDS(animator, strip))

 public:
    bool IsShow() const { return isShow; }
    void ShowChat() { Unfold(true); }
    void HideChat() { Unfold(false); }

 private:
    void Created() override;
    void Enabled() override;
    void Unfold(bool on);

    Ref<Animator> animator;
    Ref<Button> strip;
    bool isShow = false;
};

}  // namespace client
