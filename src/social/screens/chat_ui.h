#pragma once

#include "core/subscriptions.h"
#include "engine/tween/tween.h"
#include "social/channels.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/ui_base.h"
#include "ui/widgets/scroll/pull_for_more.h"

namespace engine {
class InputField;
class Toggle;
class VirtualList;
}  // namespace engine

namespace client {

class ButtonPlus;
class ChatItem;
class EmojiChoice;

/// The chat: the world, the player's guild, and the news of the game, which he can only read. Older lines come when he
/// pulls the list down past its first one.
class ChatUI : public UIBase {
    DESCRIBE(ChatUI, UIBase,
             FIELDS(COUNT(objToggle, 3), COUNT(notices, 3), scroll, item, loadingText, typeGroup, inputField,
                    sendButton, dontSpeakText, goBottomBtn, btnNoticeItem, noneGuild, emojiChoice),
             OPERATIONS(OnSendMsg, OnBottom, OneShowEmojiChoice, ToGuildListUI))

 public:
    enum SwitchType { WORLD, Guild, System };

 private:
    void InitOnceEvents() override;
    /// The tab, as a number; without one, that which he used last.
    void OnShow(const Arg& wanted) override;

    void Select(SwitchType tab);
    Channel& Shown() const;
    ScrollArea& Area() const;
    void Refresh();
    void RefreshNotices();

    template <ChannelType type>
    void OnNewMessage();
    template <ChannelType type>
    void OnHistory(bool isOver);
    void OnReplaced(ChannelType type);
    void OnGuildChanged();

    // What the player says.
    void OnSendMsg();
    void AllowToSend();
    void OneShowEmojiChoice();
    void ToGuildListUI();

    // Where he reads.
    /// And wants to go on, whatever is said meanwhile.
    bool ReadsOlder() const;
    void OnScrolled();
    void ShowLinesAbove();
    void ShowNewest();
    void OnBottom();
    Task<> AskOlder();
    void ShowPaging();

    std::vector<Ref<Toggle>> objToggle;     ///< by SwitchType
    std::vector<Ref<SceneObject>> notices;  ///< the red dots on them
    Ref<VirtualList> scroll;
    Ref<ChatItem> item;  ///< what the list copies; it also measures the lines
    Ref<Label> loadingText;
    Ref<SceneObject> typeGroup;
    Ref<InputField> inputField;
    Ref<ButtonPlus> sendButton;
    Ref<SceneObject> dontSpeakText;
    Ref<ButtonPlus> goBottomBtn;
    Ref<SceneObject> btnNoticeItem, noneGuild;
    Ref<EmojiChoice> emojiChoice;

    SwitchType nowSwitchType = WORLD;
    int linesAbove = 0;  ///< that are known, and not in the list yet
    double mayWriteAt = 0;
    Tween glide;  ///< down to the newest line
    PullForMore pull;
    bool isChannelOverMsg = false;
    CoveredRequest older{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
