#pragma once

#include "core/subscriptions.h"
#include "ui/framework/covered_request.h"

namespace engine {
class Label;
class Toggle;
class VirtualList;
}  // namespace engine

namespace client {

class ButtonPlus;
class PlayerIcon;
class WhisperUI;
struct GuildListItemData;
struct GuildMemberItemData;

/// One of the groups.
class WhisperChatItem : public Component {
    DESCRIBE(WhisperChatItem, Component,
             FIELDS(FreeChatIcon, GameGuideIcon, nameText, countText, maxCountText, JoinBtn, checkBtn))

 public:
    void SetData(const GuildListItemData& group);

    Ref<ButtonPlus> JoinBtn, checkBtn;

 private:
    Ref<SceneObject> FreeChatIcon, GameGuideIcon;
    Ref<Label> nameText, countText, maxCountText;
};

/// All groups.
class WhisperChatPage : public Component {
    DESCRIBE(WhisperChatPage, Component, FIELDS(toggles, scroll, emptyBG), OPERATIONS(ShowWhisperCreateUI))

 public:
    void OnShow();

 private:
    void Created() override;
    void UpdateChatList();
    void AskToJoin(const std::string& group);
    void Join(const std::string& group);
    void ShowWhisperCreateUI();

    std::vector<Ref<Toggle>> toggles;
    Ref<VirtualList> scroll;
    Ref<SceneObject> emptyBG;

    CoveredRequest asking{this}, joining{this};
    Subscriptions subscriptions{this};
};

/// Somebody in a group. A tap asks for his card.
class WhisperMemberItem : public Component {
    DESCRIBE(WhisperMemberItem, Component, FIELDS(nameText, icon))

 public:
    void SetData(const GuildMemberItemData& member);

 private:
    Ref<Label> nameText;
    Ref<PlayerIcon> icon;
};

/// Who is in a group. From his own the player goes on to its chat, or leaves it.
class WhisperMemberPage : public Component {
    DESCRIBE(WhisperMemberPage, Component, FIELDS(scroll, guildName, countText, maxCountText, gotoChatBtn, leaveBtn),
             OPERATIONS(CheckWhisperUI))

 public:
    void OnShow(const std::string& group);

 private:
    void Created() override;
    bool IsMyGuild() const;
    /// What the list of all groups knows of it; null when it is not among them.
    const GuildListItemData* Group() const;
    void UpdateMemberList();
    void ShowMembers(const std::vector<GuildMemberItemData>& members);
    void UpdateGroup();
    void GoToChat();
    Task<> Leave();
    void CheckWhisperUI();

    Ref<VirtualList> scroll;
    Ref<Label> guildName, countText, maxCountText;
    Ref<ButtonPlus> gotoChatBtn, leaveBtn;

    std::string currentGuildId;
    CoveredRequest askingForGroup{this}, askingForMembers{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
